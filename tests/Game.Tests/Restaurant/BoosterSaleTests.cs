/*
 * Checks boosters from the purse to the kitchen: buying them before and during a level, spending
 * them, and what their use does to guests, dishes and coins. Most tests put one booster into the
 * bag, start a level, tap its slot and let the game run before they read the result. The short
 * properties ask the current save or level again at each read, so a value needed for a later
 * comparison is stored first. Waiting times matter, because many effects would in the end come
 * about without the booster too.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Common.BaseInfo;
using Torvik.Quenbar.Gallery.Exhibits;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Entities;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Restaurant.Screens;
using Torvik.Quenbar.Shop.Rewards;
using static Torvik.Quenbar.Gallery.Exhibits.Boosters;

namespace Torvik.Quenbar.Tests.Restaurant;

public class BoosterSaleTests
{
    const int Rocket = 15011002, Bell = 15011010;

    static PersistenceProfile Bag => GameSave.Current.Get<PersistenceProfile>();

    static int Gems => GameSave.Current.Get<ConsumablesProfile>().GetCount(SharedConsts.GemId);

    /// <summary>
    /// The list is fetched anew at each read; a test that wants to know what became of certain
    /// orders has to keep them in a local before the booster works.
    /// </summary>
    static List<BaseOrderEntity> Orders => GameRig.Level.CustomerManager.GetAllCanCompleteOrder(PlayerType.Player);

    /// <summary>
    /// Starts the game without a level, so that the booster and its count are in the save before
    /// the level begins and its bar is filled. The tests then find the booster in ShortcutItem1.
    /// </summary>
    static GameRig InLevel(int level, int booster, int count, Action<LevelEntry>? change = null)
    {
        var rig = GameRig.Start();
        PersistentObjectsLoader.Initialize();
        Wear(booster, count);
        LevelTrial.Begin(rig.Game, level, change: change);
        return rig;
    }

    [Fact]
    public void An_empty_booster_is_put_into_a_slot_and_refilled_once_however_fast_the_taps()
    {
        const int Drink = 15011004;
        using var rig = GameRig.InMainScene();
        Bag.GetProp(Drink, 0, force: true);
        // A pack costs 180 gems here, so 400 would pay for two. One purchase leaves 220 and ten
        // boosters; a second tap that also bought would leave 40 and twenty.
        Upgrades.Hold(SharedConsts.GemId, 400);
        rig.Tap("CompRestaurantPanel/BtnPlay").Run(1).Tap("ShortcutProp2/BtnTouchPad").Run(0.3);
        rig.TapAt(((UIComponent)Showcase.FindUi(rig.Game.Stage, "ListProps")!)[0].CentreInRoot).Run(1);
        // The button's place is read once, before the taps, so that both land on the same spot
        // even if the first one changes the window.
        var pack = rig.PlaceOf("BtnShortcutProp2");
        rig.TapAt(pack).TapAt(pack).Run(1.5);
        Assert.Equal((10, 220), (Bag.GetPropCount(Drink), Gems));
        Assert.Equal([Chocolate, Drink], Bag.CurSelectPropIds);
        rig.Tap("CompShortcutPreparationNode/ShortcutProp2/BtnAdd").Until<PurchaseShortcutPropWindow>();
        Assert.Empty(rig.Errors);
    }

    [Fact]
    public void Whatever_booster_the_table_has_can_be_used()
    {
        using var rig = InLevel(SharedConsts.MinCreateExpenseLevelId, Bell, 1);
        var slot = (OperatingSpaceShortcutItem)Showcase.FindUi(rig.Game.Stage, "ShortcutItem1")!;
        foreach (var booster in GameConfig.Current.Get<ShortcutPropConfig>().QueryValidEntries())
        {
            Bag.GetProp(booster.Id, 1, force: true);
            // One slot is given each booster in turn, with a single piece in the bag. The wait
            // lets the slot become ready again after the booster before, and checking for mistakes
            // inside the loop ties a failure to the booster that caused it.
            slot.Initialize(booster);
            rig.Until(slot.CanClick, 40).Tap("ShortcutItem1").Run(0.3);
            Assert.Empty(rig.TakeMistakes());
        }
    }

    [Fact]
    public void The_level_waits_while_a_bomb_is_bought_which_then_fills_every_order()
    {
        using var rig = InLevel(21001009, BigBomb, 0);
        Upgrades.Hold(SharedConsts.GemId, 120);
        rig.Run(15).Tap("ShortcutItem1").Run(1);
        // Kept before the purchase: these are the orders that must be gone from the fresh list
        // afterwards. The check that there were some matters, since Assert.All passes on an empty
        // list.
        var orders = Orders;
        Assert.True(GameRig.Level.IsPaused);
        rig.Tap("BtnShortcutProp1").Run(4);
        // The 120 gems are all spent and two bombs remain although one has been used, so the pack
        // brought three and the purchase went straight on to the use.
        Assert.Equal((2, 0), (Bag.GetPropCount(BigBomb), Gems));
        Assert.NotEmpty(orders);
        Assert.All(orders, order => Assert.DoesNotContain(order, Orders));
        Assert.Equal(1, GameSave.Current.Get<PlayerBehaviorProfile>().GetPropUsedCount(21001009));
        Assert.Empty(rig.Errors);
    }

    [Fact]
    public void The_waiter_serves_a_ready_dish_without_a_tap()
    {
        using var rig = InLevel(21001001, Waiter, 1);
        // The batter needs its time in the device before the tap can move the waffle to the plate;
        // the assert below makes sure that there is a dish for the waiter to take.
        rig.Tap("Batter").Run(5.5).Tap("Device_1/Pos_1").Run(0.5);
        var plate = GameRig.Level.GetAllProductContainer().First(place => place.Name == "Container1");
        Assert.False(plate.IsEmpty);
        rig.Tap("ShortcutItem1").Run(12);
        Assert.True(plate.IsEmpty);
        Assert.True(GameRig.Level.LevelGoalReached >= 9, "a waffle and a juice are paid");
        Assert.Empty(rig.Errors);
    }

    [Fact]
    public void The_bell_also_seats_who_sets_out_after_it_was_rung()
    {
        // Plays the level from its start in a rig of its own and returns the level's time when the
        // first guest waits. Only the bell differs between the two calls, so the difference is
        // what it saves.
        double Arrival(bool rings)
        {
            using var rig = InLevel(21001001, Bell, 1);
            if (rings) rig.Tap("ShortcutItem1");
            rig.Until(() => GameRig.Level.CustomerManager.HaveWaitingCustomer);
            return GameRig.Level.IntervalTime;
        }
        // The gain must be at least 0.3 seconds, to be more than chance, and at most 5.
        Assert.InRange(Arrival(rings: false) - Arrival(rings: true), 0.3, 5);
    }

    /// <summary>The boss's guests sit at the same counter.</summary>
    [Theory]
    [InlineData(Chocolate)]
    [InlineData(Bell)]
    public void A_booster_helps_only_the_players_own_guests(int booster)
    {
        using var rig = InLevel(21002015, booster, 1);
        var guests = GameRig.Level.CustomerManager.ActivatedCustomers;
        rig.Until(() => guests.Count == 4, 20);
        // Chocolate shows only on a mood that is not full, so everybody sits first and has the
        // mood changed. The bell must be rung while guests are still on their way, so nothing is
        // awaited for it.
        if (booster == Chocolate)
        {
            rig.Until(() => guests.All(guest => guest.IsWaiting), 10);
            foreach (var guest in guests) guest.ModifyMoodWithMaxMood(guest.PlayerType == PlayerType.Player ? 0.45f : 0.35f);
        }
        // The bell gets only 0.3 seconds, because the boss's guests would soon sit down by
        // themselves and look as if it had helped them.
        rig.Tap("ShortcutItem1").Run(booster == Chocolate ? 1.5 : 0.3);
        // One comparison covers both sides: the player's guests must show the effect and the
        // boss's must not.
        Assert.All(guests, guest => Assert.Equal(
            guest.PlayerType == PlayerType.Player, booster == Chocolate ? guest.MoodRate > 0.9 : guest.IsWaiting));
    }

    /// <summary>What its guest leaves decides the level.</summary>
    [Fact]
    public void A_rocket_in_the_last_moment_still_wins_the_level()
    {
        using var rig = InLevel(21001013, Rocket, 1, level =>
        {
            // No other guest comes, the time is four seconds and the goal is 6, which is just what
            // the one waffle brings. Without the rocket's dish the level could not be won.
            level.Orders.StartWait = 1000;
            level.Limits.Timer = 4;
            level.Score = [6];
        });
        GameRig.Level.CustomerManager.ForceCreateCustomer([24001001], 1, 0, 0);
        // The rocket starts with at most a quarter of a second left, so its dish is paid after the
        // time is up. The level has to wait for that before it decides.
        rig.Until(() => GameRig.Level.RemainingTime <= 0.25).Tap("ShortcutItem1").Run(4);
        Assert.Equal((6, LevelResult.TimeOverWin), (GameRig.Level.LevelGoalReached, GameRig.Level.Result));
    }

    [Fact]
    public void The_magnet_frees_the_counter_and_the_drink_fills_the_card()
    {
        using var rig = InLevel(21001013, 15011008, 1);
        var collected = 0;
        using var events = new EventGroup();
        events.Listen<LevelEventDefine.ExpenseCharged>(_ => collected++);
        rig.Until(() => Orders.Count > 0).Tap("ShortcutItem1");
        var slot = Showcase.FindUi(rig.Game.Stage, "ShortcutItem1")!;
        // The rocket and the drink are set off by their events, since the bag holds only the
        // magnet. The order awaited above gives the rocket something to serve, and the served
        // guest leaves the coins to collect.
        LevelEventDefine.OrderBoomByUseShortcutProp.SendEventMessage(Rocket, 1, slot);
        rig.Until(() => collected == 1, 6);
        LevelEventDefine.EnergyAgentByUseShortcutProp.SendEventMessage(15011004, -1, slot);
        var card = (CompCardItemBase)Showcase.FindUi(rig.Game.Stage, "LoaderEnergy")!.Parent!;
        rig.Until(() => card.CurrentEnergyValue == card.RequiredEnergy, 3);
    }

    /// <summary>
    /// The last number is what remains of one piece: 0 when it was spent, 1 when it was kept. The
    /// same booster appears in two levels with different results, so the level decides and not the
    /// booster alone.
    /// </summary>
    [Theory]
    [InlineData(15011007, 21001002, 0)]
    [InlineData(15012009, 21001002, 0)]
    [InlineData(15011004, 21001002, 0)]
    [InlineData(15011008, 21001013, 0)]
    [InlineData(15011008, 21001002, 1)]
    public void A_booster_is_spent_only_where_it_helps(int booster, int level, int left)
    {
        using var rig = InLevel(level, booster, 1);
        // Something has to burn first, or the two boosters that clear burnt dishes would have
        // nothing to do and would be kept.
        rig.Tap("Batter").Until(() => GameRig.Level.GetAllProductContainer().Any(place => place.IsBurnt), 30);
        rig.Tap("ShortcutItem1").Run(1.5);
        Assert.Equal(left, Bag.GetPropCount(booster));
        // Only 15011007 and 15012009 take the burnt dish away; with the others it must still lie
        // there.
        Assert.Equal(booster is not (15011007 or 15012009), GameRig.Level.GetAllProductContainer().Any(place => place.IsBurnt));
    }

    [Fact]
    public void A_bell_is_kept_once_the_last_guest_sits()
    {
        using var rig = InLevel(21001001, Bell, 1);
        var (level, guests) = (GameRig.Level, GameRig.Level.CustomerManager);
        rig.Until(() => guests.HaveWaitingCustomer);
        // Counts all guests who could still come as already created, so that nobody is on the way
        // and the bell has no one to hurry.
        level.LevelRuntimeData.AddCreateCustomerCount(level.CanCreateCustomerCount);
        rig.Until(() => guests.ActivatedCustomers.All(guest => guest.IsWaiting)).Tap("ShortcutItem1").Run(0.5);
        Assert.Equal(1, Bag.GetPropCount(Bell));
        // With one more guest to come the same tap helps again, and now the bell is spent.
        level.LevelRuntimeData.AddExtraCustomer(1);
        rig.Tap("ShortcutItem1").Run(0.5);
        Assert.Equal(0, Bag.GetPropCount(Bell));
    }

    [Theory]
    [InlineData(21001002, false)]
    [InlineData(21001013, true)]
    public void A_magnet_is_sold_only_where_guests_leave_coins(int level, bool isSold)
    {
        using var rig = InLevel(level, 15011008, 0);
        rig.Tap("ShortcutItem1").Run(0.08).TapAgain().Run(1);   // a double click does not take the reason away
        // Either the shop window opens or the tip gives the reason, never both: the two asserts
        // expect opposite values of the same flag.
        Assert.Equal(isSold, UISystem.Current.GetTopWindow() is PurchaseShortcutPropWindow);
        Assert.Equal(!isSold, Showcase.FindUi(rig.Game.Stage, "TextTips") is { IsShownInTree: true });
    }
}
