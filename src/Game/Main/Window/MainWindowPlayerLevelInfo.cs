/*
 * Shows one stretch of the trophy road as a bar with a prize icon, and plays the catch-up from the
 * trophies shown last to those in the save. InitializeUI draws the resting state and has to run
 * first, because the bar's maximum and the icon come from ShowStretch. CheckPlayExpAnimation then
 * lets trophies fly in, fills the bar one stretch at a time, and opens the road's window for what
 * is left. _data is a snapshot, so it is read anew after the displayed count is saved. _isGoTapped
 * shortens the waits once the player has chosen to leave through an unlock window.
 */
using Torvik.Quenbar.Common.IconFly;
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.Player.Identity;
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Main.UI;

/// <summary>
/// The strip under the counters: the way to the next prize of the trophy road. New trophies fly into it, and each node that
/// they reach is paid first and shown afterwards. A tap opens the whole road.
/// </summary>
public sealed class MainWindowPlayerLevelInfo : Button
{
    const string BarEffect = "Assets/Game/Effect/Prefab/Effect_Jindutiao.prefab";
    const float TrophySize = 200;
    const float BeforeTrophies = 0.3f, BarTime = 0.3f, BeforeRoadOpens = 0.5f;
    const float BeforeNextReward = 0.1f, BeforeNextStretch = 0.2f, AfterIconChange = 0.5f, AfterReward = 0.8f;

    /// <summary>Where trophies burst, in parts of the stage.</summary>
    static readonly Vector2 TrophySource = new(0.5f, 0.65f);

    [Child] readonly ProgressBar _proBarExp = null!;
    [Child("ProBarExp/bar/GraphEffect")] readonly Graph _graphProBarEffect = null!;
    [Child] readonly Text _textRewardType = null!;
    [Child("CompPlayerGrowthRewardItem")] readonly CompPlayerGrowthRewardItem _rewardItem = null!;
    [Child] readonly UIComponent _compExp = null!;

    PlayerPlayerGrowthData _data = null!;
    bool _isPlaying;
    bool _isGoTapped;

    static PlayerGrowthProfile Profile => GameSave.Current.Get<PlayerGrowthProfile>();

    /// <summary>
    /// Both a window that is not found and one that is found but closed fail the pattern, so both
    /// count as not open.
    /// </summary>
    static bool IsRoadOpen => UISystem.Current.FindUIView(nameof(PlayerGrowthWindow)) is UIWindowView { IsClose: false };

    bool IsBehindOrStageWaits => _data.IsBehind || TrophyRoad.IsStageWaiting();

    protected override void OnConstruct()
    {
        base.OnConstruct();
        Click.Add(() => Start(OpenPlayerGrowthWindow));
    }

    static Task OpenPlayerGrowthWindow() => UISystem.Current.Open<PlayerGrowthWindow>();

    public async Task InitializeUI()
    {
        // Comes before ShowStretch, whose snapshot reads the displayed count from the profile.
        Profile.CheckFixLastDisplayExp();
        await _rewardItem.Initialize();
        await ShowStretch(isPlayChangeAnim: false);
        // InitializeUI runs again whenever the road's window closes, so the effect is created only
        // while the graph is empty.
        if (_graphProBarEffect.Shown == null) await UiToolkitUtils.CreateObjectToGraph(BarEffect, _graphProBarEffect);
    }

    async Task ShowStretch(bool isPlayChangeAnim)
    {
        // With nodes at 100 and 150 and 120 trophies shown, the bar gets a maximum of 50 and a
        // value of 20, and its text names the 30 that are missing.
        var data = _data = new();
        _proBarExp.Describe = (value, max) => DescribeWay((int)max - (int)value);
        _proBarExp.Max = data.StageTotalExp;
        _proBarExp.Value = data.StageDisplayExp;
        await _rewardItem.SetData(data.CurrentDisplayEntry, isPlayChangeAnim);
        RefreshRewardTypeText();
    }

    /// <summary>The bar begins anew at every node, so it names what is missing: "50 / 75" on an empty bar would look broken.</summary>
    static string DescribeWay(int missing) =>
        StringUtils.GetLocalizedString(missing > 0 ? "TROPHIES_TO_GO" : "TROPHIES_REACHED", missing) ?? "";

    void RefreshRewardTypeText()
    {
        // Reads the entry that the icon shows now, so it has to run after _rewardItem.SetData.
        // While a node's prizes are shown one by one, this can differ from the entry in _data.
        var shown = _rewardItem.CurrentDisplayEntry;
        _textRewardType.Visible = shown != null && !_data.IsAtRoadsEnd;
        if (shown == null) return;
        var isUnlock = shown.Id == _data.CurrentDisplayEntry.UnlockItem || !EntryUnlockHelper.IsEntryUnlock(shown.Id);
        _textRewardType.Value = StringUtils.GetLocalizedString(isUnlock ? "NEXT_UNLOCK" : "NEXT_REWARDS") ?? "";
    }

    /// <summary>Shows the trophies that have come since the last time.</summary>
    public async Task CheckPlayExpAnimation()
    {
        // A call during a running animation is dropped, not queued. The loop below still notices
        // trophies that come meanwhile, since each pass ends with a new snapshot.
        if (_isPlaying) return;
        _data = new();
        if (!Profile.IsNeedPlayTrophyFlyAnimation && !IsBehindOrStageWaits) return;
        _isPlaying = true;
        _isGoTapped = false;
        try
        {
            // Each pass of the loop after the flight fills one stretch. It ends when the strip has
            // caught up, when the trophies have reached a stage, or when the road's window is
            // open.
            await PlayExpIconFlyAnimation();
            while (_data.IsBehind && !_data.IsNeedAutoOpenPlayerGrowthWindow && !IsRoadOpen) await PlayExpIncreaseAnimation();
            // Past this point the road is closed and something is left that the loop does not
            // show: trophies that have reached a stage, or a stage that waits.
            if (!IsBehindOrStageWaits || IsRoadOpen) return;
            await this.Pause(BeforeRoadOpens);
            await OpenPlayerGrowthWindow();
        }
        finally { _isPlaying = false; }
    }

    /// <summary>Ends when the first trophy has arrived.</summary>
    async Task PlayExpIconFlyAnimation()
    {
        // The block lasts until the method returns, so it covers the delay and the wait for the
        // first trophy.
        using var block = UITouchController.Block(this);
        await Clock.Game.Delay(BeforeTrophies, this);
        // The caller also comes here when the strip is merely behind or a stage waits; then no
        // trophies fly.
        if (!Profile.IsNeedPlayTrophyFlyAnimation) return;
        var hasArrived = false;
        var flight = new TrophyFlyController().PlayFlyingAnim(new()
        {
            FlyTarget = _compExp,
            FlyObjSize = new(TrophySize),
            FlySourcePos = Game.Current.Stage.Size * TrophySource,
            FirstFlightEndCallBack = () => hasArrived = true,
        });
        // The flight runs on by itself, so the bar can begin to fill while later trophies are
        // still in the air.
        Start(() => flight);
        // The second condition ends the wait if the flight finishes without the callback having
        // run.
        await Clock.Game.Until(() => hasArrived || flight.IsCompleted, this);
    }

    /// <summary>Fills the bar to the end of its stretch, or as far as the trophies go.</summary>
    async Task PlayExpIncreaseAnimation()
    {
        var node = _data.CurrentDisplayEntry;
        // Held to the stretch's length. With nodes at 100 and 150, 180 trophies give 50 and a
        // target of 150, which reaches the node; 130 trophies give 30 and a target of 130, which
        // does not.
        var earned = _data.StageAuthenticExp;
        var target = _data.StageStartExp + earned;
        // Not awaited; the pause of the same length below stands in for it.
        _ = UiToolkitUtils.TweenValue(_proBarExp, (float)_proBarExp.Value, earned, BarTime);
        await this.Pause(BarTime);
        // Saved before the new snapshot, because the loop's IsBehind compares this count with the
        // player's total. Without it the same stretch would be filled again.
        Profile.SetMainWindowLastDisplayExp(target);
        _data = new();
        if (target < node.RequiresExp) return;

        TrophyRoad.Advance(node, nameof(MainWindowPlayerLevelInfo));
        await ShowPrizes(node);
        // After a tap on Go the strip is still redrawn, but without block or delays. A using
        // declaration accepts null.
        using var block = _isGoTapped ? null : UITouchController.Block(this);
        if (!_isGoTapped) await Clock.Game.Delay(BeforeNextStretch, this);
        await ShowStretch(isPlayChangeAnim: true);
        if (!_isGoTapped) await Clock.Game.Delay(AfterIconChange, this);
    }

    /// <summary>Only the very last thing that there is to show offers its Go button.</summary>
    async Task ShowPrizes(PlayerGrowthEntry node)
    {
        var rewards = node.BundledRewards;
        // If another stage still waits, none of this node's windows may offer Go, since the road
        // opens afterwards.
        var othersWait = TrophyRoad.IsHaveWaitingReceiveRewardOtherStage(node);
        if (node.UnlockItem > 0) await PlayUnlockAnimation(node.UnlockItem, !othersWait && rewards.Count == 0);
        foreach (var reward in rewards)
        {
            // Without an unlock item the first reward needs no icon change. With one, the icon
            // shows the unlock, so even the first reward has to replace it.
            var isOnIcon = node.UnlockItem <= 0 && reward == rewards[0];
            if (!isOnIcon) await ChangeIcon(reward.Id);
            if (EntryUnlockHelper.IsWaitingToDisplayUnlockedEntry(reward.Id))
                await PlayUnlockAnimation(reward.Id, !othersWait && reward == rewards[^1]);
            else if (reward.ItemEntry is AvatarEntry) await PlayUnlockAnimation(reward.Id, isCanShowUnlockGoButton: false);
            else await PlayClaimRewardAnimation(reward);
        }
    }

    async Task ChangeIcon(int rewardId)
    {
        using var block = UITouchController.Block(this);
        await Clock.Game.Delay(BeforeNextReward, this);
        await _rewardItem.SetData(rewardId, isPlayChangeAnim: true);
        RefreshRewardTypeText();
        await Clock.Game.Delay(AfterIconChange, this);
    }

    async Task PlayUnlockAnimation(int unlockId, bool isCanShowUnlockGoButton)
    {
        // The block ends before the unlock window opens, so that its buttons can be tapped.
        using (UITouchController.Block(this))
        {
            GeneralEventDefine.MainWindowPlayerLevelInfoShowUnlock.SendEventMessage(unlockId);
            await _rewardItem.PlayUnlockAnimation();
        }
        await EntryUnlockHelper.OpenUnlockWindow(
            unlockId, _rewardItem.DisplayRewardObject!, isCanShowUnlockGoButton, () => _isGoTapped = true);
    }

    async Task PlayClaimRewardAnimation(RewardItem rewardItem)
    {
        // An empty reward is passed over without display or pause.
        if (rewardItem.Amount < 1) return;
        await RewardHelperNew.DisplayReward(rewardItem, _rewardItem.DisplayRewardObject);
        await this.Pause(AfterReward);
    }
}
