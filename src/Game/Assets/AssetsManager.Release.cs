namespace Torvik.Quenbar.Assets;

/// <summary>When loaded content is let go. What is still in use goes on working and is loaded anew when it is next asked for.</summary>
public sealed partial class AssetsManager
{
    static readonly string[] LoadingAssetsName = ["GameStartWindowPackage", "LoadingWindowPackage", "LoadingCommonPackage"];

    /// <summary>The screens that are seen while everything else is exchanged.</summary>
    public static bool IsLoadingAssets(string key) => Array.Exists(LoadingAssetsName, name => key.Contains(name, StringComparison.Ordinal));

    public static bool CheckIsResidentAsset(string path) =>
        path.Contains(UIData.CommonFolder, StringComparison.Ordinal)
            || path.Contains(UIData.CommonExtendFolder, StringComparison.Ordinal)
            || path.StartsWith("Assets/Game/Font/", StringComparison.Ordinal);

    /// <summary>Lets everything go but what all scenes share and the loading screens.</summary>
    public void Release() =>
        Release((address, item) => !item.IsResidentAsset && !CheckIsResidentAsset(address) && !IsLoadingAssets(address));

    public void ReleaseLoadingAssets() => Release((address, _) => IsLoadingAssets(address));

    public void ReleaseByType(AssetType type) =>
        Release((address, item) => !item.IsResidentAsset && !CheckIsResidentAsset(address) && item.Type == type && item.Count < 1);

    /// <returns>Whether anything was released.</returns>
    public bool ReleaseByPrefixName(string prefixName, IReadOnlyList<string>? notReleasePackageNames = null)
    {
        var released = Release((address, _) => !CheckIsResidentAsset(address) && address.StartsWith(prefixName, StringComparison.Ordinal)
            && notReleasePackageNames?.Any(name => address.Contains(name, StringComparison.Ordinal)) != true);
        foreach (var address in released) Log.Info("Release ---> " + address);
        return released.Count > 0;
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
