/*
 * Draws the week's day marks and the reward behind them, from what the profile holds at the time
 * of the call. DailyTasksView calls Initialize on each rebuild, Appear when the task rows are in,
 * and AddProgress after a claim that completed a day. The component derives the reward's state and
 * hands it to the reward button, which shows it and answers a tap with a tip. Nothing is booked
 * here, so the profile has to be changed before these methods are called.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Tasks;

/// <summary>The week below the tasks: a mark for each day whose list was cleared, and the reward at its end.</summary>
public sealed class DailyTasksProgress : UIComponent
{
    const float BeforeMark = 0.2f;

    [Child] readonly List _listProgress = null!;
    [Child] readonly DailyTasksProgressReward _compReward = null!;
    [Child] readonly Transition _show = null!;

    public DailyTasksProgressReward ProgressReward => _compReward;

    static DailyTasksProfile Profile => DailyTasksProfile.Current;

    public void Initialize()
    {
        _listProgress.ReturnAll();
        // With a progress of 3, days 1 to 3 get their mark and later ones stay open.
        for (var day = 1; day <= Profile.DailyTaskInfo.TargetProgress; day++)
            ((DailyTasksProgressItem)_listProgress.AddItem()!).Initialize(day, Profile.DailyTaskInfo.Progress >= day);
        RefreshRewardState();
    }

    public void Appear()
    {
        Visible = true;
        _show.Play();
    }

    /// <param name="day">Counted from 1.</param>
    public async Task AddProgress(int day)
    {
        await Clock.Game.Delay(BeforeMark, this);
        await ((DailyTasksProgressItem)_listProgress[day - 1]).PlayComplete();
        // The profile already holds the new day, but the reward lights up only after the mark has
        // been played.
        RefreshRewardState();
    }

    public void RefreshRewardState()
    {
        // The received flag matters only once the week is full; before that the reward is OnGoing.
        var reached = Profile.DailyTaskInfo.ProgressRewardReceived ? TaskState.Received : TaskState.Receivable;
        _compReward.Initialize(Profile.HasCompleteAllProgress() ? reached : TaskState.OnGoing);
    }
}

public sealed class DailyTasksProgressItem : UIComponent
{
    [Child] readonly Text _textDay = null!;
    [Child] readonly UIObject _imageComplete = null!;
    [Child] readonly Graph _graphEffect = null!;
    [Child] readonly Transition _complete = null!;

    public void Initialize(int day, bool isComplete)
    {
        _textDay.Value = $"{day}";
        _imageComplete.Visible = isComplete;
    }

    /// <summary>
    /// The returned task is that of the burst alone; the transition runs beside it and is not
    /// awaited.
    /// </summary>
    public Task PlayComplete()
    {
        _imageComplete.Visible = true;
        _complete.Play();
        return TaskBurst.Play(_graphEffect);
    }
}

public sealed class DailyTasksProgressReward : Button
{
    const string Glow = "Assets/Game/Effect/CommonRewardWindow/Prefab/Effect_UI_tongyongguangxiao.prefab";
    const float GlowScale = 130;

    [Child] readonly Controller _status = null!;
    [Child] readonly Transition _receivable = null!;
    [Child] readonly Graph _graphEffect = null!;
    [Child] readonly Loader _loaderReward = null!;
    [Child] readonly Loader _loaderRewardBlackMask = null!;
    [Child] readonly Text _textAmount = null!;

    RewardItem? _reward;
    TaskState _state;

    public Loader LoaderReward => _loaderReward;

    protected override void OnConstruct()
    {
        base.OnConstruct();
        Click.Add(TellReward);
        // The glow is created once here, because Initialize runs again with every refresh.
        Start(() => UiToolkitUtils.CreateObjectToGraph(Glow, _graphEffect, GlowScale));
    }

    public void Initialize(TaskState state)
    {
        _state = state;
        // An id of 0 means that there is no reward: picture and amount stay empty and a tap does
        // nothing.
        _reward = DailyTasksProfile.Current.DailyTaskInfo.ProgressReward is { Id: not 0 } reward ? reward : null;
        _loaderReward.Url = _reward?.ImageUrl ?? "";
        _loaderRewardBlackMask.Url = _loaderReward.Url;
        _textAmount.Value = _reward == null ? "" : $"x{_reward.Amount}";
        _status.Page = state == TaskState.Received ? "Received" : "Normal";
        Touchable = state != TaskState.Received;
        if (state == TaskState.Receivable) _receivable.Play(times: -1);
        else _receivable.Stop();
    }

    void TellReward()
    {
        // DailyTasksView pays a receivable reward by itself, so a tip is given only while the week
        // is still running.
        if (_state == TaskState.Receivable || _reward == null) return;
        var tips = $"{_reward.Amount} {StringUtils.GetLocalizedString(_reward.ItemEntry?.TypeTextId)}";
        DailyTasksEventDefine.DailyTasksClickTaskReward.SendEventMessage(this, tips);
    }
}
