/*
 * Checks the change from one scene to another: its order of events, jumps that overlap, arguments
 * handed over, failed builds and what is left in memory. Every test begins in the main scene of a
 * fresh rig. Jump sends the request and then lets game time pass, because the change runs over
 * many frames. Two small controllers declared here stand for a scene that builds at once and one
 * that cannot be built.
 */
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Tests.Assets;

public sealed class SceneTests : IDisposable
{
    readonly GameRig _rig = GameRig.InMainScene();

    public SceneTests() => LevelInfo.Current.LevelId = 21001001;   // what the kitchen opens

    public void Dispose() => _rig.Dispose();

    [SceneController("BrokenScene")]
    sealed class BrokenSceneController : AbstractSceneController<BrokenSceneController, SceneArgs>
    {
        /// <summary>
        /// Throws at the call itself instead of returning a failed task.
        /// </summary>
        public override Task BuildScene() => throw new InvalidOperationException("burnt");
    }

    sealed class PlainArgs : SceneArgs
    {
        /// <summary>
        /// Stays 0 when nothing is handed over, which the test of the arguments relies on.
        /// </summary>
        public int Level { get; init; }
    }

    [SceneController("PlainScene")]
    sealed class PlainSceneController : AbstractSceneController<PlainSceneController, PlainArgs>
    {
        public override Task BuildScene() => Task.CompletedTask;
    }

    /// <summary>
    /// Does not check that the scene was reached. A short time leaves the change under way, which
    /// the tests of overlapping jumps use.
    /// </summary>
    void Jump(string scene, double seconds = 2)
    {
        SceneEventDefine.JumpScene.SendEventMessage(scene);
        _rig.Run(seconds);
    }

    [Theory]
    [InlineData(SharedConsts.SceneNameMain)]
    [InlineData(SharedConsts.SceneNameGameScene)]
    public void A_shaken_scene_shakes_together_with_its_windows(string scene)
    {
        Jump(scene);
        var still = Camera.ToStage(default);
        SceneUtils.CameraDoShake(0.15f, 12, 0.5f);
        _rig.Run(0.1);
        // Makes sure there is a shift at all; with none, the comparison below would hold without
        // any shaking.
        Assert.NotEqual(default, _rig.Game.Stage.Shift);
        // A fixed point of the world must have moved on the stage by as much as the stage itself,
        // or the windows would drift against the scene.
        Assert.Equal(0, Vector2.Distance(still + _rig.Game.Stage.Shift, Camera.ToStage(default)), 0.01f);
    }

    [Fact]
    public void The_way_to_the_kitchen_and_back_leaves_nothing_behind_a_hundred_times()
    {
        // What could pile up from trip to trip: open views, objects on the stage, running tweens
        // and components of the world.
        static (int, int, int, int) Left() =>
            (UISystem.Current.UIManager.Views.Count, Game.Current.Stage.Count, Game.Current.Tweens.Count,
                Game.Current.World.Components.Count);
        var gone = new List<WeakReference>();
        void ThereAndBack(int trip)
        {
            // The stay runs from 1.2 to 3.0 seconds in steps of 0.3 and repeats after seven trips,
            // so some departures fall into the opening of the kitchen.
            Jump(SharedConsts.SceneNameGameScene, 1.2 + trip % 7 * 0.3);   // the player may leave at any moment
            Assert.Equal(SharedConsts.SceneNameGameScene, SceneManagerUtility.ActiveSceneName);
            // Weak references do not keep their targets alive, so they tell later whether
            // something else still holds the scene or its window.
            gone.Add(new(Game.Current.World.ActiveScene));
            gone.Add(new(UISystem.Current.GetTopWindow()));
            Jump(SharedConsts.SceneNameMain, 1.5);
        }
        // The first seven trips go through every length of stay once before the counts are taken,
        // so what is created only once does not look like a leak. The other 93 may add nothing.
        for (var i = 0; i < 7; i++) ThereAndBack(i);
        var left = Left();
        for (var i = 7; i < 100; i++) ThereAndBack(i);
        Assert.Equal(left, Left());
        Assert.Equal([SharedConsts.SceneNameMain], Game.Current.World.Scenes.Select(scene => scene.Name));
        Assert.True(UITouchController.IsEnabled);
        GC.Collect();
        Assert.Equal(0, gone.Count(one => one.IsAlive));
    }

    [Fact]
    public void The_loading_bar_only_grows_while_the_new_scene_comes()
    {
        using var events = new EventGroup();
        var seen = new List<float>();
        var order = new List<string>();
        events.Listen<SceneEventDefine.LoadingBarProgressUpdate>(message => seen.Add(message.Progress));
        events.Listen<SceneEventDefine.SceneBuildCompleted>(message => order.Add("built " + message.Name));
        events.Listen<SceneEventDefine.SceneUnloadCompleted>(message => order.Add("left " + message.Name));
        events.Listen<SceneEventDefine.SceneLoadCompleted>(message => order.Add("entered " + message.Name));
        Jump(SharedConsts.SceneNameGameScene);
        // Equal to its own sorted copy means that the progress never falls; the same value twice
        // in a row is allowed.
        Assert.Equal(seen.Order(), seen);
        Assert.Equal((0, 1), (seen[0], seen[^1]));
        // The old scene is gone before the new one is built, and the loading scene stays until the
        // build is done.
        Assert.Equal(["left Main", "built GameScene", "left Loading", "entered GameScene"], order);
    }

    [Fact]
    public void Jumps_during_a_jump_wait_for_it_and_the_same_one_is_made_once()
    {
        SceneEventDefine.JumpScene.SendEventMessage(SharedConsts.SceneNameGameScene);
        SceneEventDefine.JumpScene.SendEventMessage(SharedConsts.SceneNameGameScene);
        // Two frames at 60 per second: the first jump has been taken up but is far from finished
        // when a different one follows.
        _rig.Run(2 / 60.0);
        Jump("PlainScene", 4);
        Assert.Equal(["PlainScene"], Game.Current.World.Scenes.Select(scene => scene.Name));
        Assert.True(UITouchController.IsEnabled);
        Assert.Empty(_rig.Errors);
    }

    [Fact]
    public void A_jump_between_two_scenes_is_not_lost()
    {
        SceneEventDefine.JumpScene.SendEventMessage(SharedConsts.SceneNameGameScene);
        // Waits for the gap in which the old scene has gone and the new one is not yet entered,
        // where a request could find no scene to take it.
        _rig.Until(() => Game.Current.World.Find(SharedConsts.SceneNameMain) == null);
        Jump("PlainScene", 4);
        Assert.Equal(["PlainScene"], Game.Current.World.Scenes.Select(scene => scene.Name));
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 2)]
    public void A_scene_that_is_asked_for_twice_is_built_anew_only_once_its_build_has_begun(bool hasBegun, int builds)
    {
        using var events = new EventGroup();
        var built = 0;
        events.Listen<SceneEventDefine.SceneBuildCompleted>(_ => built++);
        Jump("PlainScene", 0.1);
        // The counter rises when a build is completed, so this case asks again after the first
        // build and gets a second. Without the wait, the request comes 0.1 seconds after the first
        // and is merged with it.
        if (hasBegun) _rig.Until(() => built == 1);
        Jump("PlainScene", 4);
        Assert.Equal(builds, built);
    }

    [Fact]
    public void A_changed_dimming_ends_with_its_scene()
    {
        UISystem.ChangeModalLayerAlpha(0.95f);
        Jump("PlainScene");
        Assert.Equal(UIRoot.ModalColor, _rig.Game.Stage.ModalLayer.Color);
    }

    [Fact]
    public void What_is_handed_over_arrives_once()
    {
        // Searches the world on each call, because the second visit has a new controller.
        static PlainArgs Arrived() => Game.Current.World.FindComponent<PlainSceneController>()!.Args;
        // Started without waiting for its end; the rig's run below carries it through.
        Work.Start(() =>
            SceneManagerUtility.LoadSceneWithLoadingScene(SharedConsts.SceneNameMain, "PlainScene", new PlainArgs { Level = 7 }));
        _rig.Run(2);
        Assert.Equal((7, false), (Arrived().Level, Arrived().IsNull));
        Jump(SharedConsts.SceneNameMain);
        Jump("PlainScene");
        // The second visit came without arguments, so the 7 of the first must not show up again.
        Assert.Equal((0, true), (Arrived().Level, Arrived().IsNull));
    }

    [Fact]
    public void A_scene_that_cannot_be_built_leads_back_to_the_main_screen()
    {
        Jump("BrokenScene");
        Assert.IsType<CommonTipsWindow>(UISystem.Current.GetTopWindow());
        // The player has to confirm the message before the way back to the main scene begins.
        _rig.Tap("BtnConfirm").Run(3);
        Assert.Equal([SharedConsts.SceneNameMain], Game.Current.World.Scenes.Select(scene => scene.Name));
        Assert.IsAssignableFrom<IMainWindow>(UISystem.Current.GetTopWindow());
        Assert.True(UITouchController.IsEnabled);
        _rig.Game.TakeMistakes("BrokenScene");
    }
}
