using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Tasks;

public enum TaskType { Daily = 1, Weekly = 2, TeamDaily = 3 }

public sealed class DailyTaskEntry : DataEntry
{
    /// <summary>-1 switches the row off.</summary>
    public int Flag;

    public TaskType Type;
    public int SimilarType;
    public int Group;
    public int Diff;

    /// <summary>The level that has to be passed first; 0 for none.</summary>
    public int UnlockLv;

    public string DesTextId = "";

    /// <summary>The deed, a <see cref="TaskCompleteType"/>.</summary>
    public int CompleteType;

    /// <summary>The count to reach.</summary>
    public int CompleteParam;

    public int TrophyStart;
    public int TrophyEnd;

    /// <summary>Names a bundle.</summary>
    public RewardItem Reward = new();

    public List<RewardItem>? GetBundledRewards() => GameConfig.Current.Get<RewardBundleConfig>().QueryById(Reward.Id)?.BundledRewards;

    /// <summary>What a daily or weekly row pays: a copy of the first item of its bundle.</summary>
    public RewardItem? GetFirstReward() => GetBundledRewards() is [var first, ..] ? new(first.Id, first.Amount) : null;
}

/// <summary>All tasks, and the draws of a day's list and of a week's reward.</summary>
public sealed class DailyTasksConfig : DataCollection<DailyTaskEntry>
{
    const int MediumTasksFrom = 826;   // trophies
    const int HardTasksFrom = 1651;

    public static DailyTasksConfig Current => GameConfig.Current.Get<DailyTasksConfig>();

    public List<DailyTaskEntry> RandomDailyTasks()
    {
        int[] difficulties = GameSave.Current.Get<PlayerGrowthProfile>().Exp switch
        {
            < MediumTasksFrom => [0, 0, 0, 0, 0],
            < HardTasksFrom => [0, 0, 0, 1, 1],
            _ => [0, 0, 0, 1, 2],
        };
        var drawn = new List<DailyTaskEntry>();
        foreach (var diff in difficulties)
            if (RandomDailyTaskWithDiff(diff, drawn, null) is { } row) drawn.Add(row);
        return drawn;
    }

    /// <summary>A row that the player does not hold, with a deed that none of the others has.</summary>
    public DailyTaskEntry? RandomDailyTaskWithDiff(int diff, IReadOnlyList<DailyTaskEntry> drawnSoFar, DailyTaskEntry? excludedRow) =>
        PickOne(RowsOf(TaskType.Daily)
            .Where(row => row.Diff == diff && row.CompleteType != 0 && row != excludedRow)
            .Where(row => !DailyTasksProfile.Current.CheckContainsTaskById(row.Id) && CheckTaskUsable(row))
            .Where(row => drawnSoFar.All(other => other.CompleteType != row.CompleteType)));

    /// <summary>Also tells whether there is still enough left to do of a deed that runs out.</summary>
    public bool CheckTaskUsable(DailyTaskEntry row)
    {
        var progress = GameSave.Current.Get<RestaurantProfile>();
        if (row.UnlockLv != 0 && progress.MaxPassLevelId < row.UnlockLv) return false;
        return (TaskCompleteType)row.CompleteType switch
        {
            TaskCompleteType.ETT_GetStar =>
                progress.GetAllRestaurantMaxTotalScore() - progress.GetAllRestaurantCurTotalScore() >= row.CompleteParam,
            TaskCompleteType.ETT_LevelWinMaxScore => GameConfig.Current.Get<LevelConfig>().Entries
                .Count(level => level.Flag != -1 && progress.GetLevelScore(level.Id) < 3) >= row.CompleteParam,
            TaskCompleteType.ETT_UpgradeDevice => HasUpgradeLeft(SlotType.Device),
            TaskCompleteType.ETT_UpgradeIngredient => HasUpgradeLeft(SlotType.Ingredient),
            _ => true,
        };

        bool HasUpgradeLeft(SlotType type) =>
            progress.Restaurants.Exists(restaurant => restaurant.PassedLv > 0 && restaurant.GetRecItem(type) > 0);
    }

    public int GetCompleteParamById(int taskId) => QueryById(taskId)?.CompleteParam ?? 0;

    /// <summary>Midnight of the server's clock.</summary>
    public DateTime GetNextRefreshTime() => TimeKit.GetStartTimeOfNextDay();

    public RewardItem? GetWeeklyRewardByTrophy(int trophies) =>
        PickOne(RowsOf(TaskType.Weekly).Where(row => row.TrophyStart <= trophies && trophies <= row.TrophyEnd))?.GetFirstReward();

    public int GetWeeklyMaxTrophyInterval() => RowsOf(TaskType.Weekly).Select(row => row.TrophyEnd).DefaultIfEmpty(0).Max();

    public RewardItem? GetWeeklyRewardByMaxGears() => RowsOf(TaskType.Weekly).LastOrDefault()?.GetFirstReward();

    IEnumerable<DailyTaskEntry> RowsOf(TaskType type) => Entries.Where(row => row.Flag != -1 && row.Type == type);

    static DailyTaskEntry? PickOne(IEnumerable<DailyTaskEntry> candidates) =>
        candidates.ToList() is { Count: > 0 } rows ? rows[Game.Current.Random.Next(rows.Count)] : null;
}
