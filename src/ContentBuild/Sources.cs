using System.Collections.Concurrent;
using System.Text;
using System.Xml;
using Torvik.Quenbar.ContentBuild.Data;

namespace Torvik.Quenbar.ContentBuild;

/// <summary>The authored files below content/, each read once.</summary>
sealed class Sources(string root)
{
    readonly ConcurrentDictionary<string, byte[]> _bytes = new(StringComparer.Ordinal);
    readonly ConcurrentDictionary<string, ContentNode?> _nodes = new(StringComparer.Ordinal);

    /// <summary>Paths below content/ with forward slashes, in their order.</summary>
    public IReadOnlyList<string> Files { get; } =
        [.. Directory.EnumerateFiles(root, "*", SearchOption.AllDirectories)
            .Select(file => Path.GetRelativePath(root, file).Replace('\\', '/')).Order(StringComparer.Ordinal)];

    public IEnumerable<string> Ending(string suffix) => Files.Where(file => file.EndsWith(suffix, StringComparison.Ordinal));

    public byte[] Bytes(string file) => _bytes.GetOrAdd(file, name => File.ReadAllBytes(Path.Combine(root, name)));

    public string Text(string file) => Encoding.UTF8.GetString(Bytes(file)).TrimStart('\uFEFF');

    /// <summary>An authored tree with its line numbers, or null if the file is damaged, which is then reported.</summary>
    public ContentNode? Node(string file, Report report) => _nodes.GetOrAdd(file, name =>
    {
        try { return NodeBuilder.Read(Text(name)); }
        catch (XmlException error)
        {
            report.Error(name, error.LineNumber, error.Message);
            return null;
        }
    });

    public string Hash(string file) => HashOf(Bytes(file));

    public static string HashOf(ReadOnlySpan<byte> bytes) => ContentManifest.HashOf(bytes);

    public static string HashOf(string text) => HashOf(Encoding.UTF8.GetBytes(text));
}

/// <summary>Everything that is wrong with the content; all of it is printed at once, as the compiler prints its errors.</summary>
sealed class Report
{
    readonly ConcurrentBag<(string File, int Line, string Text)> _errors = [];

    public bool IsClean => _errors.IsEmpty;

    public void Error(string file, int line, string text) => _errors.Add((file, line, text));

    public IEnumerable<(string File, int Line, string Text)> Errors =>
        _errors.Distinct().OrderBy(error => error.File, StringComparer.Ordinal).ThenBy(error => error.Line);

    public void Print(string root)
    {
        foreach (var (file, line, text) in Errors)
            Console.Error.WriteLine($"{Path.Combine(root, file)}({Math.Max(1, line)}): error CONTENT: {text}");
    }
}
