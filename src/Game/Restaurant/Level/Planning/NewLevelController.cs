using Torvik.Quenbar.Common.BaseInfo;
using Torvik.Quenbar.Main;

namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>
/// The numbers of one attempt at a level: what its authored ranges give at the player's difficulty, from 0 for the
/// easiest end to 1 for the hardest. They are fixed when the level is chosen.
/// </summary>
public class NewLevelController
{
    const int AnyCount = -1;
    const int LongestOrder = 3;

    const double DefaultTips = 0.2;

    readonly PlayerBehaviorProfile _playerBehaviorProfile = GameSave.Current.Get<PlayerBehaviorProfile>();
    float _controlPoint;

    public NewLevelController(LevelEntry levelEntry, float controlPoint, bool isSimple)
    {
        LevelInfo = levelEntry;
        _controlPoint = controlPoint;
        SimpleMode = isSimple;
        CalculateNumbers();   // the order generator reads them
        OrderGenerator = NewOrderGeneratorFactory.Create(this, isRobot: false);
        CustomerNum = levelEntry is { LevelGoal: LevelGoal.Gold, Limits.Costs: >= 1 }
            ? OrderGenerator.OriginOrders.Count
            : levelEntry.Limits.Visitors;
    }

    public NewOrderGeneratorBase OrderGenerator { get; }

    /// <summary>Orders may hold every dish of the restaurant, also those that a later level brings.</summary>
    public bool EnableAllDishes { get; set; }

    /// <summary>The level's row.</summary>
    public LevelEntry LevelInfo { get; }

    public int CustomerNum { get; set; }

    /// <summary>A strongly eased attempt, after many failures.</summary>
    public bool SimpleMode { get; set; }

    /// <summary>Seconds that a customer waits.</summary>
    public float WaitTime { get; set; }

    public float TipsRate { get; set; }

    /// <summary>Seconds between two customers.</summary>
    public float Spawn { get; set; }

    public int TargetOrderNum { get; set; }

    public int TargetDishNum { get; set; }

    /// <summary>Dishes in an average order.</summary>
    public float TargetDensity { get; set; }

    public float TargetComplexity { get; set; }

    public float ControlPoint { get => SimpleMode ? 0 : _controlPoint; set => _controlPoint = value; }

    public LevelGoal LevelGoal => LevelInfo.LevelGoal;

    public int Region => LevelInfo.Region;

    public int RegionLvl => LevelInfo.RegionLvl;

    public int Diff => LevelInfo.Diff;

    public bool NoAwayVisitors => LevelInfo.Limits.NoAwayVistors;

    public bool NoTrash => LevelInfo.Limits.NoTrash;

    public bool NoBurn => LevelInfo.Limits.NoBurn;

    public float ThiefAppears => LevelInfo.ThiefAppears;

    public float ThiefSteals => LevelInfo.ThiefSteals;

    public float ThiefProbability => LevelInfo.ThiefProbability;

    public bool TipsEnabled => LevelInfo.TipsEnabled;

    public float StartWaitTime => (float)LevelInfo.Orders.StartWait;

    /// <summary>Seconds; below 1 the level has no clock.</summary>
    public int Timer => DebugProfile.IsEasilyPlay && LevelInfo.Limits.Timer > 0 ? DebugProfile.EasyTimer : LevelInfo.Limits.Timer;

    static DishConfig Dishes => GameConfig.Current.Get<DishConfig>();

    public List<int>? Generate(PlayerType playerType) => OrderGenerator.GenerateOrder(playerType);

    /// <summary>A dish of this level other than the given one; -1 when there seems to be none.</summary>
    public int GenerateRandomDish(int orderId)
    {
        const int Draws = 49;
        var dishes = Dishes.DishesForRegionAndLevel(Region, LevelInfo.Id);
        for (var i = 0; i < Draws && dishes.Count > 0; i++)
            if (Pick(dishes) is var dish && dish != orderId) return dish;
        Log.Error("GenerateRandomOrder TimeOut!!");
        return -1;
    }

    /// <summary>An order of dishes of one kind; a count of -1 means 1 to 3.</summary>
    public List<int>? GenerateOrderByType(int type, int count)
    {
        var dishes = DishesOfType(type);
        if (dishes.Count == 0)
        {
            Log.Error($"Want Get Type {type} Order Failed,Return Generate!");
            return OrderGenerator.GenerateOrder(PlayerType.Player);
        }
        if (count == AnyCount) count = Game.Current.Random.Next(1, LongestOrder + 1);
        return [.. Enumerable.Range(0, count).Select(_ => Pick(dishes))];
    }

    public List<int> GenerateOrderByTypes(IEnumerable<int> types) => [.. types.Select(GenerateDishByType)];

    public int GenerateDishByType(int type)
    {
        var dishes = DishesOfType(type);
        if (dishes.Count > 0) return Pick(dishes);
        Log.Error($"Want Get Type {type} Dish Failed,Return GenerateRandomDish!");
        return GenerateRandomDish(-1);
    }

    public void OnDishServed()
    {
    }

    List<int> DishesOfType(int type) => Dishes.DishesForRegionAndLevelByType(Region, LevelInfo.Id, type);

    static int Pick(List<int> dishes) => dishes[Game.Current.Random.Next(dishes.Count)];

    public static float CalculateWithControlPoint(double min, double max, float controlPoint) =>
        Clamp((float)(min + (max - min) * controlPoint), min, max);

    /// <summary>For what makes a level easier: much of it at 0, little at 1.</summary>
    public static float CalculateWithReversedControlPoint(double min, double max, float controlPoint) =>
        CalculateWithControlPoint(min, max, 1 - controlPoint);

    public static float ClampDensity(float density) => Math.Max(density, 1);

    public static float ClampSpawn(float spawn) => Clamp(spawn, 2.5, 8);

    public static float ClampWaitTime(float waitTime) => Math.Max(waitTime, 8);

    public static float ClampComplexity(float complexity) => Clamp(complexity, 0, 20);

    public static float ClampTipsRate(float tipsRate) => Math.Max(tipsRate, 0);

    // The simple mode starts from what the player last failed at, when that was easier.

    public static float CalculateDensitySimpleMode(float density, MissionEntry? mission) =>
        Clamp(Math.Min(density, mission?.Density ?? density) - 0.4f, 1.7, 2.9);

    public static float CalculateSpawnSimpleMode(float spawn, MissionEntry? mission) =>
        Clamp(Math.Max(spawn, mission?.Spawn ?? spawn) + 0.5f, 3, 4);

    public static float CalculateWaitTimeSimpleMode(float waitTime, MissionEntry? mission) =>
        Math.Max(waitTime, mission?.WaitTime ?? waitTime) + 6;

    public static float CalculateComplexitySimpleMode(float complexity, MissionEntry? mission)
    {
        if (mission != null && (mission.Complexity < complexity || complexity == 0)) complexity = mission.Complexity;
        return Math.Max(complexity - 0.5f, 2.75f);
    }

    public float CalculateTipsWithControlPoint(float controlPoint)
    {
        var orders = LevelInfo.Orders;
        var (min, max) = (orders.MinTips == 0 ? DefaultTips : orders.MinTips, orders.MaxTips == 0 ? DefaultTips : orders.MaxTips);
        return ClampTipsRate(CalculateWithControlPoint(min, max, controlPoint));
    }

    void CalculateNumbers()
    {
        var (orders, mission) = (LevelInfo.Orders, _playerBehaviorProfile.GetMissionData(LevelInfo.Id));
        var density = CalculateWithControlPoint(orders.MinDensity, orders.MaxDensity, ControlPoint);
        var spawn = CalculateWithReversedControlPoint(orders.MinSpawn, orders.MaxSpawn, ControlPoint);
        var wait = CalculateWithReversedControlPoint(orders.MinWait, orders.MaxWait, ControlPoint);
        // the player's own, also in simple mode
        var complexity = CalculateWithControlPoint(orders.MinCmplx, orders.MaxCmplx, _controlPoint);
        TargetDensity = ClampDensity(SimpleMode ? CalculateDensitySimpleMode(density, mission) : density);
        Spawn = ClampSpawn(SimpleMode ? CalculateSpawnSimpleMode(spawn, mission) : spawn);
        TipsRate = CalculateTipsWithControlPoint(ControlPoint);
        WaitTime = ClampWaitTime(SimpleMode ? CalculateWaitTimeSimpleMode(wait, mission) : wait);
        // Simpler dishes are cheaper, and only a plan with a target of takings is topped up for that: elsewhere they would cost stars.
        var isToppedUp = LevelInfo.Limits.Costs > 0 && !LevelInfo.HasTime();
        var easesDishes = SimpleMode && (LevelInfo.LevelGoal != LevelGoal.Gold || isToppedUp);
        TargetComplexity = ClampComplexity(easesDishes ? CalculateComplexitySimpleMode(complexity, mission) : complexity);
    }

    /// <summary>Unlike the runtime's own it takes bounds in the wrong order: the lower one then wins.</summary>
    static float Clamp(float value, double min, double max) => value < min ? (float)min : value > max ? (float)max : value;
}

public static class NewLevelControllerFactory
{
    public sealed class LevelControllerBase(LevelEntry levelEntry, float controlPoint, bool isSimple)
        : NewLevelController(levelEntry, controlPoint, isSimple);

    public static NewLevelController Create(LevelEntry levelEntry, float controlPoint, bool isSimple, BattleType battleType)
    {
        LogSimpleMode(isSimple);
        return CreateNormalLevelController(levelEntry, controlPoint, isSimple);
    }

    public static NewLevelController CreateNormalLevelController(LevelEntry levelEntry, float controlPoint, bool isSimple)
    {
        LogSimpleMode(isSimple);
        return new LevelControllerBase(levelEntry, controlPoint, isSimple);
    }

    static void LogSimpleMode(bool isSimple)
    {
        if (isSimple) Log.Notice("已激活大幅降低难度");
    }
}
