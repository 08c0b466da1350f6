namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>Judges a level against a boss: the player must be ahead at the end, a tie is lost.</summary>
public sealed class PveWithRobotLevelReferee(LevelInfo levelInfo, LevelRuntimeData levelRuntimeData, RobotRunTimeData robotRunTimeData)
    : DefaultLevelReferee(levelInfo, levelRuntimeData)
{
    public int GetCurLevelGoal() => LevelRuntimeData.GetGameCurGoalValue(LevelInfo.LevelGoal);

    public bool IsWin() =>
        LevelInfo.LevelType == LevelType.SpecialRule || robotRunTimeData.GetGameCurGoalValue(LevelInfo.LevelGoal) < GetCurLevelGoal();

    public override bool IsCompleteGoal() => IsWin();

    /// <summary>Where each side has guests of its own, the robot's must be gone too.</summary>
    public override bool NoCustomer() => base.NoCustomer() && (!LevelInfo.LevelEntry.CustomerStandAlone || robotRunTimeData.CustomerOver);
}
