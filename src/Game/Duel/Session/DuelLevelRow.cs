using System.Text.Json;
using System.Text.Json.Serialization;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Duel;

/// <summary>One row for each restaurant. The server chooses among them and deals the orders.</summary>
public sealed class DuelLevelConfig : DataCollection<LevelEntry>
{
    /// <summary>The row that the player will most likely get; an opponent who has not come as far leads to an earlier one.</summary>
    public LevelEntry Expected => Entries.FindLast(row => row.Region <= PvpEvent.OwnRegion)!;
}

/// <summary>Reads the level that a duel's server sends. It comes from outside: only what a kitchen can play gets through.</summary>
public static class DuelLevelRow
{
    const int LongestOrder = 3;
    const int MostGuests = 1000;

    static readonly JsonSerializerOptions Json = new()
    {
        IncludeFields = true,
        PropertyNameCaseInsensitive = true,
        RespectNullableAnnotations = true,
        Converters = { new JsonStringEnumConverter() },
    };

    /// <summary>The row, completed so that it counts as the last level of its restaurant.</summary>
    /// <exception cref="JsonException">It is no row, or it makes no sense.</exception>
    public static LevelEntry Read(string text)
    {
        var levels = GameConfig.Current.Get<LevelConfig>();
        var row = JsonSerializer.Deserialize<LevelEntry>(text, Json) ?? throw new JsonException("There is no level");
        var last = levels.QueryById(levels.GetMaxLevelIdByRegion(row.Region)) ?? throw new JsonException("Its restaurant is unknown");
        if (FaultOf(row) is { } fault) throw new JsonException("The level makes no sense: " + fault);
        row.Id = last.Id;
        row.TotalLvl = last.TotalLvl;
        row.RegionLvl = last.RegionLvl;
        row.ThiefEnabled = last.ThiefEnabled;
        row.SpecialCusProbability = 0;
        row.SpecialCusWeight = [];
        row.BattleType = BattleType.Pvp;
        if (!levels.GetLevelsByRegion(row.Region).Exists(known => known.RestaurantBgName == row.RestaurantBgName))
            row.RestaurantBgName = last.RestaurantBgName;   // it becomes part of an address
        return row;
    }

    static string? FaultOf(LevelEntry row)
    {
        if (row is not { Goal.Type: LevelGoal.Gold, Score.Count: >= 1 and <= 3, Diff: >= 0 and <= 3 }) return "its goal";
        if (row.Limits is not { Timer: >= 10 and <= 600, Visitors: >= 1 and <= MostGuests, Dishes: 0, Costs: 0 }) return "its limits";
        if (row.Limits is not { NoAwayVistors: false, NoBurn: false, NoTrash: false }) return "its special limits";
        if (row is not { ServeCustomerState: ServeCustomerState.SceneStandaloneAndCustomerStandalone, RobotLevelConfig: null })
            return "whose guests they are";
        if (row is not { WalkSpeed: >= 0 and <= 3, DesiredTotalEnergyFactor: >= 0 and <= 3, SpecificMissionType: SpecificMissionType.None })
            return "its guests";
        if (row is not { ThiefAppears: >= 0 and <= 600, ThiefSteals: >= 0 and <= 600, ThiefProbability: >= 0 and <= 100 })
            return "its thief";
        if (row.StarConversionRateGems != 0) return "its rewards";   // a duel's stars are never saved, so they would pay every time
        return HasSensiblePace(row.Orders) ? HasKnownDishes(row) ? null : "its dishes" : "its pace";
    }

    static bool HasSensiblePace(Orders orders) =>
        IsRange(orders.MinSpawn, orders.MaxSpawn, 0, 30)
        && IsRange(orders.MinWait, orders.MaxWait, 0, 300)
        && IsRange(orders.MinTips, orders.MaxTips, 0, 1)
        && IsRange(orders.MinDensity, orders.MaxDensity, 0, LongestOrder)
        && IsRange(orders.MinCmplx, orders.MaxCmplx, 0, 20)
        && orders is { StartWait: >= 0 and <= 10, DishGroupWeight.Count: 0 };

    static bool IsRange(double min, double max, double least, double most) => least <= min && min <= max && max <= most;

    static bool HasKnownDishes(LevelEntry row)
    {
        var dishes = GameConfig.Current.Get<DishConfig>().DishesForRegion(row.Region);
        return row.Orders.FixedOrders.Count <= MostGuests
            && row.Orders.FixedOrders.TrueForAll(order =>
                order is { Dishes.Count: >= 1 and <= LongestOrder } && order.Dishes.TrueForAll(dishes.Contains));
    }
}
