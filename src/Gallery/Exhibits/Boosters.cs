/*
 * Shows what each booster does by making the moment it is meant for and then tapping its slot.
 * Wear or the bag itself is filled before the level opens, because the slots come from the
 * selection in the save. The scenes then wait for guests, money or burnt food, so that the booster
 * has something to work on. Those with a count of 0 hold gems instead and go through the purchase.
 */
using Torvik.Quenbar.Restaurant.Entities;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Restaurant.Screens;

namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>Boosters, cards and the shield before a level and inside it, and going on after a loss.</summary>
public static class Boosters
{
    public const int Chocolate = 15011001, Waiter = 15012003, BigBomb = 15012006, Shield = 11070111;

    const int Sponge = 15011007, CoinMagnet = 15011008, Cake = 15012005, Mop = 15012009;

    /// <summary>
    /// Looked up at each use, because every exhibit runs in a game of its own and a kept profile
    /// could belong to an earlier one.
    /// </summary>
    static PersistenceProfile Bag => GameSave.Current.Get<PersistenceProfile>();

    /// <summary>Puts a booster into the first slot.</summary>
    public static void Wear(int booster, int count)
    {
        Bag.GetProp(booster, count, force: true);
        Bag.CurSelectPropIds = [booster];
    }

    [Exhibit("Boosters/Before a level")]
    public static void BeforeALevel(Showcase show)
    {
        foreach (var booster in (int[])[15011004, Sponge, CoinMagnet, 15011010, Waiter, BigBomb]) Bag.GetProp(booster, 2, force: true);
        // Selected with none left, so that the refill window comes up by itself when the
        // preparation opens.
        Bag.GetProp(Chocolate, 0, force: true);
        Bag.CurSelectPropIds = [Chocolate, Sponge];   // leaves the longest names to be picked
        Upgrades.Hold(Shield, 2);
        Upgrades.Hold(SharedConsts.GemId, 170);
        // Set before the window opens, since Open is not told which level to prepare.
        LevelInfo.Current.LevelId = 21001005;
        PreparationWindow.Open();
        show.Until<PurchaseShortcutPropRefillPerkWindow>();
        show.Run(0.5).Shot("refill").Tap("BtnShortcutProp1").Strip("bought", 1.2).Run(0.4).Shot();
        show.Tap("ShortcutProp2/BtnTouchPad").Run(0.3).Shot("choice").TapAt(new(540, 2100)).Run(0.3);
        show.Tap("BtnBoosterShieldHud").Run(0.6).Shot("shield").Tap("CompPanel/BtnClose").Run(0.4);
        // This tap and the next go to fixed places, so a moved layout makes them miss.
        show.TapAt(new(280, 1570)).Run(0.6).Shot("cards").Tap("BtnPurchase").Run(1.3);
        show.TapAt(new(900, 1760)).Until<CardDescriptionWindow>();
        show.Run(0.6).Shot("locked card");
    }

    [Exhibit("Boosters/Big bomb")]
    public static void Bomb(Showcase show)
    {
        Wear(BigBomb, 0);
        // Pays for the bomb, as the bag holds none.
        Upgrades.Hold(SharedConsts.GemId, 150);
        show.Await(LevelTrial.Open(21001009));
        show.Run(20).Tap("ShortcutItem1").Run(0.6).Shot("none left").Tap("BtnShortcutProp1").Run(1.25);
        show.Strip("goes off", 1.4, new(0, 600, 1080, 2340));
    }

    /// <summary>He taps the price on and on: it is grey until he lets it be for half a second.</summary>
    [Exhibit("Boosters/Hurried hand")]
    public static void Hurried(Showcase show)
    {
        Wear(BigBomb, 0);
        Upgrades.Hold(SharedConsts.GemId, 150);
        show.Await(LevelTrial.Open(21001009));
        show.Run(20).Tap("ShortcutItem1").Run(0.3);
        // The taps come 0.35 seconds apart, less than the half second that the price needs, so it
        // stays grey. After the last one 0.35 and the strip's 0.4 make 0.75 seconds, so the next
        // tap buys.
        for (var i = 0; i < 3; i++) show.TapAt(show.PlaceOf("BtnShortcutProp1")).Run(0.35);
        show.Strip("waits", 0.4, new(0, 600, 1080, 1700)).Tap("BtnShortcutProp1").Run(0.4).Shot("bought");
    }

    [Exhibit("Boosters/Waiter")]
    public static void Serves(Showcase show)
    {
        Wear(Waiter, 1);
        show.Await(LevelTrial.Open(21001001));
        show.Until(() => LevelManager.Instance!.IsRunning);
        // Without an order that can be completed the waiter would have nothing to serve. The 2
        // seconds after it leave time for more.
        show.Until(() => LevelManager.Instance!.CustomerManager.GetAllCanCompleteOrder(PlayerType.Player).Count > 0, 30);
        show.Run(2).Tap("ShortcutItem1").Run(0.15).Strip("serves", 1.1, new(0, 600, 1080, 2340));
    }

    [Exhibit("Boosters/Cake")]
    public static void CheersUp(Showcase show)
    {
        Wear(Cake, 1);
        show.Await(LevelTrial.Open(21001009));
        // Nobody is served for 22 seconds, so the guests have lost patience that the cake can give
        // back.
        show.Run(22).Tap("ShortcutItem1").Strip("cheers up", 1.6, new(0, 600, 1080, 2340));
    }

    [Exhibit("Boosters/Coin magnet")]
    public static void Collects(Showcase show)
    {
        Wear(CoinMagnet, 1);
        show.Await(LevelTrial.Open(SharedConsts.MinCreateExpenseLevelId));
        // Guests leave money only when they are served, so a scripted player cooks during this
        // wait. He stops when the first pile lies there, which leaves it for the magnet.
        show.Until(() => show.Game.World.FindComponent<Expense>() != null, 60, new ScriptedPlayer(0.5f) { IsGenerous = true }.Tick);
        show.Run(0.6).Shot("left on the counter").Tap("ShortcutItem1").Strip("collects", 1.2);
    }

    [Exhibit("Boosters/Sponge")]
    public static void WipesSome(Showcase show) => Wipe(show, Sponge);

    [Exhibit("Boosters/Mop")]
    public static void WipesAll(Showcase show) => Wipe(show, Mop);

    /// <summary>
    /// Sponge and mop get the same kitchen with two burnt places, because with a single one their
    /// strips would look alike.
    /// </summary>
    static void Wipe(Showcase show, int booster)
    {
        Wear(booster, 1);
        show.Await(LevelTrial.Open(21001002));
        show.Until(() => LevelManager.Instance!.IsRunning);
        // Two portions are started and never taken off, so both places burn; the wait below allows
        // 30 seconds for it.
        show.Tap("Batter").Run(0.3).Tap("Batter");
        show.Until(() => LevelManager.Instance!.GetAllProductContainer().Count(place => place.IsBurnt) == 2, 30);
        show.Tap("ShortcutItem1").Strip("wipes", 1.2, new(0, 1400, 1080, 2340));
    }

    [Exhibit("Boosters/Bell and drink")]
    public static void BellAndDrink(Showcase show)
    {
        foreach (var booster in (int[])[15011010, 15011004]) Bag.GetProp(booster, 1, force: true);
        // The order decides the slots: 15011010 answers to ShortcutItem1 and 15011004 to
        // ShortcutItem2.
        Bag.CurSelectPropIds = [15011010, 15011004];
        show.Await(LevelTrial.Open(21001002));
        show.Until(() => LevelManager.Instance!.IsRunning);
        show.Tap("ShortcutItem1").Tap("ShortcutItem2").Strip("at work", 1.6, new(0, 600, 1080, 2340));
    }

    [Exhibit("Boosters/Going on")]
    public static void GoingOn(Showcase show)
    {
        Bag.IsUsedBoosterShield = true;
        // A timer of 3 ends the level soon after its start with nobody playing, so the loss need
        // not be played out.
        show.Await(LevelTrial.Open(21001004, change: level => level.Limits.Timer = 3));
        show.Until<GameFailReasonWindow>(30);
        show.Run(0.6).Shot("offer").Tap("Root/BtnClose").Run(0.4).Shot("at stake");
        // BtnNo takes back the closing and returns to the offer, where BtnUse accepts it and the
        // level goes on.
        show.Tap("BtnNo").Tap("BtnUse").Run(0.2).Strip("goes on", 2.4);
    }
}
