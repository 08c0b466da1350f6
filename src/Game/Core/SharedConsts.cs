namespace Torvik.Quenbar.Common;

/// <summary>Ids, names and numbers that many features share.</summary>
public static class SharedConsts
{
    /// <summary>Marks a missing value.</summary>
    public const int InvalidValue = -1;

    public const int UnlockedRestaurant = 35024;

    /// <summary>No level comes after this one.</summary>
    public const int UnlockedLevel = 21023420;

    public const int FreeGivePropCount = 3;
    public const int ConversionRate = 10;
    public const int MaxComboSoundIndex = 8;

    public const string PrefabSuffix = ".prefab";
    public const string PngSuffix = ".png";
    public const string JpgSuffix = ".jpg";
    public const string AudioSuffix = ".mp3";

    /// <summary>Only pictures from here on are fetched.</summary>
    public const string HTTPPrefix = "https://";

    public const int CoinId = 11010011;
    public const int GemId = 11010021;
    public const int Trophy = 11060101;
    public const int TeamXpId = 11080121;
    public const int TeamActivityId = 11090131;

    public const int RankSystemId = 360003;
    public const int ChestSystemId = 360002;
    public const int DailyTaskSystemId = 360004;
    public const int DuelSystemId = 360005;
    public const int LuckyBoxSystemId = 360006;
    public const int LuckySpinSystemId = 360007;
    public const int SuperLuckySpinSystemId = 360008;
    public const int TeamSystemId = 360009;

    public const float NormalDropMaxValue = 100;
    public const int ShopGiftPackUnlockLevel = -1;

    /// <summary>The first level whose guests leave their payment on the table.</summary>
    public const int MinCreateExpenseLevelId = 21001013;

    public const string SceneNameGameStart = "GameStart";
    public const string SceneNameLoading = "Loading";
    public const string SceneNameMain = "Main";
    public const string SceneNameGameScene = "GameScene";

    /// <summary>Who reads letters of players; empty as long as nobody does.</summary>
    public static string SupportAddress => Game.Current.Settings.SupportAddress;

    /// <summary>Where the game is sold and rated; empty as long as it is nowhere.</summary>
    public static string StoreUrl => Game.Current.Settings.StorePage;

    /// <summary>A position that was not given.</summary>
    public static readonly Vector2 DefaultVector2 = new(10000, 10000);

    /// <inheritdoc cref="DefaultVector2"/>
    public static readonly Vector3 DefaultVector3 = new(10000, 10000, 10000);

    /// <summary>Saves from before this version need repairs.</summary>
    public static readonly Version Version_0_3_0 = new(0, 3, 0);

    /// <summary>The folder of the player's files.</summary>
    public static string SavePath => Game.Current.Data.Root + "/";
}
