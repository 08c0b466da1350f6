using System.Text;

namespace Torvik.Quenbar.Engine.Content;

/// <summary>
/// Reads built content by address. Something that is missing or damaged is named once in the log and read as absent;
/// it never ends the game.
/// </summary>
public sealed class ContentStore
{
    readonly Dictionary<string, ContentEntry> _entries = new(StringComparer.Ordinal);
    readonly Dictionary<string, ContentNode?> _nodes = new(StringComparer.Ordinal);
    readonly Dictionary<string, Picture?> _pictures = new(StringComparer.Ordinal);

    /// <summary>Trees as they were authored, for whoever checks them before they are built.</summary>
    public ContentStore(IEnumerable<KeyValuePair<string, ContentNode>> trees)
    {
        Folder = "";
        foreach (var (address, tree) in trees) (_entries[address], _nodes[address]) = (new(address, ContentKind.Node, 0, "", ""), tree);
    }

    public ContentStore(string folder)
    {
        Folder = folder;
        try
        {
            (Version, var entries) = ContentManifest.Read(folder);
            foreach (var entry in entries) _entries[entry.Address] = entry;
        }
        catch (Exception error) when (DataFolder.IsDiskError(error) || error is FormatException or ArgumentException)
        {
            Problem = $"its content is missing or damaged: {ContentManifest.PathIn(folder)} ({error.Message})";
        }
    }

    public string Folder { get; }

    public string Version { get; private set; } = "";

    /// <summary>Names the file of an entry, for content that does not all lie in <see cref="Folder"/>.</summary>
    public Func<ContentEntry, string>? Locate { get; set; }

    /// <summary>Why there is no content at all, for the one line that the program then says.</summary>
    public string? Problem { get; }

    /// <summary>A slip in an authored tree shows itself when the tree is used: its address, the element and what is wrong.</summary>
    public event Action<string, ContentNode, string>? FaultFound;

    public IReadOnlyCollection<ContentEntry> Entries => _entries.Values;

    public bool Exists(string address) => _entries.ContainsKey(address);

    public ContentEntry? Find(string address) => _entries.GetValueOrDefault(address);

    public byte[]? ReadBytes(string address, ContentKind kind)
    {
        if (Read(address, kind, File.ReadAllBytes) is not { } bytes) return null;
        if (ContentManifest.HashOf(bytes) == _entries[address].Hash) return bytes;
        Log.Once(LogLevel.Error, $"[Content] '{address}' is damaged");
        return null;
    }

    /// <summary>For what is too large to lie in memory twice.</summary>
    public Stream? Open(string address, ContentKind kind) => Read(address, kind, File.OpenRead);

    T? Read<T>(string address, ContentKind kind, Func<string, T> read) where T : class
    {
        if (!_entries.TryGetValue(address, out var entry) || entry.Kind != kind)
        {
            Log.Once(LogLevel.Warning, $"[Content] There is no {kind} at '{address}'");
            return null;
        }
        try { return read(Locate?.Invoke(entry) ?? Path.Combine(Folder, entry.FileName)); }
        catch (Exception error) when (DataFolder.IsDiskError(error))
        {
            Log.Once(LogLevel.Error, $"[Content] '{address}' cannot be read: {error.Message}");
            return null;
        }
    }

    public string? ReadText(string address) => ReadBytes(address, ContentKind.Text) is { } bytes ? Encoding.UTF8.GetString(bytes) : null;

    /// <summary>An authored tree: object template, interface component or figure.</summary>
    public ContentNode? Node(string address) => Keep(_nodes, address, ContentKind.Node, ContentNode.Read);

    public Picture? Picture(string address) => Keep(_pictures, address, ContentKind.Picture, Drawing.Picture.Read);

    /// <summary>Names a slip in an authored tree. The game goes on without what it should have said.</summary>
    internal void Fault(string address, ContentNode node, string what)
    {
        Log.Once(LogLevel.Error, $"[Content] {address}: {node.Name}: {what}");
        FaultFound?.Invoke(address, node, what);
    }

    /// <summary>Forgets what was read; whatever is in use goes on working.</summary>
    public void Forget(Func<string, bool> which)
    {
        foreach (var address in _nodes.Keys.Where(which).ToArray()) _nodes.Remove(address);
    }

    /// <summary>Forgets the trees and pictures below a folder, so that their memory and their pixels go once nothing shows them.</summary>
    public void ForgetFolder(string folder)
    {
        bool IsBelow(string address) => address.StartsWith(folder, StringComparison.Ordinal);
        Forget(IsBelow);
        foreach (var address in _pictures.Keys.Where(IsBelow).ToArray())
            if (_pictures.Remove(address, out var picture)) picture?.IsForgotten = true;
    }

    /// <summary>A file that could not be read may have come meanwhile.</summary>
    public void ForgetUnreadable()
    {
        foreach (var (address, node) in _nodes) if (node == null) _nodes.Remove(address);
        foreach (var (address, picture) in _pictures) if (picture == null) _pictures.Remove(address);
    }

    /// <summary>From now on another manifest counts. Whatever is in use goes on working.</summary>
    public void Replace(string version, IEnumerable<ContentEntry> entries)
    {
        Version = version;
        _entries.Clear();
        foreach (var entry in entries) _entries[entry.Address] = entry;
        _nodes.Clear();
        _pictures.Clear();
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
                if (File.Exists(ContentManifest.PathIn(path))) return path;
            }
        }
        return Path.Combine(AppContext.BaseDirectory, "content");
    }
}
