/*
 * Covers the life of a team: finding or creating one, joining and leaving, managing members, and
 * the shared check-ins, tasks, donations and weekly rewards. A callback method ties a route from
 * ApiCalls to its request and result types, and Post does the sending. The Task forms hand those
 * same methods to Ask, or to AskForNothing when the answer is ResultEmpty, so a change to a
 * callback method reaches its Task form as well. No team state is stored here: after a change,
 * callers use the answer or ask again.
 */
using Torvik.Quenbar.Protocol;

namespace Torvik.Quenbar.Server;

public static partial class ServerHttpApi
{
    /// <summary>
    /// The result type is inferred from onResult, so the callback's type argument is the one place
    /// that ties this route to GetTeamLobbyResult.
    /// </summary>
    public static void GetTeamLobby(GetTeamLobbyRequest request, Action<GetTeamLobbyResult>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.GetTeamLobby, request, onResult, onError);

    public static void CreateTeam(CreateTeamRequest request, Action<CreateTeamResult>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.CreateTeam, request, onResult, onError);

    /// <summary>
    /// Lists users to pick from for InviteUsers; it invites nobody itself.
    /// </summary>
    public static void GetInvitableUsers(
        GetInvitableUsersRequest request, Action<GetInvitableUsersResult>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.GetInvitableUsers, request, onResult, onError);

    /// <summary>
    /// Takes its own request and result types, apart from SearchTeam's, so the two lists cannot be
    /// swapped without converting them.
    /// </summary>
    public static void GetJoinableTeams(
        GetJoinableTeamsRequest request, Action<GetJoinableTeamsResult>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.GetJoinableTeams, request, onResult, onError);

    /// <summary>
    /// Reads join requests, which ApproveRequest and RejectRequest then settle; invitations run the
    /// other way and come from GetTeamInvitations.
    /// </summary>
    public static void GetTeamRequests(
        GetTeamRequestsRequest request, Action<GetTeamRequestsResult>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.GetTeamRequests, request, onResult, onError);

    /// <summary>
    /// Separate from GetLeaderboard in route and types, and offered with callbacks only.
    /// </summary>
    public static void GetTeamLeaderboard(
        GetTeamLeaderboardRequest request, Action<GetTeamLeaderboardResult>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.GetTeamLeaderboard, request, onResult, onError);

    /// <summary>
    /// Reads invitations, which AcceptInvitation and RejectInvitation then settle.
    /// </summary>
    public static void GetTeamInvitations(
        GetTeamInvitationsRequest request, Action<GetTeamInvitationsResult>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.GetTeamInvitations, request, onResult, onError);

    /// <summary>
    /// Has no Task form below, so code that awaits has to bridge the callbacks itself.
    /// </summary>
    public static void GetTeamDetails(
        GetTeamDetailsRequest request, Action<GetTeamDetailsResult>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.GetTeamDetails, request, onResult, onError);

    /// <summary>
    /// Only reads the check-in data; TeamCheckin is the call that checks in. The names differ by
    /// one word, so take care which one is wired to a button.
    /// </summary>
    public static void GetTeamCheckin(
        GetTeamCheckinRequest request, Action<GetTeamCheckinResult>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.GetTeamCheckin, request, onResult, onError);

    /// <summary>
    /// Reads the state of the weekly claim, while ClaimTeamWeeklyRewards does the claiming.
    /// </summary>
    public static void GetTeamWeeklyClaim(
        GetTeamWeeklyClaimRequest request, Action<GetTeamWeeklyClaimResult>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.GetTeamWeeklyClaim, request, onResult, onError);

    /// <summary>
    /// Reads donation data; TeamDonate is the call that gives.
    /// </summary>
    public static void GetTeamDonate(GetTeamDonateRequest request, Action<GetTeamDonateResult>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.GetTeamDonate, request, onResult, onError);

    /// <summary>
    /// The empty answer does not say what became of single users, so a caller can only tell that
    /// the request as a whole went through.
    /// </summary>
    public static void InviteUsers(InviteUsersRequest request, Action<ResultEmpty>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.InviteUsers, request, onResult, onError);

    /// <summary>
    /// Asks to join, and the answer is empty: membership does not follow from it. JoinTeam, by
    /// contrast, brings back a result.
    /// </summary>
    public static void RequestTeams(RequestTeamsRequest request, Action<ResultEmpty>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.RequestTeams, request, onResult, onError);

    /// <summary>
    /// Offered with callbacks only, like RequestTeams and ApproveRequest.
    /// </summary>
    public static void JoinTeam(JoinTeamRequest request, Action<JoinTeamResult>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.JoinTeam, request, onResult, onError);

    /// <summary>
    /// Concerns the player's own departure and returns data; RemoveMember, for someone else,
    /// answers empty.
    /// </summary>
    public static void LeaveTeam(LeaveTeamRequest request, Action<LeaveTeamResult>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.LeaveTeam, request, onResult, onError);

    public static void RemoveMember(RemoveMemberRequest request, Action<ResultEmpty>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.RemoveMember, request, onResult, onError);

    /// <summary>
    /// Hands over ownership with an empty answer, so any role the game has already read must be
    /// refreshed by the caller.
    /// </summary>
    public static void AssignTeamOwner(AssignTeamOwnerRequest request, Action<ResultEmpty>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.AssignTeamOwner, request, onResult, onError);

    /// <summary>
    /// Answers empty, while accepting returns a result; the two callbacks therefore cannot share
    /// one handler type.
    /// </summary>
    public static void RejectInvitation(RejectInvitationRequest request, Action<ResultEmpty>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.RejectInvitation, request, onResult, onError);

    public static void AcceptInvitation(
        AcceptInvitationRequest request, Action<AcceptInvitationResult>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.AcceptInvitation, request, onResult, onError);

    /// <summary>
    /// The doubled word in the request type is regular: the call's name, RejectRequest, plus the
    /// usual Request ending.
    /// </summary>
    public static void RejectRequest(RejectRequestRequest request, Action<ResultEmpty>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.RejectRequest, request, onResult, onError);

    /// <summary>
    /// Returns a result where RejectRequest answers empty, so code that handles both buttons needs
    /// two success handlers.
    /// </summary>
    public static void ApproveRequest(
        ApproveRequestRequest request, Action<ApproveRequestResult>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.ApproveRequest, request, onResult, onError);

    /// <summary>
    /// Withdraws a request, where RejectRequest turns one down; unlike the rejection, it brings
    /// back a result.
    /// </summary>
    public static void CancelRequest(CancelRequestRequest request, Action<CancelRequestResult>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.CancelRequest, request, onResult, onError);

    public static void SearchTeam(SearchTeamRequest request, Action<SearchTeamResult>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.SearchTeam, request, onResult, onError);

    /// <summary>
    /// The answer does not contain the changed profile, so a caller has to keep what it sent or
    /// read the team again.
    /// </summary>
    public static void UpdateTeamProfile(UpdateTeamProfileRequest request, Action<ResultEmpty>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.UpdateTeamProfile, request, onResult, onError);

    public static void TeamCheckin(TeamCheckinRequest request, Action<TeamCheckinResult>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.TeamCheckin, request, onResult, onError);

    public static void ClaimTeamWeeklyRewards(
        ClaimTeamWeeklyRewardsRequest request, Action<ClaimTeamWeeklyRewardsResult>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.ClaimTeamWeeklyRewards, request, onResult, onError);

    /// <summary>
    /// The request and result types are named after the task, without the Complete of the method
    /// and route; search for both forms when changing this call.
    /// </summary>
    public static void CompleteTeamTask(TeamTaskRequest request, Action<TeamTaskResult>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.CompleteTeamTask, request, onResult, onError);

    public static void TeamDonate(TeamDonateRequest request, Action<TeamDonateResult>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.TeamDonate, request, onResult, onError);
}

public static partial class ServerHttpApiAsync
{
    /// <summary>
    /// Completes with a result that may be null, so an awaiting caller must test it before reading
    /// the lobby.
    /// </summary>
    public static Task<GetTeamLobbyResult?> GetTeamLobbyAsync(GetTeamLobbyRequest request) =>
        Ask<GetTeamLobbyRequest, GetTeamLobbyResult>(ServerHttpApi.GetTeamLobby, request, "GetTeamLobby");

    public static Task<CreateTeamResult?> CreateTeamAsync(CreateTeamRequest request) =>
        Ask<CreateTeamRequest, CreateTeamResult>(ServerHttpApi.CreateTeam, request, "CreateTeam");

    public static Task<GetInvitableUsersResult?> GetInvitableUsersAsync(GetInvitableUsersRequest request) =>
        Ask<GetInvitableUsersRequest, GetInvitableUsersResult>(ServerHttpApi.GetInvitableUsers, request, "GetInvitableUsers");

    public static Task<GetJoinableTeamsResult?> GetJoinableTeamsAsync(GetJoinableTeamsRequest request) =>
        Ask<GetJoinableTeamsRequest, GetJoinableTeamsResult>(ServerHttpApi.GetJoinableTeams, request, "GetJoinableTeams");

    public static Task<GetTeamRequestsResult?> GetTeamRequestsAsync(GetTeamRequestsRequest request) =>
        Ask<GetTeamRequestsRequest, GetTeamRequestsResult>(ServerHttpApi.GetTeamRequests, request, "GetTeamRequests");

    public static Task<GetTeamInvitationsResult?> GetTeamInvitationsAsync(GetTeamInvitationsRequest request) =>
        Ask<GetTeamInvitationsRequest, GetTeamInvitationsResult>(ServerHttpApi.GetTeamInvitations, request, "GetTeamInvitations");

    public static Task<GetTeamCheckinResult?> GetTeamCheckinAsync(GetTeamCheckinRequest request) =>
        Ask<GetTeamCheckinRequest, GetTeamCheckinResult>(ServerHttpApi.GetTeamCheckin, request, "GetTeamCheckin");

    public static Task<GetTeamWeeklyClaimResult?> GetTeamWeeklyClaimAsync(GetTeamWeeklyClaimRequest request) =>
        Ask<GetTeamWeeklyClaimRequest, GetTeamWeeklyClaimResult>(ServerHttpApi.GetTeamWeeklyClaim, request, "GetTeamWeeklyClaim");

    public static Task<GetTeamDonateResult?> GetTeamDonateAsync(GetTeamDonateRequest request) =>
        Ask<GetTeamDonateRequest, GetTeamDonateResult>(ServerHttpApi.GetTeamDonate, request, "GetTeamDonate");

    /// <summary>
    /// The text passed along is "InviteUsersAsync", with the ending that most neighbours drop, so a
    /// search for it has to use that exact form.
    /// </summary>
    public static Task<ResultEmpty?> InviteUsersAsync(InviteUsersRequest request) =>
        AskForNothing(ServerHttpApi.InviteUsers, request, "InviteUsersAsync");

    /// <summary>
    /// Uses Ask, since leaving brings data back; RemoveMemberAsync below has only an empty answer
    /// and uses AskForNothing.
    /// </summary>
    public static Task<LeaveTeamResult?> LeaveTeamAsync(LeaveTeamRequest request) =>
        Ask<LeaveTeamRequest, LeaveTeamResult>(ServerHttpApi.LeaveTeam, request, "LeaveTeam");

    public static Task<ResultEmpty?> RemoveMemberAsync(RemoveMemberRequest request) =>
        AskForNothing(ServerHttpApi.RemoveMember, request, "RemoveMember");

    public static Task<ResultEmpty?> AssignTeamOwnerAsync(AssignTeamOwnerRequest request) =>
        AskForNothing(ServerHttpApi.AssignTeamOwner, request, "AssignTeamOwner");

    /// <summary>
    /// Even without data the return value matters: it is a nullable ResultEmpty, so null can be
    /// told apart from an answer.
    /// </summary>
    public static Task<ResultEmpty?> RejectInvitationAsync(RejectInvitationRequest request) =>
        AskForNothing(ServerHttpApi.RejectInvitation, request, "RejectInvitationAsync");

    /// <summary>
    /// Carries the Async ending in its text, as RejectInvitationAsync does, but names both types
    /// because accepting returns data.
    /// </summary>
    public static Task<AcceptInvitationResult?> AcceptInvitationAsync(AcceptInvitationRequest request) =>
        Ask<AcceptInvitationRequest, AcceptInvitationResult>(ServerHttpApi.AcceptInvitation, request, "AcceptInvitationAsync");

    public static Task<ResultEmpty?> RejectRequestAsync(RejectRequestRequest request) =>
        AskForNothing(ServerHttpApi.RejectRequest, request, "RejectRequest");

    public static Task<CancelRequestResult?> CancelRequestAsync(CancelRequestRequest request) =>
        Ask<CancelRequestRequest, CancelRequestResult>(ServerHttpApi.CancelRequest, request, "CancelRequest");

    public static Task<SearchTeamResult?> SearchTeamAsync(SearchTeamRequest request) =>
        Ask<SearchTeamRequest, SearchTeamResult>(ServerHttpApi.SearchTeam, request, "SearchTeam");

    public static Task<ResultEmpty?> UpdateTeamProfileAsync(UpdateTeamProfileRequest request) =>
        AskForNothing(ServerHttpApi.UpdateTeamProfile, request, "UpdateTeamProfile");

    public static Task<TeamCheckinResult?> TeamCheckinAsync(TeamCheckinRequest request) =>
        Ask<TeamCheckinRequest, TeamCheckinResult>(ServerHttpApi.TeamCheckin, request, "TeamCheckin");

    /// <summary>
    /// Must name ClaimTeamWeeklyRewardsResult, not GetTeamWeeklyClaimResult: the read and the claim
    /// have separate answers.
    /// </summary>
    public static Task<ClaimTeamWeeklyRewardsResult?> ClaimTeamWeeklyRewardsAsync(ClaimTeamWeeklyRewardsRequest request) =>
        Ask<ClaimTeamWeeklyRewardsRequest, ClaimTeamWeeklyRewardsResult>(
            ServerHttpApi.ClaimTeamWeeklyRewards, request, "ClaimTeamWeeklyRewards");

    /// <summary>
    /// Passes TeamTaskRequest and TeamTaskResult, the same pair as the callback method; a mismatch
    /// stops the build instead of failing at run time.
    /// </summary>
    public static Task<TeamTaskResult?> CompleteTeamTaskAsync(TeamTaskRequest request) =>
        Ask<TeamTaskRequest, TeamTaskResult>(ServerHttpApi.CompleteTeamTask, request, "CompleteTeamTask");

    public static Task<TeamDonateResult?> TeamDonateAsync(TeamDonateRequest request) =>
        Ask<TeamDonateRequest, TeamDonateResult>(ServerHttpApi.TeamDonate, request, "TeamDonate");
}
