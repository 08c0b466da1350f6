using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace Torvik.Quenbar.ContentBuild.Art;

/// <summary>A drawing, and the word that stands for {} in it if it is one of several.</summary>
sealed record Part(XElement Drawing, string? Word);

/// <summary>
/// One SVG file and everything that its drawings may use: its own parts and classes, and those of the files that its
/// root names in <c>data-library</c>.
/// </summary>
sealed partial class SvgFile
{
    readonly Dictionary<string, Part> _parts = new(StringComparer.Ordinal);
    readonly List<(string Class, List<(string Name, string Value)> Settings)> _rules = [];

    public SvgFile(Sources sources, string name, Report report)
    {
        Name = name;
        Root = XDocument.Parse(sources.Text(name), LoadOptions.SetLineInfo).Root!;
        Root.AddAnnotation(this);
        foreach (var library in Names(Root, "data-library")) Borrow(sources, library, report);
        foreach (var part in Root.Descendants())
        {
            if (part.Name.LocalName == "style") ReadRules(part, report);
            foreach (var (id, one) in PartsOf(part))
            {
                if (_parts.TryGetValue(id, out var other) && other.Drawing.Document == part.Document)
                    report.Error(name, LineOf(part), $"there are two parts with the id '{id}'");
                _parts[id] = one;
            }
        }
    }

    /// <summary>The path below content/.</summary>
    public string Name { get; }

    public XElement Root { get; }

    /// <summary>Whether each part that stands by itself is a picture of its own.</summary>
    public bool IsSheet => Name.EndsWith(".sheet.svg", StringComparison.Ordinal);

    /// <summary>Everything that draws by itself, in its order.</summary>
    public IEnumerable<XElement> Drawings =>
        Root.Elements().Where(element => element.Name.LocalName is not ("defs" or "style" or "title" or "desc" or "metadata"));

    public Part? Find(string id) => _parts.GetValueOrDefault(id);

    /// <summary>One part, or with <c>data-each="red,blue"</c> one for each word, which stands for {} in the part.</summary>
    public static IEnumerable<(string Id, Part Part)> PartsOf(XElement drawing)
    {
        if ((string?)drawing.Attribute("id") is not { } id) return [];
        var words = Names(drawing, "data-each");
        return words.Length == 0
            ? [(id, new Part(drawing, null))]
            : words.Select(word => (id.Replace("{}", word), new Part(drawing, word)));
    }

    /// <summary>What the classes set, in the order of the rules, or null if there is no rule for one of them.</summary>
    public IEnumerable<(string Name, string Value)>? Settings(IReadOnlyCollection<string> classes) =>
        classes.All(name => _rules.Exists(rule => rule.Class == name))
            ? _rules.Where(rule => classes.Contains(rule.Class)).SelectMany(rule => rule.Settings)
            : null;

    public static int LineOf(XObject node) => ((IXmlLineInfo)node).LineNumber;

    public static string FileOf(XElement element) => element.Document!.Root!.Annotation<SvgFile>()!.Name;

    public static string[] Names(XElement element, string attribute) =>
        ((string?)element.Attribute(attribute) ?? "").Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);

    /// <summary>"name: value; name: value"</summary>
    public static List<(string Name, string Value)> ReadSettings(string text) =>
        [.. text.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
            .Select(setting => setting.Split(':', 2, StringSplitOptions.TrimEntries))
            .Where(parts => parts.Length == 2)
            .Select(parts => (parts[0], parts[1]))];

    void Borrow(Sources sources, string library, Report report)
    {
        var path = ContentPath.From(Name, library);
        if (!sources.Files.Contains(path))
        {
            report.Error(Name, LineOf(Root), $"there is no library '{path}'");
            return;
        }
        var file = new SvgFile(sources, path, report);
        foreach (var (id, part) in file._parts) _parts[id] = part;
        _rules.AddRange(file._rules);
    }

    void ReadRules(XElement style, Report report)
    {
        foreach (Match rule in Rule().Matches(Comment().Replace(style.Value, "")))
        {
            var settings = ReadSettings(rule.Groups[2].Value);
            foreach (var selector in rule.Groups[1].Value.Split(',', StringSplitOptions.TrimEntries))
            {
                if (selector.StartsWith('.') && selector.AsSpan(1).IndexOfAny(" .:>#[") < 0) _rules.Add((selector[1..], settings));
                else report.Error(Name, LineOf(style), $"'{selector}': styles are set for single classes only, such as '.edge'");
            }
        }
    }

    [GeneratedRegex(@"([^{}]+)\{([^{}]*)\}")]
    private static partial Regex Rule();

    [GeneratedRegex(@"/\*.*?\*/", RegexOptions.Singleline)]
    private static partial Regex Comment();
}
