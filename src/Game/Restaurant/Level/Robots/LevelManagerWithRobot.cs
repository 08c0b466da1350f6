namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>Drives a level against a boss: it keeps the robot, and the player's lead over it decides the stars.</summary>
public sealed class LevelManagerWithRobot : LevelManager
{
    public static new LevelManagerWithRobot? Instance => LevelManager.Instance as LevelManagerWithRobot;

    /// <summary>Null before the level is initialised and after its end.</summary>
    public Robot? Robot { get; private set; }

    /// <summary>The robot's clock in seconds.</summary>
    public float RobotIntervalTime => Robot?.GetIntervalTime() ?? 0;

    /// <summary>What the robot has reached of the level's goal.</summary>
    public int GetRobotLevelGoal() => Robot?.RunTimeData.GetGameCurGoalValue(LevelGoal) ?? 0;

    protected override async Task InitData()
    {
        await base.InitData();
        Robot = await Robot.CreateAsync(LevelInfo);
    }

    protected override void CreateLevelReferee() =>
        LevelReferee = LevelRefereeFactory.Create(LevelInfo, LevelRuntimeData, Robot!.RunTimeData);

    protected override async Task GameStart()
    {
        await base.GameStart();
        Robot?.SetRolePosition(GetRoleWorldPosition(PlayerType.Opponent));
    }

    protected override void OnLevelUpdate()
    {
        base.OnLevelUpdate();
        Robot?.OnUpdate();
    }

    /// <summary>One star for each threshold that the lead has passed.</summary>
    protected override void SettleLevelScore()
    {
        var lead = LevelGoalReached - GetRobotLevelGoal();
        LevelScore = 1 + LevelInfo.LevelScore.FindLastIndex(threshold => threshold < lead);
    }

    protected override void OnDestroy()
    {
        Robot?.Dispose();
        Robot = null;
        base.OnDestroy();
    }
}
