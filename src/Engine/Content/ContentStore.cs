using System.Globalization;
using System.Text;

namespace Torvik.Quenbar.Engine.Content;

/// <summary>What a built file holds; also the ending of its name on the disk.</summary>
public enum ContentKind
{
    /// <summary>A recorded drawing.</summary>
    Picture,

    /// <summary>An object template, an interface component or a figure.</summary>
    Node,

    /// <summary>Sound samples.</summary>
    Sound,

    /// <summary>Plain text: a table, the texts of a language, a settings file.</summary>
    Text,
}

/// <summary>One built file. Its address is the path that its source has below content/.</summary>
public sealed record ContentEntry(string Address, ContentKind Kind, long Size, string Hash, string Labels)
{
    public string FileName => Address + "." + Kind.ToString().ToLowerInvariant();
}

/// <summary>The list of all built files: one line each, in the order of their addresses.</summary>
public static class ContentManifest
{
    public const string FileName = "manifest.txt";

    public static void Write(string folder, string version, IEnumerable<ContentEntry> entries)
    {
        var text = new StringBuilder(version).Append('\n');
        foreach (var entry in entries.OrderBy(entry => entry.Address, StringComparer.Ordinal))
            text.Append(CultureInfo.InvariantCulture, $"{entry.Address}\t{entry.Kind}\t{entry.Size}\t{entry.Hash}\t{entry.Labels}\n");
        File.WriteAllText(Path.Combine(folder, FileName), text.ToString());
    }

    public static (string Version, List<ContentEntry> Entries) Read(string folder)
    {
        var lines = File.ReadAllLines(Path.Combine(folder, FileName));
        var entries = new List<ContentEntry>(lines.Length);
        foreach (var line in lines.AsSpan(1))
        {
            var parts = line.Split('\t');
            if (parts.Length == 5) entries.Add(new(parts[0], Enum.Parse<ContentKind>(parts[1]), long.Parse(parts[2], CultureInfo.InvariantCulture), parts[3], parts[4]));
        }
        return (lines[0], entries);
    }
}

/// <summary>
/// Reads built content by address. Something that is missing or damaged is named once in the log and read as absent;
/// it never ends the game.
/// </summary>
public sealed class ContentStore
{
    readonly Dictionary<string, ContentEntry> _entries = new(StringComparer.Ordinal);
    readonly Dictionary<string, ContentNode?> _nodes = new(StringComparer.Ordinal);
    readonly Dictionary<string, Picture?> _pictures = new(StringComparer.Ordinal);

    public ContentStore(string folder)
    {
        Folder = folder;
        try
        {
            (Version, var entries) = ContentManifest.Read(folder);
            foreach (var entry in entries) _entries[entry.Address] = entry;
        }
        catch (Exception error) when (error is IOException or FormatException or ArgumentException)
        {
            Problem = $"The game's content is missing or damaged: {Path.Combine(folder, ContentManifest.FileName)} ({error.Message})";
        }
    }

    public string Folder { get; }

    public string Version { get; } = "";

    /// <summary>Why there is no content at all, for the one line that the program then says.</summary>
    public string? Problem { get; }

    public IReadOnlyCollection<ContentEntry> Entries => _entries.Values;

    public bool Exists(string address) => _entries.ContainsKey(address);

    public ContentEntry? Find(string address) => _entries.GetValueOrDefault(address);

    public byte[]? ReadBytes(string address, ContentKind kind) => Read(address, kind, File.ReadAllBytes);

    /// <summary>For what is too large to lie in memory twice.</summary>
    public Stream? Open(string address, ContentKind kind) => Read(address, kind, File.OpenRead);

    T? Read<T>(string address, ContentKind kind, Func<string, T> read) where T : class
    {
        if (!_entries.TryGetValue(address, out var entry) || entry.Kind != kind)
        {
            Log.Once(LogLevel.Warning, $"[Content] There is no {kind} at '{address}'");
            return null;
        }
        try { return read(Path.Combine(Folder, entry.FileName)); }
        catch (IOException error)
        {
            Log.Once(LogLevel.Error, $"[Content] '{address}' cannot be read: {error.Message}");
            return null;
        }
    }

    public string? ReadText(string address) => ReadBytes(address, ContentKind.Text) is { } bytes ? Encoding.UTF8.GetString(bytes) : null;

    /// <summary>An authored tree: object template, interface component or figure.</summary>
    public ContentNode? Node(string address) => Keep(_nodes, address, ContentKind.Node, ContentNode.Read);

    public Picture? Picture(string address) => Keep(_pictures, address, ContentKind.Picture, Drawing.Picture.Read);

    /// <summary>Forgets what was read; whatever is in use goes on working.</summary>
    public void Forget(Func<string, bool> which)
    {
        foreach (var address in _nodes.Keys.Where(which).ToArray()) _nodes.Remove(address);
    }

    T? Keep<T>(Dictionary<string, T?> kept, string address, ContentKind kind, Func<BinaryReader, T> read) where T : class
    {
        if (kept.TryGetValue(address, out var value)) return value;
        if (ReadBytes(address, kind) is { } bytes)
        {
            try { value = read(new BinaryReader(new MemoryStream(bytes))); }
            catch (Exception error) { Log.Error($"[Content] '{address}' is damaged: {error.Message}"); }
        }
        return kept[address] = value;
    }

    /// <summary>Beside the program when it was published, else in the source tree above it.</summary>
    public static string FindFolder()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
        {
            foreach (var candidate in new[] { "content", "artifacts/content" })
            {
                var path = Path.Combine(folder.FullName, candidate);
                if (File.Exists(Path.Combine(path, ContentManifest.FileName))) return path;
            }
        }
        return Path.Combine(AppContext.BaseDirectory, "content");
    }
}
