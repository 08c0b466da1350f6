/*
 * Reads teams from the database and shapes them for the game, and holds the checks of who may act
 * on a team. Each query goes through Where, which puts the caller's conditions behind a shared
 * SELECT; ToProfile then copies a row into whichever kind of profile is wanted. The TeamRights
 * extensions look up membership and leadership afresh at each call, so a check reflects the rows
 * as they are then, not as they were when a TeamRow was read.
 */
namespace Torvik.Quenbar.Hosting;

/// <summary>A team as it is stored, with the sums over its members.</summary>
sealed class TeamRow
{
    /// <summary>Whoever was seen within so many seconds counts as online.</summary>
    public const int OnlineFor = 300;

    const string Select =
        """
        SELECT t.id, t.owner, t.country_code AS CountryCode, t.name, t.logo, t.type, t.requirement, t.description, t.welcome,
            t.auto_remove AS AutoRemove, t.notice, t.xp, t.activity, t.donations,
            (SELECT COUNT(*) FROM team_members m WHERE m.team = t.id) AS Size,
            (SELECT COUNT(*) FROM team_members m JOIN players p ON p.id = m.player WHERE m.team = t.id AND p.seen > @since) AS Online,
            (SELECT COALESCE(SUM(s.star - m.stars_before), 0) FROM team_members m JOIN statistics s ON s.player = m.player
                WHERE m.team = t.id AND s.star > m.stars_before) AS Stars
        FROM teams t
        """;

    public int Id { get; init; }
    public string Owner { get; init; } = "";
    public string CountryCode { get; init; } = "";
    public string Name { get; init; } = "";
    public int Logo { get; init; }
    public string Type { get; init; } = "";
    public int Requirement { get; init; }
    public string Description { get; init; } = "";
    public string Welcome { get; init; } = "";
    public bool AutoRemove { get; init; }
    public string Notice { get; init; } = "";
    public int Xp { get; init; }
    public int Activity { get; init; }
    public int Donations { get; init; }
    public int Size { get; init; }
    public int Online { get; init; }
    public long Stars { get; init; }

    /// <param name="clauses">Written in the code, never taken from a request; the team is "t".</param>
    public static IEnumerable<TeamRow> Where(Call call, string clauses, object values)
    {
        var parameters = new DynamicParameters(values);
        // Added here because the shared SELECT needs it, so callers pass only the values of their
        // own clauses.
        parameters.Add("since", call.Now - OnlineFor);
        // The clauses end the statement, so they may carry ORDER BY and LIMIT too.
        return call.Db.Query<TeamRow>($"{Select} WHERE {clauses}", parameters);
    }

    /// <summary>
    /// Never returns null: a team that does not exist is refused, so callers can use the row
    /// directly.
    /// </summary>
    public static TeamRow Get(Call call, int team) =>
        Where(call, "t.id = @team", new { team }).SingleOrDefault() ?? throw new Refusal(ServerErrorCodes.TeamNotExist, "No such team");

    /// <summary>
    /// Fills what all profiles share. Fields that a derived type adds are left to the caller, as
    /// Lobby does with NextLvXp and AsJoinable with HasRequested. Stars are capped before the cast,
    /// since a larger long would wrap to a wrong number.
    /// </summary>
    public T ToProfile<T>(TeamValues values) where T : TeamProfile, new() => new()
    {
        TeamId = Id,
        Name = Name,
        Emblem = new() { Logo = Logo },
        MaxSize = values.MaxSize,
        Size = Size,
        Online = Online,
        Xp = Xp,
        Lv = values.LevelOf(Xp),
        WeeklyActivity = Activity,
        WeeklyDonations = Donations,
        WeeklyStars = (int)Math.Min(Stars, int.MaxValue),
        Country = CountryCode,
        CountryCode = CountryCode,
        OwnerId = Owner,
        Type = Type,
        Requirement = Requirement,
        Description = Description,
        WelcomeMessage = Welcome,
        AutoRemoveMember = AutoRemove,
    };
}

/// <summary>Who may do what. Each check asks about the session's player, and refuses.</summary>
static class TeamRights
{
    /// <summary>
    /// Null means no team, which keeps that apart from any real id.
    /// </summary>
    public static int? TeamOf(this Call call, string player) =>
        call.Db.ExecuteScalar<int?>("SELECT team FROM team_members WHERE player = @player", new { player });

    public static void RequireMember(this Call call, int team)
    {
        // Comparing null with a number counts as unequal, so a player without a team is refused
        // here as well.
        if (call.TeamOf(call.Player) != team) throw new Refusal(ServerErrorCodes.UserNotInTeam, "Not a member of that team");
    }

    public static void RequireOwner(this Call call, int team)
    {
        // Asked first, so an outsider gets the error code for not being in the team rather than
        // the plain refusal.
        call.RequireMember(team);
        if (call.OwnerOf(team) != call.Player) throw new Refusal("Only the team's leader may do that");
    }

    public static void RequireNoTeam(this Call call)
    {
        if (call.TeamOf(call.Player) != null) throw new Refusal(ServerErrorCodes.UserAlreadyInAnotherTeam, "Already in a team");
    }

    public static void RequireTeammate(this Call call, int team, string other)
    {
        // The player's own id is refused too. Leaders can therefore neither remove themselves nor
        // hand the lead to themselves.
        if (other == call.Player || call.TeamOf(other) != team) throw new Refusal("That is no other member of the team");
    }

    public static void RequireTrophies(this Call call, TeamRow team)
    {
        var trophies = call.Db.ExecuteScalar<int>("SELECT trophy FROM players WHERE id = @Player", new { call.Player });
        // Just enough is enough: 400 trophies meet a requirement of 400. TeamLobbies.Joinable
        // draws the line at the same point, so the list offers no team that this check would
        // refuse for the same trophies.
        if (trophies < team.Requirement) throw new Refusal(ServerErrorCodes.RequirementNotMet, "Too few trophies");
    }

    /// <summary>
    /// Null for a team that does not exist, which equals no player, so RequireOwner refuses.
    /// </summary>
    public static string? OwnerOf(this Call call, int team) =>
        call.Db.ExecuteScalar<string>("SELECT owner FROM teams WHERE id = @team", new { team });
}
