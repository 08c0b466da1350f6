using SkiaSharp;

namespace Torvik.Quenbar.Engine.Drawing;

/// <summary>
/// Draws one frame. Places are design units of whoever draws; the matrix leads from there to the window's pixels.
/// </summary>
public sealed class Painter
{
    internal const uint Untinted = 0xffffffff;

    /// <summary>What turns or grows is painted larger and drawn between the pixels.</summary>
    const float MasterScale = 1.5f;

    /// <summary>Units from which on that costs too much and shows too little: rays, glows and whole panels.</summary>
    const float Vast = 780;

    const int Rim = 2;   // clear pixels around what is drawn turned or scaled

    readonly ImageStore _store;
    readonly StripMarks _marks;
    readonly FrameRecord _record;
    long _frame;

    internal Painter(ImageStore store, StripMarks marks, FrameRecord record) => (_store, _marks, _record) = (store, marks, record);

    /// <summary>From the current design units to pixels.</summary>
    public Matrix3x2 Matrix { get; set; }

    /// <summary>Everything is drawn with this opacity until it is set back.</summary>
    public float Alpha { get; set; } = 1;

    public bool Grey { get; set; }

    /// <summary>Pixels of one interface unit in this window.</summary>
    public float WindowScale { get; private set; } = 1;

    internal void Begin(float windowScale, long frame)
    {
        _record.Clear();
        _frame = frame;
        _marks.Begin(Height);
        WindowScale = windowScale;
        Matrix = Matrix3x2.Identity;
        Alpha = 1;
        Grey = false;
    }

    /// <summary>Draws an art at its own size, its origin at a point.</summary>
    public void Draw(Art art, ref DrawSite site, Vector2 at = default, Color? tint = null)
    {
        var box = art.Box;
        Draw(art, ref site, new Box(at.X + box.Left, at.Y + box.Top, at.X + box.Right, at.Y + box.Bottom), tint ?? Color.White);
    }

    /// <summary>Draws an art stretched into a box.</summary>
    public void Draw(Art art, ref DrawSite site, Box target, Color tint)
    {
        var alpha = Alpha * tint.Alpha;
        var matrix = Matrix;
        site.Note(matrix, _frame, WindowScale);
        if (alpha <= 0.002f || target.Width <= 0 || target.Height <= 0) return;
        var colour = Skia(tint, Alpha);
        var growing = art is Picture { IsSliced: true } && site.IsGrowing(new(target.Width, target.Height), _frame);
        if (IsStraight(matrix) && site.Steady >= 2) DrawStraight(art, target, matrix, colour, site.Still >= 2, growing);
        else DrawFree(art, target, matrix, colour, site.Steady >= 2);
    }

    /// <summary>Draws something that never rests, such as a particle: no place is kept for it.</summary>
    public void DrawMoving(Art art, Vector2 at, float scale, float degrees, Color tint)
    {
        var alpha = Alpha * tint.Alpha;
        if (alpha <= 0.002f || scale <= 0) return;
        var turned =
            Matrix3x2.CreateScale(scale) * Matrix3x2.CreateRotation(degrees * MathF.PI / 180) * Matrix3x2.CreateTranslation(at) * Matrix;
        DrawFree(art, art.Box, turned, Skia(tint, Alpha), steadySize: false);
    }

    /// <summary>Pixels as they are: with rounded edges while it rests, between the pixels while it moves.</summary>
    void DrawStraight(Art art, Box target, in Matrix3x2 matrix, SKColor tint, bool still, bool growing)
    {
        var (x1, x2) = (target.Left * matrix.M11 + matrix.M31, target.Right * matrix.M11 + matrix.M31);
        var (y1, y2) = (target.Top * matrix.M22 + matrix.M32, target.Bottom * matrix.M22 + matrix.M32);
        var mirrored = x2 < x1;
        if (mirrored) (x1, x2) = (x2, x1);
        if (x2 <= 0 || y2 <= 0 || x1 >= Width || y1 >= Height) return;
        int width, height;
        if (still)
        {
            (x1, x2, y1, y2) = (MathF.Round(x1), MathF.Round(x2), MathF.Round(y1), MathF.Round(y2));
            (width, height) = ((int)Math.Max(1, x2 - x1), (int)Math.Max(1, y2 - y1));
        }
        else (width, height) = (Math.Max(1, (int)MathF.Round(x2 - x1)), Math.Max(1, (int)MathF.Round(y2 - y1)));
        // While a frame grows, one image serves for all its sizes within a pixel.
        var size = growing ? new Vector2(width / MathF.Abs(matrix.M11), height / matrix.M22) : new(target.Width, target.Height);
        if (_store.Find(new(art, size, width, height, (uint)tint.WithAlpha(255), Grey), _frame) is not { } image) return;
        Matrix3x2 place = mirrored ? new(-1, 0, 0, 1, x1 + width, y1) : new(1, 0, 0, 1, x1, y1);
        Add(still ? StrokeKind.Resting : StrokeKind.Sliding, image, place, tint);
    }

    void DrawFree(Art art, Box target, in Matrix3x2 matrix, SKColor tint, bool steadySize)
    {
        if (IsOutside(target, matrix)) return;
        var scaleX = MathF.Sqrt(matrix.M11 * matrix.M11 + matrix.M12 * matrix.M12);
        var scaleY = MathF.Sqrt(matrix.M21 * matrix.M21 + matrix.M22 * matrix.M22);
        var scale = Math.Max(scaleX, scaleY);
        if (scale < 0.001f) return;
        // One master serves a whole pop from nothing to full size; only what stays small or is larger gets its own.
        var step = MasterStep(scale / WindowScale, steadySize);
        var master = WindowScale * step * (Math.Min(target.Width, target.Height) * step < Vast ? MasterScale : 1);
        var (width, height) = ((int)MathF.Ceiling(target.Width * master), (int)MathF.Ceiling(target.Height * master));
        var key = new ImageKey(art, new(target.Width, target.Height), width, height, (uint)tint.WithAlpha(255), Grey, Rim);
        if (_store.Find(key, _frame) is not { } image) return;
        var (unitsX, unitsY) = (target.Width / width, target.Height / height);   // of one of its pixels
        var toUnits = new Matrix3x2(unitsX, 0, 0, unitsY, target.Left - Rim * unitsX, target.Top - Rim * unitsY);
        Add(StrokeKind.Free, image, toUnits * matrix, tint);
    }

    static bool IsStraight(in Matrix3x2 matrix) => Math.Abs(matrix.M12) < 0.0005f && Math.Abs(matrix.M21) < 0.0005f && matrix.M22 > 0;

    static float MasterStep(float scale, bool steady)
    {
        if (scale > 1.25f) return MathF.Pow(2, MathF.Ceiling(MathF.Log2(scale / 1.25f)));
        return steady && scale < 0.6f ? Math.Max(0.125f, MathF.Pow(2, MathF.Ceiling(MathF.Log2(scale / 1.2f)))) : 1;
    }

    bool IsOutside(Box box, in Matrix3x2 matrix)
    {
        var centre = Vector2.Transform(box.Centre, matrix);
        var reach = Vector2.TransformNormal(new(box.Width / 2, box.Height / 2), matrix).Length()
            + Vector2.TransformNormal(new(box.Width / 2, -box.Height / 2), matrix).Length();
        return centre.X + reach < 0 || centre.Y + reach < 0 || centre.X - reach > Width || centre.Y - reach > Height;
    }

    internal int Width { get; set; }

    internal int Height { get; set; }

    static SKColor Skia(Color colour, float alpha) =>
        new(colour.R, colour.G, colour.B, (byte)MathF.Round(Math.Clamp(colour.A * alpha, 0, 255)));

    public void Rectangle(Box box, Color fill, float radius = 0, float line = 0, Color lineColor = default)
    {
        if (fill.A > 0) Add(new() { Kind = StrokeKind.Rectangle, Matrix = Matrix, Box = box, Color = Skia(fill, Alpha), Form = radius });
        if (line > 0)
            Add(new() { Kind = StrokeKind.Frame, Matrix = Matrix, Box = box, Color = Skia(lineColor, Alpha), Form = radius, Line = line });
    }

    public void Ellipse(Box box, Color fill) =>
        Add(new() { Kind = StrokeKind.Ellipse, Matrix = Matrix, Box = box, Color = Skia(fill, Alpha) });

    /// <summary>Draws only inside the box until the clip is ended. An upright one without a radius ends on whole pixels.</summary>
    public void BeginClip(Box box, float radius = 0)
    {
        if (radius > 0 || !IsStraight(Matrix) || Matrix.M11 <= 0)
        {
            Add(new() { Kind = StrokeKind.Clip, Matrix = Matrix, Box = box, Form = radius });
            return;
        }
        var from = PixelAt(new(box.Left, box.Top));
        var to = Vector2.Max(from, PixelAt(new(box.Right, box.Bottom)));
        Add(new() { Kind = StrokeKind.PixelClip, Matrix = Matrix3x2.Identity, Box = new(from.X, from.Y, to.X, to.Y) });
    }

    /// <summary>The nearest corner of a pixel in the window, whatever the numbers are.</summary>
    Vector2 PixelAt(Vector2 point) =>
        Vector2.MinNumber(Vector2.MaxNumber(Vector2.Round(Vector2.Transform(point, Matrix)), Vector2.Zero), new(Width, Height));

    /// <summary>Draws only inside a pie that begins at the top and grows clockwise (or counter-clockwise with a negative amount).</summary>
    public void BeginPieClip(Box box, float amount) => Add(new() { Kind = StrokeKind.PieClip, Matrix = Matrix, Box = box, Form = amount });

    public void EndClip()
    {
        _record.Add(new() { Kind = StrokeKind.End });
        _marks.Close();
    }

    /// <summary>Collects what follows, so that a mask can cut it and it can fade as one.</summary>
    public void BeginLayer(Box box, float alpha = 1) =>
        Add(new() { Kind = StrokeKind.Layer, Matrix = Matrix, Box = box, Color = Skia(Color.White, alpha) });

    /// <summary>What follows is the mask of the layer: only inside it, or only outside it, the layer stays visible.</summary>
    public void BeginMask(bool inverted)
    {
        var kind = inverted ? StrokeKind.InvertedMask : StrokeKind.Mask;
        Add(new() { Kind = kind, Matrix = Matrix3x2.Identity, Box = new(0, 0, Width, Height) });
        _marks.Add(0, Height, 0);   // also where the mask draws nothing, it cuts
    }

    public void EndMask() => EndClip();

    public void EndLayer() => EndClip();

    void Add(StrokeKind kind, StoredImage image, in Matrix3x2 matrix, SKColor tint) =>
        Add(new() { Kind = kind, Image = image, Matrix = matrix, Box = new(0, 0, image.Pixels.Width, image.Pixels.Height), Color = tint });

    /// <summary>Records it, and notes in which strips it shows.</summary>
    void Add(Stroke stroke)
    {
        var (matrix, box) = (stroke.Matrix, stroke.Box);
        var spill = stroke.Kind == StrokeKind.PieClip ? 4 : 2 * stroke.Line;
        var middle = Vector2.Transform(box.Centre, matrix).Y;
        var reach = (MathF.Abs(matrix.M12 * (box.Width + spill)) + MathF.Abs(matrix.M22 * (box.Height + spill))) / 2 + 1;
        (stroke.Top, stroke.Bottom) = (middle - reach, middle + reach);
        _record.Add(stroke);
        var look = StripMarks.Mix(StripMarks.Mix(stroke.Image?.Id ?? 0, (uint)stroke.Kind), (uint)stroke.Color);
        var what = StripMarks.Mix(StripMarks.Mix(StripMarks.Mix(look, matrix), box), new Vector2(stroke.Form, stroke.Line));
        if (stroke.Kind >= StrokeKind.Layer) _marks.OpenLayer(what);
        else if (stroke.Kind >= StrokeKind.PixelClip) _marks.Open(what);
        else _marks.Add(stroke.Top, stroke.Bottom, what);
    }
}
