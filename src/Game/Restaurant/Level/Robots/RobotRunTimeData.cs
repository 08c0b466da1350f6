/*
 * Keeps the robot's running totals by listening to level and customer events from construction
 * until Dispose. Handlers filter by side, since the same events also carry the player's results,
 * and pass the amounts to the Add methods. GetGameCurGoalValue then turns the totals into the
 * whole number that a level goal is measured by.
 */
using Torvik.Quenbar.EventDefine;

namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>Everything that is counted for the robot in one level.</summary>
public sealed class RobotRunTimeData : GoalCounts, IDisposable
{
    readonly EventGroup _events = new();

    public RobotRunTimeData(LevelInfo levelInfo) : base(levelInfo, PlayerType.Opponent)
    {
        _events.Listen<CustomerEventDefine.GenerateCustomer>(message =>
        {
            // Where both sides share their guests, a guest generated for either side counts for
            // the robot; with CustomerStandAlone only its own do.
            if (IsOwn(message.PlayerType) || !levelInfo.LevelEntry.CustomerStandAlone) AddCreateCustomerCount(1);
        });
        // The condition is tested at each update, so time stands still while the player has
        // guests, and these updates add nothing in a level with a limit timer.
        _events.Listen<LevelEventDefine.LevelUpdate>(message => { if (PlayerIsDone) AddFixedIntervalTime(message.IntervalTime); });
        _events.Listen<LevelEventDefine.SettleSingleOrderGold>(message => { if (IsOwn(message.PlayerType)) AddDishGold(message.Gold); });
        _events.Listen<LevelEventDefine.CompleteOrder>(message => { if (IsOwn(message.PlayerType)) AddDishCount(1); });
        _events.Listen<CustomerEventDefine.SettleLike>(message => { if (IsOwn(message.PlayerType)) AddLikeCount(message.Count); });
        _events.Listen<CustomerEventDefine.SettleHeart>(message => { if (IsOwn(message.PlayerType)) AddHeartCount(message.Count); });
        _events.Listen<CustomerEventDefine.CustomerLeft>(message => { if (IsOwn(message.PlayerType)) AddLeftCustomerCount(1); });
        // One charge is split: the price of the orders and the tips go to separate totals, because
        // the Tips goal counts tips alone while Gold counts both.
        _events.Listen<LevelEventDefine.ExpenseCharged>(message =>
        {
            if (!IsOwn(message.Expense.PlayerType)) return;
            AddDishGold(message.Expense.OrdersPrice);
            AddTipGolds(message.Expense.Tips);
        });
        _events.Listen<LevelEventDefine.AddSkillScore>(message =>
        {
            if (IsOwn(message.PlayerType)) AddSkillScore(message.GoalType, message.Score);
        });
        _events.Listen<LevelEventDefine.AddGoalScoreByCard>(message =>
        {
            if (IsOwn(message.PlayerType)) AddGoalScore(message.GoalType, message.Score);
        });
    }

    public float DishGolds { get; set; }

    public float TipsGolds { get; set; }

    public int CurLikeCount { get; set; }

    /// <summary>The robot makes no combos.</summary>
    public int ComboGolds { get; set; }

    public int CurDishCount { get; set; }

    public int CurHeartCount { get; set; }

    public int CurServerCustomerCount { get; set; }

    public int CurCreateCustomerCount { get; private set; }

    /// <summary>Its guests who have gone, served or not.</summary>
    public int LeftCustomerCount { get; private set; }

    /// <summary>Seconds of the level that have passed since the player's last guest left.</summary>
    public float FixedIntervalTime { get; private set; }

    /// <summary>
    /// With 10 guests it is still false after nine have left (10 - 9 = 1) and turns true with the
    /// tenth.
    /// </summary>
    public bool CustomerOver => Info.CustomerNum - LeftCustomerCount < 1;

    /// <summary>Against the clock an empty room is no end: the next guest comes.</summary>
    bool PlayerIsDone => !Info.HaveLimitTimer && LevelManager.Instance is { PlayerNoCustomer: true };

    /// <summary>
    /// Gold is rounded down after adding, so no fraction is lost twice: dishes 10.6 and tips 5.6
    /// give 16, not 10 + 5. A goal that is not listed reads as 0.
    /// </summary>
    public int GetGameCurGoalValue(LevelGoal levelGoal) => levelGoal switch
    {
        LevelGoal.Gold => (int)MathF.Floor(DishGolds + TipsGolds),
        LevelGoal.Like => CurLikeCount,
        LevelGoal.Dish => CurDishCount,
        LevelGoal.Heart => CurHeartCount,
        LevelGoal.Tips => (int)MathF.Floor(TipsGolds),
        LevelGoal.Combo => ComboGolds,
        _ => 0,
    };

    public override void AddDishGold(float value) => DishGolds += value;

    public override void AddTipGolds(float value) => TipsGolds += value;

    public override void AddLikeCount(int value) => CurLikeCount += value;

    public void AddComboGolds(int value) => ComboGolds += value;

    public override void AddDishCount(int value) => CurDishCount += value;

    public override void AddHeartCount(int value) => CurHeartCount += value;

    public void AddServerCustomerCount(int value) => CurServerCustomerCount += value;

    public void AddLeftCustomerCount(int value) => LeftCustomerCount += value;

    public void AddFixedIntervalTime(float value) => FixedIntervalTime += value;

    public void AddCreateCustomerCount(int value)
    {
        // Raised before the message goes out, so that a listener who reads the count gets the new
        // value.
        CurCreateCustomerCount += value;
        LevelEventDefine.LevelSideGoalChanged.SendEventMessage(SideGoal.Customer, PlayerType.Opponent);
    }

    public void Dispose() => _events.Dispose();

    static bool IsOwn(PlayerType side) => side == PlayerType.Opponent;
}
