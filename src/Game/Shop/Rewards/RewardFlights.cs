/*
 * Decides the place that a reward flies to and the effect that carries it there. GetFlyTargetPos
 * goes from what the caller has named to general places, and CounterIcon finds the counter that
 * can serve both as the place and as the object that bumps. Play picks the effect by the reward's
 * kind; the counted kinds meet in Surround, the rest go to the universal effect. Nothing is kept
 * between calls, so flights can overlap.
 */
using Torvik.Quenbar.Common.IconFly;
using static Torvik.Quenbar.Shop.Rewards.RewardHelperNew;

namespace Torvik.Quenbar.Shop.Rewards;

/// <summary>Where each kind of reward flies to, and with which effect. Nothing flies for an amount below 1.</summary>
public static class RewardFlights
{
    /// <summary>
    /// Caps the icons, not the reward: 500 gold shows ten icons, 3 gold shows three.
    /// </summary>
    const int MostCounted = 10;

    public static Vector2 GetFlyTargetPos(RewardItem reward, ReceivedRewardData? data)
    {
        // A target named for this very reward wins over the counter in the caller's HUD, and both
        // win over every position below.
        if ((data?.GetTargetObj(reward) ?? CounterIcon(reward, data)) is { } target) return UiToolkitUtils.GetRootPosition(target);
        // Tested before the caller's default position, which therefore does not apply to spins.
        if (IsLuckySpinReward(reward) || IsSuperLuckySpinReward(reward)) return IconFlyHelper.GetLuckySpinFlyTargetPos();
        if (data is { IsHaveDefaultFlyTargetPos: true }) return data.DefaultFlyTargetPos;
        if (IsCurrencyReward(reward)) return IconFlyHelper.GetCurrencyFlyTargetPos(reward.Id);
        return IsTrophyReward(reward) ? IconFlyHelper.GetTrophyFlyTargetPos() : IconFlyHelper.GetPlayerBagPos();
    }

    /// <summary>The icon of the reward's counter among those that the caller has named.</summary>
    internal static UIObject? CounterIcon(RewardItem reward, ReceivedRewardData? data)
    {
        if (data?.FlyTargetHud is not { } hud) return null;
        if (IsTrophyReward(reward)) return hud.GetHudItem(HudItemType.Exp)?.LoaderIcon;
        // Every currency other than diamonds uses the gold counter. Null, also for a HUD without
        // the item, sends GetFlyTargetPos on to its next choice.
        return IsCurrencyReward(reward)
            ? hud.GetHudItem(IsDiamondReward(reward) ? HudItemType.Diamond : HudItemType.Gold)?.LoaderIcon
            : null;
    }

    /// <summary>Plays the effect of the reward's kind.</summary>
    public static Task Play(RewardItem reward, UIObject? source, Vector2 targetPos, UIObject? target)
    {
        // Gold, diamonds and trophies must be tested first: one whose ClaimAnimation is 0 would
        // otherwise get the plain controller instead of its own.
        if (IsGoldReward(reward)) return PlayReceiveGoldAnimation(reward, source, targetPos, target);
        if (IsDiamondReward(reward)) return PlayReceiveDiamondAnimation(reward, source, targetPos, target);
        if (IsTrophyReward(reward)) return PlayReceiveTrophyAnimation(reward, source, targetPos, target);
        return IsPlayPlayRandomSurroundFlyAnimation(reward)
            ? PlayRandomSurroundFlyAnimation(reward, source, targetPos, target)
            : PlayUniversalReceiveRewardAnimation(reward, source, targetPos);
    }

    public static Task PlayReceiveGoldAnimation(RewardItem reward, UIObject? source, Vector2 targetPos, UIObject? target) =>
        Surround(new GoldFlyController(), reward, source, targetPos, target);

    public static Task PlayReceiveDiamondAnimation(RewardItem reward, UIObject? source, Vector2 targetPos, UIObject? target) =>
        Surround(new DiamondFlyController(), reward, source, targetPos, target);

    public static Task PlayReceiveTrophyAnimation(RewardItem reward, UIObject? source, Vector2 targetPos, UIObject? target) =>
        Surround(new TrophyFlyController(), reward, source, targetPos, target);

    public static Task PlayRandomSurroundFlyAnimation(RewardItem reward, UIObject? source, Vector2 targetPos, UIObject? target) =>
        Surround(new(), reward, source, targetPos, target);

    /// <summary>
    /// Takes no target object, as this effect bumps nothing. The amount goes in as it is, because
    /// the controller limits the copies itself.
    /// </summary>
    public static Task PlayUniversalReceiveRewardAnimation(RewardItem reward, UIObject? source, Vector2 targetPos) =>
        new UniversalReceiveRewardEffectController().PlayAnimation(new()
        {
            RewardId = reward.Id,
            SourceObj = source,
            FlyTargetPos = targetPos,
            FlyCount = reward.Amount,
        });

    /// <summary>
    /// Needs a fresh controller for each call, because the controller holds the configs and the
    /// landing count of its flight.
    /// </summary>
    static Task Surround(RandomSurroundFlyController controller, RewardItem reward, UIObject? source, Vector2 targetPos, UIObject? target)
    {
        // Without this, a flight of no icons would still run the controller's appear effect and
        // its delay.
        if (reward.Amount < 1) return Task.CompletedTask;
        return controller.PlayFlyingAnim(new()
        {
            FlyCount = Math.Min(reward.Amount, MostCounted),
            FlySourcePos = source is { IsDisposed: false } ? UiToolkitUtils.GetRootPosition(source) : Game.Current.Stage.Size / 2,
            FlyTargetPos = targetPos,
            FlyTarget = target,
            FlyIconUrl = reward.ImageUrl,
        });
    }
}
