/*
 * Three independent loads, each of which gives run.Repeat its players, an interval of ten seconds,
 * a timing and the action for one player. They keep no state. The saves and the leaderboard pick
 * players by position, with remainders 0 and 5, so no player does both.
 */
using System.Security.Cryptography;

namespace Torvik.Quenbar.Hosting;

/// <summary>Every player reports a number of the career every ten seconds.</summary>
sealed class StatisticsLoad : IBenchLoad
{
    public Task Run(BenchRun run) => run.Repeat(run.Players, TimeSpan.FromSeconds(10), run.Time("statistic stored", 100), player =>
        run.Ask<ResultEmpty>(
            player, ApiCalls.UpdateUserStats, new UpdateUserStatsRequest { Data = { ["star"] = Random.Shared.Next(1000) } }));
}

/// <summary>A tenth of the players store a save of 50 KB every ten seconds, and fetch it again.</summary>
sealed class SaveLoad : IBenchLoad
{
    /// <summary>
    /// Of 25 players these are the ones at 0, 10 and 20; a run with a single player still has one.
    /// </summary>
    public Task Run(BenchRun run) => run.Repeat(
        [.. run.Players.Where((_, index) => index % 10 == 0)], TimeSpan.FromSeconds(10), run.Time("save stored and fetched", 400),
        player => Store(run, player));

    static async Task Store(BenchRun run, LoginResult player)
    {
        // These are 51,200 random bytes, new in each round, so that a save left from an earlier
        // round does not pass the comparison.
        var save = RandomNumberGenerator.GetBytes(50 << 10);
        var upload = new FileUploadsRequest { Entity = player.Entity, FileNames = ["Save"] };
        // The upload has to be announced, sent and finalized in this order before the save is
        // fetched, so one round makes four requests.
        await run.Ask<InitiateFileUploadsResult>(player, ApiCalls.InitiateFileUploads, upload);
        await run.Send(new("PUT", ApiCalls.Save, player.SessionTicket, save));
        await run.Ask<ResultEmpty>(player, ApiCalls.FinalizeFileUploads, upload);
        var fetched = await run.Send(new("GET", ApiCalls.Save, player.SessionTicket));
        if (!fetched.SequenceEqual(save)) throw new HttpRequestException("The save came back changed");
    }
}

/// <summary>A tenth of the players report their trophies and fetch the leaderboard every ten seconds.</summary>
sealed class LeaderboardLoad : IBenchLoad
{
    /// <summary>
    /// With fewer than six players nobody is picked.
    /// </summary>
    public Task Run(BenchRun run) => run.Repeat(
        [.. run.Players.Where((_, index) => index % 10 == 5)], TimeSpan.FromSeconds(10), run.Time("leaderboard fetched", 200),
        async player =>
        {
            var trophies = new StatisticUpdate { StatisticName = StatisticNames.Trophy, Value = Random.Shared.Next(1, 9000) };
            await run.Ask<ResultEmpty>(player, ApiCalls.UpdateLeaderboardStats, new UpdateLeaderboardStats { Statistics = [trophies] });
            await run.Ask<GetLeaderboardResult>(
                player, ApiCalls.GetLeaderboard,
                new GetLeaderboardRequest { StatisticName = StatisticNames.Trophy, MaxResultsCount = 100 });
        });
}
