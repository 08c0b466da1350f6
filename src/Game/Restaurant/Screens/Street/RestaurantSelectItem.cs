/*
 * Stands for one place in the street's row, told apart by its id: a house above 0, the sign or an
 * empty place. Initialize sets the id and loads the building, then SetRestaurantStatus gives it a
 * status. The status and the page on display are separate, so an unlocked house can look closed
 * until PlayUnlockAnimation has run.
 */
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Screens;

/// <summary>Named as the pages of everything that shows it.</summary>
public enum RestaurantStatus { Lock, WaitUnlock, Unlock, ComeSoon, None }

/// <summary>One house of the street; also the sign at its end, and the empty places beside the first and the last.</summary>
public sealed class RestaurantSelectItem : AbstractUIComponent
{
    const string ComingSoonIcon = "ui://RestaurantIconPackage/icon_ComeSoon";

    [Child] readonly Button _btnRestaurantItem = null!;
    [Child("BtnRestaurantItem/GraphRestaurant")] readonly Graph _graphRestaurant = null!;
    [Child("BtnRestaurantItem/Closed/LoaderRestaurant")] readonly Loader _loaderRestaurant = null!;
    [Child("BtnRestaurantItem/Closed/LoaderRestaurantBlackMask")] readonly Loader _loaderRestaurantBlackMask = null!;
    [Child("BtnRestaurantItem/Status")] readonly Controller _statusController = null!;
    [Child("BtnRestaurantItem/Unlock")] readonly Transition _unlock = null!;

    Action<RestaurantSelectItem>? _clickAction;

    /// <summary>0 is the sign, <see cref="Empty"/> an empty place.</summary>
    public int RestaurantId { get; private set; }

    public RestaurantStatus RestaurantStatus { get; private set; }

    /// <summary>
    /// Initialize takes any id up to this one as a place without a building, so the ids of real
    /// restaurants must be above 0.
    /// </summary>
    public const int ComingSoon = 0;
    public const int Empty = -1;

    protected override void OnConstruct()
    {
        base.OnConstruct();
        // Clicks before Initialize find no action and do nothing.
        _btnRestaurantItem.Click.Add(() => _clickAction?.Invoke(this));
    }

    public async Task Initialize(int restaurantId, Action<RestaurantSelectItem> clickAction)
    {
        (RestaurantId, _clickAction) = (restaurantId, clickAction);
        if (restaurantId <= ComingSoon) return;
        await UiToolkitUtils.CreateObjectToGraph(
            $"Assets/Game/Restaurants/Restaurant_{restaurantId}/Prefabs/Building/Restaurant_{restaurantId}.prefab", _graphRestaurant);
    }

    public void SetRestaurantStatus(RestaurantStatus status, bool isRefreshUI)
    {
        // With isRefreshUI false the old look stays until the next RefreshUI.
        RestaurantStatus = status;
        if (isRefreshUI) RefreshUI();
    }

    public void RefreshUI()
    {
        // A place whose id isn't in the config, such as an empty one, gets no icon.
        var icon = RestaurantStatus == RestaurantStatus.ComeSoon
            ? ComingSoonIcon
            : GameConfig.Current.Get<RestaurantConfig>().QueryById(RestaurantId)?.IconUrl ?? "";
        _loaderRestaurant.Url = _loaderRestaurantBlackMask.Url = icon;
        _statusController.Page = $"{RestaurantStatus}";
    }

    /// <summary>Still looks closed, until the celebration opens it.</summary>
    public void PrepareUnlock() => _statusController.Page = $"{RestaurantStatus.WaitUnlock}";

    /// <summary>
    /// PrepareUnlock has changed the page but not the status, so the refresh at the end brings the
    /// real status into view. The item may be gone by then, hence the check.
    /// </summary>
    public void PlayUnlockAnimation() => Start(async () =>
    {
        await _unlock.PlayAsync();
        if (!IsDisposed) RefreshUI();
    });

    public void SetItemEffect(float scale) => Scale = new(scale);
}
