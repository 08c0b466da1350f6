/*
 * Shows one picture at an object's place, whole or partly filled. Setting Src loads Art, Bounds
 * turns Size into the box, and Draw paints Art into it. For a partial fill, BeginFill opens a clip
 * that Draw closes after painting.
 */
namespace Torvik.Quenbar.Engine.Scenes;

public enum FillKind { None, Horizontal, Vertical, Clockwise, CounterClockwise, FromRight }

/// <summary>A picture in the world.</summary>
public sealed class Sprite : SceneRenderer
{
    string _src = "";
    DrawSite _site;

    /// <summary>Address of the picture; an empty one shows nothing.</summary>
    public string Src
    {
        get => _src;
        set
        {
            // An unchanged address loads nothing, so an Art set directly stays until Src gets a
            // different value.
            if (_src == value) return;
            _src = value;
            Art = value.Length == 0 ? null : Game.Current.Content.Picture(value);
        }
    }

    public Art? Art { get; set; }

    /// <summary>Width and height in world units; nothing keeps the picture's own.</summary>
    public Vector2 Size { get; set; }

    public FillKind Fill { get; set; }

    /// <summary>How much of it is visible, 0 to 1.</summary>
    public float Amount { get; set; } = 1;

    public bool Mirrored { get; set; }

    /// <summary>
    /// Half of 100 interface units per world unit: a Size of 2 by 1 spans -100 to 100 across and
    /// -50 to 50 down.
    /// </summary>
    public override Box Bounds => Size == default ? Art?.Box ?? default : new(-Size.X * 50, -Size.Y * 50, Size.X * 50, Size.Y * 50);

    protected internal override void Draw(Painter painter)
    {
        if (Art == null || (Fill != FillKind.None && Amount <= 0)) return;
        var box = Bounds;
        var matrix = painter.Matrix;
        // Multiplied in front, the flip happens about the object's own place, before its
        // transform.
        if (Mirrored) painter.Matrix = Matrix3x2.CreateScale(-1, 1) * matrix;
        var clipped = Fill != FillKind.None && Amount < 1;
        if (clipped) BeginFill(painter, box, Fill, Amount);
        painter.Draw(Art, ref _site, box, Color);
        if (clipped) painter.EndClip();
        painter.Matrix = matrix;
    }

    internal static void BeginFill(Painter painter, Box box, FillKind kind, float amount)
    {
        if (kind == FillKind.Horizontal) painter.BeginClip(box with { Right = box.Left + box.Width * amount });
        else if (kind == FillKind.FromRight) painter.BeginClip(box with { Left = box.Right - box.Width * amount });
        else if (kind == FillKind.Vertical) painter.BeginClip(box with { Top = box.Bottom - box.Height * amount });
        else painter.BeginPieClip(box, kind == FillKind.Clockwise ? amount : -amount);
    }
}
