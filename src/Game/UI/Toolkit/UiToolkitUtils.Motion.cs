namespace Torvik.Quenbar.UI;

/// <summary>Movements that many windows share. All of them end with the object that they move. Times are seconds.</summary>
public static partial class UiToolkitUtils
{
    const float SpringTime = 0.15f;

    /// <summary>Swells to a scale, falls back, and swings once more a little. It takes over from an earlier swell or spring.</summary>
    public static void ShakeScale(UIObject target, float scale, float time, float delayTime = 0, Action? cb = null) =>
        target.Swell(scale, time).SetDelay(delayTime).OnComplete(cb);

    /// <summary>Swells and returns.</summary>
    public static void DoSpringing(UIObject target, float targetScale = 1.1f, float delay = 0.1f) =>
        Tween.Value(target.Scale.X, targetScale, SpringTime, size => target.Scale = new(size))
            .SetLoops(2, LoopType.BackAndForth)
            .SetDelay(delay)
            .SetId((target, nameof(UIMotion.Swell)))
            .SetTarget(target);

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
        text.Count(startValue, endValue, time, suffix).OnComplete(callback);

    public static Tween TweenValue(
        ProgressBar bar, float startValue, float endValue, float time, Action<float>? updateCallback = null, Action? callback = null) =>
        Tween.Value(startValue, endValue, time, value =>
        {
            bar.Value = value;
            updateCallback?.Invoke(value);
        }).SetEase(Ease.Linear).SetTarget(bar).OnComplete(callback);

    public static Tween TweenFill(Image image, float startValue, float endValue, float time, Action? callback = null) =>
        Fill(image, value => image.Amount = value, startValue, endValue, time, callback).SetEase(Ease.Linear);

    public static Tween TweenFill(ProgressBar bar, float startValue, float endValue, float time, Action? callback = null) =>
        Fill(bar, value => bar.Value = value, startValue, endValue, time, callback);

    /// <summary>Beyond 1 it fills again from its beginning.</summary>
    static Tween Fill(UIObject target, Action<float> set, float from, float to, float time, Action? callback) =>
        Tween.Value(from, to, time, value => set(value > 1 ? value % 1 : value)).SetTarget(target).OnComplete(callback);

    /// <summary>Scrolls to a part of the whole way, 0 to 1.</summary>
    public static Tween TweenScrollPercX(
        ScrollPane pane, float endValue, float duration, Action? callBack = null, Ease ease = Ease.Linear) =>
        TweenScrollPosX(pane, endValue * pane.Range.X, duration, callBack, ease);

    /// <inheritdoc cref="TweenScrollPercX"/>
    public static Tween TweenScrollPercY(
        ScrollPane pane, float endValue, float duration, Action? callBack = null, Ease ease = Ease.Linear) =>
        TweenScrollPosY(pane, endValue * pane.Range.Y, duration, callBack, ease);

    public static Tween TweenScrollPosX(
        ScrollPane pane, float endValue, float duration, Action? callBack = null, Ease ease = Ease.Linear) =>
        Scroll(pane.Position.X, endValue, duration, x => pane.Position = pane.Position with { X = x }, callBack, ease);

    public static Tween TweenScrollPosY(
        ScrollPane pane, float endValue, float duration, Action? callBack = null, Ease ease = Ease.Linear) =>
        Scroll(pane.Position.Y, endValue, duration, y => pane.Position = pane.Position with { Y = y }, callBack, ease);

    /// <summary>An ease that overshoots stops at the end.</summary>
    static Tween Scroll(float from, float to, float duration, Action<float> set, Action? callBack, Ease ease) =>
        Tween.Value(from, to, duration, place => set(to > from ? Math.Min(place, to) : Math.Max(place, to)))
            .SetEase(ease)
            .OnComplete(callBack);

    /// <param name="targetPosX">A part of the whole way, 0 to 1.</param>
    public static void ScrollViewTo(ScrollPane pane, float targetPosX, float duration, Ease ease) =>
        Tween.Value(pane.Position.X, targetPosX * pane.Range.X, duration, x => pane.Position = pane.Position with { X = x }).SetEase(ease);

    /// <summary>Lets a light pass over an image or a loader, also inside a mask.</summary>
    public static void SetFlowLightMaterial(Image image, string colour = "yellow") => image.FlowLight = new(colour switch
    {
        "yellow" => Color.Parse("#fff6b8"),
        "white" => Color.White,
        _ => throw new ArgumentException($"There is no flow light in {colour}"),
    });
}
