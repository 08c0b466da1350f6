namespace Torvik.Quenbar.Assets;

/// <summary>
/// Loads content by its address and keeps it until a scene switch releases it. What is loaded is a <see cref="Picture"/>,
/// a <see cref="ContentNode"/>, a <see cref="SoundClip"/> or, for a text, a string.
/// </summary>
public sealed class AssetsManager : Singleton<AssetsManager>
{
    /// <summary>What one frame may spend on loading, in milliseconds.</summary>
    const double TimeSlice = 30;

    readonly Dictionary<string, CacheItem> _handleCache = new(StringComparer.Ordinal);

    readonly record struct CacheItem(object Handle, AssetType Type, int Count, bool IsResidentAsset);

    static readonly string[] LoadingAssetsName = ["GameStartWindowPackage", "LoadingWindowPackage", "LoadingCommonPackage"];

    public PlayMode PlayMode { get; private set; } = PlayMode.Offline;

    static ContentStore Package => Game.Current.Content;

    /// <summary>In the host mode what lacks or is out of date can be fetched; else only the installed content counts.</summary>
    public Task Init(PlayMode playMode)
    {
        PlayMode = playMode;
        if (playMode != PlayMode.Host || ContentPackage.Current != null) return Task.CompletedTask;
        var package = new ContentPackage(Game.Current.Find<RemoteServices>() ?? RemoteServices.Chosen());
        Game.Current.Set(package);
        return package.Begin();
    }

    public Task<T?> LoadAssetAsync<T>(
        string key, AssetType type = AssetType.Normal, bool isResidentAsset = false, int referenceCount = 0) where T : class =>
        Task.FromResult(LoadAsset<T>(key, type, isResidentAsset, referenceCount));

    public async Task<T?> LoadAssetAsync<T>(string key, Action<T?>? callBack) where T : class
    {
        var asset = await LoadAssetAsync<T>(key);
        callBack?.Invoke(asset);
        return asset;
    }

    /// <summary>The asset at an address, or null, which is logged.</summary>
    /// <exception cref="InvalidCastException">It was loaded before as something else.</exception>
    public T? LoadAsset<T>(
        string key, AssetType type = AssetType.Normal, bool isResidentAsset = false, int referenceCount = 0) where T : class
    {
        if (GetCache(key, referenceCount) is { } cached) return (T)cached;
        var path = key;
        if (!Package.Exists(path))
        {
            path = CheckFixUIPath(key);
            if (path == null || !Package.Exists(path))
            {
                Log.Error($" this key {key} does not exists!");
                return null;
            }
        }
        if (GetCache(path, referenceCount) is { } extended) return (T)extended;
        if (Read(path) is not T asset)
        {
            Logging.Logger.Warn("Load Failed With Path : " + path);
            return null;
        }
        _handleCache[path] = new(asset, type, referenceCount, isResidentAsset);
        return asset;
    }

    /// <summary>Loads a list of addresses; missing ones count as loaded. The game goes on meanwhile.</summary>
    public async Task ProLoadAssetsAsync<T>(IReadOnlyList<string> keys) where T : class
    {
        var watch = System.Diagnostics.Stopwatch.StartNew();
        foreach (var key in keys)
        {
            await LoadAssetAsync<T>(key);
            if (Game.Current.Options.Deterministic || watch.Elapsed.TotalMilliseconds < TimeSlice) continue;
            await Clock.Real.NextFrame();
            watch.Restart();
        }
    }

    public Task<SceneObject?> LoadAndInstanceAsync(string path, SceneObject? parent = null)
    {
        Log.Verbose("LoadAndInstanceAsync path is " + path);
        return Task.FromResult(Create(path, parent));
    }

    /// <summary>An instance of an object template, or null when there is none.</summary>
    public SceneObject? LoadAndInstance(string path, SceneObject? parent = null)
    {
        Log.Verbose("LoadAndInstance path is " + path);
        return Create(path, parent);
    }

    /// <summary>From the pool that is named by the address, if there is one. The instance lies below that pool.</summary>
    public static SceneObject? GetInstanceFromPool(string path) =>
        PoolManager.Instance.GetSpawnPool(path) is { } pool && GetAssetNameByPath(path) is { Length: > 0 } name ? pool.Spawn(name) : null;

    SceneObject? Create(string path, SceneObject? parent) =>
        GetInstanceFromPool(path) ?? (LoadAsset<ContentNode>(path) == null ? null : Game.Current.Templates.Create(path, parent));

    /// <summary>"WordFilter" of "Assets/Game/Common/Prefabs/WordFilter.prefab".</summary>
    public static string? GetAssetNameByPath(string path)
    {
        var (slash, dot) = (path.LastIndexOf('/'), path.LastIndexOf('.'));
        if (dot > slash) return path[(slash + 1)..dot];
        Logging.Logger.Error($"GetAssetNameByPath  Error By Path : {path} Exception: there is no ending");
        return null;
    }

    public static bool CheckAssetExist(string path) => Package.Exists(path);

    /// <summary>Where extension content keeps a file of the interface, or null for any other address.</summary>
    public static string? CheckFixUIPath(string path) =>
        path.StartsWith("Interface/", StringComparison.Ordinal) && !path.Contains("Extend/", StringComparison.Ordinal)
            ? "Interface/Extend/" + path["Interface/".Length..]
            : null;

    /// <summary>Whether content with this label still lies on a server.</summary>
    public bool CheckAssetNeedDownload(string tag) => ContentPackage.Current?.Lacking([tag]).Any() == true;

    public bool CheckAssetNeedDownload(IReadOnlyList<string> keys) => keys.Any(CheckAssetNeedDownload);

    object? GetCache(string key, int referenceCount)
    {
        if (!_handleCache.TryGetValue(key, out var item)) return null;
        if (referenceCount != 0) _handleCache[key] = item with { Count = item.Count + referenceCount };
        return item.Handle;
    }

    static object? Read(string address) => Package.Find(address)?.Kind switch
    {
        ContentKind.Picture => Package.Picture(address),
        ContentKind.Node => Package.Node(address),
        ContentKind.Sound =>
            Package.ReadBytes(address, ContentKind.Sound) is { } bytes ? SoundClip.Read(new BinaryReader(new MemoryStream(bytes))) : null,
        _ => Package.ReadText(address),
    };

    /// <summary>The screens that are seen while everything else is exchanged.</summary>
    public static bool IsLoadingAssets(string key) => Array.Exists(LoadingAssetsName, name => key.Contains(name, StringComparison.Ordinal));

    public static bool CheckIsResidentAsset(string path) =>
        path.Contains(UIData.CommonFolder, StringComparison.Ordinal)
            || path.Contains(UIData.CommonExtendFolder, StringComparison.Ordinal)
            || path.StartsWith("Assets/Game/Font/", StringComparison.Ordinal);

    /// <summary>Lets everything go but what all scenes share and the loading screens.</summary>
    public void Release() =>
        Release((address, item) => !item.IsResidentAsset && !CheckIsResidentAsset(address) && !IsLoadingAssets(address));

    /// <summary>Newer content has come: nothing that was loaded counts any more.</summary>
    public void ReleaseAll() => Release((_, _) => true);

    public void ReleaseLoadingAssets() => Release((address, _) => IsLoadingAssets(address));

    public void ReleaseByType(AssetType type) =>
        Release((address, item) => !item.IsResidentAsset && !CheckIsResidentAsset(address) && item.Type == type && item.Count < 1);

    /// <returns>Whether anything was released.</returns>
    public bool ReleaseByPrefixName(string prefixName, IReadOnlyList<string>? notReleasePackageNames = null)
    {
        var released = Release((address, _) => !CheckIsResidentAsset(address) && address.StartsWith(prefixName, StringComparison.Ordinal)
            && notReleasePackageNames?.Any(name => address.Contains(name, StringComparison.Ordinal)) != true);
        foreach (var address in released)
        {
            Log.Info("Release ---> " + address);
            if (UIPackageEntry.Described(address) is { } package) Log.Info("RemovePackage ---> " + package.Name);
        }
        return released.Count > 0;
    }

    public int GetCacheSkinCount() => _handleCache.Values.Count(item => item.Type == AssetType.Skins);

    /// <summary>Frees the memory of whatever nothing shows any more, after a while of game time.</summary>
    public static async Task ForceUnloadUnusedAssets(float delayTime = 0)
    {
        if (delayTime > 0) await Clock.Game.Delay(delayTime);
        Figure.ForgetAll();
        GC.Collect();
    }

    HashSet<string> Release(Func<string, CacheItem, bool> which)
    {
        var released = _handleCache.Where(entry => which(entry.Key, entry.Value))
            .Select(entry => entry.Key)
            .ToHashSet(StringComparer.Ordinal);
        foreach (var address in released)
        {
            _handleCache.Remove(address);
            if (UIPackageEntry.Described(address) is { } package) UiToolkitUtils.RemovePackage(package.Name);
        }
        Package.Forget(released.Contains);
        return released;
    }
}
