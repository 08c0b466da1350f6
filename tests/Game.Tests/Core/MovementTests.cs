/*
 * Checks curves, tweens, delayed calls and shakes by running a CoreRig game for a set time and
 * looking at what has moved. Callbacks write into one list, which shows both which of them ran and
 * in what order. Several tests stop a movement halfway, because an early stop has rules of its
 * own: some callbacks still run, others must not, and shifted things go back to their place.
 */
namespace Torvik.Quenbar.Tests.Core;

public sealed class MovementTests : IDisposable
{
    readonly CoreRig _rig = new();
    readonly List<string> _heard = [];

    public void Dispose() => _rig.Dispose();

    [Fact]
    public void A_spline_runs_through_every_point_and_a_bend_is_drawn_by_its_middle()
    {
        Vector3[] points = [new(0, 0, 0), new(1, 5, 0), new(4, 1, 0)];
        var spline = SplineUtils.CreateSpline(points);
        // Three points are spread evenly over 0 to 1, so the middle one is reached at 0.5. A value
        // past the end, such as 3, stays at the last point.
        foreach (var (t, point) in new[] { (0f, points[0]), (0.5f, points[1]), (1f, points[2]), (3f, points[2]) })
            Assert.True(Vector3.Distance(point, spline.GetPosition(t)) < 1e-4f);
        Assert.Equal(points[0], SplineUtils.CreateSpline(points[0]).GetPosition(0.7f));
        // At 0.5 the three points weigh 0.25, 0.5 and 0.25, so x is 0.5 * 1 + 0.25 * 2 = 1 and y
        // is 0.5 * 2 = 1.
        Assert.Equal(new(1, 1, 0), BezierUtils.CalculateBezierPoint(0.5f, default, new(1, 2, 0), new(2, 0, 0)));
        Assert.Null(BezierUtils.TweenPath(new Vector3[5], 1, Ease.Linear, null));
    }

    [Fact]
    public void A_way_that_is_stopped_reports_its_end_but_no_arrival()
    {
        var last = Vector2.Zero;
        Tween Fly() =>
            BezierUtils.TweenPath(
                [default, new(10, 0, 0)], 1, Ease.Linear, place => last = place, () => _heard.Add("there"), () => _heard.Add("over"))!;
        var first = Fly();
        _rig.Game.Run(0.5);
        first.Kill();
        // Half a second of a steady one-second way of 10 is 5; the tolerance leaves room for the
        // length of a step.
        Assert.Equal(5, last.X, 0.3f);
        Assert.Equal(["over"], _heard);
        Fly();
        _rig.Game.Run(1.1);
        // The first "over" is from the stopped flight; the full one adds "there" and then "over".
        Assert.Equal((10f, "over, there, over"), (last.X, string.Join(", ", _heard)));
    }

    [Fact]
    public void A_delayed_call_can_be_stopped_by_its_name_or_by_its_guest()
    {
        var guest = new SceneObject("Guest");
        CommonTween.DelayCall(1, () => _heard.Add("tea"), "tea");
        CommonTween.DelayCall(1, () => _heard.Add("soup"));
        CommonTween.DelayCallLinkObj(guest, 1, () => _heard.Add("guest"));
        CommonTween.DelayCallWithPerCall(3, () => _heard.Add("go"), left => _heard.Add($"{left}"));
        _rig.Game.Run(0.5);
        guest.Destroy();
        // Both stops come at half a second, before the calls are due at one second, so neither
        // "tea" nor "guest" is heard.
        CommonTween.KillByTargetOrId("tea", false);
        _rig.Game.Run(3);
        // The call of three seconds reports 2 and 1 as the seconds left, then "go" in place of a
        // 0. "soup" is due together with the 2 but was set up earlier.
        Assert.Equal(["soup", "2", "1", "go"], _heard);
    }

    [Fact]
    public void A_swelling_passes_its_sizes_and_ends_at_the_normal_one()
    {
        var pan = new SceneObject("Pan");
        CommonTween.CustomShake(pan, 1.5f, 1, () => _heard.Add("still"));
        // The runs add up to 0.5, 0.86 and 0.93 of the one second, where the size is near 1.5,
        // then 0.85, then 1.15. The last run passes the end.
        foreach (var (seconds, size) in new[] { (0.5, 1.5f), (0.36, 0.85f), (0.07, 1.15f) })
        {
            _rig.Game.Run(seconds);
            Assert.Equal(size, pan.Scale.X, 0.1f);
        }
        Assert.Empty(_heard);
        _rig.Game.Run(0.2);
        Assert.Equal((Vector3.One, 1), (pan.Scale, _heard.Count));
    }

    [Fact]
    public void Who_waits_for_a_movement_goes_on_after_its_first_loop_and_hears_of_a_pause()
    {
        static Task Wait(Action<Tween> then)
        {
            // The tween loops without end, so the wait can finish only because it counts the first
            // loop of half a second. Pausing or killing the tween cancels the wait instead.
            var tween = Tween.Value(0f, 1, 0.5f, _ => { }).SetLoops(-1);
            var wait = CommonTween.ToAwaitable(tween);
            then(tween);
            return wait;
        }
        Task[] waits = [Wait(_ => { }), Wait(tween => tween.Pause()), Wait(tween => tween.Kill())];
        _rig.Game.Run(0.6);
        Assert.Equal([TaskStatus.RanToCompletion, TaskStatus.Canceled, TaskStatus.Canceled], waits.Select(wait => wait.Status));
    }

    [Fact]
    public void A_shaken_screen_stands_still_again_even_when_the_shake_is_stopped()
    {
        var camera = new SceneObject("Camera").Add<Camera>();
        SceneUtils.CameraDoShake(0.15f, 12, 0.5f);
        _rig.Game.Run(0.2);
        Assert.NotEqual(default, camera.Shake);
        Assert.NotEqual(default, _rig.Game.Stage.Shift);
        // Stops the shake while camera and stage are displaced, so both must be put back by the
        // stop itself and not just by a normal end.
        _rig.Game.Tweens.KillAll();
        Assert.Equal((default, default), (camera.Shake, _rig.Game.Stage.Shift));
    }
}
