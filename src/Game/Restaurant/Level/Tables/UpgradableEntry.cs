namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>
/// Something in the kitchen that can be upgraded. Lists go by upgrade level: the first entry belongs to level 1.
/// </summary>
public abstract class UpgradableEntry : DataEntry
{
    /// <summary>0 withholds the item.</summary>
    public int Flag;

    public int CityId;

    public int Region;

    /// <summary>The level id from which the item is there.</summary>
    public int MinLevel;

    /// <summary>The highest upgrade level.</summary>
    public int MaxLevel;

    public int DishGroup;

    public string? TextId;

    /// <summary>1: it stays as it is.</summary>
    public int NotUpgrade;

    /// <summary>Diamonds for the step up from each level.</summary>
    public List<int> UpgradeDiamond = [];

    /// <summary>Gold for the step up from each level.</summary>
    public List<int> UpgradeGold = [];

    /// <summary>Seconds for the step up from each level; 0 is done at once.</summary>
    public List<int> UpgradeTime = [];

    /// <summary>The level ids from which upgrade level 2, 3 and so on are expected of the player.</summary>
    public List<int> RecomLevels = [];

    /// <summary>The upgrade levels at which the item gets its next picture.</summary>
    public List<int> GraphLevels = [];

    protected int SavedLevel => GameSave.Current.Get<RestaurantProfile>().GetEntityLevel(Id);

    /// <summary>The upgrade level that a player is expected to have bought when he plays a level.</summary>
    public int RecommendedLevel(int levelId) => RecomLevels.FindLastIndex(from => from <= levelId) + 2;
}

/// <summary>What the tables of devices and of ingredients have in common.</summary>
public abstract class UpgradableConfig<T> : DataCollection<T> where T : UpgradableEntry
{
    public int GetRegion(int id) => QueryById(id)?.Region ?? -1;

    public int GetMinLevel(int id) => QueryById(id)?.MinLevel ?? -1;

    public int GetMaxLevel(int id) => QueryById(id)?.MaxLevel ?? -1;

    public string? GetTextId(int id) => QueryById(id)?.TextId;

    public List<int>? GetRecomLevels(int id) => QueryById(id)?.RecomLevels;

    public int GetUpgradeGold(int id, int level) => AtLevel(QueryById(id)?.UpgradeGold, level, 0);

    public int GetUpgradeDiamond(int id, int level) => AtLevel(QueryById(id)?.UpgradeDiamond, level, 0);

    public int GetUpgradeGoldAndDiamond(int id, int level, out int diamond)
    {
        diamond = GetUpgradeDiamond(id, level);
        return GetUpgradeGold(id, level);
    }

    /// <summary>Seconds; 0 past the end of the list.</summary>
    public int GetUpgradeTime(int id, int level) =>
        QueryById(id)?.UpgradeTime is { } times && level <= times.Count ? AtLevel(times, level, 0) : 0;

    protected List<T> InRegion(int region) => Entries.FindAll(entry => entry.Region == region && entry.Flag != 0);

    protected List<int> UpgradableInRegion(int region, int curLevel) =>
        Ids(InRegion(region).Where(entry => entry.NotUpgrade != 1 && (curLevel == -1 || entry.MinLevel <= curLevel)));

    protected static List<int> Ids(IEnumerable<T> entries) => [.. entries.Select(entry => entry.Id)];

    /// <summary>A level outside the list reads its nearest entry.</summary>
    protected static TValue AtLevel<TValue>(List<TValue>? values, int level, TValue missing) =>
        values is { Count: > 0 } ? values[Math.Clamp(level, 1, values.Count) - 1] : missing;
}
