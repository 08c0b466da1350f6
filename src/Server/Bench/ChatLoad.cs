/*
 * Measures how long a chat line takes from its writer to each open team channel. Prepare founds
 * the teams, lets the others join and opens one channel per player, with a Reader at its end. Run
 * then has the players write: Write adds the team's readers to _outstanding, and each Reader takes
 * one off when the line reaches it. Whatever is left after a short wait counts as lost. A line
 * carries its own send time, so writers and readers must share one machine's clock.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using System.Globalization;

namespace Torvik.Quenbar.Hosting;

/// <summary>All players sit in teams of twenty and write every ten seconds. Each line is timed to each member.</summary>
sealed class ChatLoad : IBenchLoad
{
    const int TeamSize = 20;

    static readonly TimeSpan Patience = TimeSpan.FromSeconds(5);

    /// <summary>
    /// Filled in Prepare and only read during Run, so Write can look up many players at once
    /// without a lock. Size is the real team size: of 45 players the last team has 5.
    /// </summary>
    readonly Dictionary<LoginResult, (int Id, int Size)> _teams = [];
    readonly List<IPeer> _connections = [];
    Timing _delivery = null!;
    int _outstanding;

    public async Task Prepare(BenchRun run)
    {
        _delivery = run.Time("chat line to a member", 100);
        var badge = new BuiltContent(null).Rows<TeamTables.Badge>("Tables/TeamBadge")[0].Id;
        foreach (var members in run.Players.Chunk(TeamSize))
        {
            var form = new CreateTeamRequest { Name = "Bench", Type = TeamTypes.Open, Emblem = new() { Logo = badge } };
            var team = (await run.Ask<CreateTeamResult>(members[0], ApiCalls.CreateTeam, form)).TeamLobby.TeamProfile.TeamId;
            foreach (var member in members.Skip(1))
                await run.Ask<ResultEmpty>(member, ApiCalls.JoinTeam, new JoinTeamRequest { TeamId = team });
            foreach (var member in members)
            {
                _teams[member] = (team, members.Length);
                _connections.Add(await run.Link.Open(ApiCalls.TeamChannel, member.SessionTicket, new Reader(this), default));
            }
        }
    }

    public async Task Run(BenchRun run)
    {
        await run.Repeat(run.Players, TimeSpan.FromSeconds(10), run.Time("chat line stored", 100), player => Write(run, player));
        for (var began = Stopwatch.GetTimestamp(); Volatile.Read(ref _outstanding) > 0 && Stopwatch.GetElapsedTime(began) < Patience;)
            await Task.Delay(20);
        // A loss is counted per reader: a line that reaches nobody in a team of twenty adds
        // twenty.
        for (var lost = Volatile.Read(ref _outstanding); lost > 0; lost--) _delivery.Lose();
        foreach (var connection in _connections) connection.Close();
        Console.WriteLine($"lines_lost {_delivery.Lost}");
        Console.WriteLine(FormattableString.Invariant($"chat_p99_ms {_delivery.Percentile(99):0.0}"));
    }

    /// <summary>The text is the moment at which it was written.</summary>
    Task Write(BenchRun run, LoginResult player)
    {
        var (team, readers) = _teams[player];
        // Raised before the request, because readers can get the line before the answer is back
        // and would push the count below zero.
        Interlocked.Add(ref _outstanding, readers);
        var text = Stopwatch.GetTimestamp().ToString(CultureInfo.InvariantCulture);
        return run.Ask<SendMessageResult>(player, ApiCalls.SendTextMessage, new SendTextMessageRequest { TeamId = team, Text = text });
    }

    sealed class Reader(ChatLoad load) : IPeer
    {
        readonly ConcurrentDictionary<int, bool> _seen = [];

        public void Send(byte[] message)
        {
            var line = WireJson.Read<WebSocketMessage>(message)!.Payload;
            // A line that came twice would otherwise lower the count twice and hide a loss.
            if (line.MsgType != MsgTypes.TEXT || !_seen.TryAdd(line.MsgId, true)) return;
            load._delivery.Add(Stopwatch.GetElapsedTime(long.Parse(line.ConvertContent<MsgText>()!.Text, CultureInfo.InvariantCulture)));
            Interlocked.Decrement(ref load._outstanding);
        }

        public void Close()
        {
        }

        public void BreakOff()
        {
        }
    }
}
