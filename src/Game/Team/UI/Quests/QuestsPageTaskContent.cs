/*
 * Fills the list of the day's team tasks and opens or closes the rows' replace buttons. RefreshUI
 * rebuilds the rows from the saved profile and sets the height of the component; team events
 * recheck whether the replace button is shown and enabled. ShowReplaceButtons moves the rows one
 * after another and remembers the state for the next tap.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Tasks;
using Torvik.Quenbar.Team.Model;

namespace Torvik.Quenbar.Team.UI;

/// <summary>The player's team tasks of the day.</summary>
public sealed class QuestsPageTaskContent : UIComponent
{
    const float EmptyHeight = 100;
    const float RoomBelow = 40;
    const float BetweenRows = 0.03f;

    /// <summary>There are seven deeds; with no more rows than that, a replacement would hardly be another task.</summary>
    const int FewestRowsToReplace = 8;

    [Child] readonly RemainingTime _textTime = null!;
    [Child] readonly List _listTask = null!;
    [Child] readonly Button _btnReplace = null!;
    [Child] readonly Text _textNothing = null!;

    bool _isReplaceShown;

    static TeamTaskProfile Profile => GameSave.Current.Get<TeamTaskProfile>();

    static TeamTaskConfig Config => GameConfig.Current.Get<TeamTaskConfig>();

    protected override void OnConstruct()
    {
        _btnReplace.Click.Add(() => Start(() => ShowReplaceButtons(!_isReplaceShown)));
        Listen<TeamEventDefine.TeamTaskStatusChanged>(_ => RefreshReplaceButtonStatus());
        Listen<TeamEventDefine.TeamCheckInSuccess>(_ => RefreshReplaceButtonStatus());
        Listen<TeamEventDefine.ClaimTeamWeeklyRewardSuccess>(_ => RefreshReplaceButtonStatus());
        Listen<TeamEventDefine.TeamDonationSuccess>(_ => RefreshReplaceButtonStatus());
        Listen<TeamEventDefine.ReplaceTaskFinished>(_ =>
        {
            RefreshReplaceButtonStatus();
            // The row that was just swapped is still marked as replacing, so it refuses to hide
            // while the other rows slide back.
            Start(() => ShowReplaceButtons(false));
        });
    }

    public void RefreshUI()
    {
        Profile.CheckResetTask();
        _textTime.CountTo(Profile.GetTaskNextRefreshDateTime());
        _isReplaceShown = false;
        _listTask.ReturnAll();
        foreach (var slot in Profile.Tasks.Where(slot => Config.QueryTaskById(slot.Id) != null))
        {
            var item = (QuestsPageTaskItem)_listTask.AddItem()!;
            // Must precede SetData, which could otherwise start a hiding slide on a pooled row
            // that still stands aside.
            item.ResetReplaceButton();
            item.SetData(slot);
        }
        _textNothing.Visible = _listTask.Count == 0;
        // Takes the rows to be as high as the first: five rows of 120 with a gap of 10 give 130 *
        // 5 + 40 = 690.
        _listTask.Height = _listTask.Count == 0 ? EmptyHeight : (_listTask[0].Height + _listTask.Gap.Y) * _listTask.Count + RoomBelow;
        RefreshReplaceButtonStatus();
        Height = _listTask.Y + _listTask.Height;
    }

    void RefreshReplaceButtonStatus()
    {
        _btnReplace.Visible = Profile.ReplaceCount < Config.MaxReplaceCount && Config.GetCanRandomTasks().Count >= FewestRowsToReplace;
        _btnReplace.Enabled = Profile.Tasks.Exists(slot => slot.State == TaskState.OnGoing) && Config.CanReplaceTask();
        if (_isReplaceShown && !_btnReplace.Enabled) Start(() => ShowReplaceButtons(false));
    }

    async Task ShowReplaceButtons(bool isShown)
    {
        using var block = UITouchController.Block(this);
        _isReplaceShown = isShown;
        // The copy keeps the loop valid if the list is refilled during a pause. Rows that do not
        // move cost no pause: three moving rows take 3 * 0.03 + 0.2 = 0.29 seconds.
        foreach (var item in _listTask.Children.Cast<QuestsPageTaskItem>().ToList())
            if (isShown ? item.ShowReplaceButton() : item.HideReplaceButton()) await Clock.Game.Delay(BetweenRows, this);
        await Clock.Game.Delay(QuestsPageTaskItem.SlideTime, this);
    }
}
