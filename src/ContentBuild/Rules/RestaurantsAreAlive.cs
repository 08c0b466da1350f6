/*
 * Checks each restaurant for what play there requires, and each level for a restaurant that it
 * belongs to.
 */
using Torvik.Quenbar.Common.DataConfiguration;
using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.ContentBuild.Rules;

/// <summary>A restaurant that a player can open must have levels, guests and a combo to play for.</summary>
sealed class RestaurantsAreAlive : TableRule
{
    protected override IEnumerable<(DataEntry Row, string Fault)> Find(GameConfig tables)
    {
        var restaurants = tables.Get<RestaurantConfig>().Entries;
        // The most trophies that the present tables can yield, the yardstick for whether a
        // restaurant can be opened.
        var most = TrophyRoad.MostTrophies(tables);
        foreach (var restaurant in restaurants)
        {
            // The rates and Combo are checked before the continue below, so they must be right
            // even for a restaurant out of reach.
            if (restaurant.TimeExchangeRate < 1 || restaurant.CoinsExchangeRate < 1)
                yield return (restaurant, "both exchange rates must be above 0");
            if (restaurant.Combo.Count == 0) yield return (restaurant, "Combo is empty");
            var opens = tables.Get<PlayerGrowthConfig>().QueryEntryUnlockExp(restaurant.Id);
            // A restaurant that opens at exactly the highest count is still within reach.
            if (opens > most) continue;   // out of reach as long as there are so few levels
            if (tables.Get<LevelConfig>().GetLevelsByRegion(restaurant.Region).Count == 0)
                yield return (restaurant, "players can open it, but it has no levels");
            // Type 0 marks ordinary guests here; one of them is enough.
            if (!restaurant.Customer.Exists(id => tables.Get<CustomerConfig>().GetType(id) == 0))
                yield return (restaurant, "it has no ordinary guests");
        }
        // Covers levels of all regions, whether or not players can get there.
        foreach (var level in tables.Get<LevelConfig>().Entries.Where(level =>
            !restaurants.Exists(restaurant => restaurant.Region == level.Region)))
            yield return (level, $"there is no restaurant with the region {level.Region}");
    }
}
