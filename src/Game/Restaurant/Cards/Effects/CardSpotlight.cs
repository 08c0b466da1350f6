using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Cards;

/// <param name="Centre">Of the light, in units of the effect's content.</param>
/// <param name="CaptionY">The caption's middle.</param>
/// <param name="IsGolden">Else the light has the colour of the side that played the card.</param>
public readonly record struct CardSpot(Vector2 Centre, float Scale = 1, float CaptionY = 800, bool IsGolden = false)
{
    /// <summary>For a figure of half the size on the opponent's side of the display.</summary>
    public static CardSpot Small(Vector2 centre) => new(centre, Scale: 0.55f, CaptionY: 700);
}

/// <summary>
/// Tells whose card it is and what it does: light behind the figure while the curtain is down, and a caption that stays until it
/// has been read. Both are blue for the player and red for the opponent.
/// </summary>
public sealed class CardSpotlight(UIComponent root, CardEntry card, PlayerType releaser)
{
    const float FadeTime = 0.2f;

    /// <summary>From the caption's start, on the clock that stands still in a pause.</summary>
    const float ReadingTime = 1.8f;

    readonly Graph _light = root.Child<Graph>("GraphLight")!;
    readonly UIComponent _caption = root.Child<UIComponent>("CompCaption")!;
    double _readAt;

    public static string CaptionKey(CardEffectType type, PlayerType releaser) => $"CARD_PLAYED_{type}_{releaser}";

    public Task Load() => _light.Load("Assets/Game/Restaurants/CardEffect/Prefabs/Spotlight.prefab");

    public void Show(CardSpot spot)
    {
        var colour = spot.IsGolden ? "gold" : releaser == PlayerType.Player ? "blue" : "red";
        _light.Shown!.Target!.Get<Figure>()!.Play(colour);
        _light.Position = spot.Centre;
        _light.Scale = new(spot.Scale);
        _caption.Y = spot.CaptionY - _caption.Height / 2;
        _caption.Child<Text>("TextCaption")!.Value = Game.Current.Localise(CaptionKey(card.CardEffectType, releaser));
        _caption.Controller("Side")!.Page = releaser.ToString();
        root.Transition("Show")!.Play();
        _readAt = root.Clock.Now + ReadingTime;
    }

    /// <summary>The curtain leaves.</summary>
    /// <param name="isLast">Another curtain would darken the caption, so then it leaves too.</param>
    public void Hide(bool isLast)
    {
        root.Transition("Show")!.Stop(complete: false);
        _ = _light.FadeTo(0, FadeTime);
        HideCaption(isLast ? (float)Math.Max(0, _readAt - root.Clock.Now) : 0);
    }

    public void HideCaption(float delay = 0)
    {
        Game.Current.Tweens.Kill(_caption);   // it may be about to leave later
        _ = _caption.FadeTo(0, FadeTime).SetDelay(delay);
    }
}
