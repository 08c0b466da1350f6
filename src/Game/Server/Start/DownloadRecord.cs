using System.Globalization;

namespace Torvik.Quenbar.Server.Start;

/// <summary>
/// Remembers what the day's first download had to fetch. One that was broken off and begins again then goes on counting
/// where it was. Sizes are bytes.
/// </summary>
public sealed class DownloadRecord
{
    const string File = "Downloads";

    string? _key;

    /// <summary>What earlier runs have fetched already.</summary>
    public long Before { get; private set; }

    /// <summary>All that the day's first run had to fetch.</summary>
    public long Total { get; private set; }

    /// <param name="left">What this run still has to fetch.</param>
    public void Begin(long left)
    {
        var day = Clock.UtcNow.ToLocalTime().ToString("yyyy:MM:dd", CultureInfo.InvariantCulture);
        _key = $"------ CheckAssetsUpdate  GameStartDownload,{DeviceUtility.ApplicationVersion},{day}";
        var first = DataSaver.Load(_key, 0L, File);
        if (first == 0) DataSaver.Save(_key, left, File);
        Total = Math.Max(first, left);
        Before = Total - left;
        Log.Notice($"{_key} first = {first}, left = {left}");
    }

    /// <summary>Everything has come: the next download is a new one.</summary>
    public void End()
    {
        if (_key == null) return;
        DataSaver.DeleteKey(_key, File);
        _key = null;
    }
}
