/*
 * Gives content labels and download settings under one name; the methods, and the constants that
 * are not written out here, take their values from PatchConfigHelper, so a change there reaches
 * both.
 */
namespace Torvik.Quenbar.Assets;

/// <summary>The labels that content files carry. Those that end in a stroke are followed by an id.</summary>
public static class HotUpdaterConfigHelper
{
    public const string DefultpackageName = PatchConfigHelper.DefaultPackageName;
    public const string AllAssetLabel = PatchConfigHelper.AllAssetLabel;
    public const string NecessaryAssetKey = PatchConfigHelper.NecessaryAssetKey;
    public const string CityLabel = "Label_City_";
    public const string HomeLabel = "Label_Home_";
    public const string RestaurantLabel = "Label_Restaurant_";
    /// <summary>
    /// Begins with HomeLabel too, so a test for that prefix also matches this one.
    /// </summary>
    public const string HomeAssetAddLabel = "Label_Home_34001_Add";
    public const string ExtendLabel = "Label_Extend";
    public const string PetExtendLabel = "Label_PetExtend";
    public const string GuildLabel = "Label_Guild";
    public const int AddAssetsStartLevel = 21001030;
    public const int DownloadingMaxNum = PatchConfigHelper.DownloadingMaxNum;
    public const int TimeOut = PatchConfigHelper.TimeOut;
    public const int FailedTryAgain = PatchConfigHelper.FailedTryAgain;

    /// <summary>
    /// A new list at each call, holding only NecessaryAssetKey.
    /// </summary>
    public static List<string> GetCurProgressAllAssetKey() => PatchConfigHelper.GetCurProgressAllAssetKey();

    public static List<string> GetGameStartAllAssetKey() => PatchConfigHelper.GetGameStartAllAssetKey();

    /// <summary>
    /// Empty when the settings name no server, so check before building an address from it.
    /// </summary>
    public static string GetRemotePath() => PatchConfigHelper.GetRemotePath();

    public static string GetReleasePath() => PatchConfigHelper.GetReleasePath();

    /// <summary>
    /// The same address as GetReleasePath.
    /// </summary>
    public static string GetDebugPath() => PatchConfigHelper.GetDebugPath();

    /// <summary>
    /// Null for every city at present; IsAssetLack takes null as nothing lacking.
    /// </summary>
    public static List<string>? GetCityAssetKeys(int cityId, bool allAsset) => PatchConfigHelper.GetCityAssetKeys(cityId, allAsset);
}
