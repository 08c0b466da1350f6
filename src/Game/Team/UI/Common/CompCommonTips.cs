namespace Torvik.Quenbar.Team.UI;

/// <summary>A hint below a field that hides itself.</summary>
public sealed class CompCommonTips : TransientBubble
{
    /// <summary>Seconds from the last <see cref="Show"/>.</summary>
    public float MaxShowTime = 3;

    [Child] readonly Text _textDes = null!;

    int _shows;

    /// <param name="des">Without one it says that the text is too long.</param>
    public void Show(string? des = null)
    {
        _textDes.Value = string.IsNullOrEmpty(des) ? StringUtils.GetLocalizedString("GUILD_CHARACTER_LIMIT")! : des;
        Start(() => HideLater(++_shows));
        if (!IsShowing) Appear();
    }

    async Task HideLater(int show)
    {
        await Clock.Game.Delay(MaxShowTime, this);
        if (show == _shows) Hide();
    }
}
