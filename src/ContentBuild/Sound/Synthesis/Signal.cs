using System.Runtime.Intrinsics;

namespace Torvik.Quenbar.ContentBuild.Sound.Synthesis;

/// <summary>The few signal tools that every instrument is made of. Times are seconds, pitches semitones (60 = middle C).</summary>
static class Signal
{
    public const int Rate = 44100;

    static readonly float[] White = MakeWhite(1 << 18);

    public static double Hz(double pitch) => 440 * Math.Pow(2, (pitch - 69) / 12);

    public static float Gain(double decibels) => (float)Math.Pow(10, decibels / 20);

    public static float[] Silence(double seconds) => new float[Math.Max(8, (int)(seconds * Rate))];

    /// <summary>
    /// Adds one partial that falls by 60 dB in <paramref name="fall"/> seconds: the heart of all that is struck or plucked.
    /// </summary>
    public static void Ring(float[] to, double hz, double level, double fall, double phase = 0)
    {
        if (hz > 18000 || level == 0) return;
        double turn = 2 * Math.PI * hz / Rate, shrink = Math.Pow(10, -3 / (fall * Rate));
        double audible = fall * Math.Max(0.1, Math.Log10(Math.Abs(level) / 1e-5) / 3);
        int end = Math.Min(to.Length, (int)(audible * Rate));

        // eight samples at a time, turned and shrunk together
        Span<float> cosines = stackalloc float[8], sines = stackalloc float[8];
        for (int i = 0; i < 8; i++)
        {
            double size = level * Math.Pow(shrink, i);
            cosines[i] = (float)(size * Math.Cos(phase + turn * i));
            sines[i] = (float)(size * Math.Sin(phase + turn * i));
        }
        double shrinkBy8 = Math.Pow(shrink, 8);
        var cos = Vector256.Create((float)(shrinkBy8 * Math.Cos(8 * turn)));
        var sin = Vector256.Create((float)(shrinkBy8 * Math.Sin(8 * turn)));
        var real = Vector256.Create<float>(cosines);
        var wave = Vector256.Create<float>(sines);
        int n = 0;
        for (; n + 8 <= end; n += 8)
        {
            var target = to.AsSpan(n, 8);
            (Vector256.Create<float>(target) + wave).CopyTo(target);
            (real, wave) = (real * cos - wave * sin, real * sin + wave * cos);
        }
        for (int i = 0; n < end; n++, i++) to[n] += wave[i];
    }

    /// <summary>White noise; <paramref name="dice"/> choose where it starts.</summary>
    public static float[] Noise(double seconds, Random dice, double level = 1)
    {
        var result = Silence(seconds);
        int from = dice.Next(White.Length);
        for (int i = 0; i < result.Length; i++) result[i] = (float)level * White[(from + i) & (White.Length - 1)];
        return result;
    }

    /// <summary>Multiplies by a curve over the seconds since the start.</summary>
    public static float[] Shape(this float[] sound, Func<double, double> curve)
    {
        for (int i = 0; i < sound.Length; i += 16)                                           // asked every 16 samples, straight in between
        {
            float a = (float)curve(i / (double)Rate), b = (float)curve((i + 16) / (double)Rate);
            for (int k = 0; k < 16 && i + k < sound.Length; k++) sound[i + k] *= a + (b - a) * k / 16;
        }
        return sound;
    }

    public static float[] Low(this float[] sound, double hz, double q = 0.7) => Through(sound, Filter.Low(hz, q));

    public static float[] High(this float[] sound, double hz, double q = 0.7) => Through(sound, Filter.High(hz, q));

    public static float[] Band(this float[] sound, double hz, double q = 1) => Through(sound, Filter.Band(hz, q));

    public static float[] Add(this float[] sound, float[] other, double at = 0, double level = 1)
    {
        int start = (int)(at * Rate);
        for (int i = 0; i < other.Length && start + i < sound.Length; i++) sound[start + i] += (float)level * other[i];
        return sound;
    }

    /// <summary>
    /// Rounds the first moment, lets go after <paramref name="hold"/> seconds and dies away in <paramref name="release"/>.
    /// </summary>
    public static float[] Damp(this float[] sound, double hold, double release, double onset = 0.0004)
    {
        int rise = Math.Max(1, (int)(onset * Rate)), from = (int)(hold * Rate), length = Math.Max(1, (int)(release * Rate));
        for (int i = 0; i < rise && i < sound.Length; i++) sound[i] *= 0.5f - 0.5f * MathF.Cos(MathF.PI * i / rise);
        for (int i = from; i < sound.Length; i++)
        {
            double x = (i - from) / (double)length;
            sound[i] *= x >= 1 ? 0 : (float)Math.Pow(0.5 + 0.5 * Math.Cos(Math.PI * x), 1.5);
        }
        for (int i = 1; i <= 300 && i <= sound.Length; i++) sound[^i] *= i / 300f;           // no sound ever ends with a step
        return sound;
    }

    /// <summary>Starts <paramref name="cents"/> too high and settles: drum skins and hard plucked strings do that.</summary>
    public static float[] Bend(this float[] sound, double cents, double settle)
    {
        var result = new float[sound.Length];
        double position = 0, off = Math.Pow(2, cents / 1200) - 1, keep = Math.Exp(-1 / (settle * Rate));
        for (int i = 0; i < result.Length; i++, position += 1 + off, off *= keep)
        {
            int k = (int)position;
            if (k + 2 >= sound.Length) break;
            float f = (float)(position - k), a = k > 0 ? sound[k - 1] : 0, b = sound[k], c = sound[k + 1], d = sound[k + 2];
            result[i] = b + 0.5f * f * (c - a + f * (2 * a - 5 * b + 4 * c - d + f * (3 * (b - c) + d - a)));
        }
        return result;
    }

    static float[] Through(float[] sound, Filter filter) { filter.Run(sound); return sound; }

    static float[] MakeWhite(int length)
    {
        var dice = new Random(7);
        var white = new float[length];
        for (int i = 0; i < length; i++) white[i] = (float)(dice.NextDouble() + dice.NextDouble() + dice.NextDouble() - 1.5) * 1.15f;
        return white;
    }
}
