/*
 * Counts the player's daily deeds and moves each task from ongoing to receivable to received. Game
 * events enter through OnHandleEventMessage, which turns coins, gems, level ends and shortcut
 * props into DailyTasksCheckTask messages; these come back to the same handler and reach
 * SetTaskProgress through CheckTaskProgress. Events are heard only between RegisterEvents and
 * RemoveEvents, and ignored while the entry is locked. A claim calls FinishedTask first and
 * CheckDailyTasksProgress second, because the latter asks whether all tasks are received. Payment
 * is left to the caller.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.UI.RedPoints;
using static Torvik.Quenbar.Tasks.TaskCompleteType;

namespace Torvik.Quenbar.Tasks;

/// <summary>The player's daily tasks. Once they are unlocked they count deeds wherever these are done.</summary>
public sealed class DailyTasksProfile : SavedProfile, IEventReceiver
{
    /// <summary>
    /// A lost or abandoned level sets these counts back to 0. ETT_Win is not among them, so after
    /// three wins and a loss it still stands at 3 while ETT_Wins starts again.
    /// </summary>
    static readonly TaskCompleteType[] EndedByALoss = [ETT_Wins, ETT_NoAngry, ETT_MaxCombo, ETT_GetEnergy];

    public DailyTaskInfo DailyTaskInfo = new();

    /// <summary>
    /// Null until the first RegisterEvents; after RemoveEvents the same group is kept and filled
    /// again.
    /// </summary>
    EventGroup? _eventGroup;

    public static DailyTasksProfile Current => GameSave.Current.Get<DailyTasksProfile>();

    public bool IsUnLock => EntryUnlockHelper.IsEntryUnlock(SharedConsts.DailyTaskSystemId);

    static DailyTasksConfig Table => DailyTasksConfig.Current;

    /// <summary>
    /// Looked up at each use, so GetTasks returns the list as it is after a redraw.
    /// </summary>
    List<TaskEntry> Tasks => DailyTaskInfo.Tasks;

    public void CheckRefreshTask()
    {
        DailyTaskInfo.CheckRefreshTasks();
        SaveToCache();
    }

    /// <summary>Null for a day without tasks. A task that the table no longer offers has the whole day drawn anew.</summary>
    public List<TaskEntry>? GetTasks()
    {
        if (Tasks.Count == 0) return null;
        // A missing row and a row with Flag -1 count alike, and one of them is enough.
        // DailyTasksView reads the row of a claimed task without a null check, so a list with a
        // vanished id must not get that far.
        if (Tasks.Exists(task => Table.QueryById(task.Id) is null or { Flag: -1 })) DailyTaskInfo.RefreshTask();
        return Tasks;
    }

    /// <summary>
    /// When no task of the day counts the deed, the null is passed on and SetTaskProgress ignores
    /// it.
    /// </summary>
    public void CheckTaskProgress(TaskCompleteType deed, int value, SetValueMethod method) =>
        SetTaskProgress(DailyTaskInfo.GetTaskByType(deed), value, method);

    /// <summary>A task that is done stays done, also when its count falls back to 0.</summary>
    public void SetTaskProgress(TaskEntry? task, int value, SetValueMethod method)
    {
        // Received is final: counting on would reach the target again, set the task back to
        // Receivable and let it be paid twice.
        if (task is null or { State: TaskState.Received }) return;
        var target = Table.GetCompleteParamById(task.Id);
        var wasOnGoing = task.State == TaskState.OnGoing;
        // Add sums in long, so a large count cannot overflow, and stops at the target: 8 of 10
        // plus 5 gives 10. The other method keeps the best value, with 0 as a reset: at 4, a 3
        // changes nothing, a 6 gives 6 and a 0 gives 0.
        if (method == SetValueMethod.Add) task.Progress = (int)Math.Min((long)task.Progress + value, target);
        else task.Progress = value == 0 ? 0 : Math.Max(task.Progress, value);
        if (task.Progress >= target)
        {
            // Set before the check below, which looks for ongoing tasks and would otherwise still
            // find this one.
            task.State = TaskState.Receivable;
            if (!CheckHaveCanReplaceTask()) DailyTasksEventDefine.DailyTasksNothingCanReplaceTask.SendEventMessage();
            if (wasOnGoing) DailyTasksEventDefine.DailyTasksComplete.SendEventMessage(task.Id);
        }
        DailyTasksEventDefine.DailyTasksTaskUpdate.SendEventMessage();
        RedPointEventSystem.Instance.NotifySubject(SubjectType.DailyTasksCanGetReward);
        SaveToCache();
    }

    /// <summary>
    /// The new task; null when none could be drawn. It never has the deed of another task of the day, because a deed is
    /// counted for one task only.
    /// </summary>
    /// <param name="force">It costs none of the day's replacements.</param>
    public TaskEntry? ReplaceTask(TaskEntry task, int diff, bool force, DailyTaskEntry? currentRow)
    {
        var place = Tasks.IndexOf(task);
        // A task that has left the list is turned away before a replacement is charged.
        if (place < 0) return null;
        if (DailyTaskInfo.ReplaceCnt > 0 && !force) DailyTaskInfo.ReplaceCnt--;
        var others = Tasks.Where(other => other != task).Select(other => Table.QueryById(other.Id)).OfType<DailyTaskEntry>().ToList();
        if (Table.RandomDailyTaskWithDiff(diff, others, currentRow) is not { } row) return null;
        // A fresh entry in the same place starts ongoing at 0. The old object is no longer in the
        // list, so callers have to go on with the returned one.
        Tasks[place] = new(row.Id, row.CompleteType);
        DailyTasksEventDefine.DailyTasksReplace.SendEventMessage(row.Id);
        SaveToCache();
        return Tasks[place];
    }

    /// <summary>
    /// Only marks the task as received. An id without a row, or one that is not among today's
    /// tasks, is ignored.
    /// </summary>
    public void FinishedTask(int taskId)
    {
        if (Table.QueryById(taskId) == null || DailyTaskInfo.GetTaskById(taskId) is not { } task) return;
        task.State = TaskState.Received;
        SaveToCache();
    }

    /// <summary>After a claim: the last one of a list completes a day of the week.</summary>
    public void CheckDailyTasksProgress()
    {
        // Nothing here remembers that the day was counted, so call this once per claim; another
        // call with all tasks received would add another day.
        if (!HasCompleteAllTask()) return;
        DailyTaskInfo.Progress = Math.Min(DailyTaskInfo.Progress + 1, DailyTaskInfo.TargetProgress);
        DailyTasksEventDefine.DailyTasksUpdateProgress.SendEventMessage(DailyTaskInfo.Progress);
        SaveToCache();
    }

    public void SetProgressRewardReceived()
    {
        DailyTaskInfo.ProgressRewardReceived = true;
        SaveToCache();
    }

    public bool HasCompleteAllTask() => DailyTaskInfo.AreAllReceived();

    public bool HasCompleteAllProgress() => DailyTaskInfo.Progress >= DailyTaskInfo.TargetProgress;

    public bool CheckHaveCanReplaceTask() => Tasks.Exists(task => task.State == TaskState.OnGoing);

    public bool AnyTaskCanReceivable() => Tasks.Exists(task => task.State == TaskState.Receivable);

    public bool CheckProgressRewardCanReceivable() => HasCompleteAllProgress() && !DailyTaskInfo.ProgressRewardReceived;

    /// <summary>
    /// The claim loop of DailyTasksView runs until this is 0, so it may count only what that loop
    /// can claim. Two receivable tasks and an open week's reward give 3.
    /// </summary>
    public int GetCanReceivableAmount() =>
        IsUnLock ? Tasks.Count(task => task.State == TaskState.Receivable) + (CheckProgressRewardCanReceivable() ? 1 : 0) : 0;

    public bool CheckContainsTaskById(int taskId) => DailyTaskInfo.ContainsTask(taskId);

    [RedPointCount(RedPointEventType.DailyTasksView)]
    public static int CountRewards() => Current.GetCanReceivableAmount();

    /// <summary>
    /// One handler serves all these messages and tells them apart by pattern, so a type added here
    /// also needs a case there.
    /// </summary>
    public void RegisterEvents()
    {
        _eventGroup ??= new();
        _eventGroup.AddListener<DailyTasksEventDefine.DailyTasksCheckTask>(OnHandleEventMessage);
        _eventGroup.AddListener<UserEventDefine.ConsumablesCountChanged>(OnHandleEventMessage);
        _eventGroup.AddListener<LevelEventDefine.LevelComplete>(OnHandleEventMessage);
        _eventGroup.AddListener<LevelEventDefine.GameFailTriggered>(OnHandleEventMessage);
        _eventGroup.AddListener<LevelEventDefine.GameAbandoned>(OnHandleEventMessage);
        _eventGroup.AddListener<UserEventDefine.CostShortcutProp>(OnHandleEventMessage);
    }

    public void RemoveEvents() => _eventGroup?.RemoveAllListener();

    public void OnHandleEventMessage(IEventMessage message)
    {
        // Deeds done before the unlock are dropped, not kept for later.
        if (!IsUnLock) return;
        switch (message)
        {
            case DailyTasksEventDefine.DailyTasksCheckTask deed:
                CheckTaskProgress(deed.TaskCompleteType, deed.Value, deed.ValueMethod);
                break;
            // The sign chooses the deed: +50 reports 50 for ETT_GetCoin, -30 reports 30 for
            // ETT_SpendCoin.
            case UserEventDefine.ConsumablesCountChanged { Id: SharedConsts.CoinId } gold:
                Report(gold.ChangeCount > 0 ? ETT_GetCoin : ETT_SpendCoin, Math.Abs(gold.ChangeCount));
                break;
            // Only spent gems count; a gain matches no case.
            case UserEventDefine.ConsumablesCountChanged { Id: SharedConsts.GemId, ChangeCount: < 0 } gems:
                Report(ETT_SpendGem, -gems.ChangeCount);
                break;
            case LevelEventDefine.LevelComplete win:
                Report(ETT_Win, 1);
                Report(ETT_Wins, 1);
                if (win.LevelRuntimeData.CurLostCustomerCount < 1) Report(ETT_NoAngry, 1);
                else ReportEnd(ETT_NoAngry);
                break;
            case LevelEventDefine.GameFailTriggered or LevelEventDefine.GameAbandoned:
                Array.ForEach(EndedByALoss, ReportEnd);
                break;
            case UserEventDefine.CostShortcutProp:
                Report(ETT_Useconsumables, 1);
                break;
        }
    }

    static void Report(TaskCompleteType deed, int count) =>
        DailyTasksEventDefine.DailyTasksCheckTask.SendEventMessage(deed, count, SetValueMethod.Add);

    /// <summary>
    /// Equals with 0 is the reset in SetTaskProgress; Add with 0 would leave the count as it is.
    /// </summary>
    static void ReportEnd(TaskCompleteType deed) =>
        DailyTasksEventDefine.DailyTasksCheckTask.SendEventMessage(deed, 0, SetValueMethod.Equals);
}
