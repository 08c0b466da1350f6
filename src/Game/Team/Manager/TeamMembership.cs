/*
 * Sends the player's team requests to the server and carries the answers over into the TeamManager
 * that the methods extend. Joining and accepting share one path: Join raises the manager's flag,
 * Knock sends and shows a refusal, LookAgain asks for the lobby when the outcome is unclear, and
 * Enter lowers the flag and stores the lobby. Founding ends in Enter too, but is sent through
 * OpenDealsProfile because it has a price. When joining or leaving, a missing answer is not yet a
 * failure: the lobby is fetched first.
 */
using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Server;
using Torvik.Quenbar.Team.Model;
using static Torvik.Quenbar.Server.ServerHttpApiAsync;

namespace Torvik.Quenbar.Team;

/// <summary>Finding, joining, founding, leading and leaving a team.</summary>
public static class TeamMembership
{
    internal const int Page = 20;

    const double LongestLook = 3;   // seconds, behind the loading window

    public static async Task<bool> GetJoinableTeams(this TeamManager team)
    {
        var trophies = GameSave.Current.Get<PlayerGrowthProfile>().Exp;
        var result = await GetJoinableTeamsAsync(new() { UserId = team.SelfUserId, Limit = Page, Requirement = trophies });
        if (result == null) return team.Failed();
        team.SetJoinableTeamsData(result.JoinableTeams);
        return true;
    }

    /// <summary>Null after a failure, so that it can be told from finding nothing.</summary>
    public static async Task<List<JoinableTeam>?> SearchTeam(this TeamManager team, string searchText)
    {
        var result = await SearchTeamAsync(new() { UserId = team.SelfUserId, SearchText = searchText, Limit = Page });
        if (result == null) team.Failed();
        return result?.Teams;
    }

    /// <summary>Tells the player what keeps him out.</summary>
    public static async Task<bool> JoinTeam(this TeamManager team, int teamId)
    {
        var request = new JoinTeamRequest { UserId = team.SelfUserId, TeamId = teamId };
        // Failed() runs only when Join gives false, and that includes the refusals for which Knock
        // has already shown a tip.
        return await team.Join<JoinTeamRequest, JoinTeamResult>(ServerHttpApi.JoinTeam, request, result => result.TeamLobby)
            || team.Failed();
    }

    /// <summary>Tells the player what keeps him out.</summary>
    public static async Task<bool> AcceptInvitation(this TeamManager team, int teamId)
    {
        var request = new AcceptInvitationRequest { UserId = team.SelfUserId, TeamId = teamId };
        return await team.Join<AcceptInvitationRequest, AcceptInvitationResult>(
            ServerHttpApi.AcceptInvitation, request, result => result.TeamLobby)
            || team.Failed();
    }

    public static async Task<bool> CreateTeam(this TeamManager team, CreateTeamRequest request)
    {
        request.UserId = team.SelfUserId;
        var limits = GameConfig.Current.Get<TeamConfig>().TeamEditConfig;
        // The price travels with the deal for the case that no answer comes: Make then leaves the
        // deal open, and OpenDealsProfile pays it once the server says that the request was
        // carried out.
        var deal = new TeamDeal { Price = new(limits.CostCurrencyId, limits.CostCurrencyAmount) };
        var result = await OpenDealsProfile.Current.Make(deal, CreateTeamAsync, request);
        return team.Enter(result?.TeamLobby) || team.Failed();
    }

    public static async Task<bool> UpdateTeamProfile(this TeamManager team, UpdateTeamProfileRequest request)
    {
        request.UserId = team.SelfUserId;
        request.TeamId = team.SelfTeamId;
        if (await UpdateTeamProfileAsync(request) == null) return team.Failed();
        // The server has accepted the change by now, so having no local profile to update still
        // counts as success.
        if (team.TeamProfile is not { } profile) return true;
        // The accepted values are copied from the request, since the profile is not fetched again
        // here; a field added to the request needs its line here too, or the manager keeps the old
        // value.
        profile.Name = request.Name;
        profile.Description = request.Description;
        profile.Requirement = request.Requirement;
        profile.Type = request.Type;
        profile.Emblem = request.Emblem;
        profile.WelcomeMessage = request.WelcomeMessage;
        profile.AutoRemoveMember = request.AutoRemoveMember;
        return true;
    }

    public static async Task<bool> LeaveTeam(this TeamManager team)
    {
        var result = await LeaveTeamAsync(new() { UserId = team.SelfUserId, TeamId = team.SelfTeamId });
        var joinableTeams = result?.JoinableTeams;
        // A lost answer may hide a departure that took place. The pattern matches only when the
        // server replied and named no lobby; a reply that still has a lobby, or none within three
        // seconds, leaves the list null and ends in Failed().
        if (result == null && await team.LookAgain() is { TeamLobby: null } now) joinableTeams = now.JoinableTeams;
        if (joinableTeams == null) return team.Failed();
        team.OnLeaveTeam(isProactivelyLeave: true);
        team.SetJoinableTeamsData(joinableTeams);
        return true;
    }

    /// <summary>
    /// Changes nothing in the manager on success: the caller learns only that the server answered.
    /// </summary>
    public static async Task<bool> RemoveMember(this TeamManager team, string userId) =>
        await RemoveMemberAsync(new() { UserId = team.SelfUserId, TeamId = team.SelfTeamId, MemberId = userId }) != null || team.Failed();

    public static async Task<bool> AssignTeamOwner(this TeamManager team, string newOwnerId)
    {
        var result = await AssignTeamOwnerAsync(new() { UserId = team.SelfUserId, TeamId = team.SelfTeamId, NewOwnerId = newOwnerId });
        if (result == null) return team.Failed();
        // Without a loaded profile the assignment is skipped, and the result is still true because
        // the server has answered.
        team.TeamProfile?.OwnerId = newOwnerId;
        return true;
    }

    /// <summary>A call that asks for a place in a team. The refusals that a player can understand are shown.</summary>
    /// <returns>No answer after a failure, and whether the player knows why.</returns>
    internal static async Task<(TResult? Answer, bool IsExplained)> Knock<TRequest, TResult>(
        ServerCall<TRequest, TResult> api, TRequest request) where TResult : class
    {
        try { return (await RequestApi(api, request), false); }
        catch (ServerHttpException error)
        {
            // A code outside these four gives no tip and leaves IsExplained false, which sends
            // Join to look for the lobby. TeamFull, for instance, gives (null, true), and Join
            // does not look.
            var reason = (ServerErrorCodes)error.ErrorCode switch
            {
                ServerErrorCodes.TeamFull => "GUILD_INTERFACE_TIPS_8",
                ServerErrorCodes.RequirementNotMet => "GUILD_INTERFACE_TIPS_9",
                ServerErrorCodes.TeamNotExist => "GUILD_INTERFACE_TIPS_49",
                ServerErrorCodes.TeamNotOpen => "TEAM_PRIVATE_NOTE",
                _ => null,
            };
            if (reason != null) TeamManager.ShowTips(reason);
            return (null, reason != null);
        }
    }

    static async Task<bool> Join<TRequest, TResult>(
        this TeamManager team, ServerCall<TRequest, TResult> api, TRequest request, Func<TResult, TeamLobby?> lobbyOf) where TResult : class
    {
        team.IsProactivelyJoinTeam = true;
        var (answer, isExplained) = await Knock(api, request);
        var lobby = answer == null ? null : lobbyOf(answer);
        // An explained refusal is final, so the lobby is asked for only when the outcome is
        // unknown. After a lost answer, (null, false), the look may still bring a lobby, and the
        // join then counts as done.
        if (!isExplained) lobby ??= (await team.LookAgain())?.TeamLobby;
        if (team.Enter(lobby)) return true;
        if (!isExplained) team.ShowNetworkAnomalyTips();
        return false;
    }

    /// <summary>The player may have come or gone, and only the answer was lost. Null when the server does not say so soon.</summary>
    static async Task<GetTeamLobbyResult?> LookAgain(this TeamManager team)
    {
        var asking = team.FetchLobby();
        var latest = Clock.Real.Now + LongestLook;
        // Waits for whichever comes first. Giving up does not cancel the request, which runs on
        // unread; one that failed in time throws again at the await below.
        await Clock.Real.Until(() => asking.IsCompleted || Clock.Real.Now >= latest);
        return asking.IsCompleted ? await asking : null;
    }

    /// <summary>Ends the player's own join; false when it brought no lobby.</summary>
    static bool Enter(this TeamManager team, TeamLobby? lobby)
    {
        team.IsProactivelyJoinTeam = false;
        if (lobby == null)
        {
            team.SetTeamLobbyDataCanUpdateStatus();   // perhaps only the answer was lost
            return false;
        }
        team.OnJoinTeam(isProactivelyJoin: true);
        team.SetTeamLobbyData(lobby);
        return true;
    }
}
