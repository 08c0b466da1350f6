/*
 * Turns game events into saved facts about the player. RegisterEvents subscribes
 * OnHandleEventMessage, which sends each message on to the level records, the career numbers or
 * the experiment groups. Level records are found or added by QueryMissionById, and their counting
 * is done in MissionEntry. Career numbers go through SetPlayerCareerValueByType, which changes
 * CareerData, tells the game server where the number has a key there, and then saves. The
 * questions about rating the game are passed to RateUsData and saved to the cache here.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.RateUs;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Server;

namespace Torvik.Quenbar.Common.BaseInfo;

/// <summary>How the player plays: career numbers, one record for each level, and what was asked and answered once.</summary>
public sealed class PlayerBehaviorProfile : SavedProfile, IEventReceiver
{
    public bool AgreePrivacyPolicy;

    /// <summary>All hearts that guests ever gave.</summary>
    public int CollectCustomerHearts;

    public PlayerCareerData CareerData = new();

    public RateUsData RateUsData = new();

    /// <summary>
    /// Searched by level id from the front. QueryMissionById adds an entry only when the search
    /// finds none, which keeps one entry for each level.
    /// </summary>
    public List<MissionEntry> Missions = [];

    public List<RemoteExperiment> RemoteExperiments = [];

    EventGroup? _eventGroup;

    /// <summary>The record of a level, or null when it was never played.</summary>
    public MissionEntry? GetMissionData(int levelId) => Missions.Find(mission => mission.LevelId == levelId);

    /// <summary>
    /// Reads through QueryMissionById, as the three getters below do: asking about a level without
    /// a record adds an empty one and answers 0. GetMissionData looks without adding.
    /// </summary>
    public int GetPropUsedCount(int levelId) => QueryMissionById(levelId).PropUsedCount;

    public int GetCompletedCount(int levelId) => QueryMissionById(levelId).MissionCompletedCount;

    public int GetFailedCount(int levelId) => QueryMissionById(levelId).MissionFailedCount;

    public int GetGoalReachedMax(int levelId) => QueryMissionById(levelId).GoalReachedMax;

    /// <summary>
    /// This and the handlers below share one signature, though only OnGameAbandoned passes
    /// levelRuntimeData on. They change the record but do not save it.
    /// </summary>
    public void OnGameStarted(LevelRuntimeData levelRuntimeData, LevelInfo levelInfo) =>
        QueryMissionById(levelInfo.LevelId).OnGameStarted();

    public void OnGameCompleted(LevelRuntimeData levelRuntimeData, LevelInfo levelInfo) =>
        QueryMissionById(levelInfo.LevelId).OnGameCompleted(levelInfo);

    public void OnGameFailed(LevelRuntimeData levelRuntimeData, LevelInfo levelInfo) =>
        QueryMissionById(levelInfo.LevelId).OnGameFailed(levelInfo);

    public void OnGameFailTriggered(LevelRuntimeData levelRuntimeData, LevelInfo levelInfo) =>
        QueryMissionById(levelInfo.LevelId).OnGameFailTriggered();

    public void OnGameAbandoned(LevelRuntimeData levelRuntimeData, LevelInfo levelInfo) =>
        QueryMissionById(levelInfo.LevelId).OnGameAbandoned(levelRuntimeData, levelInfo);

    public void OnUsePropInLevel(int levelId, int propId) => QueryMissionById(levelId).OnUsePropInLevel();

    /// <summary>
    /// Saved to the cache only, and not sent to the game server, unlike the career numbers.
    /// </summary>
    public void CollectCustomerHeart(int hearts)
    {
        CollectCustomerHearts += hearts;
        SaveToCache();
    }

    public bool CheckCanOpenRateUs(RateType rateType) => RateUsData.CanAsk(rateType);

    /// <summary>The player has rated the game.</summary>
    public void SetCanAutoRateUs()
    {
        RateUsData.SetRateUs(true);
        // IsRateUs alone already makes CanAsk refuse; marking each occasion as opened also makes
        // GetOpenRateUsTag answer true for all of them.
        foreach (var type in Enum.GetValues<RateType>()) RateUsData.SetOpened(type);
        SaveToCache();
    }

    public void SetOpenRateUsTag(RateType type)
    {
        RateUsData.SetOpened(type);
        SaveToCache();
    }

    /// <summary>
    /// Stops the question for all occasions at once, while SetOpenRateUsTag stops it for one.
    /// </summary>
    public void SetNotPromptAgainRateUs()
    {
        RateUsData.NotPromptAgain = true;
        SaveToCache();
    }

    /// <summary>Empty without a group.</summary>
    public string GetRemoteExperiment(string experimentName) => FindExperiment(experimentName)?.ExperimentGroup ?? "";

    public void CheckRemoteExperiment(string experimentName, string experimentGroup)
    {
        var experiment = FindExperiment(experimentName);
        // The same group reported again ends here, so listeners and the log hear only of a real
        // change.
        if (experiment?.ExperimentGroup == experimentGroup) return;
        if (experiment == null) RemoteExperiments.Add(experiment = new() { ExperimentName = experimentName });
        // Set before the event goes out, so a listener that calls GetRemoteExperiment already gets
        // the new group.
        experiment.ExperimentGroup = experimentGroup;
        GeneralEventDefine.ExperimentGroupChanged.SendEventMessage(experimentName, experimentGroup);
        Log.Notice($"LogEventRemoteExperiment ExperimentName = {experimentName},ExperimentGroup = {experimentGroup}");
    }

    /// <summary>
    /// Each message type added here has its case in OnHandleEventMessage. A new one needs both:
    /// without the listener it does not arrive through this group, and without the case it falls
    /// through the switch with no effect.
    /// </summary>
    public void RegisterEvents()
    {
        // RemoveEvents empties the group but keeps the object, so a later registration uses it
        // again.
        _eventGroup ??= new();
        _eventGroup.AddListener<UserEventDefine.PlayerExpChanged>(OnHandleEventMessage);
        _eventGroup.AddListener<LevelEventDefine.LevelComplete>(OnHandleEventMessage);
        _eventGroup.AddListener<LevelEventDefine.ShowGameFailed>(OnHandleEventMessage);
        _eventGroup.AddListener<LevelEventDefine.GameFailTriggered>(OnHandleEventMessage);
        _eventGroup.AddListener<LevelEventDefine.GameAbandoned>(OnHandleEventMessage);
        _eventGroup.AddListener<LevelEventDefine.PassedLevelUpdate>(OnHandleEventMessage);
        _eventGroup.AddListener<LevelEventDefine.LevelStart>(OnHandleEventMessage);
        _eventGroup.AddListener<GeneralEventDefine.ExperimentGrouping>(OnHandleEventMessage);
    }

    public void RemoveEvents() => _eventGroup?.RemoveAllListener();

    public void OnHandleEventMessage(IEventMessage message)
    {
        switch (message)
        {
            case UserEventDefine.PlayerExpChanged:
                // The message only signals the change; the number itself is read from
                // PlayerGrowthProfile.
                SetPlayerCareerValueByType(PlayerCareerType.MaxCup, GameSave.Current.Get<PlayerGrowthProfile>().Exp);
                break;
            case LevelEventDefine.LevelComplete won:
                // The level record is changed before CountWin, whose calls save the profile.
                OnGameCompleted(won.LevelRuntimeData, won.LevelInfo);
                CountWin();
                break;
            case LevelEventDefine.ShowGameFailed failed:
                // Leaves the winning streak alone; it is GameFailTriggered or GameAbandoned that
                // sets it to 0.
                OnGameFailed(failed.LevelRuntimeData, failed.LevelInfo);
                break;
            case LevelEventDefine.GameFailTriggered or LevelEventDefine.GameAbandoned:
                // Ends the current streak only; MaxWinningStreak keeps the best one.
                SetPlayerCareerValueByType(PlayerCareerType.CurWinningStreak, 0);
                break;
            case LevelEventDefine.PassedLevelUpdate passed:
                // Stores what GetTotalLvById returns for the level, not the level id from the
                // message.
                SetPlayerCareerValueByType(PlayerCareerType.MaxLevel, GameConfig.Current.Get<LevelConfig>().GetTotalLvById(passed.LevelId));
                break;
            case LevelEventDefine.LevelStart { LevelEntry.BattleType: not BattleType.Pvp }:   // a duel is never won or lost here
                SetPlayerCareerValueByType(PlayerCareerType.TotalPlay, CareerData.TotalPlay + 1);
                break;
            case GeneralEventDefine.ExperimentGrouping experiment:
                CheckRemoteExperiment(experiment.ExperimentName, experiment.ExperimentGroup);
                break;
        }
    }

    /// <summary>
    /// Returns the object that is in the list, so what a caller changes on it is part of the
    /// profile without being put back.
    /// </summary>
    internal MissionEntry QueryMissionById(int levelId)
    {
        if (GetMissionData(levelId) is { } known) return known;
        var mission = new MissionEntry { LevelId = levelId };
        Missions.Add(mission);
        return mission;
    }

    void CountWin()
    {
        SetPlayerCareerValueByType(PlayerCareerType.TotalWin, CareerData.TotalWin + 1);
        SetPlayerCareerValueByType(PlayerCareerType.CurWinningStreak, CareerData.CurWinningStreak + 1);
        // Must come after the current streak was raised, because it reads the new value. With 4 as
        // both current and longest, the line above makes the current 5, and the larger of 4 and 5
        // is stored.
        SetPlayerCareerValueByType(PlayerCareerType.MaxWinningStreak, Math.Max(CareerData.MaxWinningStreak, CareerData.CurWinningStreak));
    }

    RemoteExperiment? FindExperiment(string name) => RemoteExperiments.Find(experiment => experiment.ExperimentName == name);

    /// <summary>The career numbers that the game server keeps too, under its names and the log's.</summary>
    static readonly Dictionary<PlayerCareerType, (string Key, string What)> Statistics = new()
    {
        [PlayerCareerType.MaxCup] = ("highestTrophy", "最高奖杯数"),
        [PlayerCareerType.TotalWin] = ("gameWon", "总胜场数"),
        [PlayerCareerType.StarCnt] = ("star", "星星数量"),
        [PlayerCareerType.CurWinningStreak] = ("currentWinStreak", "当前连胜"),
        [PlayerCareerType.MaxWinningStreak] = ("longestWinStreak", "最高连胜"),
        [PlayerCareerType.MaxLevel] = ("currentLevel", "最高关卡"),
        [PlayerCareerType.TotalPlay] = ("gamePlayed", "游戏总场数"),
        [PlayerCareerType.MaxCombo] = ("maxCombo", "最高连击"),
    };

    /// <summary>Sets a career number, tells the game server and writes the save at once.</summary>
    /// <param name="savesFile">False while a level runs, which writes the file at its end.</param>
    public void SetPlayerCareerValueByType(PlayerCareerType type, float value, bool savesFile = true)
    {
        // Comes first, so the number holds here whatever becomes of the call to the server.
        CareerData.Set(type, value);
        // Types without a row in Statistics, such as GlobalRank, are stored but not sent. The cast
        // drops any fraction.
        if (Statistics.TryGetValue(type, out var statistic)) TellStatistic(statistic.Key, (int)value, statistic.What);
        // Trophies go out twice: as the statistic highestTrophy above and as the user data field
        // trophy here. The indexer throws if MaxCup ever loses its row in Statistics.
        if (type == PlayerCareerType.MaxCup) TellTrophies((int)value, Statistics[type].What);
        if (savesFile) SaveToFile();
        else SaveToCache();
    }

    /// <summary>
    /// Both callbacks only log. A failed call is not repeated here and does not undo the stored
    /// number.
    /// </summary>
    static void TellStatistic(string key, int value, string what) => ServerHttpApi.UpdateUserStats(
        new() { UserId = LoginUtils.GetBackendId(), Data = { [key] = value } },
        _ => Log.Info($"[UpdateUserStats] 更新({what})成功"),
        _ => Log.Info($"[UpdateUserStats] 更新({what})失败"));

    static void TellTrophies(int trophies, string what) => ServerHttpApi.UpdateUserData(
        new() { UserId = LoginUtils.GetBackendId(), Data = { ["trophy"] = trophies } },
        _ => Log.Info($"[UpdateUserData] 更新({what})成功"),
        _ => Log.Info($"[UpdateUserData] 更新({what})失败"));
}

/// <summary>The group that the remote configuration put the player into.</summary>
public sealed class RemoteExperiment
{
    /// <summary>
    /// The key that FindExperiment compares, with exact case.
    /// </summary>
    public string ExperimentName = "";

    public string ExperimentGroup = "";
}
