/*
 * Derives size and centre from four edges, which are stored unordered: Right below Left gives a
 * negative width.
 */
namespace Torvik.Quenbar.Engine.Drawing;

/// <summary>A rectangle by its edges; y grows downwards.</summary>
public readonly record struct Box(float Left, float Top, float Right, float Bottom)
{
    public float Width => Right - Left;

    public float Height => Bottom - Top;

    public Vector2 Centre => new((Left + Right) / 2, (Top + Bottom) / 2);

    /// <summary>
    /// Right and bottom edges are outside, so boxes side by side never share a point.
    /// </summary>
    public bool Contains(Vector2 point) => point.X >= Left && point.X < Right && point.Y >= Top && point.Y < Bottom;

    public static Box Of(float x, float y, float width, float height) => new(x, y, x + width, y + height);
}
