/*
 * Runs one ResourceDownloader from the moment the object is made. The constructor drops repeated
 * keys and starts CheckUpdateAsset, which awaits the download while UpdateDownloadSpeed measures
 * beside it. The sizes are read live from Handle, whereas DownloadKeys and IsUpdating change once,
 * when the download ends.
 */
using System.Globalization;

namespace Torvik.Quenbar.Assets;

/// <summary>One download in the background. Sizes are megabytes.</summary>
public sealed class DownLoader
{
    public DownLoader(IReadOnlyList<string> keys)
    {
        DownloadKeys = [.. keys.Distinct()];
        Handle = new(DownloadKeys);
        Work.Start(CheckUpdateAsset, nameof(DownLoader));
    }

    public ResourceDownloader Handle { get; }

    public bool IsUpdating { get; private set; } = true;

    /// <summary>Null once it has ended.</summary>
    public IReadOnlyList<string>? DownloadKeys { get; private set; }

    public float DownloadedSize => BToMb(Handle.CurrentDownloadBytes);

    public float TotalDownloadSize => BToMb(Handle.TotalDownloadBytes);

    /// <summary>
    /// A fraction, not a percentage: 3 of 12 megabytes give 0.25. An empty total gives 0 instead of
    /// dividing by zero.
    /// </summary>
    public float DownloadPercentage => TotalDownloadSize > 0 ? DownloadedSize / TotalDownloadSize : 0;

    /// <summary>Such as "12.00KB/S".</summary>
    public string Speed { get; private set; } = "";

    public static float BToMb(long bytes) => bytes / (float)(1 << 20);

    /// <summary>
    /// Holds when each asked key is among its own, so an empty list matches while it runs. After
    /// the end nothing matches, as the keys are gone.
    /// </summary>
    public bool IsContains(IReadOnlyList<string> keys) => DownloadKeys is { } own && keys.All(own.Contains);

    async Task CheckUpdateAsset()
    {
        try
        {
            Work.Start(UpdateDownloadSpeed, nameof(DownLoader));
            foreach (var key in DownloadKeys!) Log.Notice("---------downloadKeys  Key " + key);
            Handle.FileBegan += (name, bytes) => Log.Verbose($"---------OnStartDownloadFileCallback  name {name}  bytes {bytes}");
            await Handle.Download();
        }
        finally
        {
            // Cleared even when Download throws. The exception then passes on, so the lines after
            // this block run only if Download returned, with or without an Error.
            DownloadKeys = null;
            IsUpdating = false;
        }
        if (Handle.Error is { } error) Logging.Logger.Error($"Update Failed!!!!! {error}");
        else Log.Notice("Update Success!!!!!");
        await UISystem.Current.TryLoadCommonExtendPackages();
    }

    async Task UpdateDownloadSpeed()
    {
        // The first pass runs at once, the later ones a second apart, so the difference between
        // two readings is bytes per second.
        for (var last = 0L; !Handle.IsDone; await Clock.Game.Delay(1))
        {
            var come = Math.Max(0, Handle.CurrentDownloadBytes - last);   // a file that begins anew takes its bytes back
            // The division is between whole numbers: 12288 new bytes give 12.00, and 1536 give
            // 1.00.
            Speed = (come / 1024).ToString("0.00", CultureInfo.CurrentCulture) + "KB/S";
            last = Handle.CurrentDownloadBytes;
        }
    }
}
