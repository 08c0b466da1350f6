/*
 * Turns XML files into build items that hold trees of ContentNode. Find reads the files in
 * parallel, in a fixed order, and leaves out those for which no node comes back; Read and Node
 * build such a tree from text, one node for each element.
 */
using System.Xml;
using System.Xml.Linq;

namespace Torvik.Quenbar.ContentBuild.Data;

/// <summary>Every *.xml is a tree: an object template, an interface component or a figure.</summary>
sealed class NodeBuilder : IBuilder
{
    const string Ending = ".xml";

    public static string AddressOf(string file) => file[..^Ending.Length];

    public static string FileOf(string address) => address + Ending;

    public IEnumerable<BuildItem> Find(Sources sources, Report report) =>
        [.. sources.Ending(Ending).AsParallel().AsOrdered().Select(file => Item(sources, file, report)).OfType<BuildItem>()];

    static BuildItem? Item(Sources sources, string file, Report report)
    {
        if (sources.Node(file, report) is not { } node) return null;
        // The key follows the hash of the file, so a changed comment changes it too.
        return new(AddressOf(file), ContentKind.Node, file, CodeVersion.KeyOf(sources.Hash(file)), node.Write);
    }

    public static ContentNode Read(string text) => Node(XDocument.Parse(text, LoadOptions.SetLineInfo).Root!);

    /// <summary>Text between the tags becomes the setting "text".</summary>
    static ContentNode Node(XElement element)
    {
        var node = new ContentNode { Name = element.Name.LocalName, Line = ((IXmlLineInfo)element).LineNumber };
        foreach (var attribute in element.Attributes().Where(attribute => !attribute.IsNamespaceDeclaration))
            node.Settings.Add(new(attribute.Name.LocalName, attribute.Value));
        // Only text directly inside the element counts, joined across its children and then
        // trimmed: "a", a child and "c" give "ac".
        var text = string.Concat(element.Nodes().OfType<XText>().Select(part => part.Value)).Trim();
        if (text.Length > 0) node.Settings.Add(new("text", text));
        foreach (var child in element.Elements()) node.Children.Add(Node(child));
        return node;
    }
}
