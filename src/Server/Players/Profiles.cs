/*
 * Stores what the game reports about its player: name, avatar and the like in the players table,
 * career numbers in a table of its own. The handlers check each value with Name, Avatar, Text or
 * Number, or against a range, and then write it through Set or an upsert. Writes go to the
 * caller's own row, while GetStatistics reads the player whom the request names. Requests with
 * several entries are written one by one, so a refusal halfway relies on the request's transaction
 * to take back the earlier ones.
 */
using System.Globalization;
using System.Text.Json;

namespace Torvik.Quenbar.Hosting;

/// <summary>How a player appears to others, and the numbers of the career. All of it is the game's word, checked for range only.</summary>
sealed class Profiles : Feature
{
    const int LongestName = 50;

    /// <summary>The columns of the table "statistics" by their keys in a request.</summary>
    static readonly Dictionary<string, string> Statistics = new()
    {
        ["highestTrophy"] = "highest_trophy",
        ["gameWon"] = "game_won",
        ["currentLevel"] = "current_level",
        ["currentWinStreak"] = "current_win_streak",
        ["longestWinStreak"] = "longest_win_streak",
        ["star"] = "star",
        ["gamePlayed"] = "game_played",
        ["maxCombo"] = "max_combo",
    };

    /// <summary>
    /// The defaults matter: the first report names a single column, and the others must still get a
    /// value.
    /// </summary>
    public override IEnumerable<SchemaStep> Schema =>
    [
        new("statistics",
            """
            CREATE TABLE statistics (
                player TEXT PRIMARY KEY, highest_trophy BIGINT NOT NULL DEFAULT 0, game_won BIGINT NOT NULL DEFAULT 0,
                current_level BIGINT NOT NULL DEFAULT 0, current_win_streak BIGINT NOT NULL DEFAULT 0,
                longest_win_streak BIGINT NOT NULL DEFAULT 0, star BIGINT NOT NULL DEFAULT 0,
                game_played BIGINT NOT NULL DEFAULT 0, max_combo BIGINT NOT NULL DEFAULT 0);
            """),
    ];

    public override void Map(Routes routes)
    {
        routes.Map<UpdateDisplayNameRequest, ResultEmpty>(ApiCalls.UpdateDisplayName, UpdateDisplayName);
        routes.Map<UpdateAvatarUrlRequest, ResultEmpty>(
            ApiCalls.UpdateAvatarUrl, (call, request) => Set(call, "avatar_url", Avatar(request.AvatarUrl)));
        routes.Map<UpdateUserDataRequest, ResultEmpty>(ApiCalls.UpdateUserData, UpdateData);
        routes.Map<UpdateUserStatsRequest, ResultEmpty>(ApiCalls.UpdateUserStats, UpdateStatistics);
        routes.Map<GetUserStatsRequest, GetUserStatsResult>(ApiCalls.GetUserStats, GetStatistics, Access.NamesAnotherPlayer);
        routes.Map<UpdateUserAttributionRequest, ResultEmpty>(ApiCalls.UpdateUserAttribution, (_, _) => new());   // nobody's business
    }

    /// <summary>The game pads a short name with blanks; it is stored without them.</summary>
    static ResultEmpty UpdateDisplayName(Call call, UpdateDisplayNameRequest request)
    {
        // Checked on the name as sent, blanks included, so "Al " passes with its 3 characters;
        // Name by itself asks for only 1.
        Require.Within(request.DisplayName.Length, 3, 25, "The length of the name");
        return Set(call, "display_name", Name(request.DisplayName));
    }

    static ResultEmpty UpdateData(Call call, UpdateUserDataRequest request)
    {
        foreach (var (key, sent) in request.Data)
        {
            // A null in the request is not a JsonElement and ends here, before any column is
            // written for it.
            var value = sent as JsonElement? ?? throw new Refusal("A value is missing");
            // The discard only makes the switch usable as a statement; its arms do the writing.
            // The avatar comes as a number here but is stored as text, as UpdateAvatarUrl does. A
            // frame may be -1, the other numbers start at 0.
            _ = key switch
            {
                "displayName" => Set(call, "display_name", Name(Text(value))),
                "countryCode" => Set(call, "country_code", Require.Line(Text(value), 0, 2, "the country")),
                "avatarUrl" => Set(call, "avatar_url", Number(value, 0).ToString(CultureInfo.InvariantCulture)),
                "avatarFrame" => Set(call, "avatar_frame", Number(value, -1)),
                "character" => Set(call, "chef", Number(value, 0)),
                "trophy" => Set(call, "trophy", Number(value, 0)),
                _ => throw new Refusal("No such player data"),
            };
        }
        return new();
    }

    static ResultEmpty UpdateStatistics(Call call, UpdateUserStatsRequest request)
    {
        foreach (var (key, value) in request.Data)
        {
            // This lookup must come before the SQL is built: an unknown key is refused and never
            // becomes part of the statement.
            var column = Statistics.GetValueOrDefault(key) ?? throw new Refusal("No such statistic");
            // Touches one column and replaces its value without comparing. A first report of star
            // = 5 creates a row with 0 in the other columns; a later star = 3 leaves 3.
            call.Db.Execute(
                $"INSERT INTO statistics (player, {column}) VALUES (@Player, @value) ON CONFLICT (player) DO UPDATE SET {column} = @value",
                new { call.Player, value = Require.Within(value, 0, int.MaxValue, "A statistic") });
        }
        return new();
    }

    /// <summary>All are 0 for a player who has reported none.</summary>
    static GetUserStatsResult GetStatistics(Call call, GetUserStatsRequest request)
    {
        // Gives pieces such as "highest_trophy AS highestTrophy". The player is the primary key,
        // so there is one row or none.
        var columns = string.Join(", ", Statistics.Select(statistic => $"{statistic.Value} AS {statistic.Key}"));
        var stats = call.Db.QuerySingleOrDefault<UserStats>(
            $"SELECT {columns} FROM statistics WHERE player = @UserId", new { request.UserId });
        return new() { UserStats = stats ?? new() };
    }

    /// <param name="column">Written in this file, never taken from a request.</param>
    static ResultEmpty Set(Call call, string column, object value)
    {
        // A parameter cannot stand for a column name, hence the interpolation; the value itself
        // stays a parameter.
        call.Db.Execute($"UPDATE players SET {column} = @value WHERE id = @Player", new { call.Player, value });
        return new();
    }

    static string Name(string name) => Require.Line(name, 1, LongestName, "the name");

    /// <summary>Other games fetch a picture from whatever else it says.</summary>
    static string Avatar(string id) =>
        int.TryParse(id, NumberStyles.None, CultureInfo.InvariantCulture, out _) ? id : throw new Refusal("An avatar is a number");

    /// <summary>
    /// GetString throws on a number or an object; checking the kind first turns that into a
    /// Refusal, which Handle answers as such and not with a 500.
    /// </summary>
    static string Text(JsonElement value) =>
        value.ValueKind == JsonValueKind.String ? value.GetString()! : throw new Refusal("A text was expected");

    /// <summary>
    /// TryGetInt32 throws unless the kind is a number, so the kind is tested first. It returns
    /// false for 1.5 or 3000000000, and both are refused.
    /// </summary>
    static int Number(JsonElement value, int least) =>
        value.ValueKind == JsonValueKind.Number && value.TryGetInt32(out var number)
            ? Require.Within(number, least, int.MaxValue, "The number")
            : throw new Refusal("A whole number was expected");
}
