namespace Torvik.Quenbar.Assets;

/// <summary>How content is fetched.</summary>
public static class PatchConfigHelper
{
    public const string DefaultPackageName = "DefaultPackage";
    public const string AllAssetLabel = "default";

    /// <summary>The label of the files that the game cannot start without.</summary>
    public const string NecessaryAssetKey = "Local";

    /// <summary>Files that are fetched at the same time.</summary>
    public const int DownloadingMaxNum = 10;

    public const int FailedTryAgain = 1;

    /// <summary>Seconds in which hardly anything of a file comes.</summary>
    public const int TimeOut = 20;

    public static List<string> GetCurProgressAllAssetKey() => [NecessaryAssetKey];

    public static List<string> GetGameStartAllAssetKey() => GetCurProgressAllAssetKey();

    public static string GetRemotePath() => GetReleasePath();

    /// <summary>Empty unless the user has named a server that is trusted to deliver content.</summary>
    public static string GetReleasePath() => Game.Current.Settings.PatchAddress.TrimEnd('/') is { Length: > 0 } server
        ? $"{server}/content/{DeviceUtility.ApplicationVersion}"
        : "";

    public static string GetDebugPath() => GetReleasePath();

    public static List<string>? GetCityAssetKeys(int cityId, bool allAsset) => null;
}
