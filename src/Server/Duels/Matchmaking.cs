/*
 * Keeps the players' tickets in memory and takes each from queued to completed, timed out or
 * cancelled. Start files a ticket and pairs a player with their own robot as soon as both halves
 * are there; TickLive times tickets out and pairs people with each other. Pair opens the duel and
 * gives each ticket its seat, which Tell then hands to the game that asks. The tickets are shared
 * by requests and timed work, so they are touched only under the server's Live lock.
 */
using System.Globalization;
using System.Security.Cryptography;

namespace Torvik.Quenbar.Hosting;

/// <summary>Pairs those who search for a duel. A game has no time limit of its own, so every ticket ends here.</summary>
sealed class Matchmaking : Feature
{
    // Seconds
    const int LongestSearch = 60, LongestWaitForRobot = 20, LongestUnasked = 25, UnaskedWhilePaired = 4, Remembered = 300, UsualWait = 5;

    /// <summary>How far two ratings may lie apart at first, and how much more with each second of waiting.</summary>
    const int FirstDistance = 100, DistancePerSecond = 100;

    static readonly string[] RobotNames =
        ["Noah", "Mia", "Otto", "Lena", "Kofi", "Yuki", "Rosa", "Ivan", "Nora", "Theo", "Amara", "Luca", "Suki", "Pablo", "Greta", "Omar"];

    /// <summary>By the player who made them; nobody else can reach them.</summary>
    readonly Dictionary<string, List<Ticket>> _tickets = [];

    /// <summary>
    /// TickLive is called several times a second; only the first call in each Unix second does the
    /// work.
    /// </summary>
    long _tickedSecond;

    sealed class Ticket(string owner, MatchmakingPlayer player, bool isForRobotDuel, DateTimeOffset made)
    {
        public string Id { get; } = RandomNumberGenerator.GetHexString(16);

        public string Owner => owner;

        public MatchmakingPlayer Player => player;

        public bool IsForRobotDuel => isForRobotDuel;

        /// <summary>
        /// True for the robot's half alone, whereas IsForRobotDuel is true for both halves of such
        /// a duel.
        /// </summary>
        public bool IsRobot => player.UserId == DuelRules.RobotUserId;

        public bool IsQueued => Status == MatchmakingStatus.QUEUED;

        public string Status { get; set; } = MatchmakingStatus.QUEUED;

        public DateTimeOffset Made { get; } = made;

        /// <summary>
        /// Renewed by each status request. It decides whether a ticket may be paired, times out or
        /// is forgotten.
        /// </summary>
        public DateTimeOffset Asked { get; set; } = made;

        public DuelSeat? Seat { get; set; }

        /// <summary>
        /// Also takes a paired player out of the duel, which ends it if play has not begun. This is
        /// Leave and not GiveUp, so a score already made is kept.
        /// </summary>
        public void Cancel()
        {
            Status = MatchmakingStatus.CANCELLED;
            Seat?.Leave();
            Seat = null;
        }
    }

    public override void Map(Routes routes)
    {
        // A robot's ticket carries the robot's user id, so the check of that id is left to Start.
        routes.Map<StartMatchmakingRequest, StartMatchmakingResult>(ApiCalls.StartMatchmaking, Start, Access.NamesAnotherPlayer);
        routes.Map<GetMatchmakingStatusRequest, GetMatchmakingStatusResult>(ApiCalls.GetMatchmakingStatus, Tell);
        routes.Map<StopMatchmakingRequest, ResultEmpty>(ApiCalls.StopMatchmaking, Stop);
    }

    public override void TickLive(DateTimeOffset now)
    {
        var second = now.ToUnixTimeSeconds();
        if (second == _tickedSecond) return;
        _tickedSecond = second;
        foreach (var (owner, tickets) in _tickets)
        {
            foreach (var ticket in tickets.Where(ticket => ticket.IsQueued && IsOverdue(ticket, now)))
                ticket.Status = MatchmakingStatus.TIMED_OUT;
            // Ended tickets stay a while so that the game can still learn their status. Forgetting
            // a paired one does not touch its duel.
            tickets.RemoveAll(ticket => (now - ticket.Asked).TotalSeconds > Remembered);
            // Dictionary allows Remove during its own enumeration; adding an entry here would make
            // the loop throw.
            if (tickets.Count == 0) _tickets.Remove(owner);
        }
        // Comes after the timeouts, so that an overdue ticket is no longer queued and cannot be
        // paired.
        PairPeople(now);
    }

    static bool IsOverdue(Ticket ticket, DateTimeOffset now) =>
        (now - ticket.Asked).TotalSeconds > LongestUnasked
        || (now - ticket.Made).TotalSeconds > (ticket.IsForRobotDuel ? LongestWaitForRobot : LongestSearch);

    StartMatchmakingResult Start(Call call, StartMatchmakingRequest request)
    {
        var isForRobotDuel = request.ConfigurationName == DuelRules.PairConfiguration;
        if (!isForRobotDuel && request.ConfigurationName is not (null or "" or DuelRules.Configuration))
            throw new Refusal("No such configuration");
        // Both halves are filed under the caller, which is how Queue finds one from the other.
        if (isForRobotDuel && request.MatchingKey != call.Player) throw new Refusal("A robot plays only against its own player");
        var isRobot = isForRobotDuel && request.UserId == DuelRules.RobotUserId;
        if (!isRobot && request.UserId is { Length: > 0 } named && named != call.Player) throw Refusal.Unauthorized();
        var ticket = new Ticket(call.Player, Describe(call, request, isRobot), isForRobotDuel, call.Time);
        // Describe has read the database by now, so the lock is not held during that query.
        lock (Server.Live) Queue(ticket, call.Time);
        // Says queued even if Queue has just paired the ticket; the game learns of the duel when
        // it asks for the status.
        var queued = new MatchmakingTicket { TicketId = ticket.Id, Status = MatchmakingStatus.QUEUED, EstimatedWaitTime = UsualWait };
        return new() { MatchmakingTicket = queued };
    }

    MatchmakingPlayer Describe(Call call, StartMatchmakingRequest request, bool isRobot)
    {
        var (name, country) = call.Db.QuerySingle<(string, string)>(
            "SELECT display_name, country_code FROM players WHERE id = @Player", new { call.Player });
        return new()
        {
            UserId = isRobot ? DuelRules.RobotUserId : call.Player,
            DisplayName = isRobot ? RobotNames[Server.Random.Next(RobotNames.Length)] + " (bot)" : name,
            CountryCode = country,
            Rank = request.Ranking,
            Score = Require.Within(request.Score, 0, DuelRules.HighestScore, "The rating"),
            UserAttributes = request.UserAttributes == null ? null : WireJson.ToNode(request.UserAttributes),
        };
    }

    /// <summary>It takes the place of the player's older ticket; that of the player's robot counts apart.</summary>
    void Queue(Ticket ticket, DateTimeOffset now)
    {
        if (!_tickets.TryGetValue(ticket.Owner, out var own)) _tickets[ticket.Owner] = own = [];
        // The ticket replaced last stays, as cancelled, until the next one comes: a third ticket
        // removes the first, cancels the second and joins it in the list.
        own.RemoveAll(older => older.IsRobot == ticket.IsRobot && older.Status == MatchmakingStatus.CANCELLED);
        foreach (var older in own.Where(older => older.IsRobot == ticket.IsRobot)) older.Cancel();
        // Searched before the new ticket is added, so it cannot find itself. Older ones of its own
        // kind are cancelled by now, so a match is the other half.
        var otherHalf = own.Find(other => other is { IsQueued: true, IsForRobotDuel: true });
        own.Add(ticket);
        if (!ticket.IsForRobotDuel || otherHalf == null) return;
        // Either half may come first; the player takes the first seat in both cases.
        var (player, robot) = ticket.IsRobot ? (otherHalf, ticket) : (ticket, otherHalf);
        robot.Player.Score = player.Player.Score;   // so that a duel against it counts as one between equals
        Pair(player, robot, now);
    }

    /// <summary>The nearest ratings first. A game asks every three seconds; one that has not may have been closed.</summary>
    void PairPeople(DateTimeOffset now)
    {
        // Queue leaves a player at most one queued ticket of this kind, so nobody is paired with
        // themselves.
        var waiting = _tickets.Values.SelectMany(tickets => tickets)
            .Where(ticket => ticket is { IsQueued: true, IsForRobotDuel: false })
            .Where(ticket => (now - ticket.Asked).TotalSeconds <= UnaskedWhilePaired)
            .OrderBy(ticket => ticket.Player.Score)
            .ToList();
        var neighbours =
            waiting.Zip(waiting.Skip(1), (lower, higher) => (lower, higher, Distance: higher.Player.Score - lower.Player.Score));
        // With ratings 1000, 1050, 1060 and 1110 the middle two are paired first. The outer two
        // were not neighbours in this list, so they can meet in the next second's pass at the
        // earliest.
        foreach (var (lower, higher, distance) in neighbours.OrderBy(pair => pair.Distance))
        {
            // The longer wait of the two counts: ratings 350 apart may meet once either player has
            // waited 2.5 seconds.
            var waited = Math.Max((now - lower.Made).TotalSeconds, (now - higher.Made).TotalSeconds);
            if (lower.IsQueued && higher.IsQueued && distance <= FirstDistance + DistancePerSecond * waited) Pair(lower, higher, now);
        }
    }

    void Pair(Ticket one, Ticket other, DateTimeOffset now)
    {
        // Seats come in the order of the arguments, so each ticket must take the one made from its
        // own player.
        var match = Server.Get<RunningDuels>().Open(one.Player, other.Player, now);
        one.Seat = match.Seats[0];
        other.Seat = match.Seats[1];
        one.Status = other.Status = MatchmakingStatus.COMPLETED;
    }

    GetMatchmakingStatusResult Tell(Call call, GetMatchmakingStatusRequest request)
    {
        lock (Server.Live)
        {
            var ticket = Find(call, request.TicketId);
            ticket.Asked = call.Time;
            // No seat means still queued, timed out or cancelled; the status tells which.
            if (ticket.Seat is not { } seat) return new() { TicketId = ticket.Id, Status = ticket.Status, EstimatedWaitTime = UsualWait };
            return new()
            {
                TicketId = ticket.Id,
                Status = ticket.Status,
                IpAddress = call.Origin.Host,
                Port = call.Origin.Port.ToString(CultureInfo.InvariantCulture),
                PlayerSessionId = seat.Token,
                MatchId = seat.Match.Id,
                MatchmakingPlayers = [.. seat.Match.Seats.Select(one => one.PlayerAsSeenBy(seat))],
            };
        }
    }

    ResultEmpty Stop(Call call, StopMatchmakingRequest request)
    {
        lock (Server.Live) Find(call, request.TicketId).Cancel();
        return new();
    }

    /// <summary>
    /// Looks only among the caller's own tickets, so another player's id is refused just like an
    /// unknown one. Call it under the lock.
    /// </summary>
    Ticket Find(Call call, string id) =>
        _tickets.GetValueOrDefault(call.Player)?.Find(ticket => ticket.Id == id) ?? throw new Refusal("No such ticket");
}
