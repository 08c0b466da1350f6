namespace Torvik.Quenbar.Team.UI;

/// <summary>A panel that comes and goes by its transitions "Show" and "Hide"; touches wait meanwhile.</summary>
public abstract class SlidingPanel : UIComponent
{
    [Child("Show")] readonly Transition _show = null!;
    [Child("Hide")] readonly Transition _hide = null!;

    public void Show()
    {
        if (Visible) return;
        Fill();
        Visible = true;
        Start(() => Play(_show));
    }

    public void Hide()
    {
        if (!Visible || _hide.IsPlaying) return;
        Start(async () =>
        {
            await Play(_hide);
            Visible = false;
        });
    }

    protected abstract void Fill();

    async Task Play(Transition transition)
    {
        using var block = UITouchController.Block(this);
        await transition.PlayAsync();
    }
}
