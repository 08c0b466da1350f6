/*
 * Swaps dishes within a finished pool, without adding or removing any, until its summed complexity
 * reaches the target or the candidates run out. FixComplexity picks the direction, sorts the pool
 * so that the dishes furthest from the goal come first, and runs Replace twice over the same list,
 * with a wider choice the second time.
 */
namespace Torvik.Quenbar.Restaurant.Level;

// Exchanges dishes until the average complexity of the plan meets the level's target.
public sealed partial class NewSimpleDishOrderGenerator
{
    const string Divider = "--------------------";

    /// <summary>First within each dish group, so that the devices stay as busy as planned, then across the groups.</summary>
    void FixComplexity(float targetComplexity, List<int> dishPool)
    {
        if (targetComplexity == 0 || dishPool.Count == 0) return;
        // Sums are compared instead of averages, as the count stays fixed: a target of 3 for 10
        // dishes is 30.
        var target = targetComplexity * dishPool.Count;
        var sum = OrderGeneratorUtility.CalculateComplexityForDishPool(dishPool);
        Log.Info($"complexity: {sum / dishPool.Count}, targetComplexity: {targetComplexity}");
        if (sum < target)
        {
            SortByComplexity(dishPool);
            Replace(dishPool, target, _weightedDishGenerator.ReplaceWithComplexDishInSameDishGroup, rising: true);
            Log.Info(Divider);
            Replace(dishPool, target, _weightedDishGenerator.ReplaceWithComplexDish, rising: true);
        }
        else if (sum > target)
        {
            SortByComplexity(dishPool);
            dishPool.Reverse();
            Replace(dishPool, target, _weightedDishGenerator.ReplaceWithSimpleDishInSameDishGroup, rising: false);
            Log.Info(Divider);
            Replace(dishPool, target, _weightedDishGenerator.ReplaceWithSimpleDish, rising: false);
        }
    }

    static void Replace(List<int> dishPool, float target, Func<int, int> replacement, bool rising)
    {
        // Summed afresh, as an earlier pass may have changed the pool; once the target is met the
        // loop does nothing.
        var sum = OrderGeneratorUtility.CalculateComplexityForDishPool(dishPool);
        for (var i = 0; i < dishPool.Count && (rising ? sum < target : sum > target); i++)
        {
            var dish = replacement(dishPool[i]);
            Log.Info($"old dish, new dish:{dishPool[i]}, {dish}");
            sum += WeightedDishGenerator.DishCmplx(dish) - WeightedDishGenerator.DishCmplx(dishPool[i]);
            dishPool[i] = dish;
        }
    }

    static void SortByComplexity(List<int> dishPool)
    {
        // ToList must run before Clear, because OrderBy is lazy and would otherwise read an
        // emptied list.
        var sorted = dishPool.OrderBy(WeightedDishGenerator.DishCmplx).ToList();
        dishPool.Clear();
        dishPool.AddRange(sorted);
    }
}
