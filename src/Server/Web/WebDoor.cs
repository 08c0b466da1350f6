using System.Net;
using System.Threading.RateLimiting;
using Microsoft.AspNetCore.Http;

namespace Torvik.Quenbar.Hosting;

/// <summary>Turns HTTP requests and WebSockets into calls of the server, within limits.</summary>
sealed class WebDoor(GameServer server, CancellationToken stopping) : IDisposable
{
    const string Bearer = "Bearer ";
    const int RequestsPerMinute = 12_000;   // of one address; a patch fetches thousands of files
    const int LoginsPerMinute = 30;         // each may make an account

    /// <summary>Made for the first caller who needs it, because it wakes the computer ten times a second.</summary>
    readonly Lazy<PartitionedRateLimiter<(IPAddress From, bool IsLogin)>> _limiter = new(() =>
        PartitionedRateLimiter.Create<(IPAddress From, bool IsLogin), (IPAddress, bool IsLogin)>(caller =>
            RateLimitPartition.GetFixedWindowLimiter(caller, key => new()
            {
                PermitLimit = key.IsLogin ? LoginsPerMinute : RequestsPerMinute,
                Window = TimeSpan.FromMinutes(1),
            })));

    /// <summary>Transactions run one at a time anyway; here the others wait without holding a thread that a duel needs.</summary>
    readonly SemaphoreSlim _turn = new(1);

    /// <summary>Requests that may still bring one, by ticket.</summary>
    readonly Dictionary<string, HttpContext> _longBodies = [];

    int _duelists;

    public bool HasDuelists => Volatile.Read(ref _duelists) > 0;

    public async Task Answer(HttpContext context)
    {
        var path = context.Request.Path.Value ?? "";
        var header = context.Request.Headers.Authorization.ToString();
        var ticket = header.StartsWith(Bearer, StringComparison.Ordinal) ? header[Bearer.Length..] : null;
        if (!IsWithinRate(context, path)) context.Response.StatusCode = 429;
        else if (context.WebSockets.IsWebSocketRequest) await Connect(context, path, ticket);
        else await Write(context, await Handle(context.Request, path, ticket));
    }

    public void Dispose()
    {
        if (_limiter.IsValueCreated) _limiter.Value.Dispose();
    }

    /// <summary>This computer is not limited, unless it is a proxy that speaks for everybody.</summary>
    bool IsWithinRate(HttpContext context, string path)
    {
        var from = context.Connection.RemoteIpAddress ?? IPAddress.None;
        if (IPAddress.IsLoopback(from) && server.Options.PublicAddress == null) return true;
        using var lease = _limiter.Value.AttemptAcquire((from, path is ApiCalls.LoginWithDevice or ApiCalls.LoginWithPlatform));
        return lease.IsAcquired;
    }

    async Task<WireAnswer> Handle(HttpRequest request, string path, string? ticket)
    {
        if (server.LongestBody(request.Method, path) is not { } longest) return WireAnswer.Empty(404);
        if (longest <= WireLimits.Body) return await Handle(request, path, ticket, longest);
        if (ticket == null || !await InTurn(request, () => server.HasSession(ticket))) return WireAnswer.Empty(401);
        BeginLongBody(ticket, request.HttpContext);
        try { return await Handle(request, path, ticket, longest); }
        finally { EndLongBody(ticket, request.HttpContext); }
    }

    async Task<WireAnswer> Handle(HttpRequest request, string path, string? ticket, int longest)
    {
        if (await ReadBody(request, longest) is not { } body) return WireAnswer.Empty(413);
        Uri.TryCreate($"{request.Scheme}://{request.Headers.Host}", UriKind.Absolute, out var origin);
        return await InTurn(request, () => server.Handle(new(request.Method, path, ticket, body), origin));
    }

    /// <summary>A game sends one at a time. When it begins another, the line of the earlier one is dead, though not closed yet.</summary>
    void BeginLongBody(string ticket, HttpContext context)
    {
        lock (_longBodies)
        {
            if (_longBodies.Remove(ticket, out var earlier)) earlier.Abort();
            _longBodies.Add(ticket, context);
        }
    }

    void EndLongBody(string ticket, HttpContext context)
    {
        lock (_longBodies)
        {
            if (_longBodies.GetValueOrDefault(ticket) == context) _longBodies.Remove(ticket);
        }
    }

    async Task<T> InTurn<T>(HttpRequest request, Func<T> work)
    {
        await _turn.WaitAsync(request.HttpContext.RequestAborted);
        try { return work(); }
        finally { _turn.Release(); }
    }

    /// <summary>Null when it is too long. A body that breaks off throws, and nothing is handled.</summary>
    static async Task<byte[]?> ReadBody(HttpRequest request, int longest)
    {
        if (request.ContentLength > longest) return null;
        using var body = new MemoryStream();
        var piece = new byte[4096];
        while (await request.Body.ReadAsync(piece) is > 0 and var count)
        {
            body.Write(piece, 0, count);
            if (body.Length > longest) return null;
        }
        return body.ToArray();
    }

    static async Task Write(HttpContext context, WireAnswer answer)
    {
        context.Response.StatusCode = answer.Status;
        context.Response.ContentType = answer.ContentType;
        context.Response.ContentLength = answer.Body.Length;
        await context.Response.Body.WriteAsync(answer.Body);
    }

    async Task Connect(HttpContext context, string path, string? ticket)
    {
        var game = new SocketPeer();
        IPeer rules;
        try { rules = server.Open(path, ticket, context.Request.Query["userId"], game); }
        catch (Refusal refusal)
        {
            context.Response.StatusCode = refusal.HttpStatus == 200 ? 403 : refusal.HttpStatus;
            return;
        }
        var isDuelist = path == ApiCalls.DuelChannel;
        if (isDuelist) Interlocked.Increment(ref _duelists);
        try
        {
            using var _ = stopping.Register(game.BreakOff);
            await game.Run(await context.WebSockets.AcceptWebSocketAsync(), rules, WireLimits.MessageToServer);
        }
        finally
        {
            if (isDuelist) Interlocked.Decrement(ref _duelists);
            rules.BreakOff();   // ignored when it has ended already
        }
    }
}
