namespace Torvik.Quenbar.Hosting;

/// <summary>
/// One thing that the server does, with its tables, routes and timed work. The server finds every such class by itself
/// and makes one of each; they are taken in the order of their full names, so the accounts come first.
/// </summary>
public abstract class Feature
{
    public GameServer Server { get; internal set; } = null!;

    /// <summary>Its tables. A step runs once and is noted by its name: never change one, add the next.</summary>
    public virtual IEnumerable<SchemaStep> Schema => [];

    public virtual void Map(Routes routes)
    {
    }

    /// <summary>Runs once, as a transaction, when all tables are there.</summary>
    public virtual void Start(Call call)
    {
    }

    /// <summary>Timed work with the database: once a second, as a transaction that is nobody's.</summary>
    public virtual void Tick(Call call)
    {
    }

    /// <summary>
    /// Timed work in memory, under <see cref="GameServer.Live"/>: twice a second, and 50 to 60 times while somebody is in a duel.
    /// It must not use the database.
    /// </summary>
    public virtual void TickLive(DateTimeOffset now)
    {
    }
}

/// <param name="Sql">Portable SQL: TEXT, BIGINT and BYTEA, times as Unix seconds.</param>
public sealed record SchemaStep(string Name, string Sql);
