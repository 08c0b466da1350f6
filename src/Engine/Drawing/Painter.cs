using SkiaSharp;

namespace Torvik.Quenbar.Engine.Drawing;

/// <summary>
/// Draws one frame. Places are design units of whoever draws; the matrix leads from there to the window's pixels.
/// </summary>
public sealed class Painter : IDisposable
{
    internal const uint Untinted = 0xffffffff;

    /// <summary>What turns or grows is painted larger and drawn between the pixels.</summary>
    const float MasterScale = 1.5f;
    const int Rim = 2;   // clear pixels around what is drawn turned or scaled

    static readonly SKSamplingOptions Sharp = new(SKFilterMode.Nearest);
    static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    readonly ImageStore _store;
    readonly StripMarks _marks;
    readonly SKPaint _image = new();
    readonly SKPaint _shape = new() { IsAntialias = true };
    readonly SKRoundRect _round = new();
    readonly SKPathBuilder _path = new();
    SKCanvas _canvas = null!;
    long _frame;

    internal Painter(ImageStore store, StripMarks marks) => (_store, _marks) = (store, marks);

    /// <summary>From the current design units to pixels.</summary>
    public Matrix3x2 Matrix { get; set; }

    /// <summary>Everything is drawn with this opacity until it is set back.</summary>
    public float Alpha { get; set; } = 1;

    public bool Grey { get; set; }

    /// <summary>Pixels of one interface unit in this window.</summary>
    public float WindowScale { get; private set; } = 1;

    internal void Begin(SKCanvas canvas, float windowScale, long frame)
    {
        _canvas = canvas;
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
        _image.Color = new SKColor(255, 255, 255, (byte)MathF.Round(Math.Min(1, alpha) * 255));
        var colour = 0xff000000 | (uint)tint.R << 16 | (uint)tint.G << 8 | tint.B;
        var straight = Math.Abs(matrix.M12) < 0.0005f && Math.Abs(matrix.M21) < 0.0005f && matrix.M22 > 0;
        var growing = art is Picture { IsSliced: true } && site.IsGrowing(new(target.Width, target.Height), _frame);
        if (straight && site.Steady >= 2) DrawStraight(art, target, matrix, colour, site.Still >= 2, growing);
        else DrawFree(art, target, matrix, colour, site.Steady >= 2);
    }

    /// <summary>Draws something that never rests, such as a particle: no place is kept for it.</summary>
    public void DrawMoving(Art art, Vector2 at, float scale, float degrees, Color tint)
    {
        var alpha = Alpha * tint.Alpha;
        if (alpha <= 0.002f || scale <= 0) return;
        _image.Color = new SKColor(255, 255, 255, (byte)MathF.Round(Math.Min(1, alpha) * 255));
        var turned =
            Matrix3x2.CreateScale(scale) * Matrix3x2.CreateRotation(degrees * MathF.PI / 180) * Matrix3x2.CreateTranslation(at) * Matrix;
        DrawFree(art, art.Box, turned, 0xff000000 | (uint)tint.R << 16 | (uint)tint.G << 8 | tint.B, steadySize: false);
    }

    /// <summary>Pixels as they are: with rounded edges while it rests, between the pixels while it moves.</summary>
    void DrawStraight(Art art, Box target, in Matrix3x2 matrix, uint tint, bool still, bool growing)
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
        if (_store.Find(new(art, size, width, height, tint, Grey), _frame) is not { } image) return;
        _marks.Add(
            y1, y2,
            StripMarks.Mix(
                StripMarks.Mix(image.UniqueId, new Vector2(x1, y1)),
                (uint)_image.Color | (still ? 1UL << 32 : 0) | (mirrored ? 1UL << 33 : 0)));
        if (!mirrored) { _canvas.DrawImage(image, x1, y1, still ? Sharp : Smooth, _image); return; }
        _canvas.Save();
        _canvas.Translate(x1 + width, y1);
        _canvas.Scale(-1, 1);
        _canvas.DrawImage(image, 0, 0, still ? Sharp : Smooth, _image);
        _canvas.Restore();
    }

    void DrawFree(Art art, Box target, in Matrix3x2 matrix, uint tint, bool steadySize)
    {
        if (IsOutside(target, matrix)) return;
        var scaleX = MathF.Sqrt(matrix.M11 * matrix.M11 + matrix.M12 * matrix.M12);
        var scaleY = MathF.Sqrt(matrix.M21 * matrix.M21 + matrix.M22 * matrix.M22);
        var scale = Math.Max(scaleX, scaleY);
        if (scale < 0.001f) return;
        // One master serves a whole pop from nothing to full size; only what stays small or is larger gets its own.
        var master = MasterScale * WindowScale * MasterStep(scale / WindowScale, steadySize);
        var (width, height) = ((int)MathF.Ceiling(target.Width * master), (int)MathF.Ceiling(target.Height * master));
        if (_store.Find(new(art, new(target.Width, target.Height), width, height, tint, Grey, Rim), _frame) is not { } image) return;
        Mark(matrix, target, StripMarks.Mix(image.UniqueId, (uint)_image.Color));
        var (rimX, rimY) = (Rim * target.Width / width, Rim * target.Height / height);
        _canvas.Save();
        _canvas.Concat(Skia(matrix));
        _canvas.DrawImage(
            image, new SKRect(0, 0, image.Width, image.Height),
            new SKRect(target.Left - rimX, target.Top - rimY, target.Right + rimX, target.Bottom + rimY), Smooth, _image);
        _canvas.Restore();
    }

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

    /// <summary>Notes what is drawn into a box.</summary>
    void Mark(in Matrix3x2 matrix, Box box, ulong what)
    {
        var middle = Vector2.Transform(box.Centre, matrix).Y;
        var reach = (MathF.Abs(matrix.M12) * box.Width + MathF.Abs(matrix.M22) * box.Height) / 2 + 1;
        _marks.Add(middle - reach, middle + reach, StripMarks.Mix(StripMarks.Mix(what, matrix), box));
    }

    internal int Width { get; set; }

    internal int Height { get; set; }

    internal static SKMatrix Skia(in Matrix3x2 m) => new(m.M11, m.M21, m.M31, m.M12, m.M22, m.M32, 0, 0, 1);

    static SKColor Skia(Color colour, float alpha) =>
        new(colour.R, colour.G, colour.B, (byte)MathF.Round(colour.A * Math.Clamp(alpha, 0, 1)));

    public void Dispose()
    {
        _image.Dispose();
        _shape.Dispose();
        _round.Dispose();
        _path.Dispose();
    }

    public void Rectangle(Box box, Color fill, float radius = 0, float line = 0, Color lineColor = default)
    {
        _canvas.Save();
        _canvas.Concat(Skia(Matrix));
        var rect = new SKRect(box.Left, box.Top, box.Right, box.Bottom);
        if (fill.A > 0)
        {
            _shape.Style = SKPaintStyle.Fill;
            _shape.Color = Skia(fill, Alpha);
            Mark(Matrix, box, Sum('f', radius));
            _canvas.DrawRoundRect(rect, radius, radius, _shape);
        }
        if (line > 0)
        {
            _shape.Style = SKPaintStyle.Stroke;
            _shape.StrokeWidth = line;
            _shape.Color = Skia(lineColor, Alpha);
            Mark(Matrix, Grown(box, line), Sum('l', radius, line));
            _canvas.DrawRoundRect(rect, radius, radius, _shape);
        }
        _canvas.Restore();
    }

    public void Ellipse(Box box, Color fill)
    {
        _canvas.Save();
        _canvas.Concat(Skia(Matrix));
        _shape.Style = SKPaintStyle.Fill;
        _shape.Color = Skia(fill, Alpha);
        Mark(Matrix, box, Sum('o'));
        _canvas.DrawOval(new SKRect(box.Left, box.Top, box.Right, box.Bottom), _shape);
        _canvas.Restore();
    }

    /// <summary>Draws only inside the box until the clip is ended.</summary>
    public void BeginClip(Box box, float radius = 0)
    {
        _marks.Open(Cut(box, radius));
        _canvas.Save();
        _canvas.Concat(Skia(Matrix));
        var rect = new SKRect(box.Left, box.Top, box.Right, box.Bottom);
        if (radius > 0)
        {
            _round.SetRect(rect, radius, radius);
            _canvas.ClipRoundRect(_round, SKClipOperation.Intersect, antialias: true);
        }
        else _canvas.ClipRect(rect, SKClipOperation.Intersect, antialias: true);
        _canvas.ResetMatrix();
    }

    /// <summary>Draws only inside a pie that begins at the top and grows clockwise (or counter-clockwise with a negative amount).</summary>
    public void BeginPieClip(Box box, float amount)
    {
        _marks.Open(Cut(box, 1 + amount));
        _canvas.Save();
        _canvas.Concat(Skia(Matrix));
        var reach = box.Width + box.Height;
        var centre = box.Centre;
        if (Math.Abs(amount) >= 1) _path.AddRect(new(box.Left, box.Top, box.Right, box.Bottom));
        else
        {
            _path.MoveTo(centre.X, centre.Y);
            _path.ArcTo(new(centre.X - reach, centre.Y - reach, centre.X + reach, centre.Y + reach), -90, 360 * amount, false);
            _path.Close();
        }
        using var pie = _path.Detach();
        // the smaller the pie, the quicker it is cut
        _canvas.ClipRect(new(box.Left - 2, box.Top - 2, box.Right + 2, box.Bottom + 2), SKClipOperation.Intersect, antialias: false);
        _canvas.ClipPath(pie, SKClipOperation.Intersect, antialias: true);
        _canvas.ResetMatrix();
    }

    public void EndClip()
    {
        _canvas.Restore();
        _marks.Close();
    }

    /// <summary>Collects what follows, so that a mask can cut it and it can fade as one.</summary>
    public void BeginLayer(Box box, float alpha = 1)
    {
        _canvas.Save();
        _canvas.Concat(Skia(Matrix));
        _image.Color = new SKColor(255, 255, 255, (byte)MathF.Round(Math.Clamp(alpha, 0, 1) * 255));
        _marks.OpenLayer(StripMarks.Mix(Cut(box, 0), (uint)_image.Color));
        _canvas.SaveLayer(new SKRect(box.Left, box.Top, box.Right, box.Bottom), _image);
        _canvas.ResetMatrix();
    }

    /// <summary>What follows is the mask of the layer: only inside it, or only outside it, the layer stays visible.</summary>
    public void BeginMask(bool inverted)
    {
        using var cut = new SKPaint { BlendMode = inverted ? SKBlendMode.DstOut : SKBlendMode.DstIn };
        _canvas.SaveLayer(cut);
        _marks.OpenLayer(inverted ? 1u : 2u);
        _marks.Add(0, Height, 0);   // also where the mask draws nothing, it cuts
    }

    public void EndMask() => EndClip();

    public void EndLayer()
    {
        _canvas.Restore();
        EndClip();
    }

    static Box Grown(Box box, float by) => new(box.Left - by, box.Top - by, box.Right + by, box.Bottom + by);

    ulong Sum(char kind, float one = 0, float other = 0) =>
        StripMarks.Mix(StripMarks.Mix(kind, (uint)_shape.Color), new Vector2(one, other));

    ulong Cut(Box box, float form) => StripMarks.Mix(StripMarks.Mix(StripMarks.Mix(0, Matrix), box), form);
}
