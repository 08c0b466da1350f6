namespace Torvik.Quenbar.Engine.Drawing;

/// <summary>
/// How the game's portrait stage lies in the window: 1080 units wide, as high as the window wants between two limits,
/// with bars at the sides where the window is wider.
/// </summary>
public sealed class View
{
    public const float Width = 1080;
    public const float DesignHeight = 2340;
    public const float LowestHeight = 2200;
    public const float GreatestHeight = 2500;

    public View(int width, int height) => Resize(width, height);

    public int PixelWidth { get; private set; }

    public int PixelHeight { get; private set; }

    /// <summary>Height of the stage in units.</summary>
    public float Height { get; private set; }

    /// <summary>Pixels of one unit.</summary>
    public float Scale { get; private set; }

    /// <summary>The stage's upper left corner in pixels.</summary>
    public Vector2 Offset { get; private set; }

    /// <summary>Grows with every change of the window's size.</summary>
    public int Version { get; private set; }

    public Matrix3x2 ToPixels => new(Scale, 0, 0, Scale, Offset.X, Offset.Y);

    public void Resize(int width, int height)
    {
        if ((width, height) == (PixelWidth, PixelHeight)) return;
        (PixelWidth, PixelHeight) = (Math.Max(1, width), Math.Max(1, height));
        var wanted = Width * PixelHeight / PixelWidth;
        // with bars at the sides nothing need be cramped
        Height = wanted < LowestHeight ? DesignHeight : Math.Min(wanted, GreatestHeight);
        Scale = Math.Min(PixelWidth / Width, PixelHeight / Height);
        Offset = new(MathF.Round((PixelWidth - Width * Scale) / 2), MathF.Round((PixelHeight - Height * Scale) / 2));
        Version++;
    }

    public Vector2 ToUnits(Vector2 pixels) => (pixels - Offset) / Scale;
}
