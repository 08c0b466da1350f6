namespace Torvik.Quenbar.Engine.Drawing;

public enum TextAlign { Left, Centre, Right }

/// <summary>How letters look. A rounded face lies on a thick outline that reaches a little lower.</summary>
public sealed record TextStyle
{
    public float Size { get; init; } = 44;

    public Color Color { get; init; } = Color.White;

    /// <summary>The lower colour of a face that changes from top to bottom.</summary>
    public Color? Bottom { get; init; }

    /// <summary>Width of the outline as a part of the size; 0 for none.</summary>
    public float Outline { get; init; }

    public Color OutlineColor { get; init; } = new(0x4b, 0x2a, 0x2e);

    /// <summary>How much lower the outline lies, as a part of the size.</summary>
    public float Drop { get; init; } = 0.05f;

    /// <summary>Line height as a part of the size.</summary>
    public float Leading { get; init; } = 1.24f;
}
