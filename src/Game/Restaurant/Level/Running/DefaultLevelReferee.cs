using Torvik.Quenbar.EventDefine;

namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>Judges a player who cooks alone: when the time or the guests are over, the first star decides.</summary>
public class DefaultLevelReferee(LevelInfo levelInfo, LevelRuntimeData levelRuntimeData) : LevelReferee(levelInfo, levelRuntimeData)
{
    readonly int _targetValue = levelInfo.LevelScore[0];

    /// <summary>Seconds.</summary>
    public float RemainingTime => LevelInfo.LimitTimer - LevelRuntimeData.IntervalTime + LevelRuntimeData.ExtraLimitTimer;

    public int RemainingCustomerCount => LevelInfo.CustomerNum + LevelRuntimeData.ExtraCustomer - LevelRuntimeData.LeftCustomerCount;

    public virtual bool IsCompleteGoal() =>
        LevelInfo.LevelType == LevelType.SpecialRule || LevelRuntimeData.GetGameCurGoalValue(LevelInfo.LevelGoal) >= _targetValue;

    /// <summary>Every guest has come and gone.</summary>
    public virtual bool NoCustomer() => LevelRuntimeData.CustomerOver;

    protected override LevelResult CheckResult()
    {
        if (Status != LevelStatus.Running) return LevelResult.Normal;
        if (LevelManager.Instance?.GiveUp == true)
        {
            LevelEventDefine.StartSettlement.SendEventMessage();
            return LevelResult.GiveUp;
        }
        if (CheckSpecialConditions() is var broken and not LevelResult.Normal) return broken;
        if (!IsOver()) return LevelResult.Normal;
        LevelEventDefine.StartSettlement.SendEventMessage();
        if (CheckEffectsShowOver()) return Judge();
        ChangeStatus(LevelStatus.WaitFinish);
        return LevelResult.Settling;
    }

    /// <summary>A level that ended with its guests stays over: nobody can come any more.</summary>
    protected override LevelResult CheckSettling() => CheckEffectsShowOver() && (!EndsByTime || IsOver()) ? Judge() : LevelResult.Settling;

    bool EndsByTime => LevelInfo.LevelGoal == LevelGoal.GoalTime || LevelInfo.LimitTimer >= 1;

    bool IsOver() => EndsByTime ? RemainingTime <= 0 : NoCustomer();

    /// <summary>Whoever only has to last until the end has won by then.</summary>
    LevelResult Judge()
    {
        var won = EndsByTime ? LevelResult.TimeOverWin : LevelResult.CustomerOverWin;
        return LevelInfo.LevelGoal == LevelGoal.GoalTime || IsCompleteGoal() ? won : won + 1;
    }
}
