using Microsoft.Data.Sqlite;

namespace Torvik.Quenbar.Hosting;

public sealed class DamagedDatabaseException(string file, Exception? cause = null) : IOException($"'{file}' is damaged", cause);

/// <summary>Opens the one file that holds everything, and brings its tables up to date.</summary>
public static class Database
{
    const int Corrupt = 11;
    const int Constraint = 19;
    const int NotADatabase = 26;

    public static string FileIn(string folder) => Path.Combine(folder, "Server.db");

    /// <param name="folder">Null keeps it in memory.</param>
    /// <param name="logError">Hears of damage that could be mended: the disk may be failing.</param>
    internal static SqliteConnection Open(string? folder, IEnumerable<SchemaStep> steps, Action<string> logError)
    {
        var file = folder == null ? ":memory:" : FileIn(MakeFolder(folder));
        var db = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString());
        try
        {
            db.Open();
            db.Execute("PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL");
            if (!IsSound(db))
            {
                if (!TryMendIndexes(db)) throw new DamagedDatabaseException(file);
                logError($"'{file}' had a damaged index, which has been built anew. The disk may be failing.");
            }
            Update(db, steps);
            return db;
        }
        catch (Exception error)
        {
            db.Dispose();
            if (error is SqliteException { SqliteErrorCode: Corrupt or NotADatabase }) throw new DamagedDatabaseException(file, error);
            throw;
        }
    }

    /// <summary>Keeps a damaged database under a dated name, so that a new one can begin.</summary>
    public static void MoveAside(string folder, DateTimeOffset now)
    {
        var file = FileIn(folder);
        foreach (var ending in (ReadOnlySpan<string>)["", "-wal", "-shm"])
            if (File.Exists(file + ending)) File.Move(file + ending, $"{file}.damaged-{now:yyyyMMdd-HHmmss}{ending}");
    }

    static bool IsSound(SqliteConnection db) => db.ExecuteScalar<string>("PRAGMA integrity_check(1)") == "ok";

    /// <summary>An index holds nothing that its table lacks. If the damage lies elsewhere, the file stays as it was.</summary>
    static bool TryMendIndexes(SqliteConnection db)
    {
        using var transaction = db.BeginTransaction();
        try { db.Execute("REINDEX;"); }
        catch (SqliteException error) when (error.SqliteErrorCode == Constraint) { return false; }   // two rows with one key
        if (!IsSound(db)) return false;
        transaction.Commit();
        return true;
    }

    static string MakeFolder(string folder)
    {
        if (OperatingSystem.IsWindows()) Directory.CreateDirectory(folder);
        else Directory.CreateDirectory(folder, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        return folder;
    }

    static void Update(SqliteConnection db, IEnumerable<SchemaStep> steps)
    {
        using var transaction = db.BeginTransaction();
        db.Execute(
            """
            CREATE TABLE IF NOT EXISTS schema_steps (name TEXT PRIMARY KEY);
            CREATE TABLE IF NOT EXISTS counters (name TEXT PRIMARY KEY, value BIGINT NOT NULL);
            """);
        var done = db.Query<string>("SELECT name FROM schema_steps").ToHashSet();
        foreach (var step in steps.Where(step => !done.Contains(step.Name)))
        {
            db.Execute(step.Sql);
            db.Execute("INSERT INTO schema_steps (name) VALUES (@Name)", new { step.Name });
        }
        transaction.Commit();
    }
}
