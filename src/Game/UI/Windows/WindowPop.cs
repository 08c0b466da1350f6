namespace Torvik.Quenbar.UI;

/// <summary>How a window swings to its size when it opens.</summary>
static class WindowPop
{
    /// <summary>Scales of the pop, and the seconds until each.</summary>
    static readonly (float Scale, float Time)[] Pop = [(1.1f, 0.2f), (0.93f, 0.1f), (1.03f, 0.07f), (1, 0.03f)];

    /// <summary>Seconds.</summary>
    public static float Length => Pop.Sum(step => step.Time);

    public static float ScaleAt(float time)
    {
        var from = 0f;
        foreach (var (to, length) in Pop)
        {
            if (time < length) return from + (to - from) * Ease.QuadOut.At(time / length);
            (from, time) = (to, time - length);
        }
        return from;
    }
}
