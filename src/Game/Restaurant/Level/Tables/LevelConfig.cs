/*
 * Looks up authored levels by id, by overall number or by restaurant and number, and answers
 * misses with a fallback such as -1, null or Undefined. Some lookups go through Find, which also
 * logs the miss; the others stay silent. Levels with Flag -1 are left out when a restaurant's
 * levels are listed or the next level is sought, but direct lookups still return them.
 */
namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>All levels, in the order in which they are played.</summary>
public sealed class LevelConfig : DataCollection<LevelEntry>
{
    const string UnknownLevel = "[GetLvlById] LevelID:{0} is not exist!!!";

    public int GetTotalLvById(int id) => Find(id, UnknownLevel)?.TotalLvl ?? -1;

    public int GetRegionById(int id) => Find(id, "[GetRegionById] LevelID:{0} is not exist!!!")?.Region ?? -1;

    public int GetRegionLvlById(int id) => Find(id, UnknownLevel)?.RegionLvl ?? -1;

    /// <summary>
    /// A missing level gives Undefined without a log entry, so callers may probe for levels that
    /// might not exist.
    /// </summary>
    public LevelGoal GetLevelGoal(int regionId, int regionLvl) => GetLevelEntry(regionId, regionLvl)?.LevelGoal ?? LevelGoal.Undefined;

    public LevelGoal GetLevelGoal(int levelId) => QueryById(levelId)?.LevelGoal ?? LevelGoal.Undefined;

    /// <summary>
    /// Hands out the table's own entry, withheld levels included; a caller that wants to change it
    /// needs GetDeepCopy.
    /// </summary>
    public LevelEntry? GetLevelEntry(int regionId, int regionLvl) =>
        Entries.Find(entry => entry.Region == regionId && entry.RegionLvl == regionLvl);

    public LevelEntry? GetLevelEntryByTotalLvl(int totalLv) => Entries.Find(entry => entry.TotalLvl == totalLv);

    public int GetLevelIdByTotalLv(int totalLv)
    {
        if (GetLevelEntryByTotalLvl(totalLv) is { } entry) return entry.Id;
        Log.Error($"[GetLvlById] TotalLv:{totalLv} is not exist!!!");
        return -1;
    }

    public LevelEntry? GetDeepCopy(int id) => Find(id, UnknownLevel) is { } entry ? CopyUtils.DeepCopyByBin(entry) : null;

    /// <summary>-1 for a restaurant without levels.</summary>
    public int GetMinLevelIdByRegion(int regionId) => UsableIn(regionId).Select(entry => entry.Id).DefaultIfEmpty(-1).Min();

    /// <summary>-1 for a restaurant without levels.</summary>
    public int GetMaxLevelIdByRegion(int regionId) => UsableIn(regionId).Select(entry => entry.Id).DefaultIfEmpty(-1).Max();

    /// <summary>The number of the restaurant's last level; 0 without levels.</summary>
    public int GetMaxRegionLvlByRegion(int regionId) => QueryById(GetMaxLevelIdByRegion(regionId))?.RegionLvl ?? 0;

    /// <summary>The next level that can be played, maybe in the next restaurant; -1 after the last one.</summary>
    public int GetNextLevelId(int id)
    {
        var position = Entries.FindIndex(entry => entry.Id == id);
        // The check for a negative position matters: an unknown id gives -1, and Skip(-1 + 1)
        // would start at the first level and pass it off as the next.
        var next = position < 0 ? null : Entries.Skip(position + 1).FirstOrDefault(IsUsable);
        // Capped by id: with a next id of 12 and an UnlockedLevel of 10 the result is 10, so it
        // need not lie after the given level.
        if (next != null) return Math.Min(next.Id, SharedConsts.UnlockedLevel);
        Log.Error($"[GetNextLevelId] LevelID:{id} is not exist!!!");
        return -1;
    }

    public List<LevelEntry> GetLevelsByRegion(int region) => [.. UsableIn(region)];

    /// <summary>
    /// Does not filter by Flag, so withheld levels are in the list.
    /// </summary>
    public List<LevelEntry> GetLevelsByLevelGoal(LevelGoal levelGoal) => Entries.FindAll(entry => entry.LevelGoal == levelGoal);

    public string? GetLevelMusic(int id) => QueryById(id)?.LevelMusic;

    public SpecificMissionType GetLevelSpecificMissionType(int id) => QueryById(id)?.SpecificMissionType ?? SpecificMissionType.None;

    public string GetRestaurantBgName(int levelId) => QueryById(levelId)?.RestaurantBgName ?? "";

    static bool IsUsable(LevelEntry entry) => entry.Flag != -1;

    IEnumerable<LevelEntry> UsableIn(int region) => Entries.Where(entry => entry.Region == region && IsUsable(entry));

    LevelEntry? Find(int id, string complaint)
    {
        var entry = QueryById(id);
        if (entry == null) Log.Error(complaint.Replace("{0}", id.ToString(), StringComparison.Ordinal));
        return entry;
    }
}
