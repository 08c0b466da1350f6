/*
 * Completes the nodes that open something, which both find through Entry.UnlockItem. The feature
 * node first lets its base class hand over the rewards, then plays the unlock effect and opens the
 * window; the restaurant node has no rewards and opens its window at once.
 */
using Torvik.Quenbar.Player.Identity;
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Player.Growth;

/// <summary>A node that opens a feature, and may give rewards with it.</summary>
public sealed class CompFunctionUnlockNode : CompNormalRewardNode
{
    [Child] readonly Text _textUnlockName = null!;
    [Child] readonly CompUnlockedFunctionIcon _compUnlockItem = null!;
    [Child] readonly Controller _cake = null!;

    protected override void InitializeUI()
    {
        base.InitializeUI();
        // With three pages, ids 7, 8 and 9 give 1, 2 and 0.
        _cake.Index = Entry.Id % _cake.Pages.Count;   // neighbours differ
        _textUnlockName.Value = GameConfig.Current.QueryById(Entry.UnlockItem) switch
        {
            RestaurantDataEntry restaurant => restaurant.NameText,
            RoleEntry => StringUtils.GetLocalizedString("GROWTH_ROAD_UNLOCK_NEW_ROLE"),
            ItemEntry item => item.NameText,
            _ => null,
        } ?? "";
        // InitializeUI cannot await, so the icon's task, which may have to create a role, is
        // handed to Start.
        Start(() => _compUnlockItem.ShowUnlockItem(Entry.UnlockItem));
    }

    protected override async Task ShowPrize()
    {
        await base.ShowPrize();
        // The icon is hidden when UnlockItem has no row; then the rewards were all there was to
        // show.
        if (IsClickUnlockWindowGoButton || !_compUnlockItem.Visible) return;
        using (UITouchController.Block(this)) await _compUnlockItem.PlayUnlockAnimation();
        await ShowSystemUnlockWindow(Entry.UnlockItem, _compUnlockItem, !TrophyRoad.IsHaveWaitingReceiveRewardOtherStage(Entry));
    }
}

/// <summary>A node that opens a restaurant.</summary>
public sealed class CompRestaurantUnlockNode : CompGeneralNode
{
    [Child] readonly Text _textRestaurantName = null!;
    [Child] readonly Loader _loaderRestaurantIcon = null!;

    protected override void InitializeUI()
    {
        base.InitializeUI();
        // The id must belong to a restaurant, because the lines below read the row without a null
        // check.
        var restaurant = GameConfig.Current.Get<RestaurantConfig>().QueryById(Entry.UnlockItem)!;
        _textRestaurantName.Value = restaurant.NameText ?? "";
        _loaderRestaurantIcon.Url = restaurant.IconUrl;
    }

    /// <summary>
    /// No go button is offered here, so there is no callback to pass.
    /// </summary>
    protected override Task ShowPrize() => EntryUnlockHelper.OpenUnlockWindow(Entry.UnlockItem, _loaderRestaurantIcon, false, null);
}
