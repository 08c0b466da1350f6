using System.Text;

namespace Torvik.Quenbar.Gallery;

/// <summary>Delivers the installed content with some files changed, slowly enough for a stepped game to show a bar.</summary>
public sealed class PatchServer : RemoteServices
{
    const string Address = "https://patches.example";

    readonly ContentStore _installed = new(ContentStore.FindFolder());
    readonly Dictionary<string, ContentEntry> _entries;
    readonly Dictionary<string, byte[]> _changed = [];

    public PatchServer() : base(Address, Address) => _entries = _installed.Entries.ToDictionary(entry => entry.FileName);

    /// <summary>Changes what is sent for a file name; null for no answer at all.</summary>
    public Func<string, byte[], byte[]?> Tamper { get; set; } = (_, bytes) => bytes;

    public List<string> Fetched { get; } = [];

    /// <summary>Before the game starts.</summary>
    public void Serve(Game game)
    {
        game.Settings.PatchAddress = Address;
        game.Set<RemoteServices>(this);
    }

    /// <summary>Every file whose address begins so gets a line break at its end, which changes nothing but its hash.</summary>
    public PatchServer Renew(string beginning) => Change(beginning, bytes => [.. bytes, (byte)'\n']);

    public PatchServer Reword(string address, string from, string to) =>
        Change(address, bytes => Encoding.UTF8.GetBytes(Encoding.UTF8.GetString(bytes).Replace(from, to)));

    protected override async Task<Stream> Open(string url, CancellationToken cancel)
    {
        var name = Uri.UnescapeDataString(new Uri(url).AbsolutePath[1..]);
        Fetched.Add(name);
        var bytes = name == ContentManifest.FileName
            ? Encoding.UTF8.GetBytes(ContentManifest.Format($"with-{_changed.Count}-changes", _entries.Values))
            : _changed[name];
        if (Tamper(name, bytes) is not { } sent)
        {
            await Clock.Real.Until(() => cancel.IsCancellationRequested);
            throw new OperationCanceledException();
        }
        await Clock.Real.Delay(0.1 + 0.05 * (Fetched.Count % 7));
        return new MemoryStream(sent);
    }

    PatchServer Change(string beginning, Func<byte[], byte[]> change)
    {
        foreach (var entry in _installed.Entries.Where(entry => entry.Address.StartsWith(beginning, StringComparison.Ordinal)))
        {
            var bytes = _changed[entry.FileName] = change(File.ReadAllBytes(Path.Combine(_installed.Folder, entry.FileName)));
            _entries[entry.FileName] = entry with { Size = bytes.Length, Hash = ContentManifest.HashOf(bytes) };
        }
        return this;
    }
}
