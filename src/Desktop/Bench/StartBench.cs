/*
 * Runs a real game from the start of the process and prints its timings and memory. Run keeps a
 * fixed order: the main screen, a visit to each chosen kitchen, then the pages, with memory read
 * last so that it includes what these leave loaded. Waiting for a state goes through PlayUntil in
 * real time, cooking through Hurry in fixed steps; both call Show, which steps the game, draws it
 * and gives the server its turn. A state that is not reached in time ends the run with an
 * exception.
 */
using System.Diagnostics;
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Main;
using Torvik.Quenbar.Main.UI;
using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.Restaurant.Level;
using static Torvik.Quenbar.Desktop.BenchCommand;

namespace Torvik.Quenbar.Desktop;

/// <summary>Starts the game with its own server as a player does, cooks in every restaurant and looks at every page.</summary>
sealed class StartBench : IDisposable
{
    /// <summary>
    /// The limit for each single wait in PlayUntil, not for the whole run.
    /// </summary>
    const double Longest = 60;   // seconds
    const int OnTheStreet = 4000;   // milliseconds that a quick player looks at it
    /// <summary>
    /// Game time, played as fast as the computer can; Looking is real time.
    /// </summary>
    const double Cooking = 30;   // seconds
    const double Looking = 2;

    /// <summary>Of each restaurant the level that loads most: the whole kitchen and a boss.</summary>
    static readonly int[] Finals = [21001020, 21002015, 21003015, 21004015];

    readonly Game _game = new Game(new() { Deterministic = false, Screen = (720, 1560) }).WithSeasonedPlayer();
    readonly Screen _screen = new(720, 1560);
    readonly EventGroup _events = new();
    readonly ServerChoice _server;
    double? _firstFrame;

    public StartBench() => _server = new(_game);

    public void Run()
    {
        WarmUp.Follow(_events);
        SceneManagerUtility.LoadScene(SharedConsts.SceneNameGameStart);
        PlayUntil(IsUsable);
        var mainScreen = SinceStart();
        // Checked before the first Print, so that a start without the server's answer leaves no
        // figures.
        if (GameSave.Current.Get<MetaProfile>().ParentSignature.Length == 0)
            throw new InvalidOperationException("The save has not reached the game's own server");
        Print("first_frame_ms", _firstFrame!.Value);
        Print("main_screen_ms", mainScreen);
        Thread.Sleep(OnTheStreet);
        // Max calls Visit once for each level, five in all, and keeps the slowest loading.
        Print("level_load_ms", Finals.Prepend(BusyLevel).Max(Visit));
        LookAtEveryPage();
        Print("memory_mb", Process.GetCurrentProcess().WorkingSet64 / 1048576.0);
        Print("memory_mb_peak", Process.GetCurrentProcess().PeakWorkingSet64 / 1048576.0);
    }

    /// <returns>Milliseconds from the street into its kitchen.</returns>
    double Visit(int level)
    {
        var chosen = SinceStart();
        LevelInfo.Current.LevelId = level;
        JumpTo(SharedConsts.SceneNameGameScene, IsInKitchen);
        // Taken before the cooking and the way back, which must not count.
        var loading = SinceStart() - chosen;
        Hurry(Cooking, new ScriptedPlayer(0.9f).Tick);
        JumpTo(SharedConsts.SceneNameMain, IsOnTheStreet);
        return loading;
    }

    void LookAtEveryPage()
    {
        var everyNode = GameConfig.Current.Get<PlayerGrowthConfig>().Entries;
        // Raised to the highest requirement, so that experience holds back no node in the loop
        // below.
        GameSave.Current.Get<PlayerGrowthProfile>().SetExp(everyNode.Max(node => node.RequiresExp));
        foreach (var node in everyNode) TrophyRoad.Advance(node, nameof(StartBench));
        // Add returns false for a view that an earlier page has shown, so a button that leaves the
        // old page open is caught.
        var seen = new HashSet<object?>();
        foreach (var page in Enum.GetValues<NavigationButtonType>())
        {
            GeneralEventDefine.DisplayAppointMainView.SendEventMessage(page);
            Look();
            if (UISystem.Current.FindUIView(nameof(MainWindow)) is not MainWindow main || !seen.Add(main.GetCurrentOpenView()))
                throw new InvalidOperationException($"The page {page} has not appeared");
        }
        var road = UISystem.Current.Open<PlayerGrowthWindow>();
        PlayUntil(() => road.IsCompleted);
        Look();
    }

    /// <summary>In real time, for the server's answers.</summary>
    void Look()
    {
        var end = SinceStart() + Looking * 1000;
        PlayUntil(() => SinceStart() >= end);
    }

    /// <summary>
    /// isThere must stay false until the jump is over, because PlayUntil asks it before showing a
    /// frame.
    /// </summary>
    void JumpTo(string scene, Func<bool> isThere)
    {
        SceneEventDefine.JumpScene.SendEventMessage(scene);
        PlayUntil(isThere);
    }

    void Hurry(double seconds, Action hands)
    {
        for (var left = Game.StepsOf(seconds); left > 0; left--)
        {
            hands();
            Show(1 / 60.0);
        }
    }

    void PlayUntil(Func<bool> isReached)
    {
        var end = SinceStart() + Longest * 1000;
        for (var last = Stopwatch.GetTimestamp(); !isReached();)
        {
            // Covers the whole round before, drawing included; in the first round it is near zero.
            var passed = Stopwatch.GetElapsedTime(last).TotalSeconds;
            last = Stopwatch.GetTimestamp();
            Show(passed);
            if (BootStrap.Problem != null || SinceStart() > end)
                throw new InvalidOperationException("Quenbar does not get to where a player can play");
        }
    }

    void Show(double passed)
    {
        // After a frame of 0.4 s the first argument is only 0.1, while the second still carries
        // the full 0.4.
        _game.Step((float)Math.Min(passed, 0.1), passed);
        _screen.Draw(_game.Draw, _game.View.Scale, _game.Frame);
        _firstFrame ??= SinceStart();
        _server.AfterFrame();
    }

    /// <summary>The loading screen is gone and the player looks at the guests' places.</summary>
    static bool IsInKitchen() => LevelManager.Instance != null && Game.Current.World.Find(SharedConsts.SceneNameLoading) == null;

    static bool IsOnTheStreet() =>
        SceneManagerUtility.ActiveSceneName == SharedConsts.SceneNameMain && !Game.Current.Get<SceneSwitch>().IsRunning;

    static bool IsUsable() =>
        SceneManagerUtility.ActiveSceneName == SharedConsts.SceneNameMain && UITouchController.IsEnabled
        && UISystem.Current.GetTopWindow() is IMainWindow && !UISystem.Current.IsOpening;

    /// <summary>
    /// Comes from the system, so the runtime's own start-up counts too. It is local time, hence
    /// DateTime.Now below.
    /// </summary>
    static readonly DateTime Started = Process.GetCurrentProcess().StartTime;

    static double SinceStart() => (DateTime.Now - Started).TotalMilliseconds;

    /// <summary>
    /// The server was built on the game, so it goes before it.
    /// </summary>
    public void Dispose()
    {
        _events.Dispose();
        _screen.Dispose();
        _server.Dispose();
        _game.Dispose();
    }
}
