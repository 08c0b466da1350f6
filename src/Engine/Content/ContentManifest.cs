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
}

/// <summary>The list of all built files: one line each, in the order of their addresses.</summary>
public static class ContentManifest
{
    const string FileName = "manifest.txt";

    public static string PathIn(string folder) => Path.Combine(folder, FileName);

    /// <summary>Tells whether a file is what was built.</summary>
    public static string HashOf(ReadOnlySpan<byte> bytes) => Convert.ToHexStringLower(SHA256.HashData(bytes))[..24];

    public static void Write(string folder, string version, IEnumerable<ContentEntry> entries)
    {
        var text = new StringBuilder(version).Append('\n');
        foreach (var entry in entries.OrderBy(entry => entry.Address, StringComparer.Ordinal))
            text.Append(CultureInfo.InvariantCulture, $"{entry.Address}\t{entry.Kind}\t{entry.Size}\t{entry.Hash}\t{entry.Labels}\n");
        File.WriteAllText(PathIn(folder), text.ToString());
    }

    /// <exception cref="FormatException">It is damaged.</exception>
    public static (string Version, List<ContentEntry> Entries) Read(string folder)
    {
        var lines = File.ReadAllLines(PathIn(folder));
        if (lines.Length == 0) throw new FormatException("it is empty");
        var entries = new List<ContentEntry>(lines.Length);
        foreach (var line in lines.AsSpan(1))
        {
            var parts = line.Split('\t');
            if (parts.Length != 5) throw new FormatException($"'{line}' is no entry");
            entries.Add(
                new(parts[0], Enum.Parse<ContentKind>(parts[1]), long.Parse(parts[2], CultureInfo.InvariantCulture), parts[3], parts[4]));
        }
        return (lines[0], entries);
    }
}
