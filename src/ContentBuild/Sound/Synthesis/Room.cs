/*
 * Turns a dry stereo clip into its reverberation. Fill sends the input two ways: through a ring
 * buffer whose taps give the early echoes, and through two pairs of Smear into eight feedback
 * delay lines that give the tail. Even lines feed the left output and odd ones the right, but they
 * are mixed before being written back, so both sides share one tail. Buffers and filter states are
 * local to a call, so Small keeps nothing between calls.
 */
using static Torvik.Quenbar.ContentBuild.Sound.Synthesis.Signal;

namespace Torvik.Quenbar.ContentBuild.Sound.Synthesis;

/// <summary>A small wooden room: a few early echoes, then eight lines that feed each other and lose their treble first.</summary>
sealed class Room(double seconds, double treble, double level)
{
    public static readonly Room Small = new(0.9, 0.28, 1.35);

    static readonly int[] Lines = [863, 1021, 1187, 1361, 1559, 1777, 1999, 2251];
    static readonly (int Delay, float Gain)[] EarlyLeft = [(331, 0.50f), (587, -0.36f), (857, 0.33f), (1213, -0.22f)];
    static readonly (int Delay, float Gain)[] EarlyRight = [(401, 0.48f), (653, 0.36f), (941, -0.30f), (1319, 0.20f)];

    /// <summary>Replaces a sound by its echo. A loop is run twice, so that its start holds the echo of its end.</summary>
    public void Fill(Clip clip, bool loop)
    {
        int n = clip.Frames;
        float[] left = clip.Left, right = clip.Right, outLeft = new float[n], outRight = new float[n];
        const int window = 2048;
        // Left fills the first half, right the second. The window must stay a power of two for the
        // masks and longer than the largest delay, 1319.
        var early = new float[window * 2];
        var lines = Lines.Select(length => new float[length]).ToArray();
        // The loss per trip that adds up to 60 dB after the given seconds; at 0.9 seconds the line
        // of 863 samples keeps about 0.86.
        var keep = Lines.Select(length => (float)Math.Pow(10, -3.0 * length / Rate / seconds)).ToArray();
        var shade = Lines.Select(length =>
        {
            // The extra loss of the highest frequencies, so that they die in seconds * treble,
            // about 0.25 for Small. The next line solves for the smoothing factor of a one-pole
            // low-pass with that gain at the top and 1 at the bottom.
            double ratio = Math.Pow(10, -3.0 * length / Rate / seconds * (1 / treble - 1));
            return (float)((1 - ratio) / (1 + ratio));
        })
            .ToArray();
        var at = new int[8];
        Span<float> dull = stackalloc float[8], x = stackalloc float[8];
        Smear a1 = new(241), a2 = new(367), b1 = new(269), b2 = new(401);
        // The lines and filters are not cleared between passes, and the second pass overwrites the
        // output of the first. Both must read the dry input, so the result is copied back only at
        // the end.
        for (int pass = loop ? 0 : 1; pass < 2; pass++)
            for (int i = 0; i < n; i++)
            {
                int e = i & (window - 1);
                early[e] = left[i];
                early[window + e] = right[i];
                float l = 0, r = 0;
                foreach (var (delay, gain) in EarlyLeft) l += gain * early[(i - delay) & (window - 1)];
                foreach (var (delay, gain) in EarlyRight) r += gain * early[window + ((i - delay) & (window - 1))];
                float a = a2.Step(a1.Step(0.7f * left[i] + 0.3f * right[i])), b = b2.Step(b1.Step(0.7f * right[i] + 0.3f * left[i]));
                for (int k = 0; k < 8; k++)
                {
                    float y = lines[k][at[k]] * keep[k];
                    x[k] = dull[k] = y + shade[k] * (dull[k] - y);
                }
                outLeft[i] = (float)level * (0.55f * l + 0.42f * (x[0] - x[2] + x[4] - x[6]));
                outRight[i] = (float)level * (0.55f * r + 0.42f * (x[1] - x[3] + x[5] - x[7]));
                for (int step = 1; step < 8; step *= 2)                                      // every line speaks to every line
                    for (int k = 0; k < 8; k++)
                        if ((k & step) == 0) (x[k], x[k + step]) = (x[k] + x[k + step], x[k] - x[k + step]);
                for (int k = 0; k < 8; k++)
                {
                    // 0.35355339 is 1/√8, which keeps the energy of the mix unchanged; only keep
                    // and shade make the tail fade. A larger factor could make it grow.
                    lines[k][at[k]] = x[k] * 0.35355339f + (k % 2 == 0 ? a : b);
                    if (++at[k] >= Lines[k]) at[k] = 0;
                }
            }
        outLeft.CopyTo(left, 0);
        outRight.CopyTo(right, 0);
        clip.Through(Filter.High(180, 0.6)).Through(Filter.HighShelf(5500, -5));
    }

    /// <summary>Spreads a click over time without colouring it.</summary>
    sealed class Smear(int length)
    {
        readonly float[] _line = new float[length];
        int _at;

        public float Step(float x)
        {
            // An all-pass: both lines must use the same 0.62, or some frequencies would come out
            // louder than others.
            float old = _line[_at], y = old - 0.62f * x;
            _line[_at] = x + 0.62f * y;
            if (++_at >= _line.Length) _at = 0;
            return y;
        }
    }
}
