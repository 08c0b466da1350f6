namespace Torvik.Quenbar.UI;

/// <summary>How windows come and go. While one does, touches wait.</summary>
public abstract partial class UIWindowView
{
    const float HideTime = 0.2f;
    const float SmallestScale = 0.01f;

    /// <summary>Scales of the pop, and the seconds until each.</summary>
    static readonly (float Scale, float Time)[] Pop = [(1.1f, 0.2f), (0.93f, 0.1f), (1.03f, 0.07f), (1, 0.03f)];

    Movement? _movement;

    /// <summary>A running show or hide animation. It ends once: when it is over, when another begins, or with the window.</summary>
    sealed class Movement(UIWindowView window, Action? ended)
    {
        readonly TouchBlock _block = UITouchController.Block(window);

        public Tween? Tween { get; set; }

        /// <summary>Puts back what the animation changed.</summary>
        public Action? Restore { get; init; }

        /// <param name="call">Also goes on with what follows it.</param>
        public void End(bool call)
        {
            if (window._movement != this) return;
            window._movement = null;
            _block.Dispose();
            Tween?.Kill();
            Restore?.Invoke();
            if (call && !window.IsDisposed) ended?.Invoke();
        }

        public void End() => End(true);
    }

    public override void DoShowAnimation()
    {
        StopAnimation();
        StopAllTransitions(true, true);
        if (!ViewEntry.Animation) OnShown();
        else if (Content?.Transition("Show") is { } show) Play(show, OnShown);
        else NormalShowAnimation();
        PlayChildrenShowAnimation(this);
    }

    public override void DoHideAnimation()
    {
        FinishAnimation();
        StopAllTransitions(true, true);
        if (!ViewEntry.Animation) HideImmediately();
        else if (Content?.Transition("Hide") is { } hide) Play(hide, HideImmediately);
        else DoNormalHideAnimation();
        PlayChildrenHideAnimation(this);
    }

    /// <summary>Pops open from the middle.</summary>
    protected virtual void NormalShowAnimation()
    {
        if (Content is { } content) Grow(content, Pop.Sum(step => step.Time), PopScale, 1, OnShown);
        else OnShown();
    }

    /// <summary>Shrinks to nothing.</summary>
    protected virtual void DoNormalHideAnimation() => Shrink(HideImmediately);

    /// <param name="ended">Has to take the window off the stage.</param>
    protected void Shrink(Action ended)
    {
        if (Content is { } content)
            Grow(content, HideTime, time => 1 + (SmallestScale - 1) * Ease.QuadOut.At(time / HideTime), SmallestScale, ended);
        else ended();
    }

    /// <summary>Touches wait while the transition plays.</summary>
    protected void Play(Transition transition, Action ended)
    {
        var movement = _movement = new(this, ended);
        transition.Play(movement.End);
    }

    void Grow(UIComponent content, float length, Func<float, float> scaleAt, float last, Action ended)
    {
        var pivot = content.Pivot;
        content.Pivot = new(0.5f, 0.5f);
        var movement = _movement = new(this, ended) { Restore = () => (content.Pivot, content.Scale) = (pivot, new(last)) };
        movement.Tween = new Tween(length, way => content.Scale = new(scaleAt(way * length))).SetEase(Ease.Linear)
            .SetTarget(content)
            .SurviveSceneSwitch()
            .OnKill(movement.End);
        content.Scale = new(scaleAt(0));
    }

    static float PopScale(float time)
    {
        var from = 0f;
        foreach (var (to, length) in Pop)
        {
            if (time < length) return from + (to - from) * Ease.QuadOut.At(time / length);
            (from, time) = (to, time - length);
        }
        return from;
    }

    /// <summary>Closes at once, but leaves its picture behind to fade over whatever has come up below it.</summary>
    protected void CloseFading()
    {
        if (IsClose || Content is not { } picture) return;
        ContentPane = null;
        picture.Touchable = false;
        Container.Add(picture);
        Tween.Value(1f, 0, HideTime, alpha => picture.Alpha = alpha).SetClock(Clock.Real).SetTarget(picture).OnKill(picture.Dispose);
        CloseImmediately();
    }

    /// <summary>Jumps to the end of a running animation and goes on from there.</summary>
    void FinishAnimation() => _movement?.End(call: true);

    /// <summary>Drops a running animation: the window turns round.</summary>
    void StopAnimation() => _movement?.End(call: false);

    public void StopAllTransitions(bool setToComplete, bool processCallback)
    {
        foreach (var transition in Content?.Transitions.ToArray() ?? [])
            if (!transition.PlaysAlways) transition.Stop(setToComplete, processCallback);
    }

    public static void PlayChildrenShowAnimation(UIComponent rootNode) => EachComponent(rootNode, static part => part.DoShowAnimation());

    public static void PlayChildrenHideAnimation(UIComponent rootNode) => EachComponent(rootNode, static part => part.DoHideAnimation());

    static void EachComponent(UIComponent parent, Action<AbstractUIComponent> call)
    {
        foreach (var child in parent.Children.OfType<UIComponent>().ToArray())
        {
            if (child is AbstractUIComponent part) call(part);
            EachComponent(child, call);
        }
    }
}
