/*
 * Renders flattened SVG text into a recorded picture and finds the box it covers when none is
 * given. Record uses Measure for that, which looks at the whole area in coarse units and then at
 * full size only where something was found; both looks end in Touched, which draws into a bitmap
 * and searches it for covered pixels. A drawing without any visible pixel is refused with an
 * InvalidDataException.
 */
using SkiaSharp;
using Svg.Skia;

namespace Torvik.Quenbar.ContentBuild.Art;

/// <summary>Records a flattened drawing and measures what it covers.</summary>
static class PictureRecorder
{
    const int Reach = SvgFlattener.Reach;

    /// <summary>The first look at a drawing is this much smaller; it only finds the area to look at closely.</summary>
    const int Coarse = 8;

    public static Picture Record(string svg, Box? box, Box slice)
    {
        using var reader = new SKSvg();
        using var drawing = reader.FromSvg(svg) ?? throw new InvalidDataException("nothing can be drawn");
        var covered = box ?? Measure(drawing);
        if (box != null && Look(drawing, covered).IsEmpty) throw new InvalidDataException("it draws nothing within its box");
        using var recorder = new SKPictureRecorder();
        var canvas = recorder.BeginRecording(new SKRect(covered.Left, covered.Top, covered.Right, covered.Bottom));
        // The flattened SVG has its origin at (4000, 4000) of the rendered area; this moves it
        // back to (0, 0), where the box expects it.
        canvas.Translate(-Reach, -Reach);
        drawing.Playback(canvas);
        return new(recorder.EndRecording(), covered, slice);
    }

    /// <summary>The whole units that the drawing touches, the width of its lines included.</summary>
    static Box Measure(SKPicture drawing)
    {
        var rough = Look(drawing, new(-Reach, -Reach, Reach, Reach));
        if (rough.IsEmpty) throw new InvalidDataException("it draws nothing");
        // One coarse unit is added on each side for edges too faint to show in the first look. A
        // rough span of 500 to 503 becomes 3992 to 4032.
        var close = new SKRectI(
            (rough.Left - 1) * Coarse, (rough.Top - 1) * Coarse, (rough.Right + 1) * Coarse, (rough.Bottom + 1) * Coarse);
        var exact = Touched(drawing, close, 1);
        return new(exact.Left - Reach, exact.Top - Reach, exact.Right - Reach, exact.Bottom - Reach);
    }

    /// <summary>What is touched within a box, in coarse units from the drawing's corner.</summary>
    static SKRectI Look(SKPicture drawing, Box box)
    {
        // The edges 0 and 24 give 500 and 503; the callers' + 1 makes the right and bottom ends
        // exclusive.
        static int Place(float edge) => (int)((edge + Reach) / Coarse);
        return Touched(drawing, new(Place(box.Left), Place(box.Top), Place(box.Right) + 1, Place(box.Bottom) + 1), 1f / Coarse);
    }

    static SKRectI Touched(SKPicture drawing, SKRectI area, float scale)
    {
        var info = new SKImageInfo(area.Width, area.Height, SKColorType.Alpha8, SKAlphaType.Premul);
        using var bitmap = new SKBitmap(info);
        bitmap.Erase(SKColors.Transparent);
        using (var canvas = new SKCanvas(bitmap))
        {
            // Translate comes before Scale, so the area is counted in scaled pixels, not in the
            // drawing's units.
            canvas.Translate(-area.Left, -area.Top);
            canvas.Scale(scale);
            canvas.DrawPicture(drawing);
        }
        var pixels = bitmap.GetPixelSpan();
        int left = area.Width, top = -1, right = 0, bottom = 0;
        for (var y = 0; y < area.Height; y++)
        {
            // A row in memory may be longer than the picture is wide, so rows are found by
            // RowBytes.
            var row = pixels.Slice(y * bitmap.RowBytes, area.Width);
            var first = row.IndexOfAnyExcept((byte)0);
            if (first < 0) continue;
            if (top < 0) top = y;
            (left, right, bottom) = (Math.Min(left, first), Math.Max(right, row.LastIndexOfAnyExcept((byte)0) + 1), y + 1);
        }
        return top < 0 ? SKRectI.Empty : new(area.Left + left, area.Top + top, area.Left + right, area.Top + bottom);
    }
}
