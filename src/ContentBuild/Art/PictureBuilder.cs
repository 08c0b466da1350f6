/*
 * Turns SVG sources into build items, each with a key and a function that draws and writes the
 * picture when called. Find reads the files in parallel but keeps their order; Read parses one
 * file and passes its parts to Items, which flattens a part and takes its box and slice from
 * attributes. Drawing itself waits for the item's function, so a picture that turns out to be
 * empty fails only there.
 */
using System.Globalization;
using System.Xml;
using System.Xml.Linq;

namespace Torvik.Quenbar.ContentBuild.Art;

/// <summary>A picture for every *.svg, and one for every part that stands by itself in a *.sheet.svg.</summary>
sealed class PictureBuilder : IBuilder
{
    const string LibraryEnding = ".library.svg";

    public IEnumerable<BuildItem> Find(Sources sources, Report report) =>
        sources.Ending(".svg").Where(file => !file.EndsWith(LibraryEnding, StringComparison.Ordinal)).AsParallel().AsOrdered()
            .SelectMany(file => Read(sources, file, report)).ToList();

    static List<BuildItem> Read(Sources sources, string name, Report report)
    {
        try
        {
            // The lists below run the lazy OfSheet and Items to their end inside this try, so a
            // malformed number met while flattening is caught too. The whole file then gives no
            // items.
            var file = new SvgFile(sources, name, report);
            return file.IsSheet
                ? [.. file.Drawings.SelectMany(drawing => OfSheet(file, drawing, report))]
                : [.. Items(file, name[..^4], new Part(file.Root, null), report)];
        }
        catch (XmlException error)
        {
            report.Error(name, error.LineNumber, error.Message);
        }
        catch (FormatException error)
        {
            report.Error(name, 1, error.Message);
        }
        return [];
    }

    static IEnumerable<BuildItem> OfSheet(SvgFile file, XElement drawing, Report report)
    {
        if (drawing.Attribute("id") == null)
            report.Error(
                file.Name, SvgFile.LineOf(drawing),
                $"<{drawing.Name.LocalName}> has no id; what is only used by others belongs into <defs>");
        return SvgFile.PartsOf(drawing)
            .SelectMany(part => Items(file, ContentPath.Join(ContentPath.FolderOf(file.Name), part.Id), part.Part, report));
    }

    /// <summary>The picture of a part, or nothing if the part has a fault.</summary>
    static IEnumerable<BuildItem> Items(SvgFile file, string address, Part part, Report report)
    {
        var flattener = new SvgFlattener(file, report);
        // A plain file comes in as its root, an svg element that Draw would refuse, so its top
        // elements are passed instead.
        var svg = flattener.Flatten(part.Drawing == file.Root ? file.Drawings : [part.Drawing], part.Word);
        if (flattener.HasErrors) yield break;
        var box = Edges(file, part.Drawing, "data-box", report) ?? Edges(file, part.Drawing, "viewBox", report);
        var slice = Edges(file, part.Drawing, "data-slice", report) ?? default;
        // Edges keeps the numbers as written, so a viewBox's width and height sit in Right and
        // Bottom until Box.Of takes them. A box that is still null is measured by PictureRecorder.
        if (box is { } size) box = Box.Of(size.Left, size.Top, size.Right, size.Bottom);
        yield return new(address, ContentKind.Picture, file.Name, CodeVersion.KeyOf(svg, box, slice), writer =>
            PictureRecorder.Record(svg, box, slice).Write(writer))
        {
            Line = SvgFile.LineOf(part.Drawing),
        };
    }

    static Box? Edges(SvgFile file, XElement drawing, string attribute, Report report)
    {
        if ((string?)drawing.Attribute(attribute) is not { } text) return null;
        // An unreadable number becomes NaN, so "0 0 24 x" fails the test below just as three
        // numbers do.
        var numbers = text.Split([',', ' '], StringSplitOptions.RemoveEmptyEntries)
            .Select(part => float.TryParse(part, CultureInfo.InvariantCulture, out var number) ? number : float.NaN).ToArray();
        if (numbers.Length == 4 && !numbers.Any(float.IsNaN)) return new(numbers[0], numbers[1], numbers[2], numbers[3]);
        report.Error(file.Name, SvgFile.LineOf(drawing), $"{attribute}=\"{text}\" is not four numbers");
        return null;
    }
}
