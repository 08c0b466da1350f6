namespace Torvik.Quenbar.Restaurant.Level;

public sealed class IngredientEntry : UpgradableEntry
{
    /// <summary>What the ingredient adds to the price of a dish.</summary>
    public List<int> Gold = [];

    /// <summary>When it is added, from 1: a container takes step 2 only onto step 1.</summary>
    public int Step;

    /// <summary>How much the price rises for each gold of the next upgrade; asked only below the highest level.</summary>
    public float CostPerformance()
    {
        var level = SavedLevel;
        return (Gold[level] - Gold[level - 1]) / (float)UpgradeGold[level - 1];
    }
}

public sealed class IngredientConfig : UpgradableConfig<IngredientEntry>
{
    public Dictionary<int, List<IngredientEntry>> DictionaryByRegion =>
        Entries.GroupBy(ingredient => ingredient.Region).ToDictionary(group => group.Key, group => group.ToList());

    public int GetPrice(int id, int level) => AtLevel(QueryById(id)?.Gold, level, -1);

    public List<int>? GetPrice(int id) => QueryById(id)?.Gold;

    public int GetMaxPrice(int id) => GetPrice(id, GetMaxLevel(id));

    public int GetStep(int id) => QueryById(id)?.Step ?? -1;

    public int GetDishGroupById(int id) => QueryById(id)!.DishGroup;

    public List<int> GetIngredientsIdByRegion(int region) => Ids(InRegion(region));

    public List<IngredientEntry> GetIngredientsByRegion(int region) => InRegion(region);

    public List<int> GetCanUpgradeIngredientIdsByRegion(int region, int curLevel) => UpgradableInRegion(region, curLevel);

    public int GetCountOfLessLevel(int levelId) => Entries.Count(ingredient => ingredient.MinLevel <= levelId);

    public List<IngredientEntry> GetIngredientsByRegionAndDishGroup(int region, int dishGroup) =>
        Entries.FindAll(ingredient => ingredient.Region == region && ingredient.DishGroup == dishGroup);
}
