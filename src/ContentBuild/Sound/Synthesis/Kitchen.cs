using static System.Math;
using static Torvik.Quenbar.ContentBuild.Sound.Synthesis.Signal;

namespace Torvik.Quenbar.ContentBuild.Sound.Synthesis;

/// <summary>Noises of a kitchen and of a cartoon. All are mono and about as loud as a normal note.</summary>
static class Kitchen
{
    /// <summary>Noise through a narrow window that moves: wind, cloth, steam, a thrown card.</summary>
    public static float[] Whoosh(double seconds, double fromHz, double toHz, Random dice, double width = 0.9, double peak = 0.5)
    {
        var s = Swept(Noise(seconds, dice), t => fromHz * Pow(toHz / fromHz, t / seconds), 1 / width);
        return s.Shape(t =>
        {
            double x = t / seconds;
            return x < peak ? Pow(Sin(PI / 2 * x / peak), 1.2) : Pow(Cos(PI / 2 * (x - peak) / (1 - peak)), 2);
        });
    }

    /// <summary>A bubble, a drop, a cork: one tone that jumps up as it ends.</summary>
    public static float[] Pop(double pitch, double jump = 7, double seconds = 0.07)
    {
        var s = Silence(seconds * 1.6);
        double phase = 0;
        for (int i = 0; i < s.Length; i++)
        {
            double t = i / (double)Rate;
            phase += Hz(pitch + jump * Min(1, t / seconds)) / Rate;
            s[i] = (float)(0.5 * Sin(2 * PI * phase) * Min(1, t / 0.002) * Exp(-t / seconds * 3.2));
        }
        return s.Damp(seconds * 1.3, seconds * 0.25);
    }

    /// <summary>A tone that slides, like a slide whistle; with a little wobble at its end.</summary>
    public static float[] Slide(double from, double to, double seconds, double wobble = 0.3)
    {
        var s = Silence(seconds + 0.05);
        double phase = 0;
        for (int i = 0; i < s.Length; i++)
        {
            double t = i / (double)Rate, x = Min(1, t / seconds), ease = x * x * (3 - 2 * x);
            phase += Hz(from + (to - from) * ease + wobble * Sin(2 * PI * 7 * t) * x) / Rate;
            s[i] = (float)(0.25 * (Sin(2 * PI * phase) + 0.22 * Sin(4 * PI * phase) + 0.08 * Sin(6 * PI * phase)));
        }
        return s.Shape(t => Min(1, t / 0.03) * (0.7 + 0.3 * Sin(PI * Min(1, t / seconds)))).Damp(seconds - 0.02, 0.06);
    }

    /// <summary>Fat in a hot pan. Loops without a seam when laid into a clip of the same length.</summary>
    /// <param name="heat">0 a gentle waffle iron, 1 a deep fryer</param>
    public static float[] Sizzle(double seconds, double heat, Random dice)
    {
        var s = Circle(seconds, dice, n => n.High(2200).Low(6000 + 3000 * heat).Shape(t => 0.05 + 0.05 * heat));
        for (int i = 0; i < s.Length; i++) s[i] *= 1 + 0.35f * (float)(Sin(2 * PI * 2 * i / s.Length) * Sin(2 * PI * 5 * i / s.Length + 1));
        for (int k = 0; k < seconds * (35 + 90 * heat); k++)
        {
            double size = Pow(dice.NextDouble(), 3), hz = 1800 + 5200 * dice.NextDouble() * (1 - 0.6 * size);
            Wrap(s, Noise(0.012, dice, 0.2 + 0.6 * size).Band(hz, 1.5).Shape(t => Exp(-t / (0.0008 + 0.002 * size))), dice.Next(s.Length));
        }
        return s;
    }

    /// <summary>Soup, oil, a drink: bubbles of many sizes over a soft rumble. Loops.</summary>
    public static float[] Bubbles(double seconds, double perSecond, double hz, Random dice)
    {
        var s = Circle(seconds, dice, n => n.Low(420).High(90).Shape(t => 0.10));
        for (int k = 0; k < seconds * perSecond; k++)
        {
            double size = dice.NextDouble(), f = hz * Pow(2.6, 0.5 - size), length = 0.02 + 0.05 * size;
            Wrap(s, Pop(69 + 12 * Log2(f / 440), 3 + 5 * dice.NextDouble(), length).Shape(t => 0.25 + 0.6 * size), dice.Next(s.Length));
        }
        return s;
    }

    /// <summary>A stream into a glass: the note of the glass climbs while it fills.</summary>
    public static float[] Pour(double seconds, Random dice, double empty = 420, double full = 1150)
    {
        double Hz(double t) => empty * Pow(full / empty, Pow(t / seconds, 1.4));
        var s = Swept(Noise(seconds, dice, 0.5), Hz, 5).Add(Swept(Noise(seconds, dice, 0.22), t => 2.9 * Hz(t), 2.5));
        s.Add(Noise(seconds, dice, 0.05).High(2500).Low(8000));
        for (int k = 0; k < seconds * 55; k++)
        {
            double at = seconds * dice.NextDouble() * 0.96;
            s.Add(
                Pop(69 + 12 * Log2(Hz(at) * (0.9 + 1.6 * dice.NextDouble()) / 440), 4, 0.015 + 0.02 * dice.NextDouble()), at,
                0.10 + 0.25 * dice.NextDouble());
        }
        return s.Shape(t => Min(1, t / 0.06) * Min(1, (seconds - t) / 0.12));
    }

    /// <summary>A small electric motor. Loops when hz times seconds is a whole number.</summary>
    public static float[] Motor(double seconds, double hz, double rough, Random dice)
    {
        var s = Silence(seconds);
        for (int i = 0; i < s.Length; i++)
        {
            double t = i / (double)Rate, x = 0;
            for (int k = 1; k < 12; k++) x += Sin(2 * PI * hz * k * t + k * k) / Pow(k, 0.8) * (k % 3 == 0 ? 1.5 : 1);
            s[i] = (float)(0.05 * x);
        }
        var grit = Circle(seconds, dice, n => n.Band(2600, 0.6));
        for (int i = 0; i < s.Length; i++) s[i] += (float)(rough * 0.35 * grit[i] * (0.6 + 0.4 * Sin(2 * PI * hz / 4 * i / Rate)));
        return s;
    }

    /// <summary>Where the mouth resounds for each vowel (two frequencies in Hz), and how wide it is open.</summary>
    static readonly Dictionary<char, (double Low, double High, double Open)> Mouth = new()
    {
        ['a'] = (850, 1300, 1),
        ['e'] = (480, 2000, 0.8),
        ['i'] = (320, 2500, 0.6),
        ['o'] = (520, 900, 0.85),
        ['u'] = (350, 750, 0.65),
        ['m'] = (280, 1000, 0.22),
        ['h'] = (700, 1400, 0.02),
    };

    /// <summary>
    /// A guest says something without words: Say("hai", [67, 72], 0.4). Vowels and pitches are each shared out evenly over the time.
    /// </summary>
    /// <param name="size">above 1 a small person, below 1 a big one</param>
    public static float[] Say(string vowels, double[] pitches, double seconds, Random dice, double size = 1.12)
    {
        var cords = Silence(seconds + 0.06);
        var breath = Noise(seconds + 0.06, dice);
        double phase = 0, open = 0;
        for (int i = 0; i < cords.Length; i++)
        {
            double x = Min(1, i / (Rate * seconds)), step = Hz(
                Along(x, pitches.Length, k => pitches[k]) + 0.15 * Sin(2 * PI * 5.5 * x * seconds)) / Rate;
            phase = (phase + step) % 1;
            open += 0.004 * (Along(x, vowels.Length, k => Mouth[vowels[k]].Open) - open);
            // an h is nothing but breath
            cords[i] = (float)(open * (2 * phase - 1 - Corner(phase, step)) + breath[i] * (0.1 * open + 0.9 * Max(0, 0.15 - open)));
        }
        var low = Swept((float[])cords.Clone(), t => size * Along(t / seconds, vowels.Length, k => Mouth[vowels[k]].Low), 5);
        var high = Swept((float[])cords.Clone(), t => size * Along(t / seconds, vowels.Length, k => Mouth[vowels[k]].High), 8);
        return Silence(seconds + 0.06)
            .Add(low, 0, 0.5)
            .Add(high, 0, 0.32)
            .Add(cords.Low(500), 0, 0.10)
            .High(160)
            .Low(5000)
            .Damp(seconds - 0.03, 0.08, 0.02);
    }

    /// <summary>The value at <paramref name="x"/> (0 to 1) of a row of values that flow into each other.</summary>
    static double Along(double x, int count, Func<int, double> value)
    {
        double place = Clamp(x * count - 0.5, 0, count - 1);
        int i = (int)place;
        return value(i) + (value(Min(i + 1, count - 1)) - value(i)) * Clamp((place - i - 0.25) * 2, 0, 1);
    }

    /// <summary>Rounds the jump of a sawtooth, which would else add false tones.</summary>
    static double Corner(double phase, double step)
    {
        if (phase < step) { double u = phase / step; return 2 * u - u * u - 1; }
        if (phase > 1 - step) { double u = (phase - 1) / step; return u * u + 2 * u + 1; }
        return 0;
    }

    /// <summary>Band-pass whose middle moves with time.</summary>
    public static float[] Swept(float[] sound, Func<double, double> hz, double q)
    {
        double low = 0, band = 0, f = 0;
        for (int i = 0; i < sound.Length; i++)
        {
            if (i % 16 == 0) f = 2 * Sin(PI * Min(0.22, hz(i / (double)Rate) / Rate / 2));
            for (int twice = 0; twice < 2; twice++)
            {
                low += f * band;
                band += f * (sound[i] - low - band / q);
            }
            sound[i] = (float)(band / Sqrt(q));
        }
        return sound;
    }

    /// <summary>Noise whose end flows into its start.</summary>
    static float[] Circle(double seconds, Random dice, Func<float[], float[]> colour)
    {
        const double blend = 0.3;
        var s = Silence(seconds);
        var longer = colour(Noise(seconds + 2 * blend, dice));
        int n = (int)(blend * Rate);
        for (int i = 0; i < s.Length; i++) s[i] = longer[i + n];
        for (int i = 0; i < n; i++)
        {
            double x = PI / 2 * i / n;
            s[s.Length - n + i] = (float)(Cos(x) * longer[s.Length + i] + Sin(x) * longer[i]);
        }
        return s;
    }

    static void Wrap(float[] to, float[] sound, int at) { for (int i = 0; i < sound.Length; i++) to[(at + i) % to.Length] += sound[i]; }
}
