/*
 * Maps the share of time passed to the share of the way covered. At splits an Ease into family and
 * form, and In holds one starting curve per family. The Out and InOut forms are mirrored from that
 * curve. Bounce is written as an ending curve instead, so In flips it.
 */
namespace Torvik.Quenbar.Engine.Motion;

/// <summary>How a movement spreads over its time.</summary>
public enum Ease
{
    /// <summary>
    /// The order counts, as At computes with it: Linear is 0, then In, Out and InOut of each
    /// family, in the order of the cases in In.
    /// </summary>
    Linear,
    SineIn, SineOut, SineInOut,
    QuadIn, QuadOut, QuadInOut,
    CubicIn, CubicOut, CubicInOut,
    QuartIn, QuartOut, QuartInOut,
    QuintIn, QuintOut, QuintInOut,
    ExpoIn, ExpoOut, ExpoInOut,
    CircIn, CircOut, CircInOut,
    ElasticIn, ElasticOut, ElasticInOut,
    BackIn, BackOut, BackInOut,
    BounceIn, BounceOut, BounceInOut,
}

public static class Easing
{
    /// <summary>Progress 0..1 of the time to progress of the way, which may overshoot.</summary>
    public static float At(this Ease ease, float time)
    {
        if (ease == Ease.Linear) return time;
        // CubicOut is 8, so 7 / 3 gives family 2 and form 1; time 0.5 then gives 1 - 0.125 =
        // 0.875.
        var (family, form) = Math.DivRem((int)ease - 1, 3);
        return form switch
        {
            0 => In(family, time),
            1 => 1 - In(family, 1 - time),
            _ => time < 0.5f ? In(family, time * 2) / 2 : 1 - In(family, 2 - time * 2) / 2,
        };
    }

    static float In(int family, float t) => family switch
    {
        0 => 1 - MathF.Cos(t * MathF.PI / 2),
        1 => t * t,
        2 => t * t * t,
        3 => t * t * t * t,
        4 => t * t * t * t * t,
        5 => t <= 0 ? 0 : MathF.Pow(2, 10 * (t - 1)),
        6 => 1 - MathF.Sqrt(Math.Max(0, 1 - t * t)),
        7 => t is <= 0 or >= 1 ? t : -MathF.Pow(2, 10 * (t - 1)) * MathF.Sin((t - 1.075f) * MathF.Tau / 0.3f),
        8 => t * t * (2.70158f * t - 1.70158f),
        _ => 1 - Bounce(1 - t),
    };

    static float Bounce(float t)
    {
        const float Strength = 7.5625f;
        const float Step = 2.75f;
        if (t < 1 / Step) return Strength * t * t;
        // Neighbouring arcs meet at height 1, and rest is the low point of each.
        var (start, rest) = t < 2 / Step ? (1.5f / Step, 0.75f) : t < 2.5f / Step ? (2.25f / Step, 0.9375f) : (2.625f / Step, 0.984375f);
        return Strength * (t - start) * (t - start) + rest;
    }
}
