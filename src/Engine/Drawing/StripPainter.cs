using SkiaSharp;

namespace Torvik.Quenbar.Engine.Drawing;

/// <summary>Plays a recorded frame on all cores, each into horizontal strips of one buffer of pixels.</summary>
sealed unsafe class StripPainter : IDisposable
{
    const int Strips = 24;   // more than cores: who is done early takes another

    readonly SKSurface?[] _surfaces = new SKSurface?[Strips];
    readonly int[] _tops = new int[Strips];
    readonly Barrier _gate;
    SKPicture? _picture;
    nint _pixels;
    int _width, _height, _rowBytes, _next;
    volatile bool _stopped;

    public StripPainter(int threads)
    {
        _gate = new(threads);
        for (var i = 1; i < threads; i++) new Thread(Help) { IsBackground = true, Name = "Painter" }.Start();
    }

    public void Target(nint pixels, int width, int height, int rowBytes)
    {
        if ((pixels, width, height, rowBytes) == (_pixels, _width, _height, _rowBytes)) return;
        (_pixels, _width, _height, _rowBytes) = (pixels, width, height, rowBytes);
        for (var i = 0; i < Strips; i++)
        {
            var (top, bottom) = (height * i / Strips, height * (i + 1) / Strips);
            _tops[i] = top;
            _surfaces[i]?.Dispose();
            _surfaces[i] = bottom == top ? null
                : SKSurface.Create(new SKImageInfo(width, bottom - top, SKColorType.Bgra8888, SKAlphaType.Premul), pixels + top * rowBytes, rowBytes);
        }
    }

    public void Play(SKPicture picture)
    {
        _picture = picture;
        _next = 0;
        _gate.SignalAndWait();
        PaintStrips();
        _gate.SignalAndWait();
        _picture = null;
    }

    void Help()
    {
        while (true)
        {
            _gate.SignalAndWait();
            if (_stopped) return;
            PaintStrips();
            _gate.SignalAndWait();
        }
    }

    void PaintStrips()
    {
        int strip;
        while ((strip = Interlocked.Increment(ref _next) - 1) < Strips)
        {
            if (_surfaces[strip] is not { } surface) continue;
            var canvas = surface.Canvas;
            canvas.ResetMatrix();
            canvas.Translate(0, -_tops[strip]);
            canvas.DrawPicture(_picture!);
        }
    }

    public void Dispose()
    {
        _stopped = true;
        _gate.SignalAndWait();
        foreach (var surface in _surfaces) surface?.Dispose();
    }
}
