using static System.Math;
using static Torvik.Quenbar.ContentBuild.Sound.Synthesis.Signal;

namespace Torvik.Quenbar.ContentBuild.Sound.Synthesis;

// Drums, and the kitchen as a drum kit.
static partial class Instruments
{
    /// <summary>A soft, low drum: felt on a wooden box.</summary>
    public static float[] Kick(Note n, Random dice)
    {
        var s = Silence(0.35);
        Ring(s, 56, 0.55, 0.30);
        Ring(s, 112, 0.13, 0.14);
        Ring(s, 205, 0.07 * n.Force, 0.06);
        s = s.Bend(900, 0.012).Add(Noise(0.03, dice, 0.35 * n.Force).Low(700).Shape(t => Exp(-t * 220)))
            // the beater, so that small speakers have a drum too
            .Add(Noise(0.012, dice, 0.20 * n.Force).Band(2600, 0.7).Shape(t => Exp(-t * 500)));
        return s.Touch(n, 1.1).Damp(0.25, 0.1, 0.001);
    }

    /// <summary>Wire brush tapped on the snare drum.</summary>
    public static float[] Brush(Note n, Random dice)
    {
        var s = Noise(0.28, dice, 0.42)
            .High(900, 0.6)
            .Low(6500 + 2500 * n.Force, 0.6)
            .Shape(t => Min(1, t / 0.003) * (0.75 * Exp(-t / 0.022) + 0.25 * Exp(-t / 0.07)));
        Ring(s, 186, 0.10, 0.12);
        Ring(s, 330, 0.05, 0.08);
        return s.Touch(n, 1.3).Damp(9, 1);
    }

    /// <summary>Wire brush stirred over the snare drum for as long as the note lasts.</summary>
    public static float[] Sweep(Note n, Random dice)
    {
        double length = Clamp(n.Length, 0.15, 1.2), turn = 6 * dice.NextDouble();
        return Noise(length + 0.05, dice, 0.16).Band(2900, 0.45).High(700)
            .Shape(t => Rise(t / length / 0.65) * (1 - Rise((t / length - 0.55) / 0.5)) * (0.85 + 0.15 * Sin(40 * t + turn))).Touch(n, 1.2);
    }

    /// <summary>Rice in a wooden egg.</summary>
    public static float[] Shaker(Note n, Random dice)
    {
        double rise = 0.030 - 0.012 * n.Force, fall = 0.022 + 0.014 * n.Force;
        var s = Noise(0.14, dice, 0.55);
        for (int i = 0; i < s.Length; i++) if (dice.NextDouble() < 0.72) s[i] *= 0.12f;      // single grains, not a hiss
        return s.Band(5200, 0.9).High(2500).Shape(t => t < rise ? Pow(t / rise, 2) : Exp(-(t - rise) / fall)).Touch(n, 1.3).Damp(9, 1);
    }

    /// <summary>A few people clap, not quite together.</summary>
    public static float[] Clap(Note n, Random dice)
    {
        var s = Silence(0.3);
        for (int hand = 0; hand < 5; hand++)
            s.Add(
                Noise(0.12, dice, 0.42)
                    .Band(950 + 900 * dice.NextDouble(), 1.3)
                    .Shape(t => Min(1, t / 0.001) * (Exp(-t / 0.007) + 0.12 * Exp(-t / 0.03))),
                hand * 0.006 * (0.5 + dice.NextDouble()));
        return s.Touch(n, 1.2).Damp(9, 1);
    }

    /// <summary>Fingers.</summary>
    public static float[] Snap(Note n, Random dice)
    {
        var s = Noise(0.08, dice, 0.6).Band(2300, 2.2).Shape(t => Min(1, t / 0.0015) * Exp(-t / 0.010));
        Ring(s, 1450, 0.08, 0.03);
        Ring(s, 2600, 0.05, 0.02);
        return s.Touch(n, 1.2).Damp(9, 1);
    }

    /// <summary>Stick across the rim of the snare drum.</summary>
    public static float[] Rim(Note n, Random dice) =>
        Knock(n, dice, 430, 0.20, (1, 0.10, 0.07), (3.9, 0.17, 0.09), (5.8, 0.12, 0.07), (8.7, 0.08, 0.05), (13.1, 0.05, 0.03));

    /// <summary>Two wooden spoons.</summary>
    public static float[] Block(Note n, Random dice) =>
        Knock(n, dice, Pitch(n, 77), 0.07, (1, 0.29, 0.13), (1.52, 0.09, 0.08), (2.67, 0.10, 0.05), (4.4, 0.05, 0.03));

    /// <summary>Two steel spoons.</summary>
    public static float[] Spoon(Note n, Random dice)
    {
        float[] Steel(double hz) => Knock(n, dice, hz, 0.05, (1, 0.13, 0.10), (1.74, 0.10, 0.13), (2.63, 0.08, 0.09), (3.9, 0.05, 0.06));
        return Steel(2150).Add(Steel(2390), 0.011, 0.6);
    }

    /// <summary>Lid of a small pan, held by the knob: the hi-hat of the kitchen.</summary>
    public static float[] Lid(Note n, Random dice) =>
        Knock(
            n, dice, 690, 0.04, (1, 0.03, 0.16), (1.83, 0.05, 0.14), (2.91, 0.07, 0.12), (4.37, 0.07, 0.10), (5.89, 0.07, 0.08),
            (7.7, 0.05, 0.07), (9.8, 0.04, 0.05))
            .Add(Noise(0.06, dice, 0.10).High(5000).Shape(t => Exp(-t / 0.014)));

    /// <summary>A plate set down on the wooden counter.</summary>
    public static float[] Plate(Note n, Random dice)
    {
        var s = Knock(
            n, dice, Pitch(n, 86), 0.06, (1, 0.15, 0.20), (1.71, 0.11, 0.16), (2.43, 0.09, 0.12), (3.62, 0.05, 0.08), (5.1, 0.03, 0.05));
        Ring(s, 165, 0.20 * n.Force, 0.08);
        Ring(s, 290, 0.10 * n.Force, 0.06);
        return s;
    }

    /// <summary>A drinking glass tapped with a spoon; from F6 up.</summary>
    public static float[] Glass(Note n, Random dice) =>
        Knock(n, dice, Pitch(n, 89), 0.04, (1, 0.22, 0.9), (1.0022, 0.08, 1.1), (2.32, 0.09, 0.4), (4.25, 0.05, 0.16), (6.6, 0.02, 0.07));

    /// <summary>Two coins meet; from C7 up.</summary>
    public static float[] Coin(Note n, Random dice) =>
        Knock(
            n, dice, Pitch(n, 96), 0.05, (1, 0.20, 0.28), (1.004, 0.09, 0.33), (1.73, 0.07, 0.16), (2.33, 0.08, 0.14), (3.91, 0.04, 0.07));

    /// <summary>A knife on the chopping board: wood below, a little steel above.</summary>
    public static float[] Knife(Note n, Random dice) =>
        Knock(n, dice, 310, 0.30, (1, 0.22, 0.06), (2.1, 0.12, 0.04), (10.6, 0.03, 0.12), (16.3, 0.02, 0.09));

    static double Pitch(Note n, int otherwise) => Hz(n.Pitch > 0 ? n.Pitch : otherwise);

    /// <param name="contact">noise of the first touch</param>
    /// <param name="parts">partials: ratio to <paramref name="hz"/>, level, seconds to fall by 60 dB</param>
    static float[] Knock(Note n, Random dice, double hz, double contact, params (double Ratio, double Level, double Fall)[] parts)
    {
        var s = Silence(parts.Max(p => p.Fall) + 0.02);
        foreach (var (ratio, level, fall) in parts)
            Ring(s, hz * ratio * (1 + 0.004 * (dice.NextDouble() - 0.5)), level * (ratio < 1.1 ? 1 : 0.55 + 0.9 * n.Force), fall);
        s.Add(Noise(0.01, dice, contact).Band(Min(6000, hz * 1.8), 0.8).Shape(t => Exp(-t * 600)));
        return s.Touch(n, 1.2).Damp(9, 1, 0.0003);
    }
}
