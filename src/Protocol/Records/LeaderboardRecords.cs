/*
 * Carries the ranking of one statistic to the game, and new values of statistics the other way;
 * both name the statistic by text. An entry extends UserProfile, so each row brings the player's
 * profile with its value and place.
 */
namespace Torvik.Quenbar.Protocol;

public static class StatisticNames
{
    public const string Trophy = "Trophy";
}

public sealed class GetLeaderboardRequest : ClientRequest
{
    public int StartPosition;
    public string StatisticName = "";
    public int MaxResultsCount;
    /// <summary>
    /// Version is 0 when left unset, so this flag tells a wanted version 0 from no choice.
    /// </summary>
    public bool UseSpecificVersion;
    public int Version;
}

public sealed class GetLeaderboardResult
{
    public List<LeaderboardEntry> Leaderboard = [];
}

public sealed class LeaderboardEntry : UserProfile
{
    public int StatValue;

    /// <summary>Counts from 0.</summary>
    public int Position;
}

public sealed class UpdateLeaderboardStats : ClientRequest
{
    public List<StatisticUpdate> Statistics = [];
}

public sealed class StatisticUpdate
{
    public string StatisticName = "";
    public int Value;
}
