using System.Text.Json.Serialization;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Shop;

/// <summary>A product that is on offer, with the claims since it was drawn.</summary>
public class ShopProductEntry : DataEntry
{
    public ShopItemType Type;

    /// <summary>UTC; empty before the first claim.</summary>
    public string LastClaimTime = "";

    public int ClaimedCount;

    [JsonIgnore]
    public DateTime LastClaimTimeDate => TimeKit.GetPast(ref LastClaimTime);

    /// <summary>Null when the table no longer has the product.</summary>
    [JsonIgnore]
    public ShopEntry? ShopEntry => ShopConfig.Current.QueryById(Id);

    public void OnPurchased()
    {
        ClaimedCount++;
        UpdateClaimTime();
    }

    public void UpdateClaimTime() => LastClaimTime = TimeKit.GetServerTimeUtc().ToUnifiedString();
}

/// <summary>The pack that is on offer. Its random cards are drawn when it is made, so that the player sees what he buys.</summary>
public sealed class ShopGiftEntry : ShopProductEntry
{
    public List<RewardItem> Rewards = [];

    public ShopGiftEntry()
    {
    }

    public ShopGiftEntry(int id)
    {
        Id = id;
        Type = ShopItemType.GiftPack;
        if (ShopEntry?.Reward.ItemEntry is not RewardBundleEntry { BundledRewards: { Count: > 0 } contents })
        {
            Log.Error($"商店礼包奖励错误，没有找到对应的礼包奖励 Id = {id}");
            return;
        }
        var cards = contents.Where(RewardHelperNew.IsCardReward).Select(card => card.Id).ToList();
        Rewards = contents.ConvertAll(item => new RewardItem(DrawCard(item, cards) ?? item.Id, item.Amount));
    }

    /// <summary>Null for all but a random card.</summary>
    static int? DrawCard(RewardItem item, List<int> excludedCards)
    {
        if (item.ItemEntry is not ConsumablesEntry { Type: ConsumableType.RandomCard } random) return null;
        var card = GameConfig.Current.Get<CardConfig>().RandomSkillEntryByQuality((CardQuality)random.EffectParam, false, excludedCards);
        if (card != null) excludedCards.Add(card.Id);
        return card?.Id;
    }
}
