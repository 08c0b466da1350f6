/*
 * Holds the state of one duel and works out results and rating changes from it. The ticket names
 * the players and this side's session id; later messages pair logical ids with session ids, and
 * comparing the two tells own scores and emotes from the opponent's. The pairs must therefore be
 * stored before scores or emotes can be sorted. Setters that take text receive the server's
 * messages and limit numbers before storing them. The rating methods turn a result and two scores
 * into a signed change through EloRating, with a factor chosen from the configuration.
 */
using System.Globalization;
using System.Text;
using System.Text.Json.Nodes;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Server;
using Torvik.Rating;

namespace Torvik.Quenbar.Duel;

public enum RestaurantPvpResult { Win = 0, Fail = 1, Tie = 2 }

/// <summary>
/// Reads the player's tier when it is constructed, which for a player's duel is when the duel data
/// is created, before the search begins.
/// </summary>
public sealed class BeforeTheCompetitionData
{
    public RestaurantPvpUserTierData UserTierData = RestaurantPvpProfile.Current.GetSelfTierData();
}

/// <summary>All that one duel knows, from its search to its result. It is never saved; what arrives is checked as it is stored.</summary>
public sealed class RestaurantPvpRuntimeData(bool isRobot)
{
    /// <summary>
    /// What the logical id lookups return while no fitting pair is stored.
    /// </summary>
    public const int UnknownId = -1;

    /// <summary>
    /// Filled by both the level start and the player accepted message. Writing through the indexer
    /// lets a repeated id replace its session instead of throwing.
    /// </summary>
    readonly OrderedDictionary<int, string> _playerLogicalIdToSessionId = [];

    public bool IsRobot { get; set; } = isRobot;

    /// <summary>The level that the server sent for this duel.</summary>
    public LevelEntry? LevelEntry { get; set; }

    /// <summary>
    /// TicketSearch writes it directly while it runs; it is null before a ticket arrives and again
    /// after a stop.
    /// </summary>
    public MatchmakingTicket? MatchmakingTicket { get; set; }

    /// <summary>As the server last told it.</summary>
    public PlayerScore SelfPlayerScore { get; set; } = new();

    public PlayerScore OpponentPlayerScore { get; set; } = new();

    public int SelfRestaurantScore => SelfPlayerScore.Score;

    public int OpponentRestaurantScore => OpponentPlayerScore.Score;

    /// <summary>Seconds, as the server last told them.</summary>
    public int LevelRemainingTime { get; set; }

    public bool IsLevelEnd { get; set; }

    public bool IsSessionEnd { get; set; }

    public bool OpponentIsDisconnect { get; set; }

    /// <summary>
    /// Reads Win until a result is set, because Win has the value 0.
    /// </summary>
    public RestaurantPvpResult PKResult { get; set; }

    /// <summary>A robot has none.</summary>
    public BeforeTheCompetitionData? BeforeTheCompetitionData { get; set; } = isRobot ? null : new();

    public GameResultWindowData? GameResultWindowData { get; set; }

    /// <summary>0 for none.</summary>
    public int WaitDisplayOpponentEmoji { get; set; }

    /// <summary>Seconds that the search took.</summary>
    public int MatchmakingTime { get; set; }

    /// <summary>What the scores say, from this side.</summary>
    public RestaurantPvpResult ResultByScores => (SelfRestaurantScore - OpponentRestaurantScore) switch
    {
        > 0 => RestaurantPvpResult.Win,
        < 0 => RestaurantPvpResult.Fail,
        _ => RestaurantPvpResult.Tie,
    };

    /// <summary>Throws, and stores nothing, when the row cannot be played.</summary>
    public void SetLevelData(string text) => LevelEntry = DuelLevelRow.Read(text);

    /// <summary>
    /// A message without ids leaves the map as it was; pairs are added or replaced, not removed.
    /// </summary>
    public void SetPlayerLogicalIds(string text)
    {
        foreach (var pair in Read<MessageLevelStart>(text)?.LogicalIds ?? [])
            _playerLogicalIdToSessionId[pair.LogicalId] = pair.PlayerSessionId;
    }

    /// <summary>
    /// Stores a single pair in the same map, so either message may be the first to make an id
    /// known.
    /// </summary>
    public void SetPlayerAccepted(string text)
    {
        if (Read<MessagePlayerAccepted>(text) is { } pair) _playerLogicalIdToSessionId[pair.LogicalId] = pair.PlayerSessionId;
    }

    public void SetLevelScore(string text) => SetScores(Read<MessageLevelScore>(text)?.Scores ?? []);

    public void SetLevelEnd(string text)
    {
        // Time and flag are set before the text is parsed, so the level counts as ended even when
        // its final scores cannot be read.
        LevelRemainingTime = 0;
        IsLevelEnd = true;
        SetScores(Read<MessageGameEnd>(text)?.Scores ?? []);
        ClearWaitDisplayOpponentEmoji();
    }

    /// <summary>
    /// Text that is no whole number keeps the old time. With a level timer of 180, "200" becomes
    /// 180 and "-3" becomes 0; before the level is known there is no upper limit.
    /// </summary>
    public void SetLevelRemainingTime(string text)
    {
        if (int.TryParse(text, CultureInfo.InvariantCulture, out var seconds))
            LevelRemainingTime = Math.Clamp(seconds, 0, LevelEntry?.Limits.Timer ?? int.MaxValue);
    }

    /// <summary>
    /// Keeps an emote only when its id lies between 1 and DuelRules.Emotes and another side sent
    /// it. The own id must be known, or an echo of the own emote could not be told from the
    /// opponent's.
    /// </summary>
    public void SetPlayerEmoji(string text)
    {
        var own = GetSelfLogicalId();
        if (Read<MessageEmoji>(text) is { EmojiId: >= 1 and <= DuelRules.Emotes } emote && own != UnknownId && own != emote.LogicalId)
            WaitDisplayOpponentEmoji = emote.EmojiId;
    }

    /// <summary>
    /// The message's arrival is enough; its text is not read.
    /// </summary>
    public void SetSessionEnd(string text) => IsSessionEnd = true;

    public void SetOpponentDisconnectStatus(bool isDisconnected) => OpponentIsDisconnect = isDisconnected;

    public void SetMatchmakingTicket(MatchmakingTicket? ticket) => MatchmakingTicket = ticket;

    public void SetMatchmakingTime(int seconds) => MatchmakingTime = seconds;

    public void SetPKResultStatus(RestaurantPvpResult result) => PKResult = result;

    public void SetGameEndRewardData(GameResultWindowData rewards) => GameResultWindowData = rewards;

    public void ClearWaitDisplayOpponentEmoji() => WaitDisplayOpponentEmoji = 0;

    public bool IsSelfSessionId(string id) => MatchmakingTicket?.PlayerSessionId == id;

    /// <summary>
    /// An id without a stored pair counts as not own. The log then lists the known ids but masks
    /// their session ids.
    /// </summary>
    public bool IsSelfLogicalId(int id)
    {
        if (_playerLogicalIdToSessionId.TryGetValue(id, out var session)) return IsSelfSessionId(session);
        Log.Error($"[ResPKEvent] 重大错误 _playerLogicalIdToSessionId 中不包含 logicalId = {id}");
        foreach (var known in _playerLogicalIdToSessionId.Keys)
            Log.Error($"[ResPKEvent] _playerLogicalIdToSessionId key = {known}, value = ***");
        return false;
    }

    public int GetSelfLogicalId() => FindLogicalId(isSelf: true);

    public int GetOpponentLogicalId() => FindLogicalId(isSelf: false);

    /// <summary>
    /// A copy lets the caller change the level without touching the one held here; null before the
    /// level has arrived.
    /// </summary>
    public LevelEntry? GetLevelEntryDeepCopy() => LevelEntry == null ? null : CopyUtils.DeepCopyByBin(LevelEntry);

    /// <summary>
    /// The first player on the ticket with a session id other than the own one; null without a
    /// ticket or without such a player.
    /// </summary>
    public MatchmakingPlayer? QueryOpponentData() =>
        MatchmakingTicket?.MatchmakingPlayers.Find(player => !IsSelfSessionId(player.PlayerSessionId));

    /// <summary>
    /// Mirrors PKResult to the other side, so a tie stays a tie.
    /// </summary>
    public RestaurantPvpResult QueryOpponentResult() => PKResult switch
    {
        RestaurantPvpResult.Win => RestaurantPvpResult.Fail,
        RestaurantPvpResult.Fail => RestaurantPvpResult.Win,
        _ => RestaurantPvpResult.Tie,
    };

    public static int GetUserEloRatingScore() => RestaurantPvpProfile.Current.UserEloRatingScore;

    public static int GetNumberOfConsecutiveFails() => RestaurantPvpProfile.Current.NumberOfConsecutiveFails;

    /// <summary>
    /// Works on the Elo scores; an opponent that is not known counts as 0.
    /// </summary>
    public int GetAddEloRatingScore(RestaurantPvpResult pKResult) =>
        GetAddEloRatingScore(pKResult, GetUserEloRatingScore(), QueryOpponentData()?.Score ?? 0);

    /// <summary>
    /// Works on the tier scores instead of the Elo scores. Without an opponent the own score stands
    /// in, which makes the expectation even; an opponent without readable attributes counts as 0.
    /// </summary>
    public int GetLegendGradeAddScore(RestaurantPvpResult pKResult)
    {
        var own = RestaurantPvpProfile.Current.GetSelfTierData().Score;
        var other = QueryOpponentData() is { } opponent ? opponent.ConvertUserAttributes<UserAttributes>()?.Score ?? 0 : own;
        return GetAddEloRatingScore(pKResult, own, other);
    }

    /// <summary>The change, rounded away from zero; it never leads below 0.</summary>
    public static int GetAddEloRatingScore(RestaurantPvpResult pKResult, int selfScore, int opponentScore)
    {
        // With both sides at 1000 and a factor of 32, a win gives 32 * 0.5 + 10 = 26, a draw 0 + 5
        // = 5 and a loss -16.
        var factor = GetKFactorValue(selfScore);
        var rating = pKResult switch
        {
            RestaurantPvpResult.Fail => EloRating.LoseRating(selfScore, opponentScore, factor),
            RestaurantPvpResult.Win => EloRating.WinRating(selfScore, opponentScore, factor),
            _ => EloRating.DrawRating(selfScore, opponentScore, factor),
        };
        // The cast to float drops tiny decimal remainders, which would otherwise make the rounding
        // add a whole point.
        var exact = (float)(rating - selfScore);
        // A change of 4.2 becomes 5 and -3.1 becomes -4. The lower bound stops a loss at the own
        // score: with 10 points, -16 becomes -10.
        var change = Math.Max((int)(exact >= 0 ? MathF.Ceiling(exact) : MathF.Floor(exact)), -selfScore);
        Log.Notice($"餐厅结算分数 自己增加分数：{change}，自己比赛前的分数：{selfScore}"
            + $"，自己算出的新分数：{rating}，自己的分数因子 = {factor}，对手比赛前的分数：{opponentScore}");
        return change;
    }

    /// <summary>
    /// Takes the first row whose limit lies above the score, so the rows must be sorted by rising
    /// limit and there must be at least one. With limits 1000 and 2000, 999 uses the first row,
    /// 1000 the second, and 2500 falls back to the last.
    /// </summary>
    public static int GetKFactorValue(int score)
    {
        var rows = GameConfig.Current.Get<RestaurantPvpCustomizeConfig>().ScoreFactor;
        return (rows.FirstOrDefault(row => row.ScoreLimit > score) ?? rows[^1]).Factor;
    }

    /// <summary>A duel that was never played, to look at its result.</summary>
    public void InitRestaurantTournamentResultTestData(int selfScore, int opponentScore)
    {
        SelfPlayerScore = InQuarters(selfScore);
        OpponentPlayerScore = InQuarters(opponentScore);
        var tier = new JsonObject { ["Rank"] = 2, ["Division"] = 2, ["Stars"] = 2, ["LegendRank"] = 0, ["Score"] = 0 };
        // Session "a" is this side and "b" the opponent. The map below repeats both, so that
        // lookups by session and by logical id work without a server.
        MatchmakingTicket = new()
        {
            TicketId = "a",
            PlayerSessionId = "a",
            MatchId = "1",
            MatchmakingPlayers =
            [
                new() { UserId = LoginUtils.GetBackendId() ?? "", PlayerSessionId = "a" },
                new() { UserId = "b", PlayerSessionId = "b", DisplayName = "Test002", UserAttributes = tier },
            ],
        };
        _playerLogicalIdToSessionId[0] = "a";
        _playerLogicalIdToSessionId[1] = "b";
        BeforeTheCompetitionData = new();
        GameResultWindowData = new() { Exp = 200, Gold = 300 };

        static PlayerScore InQuarters(int score)
        {
            // Round takes halves to the even number, so the four parts need not add up to the
            // score: 10 gives 2.5, hence 2 each and 8 together.
            var quarter = (int)Math.Round(score * 0.25);
            return new() { Score = score, Combo = quarter, Tips = quarter, Skill = quarter, Earnings = quarter };
        }
    }

    /// <summary>
    /// Builds a new entry from every one received, with its numbers passed through
    /// DuelRules.InRange. An empty list leaves both sides' scores as they are.
    /// </summary>
    void SetScores(List<PlayerScore> scores)
    {
        foreach (var told in scores)
        {
            var score = new PlayerScore
            {
                Id = told.Id,
                Score = DuelRules.InRange(told.Score),
                Combo = DuelRules.InRange(told.Combo),
                Tips = DuelRules.InRange(told.Tips),
                Earnings = DuelRules.InRange(told.Earnings),
                Skill = DuelRules.InRange(told.Skill),
            };
            if (IsSelfLogicalId(score.Id)) SelfPlayerScore = score;
            else OpponentPlayerScore = score;
        }
    }

    /// <summary>
    /// Takes the first fitting pair in the order of arrival. With own session "a" and the pairs 0 =
    /// "a" and 1 = "b", it finds 0 for this side and 1 for the opponent.
    /// </summary>
    int FindLogicalId(bool isSelf) => _playerLogicalIdToSessionId
        .Where(pair => IsSelfSessionId(pair.Value) == isSelf)
        .Select(pair => pair.Key)
        .FirstOrDefault(UnknownId);

    static T? Read<T>(string text) => WireJson.Read<T>(Encoding.UTF8.GetBytes(text));
}
