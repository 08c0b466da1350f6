using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Duel;

/// <summary>Ends a duel with its clock, at once, so that both sides stop together. It knows no pause and names no winner.</summary>
public sealed class PvpLevelReferee(LevelInfo levelInfo, LevelRuntimeData levelRuntimeData) : LevelReferee(levelInfo, levelRuntimeData)
{
    /// <summary>Seconds that a corrected clock may be off by rounding.</summary>
    const float Rounding = 0.001f;

    public override bool ChangeStatus(LevelStatus status, bool force = false) =>
        status != LevelStatus.Paused && base.ChangeStatus(status, force);

    protected override LevelResult CheckResult()
    {
        var remaining = LevelInfo.LimitTimer - LevelRuntimeData.IntervalTime + LevelRuntimeData.ExtraLimitTimer;
        if (Status != LevelStatus.Running || remaining > Rounding) return LevelResult.Normal;
        LevelEventDefine.StartSettlement.SendEventMessage();
        return LevelResult.TimeOverWin;
    }

    protected override LevelResult CheckSettling() => LevelResult.TimeOverWin;
}
