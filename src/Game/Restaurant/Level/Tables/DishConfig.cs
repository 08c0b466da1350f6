namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>One dish: what is in it and from which level on guests order it.</summary>
public sealed class DishEntry : DataEntry
{
    public int CityId;

    /// <summary>How hard the dish is to make; the orders of a level are drawn towards an average of it.</summary>
    public double Cmplx;

    public List<int> Dishes = [];

    /// <summary>The id of the dish group.</summary>
    public int DishGroup;

    /// <summary>The number of the dish group within its restaurant.</summary>
    public int DishGroupIndex;

    public List<int> Ingredients = [];

    /// <summary>The level id from which the dish is ordered.</summary>
    public int MinLevel;

    public int Region;
}

public sealed class DishConfig : DataCollection<DishEntry>
{
    public List<int>? GetIngredients(int id) => QueryById(id)?.Ingredients;

    public int GetDishGroup(int id) => QueryById(id)?.DishGroup ?? -1;

    public int GetDishGroupIndex(int id) => QueryById(id)?.DishGroupIndex ?? -1;

    public float GetDishCmplx(int id) => (float)(QueryById(id)?.Cmplx ?? 0);

    /// <summary>What a guest pays today: the ingredients' prices at the levels that the player has bought.</summary>
    public int GetDishPrice(int id)
    {
        var (ingredients, profile) = (GameConfig.Current.Get<IngredientConfig>(), GameSave.Current.Get<RestaurantProfile>());
        return QueryById(id)?.Ingredients.Sum(ingredient => ingredients.GetPrice(ingredient, profile.GetEntityLevel(ingredient))) ?? 0;
    }

    public int GetDishMaxPrice(int id) => QueryById(id)!.Ingredients.Sum(GameConfig.Current.Get<IngredientConfig>().GetMaxPrice);

    /// <summary>The numbers of the dish groups that a level has dishes of.</summary>
    public List<int> GetActiveDishGroupsByLevel(int levelId)
    {
        var region = GameConfig.Current.Get<LevelConfig>().GetRegionById(levelId);
        return [.. Served(region, levelId).Select(dish => dish.DishGroupIndex).Distinct()];
    }

    public List<int> DishesForRegionAndLevel(int region, int levelId) => Ids(Served(region, levelId));

    public List<int> DishesForRegion(int region) => Ids(GetDishInfosByRegion(region));

    public List<int> GetDishesByLevelEntry(LevelEntry levelEntry, bool enableAllDishes) =>
        enableAllDishes ? DishesForRegion(levelEntry.Region) : DishesForRegionAndLevel(levelEntry.Region, levelEntry.Id);

    public List<int> DishesForRegionAndLevelByType(int region, int levelId, int type)
    {
        var groups = GameConfig.Current.Get<DishGroupConfig>();
        return Ids(Served(region, levelId).Where(dish => groups.GetType(dish.DishGroup) == type));
    }

    public List<int> DishesForLevel(int levelId) => Ids(Entries.Where(dish => dish.MinLevel <= levelId));

    public List<DishEntry> GetDishInfosByRegion(int region) => Entries.FindAll(dish => dish.Region == region);

    public List<DishEntry> GetDishInfosByDishGroup(int dishGroup) => Entries.FindAll(dish => dish.DishGroup == dishGroup);

    IEnumerable<DishEntry> Served(int region, int levelId) => Entries.Where(dish => dish.Region == region && dish.MinLevel <= levelId);

    static List<int> Ids(IEnumerable<DishEntry> dishes) => [.. dishes.Select(dish => dish.Id)];
}
