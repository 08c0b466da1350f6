using SkiaSharp;

namespace Torvik.Quenbar.Engine.Drawing;

/// <summary>
/// Whatever can be painted at any size: a recorded picture, a written text, a plain shape. The store turns it into
/// pixels once for every size that is on screen.
/// </summary>
public abstract class Art
{
    /// <summary>What it covers in design units, outlines included. Its point (0, 0) is the art's own origin.</summary>
    public abstract Box Box { get; }

    /// <summary>Nobody can ask for it again: the store keeps its pixels only while they are on screen.</summary>
    internal bool IsForgotten { get; set; }

    /// <summary>Paints in design units, its box's upper left corner at (0, 0), stretched to the given size.</summary>
    internal abstract void Paint(SKCanvas canvas, Vector2 size);
}
