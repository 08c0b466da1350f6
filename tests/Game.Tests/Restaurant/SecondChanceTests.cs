/*
 * Covers the offer to go on after a level is lost: what it costs, which clicks it ignores, and how
 * clock, sound, guests, boss and effects stand still and resume. Offer waits for the window and
 * lets it settle before a test taps a button. Levels are mostly shortened to two seconds through
 * the change callback, so they are lost quickly without anyone playing. Held and Upgrades.Hold
 * read and set the stock that the payments are checked against.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Gallery.Exhibits;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Restaurant.Screens;
using Torvik.Quenbar.Services.Ads;
using Torvik.Quenbar.Services.Audio;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Tests.Restaurant;

public class SecondChanceTests
{
    const int ExtraTime = 11020031;

    static int Held(int id) => GameSave.Current.Get<ConsumablesProfile>().GetCount(id);

    static void Offer(GameRig rig)
    {
        rig.Until<GameFailReasonWindow>(400);
        // The pause matters: taps that follow each other every 0.3 while the window opens take
        // nothing, as a test below shows, whereas a tap after this wait counts.
        rig.Run(0.6);
    }

    [Fact]
    public void Time_is_bought_from_stock_for_diamonds_and_for_an_ad_until_the_player_gives_up()
    {
        using var rig = GameRig.InLevel(21001004, change: level => level.Limits.Timer = 2);
        Upgrades.Hold(ExtraTime, 1);
        // The single item in stock goes first and leaves the 100 diamonds alone, the next use
        // costs 50 of them, and the ad costs nothing.
        foreach (var (button, gems) in ((string, int)[])[("BtnUse", 100), ("BtnUse", 50), ("BtnWatchAd", 50)])
        {
            Offer(rig);
            rig.Tap(button);
            if (button == "BtnWatchAd") rig.WatchAd();
            rig.Until(() => GameRig.Level.IsRunning);
            Assert.InRange(GameRig.Level.RemainingTime, 14, 15.1);
            Assert.Equal((0, gems), (Held(ExtraTime), Held(SharedConsts.GemId)));
        }
        Offer(rig);
        rig.Tap("Root/BtnClose");
        // Closing the offer only asks for confirmation. The level is not over until the player
        // says yes.
        Assert.False(GameRig.Level.IsFinish);
        rig.Tap("BtnYes").Until<GameFailWithSinglePlayerWindow>();
        Assert.Equal(GameResult.Failed, LevelInfo.Current.GameResult);
        Assert.Empty(rig.Errors);
    }

    /// <summary>The first click shows the card that giving up costs, or goes back to the offer.</summary>
    [Theory]
    [InlineData("BtnNo", true)]
    [InlineData("BtnNo", false)]
    [InlineData("Root/BtnClose", true)]
    [InlineData("Escape", true)]
    public void Clicks_that_go_on_in_the_offer_neither_pay_nor_start_an_ad_nor_give_up(string button, bool hasAds)
    {
        using var rig = GameRig.InLevel(21001004, change: level => level.Limits.Timer = 2);
        // Three recorded views use up the ads of this place. With hasAds true the loop does not
        // run at all.
        for (var i = 0; i < 3 && !hasAds; i++) GameSave.Current.Get<AdProfile>().WatchAdByLocation(AdPlacement.RewardedVideoFailUseProp);
        Offer(rig);
        // This button belongs to the confirmation, so that has to be opened first.
        if (button == "BtnNo") rig.Tap("Root/BtnClose").Run(1);
        // The place is looked up once, before the first click changes what is shown. The later
        // clicks then hit the same spot, whatever lies there by then.
        var place = button == "Escape" ? default : rig.PlaceOf(button);
        for (var click = 0; click < 3; click++)
        {
            if (button == "Escape") rig.Game.Pointers.Key(button);
            else rig.TapAt(place);
            rig.Run(0.17);
        }
        rig.Run(1);
        Assert.IsType<GameFailReasonWindow>(UISystem.Current.GetTopWindow());
        Assert.Equal(100, Held(SharedConsts.GemId));
    }

    [Theory]
    [InlineData("BtnUse")]
    [InlineData("BtnWatchAd")]
    public void A_cook_who_still_taps_when_the_offer_comes_over_the_kitchen_takes_nothing(string button)
    {
        using var rig = GameRig.InLevel(21001004, change: level => level.Limits.Timer = 2);
        Offer(rig);
        var place = rig.PlaceOf(button);
        rig.Tap("BtnUse").Until(() => GameRig.Level.IsRunning);
        // The taps go on through the whole level at the place the button will have, and ten more
        // follow after the window has come.
        rig.Until(() => UISystem.Current.GetTopWindow() is GameFailReasonWindow, 400, () => rig.TapAt(place).Run(0.3));
        for (var tap = 0; tap < 10; tap++) rig.TapAt(place).Run(0.3);
        Assert.IsType<GameFailReasonWindow>(UISystem.Current.GetTopWindow());
        // The one purchase that was meant took 50 of the 100 diamonds. A second one would leave 0.
        Assert.Equal(50, Held(SharedConsts.GemId));
    }

    [Theory]
    [InlineData(21003014, null, "flow", true)]
    [InlineData(21003014, null, "flow", false)]
    [InlineData(21001004, "Batter", "Pancake", true)]
    public void A_device_that_still_works_is_heard_again_when_the_level_goes_on(int levelId, string? tapped, string sound, bool isSoundOn)
    {
        using var rig = GameRig.InLevel(levelId, change: level => level.Limits.Timer = 2);
        // The belt sounds without being touched, while the waffle iron has to be filled first.
        if (tapped != null) rig.Tap(tapped);
        rig.Run(0.5);
        Assert.Equal(1, Sounding());
        // In the case with sound off, the level resumes while effects are muted, and the device
        // must still be heard once they are switched on again.
        SEManager.Instance.ChangeState(isSoundOn);
        Offer(rig);
        Assert.Equal(0, Sounding());
        rig.Tap("BtnUse").Until(() => GameRig.Level.IsRunning);
        SEManager.Instance.ChangeState(true);
        rig.Run(1);
        Assert.Equal(1, Sounding());
        rig.Run(8);
        Assert.Equal(tapped == null ? 1 : 0, Sounding());   // a belt runs on, a waffle is done

        int Sounding() => SEManager.Instance.AudioPlayerList
            .Count(player => player.CurrentAudioName == sound && player.CurrentState == AudioPlayer.State.Playing);
    }

    [Fact]
    public void The_clock_shows_what_is_left_also_while_bought_time_is_counted_to_it()
    {
        using var rig = GameRig.InLevel(21001004, change: level => level.Limits.Timer = 2);
        Offer(rig);
        rig.Tap("BtnUse").Until(() => GameRig.Level.IsRunning);
        var clock = (Text)GameRig.FindUi(rig.Game.Stage, "TextSideGoal")!;
        // 180 steps of a sixtieth cover three seconds frame by frame. The remaining time is
        // rounded up, so 14.2 must read 15s.
        for (var i = 0; i < 180; i++)
        {
            rig.Run(1 / 60.0);
            Assert.Equal($"{MathF.Ceiling(GameRig.Level.RemainingTime)}s", clock.Value);
        }
    }

    [Fact]
    public void More_guests_come_when_the_last_one_has_gone()
    {
        using var rig = GameRig.InLevel(21001001);
        // Nobody serves, so the guests leave one after another and the level is lost for want of
        // guests.
        Offer(rig);
        rig.Tap("BtnUse").Until(() => GameRig.Level.CustomerManager.HaveWaitingCustomer, 30);
        Assert.True(GameRig.Level.IsRunning);
    }

    [Fact]
    public void A_boss_level_stands_while_diamonds_are_offered_and_goes_on_when_they_are_paid()
    {
        using var rig = GameRig.InLevel(21001016, change: level => level.Limits.Timer = 20);
        // One diamond short of the price of 50, the tap leads to another window instead of a
        // payment, and the back key returns to the offer.
        Upgrades.Hold(SharedConsts.GemId, 49);
        Offer(rig);
        rig.Tap("BtnUse").Run(1);
        Assert.IsNotType<GameFailReasonWindow>(UISystem.Current.GetTopWindow());
        rig.Game.Pointers.Key("Escape");
        Offer(rig);
        Assert.False(GameRig.Level.IsRunning);
        Upgrades.Hold(SharedConsts.GemId, 50);
        // The boss's score is taken before the purchase, so that the rise awaited below shows he
        // is working again.
        var score = LevelManagerWithRobot.Instance!.GetRobotLevelGoal();
        rig.Tap("BtnUse").Run(1);
        Assert.True(GameRig.Level.IsRunning);
        UserEventDefine.AddGameTimeByUseShortcutProp.SendEventMessage(40);   // he begins anew with an empty kitchen, and slower
        rig.Until(() => LevelManagerWithRobot.Instance.GetRobotLevelGoal() > score, 50);
        Assert.Empty(rig.Errors);
    }

    /// <summary>The bought time has flown to its counter by then.</summary>
    [Theory]
    [InlineData("BtnUse", "BtnPause")]
    [InlineData("BtnUse", "ShortcutItem1")]   // empty: its sale opens
    [InlineData("BtnWatchAd", null)]          // the player looks at another window
    public void What_stops_the_level_right_after_a_second_chance_holds_it(string offer, string? pause)
    {
        using var rig = GameRig.InLevel(21001004, change: level => level.Limits.Timer = 2);
        // With none in stock, a tap on the shortcut opens its sale rather than using the item.
        GameSave.Current.Get<PersistenceProfile>().GetProp(FirstItems.ChocolateBooster, 0, force: true);
        Offer(rig);
        rig.Tap(offer);
        if (pause == null)
        {
            // The focus is lost before the ad ends, so the reward arrives while the player is away
            // and must not start the level.
            ApplicationEventsDispatcher.OnApplicationFocus(false);
            rig.WatchAd();
        }
        else rig.Until(() => GameRig.Level.IsRunning).Run(0.5).Tap(pause);
        rig.Run(5);
        Assert.True(GameRig.Level.IsPaused);
        // Had the clock run during those five seconds, about 10 would be left instead of at least
        // 14.
        Assert.InRange(GameRig.Level.RemainingTime, 14, 15);
    }

    /// <summary>Coins of the own card still fly when the time is over, and the boss has just blown his frost.</summary>
    [Fact]
    public void A_level_that_waited_for_its_last_effects_stands_too_while_the_player_thinks()
    {
        using var rig = GameRig.InLevel(21001020, change: level =>
        {
            level.Limits.Timer = 6;
            // The tiny interval lets the boss play his card almost as soon as it has its energy,
            // which is added shortly before the end.
            level.RobotLevelConfig!.MinUseCardInterval = level.RobotLevelConfig.MaxUseCardInterval = 0.01f;
        });
        var (boss, buffs) = (LevelManagerWithRobot.Instance!.Robot!, GameRig.Level.BuffStatusController);
        var layer = (CardEffectContent)GameRig.FindUi(rig.Game.Stage, "CompCardEffectContent")!;
        // The boss needs a lead, or the level would not be lost and no offer would come.
        boss.RunTimeData.AddDishGold(100);
        rig.Until(() => GameRig.Level.RemainingTime < 1.5f);
        boss.CardAreaSimulator.AddCurrentEnergy(9, playAnim: false);
        LevelEventDefine.UseCardInGame.SendEventMessage(CardTable.CardOf(CardEffectType.GoldCoinBox).Id, PlayerType.Player, null);
        Offer(rig);
        rig.Run(6);
        // Six seconds of thinking have not used up the freeze, so effects stand still together
        // with the level.
        Assert.Equal((true, true), (GameRig.Level.IsPaused, buffs.IsWorktableFreeze));
        rig.Tap("BtnUse").Until(() => !buffs.IsWorktableFreeze, 6, () => Assert.NotEmpty(layer.CardEffects));   // its ice is there
    }

    [Fact]
    public void A_burnt_waffle_is_forgiven()
    {
        using var rig = GameRig.InLevel(21001012);
        rig.Tap("Batter");
        Offer(rig);
        // The burnt waffle still counts as an offence when the level resumes, unless it is
        // forgiven. Five seconds of running show that it does not end the level again.
        rig.Tap("BtnUse").Run(5);
        Assert.True(GameRig.Level.IsRunning);
    }

    [Fact]
    public void The_back_key_never_confirms_quitting()
    {
        using var rig = GameRig.InLevel(21001001);
        GameRig.Level.OpenPauseWindow();
        rig.Run(1).Tap("BtnQuit").Run(1);
        Assert.True(GameRig.Level.IsPaused);
        // With the question about quitting open, the back key counts as a refusal, and the level
        // runs on.
        rig.Game.Pointers.Key("Escape");
        rig.Run(1);
        Assert.True(GameRig.Level.IsRunning);
    }
}
