using System.Security.Cryptography;
using System.Text;
using Dapper;

namespace Torvik.Quenbar.Hosting.Tests;

/// <summary>A server without a game, and a clock that a test moves. A fault of the server fails the test in the end.</summary>
public sealed class ServerRig : TimeProvider, IDisposable
{
    DateTimeOffset _now = new(2026, 6, 1, 9, 0, 0, TimeSpan.Zero);

    /// <param name="offFor">Days for which a server with the same folder has been off.</param>
    public ServerRig(ServerOptions? options = null, int offFor = 0)
    {
        _now += TimeSpan.FromDays(offFor);
        Rules = new((options ?? new()) with { Time = this, LogError = Errors.Add });
    }

    public GameServer Rules { get; }

    public List<string> Errors { get; } = [];

    public static string NewSecret() => RandomNumberGenerator.GetHexString(64);

    public override DateTimeOffset GetUtcNow() => _now;

    /// <summary>Moves the clock and ticks once.</summary>
    public void Advance(TimeSpan time)
    {
        _now += time;
        Rules.Tick();
    }

    /// <summary>Time in which the server runs, other than one that the clock jumps over.</summary>
    public void RunFor(int hours)
    {
        for (var hour = 0; hour < hours; hour++) Advance(TimeSpan.FromHours(1));
    }

    public LoginResult LogIn(string? secret = null, string device = "desk") => Ask<LoginResult>(
        null, ApiCalls.LoginWithDevice,
        new LoginWithDeviceRequest { Secret = secret ?? NewSecret(), DeviceId = device, CreateAccount = true });

    /// <summary>The result of a call that has to succeed.</summary>
    public T Ask<T>(LoginResult? player, string path, ClientRequest request) where T : class
    {
        var answer = Rules.Handle(WireRequest.Post(path, player?.SessionTicket, request));
        Assert.True(OutcomeOf(answer) == 0, $"{path}: {answer.Status} {Encoding.UTF8.GetString(answer.Body)} {string.Concat(Errors)}");
        return WireJson.ResultOf<T>(WireJson.Read<HttpResponse>(answer.Body)!)!;
    }

    /// <summary>0 for a success, the error code of a rule's refusal, else the HTTP status.</summary>
    public int Try(LoginResult? player, string path, ClientRequest request) =>
        OutcomeOf(Rules.Handle(WireRequest.Post(path, player?.SessionTicket, request)));

    public static int OutcomeOf(WireAnswer answer) =>
        answer.Status != 200 ? answer.Status : WireJson.Read<HttpResponse>(answer.Body)!.ErrorCode;

    /// <summary>Every row of every table as text, to see that nothing has changed.</summary>
    public string Dump() => Rules.Transact(call => string.Join('\n',
        from table in call.Db.Query<string>("SELECT name FROM sqlite_master WHERE type = 'table'")
        from row in call.Db.Query($"SELECT * FROM {table}").Cast<IDictionary<string, object>>()
        select $"{table}: {string.Join(' ', row.Values.Select(value => value is byte[] bytes ? Convert.ToHexString(bytes) : value))}"));

    public void Dispose()
    {
        Rules.Dispose();
        Assert.Empty(Errors);
    }
}
