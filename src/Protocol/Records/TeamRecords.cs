/*
 * Describes teams and their members as the team calls return them. Team profiles build up by
 * inheritance: the basic one serves rankings, the full one adds owner and rules, and three more
 * add what concerns the player's own team, a team to join or an invitation. Member profiles extend
 * UserProfile in the same manner. TeamLobby gathers the team, its members and the states of its
 * activities into one answer.
 */
namespace Torvik.Quenbar.Protocol;

public sealed class TeamEmblem
{
    public int Logo;
}

public class TeamBasicProfile
{
    public int TeamId;
    public string Name = "";
    public TeamEmblem Emblem = new();
    public int MaxSize;
    public int Size;
    public int Online;
    public int League;
    public int Xp;
    public int Lv;
    public int WeeklyActivity;
    public int WeeklyDonations;
    public int WeeklyStars;
    public string Country = "";
    public string CountryCode = "";
}

public class TeamProfile : TeamBasicProfile
{
    public string OwnerId = "";

    /// <summary>"Open", or "Close" for a private team.</summary>
    public string Type = "";

    /// <summary>The fewest trophies that a member must have.</summary>
    public int Requirement;

    public string Description = "";
    public string WelcomeMessage = "";
    public bool AutoRemoveMember;
}

/// <summary>
/// Check NextLvXp before dividing by it for a progress bar, since it can be 0 at the top level.
/// </summary>
public sealed class MyTeamProfile : TeamProfile
{
    /// <summary>Below 1 at the top level.</summary>
    public int NextLvXp;
}

public sealed class JoinableTeam : TeamProfile
{
    public bool HasRequested;
}

public sealed class TeamInvitation : TeamProfile
{
    public int InvitationId;
}

public class TeamMemberProfile : UserProfile
{
    public int Likes;
    public int Helps;
    public int Activity;
    public int Stars;
    public List<int> Donate = [];
    public List<int> Claim = [];
    public bool Online;
    public int LastOnlineTime;
    /// <summary>
    /// A DateTime, while LastOnlineTime is a whole number, so the two can't be compared without
    /// converting one.
    /// </summary>
    public DateTime JoinTeamTime;
}

/// <summary>A player who asks to join.</summary>
public sealed class TeamRequest : TeamMemberProfile
{
    public int RequestId;
}

public sealed class TeamMemberScore
{
    public string UserId = "";
    public int Score;
}

public sealed class TeamLobby
{
    /// <summary>Unix seconds, as every time here. It sets the game's clock.</summary>
    public int ServerTime;

    public MyTeamProfile TeamProfile = new();
    public List<TeamMemberProfile> TeamMembers = [];
    public TeamWeeklyClaim TeamWeeklyClaim = new();
    public TeamCheckin TeamCheckin = new();
    public TeamDonate TeamDonate = new();
    /// <summary>
    /// Scores carry only a user id; match them to TeamMembers by it to get names.
    /// </summary>
    public List<TeamMemberScore> TeamMemberLeagueScores = [];
}

public sealed class TeamWeeklyClaim
{
    /// <summary>
    /// Each activity brings its own clock reading, so the time left is ResetTime minus ServerTime:
    /// 4600 and 1000 give 3600 seconds.
    /// </summary>
    public int ServerTime;
    public int ResetTime;
    public bool Claimed;
    public List<RewardData> Rewards = [];
}

public sealed class TeamCheckin
{
    public int ServerTime;
    public int ResetTime;
    /// <summary>
    /// The opposite sense of Claimed in TeamWeeklyClaim: true means that the check-in is still
    /// open. Left unset, it reads as not possible, whereas an unset Claimed reads as not yet taken.
    /// </summary>
    public bool CanCheckin;
    public List<RewardData> Rewards = [];
}

public sealed class TeamDonate
{
    public int ServerTime;
    public int ResetTime;
    public List<TeamDonateInfo> TeamDonates = [];
}

public sealed class TeamDonateInfo
{
    public DonateType Type;

    /// <summary>The price of one donation.</summary>
    public int Amount;

    /// <summary>How many are allowed until the reset.</summary>
    public int Limit;

    /// <summary>
    /// Counts against Limit: with a limit of 3 and a count of 1, two donations of this type remain.
    /// </summary>
    public int DonateCount;
    public List<RewardData> Rewards = [];
}

public enum DonateType
{
    Gold = 0,
    Gem = 1,
    Item = 2,
}
