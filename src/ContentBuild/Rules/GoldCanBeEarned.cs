using Torvik.Quenbar.Common;
using Torvik.Quenbar.Common.DataConfiguration;
using Torvik.Quenbar.Common.Persistence;
using Torvik.Quenbar.Common.Utilities;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.ContentBuild.Rules;

/// <summary>
/// Plans the orders of each gold level as the game does, also eased for who fails often, and compares what they bring with its last star.
/// </summary>
sealed class GoldCanBeEarned : TableRule
{
    const int Plans = 10;

    /// <summary>What friendly guests add to the price.</summary>
    const float Tips = 1.2f;

    protected override IEnumerable<(DataEntry Row, string Fault)> Find(GameConfig tables)
    {
        using var game = new Game().WithSeasonedPlayer();
        PersistentObjectLocator.Register(tables);
        PersistentObjectLocator.Register(GameSave.Create());
        var faults = new List<(DataEntry, string)>();
        foreach (var level in tables.Get<LevelConfig>().Entries.Where(level =>
            level is { LevelGoal: LevelGoal.Gold, Limits.Costs: > 0, Score.Count: > 0 } && !level.HasTime()))
        {
            var gold = Enumerable.Range(0, Plans).Min(i => Reachable(level, isSimple: i % 2 == 1));
            if (level.Score[^1] > gold)
                faults.Add((level, $"the last star needs {level.Score[^1]} gold, but its orders bring only {gold}"));
        }
        return faults;
    }

    /// <summary>Prices, tips and about one coin a dish for combos.</summary>
    static int Reachable(LevelEntry level, bool isSimple)
    {
        var orders = NewLevelControllerFactory.Create(level, controlPoint: 0, isSimple, level.BattleType).OrderGenerator.OriginOrders;
        var prices = orders.Sum(order => OrderGeneratorUtility.ExpectedOrderPrice(level.Id, order));
        return (int)(prices * (level.TipsEnabled ? Tips : 1)) + orders.Sum(order => order.Count);
    }
}
