/*
 * Plays the gift box from its entry to its burst, and completes half a second after the burst so
 * that the caller can bring on the rewards. Play loads box and effects into the holder, then
 * starts flight and box clip together. The first effect waits for the flight time, the second for
 * the end of the clip. A prefab that cannot be loaded throws.
 */
using Torvik.Quenbar.Common.IconFly;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Common.Reward.UI;

/// <summary>The gift box of the reward window flies in, shakes and bursts.</summary>
static class GiftBoxShow
{
    public const string Box = "Assets/Game/Common/Prefabs/NormalGiftBox.prefab";

    const string Bursts = "Assets/Game/Effect/CommonRewardWindow/Prefab/GiftBoxEffect.prefab";
    const float FlyTime = 0.5f;
    const float AfterBurst = 0.5f;

    public static async Task Play(Graph holder, RewardWindowData data)
    {
        var box = await UiToolkitUtils.CreateObjectToGraph(Box, holder) ?? throw new InvalidOperationException($"There is no {Box}");
        var animator = box.GetInChildren<SkeletalAnimator>()!;
        var bursts = await AssetsManager.Instance.LoadAndInstanceAsync(Bursts, box.Find("EffectPoint") ?? box)
            ?? throw new InvalidOperationException($"There is no {Bursts}");
        data.ShowGiftBox?.Invoke();
        if (!data.GiftBoxEnterPos.IsUnset()) FlyIn(holder, data);

        var isOpen = false;
        // GiftType.Blue plays "blue_work". If the clip ends before the flight does, isOpen is
        // already true and the later wait passes.
        animator.PlaySkeletalClip($"{data.GiftType.ToString().ToLowerInvariant()}_work", isLoop: false, () => isOpen = true);
        SEManager.Instance.Play(SoundEffect.GiftBoxShake);
        await Clock.Game.Delay(FlyTime, holder);
        bursts.Find("effect_UI_libao1")!.IsActive = true;
        await Clock.Game.Until(() => isOpen, holder);

        bursts.Find("effect_UI_libao2")!.IsActive = true;
        SEManager.Instance.Play(SoundEffect.OpenGiftBox);
        animator.Object.IsActive = false;
        await Clock.Game.Delay(AfterBurst, holder);
    }

    static void FlyIn(Graph holder, RewardWindowData data)
    {
        // Must be read before the holder is moved, as it is where the slide ends.
        var rest = holder.Position;
        holder.Position = holder.Parent!.FromRoot(data.GiftBoxEnterPos);
        holder.Scale = new(data.GiftBoxEnterScale);
        holder.SlideTo(rest, FlyTime);
        holder.ScaleTo(Vector2.One, FlyTime);
    }
}
