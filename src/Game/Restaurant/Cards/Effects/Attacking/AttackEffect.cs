using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Cards;

/// <summary>
/// A figure that goes for the other side. The victim sees it in full size over the kitchen; whoever played it sees it leave
/// the own card and fly over to the opponent's half of the display.
/// </summary>
public abstract class AttackEffect : CardEffect
{
    const float FlightTime = 0.3f;
    const float AboveScreen = -200;

    /// <summary>Where the figure does its work.</summary>
    protected abstract float Height { get; }

    protected bool IsOwn => ReleaserType == PlayerType.Player;

    protected Vector2 Stand => new(Content.Width * (IsOwn ? 0.75f : 0.5f), Height);

    protected override CardSpot Spot => IsOwn ? CardSpot.Small(Stand) : new(Stand);

    protected override void InitRootSizeAndPosition() => GraphEffect.Position = Stand;

    /// <summary>A display without cards shows the figure at its place at once.</summary>
    /// <param name="lift">How high the way bends.</param>
    protected void FlyToOpponent(float lift)
    {
        GraphEffect.Visible = true;
        if (Display.Card(PlayerType.Player) is not { } card) return;
        GraphEffect.Position = Display.Centre(card);
        GraphEffect.Scale = new(0.6f);
        _ = GraphEffect.ScaleTo(1, FlightTime, Ease.QuadOut);
        _ = CardParts.Arc(GraphEffect.Position, Stand, new(0, -lift), FlightTime, now => GraphEffect.Position = now).WithLevel(GraphEffect);
    }

    /// <summary>From above the screen.</summary>
    protected void DropIn()
    {
        GraphEffect.Visible = true;
        GraphEffect.Y = AboveScreen;
        _ = GraphEffect.MoveTo(Stand, 0.2f, Ease.QuadOut);
    }
}
