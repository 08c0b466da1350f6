namespace Torvik.Quenbar.UI;

/// <summary>
/// The base of every window. Its parts are bound and its entry is known before <see cref="Initialize{T}"/> runs; what it
/// listens to, starts and waits for ends with it.
/// </summary>
public abstract class UIWindowView : StageWindow, IUIView
{
    const float HideTime = 0.2f;
    const float SmallestScale = 0.01f;

    bool _disposeAfterHide;

    /// <summary>Another window hides this one and will bring it back.</summary>
    bool _isLinked;

    bool _wasShown;

    Movement? _movement;

    public UISystem UISystem { get; set; } = null!;

    public UIViewEntry ViewEntry { get; set; } = null!;

    public UIComponent Container { get; set; } = null!;

    public bool AutoCheckWindowQueue { get; set; } = true;

    public List<IUIView> HidedViews { get; } = [];

    public UIComponent View => this;

    public UIComponent? Content { get => ContentPane; set => ContentPane = value; }

    public bool IsModal => Modal;

    /// <summary>It is closing or closed.</summary>
    public bool IsClose => _disposeAfterHide || IsDisposed;

    protected UIViewManager UIViewManager => UISystem.UIManager;

    public bool AlwaysOnTop
    {
        get => UIViewManager.WindowAlwaysOnTop == this;
        set => UIViewManager.KeepOnTop(this, value);
    }

    public abstract Task Initialize<T>(T data);

    /// <summary>What the window was opened with, or null for nothing. Another type is the opener's mistake.</summary>
    protected TData? DataAs<TData>(object? data) where TData : class => data is null or TData
        ? (TData?)data
        : throw new ArgumentException($"{GetType().Name} is opened with {typeof(TData).Name}, not with {data.GetType().Name}");

    public virtual void BindExtensions() { }

    public virtual Task PreLoad() => Task.CompletedTask;

    public override void OnShown()
    {
        Log.Info($"[UIWindowView] {ViewEntry.ViewClass} Show ");
        if (_wasShown) return;
        _wasShown = true;
        OnFirstShown();
    }

    /// <summary>Not called again when the window comes back from under another.</summary>
    protected virtual void OnFirstShown() { }

    public override void OnHide()
    {
        Log.Info($"[UIWindowView] {ViewEntry.ViewClass} OnHide ");
        if (!_disposeAfterHide || IsDisposed) return;
        UISystemEventDefine.ViewDidClose.SendEventMessage(this);
        Dispose();
    }

    public void Show()
    {
        UIViewManager.OnViewWillShow(this);
        _isLinked = false;
        if (ViewEntry.Center) SetCenter(true);
        Enter(Container);
        UIViewManager.OnViewDidShow(this);
    }

    /// <summary>Shows it until a touch beside it. No other window hides for it.</summary>
    public void PopUp()
    {
        if (ViewEntry.Center) SetCenter(true);
        Enter(Container);
        UIViewManager.Container.ShowPopup(this, Hide);
    }

    public void Close()
    {
        if (IsClose) return;
        _disposeAfterHide = true;
        UIViewManager.OnViewWillHide(this);
        UIViewManager.OnViewWillClose(this);
        Go();
    }

    /// <summary>Closes without an animation, one frame from now.</summary>
    public void CloseImmediately()
    {
        if (IsClose) return;
        FinishAnimation();
        StopAllTransitions(true, true);
        _disposeAfterHide = true;
        UIViewManager.OnViewWillHide(this);
        UIViewManager.OnViewWillClose(this);
        Start(HideImmediatelyAfterOneFrame);
    }

    /// <summary>What it hid stays hidden until the next window of its kind closes.</summary>
    public void CloseSilently()
    {
        if (IsClose) return;
        _disposeAfterHide = true;
        UIViewManager.CacheHidedViews(HidedViews);
        UIViewManager.OnViewWillClose(this);
        Go();
    }

    public Task WaitUntilClosed() => Clock.Real.Until(() => !IsShowing || IsClose);

    public async Task HideImmediatelyAfterOneFrame()
    {
        await Clock.Real.NextFrame();
        if (IsDisposed) return;
        if (IsShowing) HideImmediately();
        else OnHide();
    }

    /// <summary>One that another window hides is not on the stage: it ends at once.</summary>
    void Go()
    {
        if (IsShowing) Leave();
        else OnHide();
    }

    /// <summary>Puts it in the middle of the stage, on whole units.</summary>
    /// <param name="restraint">It also stays there while the player resizes the game's window.</param>
    public void SetCenter(bool restraint)
    {
        var target = Parent ?? Container;
        if (ViewEntry.FullScreen) Size = target.Size;
        var free = (target.Size - Size) * 0.5f;
        Position = new(MathF.Truncate(free.X), MathF.Truncate(free.Y));
        if (!restraint) return;
        Pin = ViewEntry.FullScreen ? Pin.Fill : Pin.Centre | Pin.Middle;
        CheckScreenAdaptation();
    }

    /// <summary>Where a window fits itself to what the screen leaves free.</summary>
    protected virtual void CheckScreenAdaptation() { }

    public bool HideOnOtherViewShow(IUIView otherView)
    {
        if (!IsShowing || _isLinked || otherView == this || !ViewEntry.CanHide) return false;
        if (otherView.ViewEntry.Mode == UIMode.Modal && !IsModal) return false;
        if (ViewEntry.HideAction == UIHideAction.Customize) CustomizeHide();
        else Leave();
        return _isLinked = true;
    }

    public bool ShowOnOtherViewHide(IUIView otherView)
    {
        if (!ViewEntry.CanHide || IsClose) return false;
        if (ViewEntry.HideAction == UIHideAction.Customize) CustomizeShow();
        else ShowAgain();
        UIViewManager.OnViewDidShow(this);
        _isLinked = false;
        return true;
    }

    protected virtual void CustomizeHide() => Leave();

    protected virtual void CustomizeShow() => ShowAgain();

    /// <summary>The game's window may have another size by now.</summary>
    void ShowAgain()
    {
        if (ViewEntry.Center) SetCenter(false);
        Enter(Container);
    }

    protected override void OnDispose()
    {
        FinishAnimation();
        base.OnDispose();
    }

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
        Content?.Alpha = 1;   // it may have faded as another window hid it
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
        if (Content is { } content) Grow(content, WindowPop.Length, WindowPop.ScaleAt, 1, OnShown);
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
        Start(async () =>
        {
            await transition.PlayAsync();   // also over when somebody stops it
            movement.End();
        });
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
