/*
 * Plays duels between pairs of simulated players and times how long a score takes to reach both
 * sides. Join takes a player through matchmaking, adds a Side to the Duel that both players of a
 * match share, connects and logs in. Frames from the server come in through Side.Send, which
 * answers them, notes the start and passes new scores to Duel.Arrived. Run lets the duels with two
 * started sides play, waits for the last scores and counts what is whole or missing.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using System.Net.WebSockets;
using System.Text;

namespace Torvik.Quenbar.Hosting;

/// <summary>
/// All players duel in pairs, and each sends two scores a second. A duel is lost when it does not start, loses a line,
/// or does not bring every score to both sides.
/// </summary>
sealed class DuelLoad : IBenchLoad
{
    static readonly TimeSpan BetweenScores = TimeSpan.FromSeconds(0.5), Patience = TimeSpan.FromSeconds(15);

    /// <summary>The duels in which both players have found their seats, by match.</summary>
    readonly ConcurrentDictionary<string, Duel> _duels = [];

    Timing _score = null!;

    public async Task Prepare(BenchRun run)
    {
        _score = run.Time("score", 50);
        // An odd player would wait for a partner in vain, so 7 players become 6. A Join keeps its
        // place while it polls, so at most 200 players look for a duel at once.
        await Parallel.ForEachAsync(
            run.Players.Take(run.Players.Count / 2 * 2), new ParallelOptions { MaxDegreeOfParallelism = 200 },
            async (player, _) =>
            {
                try { await Join(run, player); }
                catch (Exception error) when (error is HttpRequestException or WebSocketException or OperationCanceledException)
                {
                    Console.Error.WriteLine("A player found no duel: " + error.Message);
                }
            });
        await Within(() => _duels.Values.All(duel => duel.Sides.All(side => side.HasStarted)));
    }

    public async Task Run(BenchRun run)
    {
        // A duel with a missing or unstarted side is left out here and comes back as lost in the
        // count below.
        var playing = _duels.Values.Where(duel => duel.Sides.Count(side => side.HasStarted) == 2).ToList();
        var sides = playing.SelectMany(duel => duel.Sides).ToList();
        // Spreads the first scores over one interval: 4 sides begin after 0, 125, 250 and 375 ms.
        await Task.WhenAll(sides.Select((side, index) => side.Play(BetweenScores * index / sides.Count, run.Length)));
        await Within(() => playing.TrueForAll(duel => duel.IsWhole));
        var duels = run.Time("duels", Patience.TotalMilliseconds);   // timed from the second login to the start
        foreach (var duel in playing.Where(duel => duel.IsWhole)) duels.Add(duel.Sides.Min(side => side.WaitedForStart));
        for (var missing = run.Players.Count / 2 - playing.Count(duel => duel.IsWhole); missing > 0; missing--) duels.Lose();
        for (var missing = playing.Sum(duel => duel.Outstanding); missing > 0; missing--) _score.Lose();
        // Comes last, because a Close or BreakOff that reaches a side sets HasEnded, and its duel
        // would no longer count as whole.
        foreach (var side in sides) side.Server.Close();
    }

    static async Task Within(Func<bool> done)
    {
        for (var began = Stopwatch.GetTimestamp(); !done() && Stopwatch.GetElapsedTime(began) < Patience;) await Task.Delay(50);
    }

    async Task Join(BenchRun run, LoginResult player)
    {
        var started =
            await run.Ask<StartMatchmakingResult>(player, ApiCalls.StartMatchmaking, new StartMatchmakingRequest { Score = 1000 });
        var ticket = started.MatchmakingTicket!;
        while (ticket.Status == MatchmakingStatus.QUEUED)
        {
            await Task.Delay(500);
            ticket = await run.Ask<GetMatchmakingStatusResult>(
                player, ApiCalls.GetMatchmakingStatus, new GetMatchmakingStatusRequest { TicketId = ticket.TicketId });
        }
        if (ticket.Status != MatchmakingStatus.COMPLETED) throw new HttpRequestException(ticket.Status);
        // The two players of a match can get here together; GetOrAdd gives both the same Duel.
        var duel = _duels.GetOrAdd(ticket.MatchId, _ => new(_score));
        // Sides count from 1, and this number must match the Id that the server puts on scores, or
        // Arrived finds nothing.
        var side = new Side(duel, ticket.MatchmakingPlayers.FindIndex(one => one.UserId == player.PlayerId) + 1);
        duel.Sides.Add(side);
        using var patience = new CancellationTokenSource(Patience);
        side.Server = await run.Link.Open(ApiCalls.DuelChannel, null, side, patience.Token);
        side.Tell(DuelOpCodes.Login, Encoding.UTF8.GetBytes(ticket.PlayerSessionId));
        side.Tell(DuelOpCodes.PlayerStatistics, WireJson.Write(new MessagePlayerStatistics { Region = 1 }));
    }

    sealed class Duel(Timing timing)
    {
        /// <summary>Scores on their way: when each was sent, and whether one side has seen it.</summary>
        readonly Dictionary<(int Sender, int Score), (long Sent, bool IsHalfThere)> _travelling = [];

        public ConcurrentBag<Side> Sides { get; } = [];

        public bool IsWhole => Outstanding == 0 && Sides.All(side => !side.HasEnded);

        public int Outstanding { get { lock (_travelling) return _travelling.Count; } }

        public void Sent(int sender, int score)
        {
            lock (_travelling) _travelling[(sender, score)] = (Stopwatch.GetTimestamp(), false);
        }

        /// <summary>
        /// The first side to report a score marks it half there, the second takes it out and times
        /// it. Seen after 30 ms by one side and 45 ms by the other, it counts as 45 ms. This needs
        /// each side to report a score only once, which Side._seen takes care of.
        /// </summary>
        public void Arrived(int sender, int score)
        {
            lock (_travelling)
            {
                if (!_travelling.Remove((sender, score), out var way)) return;
                if (way.IsHalfThere) timing.Add(Stopwatch.GetElapsedTime(way.Sent));
                else _travelling[(sender, score)] = (way.Sent, true);
            }
        }
    }

    sealed class Side(Duel duel, int logicalId) : IPeer
    {
        readonly long _joined = Stopwatch.GetTimestamp();
        readonly Dictionary<int, int> _seen = [];

        public IPeer Server { get; set; } = null!;

        public TimeSpan WaitedForStart { get; private set; }

        public bool HasStarted => WaitedForStart > TimeSpan.Zero;

        public bool HasEnded { get; private set; }

        public void Tell(int opCode, byte[] payload) => Server.Send(new DuelFrame(opCode, 0, payload).ToBytes());

        public async Task Play(TimeSpan offset, TimeSpan length)
        {
            await Task.Delay(offset);
            using var timer = new PeriodicTimer(BetweenScores);
            // A minute gives 120 scores. They start at 1, because _seen yields 0 for a player not
            // heard of yet.
            for (var score = 1; score <= length / BetweenScores; score++)
            {
                // Noted before it is sent, since Arrived ignores a score it does not know.
                duel.Sent(logicalId, score);
                Tell(DuelOpCodes.NewScore, WireJson.Write(new MessageNewScore { Score = score }));
                await timer.WaitForNextTickAsync();
            }
        }

        public void Send(byte[] message)
        {
            var frame = DuelFrame.Read(message)!;
            if (frame.OpCode == DuelOpCodes.LevelData) Tell(DuelOpCodes.SceneReady, []);
            if (frame.OpCode == DuelOpCodes.LevelStart) WaitedForStart = Stopwatch.GetElapsedTime(_joined);
            if (frame.OpCode != DuelOpCodes.LevelScore) return;
            foreach (var told in WireJson.Read<MessageLevelScore>(frame.Data)!.Scores)
            {
                // Only a changed score is an arrival. If the server goes from 4 to 6, score 5
                // stays outstanding and the duel is not whole.
                if (_seen.GetValueOrDefault(told.Id) != told.Score) duel.Arrived(told.Id, told.Score);
                _seen[told.Id] = told.Score;
            }
        }

        public void Close() => HasEnded = true;

        public void BreakOff() => Close();
    }
}
