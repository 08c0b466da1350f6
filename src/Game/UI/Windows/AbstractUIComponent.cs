namespace Torvik.Quenbar.UI;

/// <summary>A part of windows with a life of its own; it moves along when its window comes and goes.</summary>
public abstract class AbstractUIComponent : UIComponent, IUIComponent
{
    public UISystem UISystem { get; set; } = UISystem.Current;

    public UIViewManager UIViewManager => UISystem.UIManager;

    public virtual void BindExtensions() { }

    public virtual Task Initialize<T>(T data) => Task.CompletedTask;

    public virtual Task PreLoad() => Task.CompletedTask;

    public virtual void DoShowAnimation() { }

    public virtual void DoHideAnimation() { }
}
