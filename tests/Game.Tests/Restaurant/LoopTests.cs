/*
 * Walks the round from the street through preparation, kitchen and result window back to the
 * street, and checks cards, gold and diamonds on the way. StartLevel and TakeCard bring a rig into
 * a running level, LevelTrial plays it, and Reach waits for the window that follows. The purse
 * helpers read the current save, so they follow whichever rig was started last. Tests about saving
 * start several rigs in turn on one PlayerFolder, and the earlier rig has to be disposed before
 * the next one starts.
 */
using Torvik.Quenbar.GameSetting.Model;
using Torvik.Quenbar.Gallery.Exhibits;
using Torvik.Quenbar.Main.UI;
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Restaurant.Screens;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Tests.Restaurant;

/// <summary>From the street into a level and back, by taps alone.</summary>
public class LoopTests
{
    const int FoodTruck = 41001001, Drone = 41001010, Snowman = 41002002;

    static PersistenceProfile Cards => GameSave.Current.Get<PersistenceProfile>();

    /// <summary>Until the window has come, and a second more for its parts to move in.</summary>
    static void Reach<T>(GameRig rig) where T : UIWindowView
    {
        rig.Until<T>();
        rig.Run(1);
    }

    /// <summary>
    /// Needs the street in front, since it taps the Play button there before going on to the
    /// preparation.
    /// </summary>
    static void StartLevel(GameRig rig)
    {
        rig.Tap("CompRestaurantPanel/BtnPlay");
        TakeCard(rig);
    }

    /// <summary>
    /// Stands apart from StartLevel because the Replay button leads to the preparation without
    /// passing the street.
    /// </summary>
    static void TakeCard(GameRig rig)
    {
        Reach<PreparationWindow>(rig);
        rig.Tap("PreparationWindow/BtnPlay").Run(1);
        rig.Until(() => LevelManager.Instance is { IsRunning: true }, 30);
    }

    /// <summary>What the node of the road after the first level gives.</summary>
    const int RoadGems = 30;

    /// <summary>
    /// Read from the save at each call, so a value that is to be compared later has to be copied
    /// first.
    /// </summary>
    static int Gems => GameSave.Current.Get<ConsumablesProfile>().GetCount(SharedConsts.GemId);

    static int Gold => GameSave.Current.Get<ConsumablesProfile>().GetCount(SharedConsts.CoinId);

    [Fact]
    public void A_won_level_pays_once_gives_its_card_back_and_leads_to_the_next()
    {
        using var rig = GameRig.InMainScene();
        StartLevel(rig);
        // A new player holds 3 of this card, and starting the level stakes one: 3 - 1 = 2.
        Assert.Equal(2, Cards.GetCardCount(FoodTruck));
        LevelTrial.Play(rig.Game, new(0.7f));
        Reach<GameWinWithSinglePlayerWindow>(rig);
        // Taken while the result is showing, when the gold is already paid. If the way back to the
        // street paid again, the gold below would differ.
        var (gold, gems) = (Gold, Gems);
        Assert.True(gold > 0);
        rig.Run(6).Tap("BtnNext");
        Reach<MainWindow>(rig);
        rig.Shot("road");
        // The staked card is back (2 + 1 = 3), the gold is unchanged, and only the road has added
        // its 30 diamonds.
        Assert.Equal((3, gold, gems + RoadGems), (Cards.GetCardCount(FoodTruck), Gold, Gems));
        rig.Tap("CompRestaurantPanel/BtnPlay").Run(2);
        Assert.Equal(2, LevelInfo.Current.RegionLvl);
        Assert.Empty(rig.Errors);
    }

    [Fact]
    public void A_level_can_be_played_again_at_once()
    {
        using var rig = GameRig.InMainScene();
        StartLevel(rig);
        LevelTrial.Play(rig.Game, new(0.7f));
        Reach<GameWinWithSinglePlayerWindow>(rig);
        rig.Run(6).Tap("BtnReplay");
        TakeCard(rig);
        LevelTrial.Play(rig.Game, new(0.7f));
        Reach<GameWinWithSinglePlayerWindow>(rig);
        // The first run left a best score of 3, and the second run reached 3 as well.
        Assert.Equal((3, 3), (LevelManager.Instance!.HistoryLevelScore, LevelManager.Instance.LevelScore));
        rig.Run(6).Tap("BtnReplay");
        Reach<PreparationWindow>(rig);
        rig.Tap("CompTopContent/BtnBack");
        Reach<MainWindow>(rig);
        // Both wins returned their stake, and leaving the preparation by its back button stakes
        // nothing.
        Assert.Equal(3, Cards.GetCardCount(FoodTruck));
        Assert.Empty(rig.Errors);
    }

    [Fact]
    public void A_lost_level_says_why_keeps_the_card_and_is_offered_again()
    {
        using var rig = GameRig.InMainScene();
        StartLevel(rig);
        // With 400 in place of 0.7 the scripted player loses the level.
        LevelTrial.Play(rig.Game, new(400));
        Reach<GameFailWithSinglePlayerWindow>(rig);
        rig.Tap("BtnBack");
        Reach<PreparationWindow>(rig);
        // The staked card is not returned, so 2 of 3 remain, and the level on offer is still the
        // first.
        Assert.Equal((2, 1), (Cards.GetCardCount(FoodTruck), LevelInfo.Current.RegionLvl));
        rig.Tap("BtnBack");
        Reach<MainWindow>(rig);
        Assert.Empty(rig.Errors);
    }

    [Fact]
    public void Play_buys_a_card_that_has_run_out_only_for_somebody_who_has_seen_its_price()
    {
        using var rig = GameRig.InMainScene();
        foreach (var card in Cards.CardEntries) card.Count = 0;
        rig.Tap("CompRestaurantPanel/BtnPlay");
        // Six hasty taps on the same spot, about one second in all (6 × 0.17). They go on while
        // the preparation is opening and must not buy anything there.
        for (var tap = 0; tap < 6; tap++) rig.Run(0.17).TapAgain();
        Reach<PreparationWindow>(rig);
        Assert.Equal(100, Gems);
        rig.Tap("PreparationWindow/BtnPlay").Until(() => LevelManager.Instance is { IsRunning: true }, 30);
        // The deliberate tap on the open preparation pays for the card: 100 - 40 = 60.
        Assert.Equal(60, Gems);
    }

    [Fact]
    public void Quitting_asks_first_and_leads_back_to_the_street()
    {
        using var rig = GameRig.InMainScene();
        StartLevel(rig);
        LevelManager.Instance!.OpenPauseWindow();
        Reach<RestaurantPauseWindow>(rig);
        rig.Tap("BtnQuit").Run(1);
        // The question alone ends nothing: the level is still paused behind it, and No sets it
        // running again.
        Assert.True(LevelManager.Instance.IsPaused);
        rig.Tap("BtnNo").Run(1);
        Assert.True(LevelManager.Instance.IsRunning);
        LevelManager.Instance.OpenPauseWindow();
        Reach<RestaurantPauseWindow>(rig);
        rig.Tap("BtnQuit").Run(1).Tap("BtnYes");
        Reach<GameFailWithSinglePlayerWindow>(rig);
        rig.Tap("BtnBack");
        // After quitting, the back button leads straight to the street, whereas after a lost level
        // it leads to the preparation.
        Reach<MainWindow>(rig);
        Assert.Equal(2, Cards.GetCardCount(FoodTruck));
        Assert.Empty(rig.Errors);
    }

    [Fact]
    public void Whoever_closes_the_game_half_way_finds_what_was_won_and_staked()
    {
        // The folder outlives the rigs, so the sessions below share one save as if the game were
        // closed and started again.
        using var player = new PlayerFolder();
        using (var rig = GameRig.InMainScene(player.Path))
        {
            StartLevel(rig);   // and the computer goes dark
        }
        int gold, gems;
        using (var rig = GameRig.InMainScene(player.Path))
        {
            // The stake of the first session was saved at once: 3 - 1 = 2. This session stakes
            // another and wins it back, so the next one finds 2 again.
            Assert.Equal(2, Cards.GetCardCount(FoodTruck));
            StartLevel(rig);
            LevelTrial.Play(rig.Game, new(0.7f));
            // The session ends 0.2 seconds after the level, so what was won must be saved without
            // any result window.
            rig.Run(0.2);      // before anything of the result is shown
            (gold, gems) = (Gold, Gems);
        }
        using (var rig = GameRig.InMainScene(player.Path))
        {
            rig.TapThroughUnlocks();   // the trophies fly into the strip
            // The road's 30 diamonds were not yet in the copied count; they come in this session,
            // once the unlocks are tapped through.
            Assert.Equal((2, gold, gems + RoadGems), (Cards.GetCardCount(FoodTruck), Gold, Gems));
            Assert.Equal(1, GameSave.Current.Get<RestaurantProfile>().GetPassedLvByRegionId(1));
        }
        // One more start must pay nothing again.
        using (GameRig.InMainScene(player.Path)) Assert.Equal((gold, gems + RoadGems), (Gold, Gems));
    }

    [Fact]
    public void A_disk_that_takes_nothing_more_does_not_stop_the_game()
    {
        using var rig = GameRig.InMainScene();
        StartLevel(rig);
        // A file takes the place of the save folder, so writing below that path fails from here
        // on. This happens while the level is running, so the win already meets the failure.
        Directory.Delete(rig.Game.Data.Root, recursive: true);
        File.WriteAllText(rig.Game.Data.Root, "no folder");
        LevelTrial.Play(rig.Game, new(0.7f));
        Reach<GameWinWithSinglePlayerWindow>(rig);
        rig.Run(6).Tap("BtnNext");
        Reach<MainWindow>(rig);
        rig.Shot("no disk");
        Assert.NotNull(GameRig.FindUi(rig.Game.Stage, "TextTips"));   // the player is told
        // The rig began with a folder at this path, so the file must not be left behind there.
        File.Delete(rig.Game.Data.Root);
    }

    [Fact]
    public void A_gift_box_opens_once()
    {
        using var rig = GameRig.Start();
        PersistentObjectsLoader.Initialize();
        // Seven levels with a score of 3 are enough for the first box. They are entered before the
        // street opens, so it opens with the box ready.
        for (var level = 21001001; level <= 21001007; level++) GameSave.Current.Get<RestaurantProfile>().UpdatePassedLevel(level, 3, 50, 4);
        var opening = UISystem.Current.Open<MainWindow>();
        rig.Run(1);
        rig.Tap("CompScoreProgress/BtnRewardBox1").Run(3).Tap("BtnCollect").Until<MainWindow>();
        // The second tap must leave the street on top; another reward window would take its place
        // there.
        rig.Tap("CompScoreProgress/BtnRewardBox1").Run(0.5);
        Assert.IsType<MainWindow>(UISystem.Current.GetTopWindow());
        rig.Shot("gift");
        // The window was opened without awaiting, so its task is checked here, or a failure inside
        // it would pass unseen.
        Assert.True(opening.IsCompletedSuccessfully);
        // A new player's 3 cards and 100 diamonds, plus one card and 20 diamonds from a single
        // opening.
        Assert.Equal((4, 120), (Cards.GetCardCount(FoodTruck), GameSave.Current.Get<ConsumablesProfile>().GetCount(SharedConsts.GemId)));
        Assert.Empty(rig.Errors);
    }

    [Fact]
    public void Whoever_has_neither_cards_nor_diamonds_gets_one_card()
    {
        using var rig = GameRig.InMainScene();
        foreach (var card in Cards.CardEntries) card.Count = 0;
        var purse = GameSave.Current.Get<ConsumablesProfile>();
        // Spends exactly what is there, so neither a card nor the price of one is left.
        purse.UseConsumable(SharedConsts.GemId, "Test", purse.GetCount(SharedConsts.GemId));
        rig.Tap("CompRestaurantPanel/BtnPlay");
        Reach<PreparationWindow>(rig);
        // Only the first entry receives the gift; the other two stay empty.
        Assert.Equal([1, 0, 0], Cards.CardEntries.Select(card => card.Count));
        // Leaving and pressing Play again must not bring a second gift while the first is unused.
        rig.Tap("CompTopContent/BtnBack").Run(1).Tap("CompRestaurantPanel/BtnPlay").Run(1);
        Assert.Equal(1, Cards.GetCardCount(FoodTruck));
        TakeCard(rig);
        // The given card is staked like any other: 1 - 1 = 0.
        Assert.Equal(0, Cards.GetCardCount(FoodTruck));
    }

    /// <summary>Whoever has lost a level presses "Play" again at once. That may cost diamonds only with an empty bag.</summary>
    [Theory]
    [InlineData(2, 3, 100, FoodTruck, 100)]
    [InlineData(1, 3, 100, FirstItems.HarpCard, 100)]
    [InlineData(1, 3, 0, FirstItems.HarpCard, 0)]
    [InlineData(1, 0, 100, FoodTruck, 60)]
    public void After_a_loss_Play_takes_the_same_card_then_another_and_only_at_last_buys_one(
        int trucks, int harps, int gems, int taken, int gemsLeft)
    {
        using var rig = GameRig.InMainScene();
        EntryUnlockHelper.AddUnlockEntryId(FirstItems.HarpCard);
        // Emptied first, so the counts given to the test are the whole bag and not an addition to
        // a new player's cards.
        foreach (var card in Cards.CardEntries) card.Count = 0;
        Cards.GetCard(FoodTruck, trucks, force: true);
        Cards.GetCard(FirstItems.HarpCard, harps, force: true);
        Upgrades.Hold(SharedConsts.GemId, gems);
        StartLevel(rig);
        // This loss uses up one truck, so a row with 1 truck has none left when Replay is tapped,
        // while a row with 2 can take the same card again.
        LevelTrial.Play(rig.Game, new(400));
        Reach<GameFailWithSinglePlayerWindow>(rig);
        rig.Tap("BtnReplay");
        TakeCard(rig);
        Assert.Equal((taken, gemsLeft), (Cards.CurSelectCardIds[0], Gems));
        // Two levels stake two cards, but a bought card makes up for one. With 2 trucks and 3
        // harps 5 - 2 = 3 remain; with 1 truck and no harps the second truck is bought for 40
        // diamonds, so 1 - 1 = 0 remain.
        Assert.Equal(trucks + harps - (taken == FoodTruck && trucks == 1 ? 1 : 2), Cards.CardEntries.Sum(card => card.Count));
    }

    /// <summary>A Drone costs 80 diamonds and stands before the Snowman for 40, who only joins against a boss.</summary>
    [Theory]
    [InlineData(FirstItems.HarpCard, Snowman, Drone, Snowman)]
    [InlineData(Drone, Drone, Drone, Snowman)]
    [InlineData(Drone, Drone)]
    public void Who_has_used_up_his_card_is_offered_the_cheapest_from_his_bag(int last, int offered, params int[] owned)
    {
        using var rig = GameRig.InMainScene();
        foreach (var card in Cards.CardEntries) card.Count = 0;
        foreach (var id in (int[])[Drone, Snowman]) EntryUnlockHelper.AddUnlockEntryId(id);
        // The rows cover a last card that is gone, so the cheaper Snowman is offered; a last Drone
        // still owned, which stays although the Snowman costs less; and an empty bag, where the
        // last card stays on offer.
        foreach (var id in owned) Cards.GetCard(id, 1, force: true);
        Cards.ChangeSelectCardId(0, last);
        // The Snowman can only be offered in a level that he may join, so another level id could
        // change the first row.
        LevelInfo.Current.LevelId = 21001016;
        PreparationWindow.Open();
        rig.Until<PreparationWindow>();
        // Single also fails if two cards are marked as selected, or none.
        Assert.Equal(offered, rig.Shown<List>("ListCards").Children.Cast<CompCardItem>().Single(card => card.IsSelected).Entry.Id);
    }

    [Fact]
    public void When_all_levels_are_passed_the_player_chooses_one_and_settings_stay()
    {
        using var player = new PlayerFolder();
        using (var rig = GameRig.InMainScene(player.Path))
        {
            var levels = GameConfig.Current.Get<LevelConfig>().Entries.FindAll(level => level.Region == 1);
            foreach (var level in levels) GameSave.Current.Get<RestaurantProfile>().UpdatePassedLevel(level.Id, 1, 50, 4);
            GameSave.Current.Get<SpecialRulesLevelProfile>().ActiveSpecialRulesLevelIds.Clear();
            // The trophies are set by hand to go with the levels marked as passed above.
            rig.WithTrophies(25 + levels.Sum(level => level.ExpRewards));
            rig.Tap("BtnCollection").Run(0.5).Tap("BtnSettings").Run(1).Tap("BtnMusicSwitch").Run(0.1);
            // The quit event comes just after the switch was tapped, and the next session has to
            // find the changed setting in the same folder.
            ApplicationEventsDispatcher.OnApplicationQuit();
        }
        using (var rig = GameRig.InMainScene(player.Path))
        {
            Assert.False(GameSettingProfile.Current.MusicEnabled);
            // With no next level left, Play opens the list of levels where it would otherwise open
            // the preparation.
            rig.TapThroughUnlocks().Tap("CompRestaurantPanel/BtnPlay");
            Reach<LevelScoreWindow>(rig);
            // A fixed point on the stage that hits the fourth level, as the assertion below shows;
            // it has to move along with the layout of the list.
            rig.TapAt(new(990, 840));
            Reach<PreparationWindow>(rig);
            Assert.Equal(4, LevelInfo.Current.RegionLvl);
            rig.Tap("CompTopContent/BtnBack");
            // Back returns to the list the level was chosen from, and not to the street.
            Reach<LevelScoreWindow>(rig);
            Assert.Empty(rig.Errors);
        }
    }
}
