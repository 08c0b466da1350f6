using System.Diagnostics;
using static SDL.SDL3;

namespace Torvik.Quenbar.Desktop;

/// <summary>
/// Lets a window's frames follow each other sixty times a second; a graphics card waits for its monitor instead.
/// Behind another window the game takes it easy, and when nobody sees it, it only keeps its timers going.
/// </summary>
sealed unsafe class FramePace(GameWindow window)
{
    const double FrameTime = 1 / 60.0;
    const double LeastOnCard = 1 / 250.0;   // a card that does not wait must not run hot
    const double WithoutFocus = 1 / 20.0;
    const int HiddenMilliseconds = 95;   // just under the loop's longest step, so that game time keeps up

    long _last = Stopwatch.GetTimestamp();
    ulong _due;

    /// <summary>Waits until the next frame is due.</summary>
    /// <returns>Seconds since the frame before.</returns>
    public double Next()
    {
        if (window.IsHidden) SDL_WaitEventTimeout(null, HiddenMilliseconds);
        else if (!window.HasFocus) SDL_DelayNS(TimeLeftOf(WithoutFocus));
        else SDL_DelayPrecise(TimeLeftOf(window.HasGraphicsCard ? LeastOnCard : FrameTime));
        var passed = Stopwatch.GetElapsedTime(_last).TotalSeconds;
        _last = Stopwatch.GetTimestamp();
        return passed;
    }

    /// <returns>Nanoseconds.</returns>
    ulong TimeLeftOf(double frame)
    {
        var now = SDL_GetTicksNS();
        _due = Math.Max(_due + (ulong)(frame * 1e9), now);
        return _due - now;
    }
}
