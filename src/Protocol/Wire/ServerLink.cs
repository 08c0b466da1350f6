namespace Torvik.Quenbar.Protocol;

/// <summary>The way from a game to its server, set by whoever starts the game. Its tasks may end on any thread.</summary>
public abstract class ServerLink
{
    /// <summary>The name of the server that runs inside the game, whose port is another at each start.</summary>
    public const string Own = "own";

    /// <summary>Tells servers apart: scheme, host and port, or <see cref="Own"/>.</summary>
    public abstract string Name { get; }

    /// <summary>It needs no network.</summary>
    public abstract bool IsOnThisComputer { get; }

    /// <summary>What stands before a path. A path alone leads to this server too.</summary>
    public string BaseUrl => Name == Own ? "" : Name;

    /// <summary>Fails when no answer comes.</summary>
    public abstract Task<WireAnswer> Send(WireRequest request, CancellationToken givenUp);

    /// <summary>Opens a lasting connection and returns the server's end. Fails when it is refused.</summary>
    /// <param name="game">Gets what the server sends.</param>
    public abstract Task<IPeer> Open(string url, string? ticket, IPeer game, CancellationToken givenUp);
}

/// <param name="Url">A path, or a whole address on the same server.</param>
/// <param name="Ticket">The session; never logged.</param>
public sealed record WireRequest(string Method, string Url, string? Ticket = null, byte[]? Body = null, string? ContentType = null)
{
    public static WireRequest Post(string url, string? ticket, object record) =>
        new("POST", url, ticket, WireJson.Write(record), WireJson.ContentType);

    public override string ToString() => $"{Method} {Url}";
}

public sealed record WireAnswer(int Status, byte[] Body, string ContentType = WireJson.ContentType)
{
    public const string Bytes = "application/octet-stream";

    public static WireAnswer Empty(int status) => new(status, []);
}

/// <summary>The other end of a lasting connection. Nothing here waits, and after the end everything is ignored.</summary>
public interface IPeer
{
    void Send(byte[] message);

    /// <summary>Ends it in good order, after what was sent.</summary>
    void Close();

    /// <summary>Ends it as a cut line does: the other end sees an error.</summary>
    void BreakOff();
}
