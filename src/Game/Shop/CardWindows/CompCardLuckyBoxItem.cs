/*
 * Moves a card of the lucky box along a curve while the inherited animation turns it over. Show
 * places the card, resets it, starts the flight and then the turn, and its task ends with the
 * turn. The flight is a tween that moves the card and lets the trail drift against the movement.
 * Changes of speed reach the transition, the particles and the running flight alike.
 */
using Torvik.Quenbar.Restaurant.Cards;

namespace Torvik.Quenbar.Shop.CardWindows;

/// <summary>A card of the lucky box: it shoots to its place on a curve, with a trail of stars.</summary>
public sealed class CompCardLuckyBoxItem : CardRandomlyObtainedItemBase
{
    const string TrailingEffect = "Assets/Game/Effect/Prefab/CardLuckyBox/Effect_UI_CardTrailing.prefab";
    const float TrailScale = 100;
    const float SoundDelay = 0.7f;
    const float FlyTime = 0.5f;
    const float TrailTime = 0.4f;

    /// <summary>The point that the flight passes, in parts of its way: mostly up first, then aside.</summary>
    static readonly Vector2 Bend = new(0.1f, 0.9f);

    [Child] readonly Graph _graphTrailingEffect = null!;

    List<Particles> _trail = [];
    Tween? _flight;

    public override async Task Initialize()
    {
        // The base already calls Reset here, before the trail is loaded; Reset therefore touches
        // the trail's holder and not its particles.
        await base.Initialize();
        _trail = await CreateEffect(TrailingEffect, _graphTrailingEffect, TrailScale);
    }

    public override void Reset()
    {
        _graphTrailingEffect.Visible = false;
        base.Reset();
    }

    public Task Show(CardEntry cardEntry, Vector2 sourcePos, Vector2 targetPos)
    {
        Position = sourcePos;
        // Must stand between its neighbours: the flight starts from the position set above, and
        // Reset would hide the trail that the flight shows.
        Reset();
        FlyToTarget(targetPos);
        return PlayShowAnimation(cardEntry, SoundDelay);
    }

    void FlyToTarget(Vector2 targetPos)
    {
        // From (0, 0) to (100, 200) the curve passes (10, 180).
        var passed = Position + (targetPos - Position) * Bend;
        var path = new CurvePath(PathKind.CatmullRom, new(Position, 0), new(passed, 0), new(targetPos, 0));
        // The tween hands over eased progress, so the time has to be eased as well: 0.4 of 0.5
        // seconds is 0.8 of the time but about 0.69 of the way.
        var untilTrailEnds = Ease.SineIn.At(TrailTime / FlyTime);
        _graphTrailingEffect.Visible = true;
        _trail.ForEach(stars => stars.Play());
        _flight = new Tween(FlyTime, way =>
        {
            MoveTo(path.At(way).AsVector2());
            if (way >= untilTrailEnds) _trail.ForEach(stars => stars.Stop());
        }).SetEase(Ease.SineIn).SetTarget(this);
        // A flight begun while the reveal is fast must take over that speed, since SetTimeScale
        // acts on later changes alone.
        _flight.TimeScale = TimeScale;
    }

    /// <summary>The stars stay where they were lit.</summary>
    void MoveTo(Vector2 place)
    {
        // Must be read before Position changes. The drift is its opposite, with y turned over
        // between the screen and the particles, and divided by the effect's scale: 200 to the
        // right becomes -2.
        var way = place - Position;
        Position = place;
        foreach (var stars in _trail) stars.Drift(new Vector2(-way.X, way.Y) / TrailScale);
    }

    public override void SetTimeScale(float timeScale)
    {
        base.SetTimeScale(timeScale);
        _trail.ForEach(stars => stars.SimulationSpeed = timeScale);
        _flight?.TimeScale = timeScale;
    }

    public override void PlayCollectAnimation(float delayTime)
    {
        _graphTrailingEffect.Visible = false;
        base.PlayCollectAnimation(delayTime);
    }
}
