using Torvik.Quenbar.Restaurant.Entities;

namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>
/// Plays a kitchen as a person would: one tap after the other on what can be seen, the most impatient guest first. It
/// knows nothing of a restaurant but its dishes and its serve graph.
/// </summary>
public sealed class ScriptedPlayer(float secondsPerTap)
{
    const double Held = 0.04;
    const double BetweenDoubleTaps = 0.08;

    readonly Queue<(double At, Vector3 Place, bool Down)> _moves = new();
    ScriptedCook? _cook;
    double _nextTap;

    public int Taps { get; private set; }

    /// <summary>Lets food burn and never clears it away.</summary>
    public bool IsCareless { get; init; }

    /// <summary>Leaves the money on the tables.</summary>
    public bool IsGenerous { get; init; }

    /// <summary>Each frame.</summary>
    public void Tick()
    {
        var now = Clock.Real.Now;
        while (_moves.TryPeek(out var move) && move.At <= now)
        {
            _moves.Dequeue();
            var pixels = Vector2.Transform(Camera.ToStage(move.Place), Game.Current.View.ToPixels);
            if (move.Down) Game.Current.Pointers.PressAt(0, pixels);
            else Game.Current.Pointers.ReleaseAt(0, pixels);
        }
        if (_moves.Count > 0 || now < _nextTap || LevelManager.Instance is not { IsRunning: true } level) return;
        if (Choose(level) is not { } tap) return;
        _nextTap = now + secondsPerTap;
        Tap(tap.Place, now);
        if (tap.IsDouble) Tap(tap.Place, now + Held + BetweenDoubleTaps);
    }

    void Tap(Vector3 place, double at)
    {
        Taps++;
        _moves.Enqueue((at, place, true));
        _moves.Enqueue((at + Held, place, false));
    }

    PlannedTap? Choose(LevelManager level)
    {
        if (!IsGenerous && Game.Current.World.FindComponent<Expense>() is { IsGet: false, PlayerType: PlayerType.Player } pile)
            return new(pile.Object.WorldPosition);
        if (_cook?.Level != level) _cook = new(level);
        return _cook.Choose(throwsAway: !IsCareless && !level.NoTrash);
    }
}
