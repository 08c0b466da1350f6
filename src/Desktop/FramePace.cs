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
    const ulong LeastExact = 1_500_000;   // nanoseconds

    long _last = Stopwatch.GetTimestamp();
    ulong _due;
    ulong _exact = LeastExact;

    /// <summary>Waits until the next frame is due.</summary>
    /// <returns>Seconds since the frame before.</returns>
    public double Next()
    {
        if (window.IsHidden) SDL_WaitEventTimeout(null, HiddenMilliseconds);
        else if (!window.HasFocus) SDL_DelayNS(TimeLeftOf(WithoutFocus));
        else Wait(TimeLeftOf(window.HasGraphicsCard ? LeastOnCard : FrameTime));
        var passed = Stopwatch.GetElapsedTime(_last).TotalSeconds;
        _last = Stopwatch.GetTimestamp();
        return passed;
    }

    /// <summary>
    /// Sleeps in one piece until shortly before the end, because an exact wait wakes the computer every millisecond. Where a
    /// busy computer, or one with a coarse clock, has woken the game late, the exact wait begins so much sooner for a while.
    /// </summary>
    /// <param name="left">Nanoseconds.</param>
    void Wait(ulong left)
    {
        var (due, late) = (SDL_GetTicksNS() + left, 0UL);
        if (left > _exact)
        {
            SDL_DelayNS(left - _exact);
            var wake = due - _exact;
            late = Math.Max(SDL_GetTicksNS(), wake) - wake;
        }
        _exact = Math.Max(_exact - _exact / 64, LeastExact + late);
        if (SDL_GetTicksNS() is var now && now < due) SDL_DelayPrecise(due - now);
    }

    /// <returns>Nanoseconds.</returns>
    ulong TimeLeftOf(double frame)
    {
        var now = SDL_GetTicksNS();
        _due = Math.Max(_due + (ulong)(frame * 1e9), now);
        return _due - now;
    }
}
