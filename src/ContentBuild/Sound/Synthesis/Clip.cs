using static Torvik.Quenbar.ContentBuild.Sound.Synthesis.Signal;

namespace Torvik.Quenbar.ContentBuild.Sound.Synthesis;

/// <summary>Stereo sound.</summary>
sealed class Clip(int frames)
{
    public readonly float[] Left = new float[frames], Right = new float[frames];

    public int Frames => Left.Length;
    public double Seconds => Left.Length / (double)Rate;
    public double Peak => 20 * Math.Log10(Math.Max(Left.Max(MathF.Abs), Right.Max(MathF.Abs)) + 1e-9);

    /// <summary>Lays a mono sound in, pan -1 to 1. With <paramref name="loop"/> what rings over the end goes on at the start.</summary>
    public void Add(float[] sound, double at, double pan, bool loop = false)
    {
        float left = (float)Math.Cos((pan + 1) * Math.PI / 4) * 1.19f, right = (float)Math.Sin((pan + 1) * Math.PI / 4) * 1.19f;
        int start = (int)Math.Round(at * Rate), n = Frames;
        start = loop ? (start % n + n) % n : Math.Max(0, start);
        for (int i = 0, k = start; i < sound.Length; i++, k++)
        {
            if (k >= n) { if (!loop) return; k -= n; }
            Left[k] += left * sound[i];
            Right[k] += right * sound[i];
        }
    }

    public void Add(Clip other, double gain = 1)
    {
        for (int i = 0; i < Math.Min(Frames, other.Frames); i++)
        {
            Left[i] += (float)gain * other.Left[i];
            Right[i] += (float)gain * other.Right[i];
        }
    }

    public void Scale(double gain) { for (int i = 0; i < Frames; i++) { Left[i] *= (float)gain; Right[i] *= (float)gain; } }

    /// <summary>Filters both sides. The end is run in first, so that a loop stays a loop.</summary>
    public Clip Through(Filter filter)
    {
        foreach (var side in new[] { Left, Right })
        {
            var fresh = filter;
            for (int i = Math.Max(0, side.Length - 8000); i < side.Length; i++) fresh.Step(side[i]);
            fresh.Run(side);
        }
        return this;
    }

    public Clip Cut(double from, double to)
    {
        int start = (int)(from * Rate), length = Math.Min(Frames, (int)(to * Rate)) - start;
        var part = new Clip(length);
        Array.Copy(Left, start, part.Left, 0, length);
        Array.Copy(Right, start, part.Right, 0, length);
        return part;
    }

    /// <summary>Starts from silence and ends where the sound falls below <paramref name="threshold"/> for good.</summary>
    public Clip Trim(float threshold)
    {
        int end = Frames;
        while (end > 1 && Math.Abs(Left[end - 1]) < threshold && Math.Abs(Right[end - 1]) < threshold) end--;
        var result = Cut(0, end / (double)Rate);
        for (int i = 0; i < Math.Min(20, end); i++) { result.Left[i] *= i / 20f; result.Right[i] *= i / 20f; }
        for (int i = 0, fade = Math.Min(result.Frames, Rate / 30); i < fade; i++)
        {
            float x = i / (float)fade, gain = x * x * (3 - 2 * x);
            result.Left[^(i + 1)] *= gain;
            result.Right[^(i + 1)] *= gain;
        }
        return result;
    }

    /// <summary>16 bits for each side in turn.</summary>
    public short[] ToSamples()
    {
        var samples = new short[Frames * 2];
        var noise = 1u;
        for (var i = 0; i < samples.Length; i++)
        {
            var x = (i % 2 == 0 ? Left : Right)[i / 2] * 32767f;
            if (x == 0) continue;                                                            // silence stays silent
            var first = noise = noise * 1664525 + 1013904223;
            noise = noise * 1664525 + 1013904223;
            var grain = ((first >> 8) - (float)(noise >> 8)) / (1 << 24);                    // a grain of noise hides the steps of 16 bits
            samples[i] = (short)Math.Clamp(MathF.Round(x + grain), short.MinValue, short.MaxValue);
        }
        return samples;
    }
}
