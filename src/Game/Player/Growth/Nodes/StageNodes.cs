/*
 * Shows the league's part of the road: the row that opens the season, the first stage and the
 * further stages. InitializeUI fills a row when its data changes, while OnShow also runs when the
 * row comes back with the same data, and so refreshes what may have changed meanwhile. In a replay
 * a row books its progress, fills its bar and sends the window an event with two callbacks: one
 * gives the row its new look, the other ends the row's wait. Touches stay blocked until the replay
 * returns.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Player.Growth;

/// <summary>The row at which the league opens. Until then the road ends here.</summary>
public sealed class CompStageSeasonOpensNode : NodeComponent
{
    [Child] readonly Image _imageTopBg = null!;
    [Child] readonly UIObject _barOnwards = null!;
    [Child] readonly CompNodeStatus _compNodePoint = null!;
    [Child] readonly CompStageSeasonOpensItem _compOpensItem = null!;

    /// <summary>
    /// The season's state at the last InitializeUI. Booking does not change it, so the row keeps
    /// its locked look until InitializeUI runs again.
    /// </summary>
    bool _isUnlock;

    protected override void InitializeUI()
    {
        _isUnlock = GameSave.Current.Get<PlayerStageProfile>().IsStageSeasonUnlock;
        InitializeProgressBar(NodeData.StageDisplayExp, NodeData.StageTotalExp);
        _compNodePoint.SetStatus(_isUnlock);
        _compOpensItem.SetData(Entry);
        // Undoes the hiding in PlayExpChangeAnimation, since this method is also the callback that
        // redraws the row after the show.
        _compOpensItem.Visible = true;
        if (_isUnlock) _compOpensItem.ShowUnlockStatus();
        else _compOpensItem.ShowLockStatus();
        _imageTopBg.Visible = _isUnlock;
        _barOnwards.Visible = _isUnlock;
    }

    protected override void OnShow()
    {
        if (!_isUnlock) _compOpensItem.PlayJumpAnim();
    }

    public override async Task PlayExpChangeAnimation()
    {
        using var block = UITouchController.Block(this);
        // May also open the season and set the player's stage, which the later InitializeUI reads
        // back from the profile.
        NodeData.UpdatePlayerData();
        await TweenProgressBarValue(NodeData.StageDisplayExp);
        // Short of the row's end only the bar moves, and the item stays locked.
        if (!NodeData.StageIsFinished) return;
        _compNodePoint.SetStatus(true);
        _compOpensItem.Visible = false;   // the window plays the show with a copy
        await WaitForShow(done =>
            GeneralEventDefine.PlayPlayerGrowthStageSeasonOpensAnimation.SendEventMessage(Entry, _compOpensItem, InitializeUI, done));
    }
}

/// <summary>The stage in which every player begins the league.</summary>
public sealed class CompFirstStageNode : NodeComponent
{
    [Child] readonly CompStageBigIcon _compStageBigIcon = null!;
    [Child] readonly Graph _referencePoint = null!;

    /// <summary>Where the box of the player's stage rides while this row is in view.</summary>
    public Graph ReferencePoint => _referencePoint;

    protected override void InitializeUI() => _compStageBigIcon.SetData(NodeData.StageEntry);

    /// <summary>
    /// Belongs here and not in InitializeUI: the player's stage can change while the row keeps its
    /// data. A stage already left behind is grey too.
    /// </summary>
    protected override void OnShow() => _compStageBigIcon.SetColorStatus(isGray: !NodeData.IsPlayerCurrentStage);
}

/// <summary>A further stage of the league.</summary>
public sealed class CompStageNode : NodeComponent
{
    /// <summary>
    /// A stage is entered at the start of its stretch, so its bar does not measure trophies: it is
    /// 0 before the stage is unlocked and 1 after.
    /// </summary>
    const float ProgressBarMaxValue = 1;
    const float AfterUnlock = 0.5f;

    [Child] readonly CompStageItemLine _compLine = null!;
    [Child("CompExp/TextExp")] readonly Text _textExp = null!;
    [Child("CompExpExplain/TextAddExp")] readonly Text _textAddExp = null!;
    [Child("CompExpExplain/TextReduceExp")] readonly Text _textReduceExp = null!;
    [Child("CompExpExplain/Loss")] readonly Controller _loss = null!;
    [Child("CompGift/BtnStageItemGift")] readonly Button _btnStageItemGift = null!;
    [Child("CompStageUnlock/GraphDownEffect")] readonly Graph _stageBigIconDownEffectGraph = null!;
    [Child("CompStageUnlock/CompStageBigIcon")] readonly CompStageBigIcon _compStageBigIcon = null!;
    [Child("CompStageUnlock/Unlock")] readonly Transition _unlockAnim = null!;
    [Child] readonly CompStageSmallIcon _compStageSmallIcon = null!;
    [Child] readonly CompStageRewardDetails _compStageRewardDetails = null!;

    /// <summary>From there on only duels bring any.</summary>
    static int TrophiesOfAllLevels => FirstItems.Trophies
        + GameConfig.Current.Get<LevelConfig>().Entries.Where(level => level.Flag != -1).Sum(level => level.ExpRewards);

    protected override void OnConstruct()
    {
        base.OnConstruct();
        _btnStageItemGift.Click.Add(ShowRewardDetails);
        // Called when the details hide, so that the flag and the line follow however they were
        // closed.
        _compStageRewardDetails.SetHandler(OnHideRewardDetails);
    }

    protected override void InitializeUI()
    {
        var stage = NodeData.StageEntry;
        _stageBigIconDownEffectGraph.Visible = false;
        // The start of the stretch, where the stage is entered: a row from 400 to 500 reads 400+.
        _textExp.Value = $"{NodeData.StageStartExp}+";
        // The sum takes the first items' trophies and the rewards of levels whose Flag is not -1.
        // If it is 3000, a stage from 2900 shows the gain for a win, and one from 3000 the duel
        // text.
        _textAddExp.Value = NodeData.StageStartExp < TrophiesOfAllLevels
            ? $"{StringUtils.GetLocalizedString("GROWTH_ROAD_WIN")}+{stage.IncreaseExp}"
            : StringUtils.GetLocalizedString("GROWTH_ROAD_DUEL") ?? "";
        _textReduceExp.Value = $"{StringUtils.GetLocalizedString("GROWTH_ROAD_LOSE")}-{stage.ReduceExp}";
        _loss.Page = stage.ReduceExp > 0 ? "Costs" : "Free";
        _compLine.SetData(stage.Stage);
        _compStageBigIcon.SetData(stage);
        _compStageSmallIcon.SetData(stage);
        // The small icon turns grey once the stage is unlocked, while the big one is grey unless
        // the stage is the player's current one.
        _compStageSmallIcon.SetColorStatus(isGray: NodeData.IsStageUnlock);
        InitializeProgressBar(NodeData.IsStageUnlock ? ProgressBarMaxValue : 0, ProgressBarMaxValue);
    }

    protected override void OnShow()
    {
        _compStageBigIcon.SetColorStatus(isGray: !NodeData.IsPlayerCurrentStage);
        // The effect of an unlock may stay while the stage is current, but not after the player
        // has moved on.
        if (!NodeData.IsPlayerCurrentStage) _stageBigIconDownEffectGraph.Visible = false;
        // The choice is read from NodeData, since this item may last have shown another row's
        // details.
        if (NodeData.ShowStageRewardDetails) ShowRewardDetails();
        else HideRewardDetails();
    }

    void ShowRewardDetails()
    {
        NodeData.ShowStageRewardDetails = true;
        _compStageRewardDetails.Show(NodeData.StageEntry, showDownLine: true);
        _compLine.Visible = false;
    }

    void HideRewardDetails() => _compStageRewardDetails.Hide();

    void OnHideRewardDetails()
    {
        NodeData.ShowStageRewardDetails = false;
        _compLine.Visible = true;
    }

    public override async Task PlayExpChangeAnimation()
    {
        using var block = UITouchController.Block(this);
        var stage = NodeData.StageEntry;
        NodeData.UpdatePlayerData();
        // No test for a finished stretch is needed: the row is due once the trophies reach its
        // start, so the bar runs straight to full.
        await TweenProgressBarValue(ProgressBarMaxValue);
        _compStageSmallIcon.Visible = false;   // the window plays the show with a copy
        await WaitForShow(done =>
            GeneralEventDefine.PlayPlayerGrowthNewStageUnlockAnimation.SendEventMessage(stage, _compStageSmallIcon, LeaveGreyIcon, done));
        // The effect is chosen by stage alone, so the levels of a stage share it. It comes after
        // the window's show, and the big icon gets its colour only after the unlock transition.
        await _stageBigIconDownEffectGraph.Flash($"{PlayerGrowthHelper.StageEffects}Effect_Stage{stage.Stage}Unlock.prefab");
        await _unlockAnim.PlayAsync();
        _compStageBigIcon.SetColorStatus(isGray: false);
        await Clock.Game.Delay(AfterUnlock, this);
    }

    /// <summary>
    /// Leaves the look that InitializeUI gives an unlocked stage, so binding the row again changes
    /// nothing visible.
    /// </summary>
    void LeaveGreyIcon()
    {
        _compStageSmallIcon.Visible = true;
        _compStageSmallIcon.SetColorStatus(isGray: true);
    }
}
