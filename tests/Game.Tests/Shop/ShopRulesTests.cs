/*
 * Checks the rules behind the shop's offer without touching its page: which deals a day brings,
 * how unlocks change them, and how the gift offer follows spending and time. The tests move the
 * server clock through CheckAfter, which also asks the profile to refresh, and then read the
 * profile's lists and gift data. A purchase or a step of time shows in the gift data after such a
 * check, so the two alternate.
 */
using Torvik.Quenbar.Gallery.Exhibits;
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Shop;

namespace Torvik.Quenbar.Tests.Shopping;

public sealed class ShopRulesTests
{
    const int FreeSpinDeal = 3805001;

    static ShopProfile Profile => ShopProfile.Current;

    static GiftData Ladder => Profile.GiftData;

    static List<int> Deals => Profile.DailyProductData.ConvertAll(deal => deal.Id);

    /// <summary>
    /// Moves the clock on from its present value and returns whether the offer was renewed. With 0
    /// days it checks again at the same time.
    /// </summary>
    static bool CheckAfter(double days)
    {
        TimeKit.SetServerTimeUtc(TimeKit.GetServerTimeUtc().AddDays(days));
        return Profile.CheckRefreshShopProduct();
    }

    [Fact]
    public void Every_day_brings_the_free_box_first_the_spin_third_and_each_group_once()
    {
        using var rig = GameRig.InMainScene();
        ShopPage.UnlockAllOffers();
        var days = new HashSet<string>();
        for (var day = 0; day < 20; day++)
        {
            Assert.True(CheckAfter(1));
            Assert.False(CheckAfter(0));
            var big = Profile.QueryDailyProductEntryByType(ShopItemType.BigProp);
            var small = Profile.QueryDailyProductEntryByType(ShopItemType.SmallProp);
            // The spin's third place is its place among the small deals, index 2, and not in the
            // whole list.
            Assert.Equal((ShopPage.FreeBoxDeal, FreeSpinDeal), (big[0].Id, small[2].Id));
            Assert.Equal(4, small.DistinctBy(deal => deal.ShopEntry!.Group).Count());
            Assert.Equal(3, big.Count);
            Assert.All(Profile.DailyProductData, deal => Assert.True(deal.ShopEntry!.IsUnlock()));
            days.Add(string.Join(',', Deals));
        }
        // The order is partly random, so up to four repeats among the twenty days are tolerated.
        Assert.True(days.Count > 15);
    }

    [Fact]
    public void No_deal_is_offered_twice_beside_the_starter_set_and_unlocks_reshape_the_offer_at_once()
    {
        using var rig = GameRig.InMainScene();
        EntryUnlockHelper.AddUnlockEntryId(FirstItems.OrderBombBooster);
        for (var day = 0; day < 20; day++)
        {
            CheckAfter(1);
            Assert.Equal([3805002, 3805003], Deals.Take(2));
            Assert.Equal(Deals.Distinct(), Deals);
        }

        EntryUnlockHelper.AddUnlockEntryId(SharedConsts.LuckyBoxSystemId);
        // No clock moves and no check is called here: the unlock alone must have put the free box
        // in front.
        Assert.Equal([ShopPage.FreeBoxDeal, 3805002, 3805003], Deals);
        Profile.OnUnlockMiniOrderBoom();
        EntryUnlockHelper.AddUnlockEntryId(SharedConsts.LuckySpinSystemId);
        Assert.Equal([3805002, 3805003, FreeSpinDeal], Deals[3..6]);
        // The unlocks have already brought the offer up to date, so a check on the same day finds
        // nothing to renew.
        Assert.False(CheckAfter(0));
    }

    [Fact]
    public void The_ladder_climbs_with_what_is_spent_and_falls_after_three_days()
    {
        using var rig = GameRig.InMainScene();
        Assert.Equal(3801001, Ladder.GiftEntry.Id);
        CheckAfter(3.1);
        Assert.Equal(3801002, Ladder.GiftEntry.Id);

        Profile.PurchaseProduct(3801002, ShopItemType.GiftPack);
        CheckAfter(0);
        // Buying the gift ends the welcome stage and moves the offer on to the next series.
        Assert.Equal((false, 3802002), (Ladder.IsWelcomePark, Ladder.GiftEntry.Id));

        Profile.PurchaseProduct(3803004, ShopItemType.Diamond);   // exactly 5.99
        CheckAfter(0);
        Assert.Equal((GiftStage.T0, 3802004), (Ladder.CurrentStage, Ladder.GiftEntry.Id));

        // After two days the daily spending is back at zero while the stage still holds; the third
        // day lowers it from T0 to T1.
        CheckAfter(2);
        Assert.Equal((GiftStage.T0, 0f), (Ladder.CurrentStage, Ladder.DailySpendCash));
        CheckAfter(1);
        Assert.Equal((GiftStage.T1, 3802003), (Ladder.CurrentStage, Ladder.GiftEntry.Id));
    }
}
