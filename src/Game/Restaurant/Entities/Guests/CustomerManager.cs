using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Entities;

public enum GenerateCustomerType
{
    /// <summary>One guest after the other, to any free seat.</summary>
    Normal = 0,

    /// <summary>Each seat asks for its own next guest.</summary>
    CoveringSeat = 1,
}

/// <summary>Brings guests in, keeps those on stage, and takes the dishes that are served to them.</summary>
public sealed partial class CustomerManager : SceneComponent, IServeTarget
{
    /// <summary>Both ends of the street, on the line on which everybody walks.</summary>
    public Vector2[] InitialPosition = [];

    /// <summary>Every guest lies below it.</summary>
    public SceneObject Root = null!;

    /// <summary>Order bubbles hang higher.</summary>
    public bool IsTop = true;

    public SeatManager SeatManager = null!;

    /// <summary>Percent on top of a level's chance for special guests.</summary>
    [Authored] float _specialCustomerFixWeight = 0;

    readonly List<CustomerEntity> _activatedCustomers = [];
    readonly Dictionary<int, Stack<CustomerEntity>> _caches = [];
    CustomerConfig _customerConfig = null!;
    LevelInfo _levelInfo = null!;
    GenerateCustomerType _generateCustomerType;
    int _pauseUpdateCount;
    int _pauseServeCount;

    public bool IsInitialized { get; private set; }

    /// <summary>Nobody is on stage.</summary>
    public bool NoActivityCustomer => _activatedCustomers.Count == 0;

    public bool HaveWaitingCustomer => _activatedCustomers.Exists(guest => guest.IsWaiting);

    public bool IsPauseUpdate => _pauseUpdateCount > 0;

    public bool IsPauseServe => _pauseServeCount > 0;

    static LevelManager Level => LevelManager.Instance!;

    public Task Initialize()
    {
        (_levelInfo, _customerConfig) = (LevelInfo.Current, GameConfig.Current.Get<CustomerConfig>());
        _generateCustomerType = _levelInfo.LevelEntry.SceneStandAlone ? GenerateCustomerType.Normal : GenerateCustomerType.CoveringSeat;
        SeatManager.Init();
        LoadGuests();
        RegisterEvents();
        IsInitialized = true;
        return Task.CompletedTask;
    }

    /// <summary>The most impatient guest who waits.</summary>
    public CustomerEntity? GetWaitingCustomer()
    {
        SortedCustomers();
        return _activatedCustomers.Find(guest => guest.IsWaiting);
    }

    public List<CustomerEntity> GetWaitingCustomers(PlayerType playerType) => GetCustomers(playerType).FindAll(guest => guest.IsWaiting);

    /// <summary>The guests of a side, the most impatient first. Where sides share their guests, all of them.</summary>
    public List<CustomerEntity> GetCustomers(PlayerType playerType)
    {
        SortedCustomers();
        return _activatedCustomers.FindAll(guest => !_levelInfo.LevelEntry.SameScreenAndStandalone || guest.PlayerType == playerType);
    }

    public void SortedCustomers()
    {
        var sorted = _activatedCustomers.OrderBy(guest => guest.GetPayForPriority()).ThenBy(guest => guest.Mood).ToArray();
        _activatedCustomers.Clear();
        _activatedCustomers.AddRange(sorted);
    }

    public CustomerSeatEntry? GetSeatByIndex(int index) => SeatManager.GetSeatByIndex(index);

    public CustomerSeatEntry? TryGetEmptySeat() => SeatManager.TryGetEmptySeat();

    /// <summary>Pauses are counted: the last one to end lets guests go on.</summary>
    public void ChangePauseUpdateStatus(bool isPause)
    {
        _pauseUpdateCount += isPause ? 1 : -1;
        Log.Info($"CustomerAreaSimulator ChangePauseUpdateStatus IsPause = {isPause}, PauseUpdateCount = {_pauseUpdateCount}");
    }

    public void ChangePauseServeStatus(bool isPause)
    {
        _pauseServeCount += isPause ? 1 : -1;
        Log.Info($"CustomerAreaSimulator ChangePauseServeStatus IsPause = {isPause}, PauseServeCount = {_pauseServeCount}");
    }

    /// <summary>The level is over: everybody hurries out, and nobody counts as lost.</summary>
    public void WalkOffAllCustomer()
    {
        foreach (var guest in _activatedCustomers.ToArray()) guest.OnGameOver();
    }

    /// <summary>A lost level loses its guests too; on a won one they only go home.</summary>
    public void ForceLeave()
    {
        if (Level.Result is LevelResult.TimeOverWin or LevelResult.CustomerOverWin) return;
        foreach (var guest in _activatedCustomers.ToArray()) guest.TryForceLeave();
    }

    protected override void OnUpdate()
    {
        if (!IsInitialized || IsPauseUpdate || Level.Status is not (LevelStatus.Running or LevelStatus.Finish)) return;
        if (_generateCustomerType == GenerateCustomerType.CoveringSeat) SeatManager.Tick();
        else TryCreateCustomer();
        for (var i = _activatedCustomers.Count - 1; i >= 0; i--) if (i < _activatedCustomers.Count) _activatedCustomers[i].Tick();
    }

    void RegisterEvents()
    {
        Listen<LevelEventDefine.StartCreateCustomer>(_ => StartCreateCustomer());
        Listen<LevelEventDefine.TimeOverWin>(_ => WalkOffAllCustomer());
        Listen<LevelEventDefine.GameFinish>(_ => ForceLeave());
        Listen<UserEventDefine.OneMoreTimeByUseShortcutProp>(_ => RecoverCustomer(default, Everybody, 1, NoProp));
        Listen<CustomerEventDefine.RequestCustomer>(SeatAsks);
        Listen<LevelEventDefine.RestoreCustomerMoodByUseShortcutProp>(RestoreMoodByBooster);
        Listen<LevelEventDefine.OrderBoomByUseShortcutProp>(message => CheckShowOrderBoomEffect(message.Id, message.Target, message.Count));
    }
}
