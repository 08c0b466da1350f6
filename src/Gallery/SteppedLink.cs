using Torvik.Quenbar.Hosting;
using Torvik.Quenbar.Protocol;

namespace Torvik.Quenbar.Gallery;

/// <summary>One game's way to a <see cref="SteppedServer"/>. It calls straight in, unless a test delays, changes or cuts that.</summary>
public sealed class SteppedLink(SteppedServer server, Game game, bool ownsServer) : ServerLink, IDisposable
{
    readonly List<(IPeer Server, IPeer Game)> _connections = [];

    /// <param name="handle">Lets the server answer a request; it may be called with another one, or not at all.</param>
    /// <returns>Null for silence. An exception is a line that was cut.</returns>
    public delegate WireAnswer? Interference(WireRequest request, Func<WireRequest, WireAnswer> handle);

    public SteppedServer Server { get; } = server;

    public Game Game { get; } = game;

    public override string Name => Server.Name;

    public override bool IsOnThisComputer => true;

    /// <summary>Seconds that an answer takes, and each message of a lasting connection.</summary>
    public double Delay { get; set; }

    /// <summary>Every request and every new connection is refused, as by a server that does not run.</summary>
    public bool IsDown { get; set; }

    public Interference? Interfere { get; set; }

    public override Task<WireAnswer> Send(WireRequest request, CancellationToken givenUp)
    {
        var answered = new TaskCompletionSource<WireAnswer>();
        try
        {
            var sent = request with { Url = Reach(request.Url).AbsolutePath };
            if ((Interfere == null ? Handle(sent) : Interfere(sent, Handle)) is { } answer)
                Server.Later(Delay, () => answered.SetResult(answer));
        }
        catch (IOException error) { answered.SetException(error); }
        return answered.Task;
    }

    public override Task<IPeer> Open(string url, string? ticket, IPeer game, CancellationToken givenUp)
    {
        try
        {
            var address = Reach(url);
            var userId = System.Web.HttpUtility.ParseQueryString(address.Query)["userId"];
            var toGame = new Line(this) { End = game };
            var rules = Server.Rules.Open(address.AbsolutePath, ticket, userId, toGame);
            var toServer = new Line(this) { End = rules, Back = toGame };
            toGame.Back = toServer;
            _connections.Add((rules, game));
            return Task.FromResult<IPeer>(toServer);
        }
        catch (Exception error) when (error is IOException or Refusal) { return Task.FromException<IPeer>(error); }
    }

    /// <summary>Both ends of every lasting connection see an error.</summary>
    public void CutConnections()
    {
        foreach (var (rules, near) in _connections.ToArray())
        {
            near.BreakOff();
            rules.BreakOff();
        }
        _connections.Clear();
    }

    public void Dispose()
    {
        CutConnections();
        Server.Forget(this);
        if (ownsServer) Server.Dispose();
    }

    WireAnswer Handle(WireRequest request) => Server.Rules.Handle(request);

    Uri Reach(string url) => IsDown ? throw new IOException("Connection refused") : new(new Uri("http://127.0.0.1"), url);

    /// <summary>One direction of a connection. As with a socket, whoever ends it hears of the end too, a moment later.</summary>
    sealed class Line(SteppedLink link) : IPeer
    {
        const double Moment = 0.001;   // seconds

        public required IPeer End { get; init; }

        public Line? Back { get; set; }

        public void Send(byte[] message) => link.Server.Later(link.Delay, () => End.Send(message));

        public void Close()
        {
            link.Server.Later(link.Delay, End.Close);
            link.Server.Later(link.Delay + Moment, () => Back?.End.Close());
        }

        public void BreakOff()
        {
            link.Server.Later(link.Delay, End.BreakOff);
            link.Server.Later(link.Delay + Moment, () => Back?.End.BreakOff());
        }
    }
}
