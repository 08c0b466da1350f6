/*
 * Keeps the drawn tasks of one day and moves each from OnGoing through Receivable to Received.
 * Team events enter at OnHandleEventMessage, DeedOf turns them into a deed, and SetTaskProgress
 * adds one to the task of that deed, with the target taken from the config row. Counting does not
 * check the date: CheckResetTask has to run first for a new day's tasks to be there. Every change
 * to the tasks ends up in the cache through SaveToCache.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Tasks;
using Torvik.Quenbar.UI.RedPoints;

namespace Torvik.Quenbar.Team.Model;

/// <summary>The player's team tasks of one day. They count deeds from the start of the game.</summary>
public sealed class TeamTaskProfile : SavedProfile, IEventReceiver
{
    public int ReplaceCount;
    public string LastRefreshTime = "";
    public List<TaskEntry> Tasks = [];

    EventGroup? _eventGroup;

    static TeamTaskConfig Config => GameConfig.Current.Get<TeamTaskConfig>();

    /// <summary>
    /// The empty list is tested first, so the still empty LastRefreshTime is not parsed before the
    /// first draw. A draw that gave no task leaves the list empty and is therefore due again at the
    /// next check.
    /// </summary>
    public bool IsNeedResetTask() =>
        Tasks.Count == 0 || !TimeKit.IsSameDay(DateTimeUtils.Convert2DateTime(LastRefreshTime), TimeKit.GetServerTimeUtc());

    /// <summary>Draws the day's tasks when they are due. What was not claimed of the day before is lost.</summary>
    public void CheckResetTask()
    {
        if (!IsNeedResetTask()) return;
        Tasks = Config.RandomTeamDailyTasks().ConvertAll(row => new TaskEntry(row.Id, row.CompleteType));
        LastRefreshTime = DateTimeUtils.SerializeDateTime(TimeKit.GetServerTimeUtc());
        ReplaceCount = 0;
        SaveToCache();
        RedPointEventSystem.Instance.NotifySubject(SubjectType.TeamTask);
    }

    /// <summary>
    /// The midnight after the last draw: tasks drawn at 15:30 are renewed at 00:00 of the following
    /// day. Before the first draw the answer is now.
    /// </summary>
    public DateTime GetTaskNextRefreshDateTime() =>
        LastRefreshTime.Length == 0 ? TimeKit.GetServerTimeUtc() : DateTimeUtils.Convert2DateTime(LastRefreshTime).Date.AddDays(1);

    public TaskEntry? QueryTaskById(int taskId) => Tasks.Find(task => task.Id == taskId);

    /// <summary>
    /// One match is enough, because the draw and the replacement both leave out deeds that are
    /// already taken.
    /// </summary>
    public TaskEntry? QueryTaskByCompleteType(TaskCompleteType completeType) => Tasks.Find(task => task.TaskType == (int)completeType);

    /// <summary>
    /// Only a task that is still OnGoing moves; a deed without a task today is ignored.
    /// </summary>
    public void SetTaskProgress(TaskCompleteType completeType, int value, SetValueMethod method)
    {
        if (QueryTaskByCompleteType(completeType) is not { State: TaskState.OnGoing } task) return;
        if (Config.QueryTaskById(task.Id) is not { } row) return;
        // Add sums, any other method keeps the higher value. With a progress of 2 and a value of
        // 1, Add gives 3 and the others leave 2.
        var reached = method == SetValueMethod.Add ? task.Progress + value : Math.Max(task.Progress, value);
        // Surplus is cut off, so the equality below is sure to notice the end: 4 plus 3 with a
        // target of 5 gives 5 and makes the task Receivable.
        task.Progress = Math.Clamp(reached, 0, row.CompleteParam);
        if (task.Progress == row.CompleteParam) task.State = TaskState.Receivable;
        TeamEventDefine.TeamTaskProgressChanged.SendEventMessage(task.Id);
        if (task.State != TaskState.OnGoing) TellState(task);
        SaveToCache();
    }

    /// <summary>
    /// The former state is not looked at. Once Received, the task is passed over by
    /// SetTaskProgress.
    /// </summary>
    public void SetTaskReceivedStatus(int taskId)
    {
        if (QueryTaskById(taskId) is not { } task) return;
        task.State = TaskState.Received;
        TellState(task);
        SaveToCache();
    }

    /// <summary>The slot with its new task; null, and nothing has changed, when none could be drawn.</summary>
    public TaskEntry? ReplaceTask(int taskId)
    {
        if (QueryTaskById(taskId) is not { } task || Config.ReplaceTask() is not { } row) return null;
        task.Replace(row.Id, row.CompleteType);
        // Counted only after a row was drawn, so a failed attempt uses nothing up; CheckResetTask
        // sets it back to 0.
        ReplaceCount++;
        SaveToCache();
        return task;
    }

    public void RegisterEvents()
    {
        _eventGroup ??= new();
        _eventGroup.AddListener<TeamEventDefine.TeamDonationSuccess>(OnHandleEventMessage);
        _eventGroup.AddListener<TeamEventDefine.HelpTeamRequestSuccess>(OnHandleEventMessage);
        _eventGroup.AddListener<TeamEventDefine.TeamRequestMessageSendSuccess>(OnHandleEventMessage);
        _eventGroup.AddListener<TeamEventDefine.TeamCheckInSuccess>(OnHandleEventMessage);
        _eventGroup.AddListener<TeamEventDefine.SendTextMessage>(OnHandleEventMessage);
        _eventGroup.AddListener<TeamEventDefine.SendEmojiMessage>(OnHandleEventMessage);
        _eventGroup.AddListener<TeamEventDefine.DonateBoosterMessageSendSuccess>(OnHandleEventMessage);
        _eventGroup.AddListener<TeamEventDefine.ClaimTeamWeeklyRewardSuccess>(OnHandleEventMessage);
    }

    public void RemoveEvents() => _eventGroup?.RemoveAllListener();

    public void OnHandleEventMessage(IEventMessage message)
    {
        if (DeedOf(message) is { } deed) SetTaskProgress(deed, 1, SetValueMethod.Add);
    }

    /// <summary>
    /// A new deed needs an arm here and a listener in RegisterEvents. Text and emoji both feed the
    /// same chat task.
    /// </summary>
    static TaskCompleteType? DeedOf(IEventMessage message) => message switch
    {
        TeamEventDefine.TeamDonationSuccess => TaskCompleteType.ETT_TeamDonate,
        TeamEventDefine.HelpTeamRequestSuccess => TaskCompleteType.ETT_TeamHelp,
        TeamEventDefine.TeamRequestMessageSendSuccess => TaskCompleteType.ETT_TeamRequest,
        TeamEventDefine.TeamCheckInSuccess => TaskCompleteType.ETT_TeamCheckIn,
        TeamEventDefine.SendTextMessage or TeamEventDefine.SendEmojiMessage => TaskCompleteType.ETT_TeamChat,
        TeamEventDefine.DonateBoosterMessageSendSuccess => TaskCompleteType.ETT_DonateBooster,
        TeamEventDefine.ClaimTeamWeeklyRewardSuccess => TaskCompleteType.ETT_ClaimDailyReward,
        _ => null,
    };

    static void TellState(TaskEntry task)
    {
        TeamEventDefine.TeamTaskStatusChanged.SendEventMessage(task.Id, task.State);
        RedPointEventSystem.Instance.NotifySubject(SubjectType.TeamTask);
    }
}
