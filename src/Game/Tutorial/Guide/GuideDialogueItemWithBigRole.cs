/*
 * Shows a guide line with a full-size figure that slides in from its side while bubble and text
 * pop up. The base class decides when a speaker is swapped and then calls the path and the leave
 * animation overridden here. Initialize first clears what the step before has left of hint and
 * reward. The step FirstTrophies adds a reward, which appears after Initialize and flies off in
 * CheckLeaveAction.
 */
using Torvik.Quenbar.Common.IconFly;
using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Tutorial;

/// <summary>A speaker in full size, below a speech bubble.</summary>
public sealed class GuideDialogueItemWithBigRole : GuideDialogueItem
{
    const string RewardEffect = "Assets/Game/Effect/Prefab/Effect_UI_CommonBackgroundEffect.prefab";
    const float LeftX = 155, RightX = 920, SlideWay = 300;
    const float SlideTime = 0.2f, LeaveTime = 0.1f, HintTime = 0.2f, TextDelay = 0.05f;
    const int FlyingTrophies = 6;

    /// <summary>Our figures are broad: so much farther in they stand whole on the screen.</summary>
    const float Shoulder = 70;

    /// <summary>Seconds until the trophies have gathered and set out.</summary>
    const float BeforeTrophiesFly = 0.7f;

    [Child] readonly UIComponent _compBubble = null!;
    [Child("CompBubble/RolePosType")] readonly Controller _bubbleController = null!;
    [Child] readonly Text _textTapContinue = null!;
    [Child] readonly UIComponent _compReward = null!;
    [Child("CompReward/TextCount")] readonly Text _textCount = null!;
    [Child("CompReward/EffectRoot")] readonly Graph _effectRoot = null!;
    [Child] readonly UIObject _mask = null!;

    public override async Task Initialize(RolePosType rolePos, string roleName, string text, string animationName, bool maskStatus)
    {
        _bubbleController.Page = rolePos.ToString();
        // A hint still fading in would go on writing its alpha over the zero below. The tween is
        // found by the target that ShowEnterAnimation gives it.
        Game.Current.Tweens.Kill(_textTapContinue);
        _textTapContinue.Alpha = 0;
        _compReward.Visible = false;
        _mask.Visible = maskStatus;
        await base.Initialize(rolePos, roleName, text, animationName, maskStatus);
        // Not awaited, so the dialogue does not wait for the effect to load.
        if (GuideId == GuideIds.FirstTrophies) Start(ShowReward);
    }

    protected override string GetRolePath(string roleName) => $"{RoleFolder}{roleName}.prefab";

    public override async Task ShowEnterAnimation()
    {
        if (!BeginToSpeak()) return;
        var rest = RolePosType == RolePosType.Left ? LeftX : RightX;
        // A new speaker starts 300 outside his place: the left one goes from -145 to 155, the
        // right one from 1220 to 920. The same speaker starts at rest and the slide covers no
        // distance.
        GraphRole.X = ChangedRole ? rest + Outwards(RolePosType) : rest;
        GraphRole.Shift = new(RolePosType == RolePosType.Left ? Shoulder : -Shoulder, 0);
        _ = Slide(rest, SlideTime);
        var start = ChangedRole ? 0.3f : 0.8f;
        _ = Pop(_compBubble, start);
        // Slide and bubble run alongside; the text starts last, so it is the one awaited.
        await Pop(TextDialogue, start).SetDelay(TextDelay);
        if (GuideId != GuideIds.Welcome) return;
        _ = Tween.Value(0f, 1, HintTime, alpha => _textTapContinue.Alpha = alpha).SetDelay(HintTime).SetTarget(_textTapContinue);
    }

    public override async Task ShowLeaveAnimation()
    {
        _textTapContinue.Alpha = 0;
        // Pop gives the shrunken parts their scale back at the next entrance.
        foreach (var part in (UIObject[])[_compBubble, TextDialogue])
            _ = Tween.Value(part.Scale, Vector2.Zero, LeaveTime, scale => part.Scale = scale).SetTarget(part);
        await Slide(GraphRole.X + Outwards(LastRolePosType), LeaveTime);
    }

    public override async Task CheckLeaveAction()
    {
        if (GuideId != GuideIds.FirstTrophies) return;
        // The profile is set before the flight starts, and the flight is not awaited: the step
        // goes on after 0.7 seconds. The six trophies are a number for the flight; the amount set
        // and shown is FirstItems.Trophies.
        GameSave.Current.Get<PlayerGrowthProfile>().SetExp(FirstItems.Trophies);
        Start(() => RewardFlights.PlayReceiveTrophyAnimation(
            new(SharedConsts.Trophy, FlyingTrophies), _compReward, IconFlyHelper.GetTrophyFlyTargetPos(), null));
        await Clock.Game.Delay(BeforeTrophiesFly, this);
    }

    async Task ShowReward()
    {
        _textCount.Value = $"{FirstItems.Trophies}";
        await UiToolkitUtils.CreateObjectToGraph(RewardEffect, _effectRoot);
        // Shown after the effect has loaded, so both appear together.
        _compReward.Visible = true;
        _ = Pop(_compReward, 0);
    }

    static float Outwards(RolePosType side) => side == RolePosType.Left ? -SlideWay : SlideWay;

    Tween Slide(float x, float seconds) => Tween.Value(GraphRole.X, x, seconds, now => GraphRole.X = now).SetTarget(GraphRole);

    static Tween Pop(UIObject part, float start)
    {
        part.Scale = new(start);
        return part.ScaleThrough((1.2f, 0.15f), (0.95f, 0.08f), (1, 0.05f));
    }
}
