using System.Globalization;

namespace Torvik.Quenbar.UI;

/// <summary>Movements that many windows share. All of them end with the object that they move. Times are seconds.</summary>
public static partial class UiToolkitUtils
{
    const float SpringTime = 0.15f;

    /// <summary>Swells to a scale, falls back, and swings once more a little.</summary>
    public static void DOShakeScale(UIObject target, float scale, float time, float delayTime = 0, Action? cb = null)
    {
        Game.Current.Tweens.Kill(target);
        var from = target.Scale.X;
        var swing = 1 + 0.3f * (scale - from);
        Tween To(float start, float end, float part, Ease ease) => Tween.Value(start, end, part * time, size => target.Scale = new(size)).SetEase(ease);
        _ = new Sequence().AppendInterval(delayTime)
            .Append(To(from, scale, 0.5f, Ease.QuartOut)).Append(To(scale, 1, 0.3f, Ease.QuadIn))
            .Append(To(1, swing, 0.13f, Ease.QuadOut)).Append(To(swing, 1, 0.07f, Ease.QuadIn))
            .SetTarget(target).OnComplete(cb);
    }

    /// <summary>Swells and returns.</summary>
    public static void DoSpringing(UIObject target, float targetScale = 1.1f, float delay = 0.1f) =>
        Tween.Value(target.Scale.X, targetScale, SpringTime, size => target.Scale = new(size)).SetLoops(2, LoopType.BackAndForth).SetDelay(delay).SetTarget(target);

    /// <summary>Shrinks the object while a finger holds it.</summary>
    /// <param name="state">False ends that.</param>
    public static void AddClickEffect(UIObject target, bool state = true, float scale = 0.8f)
    {
        var rest = target.Scale.X;
        ResetClickEffect(target);
        if (!state) return;
        target.TouchBegin.Add(touch =>
        {
            touch.Capture(target);
            target.Scale = new(scale * rest);
        });
        target.TouchEnd.Add(_ => target.Scale = new(rest));
    }

    public static void ResetClickEffect(UIObject target)
    {
        target.TouchBegin.RemoveAll();
        target.TouchEnd.RemoveAll();
    }

    /// <summary>Lets a text count, fast at first.</summary>
    public static Tween TweenValue(Text text, int startValue, int endValue, float time, Action? callback = null, string suffix = "") =>
        Tween.Value(startValue, endValue, time, value => text.Value = value.ToString(CultureInfo.InvariantCulture) + suffix).SetEase(Ease.QuartOut).SetTarget(text).OnComplete(callback);

    public static Tween TweenValue(ProgressBar bar, float startValue, float endValue, float time, Action<float>? updateCallback = null, Action? callback = null) =>
        Tween.Value(startValue, endValue, time, value =>
        {
            bar.Value = value;
            updateCallback?.Invoke(value);
        }).SetEase(Ease.Linear).SetTarget(bar).OnComplete(callback);

    /// <summary>Beyond 1 the picture fills again from its beginning.</summary>
    public static Tween TweenFill(Image image, float startValue, float endValue, float time, Action? callback = null) =>
        Tween.Value(startValue, endValue, time, value => image.Amount = value > 1 ? value % 1 : value).SetEase(Ease.Linear).SetTarget(image).OnComplete(callback);

    /// <summary>Scrolls to a place in parts of the whole way; an ease that overshoots stops at the end.</summary>
    public static Tween TweenScrollPerc(ScrollPane pane, Vector2 endValue, float duration, Action? callBack = null, Ease ease = Ease.Linear) =>
        TweenScrollPos(pane, endValue * pane.Range, duration, callBack, ease);

    public static Tween TweenScrollPos(ScrollPane pane, Vector2 endValue, float duration, Action? callBack = null, Ease ease = Ease.Linear)
    {
        var start = pane.Position;
        var (least, most) = (Vector2.Min(start, endValue), Vector2.Max(start, endValue));
        return Tween.Value(0f, 1f, duration, way => pane.Position = Vector2.Clamp(Vector2.Lerp(start, endValue, way), least, most)).SetEase(ease).OnComplete(callBack);
    }
}
