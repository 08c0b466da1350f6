/*
 * Composes the lists of deals that ShopProfile stores, and works out whether each can be claimed.
 * Draw makes a new day's list at random through ShopConfig, while Starter and the With methods
 * build the lists that ShopProfile's OnUnlock methods put in its place. All of them end in Deals,
 * which turns table rows into fresh entries. StatusOf reads an entry's claims and takes the time
 * of the next claim from NextClaimTime.
 */
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Services.Ads;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.Tasks;

namespace Torvik.Quenbar.Shop;

public enum ProductItemStatus { Normal = 0, Countdown = 1, AdsUnavailable = 2, Collected = 3 }

/// <summary>Which deals a day brings, and when each can be claimed.</summary>
public static class DailyDeals
{
    const int BigCount = 3;
    const int SmallCount = 4;
    const int SmallCountWithoutSpin = 2;
    /// <summary>
    /// Counted from 0, so the spin is the third small deal; WithLuckySpin also uses it as the
    /// number of small deals to keep.
    /// </summary>
    const int SpinPlace = 2;

    static ShopConfig Config => ShopConfig.Current;

    /// <summary>
    /// Without such a consumable the id is null, no reward equals it, and Deals later drops the
    /// null row.
    /// </summary>
    static ShopEntry? CardForAd =>
        ForAd(GameConfig.Current.Get<ConsumablesConfig>().GetFirstEntryByEffectAndEffectParam(PropEffectType.RandomCard, 1)?.Id);

    static ShopEntry? DiamondsForAd => ForAd(SharedConsts.GemId);

    static int? MiniOrderBoomId =>
        GameConfig.Current.Get<ShortcutPropConfig>().QueryEntryByEffectType(ShortcutPropEffectType.MiniOrderBoom)?.Id;

    public static List<ShopProductEntry> Draw()
    {
        var hasLuckyBox = EntryUnlockHelper.IsEntryUnlock(SharedConsts.LuckyBoxSystemId);
        // Big and small draws take rows of different types and cannot meet. Starter finds its rows
        // whatever their type, so its ids have to be kept out of the small draw.
        var first = hasLuckyBox ? Deals(ShopItemType.BigProp, Config.RandomProductByType(ShopItemType.BigProp, BigCount, null)) : Starter();
        // Claims are booked by id, so no product may be offered twice.
        List<int> placed = hasLuckyBox ? [] : first.ConvertAll(deal => deal.Id);
        return [.. first, .. Deals(ShopItemType.SmallProp, DrawSmall(placed))];
    }

    static List<ShopEntry> DrawSmall(List<int> placed)
    {
        if (EntryUnlockHelper.IsEntryUnlock(SharedConsts.LuckySpinSystemId))
        {
            var rows = Config.RandomProductByType(ShopItemType.SmallProp, SmallCount, placed);
            var spin = rows.FindIndex(row => RewardHelperNew.IsLuckySpinReward(row.Reward));
            // Swaps rather than inserts: drawn at 0 of four rows, the spin goes to 2 and row 2
            // goes to 0. With two rows or fewer it stays where it is.
            if (spin >= 0 && rows.Count > SpinPlace) (rows[spin], rows[SpinPlace]) = (rows[SpinPlace], rows[spin]);
            return rows;
        }
        var hasOrderBoom = MiniOrderBoomId is { } booster && EntryUnlockHelper.IsEntryUnlock(booster);
        return hasOrderBoom ? Config.RandomProductByType(ShopItemType.SmallProp, SmallCountWithoutSpin, placed) : [];
    }

    /// <summary>What is offered before the lucky box opens.</summary>
    public static List<ShopProductEntry> Starter() => Deals(ShopItemType.SmallProp, [CardForAd, DiamondsForAd]);

    public static List<ShopProductEntry> WithLuckyBox() => Deals(ShopItemType.BigProp, [Config.QueryLuckyBox(), CardForAd, DiamondsForAd]);

    public static List<ShopProductEntry> WithMiniOrderBoom() =>
    [
        .. Deals(ShopItemType.BigProp, [Config.QueryLuckyBox(), ForAd(MiniOrderBoomId), PickCard(ProductPayWay.Currency, [])]),
        .. Starter(),
    ];

    /// <summary>The big deals and the first two small ones stay as they are.</summary>
    public static List<ShopProductEntry> WithLuckySpin(List<ShopProductEntry> deals)
    {
        // These are the same entry objects, so their claims survive.
        var kept = deals.Except(deals.Where(deal => deal.Type == ShopItemType.SmallProp).Skip(SpinPlace)).ToList();
        ShopEntry?[] added = [Config.QueryLuckySpin(), PickCard(ProductPayWay.Cash, kept)];
        // A product already among the kept deals is not added again; a null row passes this test
        // and is dropped in Deals.
        return [.. kept, .. Deals(ShopItemType.SmallProp, added.Where(row => !kept.Exists(deal => deal.Id == row?.Id)))];
    }

    /// <summary>
    /// The first reason that applies wins, so a deal that is used up shows no countdown, and one
    /// that still waits does not ask for an ad.
    /// </summary>
    public static ProductItemStatus StatusOf(ShopProductEntry deal)
    {
        if (deal.ShopEntry is not { } row || (row.Quota > 0 && deal.ClaimedCount >= row.Quota)) return ProductItemStatus.Collected;
        // A deal without a wait gets the current time from NextClaimTime, read just before the
        // time here, and so does not count as waiting.
        if (NextClaimTime(deal) > TimeKit.GetServerTimeUtc()) return ProductItemStatus.Countdown;
        var waitsForAd = row.PayWay == ProductPayWay.Ads && !AdsProvider.Instance.IsRewardedAdReady(PlacementOf(row));
        return waitsForAd ? ProductItemStatus.AdsUnavailable : ProductItemStatus.Normal;
    }

    /// <summary>The free spin and the free box keep their times from day to day; any other wait ends with the day's deals.</summary>
    public static DateTime NextClaimTime(ShopProductEntry deal) => deal.ShopEntry switch
    {
        { IsDailySpin: true } => GameSave.Current.Get<LuckySpinProfile>().GetNextRefreshTime(),
        { IsDailyLuckyBox: true } => ShopProfile.Current.GetLuckyBoxNextRefreshTime(),
        { CD: >= 1 } row when deal.ClaimedCount > 0 => deal.LastClaimTimeDate.AddMinutes(row.CD),
        _ => TimeKit.GetServerTimeUtc(),
    };

    public static AdPlacement PlacementOf(ShopEntry row) =>
        RewardHelperNew.IsLuckyBoxReward(row.Reward) ? AdPlacement.RewardedVideoShopGiftBox : AdPlacement.RewardedVideoShopProduct;

    static ShopEntry? ForAd(int? rewardId) => Config.Entries.Find(row => row.PayWay == ProductPayWay.Ads && row.Reward.Id == rewardId);

    /// <summary>An unlocked card that none of these deals gives.</summary>
    static ShopEntry? PickCard(ProductPayWay payWay, List<ShopProductEntry> beside) => ShopConfig.PickByWeight(Config.Entries.FindAll(row =>
        row.PayWay == payWay
        && RewardHelperNew.IsCardReward(row.Reward)
        && row.IsUnlock()
        && !beside.Exists(deal => deal.ShopEntry?.Reward.Id == row.Reward.Id)));

    /// <summary>
    /// The type is the section the deal is shown in and may differ from the row's own. Null rows
    /// are left out.
    /// </summary>
    static List<ShopProductEntry> Deals(ShopItemType type, IEnumerable<ShopEntry?> rows) =>
        [.. rows.OfType<ShopEntry>().Select(row => new ShopProductEntry { Id = row.Id, Type = type })];
}
