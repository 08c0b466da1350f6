using SkiaSharp;

namespace Torvik.Quenbar.Engine.Drawing;

/// <summary>
/// A recorded drawing in design units. Its own origin is the point (0, 0) of its box: a scene puts that point on the
/// object's position, the interface puts the box's upper left corner there.
/// </summary>
public sealed class Picture(SKPicture drawing, Box box, Box slice)
{
    const int Format = 1;

    public SKPicture Drawing { get; } = drawing;

    /// <summary>What the drawing covers, outlines included.</summary>
    public Box Box { get; } = box;

    /// <summary>Widths of the four edges that keep their size when the picture is stretched; all 0 for a plain picture.</summary>
    public Box Slice { get; } = slice;

    public bool IsSliced => Slice != default;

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
