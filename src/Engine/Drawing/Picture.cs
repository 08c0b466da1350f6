using SkiaSharp;

namespace Torvik.Quenbar.Engine.Drawing;

/// <summary>
/// A recorded drawing in design units. Its own origin is the point (0, 0) of its box: a scene puts that point on the
/// object's position, the interface puts the box's upper left corner there.
/// </summary>
public sealed class Picture(SKPicture drawing, Box box, Box slice) : Art
{
    const int Format = 1;

    public SKPicture Drawing { get; } = drawing;

    public override Box Box { get; } = box;

    /// <summary>Widths of the four edges that keep their size when the picture is stretched; all 0 for a plain picture.</summary>
    public Box Slice { get; } = slice;

    public bool IsSliced => Slice != default;

    internal override void Paint(SKCanvas canvas, Vector2 size)
    {
        if (!IsSliced)
        {
            canvas.Scale(size.X / Box.Width, size.Y / Box.Height);
            canvas.Translate(-Box.Left, -Box.Top);
            canvas.DrawPicture(Drawing);
            return;
        }
        // Too small for its edges: they shrink evenly.
        var fit = Math.Min(1, Math.Min(size.X / (Slice.Left + Slice.Right + 0.01f), size.Y / (Slice.Top + Slice.Bottom + 0.01f)));
        ReadOnlySpan<float> fromX = [0, Slice.Left, Box.Width - Slice.Right, Box.Width];
        ReadOnlySpan<float> fromY = [0, Slice.Top, Box.Height - Slice.Bottom, Box.Height];
        ReadOnlySpan<float> toX = [0, Slice.Left * fit, size.X - Slice.Right * fit, size.X];
        ReadOnlySpan<float> toY = [0, Slice.Top * fit, size.Y - Slice.Bottom * fit, size.Y];
        for (var row = 0; row < 3; row++)
            for (var column = 0; column < 3; column++)
                PaintPart(
                    canvas, new(fromX[column], fromY[row], fromX[column + 1], fromY[row + 1]),
                    new(toX[column], toY[row], toX[column + 1], toY[row + 1]));
    }

    void PaintPart(SKCanvas canvas, Box part, Box to)
    {
        if (to.Width <= 0 || to.Height <= 0) return;
        // Where edges meet, the line between them is stretched; a squeezed part would leave a thin gap there.
        if (part.Width <= 0 || to.Width < 1)
            part = part with { Left = part.Centre.X - HalfLine(to.Width), Right = part.Centre.X + HalfLine(to.Width) };
        if (part.Height <= 0 || to.Height < 1)
            part = part with { Top = part.Centre.Y - HalfLine(to.Height), Bottom = part.Centre.Y + HalfLine(to.Height) };
        canvas.Save();
        canvas.ClipRect(new(to.Left, to.Top, to.Right, to.Bottom), SKClipOperation.Intersect, antialias: false);   // hard edges: no seams
        canvas.Translate(to.Left, to.Top);
        canvas.Scale(to.Width / part.Width, to.Height / part.Height);
        canvas.Translate(-part.Left - Box.Left, -part.Top - Box.Top);
        canvas.DrawPicture(Drawing);
        canvas.Restore();
    }

    static float HalfLine(float space) => Math.Min(0.5f, space) / 2;

    public void Write(BinaryWriter writer)
    {
        writer.Write((byte)Format);
        foreach (var box in (ReadOnlySpan<Box>)[Box, Slice])
            foreach (var edge in (ReadOnlySpan<float>)[box.Left, box.Top, box.Right, box.Bottom]) writer.Write(edge);
        using var data = Drawing.Serialize();
        writer.Write((int)data.Size);
        writer.Write(data.AsSpan());
    }

    public static Picture Read(BinaryReader reader)
    {
        if (reader.ReadByte() != Format) throw new InvalidDataException("another format");
        Box Edges() => new(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle());
        var (box, slice) = (Edges(), Edges());
        using var data = SKData.CreateCopy(reader.ReadBytes(reader.ReadInt32()));
        return new(SKPicture.Deserialize(data) ?? throw new InvalidDataException("no drawing"), box, slice);
    }
}
