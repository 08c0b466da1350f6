/*
 * Simulates one guest from the walk to the seat until he leaves, telling each step by events sent
 * for the opponent's side. Tick must be called repeatedly: it runs Walk while he enters and Wait
 * once he sits, and both measure time by the robot's clock rather than by the number of calls.
 * OnServer takes dishes off his order and lifts his mood. Release ends his stay, whether a caller
 * asks for it or his mood runs out in Wait.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Entities;
using MoveStatus = Torvik.Quenbar.Restaurant.Entities.CustomerEntity.MoveStatus;

namespace Torvik.Quenbar.Restaurant.Level;

public readonly record struct SimulatedPayment(List<int> Dishes, int Hearts, bool GivesLike, float MoodRate, int Energy);

/// <summary>A guest of the robot's own restaurant. He lives by the robot's clock and is seen only on the strip of seats.</summary>
public sealed class SimulatedCustomer : ICustomer
{
    public const float HeartNormalNum = 5;

    const float EnterDuration = 2;
    const int Nobody = -1;

    readonly Robot _robot;
    readonly CustomerSeatModel _seat;
    readonly Action<SimulatedCustomer> _released;
    readonly List<int> _completedDishes = [];
    readonly float _enterStartTime;
    readonly float _maxMood;
    MoveStatus _moveStatus = MoveStatus.Entering;
    float _lastMoodUpdateTime;
    /// <summary>
    /// A count and not a flag, so that pauses may overlap: with two cards at work the mood runs
    /// again only when both have ended.
    /// </summary>
    int _pauseCount;

    public SimulatedCustomer(Robot robot, CustomerSeatModel seat, List<int> order, int energy, Action<SimulatedCustomer> released)
    {
        _robot = robot;
        _seat = seat;
        _released = released;
        _enterStartTime = robot.GetIntervalTime();
        // The list is kept, not copied, and OnServer removes dishes from it, so the caller must
        // not share it between guests.
        CurrentOrder = order;
        Energy = energy;
        Mood = _maxMood = robot.LevelInfo.WaitTime;
        CustomerEventDefine.CustomerEnter.SendEventMessage(Nobody, SeatIndex, PlayerType.Opponent);
    }

    /// <summary>The dishes that he still wants.</summary>
    public List<int> CurrentOrder { get; }

    /// <summary>Seconds that he will still wait.</summary>
    public float Mood { get; private set; }

    public int Energy { get; }

    public int CurOrderCount => CurrentOrder.Count;

    public bool OrderServicedOver => CurOrderCount == 0;

    public bool IsWaiting => _moveStatus == MoveStatus.Waiting;

    public bool IsCanServer => IsWaiting && !OrderServicedOver;

    public bool IsUpdateMood => _pauseCount < 1;

    /// <summary>
    /// With a full mood of 30 he gives a like from 15 upwards, and each dish returns 10.
    /// </summary>
    public bool IsGetLike => Mood >= _maxMood / 2;

    /// <summary>What one dish gives back of his mood.</summary>
    public float AddSatFaction => _maxMood / 3;

    public int SeatIndex => _seat.Index;

    public float PriceRate => _seat.PriceRate;

    public float MoodPercent => Mood / _maxMood;

    public void Tick()
    {
        if (_moveStatus == MoveStatus.Entering) Walk();
        else if (IsWaiting && IsUpdateMood) Wait();
    }

    /// <returns>Whether he wanted the dish.</returns>
    public bool OnServer(int dishId)
    {
        // Remove takes out one entry only, so a guest who ordered the same dish twice must be
        // served it twice. A guest still walking in or already leaving refuses every dish.
        if (!IsCanServer || !CurrentOrder.Remove(dishId)) return false;
        _completedDishes.Add(dishId);
        ChangeMood();
        CustomerEventDefine.UpdateOrder.SendEventMessage(SeatIndex, CurOrderCount, PlayerType.Opponent);
        Robot.Trace($"服务顾客 dishId = {dishId}， CurrentOrder Count = {CurOrderCount}");
        return true;
    }

    /// <summary>
    /// Hearts, like and mood rate are those of this moment, but the dish list is the guest's own
    /// and not a copy.
    /// </summary>
    public SimulatedPayment SettlePayment() => new(_completedDishes, SettleHeartNum(), IsGetLike, MoodPercent, Energy);

    /// <summary>
    /// Rounded up, so any mood above zero earns at least one heart: 7.5 of 30 is 0.25 * 5 = 1.25,
    /// which gives 2.
    /// </summary>
    public int SettleHeartNum() => (int)MathF.Ceiling(MoodPercent * HeartNormalNum);

    public void ChangeMood() => Mood = Math.Min(Mood + AddSatFaction, _maxMood);

    /// <summary>
    /// Each call with false needs a later one with true, or the mood stays paused.
    /// </summary>
    public void ChangeUpdateMoodState(bool resume) => _pauseCount += resume ? -1 : 1;

    /// <summary>A card changes the mood, which then stands for some seconds; the time is taken from it afterwards.</summary>
    /// <param name="changePercentage">A share of the full mood, -1 to 1.</param>
    public void ModifyMoodByPercentage(float changePercentage, float pauseUpdateTime) => _robot.Start(async () =>
    {
        ChangeUpdateMoodState(resume: false);
        // Mood 10 of 30 with a change of -0.5 would be -5 and becomes 0. He does not leave here;
        // the next Wait after the pause sees to that.
        Mood = Math.Clamp(Mood + _maxMood * changePercentage, 0, _maxMood);
        TellMood();
        if (pauseUpdateTime > 0) await Clock.Game.Delay(pauseUpdateTime, _robot);
        ChangeUpdateMoodState(resume: true);
    });

    public void FailToLeave() => Release(isFailToLeave: true);

    public void Release(bool isFailToLeave)
    {
        // Set first, so that a Tick or OnServer called while the message is handled finds him no
        // longer waiting.
        _moveStatus = MoveStatus.Leaving;
        CustomerEventDefine.CustomerLeft.SendEventMessage(Nobody, default, isFailToLeave, SeatIndex, PlayerType.Opponent);
        _seat.Release();
        _released(this);
    }

    void Walk()
    {
        var now = _robot.GetIntervalTime();
        var progress = Math.Clamp((now - _enterStartTime) / EnterDuration, 0, 1);
        CustomerEventDefine.UpdateEntryProgress.SendEventMessage(SeatIndex, progress, PlayerType.Opponent);
        if (progress < 1) return;
        _moveStatus = MoveStatus.Waiting;
        // Patience is counted from the arrival; without this the first Wait would also take off
        // the time before he sat down.
        _lastMoodUpdateTime = now;
        CustomerEventDefine.ArrivedSeat.SendEventMessage(SeatIndex, CurOrderCount, PlayerType.Opponent);
    }

    void Wait()
    {
        var now = _robot.GetIntervalTime();
        // During a pause Wait is not called and the last update time stays old, so after a pause
        // of 5 seconds the first call takes those 5 off at once.
        Mood -= now - _lastMoodUpdateTime;
        _lastMoodUpdateTime = now;
        TellMood();
        if (Mood <= 0) FailToLeave();
    }

    void TellMood() => CustomerEventDefine.UpdateMood.SendEventMessage(SeatIndex, MoodPercent, PlayerType.Opponent);
}
