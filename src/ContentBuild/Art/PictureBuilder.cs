using System.Globalization;
using System.Xml;
using System.Xml.Linq;

namespace Torvik.Quenbar.ContentBuild.Art;

/// <summary>A picture for every *.svg, and one for every part that stands by itself in a *.sheet.svg.</summary>
sealed class PictureBuilder : IBuilder
{
    const string SheetEnding = ".sheet.svg";
    const string LibraryEnding = ".library.svg";

    public IEnumerable<BuildItem> Find(Sources sources, Report report) =>
        sources.Ending(".svg").Where(file => !file.EndsWith(LibraryEnding, StringComparison.Ordinal)).AsParallel().AsOrdered()
            .SelectMany(file => Read(sources, file, report)).ToList();

    static List<BuildItem> Read(Sources sources, string name, Report report)
    {
        try
        {
            var file = new SvgFile(sources, name, report);
            return name.EndsWith(SheetEnding, StringComparison.Ordinal)
                ? [.. file.Drawings.SelectMany(drawing => OfSheet(file, drawing, report))]
                : [Item(file, name[..^4], file.Root, "", report)];
        }
        catch (XmlException error)
        {
            report.Error(name, error.LineNumber, error.Message);
            return [];
        }
    }

    static IEnumerable<BuildItem> OfSheet(SvgFile file, XElement drawing, Report report)
    {
        if ((string?)drawing.Attribute("id") is not { } id)
        {
            report.Error(file.Name, SvgFile.LineOf(drawing), $"<{drawing.Name.LocalName}> has no id; what is only used by others belongs into <defs>");
            return [];
        }
        var each = SvgFile.Names(drawing, "data-each");
        return (each.Length == 0 ? [""] : each).Select(word => Item(file, ContentPath.Join(ContentPath.FolderOf(file.Name), id.Replace("{}", word)), drawing, word, report));
    }

    static BuildItem Item(SvgFile file, string address, XElement drawing, string each, Report report)
    {
        var whole = drawing == file.Root;
        var svg = new SvgFlattener(file, each, report).Flatten(whole ? file.Drawings : [drawing], placed: whole);
        var box = Edges(file, drawing, "data-box", report) ?? Edges(file, drawing, "viewBox", report);
        var slice = Edges(file, drawing, "data-slice", report) ?? default;
        if (box is { } size) box = Box.Of(size.Left, size.Top, size.Right, size.Bottom);
        return new(address, ContentKind.Picture, file.Name, CodeVersion.KeyOf(svg, box, slice), writer => PictureRecorder.Record(svg, box, slice).Write(writer))
        {
            Line = SvgFile.LineOf(drawing),
        };
    }

    static Box? Edges(SvgFile file, XElement drawing, string attribute, Report report)
    {
        if ((string?)drawing.Attribute(attribute) is not { } text) return null;
        var numbers = text.Split([',', ' '], StringSplitOptions.RemoveEmptyEntries)
            .Select(part => float.TryParse(part, CultureInfo.InvariantCulture, out var number) ? number : float.NaN).ToArray();
        if (numbers.Length == 4 && !numbers.Any(float.IsNaN)) return new(numbers[0], numbers[1], numbers[2], numbers[3]);
        report.Error(file.Name, SvgFile.LineOf(drawing), $"{attribute}=\"{text}\" is not four numbers");
        return null;
    }
}
