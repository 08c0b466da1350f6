/*
 * Carries the duel season: its configuration with the rewards by tier and class, the player's
 * standing, and the update of that standing. The calls name the season by its event id.
 */
namespace Torvik.Quenbar.Protocol;

/// <summary>The configuration of the duel season's event.</summary>
public sealed class CookingPvpConfig
{
    public int Requirement;
    public CookingPvpRankRewardConfig RankRewardConfig = new();
}

public sealed class CookingPvpRankRewardConfig
{
    public List<CookingPvpRankReward> RankRewards = [];
}

public sealed class CookingPvpRankReward
{
    /// <summary>
    /// A reward covers one tier and a span of classes. Since classes count down, a HighestTierClass
    /// of 1 and a LowestTierClass of 3 cover 1, 2 and 3: test for at least the highest and at most
    /// the lowest.
    /// </summary>
    public int Tier;

    /// <summary>The smaller number: classes count down.</summary>
    public int HighestTierClass;

    public int LowestTierClass;
    public List<RewardData> Rewards = [];
}

public sealed class GetCookingPvpSeasonUserDataRequest : ClientRequest
{
    public int EventId;
}

public sealed class GetCookingPvpSeasonUserDataResult
{
    public int EventId;
    public int LegendRank;
    public int Score;
    public int Ranking;
    public int Division;
    public int Stars;
    public int LastRanking;
    public int LastDivision;
    public int EloScore;
    public EventStatus Status;
}

public sealed class UpdateCookingPvpSeasonUserScoreRequest : ClientRequest
{
    public int EventId;
    public int Score;
    public int Ranking;
    public int Division;
    public int Stars;
    public int EloScore;
}

/// <summary>
/// Mirrors the request's fields and adds LegendRank, which the request can't set.
/// </summary>
public sealed class UpdateCookingPvpSeasonUserScoreResult
{
    public int EventId;
    public int LegendRank;
    public int Score;
    public int Ranking;
    public int Division;
    public int Stars;
    public int EloScore;
}
