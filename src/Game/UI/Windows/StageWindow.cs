namespace Torvik.Quenbar.UI;

/// <summary>A component that comes onto the stage and leaves it as a whole; what lies under a modal one is dimmed.</summary>
public abstract class StageWindow : UIComponent
{
    const float DimTime = 0.2f;

    UIComponent? _contentPane;

    public UIComponent? ContentPane
    {
        get => _contentPane;
        set
        {
            _contentPane?.RemoveFromParent();
            _contentPane = value;
            if (value == null) return;
            Size = value.Size;
            value.Position = default;
            value.Pin = Pin.Fill;
            Add(value);
        }
    }

    public bool Modal { get; set; }

    public bool IsShowing => Parent != null;

    /// <summary>Its way off the stage has begun.</summary>
    protected bool IsLeaving { get; private set; }

    public virtual void OnShown() { }

    public virtual void OnHide() { }

    public virtual void DoShowAnimation() => OnShown();

    public virtual void DoHideAnimation() => HideImmediately();

    public void BringToFront()
    {
        if (Parent is not { } parent) return;
        parent.BringToFront(this);
        Dim();
    }

    /// <summary>Puts it in front of everything. It moves in when it was away or on its way out.</summary>
    protected void Enter(UIComponent stage)
    {
        var comes = Parent == null || IsLeaving;
        IsLeaving = false;
        stage.Add(this);
        Dim();
        if (comes) DoShowAnimation();
    }

    /// <summary>Takes it off the stage without closing it.</summary>
    public void Hide() => Leave();

    protected void Leave()
    {
        if (!IsShowing || IsLeaving) return;
        IsLeaving = true;
        Dim();
        DoHideAnimation();
    }

    public void HideImmediately()
    {
        IsLeaving = false;
        if (!IsShowing) return;
        RemoveFromParent();
        Dim();
        OnHide();
    }

    protected override void OnDispose()
    {
        base.OnDispose();
        Dim();
    }

    /// <summary>The dark layer follows the topmost modal window, and fades together with the last one.</summary>
    internal static void Dim()
    {
        var stage = Game.Current.Stage;
        var (layer, top, leaving) = (stage.ModalLayer, default(StageWindow), default(StageWindow));
        for (var i = stage.Count - 1; i >= 0 && top == null; i--)
        {
            if (stage[i] is not StageWindow { Modal: true, Visible: true } window) continue;
            if (window.IsLeaving) leaving ??= window;
            else top = window;
        }
        if (top == null && leaving == null) { stage.Veil(null); return; }
        if (layer.Parent == null) layer.Alpha = 0;
        stage.Veil(top ?? leaving);
        var alpha = top == null ? 0f : 1f;
        Game.Current.Tweens.Kill(layer);   // also one that has just begun the other way
        if (layer.Alpha == alpha) return;
        Tween.Value(layer.Alpha, alpha, DimTime, value => layer.Alpha = value).SetTarget(layer);
    }
}
