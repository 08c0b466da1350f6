namespace Torvik.Quenbar.UI;

/// <summary>
/// The base of every window. Its parts are bound and its entry is known before <see cref="Initialize{T}"/> runs; what it
/// listens to, starts and waits for ends with it.
/// </summary>
public abstract partial class UIWindowView : StageWindow, IUIView
{
    bool _disposeAfterHide;

    /// <summary>Another window hides this one and will bring it back.</summary>
    bool _isLinked;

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

    public virtual void BindExtensions() { }

    public virtual Task PreLoad() => Task.CompletedTask;

    public override void OnShown() => Log.Info($"[UIWindowView] {ViewEntry.ViewClass} Show ");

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
}
