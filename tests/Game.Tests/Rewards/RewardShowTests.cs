/*
 * Follows rewards from the moment they are granted to the end of their show, and checks that they
 * are paid exactly once whatever becomes of the show. RewardHelperNew books and presents them,
 * IconFlyHelper lets icons fly to a counter, and RewardWindow pays when it is collected. Gold and
 * Gems read the save, while Flying and CanCollect look at the stage, so the tests can tell what is
 * booked from what is seen. Most start with OnTheStreet, because a waiting unlock window would
 * otherwise stand in the way.
 */
using Torvik.Quenbar.Common.IconFly;
using Torvik.Quenbar.Common.Reward.UI;
using Torvik.Quenbar.Gallery.Exhibits;
using Torvik.Quenbar.Main.UI;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Tests.Rewards;

public class RewardShowTests
{
    static int Gold => GameSave.Current.Get<ConsumablesProfile>().GetCount(SharedConsts.CoinId);

    static int Gems => GameSave.Current.Get<ConsumablesProfile>().GetCount(SharedConsts.GemId);

    /// <summary>
    /// Goes by the name of the icons among the direct children of the stage, where they lie while
    /// they fly.
    /// </summary>
    static int Flying(GameRig rig) => rig.Game.Stage.Children.Count(child => child.Name == "CompIconFlyItem");

    /// <summary>
    /// The button is not there from the start, so finding it tells that the window has come far
    /// enough to be collected.
    /// </summary>
    static bool CanCollect(GameRig rig) => Showcase.FindUi(rig.Game.Stage, "BtnCollect") != null;

    /// <summary>
    /// Hands the rig over to the caller, who has to dispose it. With a folder in data it goes on
    /// with the save in there.
    /// </summary>
    static GameRig OnTheStreet(string? data = null)
    {
        var rig = GameRig.InMainScene(data);
        rig.TapThroughUnlocks();
        return rig;
    }

    [Fact]
    public void Gold_is_booked_at_once_but_its_counter_waits_for_the_first_coin()
    {
        using var rig = OnTheStreet();
        var counter = rig.Until<MainWindow>().GetHudItem(HudItemType.Gold)!;
        var before = Gold;
        var shown = RewardHelperNew.OnRewarded(new(SharedConsts.CoinId, 25), null, "Test");
        Assert.Equal(before + 25, Gold);
        rig.Run(0.8);
        // After 0.8 s the save has the 25 gold, but ten icons are under way and the counter still
        // shows the old value.
        Assert.Equal((before, 10), (counter.CurrentDisplayValue, Flying(rig)));
        // The counter's icon swells when the first coin hits it. The task is awaited before the
        // last check, so that value, icons and scale are at rest.
        rig.Until(() => counter.LoaderIcon.Scale.X > 1.2f, seconds: 0.5).Await(shown).Run(2);
        Assert.Equal((before + 25, 0, Vector2.One), (counter.CurrentDisplayValue, Flying(rig), counter.LoaderIcon.Scale));
        Assert.Equal(4, rig.Sounds.Count(sound => sound == "GoalDish"));
        Assert.True(UITouchController.IsEnabled);
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(25, 20)]
    public void A_plain_flight_lands_every_icon_on_its_target_and_gives_the_touch_back(int wanted, int flown)
    {
        // The number of icons is kept between 1 and 20: 0 still sends one, as otherwise no
        // callback would ever come, and 25 sends 20.
        using var rig = OnTheStreet();
        var (calls, target) = ("", new Vector2(100, 200));
        IconFlyHelper.PlayIconFlyingAnim(new Vector2(500, 1500), target, new()
        {
            IconData = SharedConsts.GemId,
            FlyCount = wanted,
            EveryFlightEndCallBack = () => calls += ".",
            FirstFlightEndCallBack = () => calls += "F",
            LastFlightEndCallBack = () => calls += "L",
        });
        Assert.False(UITouchController.IsEnabled);
        rig.Until(() => calls.EndsWith('L'));
        // At a landing the callback for every icon runs before those for the first and the last.
        // One icon gives ".FL"; twenty give ".F", 19 more dots and "L".
        Assert.Equal(".F" + new string('.', flown - 1) + "L", calls);
        Assert.All(
            rig.Game.Stage.Children.Where(child => child.Name == "CompIconFlyItem"),
            icon => Assert.True(Vector2.Distance(target, icon.CentreInRoot) < 1));
        rig.Until<MainWindow>(seconds: 3);
    }

    [Fact]
    public void An_icon_that_shows_no_known_item_lands_all_the_same()
    {
        using var rig = OnTheStreet();
        var landed = 0;
        IconFlyHelper.PlayIconFlyingAnim(
            new Vector2(500, 1500), new Vector2(100, 200), new() { IconData = 1, LastFlightEndCallBack = () => landed++ });
        rig.Run(4);
        Assert.Equal((1, 0, true), (landed, Flying(rig), UITouchController.IsEnabled));
        // The unknown item is reported as an error, which is expected here and taken out by its
        // text.
        rig.Game.TakeMistakes("no item 1");
    }

    [Fact]
    public void A_scene_switch_in_mid_show_keeps_the_unlock_for_later()
    {
        const int Chef = 1201002;
        using var rig = OnTheStreet();
        var shown = RewardHelperNew.OnRewarded(new() { Rewards = [new(SharedConsts.GemId, 5), new(Chef, 1)] }, "Test");
        // The game scene needs to know its level before the jump.
        LevelInfo.Current.LevelId = 21001001;
        SceneEventDefine.JumpScene.SendEventMessage(SharedConsts.SceneNameGameScene);
        // The show has to end its task even though its scene is gone, or whoever awaits it would
        // hang.
        rig.Until(() => shown.IsCompleted).Run(5);
        Assert.Contains(Chef, GameSave.Current.Get<RewardReserveProfile>().WaitingToDisplayUnlockedEntries);
        Assert.True(UITouchController.IsEnabled);
        Assert.Empty(rig.Errors);
    }

    [Theory]
    [InlineData(4, "xxxx")]
    [InlineData(5, "-xx|xxx")]
    [InlineData(9, "xxx|xxx|xxx")]
    [InlineData(10, "-xxx|-xxx|xxxx")]
    [InlineData(13, "xxxx|xxxx|xxxx|x")]
    public void Rewards_are_shared_out_among_the_rows(int count, string rows)
    {
        using var rig = GameRig.Start();
        // Arrange returns the places row by row in one list, with null for a gap. Five rewards
        // make 3 columns and 6 places with the gap at the front; ten make 4 columns with a gap in
        // each of the first two rows; 13 are not filled up, so the last row holds just one.
        var (columns, places) = RewardWindow.Arrange([.. Enumerable.Repeat(new RewardItem(), count)]);
        Assert.Equal(
            rows, string.Join('|', places.Chunk(columns).Select(row => string.Concat(row.Select(one => one == null ? '-' : 'x')))));
    }

    [Fact]
    public void The_back_key_collects_only_once_and_only_when_the_button_is_there()
    {
        using var rig = OnTheStreet();
        var (before, calls) = (Gold, new List<string>());
        var window = rig.Await(UISystem.Current.Open<RewardWindow, RewardWindowData>(new()
        {
            Rewards = [new(SharedConsts.CoinId, 40)],
            Reason = "Test",
            GiftType = GiftType.Red,
            ShowGiftBox = () => calls.Add("box"),
            OnCollectButtonClick = () => calls.Add($"collect at {Gold - before}"),
            OnClose = () => calls.Add($"close at {Gold - before}"),
        }));
        // The window is asked to close in each frame. Until the button is there this must do
        // nothing, so no gold has come yet.
        rig.Until(() => CanCollect(rig), eachFrame: window.CloseWindow);
        Assert.Equal(before, Gold);
        rig.Until<MainWindow>(eachFrame: window.CloseWindow);
        // Further requests add no second "collect". The gold is booked between the two callbacks:
        // 0 at the click, 40 at the close.
        Assert.Equal(["box", "collect at 0", "close at 40"], calls);
    }

    [Fact]
    public void A_show_that_fails_still_pays()
    {
        using var rig = OnTheStreet();
        var (before, collected) = (Gold, 0);
        // The visit ends only when closed is called, which hangs on OnClose. So the window must
        // get as far as closing by itself after the gift box has thrown, with nobody tapping.
        rig.Await(WindowVisit.Run(nameof(RewardWindow), closed => new RewardWindowData
        {
            Rewards = [new(SharedConsts.CoinId, 40)],
            Reason = "Test",
            GiftType = GiftType.Green,
            ShowGiftBox = () => throw new InvalidOperationException("no box"),
            OnCollectButtonClick = () => collected++,
            OnClose = closed,
        }));
        Assert.Equal((before + 40, 1), (Gold, collected));
        rig.Game.TakeMistakes("no box");
    }

    /// <param name="isQuit">Else the game just stops, as in a power cut.</param>
    [Theory]
    [InlineData(false, false)]
    [InlineData(false, true)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void A_gift_box_pays_once_wherever_the_game_ends(bool isCollected, bool isQuit)
    {
        using var player = new PlayerFolder();
        int before;
        using (var rig = GameRig.InMainScene(player.Path))
        {
            // Seven passed levels make the first reward box ready to open. The save is then
            // written out, as the next rig reads it from the folder.
            for (var level = 21001001; level <= 21001007; level++)
                GameSave.Current.Get<RestaurantProfile>().UpdatePassedLevel(level, 3, 50, 4);
            GameSave.StoreCacheFile(true);
        }
        using (var rig = OnTheStreet(player.Path))
        {
            before = Gems;
            rig.Tap("BtnRewardBox1").Until(() => CanCollect(rig));
            if (isCollected) rig.Run(0.3).Tap("BtnCollect");
            // Without this call the rig is just disposed while the window may still be open.
            if (isQuit) ApplicationEventsDispatcher.OnApplicationQuit();
        }
        using (var rig = OnTheStreet(player.Path))
        {
            rig.Tap("BtnRewardBox1").Run(3);
            // The box opens again only if it was neither collected nor ended by a proper quit. In
            // the other three cases the 20 gems are there already, so the sum is the same in all
            // four.
            Assert.Equal(!isCollected && !isQuit, CanCollect(rig));
            if (CanCollect(rig)) rig.Tap("BtnCollect");
            Assert.Equal(before + 20, Gems);
        }
    }
}
