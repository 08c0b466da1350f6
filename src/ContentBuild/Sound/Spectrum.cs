/*
 * Paints a clip as a bitmap with time across, frequency upwards and loudness as colour. Paint
 * transforms a window of samples around the middle of each column and keeps the strongest bin per
 * row. Colours wait for a second pass, because they are relative to the loudest level in the whole
 * picture.
 */
using SkiaSharp;
using Torvik.Quenbar.ContentBuild.Sound.Synthesis;

namespace Torvik.Quenbar.ContentBuild.Sound;

/// <summary>Which frequencies sound when.</summary>
static class Spectrum
{
    /// <summary>
    /// Must be a power of two, because Transform halves and doubles its way through the buffer.
    /// </summary>
    const int Window = 2048;
    const double Lowest = 80, Highest = 16000, Range = 70;   // Hz, Hz, decibels from black to white

    static readonly SKColor[] Heat = [new(0xFF000004), new(0xFF3B0F70), new(0xFF8C2981), new(0xFFDE4968), new(0xFFFE9F6D), new(0xFFFCFDBF)];

    public static SKBitmap Paint(Clip clip, int wide, int high)
    {
        var levels = new double[wide, high];
        // Lower than any level can be, since the 1e-9 below stops silence at -180 dB.
        var top = -200.0;
        var buffer = new Complex[Window];
        for (var x = 0; x < wide; x++)
        {
            var middle = (int)((x + 0.5) / wide * clip.Frames);
            for (var i = 0; i < Window; i++)
            {
                var at = middle - Window / 2 + i;
                var sample = at >= 0 && at < clip.Frames ? clip.Left[at] + clip.Right[at] : 0;
                // A Hann window, 0 at the edge and 1 in the middle, so that the cut ends do not
                // smear over the spectrum.
                buffer[i] = sample * (0.5 - 0.5 * Math.Cos(2 * Math.PI * i / Window));
            }
            Transform(buffer);
            for (var y = 0; y < high; y++)
            {
                var (from, to) = (BinAt((high - y - 1.0) / high), BinAt((high - y) / (double)high));
                var power = 0.0;
                // A low row can be narrower than one bin; Max makes it read at least the bin it
                // starts in.
                for (var bin = (int)from; bin <= Math.Max((int)from, (int)to - 1); bin++) power = Math.Max(power, buffer[bin].Magnitude);
                top = Math.Max(top, levels[x, y] = 20 * Math.Log10(power + 1e-9));
            }
        }
        var picture = new SKBitmap(wide, high);
        for (var x = 0; x < wide; x++)
            for (var y = 0; y < high; y++) picture.SetPixel(x, y, ColourOf((levels[x, y] - top + Range) / Range));
        return picture;
    }

    /// <summary>
    /// Equal steps in height are equal frequency ratios: 0 is 80 Hz, 1 is 16000 Hz and 0.5 about
    /// 1131 Hz.
    /// </summary>
    static double BinAt(double height) => Lowest * Math.Pow(Highest / Lowest, height) * Window / Signal.Rate;

    static SKColor ColourOf(double heat)
    {
        // 0.9999 keeps place under 5, so the index plus one stays in the array. Heat 0.5 gives
        // 2.5, halfway between the third and fourth colours.
        var place = Math.Clamp(heat, 0, 0.9999) * (Heat.Length - 1);
        var (a, b, part) = (Heat[(int)place], Heat[(int)place + 1], place % 1);
        byte Mix(byte from, byte to) => (byte)(from + (to - from) * part);
        return new(Mix(a.Red, b.Red), Mix(a.Green, b.Green), Mix(a.Blue, b.Blue));
    }

    /// <summary>The fast Fourier transform, in place.</summary>
    static void Transform(Complex[] values)
    {
        // Puts the values in bit-reversed order, which the merging below needs; k counts with its
        // bits reversed. Of 8 values, 1 (001) swaps with 4 (100), and i < k keeps a pair from
        // being swapped back.
        for (int i = 1, k = 0; i < values.Length; i++)
        {
            var bit = values.Length >> 1;
            for (; (k & bit) != 0; bit >>= 1) k ^= bit;
            k ^= bit;
            if (i < k) (values[i], values[k]) = (values[k], values[i]);
        }
        // Merges neighbouring transforms of half the size, 1 into 2, 2 into 4, up to the whole.
        for (var size = 2; size <= values.Length; size *= 2)
        {
            var turn = Complex.FromPolarCoordinates(1, -2 * Math.PI / size);
            for (var start = 0; start < values.Length; start += size)
            {
                var factor = Complex.One;
                for (var i = start; i < start + size / 2; i++, factor *= turn)
                {
                    var (even, odd) = (values[i], values[i + size / 2] * factor);
                    (values[i], values[i + size / 2]) = (even + odd, even - odd);
                }
            }
        }
    }
}
