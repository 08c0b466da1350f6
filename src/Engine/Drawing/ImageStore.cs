using SkiaSharp;

namespace Torvik.Quenbar.Engine.Drawing;

/// <summary>One art at one size in pixels, tinted and greyed as it is shown.</summary>
/// <param name="Rim">Clear pixels around it, which keep its edges smooth when it is turned.</param>
readonly record struct ImageKey(Art Art, Vector2 Size, int Width, int Height, uint Tint, bool Grey, int Rim = 0);

/// <summary>
/// All pixels that the screen is composed of. An image that a frame misses is noted; between two recordings of the frame
/// all cores paint what was missing.
/// </summary>
sealed class ImageStore : IDisposable
{
    const long Budget = 180L << 20;
    const int SweepEvery = 120;   // frames
    const int LargestEdge = 4096;
    const int PixelsOfBand = 100_000;
    const int MostBands = 8;

    readonly Dictionary<ImageKey, Kept> _images = [];
    readonly HashSet<ImageKey> _missing = [];
    long _bytes;

    sealed class Kept(SKImage image)
    {
        public SKImage Image { get; } = image;

        public long LastFrame { get; set; }
    }

    public bool HasMissing => _missing.Count > 0;

    public void ForgetMissing() => _missing.Clear();

    public SKImage? Find(in ImageKey key, long frame)
    {
        if (_images.TryGetValue(key, out var kept))
        {
            kept.LastFrame = frame;
            return kept.Image;
        }
        if (key.Width is > 0 and <= LargestEdge && key.Height is > 0 and <= LargestEdge) _missing.Add(key);
        return null;
    }

    /// <summary>Paints what the last recording missed.</summary>
    public void PaintMissing(long frame)
    {
        var keys = _missing.ToArray();
        var images = new SKImage[keys.Length];
        _missing.Clear();
        if (keys.Length < 3) for (var i = 0; i < keys.Length; i++) images[i] = Paint(keys[i]);
        else Parallel.For(0, keys.Length, i => images[i] = Paint(keys[i]));
        for (var i = 0; i < keys.Length; i++)
        {
            _images[keys[i]] = new(images[i]) { LastFrame = frame };
            _bytes += Bytes(images[i]);
        }
    }

    /// <summary>Drops forgotten art, and over its budget what was not on screen for the longest time.</summary>
    public void Sweep(long frame)
    {
        if (frame % SweepEvery != 0) return;
        foreach (var (key, kept) in _images)
            if (key.Art.IsForgotten && kept.LastFrame < frame - 2) Drop(key, kept);
        if (_bytes <= Budget) return;
        foreach (var (key, kept) in _images.OrderBy(pair => pair.Value.LastFrame).ToArray())
        {
            if (_bytes <= Budget * 2 / 3 || kept.LastFrame >= frame - 2) return;
            Drop(key, kept);
        }
    }

    /// <summary>Everything is painted anew when it is next seen, as after a change of the window's size.</summary>
    public void Clear()
    {
        foreach (var (key, kept) in _images.ToArray()) Drop(key, kept);
    }

    public void Dispose() => Clear();

    void Drop(ImageKey key, Kept kept)
    {
        _images.Remove(key);
        _bytes -= Bytes(kept.Image);
        kept.Image.Dispose();
    }

    static long Bytes(SKImage image) => 4L * image.Width * image.Height;

    /// <summary>A large text that pops up is painted in bands, each by another core: it must not cost a whole frame.</summary>
    static SKImage Paint(ImageKey key)
    {
        using var pixels = new SKBitmap(
            new SKImageInfo(key.Width + 2 * key.Rim, key.Height + 2 * key.Rim, SKColorType.Bgra8888, SKAlphaType.Premul));
        var bands = key is not { Art: WrittenText, Rim: > 0 } ? 1 : Math.Clamp(pixels.Width * pixels.Height / PixelsOfBand, 1, MostBands);
        if (bands == 1) PaintBand(key, pixels, 0, pixels.Height);
        else Parallel.For(0, bands, i => PaintBand(key, pixels, pixels.Height * i / bands, pixels.Height * (i + 1) / bands));
        pixels.SetImmutable();   // the image takes them as they are
        return SKImage.FromBitmap(pixels);
    }

    static void PaintBand(ImageKey key, SKBitmap pixels, int top, int bottom)
    {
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
        catch (Exception error) { Log.Error($"[Drawing] {error.Message}"); }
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
