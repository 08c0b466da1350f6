/*
 * Covers the screen with a loading sign that may start late and carry a text. Initialize keeps the
 * delay that OnShown later hands to the sign's transition, so it has to run first.
 */
namespace Torvik.Quenbar.Team.UI;

public sealed class TeamLoadingWindowData
{
    public string Tips = "";

    /// <summary>Seconds until the sign shows.</summary>
    public float Delay;
}

/// <summary>Takes every touch while a team operation runs. Only the team manager closes it.</summary>
public sealed class TeamLoadingWindow : UIWindowView, IClosableWindow
{
    [Child("CompLoading/TextTips")] readonly Text _textTips = null!;
    [Child("ShowLoading")] readonly Transition _showLoading = null!;

    float _delay;

    public override Task Initialize<T>(T data)
    {
        // Without usable data the defaults hold: no text and no delay.
        var given = DataAs<TeamLoadingWindowData>(data) ?? new();
        SetTips(given.Tips);
        _delay = given.Delay;
        AlwaysOnTop = true;
        return Task.CompletedTask;
    }

    public override void OnShown()
    {
        base.OnShown();
        ShowLoading();
    }

    /// <summary>
    /// A negative delay counts as zero, so the sign starts at once.
    /// </summary>
    public void ShowLoading() => _showLoading.Play(delay: Math.Max(0, _delay));

    public void SetTips(string tips)
    {
        _textTips.Value = tips;
        _textTips.Visible = tips.Length > 0;
    }

    /// <summary>
    /// Does nothing, so a close request through IClosableWindow leaves the cover up.
    /// </summary>
    public void CloseWindow()
    {
    }
}
