using Torvik.Quenbar.EventDefine;

namespace Torvik.Quenbar.Restaurant.Level;

public interface IRobot
{
    void OnUpdate();
}

/// <summary>
/// The restaurant of a boss. Its kitchen is only counted; it serves the guests in the room, or guests of its own that are
/// only counted too. All that it shows, it tells as messages of the opponent's side. Its waits end with it.
/// </summary>
public sealed class Robot : IRobot, IOwner, IDisposable
{
    /// <summary>The player is not kept waiting for the robot's last guests.</summary>
    public const float AddTimeScaleAfterPlayerCustomerOver = 30;

    const int FullTipHearts = 5;

    /// <summary>Easier orders help it as much as the player. So each time that he has lost this often, it also becomes slower.</summary>
    const int LossesThatTireIt = 3;

    /// <summary>From its chef to where its dishes start, in world units.</summary>
    static readonly Vector3 Hands = new(-1.5f, -1, 0);

    readonly EventGroup _events = new();
    readonly Dictionary<int, int> _dishPrices;
    IRobotBehaviorSimulator? _behaviorSimulator;

    Robot(LevelInfo levelInfo)
    {
        LevelInfo = levelInfo;
        Level = LevelManager.Instance ?? throw new InvalidOperationException("A robot needs a level");
        BehaviorConfig = new(levelInfo.RobotLevelConfig ?? throw new InvalidOperationException($"Level {LevelId} has no RobotLevelConfig"));
        RunTimeData = new(levelInfo);
        BuffStatusController = new(PlayerType.Opponent);
        _dishPrices = GameConfig.Current.Get<DishConfig>()
            .GetDishesByLevelEntry(levelInfo.LevelEntry, levelInfo.LevelController.EnableAllDishes)
            .ToDictionary(dish => dish, dish => OrderGeneratorUtility.ExpectedDishPrice(LevelId, dish));
        var steps = DynamicDifficulty.Instance.FailedTimesInLevel(LevelId) / LossesThatTireIt;
        for (; steps > 0; steps--) BehaviorConfig.DynamicChangeDifficulty(weaken: true);
    }

    public LevelInfo LevelInfo { get; }

    public LevelManager Level { get; }

    public RobotBehaviorConfig BehaviorConfig { get; }

    public RobotRunTimeData RunTimeData { get; }

    public BuffStatusController BuffStatusController { get; }

    /// <summary>Only a robot with a kitchen of its own has one.</summary>
    public CustomerAreaSimulator? CustomerAreaSimulator { get; private set; }

    public CardAreaSimulator CardAreaSimulator { get; private set; } = null!;

    public WorkTableSimulator WorkTableSimulator { get; private set; } = null!;

    public bool IsAlive { get; private set; } = true;

    /// <summary>Where its chef stands, as a point of the world.</summary>
    public Vector3 RolePosition { get; private set; }

    public int LevelId => LevelInfo.LevelId;

    public ServeCustomerState ServeCustomerState => LevelInfo.LevelEntry.ServeCustomerState;

    public bool SceneStandAlone => LevelInfo.LevelEntry.SceneStandAlone;

    /// <summary>Guests still to come.</summary>
    public int CanCreateCustomerCount => LevelInfo.CustomerNum - RunTimeData.CurCreateCustomerCount;

    public bool CanCreateCustomer => CanCreateCustomerCount > 0;

    public static async Task<Robot> CreateAsync(LevelInfo levelInfo)
    {
        var robot = new Robot(levelInfo);
        try { await robot.InitializeAsync(); }
        catch
        {
            robot.Dispose();
            throw;
        }
        return robot;
    }

    async Task InitializeAsync()
    {
        if (SceneStandAlone) CustomerAreaSimulator = new(this, LevelInfo);
        CardAreaSimulator = new(this);
        WorkTableSimulator = await WorkTableSimulator.CreateAsync(this);
        _behaviorSimulator = RobotBehaviorSimulatorFactory.Create(this);
        _events.Listen<CustomerEventDefine.SimulatedCustomerDoServe>(message =>
        {
            if (message.Customer.CurrentOrder is [var dish, ..]) Serve(message.Customer, dish);
        });
    }

    /// <summary>Each frame, whatever the level's status.</summary>
    public void OnUpdate()
    {
        CustomerAreaSimulator?.OnUpdate();
        _behaviorSimulator?.OnUpdate();
        CardAreaSimulator.RefreshCoolingStatus();
    }

    /// <summary>The robot's clock in seconds: the level's, but it races once the player has no guests left.</summary>
    public float GetIntervalTime() => Level.IntervalTime + RunTimeData.FixedIntervalTime * AddTimeScaleAfterPlayerCustomerOver;

    public void SetRolePosition(Vector3 position) => RolePosition = position;

    /// <summary>Waits seconds in which the level runs.</summary>
    public Clock.Wait Delay(float seconds) => Clock.Level.Delay(seconds, this);

    public void Start(Func<Task> routine)
    {
        if (IsAlive) Work.Start(routine, nameof(Robot));
    }

    /// <summary>A line for whoever tunes the robot.</summary>
    public static void Trace(string text) => Log.Verbose("【机器人】 " + text);

    /// <returns>Whether a guest wanted the dish.</returns>
    public bool DoServe(int dishId) => ServeCustomerState != ServeCustomerState.None
        && (SceneStandAlone ? DoServeForSimulator(dishId) : DoServeForSameScene(dishId));

    bool DoServeForSimulator(int dishId) =>
        CustomerAreaSimulator!.GetAllWaitingServicedCustomer()?.Exists(guest => Serve(guest, dishId)) == true;

    bool DoServeForSameScene(int dishId)
    {
        var start = Level.GetRoleWorldPosition(PlayerType.Opponent) + Hands;
        return Level.CustomerManager.PayForTheOrder(dishId, start, OrderSource.Opponent, PlayerType.Opponent, priceRate: 1) != null;
    }

    bool Serve(SimulatedCustomer guest, int dishId)
    {
        if (!guest.OnServer(dishId)) return false;
        RunTimeData.AddDishCount(1);
        if (guest.OrderServicedOver) CustomerSettlePayment(guest);
        CustomerAreaSimulator?.DoDebugLog();
        return true;
    }

    void CustomerSettlePayment(SimulatedCustomer guest)
    {
        var payment = guest.SettlePayment();
        var price = (int)(payment.Dishes.Sum(GetDishPrice) * guest.PriceRate);
        RunTimeData.AddServerCustomerCount(1);
        RunTimeData.AddDishGold(price);
        RunTimeData.AddTipGolds(GetTips(price, payment.Hearts, payment.MoodRate));
        RunTimeData.AddHeartCount(payment.Hearts);
        if (payment.GivesLike) RunTimeData.AddLikeCount(1);
        guest.Release(isFailToLeave: false);
        LevelEventDefine.OpponentLevelScoreChanged.SendEventMessage(RunTimeData.GetGameCurGoalValue(LevelInfo.LevelGoal));
    }

    /// <summary>It has bought the upgrades that are expected in this level, whatever the player has.</summary>
    public int GetDishPrice(int dishId) => _dishPrices.GetValueOrDefault(dishId);

    /// <summary>The share of a full tip, 0 to 1.</summary>
    public float GetTipRate(int heart, float moodRate) => !LevelInfo.TipsEnabled || heart <= 1 ? 0 : heart >= FullTipHearts ? 1 : moodRate;

    public int GetTips(int dishPrice, int heart, float moodRate) =>
        GetTipRate(heart, moodRate) is > 0 and var rate ? (int)Math.Max(rate * LevelInfo.TipsRate * dishPrice, 1) : 0;

    /// <summary>What a payment was without its tip.</summary>
    public static int CalculateDishPrice(int sumPrice, float tipsRate) => (int)MathF.Ceiling(sumPrice / (tipsRate + 1));

    public static int CalculateTips(int sumPrice, int dishPrice) => sumPrice - dishPrice;

    public float GetDevicesCookerTimerFlowRate(out bool isFlashWork)
    {
        isFlashWork = BuffStatusController.CookerIsFlashWork;
        return BuffStatusController.CookerTimerFlowRate;
    }

    public bool CheckDevicesIsSpeedUp(out float flowRate, out bool isFlashWork)
    {
        flowRate = GetDevicesCookerTimerFlowRate(out isFlashWork);
        return isFlashWork || flowRate > 1;
    }

    public void Dispose()
    {
        IsAlive = false;
        _events.Dispose();
        CustomerAreaSimulator?.Dispose();
        CardAreaSimulator?.Dispose();
        _behaviorSimulator?.Dispose();
        RunTimeData.Dispose();
        BuffStatusController.UnRegisterEvents();
        WorkTableSimulator?.Dispose();
    }
}
