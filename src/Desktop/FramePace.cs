using System.Diagnostics;
using static SDL.SDL3;

namespace Torvik.Quenbar.Desktop;

/// <summary>Lets a window's frames follow each other sixty times a second; a graphics card waits for its monitor instead.</summary>
sealed class FramePace(GameWindow window)
{
    const double FrameTime = 1 / 60.0;
    const double LeastOnCard = 1 / 250.0;   // a card that does not wait must not run hot

    long _last = Stopwatch.GetTimestamp();
    ulong _due;

    /// <summary>Waits until the next frame is due.</summary>
    /// <returns>Seconds since the frame before.</returns>
    public double Next()
    {
        var frame = window.HasGraphicsCard && !window.IsHidden ? LeastOnCard : FrameTime;
        var now = SDL_GetTicksNS();
        _due = Math.Max(_due + (ulong)(frame * 1e9), now);
        if (_due > now) SDL_DelayPrecise(_due - now);
        var passed = Stopwatch.GetElapsedTime(_last).TotalSeconds;
        _last = Stopwatch.GetTimestamp();
        return passed;
    }
}
