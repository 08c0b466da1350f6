/*
 * Walks once through the strokes of a frame and draws those that touch the given area. Clips,
 * layers and masks open a level that lasts until its End stroke: Open saves the canvas state and
 * _plain together, and Close brings both back. Strokes carry window coordinates, which Use shifts
 * to the area's own origin. While _plain has a value, turned images go straight into the window's
 * memory through TurnedImage; otherwise they are drawn through the canvas like the rest.
 */
using SkiaSharp;

namespace Torvik.Quenbar.Engine.Drawing;

/// <summary>Plays a recorded frame onto a canvas. Each thread needs its own.</summary>
sealed class StrokePlayer : IDisposable
{
    static readonly SKSamplingOptions Sharp = new(SKFilterMode.Nearest);
    static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    readonly SKPaint _image = new();
    readonly SKPaint _shape = new() { IsAntialias = true };
    readonly SKPaint _mask = new();
    readonly SKRoundRect _round = new();
    readonly Dictionary<int, SKPath> _pies = [];   // of radius 1, by their degrees
    /// <summary>
    /// What Close needs: the canvas's save count and the _plain that held outside the level.
    /// </summary>
    readonly Stack<(int Saved, SKRectI? Plain)> _open = new();
    SKCanvas _canvas = null!;
    SKRectI _area;

    /// <summary>The pixels that may be written directly; null inside a layer or a clip with soft edges.</summary>
    SKRectI? _plain;

    /// <param name="area">The part of the window that the canvas stands for.</param>
    /// <param name="window">Its pixels, if they lie in memory.</param>
    public void Play(FrameRecord frame, SKCanvas canvas, SKRectI area, Pixels? window = null)
    {
        _canvas = canvas;
        _area = area;
        _plain = window == null ? null : area;
        // Undone at the end, so the caller's canvas gets back its matrix and clip.
        var before = canvas.Save();
        var skipped = 0;   // clips and layers that are open, but lie outside the area
        foreach (ref readonly var stroke in frame.Strokes)
        {
            if (stroke.Kind == StrokeKind.End)
            {
                // An End belongs to the innermost open level, which is a skipped one as long as
                // the count is above zero.
                if (skipped > 0) skipped--;
                else Close();
            }
            else if (skipped > 0 || stroke.Bottom < area.Top || stroke.Top > area.Bottom)
            {
                // Kinds from PixelClip on open a level, so their End must be counted too. A
                // skipped clip with a layer inside counts to 2, and two Ends bring it back to 0.
                if (stroke.Kind >= StrokeKind.PixelClip) skipped++;
            }
            else if (stroke.Kind >= StrokeKind.PixelClip) Open(stroke);
            else if (stroke.Kind == StrokeKind.Free && _plain is { } plain)
                TurnedImage.Draw(stroke.Image!.Pixels, stroke.Matrix, stroke.Color.Alpha, window!.Value, plain);
            else Draw(stroke);
        }
        _open.Clear();   // a frame that has failed half way leaves some
        canvas.RestoreToCount(before);
    }

    void Draw(in Stroke stroke)
    {
        Use(stroke.Matrix);
        if (stroke.Image is { } stored)
        {
            _image.Color = stroke.Color;
            // Drawn at 0, 0 in the image's own pixels; place and scale come from the matrix alone.
            _canvas.DrawImage(stored.Image, 0, 0, stroke.Kind == StrokeKind.Resting ? Sharp : Smooth, _image);
            return;
        }
        _shape.Color = stroke.Color;
        _shape.Style = stroke.Kind == StrokeKind.Frame ? SKPaintStyle.Stroke : SKPaintStyle.Fill;
        // Counts for frames only, as a filled shape ignores it.
        _shape.StrokeWidth = stroke.Line;
        if (stroke.Kind == StrokeKind.Ellipse) _canvas.DrawOval(Rect(stroke.Box), _shape);
        else _canvas.DrawRoundRect(Rect(stroke.Box), stroke.Form, stroke.Form, _shape);
    }

    void Open(in Stroke stroke)
    {
        _open.Push((_canvas.Save(), _plain));
        Use(stroke.Matrix);
        var rect = Rect(stroke.Box);
        // Direct writing knows no canvas clip, so the rectangle is tracked here as well, in whole
        // pixels and without the matrix: edges at 10.4 and 100.6 become 10 and 101. Once null, it
        // stays null for the levels inside.
        _plain = stroke.Kind == StrokeKind.PixelClip && _plain is { } outer ? SKRectI.Intersect(outer, SKRectI.Round(rect)) : null;
        switch (stroke.Kind)
        {
            case StrokeKind.PixelClip:
                _canvas.ClipRect(rect);
                break;
            case StrokeKind.Clip:
                _round.SetRect(rect, stroke.Form, stroke.Form);
                _canvas.ClipRoundRect(_round, SKClipOperation.Intersect, antialias: true);
                break;
            case StrokeKind.PieClip:
                ClipPie(stroke);
                break;
            case StrokeKind.Layer:
                _image.Color = stroke.Color;
                // The colour is applied when the layer closes, to its content as a whole, so
                // overlapping shapes inside do not show through one another.
                _canvas.SaveLayer(rect, _image);
                break;
            default:
                // The mask's alpha acts on what is already drawn below: at 0.25 DstIn keeps a
                // quarter of it, DstOut three quarters.
                _mask.BlendMode = stroke.Kind == StrokeKind.InvertedMask ? SKBlendMode.DstOut : SKBlendMode.DstIn;
                // Without bounds, because DstIn must also erase where the mask draws nothing.
                _canvas.SaveLayer(_mask);
                break;
        }
    }

    void Close()
    {
        (var saved, _plain) = _open.Pop();
        _canvas.RestoreToCount(saved);
    }

    void ClipPie(in Stroke stroke)
    {
        var box = stroke.Box;
        // Form is the share of a full turn, and its sign the direction. From a whole turn on, the
        // box itself is the clip.
        if (Math.Abs(stroke.Form) >= 1)
        {
            _canvas.ClipRect(Rect(box), SKClipOperation.Intersect, antialias: true);
            return;
        }
        // Must come before Use below, while the matrix still fits the box.
        _canvas.ClipRect(SKRect.Inflate(Rect(box), 2, 2));   // the smaller the pie, the quicker it is cut
        // The radius of width plus height reaches beyond the corners, so the pie's round edge
        // never shows: a box of 30 by 40 gets 70, and its corners lie 25 from the centre.
        Use(Matrix3x2.CreateScale(box.Width + box.Height) * Matrix3x2.CreateTranslation(box.Centre) * stroke.Matrix);
        // Cut to whole degrees, so that few paths have to be kept; 0.25 gives 90.
        _canvas.ClipPath(Pie((int)(360 * stroke.Form)), SKClipOperation.Intersect, antialias: true);
    }

    SKPath Pie(int degrees)
    {
        if (_pies.TryGetValue(degrees, out var known)) return known;
        using var path = new SKPathBuilder();
        path.MoveTo(0, 0);
        // Begins at the top, and positive degrees run clockwise. The arc is joined to the centre
        // by a line, which makes it a slice.
        path.ArcTo(new(-1, -1, 1, 1), -90, degrees, false);
        path.Close();
        return _pies[degrees] = path.Detach();
    }

    /// <summary>
    /// Replaces the matrix instead of adding to it, so strokes do not depend on those before. In an
    /// area that begins at row 100, window row 130 becomes row 30.
    /// </summary>
    void Use(in Matrix3x2 m) =>
        _canvas.SetMatrix(new SKMatrix(m.M11, m.M21, m.M31 - _area.Left, m.M12, m.M22, m.M32 - _area.Top, 0, 0, 1));

    static SKRect Rect(Box box) => new(box.Left, box.Top, box.Right, box.Bottom);

    /// <summary>
    /// The canvas is not disposed of here, as it belongs to the caller of Play.
    /// </summary>
    public void Dispose()
    {
        _image.Dispose();
        _shape.Dispose();
        _mask.Dispose();
        _round.Dispose();
        foreach (var pie in _pies.Values) pie.Dispose();
    }
}
