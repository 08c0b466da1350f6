using System.Globalization;

namespace Torvik.Quenbar.Engine.Storage;

/// <summary>
/// The player's files. A file is written beside its old self, flushed and swapped in: whoever pulls the plug
/// keeps the old or the new one, never half of one.
/// </summary>
public class DataFolder(string path) : IDisposable
{
    FileStream? _claim;
    bool _isTemporary;

    /// <summary>One that is made when it is first written to and goes when it is disposed.</summary>
    public static DataFolder Temporary() => new(Path.Combine(Path.GetTempPath(), $"quenbar-{Guid.NewGuid():N}")) { _isTemporary = true };

    public string Root { get; } = Path.GetFullPath(path);

    public virtual IEnumerable<string> Names =>
        Directory.Exists(Root) ? Directory.EnumerateFiles(Root).Select(file => Path.GetFileName(file)) : [];

    /// <summary>The disk or the rights are at fault, not what a file holds.</summary>
    public static bool IsDiskError(Exception error) => error is IOException or UnauthorizedAccessException;

    /// <summary>
    /// Keeps the folder for this program alone until it ends: two would overwrite each other's files. Tells why it
    /// cannot, or null.
    /// </summary>
    public string? Claim()
    {
        const string Trial = ".trial";
        try
        {
            Directory.CreateDirectory(Root);
            if (!TryLock()) return "it is open already";
            Write(Trial, []);
            Delete(Trial);
            return null;
        }
        catch (Exception error) when (IsDiskError(error))
        {
            return $"'{Root}' cannot keep files: {error.Message}";
        }
    }

    bool TryLock()
    {
        var file = Locate("Lock");
        try { _claim = new(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None); }
        catch (IOException) when (File.Exists(file)) { return false; }
        return true;
    }

    public void Dispose()
    {
        _claim?.Dispose();
        if (_isTemporary && Directory.Exists(Root)) Directory.Delete(Root, recursive: true);
        GC.SuppressFinalize(this);
    }

    public virtual bool Exists(string name) => File.Exists(Locate(name));

    /// <summary>Null when nothing has that name. Whatever has it and cannot be read throws, a folder too.</summary>
    public virtual byte[]? Read(string name)
    {
        var file = Locate(name);
        return Path.Exists(file) ? File.ReadAllBytes(file) : null;
    }

    public virtual void Write(string name, ReadOnlySpan<byte> bytes)
    {
        var file = Locate(name);
        Directory.CreateDirectory(Root);
        var draft = file + ".new";
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        // nobody else's business
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using (var stream = new FileStream(draft, options))
        {
            stream.Write(bytes);
            stream.Flush(flushToDisk: true);
        }
        Patiently(() => File.Move(draft, file, overwrite: true));
    }

    /// <summary>Windows changes no file that a virus scanner or a backup is just reading; they are done in a moment.</summary>
    internal static void Patiently(Action change)
    {
        const int Tries = 21, Pause = 10;   // milliseconds
        for (var left = Tries - 1; ; left--)
        {
            try { change(); return; }
            catch (Exception error) when (OperatingSystem.IsWindows() && left > 0 && IsDiskError(error)) { Thread.Sleep(Pause); }
        }
    }

    /// <summary>For records that may be lost. A file that would grow too large replaces the one before it, which ends in ".old".</summary>
    public virtual void Append(string name, ReadOnlySpan<byte> bytes, long mostBytes)
    {
        var file = new FileInfo(Locate(name));
        Directory.CreateDirectory(Root);
        if (file.Exists && file.Length + bytes.Length > mostBytes) File.Move(file.FullName, file.FullName + ".old", overwrite: true);
        File.AppendAllBytes(file.FullName, bytes);
    }

    public virtual void Delete(string name) => Patiently(() => File.Delete(Locate(name)));

    public bool HasFolder(string name) => Directory.Exists(Locate(name));

    /// <summary>With all that it holds.</summary>
    public void DeleteFolder(string name)
    {
        if (HasFolder(name)) Directory.Delete(Locate(name), recursive: true);
    }

    /// <summary>Keeps a damaged file under a dated name beside its place and returns that name.</summary>
    public string MoveAside(string name)
    {
        var aside = DatedName(name + ".damaged");
        Move(name, aside);
        return aside;
    }

    /// <summary>The name with the present time behind it; no file has it yet.</summary>
    public string DatedName(string name)
    {
        var first = $"{name}-{Clock.UtcNow.ToString("yyyyMMdd-HHmmss", CultureInfo.InvariantCulture)}";
        var dated = first;
        for (var i = 2; Exists(dated); i++) dated = $"{first}-{i}";
        return dated;
    }

    protected virtual void Move(string name, string to) => Patiently(() => File.Move(Locate(name), Locate(to)));

    protected static string Plain(string name) =>
        name.Length == 0 || name.IndexOfAny(Path.GetInvalidFileNameChars()) >= 0 || name is "." or ".."
            ? throw new ArgumentException($"'{name}' is no plain file name")
            : name;

    string Locate(string name) => Path.Combine(Root, Plain(name));
}
