using System.Globalization;
using Torvik.Quenbar.Assets.Loading;
using Torvik.Quenbar.EventDefine;

namespace Torvik.Quenbar.Server.Start;

/// <summary>Shown while the game starts: the login fills most of the bar, the main scene the rest.</summary>
public sealed class GameStartWindow : LoadingCover
{
    const float LoginPart = 0.7f;
    const float SceneEnd = 0.9f;         // the main scene's own progress ends here
    const double Megabyte = 1024 * 1024;

    readonly DownloadRecord _record = new();
    [Child("PlayerIdText")] readonly Text _playerIdText = null!;
    [Child] readonly Text _versionText = null!;

    /// <summary>Where the bar stood when the main scene began to come: a quick login leaves it no time to get to its end.</summary>
    float? _loadingBegan;

    public override async Task Initialize<T>(T data)
    {
        _versionText.Value = DeviceUtility.ApplicationVersion;
        _playerIdText.Value = "";
        Listen<SceneEventDefine.GameStartProgressUpdate>(message => Bar.SetProgress(message.Progress * LoginPart, message.Force));
        Listen<SceneEventDefine.LoadingBarProgressUpdate>(message => ShowLoading(message.Progress, message.Force));
        Listen<PatchEventDefine.PatchStatesChange>(BeginRecord);
        Listen<PatchEventDefine.DownloadProgressUpdate>(ShowDownload);
        Listen<PatchEventDefine.PatchDone>(message => { if (message.IsSucceed) _record.End(); });
        Listen<GeneralEventDefine.BackendLoginCompleted>(_ => ShowPlayerId());
        await Cover(SharedConsts.SceneNameGameStart, "GAME_START_HINT");
    }

    void ShowLoading(float progress, bool isForce)
    {
        if (_loadingBegan == null) AlwaysOnTop = true;   // until now, the questions of the start had to come before it
        var began = _loadingBegan ??= Math.Min(LoginPart, Bar.DisplayedProgress);
        Bar.SetProgress(began + progress / SceneEnd * (1 - began), isForce);
    }

    void BeginRecord(PatchEventDefine.PatchStatesChange change)
    {
        if (change.StateNode is FsmCreateDownloader && PatchManager.Instance.DownLoader is { } downloader)
            _record.Begin(downloader.TotalDownloadBytes);
    }

    void ShowDownload(PatchEventDefine.DownloadProgressUpdate download)
    {
        static string Size(long bytes) => (bytes / Megabyte).ToString("0.0", CultureInfo.InvariantCulture);
        var (come, total) = (_record.Before + download.CurrentDownloadSizeBytes, _record.Total);
        Bar.SetProgress(
            total == 0 ? 0 : come / (float)total,
            $"{download.CurrentDownloadCount}/{download.TotalDownloadCount} {Size(come)}MB/{Size(total)}MB");
    }

    void ShowPlayerId()
    {
        var id = LoginUtils.GetBackendId();
        _playerIdText.Value = id.Length == 0 ? "" : "ID: " + id;
    }
}
