using SkiaSharp;

namespace Torvik.Quenbar.Engine.Drawing;

/// <summary>One art at one size in pixels, tinted and greyed as it is shown.</summary>
/// <param name="Rim">Clear pixels around it, which keep its edges smooth when it is turned.</param>
readonly record struct ImageKey(Art Art, Vector2 Size, int Width, int Height, uint Tint, bool Grey, int Rim = 0);

/// <summary>The pixels of one key. They stay where they are until it is disposed.</summary>
sealed class StoredImage : IDisposable
{
    readonly SKBitmap _bitmap;

    /// <param name="bitmap">Is taken as it is, not copied.</param>
    public StoredImage(SKBitmap bitmap)
    {
        bitmap.SetImmutable();
        _bitmap = bitmap;
        Image = SKImage.FromBitmap(bitmap);
        Id = Image.UniqueId;
        Pixels = new(bitmap.GetPixels(), bitmap.Width, bitmap.Height, bitmap.RowBytes);
    }

    public SKImage Image { get; }

    public uint Id { get; }

    public Pixels Pixels { get; }

    public long Bytes => (long)Pixels.RowBytes * Pixels.Height;

    /// <summary>In which it was on screen.</summary>
    public long LastFrame { get; set; }

    public void Dispose()
    {
        Image.Dispose();
        _bitmap.Dispose();
    }
}

/// <summary>
/// All pixels that the screen is composed of. An image that a frame misses is noted; between two recordings of the frame
/// all cores paint what was missing.
/// </summary>
sealed class ImageStore : IDisposable
{
    const long LeastBudget = 64L << 20;
    const int ScreensKept = 20;   // the budget grows with the window, as the images do
    const int SweepEvery = 120;   // frames
    const int LargestEdge = 4096;
    const int PixelsOfBand = 50_000;
    const int MostBands = 8;

    readonly Dictionary<ImageKey, StoredImage> _images = [];
    readonly HashSet<ImageKey> _missing = [];
    long _bytes;

    public bool HasMissing => _missing.Count > 0;

    public void ForgetMissing() => _missing.Clear();

    public StoredImage? Find(in ImageKey key, long frame)
    {
        if (_images.TryGetValue(key, out var kept))
        {
            kept.LastFrame = frame;
            return kept;
        }
        if (key.Width is > 0 and <= LargestEdge && key.Height is > 0 and <= LargestEdge) _missing.Add(key);
        return null;
    }

    /// <summary>Paints what the last recording missed; large images in bands, so that none costs a whole frame.</summary>
    public void PaintMissing(long frame)
    {
        var keys = _missing.ToArray();
        _missing.Clear();
        var bitmaps = Array.ConvertAll(keys, key =>
            new SKBitmap(new SKImageInfo(key.Width + 2 * key.Rim, key.Height + 2 * key.Rim, SKColorType.Bgra8888, SKAlphaType.Premul)));
        var bands = new List<Band>();
        for (var i = 0; i < keys.Length; i++)
        {
            var rows = bitmaps[i].Height;
            var count = Math.Clamp(bitmaps[i].Width * rows / PixelsOfBand, 1, Math.Min(rows, MostBands));
            for (var band = 0; band < count; band++) bands.Add(new(keys[i], bitmaps[i], rows * band / count, rows * (band + 1) / count));
        }
        if (bands.Count < 3) bands.ForEach(Paint);
        else Parallel.ForEach(bands, Paint);
        for (var i = 0; i < keys.Length; i++)
        {
            var image = _images[keys[i]] = new(bitmaps[i]) { LastFrame = frame };
            _bytes += image.Bytes;
        }
    }

    /// <summary>Drops forgotten art, and over its budget what was not on screen for the longest time.</summary>
    public void Sweep(long frame, int screenPixels)
    {
        if (frame % SweepEvery != 0) return;
        foreach (var (key, kept) in _images)
            if (key.Art.IsForgotten && kept.LastFrame < frame - 2) Drop(key, kept);
        var budget = Math.Max(LeastBudget, 4L * screenPixels * ScreensKept);
        if (_bytes <= budget) return;
        foreach (var (key, kept) in _images.OrderBy(pair => pair.Value.LastFrame).ToArray())
        {
            if (_bytes <= budget * 2 / 3 || kept.LastFrame >= frame - 2) return;
            Drop(key, kept);
        }
    }

    /// <summary>Everything is painted anew when it is next seen, as after a change of the window's size.</summary>
    public void Clear()
    {
        foreach (var (key, kept) in _images.ToArray()) Drop(key, kept);
    }

    public void Dispose() => Clear();

    void Drop(ImageKey key, StoredImage kept)
    {
        _images.Remove(key);
        _bytes -= kept.Bytes;
        kept.Dispose();
    }

    readonly record struct Band(ImageKey Key, SKBitmap Pixels, int Top, int Bottom);

    static void Paint(Band band)
    {
        var (key, pixels, top, bottom) = band;
        using var surface = SKSurface.Create(
            pixels.Info.WithSize(pixels.Width, bottom - top), pixels.GetPixels() + top * pixels.RowBytes, pixels.RowBytes);
        var canvas = surface.Canvas;
        canvas.Clear(SKColors.Transparent);
        canvas.Translate(key.Rim, key.Rim - top);
        using var filter = key.Grey || key.Tint != Painter.Untinted ? Filter(key.Tint, key.Grey) : null;
        using var paint = filter == null ? null : new SKPaint { ColorFilter = filter };
        if (paint != null) canvas.SaveLayer(new SKRect(0, 0, key.Width, key.Height), paint);
        canvas.Scale(key.Width / key.Size.X, key.Height / key.Size.Y);
        try { key.Art.Paint(canvas, key.Size); }
        catch (Exception error) { Mistakes.Report($"[Drawing] {error}"); }
        if (paint != null) canvas.Restore();
    }

    static SKColorFilter Filter(uint tint, bool grey)
    {
        if (!grey) return SKColorFilter.CreateBlendMode(new SKColor(tint), SKBlendMode.Modulate);
        var greyed = SKColorFilter.CreateColorMatrix(
            [.299f, .587f, .114f, 0, 0, .299f, .587f, .114f, 0, 0, .299f, .587f, .114f, 0, 0, 0, 0, 0, 1, 0]);
        if (tint == Painter.Untinted) return greyed;
        using var colour = Filter(tint, grey: false);
        using (greyed) return SKColorFilter.CreateCompose(colour, greyed);
    }
}
