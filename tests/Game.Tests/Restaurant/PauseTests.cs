/*
 * Checks what stands still in a pause, what moves again afterwards, and when a level pauses
 * because the player is away. The state is changed by level events, by the pause window or by the
 * application's focus and pause events, and Run then moves the time on to show whether anything
 * followed. Figures, delays and pressed places are compared with values noted before the change.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Restaurant.Screens;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Tests.Restaurant;

public class PauseTests
{
    const int AnyLevel = 21001004;

    [Fact]
    public void Every_figure_of_the_kitchen_and_its_display_stands_in_a_pause_and_moves_again_after_a_lost_level()
    {
        using var rig = GameRig.InLevel(AnyLevel);
        rig.Run(6);
        var figures = rig.Game.World.FindComponents<Figure>().ToArray();
        // Makes sure the list reaches beyond the kitchen's own scene, or a figure in the kept
        // scene could go on moving unnoticed.
        Assert.Contains(figures, figure => figure.Object.Scene == rig.Game.World.KeptScene);   // the chef
        LevelEventDefine.ChangeGameStatus.SendEventMessage(LevelStatus.Paused);
        var before = Times();
        rig.Run(0.7);
        Assert.Equal(before, Times());
        // The level goes from Paused to Finish without a resume message, as when it is lost, and
        // that alone has to free the figures.
        LevelEventDefine.ChangeGameStatus.SendEventMessage(LevelStatus.Finish);
        rig.Run(0.7);
        Assert.NotEqual(before, Times());

        // Reads the same array in the same order both times, so the two results can be compared
        // place by place.
        float[] Times() => [.. figures.Select(figure => figure.Time())];
    }

    [Fact]
    public void A_wait_stands_in_a_pause_and_never_resumes_for_an_owner_that_is_gone()
    {
        using var rig = GameRig.InLevel(AnyLevel, withWindows: false);
        var gone = new SceneObject();
        var kept = GameTweenManager.Instance.DelayAsync(2, GameRig.Level);
        var lost = GameTweenManager.Instance.DelayAsync(2, gone);
        // Destroyed while its delay is running, so that task has to end as cancelled and not as
        // completed.
        gone.Destroy();
        rig.Run(1);
        LevelEventDefine.ChangeGameStatus.SendEventMessage(LevelStatus.Paused);
        rig.Run(5);
        LevelEventDefine.GameResume.SendEventMessage();
        // Only unpaused time counts towards the 2 seconds: 1 + 0.9 = 1.9 is too short, and the
        // next 0.2 brings it to 2.1. The 5 seconds of pause add nothing.
        rig.Run(0.9);
        Assert.False(kept.IsCompleted);
        rig.Run(0.2);
        Assert.Equal((TaskStatus.RanToCompletion, TaskStatus.Canceled), (kept.Status, lost.Status));
    }

    [Fact]
    public void A_place_that_is_pressed_as_the_level_pauses_grows_again()
    {
        using var rig = GameRig.InLevel(AnyLevel);
        var iron = rig.Game.World.FindObject("Devices/Device_1/Pos_1")!;
        // The pointer works in pixels, so the place is converted first. The size is noted before
        // the press, which changes it.
        var (finger, size) = (Vector2.Transform(rig.PlaceOf("Devices/Device_1/Pos_1"), rig.Game.View.ToPixels), iron.Scale);
        rig.Game.Pointers.PressAt(0, finger);
        rig.Run(0.1);
        Assert.NotEqual(size, iron.Scale);
        GameRig.Level.OpenPauseWindow();
        rig.Run(0.5);
        // The finger is lifted while the pause window is open, and the place still has to return
        // to its old size.
        rig.Game.Pointers.ReleaseAt(0, finger);
        rig.Run(0.1);
        Assert.Equal(size, iron.Scale);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_level_that_opens_while_the_player_is_away_waits_for_him(bool isMinimised)
    {
        using var rig = GameRig.Start();
        // Being away is reported either as a pause or as lost focus. It is sent before the level
        // opens, so the level cannot rely on an event that comes later.
        if (isMinimised) ApplicationEventsDispatcher.OnApplicationPause(true);
        else ApplicationEventsDispatcher.OnApplicationFocus(false);
        Work.Start(LevelTrial.Open(AnyLevel));
        rig.Run(20);
        Assert.IsType<RestaurantPauseWindow>(UISystem.Find()!.GetTopWindow());
        // After 20 seconds the level's own clock has hardly moved, so no guest has lost patience
        // meanwhile.
        Assert.InRange(GameRig.Level.IntervalTime, 0, 0.1f);
        rig.Tap("BtnContinue").Run(2);   // even where the desktop never tells that he is back
        Assert.True(GameRig.Level.IsRunning);
        Assert.Empty(rig.Errors);
    }

    [Fact]
    public void Leaving_during_a_guide_pauses_at_its_end_unless_the_player_is_back()
    {
        using var rig = GameRig.InLevel(AnyLevel);
        // The round with the player back has to come first, because the other one leaves the level
        // paused and the next round expects it to be running.
        foreach (var isBack in new[] { true, false })
        {
            GuideManager.Instance.CurrentEntry = new();
            ApplicationEventsDispatcher.OnApplicationFocus(false);
            rig.Run(1);
            // While a guide is on, lost focus does not pause the level; that is put off until the
            // guide ends.
            Assert.True(GameRig.Level.IsRunning);
            ApplicationEventsDispatcher.OnApplicationFocus(isBack);
            GuideManager.Instance.CurrentEntry = null;
            rig.Run(1);
            Assert.Equal(isBack, GameRig.Level.IsRunning);
        }
    }
}
