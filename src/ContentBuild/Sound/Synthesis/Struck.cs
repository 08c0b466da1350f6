using static System.Math;
using static Torvik.Quenbar.ContentBuild.Sound.Synthesis.Signal;

namespace Torvik.Quenbar.ContentBuild.Sound.Synthesis;

// Bars, tines, strings: a sum of partials that die away, the higher ones first, and the short noise of whatever struck them.
static partial class Instruments
{
    /// <summary>Rosewood bars and soft mallets.</summary>
    public static float[] Marimba(Note n, Random dice)
    {
        double f = Hz(n.Pitch), fall = Clamp(1.5 * Pow(262 / f, 0.8), 0.25, 2.6), hard = n.Force, spot = 0.85 + 0.3 * dice.NextDouble();
        var s = Silence(Min(fall, 2.2));
        Ring(s, f, 0.42, fall);
        // the tube below the bar needs a moment to join in
        Ring(s, f, -0.20, 0.06);
        Ring(s, f * 3.99, 0.26 * hard * spot, fall * 0.24);
        Ring(s, f * 9.6, 0.22 * hard * hard * spot, fall * 0.09 + 0.01);
        Ring(s, f * 6.3, 0.03 * hard, 0.04);
        Ring(s, 190 + 30 * dice.NextDouble(), 0.06 * hard, 0.05);                            // the frame answers
        s.Add(Noise(0.02, dice, 0.22 * hard).Band(Min(5000, 900 + f), 0.8).Shape(t => Exp(-t * 320)));
        return s.Touch(n, 1.15).Damp(9, 1, 0.0008);
    }

    /// <summary>Thumb piano: warm steel tines on a small wooden box.</summary>
    public static float[] Kalimba(Note n, Random dice)
    {
        double f = Hz(n.Pitch), fall = Clamp(1.8 * Pow(349 / f, 0.55), 0.5, 2.4), hard = n.Force;
        var s = Silence(Min(fall, 2.2));
        Ring(s, f, 0.29, fall);
        Ring(s, f * 1.0012, 0.06, fall * 1.3);                                               // the neighbour tine sings along
        Ring(s, f * 2.0, 0.035, fall * 0.5);
        Ring(s, f * 5.9, 0.10 * hard, 0.14);
        Ring(s, f * 13.8, 0.05 * hard * hard, 0.05);
        Ring(s, 210, 0.07 * hard, 0.07);
        Ring(s, 415, 0.05 * hard, 0.05);
        s.Add(Noise(0.012, dice, 0.16 * hard).Band(3200, 1).Shape(t => Exp(-t * 600)));
        return s.Touch(n, 1.1).Damp(9, 1, 0.0006);
    }

    /// <summary>Small steel bars, rubber mallets: it twinkles and never stings.</summary>
    public static float[] Glock(Note n, Random dice)
    {
        double f = Hz(n.Pitch), fall = Clamp(2.6 * Pow(1047 / f, 0.5), 1, 3), hard = n.Force;
        var s = Silence(Min(fall, 2.4));
        Ring(s, f, 0.24, fall);
        Ring(s, f * 1.0009, 0.05, fall * 1.2);
        Ring(s, f * 2.756, 0.09 * hard, 0.45);
        Ring(s, f * 5.404, 0.09 * hard * hard, 0.14);
        Ring(s, f * 0.5, 0.03, 0.10);
        s.Add(Noise(0.006, dice, 0.10 * hard).Band(5000, 0.8).Shape(t => Exp(-t * 900)));
        return s.Touch(n, 1.2).Damp(9, 1, 0.0007);
    }

    /// <summary>The bell on the counter.</summary>
    public static float[] Bell(Note n, Random dice)
    {
        double f = Hz(n.Pitch), hard = n.Force;
        var s = Silence(2.2);
        Ring(s, f, 0.22, 1.9);
        // two halves of the bowl, a hair apart: it shimmers
        Ring(s, f * 1.0016, 0.10, 2.2);
        Ring(s, f * 2.71, 0.18 * hard, 0.9);
        Ring(s, f * 2.717, 0.08 * hard, 0.8);
        Ring(s, f * 4.9, 0.10 * hard * hard, 0.35);
        s.Add(Noise(0.008, dice, 0.2 * hard).Band(2400, 0.7).Shape(t => Exp(-t * 500)));
        return s.Touch(n, 1.1).Damp(9, 1, 0.0004);
    }

    /// <param name="Spot">where along the string it is plucked; 0.5 is the middle and sounds hollow</param>
    /// <param name="Softness">above this frequency the finger takes the brightness away</param>
    /// <param name="Fall">seconds that middle C rings</param>
    /// <param name="Gloss">above this frequency the string loses its tone quickly</param>
    /// <param name="Slope">how fast the harmonics get weaker: 1 is a heavy string, less is a lively one</param>
    /// <param name="Skin">noise of the finger on the string</param>
    /// <param name="Body">what the box makes louder: frequency, width, strength</param>
    public sealed record Strings(
        double Spot, double Softness, double Fall, double Gloss, double Slope, double Skin, double Release, double Level,
        (double Hz, double Width, double Gain)[] Body);

    static readonly Strings UkuleleBox = new(
        0.24, 5200, 1.6, 2300, 0.78, 0.12, 0.07, 0.135,
        [(250, 90, 0.8), (410, 130, 1.2), (640, 160, 0.8), (980, 300, 0.8), (2300, 1200, 0.8)]);
    static readonly Strings BassBox = new(
        0.17, 1300, 1.5, 380, 1, 0.35, 0.09, 0.120, [(66, 22, 0.75), (108, 40, 1.4), (190, 70, 1.1), (300, 120, 0.9), (900, 500, 0.6)]);
    static readonly Strings HarpBox = new(
        0.35, 3200, 3.4, 2200, 1, 0.06, 0.3, 0.105, [(180, 120, 0.8), (330, 200, 1), (700, 400, 0.7), (1500, 900, 0.4)]);

    public static float[] Ukulele(Note n, Random dice) => Pluck(n, dice, UkuleleBox);

    /// <summary>Upright bass, plucked.</summary>
    public static float[] Bass(Note n, Random dice) => Pluck(n, dice, BassBox).Bend(9 * n.Force, 0.05);

    public static float[] Harp(Note n, Random dice) => Pluck(n, dice, HarpBox);

    public static float[] Pluck(Note n, Random dice, Strings k)
    {
        double f = Hz(
            n.Pitch), hard = n.Force, first = Clamp(k.Fall * Pow(262 / f, 0.45), 0.5, 4), spot = k.Spot * (0.92 + 0.16 * dice.NextDouble());
        double soft = k.Softness * (0.45 + 1.1 * hard);
        var s = Silence(Min(n.Length + k.Release + 0.02, first));
        for (int i = 1; i <= 40 && f * i < 9000; i++)
        {
            double hz = f * i * Sqrt(1 + 0.00005 * i * i), fall = first / (1 + Pow(hz / k.Gloss, 1.3));
            double level = k.Level * Sin(PI * i * spot) / Pow(i, k.Slope) * Exp(-Pow(hz / soft, 1.2)) * Answer(k, hz);
            Ring(s, hz, level, fall, PI / 2);
            // it also swings sideways: the tone breathes
            if (i <= 6) Ring(s, hz * (1 + 0.0007 * (dice.NextDouble() - 0.3)), level * 0.3, fall * 1.9, PI / 2);
        }
        foreach (var (hz, _, gain) in k.Body.Take(3)) Ring(s, hz, 0.1 * k.Level * gain * hard, 0.08);
        s.Add(Noise(0.014, dice, k.Skin * hard).Band(Min(3600, 2 * k.Softness), 0.6).Shape(t => Exp(-t * 380)));
        return s.Touch(n, 1.1).Damp(n.Length, k.Release, 0.0012);
    }

    static double Answer(Strings k, double hz)
    {
        double sum = 0.28;
        foreach (var (centre, width, gain) in k.Body) { double x = (hz - centre) / width; sum += gain / (1 + x * x); }
        return sum * Min(1, Pow(hz / k.Body[0].Hz, 1.5));
    }
}
