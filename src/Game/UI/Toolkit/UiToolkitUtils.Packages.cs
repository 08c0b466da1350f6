namespace Torvik.Quenbar.UI;

/// <summary>Helpers for everything that windows are made of. Here: the packages that hold their parts.</summary>
public static partial class UiToolkitUtils
{
    sealed class Registry
    {
        public readonly Dictionary<string, UIPackageEntry> Packages = new(StringComparer.Ordinal);
    }

    static Dictionary<string, UIPackageEntry> Packages => Game.Current.Get<Registry>().Packages;

    /// <param name="packagePath">Its folder, with the last slash.</param>
    public static Task<UIPackageEntry?> AddPackage(string packagePath, string packageName) => AddPackage(new(packageName, packagePath));

    /// <summary>Makes a package known; null when there is none. A known one costs nothing.</summary>
    public static async Task<UIPackageEntry?> AddPackage(UIPackageEntry packageEntry)
    {
        if (Packages.TryGetValue(packageEntry.Name, out var known)) return known;
        if (await AssetsManager.Instance.LoadAssetAsync<string>(packageEntry.Description) == null) return null;
        return Packages[packageEntry.Name] = packageEntry;
    }

    /// <summary>Forgets what was read for the package; whatever is on the screen stays.</summary>
    public static void UnloadAssets(string packageName)
    {
        if (!Packages.TryGetValue(packageName, out var package)) return;
        var folder = package.Path + package.Name + "/";
        Game.Current.Content.Forget(address => address.StartsWith(folder, StringComparison.Ordinal));
    }

    public static void RemovePackage(string packageName) => Packages.Remove(packageName);
}
