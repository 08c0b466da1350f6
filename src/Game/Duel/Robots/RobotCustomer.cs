using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Duel.Robots;

/// <summary>A guest of the duel's robot, whom nobody sees: an order, and the time that it takes to walk in.</summary>
sealed class RobotCustomer(IEnumerable<int> order)
{
    readonly Queue<int> _currentOrder = new(order);
    readonly double _seatedAt = Clock.Game.Now + RobotDice.Between(3, 5);
    int _currentOrdersPrice;

    public bool IsCanServer => Clock.Game.Now >= _seatedAt && !IsDone;

    public bool IsDone => _currentOrder.Count == 0;

    /// <summary>The price of what was served so far.</summary>
    public int GetExpense() => _currentOrdersPrice;

    public void Serve(float coinsMultiplier)
    {
        var dish = _currentOrder.Dequeue();
        var price = (int)(GameConfig.Current.Get<DishConfig>().GetDishPrice(dish) * coinsMultiplier);
        _currentOrdersPrice += price;
        Log.Verbose($"[Robot] It serves {dish} for {price}; the order stands at {_currentOrdersPrice}");
    }
}
