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
}

public sealed class DailyTasksConfig : DataCollection<DailyTaskEntry>;
