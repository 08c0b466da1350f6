/*
 * Checks the buying, waiting for and delivery of kitchen upgrades by tapping through the game's
 * own windows and then comparing gold, gems and item levels. A test starts a rig, sets the purse
 * with Hold, opens the upgrades and acts on a row with TapInRow; the Run between two taps is game
 * time and often the very thing under test. State, Profile and Held read the current save, so an
 * expected value is what the player would keep. The later tests enter through the Play button
 * instead, which may lead to the upgrades before it leads into the level.
 */
using Torvik.Quenbar.Gallery.Exhibits;
using Torvik.Quenbar.Main;
using Torvik.Quenbar.Restaurant.Entities;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Restaurant.Screens;
using Torvik.Quenbar.Shop;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.Tutorial;
using static Torvik.Quenbar.Gallery.Exhibits.Upgrades;

namespace Torvik.Quenbar.Tests.Restaurant;

/// <summary>
/// Most numbers follow from the iron's prices: the first step costs 100 gold and takes effect at
/// once, the second costs 500 gold and 40 gems and has to be waited for. A purse of 660 gold
/// therefore pays for both and leaves 60.
/// </summary>
public class UpgradeTests
{
    /// <summary>
    /// A second item besides the iron, so that the hand-over is tried with either one alone and
    /// with both together.
    /// </summary>
    const int Flour = 23000101;

    /// <summary>
    /// Looked up anew on each use and not kept, because a test may start a second rig and must then
    /// read the save that is current at that moment.
    /// </summary>
    static RestaurantProfile Profile => GameSave.Current.Get<RestaurantProfile>();

    /// <summary>
    /// Read afresh at each use, and compared as one tuple so that a failure shows all three values
    /// together. The level is the iron's only. Where a test does not set the gems, the expected
    /// values count from a start of 100.
    /// </summary>
    static (int Gold, int Gems, int Level) State => (Held(SharedConsts.CoinId), Held(SharedConsts.GemId), Profile.GetEntityLevel(Iron));

    /// <summary>The passing ones that are shown now.</summary>
    static IEnumerable<string> Messages(GameRig rig) =>
        rig.Game.Stage.Children.OfType<CommonTipsComponent>().Select(message => ((Text)Showcase.FindUi(message, "TextTips")!).Value);

    /// <summary>
    /// Goes to the save and not to a counter on the screen, so a running animation cannot distort
    /// the result.
    /// </summary>
    static int Held(int id) => GameSave.Current.Get<ConsumablesProfile>().GetCount(id);

    [Fact]
    public void A_timed_upgrade_is_paid_once_runs_on_while_the_game_is_closed_and_counts_from_its_delivery()
    {
        // Both rigs work on this folder, which is how the second one finds what the first one paid
        // for. It is declared first and so is disposed last.
        using var player = new PlayerFolder();
        using (var rig = GameRig.InMainScene(player.Path))
        {
            Hold(SharedConsts.CoinId, 900);
            rig.OpenUpgrades();
            // The second tap falls on the same spot straight away. Were it to count, the 500 gold
            // of the next step would be gone too; 900 - 100 = 800 shows that it does not.
            rig.TapInRow(Iron, "BtnUpgrade").TapAgain().Run(1);
            Assert.Equal((800, 100, 2), State);
            // Now 800 - 500 = 300 gold and 100 - 40 = 60 gems are taken, but the level stays 2, as
            // this step only starts a wait.
            rig.TapInRow(Iron, "BtnUpgrade");
            Assert.Equal((300, 60, 2), State);
        }
        using (var rig = GameRig.InMainScene(player.Path))
        {
            // Moves the server's clock past the end of the wait, so the upgrade is due without two
            // minutes of frames being run.
            TimeKit.SetServerTimeUtc(TimeKit.GetServerTimeUtc().AddMinutes(2));
            UISystem.Current.DestroyAllWindows();
            WorkTableUpgradeWindow.Open(1);
            rig.Until<WorkTableUpgradeReceiveWindow>();
            // Being due is not enough: the level is still 2 while the courier's window is open and
            // becomes 3 only once that is closed. The gems stay at 60, so waiting costs nothing
            // more.
            Assert.Equal(2, State.Level);
            rig.Run(0.5).Tap("CompPanel/BtnClose").Run(1);
            Assert.Equal((60, 3), (State.Gems, State.Level));
            // The flag has to be cleared by the show itself, or the same animation would be due
            // again at the next opening.
            Assert.False(Profile.GetUpgradableEntryById(Iron).IsNeedPlayUpgradeAnimInUI);
            Assert.Empty(rig.Errors);
        }
    }

    [Fact]
    public void A_delivery_is_shown_even_if_the_upgrades_were_closed_below_the_courier()
    {
        using var rig = GameRig.InMainScene();
        Hold(SharedConsts.CoinId, 660);
        rig.OpenUpgrades();
        // The pause of 1.5 s after the first step is needed, since taps that follow too soon are
        // not taken as a new purchase.
        rig.TapInRow(Iron, "BtnUpgrade").Run(1.5).TapInRow(Iron, "BtnUpgrade").Run(1).TapInRow(Iron, "BtnCompleteImmediately");
        rig.Until<WorkTableUpgradeReceiveWindow>();
        UISystem.Current.FindUIView(nameof(WorkTableUpgradeWindow))!.Close();   // as the end of the lesson does
        rig.Run(0.5).Tap("CompPanel/BtnClose");
        // Nobody opens the upgrades here, so closing the courier's window must bring them back.
        // Only there can the delivery be shown and its flag be cleared.
        rig.Until<WorkTableUpgradeWindow>();
        rig.Run(1);
        Assert.Equal((3, false), (State.Level, Profile.GetUpgradableEntryById(Iron).IsNeedPlayUpgradeAnimInUI));
    }

    [Theory]
    [InlineData(0.1, 60)]
    [InlineData(0.6, 54)]
    public void A_double_click_that_starts_an_upgrade_does_not_pay_for_its_end_too(double gap, int gems)
    {
        // Once the wait has begun, the button that ends it for gems answers at the spot just
        // tapped. After 0.1 s the second tap is still part of a double click and 100 - 40 = 60
        // gems remain; after 0.6 s it is meant, and 6 more gems go, which leaves 54.
        using var rig = GameRig.InMainScene();
        Hold(SharedConsts.CoinId, 660);
        rig.OpenUpgrades();
        rig.TapInRow(Iron, "BtnUpgrade").Run(1.5).TapInRow(Iron, "BtnUpgrade").Run(gap).TapAgain().Run(1);
        Assert.Equal((60, gems), (State.Gold, State.Gems));
    }

    [Fact]
    public void Whoever_taps_on_after_an_upgrade_does_not_buy_the_next_one()
    {
        using var rig = GameRig.InMainScene();
        Hold(SharedConsts.CoinId, 660);
        rig.OpenUpgrades();
        rig.TapInRow(Iron, "BtnUpgrade");
        // Eight taps 0.3 s apart last 2.4 s, longer than the pause of 1.5 s that suffices
        // elsewhere. So it is the steady tapping that keeps the next step from being bought, and
        // not just the time since the first tap.
        for (var tap = 0; tap < 8; tap++) rig.Run(0.3).TapAgain();
        Assert.Equal((560, 100, 2), State);
    }

    [Fact]
    public void Whoever_taps_a_message_away_does_not_buy_what_it_hides()
    {
        using var rig = GameRig.InMainScene();
        Hold(SharedConsts.CoinId, 660);
        rig.OpenUpgrades();
        // The place is taken before the message appears, so that later taps go by position and not
        // by what is found there.
        var hidden = ((UIComponent)rig.Shown<List>("ListEntity")[1]).Child("BtnUpgrade")!.CentreInRoot;
        rig.Run(1);
        UIWindowHelper.ShowTips("Time for a better kitchen!");
        // The first tap sends the message away, the second comes 0.1 s later while it is still
        // going. Neither may reach the price below, so the gold stays at 660 and no message is
        // left after another 0.6 s.
        rig.Run(0.5).TapAt(hidden).Run(0.1).TapAgain().Run(0.6);
        Assert.Equal((660, 0), (State.Gold, Messages(rig).Count()));
        // With the message gone the same spot works again, and 660 - 100 = 560.
        rig.TapAgain().Run(0.1);
        Assert.Equal(560, State.Gold);
    }

    /// <param name="x">From the middle of the message to that of a price, in units.</param>
    [Theory]
    [InlineData("Soon!", 0, 0, 660)]
    [InlineData("Soon!", 250, 0, 560)]
    [InlineData("Keep your eyes on the iron,\nbecause waffles burn.", 0, -80, 660)]
    public void A_message_hides_just_what_lies_under_its_plate(string text, float x, float y, int gold)
    {
        using var rig = GameRig.InMainScene();
        Hold(SharedConsts.CoinId, 660);
        rig.OpenUpgrades();
        var price = ((UIComponent)rig.Shown<List>("ListEntity")[1]).Child("BtnUpgrade")!.CentreInRoot;
        UIWindowHelper.ShowTips(text);
        var message = rig.Game.Stage.Children.OfType<CommonTipsComponent>().Single();
        // Position is the upper left corner, so half the size is taken off to place the middle.
        // With x = 250 the middle lies 250 units left of the price, beyond the short plate, and
        // the tap buys; with y = -80 it lies 80 units below, and the plate of two lines still
        // covers the price.
        message.Position = price - message.Size / 2 - new Vector2(x, y);
        rig.Run(1).TapAt(price).Run(0.1);
        Assert.Equal(gold, State.Gold);
    }

    [Fact]
    public void A_tap_that_ends_an_upgrade_counts_also_when_the_price_has_just_fallen()
    {
        using var rig = GameRig.InMainScene();
        Hold(SharedConsts.CoinId, 660);
        rig.OpenUpgrades();
        rig.TapInRow(Iron, "BtnUpgrade").Run(1.5).TapInRow(Iron, "BtnUpgrade").Run(1);
        var price = (Text)Showcase.FindUi(rig.Game.Stage, "BtnCompleteImmediately/TextCompleteImmediatelyCost")!;
        // The tap comes in the very frame in which the price falls from 6 to 5, when the button
        // has only just changed. It must count nonetheless and take the new price: 60 - 5 = 55.
        rig.Until(() => price.Value == "5").TapAt(price.Parent!.CentreInRoot);
        Assert.Equal(55, State.Gems);
    }

    [Fact]
    public void Missing_gold_comes_once_a_day_for_diamonds_and_once_for_an_ad_and_the_upgrade_follows()
    {
        using var rig = GameRig.InMainScene();
        // The first step is short of 21 gold. These come for 5 gems, and the upgrade takes the 79
        // and the 21 together, which leaves 0 gold, 95 gems and level 2.
        Hold(SharedConsts.CoinId, 79);
        rig.OpenUpgrades();
        rig.TapInRow(Iron, "BtnUpgrade").Run(1).Tap("BtnCoinItem").Run(1);
        Assert.Equal((0, 95, 2), State);
        // The offer for gems is used up for the day, so a tap at its place changes nothing. The ad
        // then brings the 500 gold that the second step lacks, and the step itself takes its 40
        // gems: 95 - 40 = 55.
        rig.TapInRow(Iron, "BtnUpgrade").Run(1).TapAt(rig.PlaceOf("BtnCoinItem")).Run(0.5);
        Assert.Equal((0, 95, 2), State);
        rig.Tap("BtnCoinItemFree").WatchAd();
        rig.Run(0.6);
        Assert.Equal((0, 55, 2), State);
        rig.TapInRow(Iron, "BtnCompleteImmediately").Until<WorkTableUpgradeReceiveWindow>();
        Assert.Equal(49, State.Gems);
        Assert.Empty(rig.Errors);
    }

    [Fact]
    public void The_kitchen_shows_the_old_look_first_and_then_has_a_place_more_that_cooks_faster()
    {
        using var rig = GameRig.Start();
        PersistentObjectsLoader.Initialize();
        // Raises the iron in the save without any window, so its new look has not been shown yet
        // when the level opens.
        Profile.UpdateRestaurantEntity(Iron);
        rig.Await(LevelTrial.Open(21001002));
        // Single also makes sure that exactly one sprite in the kitchen belongs to the iron.
        var look = GameRig.Level.WorkTable.GetAll<UpgradableEntitySprite>().Single(piece => piece.LinkedId == Iron);
        Assert.EndsWith("iron-1", look.Render.Src, StringComparison.Ordinal);
        rig.Until(() => GameRig.Level.IsRunning);
        Assert.EndsWith("iron-2", look.Render.Src, StringComparison.Ordinal);
        // The change of look may move scale and alpha, but both must be back at their normal
        // values once play begins.
        Assert.Equal((Vector3.One, 1f), (look.Object.Scale, look.Object.Alpha));
        Assert.False(Profile.CheckNeedPlayUpgradeAnimation(Iron));
        var places = look.Object.Parent!.GetAll<ProductContainer>();
        Assert.Equal(3, places.Count);
        // Measured on the level's clock from before the tap, so the second that is run first is
        // part of the 4.2 to 4.8 s.
        var start = Clock.Level.Now;
        rig.Tap("Batter").Run(1).Until(() => places[0].ProductHolder!.IsReadyToServe);
        Assert.InRange(Clock.Level.Now - start, 4.2, 4.8);
    }

    [Fact]
    public void A_value_that_the_next_upgrade_leaves_alone_is_not_shown_as_a_step()
    {
        using var rig = GameRig.InMainScene();
        var rows = (UIComponent)Showcase.FindUi(rig.OpenNoodleUpgrades(), "ListEntity")!;
        var pot = rows.Children.Cast<WorkTableUpgradeEntityItem>().Single(row => row.ItemData.Id == NoodlePot);
        // The first visible text of an attribute is skipped and the values remain. Two of them, as
        // in "3.4 2.8", are now and next; a single "3" means that the next upgrade does not change
        // it.
        var values = pot.Child<UIComponent>("ListAttribute")!.Children.Cast<UIComponent>().Select(attribute =>
            string.Join(" ", attribute.Children.OfType<Text>().Where(text => text.Visible).Skip(1).Select(text => text.Value)));
        Assert.Equal(["3", "3.4 2.8", "11 12"], values);
    }

    /// <param name="gap">Seconds until the second click of a double click.</param>
    [Theory]
    [InlineData(0.03)]
    [InlineData(0.43)]
    public void Play_leads_once_to_an_upgrade_that_is_recommended_and_affordable_and_says_why(double gap)
    {
        using var rig = GameRig.InMainScene();
        // Exactly the price of the first step, the least at which the upgrade is affordable.
        Hold(SharedConsts.CoinId, 100);
        GameSave.Current.Get<GuideProfile>().Completed(GuideIds.Upgrade);
        rig.Tap("CompRestaurantPanel/BtnPlay").Run(1).Tap("PreparationWindow/BtnPlay").Run(gap).TapAgain().Until<WorkTableUpgradeWindow>();
        rig.Run(0.6);
        Assert.Equal(["The queue is growing. Time for a better kitchen!"], Messages(rig));
        // The second Play has to enter the level although nothing was bought, for the
        // recommendation comes only once.
        rig.Tap("CompTopContent/BtnBack").Run(1).Tap("PreparationWindow/BtnPlay").Until(() => LevelManager.Instance != null);
    }

    /// <summary>The iron's second step costs 500 gold and 40 diamonds, and a pile of 100 diamonds costs 990 gold.</summary>
    [Theory]
    [InlineData(500, 40, 0, 0, true)]
    [InlineData(100, 120, 0, 0, true)]
    [InlineData(100, 119, 100, 119, false, "Diamonds still needed: 1")]
    [InlineData(100, 100, 100, 100, false, "Diamonds still needed: 20")]
    [InlineData(100, 39, 100, 39, false, "Diamonds still needed: 1")]
    [InlineData(500, 39, 500, 39, false, "Diamonds still needed: 1")]
    [InlineData(1489, 39, 1489, 39, false, "Diamonds still needed: 1")]
    [InlineData(1490, 39, 0, 99, true)]
    public void An_upgrade_takes_the_goods_of_who_gets_it_and_of_nobody_else(
        int gold, int gems, int goldLeft, int gemsLeft, bool isUpgrading, params string[] messages)
    {
        // Missing gold costs a gem for every 5: with 100 gold the second step lacks 400, which
        // makes 80 gems plus its own 40, so 120 suffice and 119 are one short. With 1490 gold the
        // pile leaves 500 gold and 139 gems, and the step then leaves 0 and 99; with 1489 it could
        // not be paid, so nothing is taken at all.
        using var rig = GameRig.InMainScene();
        Profile.UpdateRestaurantEntity(Iron);
        Hold(SharedConsts.CoinId, gold);
        Hold(SharedConsts.GemId, gems);
        rig.OpenUpgrades();
        rig.TapInRow(Iron, "BtnUpgrade").Run(1);
        // Which windows come depends on the case, so each is answered only if it is on top. After
        // the pile is bought the upgrade has to be tapped once more.
        if (UISystem.Current.GetTopWindow() is PurchaseCoinWindow) rig.Tap("BtnCoinItem").Run(0.5);
        if (UISystem.Current.GetTopWindow() is PurchaseDiamondWindow shop)
        {
            rig.TapAt(((List)Showcase.FindUi(shop, "ListItem")!)[0].CentreInRoot).Run(4);
            rig.TapInRow(Iron, "BtnUpgrade").Run(0.5);
        }
        Assert.Equal((goldLeft, gemsLeft, isUpgrading), (State.Gold, State.Gems, Profile.GetUpgradableEntryById(Iron).IsUpgrading));
        Assert.Equal(messages, Messages(rig));
    }

    /// <summary>Whatever the player has looked at since, and on whichever page it stands.</summary>
    [Theory]
    [InlineData(false, Iron)]
    [InlineData(false, Flour)]
    [InlineData(true, Iron, Flour)]
    public void Play_hands_over_what_was_paid_for_and_then_leads_into_the_level(bool isInKitchen, params int[] items)
    {
        using var rig = GameRig.InMainScene();
        Hold(SharedConsts.CoinId, 5000);
        GameSave.Current.Get<GuideProfile>().Completed(GuideIds.Upgrade);
        rig.Tap("CompRestaurantPanel/BtnPlay").Run(1);
        // Marks the upgrades as already looked at, which must not keep Play from handing over what
        // is due.
        MainSceneController.OpenedWorktableUpgradeWindow = true;
        if (isInKitchen)
        {
            rig.Tap("PreparationWindow/BtnPlay").Until(() => LevelManager.Instance is { IsRunning: true });
            // Plays on until the level is lost, as the replay button then opens the same
            // preparation from within the kitchen.
            LevelTrial.Play(rig.Game, new(400));
            rig.Until<GameFailWithSinglePlayerWindow>();
            rig.Run(1).Tap("BtnReplay").Until<PreparationWindow>();
            rig.Run(1);
        }
        foreach (var item in items)
        {
            // The first call brings level 2, the second starts the timed step, and SpeedUpOverTime
            // ends its wait. What is left is the delivery, and only that makes it level 3.
            for (var step = 0; step < 2; step++) Profile.UpdateRestaurantEntity(item);
            Profile.GetUpgradableEntryById(item).SpeedUpOverTime();
        }
        rig.Tap("PreparationWindow/BtnPlay").Until<WorkTableUpgradeReceiveWindow>();
        rig.Run(0.5).Tap("BtnOpen").Run(1.5).Tap("BtnClaim").Run(2);
        Assert.Empty(Messages(rig));
        Assert.All(items, item => Assert.Equal(3, Profile.GetEntityLevel(item)));
        Assert.False(Profile.GetUpgradableEntryById(items[0]).IsNeedPlayUpgradeAnimInUI);   // its star was seen to fill
        rig.Tap("WorkTableUpgradeWindow/CompTopContent/BtnBack").Run(1).Tap("PreparationWindow/BtnPlay").Run(1);
        rig.Until(() => LevelManager.Instance is { IsRunning: true }, 30);
        Assert.Empty(rig.Errors);
    }

    /// <summary>A running guide keeps him away for as long as it lasts.</summary>
    [Fact]
    public void Play_leads_into_the_level_also_when_the_courier_does_not_come()
    {
        using var rig = GameRig.InMainScene();
        rig.Tap("CompRestaurantPanel/BtnPlay").Run(1);
        for (var step = 0; step < 2; step++) Profile.UpdateRestaurantEntity(Flour);
        Profile.GetUpgradableEntryById(Flour).SpeedUpOverTime();
        // Setting the current entry is enough to make a guide count as running. Play then opens
        // the upgrades without the courier, and the Play after that must reach the level and not
        // lead back here again.
        GuideManager.Instance.CurrentEntry = GameConfig.Current.Get<GuideConfig>().QueryById(GuideIds.Upgrade);
        rig.Tap("PreparationWindow/BtnPlay").Until<WorkTableUpgradeWindow>();
        rig.Run(2).Tap("WorkTableUpgradeWindow/CompTopContent/BtnBack").Run(1).Tap("PreparationWindow/BtnPlay");
        rig.Until(() => LevelManager.Instance != null, 10);
    }
}
