/*
 * Shows one unlockable entry and plays the effect of its unlocking. ShowUnlockItem with an id
 * looks up the entry, sets the visibility and passes on only a changed entry to the virtual
 * overload. That one chooses a page by the entry's type, fills the page's child and keeps it as
 * DisplayRewardObject. PlayUnlockAnimation moves the base that holds the pages, so it works the
 * same for each kind of entry.
 */
using Torvik.Quenbar.Player.Identity;
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Player.Growth;

/// <summary>Shows what a node unlocks: the icon of a feature or item, a restaurant, or a chef who moves.</summary>
public class CompUnlockedFunctionIcon : AbstractUIComponent
{
    const string UnlockEffect = "Assets/Game/Effect/Prefab/Unlock/Effect_UI_Unlock_1.prefab";
    const float UnlockEffectScale = 40;
    const float RoleScale = 0.6f;
    const float FeatureSize = 210, ItemSize = 188;
    const float ShakeTime = 0.4f, FlashTime = 0.3f, PopTime = 0.15f;
    const float PopScale = 1.5f;

    [Child] readonly Graph _graphTopEffect = null!;
    [Child("CompBase")] readonly UIComponent _itemBase = null!;
    [Child("CompBase/Shake")] readonly Transition _shakeAnim = null!;
    [Child("CompBase/UnlockType")] readonly Controller _unlockType = null!;
    [Child("CompBase/LoaderNormalIcon")] readonly Loader _loaderNormalIcon = null!;
    [Child("CompBase/LoaderRestaurantIcon")] readonly Loader _loaderRestaurantIcon = null!;
    [Child("CompBase/CompRole")] readonly CommonRoleItem _roleItem = null!;

    public DataEntry? CurrentDisplayEntry { get; private set; }

    /// <summary>The child that shows the entry: rewards and unlock windows fly out of it.</summary>
    public UIObject? DisplayRewardObject { get; private set; }

    protected UIComponent ItemBase => _itemBase;

    /// <summary>An id without a row hides the icon.</summary>
    public Task ShowUnlockItem(int entryId)
    {
        var entry = GameConfig.Current.QueryById(entryId);
        var isNew = entry != CurrentDisplayEntry;
        // Stored before the content is ready: a second request for the same entry completes at
        // once, even while a role is still being created.
        CurrentDisplayEntry = entry;
        Visible = entry != null;
        return entry != null && isNew ? ShowUnlockItem(entry) : Task.CompletedTask;
    }

    protected virtual async Task ShowUnlockItem(DataEntry entry)
    {
        switch (entry)
        {
            case RestaurantDataEntry restaurant:
                ShowPage("Restaurant", _loaderRestaurantIcon);
                _loaderRestaurantIcon.Url = restaurant.IconUrl;
                break;
            case RoleEntry:
                ShowPage("Role", _roleItem);
                // Only this page has something to wait for; the others just set an address, so
                // their task is complete on return.
                await _roleItem.SetScale(RoleScale).CreateRole(entry.Id);
                break;
            default:
                ShowPage("Normal", _loaderNormalIcon);
                _loaderNormalIcon.Url = GetUnlockItemUrl(entry);
                // Set at each change, because the same loader shows features at 210 and other
                // entries at 188.
                _loaderNormalIcon.Size = new(entry is SystemEntry ? FeatureSize : ItemSize);
                break;
        }
    }

    void ShowPage(string page, UIObject shown)
    {
        _unlockType.Page = page;
        DisplayRewardObject = shown;
    }

    /// <summary>
    /// An own icon by id wins, then the item's IconUrl. With neither, entry 501 falls back to
    /// icon_501 in the common package.
    /// </summary>
    static string GetUnlockItemUrl(DataEntry entry) =>
        PlayerGrowthHelper.OwnIconUrl(entry.Id) ?? (entry as ItemEntry)?.IconUrl ?? $"ui://CommonResIconPackage/icon_{entry.Id}";

    /// <summary>Shakes, flashes and pops.</summary>
    public async Task PlayUnlockAnimation()
    {
        _shakeAnim.Play();
        // The shake is not awaited; this delay gives it its time before the flash.
        await Clock.Game.Delay(ShakeTime, this);
        await _graphTopEffect.Flash(UnlockEffect, UnlockEffectScale);
        SEManager.Instance.Play(SoundEffect.GoalLikeAndHeart);
        await Clock.Game.Delay(FlashTime, this);
        // A pop that is still running would write the same scale as the new one.
        Game.Current.Tweens.Kill(_itemBase);
        // Two loops back and forth go from 1 to 1.5 and back to 1, so the base ends at normal
        // size.
        _ = Tween.Value(1f, PopScale, PopTime, scale => _itemBase.Scale = new(scale))
            .SetLoops(2, LoopType.BackAndForth)
            .SetTarget(_itemBase);
        // Covers both loops, 2 × 0.15 = 0.3 seconds, since the tween itself is not awaited.
        await Clock.Game.Delay(2 * PopTime, this);
    }
}
