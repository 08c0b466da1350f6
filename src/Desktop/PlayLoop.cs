using System.Diagnostics;
using static SDL.SDL3;

namespace Torvik.Quenbar.Desktop;

/// <summary>Steps and shows the game sixty times a second until the player leaves.</summary>
static class PlayLoop
{
    const double FrameTime = 1 / 60.0;
    const double LongestStep = 0.1;   // after a pause of the whole computer the game goes on where it was

    /// <summary>Opens the first scene and plays on from there; in the end everything is saved.</summary>
    public static void Run(Game game, GameWindow window)
    {
        game.Enter();
        window.FocusChanged += ApplicationEventsDispatcher.OnApplicationFocus;
        window.Minimised += ApplicationEventsDispatcher.OnApplicationPause;
        window.CloseRequested += window.Close;
        SceneManagerUtility.LoadScene(SharedConsts.SceneNameGameStart);
        try { Play(game, window); }
        finally { ApplicationEventsDispatcher.OnApplicationQuit(); }
    }

    static void Play(Game game, GameWindow window)
    {
        var last = Stopwatch.GetTimestamp();
        var next = SDL_GetTicksNS();
        while (window.IsOpen && !BackButtonResponder.IsLeaving)
        {
            window.Listen();
            var now = Stopwatch.GetTimestamp();
            var passed = Stopwatch.GetElapsedTime(last, now).TotalSeconds;
            last = now;
            game.Step((float)Math.Min(passed, LongestStep), passed);
            if (BootStrap.Problem is { } problem) throw new InvalidOperationException("Quenbar cannot start: " + problem);
            if (!window.IsHidden) window.Show();
            if (window.HasGraphicsCard && !window.IsHidden) continue;   // the card keeps the pace
            next = Math.Max(next + (ulong)(FrameTime * 1e9), SDL_GetTicksNS());
            var wait = (long)(next - SDL_GetTicksNS());
            if (wait > 0) SDL_DelayPrecise((ulong)wait);
        }
    }
}
