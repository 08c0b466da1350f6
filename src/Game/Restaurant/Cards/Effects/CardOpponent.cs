using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Cards;

/// <summary>What cards ask of the robot. Alone and in a duel there is none.</summary>
static class CardOpponent
{
    static Robot? Robot => LevelManagerWithRobot.Instance?.Robot;

    /// <summary>The robot serves at this counter, and its work tables are not frozen.</summary>
    public static bool CooksForOurGuests => Robot is { SceneStandAlone: false, BuffStatusController.IsWorktableFreeze: false };

    public static bool HasReady(int dishId) => Robot!.WorkTableSimulator.CheckDish(GroupOf(dishId));

    /// <summary>A ready dish leaves the robot's kitchen.</summary>
    public static void GiveAway(int dishId) => Robot!.WorkTableSimulator.CostDish(GroupOf(dishId));

    /// <summary>In the robot's own restaurant.</summary>
    public static List<SimulatedCustomer> WaitingGuests() => Robot?.CustomerAreaSimulator?.GetAllWaitingServicedCustomer() ?? [];

    static int GroupOf(int dishId) => GameConfig.Current.Get<DishConfig>().GetDishGroupIndex(dishId);
}
