namespace Torvik.Quenbar.Team.UI;

/// <summary>Covers a page or a list that waits for the server.</summary>
public sealed class TeamCompLoading : UIComponent
{
    [Child("CompLoading/TextTips")] readonly Text _textTips = null!;
    [Child("Show")] readonly Transition _show = null!;
    [Child("Hide")] readonly Transition _hide = null!;

    public bool IsShowing { get; private set; }

    /// <summary>While it is showing, its text stays as it is.</summary>
    public void Show(string tips = "")
    {
        if (IsShowing) return;
        IsShowing = true;
        Visible = true;
        _hide.Stop();
        _show.Play();
        _textTips.Value = tips;
        _textTips.Visible = tips.Length > 0;
    }

    public void Hide(bool isAnim)
    {
        IsShowing = false;
        if (!Visible) return;
        _show.Stop(complete: false);
        if (isAnim) _hide.Play(() => Visible = false);
        else Visible = false;
    }
}
