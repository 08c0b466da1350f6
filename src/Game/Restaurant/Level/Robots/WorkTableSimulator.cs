using Torvik.Quenbar.EventDefine;

namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>The robot's kitchen: for each dish group a batch that cooks and a number of portions that are ready.</summary>
public sealed class WorkTableSimulator : IDisposable
{
    const float MostTimeChange = 1.5f;

    readonly EventGroup _events = new();
    readonly Robot _robot;
    readonly List<DishProductionInfo> _productionInfos;

    /// <summary>Seconds that the batch of a group still cooks.</summary>
    readonly Dictionary<int, float> _producingDishes = [];

    WorkTableSimulator(Robot robot, WorkTableSimulatorConfig config)
    {
        _robot = robot;
        _productionInfos = config.GetDishProductionInfos(robot.LevelId, robot.BehaviorConfig.ProductTapInterval);
        foreach (var info in _productionInfos.Where(info => info.ProductTime < 0)) ReadyFoyServiceDish[info.DishGroupId] = int.MaxValue;
        _events.Listen<LevelEventDefine.LevelUpdate>(message =>
            CheckProductionCompleted(message.IntervalTime * robot.BuffStatusController.CookerTimerFlowRate));
        PrintDishProductionInfoDic();
    }

    /// <summary>Ready portions of each dish group.</summary>
    public Dictionary<int, int> ReadyFoyServiceDish { get; } = [];

    public bool ExistingReadyFoyServiceDish => ReadyFoyServiceDish.Values.Any(count => count > 0);

    public static async Task<WorkTableSimulator> CreateAsync(Robot robot)
    {
        var restaurantId = GameConfig.Current.Get<RestaurantConfig>().GetIdByRegionId(robot.LevelInfo.Region);
        var address = WorkTableSimulatorConfig.AddressOf(restaurantId);
        var text = await AssetsManager.Instance.LoadAssetAsync<string>(address)
            ?? throw new InvalidOperationException($"The robot has no kitchen '{address}'");
        return new(robot, WorkTableSimulatorConfig.Parse(text));
    }

    /// <summary>Starts a batch of every group that has room for one; each costs the time of a tap.</summary>
    public async Task TryProductDish()
    {
        foreach (var info in _productionInfos.FindAll(info => NeedProduct(info.DishGroupId)))
        {
            if (info.ProductTime < 0 || !_producingDishes.TryAdd(info.DishGroupId, info.ProductTime)) continue;
            Robot.Trace($"TryProductDish dishGroupId {info.DishGroupId}");
            await _robot.Delay(_robot.BehaviorConfig.ProductTapInterval);
        }
    }

    public bool NeedProduct(int groupId) => ReadyCount(groupId) < MaxHoldCount(InfoOf(groupId));

    /// <summary>Any dish of a group can be made of its portions.</summary>
    public bool CheckDish(int groupId) => ReadyCount(groupId) > 0;

    public void CostDish(int groupId) => ReadyFoyServiceDish[groupId]--;

    /// <summary>Throws away what is ready and what cooks.</summary>
    public void CleanDish()
    {
        ReadyFoyServiceDish.Clear();
        _producingDishes.Clear();
    }

    public float GetProductCompletedTime(int groupId) => InfoOf(groupId).ProductTime;

    public void FixProductTime(float changeValue) => _productionInfos.ForEach(info => FixProductTime(info.DishGroupId, changeValue));

    /// <summary>A group that needs no time keeps that.</summary>
    public void FixProductTime(int groupId, float changeValue)
    {
        var info = InfoOf(groupId);
        var time = info.ProductTime;
        if (time > 0) info.ProductTime = Math.Clamp(time + changeValue, time / MostTimeChange, time * MostTimeChange);
    }

    public void PrintReadyFoyServiceDish() =>
        Robot.Trace(string.Concat(ReadyFoyServiceDish.Select(ready => $"dishGroupId  {ready.Key}  Count   {ready.Value} \n")));

    public void PrintDishProductionInfoDic() => Robot.Trace(string.Concat(_productionInfos.Select(info =>
        $"dishGroupId  {info.DishGroupId} \n制作时间  {info.ProductTime}  制作个数   {info.ProductCount} \n")));

    public void Dispose() => _events.Dispose();

    /// <summary>Time in which the tables are frozen is lost.</summary>
    void CheckProductionCompleted(float seconds)
    {
        if (_robot.BuffStatusController.IsWorktableFreeze) return;
        foreach (var info in _productionInfos)
        {
            var group = info.DishGroupId;
            if (!_producingDishes.TryGetValue(group, out var remaining)) continue;
            _producingDishes[group] = remaining - seconds;
            if (remaining > seconds) continue;
            _producingDishes.Remove(group);
            ReadyFoyServiceDish[group] = Math.Min(MaxHoldCount(info), ReadyCount(group) + GetProductCount(info));
            Robot.Trace("----------------CheckProductionCompleted-----------------");
            PrintReadyFoyServiceDish();
        }
    }

    int ReadyCount(int groupId) => ReadyFoyServiceDish.GetValueOrDefault(groupId);

    DishProductionInfo InfoOf(int groupId) => _productionInfos.First(info => info.DishGroupId == groupId);

    /// <summary>The portions of one batch, rounded up as often as down.</summary>
    static int GetProductCount(DishProductionInfo info) => RandomUtils.RandomRoundToInt(info.ProductCount);

    static int MaxHoldCount(DishProductionInfo info) => Math.Max(1, (int)info.ProductCount);
}
