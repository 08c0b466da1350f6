/*
 * Holds the requests and answers for a team's life: finding, creating and joining one, invitations
 * and join requests, membership, and the daily and weekly activities. Entering a team by creation,
 * joining or invitation answers with a whole TeamLobby, so the game can show the team without
 * another call. Activities that earn something answer with a TeamProgress, some together with the
 * activity's new state. The profiles inside come from the team records.
 */
namespace Torvik.Quenbar.Protocol;

public sealed class GetTeamLobbyRequest : ClientRequest
{
    /// <summary>
    /// Starts at -1, the mark that GetInGameEventRequest uses for an event the game doesn't hold; 0
    /// could be taken for an id.
    /// </summary>
    public int LeagueEventId = -1;
}

public sealed class GetTeamLobbyResult
{
    /// <summary>Null for a player without a team.</summary>
    public TeamLobby? TeamLobby;

    public List<JoinableTeam> JoinableTeams = [];
    public List<TeamProfile> InvitingTeams = [];
}

/// <summary>
/// Not sealed because UpdateTeamProfileRequest adds a team id to it. An update therefore carries
/// the full set of fields, and one left unset holds its default, such as an empty Description, and
/// not a sign for "unchanged". Fill in the current values first.
/// </summary>
public class CreateTeamRequest : ClientRequest
{
    public string Name = "";
    /// <summary>
    /// One of TeamTypes. The empty default is neither of them, so it has to be set.
    /// </summary>
    public string Type = "";
    public TeamEmblem Emblem = new();
    public int Requirement;
    public string Description = "";
    public string WelcomeMessage = "";
    public bool AutoRemoveMember;
}

public sealed class CreateTeamResult
{
    public TeamLobby TeamLobby = new();
}

public sealed class UpdateTeamProfileRequest : CreateTeamRequest
{
    public int TeamId;
}

public sealed class GetJoinableTeamsRequest : ClientRequest
{
    public int Limit = 20;
    public int Requirement;
}

public sealed class GetJoinableTeamsResult
{
    public List<JoinableTeam> JoinableTeams = [];
}

public sealed class SearchTeamRequest : ClientRequest
{
    public string SearchText = "";
    /// <summary>
    /// Starts at 0, unlike the 20 in GetJoinableTeamsRequest, so the caller sets it.
    /// </summary>
    public int Limit;
}

public sealed class SearchTeamResult
{
    public List<JoinableTeam> Teams = [];
}

public sealed class JoinTeamRequest : ClientRequest
{
    public int TeamId;
    public bool IsInvited;
}

public sealed class JoinTeamResult
{
    public TeamLobby TeamLobby = new();
}

public sealed class RequestTeamsRequest : ClientRequest
{
    /// <summary>
    /// Several teams can be asked at once, but CancelRequestRequest takes back one at a time.
    /// </summary>
    public List<int> Teams = [];
}

public sealed class CancelRequestRequest : ClientRequest
{
    public int TeamId;
}

public sealed class CancelRequestResult
{
    /// <summary>
    /// Read with the count below: a limit of 5 and a count of 2 leave 3 requests for the day.
    /// </summary>
    public int RequestDailyLimit;
    public int RequestDailyCount;
}

public sealed class GetTeamInvitationsRequest : ClientRequest
{
    public int Limit = 10;
    /// <summary>
    /// Works with Past as a place in the list, like MsgId in GetMessagesRequest.
    /// GetTeamRequestsRequest has the same pair with RequestId.
    /// </summary>
    public int InvitationId;
    public bool Past;
}

public sealed class GetTeamInvitationsResult
{
    public List<TeamInvitation> TeamInvitations = [];
}

public sealed class AcceptInvitationRequest : ClientRequest
{
    /// <summary>
    /// An invitation is accepted or rejected by its team, not by its InvitationId. TeamInvitation
    /// inherits the TeamId to pass here.
    /// </summary>
    public int TeamId;
}

public sealed class AcceptInvitationResult
{
    public TeamLobby TeamLobby = new();
}

public sealed class RejectInvitationRequest : ClientRequest
{
    public int TeamId;
}

public sealed class LeaveTeamRequest : ClientRequest
{
    public int TeamId;
}

public sealed class LeaveTeamResult
{
    /// <summary>
    /// Teams to choose from next, so leaving needs no separate call for them.
    /// </summary>
    public List<JoinableTeam> JoinableTeams = [];
}

public sealed class GetTeamRequestsRequest : ClientRequest
{
    public int TeamId;
    public int Limit = 20;
    public int RequestId;
    public bool Past;
}

public sealed class GetTeamRequestsResult
{
    public List<TeamRequest> TeamRequests = [];
}

public sealed class ApproveRequestRequest : ClientRequest
{
    /// <summary>
    /// The approved player has a separate field here, while RejectRequestRequest names its player
    /// in the inherited UserId. Don't fill the two alike.
    /// </summary>
    public string ApprovedUserId = "";
    public int TeamId;
}

public sealed class ApproveRequestResult
{
    public TeamMemberProfile ApprovedUser = new();
}

/// <summary>Its user id names the player who is rejected.</summary>
public sealed class RejectRequestRequest : ClientRequest
{
    public int TeamId;
}

public sealed class GetInvitableUsersRequest : ClientRequest
{
    public int TeamId;
    public int Limit = 20;
    public int Requirement;
}

public sealed class GetInvitableUsersResult
{
    public List<TeamMemberProfile> InvitableUsers = [];
}

public sealed class InviteUsersRequest : ClientRequest
{
    public int TeamId;
    public List<string> Users = [];
}

public sealed class AssignTeamOwnerRequest : ClientRequest
{
    public int TeamId;
    public string NewOwnerId = "";
}

public sealed class RemoveMemberRequest : ClientRequest
{
    public int TeamId;
    public string MemberId = "";
}

public sealed class GetTeamCheckinRequest : ClientRequest
{
    public int TeamId;
}

public sealed class GetTeamCheckinResult
{
    public TeamCheckin TeamCheckin = new();
}

/// <summary>Where a team stands after a member has done something for it.</summary>
public class TeamProgress
{
    public int Xp;
    public int Lv;
    public int NextLvXp;
    public int WeeklyActivity;
}

public sealed class TeamCheckinRequest : ClientRequest
{
    public int TeamId;
}

/// <summary>
/// Brings both the team's new totals and the new check-in state, so both can be refreshed from one
/// answer.
/// </summary>
public sealed class TeamCheckinResult : TeamProgress
{
    public TeamCheckin TeamCheckin = new();
}

public sealed class GetTeamWeeklyClaimRequest : ClientRequest
{
    public int TeamId;
}

public sealed class GetTeamWeeklyClaimResult
{
    public TeamWeeklyClaim TeamWeeklyClaim = new();
}

public sealed class ClaimTeamWeeklyRewardsRequest : ClientRequest
{
    public int TeamId;
}

public sealed class ClaimTeamWeeklyRewardsResult : TeamProgress
{
    public TeamWeeklyClaim TeamWeeklyClaim = new();
}

public sealed class GetTeamDonateRequest : ClientRequest
{
    public int TeamId;
}

public sealed class GetTeamDonateResult
{
    public TeamDonate TeamDonate = new();
}

public sealed class TeamDonateRequest : ClientRequest
{
    public int TeamId;
    /// <summary>
    /// Gold is 0, so a request that doesn't set the type asks for a gold donation.
    /// </summary>
    public DonateType Type;
}

/// <summary>
/// Holds the team's totals alone. Unlike the check-in and weekly claim answers it has no new
/// donation state; GetTeamDonateRequest fetches the counts.
/// </summary>
public sealed class TeamDonateResult : TeamProgress;

public sealed class TeamTaskRequest : ClientRequest
{
    public int TeamId;
    /// <summary>
    /// The request states the amounts to add, and the answer gives the team's standing through
    /// TeamProgress.
    /// </summary>
    public int AddXp;
    public int AddActivity;
    public string TaskType = "";
}

public sealed class TeamTaskResult : TeamProgress;

public sealed class GetTeamLeaderboardRequest : ClientRequest
{
    public int TeamId;
    public int StartPosition;
    public int Limit;
}

public sealed class GetTeamLeaderboardResult
{
    public List<TeamBasicProfile> Leaderboard = [];
}

public sealed class GetTeamDetailsRequest : ClientRequest
{
    public int TeamId;
}

public sealed class GetTeamDetailsResult
{
    /// <summary>
    /// Stands beside the profile because TeamProfile has no such field; in lists JoinableTeam
    /// carries its own HasRequested.
    /// </summary>
    public bool IsRequested;
    public TeamProfile TeamProfile = new();
    public List<TeamMemberProfile> TeamMembers = [];
}
