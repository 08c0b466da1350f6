using System.Text.Json.Nodes;

namespace Torvik.Quenbar.Hosting;

/// <summary>Chooses the level of a duel from the game's own tables.</summary>
sealed class DuelLevels(BuiltContent content, Random random)
{
    const int LongestOrder = 3;

    sealed record Dish(int Id, int Region, int DishGroup);

    readonly List<JsonObject> _rows = content.Rows<JsonObject>("Tables/DuelLevel");
    readonly ILookup<int, Dish> _dishes = content.Rows<Dish>("Tables/Dish").ToLookup(dish => dish.Region);

    /// <summary>The row of that restaurant, or of the nearest one before it, with the orders that both players will get.</summary>
    public (JsonObject Row, int Seconds) Deal(int region)
    {
        var playable = _rows.Where(row => RegionOf(row) <= Math.Max(region, 1) && _dishes.Contains(RegionOf(row)));
        var row = playable.MaxBy(RegionOf)!.DeepClone().AsObject();
        var (orders, limits) = (row["Orders"]!, row["Limits"]!);
        var groups = _dishes[RegionOf(row)].GroupBy(dish => dish.DishGroup, dish => dish.Id).Select(ids => ids.ToArray()).ToArray();
        var density = (double)orders["MinDensity"]!;
        orders["FixedOrders"] ??= new JsonArray([.. Enumerable.Range(0, (int)limits["Visitors"]!).Select(_ => DealOrder(groups, density))]);
        return (row, (int)limits["Timer"]!);
    }

    static int RegionOf(JsonObject row) => (int)row["Region"]!;

    /// <summary>The kind of dish is drawn first, so that every device of the kitchen has about as much to do.</summary>
    /// <param name="density">Dishes in an average order.</param>
    JsonObject DealOrder(int[][] groups, double density)
    {
        var count = 1 + Enumerable.Range(1, LongestOrder - 1).Count(_ => random.NextDouble() < (density - 1) / (LongestOrder - 1));
        var dishes = random.GetItems(groups, count).Select(ids => (JsonNode)ids[random.Next(ids.Length)]);
        return new() { ["Dishes"] = new JsonArray([.. dishes]) };
    }
}
