/*
 * Compares the XML of each restaurant's kitchen with the rows of its region, without making any
 * objects. Check skips restaurants whose prefab file is absent or unreadable, flattens the tree
 * with All and passes it to Faults, which yields each fault with the line to report it on. Faults
 * reaches the picture templates only through the delegate linked, so Check alone deals with files
 * and addresses.
 */
using System.Globalization;
using Torvik.Quenbar.Common.DataConfiguration;
using Torvik.Quenbar.ContentBuild.Data;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.ContentBuild.Rules;

/// <summary>A restaurant's kitchen holds what its tables name: devices, ingredients, pictures of both, and places for guests.</summary>
sealed class KitchensFitTheirTables : IContentRule
{
    const int MostSeats = 4;

    public void Check(Sources sources, Report report)
    {
        var tables = AuthoredTables.Of(sources).Config;
        foreach (var restaurant in tables.Get<RestaurantConfig>().Entries)
        {
            var file = $"Assets/Game/Restaurants/Restaurant_{restaurant.Id}/Restaurant_{restaurant.Id}.prefab.xml";
            if (!sources.Files.Contains(file) || sources.Node(file, report) is not { } kitchen) continue;
            foreach (var (line, fault) in Faults(restaurant, [.. All(kitchen)], tables, name => Linked(name, file, sources, report)))
                report.Error(file, line, fault);
        }
    }

    static IEnumerable<(int Line, string Fault)> Faults(
        RestaurantDataEntry restaurant, List<ContentNode> kitchen, GameConfig tables, Func<string, HashSet<int>> linked)
    {
        // Filled by the loop below and read afterwards for what the kitchen lacks, so that loop
        // must run first. As Add returns false for a known id, an unknown id is reported once, at
        // the first part that names it.
        var there = new HashSet<int>();
        foreach (var part in kitchen)
            foreach (var id in Ids(part, "linkedId").Concat(Ids(part, "ingredients")))
                if (there.Add(id) && tables.QueryById(id) is not UpgradableEntry)
                    yield return (part.Line, $"there is no device or ingredient {id}");
        // Only rows of this region with a Flag other than 0 are demanded; the kitchen may name
        // others as long as they exist.
        var items = tables.Get<DeviceConfig>().Entries.Concat<UpgradableEntry>(tables.Get<IngredientConfig>().Entries)
            .Where(item => item.Region == restaurant.Region && item.Flag != 0)
            .ToList();
        foreach (var item in items.Where(item => !there.Contains(item.Id))) yield return (1, $"the kitchen lacks {item.Id}");
        // Pictures and order layouts are checked only where a ProductManager is found, and only
        // for the first one.
        if (kitchen.Find(part => part.Name == "ProductManager") is { } manager)
        {
            var pictures = linked(manager["ingredientEntities"] ?? "");
            foreach (var item in items.Where(item => item is IngredientEntry && !pictures.Contains(item.Id)))
                yield return (manager.Line, $"no picture shows {item.Id} on a dish");
            var layouts = All(manager).SelectMany(part => Ids(part, "id")).ToHashSet();
            foreach (var group in tables.Get<DishGroupConfig>()
                .DishGroupsForRegion(restaurant.Region)
                .Where(group => !layouts.Contains(group.Id)))
                yield return (manager.Line, $"orderLayout lacks dish group {group.Id}");
        }
        // Sorted indexes must equal 1, 2, 3 and so on: 2,1,3 passes, while 1,3 and 1,1 fail. A
        // kitchen without seats passes, as both sequences are empty.
        var seats = kitchen.Where(part => part.Name == "CustomerSeatEntry").SelectMany(part => Ids(part, "index")).ToList();
        if (seats.Count > MostSeats || !seats.Order().SequenceEqual(Enumerable.Range(1, seats.Count)))
            yield return (1, $"seats are numbered from 1 to at most {MostSeats}");
        // Only the number of entries is compared, so more places than seats are fine.
        if (kitchen.Find(part => part.Name == "ExpenseManager") is { } money && (money["expensePos"] ?? "").Split(',').Length < seats.Count)
            yield return (money.Line, "each seat needs a place for its money");
    }

    /// <summary>What the templates of a list stand for.</summary>
    static HashSet<int> Linked(string addresses, string file, Sources sources, Report report) =>
        [.. addresses.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
            .Select(address => NodeBuilder.FileOf(ContentPath.From(file, address)))
            .Where(sources.Files.Contains).Select(template => sources.Node(template, report)).OfType<ContentNode>()
            .SelectMany(All).SelectMany(part => Ids(part, "linkedId"))];

    /// <summary>
    /// Parents come before their children, so Find and the first report of an id follow the order
    /// of the document.
    /// </summary>
    static IEnumerable<ContentNode> All(ContentNode node) => node.Children.SelectMany(All).Prepend(node);

    /// <summary>
    /// A missing setting gives no ids. Every entry must be a whole number, or int.Parse throws;
    /// "12,,15" gives 12 and 15.
    /// </summary>
    static IEnumerable<int> Ids(ContentNode node, string setting) =>
        (node[setting] ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries).Select(id => int.Parse(id, CultureInfo.InvariantCulture));
}
