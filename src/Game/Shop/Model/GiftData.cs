using System.Text.Json.Serialization;
using Torvik.Quenbar.EventDefine;

namespace Torvik.Quenbar.Shop;

/// <summary>From the smallest pack to the largest.</summary>
public enum GiftStage { T3 = 0, T2 = 1, T1 = 2, T0 = 3 }

/// <summary>The ladder of packs: first the welcome packs, then for good the gift packs, which grow with what is spent.</summary>
public sealed class GiftData
{
    public const string WelcomePackActivity = "welcome_pack";

    /// <summary>The ladder is still on the welcome packs. Saves spell it so.</summary>
    public bool IsWelcomePark;

    public GiftStage CurrentStage;

    /// <summary>Where the gift packs move up to at their next refresh.</summary>
    public GiftStage NormalGiftTargetStage;

    /// <summary>The store's money that went into packs and diamonds today.</summary>
    public float DailySpendCash;

    /// <summary>When the stage began, UTC; empty until the ladder starts.</summary>
    public string StartTime = "";

    public ShopGiftEntry GiftEntry = new();

    [JsonIgnore]
    public DateTime StartTimeDate => TimeKit.GetPast(ref StartTime);

    [JsonIgnore]
    public bool IsPurchasedCurrentGift => GiftEntry.ClaimedCount > 0;

    public void UpdateStartTime() => StartTime = TimeKit.GetServerTimeUtc().ToUnifiedString();

    public void SetIsWelcomePark(bool value) => IsWelcomePark = value;

    /// <summary>Never lowers it.</summary>
    public void SetNormalGiftTargetStage(GiftStage stage)
    {
        if (stage > NormalGiftTargetStage) NormalGiftTargetStage = stage;
    }

    public void AddDailySpendCash(float cash)
    {
        DailySpendCash += cash;
        var cents = Math.Round(DailySpendCash * 100.0);   // as a float, 5.99 is a little less than 5.99
        SetNormalGiftTargetStage(cents switch
        {
            >= 599 => GiftStage.T0,
            >= 399 => GiftStage.T1,
            >= 199 => GiftStage.T2,
            _ => GiftStage.T3,
        });
    }

    public void ResetDailySpendCash()
    {
        NormalGiftTargetStage = GiftStage.T3;
        DailySpendCash = 0;
    }

    /// <summary>Starts a stage.</summary>
    public void ResetGiftEntries(int shopEntryId, GiftStage giftStage)
    {
        UpdateStartTime();
        CurrentStage = giftStage;
        UpdateGiftEntries(shopEntryId);
        if (!IsWelcomePark) NormalGiftTargetStage = giftStage;
        ActivityEventDefine.ActivityEntryUpdate.SendEventMessage(WelcomePackActivity);
    }

    public void UpdateGiftEntries(int shopEntryId) => GiftEntry = new(shopEntryId);
}
