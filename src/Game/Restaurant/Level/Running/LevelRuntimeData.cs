/*
 * Holds the running totals of one level for the player: gold by source, guests, dishes, combos,
 * effect timers and broken limits. Initialize creates the LevelCounting that works with this
 * object, and UnRegisterEvents disposes it. Gold from dishes, tips and combos ends in AddGold,
 * which raises CurGolds and announces the change when gold is the level's goal. AddIntervalTime is
 * the step for each frame: it runs timers down, moves the clock and sends both on. Derived
 * properties are worked out from these fields when read, so they need no upkeep of their own.
 */
using Torvik.Quenbar.EventDefine;

namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>
/// Everything that is counted for the player in one level. It listens to the level, answers what a goal has reached and
/// tells when a goal changes.
/// </summary>
public sealed class LevelRuntimeData(LevelInfo levelInfo) : GoalCounts(levelInfo, PlayerType.Player)
{
    /// <summary>
    /// Dish and tip gold are kept with their fractions and rounded only on reading, so that many
    /// small parts add up instead of being lost one by one.
    /// </summary>
    float _dishGolds;
    float _tipGolds;
    /// <summary>
    /// Null until Initialize has run.
    /// </summary>
    LevelCounting? _counting;

    public float CloseCallCd { get; private set; }

    public float DeviceSpeedRate { get; private set; } = 1;

    /// <summary>Seconds that guests were frozen; they still count for the next arrival.</summary>
    public float TotalCostFreezingTime { get; private set; }

    public int ThrowCount { get; private set; }

    public int BurntCount { get; private set; }

    public int CurCombo { get; private set; }

    public int CurMaxCombo { get; private set; }

    public int CurRecordCombo { get; private set; }

    /// <summary>
    /// Also the divisor of ComboPerDish, which needs at least one dish: dividing by 0 as a float
    /// throws nothing but gives NaN or infinity.
    /// </summary>
    public int CurDishCount { get; private set; }

    /// <summary>All gold earned: dishes, tips and combos.</summary>
    public float CurGolds { get; private set; }

    public int CurServerCustomerCount { get; private set; }

    public int CurLikeCount { get; private set; }

    public int CurComboGolds { get; private set; }

    /// <summary>Guests who left unserved.</summary>
    public int CurLostCustomerCount { get; private set; }

    public int CurCreateCustomerCount { get; private set; }

    public int MaxComboCount { get; private set; }

    public int MaxEnergyCount { get; private set; }

    public int HeartCount { get; private set; }

    /// <summary>The player's guests who have gone, served or not.</summary>
    public int LeftCustomerCount { get; private set; }

    public int TotalLeftCustomerCount { get; private set; }

    /// <summary>Those gone who count against the level's number of guests.</summary>
    public int CurLeftCustomerCount { get; private set; }

    public int KillCustomerCount { get; private set; }

    /// <summary>The level's clock in seconds.</summary>
    public float IntervalTime { get; private set; }

    public float ExtraLimitTimer { get; private set; }

    public int ExtraCustomer { get; private set; }

    public float ExtraCustomerHeart { get; private set; }

    public int ServeWrongDishCount { get; private set; }

    public float AutoServerTime { get; private set; }

    public int ExtraGolds { get; private set; }

    public float IncreaseComboGoldTime { get; private set; }

    public bool IsAutoPickup { get; private set; }

    public bool IsAutoServerByProp { get; private set; }

    public float ComboFreezerTime { get; private set; }

    public int UsePropItem { get; private set; }

    /// <summary>The player went on after a failure.</summary>
    public bool IsUsePropResume { get; private set; }

    public bool DisableRecoverHeart { get; private set; }

    public int ObtainGoldCoinCountByCard { get; private set; }

    /// <summary>Where a limit was broken last, in units of the interface's root.</summary>
    public Dictionary<LevelResult, Vector3> FailPos { get; } = [];

    /// <summary>Whole gold of dishes. It takes what is lost by rounding, so that dishes and tips add up.</summary>
    public int CurDishGolds
    {
        get
        {
            var gold = (int)MathF.Floor(_dishGolds);
            // Dishes of 10.6 and tips of 5.7 round down to 10 and 5, but together they are worth
            // 16, so the dishes show 11. With 10.2 and 5.3 the sum is 15 either way and nothing is
            // added. Two fractions make less than 2, so the gap is at most 1.
            return gold + TipGolds < (int)(_dishGolds + _tipGolds) ? gold + 1 : gold;
        }
    }

    public int TipGolds => (int)MathF.Floor(_tipGolds);

    /// <summary>
    /// Extra gold is added only here. It is not part of CurGolds, so the value of the gold goal
    /// does not contain it.
    /// </summary>
    public int SumGolds => ExtraGolds + (int)MathF.Floor(CurGolds);

    /// <summary>Combo gold for each dish sold.</summary>
    public float ComboPerDish => (float)CurComboGolds / CurDishCount;

    /// <summary>
    /// Two ways to switch it on: granted seconds, which AddIntervalTime runs down, or the prop,
    /// whose flag nothing in this class takes back.
    /// </summary>
    public bool IsAutoServer => AutoServerTime > 0 || IsAutoServerByProp;

    public bool IsIncreaseComboGold => IncreaseComboGoldTime > 0;

    public bool IsCanCloseCall => CloseCallCd <= 0;

    /// <summary>Every planned guest has come and gone.</summary>
    public bool CustomerOver => Info.CustomerNum + ExtraCustomer - CurLeftCustomerCount < 1;

    /// <summary>
    /// Fractions do not count towards a goal: 99.9 gold reads as 99. The Combo goal is measured in
    /// combo gold, not in the length of a combo, and a goal without a line here reads as 0.
    /// </summary>
    public int GetGameCurGoalValue(LevelGoal levelGoal) => levelGoal switch
    {
        LevelGoal.Gold => (int)MathF.Floor(CurGolds),
        LevelGoal.Like => CurLikeCount,
        LevelGoal.Dish => CurDishCount,
        LevelGoal.Heart => HeartCount,
        LevelGoal.Tips => TipGolds,
        LevelGoal.Combo => CurComboGolds,
        _ => 0,
    };

    /// <summary>Advances the level's clock; called in every frame in which the level runs.</summary>
    public void AddIntervalTime(float seconds)
    {
        // Remembered before the subtraction, so that ComboFreezerOver is sent only in the frame in
        // which the time runs out and not in each later frame at zero.
        var wasFrozen = ComboFreezerTime > 0;
        // The timers stop at 0. With 0.01 left, a frame of 0.02 leaves 0 and not -0.01, so the
        // next grant of seconds counts in full.
        AutoServerTime = Math.Max(0, AutoServerTime - seconds);
        CloseCallCd = Math.Max(0, CloseCallCd - seconds);
        ComboFreezerTime = Math.Max(0, ComboFreezerTime - seconds);
        // Comparing a float with 0 is exact here, because Math.Max hands back the 0 itself once
        // the time is used up.
        if (wasFrozen && ComboFreezerTime == 0) LevelEventDefine.ComboFreezerOver.SendEventMessage();
        // Raised before the messages below, so a listener that reads the clock gets the time of
        // this frame.
        IntervalTime += seconds;
        SideGoalChanged(SideGoal.Time);
        LevelEventDefine.LevelUpdate.SendEventMessage(seconds);
    }

    /// <summary>
    /// Stays quiet for goals that the level does not have: likes in a gold level change their count
    /// without a message. The message carries no value, so the count has to be raised before this
    /// call.
    /// </summary>
    public void CheckSendLevelGoalChangedMessage(LevelGoal goalType)
    {
        if (goalType == Info.LevelGoal) LevelEventDefine.LevelGoalChanged.SendEventMessage(PlayerType.Player);
    }

    /// <summary>
    /// A direct call raises the total without crediting dishes, tips or combos, so the parts can
    /// then sum to less than CurGolds.
    /// </summary>
    public void AddGold(float value)
    {
        CurGolds += value;
        CheckSendLevelGoalChangedMessage(LevelGoal.Gold);
    }

    public override void AddDishGold(float value)
    {
        // The part is raised first, because AddGold may send a message and a listener may read
        // CurDishGolds at once.
        _dishGolds += value;
        AddGold(value);
    }

    public override void AddTipGolds(float value)
    {
        _tipGolds += value;
        AddGold(value);
    }

    /// <summary>
    /// Combo gold is contained in CurGolds from here on, so adding the two together would count it
    /// twice.
    /// </summary>
    public void AddComboGolds(int value)
    {
        CurComboGolds += value;
        AddGold(value);
    }

    public override void AddLikeCount(int value)
    {
        CurLikeCount += value;
        CheckSendLevelGoalChangedMessage(LevelGoal.Like);
    }

    public override void AddDishCount(int value)
    {
        CurDishCount += value;
        CheckSendLevelGoalChangedMessage(LevelGoal.Dish);
    }

    public override void AddHeartCount(int value)
    {
        HeartCount += value;
        CheckSendLevelGoalChangedMessage(LevelGoal.Heart);
    }

    public void AddExtraLimitTimer(float value)
    {
        ExtraLimitTimer += value;
        SideGoalChanged(SideGoal.Time);
    }

    /// <summary>
    /// Moves the end of the level for CustomerOver: with 20 planned and 20 gone it is true, and 3
    /// extra guests make it false until 3 more have left.
    /// </summary>
    public void AddExtraCustomer(int value)
    {
        ExtraCustomer += value;
        SideGoalChanged(SideGoal.Customer);
    }

    public void AddCreateCustomerCount(int value)
    {
        CurCreateCustomerCount += value;
        SideGoalChanged(SideGoal.Customer);
    }

    static void SideGoalChanged(SideGoal sideGoal) => LevelEventDefine.LevelSideGoalChanged.SendEventMessage(sideGoal, PlayerType.Player);

    /// <summary>
    /// The level reached replaces CurCombo, while CurRecordCombo counts the calls: levels 1, 2, 3
    /// and then 1 leave CurCombo at 1 and CurRecordCombo at 4.
    /// </summary>
    public void AddCombo(int value)
    {
        CurCombo = value;
        CurRecordCombo++;
    }

    /// <summary>One guest's order is complete, whatever the value.</summary>
    public void FinishCustomerOrder(int value) => CurServerCustomerCount++;

    /// <summary>The highest combo of this level.</summary>
    public void UpdateMaxCombo(int combo) => MaxComboCount = combo;

    /// <summary>
    /// Adds up rather than keeping the highest: 3 and then 5 make 8. UpdateMaxCombo, in contrast,
    /// replaces its value without comparing, so its caller has to pass the highest.
    /// </summary>
    public void AddMaxEnergy(int energy) => MaxEnergyCount += energy;

    public void AddExtraCustomerHeart(float value) => ExtraCustomerHeart += value;

    public void AddAutoServerTime(float seconds) => AutoServerTime += seconds;

    public void AddComboFreezerTime(float seconds) => ComboFreezerTime += seconds;

    public void AddIncreaseComboGoldTime(float seconds) => IncreaseComboGoldTime += seconds;

    public void AddExtraGolds(int value) => ExtraGolds += value;

    /// <summary>
    /// Raises the count alone. The place in FailPos is left to the caller, as it is in
    /// AddBurntCount and AddLostCustomerCount.
    /// </summary>
    public void AddThrowCount(int value) => ThrowCount += value;

    public void AddBurntCount(int value) => BurntCount += value;

    public void AddRecordCombo(int value) => CurRecordCombo += value;

    public void AddMaxCombo(int value) => CurMaxCombo += value;

    public void AddLostCustomerCount(int value) => CurLostCustomerCount += value;

    public void AddServerCustomerCount(int value) => CurServerCustomerCount += value;

    /// <summary>
    /// The id plays no part in the sum, so two calls for the same guest count twice.
    /// </summary>
    public void AddLeftCustomerCount(int customerId, int value) => LeftCustomerCount += value;

    public void AddTotalLeftCustomerCount(int customerId, int value) => TotalLeftCustomerCount += value;

    public void AddKillCustomerCount(int value) => KillCustomerCount += value;

    public void AddUsePropNum(int value) => UsePropItem += value;

    public void AddObtainGoldCoinCountByCard(int value) => ObtainGoldCoinCountByCard += value;

    public void AddServeWrongDishCount(int value) => ServeWrongDishCount += value;

    public void SetAutoServerByProp() => IsAutoServerByProp = true;

    public void SetAutoPickUp() => IsAutoPickup = true;

    public void UsePropResume(int propId) => IsUsePropResume = true;

    /// <summary>
    /// Starts only these four counts anew and sends no message. Guests served, lost, gone in total
    /// and gone against the level's number keep their values.
    /// </summary>
    public void RestCustomer()
    {
        ExtraCustomer = 0;
        CurCreateCustomerCount = 0;
        LeftCustomerCount = 0;
        KillCustomerCount = 0;
    }

    /// <summary>
    /// To be called once for each level: a second call would replace the reference, and
    /// UnRegisterEvents would then dispose only the newer LevelCounting.
    /// </summary>
    public void Initialize() => _counting = new(this, Info);

    public void UnRegisterEvents()
    {
        Log.Notice("-----------LevelRuntimeData  UnRegisterEvents");
        _counting?.Dispose();
    }

    /// <summary>
    /// This is the count that CustomerOver subtracts; LeftCustomerCount and TotalLeftCustomerCount
    /// have no influence on the end of the level there.
    /// </summary>
    public void AddCurLeftCustomerCount(int value) => CurLeftCustomerCount += value;

    /// <summary>The player goes on: what ended the level is forgiven, other counts stay.</summary>
    public void RelieveLimitTarget()
    {
        // Lost by Burned after 2 burnt and 1 thrown away, the level goes on with BurntCount 0 and
        // ThrowCount still 1. The manager's result must still name the broken limit at this
        // moment.
        switch (LevelManager.Instance?.Result)
        {
            case LevelResult.LostCustomer: CurLostCustomerCount = 0; break;
            case LevelResult.Burned: BurntCount = 0; break;
            case LevelResult.ThrowAway: ThrowCount = 0; break;
        }
    }
}
