/*
 * Ranks players by the trophy column of the players table, which Profiles can write too. Update
 * overwrites the caller's own trophies, and List reads one page straight from the table, so no
 * separate ranking has to be kept in step. The index in Schema has the order of List's query;
 * change one without the other and the index no longer serves it.
 */
namespace Torvik.Quenbar.Hosting;

/// <summary>The one leaderboard: players by their trophies. Equals are ordered by their ids, so no place is shared.</summary>
sealed class LeaderboardScores : Feature
{
    const int MostAtOnce = 10;
    const int MostRows = 100;
    const int LastStart = 10_000;

    public override IEnumerable<SchemaStep> Schema =>
        [new("players by trophies", "CREATE INDEX players_by_trophy ON players (trophy DESC, id);")];

    public override void Map(Routes routes)
    {
        routes.Map<UpdateLeaderboardStats, ResultEmpty>(ApiCalls.UpdateLeaderboardStats, Update);
        routes.Map<GetLeaderboardRequest, GetLeaderboardResult>(ApiCalls.GetLeaderboard, List);
    }

    static ResultEmpty Update(Call call, UpdateLeaderboardStats request)
    {
        Require.Within(request.Statistics.Count, 0, MostAtOnce, "The number of statistics");
        // Each write replaces the value, so the last of several wins. A null entry fails the
        // pattern and is refused too.
        foreach (var update in request.Statistics)
        {
            if (update is not { StatisticName: StatisticNames.Trophy }) throw new Refusal("No such leaderboard");
            call.Db.Execute(
                "UPDATE players SET trophy = @value WHERE id = @Player",
                new { call.Player, value = Require.Within(update.Value, 0, int.MaxValue, "The value") });
        }
        return new();
    }

    static GetLeaderboardResult List(Call call, GetLeaderboardRequest request)
    {
        if (request.StatisticName != StatisticNames.Trophy) throw new Refusal("No such leaderboard");
        var start = Require.Within(request.StartPosition, 0, LastStart, "The start");
        // Unlike the start, a count out of range is not refused: 500 becomes 100, and -1 gives an
        // empty page.
        var count = Math.Clamp(request.MaxResultsCount, 0, MostRows);
        var players = PlayerRow.Where(call, "p.trophy > 0 ORDER BY p.trophy DESC, p.id LIMIT @count OFFSET @start", new { start, count });
        // Positions count from 0: with a start of 20, the third row gets 22.
        return new() { Leaderboard = [.. players.Select((player, index) => Entry(player, start + index))] };
    }

    static LeaderboardEntry Entry(PlayerRow player, int position)
    {
        var entry = player.ToProfile<LeaderboardEntry>();
        entry.StatValue = player.Trophy;
        entry.Position = position;
        return entry;
    }
}
