/*
 * Builds a level's plan in the constructor and then hands it out through GenerateOrder. ChoosePlan
 * picks authored orders, a random batch, a plan by guest count or one by takings; except for
 * authored orders, a flat pool of dishes is drawn, its complexity is adjusted and it is split into
 * orders. CreateOrders then fills the queues that the level's serving state asks for. The
 * controller's targets must be calculated before the constructor runs, since Density and
 * TargetComplexity are read there.
 */
namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>Plans all orders of a level before it begins.</summary>
public sealed class NewSimpleDishOrderGenerator : NewOrderGeneratorBase
{
    const int Unseeded = -1;

    const string Divider = "--------------------";

    readonly NewLevelController _levelController;
    readonly WeightedDishGenerator _weightedDishGenerator;
    readonly LevelEntry _levelInfo;
    readonly bool _isRobot;

    public NewSimpleDishOrderGenerator(NewLevelController levelController, bool isRobot)
    {
        _levelController = levelController;
        _levelInfo = levelController.LevelInfo;
        _isRobot = isRobot;
        _weightedDishGenerator = new(_levelInfo, levelController.EnableAllDishes, Unseeded);
        // Comes last, because planning draws through the dish generator and reads the fields set
        // above.
        CreateOrders();
    }

    float Density => _levelController.TargetDensity;

    static Random Random => Game.Current.Random;

    public override List<int>? GenerateOrder(PlayerType playerType)
    {
        // A side with no queue or an empty one gets a fresh random batch, which also replaces
        // OriginOrders, whatever plan the level began with.
        if (!OrdersDic.TryGetValue(playerType, out var queue) || queue.Count == 0)
        {
            OriginOrders = CreateRandomOrders();
            OrdersDic[playerType] = queue = new(OriginOrders);
        }
        // Handing out a copy keeps callers from changing the lists that OriginOrders and the
        // queues share.
        return queue.TryDequeue(out var order) ? [.. order] : null;
    }

    public int RandomDishWithWeights(List<int> dishPool) => _weightedDishGenerator.RandomDishWithWeights(dishPool);

    public static int RealDishPrice(int dishId) => GameConfig.Current.Get<DishConfig>().GetDishPrice(dishId);

    void CreateOrders()
    {
        OriginOrders = ChoosePlan();
        switch (_levelInfo.ServeCustomerState)
        {
            case ServeCustomerState.None:
                break;
            case ServeCustomerState.SameScreenAndCustomerStandalone:
                // Each side gets its own queue over the same orders, so one side's draws don't
                // shorten the other's.
                OrdersDic[PlayerType.Player] = new(RandomUtils.RandomizeList(OriginOrders));
                OrdersDic[PlayerType.Opponent] = new(RandomUtils.RandomizeList(OriginOrders));
                break;
            default:
                OrdersDic[PlayerType.Player] = new(OriginOrders);   // both sides draw from it
                break;
        }
    }

    List<List<int>> ChoosePlan()
    {
        // Authored orders win over the battle type and skip the complexity adjustment.
        if (_levelInfo.HasFixedOrders()) return CreateFixedOrders();
        return _levelInfo.BattleType switch
        {
            BattleType.PveWithRobot => CreateOrdersForPveWithRobot(),
            BattleType.Pve => CreateOrdersForPveWithoutRobot(),
            _ => CreateRandomOrders(),
        };
    }

    List<List<int>> CreateFixedOrders() =>
        [.. _levelInfo.Orders.FixedOrders.Select(order => order.Dishes).Where(dishes => dishes.Count > 0)];

    List<List<int>> CreateOrdersForPveWithoutRobot() => _levelInfo.HasTime() ? CreateRandomOrders() : CreateCountedOrders();

    List<List<int>> CreateOrdersForPveWithRobot()
    {
        if (!_levelInfo.HasTime() && _levelInfo.CustomerStandAlone) return CreateCountedOrders();
        return _levelInfo is { LevelGoal: LevelGoal.Gold, Limits.Costs: > 0 }
            ? CreateOrdersWithTargetMoney(_levelInfo.Limits.Costs)
            : CreateRandomOrders();
    }

    /// <summary>The plan of a level that ends with its last guest. A gold level that names no takings counts its guests.</summary>
    List<List<int>> CreateCountedOrders() => _levelInfo is { LevelGoal: LevelGoal.Gold, Limits.Costs: > 0 }
        ? CreateOrdersWithTargetMoney(_levelInfo.Limits.Costs)
        : CreateOrdersWithOrderAndDish();

    List<List<int>> CreateRandomOrders()
    {
        // The upper bound is exclusive, so this gives 10 to 14 orders; at a density of 2.5, 12 of
        // them take 30 dishes.
        var orders = Random.Next(10, 15);
        return CreateOrderList(CreateDishPoolWithDish(DishesFor(orders)), orders);
    }

    List<List<int>> CreateOrdersWithOrderAndDish()
    {
        var orders = _levelInfo.Limits.Visitors;
        return CreateOrderList(CreateDishPoolWithDish(GetDishNum(orders)), orders);
    }

    /// <summary>Simpler dishes bring less, so an eased level gets more of them: its stars must stay within reach.</summary>
    List<List<int>> CreateOrdersWithTargetMoney(int targetMoney)
    {
        const int MostRounds = 20;
        var pool = new List<int>();
        // Exchanging dishes can lower the takings again, so rounds repeat: a pool drawn to 510 for
        // a target of 500 may fall to 460, and the next round draws for the missing 40. The limit
        // ends the loop when exchanges keep undoing the gain.
        for (var i = 0; i < MostRounds && OrderGeneratorUtility.ExpectedOrderPrice(_levelInfo.Id, pool) < targetMoney; i++)
        {
            CreateDishPoolWithMoney(targetMoney, pool);
            FixComplexity(_levelController.TargetComplexity, pool);
        }
        // Here the number of orders follows from the dishes: 23 at a density of 2 make 12 orders.
        return SplitIntoOrders(pool, (int)MathF.Ceiling(pool.Count / Density));
    }

    /// <summary>At least one dish for each order: a guest who wants nothing could never be served.</summary>
    int GetDishNum(int orderCount) => Math.Max(orderCount, _levelInfo.Limits.Dishes > 0 ? _levelInfo.Limits.Dishes : DishesFor(orderCount));

    int DishesFor(int orderCount) => (int)MathF.Ceiling(Density * orderCount);

    List<int> CreateDishPoolWithDish(int count)
    {
        var pool = new List<int>(count);
        // Passing the growing pool lets each draw favour the dish group that is furthest below its
        // share.
        for (var i = 0; i < count; i++) pool.Add(RandomDishWithWeights(pool));
        return pool;
    }

    /// <summary>Draws dishes until their expected prices reach the takings.</summary>
    void CreateDishPoolWithMoney(int targetMoney, List<int> pool)
    {
        const int MostWorthless = 100;   // a restaurant whose dishes are all free never gets there
        // Starts from what the pool already brings, so a later round only adds what is missing.
        var (expected, worthless) = (OrderGeneratorUtility.ExpectedOrderPrice(_levelInfo.Id, pool), 0);
        while (expected < targetMoney && worthless < MostWorthless)
        {
            var dish = RandomDishWithWeights(pool);
            var price = OrderGeneratorUtility.ExpectedDishPrice(_levelInfo.Id, dish);
            pool.Add(dish);
            expected += price;
            // Free dishes stay in the pool and count towards the limit, which starts anew with
            // each call.
            if (price <= 0) worthless++;
            Log.Verbose($"[Order]:{dish} {RealDishPrice(dish)}");
        }
        var (best, middle, first) = (PriceAt(3), PriceAt(2), PriceAt(1));
        Log.Info(
            $"[Order]:{best} / {middle} / {first}, target {targetMoney}, expected {expected}, "
            + $"now {pool.Sum(RealDishPrice)}, {pool.Count} dishes");

        int PriceAt(int foodLevel) => pool.Sum(dish => OrderGeneratorUtility.DishPriceByFoodLevel(dish, foodLevel));
    }

    List<List<int>> CreateOrderList(List<int> pool, int orderCount)
    {
        // Must precede the split, since exchanges work on the flat pool.
        FixComplexity(_levelController.TargetComplexity, pool);
        return SplitIntoOrders(pool, orderCount);
    }

    static List<List<int>> SplitIntoOrders(List<int> pool, int orderCount)
    {
        var orders = DishSplit.Orders(pool, DishSplit.Sizes(pool.Count, orderCount, Random));
        // The pool may arrive sorted by complexity, so the shuffle keeps that from deciding which
        // orders come first.
        OrderGeneratorUtility.Shuffle(orders);
        return orders;
    }

    /// <summary>First within each dish group, so that the devices stay as busy as planned, then across the groups.</summary>
    void FixComplexity(float targetComplexity, List<int> dishPool)
    {
        // A target of 0 means that none is set, and an empty pool has no average to correct.
        if (targetComplexity == 0 || dishPool.Count == 0) return;
        var target = targetComplexity * dishPool.Count;
        var sum = OrderGeneratorUtility.CalculateComplexityForDishPool(dishPool);
        Log.Verbose($"complexity: {sum / dishPool.Count}, targetComplexity: {targetComplexity}");
        if (sum < target)
        {
            // Ascending, so that the simplest dishes, which have the most room to rise, are
            // exchanged first and the harder ones may stay.
            SortByComplexity(dishPool);
            Replace(dishPool, target, _weightedDishGenerator.ReplaceWithComplexDishInSameDishGroup, rising: true);
            Log.Verbose(Divider);
            Replace(dishPool, target, _weightedDishGenerator.ReplaceWithComplexDish, rising: true);
        }
        else if (sum > target)
        {
            SortByComplexity(dishPool);
            dishPool.Reverse();
            Replace(dishPool, target, _weightedDishGenerator.ReplaceWithSimpleDishInSameDishGroup, rising: false);
            Log.Verbose(Divider);
            Replace(dishPool, target, _weightedDishGenerator.ReplaceWithSimpleDish, rising: false);
        }
    }

    static void Replace(List<int> dishPool, float target, Func<int, int> replacement, bool rising)
    {
        var sum = OrderGeneratorUtility.CalculateComplexityForDishPool(dishPool);
        // Stops at the first exchange that reaches the target, so it can overshoot: from 28
        // towards 30, a dish of 1 turned into one of 4 ends at 31. A dish that belongs to no group
        // comes back as itself and adds 0.
        for (var i = 0; i < dishPool.Count && (rising ? sum < target : sum > target); i++)
        {
            var dish = replacement(dishPool[i]);
            Log.Verbose($"old dish, new dish:{dishPool[i]}, {dish}");
            sum += WeightedDishGenerator.DishCmplx(dish) - WeightedDishGenerator.DishCmplx(dishPool[i]);
            dishPool[i] = dish;
        }
    }

    static void SortByComplexity(List<int> dishPool)
    {
        var sorted = dishPool.OrderBy(WeightedDishGenerator.DishCmplx).ToList();
        dishPool.Clear();
        // The same list is refilled because the callers go on using it.
        dishPool.AddRange(sorted);
    }
}
