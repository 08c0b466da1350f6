using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace Torvik.Quenbar.ContentBuild.Art;

/// <summary>
/// One SVG file and everything that its drawings may use: its own parts and classes, and those of the files that its
/// root names in <c>data-library</c>.
/// </summary>
sealed partial class SvgFile
{
    readonly Dictionary<string, XElement> _parts = new(StringComparer.Ordinal);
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
            if ((string?)part.Attribute("id") is not { } id) continue;
            if (_parts.TryGetValue(id, out var other) && other.Document == part.Document) report.Error(name, LineOf(part), $"there are two parts with the id '{id}'");
            _parts[id] = part;
        }
    }

    /// <summary>The path below content/.</summary>
    public string Name { get; }

    public XElement Root { get; }

    /// <summary>Everything that draws by itself, in its order.</summary>
    public IEnumerable<XElement> Drawings => Root.Elements().Where(element => element.Name.LocalName is not ("defs" or "style" or "title" or "desc" or "metadata"));

    public XElement? Part(string id) => _parts.GetValueOrDefault(id);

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
            .Select(setting => setting.Split(':', 2, StringSplitOptions.TrimEntries)).Where(parts => parts.Length == 2).Select(parts => (parts[0], parts[1]))];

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
