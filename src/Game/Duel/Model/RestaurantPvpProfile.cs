using System.Text.Json.Serialization;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.Tasks;
using Torvik.Quenbar.UI.RedPoints;

namespace Torvik.Quenbar.Duel;

/// <summary>Why a duel was worth more stars than one, or cost none.</summary>
public enum RestaurantPvpResultWindowStarPrompt
{
    ConsecutiveWins = 0,
    LastSeasonAward = 1,
    StarProtection_System = 2,
    TierClassProtection_System = 3,
    StarProtection_Card = 4,
    TierClassProtection_Card = 5,
}

public sealed class StatisticsData
{
    public List<RestaurantStatistics> RestaurantStatisticsData = [];
}

/// <summary>The player's best recent duels in one restaurant; the robot takes its measure from them.</summary>
public sealed class RestaurantStatistics
{
    public int RegionId;

    /// <summary>Without what cards have brought.</summary>
    public int LevelGoal;

    public int DishCount;
}

/// <summary>The player's duel season: standing, rating, streaks and protection cards.</summary>
public sealed class RestaurantPvpProfile : SavedProfile
{
    public const int MinNumberOfConsecutiveWins = 3;
    public const int StarProtectionCardId = 11020041;
    public const int TierClassProtectionCardId = 11020042;
    public const int TierClassMinStar = 1;
    public const int UserDefaultEloRating = 1000;
    public const string CacheFilePath = "RestaurantPvp";

    /// <summary>Also the season's number that the player sees.</summary>
    public int EventId;

    public string ActivityName = InGameEventNames.RESTAURANT_TOURNAMENT;
    public string EventName = InGameEventNames.RESTAURANT_TOURNAMENT;
    public string StartTime = "";
    public string EndTime = "";
    public bool IsJoined;
    public bool ReceivedSettlementReward;
    public int NumberOfConsecutiveWins;
    public RestaurantPvpUserTierData UserTierData = new();
    public RestaurantPvpUserTierData LastSeasonUserTierData = new();
    public int StarProtectionCardCount;
    public int TierClassProtectionCardCount;
    public int UserEloRatingScore = UserDefaultEloRating;

    /// <summary>What seasons that are over still owe the player.</summary>
    public List<RewardItem> UnclaimedRewards = [];

    /// <summary>The last season that has paid. A clock that was wrong for a day brings it back, but not its rewards.</summary>
    public int PaidSeason;

    /// <summary>What stays on this computer when the server's copy replaces the save.</summary>
    readonly CacheSaveFile _cache = new(CacheFilePath);

    bool _isReturnFromLevel;

    public static RestaurantPvpProfile Current => GameSave.Current.Get<RestaurantPvpProfile>();

    /// <summary>All that is asked of the server and told to it.</summary>
    [JsonIgnore]
    public DuelSeason Season => field ??= new(this);

    /// <summary>What the result of the last duel has to explain.</summary>
    [JsonIgnore]
    public List<RestaurantPvpResultWindowStarPrompt> ResultWindowStarPrompts { get; } = [];

    /// <summary>How many times the last duel counted for the last season's sake, or 0.</summary>
    [JsonIgnore]
    public int LastSeasonAwardMagnification { get; set; }

    /// <summary>Duels not won in a row: ties count too.</summary>
    [JsonIgnore]
    public int NumberOfConsecutiveFails
    {
        get => _cache.Load(nameof(NumberOfConsecutiveFails), 0);
        set => _cache.Save(nameof(NumberOfConsecutiveFails), value);
    }

    [JsonIgnore]
    public DateTime StartDateTime => ReadTime(StartTime);

    [JsonIgnore]
    public DateTime EndDateTime => ReadTime(EndTime);

    static DateTime ReadTime(string text) =>
        DateTime.TryParse(text, System.Globalization.CultureInfo.InvariantCulture, out var time) ? time : DateTime.MinValue;

    public TimeSpan GetStartRemainTime() => TimeKit.GetTimeSpanByDate(StartDateTime, useLocalTime: false);

    public TimeSpan GetEndRemainTime() => TimeKit.GetTimeSpanByDate(EndDateTime, useLocalTime: false);

    public ActivityStatus GetStatus()
    {
        if (GetStartRemainTime() > TimeSpan.Zero) return ActivityStatus.Unavailable;
        if (GetEndRemainTime() > TimeSpan.Zero) return ActivityStatus.IsActive;
        if (!Season.IsSuccessfullyFetchedData) return ActivityStatus.Unavailable;
        if (!IsJoined) return ActivityStatus.IsMissedThisEvent;
        if (ReceivedSettlementReward) return ActivityStatus.IsJustShow;
        return Season.ServerEventStatus == EventStatus.RESULT_READY
            ? ActivityStatus.SettledAndWaitReceiveRewards
            : ActivityStatus.InSettle;
    }

    public bool IsActiveStatus() => GetStatus() == ActivityStatus.IsActive;

    public bool IsSettledAndWaitReceiveRewardsStatus() => GetStatus() == ActivityStatus.SettledAndWaitReceiveRewards;

    public static bool IsUnlock() => true;

    /// <summary>The season that still owes the player something, or -1.</summary>
    public int GetEventId() => IsJoined && !ReceivedSettlementReward ? EventId : -1;

    public string GetSeasonName() => StringUtils.GetLocalizedString("RESTAURANT_PVP_RANK_NAME_1", EventId) ?? "";

    public void OnReceivedSettlementReward()
    {
        ReceivedSettlementReward = true;
        SaveToCache();
        RedPointEventSystem.Instance.NotifySubject(SubjectType.RestaurantPvp);
    }

    /// <summary>The lowest classes first; null while the server has not told the season's rewards.</summary>
    public List<CookingPvpRankReward>? GetRankRewardByTier(int tier) =>
        Season.Config?.RankRewardConfig.RankRewards.Where(row => row.Tier == tier).OrderByDescending(row => row.LowestTierClass).ToList();

    public CookingPvpRankReward? GetRankReward(int tier, int tierClass) =>
        GetRankRewardByTier(tier)?.Find(row => row.HighestTierClass <= tierClass && tierClass <= row.LowestTierClass);

    /// <summary>Sets aside what the standing has earned, before a new season clears it. Whoever has not duelled earns nothing.</summary>
    public void KeepSeasonRewards()
    {
        if (!IsJoined || EventId == PaidSeason || GetRankReward(UserTierData.Tier, UserTierData.TierClass) is not { } earned) return;
        PaidSeason = EventId;
        UnclaimedRewards.AddRange(earned.Rewards
            .Select(reward => new RewardItem(reward.Id, reward.Amount))
            .Where(reward => reward is { ItemEntry: not null, Amount: > 0 }));
        OnReceivedSettlementReward();
    }

    public RestaurantPvpUserTierData GetSelfTierData() => UserTierData.Copy();

    public RestaurantPvpUserTierData GetSelfLastSeasonTierData() => LastSeasonUserTierData.Copy();

    /// <summary>Back to the foot of the ladder. The statistics outlast a season.</summary>
    public void ClearData()
    {
        Season.ClearTempData();
        _isReturnFromLevel = false;
        ResultWindowStarPrompts.Clear();
        ReceivedSettlementReward = false;
        NumberOfConsecutiveWins = 0;
        NumberOfConsecutiveFails = 0;
        UserTierData.Clear();
        LastSeasonUserTierData.Clear();
        IsJoined = false;
        StarProtectionCardCount = 0;
        TierClassProtectionCardCount = 0;
        UserEloRatingScore = UserDefaultEloRating;
    }

    /// <summary>Books the duel that has just ended: streaks, stars or points, and the rating.</summary>
    public void SettleGameScore(RestaurantPvpResult pKResult, bool isDebug = false)
    {
        if (RestaurantPvpManager.Instance.RuntimeData is not { } duel) return;
        IsJoined = true;
        duel.PKResult = pKResult;
        SetNumberOfConsecutiveWinOrFail(pKResult);
        UserTierData.AddStarOrScore(this.GetAvailableStarOrScore(pKResult, duel), pKResult);
        UserEloRatingScore = Math.Max(0, UserEloRatingScore + duel.GetAddEloRatingScore(pKResult));
        Season.UpdateServerUserData();
        SaveToCache();
    }

    /// <summary>Empty on purpose: duels are not tracked.</summary>
    public static void SendGameEndAnalyticsTracking(RestaurantPvpUserTierData oldTierData, RestaurantPvpUserTierData newTierData) { }

    public void SetNumberOfConsecutiveWinOrFail(RestaurantPvpResult pKResult)
    {
        var isWin = pKResult == RestaurantPvpResult.Win;
        NumberOfConsecutiveWins = isWin ? NumberOfConsecutiveWins + 1 : 0;
        NumberOfConsecutiveFails = isWin ? 0 : NumberOfConsecutiveFails + 1;
    }

    public void AddResultWindowTierTips(RestaurantPvpResultWindowStarPrompt type)
    {
        if (!IsHaveResultWindowTierTips(type)) ResultWindowStarPrompts.Add(type);
    }

    public bool IsHaveResultWindowTierTips(RestaurantPvpResultWindowStarPrompt type) => ResultWindowStarPrompts.Contains(type);

    public void OnEnterGame() => _isReturnFromLevel = LevelInfo.Current.BattleType == BattleType.Pvp;

    /// <summary>True once after a duel.</summary>
    public bool IsReturnFromLevel()
    {
        var isReturn = _isReturnFromLevel;
        _isReturnFromLevel = false;
        return isReturn;
    }

    public void UpdateRestaurantStatistics()
    {
        if (LevelManager.Instance is not { } level) return;
        var counted = level.LevelRuntimeData;
        var cooked = counted.GetGameCurGoalValue(level.LevelGoal) - counted.GetCurrentLevelGoalSkillScore();
        SetRestaurantData(level.LevelInfo.Region, cooked, counted.CurDishCount);
    }

    /// <summary>A record fades with each duel that does not reach it: else one lucky evening would set the robot's pace for good.</summary>
    public void SetRestaurantData(int region, int levelGoal, int dishCount)
    {
        var rows = GetRestaurantStatisticsData() ?? [];
        var best = rows.Find(row => row.RegionId == region);
        if (best == null) rows.Add(best = new() { RegionId = region });
        best.LevelGoal = Math.Max(Fade(best.LevelGoal), levelGoal);
        best.DishCount = Math.Max(Fade(best.DishCount), dishCount);
        _cache.Save(nameof(StatisticsData), new StatisticsData { RestaurantStatisticsData = rows });

        static int Fade(int record) => record * 9 / 10;
    }

    public List<RestaurantStatistics>? GetRestaurantStatisticsData() =>
        _cache.Load<StatisticsData?>(nameof(StatisticsData), null)?.RestaurantStatisticsData;

    public void AddProtectionCard(ConsumablesEntry consumablesEntry, int count)
    {
        if (consumablesEntry.Id == TierClassProtectionCardId) AddTierClassProtectionCardCount(count);
        else if (consumablesEntry.Id == StarProtectionCardId) AddStarProtectionCardCount(count);
    }

    public void AddStarProtectionCardCount(int count)
    {
        StarProtectionCardCount = Math.Max(0, StarProtectionCardCount + count);
        SaveToCache();
    }

    public void AddTierClassProtectionCardCount(int count)
    {
        TierClassProtectionCardCount = Math.Max(0, TierClassProtectionCardCount + count);
        SaveToCache();
    }

    public void UseStarProtectionCard() => AddStarProtectionCardCount(-1);

    public void UseTierClassProtectionCard() => AddTierClassProtectionCardCount(-1);

    public void UpdateTestTierData(int tier, int tierClass, int tierStar)
    {
        UserTierData.Tier = tier;
        UserTierData.TierClass = tierClass;
        UserTierData.TierStar = tierStar;
        SaveToCache();
        Season.UpdateServerUserData();
    }

    public void UpdateTestLastSeasonTireData(int tier, int tierClass)
    {
        LastSeasonUserTierData.Tier = tier;
        LastSeasonUserTierData.TierClass = tierClass;
    }

    public void UpdateNumberOfConsecutiveWins(int value)
    {
        NumberOfConsecutiveWins = value;
        if (value != 0) NumberOfConsecutiveFails = 0;
    }

    public void UpdateNumberOfConsecutiveFails(int value)
    {
        NumberOfConsecutiveFails = value;
        if (value != 0) NumberOfConsecutiveWins = 0;
    }
}
