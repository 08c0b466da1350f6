using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Tasks;

/// <summary>The figure of a chest in the interface.</summary>
sealed class ChestFigure(SkeletalAnimator? animator, ChestQuality quality)
{
    /// <param name="scale">At 1 a chest is 380 units wide.</param>
    public static async Task<ChestFigure> Load(ChestType type, ChestQuality quality, Graph holder, float scale)
    {
        var chest = await UiToolkitUtils.CreateObjectToGraph(TreasureChestEntry.AssetPathOf(type), holder, scale);
        var figure = new ChestFigure(chest?.GetInChildren<SkeletalAnimator>(), quality);
        figure.Loop("idle");
        return figure;
    }

    public void Loop(string clip) => animator?.PlaySkeletalClip($"box{(int)quality}_{clip}", isLoop: true);

    public void Play(string clip, Action? ended = null) => animator?.PlaySkeletalClip($"box{(int)quality}_{clip}", isLoop: false, ended);
}

/// <summary>Follows a slot while it unlocks.</summary>
static class ChestCountdown
{
    /// <summary>Ends with the owner, or in the frame in which the slot no longer unlocks.</summary>
    /// <param name="show">Gets the time that is left, whenever its text changes.</param>
    public static async Task Run(TreasureChestSlot slot, IOwner owner, Action<string> show)
    {
        var shown = -1L;
        while (slot.State == ChestSlotState.Unlocking)
        {
            var seconds = (long)Math.Ceiling(slot.GetSecondsLeft());
            if (seconds != shown)
            {
                shown = seconds;
                var left = TimeKit.GetStopWatchFromSec(seconds);
                show($"{left.Hours:D2}:{left.Minutes:D2}:{left.Seconds:D2}");
            }
            await Clock.Real.NextFrame(owner);
            if (seconds == 0) slot.UpdateState();
        }
    }
}
