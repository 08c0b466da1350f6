using SkiaSharp;

namespace Torvik.Quenbar.Engine.Drawing;

/// <summary>The game's one typeface, in the sizes that are written.</summary>
static class Font
{
    /// <summary>Stroke around a letter's face in its own colour, as a part of the size: it rounds the corners.</summary>
    public const float Roundness = 0.04f;

    static readonly SKTypeface Face = Load();

    [ThreadStatic] static Dictionary<float, SKFont>? _sizes;

    static SKTypeface Load()
    {
        using var stream = typeof(Font).Assembly.GetManifestResourceStream("font.ttf") ?? throw new InvalidOperationException("The game's font is missing");
        return SKTypeface.FromStream(stream) ?? throw new InvalidOperationException("The game's font is damaged");
    }

    public static SKFont Of(float size)
    {
        var sizes = _sizes ??= [];
        if (!sizes.TryGetValue(size, out var font)) sizes[size] = font = new SKFont(Face, size) { Subpixel = true, Hinting = SKFontHinting.None };
        return font;
    }

    public static float Width(ReadOnlySpan<char> text, float size) => text.IsEmpty ? 0 : Of(size).MeasureText(text) + text.Length * size * Roundness;

    public static bool Has(char letter) => Of(32).ContainsGlyph(letter);
}
