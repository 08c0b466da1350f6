using System.Text.Json;
using Torvik.Quenbar.Common.DataConfiguration;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.ContentBuild.Rules;

/// <summary>A restaurant with a boss tells him how each of its dish groups is cooked.</summary>
sealed class BossesCanCook : IContentRule
{
    public void Check(Sources sources, Report report)
    {
        var tables = AuthoredTables.Of(sources).Config;
        var regions = tables.Get<LevelConfig>().Entries
            .Where(level => level.BattleType == BattleType.PveWithRobot)
            .Select(level => level.Region);
        foreach (var restaurant in tables.Get<RestaurantConfig>().Entries.Where(restaurant => regions.Contains(restaurant.Region)))
        {
            var file = WorkTableSimulatorConfig.AddressOf(restaurant.Id) + ".json";
            try
            {
                if (!sources.Files.Contains(file)) report.Error(file, 1, "the restaurant has a boss, who needs this file");
                else
                    foreach (var fault in Faults(WorkTableSimulatorConfig.Parse(sources.Text(file)), restaurant.Region, tables))
                        report.Error(file, 1, fault);
            }
            catch (JsonException error) { report.Error(file, (int)(error.LineNumber ?? 0) + 1, error.Message); }
        }
    }

    static IEnumerable<string> Faults(WorkTableSimulatorConfig kitchen, int region, GameConfig tables)
    {
        // None and several are both faults: with the groups 1 and 2 and two entries for group 1,
        // each of the two groups is reported.
        foreach (var group in tables.Get<DishConfig>().GetDishInfosByRegion(region).Select(dish => dish.DishGroupIndex).Distinct())
            if (kitchen.DishProductionConfigs.Count(config => config.DishGroupId == group) != 1)
                yield return $"the dish group with the DishGroupIndex {group} must be listed once";
        var devices = kitchen.DishProductionConfigs.SelectMany(config => config.ProductTimeDevices.Concat(config.ProductCountDevices));
        // An unknown device gives null, which equals no region, so it is reported as well.
        foreach (var device in devices)
            if (tables.Get<DeviceConfig>().QueryById(device.Id)?.Region != region || device.Weight < 1)
                yield return $"{device.Id} must be a device of this restaurant, with a Weight above 0";
    }
}
