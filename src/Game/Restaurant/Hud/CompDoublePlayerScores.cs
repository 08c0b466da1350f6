/*
 * Shows the scores of both sides as numbers that count up to their new value. For each side a
 * field remembers the last value shown, and CountTo starts from it and then replaces it.
 * OnFlyGoalTargetEnd reads the totals from the level, while OpponentLevelScoreChanged brings the
 * robot's score in the message.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Hud;

/// <summary>The scores of the player and the robot, with the goal's icon between them.</summary>
public sealed class CompDoublePlayerScores : CompScores
{
    [Child] readonly Text _textOpponentScore = null!;

    // What the numbers show or are counting towards
    int _selfOriginValue;
    int _opponentOriginValue;

    public Text TextOpponentScore => _textOpponentScore;

    protected override void OnConstruct()
    {
        base.OnConstruct();
        Listen<LevelEventDefine.LevelGoalChangedByCard>(message => OnFlyGoalTargetEnd(message.PlayerType));
        Listen<LevelEventDefine.OpponentLevelScoreChanged>(message => CountTo(message.Score, _textOpponentScore, ref _opponentOriginValue));
    }

    public override void Init()
    {
        base.Init();
        _textOpponentScore.Value = "0";
        // Cleared together with the texts, or the first count would start from an old number.
        _selfOriginValue = _opponentOriginValue = 0;
    }

    public override void FlyGoalTarget(Vector2 initPos, bool updateGoal, PlayerType playerType) =>
        FlyGoalTarget(initPos, playerType == PlayerType.Opponent ? _textOpponentScore : TextSelfScore, updateGoal, playerType);

    protected override void OnFlyGoalTargetEnd(PlayerType playerType)
    {
        if (LevelManagerWithRobot.Instance is not { } level) return;
        // The whole total is read instead of adding a step, so a repeated call cannot count
        // anything twice.
        if (playerType == PlayerType.Opponent) CountTo(level.GetRobotLevelGoal(), _textOpponentScore, ref _opponentOriginValue);
        else CountTo(level.LevelGoalReached, TextSelfScore, ref _selfOriginValue);
    }

    /// <summary>
    /// With an origin of 40 and a value of 55, the text goes from 40 to 55 and the next count
    /// starts at 55.
    /// </summary>
    static void CountTo(int value, Text text, ref int origin)
    {
        UpdateValue(origin, text, value);
        origin = value;
    }
}
