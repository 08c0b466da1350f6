namespace Torvik.Quenbar.Engine.Storage;

/// <summary>
/// The player's files. A file is written beside its old self, flushed and swapped in: whoever pulls the plug
/// keeps the old or the new one, never half of one.
/// </summary>
public sealed class DataFolder(string path) : IDisposable
{
    FileStream? _claim;
    bool _isTemporary;

    /// <summary>One that is made when it is first written to and goes when it is disposed.</summary>
    public static DataFolder Temporary() =>
        new(System.IO.Path.Combine(System.IO.Path.GetTempPath(), "quenbar", Guid.NewGuid().ToString("N"))) { _isTemporary = true };

    public string Root { get; } = System.IO.Path.GetFullPath(path);

    /// <summary>
    /// Keeps the folder for this program alone until it ends: two would overwrite each other's files. Tells why it
    /// cannot, or null.
    /// </summary>
    public string? Claim()
    {
        const string Trial = ".trial";
        try
        {
            Write(Trial, []);
            Delete(Trial);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return $"'{Root}' cannot keep files: {error.Message}";
        }
        try { _claim = new(Locate("Lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None); }
        catch (IOException) { return "it is open already"; }
        return null;
    }

    public void Dispose()
    {
        _claim?.Dispose();
        if (_isTemporary && Directory.Exists(Root)) Directory.Delete(Root, recursive: true);
    }

    public bool Exists(string name) => File.Exists(Locate(name));

    public byte[]? Read(string name)
    {
        var file = Locate(name);
        return File.Exists(file) ? File.ReadAllBytes(file) : null;
    }

    public void Write(string name, ReadOnlySpan<byte> bytes)
    {
        var file = Locate(name);
        Directory.CreateDirectory(System.IO.Path.GetDirectoryName(file)!);
        var draft = file + ".new";
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        // nobody else's business
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using (var stream = new FileStream(draft, options))
        {
            stream.Write(bytes);
            stream.Flush(flushToDisk: true);
        }
        File.Move(draft, file, overwrite: true);
    }

    public void Delete(string name) => File.Delete(Locate(name));

    /// <summary>Keeps a damaged file under a dated name beside its place and returns that name.</summary>
    public string MoveAside(string name)
    {
        var stamp = Clock.UtcNow.ToString("yyyyMMdd-HHmmss", System.Globalization.CultureInfo.InvariantCulture);
        var aside = $"{name}.damaged-{stamp}";
        for (var i = 2; Exists(aside); i++) aside = $"{name}.damaged-{stamp}-{i}";
        File.Move(Locate(name), Locate(aside));
        return aside;
    }

    public IEnumerable<string> Names =>
        Directory.Exists(Root) ? Directory.EnumerateFiles(Root).Select(file => System.IO.Path.GetFileName(file)) : [];

    string Locate(string name)
    {
        if (name.Length == 0 || name.IndexOfAny(System.IO.Path.GetInvalidFileNameChars()) >= 0 || name is "." or "..")
            throw new ArgumentException($"'{name}' is no plain file name");
        return System.IO.Path.Combine(Root, name);
    }
}
