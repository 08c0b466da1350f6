using Torvik.Quenbar.Tasks;

namespace Torvik.Quenbar.Team.Model;

/// <summary>How team tasks are drawn. Their rows stand among the daily tasks.</summary>
public sealed class TeamTaskConfig : DataCollection<DataEntry>
{
    public int TaskCount;
    public int MaxReplaceCount;

    List<DailyTaskEntry> _taskEntries = [];

    public override string IdPrefix => nameof(TeamTaskConfig);

    public List<DailyTaskEntry> TaskEntries => _taskEntries.Count > 0
        ? _taskEntries
        : _taskEntries = GameConfig.Current.Get<DailyTasksConfig>().Entries.FindAll(row => row.Type == TaskType.TeamDaily);

    public DailyTaskEntry? QueryTaskById(int id) => TaskEntries.Find(row => row.Id == id);

    /// <summary>No two of them count the same deed.</summary>
    public List<DailyTaskEntry> RandomTeamDailyTasks()
    {
        List<DailyTaskEntry> drawn = [];
        var candidates = GetCanRandomTasks();
        while (drawn.Count < TaskCount && Any(candidates) is { } task)
        {
            drawn.Add(task);
            candidates.RemoveAll(row => row.CompleteType == task.CompleteType);
        }
        return drawn;
    }

    public List<DailyTaskEntry> GetCanRandomTasks() => TaskEntries.FindAll(CheckTaskUsable);

    public List<DailyTaskEntry> GetCanRandomTasks(List<int> disabledType) =>
        GetCanRandomTasks().FindAll(row => !disabledType.Contains(row.CompleteType));

    /// <summary>A task with a deed that none of today's has, if possible one that the day still allows; null when there is none.</summary>
    public DailyTaskEntry? ReplaceTask()
    {
        var others = OtherTasks();
        var open = others.FindAll(IsOpen);
        return Any(open.Count > 0 ? open : others);
    }

    /// <summary>A replacement would bring something that can be done.</summary>
    public bool CanReplaceTask() => OtherTasks().Exists(IsOpen);

    public bool CheckTaskUsable(DailyTaskEntry entry)
    {
        if (entry.Flag == -1) return false;
        var needsWeeklyReward = entry.CompleteType == (int)TaskCompleteType.ETT_ClaimDailyReward;
        return !needsWeeklyReward || TeamManager.Instance.GetTeamWeeklyClaim() is { Claimed: false };
    }

    List<DailyTaskEntry> OtherTasks() =>
        GetCanRandomTasks(GameSave.Current.Get<TeamTaskProfile>().Tasks.ConvertAll(task => task.TaskType));

    /// <summary>Some deeds are allowed only once or a few times a day, and who has no card cannot give one.</summary>
    static bool IsOpen(DailyTaskEntry entry) => (TaskCompleteType)entry.CompleteType switch
    {
        TaskCompleteType.ETT_TeamCheckIn => TeamManager.Instance.RedPointController.IsCanClaimCheckIn(),
        TaskCompleteType.ETT_TeamDonate => TeamManager.Instance.CanDonate,
        TaskCompleteType.ETT_TeamRequest => TeamManager.Counters.CanRequest(),
        TaskCompleteType.ETT_DonateBooster => TeamManager.Counters.HasCardToDonate(),
        _ => true,
    };

    static DailyTaskEntry? Any(List<DailyTaskEntry> rows) => rows.Count == 0 ? null : rows[Game.Current.Random.Next(rows.Count)];
}
