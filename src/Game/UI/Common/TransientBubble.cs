namespace Torvik.Quenbar.UI;

/// <summary>A hint that comes with its transition "Show" and goes with "Hide"; either cuts the other short.</summary>
public abstract class TransientBubble : UIComponent
{
    [Child("Show")] readonly Transition _show = null!;
    [Child("Hide")] readonly Transition _hide = null!;

    protected bool IsShowing { get; private set; }

    public void Hide()
    {
        if (!IsShowing) return;
        IsShowing = false;
        _show.Stop();
        _hide.Play(() => Visible = false);
    }

    protected void Appear()
    {
        _hide.Stop();
        IsShowing = true;
        Visible = true;
        _show.Play();
    }
}
