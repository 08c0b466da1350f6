namespace Torvik.Quenbar.Hosting;

/// <summary>The values that leaderboards rank.</summary>
sealed class LeaderboardScores : Feature
{
    const int MostAtOnce = 10;

    public override IEnumerable<SchemaStep> Schema =>
    [
        new("leaderboard",
            """
            CREATE TABLE leaderboard (
                statistic TEXT NOT NULL, player TEXT NOT NULL, value BIGINT NOT NULL, changed BIGINT NOT NULL,
                PRIMARY KEY (statistic, player));
            CREATE INDEX leaderboard_by_value ON leaderboard (statistic, value DESC, changed);
            """),
    ];

    public override void Map(Routes routes) => routes.Map<UpdateLeaderboardStats, ResultEmpty>(ApiCalls.UpdateLeaderboardStats, Update);

    static ResultEmpty Update(Call call, UpdateLeaderboardStats request)
    {
        Require.Within(request.Statistics.Count, 0, MostAtOnce, "The number of statistics");
        foreach (var update in request.Statistics)
        {
            if (update is not { StatisticName: StatisticNames.Trophy }) throw new Refusal("No such leaderboard");
            call.Db.Execute(
                """
                INSERT INTO leaderboard (statistic, player, value, changed) VALUES (@StatisticName, @Player, @value, @Now)
                ON CONFLICT (statistic, player) DO UPDATE SET value = @value, changed = @Now WHERE leaderboard.value <> @value
                """,
                new { update.StatisticName, call.Player, call.Now, value = Require.Within(update.Value, 0, int.MaxValue, "The value") });
        }
        return new();
    }
}
