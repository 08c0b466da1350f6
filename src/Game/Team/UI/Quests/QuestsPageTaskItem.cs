/*
 * Shows one team task with its progress and rewards, lets the player go to it or claim it, and
 * swaps it for another after a rewarded ad. SetData binds the row to a slot of the profile and
 * must come first, because the other steps read the slot and its config row. ShowReplaceButton and
 * HideReplaceButton slide the plate; they return false when nothing moves, so that the list can
 * skip its pause. A tap on the replace button runs the ad, then Replace, which slides the plate
 * out, rebinds the row and reports by event.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Services.Ads;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.Tasks;
using Torvik.Quenbar.Team.Model;
using static Torvik.Quenbar.Team.UI.TeamScreens;

namespace Torvik.Quenbar.Team.UI;

/// <summary>One team task. Its plate slides aside to show the button that replaces it.</summary>
public sealed class QuestsPageTaskItem : UIComponent
{
    public const float SlideTime = 0.2f;

    const float SwapTime = 0.4f;
    const float AsideX = -200, GoneX = 1080, ComingX = -1260;
    const float AfterCount = 15;
    const AdPlacement Placement = AdPlacement.RewardedVideTeamTaskReplace;

    [Child] readonly UIComponent _compBase = null!;
    [Child("CompBase/Status")] readonly Controller _status = null!;
    [Child("CompBase/TextTaskDescribe")] readonly RichText _textTaskDescribe = null!;
    [Child("CompBase/ListReward")] readonly List _listReward = null!;
    [Child("CompBase/BtnGo")] readonly Button _btnGo = null!;
    [Child("CompBase/BtnClaim")] readonly Button _btnClaim = null!;
    [Child] readonly Button _btnReplace = null!;
    [Child("BtnReplace/Status")] readonly Controller _replaceStatus = null!;

    TaskEntry _slot = null!;
    DailyTaskEntry _row = null!;
    List<RewardItem> _rewards = [];
    Dictionary<RewardItem, UIObject> _rewardSources = [];
    bool _isReplaceShown;
    /// <summary>
    /// While set, HideReplaceButton refuses; otherwise SetData or the list's closing round could
    /// start a slide that kills the swap.
    /// </summary>
    bool _isReplacing;

    static TeamTaskProfile Profile => GameSave.Current.Get<TeamTaskProfile>();

    protected override void OnConstruct()
    {
        _btnGo.Click.Add(Go);
        _btnClaim.Click.Add(Claim);
        _btnReplace.Click.Add(ShowAd);
        Listen<AdsEventDefine.AdLoadedCompleted>(_ => RefreshReplaceStatus());
        Listen<TeamEventDefine.ReplaceTaskAdsClose>(_ => RefreshReplaceStatus());
        Listen<TeamEventDefine.TeamTaskProgressChanged>(_ => RefreshUI());
    }

    public void SetData(TaskEntry slot)
    {
        _slot = slot;
        // The list skips slots whose id has no config row, and the null-forgiving mark relies on
        // that.
        _row = GameConfig.Current.Get<TeamTaskConfig>().QueryTaskById(slot.Id)!;
        _rewards = _row.GetBundledRewards() ?? [];
        _rewardSources = [];
        _listReward.ReturnAll();
        foreach (var reward in _rewards)
        {
            var item = _listReward.AddItem()!;
            var icon = item.Child<Loader>("LoaderIcon")!;
            var count = item.Child<Text>("TextCount")!;
            icon.Url = reward.ImageUrl;
            count.Value = $"x{reward.Amount}";
            // Measured after the text is set: a count at X 50 with a text 42 wide gives 50 + 42 +
            // 15 = 107.
            item.Width = count.X + count.TextWidth + AfterCount;
            _rewardSources[reward] = icon;
        }
        RefreshUI();
    }

    public void RefreshUI()
    {
        // Capped at the goal, so a progress of 7 with a goal of 5 reads (5/5).
        var progress = $"[color=#F67ECE]({Math.Min(_slot.Progress, _row.CompleteParam)}/{_row.CompleteParam})[/color]";
        _textTaskDescribe.Value = Say(_row.DesTextId, progress);
        _status.Page = $"{_slot.State}";
        if (_slot.State != TaskState.OnGoing) HideReplaceButton();
    }

    void Go()
    {
        switch ((TaskCompleteType)_row.CompleteType)
        {
            case TaskCompleteType.ETT_TeamDonate: TeamEventDefine.TeamTaskGoTeamDonate.SendEventMessage(); break;
            case TaskCompleteType.ETT_TeamHelp: TeamEventDefine.TeamTaskGoTeamHelp.SendEventMessage(); break;
            case TaskCompleteType.ETT_TeamRequest: TeamEventDefine.TeamTaskGoTeamRequest.SendEventMessage(); break;
            case TaskCompleteType.ETT_TeamCheckIn: TeamEventDefine.TeamTaskGoTeamCheckIn.SendEventMessage(); break;
            case TaskCompleteType.ETT_TeamChat: TeamEventDefine.TeamTaskGoTeamChat.SendEventMessage(); break;
            case TaskCompleteType.ETT_DonateBooster: TeamEventDefine.TeamTaskGoDonateBooster.SendEventMessage(); break;
            case TaskCompleteType.ETT_ClaimDailyReward: TeamEventDefine.TeamTaskGoClaimDailyReward.SendEventMessage(); break;
        }
    }

    /// <summary>The claim stands whatever the server answers. The mark comes first, so that the grant saves both.</summary>
    void Claim()
    {
        if (_slot.State != TaskState.Receivable) return;
        Profile.SetTaskReceivedStatus(_slot.Id);
        var grant = new ReceivedRewardData
        {
            Rewards = _rewards,
            SourceObj = _rewardSources,
            TargetObj = QuestsPageTeamInfo.XpTargets(_rewards),
            IsCanShowUnlockGoButton = false,
        };
        // The grant and the report to the server run side by side; neither waits for the other.
        Start(() => RewardHelperNew.OnRewarded(grant, "TeamTask"));
        Start(() => Manager.CompleteTeamTask("daily", AmountOf(SharedConsts.TeamXpId), AmountOf(SharedConsts.TeamActivityId)));
        RefreshUI();
    }

    /// <summary>
    /// 0 when the task does not give that reward; of duplicates the first one counts.
    /// </summary>
    int AmountOf(int id) => _rewards.Find(reward => reward.Id == id)?.Amount ?? 0;

    /// <returns>Whether it moves.</returns>
    public bool ShowReplaceButton()
    {
        if (_isReplaceShown || _slot.State != TaskState.OnGoing) return false;
        // Set before RefreshReplaceStatus, which does nothing for a closed row.
        _isReplaceShown = true;
        RefreshReplaceStatus();
        _btnReplace.Visible = true;
        Slide(AsideX, SlideTime, Ease.BackInOut);
        return true;
    }

    /// <returns>Whether it moves.</returns>
    public bool HideReplaceButton()
    {
        if (!_isReplaceShown || _isReplacing) return false;
        _isReplaceShown = false;
        // The button stays visible until the plate is back over it.
        Slide(0, SlideTime, Ease.BackInOut).OnComplete(() => _btnReplace.Visible = false);
        return true;
    }

    /// <summary>For a row that comes out of the list's pool.</summary>
    public void ResetReplaceButton()
    {
        // First of the steps, since a running slide would write its own X over the 0 below.
        Game.Current.Tweens.Kill(_compBase);
        _isReplaceShown = false;
        _btnReplace.Visible = false;
        _compBase.X = 0;
    }

    Tween Slide(float x, float seconds, Ease ease)
    {
        // One slide at a time moves the plate. The new one starts from the present X, so a slide
        // turned back midway does not jump.
        Game.Current.Tweens.Kill(_compBase);
        return Tween.Value(_compBase.X, x, seconds, now => _compBase.X = now).SetEase(ease).SetTarget(_compBase);
    }

    void RefreshReplaceStatus()
    {
        if (!_isReplaceShown) return;
        _btnReplace.Enabled = AdsProvider.Instance.IsRewardedAdReady(Placement);
        _replaceStatus.Page = _btnReplace.Enabled ? "Normal" : "Loading";
    }

    void ShowAd()
    {
        if (!AdsProvider.Instance.IsRewardedAdReady(Placement)) return;
        AdsProvider.Instance.ShowRewardedAd(Placement, () => Start(Replace), TeamEventDefine.ReplaceTaskAdsClose.SendEventMessage);
    }

    async Task Replace()
    {
        if (IsDisposed || Profile.ReplaceTask(_slot.Id) is not { } slot) return;
        using var block = UITouchController.Block(this);
        _isReplacing = true;
        _ = Slide(GoneX, SwapTime, Ease.BackIn);
        await Clock.Game.Delay(SwapTime, this);
        // The plate is now out to the right, so its content changes unseen; it then comes in from
        // the left.
        SetData(slot);
        _compBase.X = ComingX;
        _ = Slide(0, SwapTime, Ease.BackOut).OnComplete(() => _btnReplace.Visible = false);
        await Clock.Game.Delay(0.15, this);
        // Sent while _isReplacing still holds, so the closing round leaves this row alone. The
        // flags fall 0.15 + 0.3 = 0.45 seconds after the slide in begins, just past its 0.4.
        TeamEventDefine.ReplaceTaskFinished.SendEventMessage();
        await Clock.Game.Delay(0.3, this);
        _isReplaceShown = false;
        _isReplacing = false;
    }
}
