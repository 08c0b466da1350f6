using System.Text.Json;
using System.Text.Unicode;

namespace Torvik.Quenbar.Hosting;

public enum Access
{
    /// <summary>Needs a session; the request's user id is empty or the session's.</summary>
    Own,

    /// <summary>Needs a session; the request's user id may name somebody else, and the rule judges that.</summary>
    NamesAnotherPlayer,

    /// <summary>Needs no session.</summary>
    Login,
}

/// <summary>Where a feature says which rule answers which path. The session is checked before a rule runs.</summary>
public sealed class Routes
{
    readonly GameServer _server;

    internal Routes(GameServer server) => _server = server;

    /// <param name="Answer">Gets the request and the address under which it came.</param>
    internal sealed record Route(Func<WireRequest, Uri, WireAnswer> Answer, int LongestBody);

    internal Dictionary<(string Method, string Path), Route> Requests { get; } = [];

    /// <summary>By path; each gets the session's ticket and the game's end, and returns the server's.</summary>
    internal Dictionary<string, Func<string?, IPeer, IPeer>> Channels { get; } = [];

    public void Map<TRequest, TResult>(string path, Func<Call, TRequest, TResult> rule, Access access = Access.Own)
        where TRequest : ClientRequest
        where TResult : class
    {
        Requests.Add(("POST", path), new((wire, origin) => _server.Transact(call => Answer(call with { Origin = origin }, wire)),
            WireLimits.Body));

        WireAnswer Answer(Call call, WireRequest wire)
        {
            if (access != Access.Login) call = Sessions.Enter(call, wire.Ticket);
            var request = Read<TRequest>(wire.Body);
            if (access == Access.Own && request.UserId is { Length: > 0 } named && named != call.Player) throw Refusal.Unauthorized();
            if (access != Access.Login && request.Receipt is { } receipt) Receipts.Issue(call, receipt);
            return new(200, WireJson.Write(new HttpResponse { Code = HttpResponse.Success, Status = "OK", Data = rule(call, request) }));
        }
    }

    /// <summary>Plain bytes in both directions, under a session. Without an envelope, its refusals need an HTTP status.</summary>
    public void MapBytes(string method, string path, Func<Call, byte[], byte[]> rule, int longestBody) =>
        Requests.Add((method, path), new(
            (wire, _) => new(200, _server.Transact(call => rule(Sessions.Enter(call, wire.Ticket), wire.Body ?? [])), WireAnswer.Bytes),
            longestBody));

    /// <summary>What anybody may fetch, without the database. A path that ends in a slash takes all below it and tells the rest.</summary>
    public void MapPublic(string path, Func<string, WireAnswer> fetch) =>
        Requests.Add(("GET", path), new((wire, _) => fetch(wire.Url[path.Length..]), 0));

    /// <summary>
    /// A lasting connection of a logged-in player. The rule gets the game's end and returns the server's;
    /// it runs under <see cref="GameServer.Live"/>, and so does every call of the end that it returns.
    /// </summary>
    public void MapChannel(string path, Func<Call, IPeer, IPeer> open) => Channels.Add(path, (ticket, game) => _server.Transact(call =>
    {
        call = Sessions.Enter(call, ticket);
        lock (_server.Live) return open(call, game);
    }));

    /// <summary>A lasting connection that proves itself by its first message, and never waits for the database.</summary>
    public void MapChannelWithoutSession(string path, Func<IPeer, IPeer> open) => Channels.Add(path, (_, game) =>
    {
        lock (_server.Live) return open(game);
    });

    internal Route? Find(string method, string path)
    {
        if (Requests.TryGetValue((method, path), out var route)) return route;
        var slash = path.Length > 1 ? path.IndexOf('/', 1) : -1;
        return slash < 0 ? null : Requests.GetValueOrDefault((method, path[..(slash + 1)]));
    }

    static T Read<T>(byte[]? body)
    {
        try
        {
            RequireWholeCharacters(body);
            return WireJson.Read<T>(body) ?? throw new JsonException();
        }
        catch (JsonException) { throw new Refusal("The body cannot be read") { HttpStatus = 400 }; }
    }

    /// <summary>A value of no fixed type is decoded only when a rule reads it: half a character would fail there.</summary>
    static void RequireWholeCharacters(ReadOnlySpan<byte> body)
    {
        if (!Utf8.IsValid(body)) throw new JsonException();
        for (var reader = new Utf8JsonReader(body); reader.Read();)
        {
            try { _ = reader.ValueIsEscaped ? reader.GetString() : null; }
            catch (InvalidOperationException) { throw new JsonException(); }
        }
    }
}
