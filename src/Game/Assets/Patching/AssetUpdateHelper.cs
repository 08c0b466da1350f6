/*
 * Checks whether the files behind a set of labels are present and starts a download for those that
 * lack, leaving the checks, sizes and the mobile data question to PatchManager. Requests to fetch
 * end in CheckUpdateAsset, which adds a DownLoader to the shared list and returns without waiting
 * for it; Downloading takes it out once it has finished. While the list is filled or PatchManager
 * runs, further requests are dropped, so callers that need the files must wait and check again. A
 * separate path asks the server for a newer version and its manifest.
 */
namespace Torvik.Quenbar.Assets;

/// <summary>Fetches what a feature lacks while the game is played, one download at a time.</summary>
public sealed class AssetUpdateHelper : Singleton<AssetUpdateHelper>
{
    const float BeforeRequest = 0.3f;

    /// <summary>
    /// An entry counts as a running download: while one is left, IsBusy holds and new requests are
    /// dropped.
    /// </summary>
    public List<DownLoader> DownLoaders { get; } = [];

    public bool IsHaveAssetDownloading => DownLoaders.Count > 0;

    static PatchManager Patches => PatchManager.Instance;

    bool IsBusy => IsHaveAssetDownloading || Patches.IsRunning;

    public static string TransferSizeToE(float size) => PatchManager.TransferSizeToE(size);

    public DownLoader? GetDownLoader() => DownLoaders.FirstOrDefault();

    public DownLoader? GetDownLoader(IReadOnlyList<string> keys) => DownLoaders.Find(running => running.IsContains(keys));

    public bool CheckAssetIsUpdating(IReadOnlyList<string> keys) => GetDownLoader(keys) != null;

    public bool IsAssetLack(IReadOnlyList<string>? assetLabels) => Patches.IsAssetLack(assetLabels);

    public bool IsAssetLack(string assetLabel) => IsAssetLack([assetLabel]);

    public bool IsExistsAsset(IReadOnlyList<string>? assetLabels) => !IsAssetLack(assetLabels);

    public bool IsExistsAsset(string assetLabel) => !IsAssetLack(assetLabel);

    public bool IsExistsExtendAsset() => IsExistsAsset(HotUpdaterConfigHelper.ExtendLabel);

    public float GetDownloadSizeAsync(IReadOnlyList<string> tags) => Patches.GetDownloadSizeAsync(tags);

    public string GetDownloadSizeStrAsync(IReadOnlyList<string> tags) => Patches.GetDownloadSizeStrAsync(tags);

    public Task<bool> CheckUseMobileDataTraffic(IReadOnlyList<string> checkKeys) => Patches.CheckUseMobileDataTraffic(checkKeys);

    /// <returns>Whether files lack: they are then fetched, and whoever asked gives up for now.</returns>
    public bool CheckAssetIsLackAndDownload(IReadOnlyList<string>? assetLabels, bool autoOpenDownloadWindow = true)
    {
        if (!IsAssetLack(assetLabels)) return false;
        // Not awaited: true tells the caller that files lack, not that a download has begun, since
        // being offline or a refusal of mobile data can still stop it.
        Work.Start(() => DownloadAsset(assetLabels, autoOpenDownloadWindow), nameof(AssetUpdateHelper));
        return true;
    }

    public bool CheckAssetIsLackAndDownload(string assetLabel) => CheckAssetIsLackAndDownload([assetLabel]);

    public bool CheckExtendAssetIsLackAndDownload() => CheckAssetIsLackAndDownload(HotUpdaterConfigHelper.ExtendLabel);

    public async Task DownloadAsset(IReadOnlyList<string>? assetLabels, bool autoOpenDownloadWindow = true)
    {
        if (assetLabels is not { Count: > 0 } || DownloadNetwork.Current.CheckNetError()) return;
        await CheckUpdateAsset(assetLabels);
        // CheckUpdateAsset reports no result, so the busy state decides. The window therefore also
        // opens when this request was dropped because another download is running.
        if (autoOpenDownloadWindow && IsBusy)
            await UISystem.Current.Open<DownloadWindow, DownloadWindowData>(new(assetLabels));
    }

    /// <summary>For a scene that is being built: fetches what lacks behind its loading screen, where nobody can be asked.</summary>
    /// <exception cref="DownloadException">Something still lacks.</exception>
    public async Task RequireAsset(string assetLabel)
    {
        if (!IsAssetLack(assetLabel)) return;
        // CheckUpdateAsset would drop the request during another download, so that one is waited
        // for first; it may even bring the files.
        await Clock.Real.Until(() => !IsBusy);
        // Without Wi-Fi CheckUpdateAsset would ask about mobile data, so nothing is requested then
        // and the last check throws if the files still lack.
        if (DownloadNetwork.Current.IsWifi()) await CheckUpdateAsset([assetLabel]);
        // CheckUpdateAsset returns as soon as the download is started, so its end is awaited here
        // before the final check.
        await Clock.Real.Until(() => !IsBusy);
        if (IsAssetLack(assetLabel)) throw new DownloadException($"The files of '{assetLabel}' have not come");
    }

    /// <summary>A request that comes while another download runs is dropped.</summary>
    public async Task CheckUpdateAsset(IReadOnlyList<string> keys)
    {
        Log.Info($"CheckUpdateAsset 开始 ----------> {Environment.TickCount}");
        try
        {
            if (IsBusy || !IsAssetLack(keys)) return;
            // The question can stay open for a while, and another download may begin meanwhile,
            // hence the second look at IsBusy.
            if (!DownloadNetwork.Current.IsWifi() && (!await CheckUseMobileDataTraffic(keys) || IsBusy)) return;
            var downLoader = new DownLoader(keys);
            // Added before the watching task starts, so the helper is busy at once and the removal
            // in Downloading finds its entry.
            DownLoaders.Add(downLoader);
            Work.Start(() => Downloading(downLoader), nameof(AssetUpdateHelper));
        }
        catch (Exception error)
        {
            Log.Error($"CheckUpdateAsset Error : {error}");
            // An entry left behind after an error would keep the helper busy and block later
            // requests.
            DownLoaders.Clear();
        }
    }

    /// <summary>Asks whether there is newer content; a server that does not answer changes nothing.</summary>
    public async Task TryUpdateCatalog()
    {
        // A package exists only once the host mode has been set up; without one there is no server
        // to ask.
        if (ContentPackage.Current == null || !DownloadNetwork.Current.CheckConnections()) return;
        Log.Info($"TryUpdateCatalog 开始 ----------> {Environment.TickCount}");
        Log.Info($"Check TryUpdateCatalog 开始 ----------> {Environment.TickCount}");
        await UpdateVersionAndManifest();
        Log.Info($"TryUpdateCatalog 结束 ----------> {Environment.TickCount}");
    }

    public async Task<bool> UpdateVersionAndManifest()
    {
        var version = "";
        // The first request fills in the version, and the manifest is asked for only if that
        // succeeded.
        return await Request(async package => version = await package.RequestVersion()) && await UpdateManifest(version);
    }

    public Task<bool> UpdateManifest(string packageVersion) => Request(package => package.UpdateManifest(packageVersion));

    public bool CheckGameStartUpdateAssetLack() => Patches.CheckGameStartUpdateAssetLack();

    public Task CheckGameStartUpdateAsset()
    {
        // Emptied first so that no entry in the list makes CheckUpdateAsset drop the request; a
        // running PatchManager still does.
        DownLoaders.Clear();
        Log.Info($"CheckGameStartUpdateAsset 开始 ----------> {Environment.TickCount}");
        return CheckUpdateAsset(HotUpdaterConfigHelper.GetGameStartAllAssetKey());
    }

    /// <summary>
    /// Completes without doing anything when the city has no keys or there is no connection.
    /// </summary>
    public Task CheckCityAssetUpdateAsset(int cityId, bool isAllAsset) =>
        HotUpdaterConfigHelper.GetCityAssetKeys(cityId, isAllAsset) is { } keys && DownloadNetwork.Current.CheckConnections()
            ? CheckUpdateAsset(keys)
            : Task.CompletedTask;

    /// <summary>
    /// False stands for no package or a DownloadException, which is only logged; other exceptions
    /// reach the caller.
    /// </summary>
    static async Task<bool> Request(Func<ContentPackage, Task> ask)
    {
        if (ContentPackage.Current is not { } package) return false;
        await Clock.Game.Delay(BeforeRequest);
        try { await ask(package); }
        catch (DownloadException error)
        {
            Log.Warning(error.Message);
            return false;
        }
        return true;
    }

    async Task Downloading(DownLoader downLoader)
    {
        // Looks at the downloader's own flag, then frees the helper whether or not the files came,
        // which is why RequireAsset checks again.
        await Clock.Game.Until(() => !downLoader.IsUpdating);
        DownLoaders.Remove(downLoader);
        Log.Notice("Remove downLoader");
        Log.Info($"Downloading 结束 ----------> {Environment.TickCount}");
    }
}
