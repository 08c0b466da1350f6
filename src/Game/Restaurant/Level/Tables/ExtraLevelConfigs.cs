namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>A level with a special rule, which opens when a normal level is passed.</summary>
public sealed class SpecialRulesLevelEntry : DataEntry
{
    public SpecialRulesType SpecialRulesType;

    /// <summary>The chance, 0 to 1, that an order carries the rule.</summary>
    public float SpecialRulesOrderRate;

    /// <summary>The normal level that opens this one.</summary>
    public int ActiveLevelId;

    public LevelEntry LevelEntry = new();
}

public sealed class SpecialRulesLevelConfig : DataCollection<SpecialRulesLevelEntry>
{
    public SpecialRulesLevelEntry? GetEntryByActiveLevelId(int levelId) => Entries.Find(entry => entry.ActiveLevelId == levelId);
}

/// <summary>A level of an activity's restaurant.</summary>
public sealed class ActivityLevelEntry : DataEntry
{
    public ActivityLevelType ActivityLevelType;

    public LevelEntry LevelEntry = new();
}

public sealed class ActivityLevelConfig : DataCollection<ActivityLevelEntry>
{
    public ActivityLevelEntry? GetEntryByActiveLevelId(int levelId) => QueryById(levelId);

    public LevelEntry? GetDeepCopy(int levelId)
    {
        if (QueryById(levelId) is { } entry) return CopyUtils.DeepCopyByBin(entry.LevelEntry);
        Log.Error($"[GetLvlById] LevelID:{levelId} is not exist!!!");
        return null;
    }

    /// <summary>-1 for a restaurant without levels.</summary>
    public int GetMinLevelIdByRegion(int regionId) =>
        Entries.Where(entry => entry.LevelEntry.Region == regionId && entry.LevelEntry.Flag != -1)
            .Select(entry => entry.Id)
            .DefaultIfEmpty(-1)
            .Min();
}
