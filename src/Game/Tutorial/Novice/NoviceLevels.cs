/*
 * Builds the tutorial's levels and makes one of them current. SetLevelInfo copies the first real
 * level, lets one of three methods reshape the copy through Fill, and stores it in LevelInfo
 * together with the state of the operating space. The configuration itself stays unchanged, so
 * each call starts afresh.
 */
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Tutorial;

/// <summary>The three levels of a new player, each made from a copy of the first real one.</summary>
public static class NoviceLevels
{
    public const int Boss = 1202004;

    const int FirstLevel = 21001001;
    const int Waffle = FirstItems.Waffle, Juice = FirstItems.Juice;
    const int DuckCard = 41002001;
    const float MuchEnergy = 3;

    /// <summary>Makes it the level to be played.</summary>
    /// <param name="levelIndex">1 to 3; any other leaves the copy as it is.</param>
    public static void SetLevelInfo(int levelIndex)
    {
        // A deep copy, because Fill overwrites scores, limits and orders that would otherwise
        // change the first real level for the rest of the session.
        var level = GameConfig.Current.Get<LevelConfig>().GetDeepCopy(FirstLevel)!;
        if (levelIndex == 1) FirstSteps(level);
        else if (levelIndex == 2) FirstCard(level);
        else if (levelIndex == 3) FirstBoss(level);
        LevelInfo.Current.LevelEntry = level;
        // Levels 1 and 2 lock the space until the Patience guide is completed; level 3 has it open
        // in either case.
        var isBarLocked = levelIndex is 1 or 2 && !GameSave.Current.Get<GuideProfile>().IsCompleted(GuideIds.Patience);
        LevelInfo.Current.DisableOperatingSpace = isBarLocked ? OperatingSpace.DisableAll : OperatingSpace.Normal;
    }

    static void FirstSteps(LevelEntry level) =>
        Fill(level, score: [15], visitors: 5, energy: 0, [[Waffle], [Waffle], [Juice], [Waffle, Waffle], [Juice]]);

    /// <summary>
    /// Nine fixed orders for six visitors: the list need not match the visitor limit.
    /// </summary>
    static void FirstCard(LevelEntry level)
    {
        Fill(level, score: [30], visitors: 6, MuchEnergy,
        [
            [Waffle, Juice], [Waffle, Waffle], [Juice, Waffle], [Waffle, Waffle], [Juice], [Waffle],
            [Waffle, Waffle, Juice], [Waffle], [Waffle],
        ]);
        // Equal bounds leave no spread: the density is 2 throughout.
        level.Orders.MinDensity = level.Orders.MaxDensity = 2;
        (level.Orders.MinSpawn, level.Orders.MaxSpawn) = (0.1, 0.2);
    }

    static void FirstBoss(LevelEntry level)
    {
        Fill(level, score: [0, 0, 0], visitors: 12, MuchEnergy,
        [
            [Waffle, Waffle], [Waffle], [Juice], [Waffle, Waffle], [Juice, Juice], [Waffle], [Waffle, Juice], [Waffle],
            [Juice, Juice], [Waffle, Waffle], [Waffle], [Juice, Waffle], [Waffle, Waffle], [Juice, Juice, Juice],
        ]);
        // These two must follow Fill, which sets an ordinary level without a robot and would
        // overwrite them.
        level.BattleType = BattleType.PveWithRobot;
        level.ServeCustomerState = ServeCustomerState.SameScreenAndSharedCustomer;
        // Pairs of bounds for the opponent's behaviour. Keep each Min at or below its Max; narrow
        // pairs such as 0.6 to 0.7 make it play evenly.
        level.RobotLevelConfig = new()
        {
            CharacterId = Boss,
            CardId = DuckCard,
            MinChangeToWorkTableInterval = 2.5f,
            MaxChangeToWorkTableInterval = 3,
            MinDishComplianceProbability = 0.6f,
            MaxDishComplianceProbability = 0.7f,
            MinCheckMenuInterval = 3.5f,
            MaxCheckMenuInterval = 4,
            MinProductTapInterval = 0.5f,
            MaxProductTapInterval = 0.6f,
            MinServiceTapInterval = 0.5f,
            MaxServiceTapInterval = 1.5f,
            MinChargeExpenseInterval = 5.5f,
            MaxChargeExpenseInterval = 6,
            MinUseCardInterval = 5,
            MaxUseCardInterval = 7,
        };
    }

    /// <summary>
    /// Sets what the three levels share, with neither costs nor experience. The order lists are
    /// built anew by each caller, so no level shares them with an earlier one.
    /// </summary>
    static void Fill(LevelEntry level, List<int> score, int visitors, float energy, List<List<int>> orders)
    {
        level.Score = score;
        level.BattleType = BattleType.Pve;
        level.ServeCustomerState = ServeCustomerState.SceneStandaloneAndCustomerStandalone;
        level.Goal.Type = LevelGoal.Gold;
        level.Limits.Visitors = visitors;
        level.Limits.Costs = 0;
        level.DesiredTotalEnergyFactor = energy;
        level.ExpRewards = 0;
        level.Orders.FixedOrders = orders.ConvertAll(dishes => new Order { Dishes = dishes });
    }
}
