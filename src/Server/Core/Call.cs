using System.Data;

namespace Torvik.Quenbar.Hosting;

/// <summary>What a rule works with: one transaction, and the player for whom it runs.</summary>
public sealed record Call(IDbConnection Db, DateTimeOffset Time)
{
    /// <summary>The session's player, whatever the request says; empty without a session. A cook acts through <c>with</c>.</summary>
    public string Player { get; init; } = "";

    /// <summary>Tells the sessions of one player apart.</summary>
    public string Session { get; init; } = "";

    /// <summary>The address under which the caller reaches this server.</summary>
    public Uri Origin { get; init; } = GameServer.Loopback;

    /// <summary>Unix seconds.</summary>
    public int Now => (int)Time.ToUnixTimeSeconds();

    internal List<Action> Pushes { get; } = [];

    /// <summary>Runs under <see cref="GameServer.Live"/> once everything is stored, and not at all after a refusal.</summary>
    public void AfterCommit(Action push) => Pushes.Add(push);

    /// <summary>The next number of a counter, from 1.</summary>
    public int NextId(string counter) => Db.ExecuteScalar<int>(
        """
        INSERT INTO counters (name, value) VALUES (@counter, 1)
        ON CONFLICT (name) DO UPDATE SET value = counters.value + 1 RETURNING value
        """,
        new { counter });
}
