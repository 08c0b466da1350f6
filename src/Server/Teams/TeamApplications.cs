/*
 * Handles the two ways into a team that need consent: a player asks and the owner approves, or the
 * owner invites and the player accepts. Each way has its own table, whose row is the proof that
 * Approve or Accept looks for before it calls Members.Enter. The checks for a free place run both
 * when a player asks and again at entry, since the team can fill up in between. The remaining
 * calls list, withdraw or turn down these rows.
 */
namespace Torvik.Quenbar.Hosting;

/// <summary>Players who ask to join a team, and teams that invite players.</summary>
sealed class TeamApplications : TeamFeature
{
    /// <summary>
    /// Limits the teams in one request and the players in one invitation.
    /// </summary>
    const int MostAtOnce = 20;

    public override void Map(Routes routes)
    {
        routes.Map<RequestTeamsRequest, ResultEmpty>(ApiCalls.RequestTeams, Request);
        routes.Map<CancelRequestRequest, CancelRequestResult>(ApiCalls.CancelRequest, (call, request) =>
        {
            // The player comes from the call and not from the request, so only one's own request
            // can be cancelled.
            DropRequest(call, request.TeamId, call.Player);
            return new();
        });
        routes.Map<GetTeamRequestsRequest, GetTeamRequestsResult>(ApiCalls.GetTeamRequests, GetRequests);
        routes.Map<ApproveRequestRequest, ApproveRequestResult>(ApiCalls.ApproveRequest, Approve);
        routes.Map<RejectRequestRequest, ResultEmpty>(ApiCalls.RejectRequest, Reject, Access.NamesAnotherPlayer);
        routes.Map<GetInvitableUsersRequest, GetInvitableUsersResult>(ApiCalls.GetInvitableUsers, GetInvitable);
        routes.Map<InviteUsersRequest, ResultEmpty>(ApiCalls.InviteUsers, Invite);
        routes.Map<GetTeamInvitationsRequest, GetTeamInvitationsResult>(ApiCalls.GetTeamInvitations, GetInvitations);
        routes.Map<AcceptInvitationRequest, AcceptInvitationResult>(ApiCalls.AcceptInvitation, Accept);
        routes.Map<RejectInvitationRequest, ResultEmpty>(ApiCalls.RejectInvitation, Decline);
    }

    public ResultEmpty Request(Call call, RequestTeamsRequest request)
    {
        call.RequireNoTeam();
        // At least one team must be named, unlike in Invite, where an empty list passes and does
        // nothing.
        Require.Within(request.Teams.Count, 1, MostAtOnce, "The number of teams");
        // Select is lazy: each team is loaded, checked and written before the next is loaded. A
        // refusal for the third team therefore comes after the first two INSERTs have run.
        foreach (var team in request.Teams.Select(id => TeamRow.Get(call, id)))
        {
            Members.RequirePlace(team);
            call.RequireTrophies(team);
            // A row that conflicts with a stored one is skipped without an error, and the stored
            // row keeps its id and time.
            call.Db.Execute(
                "INSERT INTO team_requests (id, team, player, made) VALUES (@next, @Id, @Player, @Now) ON CONFLICT DO NOTHING",
                new { next = call.NextId("team_requests"), team.Id, call.Player, call.Now });
        }
        return new();
    }

    /// <summary>An applicant who has joined another team meanwhile is named as such; that has dropped the request already.</summary>
    public ApproveRequestResult Approve(Call call, ApproveRequestRequest request)
    {
        // The owner's right is checked on the original call, before the player is exchanged below.
        call.RequireOwner(request.TeamId);
        // A copy of the call that acts for the applicant. RequireNoTeam and Enter work on the
        // call's player, so with the original call they would test and move the owner.
        var applicant = call with { Player = request.ApprovedUserId };
        applicant.RequireNoTeam();
        // The count is read as a bool: 0 is false, anything else true.
        var hasAsked = call.Db.ExecuteScalar<bool>(
            "SELECT COUNT(*) FROM team_requests WHERE team = @TeamId AND player = @Player", new { request.TeamId, applicant.Player });
        if (!hasAsked) throw new Refusal("That player does not ask to join");
        // The team may have filled since the request was made, so its place is checked again.
        Members.RequirePlace(TeamRow.Get(call, request.TeamId));
        Members.Enter(applicant, request.TeamId);
        // Read after Enter, so that the profile already carries the team and the time of joining.
        // The owner's call is passed here.
        return new() { ApprovedUser = PlayerRow.Get(call, applicant.Player).ToMember<TeamMemberProfile>(call, Channel) };
    }

    public ResultEmpty Invite(Call call, InviteUsersRequest request)
    {
        call.RequireOwner(request.TeamId);
        Require.Within(request.Users.Count, 0, MostAtOnce, "The number of players");
        foreach (var player in request.Users)
        {
            // The SELECT yields no row for an unknown id or for a player who is in a team already.
            // Such entries are passed over, and the rest of the list is still invited.
            call.Db.Execute(
                """
                INSERT INTO team_invitations (id, team, player, made)
                SELECT @next, @TeamId, id, @Now FROM players WHERE id = @player AND id NOT IN (SELECT player FROM team_members)
                ON CONFLICT DO NOTHING
                """,
                new { next = call.NextId("team_invitations"), request.TeamId, player, call.Now });
        }
        return new();
    }

    /// <summary>An invitation opens a private team, and asks for no trophies.</summary>
    public AcceptInvitationResult Accept(Call call, AcceptInvitationRequest request)
    {
        call.RequireNoTeam();
        var team = TeamRow.Get(call, request.TeamId);
        // The stored invitation is what admits the player, so it must be found before Enter is
        // called.
        var isInvited = call.Db.ExecuteScalar<bool>(
            "SELECT COUNT(*) FROM team_invitations WHERE team = @Id AND player = @Player", new { team.Id, call.Player });
        if (!isInvited) throw new Refusal("There is no such invitation");
        Members.RequirePlace(team);
        Members.Enter(call, team.Id);
        // The lobby is built after Enter, with the caller already in the team.
        return new() { TeamLobby = Lobbies.Lobby(call, team.Id) };
    }

    GetTeamRequestsResult GetRequests(Call call, GetTeamRequestsRequest request)
    {
        call.RequireOwner(request.TeamId);
        var result = new GetTeamRequestsResult();
        // Ids fall from row to row, so the last one leads to the next page. With requests 9, 7 and
        // 4 and a limit of 2, the first page holds 9 and 7; asking with RequestId 7 and Past set
        // then gives 4.
        var rows = call.Db.Query<(int, string)>(
            "SELECT id, player FROM team_requests WHERE team = @TeamId AND id < @below ORDER BY id DESC LIMIT @limit",
            new { request.TeamId, below = Below(request.RequestId, request.Past), limit = Page(request.Limit) });
        foreach (var (id, player) in rows)
        {
            // Each applicant costs further queries, for the player and for the cards; Page bounds
            // how many there can be.
            var applicant = PlayerRow.Get(call, player).ToMember<TeamRequest>(call, Channel);
            applicant.RequestId = id;
            result.TeamRequests.Add(applicant);
        }
        return result;
    }

    static ResultEmpty Reject(Call call, RejectRequestRequest request)
    {
        call.RequireOwner(request.TeamId);
        // The other player is named by the request, so the owner check above must come first.
        DropRequest(call, request.TeamId, request.UserId);
        return new();
    }

    /// <summary>
    /// Deleting a request that does not exist is no error, so cancelling or rejecting twice has the
    /// same result as once.
    /// </summary>
    static void DropRequest(Call call, int team, string? player) =>
        call.Db.Execute("DELETE FROM team_requests WHERE team = @team AND player = @player", new { team, player });

    GetInvitableUsersResult GetInvitable(Call call, GetInvitableUsersRequest request)
    {
        call.RequireOwner(request.TeamId);
        // Where puts this text straight after WHERE, so it can also carry the order and the limit.
        // Players without a team who were seen last come first.
        var players = PlayerRow.Where(
            call, "m.team IS NULL AND p.trophy >= @Requirement ORDER BY p.seen DESC, p.id LIMIT @limit",
            new { request.Requirement, limit = Page(request.Limit) });
        return new() { InvitableUsers = [.. players.Select(player => player.ToMember<TeamMemberProfile>(call, Channel))] };
    }

    GetTeamInvitationsResult GetInvitations(Call call, GetTeamInvitationsRequest request)
    {
        var result = new GetTeamInvitationsResult();
        // Selects by the invited player over all teams, so no ownership or membership is asked
        // for. Pages work as in GetRequests.
        var rows = call.Db.Query<(int, int)>(
            "SELECT id, team FROM team_invitations WHERE player = @Player AND id < @below ORDER BY id DESC LIMIT @limit",
            new { call.Player, below = Below(request.InvitationId, request.Past), limit = Page(request.Limit) });
        foreach (var (id, team) in rows)
        {
            var invitation = TeamRow.Get(call, team).ToProfile<TeamInvitation>(Values);
            invitation.InvitationId = id;
            result.TeamInvitations.Add(invitation);
        }
        return result;
    }

    static ResultEmpty Decline(Call call, RejectInvitationRequest request)
    {
        // Touches only the caller's own invitation, and does nothing if there is none.
        call.Db.Execute("DELETE FROM team_invitations WHERE team = @TeamId AND player = @Player", new { request.TeamId, call.Player });
        return new();
    }
}
