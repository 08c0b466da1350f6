/*
 * Runs the panel beside the players during a search: elapsed time, cancel button, and the
 * restaurant once its region is known. The window calls Initialize first, updates the time each
 * second, and calls SetMatchmakingData when the level has arrived. DuelEffects is the shared
 * helper that loads an effect prefab into a graph and hands back its animator.
 */
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Duel;

/// <summary>What the search shows beside the players: the time, the way out, and the restaurant once it is known.</summary>
public sealed class RestaurantPvpMatchmakingInfo : AbstractUIComponent
{
    const string Versus = "Assets/Game/Restaurants/UI/Prefabs/MatchmakingVS.prefab";
    const float SearchScale = 130;

    [Child] readonly Text _textMatchmakingTime = null!;
    [Child("MatchmakingStatus")] readonly Controller _matchmakingStatusController = null!;
    [Child] readonly Button _btnCancel = null!;
    [Child("Street/ImageUnknownRestaurant")] readonly UIObject _imageUnknownRestaurant = null!;
    [Child("Street/LoaderRestaurant")] readonly Loader _loaderRestaurant = null!;
    [Child("Street/ShowRestaurant")] readonly Transition _showRestaurantAnim = null!;
    [Child] readonly Graph _graphSearching = null!;
    [Child("GraphVS")] readonly Graph _graphVS = null!;

    /// <summary>
    /// The button's visibility is also the permission to cancel, which the window checks before it
    /// closes itself.
    /// </summary>
    public bool IsCanClickCancelButton => _btnCancel.Visible;

    public Task Initialize(Action cancelAction)
    {
        _btnCancel.Click.Set(cancelAction);
        _matchmakingStatusController.Page = "Wait";
        // Hidden until the window has started its search, so there is nothing to cancel before
        // that.
        SetCancelButtonVisibleStatus(false);
        return DuelEffects.Create("Search", _graphSearching, SearchScale);
    }

    public void SetCancelButtonVisibleStatus(bool isVisible) => _btnCancel.Visible = isVisible;

    public void SetMatchmakingTime(int matchmakingTime) =>
        _textMatchmakingTime.Value = StringUtils.GetLocalizedString("RESTAURANT_PVP_ELAPSED_TIME", matchmakingTime) ?? "";

    public void OnMatchmakingSuccess() => _matchmakingStatusController.Page = "Success";

    public async Task SetMatchmakingData(int regionId)
    {
        // An entry must exist for the region; without one this throws before the unknown picture
        // is replaced.
        _loaderRestaurant.Url = GameConfig.Current.Get<RestaurantConfig>().GetEntriesByRegionId(regionId, withNormal: true)!.IconUrl;
        _imageUnknownRestaurant.Visible = false;
        _loaderRestaurant.Visible = true;
        await _showRestaurantAnim.PlayAsync();
        // The panel may be closed during the transition, and the versus effect and its sound must
        // not start after that.
        if (IsDisposed) return;
        await UiToolkitUtils.CreateObjectToGraph(Versus, _graphVS);
        SEManager.Instance.Play(SoundEffect.PvpVS);
    }
}

/// <summary>Tells the rules while the player waits; all of it is in its layout.</summary>
public sealed class RestaurantPvpMatchmakingHint : AbstractUIComponent;

/// <summary>The moving pictures of the search and of the duel's display.</summary>
static class DuelEffects
{
    /// <summary>
    /// Gives null if the prefab, its "Puppet" child or the animator is missing, so a caller that
    /// wants to play clips has to check.
    /// </summary>
    public static async Task<SkeletalAnimator?> Create(string name, Graph holder, float scale = Camera.WorldUnit) =>
        (await UiToolkitUtils.CreateObjectToGraph($"Assets/Game/RestaurantPvp/Prefabs/{name}.prefab", holder, scale))
            ?.Find("Puppet")?.Get<SkeletalAnimator>();
}
