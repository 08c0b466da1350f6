/*
 * Draws one daily task and lets the player swap it for another by watching an ad. Appear or
 * Initialize binds the row to a task, and an update event binds it again to the task with the same
 * id. Slide moves the row aside to uncover the ad button; ShowAd and then WatchAd replace the task
 * and animate the change. Every movement goes through SlideTo and the single _slide tween, so a
 * new movement ends the one before it.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Services.Ads;
using Torvik.Quenbar.Services.Audio;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Tasks;

/// <summary>One daily task. The row slides aside to show the button that replaces it.</summary>
public sealed class DailyTasksItem : UIComponent
{
    const float OffsetX = -200, GoneX = 1080, ComingX = -1262;
    const float AnimTime = 0.2f;
    const float SwapTime = 0.4f;
    const float GoneTime = 0.1f;
    /// <summary>
    /// Counted from the start of the row's return, so it must not exceed SwapTime: the remaining
    /// wait is 0.4 - 0.25 = 0.15 seconds.
    /// </summary>
    const float BeforeOthersReturn = 0.25f;
    const AdPlacement Placement = AdPlacement.RewardedVideoChangeDailyTask;

    [Child("BtnTaskItem/Status")] readonly Controller _status = null!;
    [Child("BtnTaskItem/Receivable")] readonly Transition _receivable = null!;
    [Child("BtnTaskItem/Complete")] readonly Transition _complete = null!;
    [Child("BtnTaskItem/TextTaskName")] readonly RichText _textTaskName = null!;
    [Child("BtnTaskItem/ProgressBar")] readonly ProgressBar _progressBar = null!;
    [Child("BtnTaskItem/GraphEffect")] readonly Graph _graphEffect = null!;
    [Child] readonly Button _btnTaskItemReward = null!;
    [Child("BtnTaskItemReward/LoaderIcon")] readonly Loader _loaderIcon = null!;
    [Child("BtnTaskItemReward/TextAmount")] readonly Text _textAmount = null!;
    [Child] readonly Button _btnWatchAd = null!;
    [Child("BtnWatchAd/Status")] readonly Controller _adStatus = null!;
    [Child] readonly Transition _show = null!;

    TaskEntry _task = null!;
    DailyTaskEntry _row = null!;
    RewardItem? _reward;
    Tween? _slide;
    /// <summary>
    /// True while WatchAd moves the row; CanSlide is false meanwhile, so that the list can leave
    /// the row out of its own slides.
    /// </summary>
    bool _replaceing;

    public int TaskId { get; private set; }

    public Loader LoaderRewardIcon => _loaderIcon;

    /// <summary>A row that is aside also returns when its task has been done meanwhile.</summary>
    public bool CanSlide => !_replaceing && (_task.State == TaskState.OnGoing || Shift.X != 0);

    /// <summary>
    /// Listeners are added here and not in Initialize, which runs again for each update and would
    /// add them repeatedly.
    /// </summary>
    protected override void OnConstruct()
    {
        _progressBar.Describe = (value, max) => $"{value}/{max}";
        _btnTaskItemReward.Click.Add(TellReward);
        _btnWatchAd.Click.Add(ShowAd);
        Listen<AdsEventDefine.AdLoadedCompleted>(_ => RefreshAdButton());
        Listen<DailyTasksEventDefine.DailyTasksTaskUpdate>(_ =>
        {
            // A task that has just been replaced is no longer found, so the row keeps its old look
            // until WatchAd binds the new one.
            if (DailyTasksProfile.Current.DailyTaskInfo.GetTaskById(TaskId) is { } task) Initialize(task);
        });
    }

    /// <summary>For a row that comes out of the list's pool.</summary>
    public void Appear(TaskEntry task)
    {
        // A pooled row may still be sliding or shifted from its last use, so both are cleared
        // before it is shown.
        _slide?.Kill();
        Shift = default;
        Initialize(task);
        _show.Play();
    }

    public void Initialize(TaskEntry task)
    {
        TaskId = task.Id;
        _task = task;
        // The task's id must exist in the table; the lines below use the row without a check.
        _row = DailyTasksConfig.Current.QueryById(task.Id)!;
        _reward = _row.GetFirstReward();
        _status.Page = $"{task.State}";
        _textTaskName.Value = StringUtils.GetLocalizedString(_row.DesTextId, _row.CompleteParam) ?? "";
        _progressBar.Max = _row.CompleteParam;
        // Progress beyond the goal is capped, so 12 of 10 shows as 10/10. A task that is no longer
        // ongoing shows a full bar whatever its stored progress.
        _progressBar.Value = task.State == TaskState.OnGoing ? Math.Min(task.Progress, _row.CompleteParam) : _row.CompleteParam;
        _btnTaskItemReward.Grey = task.State == TaskState.Received;
        _loaderIcon.Url = _reward == null ? "" : DailyTasksView.IconOf(_reward);
        _textAmount.Value = $"{_reward?.Amount}";
    }

    public void Flash() => _receivable.Play();

    /// <summary>
    /// The page is switched at once, without waiting for the task's state. The reward turns grey
    /// only when the transition ends, and only if the task held by then has been received.
    /// </summary>
    public void PlayComplete()
    {
        _status.Page = nameof(TaskState.Received);
        _complete.Play(() => _btnTaskItemReward.Grey = _task.State == TaskState.Received);
        SEManager.Instance.Play(SoundEffect.DailyTaskFinished);
        Start(() => TaskBurst.Play(_graphEffect));
    }

    void TellReward()
    {
        // The tip is only for a reward that can't be collected right now; a receivable one gives
        // no tip.
        if (_task.State == TaskState.Receivable || _reward == null) return;
        var tips = $"{_reward.Amount} {_reward.ItemEntry?.NameText}";
        DailyTasksEventDefine.DailyTasksClickTaskReward.SendEventMessage(_btnTaskItemReward, tips);
    }

    /// <summary>
    /// The ad button is brought up to date first, since this movement may uncover it.
    /// </summary>
    public void Slide(bool aside, float delay)
    {
        RefreshAdButton();
        SlideTo(aside ? OffsetX : 0, AnimTime, aside ? Ease.BackIn : Ease.BackInOut).SetDelay(delay);
    }

    /// <summary>The list keeps the row's place, so the row is only shifted from there.</summary>
    Tween SlideTo(float x, float seconds, Ease ease)
    {
        // Starts from the current shift, so an interrupted slide goes on without a jump. The tween
        // is returned so that Slide can add its delay.
        _slide?.Kill();
        return _slide = Tween.Value(Shift.X, x, seconds, now => Shift = new(now, 0)).SetEase(ease).SetTarget(this);
    }

    void RefreshAdButton()
    {
        _btnWatchAd.Enabled = AdsProvider.Instance.IsRewardedAdReady(Placement);
        _adStatus.Page = _btnWatchAd.Enabled ? "Normal" : "Loading";
    }

    void ShowAd()
    {
        // Checked again on the tap, because the task may have been completed or the ad may have
        // gone since the button was drawn.
        if (_task.State != TaskState.OnGoing || !AdsProvider.Instance.IsRewardedAdReady(Placement)) return;
        AdsProvider.Instance.ShowRewardedAd(Placement, () => Start(WatchAd), RefreshAdButton);
    }

    /// <summary>The task is replaced at once; the row leaves with the old one and comes back with the new.</summary>
    async Task WatchAd()
    {
        Log.Info("【DailyTasks】 播放广告");
        // The ad's callback may arrive after the row has been disposed of.
        if (IsDisposed) return;
        using var block = UITouchController.Block(this);
        // Replaced and saved before the animation, so leaving during it can't lose the swap that
        // the ad paid for.
        var next = DailyTasksProfile.Current.ReplaceTask(_task, _row.Diff, force: false, _row);
        GameSave.StoreCacheFile(saveToCache: true);
        _replaceing = true;
        _ = SlideTo(GoneX, SwapTime, Ease.BackIn);
        await Clock.Game.Delay(SwapTime + GoneTime, this);
        // Bound while the row is off to the right, so the change of text isn't seen. With no
        // replacement the row comes back with its old task.
        if (next != null) Initialize(next);
        // Jumps to the left side, so that the row re-enters from there.
        Shift = new(ComingX, 0);
        _ = SlideTo(0, SwapTime, Ease.BackOut);
        await Clock.Game.Delay(BeforeOthersReturn, this);
        // Sent 0.25 seconds into the return, while this row is still moving. _replaceing stays set
        // until the row has arrived.
        DailyTasksEventDefine.DailyTasksClickRestore.SendEventMessage();
        await Clock.Game.Delay(SwapTime - BeforeOthersReturn, this);
        _replaceing = false;
    }
}

/// <summary>The stars that fly off a task or a day that has been completed.</summary>
static class TaskBurst
{
    const string Effect = "Assets/Game/Common/Prefabs/BombPoint.prefab";
    const float Scale = 80;
    const float Delay = 0.1f;

    public static async Task Play(Graph holder)
    {
        // The wait is tied to the holder, the graph that the effect is then created in.
        await Clock.Game.Delay(Delay, holder);
        await UiToolkitUtils.CreateObjectToGraph(Effect, holder, Scale);
    }
}
