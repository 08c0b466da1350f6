/*
 * Builds tweens and waits that belong to the running level. The TweenTo overloads differ only in
 * the type of value and share Finish, which sets the callbacks and ties the tween to the level;
 * TweenPath does that tying itself for curves from BezierUtils or SplineUtils. The async forms
 * start the same tweens and let Ended turn the kill callback into a task.
 */
namespace Torvik.Quenbar.Restaurant.Level;

public enum TweenPathType { Spline = 0, Bezier = 1 }

/// <summary>Moves values and things of the running level. All of it stands still while the level is paused.</summary>
public static class RestaurantTweenUtil
{
    /// <summary>
    /// Without onUpdate the tween still runs its full time, so it can serve just to time
    /// onComplete.
    /// </summary>
    public static Tween TweenTo(
        float startValue, float endValue, float duration, Ease ease, Action<float>? onUpdate, Action? onComplete = null,
        Action? onKill = null) =>
        Finish(Tween.Value(startValue, endValue, duration, value => onUpdate?.Invoke(value)).SetEase(ease), onComplete, onKill);

    public static Tween TweenTo(
        Vector2 startValue, Vector2 endValue, float duration, Ease ease, Action<Vector2>? onUpdate, Action? onComplete = null,
        Action? onKill = null) =>
        Finish(Tween.Value(startValue, endValue, duration, value => onUpdate?.Invoke(value)).SetEase(ease), onComplete, onKill);

    public static Tween TweenTo(
        Vector3 startValue, Vector3 endValue, float duration, Ease ease, Action<Vector3>? onUpdate, Action? onComplete = null,
        Action? onKill = null) =>
        Finish(Tween.Value(startValue, endValue, duration, value => onUpdate?.Invoke(value)).SetEase(ease), onComplete, onKill);

    /// <summary>Over when the tween has completed or was killed; so are the others.</summary>
    public static Task AsyncTweenTo(
        float startValue, float endValue, float duration, Ease ease, Action<float>? onUpdate, Action? onComplete = null,
        Action? onKill = null) =>
        Ended(TweenTo(startValue, endValue, duration, ease, onUpdate, onComplete, onKill));

    public static Task AsyncTweenTo(
        Vector2 startValue, Vector2 endValue, float duration, Ease ease, Action<Vector2>? onUpdate, Action? onComplete = null,
        Action? onKill = null) =>
        Ended(TweenTo(startValue, endValue, duration, ease, onUpdate, onComplete, onKill));

    public static Task AsyncTweenTo(
        Vector3 startValue, Vector3 endValue, float duration, Ease ease, Action<Vector3>? onUpdate, Action? onComplete = null,
        Action? onKill = null) =>
        Ended(TweenTo(startValue, endValue, duration, ease, onUpdate, onComplete, onKill));

    /// <summary>Null when the points make no way.</summary>
    public static Tween? TweenPath(
        IReadOnlyList<Vector3> points, float duration, Ease ease, Action<Vector2>? onUpdate, Action? onComplete, Action? onKill,
        TweenPathType tweenPathType) =>
        (tweenPathType switch
        {
            TweenPathType.Bezier => BezierUtils.TweenPath(points, duration, ease, onUpdate, onComplete, onKill),
            TweenPathType.Spline => SplineUtils.TweenPath(points, duration, ease, onUpdate, onComplete, onKill),
            _ => null,
        })?.WithLevel(target: null);

    /// <summary>
    /// Without a path there is nothing to wait for, so the caller goes straight on, and this method
    /// calls neither onComplete nor onKill.
    /// </summary>
    public static Task AsyncTweenPath(
        IReadOnlyList<Vector3> points, float duration, Ease ease, Action<Vector2>? onUpdate, Action? onComplete, Action? onKill,
        TweenPathType tweenPathType) =>
        TweenPath(points, duration, ease, onUpdate, onComplete, onKill, tweenPathType) is { } tween ? Ended(tween) : Task.CompletedTask;

    /// <summary>Seconds of the running level; none or less are over at once.</summary>
    public static Task Delay(float delay, IOwner owner) =>
        delay <= 0 ? Task.CompletedTask : GameTweenManager.Instance.DelayAsync(delay, owner);

    /// <summary>
    /// A change to how value tweens hang on the level belongs here, and also in TweenPath, which
    /// does not come through this method.
    /// </summary>
    static Tween Finish(Tween tween, Action? onComplete, Action? onKill) =>
        tween.OnComplete(onComplete).OnKill(onKill).WithLevel(target: null);

    static Task Ended(Tween tween)
    {
        // Continuations run asynchronously, so the code after an await does not run inside the
        // tween's kill callback.
        var ended = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        // Set after the caller's own onKill from Finish, so OnKill has to keep both. SetResult
        // throws when called twice, which makes this rely on one kill for each tween. The task
        // ends the same way after completion and after an early kill, so a waiting caller cannot
        // tell them apart.
        tween.OnKill(ended.SetResult);
        return ended.Task;
    }
}
