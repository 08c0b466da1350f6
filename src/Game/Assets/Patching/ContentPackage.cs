using System.Text;

namespace Torvik.Quenbar.Assets;

/// <summary>
/// The content of a game that may fetch it: what is installed, what was fetched, and which manifest counts.
/// Fetched files lie in the data folder under their hash; the installation is never written to.
/// A newer manifest counts, and is kept for later starts, once all its necessary files are there and can be read.
/// </summary>
public sealed class ContentPackage : IDisposable
{
    const string CacheFolder = "Patches";
    const int ManifestTimeOut = 60;   // seconds for all of it: the start waits
    const long LargestManifest = 16 << 20, LargestFile = 256 << 20;

    sealed record Manifest(string Version, List<ContentEntry> Entries, byte[] Text);

    readonly ContentStore _store = Game.Current.Content;
    readonly DataFolder _cache = new(Path.Combine(Game.Current.Data.Root, CacheFolder));
    readonly Dictionary<string, ContentEntry> _installed;
    readonly HashSet<ContentEntry> _whole = [];

    /// <summary>Named after the installed content: a newer installation must not fall back to an older patch.</summary>
    readonly string _manifestFile;

    Manifest? _announced;
    Manifest? _coming;

    public ContentPackage(RemoteServices remote)
    {
        Remote = remote;
        _installed = _store.Entries.ToDictionary(entry => entry.Address, StringComparer.Ordinal);
        _manifestFile = "manifest-" + ContentManifest.HashOf(Encoding.UTF8.GetBytes(DeviceUtility.ApplicationVersion + _store.Version));
        _store.Locate = Locate;
        try { _coming = _cache.Read(_manifestFile) is { } text ? Parse(text) : null; }
        catch (Exception error) when (error is DownloadException || DataFolder.IsDiskError(error))
        {
            Log.Warning($"[Patches] The kept manifest is passed over: {error.Message}");
        }
    }

    /// <summary>Null when only the installed content counts.</summary>
    public static ContentPackage? Current => Game.Current.Find<ContentPackage>();

    public RemoteServices Remote { get; }

    /// <summary>Lets the kept manifest count if all that is necessary of it is there.</summary>
    public async Task Begin()
    {
        if (_coming == null) return;
        await FindWhole();
        TryComing();
    }

    /// <summary>Reads the necessary files on other cores: whoever asks first what lacks would do it within one frame.</summary>
    public async Task FindWhole()
    {
        var files = Necessary().Where(entry => !_whole.Contains(entry)).Select(entry => (Entry: entry, File: Locate(entry))).ToList();
        var whole = await Work.Run(() => files.AsParallel().Where(one => IsWhole(one.Entry, one.File)).ToList());
        _whole.UnionWith(whole.Select(one => one.Entry));
    }

    /// <summary>The files with one of the labels that neither the installation nor the cache has with the manifest's hash.</summary>
    public IEnumerable<ContentEntry> Lacking(IEnumerable<string> labels) => labels
        .SelectMany(label => label == PatchConfigHelper.NecessaryAssetKey
            ? Necessary()
            : _store.Entries.Where(entry => entry.HasLabel(label)))
        .DistinctBy(entry => entry.Hash)
        .Where(entry => !_whole.Contains(entry) && !(IsWhole(entry, Locate(entry)) && _whole.Add(entry)));

    /// <exception cref="DownloadException">The server did not tell.</exception>
    public async Task<string> RequestVersion()
    {
        var url = $"{Remote.GetRemoteMainURL(ContentManifest.FileName)}?{Clock.UtcNow.ToUnixTimeSeconds()}";   // past any cache
        _announced = Parse(await Remote.Fetch(url, LargestManifest, ManifestTimeOut, piece: long.MaxValue));
        return _announced.Version;
    }

    /// <summary>The version is the manifest's first line, so the manifest has come with it.</summary>
    /// <exception cref="DownloadException">The server has another one.</exception>
    public async Task UpdateManifest(string version)
    {
        if (_announced?.Version != version && await RequestVersion() != version)
            throw new DownloadException($"The server no longer has the version {version}");
        _coming = version == _store.Version ? null : _announced;
        ClearUnusedCacheFiles();   // a run that downloads never comes to its step of clearing
    }

    /// <summary>Lets the newer manifest count, if there is one and nothing necessary of it lacks.</summary>
    public bool TakeNewerContent()
    {
        if (TryComing() is not { } taken) return false;
        try { _cache.Write(_manifestFile, taken.Text); }
        catch (Exception error) when (DataFolder.IsDiskError(error)) { Log.Warning($"[Patches] {error.Message}"); }
        return true;
    }

    /// <exception cref="DownloadException">It did not come, is not what the manifest says, or cannot be kept.</exception>
    /// <param name="follow">Hears in each frame how many bytes have come.</param>
    public async Task Download(ContentEntry entry, string url, double timeOut, Action<long> follow)
    {
        var bytes = await Remote.Fetch(url, entry.Size, timeOut, follow: follow);
        if (!await Work.Run(() => Fits(entry, bytes))) throw new DownloadException("It is not what the manifest says");
        await Keep(entry.Hash, bytes);
        _whole.Add(entry);
        _store.ForgetUnreadable();
    }

    public void ClearUnusedCacheFiles()
    {
        var used = _store.Entries.Concat(_coming?.Entries ?? []).Select(entry => entry.Hash).Append(_manifestFile).ToHashSet();
        _whole.RemoveWhere(entry => !used.Contains(entry.Hash));
        try
        {
            foreach (var name in _cache.Names.Where(name => !used.Contains(name)).ToList()) _cache.Delete(name);
        }
        catch (Exception error) when (DataFolder.IsDiskError(error)) { Log.Warning($"[Patches] {error.Message}"); }
    }

    public void Dispose() => Remote.Dispose();

    /// <summary>The manifest that counts from now on, or null when all stays as it was.</summary>
    Manifest? TryComing()
    {
        if (_coming is not { } newer || Lacking([PatchConfigHelper.NecessaryAssetKey]).Any()) return null;
        _coming = null;
        var (version, entries) = (_store.Version, _store.Entries.ToList());
        _store.Replace(newer.Version, newer.Entries);
        try { ReadOnTrial(); }
        catch (Exception error)
        {
            Log.Warning($"[Patches] The content '{newer.Version}' is passed over: {error.Message}");
            _store.Replace(version, entries);
            return null;
        }
        return newer;
    }

    /// <summary>Right hashes only say that the files came as they were sent. Without these three no game starts.</summary>
    static void ReadOnTrial()
    {
        GameConfig.Load();
        if (!Localization.HasDefaultTexts()) throw new InvalidDataException("it has no texts");
        if (UIData.Load().ViewEntries.Count == 0) throw new InvalidDataException("it has no windows");
    }

    /// <summary>Only an address of the installed manifest ever becomes a path.</summary>
    string Locate(ContentEntry entry) =>
        !_cache.Exists(entry.Hash) && _installed.TryGetValue(entry.Address, out var own) && own.Hash == entry.Hash
            ? Path.Combine(_store.Folder, own.FileName)
            : Path.Combine(_cache.Root, entry.Hash);

    IEnumerable<ContentEntry> Necessary() =>
        (_coming?.Entries ?? _store.Entries).Where(entry => entry.HasLabel(PatchConfigHelper.NecessaryAssetKey));

    static bool IsWhole(ContentEntry entry, string file)
    {
        try { return File.Exists(file) && Fits(entry, File.ReadAllBytes(file)); }
        catch (Exception error) when (DataFolder.IsDiskError(error)) { return false; }
    }

    Task Keep(string name, byte[] bytes) => Work.Run(() =>
    {
        try { _cache.Write(name, bytes); }
        catch (Exception error) when (DataFolder.IsDiskError(error)) { throw new DownloadException(error.Message); }
        return true;
    });

    static bool Fits(ContentEntry entry, byte[] bytes) => bytes.Length == entry.Size && ContentManifest.HashOf(bytes) == entry.Hash;

    static Manifest Parse(byte[] text)
    {
        try
        {
            var (version, entries) = ContentManifest.Parse(Encoding.UTF8.GetString(text));
            if (!entries.Any(entry => entry.HasLabel(PatchConfigHelper.NecessaryAssetKey))) throw new FormatException("it lists no game");
            if (!entries.All(IsPlain)) throw new FormatException("an entry has no plain address, size and hash");
            return new(version, entries, text);
        }
        catch (FormatException error) { throw new DownloadException($"The manifest is damaged: {error.Message}"); }
    }

    static bool IsPlain(ContentEntry entry) =>
        entry.Size is >= 0 and <= LargestFile
        && entry.Hash.Length == ContentManifest.HashLength && entry.Hash.All(char.IsAsciiHexDigitLower)
        && !entry.Address.Split('/').Any(step => step is "" or "." or "..");
}
