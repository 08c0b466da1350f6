/*
 * Holds a colour as four bytes, mixes it and converts it to and from hexadecimal text. TryParse
 * does the reading and Parse adds the exception; what ToString writes, TryParse reads back as the
 * same colour.
 */
using System.Globalization;

namespace Torvik.Quenbar.Engine.Drawing;

public readonly record struct Color(byte R, byte G, byte B, byte A = 255)
{
    public static Color White => new(255, 255, 255);

    public static Color Black => new(0, 0, 0);

    /// <summary>
    /// White without opacity, so mixing it with White changes alpha alone.
    /// </summary>
    public static Color Transparent => new(255, 255, 255, 0);

    public float Alpha => A / 255f;

    public Color WithAlpha(float alpha) => this with { A = (byte)MathF.Round(Math.Clamp(alpha, 0, 1) * 255) };

    public static Color Mix(Color from, Color to, float way)
    {
        // Keeps each mixed part between its two ends, hence within a byte.
        way = Math.Clamp(way, 0, 1);
        byte Part(byte a, byte b) => (byte)MathF.Round(a + (b - a) * way);
        return new(Part(from.R, to.R), Part(from.G, to.G), Part(from.B, to.B), Part(from.A, to.A));
    }

    /// <summary>Reads "#rrggbb" and "#rrggbbaa".</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Color color)
    {
        color = default;
        if (text.Length is not (7 or 9) || text[0] != '#') return false;
        if (!uint.TryParse(text[1..], NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var value)) return false;
        // Without alpha digits the colour is opaque: ff9933 is shifted to ff993300, then becomes
        // ff9933ff.
        if (text.Length == 7) value = (value << 8) | 255;
        color = new((byte)(value >> 24), (byte)(value >> 16), (byte)(value >> 8), (byte)value);
        return true;
    }

    public static Color Parse(string text) =>
        TryParse(text, out var color) ? color : throw new FormatException($"'{text}' is no colour like #ff9933");

    /// <summary>
    /// Alpha is left out at 255, which TryParse fills in again.
    /// </summary>
    public override string ToString() => A == 255 ? $"#{R:x2}{G:x2}{B:x2}" : $"#{R:x2}{G:x2}{B:x2}{A:x2}";
}
