using System.Globalization;
using SkiaSharp;

namespace Torvik.Quenbar.Engine.Drawing;

/// <summary>The game's one typeface. What it cannot set letter by letter goes to the shaper, which is not even loaded before.</summary>
static class Font
{
    /// <summary>Stroke around a letter's face in its own colour, as a part of the size: it rounds the corners.</summary>
    public const float Roundness = 0.04f;

    public static readonly SKTypeface Face = Load();

    static readonly Lazy<TextShaper> Shaper = new(() => new(InstalledFonts.OfThisComputer()));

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

    /// <summary>Null for a simple text: one whose letters are all in this font and just follow each other to the right.</summary>
    public static ShapedText? Shaped(ReadOnlySpan<char> text) => IsSimple(text) ? null : Shaper.Value.Shape(text);

    public static bool IsSimple(ReadOnlySpan<char> text)
    {
        if (!text.ContainsAnyExceptInRange(' ', '~')) return true;
        foreach (var letter in text)
        {
            if (char.IsAscii(letter) && !char.IsControl(letter)) continue;
            var standsAlone = char.GetUnicodeCategory(letter) is not (UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark
                or UnicodeCategory.Surrogate or UnicodeCategory.Format or UnicodeCategory.Control);
            if (!standsAlone || TextDirection.RunsLeft(letter) || !(_font ?? Of(1)).ContainsGlyph(letter)) return false;
        }
        return true;
    }

    public static float Width(ReadOnlySpan<char> text, float size)
    {
        if (text.IsEmpty) return 0;
        return Shaped(text) is { } shaped ? shaped.Width * size : Of(size).MeasureText(text) + text.Length * size * Roundness;
    }

    /// <summary>The room of each character at size 1, from left to right.</summary>
    public static IReadOnlyList<TextCell> Cells(string text)
    {
        const float Measured = 100;
        if (text.Length == 0) return [];
        if (Shaped(text) is { } shaped) return shaped.Cells;
        var right = 0f;
        var widths = Of(Measured).GetGlyphWidths(text);
        return [.. widths.Select((width, i) => new TextCell(i, i + 1, right, right += width / Measured + Roundness))];
    }
}
