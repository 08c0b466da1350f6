using Torvik.Quenbar.EventDefine;

namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>The levels with a special rule that are open now.</summary>
public sealed class SpecialRulesLevelProfile : SavedProfile, IEventReceiver
{
    /// <summary>In the order in which they opened.</summary>
    public List<int> ActiveSpecialRulesLevelIds = [];

    EventGroup? _eventGroup;

    static SpecialRulesLevelConfig Config => GameConfig.Current.Get<SpecialRulesLevelConfig>();

    public bool IsHaveSpecialRulesLevel() => ActiveSpecialRulesLevelIds.Count > 0;

    /// <summary>The first open level of a restaurant; -1 when none is open anywhere, 0 when none is open there.</summary>
    public bool IsHaveSpecialRulesLevelByRestaurantId(int restaurantId, out int specialRulesLevelId)
    {
        specialRulesLevelId = -1;
        if (!IsHaveSpecialRulesLevel()) return false;
        var region = GameConfig.Current.Get<RestaurantConfig>().GetRegionId(restaurantId);
        specialRulesLevelId = ActiveSpecialRulesLevelIds.Find(id => RegionOf(id) == region);
        return specialRulesLevelId > 0;
    }

    /// <summary>Opens the level that a passed level brings.</summary>
    public void CheckActiveSpecialRulesLevel(int levelId)
    {
        if (Config.GetEntryByActiveLevelId(levelId) is { } entry && !ActiveSpecialRulesLevelIds.Contains(entry.Id))
            ActiveSpecialRulesLevelIds.Add(entry.Id);
    }

    /// <summary>One won special level closes all of its restaurant.</summary>
    public void ResetActiveSpecialRulesLevel(bool isSpecialRulesLevel, int levelId)
    {
        if (!isSpecialRulesLevel) return;
        var region = GameConfig.Current.Get<LevelConfig>().GetRegionById(levelId);
        ActiveSpecialRulesLevelIds.RemoveAll(id => RegionOf(id) == region);
    }

    public void RegisterEvents()
    {
        _eventGroup ??= new();
        _eventGroup.AddListener<LevelEventDefine.PassedLevelUpdate>(OnHandleEventMessage);
        _eventGroup.AddListener<LevelEventDefine.LevelComplete>(OnHandleEventMessage);
    }

    public void RemoveEvents() => _eventGroup?.RemoveAllListener();

    public void OnHandleEventMessage(IEventMessage message)
    {
        if (message is LevelEventDefine.PassedLevelUpdate passed) CheckActiveSpecialRulesLevel(passed.LevelId);
        else if (message is LevelEventDefine.LevelComplete { LevelInfo: var level })
            ResetActiveSpecialRulesLevel(level.IsSpecialRuleLevel, level.LevelId);
    }

    static int? RegionOf(int specialRulesLevelId) => Config.QueryById(specialRulesLevelId)?.LevelEntry.Region;
}
