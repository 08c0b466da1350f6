/*
 * Yields a single node item that lists the windows of the interface files. Find reads each .xml
 * file below Interface/ and passes those with a window element to Entry, which fills in class,
 * component and package and, through Used, the packages it depends on. The item is yielded even
 * when there is no window.
 */
using Torvik.Quenbar.UI;

namespace Torvik.Quenbar.ContentBuild.Data;

/// <summary>
/// Gathers the window elements of all interface files into one list. What such an element leaves out follows from its
/// place: class, component and package are named as file and folder are.
/// </summary>
sealed class WindowEntries : IBuilder
{
    const string Root = "Interface/";
    const string Scheme = "ui://";

    public IEnumerable<BuildItem> Find(Sources sources, Report report)
    {
        var files = sources.Ending(".xml").Where(file => file.StartsWith(Root, StringComparison.Ordinal)).ToList();
        var folders = files.Select(ContentPath.FolderOf).Distinct().ToLookup(folder => ContentPath.NameOf(folder));
        var all = new ContentNode { Name = "windows" };
        foreach (var file in files)
        {
            if (sources.Node(file, report) is not { } component
                || component.Children.Find(child => child.Name == "window") is not { } window)
                continue;
            all.Children.Add(Entry(file, component, window, folders));
        }
        yield return new(
            UIData.Address, ContentKind.Node, files.FirstOrDefault() ?? Root,
            CodeVersion.KeyOf([.. all.Children.Select(entry => entry.ToString())]), all.Write);
    }

    static ContentNode Entry(string file, ContentNode component, ContentNode window, ILookup<string, string> folders)
    {
        var (package, name) = (ContentPath.FolderOf(file), ContentPath.NameOf(file)[..^".xml".Length]);
        var entry = new ContentNode { Name = "window", Line = window.Line };
        entry.Settings.Add(new("viewClass", window["class"] ?? name));
        entry.Settings.Add(new("componentName", name));
        entry.Settings.Add(new("package", package));
        entry.Settings.AddRange(window.Settings.Where(setting => setting.Key != "class"));
        var others = Used(component)
            .Distinct()
            .SelectMany(used => folders[used])
            .Where(folder => folder != package && !folder.StartsWith(UIData.CommonFolder, StringComparison.Ordinal));
        // An authored dependPackages wins, even an empty one. Otherwise the folders are sorted, so
        // that the entry's text, and with it the key, does not hang on the order of the elements.
        // The window's own package and the common folders are left out.
        if (window["dependPackages"] == null && string.Join(',', others.Order(StringComparer.Ordinal)) is { Length: > 0 } depends)
            entry.Settings.Add(new("dependPackages", depends));
        return entry;
    }

    static IEnumerable<string> Used(ContentNode node) =>
        node.Settings.Where(setting => setting.Value.StartsWith(Scheme, StringComparison.Ordinal))
            .Select(setting => setting.Value[Scheme.Length..].Split('/')[0])
            .Concat(node.Children.SelectMany(Used));
}
