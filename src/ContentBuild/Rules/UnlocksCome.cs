/*
 * Finds rows that begin locked although no source gives them out. Find first collects the ids that
 * a new profile owns, that the trophy road unlocks or pays, and that the stage rewards of
 * restaurants contain. It then walks the rows of all tables, lets BeginsLocked pick those that
 * need unlocking, and yields the ones whose id is not in the set. A new way to obtain things has
 * to be added to the set, and a new kind of locked row to BeginsLocked.
 */
using Torvik.Quenbar.Common.DataConfiguration;
using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.Player.Identity;
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.ContentBuild.Rules;

/// <summary>What begins locked must be on the trophy road, in a gift box, or a new player's own; else nobody ever gets it.</summary>
sealed class UnlocksCome : TableRule
{
    protected override IEnumerable<(DataEntry Row, string Fault)> Find(GameConfig tables)
    {
        var road = tables.Get<PlayerGrowthConfig>().Entries;
        // One set serves all tables, so only the id is compared, not the kind of row. Duplicates
        // among the sources do no harm.
        HashSet<int> coming =
        [
            .. new RewardReserveProfile().UnlockEntries,
            .. road.Select(node => node.UnlockItem),
            .. road.SelectMany(node => node.BundledRewards).Select(reward => reward.Id),
            .. tables.Get<RestaurantConfig>().Entries.SelectMany(restaurant => restaurant.StageRewards)
            .SelectMany(stage => stage.RewardsList)
            .Select(reward => reward.Id),
        ];
        // The query runs while TableRule.Check walks through it; the set is complete by then.
        return from table in tables.DataCollection
               from row in table.Rows()
               where BeginsLocked(row)
            && !coming.Contains(row.Id)
               select (row, "nothing ever unlocks it");
    }

    /// <summary>
    /// The type of the row decides, and for some types its fields too. Rows with Flag -1 are not
    /// expected to come for cards, boosters and roles, and roles count only if they are of type
    /// Player. Of the consumables only BoosterShield begins locked. Restaurants and systems always
    /// do, and a type without an arm never does, so a new lockable type goes unchecked until it
    /// gets one.
    /// </summary>
    static bool BeginsLocked(DataEntry row) => row switch
    {
        CardEntry card => card.Flag != -1,
        ShortcutPropEntry booster => booster.Flag != -1,
        RoleEntry role => role is { Flag: not -1, Type: RoleType.Player },
        ConsumablesEntry item => item.Type == ConsumableType.BoosterShield,
        RestaurantDataEntry or SystemEntry => true,
        _ => false,
    };
}
