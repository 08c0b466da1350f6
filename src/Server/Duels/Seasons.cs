/*
 * Keeps each player's duel standing per season and tells the game which season is running, what it
 * pays and how the player stands. Season numbers are worked out from the clock alone by NumberAt,
 * EndOf and StatusOf, so no job runs when a season turns. Both request handlers pass the requested
 * number through Known first; then Store writes one row per season and player, and Tell reads that
 * season and the one before. A player without a row counts as Beginner, which is what resets
 * everybody in a new season. InGameEvents reaches Find through ActivityName.
 */
namespace Torvik.Quenbar.Hosting;

/// <summary>The duel's seasons and each player's standing in them. They follow the calendar: another number resets a tier.</summary>
sealed class Seasons : Feature, IInGameEventSource
{
    const int Length = 28 * 24 * 3600;
    const int FirstStart = 1_767_571_200;   // 2026-01-05

    /// <summary>Seconds after its end in which a season still takes the result of a duel.</summary>
    const int Grace = 600;

    const int Gold = 11010011, Gems = 11010021;

    /// <summary>
    /// Takes the place of a missing row, for a newcomer as well as for a player who has not yet
    /// reported in a season; reading it stores nothing.
    /// </summary>
    static readonly Standing Beginner = new(Tier: 1, Class: 10, Stars: 0, Score: 0, Rating: 1000);

    sealed record Standing(long Tier, long Class, long Stars, long Score, long Rating);

    sealed record TierRow(int Tier, int TierClass, int TierStar);

    public string ActivityName => InGameEventNames.RESTAURANT_TOURNAMENT;

    /// <summary>
    /// The primary key is what Store's upsert relies on to keep one row per season and player. The
    /// index covers the season, tier and score by which LegendRank counts.
    /// </summary>
    public override IEnumerable<SchemaStep> Schema =>
    [
        new("standings",
            """
            CREATE TABLE standings (
                season BIGINT NOT NULL, player TEXT NOT NULL, tier BIGINT NOT NULL, class BIGINT NOT NULL, stars BIGINT NOT NULL,
                score BIGINT NOT NULL, rating BIGINT NOT NULL, PRIMARY KEY (season, player));
            CREATE INDEX standings_by_score ON standings (season, tier, score);
            """),
    ];

    /// <summary>
    /// Read on first use and then kept. Server is set only after the feature has been constructed,
    /// so an initializer could not reach it.
    /// </summary>
    List<TierRow> Tiers => field ??= Server.Content.Rows<TierRow>("Tables/RestaurantPvp");

    int TopTier => Tiers.Max(row => row.Tier);

    public override void Map(Routes routes)
    {
        routes.Map<GetCookingPvpSeasonUserDataRequest, GetCookingPvpSeasonUserDataResult>(ApiCalls.GetCookingPvpSeasonUserData, Tell);
        routes.Map<UpdateCookingPvpSeasonUserScoreRequest, UpdateCookingPvpSeasonUserScoreResult>(
            ApiCalls.UpdateCookingPvpSeasonUserScore, Store);
    }

    /// <summary>Always the running season, whichever the game holds: nothing else would lead a player out of a finished one.</summary>
    public InGameEvent Find(Call call, GetInGameEventRequest request)
    {
        var season = NumberAt(call.Now);
        // Rows are told apart by tier and class, so a tier can recur in the table; without
        // Distinct its rewards would be listed again for each row.
        var rewards = Tiers.Select(row => row.Tier).Distinct().SelectMany(RewardsOf);
        return new()
        {
            ActivityName = ActivityName,
            EventName = ActivityName,
            EventId = season,
            StartTime = EndOf(season) - Length,
            EndTime = EndOf(season),
            Config = WireJson.ToNode(new CookingPvpConfig { RankRewardConfig = new() { RankRewards = [.. rewards] } }),
            Data = WireJson.ToNode(new GeneralEventData { Status = StatusOf(season, call.Now) }),
        };
    }

    /// <summary>
    /// Counts from 1, and any time before FirstStart is season 1 as well. FirstStart + 2,419,199
    /// still gives 1, the second after it gives 2.
    /// </summary>
    static int NumberAt(int time) => Math.Max(0, time - FirstStart) / Length + 1;

    /// <summary>
    /// The end is exclusive, being the first second of the next season: season 1 ends at
    /// 1,769,990,400.
    /// </summary>
    static int EndOf(int season) => FirstStart + season * Length;

    /// <summary>
    /// Judges by the seconds since the end, which are negative until then; the arms are tried in
    /// order. From 0 to 599 the season is PENDING, from 600 on RESULT_READY. Of the seasons that
    /// Known lets through, only season 1 can be INACTIVE, before FirstStart.
    /// </summary>
    static EventStatus StatusOf(int season, int now) => (now - EndOf(season)) switch
    {
        < -Length => EventStatus.INACTIVE,
        < 0 => EventStatus.ACTIVE,
        < Grace => EventStatus.PENDING,
        _ => EventStatus.RESULT_READY,
    };

    /// <summary>The upper half of a tier's classes gets half as much again.</summary>
    IEnumerable<CookingPvpRankReward> RewardsOf(int tier)
    {
        // Class 1 ranks above class 10, so the "highest" class is the smaller number. The top tier
        // has a reward for class 1 only. In tier 2, if it is not the top, classes 6 to 10 get 600
        // gold and 100 gems, classes 1 to 5 get 900 and 150.
        return tier == TopTier ? [Row(1, 1, 450, 75)] : [Row(6, 10, 300, 50), Row(1, 5, 450, 75)];

        CookingPvpRankReward Row(int highest, int lowest, int gold, int gems) => new()
        {
            Tier = tier,
            HighestTierClass = highest,
            LowestTierClass = lowest,
            Rewards = [new() { Id = Gold, Amount = tier * gold }, new() { Id = Gems, Amount = tier * gems }],
        };
    }

    GetCookingPvpSeasonUserDataResult Tell(Call call, GetCookingPvpSeasonUserDataRequest request)
    {
        var season = Known(call, request.EventId);
        // For season 1 this asks for season 0, which Known keeps Store from ever writing, so the
        // last standing is Beginner.
        var (now, last) = (StandingIn(call, season), StandingIn(call, season - 1));
        return new()
        {
            EventId = season,
            LegendRank = LegendRank(call, season, now),
            Score = (int)now.Score,
            Ranking = (int)now.Tier,
            Division = (int)now.Class,
            Stars = (int)now.Stars,
            LastRanking = (int)last.Tier,
            LastDivision = (int)last.Class,
            EloScore = (int)now.Rating,
            Status = StatusOf(season, call.Now),
        };
    }

    UpdateCookingPvpSeasonUserScoreResult Store(Call call, UpdateCookingPvpSeasonUserScoreRequest request)
    {
        var season = Known(call, request.EventId);
        // A duel may end after its season does, so PENDING is still accepted and the result counts
        // for the old season.
        if (StatusOf(season, call.Now) == EventStatus.RESULT_READY)
            throw new Refusal(ServerErrorCodes.EventNotExistOrInactive, "That season is over");
        // The row has to be found before the stars are checked, because their limit, TierStar,
        // belongs to the class.
        var row = Tiers.Find(row => row.Tier == request.Ranking && row.TierClass == request.Division) ?? throw new Refusal("No such class");
        var standing = new Standing(
            row.Tier, row.TierClass, Require.Within(request.Stars, 0, row.TierStar, "The stars"),
            Require.Within(request.Score, 0, DuelRules.HighestScore, "The score"),
            Require.Within(request.EloScore, 0, DuelRules.HighestScore, "The rating"));
        // The latest report replaces the whole standing, even when its score is lower.
        call.Db.Execute(
            """
            INSERT INTO standings (season, player, tier, class, stars, score, rating)
            VALUES (@season, @Player, @Tier, @Class, @Stars, @Score, @Rating)
            ON CONFLICT (season, player) DO UPDATE SET tier = @Tier, class = @Class, stars = @Stars, score = @Score, rating = @Rating
            """,
            new { season, call.Player, standing.Tier, standing.Class, standing.Stars, standing.Score, standing.Rating });
        return new()
        {
            EventId = season,
            LegendRank = LegendRank(call, season, standing),
            Score = request.Score,
            Ranking = request.Ranking,
            Division = request.Division,
            Stars = request.Stars,
            EloScore = request.EloScore,
        };
    }

    /// <summary>
    /// Finished seasons pass, since their standings can still be read; 0, negative numbers and
    /// seasons yet to come are refused.
    /// </summary>
    static int Known(Call call, int season) =>
        season >= 1 && season <= NumberAt(call.Now)
            ? season
            : throw new Refusal(ServerErrorCodes.EventNotExistOrInactive, "No such season");

    /// <summary>
    /// The tuple is filled by position, so its order must stay that of the selected columns.
    /// </summary>
    static Standing StandingIn(Call call, int season) => call.Db
        .Query<(long Tier, long Class, long Stars, long Score, long Rating)>(
            "SELECT tier, class, stars, score, rating FROM standings WHERE season = @season AND player = @Player",
            new { season, call.Player })
        .Select(row => new Standing(row.Tier, row.Class, row.Stars, row.Score, row.Rating))
        .FirstOrDefault(Beginner);

    /// <summary>The place among the players of the top tier, from 1; 0 below it.</summary>
    int LegendRank(Call call, int season, Standing standing) => standing.Tier < TopTier ? 0 : 1 + call.Db.ExecuteScalar<int>(
        "SELECT count(*) FROM standings WHERE season = @season AND tier = @Tier AND score > @Score",
        new { season, standing.Tier, standing.Score });
}
