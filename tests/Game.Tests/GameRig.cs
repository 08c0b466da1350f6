using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Tests;

/// <summary>
/// A game of its own for one test: stepped as fast as the computer can, played by taps, and pictured on request.
/// Set QUENBAR_SHOTS to a folder to look at its pictures. A feature's set-up is an extension method in a file of its own.
/// </summary>
public sealed class GameRig : Showcase
{
    readonly MemoryLog _log;

    GameRig(Game game, MemoryLog log) : base(game, "test", Environment.GetEnvironmentVariable("QUENBAR_SHOTS")) => _log = log;

    /// <summary>What the game has logged as errors.</summary>
    public IReadOnlyList<string> Errors => _log.Errors;

    /// <summary>Names of the sound effects that were asked for.</summary>
    public IEnumerable<string> Sounds =>
        _log.Lines.Select(line => line.Text.Split("SoundEffect = "))
            .Where(parts => parts.Length == 2)
            .Select(parts => parts[1].Split('，')[0]);

    /// <param name="data">Folder of an earlier game, to go on with its save.</param>
    /// <param name="server">One that it shares with others; else it has its own.</param>
    /// <param name="isNewPlayer">Begins with the tutorial and meets every guide, as a real player does.</param>
    public static GameRig Start(string? data = null, int seed = 1, SteppedServer? server = null, bool isNewPlayer = false)
    {
        var log = new MemoryLog();
        var game = new Game(new() { Log = log, Seed = seed, DataFolder = data });
        game.Settings.Seasoned = !isNewPlayer;
        SteppedServer.Connect(game, server);
        return new(game, log);
    }

    /// <summary>As a player finds the game after its start.</summary>
    public static GameRig InMainScene(string? data = null, int seed = 1, SteppedServer? server = null)
    {
        var rig = Start(data, seed, server);
        SceneManagerUtility.LoadScene(SharedConsts.SceneNameGameStart);
        rig.Run(3);
        Assert.Equal(SharedConsts.SceneNameMain, SceneManagerUtility.ActiveSceneName);
        Assert.Empty(rig.Errors);
        return rig;
    }

    /// <summary>One run of a game whose files and server outlive it. Its computer's clock is the server's.</summary>
    public static GameRig StartOn(DataFolder data, SteppedServer server, int seed = 1, bool isGuided = false)
    {
        var log = new MemoryLog();
        var game = new Game(new() { Log = log, Seed = seed, Data = data, WallClock = server.GetUtcNow });
        game.Settings.Seasoned = !isGuided;
        SteppedServer.Connect(game, server);
        return new(game, log);
    }

    /// <summary>Opens a level of the table and ends when it runs; its first guest is still to come.</summary>
    /// <param name="withWindows">Else its display answers silently.</param>
    /// <param name="change">Makes another level of it.</param>
    public static GameRig InLevel(int levelId, bool withWindows = true, int seed = 1, Action<LevelEntry>? change = null)
    {
        var rig = Start(seed: seed);
        LevelTrial.Begin(rig.Game, levelId, withWindows, change);
        return rig;
    }

    public static LevelManager Level => LevelManager.Instance ?? throw new InvalidOperationException("No level is played");

    /// <summary>For a test that errs on purpose: mistakes and caught exceptions that nobody takes fail it in the end.</summary>
    public List<string> TakeMistakes() => Game.Get<Mistakes>().Take();

    protected override void Dispose(bool disposing)
    {
        base.Dispose(disposing);
        var mistakes = TakeMistakes();
        Game.Dispose();
        if (mistakes.Count > 0) Assert.Fail(string.Join('\n', mistakes));
    }
}
