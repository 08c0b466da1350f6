using Microsoft.Data.Sqlite;

namespace Torvik.Quenbar.Hosting;

/// <summary>
/// All rules of the server, without a thread or a socket. It has three doors: <see cref="Handle"/> for a request,
/// <see cref="Open"/> for a lasting connection and <see cref="Tick"/> for whatever is due. What it does is in its features.
/// </summary>
public sealed class GameServer : IDisposable
{
    internal static readonly Uri Loopback = new("http://127.0.0.1:5170");

    readonly Lock _stored = new();
    readonly SqliteConnection _db;
    readonly List<Feature> _features;
    readonly Routes _routes;
    long _tickedSecond;

    /// <exception cref="DamagedDatabaseException">Nothing was changed.</exception>
    public GameServer(ServerOptions options)
    {
        Options = options;
        Random = new(options.Seed);
        LiveRandom = new(options.Seed + 1);
        Content = new(options.ContentFolder);
        _routes = new(this);
        _features = [.. MakeAll<Feature>(), .. options.MoreFeatures];
        foreach (var feature in _features) feature.Server = this;
        _db = Database.Open(options.DataFolder, _features.SelectMany(feature => feature.Schema), options.LogError);
        foreach (var feature in _features) feature.Map(_routes);
        foreach (var feature in _features) Transact(feature.Start);
    }

    public ServerOptions Options { get; }

    public BuiltContent Content { get; }

    /// <summary>Chance within a transaction.</summary>
    public Random Random { get; }

    /// <summary>Chance under <see cref="Live"/>.</summary>
    public Random LiveRandom { get; }

    /// <summary>
    /// Guards what lives in memory only, such as connections and running duels, so that a slow disk never holds them up.
    /// A transaction may take it; whoever holds it must not begin a transaction.
    /// </summary>
    public Lock Live { get; } = new();

    public DateTimeOffset Now => Options.Time.GetUtcNow();

    public T Get<T>() where T : Feature => All<T>().Single();

    /// <summary>The features that are of a kind.</summary>
    public IEnumerable<T> All<T>() => _features.OfType<T>();

    /// <summary>Bytes that a request may bring; null when there is no such route.</summary>
    public int? LongestBody(string method, string path) => _routes.Find(method, path)?.LongestBody;

    /// <summary>For whoever has to know before a long body is read; the request itself is checked again.</summary>
    public bool HasSession(string? ticket)
    {
        try { return Transact(call => Sessions.Enter(call, ticket)).Player.Length > 0; }
        catch (Refusal) { return false; }
    }

    /// <param name="origin">The address that the request was sent to.</param>
    public WireAnswer Handle(WireRequest request, Uri? origin = null)
    {
        if (_routes.Find(request.Method, request.Url) is not { } route) return WireAnswer.Empty(404);
        if (request.Body?.Length > route.LongestBody) return WireAnswer.Empty(413);
        try { return route.Answer(request, Options.PublicAddress ?? origin ?? Loopback); }
        catch (Refusal refusal)
        {
            return new(refusal.HttpStatus, WireJson.Write(new HttpResponse
            {
                Code = HttpResponse.Refused,
                Status = "Refused",
                ErrorMessage = refusal.Message,
                ErrorCode = (int)refusal.Code,
            }));
        }
        catch (Exception error)
        {
            Options.LogError($"{request} failed: {error}");
            return WireAnswer.Empty(500);
        }
    }

    /// <summary>Opens a lasting connection and returns the server's end.</summary>
    /// <param name="userId">Whom the address names, if anybody: it must be the session's player.</param>
    /// <exception cref="Refusal">With the status to answer.</exception>
    public IPeer Open(string path, string? ticket, string? userId, IPeer game)
    {
        if (!_routes.Channels.TryGetValue(path, out var open)) throw new Refusal("No such channel") { HttpStatus = 404 };
        if (userId is { Length: > 0 } && Transact(call => Sessions.Enter(call, ticket).Player) != userId) throw Refusal.Unauthorized();
        return new GuardedPeer(this, open(ticket, game), game);
    }

    public void Tick()
    {
        TickLive();
        TickStored();
    }

    /// <summary>The half of a tick that never waits for the disk.</summary>
    public void TickLive()
    {
        lock (Live)
        {
            var now = Now;
            foreach (var feature in _features)
            {
                try { feature.TickLive(now); }
                catch (Exception error) { Options.LogError($"{feature.GetType().Name} failed: {error}"); }
            }
        }
    }

    public void TickStored()
    {
        var second = Now.ToUnixTimeSeconds();
        if (Interlocked.Exchange(ref _tickedSecond, second) == second) return;
        foreach (var feature in _features) Guard(feature.GetType().Name, () => Transact(feature.Tick));
    }

    /// <summary>Runs work as one transaction, which an exception takes back. One runs at a time.</summary>
    public T Transact<T>(Func<Call, T> work)
    {
        lock (_stored)
        {
            var call = new Call(_db, Now);
            using var transaction = _db.BeginTransaction(deferred: true);
            var result = work(call);
            transaction.Commit();
            foreach (var push in call.Pushes)
                lock (Live) Guard("A push", push);
            return result;
        }
    }

    public void Transact(Action<Call> work) => Transact(call =>
    {
        work(call);
        return true;
    });

    public void Dispose()
    {
        lock (_stored) _db.Dispose();
    }

    /// <summary>False, and a line in the log, when the work fails.</summary>
    internal bool Guard(string what, Action work)
    {
        try { work(); }
        catch (Exception error)
        {
            Options.LogError($"{what} failed: {error}");
            return false;
        }
        return true;
    }

    /// <summary>One object of each class of a kind in the server's code, by name.</summary>
    internal static IEnumerable<T> MakeAll<T>() =>
        typeof(GameServer).Assembly.GetTypes()
            .Where(type => !type.IsAbstract && type.IsAssignableTo(typeof(T)))
            .OrderBy(type => type.FullName, StringComparer.Ordinal)
            .Select(type => (T)Activator.CreateInstance(type)!);
}
