/*
 * Tests that trophies pay each node of the trophy road exactly once, whether the show runs on the
 * main window's strip or in the road window, and whether or not the game ends halfway. The usual
 * pattern is to take Stock, add trophies, let the show run while DismissUnlock clears the unlock
 * windows, and compare with AssertPaidOnce. The profile keeps two figures that matter here: Exp,
 * the trophies held, and PlayerGrowthWindowLastDisplayExp, how far the show has come. Tests with a
 * PlayerFolder restart the game on the same save.
 */
using Torvik.Quenbar.Main.UI;
using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.Player.Identity;
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Restaurant.Screens;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Tests.Player;

public class TrophyRoadTests
{
    /// <summary>
    /// Exp stops at these two figures in turn, however much is added: first at 3600, and at 8000
    /// once the league is open.
    /// </summary>
    const int LeagueOpens = 3600, RoadsEnd = 8000;

    static PlayerGrowthProfile Trophies => GameSave.Current.Get<PlayerGrowthProfile>();

    static PlayerStageProfile League => GameSave.Current.Get<PlayerStageProfile>();

    static List<PlayerGrowthEntry> Nodes => GameConfig.Current.Get<PlayerGrowthConfig>().Entries;

    static MainWindow Street => (MainWindow)UISystem.Current.FindUIView(nameof(MainWindow))!;

    /// <summary>
    /// The road's show is over when its window is on top and its top bar can be seen and touched
    /// again. An unlock window above it makes this false, so waiting tests must dismiss those.
    /// </summary>
    static bool RoadIsIdle() =>
        UISystem.Current.GetTopWindow() is PlayerGrowthWindow road && road.Content!.Child("CompTop") is { Visible: true, Touchable: true };

    /// <summary>How many the player has of everything that the road gives and that can be counted.</summary>
    static Dictionary<int, int> Stock() => Nodes.SelectMany(node => node.BundledRewards)
        .Where(reward => reward.ItemEntry is ConsumablesEntry { Type: not ConsumableType.LuckySpin } or CardEntry or ShortcutPropEntry)
        .DistinctBy(reward => reward.Id)
        .ToDictionary(reward => reward.Id, reward => reward.GetOwnCount());

    /// <summary>
    /// The stock must have been taken at "from" trophies. A node at exactly "from" counts as paid
    /// before and one at exactly "to" as due now: from 25 to 160 leaves out a node at 25 and
    /// includes one at 160.
    /// </summary>
    static void AssertPaidOnce(Dictionary<int, int> before, int from, int to)
    {
        var passed = Nodes.FindAll(node => node.RequiresExp > from && node.RequiresExp <= to);
        // A lookup gives an empty group for an unknown id, so items that no passed node gives must
        // be unchanged. Rewards with the same id are added up.
        var rewards = passed.SelectMany(node => node.BundledRewards).ToLookup(reward => reward.Id, reward => reward.Amount);
        Assert.Equal(before.ToDictionary(item => item.Key, item => item.Value + rewards[item.Key].Sum()), Stock());
        Assert.All(passed, node => Assert.True(EntryUnlockHelper.IsEntryUnlock(node.UnlockItem)));
        // Nothing may be left waiting to be shown, or it would turn up again later.
        Assert.Empty(GameSave.Current.Get<RewardReserveProfile>().WaitingToDisplayUnlockedEntries);
    }

    [Fact]
    public void The_strip_pays_every_node_that_it_passes_once_and_stops_inside_the_next_stretch()
    {
        using var rig = GameRig.InMainScene();
        var before = Stock();
        // A new save in the main scene holds 25 trophies, so this makes 160.
        Trophies.AddExp(135);
        var display = Street.OnDisplay();
        rig.Until(() => display.IsCompleted, 60, rig.DismissUnlock);
        AssertPaidOnce(before, 25, 160);
        Assert.Equal("15 to go", ((Text)Showcase.FindUi(rig.Game.Stage, "ProBarExp/title")!).Value);
        Assert.False(Trophies.IsNeedPlayTrophyFlyAnimation);

        // Showing the strip again and then opening the road must pay nothing more, so the same
        // range is checked a second time.
        rig.Await(Street.OnDisplay()).Tap("BtnPlayerLevelInfo").Until(RoadIsIdle);
        AssertPaidOnce(before, 25, 160);
        Assert.Empty(rig.Errors);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Go_is_offered_for_the_last_new_thing_only_and_leads_into_the_preparation(bool onTheRoad)
    {
        using var rig = GameRig.InMainScene();
        rig.WithTrophies(200).Await(Street.RefreshPlayerLevelInfo());
        Trophies.AddExp(50);   // the daily tasks, then the cake
        // The road window and the strip both lead to the offer. The strip's task is not awaited,
        // because the test has to tap while it is still running.
        if (onTheRoad) rig.Tap("BtnPlayerLevelInfo");
        else _ = Street.OnDisplay();
        // Unlock windows without the button are dismissed on the way. The loop stops at the first
        // Go, and the next line proves that this is the one at 250, after all nodes were shown.
        rig.Until(() => Showcase.FindUi(rig.Game.Stage, "BtnGo") != null, 30, rig.DismissUnlock);
        Assert.Equal(250, Trophies.PlayerGrowthWindowLastDisplayExp);
        rig.Run(0.5).TapAt(rig.PlaceOf("BtnGo")).Until<PreparationWindow>();
        Assert.False(UISystem.Current.IsShowingWindow(nameof(PlayerGrowthWindow)));
        Assert.Empty(rig.Errors);
    }

    [Fact]
    public void The_road_pays_from_its_foot_to_its_end_and_opens_the_league_on_the_way()
    {
        using var rig = GameRig.InMainScene();
        var before = Stock();
        // The stock is taken once before both rounds, so the second check covers the whole road
        // from 25 to 8000 and would also reveal a node of the first round paid again.
        foreach (var (reached, stage) in (ReadOnlySpan<(int, int)>)[(LeagueOpens, 1), (RoadsEnd, 3)])
        {
            // Far more than the road holds, to show that Exp stops at the limit.
            Trophies.AddExp(1_000_000);
            Assert.Equal(reached, Trophies.Exp);
            rig.Await(Street.OnDisplay()).Until(RoadIsIdle, 400, rig.DismissUnlock);
            AssertPaidOnce(before, 25, reached);
            Assert.Equal((stage, 1, reached), (League.Stage, League.StageLevel, Trophies.PlayerGrowthWindowLastDisplayExp));
            rig.Tap("BtnBack").Until<MainWindow>();
            rig.Await(Street.OnDisplay()).Run(1);
            Assert.IsType<MainWindow>(UISystem.Current.GetTopWindow());   // it does not open again and again
        }
        Assert.Equal(GameConfig.Current.Get<AvatarConfig>().Entries.Count, GameSave.Current.Get<AvatarProfile>().OwnedAvatars.Count);
        Assert.Empty(rig.Errors);
    }

    [Fact]
    public void Rows_that_are_out_of_sight_are_fetched_and_paid()
    {
        using var rig = GameRig.InMainScene();
        var before = Stock();
        Trophies.AddExp(75);
        // A virtual list builds only the rows in view. The position is set back to the start right
        // after opening, so the show has to bring up the rows it pays.
        rig.Await(UISystem.Current.Open<PlayerGrowthWindow>());
        ((VirtualList)Showcase.FindUi(rig.Game.Stage, "ListItem")!).Pane.Position = default;
        rig.Until(RoadIsIdle, 30, rig.DismissUnlock);
        AssertPaidOnce(before, 25, 100);
    }

    /// <summary>Without any farewell, as after a crash: each time a little further into the show.</summary>
    [Theory]
    [InlineData(75, 130)]
    [InlineData(3330, LeagueOpens)]
    [InlineData(3690, 4050)]
    public void A_game_that_ends_in_mid_show_loses_nothing_and_pays_nothing_twice(int from, int to)
    {
        // The second case ends just where the league opens, and the third lies wholly beyond it.
        using var player = new PlayerFolder();
        Dictionary<int, int> before;
        using (var rig = GameRig.InMainScene(player.Path))
        {
            rig.WithTrophies(from);
            before = Stock();
            // The trophies are stored with no show played for them, so the next start finds the
            // payment still owed.
            Trophies.SetExp(to);
            GameSave.StoreCacheFile(true);
        }
        // Each round loads the save that the last one left and cuts the show off after this many
        // seconds. Nothing is stored by hand, so only what the game saved by itself survives.
        foreach (var seconds in (ReadOnlySpan<double>)[1.5, 2.5, 4])
        {
            using var rig = GameRig.InMainScene(player.Path);
            rig.Run(seconds);
        }
        using var last = GameRig.InMainScene(player.Path);
        // Waits a fixed 25 seconds and not for the end of the show, so that a late second payment
        // is caught too.
        var end = Clock.Real.Now + 25;
        last.Until(() => Clock.Real.Now > end, 30, last.DismissUnlock);
        AssertPaidOnce(before, from, to);
        var stage = GameConfig.Current.Get<PlayerStageConfig>().QueryPlayerCurrentStageEntryByExp(to);
        Assert.Equal(stage, League.QueryPlayerCurrentStageEntry());
    }

    /// <summary>In saves of the first version each stage and its prize came a little earlier.</summary>
    [Theory]
    [InlineData(3800, 3870)]
    [InlineData(7900, RoadsEnd)]
    public void Whoever_is_in_a_stage_already_gets_its_prize_no_second_time(int from, int begins)
    {
        using var player = new PlayerFolder();
        Dictionary<int, int> before;
        using (var rig = GameRig.InMainScene(player.Path))
        {
            rig.WithTrophies(from);
            var stage = GameConfig.Current.Get<PlayerStageConfig>().QueryPlayerCurrentStageEntryByExp(begins)!;
            // Builds the odd save: the stage is the one that begins at 3870, for example, while
            // the trophies are still 3800.
            League.SetPlayerStageData(stage.Stage, stage.StageLevel);
            before = Stock();
            GameSave.StoreCacheFile(true);
        }
        using var later = GameRig.InMainScene(player.Path);
        // Opening the road must lift the trophies to the start of the stage without handing out
        // its prize, so the stock stays equal.
        later.Await((Task)UISystem.Current.Open<PlayerGrowthWindow>()).Until(RoadIsIdle, 30, later.DismissUnlock);
        Assert.Equal((begins, begins), (Trophies.Exp, Trophies.PlayerGrowthWindowLastDisplayExp));
        Assert.Equal(before, Stock());
    }

    [Fact]
    public void A_bar_that_is_used_for_a_longer_row_still_fills_from_its_foot()
    {
        using var rig = GameRig.Start();
        var road = (ProgressBar)rig.Put("ui://PlayerGrowthWindowPackage/CompRoadBar");
        // The value is set before the height, so the bar has to work out its fill again when it is
        // resized. Half of 600 is 300, and a fill that grows from the foot starts at 300 and ends
        // at 600.
        road.Value = road.Max / 2;
        road.Height = 600;
        Assert.Equal((300, 300), (road.Child("bar")!.Y, road.Child("bar")!.Height));
    }

    [Fact]
    public void A_save_with_fewer_trophies_than_its_levels_give_is_raised()
    {
        using var player = new PlayerFolder();
        using (GameRig.InMainScene(player.Path))
        {
            foreach (var level in GameConfig.Current.Get<LevelConfig>().GetLevelsByRegion(1).Take(15))
                GameSave.Current.Get<RestaurantProfile>().UpdatePassedLevel(level.Id, 2, 50, 4);
            // The save now claims 100 trophies in spite of fifteen passed levels. The raise to 400
            // has to happen while the next start loads it.
            Trophies.SetExp(100);
            GameSave.StoreCacheFile(true);
        }
        using (GameRig.InMainScene(player.Path)) Assert.Equal(400, Trophies.Exp);
    }
}
