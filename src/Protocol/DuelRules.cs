namespace Torvik.Quenbar.Protocol;

/// <summary>What game and server must agree on for a duel.</summary>
public static class DuelRules
{
    public const string Configuration = "cooking-pvp-season-matchmaking-config";

    /// <summary>Pairs a player with the robot that runs in the player's own game.</summary>
    public const string PairConfiguration = "cooking-pvp-season-matchmaking-pair-config";

    public const string RobotUserId = "-1";

    /// <summary>Emotes are numbered from 1 to this.</summary>
    public const int Emotes = 5;

    /// <summary>Of a duel's score, a rating or legend points: far above what can be earned.</summary>
    public const int HighestScore = 999_999;

    public static int InRange(int score) => Math.Clamp(score, 0, HighestScore);
}
