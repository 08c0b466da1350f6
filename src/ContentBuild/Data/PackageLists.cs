/*
 * Makes one text item for each folder below Interface/ out of items that were found before. Find
 * only groups them and works out the keys; Line and SizeOf run later, when the item is written,
 * and open the built files through pathOf. So the content of a package must be built before its
 * list is written.
 */
using System.Globalization;
using System.Text;
using Torvik.Quenbar.UI;

namespace Torvik.Quenbar.ContentBuild.Data;

/// <summary>
/// Every folder with files below Interface/ is an interface package. Its text names what it holds: one line each with
/// name, kind, width and height, parted by tabs.
/// </summary>
static class PackageLists
{
    const string Root = "Interface/";

    /// <summary>
    /// The search for a second slash starts behind the root, so "Interface/a" belongs to no package
    /// and "Interface/Shop/a" does. The key is made from the addresses and keys of the content, so
    /// an added, renamed or changed file renews the list.
    /// </summary>
    public static IEnumerable<BuildItem> Find(IEnumerable<BuildItem> items, Func<BuildItem, string> pathOf) =>
        from item in items
        where item.Address.StartsWith(Root, StringComparison.Ordinal) && item.Address.IndexOf('/', Root.Length) > 0
        group item by ContentPath.FolderOf(item.Address) into package
        let content = package.OrderBy(item => item.Address, StringComparer.Ordinal).ToList()
        select new BuildItem(package.Key + UIPackageEntry.DescriptionEnding, ContentKind.Text, content[0].Source,
            CodeVersion.KeyOf([.. content.Select(item => item.Address + item.Key)]),
            writer => writer.Write(Encoding.UTF8.GetBytes(string.Concat(content.Select(item => Line(item, pathOf(item)))))));

    static string Line(BuildItem item, string path)
    {
        var (width, height) = SizeOf(item.Kind, path);
        return string.Create(CultureInfo.InvariantCulture, $"{ContentPath.NameOf(item.Address)}\t{item.Kind}\t{width}\t{height}\n");
    }

    /// <summary>
    /// A node with the size "640,360" gives 640 and 360. A node without a size of exactly two parts
    /// gives 0 and 0, as does a kind that is neither picture nor node.
    /// </summary>
    static (float Width, float Height) SizeOf(ContentKind kind, string path)
    {
        using var reader = new BinaryReader(File.OpenRead(path));
        if (kind == ContentKind.Picture)
        {
            var picture = Picture.Read(reader);
            picture.Drawing.Dispose();
            return (picture.Box.Width, picture.Box.Height);
        }
        if (kind != ContentKind.Node || ContentNode.Read(reader)["size"]?.Split(',') is not [var width, var height]) return default;
        return (float.Parse(width, CultureInfo.InvariantCulture), float.Parse(height, CultureInfo.InvariantCulture));
    }
}
