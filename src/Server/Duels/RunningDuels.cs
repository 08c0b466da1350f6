using System.Text;

namespace Torvik.Quenbar.Hosting;

/// <summary>The duels that are being played, and the connections that lead to them. Nothing of them is stored.</summary>
sealed class RunningDuels : Feature
{
    static readonly TimeSpan LongestStranger = TimeSpan.FromSeconds(10);

    readonly List<DuelMatch> _matches = [];

    /// <summary>Seats by the token that opens them, once.</summary>
    readonly Dictionary<string, DuelSeat> _freeSeats = [];

    /// <summary>Connections in the order in which they were opened, until their time to log in is over.</summary>
    readonly Queue<(Connection Connection, DateTimeOffset Due)> _strangers = [];

    DuelLevels Levels => field ??= new(Server.Content, Server.LiveRandom);

    public override void Map(Routes routes) => routes.MapChannelWithoutSession(ApiCalls.DuelChannel, game =>
    {
        var connection = new Connection(this, game);
        _strangers.Enqueue((connection, Server.Now + LongestStranger));
        return connection;
    });

    public DuelMatch Open(MatchmakingPlayer one, MatchmakingPlayer other, DateTimeOffset now)
    {
        var match = new DuelMatch(one, other, Levels, now);
        _matches.Add(match);
        foreach (var seat in match.Seats) _freeSeats.Add(seat.Token, seat);
        return match;
    }

    public override void TickLive(DateTimeOffset now)
    {
        while (_strangers.TryPeek(out var stranger) && stranger.Due <= now) _strangers.Dequeue().Connection.DropIfUnknown();
        for (var i = _matches.Count - 1; i >= 0; i--)
        {
            var match = _matches[i];
            match.Tick(now);
            if (!match.IsOver) continue;
            _matches.RemoveAt(i);
            foreach (var seat in match.Seats) _freeSeats.Remove(seat.Token);
        }
    }

    /// <summary>Its first message must be the token of a seat; from then on it speaks for that seat alone.</summary>
    sealed class Connection(RunningDuels duels, IPeer game) : IPeer
    {
        DuelSeat? _seat;
        bool _isDropped;

        public void Send(byte[] message)
        {
            if (_isDropped) return;
            var frame = DuelFrame.Read(message);
            if (_seat == null) LogIn(frame);
            else if (frame != null) _seat.Match.Receive(_seat, frame, duels.Server.Now);
        }

        /// <summary>A game says goodbye only when its player leaves; a lost line or a killed game just breaks off.</summary>
        public void Close() => _seat?.GiveUp();

        public void BreakOff() => _seat?.Leave();

        public void DropIfUnknown()
        {
            if (_seat != null || _isDropped) return;
            _isDropped = true;
            game.Close();
        }

        void LogIn(DuelFrame? frame)
        {
            if (frame?.OpCode == DuelOpCodes.Login
                && duels._freeSeats.Remove(Encoding.UTF8.GetString(frame.Data), out var seat)
                && !seat.Match.IsOver)
            {
                _seat = seat;
                seat.Match.Accept(seat, game, duels.Server.Now);
            }
            else DropIfUnknown();
        }
    }
}
