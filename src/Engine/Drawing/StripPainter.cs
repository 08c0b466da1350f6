using SkiaSharp;

namespace Torvik.Quenbar.Engine.Drawing;

/// <summary>
/// Plays a recorded frame on all cores, each into horizontal strips of one buffer of pixels. Strips that look as before
/// keep their pixels. Nobody is waited for who has not begun a strip, so a busy computer does not hold up the frame.
/// </summary>
sealed class StripPainter : IDisposable
{
    readonly SKSurface?[] _surfaces = new SKSurface?[StripMarks.Strips];
    readonly ulong[] _shown = new ulong[StripMarks.Strips];
    readonly int[] _changed = new int[StripMarks.Strips];
    readonly SemaphoreSlim _work = new(0);
    readonly int _helpers;
    readonly StrokePlayer _player = new();
    FrameRecord? _frame;
    Pixels _window;
    int _toTake, _toFinish;
    volatile bool _stopped;

    public StripPainter(int threads)
    {
        _helpers = threads - 1;
        for (var i = 0; i < _helpers; i++) new Thread(Help) { IsBackground = true, Name = "Painter" }.Start();
    }

    public void Target(Pixels window)
    {
        if (window == _window) return;
        _window = window;
        var (pixels, width, height, rowBytes) = window;
        Forget();
        for (var i = 0; i < _surfaces.Length; i++)
        {
            var (top, bottom) = (StripMarks.Top(i, height), StripMarks.Top(i + 1, height));
            _surfaces[i]?.Dispose();
            _surfaces[i] = bottom == top ? null
                : SKSurface.Create(
                    new SKImageInfo(width, bottom - top, SKColorType.Bgra8888, SKAlphaType.Premul), pixels + top * rowBytes, rowBytes);
        }
    }

    public void Forget() => Array.Clear(_shown);

    /// <param name="marks">What each strip shows; 0 is never a mark.</param>
    /// <returns>From the first to the last row that has changed.</returns>
    public Range Play(FrameRecord frame, ReadOnlySpan<ulong> marks)
    {
        var count = 0;
        for (var i = 0; i < marks.Length; i++)
        {
            if (marks[i] == _shown[i]) continue;
            _shown[i] = marks[i];
            _changed[count++] = i;
        }
        if (count == 0) return default;
        (_frame, _toFinish) = (frame, count);
        Interlocked.Exchange(ref _toTake, count);
        var calls = Math.Min(count - 1, _helpers) - _work.CurrentCount;
        if (calls > 0) _work.Release(calls);
        PaintStrips(_player);
        var wait = new SpinWait();
        while (Volatile.Read(ref _toFinish) > 0) wait.SpinOnce(sleep1Threshold: -1);
        return StripMarks.Top(_changed[0], _window.Height)..StripMarks.Top(_changed[count - 1] + 1, _window.Height);
    }

    void Help()
    {
        using var player = new StrokePlayer();
        while (true)
        {
            _work.Wait();
            if (_stopped) return;
            PaintStrips(player);
        }
    }

    /// <summary>A helper that comes late finds nothing left to take, or already helps with the next frame.</summary>
    void PaintStrips(StrokePlayer player)
    {
        int next;
        while ((next = Interlocked.Decrement(ref _toTake)) >= 0)
        {
            var strip = _changed[next];
            var area = new SKRectI(0, StripMarks.Top(strip, _window.Height), _window.Width, StripMarks.Top(strip + 1, _window.Height));
            if (_surfaces[strip] is { } surface) player.Play(_frame!, surface.Canvas, area, _window);
            Interlocked.Decrement(ref _toFinish);
        }
    }

    public void Dispose()
    {
        _stopped = true;
        _work.Release(_helpers + 1);
        _player.Dispose();
        foreach (var surface in _surfaces) surface?.Dispose();
    }
}
