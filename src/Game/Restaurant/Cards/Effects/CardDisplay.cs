using Torvik.Quenbar.Restaurant.Entities;
using Torvik.Quenbar.Restaurant.Hud;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Cards;

/// <summary>
/// What an effect finds in the display above the level; places are in units of the effect's content. What a display does
/// not show, such as the opponent of a level played alone, is null, and the effect does without it.
/// </summary>
public sealed class CardDisplay(ILevelDisplay? display, UIComponent content)
{
    /// <summary>From the spot that a chef stands on.</summary>
    static readonly Vector2 Face = new(0, -330);

    /// <summary>From the display's upper corners: where a score is taken to be that the display does not name.</summary>
    static readonly Vector2 ScoreCorner = new(300, 120);

    readonly CompGameTargetHud? _hud = display as CompGameTargetHud;
    readonly CompDoublePlayerGameTargetHudBase? _hudForTwo = display as CompDoublePlayerGameTargetHudBase;
    readonly IDuelDisplay? _duel = display as IDuelDisplay;
    readonly CompSeats? _opponentSeats = (display as CompGameTargetHudWithDoublePlayer)?.CompOpponentSeats;

    /// <summary>The panel of all scores.</summary>
    public UIObject? Scores => _duel as UIObject ?? _hud?.CompScores;

    /// <summary>Both chefs of a display for two.</summary>
    public UIObject? Chefs => _duel as UIObject ?? _hudForTwo?.CompOpponentRole.Parent;

    public UIObject? OpponentSeats => _opponentSeats;

    public UIObject? OpponentMoodBar(int seatIndex) => _opponentSeats?.QueryCompSeat(seatIndex)?.MoodProgressBar;

    public UIObject? Card(PlayerType side) => _duel?.Card(side)
        ?? (side == PlayerType.Player ? _hudForTwo?.CompSelfCard : _hudForTwo?.CompOpponentCard);

    public Text? Score(PlayerType side) => _duel?.Score(side)
        ?? (side == PlayerType.Player ? _hud?.CompScores.TextSelfScore : _hudForTwo?.CompDoublePlayerScores.TextOpponentScore);

    /// <summary>Just below a score, so that what leaves or joins it does not hide it.</summary>
    public Vector2 ScorePlace(PlayerType side) =>
        Score(side) is { } score ? score.ToOther(score.Size * new Vector2(0.5f, 1.3f), content)
        : side == PlayerType.Player ? ScoreCorner
        : ScoreCorner with { X = content.Width - ScoreCorner.X };

    /// <summary>The middle of a chef's portrait.</summary>
    public Vector2? Chef(PlayerType side) =>
        (_duel?.Chef(side) ?? (side == PlayerType.Player ? _hud?.CompSelfRole : _hudForTwo?.CompOpponentRole))?.ToOther(Face, content);

    /// <returns>False when there is no such chef.</returns>
    public bool PutOnChef(Graph thing, PlayerType side)
    {
        if (Chef(side) is not { } face) return false;
        thing.Position = face;
        return true;
    }

    /// <summary>A place over the work tables. The kitchen keeps to the middle of the screen, however tall that is.</summary>
    /// <param name="fromBelow">On a screen of the usual height.</param>
    public Vector2 Tables(float fromBelow) => new(content.Width / 2, (content.Height + View.DesignHeight) / 2 - fromBelow);

    public Vector2 Centre(UIObject thing) => content.FromRoot(thing.CentreInRoot);

    /// <summary>A heart of a guest's patience, counted from 1 below.</summary>
    public Vector2 Heart(CustomerEntity guest, int heart) =>
        UiToolkitUtils.GetLocalPosition(guest.Menu.LoadBar.Object.ToWorld(new(0, HeartBar.HeartAt(heart, guest.HeartSumNum), 0)), content);
}
