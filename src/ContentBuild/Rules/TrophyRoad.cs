/*
 * Checks the trophy road, whose nodes are the rows of PlayerGrowthConfig in table order, and
 * computes how many trophies a player can have without duels. Find compares each node with the one
 * before it, then checks how the road ends. MostTrophies stands apart from that walk and sums up
 * trophies from three tables' worth of data. The faults go through TableRule.Check, which adds the
 * place of the row.
 */
using Torvik.Quenbar.Common;
using Torvik.Quenbar.Common.DataConfiguration;
using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.ContentBuild.Rules;

/// <summary>The road pays each node once while the player's trophies pass it; these mistakes would make it pay never or twice.</summary>
sealed class TrophyRoad : TableRule
{
    /// <summary>What a player has who has passed every level. More comes only from duels.</summary>
    public static int MostTrophies(GameConfig tables)
    {
        // Levels with Flag -1 are left out of the sum.
        var levels = tables.Get<LevelConfig>().Entries.Where(level => level.Flag != -1).Sum(level => level.ExpRewards);
        // A node's rewards may be of many kinds. Only those whose id is a consumable of type
        // Trophy count; for an id that is not in that table the query gives null, and the
        // comparison fails.
        var given = tables.Get<PlayerGrowthConfig>().Entries.SelectMany(node => node.BundledRewards)
            .Where(reward => tables.Get<ConsumablesConfig>().QueryById(reward.Id)?.Type == ConsumableType.Trophy)
            .Sum(reward => reward.Amount);
        return FirstItems.Trophies + levels + given;
    }

    protected override IEnumerable<(DataEntry Row, string Fault)> Find(GameConfig tables)
    {
        // The order of the table is the order of the road; nothing is sorted here, so a row in the
        // wrong place shows up as a fault.
        var nodes = tables.Get<PlayerGrowthConfig>().Entries;
        for (var i = 0; i < nodes.Count; i++)
        {
            // The first node has none before it, and the checks below treat that null as 0
            // trophies and as no stage.
            var (node, before) = (nodes[i], i > 0 ? nodes[i - 1] : null);
            // After a node at 100, a stage may stay at 100 but any other node needs at least 101.
            // At the very start that makes 0 for a stage and 1 for any other node.
            var least = (before?.RequiresExp ?? 0) + (node.DisplayType == DisplayType.Stage ? 0 : 1);
            if (node.RequiresExp < least) yield return (node, "RequiresExp must rise from node to node, or stay for a stage");
            // An UnlockItem that leads to no row is simply no restaurant.
            var opensRestaurant = tables.QueryById(node.UnlockItem) is RestaurantDataEntry;
            if (node.BundledRewards.Count > 0 && (node.DisplayType == DisplayType.Stage || opensRestaurant))
                yield return (node, "stages and restaurants give no rewards: the road does not pay them");
            // Stages may share the number of the node before them, so the check above would let
            // two in a row pass.
            if (node.DisplayType == DisplayType.Stage && before?.DisplayType == DisplayType.Stage)
                yield return (node, "between two stages there must be another node");
            if (node.DisplayType == DisplayType.FunctionUnlock && node.UnlockItem == 0) yield return (node, "it unlocks nothing");
        }
        // An empty road has no last node to look at.
        if (nodes.Count == 0) yield break;
        // The count is taken only if the last node is a stage. It must then be at least 2: the
        // last one and an earlier one that opens the season.
        if (nodes[^1].DisplayType != DisplayType.Stage) yield return (nodes[^1], "the road ends with a stage");
        else if (nodes.Count(node => node.DisplayType == DisplayType.Stage) < 2)
            yield return (nodes[^1], "the road goes on behind the stage that opens the season");
    }
}
