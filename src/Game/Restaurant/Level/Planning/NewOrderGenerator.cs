namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>The planned orders of a level, handed out one by one. An order is a list of dish ids.</summary>
public abstract class NewOrderGeneratorBase
{
    /// <summary>What is still to be handed out to the guests of each side.</summary>
    public readonly Dictionary<PlayerType, Queue<List<int>>> OrdersDic = [];

    /// <summary>The whole plan in its order.</summary>
    public List<List<int>> OriginOrders = [];

    public List<List<int>> GetOriginOrders() => OriginOrders;

    /// <summary>The next order of a side, a list of its own; null when the restaurant has no dish at all.</summary>
    public abstract List<int>? GenerateOrder(PlayerType playerType);
}

public static class NewOrderGeneratorFactory
{
    public static NewOrderGeneratorBase Create(NewLevelController levelController, bool isRobot) =>
        new NewSimpleDishOrderGenerator(levelController, isRobot);
}
