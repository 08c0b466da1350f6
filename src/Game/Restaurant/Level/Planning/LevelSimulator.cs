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

    public float GoalRate { get; init; }

    public List<List<int>> Orders => _levelController.OrderGenerator.OriginOrders;

    /// <summary>What a player serves until he has the takings.</summary>
    public List<List<int>> OrdersToComplete { get; } = [];

    /// <summary>Those orders for each second of a timed level, else for each guest of one side.</summary>
    public float OrderCompleteNumAverage { get; private set; }

    /// <summary>Writes the plan to the log, every dish with its expected price.</summary>
    public void OnSimulate() => PrintOrdersInfo(Orders);

    void PrintOrdersInfo(List<List<int>> orders)
    {
        Log.Notice(string.Concat(orders.Select((order, i) => $"Order {i + 1}: \n{string.Concat(order.Select(Line))}\n\n")));
        var dishes = orders.Sum(order => order.Count);
        Log.Notice($"SumOrderNum is {orders.Count} \nSumDishNum is {dishes} \nSumPrice is {orders.Sum(Price)} \n");

        string Line(int dish) => $"{dish}, {Price([dish])} \n";
    }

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
