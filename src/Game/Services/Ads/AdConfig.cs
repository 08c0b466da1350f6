namespace Torvik.Quenbar.Services.Ads;

/// <summary>Where an ad is offered. The names, as they are spelled, stand in tables and saves.</summary>
public enum AdPlacement
{
    RewardedVideoWorkTableUpgrade = 0,
    RewardedVideoShopGiftBox = 1,
    RewardedVideoShopProduct = 2,
    RewardedVideoFailUseProp = 3,
    RewardedVideoChangeDailyTask = 4,
    RewardedVideoGiftBoxReplace = 5,
    RewardedVideRandomCardReplace = 6,
    RewardedVideTeamRequestReplace = 7,
    RewardedVideTeamTaskReplace = 8,
    InterstitialAds = 9,
}

/// <summary>How many ads of a placement may be watched in a period.</summary>
public sealed class AdEntry : DataEntry
{
    public AdPlacement AdLocation;

    /// <summary>Hours of a period.</summary>
    public float CD;

    public int LimitCount = 1;
}

/// <summary>Rows are found by their placement only.</summary>
public sealed class AdConfig : DataCollection<AdEntry>
{
    public override string IdPrefix => nameof(AdConfig);

    /// <summary>-1 without a row: such a period is always over.</summary>
    public float GetCDByAdsType(AdPlacement placement) => Find(placement)?.CD ?? -1;

    /// <summary>-1 without a row.</summary>
    public int GetLimitByAdsType(AdPlacement placement) => Find(placement)?.LimitCount ?? -1;

    AdEntry? Find(AdPlacement placement) => Entries.Find(entry => entry.AdLocation == placement);
}
