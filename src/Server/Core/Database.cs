using System.Runtime.Versioning;
using Microsoft.Data.Sqlite;

namespace Torvik.Quenbar.Hosting;

public sealed class DamagedDatabaseException(string file, Exception? cause = null) : IOException($"'{file}' is damaged", cause);

/// <summary>Opens the one file that holds everything, and brings its tables up to date.</summary>
public static class Database
{
    const int Corrupt = 11;
    const int Constraint = 19;
    const int NotADatabase = 26;

    const UnixFileMode OwnerAlone = UnixFileMode.UserRead | UnixFileMode.UserWrite;

    /// <summary>What the names of the file and of its companions end in.</summary>
    static readonly string[] Endings = ["", "-wal", "-shm"];

    public static string FileIn(string folder) => Path.Combine(folder, "Server.db");

    /// <param name="folder">Null keeps it in memory.</param>
    /// <param name="logError">Hears of damage that could be mended: the disk may be failing.</param>
    internal static SqliteConnection Open(string? folder, IEnumerable<SchemaStep> steps, Action<string> logError)
    {
        var file = folder == null ? ":memory:" : FileIn(MakeFolder(folder));
        if (folder != null && !OperatingSystem.IsWindows()) KeepFromOthers(file, logError);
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
        foreach (var ending in Endings)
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

    /// <summary>
    /// Players' saves and messages are nobody else's business, also in a folder that everybody may read. New companions get the
    /// rights of the file itself. Some disks know no rights; the server runs there all the same.
    /// </summary>
    [UnsupportedOSPlatform("windows")]
    static void KeepFromOthers(string file, Action<string> logError)
    {
        var made = new FileStreamOptions { Mode = FileMode.OpenOrCreate, Access = FileAccess.Write, UnixCreateMode = OwnerAlone };
        if (!File.Exists(file)) new FileStream(file, made).Dispose();
        try
        {
            foreach (var path in Endings.Select(ending => file + ending).Where(File.Exists))
            {
                var mode = File.GetUnixFileMode(path);
                if ((mode & ~OwnerAlone) != 0) File.SetUnixFileMode(path, mode & OwnerAlone);
            }
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            logError($"Others may be able to read the database: {error.Message}");
        }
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
