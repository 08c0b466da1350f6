/*
 * Shows one reward as either an item icon or a stage icon, above a lasting glow. SetData picks the
 * id and can play a change: shrink, flash, swap, grow. Both icons and the glow take the same
 * scale, so whichever icon is visible after the swap has the right size.
 */
using Torvik.Quenbar.Player.Growth;

namespace Torvik.Quenbar.Main.UI;

/// <summary>The glowing icon at the end of the strip: what the next node unlocks, else its first reward, or a stage.</summary>
public sealed class CompPlayerGrowthRewardItem : CompUnlockedFunctionIcon
{
    const string Glow = "Assets/Game/Effect/Prefab/Effect_Beiguang.prefab";
    const string ChangeEffect = "Assets/Game/Effect/Prefab/Unlock/Effect_UI_Unlock_3.prefab";
    const float ChangeEffectScale = 45;
    const float ShrinkTime = 0.1f, FlashAfter = 0.04f, GrowTime = 0.3f;

    [Child] readonly Graph _graphBottomEffect = null!;
    [Child] readonly Graph _graphTopEffect2 = null!;
    [Child] readonly CompStageSmallIcon _compStageSmallIcon = null!;

    public Task Initialize() => _graphBottomEffect.Flash(Glow);

    public Task SetData(PlayerGrowthEntry entry, bool isPlayChangeAnim) => SetData(GetDisplayRewardId(entry), isPlayChangeAnim);

    /// <summary>
    /// An unlock wins over rewards; with neither, the id is 0.
    /// </summary>
    static int GetDisplayRewardId(PlayerGrowthEntry entry) =>
        entry.UnlockItem > 0 ? entry.UnlockItem : entry.BundledRewards.FirstOrDefault()?.Id ?? 0;

    /// <param name="isPlayChangeAnim">The old icon shrinks, and the new one grows out of a flash.</param>
    public async Task SetData(int rewardId, bool isPlayChangeAnim)
    {
        if (isPlayChangeAnim)
        {
            ScaleTo(0, ShrinkTime, Ease.SineIn);
            await Clock.Game.Delay(FlashAfter, this);
            // Started without waiting, so the flash plays on while the icon is swapped. It begins
            // at 0.04 s, and the remaining 0.06 s let the shrinking finish.
            Start(() => _graphTopEffect2.Flash(ChangeEffect, ChangeEffectScale));
            await Clock.Game.Delay(ShrinkTime - FlashAfter, this);
        }
        await ShowUnlockItem(rewardId);
        if (isPlayChangeAnim) ScaleTo(1, GrowTime, Ease.BackOut);
    }

    void ScaleTo(float target, float seconds, Ease ease)
    {
        // Ends a scaling that still runs, or the two would set the scale in turn. The new one
        // starts from the present scale, so there is no jump.
        Game.Current.Tweens.Kill(ItemBase);
        Tween.Value(ItemBase.Scale, new Vector2(target), seconds, scale =>
        {
            ItemBase.Scale = scale;
            _graphBottomEffect.Scale = scale;
            _compStageSmallIcon.Scale = scale;
        }).SetEase(ease).SetTarget(ItemBase);
    }

    protected override Task ShowUnlockItem(DataEntry entry)
    {
        // Exactly one of the two icons is visible, and it is set on each call because the previous
        // entry may have been of the other kind.
        _compStageSmallIcon.Visible = entry is PlayerStageEntry;
        ItemBase.Visible = entry is not PlayerStageEntry;
        if (entry is not PlayerStageEntry stage) return base.ShowUnlockItem(entry);
        _compStageSmallIcon.SetData(stage);
        return Task.CompletedTask;
    }
}
