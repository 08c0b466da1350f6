using SkiaSharp;

namespace Torvik.Quenbar.Engine.Drawing;

enum StrokeKind : byte
{
    /// <summary>An image pixel for pixel.</summary>
    Resting,

    /// <summary>An image at its own size, between the pixels.</summary>
    Sliding,

    /// <summary>An image with a clear rim, turned or scaled.</summary>
    Free,
    Rectangle,
    Frame,
    Ellipse,

    // Each of these holds until its End.

    /// <summary>Along whole pixels.</summary>
    PixelClip,
    Clip,
    PieClip,
    Layer,
    Mask,
    InvertedMask,
    End,
}

/// <summary>One thing that a frame draws, or the beginning or end of what cuts the things after it.</summary>
struct Stroke
{
    public StrokeKind Kind;

    /// <summary>The rows of pixels that it may touch.</summary>
    public float Top, Bottom;

    /// <summary>To the window's pixels: from those of its image, else from the units of its box.</summary>
    public Matrix3x2 Matrix;

    public Box Box;
    public StoredImage? Image;

    /// <summary>Of an image or a layer only the opacity counts.</summary>
    public SKColor Color;

    /// <summary>The radius of the corners, or the part of a pie.</summary>
    public float Form;

    public float Line;
}

/// <summary>All that a frame draws, in its order. It is written once and then played by many cores at the same time.</summary>
sealed class FrameRecord
{
    Stroke[] _strokes = new Stroke[512];
    int _count;

    public ReadOnlySpan<Stroke> Strokes => _strokes.AsSpan(0, _count);

    public void Clear()
    {
        Array.Clear(_strokes, 0, _count);
        _count = 0;
    }

    public void Add(in Stroke stroke)
    {
        if (_count == _strokes.Length) Array.Resize(ref _strokes, 2 * _count);
        _strokes[_count++] = stroke;
    }
}
