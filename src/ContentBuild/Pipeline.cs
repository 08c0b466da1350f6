/*
 * Runs the build in a fixed order: rules check, builders and links find the items, changed items
 * are written, then the package lists that read those results, and at last the manifest and the
 * keys. BuildChanged compares each key with the one in keys.txt and hands changed items to Build.
 * _built and _before tell WriteManifest what is new and what was listed before. A run whose report
 * is not clean ends before old files are removed, so manifest and keys stay as they were.
 */
using System.Collections.Concurrent;
using System.Text;
using Torvik.Quenbar.ContentBuild.Data;

namespace Torvik.Quenbar.ContentBuild;

/// <summary>
/// One file to build. The key changes with everything that the result depends on: its sources and the code that makes it.
/// </summary>
sealed record BuildItem(string Address, ContentKind Kind, string Source, string Key, Action<BinaryWriter> Write)
{
    /// <summary>Where it stands in its source, for errors.</summary>
    public int Line { get; init; } = 1;

    public string Labels => ContentBuild.Labels.Of(Address);
}

/// <summary>Knows one kind of authored content and how it is built.</summary>
interface IBuilder
{
    /// <summary>
    /// Called once, on one thread. The Write of the items it yields runs later, on several threads
    /// at once, so these actions must not change anything they share.
    /// </summary>
    IEnumerable<BuildItem> Find(Sources sources, Report report);
}

/// <summary>Looks at the content for one kind of fault.</summary>
interface IContentRule
{
    void Check(Sources sources, Report report);
}

/// <summary>Builds what has changed since the last time, on all cores, and writes the manifest.</summary>
sealed class Pipeline(
    string output, IReadOnlyList<IBuilder> builders, IReadOnlyList<IContentRule> rules, IReadOnlyList<IAddressRule> addressRules)
{
    const string KeysFile = "keys.txt";

    readonly HashSet<string> _built = [];
    Dictionary<string, ContentEntry> _before = [];   // what the last build has left

    public int Built => _built.Count;

    public int Total { get; private set; }

    public void Run(Sources sources, Report report)
    {
        Directory.CreateDirectory(output);
        Parallel.ForEach(rules, rule => rule.Check(sources, report));
        var authored = Unique(builders.SelectMany(builder => builder.Find(sources, report)), report);
        var items = Unique([.. authored, .. Links.Find(sources, authored, report)], report);
        var addresses = new Addresses(items.Select(item => item.Address));
        foreach (var rule in addressRules) rule.Check(sources, addresses, report);
        var known = ReadKeys();
        _before = ReadEntries();
        BuildChanged(items, known, report);
        if (!report.IsClean) return;
        var packages = PackageLists.Find(items, PathOf).ToList();
        BuildChanged(packages, known, report);
        items = Unique([.. items, .. packages], report);
        if (!report.IsClean) return;
        foreach (var gone in known.Keys.Except(items.Select(item => item.Address))) Remove(gone);
        // With nothing built and equal counts, no address was added or has gone. Labels are
        // compared as well, since they are worked out from the address and not from the key.
        var isListed = _before.Count == items.Count && items.All(item => _before.GetValueOrDefault(item.Address)?.Labels == item.Labels);
        if (Built == 0 && known.Count == items.Count && isListed) return;
        WriteManifest(items);
    }

    void BuildChanged(List<BuildItem> items, Dictionary<string, string> known, Report report)
    {
        // The list is fixed before the build: evaluated again afterwards, an item that was only
        // missing on disk would count as whole and be left out of _built.
        var changed = items.Where(item => known.GetValueOrDefault(item.Address) != item.Key || !IsWhole(item)).ToList();
        // no song waits behind another
        Parallel.ForEach(Partitioner.Create(changed, EnumerablePartitionerOptions.NoBuffering), item => Build(item, report));
        _built.UnionWith(changed.Select(item => item.Address));
        Total += items.Count;
    }

    /// <summary>
    /// A file listed with 512 bytes that has 200 on disk is built again; without an entry it is
    /// enough that the file exists.
    /// </summary>
    bool IsWhole(BuildItem item) =>
        new FileInfo(PathOf(item)) is { Exists: true } file
            && (!_before.TryGetValue(item.Address, out var entry) || entry.Size == file.Length);

    static List<BuildItem> Unique(IEnumerable<BuildItem> found, Report report)
    {
        var items = new Dictionary<string, BuildItem>(StringComparer.Ordinal);
        foreach (var item in found)
            if (!items.TryAdd(item.Address, item))
                report.Error(
                    item.Source, item.Line,
                    $"'{item.Address}' is also made from {items[item.Address].Source}({items[item.Address].Line})");
        return [.. items.Values];
    }

    void Build(BuildItem item, Report report)
    {
        // The content goes to memory first, so a writer that throws leaves the old file as it was.
        // Its fault goes to the report, and the other items are still built.
        try
        {
            using var memory = new MemoryStream();
            using (var writer = new BinaryWriter(memory, Encoding.UTF8, leaveOpen: true)) item.Write(writer);
            Directory.CreateDirectory(Path.GetDirectoryName(PathOf(item))!);
            File.WriteAllBytes(PathOf(item), memory.ToArray());
        }
        catch (ContentException error) { report.Error(item.Source, error.Line, error.Message); }
        catch (Exception error) { report.Error(item.Source, item.Line, $"'{item.Address}' cannot be built: {error.Message}"); }
    }

    void WriteManifest(List<BuildItem> items)
    {
        var entries = items.AsParallel().Select(item =>
        {
            // What was not built keeps its size and hash, so its file need not be read; only the
            // labels are taken anew.
            if (!_built.Contains(item.Address) && _before.TryGetValue(item.Address, out var known) && known.Kind == item.Kind)
                return known with { Labels = item.Labels };
            var bytes = File.ReadAllBytes(PathOf(item));
            return new ContentEntry(item.Address, item.Kind, bytes.Length, ContentManifest.HashOf(bytes), item.Labels);
        }).OrderBy(entry => entry.Address, StringComparer.Ordinal).ToList();
        ContentManifest.Write(output, Sources.HashOf(string.Join('\n', entries.Select(entry => entry.Address + entry.Hash))), entries);
        // The keys are written last: if the run breaks off before this, the old keys stay and the
        // changed items are built again.
        File.WriteAllLines(Path.Combine(output, KeysFile), items.Select(item => $"{item.Address}\t{item.Key}\t{item.Kind}"));
    }

    /// <summary>Nothing when there is no list yet or a damaged one.</summary>
    Dictionary<string, ContentEntry> ReadEntries()
    {
        try { return ContentManifest.Read(output).Entries.ToDictionary(entry => entry.Address); }
        catch (Exception error) when (error is IOException or FormatException or ArgumentException) { return []; }
    }

    Dictionary<string, string> ReadKeys()
    {
        // Three parts mean that the second tab was written, so the key is whole even if the kind
        // behind it is cut off.
        var file = Path.Combine(output, KeysFile);
        // the last line may be half written
        return !File.Exists(file)
            ? []
            : File.ReadLines(file)
                .Select(line => line.Split('\t'))
                .Where(parts => parts.Length == 3)
                .ToDictionary(parts => parts[0], parts => parts[1]);
    }

    void Remove(string address)
    {
        // ReadKeys drops the kind, so the file is deleted under the name that each kind would give
        // it; File.Delete accepts that a file is missing.
        foreach (var kind in Enum.GetValues<ContentKind>())
            File.Delete(Path.Combine(output, new ContentEntry(address, kind, 0, "", "").FileName));
    }

    string PathOf(BuildItem item) => Path.Combine(output, new ContentEntry(item.Address, item.Kind, 0, "", "").FileName);
}

/// <summary>A fault at a line of the file being built.</summary>
sealed class ContentException(int line, string message) : Exception(message)
{
    public int Line { get; } = line;
}
