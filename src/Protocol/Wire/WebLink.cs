/*
 * Carries requests and lasting connections to one game server over HTTP and WebSocket. Send and
 * Open both wait for the shared address task, resolve the given url against it and use the same
 * lazily made client. An address given outright is checked before the link exists, while that of
 * the server inside the game arrives later through ToOwn. Send returns the whole answer; Open
 * hands the socket to a SocketPeer, which then runs by itself and reports to the game's peer.
 */
using System.Net.WebSockets;

namespace Torvik.Quenbar.Protocol;

/// <summary>A server behind a real socket. It follows no redirect, and a session goes to no other server.</summary>
public sealed class WebLink : ServerLink, IDisposable
{
    readonly Task<Uri> _address;
    readonly Lazy<HttpClient> _client;   // made off the game's thread, with the first call

    /// <exception cref="ArgumentException">It is no safe address; see <see cref="ProblemOf"/>.</exception>
    public WebLink(Uri address) : this(Task.FromResult(Checked(address)), OriginOf(address), address.IsLoopback)
    {
    }

    WebLink(Task<Uri> address, string name, bool isOnThisComputer)
    {
        _address = address;
        Name = name;
        IsOnThisComputer = isOnThisComputer;
        _client = new(NewClient);
    }

    public override string Name { get; }

    public override bool IsOnThisComputer { get; }

    /// <summary>To the server inside the game. Calls wait until it listens, and fail if it cannot start.</summary>
    public static WebLink ToOwn(Task<Uri> address) => new(address, Own, isOnThisComputer: true);

    /// <summary>Why nothing is sent to this address, or null.</summary>
    public static string? ProblemOf(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https"))
            return "it must begin with https:// or, on this computer, http://";
        if (uri.Scheme == "http" && !uri.IsLoopback) return "plain http is only for this computer; use https";
        return uri.PathAndQuery != "/" || uri.UserInfo.Length > 0 ? "it must be only a host and a port" : null;
    }

    public override Task<WireAnswer> Send(WireRequest request, CancellationToken givenUp) => Task.Run(async () =>
    {
        // Giving up ends only this call's wait; the shared address task goes on for the others.
        var server = await _address.WaitAsync(givenUp);
        using var message = new HttpRequestMessage(new(request.Method), OnServer(server, request.Url));
        if (request.Ticket != null) message.Headers.Authorization = new("Bearer", request.Ticket);
        if (request.Body != null)
        {
            message.Content = new ByteArrayContent(request.Body);
            if (request.ContentType is { Length: > 0 } type) message.Content.Headers.ContentType = new(type);
        }
        using var answer = await _client.Value.SendAsync(message, givenUp);
        return new WireAnswer((int)answer.StatusCode, await answer.Content.ReadAsByteArrayAsync(givenUp));
    });

    public override Task<IPeer> Open(string url, string? ticket, IPeer game, CancellationToken givenUp) => Task.Run<IPeer>(async () =>
    {
        var server = await _address.WaitAsync(givenUp);
        // Without a ticket the url may name another server, since no session goes along; the next
        // line still demands https, or http on this computer. With a ticket it must stay on this
        // link's server.
        var target = ticket == null ? new Uri(server, url) : OnServer(server, url);
        Checked(new(OriginOf(target)));
        var socket = new ClientWebSocket();
        socket.Options.KeepAliveInterval = socket.Options.KeepAliveTimeout = SocketPeer.PingTime;
        if (ticket != null) socket.Options.SetRequestHeader("Authorization", "Bearer " + ticket);
        await socket.ConnectAsync(new UriBuilder(target) { Scheme = target.Scheme == "http" ? "ws" : "wss" }.Uri, _client.Value, givenUp);
        var peer = new SocketPeer();
        // Not awaited: it lasts as long as the connection, and the game learns of the end through
        // its own peer.
        _ = peer.Run(socket, game, WireLimits.MessageToGame);
        return peer;
    });

    public void Dispose()
    {
        if (_client.IsValueCreated) _client.Value.Dispose();
    }

    /// <summary>
    /// A redirect comes back as a plain 3xx answer. Open passes this client to the socket too, so
    /// the same rules on redirects, cookies and proxy hold there. For this computer no proxy is
    /// used, since its loopback address means nothing to another machine.
    /// </summary>
    HttpClient NewClient() => new(new SocketsHttpHandler { AllowAutoRedirect = false, UseCookies = false, UseProxy = !IsOnThisComputer })
    {
        Timeout = Timeout.InfiniteTimeSpan,   // the caller gives up, by its own clock
        MaxResponseContentBufferSize = WireLimits.Save,
    };

    static Uri OnServer(Uri server, string url)
    {
        var target = new Uri(server, url);
        return OriginOf(target) == OriginOf(server) ? target : throw new HttpRequestException("The address leads to another server");
    }

    static Uri Checked(Uri address) =>
        ProblemOf(address.AbsoluteUri) is { } problem ? throw new ArgumentException("No safe address: " + problem) : address;

    /// <summary>
    /// The standard port is left out, so https with port 443 written out equals https without a
    /// port.
    /// </summary>
    static string OriginOf(Uri address) => address.GetComponents(UriComponents.SchemeAndServer, UriFormat.UriEscaped);
}
