namespace Torvik.Quenbar.UI;

/// <summary>A page of the main window. It is active while a part of it can be seen.</summary>
public class SwitchView : UIComponent
{
    /// <summary>Once, while the main window is built.</summary>
    public virtual Task InitializeUI() => Task.CompletedTask;

    public virtual void Activate() { }

    public virtual void Deactivate() { }

    /// <summary>The main window is on its way to this page.</summary>
    public virtual void Show() { }

    /// <summary>The page has come to rest.</summary>
    public virtual void ShowEnd() { }

    /// <summary>Closes a panel that lies open on the page; false when there is none.</summary>
    public virtual bool TryGoBack() => false;
}
