/*
 * Sends the walker on his chores between games, as extension methods on Sitting that start from
 * the street's main window. A chore typically asks the save, the tables or the ledger whether
 * anything is due, taps its way there, and books what the tables or the opened window promise. It
 * then calls GoHome, which books finished upgrades and tasks and compares the ledger with the
 * save. So a reward has to be booked before GoHome, or that check fails. Windows that open in
 * between are answered by Sitting while it waits, which is why some chores only tap and go home.
 */
using Torvik.Quenbar.Main;
using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Restaurant.Screens;
using Torvik.Quenbar.Shop;
using Torvik.Quenbar.Tasks;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Tests.Journey;

/// <summary>What the walker does between two games. Each errand begins and ends on the street.</summary>
static class Errands
{
    /// <summary>He buys in the shop only with diamonds that his upgrades can spare.</summary>
    const int SpareGems = 400;

    static RestaurantProfile Progress => GameSave.Current.Get<RestaurantProfile>();

    /// <summary>Brings the restaurant into the middle of the street.</summary>
    public static void TurnTo(this Sitting sitting, int region)
    {
        // The street's houses carry restaurant ids, so the region is translated first. A house
        // whose centre lies left of the screen's right edge is left alone. For one further out he
        // taps 60 units inside that edge, at the house's own height.
        var id = GameConfig.Current.Get<RestaurantConfig>().GetIdByRegionId(region);
        var house = Sight.Top!.All<RestaurantSelectItem>().Single(item => item.RestaurantId == id).CentreInRoot;
        if (house.X < View.Width) return;
        sitting.Show.TapAt(house with { X = View.Width - 60 });
        sitting.GoHome();
    }

    /// <summary>In the league the strip counts from stage to stage; what lies between is fetched on the road itself.</summary>
    public static void FetchLeaguePrizes(this Sitting sitting)
    {
        sitting.GoTo(NavigationButtonType.PVE);
        var road = GameSave.Current.Get<PlayerGrowthProfile>();
        // The entry is looked up by the trophies that the road's window last displayed, not by
        // those he has now. He goes there only once his present trophies reach what it requires.
        // Nothing is booked here, because BookTrophies entered the road's rewards together with
        // the trophies.
        var next = GameConfig.Current.Get<PlayerGrowthConfig>().QueryEntryByExp(road.PlayerGrowthWindowLastDisplayExp)!;
        if (road.IsStageSeasonUnlock && next.RequiresExp <= road.Exp) sitting.Show.Tap("BtnPlayerLevelInfo");
        sitting.GoHome();
    }

    public static void OpenStarBoxes(this Sitting sitting, int region)
    {
        var stars = Progress.GetRestaurantEntryByRegionId(region).GetSumScore();
        foreach (var stage in GameConfig.Current.Get<RestaurantConfig>().GetEntriesByRegionId(region, false)!.StageRewards)
        {
            // The stars are compared first because IsNew remembers what it is asked. Asked too
            // early, it would mark a box as taken that he cannot open yet, and the box would be
            // skipped later.
            if (stars < stage.Requirement || !sitting.Ledger.IsNew(("star box", region, stage.Stage))) continue;
            sitting.Show.Tap($"CompScoreProgress/BtnRewardBox{stage.Stage}");
            sitting.Ledger.Book("star boxes", stage.RewardsList);
            sitting.GoHome();
        }
    }

    public static void TendChests(this Sitting sitting)
    {
        var chests = TreasureChestProfile.Current;
        // The slots are searched again after each claim, until none is ready.
        while (chests.TreasureChestSlots.Find(slot => slot.State == ChestSlotState.WaitingForClaim) is { } ready)
        {
            // Read before the tap, so that the booking does not depend on what the slot holds
            // after the claim.
            var chest = ready.ChestEntry!;
            var window = sitting.Show.Tap($"Slot{ready.Index}").Until<TreasureChestRewardWindow>();
            sitting.Until(() => Showcase.FindUi(window, "TextTapToClose") != null);
            // The amounts are read off the window's tiles, so this must come before GoHome, during
            // which the window is closed.
            sitting.Ledger.BookChest(chest, window);
            sitting.GoHome();
        }
        var next = chests.TreasureChestSlots.Find(slot => slot.State == ChestSlotState.WaitingForUnlock);
        // While one chest is being unlocked, no other is started.
        if (next == null || chests.IsChestUnlocking) return;
        sitting.Show.Tap($"Slot{next.Index}");
        sitting.Reach<TreasureChestWindow>();
        sitting.Show.Tap("BtnUnlock");
        sitting.GoHome();
    }

    /// <summary>The page pays by itself; it is also where a new day's tasks are drawn.</summary>
    public static void LookAtTasks(this Sitting sitting)
    {
        if (!DailyTasksProfile.Current.IsUnLock) return;
        sitting.GoTo(NavigationButtonType.Tasks);
        // Opening the page must have paid all that was due. The rewards are booked by BookDeeds
        // inside GoHome.
        Assert.Equal(0, DailyTasksProfile.Current.GetCanReceivableAmount());
        sitting.GoHome();
    }

    /// <summary>Takes what is free, watches the ads, and buys a deal for diamonds when he has plenty.</summary>
    public static void GoShopping(this Sitting sitting)
    {
        if (!EntryUnlockHelper.IsEntryUnlock(SharedConsts.LuckyBoxSystemId)) return;
        // The list is fixed before the first purchase, since buying leaves and reopens the page
        // that the lazy search would still be walking through.
        foreach (var deal in sitting.GoTo(NavigationButtonType.Shop).All<DailyProductItem>().ToList())
        {
            var row = deal.ShopEntry;
            // The ledger is read anew for each deal, so earlier purchases count. With 450 diamonds
            // a price of 50 is accepted, as 400 remain, and a price of 51 is not.
            var isWanted = row.PayWay is ProductPayWay.Free or ProductPayWay.Ads
                || (row.CurrencyId == Ledger.Gems && sitting.Ledger[Ledger.Gems] - row.IntPrice >= SpareGems);
            if (!isWanted || deal.Status != ProductItemStatus.Normal) continue;
            sitting.Show.ScrollToAndTap(deal.ItemBase);
            sitting.Ledger.Book("shop", [row.Reward]);
            sitting.Ledger.Book("shop prices", row.CurrencyId, -row.IntPrice);
            sitting.GoTo(NavigationButtonType.Shop);
        }
        sitting.GoHome();
    }

    public static void BreakPiggyBank(this Sitting sitting)
    {
        // Below the first product's requirement the bank stays closed.
        if (sitting.Ledger.Pig < GameConfig.Current.Get<PiggyBankConfig>().Products[0].Requirement) return;
        sitting.Show.Tap("piggy_bank");
        sitting.GoHome();
        // The purchase happens while GoHome waits: Sitting answers the bank's window, books its
        // diamonds and sets Pig to zero. A Pig that is not zero shows that this did not take
        // place.
        Assert.Equal(0, sitting.Ledger.Pig);
    }

    /// <summary>The cheapest first, as long as he can pay; deliveries are taken on the way.</summary>
    public static void BuyUpgrades(this Sitting sitting, int region)
    {
        if (!GameSave.Current.Get<GuideProfile>().IsCompleted(GuideIds.Upgrade)) return;
        // Both queries are lazy, so each round of the loop builds the items anew and sees what the
        // last purchase changed.
        var items = Receipts.Upgradables.Where(item => item.Region == region).Select(item => new WorkTableUpgradeItemData(item.Id));
        var due = items.Where(item => item.IsCanUpgrade || item.IsCanReceive);
        // A delivery counts as costing 0 and so goes before what costs gold. With a delivery and
        // upgrades for 300 and 120, the order is delivery, 120, 300, as far as the gold lasts.
        while (due.MinBy(item => item.IsCanReceive ? 0 : item.Cost.Gold) is { } next)
        {
            if (Sight.Top is not WorkTableUpgradeWindow) sitting.Show.Tap("CompRestaurantPanel/BtnUpgrade");
            var before = (next.Level, next.UpgradableEntityEntry.IsUpgrading);
            Upgrade(sitting, next);
            // Each round must change the level or the upgrading state, or the loop would choose
            // the same item for ever.
            Assert.NotEqual(before, (next.Level, next.UpgradableEntityEntry.IsUpgrading));
        }
        if (Sight.Top is WorkTableUpgradeWindow) sitting.GoHome();
    }

    static void Upgrade(Sitting sitting, WorkTableUpgradeItemData item)
    {
        // Noted before anything is tapped, because the item's state may change on the way. For a
        // delivery, showing its tab is all that is done; only a purchase goes on to the row's
        // button.
        var isBought = item.IsCanUpgrade;
        var window = sitting.Reach<WorkTableUpgradeWindow>();
        var tab = window.All<WorkTableUpgradePageTypeButton>().Single(tab => tab.PageType == item.UpgradableEntityEntry.GetSlotType());
        if (!tab.IsSelected) sitting.Show.TapAt(tab.CentreInRoot);
        sitting.Reach<WorkTableUpgradeWindow>();
        if (!isBought) return;
        var row = window.All<WorkTableUpgradeEntityItem>().Single(row => row.ItemData.Id == item.Id);
        sitting.Show.ScrollToAndTap(row.Child("BtnUpgrade")!);
        sitting.Reach<WorkTableUpgradeWindow>();
    }
}
