using System.Runtime.InteropServices;
using SkiaSharp;

namespace Torvik.Quenbar.Engine.Drawing;

/// <summary>
/// Turns frames into pixels: on all cores into a buffer, or through a canvas of the graphics card that the window
/// brings. The same calls draw both.
/// </summary>
public sealed unsafe class Screen : IDisposable
{
    readonly ImageStore _store = new();
    readonly StripMarks _marks = new();
    readonly Painter _painter;
    readonly FrameRecord _record = new();
    readonly int _threads;
    StripPainter? _strips;
    StrokePlayer? _onCard;
    nint _own;
    int _ownBytes;

    static Screen() => SKGraphics.Init();   // without it only the slowest instructions are used

    public Screen(int width, int height, int? threads = null)
    {
        (Width, Height) = (width, height);
        _threads = threads ?? Math.Clamp(Environment.ProcessorCount, 1, 8);
        _painter = new(_store, _marks, _record);
    }

    public int Width { get; private set; }

    public int Height { get; private set; }

    public void Resize(int width, int height)
    {
        if ((width, height) == (Width, Height)) return;
        (Width, Height) = (width, height);
        _store.Clear();
    }

    /// <summary>The pixels are lost: the next frame is painted as a whole.</summary>
    public void Forget() => _strips?.Forget();

    /// <summary>
    /// Paints into the pixels of a window, or into its own when none are given. They must still hold the frame before:
    /// what has not changed is not painted again.
    /// </summary>
    /// <returns>The rows that have changed.</returns>
    public Range Draw(Action<Painter> scene, float windowScale, long frame, nint pixels = 0, int rowBytes = 0)
    {
        if (pixels == 0) (pixels, rowBytes) = (Own(), Width * 4);
        _strips ??= new(_threads);
        _strips.Target(new(pixels, Width, Height, rowBytes));
        Record(scene, windowScale, frame);
        var changed = _strips.Play(_record, _marks.All);
        _store.Sweep(frame, Width * Height);
        return changed;
    }

    /// <summary>Draws onto a canvas of the graphics card.</summary>
    public void Draw(Action<Painter> scene, float windowScale, long frame, SKCanvas canvas)
    {
        Record(scene, windowScale, frame);
        (_onCard ??= new()).Play(_record, canvas, new(0, 0, Width, Height));
        _store.Sweep(frame, Width * Height);
    }

    /// <summary>Has the scene draw itself, with all that it lays out and complains of on the way, but paints no pixel.</summary>
    public void Rehearse(Action<Painter> scene, float windowScale, long frame)
    {
        RecordOnce(scene, windowScale, frame);
        _store.ForgetMissing();
    }

    void RecordOnce(Action<Painter> scene, float windowScale, long frame)
    {
        (_painter.Width, _painter.Height) = (Width, Height);
        _painter.Begin(windowScale, frame);
        scene(_painter);
    }

    void Record(Action<Painter> scene, float windowScale, long frame)
    {
        while (true)
        {
            RecordOnce(scene, windowScale, frame);
            if (!_store.HasMissing) return;
            _store.PaintMissing(frame);
        }
    }

    nint Own()
    {
        var bytes = Width * Height * 4;
        if (_own != 0 && _ownBytes == bytes) return _own;
        if (_own != 0) NativeMemory.Free((void*)_own);
        _own = (nint)NativeMemory.AllocZeroed((nuint)(_ownBytes = bytes));
        return _own;
    }

    /// <summary>The picture that was painted last into the screen's own pixels.</summary>
    public SKImage Snapshot() =>
        SKImage.FromPixelCopy(new SKImageInfo(Width, Height, SKColorType.Bgra8888, SKAlphaType.Opaque), Own(), Width * 4);

    /// <summary>A part of that picture; the area counts pixels.</summary>
    public Photo Photograph(Box area)
    {
        using var whole = Snapshot();
        return new(whole.Subset(new((int)area.Left, (int)area.Top, (int)area.Right, (int)area.Bottom)));
    }

    /// <summary>As a PNG file, or as a JPEG one if it is called so.</summary>
    public static void Save(SKImage image, string file)
    {
        if (Path.GetDirectoryName(Path.GetFullPath(file)) is { } folder) Directory.CreateDirectory(folder);
        var isJpeg = Path.GetExtension(file) is ".jpg" or ".jpeg";
        using var data = image.Encode(isJpeg ? SKEncodedImageFormat.Jpeg : SKEncodedImageFormat.Png, 90);
        File.WriteAllBytes(file, data.ToArray());
    }

    public void Save(string file)
    {
        using var image = Snapshot();
        Save(image, file);
    }

    public void Dispose()
    {
        _strips?.Dispose();
        _store.Dispose();
        _onCard?.Dispose();
        if (_own != 0) NativeMemory.Free((void*)_own);
        _own = 0;
    }
}
