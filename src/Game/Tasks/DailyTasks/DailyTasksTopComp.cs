using Torvik.Quenbar.EventDefine;

namespace Torvik.Quenbar.Tasks;

/// <summary>Above the tasks: the time until the next list, and the button that offers to replace a task.</summary>
public sealed class DailyTasksTopComp : UIComponent
{
    [Child] readonly RemainingTime _textTimer = null!;
    [Child] readonly Button _btnReplace = null!;
    [Child] readonly Transition _show = null!;

    bool _isReplaceIng;

    protected override void OnConstruct()
    {
        _btnReplace.Click.Add(() =>
        {
            if (_isReplaceIng) DailyTasksEventDefine.DailyTasksClickRestore.SendEventMessage();
            else DailyTasksEventDefine.DailyTasksClickReplace.SendEventMessage();
        });
        Listen<DailyTasksEventDefine.DailyTasksReplace>(_ => RefreshButton());
        Listen<DailyTasksEventDefine.DailyTasksNothingCanReplaceTask>(_ => RefreshButton());
    }

    /// <summary>The countdown stays at zero: the next list comes when the page is shown again.</summary>
    public void Initialize()
    {
        SetIsReplaceing(false);
        _textTimer.CountTo(DailyTasksConfig.Current.GetNextRefreshTime());
        _show.Play();
    }

    public void SetIsReplaceing(bool isReplacing)
    {
        _isReplaceIng = isReplacing;
        _btnReplace.Title = StringUtils.GetLocalizedString(isReplacing ? "DAILY_TASKS_KEEP" : "DAILY_TASKS_REPLACE") ?? "";
        RefreshButton();
    }

    void RefreshButton()
    {
        _btnReplace.Visible = DailyTasksProfile.Current.DailyTaskInfo.ReplaceCnt > 0;
        _btnReplace.Enabled = DailyTasksProfile.Current.CheckHaveCanReplaceTask();
    }
}
