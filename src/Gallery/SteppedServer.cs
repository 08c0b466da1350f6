using Torvik.Quenbar.Hosting;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Server;

namespace Torvik.Quenbar.Gallery;

/// <summary>
/// The real server for stepped games, without sockets or waiting: its database lives in memory, and its time goes on
/// whenever one of its games steps. <see cref="Run"/> steps all of them together.
/// </summary>
public sealed class SteppedServer : TimeProvider, IDisposable
{
    const double Frame = 1 / 60.0;

    readonly List<SteppedLink> _links = [];
    readonly PriorityQueue<Action, (DateTimeOffset Due, long Order)> _delayed = new();
    DateTimeOffset _now = new(2026, 6, 1, 9, 0, 0, TimeSpan.Zero);
    ServerOptions _options;
    GameServer? _rules;
    long _order;
    bool _isSteppingAll;

    /// <param name="options">Such as <c>new() { HasCooks = true }</c>; time and log are this object's.</param>
    public SteppedServer(ServerOptions? options = null) => _options = (options ?? new()) with { Time = this, LogError = Errors.Add };

    /// <summary>Games tell servers apart by it.</summary>
    public string Name { get; init; } = ServerLink.Own;

    public GameServer Rules => _rules ??= new(_options);

    /// <summary>The server's own faults. Each is also a mistake of the games that use it.</summary>
    public List<string> Errors { get; } = [];

    public override DateTimeOffset GetUtcNow() => _now;

    /// <summary>Makes this the game's server. Without one given, the game gets a server that ends with it.</summary>
    public static SteppedLink Connect(Game game, SteppedServer? server = null)
    {
        game.Enter();
        var link = new SteppedLink(server ?? new(), game, ownsServer: server == null);
        link.Server._links.Add(link);
        game.Set<ServerLink>(link);
        Work.Start(link.Server.Follow);
        return link;
    }

    /// <summary>Steps all its games in turn, frame by frame. Afterwards the static doors lead to the same game as before.</summary>
    public void Run(double seconds)
    {
        var before = Game.Exists ? Game.Current : null;
        _isSteppingAll = true;
        try
        {
            for (var left = Game.StepsOf(seconds); left > 0; left--)
            {
                foreach (var link in _links.ToArray()) link.Game.Step();
                Advance(TimeSpan.FromSeconds(Frame));
            }
        }
        finally
        {
            _isSteppingAll = false;
            before?.Enter();
        }
    }

    /// <summary>Moves only the server's clock, at once: to another day or week.</summary>
    public void Advance(TimeSpan time)
    {
        _now += time;
        while (_delayed.TryPeek(out _, out var next) && next.Due <= _now) _delayed.Dequeue()();
        _rules?.Tick();
    }

    /// <summary>Switches the simulated cooks on; only before the first request.</summary>
    public void BringCooks()
    {
        if (_rules is { Options.HasCooks: false }) throw new InvalidOperationException("The server runs without cooks already");
        _options = _options with { HasCooks = true };
    }

    /// <summary>Forgets all accounts, saves and sessions.</summary>
    public void LoseDatabase() => Restart();

    /// <summary>Cuts every connection and begins anew. Only a database in a data folder outlives that.</summary>
    public void Restart()
    {
        foreach (var link in _links) link.CutConnections();
        Dispose();
    }

    public void Dispose()
    {
        _rules?.Dispose();
        _rules = null;
    }

    internal void Later(double seconds, Action action)
    {
        if (seconds > 0) _delayed.Enqueue(action, (_now.AddSeconds(seconds), _order++));
        else action();
    }

    internal void Forget(SteppedLink link) => _links.Remove(link);

    async Task Follow()
    {
        for (var told = Errors.Count; ;)
        {
            var before = Clock.Real.Now;
            await Clock.Real.NextFrame();
            if (!_isSteppingAll) Advance(TimeSpan.FromSeconds(Clock.Real.Now - before));
            while (told < Errors.Count) Mistakes.Report("[Server] " + Errors[told++]);
        }
    }
}

public static class ServerShows
{
    /// <summary>The game's way to its server, to slow it down or break it.</summary>
    public static SteppedLink Link(this Showcase show) => (SteppedLink)show.Game.Find<ServerLink>()!;

    /// <summary>For a game that did not come through the start scene: before a login, no call is sent.</summary>
    public static Showcase LogIn(this Showcase show)
    {
        show.Game.Enter();
        return show.Await(UserLogin.Instance.Login());
    }
}
