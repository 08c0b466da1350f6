namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>Prices and complexity of planned orders, and the shuffle.</summary>
public static class OrderGeneratorUtility
{
    static DishConfig Dishes => GameConfig.Current.Get<DishConfig>();

    static IngredientConfig Ingredients => GameConfig.Current.Get<IngredientConfig>();

    /// <summary>The price of a dish when all its ingredients have one upgrade level.</summary>
    public static int DishPriceByFoodLevel(int dishId, int foodLevel) =>
        Dishes.GetIngredients(dishId)?.Sum(ingredient => Ingredients.GetPrice(ingredient, foodLevel)) ?? 0;

    /// <summary>The price of a dish when the player has bought what is expected of him at that level.</summary>
    public static int ExpectedDishPrice(int levelId, int dishId) =>
        Dishes.GetIngredients(dishId)?.Sum(id => Ingredients.GetPrice(id, ExpectedLevel(Ingredients.QueryById(id), levelId))) ?? 0;

    public static int ExpectedOrderPrice(int levelId, IEnumerable<int> order) => order.Sum(dish => ExpectedDishPrice(levelId, dish));

    public static float CalculateComplexityForDishPool(IEnumerable<int> dishPool) => dishPool.Sum(Dishes.GetDishCmplx);

    /// <summary>The average over all dishes.</summary>
    public static float CalculateComplexityForOrders(IEnumerable<List<int>> orders) =>
        orders.SelectMany(order => order).Select(Dishes.GetDishCmplx).DefaultIfEmpty().Average();

    public static void Shuffle<T>(List<T> list) => MultipleShuffle(list, 2);

    public static void MultipleShuffle<T>(List<T> list, int shuffleTimes)
    {
        for (var i = 0; i < shuffleTimes; i++) SingleShuffle(list);
    }

    public static void SingleShuffle<T>(List<T> list)
    {
        for (var i = 0; i < list.Count - 1; i++)
        {
            var other = Game.Current.Random.Next(i, list.Count);
            (list[i], list[other]) = (list[other], list[i]);
        }
    }

    /// <summary>A step that names no level is never expected.</summary>
    static int ExpectedLevel(IngredientEntry? ingredient, int levelId) =>
        (ingredient?.RecomLevels.FindLastIndex(from => from > 0 && from <= levelId) ?? -1) + 2;
}
