/*
 * Reads players together with their team, membership and star count in one query, and turns each
 * row into the profile types sent to games. Callers supply the conditions through Where or ask for
 * one player through Get. ToProfile fills what holds for any player; ToMember builds on it and
 * adds the figures of team life, for which it asks the channel and queries the cards.
 */
namespace Torvik.Quenbar.Hosting;

/// <summary>A player as others see them, with team and share in it where there is one.</summary>
sealed class PlayerRow
{
    /// <summary>
    /// Length of both card arrays; the qualities in the table count from 1 up to this number.
    /// </summary>
    const int Qualities = 4;

    /// <summary>
    /// The left joins keep players without team or statistics, and COALESCE gives them zeros and
    /// empty names. Stars are those won since joining: 120 now with 100 before gives 20. The
    /// aliases have to match the property names below.
    /// </summary>
    const string Select =
        """
        SELECT p.id, p.display_name AS Name, p.avatar_url AS Avatar, p.avatar_frame AS Frame, p.country_code AS CountryCode, p.trophy,
            p.seen, COALESCE(t.name, '') AS TeamName, COALESCE(t.logo, 0) AS Logo, COALESCE(m.joined, 0) AS Joined,
            COALESCE(m.activity, 0) AS Activity, COALESCE(m.helps, 0) AS Helps, COALESCE(s.star - m.stars_before, 0) AS Stars
        FROM players p LEFT JOIN team_members m ON m.player = p.id LEFT JOIN teams t ON t.id = m.team
            LEFT JOIN statistics s ON s.player = p.id
        """;

    public string Id { get; init; } = "";
    public string Name { get; init; } = "";
    public string Avatar { get; init; } = "";
    public int Frame { get; init; }
    public string CountryCode { get; init; } = "";
    public int Trophy { get; init; }
    public int Seen { get; init; }
    public string TeamName { get; init; } = "";
    public int Logo { get; init; }
    public int Joined { get; init; }
    public int Activity { get; init; }
    public int Helps { get; init; }
    public int Stars { get; init; }

    /// <param name="clauses">Written in the code, never taken from a request; the player is "p", the membership "m".</param>
    public static IEnumerable<PlayerRow> Where(Call call, string clauses, object values) =>
        call.Db.Query<PlayerRow>($"{Select} WHERE {clauses}", values);

    /// <summary>
    /// A null id equals nothing in SQL, so it ends in the same refusal as an unknown one.
    /// </summary>
    public static PlayerRow Get(Call call, string? player) =>
        Where(call, "p.id = @player", new { player }).SingleOrDefault() ?? throw new Refusal("No such player");

    /// <summary>
    /// An empty TeamName is the sign for no team, and then both team fields are null.
    /// </summary>
    public T ToProfile<T>() where T : UserProfile, new() => new()
    {
        UserId = Id,
        DisplayName = Name,
        AvatarUrl = Avatar,
        AvatarFrame = Frame,
        CountryCode = CountryCode,
        Trophy = Trophy,
        TeamName = TeamName.Length > 0 ? TeamName : null,
        TeamEmblem = TeamName.Length > 0 ? new() { Logo = Logo } : null,
    };

    public T ToMember<T>(Call call, TeamChannel channel) where T : TeamMemberProfile, new()
    {
        var member = ToProfile<T>();
        member.Helps = Helps;
        member.Activity = Activity;
        // The difference falls below zero if the star count is lower than it was on joining;
        // members are then shown with 0.
        member.Stars = Math.Max(0, Stars);
        // An open channel counts at once; otherwise the player must have been seen less than
        // OnlineFor ago.
        member.Online = channel.IsOpen(Id) || call.Now - Seen < TeamRow.OnlineFor;
        member.LastOnlineTime = member.Online ? call.Now : Seen;
        member.JoinTeamTime = DateTime.UnixEpoch.AddSeconds(Joined);
        // Both arrays start with zeros because a quality without a row in team_cards is not
        // visited below.
        member.Donate = [.. new int[Qualities]];
        member.Claim = [.. new int[Qualities]];
        var cards = call.Db.Query<(int, int, int)>("SELECT quality, given, taken FROM team_cards WHERE player = @Id", new { Id });
        foreach (var (quality, given, taken) in cards)
        {
            // Quality 1 goes to index 0 and quality 4 to index 3. A stored quality outside 1 to 4
            // would throw here.
            member.Donate[quality - 1] = given;
            member.Claim[quality - 1] = taken;
        }
        return member;
    }
}
