namespace Torvik.Quenbar.UI;

/// <summary>A short message in the middle of the screen that goes by itself.</summary>
public sealed class CommonTipsComponent : UIComponent
{
    [Child] readonly UIComponent _compBase = null!;
    [Child("CompBase/LoaderBg")] readonly UIObject _loaderBg = null!;
    [Child("CompBase/TextTips")] readonly RichText _textTips = null!;
    [Child("Show")] readonly Transition _showAnim = null!;
    [Child("Hide")] readonly Transition _hideAnim = null!;

    const float Edge = 60, LeastWidth = 360, Gap = 20;

    protected override void OnConstruct() => _compBase.Visible = false;

    /// <summary>Any press takes it away.</summary>
    /// <param name="hideDelay">Seconds that it stays.</param>
    public void Show(string textContent, float hideDelay)
    {
        var stage = Game.Current.Stage;
        var place = PlaceBelowOthers(stage);
        stage.ShowPopup(this);
        Position = place;
        Tell(textContent, hideDelay, popsUp: true);
    }

    /// <summary>For what the player must not miss: it stays for its time whatever is pressed.</summary>
    public void Stay(string textContent, float hideDelay, float top, bool popsUp)
    {
        var stage = Game.Current.Stage;
        stage.Add(this);
        Position = new((stage.Width - Width) / 2, top);
        Tell(textContent, hideDelay, popsUp);
    }

    void Tell(string textContent, float hideDelay, bool popsUp) => Start(async () =>
    {
        _textTips.Value = textContent;
        FitPlate();
        _compBase.Visible = true;
        if (popsUp) _showAnim.Play();
        await Clock.Game.Delay(hideDelay, this);
        await _hideAnim.PlayAsync();
        Game.Current.Stage.HidePopup(this);
        Dispose();
    });

    /// <summary>In the middle, or under the message that came just before.</summary>
    Vector2 PlaceBelowOthers(UIRoot stage)
    {
        var middle = (stage.Size - Size) / 2;
        for (var i = stage.Count - 1; i >= 0; i--)
            if (stage[i] is CommonTipsComponent before && before.Y + before.Height < stage.Height * 0.75f)
                return middle with { Y = before.Y + before._loaderBg.Height + Gap };
        return middle;
    }

    /// <summary>The plate is as large as its text.</summary>
    void FitPlate()
    {
        var width = Math.Clamp(_textTips.TextWidth + 2 * Edge, LeastWidth, _compBase.Width);
        var height = Math.Max(_loaderBg.Height, _textTips.TextHeight + Edge);
        _loaderBg.Position += (_loaderBg.Size - new Vector2(width, height)) / 2;
        _loaderBg.Size = new(width, height);
    }
}
