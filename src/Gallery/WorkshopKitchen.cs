using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Gallery;

/// <summary>The small kitchens of content/Gallery/Workshop. Their rows are added to the tables of one game only.</summary>
public static class WorkshopKitchen
{
    public const string Folder = "Gallery/Workshop/";

    // Each is followed by the number in the lists below.
    const int Device = 22000150;
    const int Ingredient = 23000150;
    const int Group = 25000150;
    public const int Dish = 24001050;

    const int FirstLevel = 21001001;
    const int Level = 21001002;

    /// <summary>Numbered from 1.</summary>
    static readonly (int Group, float CookTime, float OverCook, int Portions)[] Devices =
    [
        (1, 1, 0, 2), (1, 4, 0, 3), (1, 4, 10, 2), (2, 4, 0, 2), (3, 4, 0, 2),   // bowls, pot, boiler, tea, steamer
        (4, 1, 0, 2), (4, 3.2f, 0, 1), (4, 4, 9, 2), (5, 6, 12, 1), (6, 4, 0, 2),   // trays, belt, fryer, oven, cocoa
        (7, 1, 0, 2), (7, 2.5f, 4, 1), (7, 3.5f, 10, 2), (8, 7, 0, 2), (9, 4, 0, 1),   // leaves, rod, grill, basket, parrot
    ];

    static readonly (int Group, int Step)[] Ingredients =
    [
        (1, 1), (1, 2), (2, 1), (3, 1),   // noodles, broth, tea, dumplings
        (4, 1), (4, 2), (5, 1), (5, 2), (6, 1),   // dough, icing, crust, apple, cocoa
        (7, 1), (7, 2), (8, 1), (9, 1),   // fish, glaze, crab, coconut
    ];

    /// <summary>Four for each kitchen.</summary>
    static readonly int[][] Dishes = [[1], [1, 2], [3], [4], [5], [5, 6], [7, 8], [9], [10], [10, 11], [12], [13]];

    static readonly string[] Names = ["Pot", "Belt", "Rod"];

    /// <summary>Steps until a level runs in which each of the kitchen's dishes is ordered three times.</summary>
    /// <param name="withGuests">Else nobody comes by himself.</param>
    public static Showcase InWorkshop(this Showcase show, string name, bool withGuests = true)
    {
        show.Game.Set(new TrialKitchen($"{Folder}{name}.prefab"));
        LevelTrial.Begin(show.Game, Level, withWindows: false, row =>
        {
            AddRows(GameConfig.Current);
            var first = Dish + 1 + 4 * Array.IndexOf(Names, name);
            row.Orders.FixedOrders = [.. Enumerable.Range(0, 12).Select(turn => new Order { Dishes = [first + turn % 4] })];
            row.Orders.StartWait = withGuests ? 1 : 1000;
        });
        return show;
    }

    static void AddRows(GameConfig tables)
    {
        foreach (var (index, device) in Devices.Index())
        {
            var row = Item<DeviceEntry>(Device + index + 1, device.Group);
            row.CookTime = [device.CookTime];
            row.OverCook = [device.OverCook];
            row.Portions = [device.Portions];
            tables.Get<DeviceConfig>().Add(row);
        }
        foreach (var (index, ingredient) in Ingredients.Index())
        {
            var row = Item<IngredientEntry>(Ingredient + index + 1, ingredient.Group);
            row.Step = ingredient.Step;
            row.Gold = [8];
            tables.Get<IngredientConfig>().Add(row);
        }
        var dishes = Dishes.Select((recipe, index) => new DishEntry
        {
            Id = Dish + index + 1,
            DishGroup = Group + Ingredients[recipe[0] - 1].Group,
            Ingredients = [.. recipe.Select(number => Ingredient + number)],
        }).ToList();
        dishes.ForEach(tables.Get<DishConfig>().Add);
        foreach (var group in dishes.GroupBy(dish => dish.DishGroup, dish => dish.Id))
            tables.Get<DishGroupConfig>().Add(new DishGroupEntry { Id = group.Key, Dishes = [.. group] });
    }

    static T Item<T>(int id, int group) where T : UpgradableEntry, new() =>
        new() { Id = id, Flag = 1, Region = 1, DishGroup = Group + group, MinLevel = FirstLevel, MaxLevel = 1, GraphLevels = [1] };
}
