/*
 * Sends the server join requests, invitations and the answers to both, as extension methods on
 * TeamManager, which supplies the player's and the team's ids. The server wrappers give null for a
 * failure, and the methods pass that on as false or null, mostly after team.Failed has logged it.
 * RequestTeam goes through TeamMembership.Knock, and ApproveRequest calls RequestApi itself, since
 * its caller wants the error code. Of the shared state, this code changes just the set of invited
 * users, after an invitation has been sent.
 */
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Server;
using static Torvik.Quenbar.Server.ServerHttpApiAsync;

namespace Torvik.Quenbar.Team;

/// <summary>Requests to join and invitations, from both sides. A list is null after a failure, and empty when there is nothing.</summary>
public static class TeamApplications
{
    /// <summary>What <see cref="ApproveRequest"/> gives for a success.</summary>
    public const int Approved = -1;

    public const int InvitationsPerPage = 10;

    /// <summary>Tells the player what keeps him out.</summary>
    public static async Task<bool> RequestTeam(this TeamManager team, int teamId)
    {
        var request = new RequestTeamsRequest { UserId = team.SelfUserId, Teams = [teamId] };
        // Knock also says whether the player has already been given a reason. The general network
        // tip follows when he has not, so that he does not see two tips for one failure.
        var (answer, isExplained) = await TeamMembership.Knock<RequestTeamsRequest, ResultEmpty>(ServerHttpApi.RequestTeams, request);
        if (answer != null) return true;
        if (!isExplained) team.ShowNetworkAnomalyTips();
        return team.Failed("RequestTeams");
    }

    /// <summary>Tells the player when it has failed.</summary>
    public static async Task<bool> CancelRequest(this TeamManager team, int teamId)
    {
        if (await CancelRequestAsync(new() { UserId = team.SelfUserId, TeamId = teamId }) != null) return true;
        team.ShowNetworkAnomalyTips();
        return team.Failed();
    }

    /// <summary>
    /// Without a team SelfTeamId is NoTeam, so the request goes out with -1 as its team.
    /// </summary>
    public static Task<GetTeamRequestsResult?> GetSelfTeamRequests(this TeamManager team) => team.GetTeamRequests(team.SelfTeamId);

    public static async Task<GetTeamRequestsResult?> GetTeamRequests(this TeamManager team, int teamId)
    {
        var result = await GetTeamRequestsAsync(new() { UserId = team.SelfUserId, TeamId = teamId, Limit = TeamMembership.Page });
        if (result == null) team.Failed();
        return result;
    }

    /// <returns><see cref="Approved"/>, or the server's error code.</returns>
    public static async Task<int> ApproveRequest(this TeamManager team, string fromUser)
    {
        // A ServerHttpException becomes its error code here, while other exceptions pass on to the
        // caller. Success and failure share one int, so Approved has to differ from every code the
        // server uses.
        try
        {
            await RequestApi<ApproveRequestRequest, ApproveRequestResult>(
                ServerHttpApi.ApproveRequest, new() { UserId = team.SelfUserId, TeamId = team.SelfTeamId, ApprovedUserId = fromUser });
            return Approved;
        }
        catch (ServerHttpException error)
        {
            team.Failed();
            return error.ErrorCode;
        }
    }

    /// <summary>
    /// The right side of || runs after a null answer: Failed logs the operation and supplies the
    /// false.
    /// </summary>
    public static async Task<bool> RejectRequest(this TeamManager team, string fromUser) =>
        await RejectRequestAsync(new() { UserId = fromUser, TeamId = team.SelfTeamId }) != null || team.Failed();

    public static async Task<List<TeamMemberProfile>?> GetInvitableUsers(this TeamManager team)
    {
        // Without a team the list is empty and no request is sent, so the caller does not take it
        // for a failure.
        if (team.TeamProfile is not { } profile) return [];
        // The higher of the two bounds goes out: with a team requirement of 300 and an unlock
        // value of 500, the server is asked for 500.
        var result = await GetInvitableUsersAsync(new()
        {
            UserId = team.SelfUserId,
            TeamId = profile.TeamId,
            Limit = TeamMembership.Page,
            Requirement = Math.Max(profile.Requirement, EntryUnlockHelper.UnlockExp(SharedConsts.TeamSystemId)),
        });
        if (result == null) team.Failed();
        return result?.InvitableUsers;
    }

    public static Task<bool> InviteUsers(this TeamManager team, string userId) => team.InviteUsers([userId]);

    /// <summary>Only players whose invitation has arrived count as invited.</summary>
    public static async Task<bool> InviteUsers(this TeamManager team, List<string>? users)
    {
        // Null or an empty list counts as done, without a request.
        if (users is not { Count: > 0 }) return true;
        var result = await InviteUsersAsync(new() { UserId = team.SelfUserId, TeamId = team.SelfTeamId, Users = users });
        if (result == null) return team.Failed();
        team.AddAlreadyInvitedUserId(users);
        return true;
    }

    /// <summary>The newest, or with <paramref name="past"/> those older than the one named.</summary>
    public static async Task<List<TeamInvitation>?> GetTeamInvitations(this TeamManager team, int invitationId, bool past)
    {
        // A failure gives null here without a line in the log, unlike in GetTeamRequests.
        var result = await GetTeamInvitationsAsync(
            new() { UserId = team.SelfUserId, Limit = InvitationsPerPage, InvitationId = invitationId, Past = past });
        return result?.TeamInvitations;
    }

    public static async Task<bool> RejectInvitation(this TeamManager team, int teamId) =>
        await RejectInvitationAsync(new() { UserId = team.SelfUserId, TeamId = teamId }) != null || team.Failed();
}
