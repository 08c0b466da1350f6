using System.Diagnostics;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Desktop;

/// <summary>Starts the game as a player does, and tells how long that took since the process began.</summary>
static class StartBench
{
    const double Longest = 60;   // seconds
    const int OnTheStreet = 4000;   // milliseconds that a quick player looks at it
    const int FirstFrames = 1800;

    /// <returns>
    /// Milliseconds to the first picture, to a main screen that can be touched, from there into a kitchen,
    /// and of the slowest frame while everything there happens for the first time.
    /// </returns>
    public static (double FirstFrame, double MainScreen, double LevelLoad, double SlowestFrame) Measure()
    {
        using var game = new Game(new() { Deterministic = false, Screen = (720, 1560) });
        using var server = new ServerChoice(game);
        using var screen = new Screen(720, 1560);
        using var events = new EventGroup();
        WarmUp.Follow(events);
        SceneManagerUtility.LoadScene(SharedConsts.SceneNameGameStart);
        var first = 0.0;
        Play(IsUsable, () => { if (first == 0) first = SinceStart(); });
        var main = SinceStart();
        if (GameSave.Current.Get<MetaProfile>().ParentSignature.Length == 0)
            throw new InvalidOperationException("The save has not reached the game's own server");
        Thread.Sleep(OnTheStreet);
        var chosen = SinceStart();
        LevelInfo.Current.LevelId = BenchCommand.BusyLevel;
        SceneEventDefine.JumpScene.SendEventMessage(SharedConsts.SceneNameGameScene);
        Play(IsInKitchen);
        return (first, main, SinceStart() - chosen, PlayFirstGuests());

        double PlayFirstGuests()
        {
            var (player, slowest) = (new ScriptedPlayer(0.9f), 0.0);
            for (var frame = 0; frame < FirstFrames; frame++)
            {
                player.Tick();
                var began = Stopwatch.GetTimestamp();
                game.Step();
                screen.Draw(game.Draw, game.View.Scale, game.Frame);
                slowest = Math.Max(slowest, Stopwatch.GetElapsedTime(began).TotalMilliseconds);
            }
            return slowest;
        }

        void Play(Func<bool> isReached, Action? shown = null)
        {
            for (var last = Stopwatch.GetTimestamp(); !isReached();)
            {
                var passed = Stopwatch.GetElapsedTime(last).TotalSeconds;
                last = Stopwatch.GetTimestamp();
                game.Step((float)Math.Min(passed, 0.1), passed);
                screen.Draw(game.Draw, game.View.Scale, game.Frame);
                shown?.Invoke();
                server.AfterFrame();
                if (BootStrap.Problem != null || SinceStart() > Longest * 1000)
                    throw new InvalidOperationException("Quenbar does not get to where a player can play");
            }
        }
    }

    /// <summary>The loading screen is gone and the player looks at the guests' places.</summary>
    static bool IsInKitchen() => LevelManager.Instance != null && Game.Current.World.Find(SharedConsts.SceneNameLoading) == null;

    static bool IsUsable() =>
        SceneManagerUtility.ActiveSceneName == SharedConsts.SceneNameMain && UITouchController.IsEnabled
        && UISystem.Current.GetTopWindow() is IMainWindow && !UISystem.Current.IsOpening;

    static double SinceStart() => (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds;
}
