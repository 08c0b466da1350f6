/*
 * Keeps the players of CookRoster in the database in step with the server's option. Start brings
 * them all when none is stored, or removes them all when the option is off. Bring adds the players
 * first and then has Found form their teams, with calls dated back so that the members joined over
 * weeks. Tick works once an hour: it renews the time at which cooks were last seen and gives idle
 * team members some progress.
 */
using System.Globalization;

namespace Torvik.Quenbar.Hosting;

/// <summary>The simulated cooks as players: with looks, trophies and a career, but no login. Switched off, they are removed.</summary>
sealed class Cooks : TeamFeature
{
    const int Hour = 3600;
    const int TrophiesPerLevel = 40;
    const int MostLevels = 80;

    static readonly string[] Countries = ["IT", "JP", "MX", "FR", "IN", "SE", "BR"];

    int _keptHour;

    /// <summary>
    /// The second step reads the table that the first makes, so it has to stay behind it.
    /// </summary>
    public override IEnumerable<SchemaStep> Schema =>
    [
        new("cooks", "CREATE TABLE cooks (player TEXT PRIMARY KEY, is_free BIGINT NOT NULL);"),
        new("cooks_below_the_top", "UPDATE players SET trophy = 7900 WHERE trophy = 8000 AND id IN (SELECT player FROM cooks);"),
    ];

    public override void Start(Call call)
    {
        // The highest number goes first, so the leader of a team, who has its lowest, leaves last.
        // ToList finishes the reading before Remove deletes from the table.
        var present = call.Db.Query<string>("SELECT player FROM cooks ORDER BY player DESC").ToList();
        if (Server.Options.HasCooks && present.Count == 0) Bring(call);
        if (!Server.Options.HasCooks) present.ForEach(cook => Remove(call with { Player = cook }));
    }

    /// <summary>Keeps them from looking as if they had stopped playing.</summary>
    public override void Tick(Call call)
    {
        if (!Server.Options.HasCooks || _keptHour == call.Now / Hour) return;
        _keptHour = call.Now / Hour;
        // Comes before the query, so that Activity is read as this call leaves it.
        TeamMembers.BeginWeek(call);
        foreach (var cook in PlayerRow.Where(call, "p.id IN (SELECT player FROM cooks) ORDER BY p.id", new { }))
        {
            var seen = call.Now - Server.Random.Next(5 * Hour);
            // Moves the time forward, or back only when it lies in the future. With a draw of two
            // hours ago, a cook seen three hours ago is moved and one seen an hour ago stays.
            call.Db.Execute(
                "UPDATE players SET seen = @seen WHERE id = @Id AND seen NOT BETWEEN @seen AND @Now", new { seen, call.Now, cook.Id });
            if (cook.Activity > 0 || call.TeamOf(cook.Id) is not { } team) continue;
            // The upper bound is exclusive. With 1840 trophies the draw is 2 to 14, which gives 10
            // to 70 in steps of five; with 7900 it gives 10 to 220.
            Rewards.Earn<TeamProgress>(call with { Player = cook.Id }, team, 0, 5 * Server.Random.Next(2, 6 + cook.Trophy / 200));
            call.Db.Execute(
                "UPDATE team_members SET stars_before = stars_before - @stars WHERE player = @Id",
                new { stars = Server.Random.Next(1, 12), cook.Id });
        }
    }

    void Bring(Call call)
    {
        var looks = new Looks(Ids("Tables/Avatar"), Ids("Tables/Frame"));
        var number = 0;
        foreach (var team in CookRoster.Teams)
        {
            // ToList makes the players exist before Found uses their ids.
            var members = team.Members.Select(cook => Add(call, cook, ++number, looks, isFree: false)).ToList();
            // Places 0, 1 and 5 join 50, 41 and 5 days ago.
            Found(team, [.. members.Select((cook, place) => call with { Player = cook, Time = call.Time.AddDays(9 * place - 50) })]);
        }
        foreach (var cook in CookRoster.Free) Add(call, cook, ++number, looks, isFree: true);
    }

    List<int> Ids(string table) => Server.Content.Rows<Row>(table).ConvertAll(row => row.Id);

    /// <returns>The cook's id, the same on every server.</returns>
    static string Add(Call call, Cook cook, int number, Looks looks, bool isFree)
    {
        // Twelve hexadecimal digits, so 17 becomes C00C000000000011 and the ids sort as the
        // numbers do.
        var id = $"C00C{number:X12}";
        // 1840 trophies give 2 + 46 = 48 levels; from 3120 on the limit of 80 holds.
        var levels = Math.Min(MostLevels, 2 + cook.Trophies / TrophiesPerLevel);
        var won = 3 + cook.Trophies / 24;
        // The numbers must fit together: games played are never fewer than those won, and the
        // longest streak is at least 3 while the current one is at most 3. The time last seen is 0
        // until the first Tick sets it.
        call.Db.Execute(
            """
            INSERT INTO cooks (player, is_free) VALUES (@id, @free);
            INSERT INTO players (id, created, seen, display_name, country_code, avatar_url, avatar_frame, trophy)
                VALUES (@id, @Now, 0, @name, @country, @avatar, @frame, @Trophies);
            INSERT INTO statistics
                (player, highest_trophy, game_won, current_level, current_win_streak, longest_win_streak, star, game_played, max_combo)
                VALUES (@id, @Trophies, @won, @levels, @streak, @longestStreak, @stars, @played, @combo);
            """,
            new
            {
                id,
                free = isFree ? 1 : 0,
                call.Now,
                name = cook.Name + CookRoster.Suffix,
                country = Countries[number % Countries.Length],
                avatar = looks.Avatars[number * 3 % looks.Avatars.Count].ToString(CultureInfo.InvariantCulture),
                frame = Math.Min(looks.Frames.Count - 1, cook.Trophies / 1500),
                cook.Trophies,
                won,
                levels,
                streak = number % 4,
                longestStreak = 3 + levels / 6,
                stars = levels * 5 / 2,
                played = won + won * (2 + number % 3) / 10,
                combo = 4 + levels / 8,
            });
        return id;
    }

    /// <param name="members">The call of each, at the time of joining.</param>
    void Found(CookTeam team, List<Call> members)
    {
        var id = Lobbies.Create(members[0], new()
        {
            Name = team.Name,
            Type = team.Type,
            Emblem = new() { Logo = team.Badge },
            Requirement = team.Requirement,
            Description = team.Description,
            WelcomeMessage = team.Welcome,
        });
        foreach (var member in members.Skip(1)) Members.Enter(member, id);
        members[0].Db.Execute("UPDATE teams SET xp = @Xp, notice = @Notice WHERE id = @id", new { team.Xp, team.Notice, id });
    }

    void Remove(Call call)
    {
        // The team is left while the player's rows still exist. Once the last row of cooks is
        // gone, a later start can bring them all again.
        if (call.TeamOf(call.Player) is { } team) Members.Leave(call, team);
        call.Db.Execute(
            """
            DELETE FROM team_requests WHERE player = @Player;
            DELETE FROM team_invitations WHERE player = @Player;
            DELETE FROM allowances WHERE player = @Player;
            DELETE FROM statistics WHERE player = @Player;
            DELETE FROM players WHERE id = @Player;
            DELETE FROM cooks WHERE player = @Player;
            """,
            new { call.Player });
    }

    sealed record Row(int Id);

    sealed record Looks(List<int> Avatars, List<int> Frames);
}
