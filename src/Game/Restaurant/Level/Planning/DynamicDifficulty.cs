using Torvik.Quenbar.Common.BaseInfo;
using Torvik.Quenbar.EventDefine;

namespace Torvik.Quenbar.Restaurant.Level;

public enum DifficultyMode { MinMode = 1, MidMode, MaxMode, DynamicMode }

/// <summary>
/// Fits the levels to the player. Two saved numbers follow wins and losses: a slow one for lasting skill and a quick one
/// for the last few levels. Together they give the point between easy (0) and hard (1) at which the next level is played.
/// </summary>
public sealed class DynamicDifficulty : Singleton<DynamicDifficulty>
{
    public const double MaxPoints = 100;
    public const double MaxBalance = 25;
    public const double DefaultBasePoints = 0;

    // By the level's difficulty class; a harder class than the last counts like the last.
    static readonly int[] BalanceIncreaseOnGameCompleted = [10, 15, 25];
    static readonly int[] BaseIncreaseOnGameCompleted = [1, 2, 6];   // one class later than the others
    static readonly int[] BalanceDecreaseOnGameFailed = [10, 10, 10];
    static readonly int[] BaseDecreaseOnGameFailed = [1, 2, 3];

    readonly RestaurantProfile _profile = GameSave.Current.Get<RestaurantProfile>();
    readonly PlayerBehaviorProfile _playerBehaviorProfile = GameSave.Current.Get<PlayerBehaviorProfile>();
    readonly EventGroup _eventGroup = new();

    public DynamicDifficulty()
    {
        _eventGroup.Listen<LevelEventDefine.LevelComplete>(message => OnGameCompleted(message.LevelRuntimeData, message.LevelInfo));
        _eventGroup.Listen<LevelEventDefine.ShowGameFailed>(message => OnGameFailed(message.LevelRuntimeData, message.LevelInfo));
    }

    public DifficultyMode Mode { get; set; } = DifficultyMode.DynamicMode;

    public float ControlPoint => CalculateControlPoint();

    public double BasePoints { get => _profile.BasePoints; set => _profile.SetBasePoints(Math.Clamp(value, 0, MaxPoints)); }

    public double BalancePoints
    {
        get => _profile.BalancePoints;
        set => _profile.SetBalancePoints(Math.Clamp(value, -MaxBalance, MaxBalance));
    }

    public float CalculateControlPoint() => Mode switch
    {
        DifficultyMode.MinMode => 0,
        DifficultyMode.MidMode => 0.5f,
        DifficultyMode.MaxMode => 1,
        _ => (float)(Math.Clamp(BasePoints + BalancePoints, 0, MaxPoints) / MaxPoints),
    };

    public void IncreaseBalancePoints(double points) => BalancePoints += points;

    public void IncreaseBasePoints(double points) => BasePoints += points;

    public void DecreaseBalancePoints(double points) => BalancePoints -= points;

    public void DecreaseBasePoints(double points) => BasePoints -= points;

    // Only what the player sees at the end of a level counts.

    public void OnGameStarted(LevelRuntimeData levelRuntimeData, LevelInfo levelInfo) { }

    public void OnGameAbandoned(LevelRuntimeData levelRuntimeData, LevelInfo levelInfo) { }

    public void OnGameFailTriggered(LevelRuntimeData levelRuntimeData, LevelInfo levelInfo) { }

    public void OnGameCompleted(LevelRuntimeData levelRuntimeData, LevelInfo levelInfo)
    {
        Log.Info($"Dynamic Difficulty: Level {levelInfo.LevelId} Completed Received!");
        IncreaseBalancePoints(OfClass(BalanceIncreaseOnGameCompleted, levelInfo.Diff));
        IncreaseBasePoints(OfClass(BaseIncreaseOnGameCompleted, levelInfo.Diff - 1));
        LogPoints();
    }

    public void OnGameFailed(LevelRuntimeData levelRuntimeData, LevelInfo levelInfo)
    {
        Log.Info($"Dynamic Difficulty: Level {levelInfo.LevelId} Failed Received!");
        DecreaseBalancePoints(OfClass(BalanceDecreaseOnGameFailed, levelInfo.Diff));
        DecreaseBasePoints(OfClass(BaseDecreaseOnGameFailed, levelInfo.Diff));
        LogPoints();
    }

    /// <summary>
    /// Whether this attempt is strongly eased: the more likely, the more boosters went into the level, the longer ago
    /// it first failed (after a day) and the oftener it did (after five times).
    /// </summary>
    public bool CheckIfNeedSimpleMode(LevelEntry levelEntry, BattleType battleType)
    {
        if (battleType == BattleType.Pvp) return false;   // both sides play the same level
        var props = _playerBehaviorProfile.GetPropUsedCount(levelEntry.Id);
        var hours = (int)(TimeSinceFirstFailedInLevel(levelEntry.Id)?.TotalHours ?? 0);
        var chance = 0.1 * props + 0.015 * Math.Max(0, hours - 24) + 0.1 * Math.Max(0, FailedTimesInLevel(levelEntry.Id) - 5);
        return Game.Current.Random.NextDouble() < chance;
    }

    public TimeSpan? TimeSinceFirstFailedInLevel(int levelId) =>
        _playerBehaviorProfile.GetMissionData(levelId)?.FirstDateTimeMissionFailed is { } first && first != DateTime.MinValue
            ? Clock.UtcNow.UtcDateTime - first
            : null;

    public int FailedTimesInLevel(int levelId) => _playerBehaviorProfile.GetMissionData(levelId)?.MissionFailedCount ?? 0;

    public float PlayerMachinesAvgLevel(LevelEntry levelEntry) =>
        (float)GameConfig.Current.Get<DeviceConfig>().GetDevicesIdByRegionAndLevel(levelEntry.Region, levelEntry.Id)
            .Select(_profile.GetEntityLevel).DefaultIfEmpty(0).Average();

    void LogPoints() => Log.Info($"Dynamic Difficulty: {BasePoints}:{BalancePoints}");

    static int OfClass(int[] points, int difficulty) => points[Math.Clamp(difficulty, 0, points.Length - 1)];
}
