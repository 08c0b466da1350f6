namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>How the upgrade screen shows a device together with an item that belongs to it.</summary>
public enum GraphBindingType
{
    None,

    /// <summary>The bound item first, then the device.</summary>
    AfterBindingIcon,

    /// <summary>The device first, then the bound item.</summary>
    BeforeBindingIcon,
}

/// <summary>A device that cooks or holds dishes.</summary>
public sealed class DeviceEntry : UpgradableEntry
{
    public int GraphBindingId;

    public GraphBindingType GraphBindingType;

    /// <summary>Seconds.</summary>
    public List<float> CookTime = [];

    /// <summary>Seconds until a cooked dish burns; 0 never.</summary>
    public List<float> OverCook = [];

    /// <summary>How many dishes cook at a time.</summary>
    public List<int> Portions = [];

    /// <summary>Gold for the next upgrade; 0 at the highest level.</summary>
    public int CurCost() => SavedLevel is var level && level >= MaxLevel ? 0 : UpgradeGold[level - 1];

    /// <summary>The level id from which the next upgrade is expected; 0 at the highest level.</summary>
    public int CurRecLevel() => SavedLevel is var level && level >= MaxLevel ? 0 : RecomLevels[level - 1];
}

public sealed class DeviceConfig : UpgradableConfig<DeviceEntry>
{
    public int GetMaxGraphLevels(int id) => GetMaxLevel(id);

    /// <summary>Seconds at an upgrade level, at the speed of the running level.</summary>
    public float GetCookTime(int id, int level) =>
        QueryById(id) is { } device ? AtLevel(device.CookTime, level, 0) * (LevelManager.Instance?.DeviceSpeedRate ?? 1) : -1;

    public List<float>? GetCookTime(int id) => QueryById(id)?.CookTime;

    public float GetOverCookTime(int id, int level) => AtLevel(QueryById(id)?.OverCook, level, -1);

    public List<float>? GetOverCookTime(int id) => QueryById(id)?.OverCook;

    public List<int>? GetPortions(int id) => QueryById(id)?.Portions;

    public int GetCookerNum(int id, int level) => AtLevel(QueryById(id)?.Portions, level, -1);

    public bool IsGrowingCookTime(int id) => Grows(GetCookTime(id));

    public bool IsGrowingOverCook(int id) => Grows(GetOverCookTime(id));

    public bool IsGrowingPortions(int id) => Grows(GetPortions(id));

    public List<int> GetDevicesIdByRegion(int region) => Ids(InRegion(region));

    public List<DeviceEntry> GetDevicesByRegion(int region) => InRegion(region);

    public List<int> GetCanUpgradeDeviceIdsByRegion(int region, int curLevel) => UpgradableInRegion(region, curLevel);

    public List<int> GetDevicesIdByRegionAndLevel(int region, int levelId) =>
        Ids(Entries.Where(device => device.Region == region && device.MinLevel <= levelId));

    public int GetCountOfLessLevel(int levelId) => Entries.Count(device => device.MinLevel <= levelId && device.NotUpgrade != 1);

    static bool Grows<T>(List<T>? values) => values is { Count: > 1 } && !EqualityComparer<T>.Default.Equals(values[0], values[1]);
}
