/*
 * Builds the page of daily tasks and claims finished ones without a tap. InitializeUI and Show go
 * through Rebuild, which brings the day up to date and starts the rows appearing one by one.
 * ShowEnd starts the claim loop, which waits for those rows, then books each claim in the profile
 * before its reward is shown. Rebuild can run while either is still waiting, so _listings ends an
 * outdated listing and _isClaiming keeps a second claim loop out.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.UI.RedPoints;

namespace Torvik.Quenbar.Tasks;

/// <summary>The main window's page of the daily tasks. What is done pays by itself once the page has come to rest.</summary>
public sealed class DailyTasksView : SwitchView
{
    const string Reason = nameof(DailyTasksView);
    const float BetweenRows = 0.05f;
    const float BetweenSlides = 0.03f;
    const float BeforeClaims = 0.25f;
    const float FlashTime = 0.25f;
    const float AfterClaim = 0.3f;

    static readonly Vector2 TipsOffset = new(84, 30);

    [Child] readonly Controller _status = null!;
    [Child] readonly DailyTasksTopComp _compTop = null!;
    [Child("CompTasks/ListTasks")] readonly List _listTasks = null!;
    [Child("CompLock/TextExp")] readonly Text _textExp = null!;
    [Child] readonly DailyTasksProgress _compProgress = null!;
    [Child] readonly CommonBubbleTipsComponent _compBubbleTips = null!;

    /// <summary>
    /// The latest run of RefreshTaskList; the claim loop awaits it so that the rows are there to
    /// flash.
    /// </summary>
    Task _listing = Task.CompletedTask;
    int _listings;   // a list that is still appearing stops when the next one begins
    /// <summary>
    /// Left by the DailyTasksUpdateProgress listener during CheckDailyTasksProgress and taken by
    /// ClaimTaskReward; null when the claim completed no day.
    /// </summary>
    int? _completedDay;
    bool _isClaiming;

    static DailyTasksProfile Profile => DailyTasksProfile.Current;

    IEnumerable<DailyTasksItem> Items => _listTasks.Children.Cast<DailyTasksItem>();

    /// <summary>The page has its own pictures of gold and diamonds.</summary>
    public static string IconOf(RewardItem reward) =>
        reward.Id is SharedConsts.CoinId or SharedConsts.GemId ? $"ui://DailyTasksPackage/icon_{reward.Id}" : reward.ImageUrl;

    protected override void OnConstruct()
    {
        _compBubbleTips.Offset = TipsOffset;
        TouchBegin.Add(HideTips);
        Listen<DailyTasksEventDefine.DailyTasksClickReplace>(_ => ReplaceTasks());
        Listen<DailyTasksEventDefine.DailyTasksClickRestore>(_ => RestoreTasks());
        Listen<DailyTasksEventDefine.DailyTasksUpdateProgress>(message => _completedDay = message.Day);
        Listen<DailyTasksEventDefine.DailyTasksClickTaskReward>(message => ShowTips(message.Target, message.TipsStr));
    }

    public override Task InitializeUI()
    {
        Rebuild();
        return Task.CompletedTask;
    }

    public override void Show() => Rebuild();

    public override void ShowEnd() => Start(CheckAutoClaimReward);

    public void ShowTips(UIObject target, string text) => _compBubbleTips.ShowTips(text, target);

    public void HideTips() => _compBubbleTips.HideTips();

    public DailyTasksItem? GetDailyTaskItemByTaskId(int taskId) => Items.FirstOrDefault(item => item.TaskId == taskId);

    /// <summary>This is where a new day begins.</summary>
    void Rebuild()
    {
        _status.Page = Profile.IsUnLock ? "Open" : "Locked";
        _compProgress.Visible = false;
        // A locked page shows the experience it needs and returns before any tasks are refreshed.
        if (!Profile.IsUnLock)
        {
            var node = GameConfig.Current.Get<PlayerGrowthConfig>().QueryEntryByUnLockItemID(SharedConsts.DailyTaskSystemId);
            _textExp.Value = $"{node?.RequiresExp}";
            return;
        }
        // The refresh comes first, because the task list, the week and the top bar below all read
        // what it leaves in the profile.
        Profile.CheckRefreshTask();
        var tasks = Profile.GetTasks() ?? [];
        HideTips();
        _compProgress.Initialize();
        _compTop.Initialize();
        _listing = RefreshTaskList(tasks);
        // Hands over the run that has already begun; it does not begin a second one.
        Start(() => _listing);
    }

    async Task RefreshTaskList(List<TaskEntry> tasks)
    {
        // Each run keeps its own number. If Rebuild starts another during a delay, the numbers
        // differ and the older run stops before it adds rows to the new list.
        var listing = ++_listings;
        _listTasks.ReturnAll();
        // Within one state the task nearest its target comes first: 3 of 4 stands before 5 of 10.
        // The order is settled before the first delay, so progress made meanwhile moves no row.
        foreach (var task in tasks.OrderBy(task => task.State).ThenByDescending(ShareDone).ToList())
        {
            ((DailyTasksItem)_listTasks.AddItem()!).Appear(task);
            await Clock.Game.Delay(BetweenRows, this);
            if (listing != _listings) return;
        }
        _compProgress.Appear();
    }

    /// <summary>
    /// Without the cast, whole-number division would give 0 for every unfinished task.
    /// </summary>
    static double ShareDone(TaskEntry task) => (double)task.Progress / DailyTasksConfig.Current.GetCompleteParamById(task.Id);

    /// <summary>The gold of one task may complete another one, so the list is asked anew after each claim.</summary>
    async Task CheckAutoClaimReward()
    {
        if (_isClaiming || Profile.GetCanReceivableAmount() == 0) return;
        _isClaiming = true;
        try
        {
            await Pause(BeforeClaims);
            using (UITouchController.Block(this)) await _listing;
            while (Profile.GetCanReceivableAmount() > 0)
            {
                // Tasks go first, since the last of them may fill the week. If none is receivable,
                // the amount above can only come from the week's reward.
                if (Profile.DailyTaskInfo.Tasks.Find(task => task.State == TaskState.Receivable) is { } done) await ClaimTaskReward(done);
                else await ClaimProgressReward();
            }
        }
        finally
        {
            // Also reached when a wait or a payment throws; otherwise the page would never claim
            // again.
            _isClaiming = false;
        }
    }

    /// <summary>The mark, the week's day and the reward are booked in one step.</summary>
    async Task ClaimTaskReward(TaskEntry task)
    {
        GetDailyTaskItemByTaskId(task.Id)?.Flash();
        await Pause(FlashTime);
        if (!Profile.DailyTaskInfo.Tasks.Contains(task)) return;   // the page was shown anew on another day
        // Looked up again, because a rebuild during the pause may have given the task another row,
        // or none yet.
        var item = GetDailyTaskItemByTaskId(task.Id);
        // Booked before the payment is awaited, so the loop cannot find the same task again.
        Profile.FinishedTask(task.Id);
        Profile.CheckDailyTasksProgress();
        item?.PlayComplete();
        await Pay(DailyTasksConfig.Current.QueryById(task.Id)!.GetFirstReward(), item?.LoaderRewardIcon);
        if (_completedDay is not { } day) return;
        // Cleared so that the next claim does not play this day's mark once more.
        _completedDay = null;
        using (UITouchController.Block(this)) await _compProgress.AddProgress(day);
        await Pause(AfterClaim);
    }

    async Task ClaimProgressReward()
    {
        // The flag takes the reward out of the claimable amount, which lets the loop end.
        Profile.SetProgressRewardReceived();
        await Pay(Profile.DailyTaskInfo.ProgressReward, _compProgress.ProgressReward.LoaderReward);
        _compProgress.RefreshRewardState();
    }

    /// <summary>The show blocks touches itself; a block around it would lock the windows that it may open.</summary>
    static Task Pay(RewardItem? reward, UIObject? source)
    {
        // Callers have booked the claim by now, so the red point is counted without it.
        RedPointEventSystem.Instance.NotifySubject(SubjectType.DailyTasksCanGetReward);
        return reward is { Id: not 0 } ? RewardHelperNew.OnRewarded(reward, source, Reason) : Task.CompletedTask;
    }

    async Task Pause(float seconds)
    {
        using (UITouchController.Block(this)) await Clock.Game.Delay(seconds, this);
    }

    public void ReplaceTasks() => SetReplaceMode(true);

    public void RestoreTasks() => SetReplaceMode(false);

    void SetReplaceMode(bool isOn)
    {
        _compTop.SetIsReplaceing(isOn);
        // The index counts only rows that can slide, so the delays have no gaps: 0, 0.03, 0.06
        // seconds.
        foreach (var (index, item) in Items.Where(item => item.CanSlide).Index()) item.Slide(aside: isOn, index * BetweenSlides);
    }
}
