using Torvik.Quenbar.Duel.Robots;
using Torvik.Quenbar.Protocol;

namespace Torvik.Quenbar.Duel;

/// <summary>Decides whether a robot stands in for the opponent, and keeps that robot.</summary>
public sealed class RobotManager
{
    public const float ByTheRules = -1;

    IRobot? _robot;

    /// <summary>The chance of a robot, from 0 to 1, in place of the rules. On the game's own server there is nobody else.</summary>
    public float MatchmakingRobotDebugWeight = Game.Current.Find<ServerLink>()?.Name == ServerLink.Own ? 1 : ByTheRules;

    /// <summary>Beginners and players on a losing streak get one; so do, sometimes, good players on a winning streak.</summary>
    public bool IsMatchmakingWithRobot()
    {
        var draw = Game.Current.Random.NextSingle();
        if (MatchmakingRobotDebugWeight != ByTheRules) return draw < MatchmakingRobotDebugWeight;
        var form = PlayerForm.Current;
        if (form.IsBeginner && RestaurantPvpProfile.Current.GetSelfLastSeasonTierData().Tier == 1) return true;
        if (form.Tier >= 3 && form.IsWinning) return draw < Math.Min(0.1f * form.Wins, 0.7f);
        return form.IsLosing;
    }

    public void StartMatchmaking()
    {
        ClearRobot();
        _robot = new Robot();
        _robot.StartMatchmaking();
    }

    public void StopMatchmaking()
    {
        _robot?.StopMatchmaking();
        ClearRobot();
    }

    public void ClearRobot()
    {
        _robot?.OnDispose();
        _robot = null;
    }
}
