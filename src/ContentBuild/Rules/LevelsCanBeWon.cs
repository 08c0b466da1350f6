/*
 * Judges by arithmetic on the table rows whether a level can be started, served and won with all
 * its stars. Find sends the levels of three tables through the same Faults, so bonus and activity
 * levels obey the rules of ordinary ones, and BonusFaults adds what only bonus levels need. A
 * fault in a nested LevelEntry is reported on the row that holds it. Faults first checks what
 * holds for all levels, then leaves early unless the guests alone limit what can be earned.
 */
using Torvik.Quenbar.Common.DataConfiguration;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.ContentBuild.Rules;

/// <summary>All stars of a level must be within reach of its guests and orders.</summary>
sealed class LevelsCanBeWon : TableRule
{
    /// <summary>The most hearts that one guest leaves.</summary>
    const int HeartsPerGuest = 5;

    /// <summary>
    /// Counts different dishes, not portions: an order of A, A, B, C has three kinds and passes.
    /// </summary>
    const int MostKindsInAnOrder = 3;

    protected override IEnumerable<(DataEntry Row, string Fault)> Find(GameConfig tables)
    {
        foreach (var level in tables.Get<LevelConfig>().Entries)
            foreach (var fault in Faults(level, tables)) yield return (level, fault);
        foreach (var bonus in tables.Get<SpecialRulesLevelConfig>().Entries)
            foreach (var fault in Faults(bonus.LevelEntry, tables).Concat(BonusFaults(bonus, tables))) yield return (bonus, fault);
        foreach (var extra in tables.Get<ActivityLevelConfig>().Entries)
            foreach (var fault in Faults(extra.LevelEntry, tables)) yield return (extra, fault);
    }

    static IEnumerable<string> BonusFaults(SpecialRulesLevelEntry bonus, GameConfig tables)
    {
        if (bonus.SpecialRulesType == SpecialRulesType.None || bonus.SpecialRulesOrderRate is <= 0 or > 1)
            yield return "a bonus level needs a SpecialRulesType, and a SpecialRulesOrderRate above 0, up to 1";
        // The nested LevelEntry carries an Id of its own, which must lead to a row of the main
        // level table in the same region.
        if (tables.Get<LevelConfig>().GetRegionById(bonus.LevelEntry.Id) != bonus.LevelEntry.Region)
            yield return "its LevelEntry needs the Id of a level of its own region, or a win never closes it";
        // The lookup has to give back this very row; if two rows share an ActiveLevelId, the one
        // that it does not return is reported.
        if (tables.Get<SpecialRulesLevelConfig>().GetEntryByActiveLevelId(bonus.ActiveLevelId) != bonus)
            yield return "its ActiveLevelId opens another bonus level already";
    }

    static IEnumerable<string> Faults(LevelEntry level, GameConfig tables)
    {
        var limits = level.Limits;
        var isAgainstRobot = level.BattleType == BattleType.PveWithRobot;
        // The count is tested first because Score[0] would throw on an empty list. Values must
        // rise strictly: 10, 20, 30 passes, 10, 20, 20 does not. The first may be 0 only against a
        // robot.
        if (level.Score.Count is not (1 or 3)
            || level.Score[0] < (isAgainstRobot ? 0 : 1)
            || level.Score.Zip(level.Score.Skip(1)).Any(pair => pair.First >= pair.Second))
            yield return "Score needs one or three rising values";
        if (isAgainstRobot && level.RobotLevelConfig == null) yield return "a level against a boss needs a RobotLevelConfig";
        if (isAgainstRobot && level.Score is [> 0, ..])
            yield return "against a boss Score is the lead; it must begin with 0, or a narrow win has no star";
        if (level.BattleType == BattleType.Pve && level.ServeCustomerState != ServeCustomerState.SceneStandaloneAndCustomerStandalone)
            yield return "a level played alone needs the state SceneStandaloneAndCustomerStandalone, "
                + "or its guests leave neither hearts nor likes";
        if (level is { ServeCustomerState: ServeCustomerState.SameScreenAndSharedCustomer, LevelGoal: LevelGoal.Heart or LevelGoal.Like })
            yield return "guests that both sides share leave neither hearts nor likes";
        if (tables.Get<DishConfig>().DishesForRegionAndLevel(level.Region, level.Id).Count == 0) yield return "nothing can be ordered yet";
        if (level.Orders.FixedOrders.Exists(order => order.Dishes.Count == 0 || order.Dishes.Distinct().Count() > MostKindsInAnOrder))
            yield return $"a fixed order has 1 to {MostKindsInAnOrder} different dishes";
        if (Pairs(level.Orders).Any(pair => pair.Min > pair.Max)) yield return "a Min in Orders is above its Max";
        // A clock or fixed orders end the level in another way, so the limits below say nothing
        // about what can be earned.
        if (level.HasTime() || level.HasFixedOrders()) yield break;
        // Gold has no ceiling that could be worked out from the guests, so Costs is enough and the
        // star check is left out.
        if (level.LevelGoal == LevelGoal.Gold)
        {
            if (limits.Costs < 1) yield return "a gold level without a clock needs Costs or fixed orders";
            yield break;
        }
        if (limits.Visitors < 1) yield return "a level without a clock needs Visitors";
        // A value of 0 means that Dishes sets no limit; otherwise each guest needs at least one
        // dish.
        if (limits.Dishes != 0 && limits.Dishes < limits.Visitors) yield return "there are fewer dishes than guests";
        // The highest score that the limits allow. With 10 visitors a Heart level can reach 50, so
        // a last star at 50 passes and one at 51 is reported; a Like level stops at 10. Goals
        // without a known ceiling get int.MaxValue, which no score exceeds.
        var most = level.LevelGoal switch
        {
            LevelGoal.Like => limits.Visitors,
            LevelGoal.Heart => limits.Visitors * HeartsPerGuest,
            LevelGoal.Dish when limits.Dishes > 0 => limits.Dishes,
            _ => int.MaxValue,
        };
        if (level.Score.LastOrDefault() > most) yield return $"the last star needs {level.Score[^1]}, but there are only {most}";
    }

    /// <summary>
    /// The ranges are widened to double so that one comparison serves them all; equal ends are
    /// allowed.
    /// </summary>
    static IEnumerable<(double Min, double Max)> Pairs(Orders orders) =>
    [
        (orders.MinCmplx, orders.MaxCmplx), (orders.MinDensity, orders.MaxDensity), (orders.MinSpawn, orders.MaxSpawn),
        (orders.MinTips, orders.MaxTips), (orders.MinWait, orders.MaxWait),
    ];
}
