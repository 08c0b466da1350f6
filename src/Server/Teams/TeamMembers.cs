/*
 * Moves players in and out of teams, passes on the lead, and does the hourly upkeep. Enter and
 * Exit do the actual moves and act on the call's player, so acting on somebody else means passing
 * a call with that player put in. Tick runs its work once per change of the clock hour: it starts
 * a new week where due, counts absence, and removes the long absent. The order of the steps
 * matters throughout, because chat lines, successors and help requests are worked out from the
 * member rows as they stand at that moment.
 */
namespace Torvik.Quenbar.Hosting;

/// <summary>Coming and going, the lead, and what time does to a team.</summary>
sealed class TeamMembers : TeamFeature
{
    const int Hour = 3600;

    /// <summary>Hours after a start in which everybody may still come: some servers run only for an evening.</summary>
    const int Evening = 12;

    /// <summary>
    /// The clock hour last handled, and how many changes of hour have been noticed since the start.
    /// Both live in memory, so a restart begins the evening of grace again.
    /// </summary>
    int _keptHour, _hoursUp;

    public override void Start(Call call)
    {
        // Without this the first Tick would take the hour of the start for a new one and count
        // absence at once.
        _keptHour = call.Now / Hour;
        // Catches a week that ended while the server was down. Teams already on the current week
        // are left alone, so repeating it changes nothing.
        BeginWeek(call);
    }

    public override void Map(Routes routes)
    {
        routes.Map<JoinTeamRequest, JoinTeamResult>(ApiCalls.JoinTeam, Join);
        routes.Map<LeaveTeamRequest, LeaveTeamResult>(ApiCalls.LeaveTeam, (call, request) =>
        {
            Leave(call, request.TeamId);
            return new() { JoinableTeams = Lobbies.Joinable(call) };
        });
        routes.Map<RemoveMemberRequest, ResultEmpty>(ApiCalls.RemoveMember, Remove);
        routes.Map<AssignTeamOwnerRequest, ResultEmpty>(ApiCalls.AssignTeamOwner, AssignOwner);
    }

    public override void Tick(Call call)
    {
        // Compares hour numbers: second 7199 is in hour 1, second 7200 in hour 2. Any difference
        // counts, so a clock set back also triggers the work, and a jump over five hours runs it
        // once.
        if (_keptHour == call.Now / Hour) return;
        _keptHour = call.Now / Hour;
        BeginWeek(call);
        // Somebody's count grows while they are not listening and their last time seen stays the
        // same; otherwise it returns to 0. It must precede RemoveAbsent, which relies on it.
        CountAbsence(call);
        // The first 12 changes of hour remove nobody; the 13th is the first that can.
        if (++_hoursUp > Evening) RemoveAbsent(call);
    }

    /// <summary>
    /// Judges by the size in the row passed in, so the row should be read just before the player
    /// enters.
    /// </summary>
    public void RequirePlace(TeamRow team)
    {
        if (team.Size >= Values.MaxSize) throw new Refusal(ServerErrorCodes.TeamFull, "The team is full");
    }

    /// <summary>Makes the call's player a member. A founder is not told: the game would take it for an approved request.</summary>
    public void Enter(Call call, int team, bool isFounder = false)
    {
        // The player's present stars are kept as a baseline, so that the team is credited with
        // those won afterwards. Requests and invitations for other teams lapse as well.
        call.Db.Execute(
            """
            INSERT INTO team_members (player, team, joined, stars_before)
            VALUES (@Player, @team, @Now, COALESCE((SELECT star FROM statistics WHERE player = @Player), 0));
            DELETE FROM team_requests WHERE player = @Player;
            DELETE FROM team_invitations WHERE player = @Player;
            """,
            new { call.Player, team, call.Now });
        var line = Change(call, MemberChangeEvent.JOIN);
        if (isFounder) TeamChat.Store(call, team, line);
        else Chat.Post(call, team, line);
        // Needs the member row inserted above, as it acts when the team has exactly two members.
        TeamGifts.AskFirstToCome(call, team);
        // The id of the join line marks where the membership begins. Gifts before it cannot be
        // claimed, and seniority is sorted by it. It is therefore written after the line has been
        // stored or posted.
        call.Db.Execute("UPDATE team_members SET join_message = @MsgId WHERE player = @Player", new { line.MsgId, call.Player });
    }

    /// <summary>The longest-serving member follows a leader, and the last one takes the team along.</summary>
    public void Leave(Call call, int team)
    {
        call.RequireMember(team);
        // Goes before the search for a successor, so that the leaver can no longer be found as the
        // longest-serving member.
        Exit(call, team, MemberChangeEvent.LEAVE);
        // Exit does not touch teams.owner, so it still names the leaver if that was the leader.
        if (call.OwnerOf(team) != call.Player) return;
        var next = call.Db.ExecuteScalar<string>(
            "SELECT player FROM team_members WHERE team = @team ORDER BY join_message LIMIT 1", new { team });
        if (next == null) Disband(call, team);
        else TakeLead(call with { Player = next }, team);
    }

    JoinTeamResult Join(Call call, JoinTeamRequest request)
    {
        call.RequireNoTeam();
        var team = TeamRow.Get(call, request.TeamId);
        if (team.Type != TeamTypes.Open) throw new Refusal(ServerErrorCodes.TeamNotOpen, "The team is private");
        RequirePlace(team);
        call.RequireTrophies(team);
        Enter(call, team.Id);
        // The lobby reads the team again, since the row above was fetched before the player
        // entered.
        return new() { TeamLobby = Lobbies.Lobby(call, team.Id) };
    }

    ResultEmpty Remove(Call call, RemoveMemberRequest request)
    {
        call.RequireOwner(request.TeamId);
        // Also refuses the leader's own id, so a removal never leaves the team without a leader.
        call.RequireTeammate(request.TeamId, request.MemberId);
        Exit(call with { Player = request.MemberId }, request.TeamId, MemberChangeEvent.REMOVE_MEMBER);
        return new();
    }

    ResultEmpty AssignOwner(Call call, AssignTeamOwnerRequest request)
    {
        call.RequireOwner(request.TeamId);
        call.RequireTeammate(request.TeamId, request.NewOwnerId);
        TakeLead(call with { Player = request.NewOwnerId }, request.TeamId);
        return new();
    }

    /// <summary>
    /// The call's player becomes the leader, so callers put the successor in first.
    /// </summary>
    void TakeLead(Call call, int team)
    {
        call.Db.Execute("UPDATE teams SET owner = @Player WHERE id = @team", new { call.Player, team });
        Chat.Post(call, team, Change(call, MemberChangeEvent.NEW_OWNER));
    }

    /// <summary>The line comes first, so that it still reaches the one who goes.</summary>
    void Exit(Call call, int team, MemberChangeEvent how)
    {
        Chat.Post(call, team, Change(call, how));
        // The card counts belong to the membership and go with it; a later team starts them anew.
        call.Db.Execute(
            "DELETE FROM team_members WHERE player = @Player; DELETE FROM team_cards WHERE player = @Player", new { call.Player });
        // Has to follow the deletion, because it counts the members who remain. Requests by the
        // one who left are not touched.
        Gifts.FitRequests(call, team);
    }

    /// <summary>
    /// The content repeats the sender's name, which is known only once TeamChat.From has made the
    /// line; so it is set afterwards.
    /// </summary>
    static Message Change(Call call, MemberChangeEvent what)
    {
        var line = TeamChat.From(call, MsgTypes.MEMBER_CHANGE);
        line.Content = WireJson.ToNode(new MsgMemberChange { UserName = line.SenderName, Event = what });
        return line;
    }

    /// <summary>
    /// Claims are found through the team's messages and must be deleted before them. No member rows
    /// are deleted, as this runs when the last member has gone.
    /// </summary>
    static void Disband(Call call, int team) => call.Db.Execute(
        """
        DELETE FROM team_claims WHERE message IN (SELECT id FROM team_messages WHERE team = @team);
        DELETE FROM team_messages WHERE team = @team;
        DELETE FROM team_requests WHERE team = @team;
        DELETE FROM team_invitations WHERE team = @team;
        DELETE FROM teams WHERE id = @team;
        """,
        new { team });

    /// <summary>Empties the weekly figures of the teams whose week has ended, or was one of a wrong clock.</summary>
    public static void BeginWeek(Call call) => call.Db.Execute(
        """
        UPDATE team_members
            SET activity = 0, stars_before = COALESCE((SELECT star FROM statistics s WHERE s.player = team_members.player), 0)
            WHERE team IN (SELECT id FROM teams WHERE week <> @week);
        UPDATE teams SET week = @week, activity = 0, donations = 0 WHERE week <> @week;
        """,
        new { week = call.EndOfWeek() });

    /// <summary>One hour more, however far the clock has moved: it may have been set, or the computer has slept.</summary>
    void CountAbsence(Call call) => call.Db.Execute(
        """
        UPDATE team_members SET absent = CASE WHEN noted_seen = p.seen AND player NOT IN @listening THEN absent + 1 ELSE 0 END,
            noted_seen = p.seen
        FROM players p WHERE p.id = team_members.player
        """,
        new { listening = Channel.Listening });

    /// <summary>A leader goes last, and stays while no other person is left: simulated cooks would only give the team up.</summary>
    void RemoveAbsent(Call call)
    {
        // Hourly counts are compared with days times 24, so 3 days mean 72 counted hours. Sorting
        // by leads puts ordinary members, with 0, before leaders, with 1.
        var absent = call.Db.Query<(string Player, int Team, bool Leads)>(
            """
            SELECT m.player, m.team, t.owner = m.player AS leads
            FROM team_members m JOIN teams t ON t.id = m.team
            WHERE t.auto_remove = 1 AND m.absent >= @hours ORDER BY leads
            """,
            new { hours = Values.AutoRemoveDays * 24 });
        foreach (var (player, team, leads) in absent)
        {
            // Asked for each leader in turn, after the absent ordinary members have gone, so the
            // lead cannot fall to somebody removed in this same run.
            var next = leads ? LongestServingPerson(call, team, except: player) : null;
            if (leads && next == null) continue;
            Exit(call with { Player = player }, team, MemberChangeEvent.REMOVE_MEMBER);
            if (next != null) TakeLead(call with { Player = next }, team);
        }
    }

    /// <summary>
    /// Whoever is listed in cooks is passed over. The result is null when no other person is left,
    /// and then the leader is kept.
    /// </summary>
    static string? LongestServingPerson(Call call, int team, string except) => call.Db.ExecuteScalar<string>(
        """
        SELECT player FROM team_members WHERE team = @team AND player <> @except AND player NOT IN (SELECT player FROM cooks)
        ORDER BY join_message LIMIT 1
        """,
        new { team, except });
}
