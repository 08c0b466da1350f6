using SkiaSharp;

namespace Torvik.Quenbar.Engine.Drawing;

/// <summary>The room of one whole character, which may be several units of its string.</summary>
readonly record struct TextCell(int Start, int End, float Left, float Right, bool RunsLeft = false, int Line = 0);

/// <summary>A line in any script, set at size 1: the glyphs of each font, and a box for each character that no font has.</summary>
sealed class ShapedText
{
    public const float BoxWidth = 0.74f;

    public List<(FontFace Face, ushort[] Glyphs, SKPoint[] Places)> Runs { get; } = [];

    /// <summary>The left edge of each box.</summary>
    public List<float> Boxes { get; } = [];

    /// <summary>From left to right.</summary>
    public List<TextCell> Cells { get; } = [];

    public float Width { get; set; }

    public void Paint(SKCanvas canvas, SKPoint origin, float size, SKPaint paint, bool isOutline)
    {
        using var plain = new SKPaint { IsAntialias = true };
        foreach (var (face, glyphs, places) in Runs)
        {
            if (face.IsColored && isOutline) continue;
            using var font = new SKFont(face.Typeface, size) { Subpixel = true, Hinting = SKFontHinting.None };
            using var builder = new SKTextBlobBuilder();
            builder.AddPositionedRun(glyphs, font, Array.ConvertAll(places, place => new SKPoint(place.X * size, place.Y * size)));
            using var letters = builder.Build();
            if (letters != null) canvas.DrawText(letters, origin.X, origin.Y, face.IsColored ? plain : paint);
        }
        using var line = paint.Clone();
        line.Style = SKPaintStyle.Stroke;
        line.StrokeWidth += size * 0.06f;
        foreach (var left in Boxes)
        {
            var box = SKRect.Create(origin.X + (left + 0.13f) * size, origin.Y - 0.68f * size, (BoxWidth - 0.26f) * size, 0.65f * size);
            canvas.DrawRoundRect(box, size * 0.06f, size * 0.06f, line);
        }
    }
}
