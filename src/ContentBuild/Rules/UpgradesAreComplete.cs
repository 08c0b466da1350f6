/*
 * Checks devices and ingredients together as UpgradableEntry rows. Find pairs each item with the
 * messages from Faults, and TableRule.Check reports them. Faults looks at the lists common to both
 * kinds itself and gets the lengths of the kind's own lists from PerLevel. Some lists need an
 * entry for each level and others one for each step between levels, which is one fewer.
 */
using Torvik.Quenbar.Common.DataConfiguration;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.ContentBuild.Rules;

/// <summary>Lists that go by upgrade level must reach as far as the item can be upgraded.</summary>
sealed class UpgradesAreComplete : TableRule
{
    /// <summary>
    /// An item can have several faults; each becomes a pair of its own. Concat needs the base type
    /// named, because the two tables hold different classes.
    /// </summary>
    protected override IEnumerable<(DataEntry Row, string Fault)> Find(GameConfig tables) =>
        from item in tables.Get<DeviceConfig>().Entries.Concat<UpgradableEntry>(tables.Get<IngredientConfig>().Entries)
        from fault in Faults(item)
        select ((DataEntry)item, fault);

    static IEnumerable<string> Faults(UpgradableEntry item)
    {
        if (item.MaxLevel < 1) yield return "MaxLevel begins at 1";
        // FirstOrDefault gives 0 for an empty list, so this reports a missing list as well as a
        // wrong start.
        if (item.GraphLevels.FirstOrDefault() != 1) yield return "GraphLevels begins with 1, or the item has no picture at first";
        // An item with MaxLevel 1 still needs two entries, one with MaxLevel 3 needs three. Longer
        // lists pass.
        foreach (var (name, count) in PerLevel(item))
            if (count < Math.Max(item.MaxLevel, 2))
                yield return $"{name} needs an entry for each of the {item.MaxLevel} levels, at least two";
        // What follows concerns upgrading only, so items marked with NotUpgrade 1 are done here.
        if (item.NotUpgrade == 1) yield break;
        // Going from level 1 to 3 takes two upgrades, so MaxLevel 3 asks for two entries.
        foreach (var (name, values) in new[] { ("UpgradeGold", item.UpgradeGold), ("RecomLevels", item.RecomLevels) })
            if (values.Count < item.MaxLevel - 1) yield return $"{name} needs an entry for each of the {item.MaxLevel - 1} upgrades";
        // Sorting keeps duplicates, so 5, 8, 8 passes and 8, 5 does not. An empty list passes
        // here; its length is judged above.
        if (item.RecomLevels.Any(level => level <= 0) || !item.RecomLevels.SequenceEqual(item.RecomLevels.Order()))
            yield return "RecomLevels are level ids, ascending";
    }

    /// <summary>
    /// The names go into the message as they stand, so they should match the columns of the table.
    /// A kind without an arm has no lists checked by level.
    /// </summary>
    static IEnumerable<(string Name, int Count)> PerLevel(UpgradableEntry item) => item switch
    {
        DeviceEntry device => [("CookTime", device.CookTime.Count), ("OverCook", device.OverCook.Count)],
        IngredientEntry ingredient => [("Gold", ingredient.Gold.Count)],
        _ => [],
    };
}
