/*
 * Answers questions about the level by passing them on: the referee knows status and result,
 * LevelRuntimeData what has happened so far, LevelInfo the rules, and the window positions and
 * icons. Time left and guests to come are worked out here from rules and counters together.
 * Status, Result and the window's values have fallbacks and can be read before the level is built.
 * Whatever goes through LevelInfo, LevelRuntimeData, BuffStatusController or Profile needs
 * InitData to have run first.
 */
using Torvik.Quenbar.Restaurant.Entities;

namespace Torvik.Quenbar.Restaurant.Level;

// A list of what the rest of the game reads of the running level; it keeps no state.
public partial class LevelManager
{
    /// <summary>
    /// PreStart stands in until CreateLevelReferee has run, so the three flags below are false
    /// during setup instead of throwing.
    /// </summary>
    public LevelStatus Status => LevelReferee?.Status ?? LevelStatus.PreStart;

    public bool IsRunning => Status == LevelStatus.Running;

    public bool IsPaused => Status == LevelStatus.Paused;

    public bool IsFinish => Status == LevelStatus.Finish;

    /// <summary>The level runs and no card has frozen the player's tables.</summary>
    public bool WorktableIsRunning => IsRunning && !BuffStatusController.IsWorktableFreeze;

    public LevelResult Result => LevelReferee?.Result ?? LevelResult.Unknown;

    /// <summary>The level's clock in seconds.</summary>
    public float IntervalTime => LevelRuntimeData.IntervalTime;

    /// <summary>
    /// Time booked as freezing is left out of IntervalTime and added back here: 40 on the clock and
    /// 5 booked give 45. RemainingTime counts with IntervalTime alone.
    /// </summary>
    public float TotalIntervalTime => IntervalTime + LevelRuntimeData.TotalCostFreezingTime;

    /// <summary>Seconds.</summary>
    public float RemainingTime => LevelInfo.LimitTimer - IntervalTime + LevelRuntimeData.ExtraLimitTimer;

    /// <summary>Guests still to come.</summary>
    public int CanCreateCustomerCount => CustomerNum + LevelRuntimeData.ExtraCustomer - LevelRuntimeData.CurCreateCustomerCount;

    /// <summary>
    /// With 10 guests in the level, 2 extra and 12 created the count is 0 and no more may come.
    /// </summary>
    public bool CanCreateCustomer => CanCreateCustomerCount > 0;

    /// <summary>
    /// True once nobody is left to create and CustomerManager has no active guest either; an empty
    /// room between two guests is not enough.
    /// </summary>
    public bool PlayerNoCustomer => CanCreateCustomerCount < 1 && CustomerManager.NoActivityCustomer;

    public int LeftCustomerCount => LevelRuntimeData.LeftCustomerCount;

    public int CurComboLv => LevelRuntimeData.CurCombo;

    public bool IsUsePropResume => LevelRuntimeData.IsUsePropResume;

    public bool IsIncreaseComboGold => LevelRuntimeData.IsIncreaseComboGold;

    public float DeviceSpeedRate => LevelRuntimeData.DeviceSpeedRate;

    public float ComboFreezeTime => LevelRuntimeData.ComboFreezerTime;

    /// <summary>Where the limit was broken that ended the level, in units of the interface's root.</summary>
    public Vector3 FailPos => LevelRuntimeData.FailPos[Result];

    public LevelGoal LevelGoal => LevelInfo.LevelGoal;

    public BattleType BattleType => LevelInfo.BattleType;

    public SideGoal SideGoalType => LevelInfo.SideGoalType;

    public int LimitTimer => LevelInfo.LimitTimer;

    public int LimitCount => LevelInfo.GetLimitCount();

    public bool HaveLimit => LevelInfo.HaveLimit;

    public bool NoAwayVisitors => LevelInfo.NoAwayVisitors;

    public bool NoTrash => LevelInfo.NoTrash;

    public bool NoBurn => LevelInfo.NoBurn;

    public bool NearestSeat => LevelInfo.NearestSeat;

    /// <summary>Seconds.</summary>
    public float ThiefAppears => LevelInfo.ThiefAppears;

    /// <summary>Seconds.</summary>
    public float ThiefSteals => LevelInfo.ThiefSteals;

    /// <summary>Percent.</summary>
    public float ThiefProbability => LevelInfo.ThiefProbability;

    public int CustomerNum => LevelInfo.CustomerNum;

    public ServeCustomerState ServeCustomerState => LevelInfo.LevelEntry.ServeCustomerState;

    public bool SceneStandAlone => LevelInfo.LevelEntry.SceneStandAlone;

    public bool SameScreenAndStandalone => LevelInfo.LevelEntry.SameScreenAndStandalone;

    /// <summary>
    /// Never below 1, so a level whose WalkSpeed is 0 or missing still has guests that move; 0.5
    /// becomes 1, while 3 stays 3.
    /// </summary>
    public float WalkSpeed => Math.Max(1, LevelInfo.WalkSpeed);

    /// <summary>What the goal has reached so far.</summary>
    public int LevelGoalReached => LevelRuntimeData.GetGameCurGoalValue(LevelGoal);

    public bool CanBurnt => true;

    public bool CheckCombo => true;

    /// <summary>
    /// Before the window is open this is the zero vector, which a caller cannot tell from a real
    /// position there.
    /// </summary>
    public virtual Vector3 HudFailPos => _window?.HudFailPos ?? default;

    public virtual Loader? LoaderGoalIcon => _window?.LoaderGoalIcon;

    public int GetGameCurGoalValue() => LevelGoalReached;

    public int GetEntityGraphLevel(int uId) => Profile.GetEntityGraphLevel(uId);

    public int GetEntityLevel(int uId) => Profile.GetEntityLevel(uId);

    /// <summary>Whether an item is there in this level.</summary>
    public bool CheckEntityActivity(int linkId)
    {
        // The item's own level counts as reached: with MinLevel 12 it is there in level 12 but not
        // in 11.
        if (GameConfig.Current.QueryById<UpgradableEntry>(linkId) is { } item) return LevelInfo.LevelId >= item.MinLevel;
        Log.Once(LogLevel.Error, $"[Level] The kitchen shows '{linkId}', which no table knows");
        // An id without a table entry counts as not there, so the kitchen can go on without it.
        return false;
    }

    /// <summary>
    /// The list is a copy, so callers may sort or shorten it without touching ProductContainers;
    /// the containers in it are the same objects.
    /// </summary>
    public List<ProductContainer> GetAllProductContainer() => [.. ProductContainers];

    public List<IngredientContainer> GetAllIngredientContainer() => [.. IngredientContainers];

    public float GetDevicesCookerTimerFlowRate(out bool isFlashWork)
    {
        isFlashWork = BuffStatusController.CookerIsFlashWork;
        return BuffStatusController.CookerTimerFlowRate;
    }

    public bool CheckDevicesIsSpeedUp(out float flowRate, out bool isFlashWork)
    {
        // isFlashWork is filled whatever this method returns, so it can be read even after false.
        // A rate of exactly 1 is normal speed and gives false.
        flowRate = GetDevicesCookerTimerFlowRate(out isFlashWork);
        return flowRate > 1;
    }

    public Vector3 GetRoleWorldPosition(PlayerType playerType) => _window?.GetRoleWorldPosition(playerType) ?? default;

    /// <summary>The icon of the limit that was broken.</summary>
    public Loader? GetLimitLoader(LevelResult levelResult) => _window?.GetLimitLoader(
        levelResult.BrokenLimit()
            ?? throw new ArgumentOutOfRangeException(nameof(levelResult), levelResult, "No limit is behind this result"));

    public void ThrowProduct(ProductContainer container)
    {
    }
}
