namespace Torvik.Quenbar.Team.UI;

/// <summary>A hint below a field that hides itself.</summary>
public sealed class CompCommonTips : UIComponent
{
    /// <summary>Seconds from the last <see cref="Show"/>.</summary>
    public float MaxShowTime = 3;

    [Child] readonly Text _textDes = null!;
    [Child("Show")] readonly Transition _show = null!;
    [Child("Hide")] readonly Transition _hide = null!;

    bool _isShowing;
    int _shows;

    /// <param name="des">Without one it says that the text is too long.</param>
    public void Show(string? des = null)
    {
        _textDes.Value = string.IsNullOrEmpty(des) ? StringUtils.GetLocalizedString("GUILD_CHARACTER_LIMIT")! : des;
        Start(() => HideLater(++_shows));
        if (_isShowing) return;
        _isShowing = true;
        Visible = true;
        _hide.Stop();
        _show.Play();
    }

    public void Hide()
    {
        if (!_isShowing) return;
        _isShowing = false;
        _show.Stop();
        _hide.Play(() => Visible = false);
    }

    async Task HideLater(int show)
    {
        await Clock.Game.Delay(MaxShowTime, this);
        if (show == _shows) Hide();
    }
}
