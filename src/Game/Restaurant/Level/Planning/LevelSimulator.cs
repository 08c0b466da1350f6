using System.Globalization;
using System.Text;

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

    /// <summary>Those orders for each second of a timed level, else for each guest.</summary>
    public float OrderCompleteNumAverage { get; private set; }

    /// <summary>The planned orders with their expected prices.</summary>
    public string PrintOrdersInfo(IReadOnlyList<List<int>> orders)
    {
        var text = new StringBuilder();
        for (var i = 0; i < orders.Count; i++)
        {
            text.Append(CultureInfo.InvariantCulture, $"Order {i + 1}: \n");
            foreach (var dish in orders[i]) text.Append(CultureInfo.InvariantCulture, $"{dish}, {Price([dish])} \n");
            text.Append("\n\n");
        }
        text.Append(CultureInfo.InvariantCulture, $"SumOrderNum is {orders.Count} \n");
        text.Append(CultureInfo.InvariantCulture, $"SumDishNum is {orders.Sum(order => order.Count)} \n");
        text.Append(CultureInfo.InvariantCulture, $"SumPrice is {orders.Sum(Price)} \n");
        return text.ToString();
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
        var limits = _levelEntry.Limits;
        var guests = _levelEntry.CustomerStandAlone ? limits.Visitors * 0.5f : limits.Visitors;
        OrderCompleteNumAverage = OrdersToComplete.Count / (_levelEntry.HasTime() ? limits.Timer : guests);
    }

    int Price(List<int> order) => OrderGeneratorUtility.ExpectedOrderPrice(_levelEntry.Id, order);
}
