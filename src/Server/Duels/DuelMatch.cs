/*
 * Takes a duel through its phases: Accept seats the two games and opens the presentation, Tick
 * deals the level once both regions are known, and Receive starts the clock when both scenes are
 * ready. From then on Tick passes on the stored scores and the seconds left, up to the result and
 * the end. A seat that leaves reports back through OnLeft, which ends the duel or lets the other
 * play on. Tick's limits count from the start of the current phase.
 */
using System.Security.Cryptography;
using System.Text.Json;

namespace Torvik.Quenbar.Hosting;

/// <summary>One duel, from the two logins to the emotes after its result. It keeps the clock and passes the scores on.</summary>
sealed class DuelMatch
{
    // Seconds
    const double LongestLogin = 30, Presentation = 2.5, LongestPreparation = 90, LeadIn = 4, LastScores = 2, LongestResult = 120;

    static readonly ResultEmpty Nothing = new();

    readonly DuelLevels _levels;
    Phase _phase;
    DateTimeOffset _phaseBegan;
    /// <summary>
    /// Seconds of play without LeadIn and LastScores; set when the level is dealt, before KeepTime
    /// needs it.
    /// </summary>
    int _length;
    int _ticksSent;
    bool _isScoreNew;

    /// <summary>
    /// The order counts: OnLeft takes every phase before Running as one in which a departure ends
    /// the duel.
    /// </summary>
    enum Phase { Logins, Presentation, Preparing, Running, Result, Over }

    public DuelMatch(MatchmakingPlayer one, MatchmakingPlayer other, DuelLevels levels, DateTimeOffset now)
    {
        _levels = levels;
        _phaseBegan = now;
        Seats = [new(this, 1, one), new(this, 2, other)];
    }

    public string Id { get; } = RandomNumberGenerator.GetHexString(16);

    public DuelSeat[] Seats { get; }

    public bool IsOver => _phase == Phase.Over;

    /// <summary>The games have been told so; from then on only the scores decide.</summary>
    public bool IsTimeUp { get; private set; }

    List<PlayerScore> Scores => [ToldScoreOf(Seats[0]), ToldScoreOf(Seats[1])];

    public void Accept(DuelSeat seat, IPeer game, DateTimeOffset now)
    {
        seat.Game = game;
        seat.Send(DuelOpCodes.Login, Array.Empty<byte>());
        // At the first login the other seat has no game, so what is sent to it is dropped. The
        // second login therefore sends the whole list to both again.
        foreach (var viewer in Seats)
            foreach (var one in Seats)
                viewer.Send(
                    DuelOpCodes.PlayerAccepted,
                    new MessagePlayerAccepted { LogicalId = one.LogicalId, PlayerSessionId = one.SessionIdAsSeenBy(viewer) });
        if (OpponentOf(seat).Game != null) Begin(Phase.Presentation, now);
    }

    /// <summary>What cannot be read, comes at the wrong time or has an unknown code is passed over.</summary>
    public void Receive(DuelSeat seat, DuelFrame frame, DateTimeOffset now)
    {
        if (seat.HasLeft) return;
        switch (frame.OpCode)
        {
            case DuelOpCodes.PlayerStatistics when Read<MessagePlayerStatistics>(frame) is { } statistics:
                seat.Region = statistics.Region;
                break;
            // A scene reported before the level was dealt does not count.
            case DuelOpCodes.SceneReady when _phase == Phase.Preparing:
                seat.IsReady = true;
                if (OpponentOf(seat).IsReady) Start(now);
                break;
            case DuelOpCodes.NewScore when _phase == Phase.Running && Read<MessageNewScore>(frame) is { } score:
                Store(seat, score);
                break;
            case DuelOpCodes.SendEmoji when Read<MessageEmoji>(frame) is { EmojiId: >= 1 and <= DuelRules.Emotes } emote:
                // Overwritten, so that a game cannot speak for the other seat. Emotes and items
                // share one allowance per seat, kept by MayRelay.
                emote.LogicalId = seat.LogicalId;
                if (seat.MayRelay(now)) OpponentOf(seat).Send(DuelOpCodes.Emoji, emote, seat.LogicalId);
                break;
            case DuelOpCodes.UseItem when Read<MessageUseItem>(frame) is { } item && float.IsFinite(item.Value):
                item.LogicalId = seat.LogicalId;
                item.TargetLogicalId = OpponentOf(seat).LogicalId;
                if (seat.MayRelay(now)) OpponentOf(seat).Send(DuelOpCodes.ItemUsed, item, seat.LogicalId);
                break;
        }
    }

    /// <summary>Before the start that ends the duel; after it the other plays on.</summary>
    public void OnLeft(DuelSeat seat)
    {
        // The seat has already let go of its game, so the message reaches only the other. When End
        // itself makes the seats leave, the phase is Over and nothing more happens here.
        if (_phase < Phase.Running || OpponentOf(seat).HasLeft) End();
        else if (!IsOver) OpponentOf(seat).Send(DuelOpCodes.PlayerDisconnected, Nothing);
        // Giving up can change both told scores without a new one from a game, so the next running
        // tick must send them.
        _isScoreNew |= seat.HasGivenUp;
    }

    public void Tick(DateTimeOffset now)
    {
        var passed = (now - _phaseBegan).TotalSeconds;
        switch (_phase)
        {
            // While a region is missing this case does not match, and the duel waits until
            // LongestLogin, counted anew from the presentation, ends it.
            case Phase.Presentation when passed >= Presentation && Seats is [{ Region: { } one }, { Region: { } other }]:
                // The lower region decides: players at 3 and 7 get a level for region 3.
                Begin(Phase.Preparing, now);
                (var level, _length) = _levels.Deal(Math.Min(one, other));
                SendToBoth(DuelOpCodes.LevelData, level);
                break;
            case Phase.Running:
                TellScores();
                KeepTime(passed, now);
                break;
            case Phase.Logins or Phase.Presentation when passed > LongestLogin:
            case Phase.Preparing when passed > LongestPreparation:
            case Phase.Result when passed > LongestResult:
                End();
                break;
        }
    }

    void Start(DateTimeOffset now)
    {
        Begin(Phase.Running, now);
        foreach (var viewer in Seats)
        {
            var ids =
                Seats.Select(one => new PlayerLogicalId { LogicalId = one.LogicalId, PlayerSessionId = one.SessionIdAsSeenBy(viewer) });
            viewer.Send(DuelOpCodes.LevelStart, new MessageLevelStart { LogicalIds = [.. ids] });
        }
        KeepTime(0, now);
    }

    /// <summary>The clock stands at its full time while the games play their opening, and at 0 while the last scores come.</summary>
    void KeepTime(double passed, DateTimeOffset now)
    {
        // With 60 seconds of play the clock shows 60 up to second 4, 59 at second 5 and 0 at
        // second 64. The result follows at second 66, so scores that arrive in between still
        // count.
        if (passed >= LeadIn + _length + LastScores)
        {
            Begin(Phase.Result, now);
            SendToBoth(DuelOpCodes.LevelEnd, new MessageGameEnd { Scores = Scores });
        }
        else if (passed >= _ticksSent)
        {
            // A late tick skips what it missed: a call at 8.1 tells second 8, and the next is due
            // at 9.
            _ticksSent = (int)passed + 1;
            var left = Math.Clamp((int)LeadIn + _length - (int)passed, 0, _length);
            IsTimeUp = left == 0;
            SendToBoth(DuelOpCodes.TimerTick, left);
        }
    }

    void Store(DuelSeat seat, MessageNewScore told)
    {
        // A main score that InRange would alter drops the whole message. Otherwise the newest
        // message replaces the earlier one, even with a lower score.
        if (told.Score != DuelRules.InRange(told.Score)) return;
        seat.Score = new()
        {
            Id = seat.LogicalId,
            Score = told.Score,
            Combo = DuelRules.InRange(told.Combo),
            Tips = DuelRules.InRange(told.Tips),
            Earnings = DuelRules.InRange(told.Earnings),
            Skill = DuelRules.InRange(told.Skill),
        };
        _isScoreNew = true;
    }

    /// <summary>
    /// Who has lost the line keeps the last score. Who has given up loses it, and the other has at least one: the games find the winner
    /// by comparing the two.
    /// </summary>
    PlayerScore ToldScoreOf(DuelSeat seat)
    {
        if (seat.HasGivenUp) return new() { Id = seat.LogicalId };
        // Only the told score changes, not the seat's own: 0 against a player who gave up is told
        // as 1 to 0.
        return OpponentOf(seat).HasGivenUp && seat.Score.Score == 0 ? new() { Id = seat.LogicalId, Score = 1 } : seat.Score;
    }

    /// <summary>Once a tick, however many have come: a burst of them would throw the opponent out.</summary>
    void TellScores()
    {
        if (!_isScoreNew) return;
        _isScoreNew = false;
        SendToBoth(DuelOpCodes.LevelScore, new MessageLevelScore { Scores = Scores });
    }

    void End()
    {
        if (IsOver) return;
        // Set before the seats leave, because each Leave calls OnLeft, which must find the duel
        // over. The message goes first, as Leave closes the connection.
        _phase = Phase.Over;
        SendToBoth(DuelOpCodes.SessionEnded, Nothing);
        foreach (var seat in Seats) seat.Leave();
    }

    void Begin(Phase phase, DateTimeOffset now) => (_phase, _phaseBegan) = (phase, now);

    DuelSeat OpponentOf(DuelSeat seat) => Seats[0] == seat ? Seats[1] : Seats[0];

    void SendToBoth(int opCode, object record)
    {
        var payload = WireJson.Write(record);
        foreach (var seat in Seats) seat.Send(opCode, payload);
    }

    static T? Read<T>(DuelFrame frame) where T : class
    {
        // Null fails the patterns in Receive, so a broken message is ignored there instead of
        // throwing.
        try { return WireJson.Read<T>(frame.Data); }
        catch (JsonException) { return null; }
    }
}
