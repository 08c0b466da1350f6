/*
 * Names the dishes, guests, chefs, cards and icons that ordinary, bonus and activity levels depend
 * on. Each kind of row is led back to its LevelEntry, so InLevel and OfLevel serve them all alike.
 */
using Torvik.Quenbar.Common.DataConfiguration;
using Torvik.Quenbar.Player.Identity;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.ContentBuild.Rules.Needs;

/// <summary>Levels of all kinds.</summary>
sealed class LevelNeeds : RowNeeds
{
    /// <summary>
    /// A bonus level also needs the level that opens it and the one whose Id its nested entry
    /// bears.
    /// </summary>
    public override IEnumerable<Reference> References(DataEntry row) => row switch
    {
        LevelEntry level => InLevel(level),
        SpecialRulesLevelEntry special =>
            [.. InLevel(special.LevelEntry), Of<LevelEntry>(special.ActiveLevelId), Of<LevelEntry>(special.LevelEntry.Id)],
        ActivityLevelEntry activity => InLevel(activity.LevelEntry),
        _ => [],
    };

    /// <summary>
    /// Ordinary levels with Flag -1 need no pictures; the Flag of a level nested in a bonus row is
    /// not looked at.
    /// </summary>
    public override IEnumerable<string> Pictures(DataEntry row) => row switch
    {
        LevelEntry { Flag: not -1 } level => OfLevel(level),
        SpecialRulesLevelEntry special => OfLevel(special.LevelEntry),
        _ => [],
    };

    /// <summary>
    /// Without a robot both ids become 0, which ReferencesExist passes over.
    /// </summary>
    static IEnumerable<Reference> InLevel(LevelEntry level) =>
    [
        .. level.Orders.FixedOrders.SelectMany(order => order.Dishes).Select(Of<DishEntry>),
        .. level.SpecialCusWeight.Select(guest => Of<CustomerEntry>(guest.CustomerId)),
        Of<RoleEntry>(level.RobotLevelConfig?.CharacterId ?? 0),
        Of<CardEntry>(level.RobotLevelConfig?.CardId ?? 0),
    ];

    /// <summary>
    /// The goal's icon is needed in any case, the others only if the level sets that limit, mission
    /// or robot.
    /// </summary>
    static IEnumerable<string> OfLevel(LevelEntry level)
    {
        yield return level.LevelGoal.IconUrl();
        if (level.Limits.NoAwayVistors) yield return LimitType.NoAwayVisitors.IconUrl();
        if (level.Limits.NoTrash) yield return LimitType.NoTrash.IconUrl();
        if (level.Limits.NoBurn) yield return LimitType.NoBurn.IconUrl();
        if (level.SpecificMissionType != SpecificMissionType.None) yield return level.SpecificMissionType.FigureAddress();
        if (level.RobotLevelConfig is { } robot) yield return robot.IconUrl();
    }
}
