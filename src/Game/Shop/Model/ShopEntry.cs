using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Shop;

public enum ShopItemType { None = 0, GiftPack = 1, BigProp = 2, SmallProp = 3, Diamond = 4 }

/// <summary><see cref="Cash"/> is paid at the <see cref="GoldStore"/>.</summary>
public enum ProductPayWay { Cash = 1, Currency = 2, Ads = 3, Free = 4 }

/// <summary>A product of the shop.</summary>
public sealed class ShopEntry : DataEntry
{
    /// <summary>-1: switched off.</summary>
    public int Flag;

    public ShopItemType Type;

    /// <summary>A day's deals come from different groups. Packs: 1 welcome packs, 2 gift packs.</summary>
    public int Group;

    /// <summary>The title of a pack.</summary>
    public string TextId = "";

    public bool BestValue;
    public bool MostPopular;
    public bool RemoveAds;

    /// <summary>-1: drawn before all others.</summary>
    public int RandomWeight;

    /// <summary>A picture of the shop's package; empty shows the reward's icon.</summary>
    public string IconName = "";

    public ProductPayWay PayWay;
    public int CurrencyId;

    /// <summary>In the currency, or in the store's money.</summary>
    public float Price;

    /// <summary>Minutes between two claims; for a welcome pack, how long it is offered.</summary>
    public int CD;

    /// <summary>Claims a day; 0 or less: any number.</summary>
    public int Quota;

    public RewardItem Reward = new();

    public int IntPrice => (int)Math.Round(Price, MidpointRounding.ToEven);

    public string IconUrl => IconName.Length > 0 ? "ui://ShopWindowPackage/" + IconName : Reward.ImageUrl;

    /// <summary>The spin that costs nothing once a day.</summary>
    public bool IsDailySpin => IsUnpaid && RewardHelperNew.IsLuckySpinReward(Reward);

    /// <summary>The lucky box that costs nothing every few hours.</summary>
    public bool IsDailyLuckyBox => IsUnpaid && RewardHelperNew.IsLuckyBoxReward(Reward);

    bool IsUnpaid => PayWay is ProductPayWay.Ads or ProductPayWay.Free;

    public bool IsUnlock() => Flag != -1 && EntryUnlockHelper.RewardIsUnlock(Reward.Id);
}
