/*
 * Checks single guides by completing the rest in the save and opening just the chosen ones again.
 * A test first brings the game to the place where the guide is due, by booting, giving trophies
 * and booking passed levels; Expecting then prepares the guides, and Follow lets a Newcomer play
 * until they are completed. Other tests look at the moment itself: a drag, a double click, a
 * delivery, or a reason for a guide to stay away. The guides' progress lives in the current
 * GameSave, so Expecting needs a running rig with its save loaded.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Gallery.Exhibits;
using Torvik.Quenbar.Main;
using Torvik.Quenbar.Main.UI;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Restaurant.Screens;
using Torvik.Quenbar.Shop;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.Tasks;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Tests.Tutorial;

/// <summary>The guides after the tutorial: each finds its targets, and comes once.</summary>
public sealed class LaterGuideTests
{
    /// <summary>
    /// Added to the short numbers in the test data: 171 stands for guide 32000171.
    /// </summary>
    const int First = 32000000;

    static GuideProfile Profile => GameSave.Current.Get<GuideProfile>();

    /// <summary>All guides but these are done.</summary>
    static Newcomer Expecting(GameRig rig, params int[] guides)
    {
        rig.Game.Settings.Seasoned = false;
        // The order matters: all steps are marked as done, the manager starts from that state, and
        // then the chosen guides are opened again. Resetting them first would be undone by this
        // assignment.
        Profile.CompletedGuides = [.. GameConfig.Current.Get<GuideConfig>().Entries.Select(step => step.Id)];
        GuideManager.Instance.Initialize();
        GuideManager.Instance.ResetGuide(guides.Select(guide => First + guide));
        return new(rig) { TakesPictures = Environment.GetEnvironmentVariable("QUENBAR_SHOTS") != null };
    }

    static void Follow(GameRig rig, Newcomer player, int[] guides)
    {
        // Being completed is not enough: the player must also have lost no target on the way. The
        // errors are joined into the failure text, so a broken run says what went wrong.
        player.PlayUntil(() => guides.All(guide => Profile.IsCompleted(First + guide)), seconds: 400);
        Assert.Empty(player.Lost);
        Assert.False(rig.Errors.Any(), string.Join('\n', rig.Errors));
    }

    [Theory]
    [InlineData(1, 171)]
    [InlineData(10, 421)]
    [InlineData(13, 441)]
    public void The_guide_after_a_win_comes_at_the_next_start_when_the_game_was_closed_before_the_street(int passed, int guide)
    {
        using var rig = GameRig.Start();
        // 25 to begin with and 25 for each win: 50 after one level, 275 after ten, 350 after
        // thirteen.
        rig.Await(BootStrap.Boot()).WithTrophies(25 + 25 * passed);
        // The wins are written straight into the save and no level is played, so the guide has to
        // be found from the saved progress when the street is reached.
        for (var level = 1; level <= passed; level++)
            GameSave.Current.Get<RestaurantProfile>().UpdatePassedLevel(21001000 + level, 3, 50, 4);
        Expecting(rig, guide);
        rig.ArriveOnStreet().Until(() => GuideManager.Instance.IsPlayingGuideById(First + guide));
    }

    /// <param name="serves">The guide's own guest is served by following it.</param>
    [Theory]
    [InlineData(21001003, true, 291)]
    [InlineData(21001005, true, 361)]
    [InlineData(21001007, true, 401, 402)]
    [InlineData(21001010, false, 411)]
    [InlineData(21001012, false, 431)]
    [InlineData(21001013, false, 12)]
    [InlineData(21001014, false, 451)]
    [InlineData(21001018, false, 481)]
    [InlineData(21002001, true, 131)]
    [InlineData(21003001, false, 141)]
    [InlineData(21004001, true, 161)]
    [InlineData(21004012, false, 491)]
    [InlineData(21001002, false, 321, 501)]
    public void A_level_teaches_what_is_new_in_it(int level, bool serves, params int[] guides)
    {
        using var rig = GameRig.Start();
        rig.Await(BootStrap.Boot());
        // This level's guide needs a booster at hand, so three are put into the save and one is
        // selected before the level opens.
        if (level == 21001010)
        {
            GameSave.Current.Get<PersistenceProfile>().GetProp(FirstItems.CakeBooster, 3, force: true);
            GameSave.Current.Get<PersistenceProfile>().ChangeSelectPropId(1, FirstItems.CakeBooster);
        }
        rig.Await(LevelTrial.Open(level));
        var player = Expecting(rig, guides);
        // An idle player does not serve on his own, so a guest served below has been served by the
        // steps of the guide. Level 21001013 is the exception and is played actively.
        player.IsIdle = level != 21001013;
        Follow(rig, player, guides);
        if (serves) rig.Until(() => GameRig.Level.LevelGoalReached > 0, seconds: 4);
    }

    [Theory]
    [InlineData(21001002, 191)]
    [InlineData(21001003, 181)]
    [InlineData(21001004, 231)]
    [InlineData(21001007, 281, 301)]
    [InlineData(21001008, 311)]
    [InlineData(21001010, 421)]
    [InlineData(21001011, 241)]
    [InlineData(21001012, 371, 372)]
    [InlineData(21001013, 441)]
    [InlineData(21001015, 461)]
    public void The_street_explains_what_a_win_has_opened(int level, params int[] guides)
    {
        using var rig = GameRig.InMainScene();
        // The last two digits give the level's number, and one less has been won: 21001007 gives
        // 25 + 25 * 6 = 175. The loop below books the same six, 21001001 to 21001006.
        rig.WithTrophies(25 + 25 * (level % 100 - 1));
        var progress = GameSave.Current.Get<RestaurantProfile>();
        for (var passed = 21001001; passed < level; passed++) progress.UpdatePassedLevel(passed, 1, 50, 0);
        // The level must be chosen before the jump, because the event names just the scene. This
        // one is really played, so its win goes the game's own way to the street.
        LevelInfo.Current.LevelId = level;
        SceneEventDefine.JumpScene.SendEventMessage(SharedConsts.SceneNameGameScene);
        LevelTrial.Play(rig.Game, new(0.7f));
        // Expecting is evaluated before Follow begins, so the guides are opened again after the
        // level has been played and not before.
        Follow(rig, Expecting(rig, guides), guides);
    }

    [Fact]
    public void The_lit_Play_button_stays_when_a_finger_drags_it_or_the_wheel_turns_over_it()
    {
        using var rig = GameRig.Start();
        rig.Await(BootStrap.Boot());
        Expecting(rig, 151);
        rig.ArriveOnStreet();
        var guide = rig.Until<GuideWindow>();
        // The window can be there before its hand has a place, so both are awaited.
        rig.Until(() => guide.HandPlace != null);
        var hand = guide.HandPlace!.Value;
        rig.Drag(hand, hand - new Vector2(400, 0));
        rig.Game.Pointers.Wheel(new(0, -1));
        rig.Run(1);
        // Neither the drag nor the wheel may move the lit button, or the hand would point beside
        // it. The tap that follows proves that it still works.
        Assert.Equal(hand, guide.HandPlace);
        rig.TapAt(hand).Until<PreparationWindow>().CloseWindow();
        // With the guide done, the same drag does leave the restaurant page. So the gesture is a
        // real one, and it was the guide that held the page before.
        rig.Run(1).Drag(hand, hand - new Vector2(400, 0)).Run(1);
        Assert.IsNotType<RestaurantSelectView>(rig.Until<MainWindow>().GetCurrentOpenView());
    }

    [Theory]
    [InlineData(0.1)]
    [InlineData(0.25)]
    public void A_double_click_on_the_last_bubble_of_the_upgrade_lesson_buys_nothing_below_it(double gap)
    {
        using var rig = BeforeTheUpgradeLesson();
        Upgrades.Hold(SharedConsts.CoinId, 636);
        Expecting(rig, 181, 182, 183).PlayUntil(() => GuideManager.Instance.IsPlayingGuideById(First + 183));
        var guide = rig.Until<GuideWindow>();
        rig.Until(() => guide.IsWaitingForTap);
        // The second tap lands where the iron's upgrade button is, at the moment when the closing
        // bubble may just have uncovered it. The two gaps try a fast and a slow double click.
        rig.TapAt(rig.InRow(Upgrades.Iron, "BtnUpgrade").CentreInRoot).Run(gap).TapAgain().Until(() => guide.IsClose).Run(2);
        // 636 - 536 = 100 coins, spent once in the whole lesson. An upgrade bought by the second
        // tap would have left less.
        Assert.Equal(536, GameSave.Current.Get<ConsumablesProfile>().GetCount(SharedConsts.CoinId));
    }

    [Fact]
    public void The_courier_does_not_walk_into_the_upgrade_lesson()
    {
        const int Flour = 23000101;
        using var rig = BeforeTheUpgradeLesson();
        var progress = GameSave.Current.Get<RestaurantProfile>();
        // The second upgrade needs time; speeding it up over that time leaves a finished delivery
        // waiting for the courier.
        for (var step = 0; step < 2; step++) progress.UpdateRestaurantEntity(Flour);
        progress.GetUpgradableEntryById(Flour).SpeedUpOverTime();
        Expecting(rig, 181, 182, 183).PlayUntil(() => Profile.IsCompleted(First + 181));
        Assert.Null(UISystem.Current.FindUIView(nameof(WorkTableUpgradeReceiveWindow)));
        // The delivery is put off and not lost: it shows as soon as the player presses Play after
        // the lesson.
        rig.Run(1.5).Tap("PreparationWindow/BtnPlay").Until<WorkTableUpgradeReceiveWindow>();
    }

    /// <param name="steps">Of the iron, which he has bought alone; the second one takes a minute.</param>
    [Theory]
    [InlineData(0, true)]
    [InlineData(1, false)]
    [InlineData(2, false)]
    public void The_upgrade_lesson_is_for_who_has_not_upgraded_the_iron_and_pays_for_it(int steps, bool isTaught)
    {
        const int Plates = 22000101;
        using var rig = BeforeTheUpgradeLesson();
        var player = Expecting(rig, 181);
        var progress = GameSave.Current.Get<RestaurantProfile>();
        // With two steps this upgrades iron, iron and plates. The plates are upgraded in each
        // case, so an upgrade of something else must not count as having learnt the lesson.
        foreach (var item in Enumerable.Repeat(Upgrades.Iron, steps).Append(Plates)) progress.UpdateRestaurantEntity(item);
        // Coins and gems are set after the upgrades, so these cannot change what the lesson finds.
        // With no coins the player could not pay for the taught upgrade himself, and the gems must
        // still be 40 at the end.
        Upgrades.Hold(SharedConsts.CoinId, 0);
        Upgrades.Hold(SharedConsts.GemId, 40);
        player.PlayUntil(() => Profile.IsCompleted(First + 181));
        // Guide 181 ends up completed in all three cases, so the steps that were really shown tell
        // a lesson from one that was passed over.
        Assert.Equal(isTaught ? [First + 181, First + 182, First + 183] : [], player.Steps);
        Assert.Equal(40, GameSave.Current.Get<ConsumablesProfile>().GetCount(SharedConsts.GemId));
        // Level 2 on each path: reached in the lesson, by his own first upgrade, or with the
        // second one still under way.
        Assert.True(progress.GetEntityLevel(Upgrades.Iron) == 2);
        player.PlayUntil(() => LevelManager.Instance is { IsRunning: true });
    }

    static GameRig BeforeTheUpgradeLesson()
    {
        var rig = GameRig.InMainScene();
        // 100 trophies fit three wins, 25 + 25 * 3, which makes 21001004 the next level. The
        // caller owns the rig and disposes it.
        rig.WithTrophies(100);
        for (var passed = 21001001; passed < 21001004; passed++)
            GameSave.Current.Get<RestaurantProfile>().UpdatePassedLevel(passed, 1, 50, 0);
        return rig;
    }

    [Theory]
    [InlineData(231, true)]
    [InlineData(231, false)]
    [InlineData(281, true)]
    [InlineData(281, false)]
    public void The_shops_free_gifts_are_explained_only_while_they_are_free(int guide, bool isFree)
    {
        using var rig = GameRig.InMainScene();
        rig.WithTrophies(400);
        // Both gifts are used up whichever guide is tested, so neither can be what starts it.
        if (!isFree)
        {
            LuckySpinProfile.Current.ResetFree();
            ShopProfile.Current.UpdateLuckyBoxNextRefreshTime();
        }
        Expecting(rig, guide);
        // A fixed time is run instead of waiting for the guide, because in half of the cases it
        // must not come.
        rig.ArriveOnStreet().Run(2);
        Assert.Equal(isFree, GuideManager.Instance.IsPlayingGuideById(First + guide));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Nobody_without_a_spin_is_led_to_the_button_that_sells_some(int spins)
    {
        using var rig = GameRig.InMainScene();
        rig.WithTrophies(275);
        LuckySpinProfile.Current.GeneralLeftPlayCnt = spins;
        Expecting(rig, 301);
        // The opening is started without being awaited, so that the rig can go on running the game
        // until the window is found.
        Work.Start(UISystem.Current.Open<LuckySpinWindow>());
        rig.Until(() => UISystem.Current.FindUIView(nameof(LuckySpinWindow)) != null).Run(1.5);
        Assert.Equal(spins > 0, GuideManager.Instance.IsInGuide);
    }

    [Theory]
    [InlineData("Lobby", 374)]
    [InlineData("Chat", 376)]
    [InlineData("Quests", 381)]
    public void Each_page_of_a_team_is_explained(string page, int guide)
    {
        using var rig = GameRig.Start().WithSave();
        rig.InTeamOfCooks().OpenStreet();
        var player = Expecting(rig, guide);
        GeneralEventDefine.DisplayAppointMainView.SendEventMessage(NavigationButtonType.Team);
        // The lobby is the page that shows first; the other two are reached by their tabs, such as
        // BtnChatTab.
        if (page != "Lobby") rig.Run(2).Tap($"Btn{page}Tab");
        rig.Until<GuideWindow>();
        Follow(rig, player, [guide]);
    }

    [Fact]
    public void The_first_bomb_order_is_pointed_out()
    {
        using var rig = GameRig.InMainScene();
        // A level with special rules is set as an entry of its own instead of by LevelId, and
        // again before the jump to the scene.
        LevelInfo.Current.SetSpecialRulesLevel(GameConfig.Current.QueryById<SpecialRulesLevelEntry>(28000101)!);
        SceneEventDefine.JumpScene.SendEventMessage(SharedConsts.SceneNameGameScene);
        Follow(rig, Expecting(rig, 471), [471]);
    }
}
