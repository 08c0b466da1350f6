using System.Runtime.CompilerServices;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Gallery;

/// <summary>Lets a game go on until something has happened. What does not happen in time fails, with the reason.</summary>
public static class Waiting
{
    const double LongEnough = 20;

    /// <param name="seconds">Of the game's own time.</param>
    /// <param name="eachFrame">What a player does meanwhile.</param>
    public static Showcase Until(
        this Showcase show, Func<bool> ready, double seconds = LongEnough, Action? eachFrame = null,
        [CallerArgumentExpression(nameof(ready))] string what = "")
    {
        for (var left = Game.StepsOf(seconds); !ready(); left--)
        {
            if (left == 0) throw new TimeoutException($"Not within {seconds} s: {what}\n{Situation(show.Game)}");
            eachFrame?.Invoke();
            show.Run(1 / 60.0);
        }
        return show;
    }

    /// <summary>Until the window is on top and takes touches, and no scene is on its way.</summary>
    public static TWindow Until<TWindow>(this Showcase show, double seconds = LongEnough, Action? eachFrame = null) where TWindow : class
    {
        show.Until(() => Top is TWindow && UITouchController.IsEnabled && !IsSwitching, seconds, eachFrame, typeof(TWindow).Name);
        return (Top as TWindow)!;
    }

    /// <summary>Until the work is done; its error is thrown here.</summary>
    public static Showcase Await(
        this Showcase show, Task work, double seconds = LongEnough, [CallerArgumentExpression(nameof(work))] string what = "")
    {
        show.Until(() => work.IsCompleted, seconds, what: what);
        work.GetAwaiter().GetResult();
        return show;
    }

    /// <summary>Until the work is done; gives its result.</summary>
    public static T Await<T>(
        this Showcase show, Task<T> work, double seconds = LongEnough, [CallerArgumentExpression(nameof(work))] string what = "")
    {
        show.Await((Task)work, seconds, what);
        return work.GetAwaiter().GetResult();
    }

    static StageWindow? Top => UISystem.Find()?.GetTopWindow();

    static bool IsSwitching => Game.Current.Get<SceneSwitch>().IsRunning;

    static string Situation(Game game)
    {
        var errors = (game.LogSink as MemoryLog)?.Errors ?? [];
        return $"The scene is '{SceneManagerUtility.ActiveSceneName}'{(IsSwitching ? " and is being switched" : "")}, "
            + $"on top is {Top?.GetType().Name ?? "no window"}, touch is {(UITouchController.IsEnabled ? "free" : "blocked")}, "
            + $"the level is {LevelManager.Instance?.LevelReferee?.Status.ToString() ?? "absent"}.\n{string.Join('\n', errors)}";
    }
}
