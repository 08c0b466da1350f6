/*
 * Answers what a player sees before and on entering a team: lists of teams to join, searches, the
 * full lobby of a team, and the profiles of teams and players. Lists start as TeamRow queries and
 * pass through AsJoinable, which marks the teams the player has already asked to join. Create
 * inserts a bare row, lets Describe fill it and has TeamMembers enter the founder, in that order.
 * Describe also serves later edits, so founding and editing obey the same limits.
 */
namespace Torvik.Quenbar.Hosting;

/// <summary>Finding, founding and describing teams.</summary>
sealed class TeamLobbies : TeamFeature
{
    /// <summary>
    /// The length of the list when the request names none: in the lobby of a player without a team,
    /// and after leaving one.
    /// </summary>
    const int Offered = 20;

    public override void Map(Routes routes)
    {
        // One call with two shapes: a member gets the lobby, anybody else gets teams that suit the
        // player's trophies.
        routes.Map<GetTeamLobbyRequest, GetTeamLobbyResult>(ApiCalls.GetTeamLobby, (call, _) =>
            call.TeamOf(call.Player) is { } team ? new() { TeamLobby = Lobby(call, team) } : new() { JoinableTeams = Joinable(call) });
        routes.Map<GetJoinableTeamsRequest, GetJoinableTeamsResult>(
            ApiCalls.GetJoinableTeams, (call, request) => new() { JoinableTeams = Joinable(call, request.Requirement, request.Limit) });
        routes.Map<SearchTeamRequest, SearchTeamResult>(ApiCalls.SearchTeam, Search);
        routes.Map<CreateTeamRequest, CreateTeamResult>(
            ApiCalls.CreateTeam, (call, request) => new() { TeamLobby = Lobby(call, Create(call, request)) });
        routes.Map<UpdateTeamProfileRequest, ResultEmpty>(ApiCalls.UpdateTeamProfile, Update);
        routes.Map<GetUserProfileRequest, GetUserProfileResult>(ApiCalls.GetUserProfile, GetUserProfile, Access.NamesAnotherPlayer);
    }

    /// <summary>
    /// Check-in and donations are those of the call's player, while profile and members are the
    /// team's. Whoever enters or founds a team must do so before this call, or the new member is
    /// missing from the answer.
    /// </summary>
    public TeamLobby Lobby(Call call, int team)
    {
        var profile = TeamRow.Get(call, team).ToProfile<MyTeamProfile>(Values);
        // Sorted by join line, so the longest-serving member comes first. TeamMembers picks a new
        // leader by the same order.
        var members = PlayerRow.Where(call, "m.team = @team ORDER BY m.join_message", new { team })
            .Select(player => player.ToMember<TeamMemberProfile>(call, Channel)).ToList();
        profile.NextLvXp = Values.NextLevelXp(profile.Xp);
        // Replaces the figure counted in TeamRow by the last time seen, so that the total agrees
        // with the online marks in the member list beside it.
        profile.Online = members.Count(member => member.Online);
        return new()
        {
            ServerTime = call.Now,
            TeamProfile = profile,
            TeamMembers = members,
            TeamCheckin = Rewards.CheckInOf(call),
            TeamWeeklyClaim = Rewards.WeeklyClaimOf(call, team),
            TeamDonate = Rewards.DonationsOf(call),
        };
    }

    public List<JoinableTeam> Joinable(Call call) => Joinable(call, PlayerRow.Get(call, call.Player).Trophy, Offered);

    /// <returns>The new team's id.</returns>
    public int Create(Call call, CreateTeamRequest request)
    {
        // Enter inserts a membership without looking for an existing one, so this has to be
        // checked beforehand.
        call.RequireNoTeam();
        var team = call.NextId("teams");
        // Takes the country from the founder's own row. The current week is stored at once, so
        // TeamMembers.BeginWeek does not take the new team for one whose week has ended.
        call.Db.Execute(
            "INSERT INTO teams (id, owner, country_code, week) SELECT @team, id, country_code, @week FROM players WHERE id = @Player",
            new { team, call.Player, week = call.EndOfWeek() });
        // Describe runs an UPDATE, so the row must already exist.
        Describe(call, team, request);
        Members.Enter(call, team, isFounder: true);
        return team;
    }

    /// <summary>
    /// A requirement equal to the trophies still fits: 500 trophies show a team asking for 500, but
    /// not one asking for 501. Full teams are left out, closed ones are not. The id breaks ties in
    /// activity, which keeps the order and the cut at the limit steady.
    /// </summary>
    List<JoinableTeam> Joinable(Call call, int trophies, int limit) => AsJoinable(call, TeamRow.Where(
        call,
        """
        t.requirement <= @trophies AND (SELECT COUNT(*) FROM team_members m WHERE m.team = t.id) < @MaxSize
        ORDER BY t.activity DESC, t.id LIMIT @limit
        """,
        new { trophies, Values.MaxSize, limit = Page(limit) }));

    SearchTeamResult Search(Call call, SearchTeamRequest request)
    {
        // Lower-cased in the same way as Describe fills lower_name; the two must stay alike or
        // names are not found.
        var text = Require.Line(request.SearchText, 1, TeamTextLimits.Name, "the search").ToLowerInvariant();
        // Makes % and _ match literally. The mark ! is doubled first, since doing it later would
        // also double the marks just put before % and _. The text 50%_! becomes %50!%!_!!%, with
        // the outer signs matching anything around it.
        var pattern = $"%{text.Replace("!", "!!").Replace("%", "!%").Replace("_", "!_")}%";
        var found = TeamRow.Where(
            call, "t.lower_name LIKE @pattern ESCAPE '!' ORDER BY t.activity DESC, t.id LIMIT @limit",
            new { pattern, limit = Page(request.Limit) });
        return new() { Teams = AsJoinable(call, found) };
    }

    List<JoinableTeam> AsJoinable(Call call, IEnumerable<TeamRow> teams)
    {
        // Read once for the whole list, rather than once for each team.
        var requested = call.Db.Query<int>("SELECT team FROM team_requests WHERE player = @Player", new { call.Player }).ToHashSet();
        // ToList matters: the loop below changes these objects, and a lazy Select would build
        // fresh ones, without the marks, when the result is read again.
        var joinable = teams.Select(team => team.ToProfile<JoinableTeam>(Values)).ToList();
        foreach (var team in joinable) team.HasRequested = requested.Contains(team.TeamId);
        return joinable;
    }

    ResultEmpty Update(Call call, UpdateTeamProfileRequest request)
    {
        call.RequireOwner(request.TeamId);
        Describe(call, request.TeamId, request);
        return new();
    }

    /// <summary>
    /// Each refusal, including those raised while the values are being gathered, comes before the
    /// UPDATE runs, so a bad field never leaves a profile half changed.
    /// </summary>
    void Describe(Call call, int team, CreateTeamRequest request)
    {
        var name = Require.Line(request.Name, 1, TeamTextLimits.Name, "the name");
        // The lowest and highest trophy requirement that a team may set.
        var (fewest, most) = Tables.Offers.TeamEditConfig;
        if (request.Type is not (TeamTypes.Open or TeamTypes.Close)) throw new Refusal("No such type of team");
        if (!Tables.Badges.Any(badge => badge.Id == request.Emblem.Logo)) throw new Refusal("No such badge");
        call.Db.Execute(
            """
            UPDATE teams SET name = @name, lower_name = @lowerName, logo = @Logo, type = @Type, requirement = @requirement,
                description = @description, welcome = @welcome, auto_remove = @autoRemove WHERE id = @team
            """,
            new
            {
                team,
                name,
                lowerName = name.ToLowerInvariant(),
                request.Emblem.Logo,
                request.Type,
                requirement = Require.Within(request.Requirement, fewest, most, "The requirement"),
                description = Require.Line(request.Description, 0, TeamTextLimits.Description, "the description"),
                welcome = Require.Line(request.WelcomeMessage, 0, TeamTextLimits.Description, "the welcome"),
                autoRemove = request.AutoRemoveMember ? 1 : 0,
            });
    }

    /// <summary>
    /// What was not asked for is blanked, not left out. A trophy count of 0 can therefore mean
    /// either that it was not asked for or that the player has none.
    /// </summary>
    static GetUserProfileResult GetUserProfile(Call call, GetUserProfileRequest request)
    {
        var profile = PlayerRow.Get(call, request.UserId).ToProfile<UserProfile>();
        var asked = request.ProfileConstraints;
        if (!asked.ShowDisplayName) profile.DisplayName = "";
        if (!asked.ShowAvatarUrl) profile.AvatarUrl = "";
        if (!asked.ShowAvatarFrame) profile.AvatarFrame = 0;
        if (!asked.ShowCountryCode) profile.CountryCode = "";
        if (!asked.ShowTrophy) profile.Trophy = 0;
        return new() { UserProfile = profile };
    }
}
