/*
 * Gives built items further addresses, as listed in the links files. Find copies the target item
 * under the new address and keeps its key and content, while source and line point to the link, so
 * later reports lead there.
 */
using System.Text.Json;

namespace Torvik.Quenbar.ContentBuild.Data;

/// <summary>
/// Second addresses of one thing: *.links.json holds {"second address": "first address"}; "./" is the file's own folder.
/// </summary>
static class Links
{
    public static bool IsLinks(string file) => file.EndsWith(".links.json", StringComparison.Ordinal);

    public static IEnumerable<BuildItem> Find(Sources sources, IEnumerable<BuildItem> items, Report report)
    {
        // Two items with one address make this throw. Links are not added, so a link cannot point
        // to another link.
        var known = items.ToDictionary(item => item.Address, StringComparer.Ordinal);
        foreach (var link in sources.Files.Where(IsLinks).SelectMany(file => JsonParts.Read(sources, file, report)))
        {
            if (link.IsRow || link.Value.ValueKind != JsonValueKind.String)
            {
                report.Error(link.File, link.Line, "a link is written \"second address\": \"first address\"");
                continue;
            }
            var first = ContentPath.From(link.File, link.Value.GetString()!);
            if (known.TryGetValue(first, out var target))
                yield return target with { Address = ContentPath.From(link.File, link.Name!), Source = link.File, Line = link.Line };
            else report.Error(link.File, link.Line, $"there is nothing at '{first}'");
        }
    }
}
