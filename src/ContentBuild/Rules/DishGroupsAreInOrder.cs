/*
 * Checks the groups of each region for repeated numbers and for groups with weight that come after
 * one without.
 */
using Torvik.Quenbar.Common.DataConfiguration;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.ContentBuild.Rules;

/// <summary>Orders are drawn from the groups in their order, up to the first without weight.</summary>
sealed class DishGroupsAreInOrder : TableRule
{
    protected override IEnumerable<(DataEntry Row, string Fault)> Find(GameConfig tables)
    {
        foreach (var groups in tables.Get<DishGroupConfig>().Entries.GroupBy(group => group.Region))
        {
            foreach (var same in groups.GroupBy(group => group.Num).SelectMany(same => same.Skip(1)))
                yield return (same, $"the restaurant has two groups with the number {same.Num}");
            // With the weights 5, 0, 3, 2 the skipping ends at the 0, and the groups with 3 and 2
            // are reported.
            foreach (var group in groups.SkipWhile(group => group.Weight > 0).Where(group => group.Weight > 0))
                yield return (group, "it is never drawn, because a group before it has no weight");
        }
    }
}
