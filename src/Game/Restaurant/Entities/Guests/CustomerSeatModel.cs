using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Restaurant.Entities;

public enum SeatState { Normal = 0, Vip = 1, Disable = 2 }

/// <summary>Whoever sits on a seat.</summary>
public interface ICustomer
{
    void Tick();
}

/// <summary>
/// The state of one seat. It stays taken until the money that its guest left is gone. Where both sides share the guests
/// it also asks for its next one.
/// </summary>
public sealed class CustomerSeatModel : IDisposable
{
    const float NormalRate = 1;
    const float Unset = -1;

    readonly EventGroup _events = new();
    readonly GuideProfile _guideProfile = GameSave.Current.Get<GuideProfile>();
    readonly PlayerType _playerType;
    readonly float _seatTurnaroundInterval;
    float _nextTurnaroundTime;
    int _order;
    bool _startCreate;

    /// <param name="order">The seat's turn when the level opens, from 1.</param>
    /// <param name="entry">The seat in the room, or null for one that is only thought.</param>
    public CustomerSeatModel(int index, PlayerType playerType, int order, CustomerSeatEntry? entry)
    {
        Index = index;
        _playerType = playerType;
        _order = order;
        Entry = entry;
        _seatTurnaroundInterval = LevelInfo.Current.SeatTurnaroundInterval;
        _events.Listen<LevelEventDefine.StartCreateCustomer>(_ => StartCreateCustomer());
    }

    public int Index { get; }

    public CustomerSeatEntry? Entry { get; }

    public ICustomer? Customer { get; set; }

    /// <summary>No money lies on the table.</summary>
    public bool IsNoExpense { get; set; } = true;

    public SeatState SeatState { get; private set; }

    public float PriceRate { get; set; } = 1;

    /// <summary>Seconds until the seat asks for its next guest.</summary>
    public float CurSeatTurnaroundInterval { get; private set; }

    public bool IsEmpty => Customer == null && IsNoExpense && SeatState != SeatState.Disable;

    static ServeCustomerState State => LevelInfo.Current.LevelEntry.ServeCustomerState;

    /// <summary>The robot's seats follow its clock.</summary>
    public float GetIntervalTime() => _playerType != PlayerType.Player && LevelManagerWithRobot.Instance is { } level
        ? level.RobotIntervalTime
        : LevelManager.Instance?.IntervalTime ?? 0;

    /// <summary>Shared seats open one after the other.</summary>
    public void StartCreateCustomer()
    {
        _startCreate = true;
        if (State == ServeCustomerState.SameScreenAndCustomerStandalone) _order = 1;
        _nextTurnaroundTime = GetIntervalTime() + (float)LevelInfo.Current.LevelEntry.Orders.StartWait * (_order - 1);
    }

    public void Tick()
    {
        if (!_startCreate || !IsEmpty) return;
        if (Entry != null && LevelInfo.Current.LevelEntry.SceneStandAlone) return;   // there the room itself lets guests in
        CurSeatTurnaroundInterval = _nextTurnaroundTime - GetIntervalTime();
        if (CurSeatTurnaroundInterval <= 0) RequestCustomer();
    }

    public void RequestCustomer()
    {
        var rate = _guideProfile.ForceCreateCustomerWithRate;
        if (rate > Unset) _guideProfile.ForceCreateCustomerWithRate = Unset;
        else rate = NormalRate;
        CustomerEventDefine.RequestCustomer.SendEventMessage(this, _playerType, rate);
    }

    /// <summary>The money is gone: the seat is free and waits before it asks again.</summary>
    public void Release()
    {
        (Customer, IsNoExpense, SeatState) = (null, true, SeatState.Normal);
        _nextTurnaroundTime = GetIntervalTime() + _seatTurnaroundInterval;
    }

    public void Dispose() => _events.Dispose();
}
