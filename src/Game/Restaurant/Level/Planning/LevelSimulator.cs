namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>Plans a level as an attempt would and tells what it holds, for whoever designs levels. Saves nothing.</summary>
public sealed class LevelSimulator
{
    readonly LevelEntry _levelEntry;
    readonly NewLevelController _levelController;

    /// <param name="goalValue">Takings that a player is to reach.</param>
    public LevelSimulator(LevelInfo levelInfo, int goalValue)
    {
        (_levelEntry, GoalValue) = (levelInfo.LevelEntry, goalValue);
        var difficulty = DynamicDifficulty.Instance;
        var isSimple = difficulty.CheckIfNeedSimpleMode(_levelEntry, _levelEntry.BattleType);
        _levelController = NewLevelControllerFactory.Create(_levelEntry, difficulty.ControlPoint, isSimple, _levelEntry.BattleType);
        CreateNeedCompleteOrders();
        CalculatingRobotBehavior();
    }

    public int GoalValue { get; }

    public List<List<int>> Orders => _levelController.OrderGenerator.OriginOrders;

    /// <summary>What a player serves until he has the takings.</summary>
    public List<List<int>> OrdersToComplete { get; } = [];

    /// <summary>Those orders for each second of a timed level, else for each guest of one side.</summary>
    public float OrderCompleteNumAverage { get; private set; }

    /// <summary>Takes planned orders in random order, again and again, until the next one would reach the goal.</summary>
    void CreateNeedCompleteOrders()
    {
        if (Orders.Sum(Price) <= 0) return;   // would never get there
        for (var value = 0; ;)
        {
            foreach (var order in RandomUtils.RandomizeList(Orders))
            {
                value += Price(order);
                if (value >= GoalValue) return;
                OrdersToComplete.Add(order);
            }
        }
    }

    void CalculatingRobotBehavior()
    {
        var guests = _levelController.CustomerNum * (_levelEntry.CustomerStandAlone ? 0.5f : 1);
        OrderCompleteNumAverage = OrdersToComplete.Count / (_levelEntry.HasTime() ? _levelEntry.Limits.Timer : guests);
    }

    int Price(List<int> order) => OrderGeneratorUtility.ExpectedOrderPrice(_levelEntry.Id, order);
}
