using System.Text.Json;

namespace Torvik.Quenbar.Restaurant.Level;

public sealed class DeviceWeightConfig
{
    public int Id;

    public int Weight;
}

/// <summary>The devices that decide how fast and how much of one dish group is made.</summary>
public sealed class DishDevicesConfig
{
    /// <summary>The number of the group within its restaurant, a dish's DishGroupIndex.</summary>
    public int DishGroupId;

    public List<DeviceWeightConfig> ProductTimeDevices = [];

    public List<DeviceWeightConfig> ProductCountDevices = [];
}

public sealed class DishProductionInfo
{
    /// <summary>The time of a group that no device cooks: it is always ready.</summary>
    public const float NoTime = -1;

    public int DishGroupId;

    /// <summary>Seconds for one batch.</summary>
    public float ProductTime;

    /// <summary>Portions of one batch.</summary>
    public float ProductCount;
}

/// <summary>A restaurant's kitchen as the robot knows it: a time and a batch size for each dish group.</summary>
public sealed class WorkTableSimulatorConfig
{
    public List<DishDevicesConfig> DishProductionConfigs = [];

    static DeviceConfig Devices => GameConfig.Current.Get<DeviceConfig>();

    public static string AddressOf(int restaurantId) => $"Assets/Game/Restaurants/Restaurant_{restaurantId}/WorkTableSimulator";

    public static WorkTableSimulatorConfig Parse(string text) =>
        JsonSerializer.Deserialize<WorkTableSimulatorConfig>(text, DataJson.Tables) ?? throw new JsonException("It is empty");

    /// <param name="productInterval">Seconds that the tap on each device takes.</param>
    public List<DishProductionInfo> GetDishProductionInfos(int levelId, float productInterval)
    {
        var active = GameConfig.Current.Get<DishConfig>().GetActiveDishGroupsByLevel(levelId);
        return [.. DishProductionConfigs.Where(group => active.Contains(group.DishGroupId)).Select(Production)];

        DishProductionInfo Production(DishDevicesConfig group)
        {
            var cooking = Present(group.ProductTimeDevices);
            var time = Average(cooking, Devices.GetCookTime) + cooking.Count * productInterval;
            return new()
            {
                DishGroupId = group.DishGroupId,
                ProductTime = time == 0 ? DishProductionInfo.NoTime : time,
                ProductCount = Average(Present(group.ProductCountDevices), (id, level) => Devices.GetCookerNum(id, level)),
            };
        }

        List<DeviceWeightConfig> Present(List<DeviceWeightConfig> devices) =>
            devices.FindAll(device => Devices.QueryById(device.Id)!.MinLevel <= levelId);

        float Average(List<DeviceWeightConfig> devices, Func<int, int, float> valueAtLevel)
        {
            var weights = devices.Sum(device => device.Weight);
            return devices.Sum(device => valueAtLevel(device.Id, GetDeviceLevel(device.Id, levelId)) * device.Weight / weights);
        }
    }

    /// <summary>The upgrade level that is expected of a device in a level.</summary>
    public static int GetDeviceLevel(int id, int levelId) => Devices.QueryById(id)!.RecommendedLevel(levelId);
}
