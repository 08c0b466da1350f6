namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>
/// What the orders of a level look like. Each pair spans easy to hard; the player's difficulty picks the point between.
/// </summary>
public sealed class Orders
{
    /// <summary>Empty: the weights of the dish groups hold.</summary>
    public List<DishGroupWeight> DishGroupWeight = [];

    /// <summary>Given exactly in this order; empty: orders are drawn.</summary>
    public List<Order> FixedOrders = [];

    public double MinCmplx;

    public double MaxCmplx;

    public int MinCombo;

    public int MaxCombo;

    public double MinCpd;

    public double MaxCpd;

    /// <summary>Dishes in an average order.</summary>
    public double MinDensity;

    public double MaxDensity;

    public double MinHeartPerOrder;

    public double MaxHeartPerOrder;

    /// <summary>Seconds between two customers.</summary>
    public double MinSpawn;

    public double MaxSpawn;

    /// <summary>Share of the price.</summary>
    public double MinTips;

    public double MaxTips;

    /// <summary>Seconds that a customer waits.</summary>
    public double MinWait;

    public double MaxWait;

    /// <summary>Seconds before the first customer comes.</summary>
    public double StartWait;

    public double MinTipsPerOrder;

    public double MaxTipsPerOrder;

    public Dictionary<int, int> GetDishGroupWeightDic() => DishGroupWeight.ToDictionary(entry => entry.DishGroup, entry => entry.Weight);
}

public sealed class Order
{
    public List<int> Dishes = [];
}

public sealed class DishGroupWeight
{
    /// <summary>The group's number within its restaurant.</summary>
    public int DishGroup;

    public int Weight;
}
