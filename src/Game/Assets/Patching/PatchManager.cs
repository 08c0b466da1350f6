using System.Globalization;

namespace Torvik.Quenbar.Assets;

/// <summary>Brings the files of some labels up to date. It tells how far it is only through messages.</summary>
public sealed class PatchManager : Singleton<PatchManager>
{
    const float AnswerPoll = 0.2f;

    readonly EventGroup _eventGroup = new();
    PatchMachine? _machine;

    /// <summary>What the server named when it was last asked.</summary>
    public string PackageVersion { get; set; } = "";

    /// <summary>That of the latest run; null once one of its files has failed.</summary>
    public ResourceDownloader? DownLoader { get; set; }

    public bool IsDownloading => DownLoader is { IsDone: false };

    /// <summary>A run has begun and not yet told its end; it makes its downloader only after a moment.</summary>
    public bool IsRunning => _machine is { Current: not FsmPatchDone };

    public static string TransferSizeToE(float size) => size switch
    {
        >= 1 << 30 => string.Format(CultureInfo.CurrentCulture, "{0:F2}GB", size / (1 << 30)),
        >= 1 << 20 => string.Format(CultureInfo.CurrentCulture, "{0:F2}MB", size / (1 << 20)),
        >= 1 << 10 => string.Format(CultureInfo.CurrentCulture, "{0:F1}KB", size / (1 << 10)),
        _ => string.Format(CultureInfo.CurrentCulture, "{0:F1}B", size),
    };

    public bool IsAssetLack(IReadOnlyList<string>? assetLabels) =>
        assetLabels != null && AssetsManager.Instance.CheckAssetNeedDownload(assetLabels);

    /// <returns>Bytes.</returns>
    public float GetDownloadSizeAsync(IReadOnlyList<string> tags) => new ResourceDownloader(tags).TotalDownloadBytes;

    public string GetDownloadSizeStrAsync(IReadOnlyList<string> tags) => TransferSizeToE(GetDownloadSizeAsync(tags));

    public bool CheckGameStartUpdateAssetLack() => IsAssetLack(PatchConfigHelper.GetCurProgressAllAssetKey());

    public Task<bool> CheckGameStartUpdateAsset() => UpdateAsset(PatchConfigHelper.GetCurProgressAllAssetKey(), updateVersion: true);

    /// <returns>Whether a run has begun; nobody waits for its end here.</returns>
    public async Task<bool> UpdateAsset(IReadOnlyList<string> keys, bool updateVersion = false)
    {
        if (!await CheckUpdateAsset(keys)) return false;
        _eventGroup.RemoveAllListener();
        _eventGroup.Listen<PatchEventDefine.BeganDownloadWebFiles>(_ => _machine!.ChangeState<FsmDownloadFiles>());
        _eventGroup.Listen<PatchEventDefine.WebFileDownloadFailed>(_ => DownLoader = null);
        Log.Info("开启补丁更新流程...");
        DownLoader = null;
        _machine = new(keys);
        if (updateVersion) _machine.ChangeState<FsmUpdateVersion>();
        else _machine.ChangeState<FsmCreateDownloader>();
        return true;
    }

    /// <summary>Whether a download should begin now.</summary>
    public async Task<bool> CheckUpdateAsset(IReadOnlyList<string> keys)
    {
        Log.Info($"CheckUpdateAsset 开始 ----------> {Environment.TickCount}");
        try
        {
            if (IsRunning || !IsAssetLack(keys)) return false;
            return (DownloadNetwork.Current.IsWifi() || await CheckUseMobileDataTraffic(keys)) && !IsRunning;
        }
        catch (Exception error)
        {
            Log.Error($"CheckUpdateAsset Error : {error}");
            DownLoader = null;
            return false;
        }
    }

    /// <summary>A question that a scene switch takes away counts as refused.</summary>
    public async Task<bool> CheckUseMobileDataTraffic(IReadOnlyList<string> checkKeys)
    {
        var question = await UISystem.Current.Open<NoWifiDownloadWindow, NoWifiDownloadParam>(new(GetDownloadSizeStrAsync(checkKeys)));
        while (question is { SelectState: NoWifiSelectState.Default, IsDisposed: false }) await Clock.Game.Delay(AnswerPoll);
        return question.SelectState == NoWifiSelectState.DownLoad;
    }
}
