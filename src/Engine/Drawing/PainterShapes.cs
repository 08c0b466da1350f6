using SkiaSharp;

namespace Torvik.Quenbar.Engine.Drawing;

/// <summary>Plain shapes, clips and layers.</summary>
public sealed partial class Painter
{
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
