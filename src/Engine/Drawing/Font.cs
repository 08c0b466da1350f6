using SkiaSharp;

namespace Torvik.Quenbar.Engine.Drawing;

/// <summary>The game's one typeface.</summary>
static class Font
{
    /// <summary>Stroke around a letter's face in its own colour, as a part of the size: it rounds the corners.</summary>
    public const float Roundness = 0.04f;

    static readonly SKTypeface Face = Load();

    [ThreadStatic] static SKFont? _font;

    static SKTypeface Load()
    {
        using var stream = typeof(Font).Assembly.GetManifestResourceStream("font.ttf")
            ?? throw new InvalidOperationException("The game's font is missing");
        return SKTypeface.FromStream(stream) ?? throw new InvalidOperationException("The game's font is damaged");
    }

    /// <summary>Has this size until the same thread asks for another one.</summary>
    public static SKFont Of(float size)
    {
        _font ??= new SKFont(Face) { Subpixel = true, Hinting = SKFontHinting.None };
        _font.Size = size;
        return _font;
    }

    public static float Width(ReadOnlySpan<char> text, float size) =>
        text.IsEmpty ? 0 : Of(size).MeasureText(text) + text.Length * size * Roundness;
}
