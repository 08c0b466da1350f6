namespace Torvik.Quenbar.Restaurant.Hud;

/// <summary>
/// Leads from a goal's value to a place on the star bar. The stars stand at fixed places, so the way between two of them
/// is short or long in points, as the level wants it.
/// </summary>
/// <param name="thresholds">What lights each star, from low to high: one or three of them.</param>
public sealed class StarSteps(IReadOnlyList<int> thresholds)
{
    /// <summary>Percent of the bar.</summary>
    static readonly float[] Places = [52, 78, 100];

    const float Rounding = 0.001f;

    public IReadOnlyList<int> Thresholds { get; } = [.. thresholds.Take(Places.Length)];

    public int Count => Thresholds.Count;

    float Place(int star) => Places[Places.Length - Count + star];

    /// <summary>Percent of the bar.</summary>
    public float BarPosition(int value)
    {
        var (before, place) = (0, 0f);
        for (var star = 0; star < Count; star++)
        {
            if (value < Thresholds[star]) return place + (value - before) * (Place(star) - place) / (Thresholds[star] - before);
            (before, place) = (Thresholds[star], Place(star));
        }
        return place;
    }

    /// <summary>How many stars a place on the bar has reached.</summary>
    public int Passed(float position)
    {
        var passed = 0;
        while (passed < Count && position >= Place(passed) - Rounding) passed++;
        return passed;
    }
}
