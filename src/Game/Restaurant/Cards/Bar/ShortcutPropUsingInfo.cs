namespace Torvik.Quenbar.Restaurant.Cards;

/// <summary>A booster that works for a while.</summary>
/// <param name="reamingTime">Seconds that it works.</param>
/// <param name="interval">Seconds between two of its deeds; 0 for one that only lasts.</param>
public sealed class ShortcutPropUsingInfo(ShortcutPropEffectType effectType, float reamingTime, float interval)
{
    public ShortcutPropEffectType EffectType { get; } = effectType;

    public float MaxReamingTime { get; } = reamingTime;

    /// <summary>Seconds left.</summary>
    public float ReamingTime { get; private set; } = reamingTime;

    public float Interval { get; } = interval;

    float _timer;

    /// <summary>Lets time pass; true when the next deed is due.</summary>
    public bool Advance(float seconds)
    {
        ReamingTime -= seconds;
        _timer += seconds;
        if (_timer <= Interval) return false;
        _timer = 0;
        return true;
    }
}
