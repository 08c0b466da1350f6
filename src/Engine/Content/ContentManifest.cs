using System.Globalization;
using System.Security.Cryptography;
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

    public bool HasLabel(string label) => Labels.Split(',').Contains(label);
}

/// <summary>The list of all built files: one line each, in the order of their addresses.</summary>
public static class ContentManifest
{
    public const string FileName = "manifest.txt";
    public const int HashLength = 24;

    public static string PathIn(string folder) => Path.Combine(folder, FileName);

    /// <summary>Tells whether a file is what was built.</summary>
    public static string HashOf(ReadOnlySpan<byte> bytes) => Convert.ToHexStringLower(SHA256.HashData(bytes))[..HashLength];

    public static void Write(string folder, string version, IEnumerable<ContentEntry> entries) =>
        File.WriteAllText(PathIn(folder), Format(version, entries));

    public static string Format(string version, IEnumerable<ContentEntry> entries)
    {
        var text = new StringBuilder(version).Append('\n');
        foreach (var entry in entries.OrderBy(entry => entry.Address, StringComparer.Ordinal))
            text.Append(CultureInfo.InvariantCulture, $"{entry.Address}\t{entry.Kind}\t{entry.Size}\t{entry.Hash}\t{entry.Labels}\n");
        return text.ToString();
    }

    /// <exception cref="FormatException">It is damaged.</exception>
    public static (string Version, List<ContentEntry> Entries) Read(string folder) => Parse(File.ReadAllText(PathIn(folder)));

    /// <exception cref="FormatException">It is damaged.</exception>
    public static (string Version, List<ContentEntry> Entries) Parse(string text)
    {
        var lines = text.Split(['\r', '\n'], StringSplitOptions.RemoveEmptyEntries);
        if (lines.Length == 0) throw new FormatException("it is empty");
        var entries = new List<ContentEntry>(lines.Length);
        foreach (var line in lines.AsSpan(1))
        {
            if (line.Split('\t') is not [var address, var kindName, var digits, var hash, var labels]
                || !Enum.TryParse<ContentKind>(kindName, out var kind)
                || !long.TryParse(digits, CultureInfo.InvariantCulture, out var size))
                throw new FormatException($"line {entries.Count + 2} is no entry");
            entries.Add(new(address, kind, size, hash, labels));
        }
        return (lines[0], entries);
    }
}
