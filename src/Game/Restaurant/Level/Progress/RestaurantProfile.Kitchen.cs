using Torvik.Quenbar.Main;

namespace Torvik.Quenbar.Restaurant.Level;

public sealed partial class RestaurantProfile
{
    public UpgradableWindowPurchaseCoinData PurchaseCoinData = new();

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

    public static List<int> GetWorkTablesIdByRegion(SlotType type, int restaurantId) => type == SlotType.Device
        ? GameConfig.Current.Get<DeviceConfig>().GetDevicesIdByRegion(restaurantId)
        : GameConfig.Current.Get<IngredientConfig>().GetIngredientsIdByRegion(restaurantId);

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
}
