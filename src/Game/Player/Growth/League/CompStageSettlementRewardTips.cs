/*
 * Shows the box for the player's present stage and plays the rise to a new one. Initialize reads
 * the stage from the save, and the help button swaps the line for the reward panel until that is
 * closed. PlayStageImproveAnimation is given the new stage by its caller and does not read the
 * save. Its steps share one fly item and icon, so one run has to end before the next begins.
 */
using Torvik.Quenbar.Services.Audio;
using static Torvik.Quenbar.Player.Growth.PlayerGrowthHelper;

namespace Torvik.Quenbar.Player.Growth;

/// <summary>The box of the player's stage, floating over the league's part of the road.</summary>
public sealed class CompStageSettlementRewardTips : AbstractUIComponent
{
    const float ShakeTime = 0.4f, FlightTime = 0.5f, ImpactTime = 0.6f;

    [Child] readonly CompStageItemLine _compLine = null!;
    [Child("CompStageSmallIconFlyItem")] readonly UIComponent _flyItem = null!;
    [Child("CompStageSmallIconFlyItem/GraphStageSmallIconEffect")] readonly Graph _graphStageSmallIconEffect = null!;
    [Child("CompStageSmallIconFlyItem/CompStageSmallIcon")] readonly CompStageSmallIcon _compStageSmallIcon = null!;
    [Child("CompStageSmallIconFlyItem/Shake")] readonly Transition _shakeAnim = null!;
    [Child] readonly Graph _graphImpactEffect = null!;
    [Child] readonly UIComponent _compBox = null!;
    [Child("CompBox/LoaderBox")] readonly Loader _loaderBox = null!;
    [Child("CompBox/LoaderStageLevel")] readonly Loader _loaderStageLevel = null!;
    [Child("CompBox/BtnHelp")] readonly Button _btnHelp = null!;
    [Child] readonly CompStageRewardDetails _compStageRewardDetails = null!;
    [Child("Impact")] readonly Transition _impactAnim = null!;

    PlayerStageEntry? _stageEntry;

    protected override void OnConstruct()
    {
        base.OnConstruct();
        _btnHelp.Click.Add(ShowRewardDetails);
        // Brings back the line that ShowRewardDetails hides.
        _compStageRewardDetails.SetHandler(() => _compLine.Visible = true);
    }

    public void Initialize()
    {
        var profile = GameSave.Current.Get<PlayerStageProfile>();
        SetData(profile.QueryPlayerCurrentStageEntry());
        // Set after the data, so the box is filled before it can be seen.
        Visible = profile.IsStageSeasonUnlock;
    }

    void SetData(PlayerStageEntry? stageEntry)
    {
        // Without a stage the box keeps what it showed, and _stageEntry stays as it was.
        if (stageEntry == null) return;
        _stageEntry = stageEntry;
        _compLine.SetData(stageEntry.Stage);
        _loaderBox.Url = $"{RoadPackage}stage_box_{stageEntry.Stage}";
        _loaderStageLevel.Url = CompStageSmallIcon.LevelUrl(stageEntry);
    }

    void ShowRewardDetails()
    {
        if (_stageEntry == null) return;
        _compStageRewardDetails.Show(_stageEntry, showDownLine: false);
        // The panel draws a top line of its own, so this one would show twice.
        _compLine.Visible = false;
    }

    /// <summary>The new stage's emblem shakes, leaves the road and hits the box, which takes its colours.</summary>
    public async Task PlayStageImproveAnimation(PlayerStageEntry stageEntry, UIObject sourceObj, Action? stageIconMoveCallback)
    {
        var icon = _compStageSmallIcon;
        // The source lies elsewhere in the tree, so its origin is converted into this component's
        // coordinates.
        _flyItem.Position = sourceObj.ToOther(default, this);
        _flyItem.Visible = true;
        icon.SetData(stageEntry);
        // An earlier flight leaves the icon at the box; it has to start from the fly item's origin
        // again.
        icon.Position = default;
        icon.Visible = true;
        await _graphStageSmallIconEffect.Flash(StageEffects + "Effect_StageUnlockStar1.prefab");
        _shakeAnim.Play();
        await Clock.Game.Delay(ShakeTime, this);

        // Called between shake and flight, when the flying copy leaves the road, so the caller can
        // change the emblem there.
        stageIconMoveCallback?.Invoke();
        // Brings the icon's centre onto the box's centre, in the fly item's coordinates. With the
        // box's centre at (300, 200) and an icon of 80 by 60, the target is (260, 170).
        var target = _compBox.ToOther(_compBox.Size / 2, _flyItem) - icon.Size / 2;
        // Not awaited; the delay of equal length below keeps step with it. The icon moves inside
        // the fly item, which itself stays in place.
        _ = Tween.Value(icon.Position, target, FlightTime, place => icon.Position = place).SetEase(Ease.BackIn).SetTarget(icon);
        await Clock.Game.Delay(FlightTime, this);

        _flyItem.Visible = false;
        // Only now does the box take the new stage, so it shows the old one until it is hit.
        SetData(stageEntry);
        await _graphImpactEffect.Flash(StageEffects + "Effect_StageUnlockStar2.prefab");
        _impactAnim.Play();
        SEManager.Instance.Play(SoundEffect.UnlockWindow);
        // Keeps the caller waiting while the impact plays, since the transition itself is not
        // awaited.
        await Clock.Game.Delay(ImpactTime, this);
    }
}
