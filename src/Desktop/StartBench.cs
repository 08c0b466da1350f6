using System.Diagnostics;

namespace Torvik.Quenbar.Desktop;

/// <summary>Starts the game as a player does, and tells how long that took since the process began.</summary>
static class StartBench
{
    const double Longest = 60;   // seconds

    /// <returns>Milliseconds to the first picture, and to a main screen that can be touched.</returns>
    public static (double FirstFrame, double MainScreen) Measure()
    {
        using var game = new Game(new() { Deterministic = false, Screen = (720, 1560) });
        using var screen = new Screen(720, 1560);
        SceneManagerUtility.LoadScene(SharedConsts.SceneNameGameStart);
        var first = 0.0;
        for (var last = Stopwatch.GetTimestamp(); !IsUsable(); )
        {
            var passed = Stopwatch.GetElapsedTime(last).TotalSeconds;
            last = Stopwatch.GetTimestamp();
            game.Step((float)Math.Min(passed, 0.1), passed);
            screen.Draw(game.Draw, game.View.Scale, game.Frame);
            if (first == 0) first = SinceStart();
            if (BootStrap.Problem != null || SinceStart() > Longest * 1000) throw new InvalidOperationException("Quenbar does not reach its main screen");
        }
        return (first, SinceStart());
    }

    static bool IsUsable() =>
        SceneManagerUtility.ActiveSceneName == SharedConsts.SceneNameMain && UITouchController.IsEnabled
        && UISystem.Current.GetTopWindow() is IMainWindow && !UISystem.Current.IsOpening;

    static double SinceStart() => (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds;
}
