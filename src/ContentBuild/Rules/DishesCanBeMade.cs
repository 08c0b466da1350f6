/*
 * Tests each dish against its ingredients, its dish group and the devices of that group. Find
 * pairs the dish with each fault that Faults yields, so one dish can be reported several times.
 */
using Torvik.Quenbar.Common.DataConfiguration;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.ContentBuild.Rules;

/// <summary>What guests order must be possible to cook, from the first level on that serves it.</summary>
sealed class DishesCanBeMade : TableRule
{
    protected override IEnumerable<(DataEntry Row, string Fault)> Find(GameConfig tables) =>
        from dish in tables.Get<DishConfig>().Entries
        from fault in Faults(dish, tables)
        select ((DataEntry)dish, fault);

    static IEnumerable<string> Faults(DishEntry dish, GameConfig tables)
    {
        // Ids without a row are dropped here; the tests for an empty or repeated list go by
        // dish.Ingredients and still count them.
        var ingredients = dish.Ingredients.Select(tables.Get<IngredientConfig>().QueryById).OfType<IngredientEntry>().ToList();
        if (dish.Ingredients.Count == 0) yield return "a dish needs an ingredient";
        if (dish.Ingredients.Distinct().Count() < dish.Ingredients.Count) yield return "an ingredient is in it twice";
        foreach (var ingredient in ingredients)
        {
            // An ingredient of step 3 needs one of step 2 in the same dish; step 1 needs nothing
            // before it.
            if (ingredient.Step > 1 && !ingredients.Exists(other => other.Step == ingredient.Step - 1))
                yield return $"ingredient {ingredient.Id} of step {ingredient.Step} has nothing of the step before to go on";
            if (ingredient.MinLevel > dish.MinLevel || ingredient.Flag == 0)
                yield return $"it is ordered from {dish.MinLevel} on, but ingredient {ingredient.Id} is not there yet";
        }
        // Without a known group the tests below have nothing to compare with.
        if (tables.Get<DishGroupConfig>().QueryById(dish.DishGroup) is not { } group) yield break;
        if (group.Num != dish.DishGroupIndex) yield return $"DishGroupIndex must be the group's Num, {group.Num}";
        if (!group.Dishes.Contains(dish.Id)) yield return $"dish group {group.Id} does not list it";
        // One device is enough: for a dish with the MinLevel 12, a device with 10 will do and one
        // with 15 will not. Unknown devices do not count.
        if (!group.Machines.Select(tables.Get<DeviceConfig>().QueryById)
            .Any(device => device is { Flag: not 0 } && device.MinLevel <= dish.MinLevel))
            yield return $"it is ordered from {dish.MinLevel} on, but no device of its group is there yet";
    }
}
