using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.UI.RedPoints;

namespace Torvik.Quenbar.Tasks;

/// <summary>Today's tasks, and how many lists in a row the player has cleared.</summary>
public sealed class DailyTaskInfo
{
    const int ReplacementsADay = 5;
    const int DaysOfAWeek = 7;

    /// <summary>Replacements left today.</summary>
    public int ReplaceCnt;

    /// <summary>Days on which the whole list was claimed.</summary>
    public int Progress;

    public int TargetProgress = DaysOfAWeek;
    public bool ProgressRewardReceived;

    /// <summary>Drawn when a week begins; null when no row fitted.</summary>
    public RewardItem? ProgressReward;

    /// <summary>By the server's clock, UTC.</summary>
    public string LastRefreshTime = "";

    public List<TaskEntry> Tasks = [];

    /// <returns>Whether a new list was due.</returns>
    public bool CheckRefreshTasks()
    {
        var isToday = TimeKit.IsSameDay(DateTimeUtils.Convert2DateTime(LastRefreshTime), TimeKit.GetServerTimeUtc());
        if (isToday && Tasks.Count > 0) return false;
        RefreshTask();
        return true;
    }

    public void ForceRefreshTasks() => RefreshTask();

    /// <summary>The draw comes first, so that it leaves out the tasks of the day before.</summary>
    public void RefreshTask()
    {
        var rows = DailyTasksConfig.Current.RandomDailyTasks();
        ClearInfo();
        Tasks.AddRange(rows.Select(row => new TaskEntry(row.Id, row.CompleteType)));
    }

    /// <summary>Ends the day. The week goes on only after a list that was claimed completely.</summary>
    public void ClearInfo()
    {
        LastRefreshTime = TimeKit.GetServerTimeUtc().ToUnifiedString();
        var weekGoesOn = AreAllReceived() && !ProgressRewardReceived;
        Tasks.Clear();
        ReplaceCnt = ReplacementsADay;
        if (!weekGoesOn) BeginWeek();
        RedPointEventSystem.Instance.NotifySubject(SubjectType.DailyTasksCanGetReward);
    }

    void BeginWeek()
    {
        var table = DailyTasksConfig.Current;
        var trophies = GameSave.Current.Get<PlayerGrowthProfile>().Exp;
        ProgressRewardReceived = false;
        Progress = 0;
        TargetProgress = DaysOfAWeek;
        ProgressReward = table.GetWeeklyRewardByTrophy(trophies);
        if (trophies > table.GetWeeklyMaxTrophyInterval()) ProgressReward = table.GetWeeklyRewardByMaxGears();
    }

    public bool AreAllReceived() => Tasks.Count > 0 && Tasks.TrueForAll(task => task.State == TaskState.Received);

    public bool ContainsTask(int taskId) => GetTaskById(taskId) != null;

    public TaskEntry? GetTaskById(int taskId) => Tasks.Find(task => task.Id == taskId);

    public TaskEntry? GetTaskByType(TaskCompleteType deed) => Tasks.Find(task => task.TaskType == (int)deed);
}
