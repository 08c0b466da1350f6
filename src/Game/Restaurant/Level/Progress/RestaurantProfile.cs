using System.Text.Json.Serialization;
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Main;

namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>How far the player has come: passed levels, stars, upgrades and claimed gift boxes of each restaurant.</summary>
public sealed partial class RestaurantProfile : SavedProfile, IEventReceiver
{
    const int FirstActivityRegion = 601;

    /// <summary>One record for each restaurant that was ever looked at.</summary>
    public List<RestaurantEntry> Restaurants = [];

    /// <summary>Moves quickly with each win and loss, -25 to 25.</summary>
    public double BalancePoints;

    /// <summary>The player's lasting skill, 0 to 100.</summary>
    public double BasePoints;

    [Saved] int _levelId;

    [Saved] int _lastLevelId;

    EventGroup? _eventGroup;

    public UpgradableWindowPurchaseCoinData PurchaseCoinData = new();

    public static List<int> GetWorkTablesIdByRegion(SlotType type, int restaurantId) => type == SlotType.Device
        ? GameConfig.Current.Get<DeviceConfig>().GetDevicesIdByRegion(restaurantId)
        : GameConfig.Current.Get<IngredientConfig>().GetIngredientsIdByRegion(restaurantId);

    static LevelConfig Levels => GameConfig.Current.Get<LevelConfig>();

    /// <summary>The highest level that was passed; 0 before the first.</summary>
    public int MaxPassLevelId => _levelId;

    /// <summary>The level that was started last.</summary>
    [JsonIgnore]
    public int LastLevelId { get => _lastLevelId == 0 ? _levelId : _lastLevelId; set => _lastLevelId = value; }

    public int MaxPassRegionId => Levels.GetRegionById(_levelId);

    /// <summary>The restaurant of the next level to pass.</summary>
    public int CurRegionId
    {
        get
        {
            if (_levelId < 1) return 1;
            var next = Levels.GetNextLevelId(_levelId);
            return Levels.GetRegionById(next == -1 ? _levelId : next);
        }
    }

    public void SetLastLevelId(int id)
    {
        Log.Notice($"SetLastLevelId is {id}");
        _lastLevelId = id;
        SaveToCache();
    }

    public void SetBalancePoints(double value)
    {
        BalancePoints = value;
        SaveToCache();
    }

    public void SetBasePoints(double value)
    {
        BasePoints = value;
        SaveToCache();
    }

    /// <summary>The restaurant's record, made when there is none.</summary>
    public RestaurantEntry GetRestaurantEntryByRegionId(int id)
    {
        if (FindRestaurant(id) is { } known) return known;
        var entry = new RestaurantEntry(id);
        Restaurants.Add(entry);
        SaveToCache();
        return entry;
    }

    /// <summary>-1 for a restaurant without a record.</summary>
    public int GetPassedLvByRegionId(int id) => FindRestaurant(id)?.PassedLv ?? -1;

    public bool IsPassedAllLevelOnRegion(int region) => GetPassedLvByRegionId(region) >= Levels.GetMaxRegionLvlByRegion(region);

    /// <summary>The last restaurant whose levels are all passed.</summary>
    public int GetMaxPassedRegion()
    {
        if (Levels.QueryById(_levelId) is not { } level) return 0;
        return level.Id == Levels.GetMaxLevelIdByRegion(level.Region) ? level.Region : level.Region - 1;
    }

    public int GetLastRegionId() => Levels.QueryById(LastLevelId)?.Region ?? 1;

    /// <summary>The next level to pass in a restaurant, or its last one when all are passed.</summary>
    public LevelEntry GetNotPassedLevelEntryByRegionId(int regionId)
    {
        var (levels, passed) = (Levels.GetLevelsByRegion(regionId), GetPassedLvByRegionId(regionId));
        return levels.Find(level => level.RegionLvl > passed) ?? levels[^1];
    }

    public LevelEntry GetNotPassedLevelEntryByLastRegionId() => GetNotPassedLevelEntryByRegionId(GetLastRegionId());

    public int GetMinLevelIdByRegion(int regionId) => regionId >= FirstActivityRegion
        ? GameConfig.Current.Get<ActivityLevelConfig>().GetMinLevelIdByRegion(regionId)
        : Levels.GetMinLevelIdByRegion(regionId);

    /// <summary>Records a won level; tells whether it was passed the first time and whether its stars improved.</summary>
    public (bool FirstPass, bool Improved) UpdatePassedLevel(int levelUid, int levelScore, int levelRecord, int combo)
    {
        var restaurant = GetRestaurantEntryByRegionId(Levels.GetRegionById(levelUid));
        var (firstPass, improved) = restaurant.UpdatePassedLevel(Levels.GetRegionLvlById(levelUid), levelScore, levelRecord, combo);
        if (firstPass)
        {
            if (_levelId < levelUid)
            {
                _levelId = levelUid;
                LevelEventDefine.MaxLevelUpdate.SendEventMessage(levelUid);
            }
            LevelEventDefine.PassedLevelUpdate.SendEventMessage(_levelId);
        }
        SaveToCache();
        return (firstPass, improved);
    }

    /// <summary>The best stars of a level.</summary>
    public int GetLevelScore(int levelUid) =>
        Levels.QueryById(levelUid) is { } level ? FindRestaurant(level.Region)?.GetLevelScore(level.RegionLvl) ?? 0 : 0;

    /// <summary>Best goal values are kept in the records but offered to nobody.</summary>
    public int GetLevelGoal(int levelUid) => -1;

    public int GetAllRestaurantCurTotalScore() => Restaurants.Sum(restaurant => restaurant.GetSumScore());

    public int GetAllRestaurantMaxTotalScore()
    {
        var config = GameConfig.Current.Get<RestaurantConfig>();
        return Restaurants.Where(restaurant =>
            config.GetEntriesByRegionId(restaurant.Id, false) is { RestaurantType: RestaurantType.Normal })
            .Sum(restaurant => config.GetTotalScoreByRegionId(restaurant.Id));
    }

    /// <summary>Debug tools: passes a level, and with three stars all before it, in every restaurant or in its own only.</summary>
    public void DebugChangePassedLevel(int targetLevel, bool passPreviousRes)
    {
        const int AllStars = 3;
        _levelId = Math.Max(_levelId, targetLevel);
        var earlier = passPreviousRes
            ? Levels.Entries.TakeWhile(level => level.Id <= _levelId)
                .Where(level => level.Flag != -1)
                .Select(level => (level.Region, level.RegionLvl))
            : Levels.QueryById(targetLevel) is { } target
                ? Enumerable.Range(1, target.RegionLvl - 1).Select(number => (target.Region, number))
                : [];
        foreach (var (region, number) in earlier) GetRestaurantEntryByRegionId(region).UpdatePassedLevel(number, AllStars, 0, 0);
        SaveToCache();
    }

    public void RegisterEvents()
    {
        _eventGroup ??= new();
        _eventGroup.AddListener<LevelEventDefine.LevelStart>(OnHandleEventMessage);
    }

    public void RemoveEvents() => _eventGroup?.RemoveAllListener();

    public void OnHandleEventMessage(IEventMessage message)
    {
        // A duel borrows the id of a level that the player has finished.
        if (message is LevelEventDefine.LevelStart { LevelEntry: { BattleType: not BattleType.Pvp } level }) SetLastLevelId(level.Id);
    }

    RestaurantEntry? FindRestaurant(int region) => Restaurants.Find(restaurant => restaurant.Id == region);

    /// <summary>The item's upgrade level. With the debug switch on, the one that is expected at the level being played.</summary>
    public int GetEntityLevel(int uId) => DebugProfile.UseRecommendLv
        ? GetRestaurantEntryByRegionId(RegionOf(uId)).GetRecommendDeviceLevel(uId)
        : GetUpgradableEntryById(uId).Level;

    /// <summary>Which of its pictures the item shows, from 1; 0 when it has none yet.</summary>
    public int GetEntityGraphLevel(int uId)
    {
        var level = GetEntityLevel(uId);
        return 1 + GameConfig.Current.QueryById<UpgradableEntry>(uId)!.GraphLevels.FindLastIndex(from => from <= level);
    }

    public UpgradableEntityEntry GetUpgradableEntryById(int uId) =>
        GetRestaurantEntryByRegionId(RegionOf(uId)).GetOrCreateEntity(IsIngredient(uId), uId);

    /// <summary>Starts the upgrade of an item; true when it is done at once.</summary>
    public bool UpdateRestaurantEntity(int uId)
    {
        var done = GetRestaurantEntryByRegionId(RegionOf(uId)).UpdateEntity(IsIngredient(uId), uId);
        SaveToCache();
        return done;
    }

    /// <summary>What the step up from a level costs.</summary>
    public static (int Gold, int Gems) GetWorkTableUpgradeGoldAndDiamond(int itemId, int level)
    {
        var item = GameConfig.Current.QueryById<UpgradableEntry>(itemId)!;
        return (At(item.UpgradeGold), At(item.UpgradeDiamond));

        int At(List<int> costs) => costs.Count == 0 ? 0 : costs[Math.Clamp(level - 1, 0, costs.Count - 1)];
    }

    /// <summary>
    /// Whether the player must still be shown that the item is there now. In a level only the one that unlocks it shows
    /// it, and what a restaurant begins with is never shown.
    /// </summary>
    public bool IsNewLockedItem(int itemId, int levelId, bool isInLevel)
    {
        var item = GameConfig.Current.QueryById<UpgradableEntry>(itemId)!;
        if (isInLevel && levelId != item.MinLevel) return false;
        return item.MinLevel != GetMinLevelIdByRegion(item.Region)
            && GetRestaurantEntryByRegionId(item.Region).IsUnLockedItem(itemId, isInLevel);
    }

    public void AddUnLockedItem(int itemId, bool isInLevel)
    {
        GetRestaurantEntryByRegionId(RegionOf(itemId)).AddUnLockedItem(itemId, isInLevel);
        SaveToCache();
    }

    public bool CheckNeedPlayUpgradeAnimation(int entryId) => FindItem(entryId) is { IsPlayedUpgradeAnimInLevel: false };

    public void SetPlayedUpgradeEffectInRestaurant(int entryId)
    {
        if (FindItem(entryId) is { } item) item.IsPlayedUpgradeAnimInLevel = true;
        SaveToCache();
    }

    public List<UpgradableEntityEntry> GetCanReceiveEntries() => [.. Restaurants.SelectMany(Receivable)];

    public List<UpgradableEntityEntry> GetCanReceiveEntriesByRegion(int regionId) =>
        [.. Receivable(GetRestaurantEntryByRegionId(regionId))];

    static IEnumerable<UpgradableEntityEntry> Receivable(RestaurantEntry restaurant) =>
        restaurant.Devices.Concat(restaurant.Ingredients).Where(item => item.CheckCanReceive());

    UpgradableEntityEntry? FindItem(int id)
    {
        var restaurant = FindRestaurant(RegionOf(id));
        return IsIngredient(id) ? restaurant?.QueryIngredientEntity(id) : restaurant?.QueryDeviceEntity(id);
    }

    static bool IsIngredient(int id) => GameConfig.Current.QueryById(id) is not DeviceEntry;

    static int RegionOf(int itemId) => GameConfig.Current.QueryById<UpgradableEntry>(itemId)!.Region;

    /// <summary>How often gold can still be bought for diamonds today on the upgrade screen.</summary>
    public sealed class UpgradableWindowPurchaseCoinData
    {
        public const int EveryDayGemBuyCoinMaxBuyCount = 1;

        public const int EveryDayGemBuyCoinMaxFreeCount = 1;

        public int GemBuyCoinLeftBuyCount;

        public int GemBuyCoinLeftFreeCount;

        /// <summary>Empty before the first day.</summary>
        public string GemBuyCoinLastRefreshTime = "";
    }

    /// <summary>Gives back the day's purchases when the server's day has changed.</summary>
    public void CheckRefreshGemBuyCoinTime()
    {
        var last = DateTimeUtils.Convert2DateTime(PurchaseCoinData.GemBuyCoinLastRefreshTime);
        if (!TimeKit.IsSameDay(last, TimeKit.GetServerTimeUtc())) ResetGemBuyCoin();
    }

    public void ResetGemBuyCoin()
    {
        PurchaseCoinData.GemBuyCoinLastRefreshTime = DateTimeUtils.ToUnifiedString(TimeKit.GetServerTimeUtc());
        PurchaseCoinData.GemBuyCoinLeftBuyCount = UpgradableWindowPurchaseCoinData.EveryDayGemBuyCoinMaxBuyCount;
        PurchaseCoinData.GemBuyCoinLeftFreeCount = UpgradableWindowPurchaseCoinData.EveryDayGemBuyCoinMaxFreeCount;
        SaveToCache();
    }

    public int GetGemBuyCoinLeftCount(bool isFree) =>
        isFree ? PurchaseCoinData.GemBuyCoinLeftFreeCount : PurchaseCoinData.GemBuyCoinLeftBuyCount;

    /// <summary>Counts one purchase; asked only while one is left.</summary>
    public void GemBuyCoin(bool isFree)
    {
        if (isFree) PurchaseCoinData.GemBuyCoinLeftFreeCount--;
        else PurchaseCoinData.GemBuyCoinLeftBuyCount--;
        SaveToCache();
    }

    /// <summary>Midnight of the server's next day.</summary>
    public static DateTime GetGemBuyCoinNextRefreshTime() => TimeKit.GetStartTimeOfNextDay();
}
