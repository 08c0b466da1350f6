/*
 * Fixed data from which Cooks makes players and teams when the server has no cooks yet; a change
 * here does not reach cooks that are already stored. Cooks numbers the entries as they stand, the
 * teams first and then Free, and derives each id, country and avatar from that number, so a new
 * entry in the middle shifts all that follow.
 */
namespace Torvik.Quenbar.Hosting;

/// <summary>Who the simulated cooks are, and the teams that they form.</summary>
static class CookRoster
{
    /// <summary>
    /// Put behind every name, so that Mabel is stored as Mabel (bot).
    /// </summary>
    public const string Suffix = " (bot)";

    /// <summary>Of each team the first member leads. A player can reach more trophies than any of them.</summary>
    public static IReadOnlyList<CookTeam> Teams { get; } =
    [
        new("Golden Spoons", 5700001, TeamTypes.Open, 0, 60, "Everybody is welcome at our table. We help fast and share our cards!",
            "Welcome! Grab an apron and check in.", "Check in every day, and ask when you need a hand.",
            [new("Mabel", 1840), new("Otis", 1210), new("Poppy", 760), new("Ravi", 540), new("Tilda", 410), new("Gus", 350)]),
        new("Waffle Wizards", 5700004, TeamTypes.Open, 200, 240, "Crisp outside, soft inside. A relaxed team for daily cooks.",
            "Hello, and mind the hot irons!", "Syrup is not a food group. Yet.",
            [new("Ines", 3120), new("Bao", 2480), new("Felix", 1530), new("Noor", 980), new("Wren", 690), new("Hugo", 455)]),
        new("Secret Sauce", 5700007, TeamTypes.Close, 300, 520, "A small private kitchen. Knock, and we will let you in.",
            "You are in. The recipe stays between us.", "What happens in the pot stays in the pot.",
            [new("Odette", 4350), new("Kenji", 3660), new("Lupe", 2790), new("Anton", 2150), new("Suki", 1375), new("Remo", 870)]),
        new("Five Star Flames", 5700010, TeamTypes.Open, 2000, 1180, "For seasoned chefs who never let a dish burn.",
            "Good to have you, chef.", "This week: three stars on every level.",
            [new("Aurelio", 7900), new("Greta", 7240), new("Malik", 6530), new("Yuna", 5810), new("Cosimo", 5120), new("Freya", 4700)]),
    ];

    /// <summary>They have no team of their own, and gladly come to a player's.</summary>
    public static IReadOnlyList<Cook> Free { get; } =
    [
        new("Dario", 6120), new("Esme", 4020), new("Jonas", 3340), new("Kira", 2610), new("Lionel", 1990), new("Mina", 1680),
        new("Nico", 1090), new("Opal", 820), new("Pablo", 620), new("Quinn", 500), new("Rosa", 380), new("Sven", 330),
        new("Tomo", 275), new("Uma", 210), new("Vito", 150), new("Zadie", 100),
    ];
}

/// <summary>
/// Trophies also decide the levels, games and stars that Cooks.Add makes up.
/// </summary>
sealed record Cook(string Name, int Trophies);

/// <summary>
/// Members join in this order, nine days apart, the first fifty days back. A seventh would join
/// four days in the future, so six is the limit. Xp and Notice are written after the team is
/// founded.
/// </summary>
sealed record CookTeam(
    string Name, int Badge, string Type, int Requirement, int Xp, string Description, string Welcome, string Notice, Cook[] Members);
