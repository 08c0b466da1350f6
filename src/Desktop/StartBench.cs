using System.Diagnostics;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Desktop;

/// <summary>Starts the game as a player does, and tells how long that took since the process began.</summary>
static class StartBench
{
    const double Longest = 60;   // seconds
    const int OnTheStreet = 4000;   // milliseconds that a quick player looks at it
    const int FirstFrames = 1800;

    /// <summary>Of each restaurant the level that loads most: the whole kitchen and a boss.</summary>
    static readonly int[] Finals = [21001020, 21002015, 21003015, 21004015];

    /// <returns>
    /// Milliseconds to the first picture, to a main screen that can be touched, from there into a kitchen,
    /// of the slowest such way into any restaurant, and of the slowest frame while everything in a kitchen happens for the first time.
    /// </returns>
    public static (double FirstFrame, double MainScreen, double LevelLoad, double SlowestLoad, double SlowestFrame) Measure()
    {
        using var game = new Game(new() { Deterministic = false, Screen = (720, 1560) }).WithSeasonedPlayer();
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
        var firstLoad = Enter(BenchCommand.BusyLevel);
        var slowestFrame = PlayFirstGuests();
        var slowestLoad = firstLoad;
        foreach (var level in Finals)
        {
            JumpTo(SharedConsts.SceneNameMain, IsOnTheStreet);
            slowestLoad = Math.Max(slowestLoad, Enter(level));
        }
        return (first, main, firstLoad, slowestLoad, slowestFrame);

        double Enter(int level)
        {
            var chosen = SinceStart();
            LevelInfo.Current.LevelId = level;
            JumpTo(SharedConsts.SceneNameGameScene, IsInKitchen);
            return SinceStart() - chosen;
        }

        void JumpTo(string scene, Func<bool> isThere)
        {
            SceneEventDefine.JumpScene.SendEventMessage(scene);
            Play(isThere);
        }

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
            var end = SinceStart() + Longest * 1000;
            for (var last = Stopwatch.GetTimestamp(); !isReached();)
            {
                var passed = Stopwatch.GetElapsedTime(last).TotalSeconds;
                last = Stopwatch.GetTimestamp();
                game.Step((float)Math.Min(passed, 0.1), passed);
                screen.Draw(game.Draw, game.View.Scale, game.Frame);
                shown?.Invoke();
                server.AfterFrame();
                if (BootStrap.Problem != null || SinceStart() > end)
                    throw new InvalidOperationException("Quenbar does not get to where a player can play");
            }
        }
    }

    /// <summary>The loading screen is gone and the player looks at the guests' places.</summary>
    static bool IsInKitchen() => LevelManager.Instance != null && Game.Current.World.Find(SharedConsts.SceneNameLoading) == null;

    static bool IsOnTheStreet() =>
        SceneManagerUtility.ActiveSceneName == SharedConsts.SceneNameMain && !Game.Current.Get<SceneSwitch>().IsRunning;

    static bool IsUsable() =>
        SceneManagerUtility.ActiveSceneName == SharedConsts.SceneNameMain && UITouchController.IsEnabled
        && UISystem.Current.GetTopWindow() is IMainWindow && !UISystem.Current.IsOpening;

    static double SinceStart() => (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds;
}
