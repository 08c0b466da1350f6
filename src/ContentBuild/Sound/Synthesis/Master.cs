using static Torvik.Quenbar.ContentBuild.Sound.Synthesis.Signal;

namespace Torvik.Quenbar.ContentBuild.Sound.Synthesis;

/// <summary>Loudness and peaks of what leaves the house.</summary>
static class Master
{
    /// <summary>No finished sound has a higher peak, in dB. A busy kitchen then stays below the limit of the sound card.</summary>
    public const double Ceiling = -6;

    /// <summary>Brings music to an average loudness in LUFS.</summary>
    public static Clip Finish(Clip clip, double loudness) => Bring(clip.Through(Filter.High(38)), loudness, Loudness);

    /// <summary>Brings an effect to the loudness of its loudest 0.4 s.</summary>
    public static Clip FinishEffect(Clip clip, double loudness) => Bring(clip.Through(Filter.High(70)), loudness, Loudest);

    static Clip Bring(Clip clip, double loudness, Func<Clip, double> measure)
    {
        // soft peaks cost a little loudness: the second round gives it back
        for (int round = 0; round < 2; round++)
        {
            clip.Scale(Gain(loudness - measure(clip)));
            foreach (var side in new[] { clip.Left, clip.Right })
                for (int i = 0; i < side.Length; i++) side[i] = Soften(side[i], Gain(Ceiling));
        }
        return clip;
    }

    /// <summary>Leaves everything below 60 % of the ceiling alone and bends the rest, so that nothing passes it.</summary>
    public static float Soften(float x, float ceiling)
    {
        float knee = 0.6f * ceiling, over = Math.Abs(x) - knee;
        return over <= 0 ? x : Math.Sign(x) * (knee + (ceiling - knee) * MathF.Tanh(over / (ceiling - knee)));
    }

    /// <summary>Integrated loudness in LUFS as every loudness meter shows it; silence does not count.</summary>
    public static double Loudness(Clip clip)
    {
        var blocks = Blocks(clip, 0.4, 0.1);
        double Mean(double gate) => Level(blocks.Where(x => Level(x) > gate).DefaultIfEmpty(1e-12).Average());
        return Mean(Mean(-70) - 10);
    }

    /// <summary>The loudest 0.4 s in LUFS.</summary>
    public static double Loudest(Clip clip)
    {
        var padded = new Clip(clip.Frames + Rate);
        clip.Left.CopyTo(padded.Left, Rate / 2);
        clip.Right.CopyTo(padded.Right, Rate / 2);
        return Level(Blocks(padded, 0.4, 0.02).Max());
    }

    static double Level(double power) => -0.691 + 10 * Math.Log10(power + 1e-12);

    static List<double> Blocks(Clip clip, double window, double step)
    {
        int hop = (int)(step * Rate), wide = (int)Math.Round(window / step);
        var power = new double[Math.Max(wide, clip.Frames / hop)];
        foreach (var side in new[] { clip.Left, clip.Right })
        {
            Filter head = Filter.HighShelf(1681.97, 4.0, 0.7072), low = Filter.High(38.135, 0.5003);   // how the ear weighs frequencies
            for (int i = 0; i < side.Length && i / hop < power.Length; i++)
            {
                double y = low.Step(head.Step(side[i]));
                power[i / hop] += y * y / hop;
            }
        }
        return [.. Enumerable.Range(0, power.Length - wide + 1).Select(i => power.AsSpan(i, wide).ToArray().Average())];
    }
}
