/*
 * Rewrites a drawing as SVG text that needs no style sheet, variable or library file. Flatten
 * starts a Scope and calls Draw, which walks down the elements: Settings works out what an element
 * sets, Use writes a referenced part in place, and Resource gathers gradients, clips and masks in
 * one shared defs element. The Scope is passed on by value, so a variable reaches only its element
 * and what is drawn below it. A fault reported through Error sets HasErrors, and the walk goes on
 * to find more.
 */
using System.Collections.Immutable;
using System.Globalization;
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Torvik.Quenbar.ContentBuild.Art;

/// <summary>
/// Turns one drawing of a file into an SVG of its own: parts that are used are written out, classes and variables are
/// replaced by what they stand for. The renderer then reads it ten times faster, and the text changes exactly when
/// the drawing does.
/// </summary>
sealed partial class SvgFlattener(SvgFile file, Report report)
{
    /// <summary>The drawing may reach this far from its origin.</summary>
    public const int Reach = 4000;

    /// <summary>
    /// Ends the recursion when a part uses itself, directly or through others: a use at depth 41 is
    /// an error.
    /// </summary>
    const int DeepestUse = 40;

    static readonly XNamespace Svg = "http://www.w3.org/2000/svg";
    static readonly HashSet<string> Shapes = ["path", "rect", "circle", "ellipse", "line", "polyline", "polygon"];
    static readonly HashSet<string> Resources = ["linearGradient", "radialGradient", "stop", "clipPath", "mask", "pattern"];
    /// <summary>
    /// These act on top of what is inside instead of being replaced by it, so Use must keep them on
    /// a group around the part.
    /// </summary>
    static readonly HashSet<string> NotInherited = ["opacity", "clip-path", "mask", "transform"];
    static readonly HashSet<string> NotDrawn = ["id", "class", "style", "href", "width", "height", "viewBox", "x", "y"];

    /// <summary>
    /// The key is the text of a written resource without its id, the value is the name it was
    /// given.
    /// </summary>
    readonly Dictionary<string, string> _resourceNames = [];
    readonly XElement _resources = new(Svg + "defs");

    /// <summary>The variables in force, the word for {}, and how many parts deep the drawing is.</summary>
    readonly record struct Scope(ImmutableDictionary<string, string> Variables, string? Word, int Depth);

    public bool HasErrors { get; private set; }

    /// <summary>
    /// Call this once per flattener: names, resources and HasErrors stay behind, and a defs element
    /// that already has a parent would be copied, so that resources found later would be missing
    /// from the new root.
    /// </summary>
    public string Flatten(IEnumerable<XElement> drawings, string? word)
    {
        var scope = new Scope(ImmutableDictionary<string, string>.Empty, word, 0);
        // The origin lies in the middle of a square of 8000 units, so drawings may use negative
        // coordinates. PictureRecorder relies on this shift.
        var root = new XElement(Svg + "svg", new XAttribute("viewBox", $"{-Reach} {-Reach} {2 * Reach} {2 * Reach}"),
            new XAttribute("width", 2 * Reach), new XAttribute("height", 2 * Reach), new XAttribute("overflow", "visible"));
        // Passing the scope by reference brings the variables set on the root into force for the
        // drawings below.
        foreach (var (name, value) in Settings(file.Root, ref scope)) if (!NotDrawn.Contains(name)) root.SetAttributeValue(name, value);
        // The defs element is added while still empty and fills up as the drawings are drawn, so
        // it stands before what refers to it.
        root.Add(_resources);
        foreach (var drawing in drawings) root.Add(Draw(drawing, scope));
        if (!_resources.HasElements) _resources.Remove();
        return root.ToString(SaveOptions.DisableFormatting);
    }

    /// <summary>
    /// Null means that nothing is to be written; XElement.Add ignores it.
    /// </summary>
    XElement? Draw(XElement source, Scope scope)
    {
        var kind = source.Name.LocalName;
        if (kind is "title" or "desc" or "defs") return null;
        var settings = Settings(source, ref scope);
        if (kind == "use") return Use(source, settings, scope);
        if (kind is not ("g" or "symbol") && !Shapes.Contains(kind) && !Resources.Contains(kind))
        {
            Error(
                source,
                kind == "text" ? "a picture holds no text: texts are drawn by the game, in every language" : $"<{kind}> cannot be drawn");
            return null;
        }
        // A symbol becomes a plain group without its viewBox and size, because Place has already
        // turned these into a transform.
        var drawn = new XElement(Svg + (kind == "symbol" ? "g" : kind));
        foreach (var (name, value) in settings)
            if (kind != "symbol" || !NotDrawn.Contains(name)) drawn.SetAttributeValue(name, value);
        foreach (var child in source.Elements()) drawn.Add(Draw(child, scope));
        return kind == "g" && !drawn.HasElements ? null : drawn;
    }

    XElement? Use(XElement source, Dictionary<string, string> settings, Scope scope)
    {
        var id = settings.GetValueOrDefault("href", "").TrimStart('#');
        if (file.Find(id) is not { } part || scope.Depth > DeepestUse)
        {
            Error(source, scope.Depth > DeepestUse ? $"'{id}' uses itself" : $"there is no part '{id}'");
            return null;
        }
        // The variables of the use stay in force inside the part: style="--edge: red" on the use
        // turns the part's stroke="var(--edge, black)" into red. A part made by data-each brings
        // its own word; others keep the word of the user.
        if (Draw(part.Drawing, scope with { Depth = scope.Depth + 1, Word = part.Word ?? scope.Word }) is not { } drawn) return null;
        // The rightmost step acts first on the part, so it is placed before the use's own
        // transform acts: rotate(45) with x="10" gives "rotate(45) translate(10 0)".
        var transform = string.Join(
            ' ',
            new[] { settings.GetValueOrDefault("transform"), Place(part.Drawing, settings) }.Where(step => !string.IsNullOrEmpty(step)));
        var own = settings.Where(setting => !NotDrawn.Contains(setting.Key) && setting.Key != "transform").ToList();
        // A lone shape can take the settings itself, which saves a group. Opacity cannot be merged
        // so: 0.5 on the use and 0.5 on the shape must give 0.25.
        if (!Shapes.Contains(drawn.Name.LocalName) || own.Exists(setting => NotInherited.Contains(setting.Key)))
        {
            if (transform.Length == 0 && own.Count == 0) return drawn;
            drawn = new XElement(Svg + "g", drawn);
        }
        // What the shape sets itself wins, as it would over a value inherited from a group.
        foreach (var (name, value) in own) if (drawn.Attribute(name) == null) drawn.SetAttributeValue(name, value);
        if (transform.Length > 0) drawn.SetAttributeValue("transform", $"{transform} {(string?)drawn.Attribute("transform")}".TrimEnd());
        return drawn;
    }

    /// <summary>Where x, y, width and height of a use put the part.</summary>
    static string Place(XElement part, Dictionary<string, string> use)
    {
        // A missing number counts as 0. One with a unit, such as "24px", throws a FormatException,
        // which PictureBuilder reports for the file.
        float Number(string name) => use.TryGetValue(name, out var text) ? float.Parse(text, CultureInfo.InvariantCulture) : 0;
        var (x, y, width, height) = (Number("x"), Number("y"), Number("width"), Number("height"));
        var move = x == 0 && y == 0 ? "" : string.Create(CultureInfo.InvariantCulture, $"translate({x} {y})");
        if (part.Name.LocalName != "symbol" || width == 0 || (string?)part.Attribute("viewBox") is not { } view) return move;
        var box = view.Split(' ').Select(text => float.Parse(text, CultureInfo.InvariantCulture)).ToArray();
        // The smaller ratio makes the whole symbol fit, and a missing height counts as equal to
        // the width. A viewBox of "10 10 48 24" at width 24 gives min(0.5, 1), so "scale(0.5)
        // translate(-10 -10)".
        var scale = Math.Min(width / box[2], (height == 0 ? width : height) / box[3]);
        return scale == 1 && box[0] == 0 && box[1] == 0
            ? move
            : string.Create(CultureInfo.InvariantCulture, $"{move} scale({scale}) translate({-box[0]} {-box[1]})").Trim();
    }

    /// <summary>What an element sets: its attributes, over them its classes, over them its own style.</summary>
    Dictionary<string, string> Settings(XElement source, ref Scope scope)
    {
        var settings = new Dictionary<string, string>();
        // Prefixes are dropped, so xlink:href is read as href. The word is put in before the
        // classes are looked up: with "red", class="edge-{}" means edge-red.
        foreach (var attribute in source.Attributes())
            if (!attribute.IsNamespaceDeclaration && !attribute.Name.LocalName.StartsWith("data-", StringComparison.Ordinal))
                settings[attribute.Name.LocalName] = scope.Word == null ? attribute.Value : attribute.Value.Replace("{}", scope.Word);
        var classes = settings.GetValueOrDefault("class", "").Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var styles = file.Settings(classes);
        if (styles == null) Error(source, $"there is no style for one of the classes '{string.Join(' ', classes)}'");
        var variables = scope.Variables;
        foreach (var (name, value) in (styles ?? []).Concat(SvgFile.ReadSettings(settings.GetValueOrDefault("style", ""))))
        {
            // Variables are resolved one after another, so a later one may use an earlier one:
            // "--a: red; --b: var(--a)" makes both red.
            if (name.StartsWith("--", StringComparison.Ordinal))
                variables = variables.SetItem(name, Resolve(source, name, value, scope with { Variables = variables }));
            else settings[name] = value;
        }
        scope = scope with { Variables = variables };
        var inner = scope;
        // Other settings wait until the variables are complete, so their order within a style does
        // not matter. Only existing keys are written, as a new one would break the enumeration.
        foreach (var (name, value) in settings) settings[name] = Resolve(source, name, value, inner);
        settings.Remove("class");
        settings.Remove("style");
        if (IsPlacedOnSheet(source)) settings.Remove("transform");
        // Without ids, resources that look the same have the same text and can share one name.
        if (source.Name.LocalName != "use") settings.Remove("id");
        return settings;
    }

    /// <summary>The transform of a part that stands by itself on a sheet only keeps the sheet tidy.</summary>
    bool IsPlacedOnSheet(XElement source) =>
        source.Parent == source.Document!.Root && (file.IsSheet || source.Document != file.Root.Document);

    string Resolve(XElement source, string name, string value, Scope scope)
    {
        if (name is "class" or "style") return value;
        if (value.Contains("var("))
            value = Variable().Replace(value, match =>
            {
                // The variable in force comes first, then the fallback after the comma. "none"
                // only lets the walk go on, as the error already rules out the picture.
                if (scope.Variables.TryGetValue(match.Groups[1].Value, out var known)) return known;
                if (match.Groups[2].Success) return match.Groups[2].Value.Trim();
                Error(source, $"{match.Groups[1].Value} has no value here");
                return "none";
            });
        if (value.StartsWith("url(#", StringComparison.Ordinal)) return $"url(#{Resource(source, value[5..^1], scope)})";
        return name == "href" && source.Name.LocalName != "use" ? "#" + Resource(source, value.TrimStart('#'), scope) : value;
    }

    /// <summary>A gradient, clip or mask, written out once for each different look that the variables give it.</summary>
    string Resource(XElement source, string id, Scope scope)
    {
        if (file.Find(id) is not { } part || Draw(part.Drawing, scope) is not { } drawn)
        {
            Error(source, $"there is no part '{id}'");
            return "";
        }
        // The text is taken before the id is set, or equal looks would never match. The first look
        // becomes r0, the next different one r1.
        var text = drawn.ToString(SaveOptions.DisableFormatting);
        if (_resourceNames.TryGetValue(text, out var name)) return name;
        _resourceNames[text] = name = $"r{_resourceNames.Count}";
        drawn.SetAttributeValue("id", name);
        _resources.Add(drawn);
        return name;
    }

    void Error(XElement source, string text)
    {
        HasErrors = true;
        // The source may stand in a library, so the file is taken from the element and not from
        // the drawing being flattened.
        report.Error(SvgFile.FileOf(source), SvgFile.LineOf(source), text);
    }

    /// <summary>
    /// The first group is the name with its dashes, the second the fallback, which cannot hold
    /// parentheses.
    /// </summary>
    [GeneratedRegex(@"var\(\s*(--[\w-]+)\s*(?:,([^()]*))?\)")]
    private static partial Regex Variable();
}
