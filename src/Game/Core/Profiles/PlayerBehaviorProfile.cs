using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.RateUs;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Common.BaseInfo;

/// <summary>How the player plays: career numbers, one record for each level, and what was asked and answered once.</summary>
public sealed partial class PlayerBehaviorProfile : PersistentScriptableObject, IEventReceiver
{
    public bool AgreePrivacyPolicy;

    /// <summary>All hearts that guests ever gave.</summary>
    public int CollectCustomerHearts;

    public PlayerCareerData CareerData = new();

    public RateUsData RateUsData = new();

    public List<MissionEntry> Missions = [];

    public List<FireBaseExperiment> FireBaseExperiments = [];

    EventGroup? _eventGroup;

    /// <summary>The record of a level, or null when it was never played.</summary>
    public MissionEntry? GetMissionData(int levelId) => Missions.Find(mission => mission.LevelId == levelId);

    public int GetPropUsedCount(int levelId) => QueryMissionById(levelId).PropUsedCount;

    public int GetCompletedCount(int levelId) => QueryMissionById(levelId).MissionCompletedCount;

    public int GetFailedCount(int levelId) => QueryMissionById(levelId).MissionFailedCount;

    public int GetGoalReachedMax(int levelId) => QueryMissionById(levelId).GoalReachedMax;

    public void OnGameStarted(LevelRuntimeData levelRuntimeData, LevelInfo levelInfo) =>
        QueryMissionById(levelInfo.LevelId).OnGameStarted();

    public void OnGameCompleted(LevelRuntimeData levelRuntimeData, LevelInfo levelInfo) =>
        QueryMissionById(levelInfo.LevelId).OnGameCompleted(levelInfo);

    public void OnGameFailed(LevelRuntimeData levelRuntimeData, LevelInfo levelInfo) =>
        QueryMissionById(levelInfo.LevelId).OnGameFailed(levelInfo);

    public void OnGameFailTriggered(LevelRuntimeData levelRuntimeData, LevelInfo levelInfo) =>
        QueryMissionById(levelInfo.LevelId).OnGameFailTriggered();

    public void OnGameAbandoned(LevelRuntimeData levelRuntimeData, LevelInfo levelInfo) =>
        QueryMissionById(levelInfo.LevelId).OnGameAbandoned(levelRuntimeData);

    public void OnUsePropInLevel(int levelId, int propId) => QueryMissionById(levelId).OnUsePropInLevel();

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
        foreach (var type in Enum.GetValues<RateType>()) RateUsData.SetOpened(type);
        SaveToCache();
    }

    public void SetOpenRateUsTag(RateType type)
    {
        RateUsData.SetOpened(type);
        SaveToCache();
    }

    public void SetNotPromptAgainRateUs()
    {
        RateUsData.NotPromptAgain = true;
        SaveToCache();
    }

    /// <summary>Empty without a group.</summary>
    public string GetFireBaseExperiment(string experimentName) => FindExperiment(experimentName)?.ExperimentGroup ?? "";

    public void CheckFireBaseExperiment(string experimentName, string experimentGroup)
    {
        var experiment = FindExperiment(experimentName);
        if (experiment?.ExperimentGroup == experimentGroup) return;
        if (experiment == null) FireBaseExperiments.Add(experiment = new() { ExperimentName = experimentName });
        experiment.ExperimentGroup = experimentGroup;
        GeneralEventDefine.ExperimentGroupChanged.SendEventMessage(experimentName, experimentGroup);
        Log.Notice($"LogEventFireBaseExperiment ExperimentName = {experimentName},ExperimentGroup = {experimentGroup}");
    }

    public void RegisterEvents()
    {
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
                SetPlayerCareerValueByType(PlayerCareerType.MaxCup, GameSave.Current.Get<PlayerGrowthProfile>().Exp);
                break;
            case LevelEventDefine.LevelComplete won:
                OnGameCompleted(won.LevelRuntimeData, won.LevelInfo);
                CountWin();
                break;
            case LevelEventDefine.ShowGameFailed failed:
                OnGameFailed(failed.LevelRuntimeData, failed.LevelInfo);
                break;
            case LevelEventDefine.GameFailTriggered or LevelEventDefine.GameAbandoned:
                SetPlayerCareerValueByType(PlayerCareerType.CurWinningStreak, 0);
                break;
            case LevelEventDefine.PassedLevelUpdate passed:
                SetPlayerCareerValueByType(PlayerCareerType.MaxLevel, GameConfig.Current.Get<LevelConfig>().GetTotalLvById(passed.LevelId));
                break;
            case LevelEventDefine.LevelStart:
                SetPlayerCareerValueByType(PlayerCareerType.TotalPlay, CareerData.TotalPlay + 1);
                break;
            case GeneralEventDefine.ExperimentGrouping experiment:
                CheckFireBaseExperiment(experiment.ExperimentName, experiment.ExperimentGroup);
                break;
        }
    }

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
        SetPlayerCareerValueByType(PlayerCareerType.MaxWinningStreak, Math.Max(CareerData.MaxWinningStreak, CareerData.CurWinningStreak));
    }

    FireBaseExperiment? FindExperiment(string name) => FireBaseExperiments.Find(experiment => experiment.ExperimentName == name);
}

/// <summary>The group that the remote configuration put the player into.</summary>
public sealed class FireBaseExperiment
{
    public string ExperimentName = "";

    public string ExperimentGroup = "";
}
