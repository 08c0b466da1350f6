/*
 * Tests duels from the search for an opponent to the end of the session, and the season standings
 * beside them. Search starts a ticket and returns a function that asks for its state; Wait moves
 * the rig's clock second by second and asks for the given tickets; Connect and Begin turn paired
 * tickets into open lines. Most duels talk to the rules in memory, where a Line collects the
 * frames sent to it. One runs through a web server and real sockets, but on the same test clock,
 * so only its messages take real time.
 */
using System.Net;
using System.Text;
using System.Threading.Channels;

namespace Torvik.Quenbar.Hosting.Tests;

public sealed class DuelTests : IDisposable
{
    readonly ServerRig _server = new();

    public void Dispose() => _server.Dispose();

    [Fact]
    public void The_nearest_ratings_meet_first_distant_ones_later_and_a_lone_search_ends()
    {
        // Near is 50 from low and 80 from far, so it must go to low. Far then has to wait for
        // farther, 370 away, and nobody comes close to 9000.
        var (low, near, far, farther, lone) = (Search(1000), Search(1050), Search(1130), Search(1500), Search(9000));
        Wait(1, low, near, far, farther, lone);
        Assert.NotEqual("", low().MatchId);
        Assert.Equal(low().MatchId, near().MatchId);
        Assert.Equal(MatchmakingStatus.QUEUED, far().Status);
        Wait(14, far, farther, lone);
        Assert.Equal((MatchmakingStatus.COMPLETED, farther().MatchId), (far().Status, far().MatchId));
        // Brings the lone search to 1 + 14 + 47 = 62 seconds, by which time it must have given up.
        Wait(47, lone);
        Assert.Equal(MatchmakingStatus.TIMED_OUT, lone().Status);
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(400, 3)]
    [InlineData(1300, 12)]
    [InlineData(3000, 29)]
    public void Two_friends_who_are_alone_meet_however_far_apart(int distance, int seconds)
    {
        // The seconds are the first at which the pair may meet; one second earlier both still
        // queue. The larger distances fit a reach of 100 plus 100 per second: 400 = 100 + 3 × 100
        // and 3000 = 100 + 29 × 100. Even equal ratings need the first second.
        var (one, other) = (Search(1000), Search(1000 + distance));
        Wait(seconds - 1, one, other);
        Assert.Equal(MatchmakingStatus.QUEUED, one().Status);
        Wait(1, one, other);
        Assert.Equal((MatchmakingStatus.COMPLETED, other().MatchId), (one().Status, one().MatchId));
    }

    /// <summary>A slow game asks less often than every three seconds.</summary>
    [Fact]
    public void A_closed_game_is_paired_with_nobody_and_a_slow_one_is()
    {
        // Nobody keeps the function, so this ticket is never asked for. With the same rating as
        // the next search it would be the nearest opponent if silence did not rule it out.
        _ = Search(1000);
        Wait(5);
        var (one, slow) = (Search(1000), Search(1400));
        // For 18 seconds only one asks. The slow game first asks after that and must still share
        // the match.
        for (var i = 0; i < 3; i++) Wait(6, one);
        slow();
        Wait(1, one);
        Assert.Equal((MatchmakingStatus.COMPLETED, slow().MatchId), (one().Status, one().MatchId));
    }

    [Fact]
    public void Tickets_robots_and_tokens_belong_to_their_player()
    {
        var (ann, bob) = (_server.LogIn(), _server.LogIn());
        StartMatchmakingRequest Robot(string configuration, LoginResult key) =>
            new() { UserId = DuelRules.RobotUserId, ConfigurationName = configuration, MatchingKey = key.PlayerId };
        // All three requests use Ann's session: a robot in the ordinary configuration, a robot
        // paired by Bob's key, and a search in Bob's name.
        Assert.Equal(401, _server.Try(ann, ApiCalls.StartMatchmaking, Robot(DuelRules.Configuration, ann)));
        Assert.Equal(100, _server.Try(ann, ApiCalls.StartMatchmaking, Robot(DuelRules.PairConfiguration, bob)));
        Assert.Equal(401, _server.Try(ann, ApiCalls.StartMatchmaking, new StartMatchmakingRequest { UserId = bob.PlayerId }));
        var (own, other) = (Search(1000, ann), Search(1000, bob));
        // Must come before the wait: had Bob been able to stop Ann's ticket, the two could not be
        // paired in the next second.
        Assert.Equal(100, _server.Try(bob, ApiCalls.StopMatchmaking, new StopMatchmakingRequest { TicketId = own().TicketId }));
        Wait(1);
        // The order matters, as the first login uses up the token. The same token again and an
        // unknown one both end their lines.
        var (first, again, stranger, second) = (Connect(own().PlayerSessionId), Connect(own().PlayerSessionId), Connect("x"),
            Connect(other().PlayerSessionId));
        Assert.Equal((false, true, true), (first.HasEnded, again.HasEnded, stranger.HasEnded));
        // Ten readable emojis follow without a pause, of which five may arrive. The false
        // logicalId 77 must not: the opponent sees a number from 1 to 2.
        for (var i = 0; i < 9; i++) second.Tell(DuelOpCodes.SendEmoji, $$"""{"logicalId":77,"emojiId":{{i}}}""");
        second.Tell(DuelOpCodes.SendEmoji, """{"emojiId":1}""");
        second.Tell(DuelOpCodes.SendEmoji, "{");
        var heard = first.Drain();
        Assert.Equal(5, heard.Count(frame => frame.OpCode == DuelOpCodes.Emoji));
        Assert.InRange(WireJson.Read<MessageEmoji>(heard[^1].Data)!.LogicalId, 1, 2);
        // Joins Ann's ticket with all the frames she heard, since Bob's session token could leak
        // through either.
        var seen = Encoding.UTF8.GetString([.. WireJson.Write(own()), .. heard.SelectMany(frame => frame.Data)]);
        Assert.DoesNotContain(other().PlayerSessionId, seen);
    }

    /// <param name="earned">By the one who stays.</param>
    [Theory]
    [InlineData(true, 80, 80, 0)]
    [InlineData(true, 0, 1, 0)]
    [InlineData(false, 80, 80, 120)]
    public void Who_leaves_on_purpose_has_lost_and_who_loses_the_line_keeps_the_score(bool isOnPurpose, int earned, int own, int other)
    {
        // The first line always leaves, with 120 points. On purpose, it drops to 0 and the other
        // gets at least 1, so that even 0 earned wins by 1 to 0. If the line breaks, 80 and 120
        // both stand.
        var lines = Begin();
        lines[0].Tell(DuelOpCodes.NewScore, """{"score":120}""");
        lines[1].Tell(DuelOpCodes.NewScore, $$"""{"score":{{earned}}}""");
        Wait(5);
        if (isOnPurpose) lines[0].Server.Close();
        else lines[0].Server.BreakOff();
        // Outlasts the 120 seconds on the clock, so the end has been told to the player who
        // stayed.
        Wait(121);
        var heard = lines[1].Drain();
        Assert.Contains(heard, frame => frame.OpCode == DuelOpCodes.PlayerDisconnected);
        var end = WireJson.Read<MessageGameEnd>(heard.Single(frame => frame.OpCode == DuelOpCodes.LevelEnd).Data)!;
        Assert.Equal([other, own], end.Scores.Select(score => score.Score));
    }

    [Fact]
    public void What_a_slow_line_brings_after_the_end_still_counts()
    {
        var lines = Begin();
        // Five seconds more than the clock's 120, so the score below comes late, yet the last
        // frame the opponent hears must contain it.
        Wait(125);
        lines[0].Tell(DuelOpCodes.NewScore, """{"score":42}""");
        Wait(1);
        Assert.Contains("\"score\":42", Encoding.UTF8.GetString(lines[1].Drain()[^1].Data));
    }

    [Fact]
    public void A_burst_of_scores_reaches_the_opponent_as_the_last_one()
    {
        var lines = Begin();
        // No time passes between the scores, so the server may gather them: one frame with 300,
        // not 300 frames.
        for (var score = 1; score <= 300; score++) lines[0].Tell(DuelOpCodes.NewScore, $$"""{"score":{{score}}}""");
        Wait(2);
        var told = Assert.Single(lines[1].Drain(), frame => frame.OpCode == DuelOpCodes.LevelScore);
        Assert.Contains("\"score\":300", Encoding.UTF8.GetString(told.Data));
    }

    [Fact]
    public void A_standing_is_checked_ranked_and_carried_into_the_next_season()
    {
        const int Season = 6;
        var (ann, bob) = (_server.LogIn(), _server.LogIn());
        int Store(LoginResult player, int tier, int tierClass, int stars = 0, int score = 0, int season = Season) => _server.Try(
            player, ApiCalls.UpdateCookingPvpSeasonUserScore,
            new UpdateCookingPvpSeasonUserScoreRequest
            {
                EventId = season,
                Ranking = tier,
                Division = tierClass,
                Stars = stars,
                Score = score,
            });
        GetCookingPvpSeasonUserDataResult Standing(int season) => _server.Ask<GetCookingPvpSeasonUserDataResult>(
            ann, ApiCalls.GetCookingPvpSeasonUserData, new GetCookingPvpSeasonUserDataRequest { EventId = season });
        // A player who has stored nothing still gets a standing, with these starting values.
        Assert.Equal((1, 10, 1000), (Standing(Season).LastRanking, Standing(Season).LastDivision, Standing(Season).EloScore));
        // Each differs from a valid standing in one point: tier 7, nine stars, a score below zero,
        // and a season that is not the running one, which has its own code 106.
        Assert.Equal([100, 100, 100, 106], [Store(ann, 7, 1), Store(ann, 1, 10, 9), Store(ann, 6, 1, 0, -1), Store(ann, 1, 9, season: 7)]);
        Assert.Equal([0, 0], [Store(ann, 6, 1, score: 40), Store(bob, 6, 1, score: 90)]);
        // Bob's 90 points in the same tier put Ann's 40 in second place.
        Assert.Equal(2, Standing(Season).LegendRank);
        // Advances by the difference, to land at exactly five past midnight wherever the clock
        // stood. Season 6 still takes a score then, but no longer six minutes later.
        _server.Advance(new DateTimeOffset(2026, 6, 22, 0, 5, 0, TimeSpan.Zero) - _server.GetUtcNow());
        Assert.Equal(0, Store(ann, 6, 1, score: 50));
        _server.Advance(TimeSpan.FromMinutes(6));
        Assert.Equal(106, Store(ann, 6, 1, score: 60));
        // The new season starts at ranking 1 and remembers the 6 reached in the old one.
        Assert.Equal((1, 6), (Standing(Season + 1).Ranking, Standing(Season + 1).LastRanking));
    }

    [Fact]
    public async Task A_whole_duel_goes_through_real_sockets()
    {
        // Counts real time, unlike the duel, so that a message that never comes fails the test
        // instead of hanging it.
        using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(60));
        // Port 0 lets the system choose a free one. The rig is passed as the clock, so Wait moves
        // this server's time as well.
        await using var web = await WebServer.Start(new() { Time = _server }, new(IPAddress.Loopback, 0));
        using var link = new WebLink(web.Address);
        async Task<T> Ask<T>(LoginResult? player, string path, ClientRequest request) where T : class => WireJson.ResultOf<T>(
            WireJson.Read<HttpResponse>((await link.Send(WireRequest.Post(path, player?.SessionTicket, request), patience.Token)).Body)!)!;
        var searches = new List<(LoginResult Player, string TicketId)>();
        for (var i = 0; i < 2; i++)
        {
            var player = await Ask<LoginResult>(
                null, ApiCalls.LoginWithDevice,
                new LoginWithDeviceRequest { Secret = ServerRig.NewSecret(), DeviceId = "desk", CreateAccount = true });
            var started = await Ask<StartMatchmakingResult>(player, ApiCalls.StartMatchmaking, new StartMatchmakingRequest());
            searches.Add((player, started.MatchmakingTicket!.TicketId));
        }
        Wait(1);
        // Run by hand after the clock has moved, because the tickets are asked for just once below
        // and must already name an address and a session.
        web.Rules.TickLive();
        Line[] lines = [new(), new()];
        foreach (var (line, (player, id)) in lines.Zip(searches))
        {
            var ticket =
                await Ask<MatchmakingTicket>(player, ApiCalls.GetMatchmakingStatus, new GetMatchmakingStatusRequest { TicketId = id });
            line.Server = await link.Open($"http://{ticket.IpAddress}:{ticket.Port}{ApiCalls.DuelChannel}", null, line, patience.Token);
            line.Tell(DuelOpCodes.Login, ticket.PlayerSessionId);
            line.Tell(DuelOpCodes.PlayerStatistics, """{"region":0}""");
            // The answer shows that the server has read the login before the clock moves on.
            await line.Next(DuelOpCodes.Login, patience.Token);
        }
        // Single after Distinct demands the same text on both lines. Next throws away the frames
        // before the one it finds, so codes must be asked for in the order in which they are sent.
        async Task<string> BothHear(int opCode) =>
            Assert.Single((await Task.WhenAll(lines.Select(line => line.Next(opCode, patience.Token)))).Distinct());
        Wait(3);
        Assert.Contains("FixedOrders", await BothHear(DuelOpCodes.LevelData));
        foreach (var line in lines) line.Tell(DuelOpCodes.SceneReady);
        Assert.Equal("120", await BothHear(DuelOpCodes.TimerTick));
        // The first score told must already be 42; the negative one may not show up as a message
        // of its own.
        lines[0].Tell(DuelOpCodes.NewScore, """{"score":-5}""");
        lines[0].Tell(DuelOpCodes.NewScore, """{"score":42}""");
        var scores = await BothHear(DuelOpCodes.LevelScore);
        Assert.Contains("\"score\":42", scores);
        Wait(126);
        // The final result must repeat the last scores word for word.
        Assert.Equal(scores, await BothHear(DuelOpCodes.LevelEnd));
        lines[0].Server.Close();
        await lines[1].Next(DuelOpCodes.PlayerDisconnected, patience.Token);
        Wait(121);
        await lines[1].Next(DuelOpCodes.SessionEnded, patience.Token);
    }

    /// <returns>Asks how the ticket stands.</returns>
    Func<MatchmakingTicket> Search(int rating, LoginResult? player = null)
    {
        player ??= _server.LogIn();
        var started =
            _server.Ask<StartMatchmakingResult>(player, ApiCalls.StartMatchmaking, new StartMatchmakingRequest { Score = rating });
        var request = new GetMatchmakingStatusRequest { TicketId = started.MatchmakingTicket!.TicketId };
        // Asks anew at each call, so the status can change between two calls. The asking also
        // keeps the ticket alive in the search.
        return () => _server.Ask<MatchmakingTicket>(player, ApiCalls.GetMatchmakingStatus, request);
    }

    /// <param name="tickets">Are asked for meanwhile, as a game does.</param>
    void Wait(int seconds, params Func<MatchmakingTicket>[] tickets)
    {
        // Goes in single seconds because one big jump would leave the tickets unasked for the
        // whole stretch. With zero seconds nothing happens, not even a question.
        for (var i = 0; i < seconds; i++)
        {
            _server.Advance(TimeSpan.FromSeconds(1));
            foreach (var ask in tickets) ask();
        }
    }

    /// <summary>Both sides of a duel whose clock has just started.</summary>
    Line[] Begin()
    {
        // Equal ratings pair within the first second, which makes the tokens below available.
        var (own, other) = (Search(1000), Search(1000));
        Wait(1, own, other);
        Line[] lines = [Connect(own().PlayerSessionId), Connect(other().PlayerSessionId)];
        foreach (var line in lines) line.Tell(DuelOpCodes.PlayerStatistics, """{"region":0}""");
        // Gives the server time to prepare the level after both statistics; the clock then starts
        // once both scenes are ready.
        Wait(3);
        foreach (var line in lines) line.Tell(DuelOpCodes.SceneReady);
        return lines;
    }

    /// <summary>
    /// Server has to be set before the login is told, since Tell sends through it. A refused token
    /// shows as HasEnded on the returned line.
    /// </summary>
    Line Connect(string token)
    {
        var line = new Line();
        line.Server = _server.Rules.Open(ApiCalls.DuelChannel, null, null, line);
        line.Tell(DuelOpCodes.Login, token);
        return line;
    }

    /// <summary>
    /// The game's end of a connection: the server calls Send, Close and BreakOff on it, while the
    /// test speaks to the server through Tell.
    /// </summary>
    sealed class Line : IPeer
    {
        /// <summary>
        /// Has no bound, so TryWrite need not wait for room and frames stay in order until a test
        /// reads them, even when they come from a socket's thread.
        /// </summary>
        readonly Channel<DuelFrame> _heard = Channel.CreateUnbounded<DuelFrame>();

        public IPeer Server { get; set; } = null!;

        /// <summary>
        /// Becomes true for a proper close and for a broken line alike.
        /// </summary>
        public bool HasEnded { get; private set; }

        public void Tell(int opCode, string text = "") => Server.Send(new DuelFrame(opCode, 0, Encoding.UTF8.GetBytes(text)).ToBytes());

        /// <summary>
        /// Takes what has arrived without waiting for more, and removes it, so a second call
        /// returns only newer frames.
        /// </summary>
        public List<DuelFrame> Drain()
        {
            var frames = new List<DuelFrame>();
            while (_heard.Reader.TryRead(out var frame)) frames.Add(frame);
            return frames;
        }

        /// <summary>The payload of the next message with that code.</summary>
        public async Task<string> Next(int opCode, CancellationToken givenUp) =>
            Encoding.UTF8.GetString((await _heard.Reader.ReadAllAsync(givenUp).FirstAsync(frame => frame.OpCode == opCode, givenUp)).Data);

        public void Send(byte[] message) => _heard.Writer.TryWrite(DuelFrame.Read(message)!);

        public void Close() => HasEnded = true;

        public void BreakOff() => Close();
    }
}
