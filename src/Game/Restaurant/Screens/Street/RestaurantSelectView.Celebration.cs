/*
 * Runs the celebration for a newly opened restaurant as one timed sequence. Celebrate brings the
 * house into the middle, still looking closed, then plays burst, unlocking, fireworks and
 * highlight, and at last shows the play button. It works on the row and panel that the carousel
 * keeps, so the row must be filled before. The highlight is lent to the stage for a moment and
 * must be taken back.
 */
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Screens;

/// <summary>The feast when a new restaurant opens.</summary>
public sealed partial class RestaurantSelectView
{
    const string Burst = "Assets/Game/Effect/Prefab/Effect_jiesuocanting.prefab";
    const string Fireworks = "Assets/Game/Effect/Prefab/Effect_Fireworks.prefab";
    const float BurstScale = 130;
    const float FireworksScale = 180;

    [Child("CompRestaurantPanel/GraphUnlockBottomEffect")] readonly Graph _graphUnlockBottomEffect = null!;
    [Child("CompRestaurantPanel/GraphUnlockTopEffect")] readonly Graph _graphUnlockTopEffect = null!;
    [Child] readonly UIComponent _compUnlockHighlightEffect = null!;
    [Child("CompUnlockHighlightEffect/Highlight")] readonly Transition _highlight = null!;
    [Child("CompRestaurantPanel/ShowPlayButton")] readonly Transition _showPlayButton = null!;

    void PlayUnlockAnimation(int restaurantId)
    {
        // A restaurant without a place in the row gets no feast.
        if (_listRestaurantItem.Find(item => item.RestaurantId == restaurantId) is { } item) Start(() => Celebrate(item));
    }

    async Task Celebrate(RestaurantSelectItem item)
    {
        Particles? burst = null, fireworks = null;
        // Touch stays blocked until a second after the play button appears; the effects fade
        // afterwards with touch free.
        using (UITouchController.Block(this))
        {
            await Wait(0.2f);
            item.SetRestaurantStatus(GetRestaurantStatus(item.RestaurantId), isRefreshUI: true);
            // Has to follow the new status, whose refresh would otherwise show the house open too
            // early.
            item.PrepareUnlock();
            await ShowHouse(item);
            burst = await ShowEffect(Burst, _graphUnlockTopEffect, BurstScale);
            await Wait(0.7f);
            // Not awaited, so the fireworks rise while the house is still opening.
            item.PlayUnlockAnimation();
            fireworks = await ShowEffect(Fireworks, _graphUnlockBottomEffect, FireworksScale);
            await Wait(0.5f);
            // The finally takes the highlight off the stage even when a wait inside is broken off.
            try { await Highlight(); }
            finally { PutHighlightBack(); }
            _btnPlay.Visible = true;
            _showPlayButton.Play();
            await Wait(1);
        }
        await Wait(1);
        burst?.Stop();
        fireworks?.Stop();
        await Wait(1);
        // Hidden after one more second, which the stopped particles have to die out.
        _graphUnlockTopEffect.Visible = _graphUnlockBottomEffect.Visible = false;
    }

    async Task ShowHouse(RestaurantSelectItem item)
    {
        const float Way = 0.4f;
        var isChosen = item.RestaurantId == _currentSelectedRestaurantId;
        // A house already chosen may cause no change of index, so its panel has to be refreshed by
        // force to get the new status. For another one the scrolling does it.
        if (isChosen) RefreshUI(isForce: true);
        else _ = Pane.ScrollTo(PlaceOf(item), Way);
        _scoreProgress.Visible = _btnPlay.Visible = false;
        // A little longer than the way of 0.4 seconds, so the scrolling is over before the panel
        // is hidden again.
        if (!isChosen) await Wait(0.5f);
        _scoreProgress.Visible = _btnPlay.Visible = false;   // the panel has followed the way
    }

    static async Task<Particles?> ShowEffect(string path, Graph holder, float scale)
    {
        // The holder is shown after loading. Without an effect the result is null, which Celebrate
        // allows for when it stops the particles.
        var effect = await UiToolkitUtils.CreateObjectToGraph(path, holder, scale);
        holder.Visible = true;
        return effect?.GetInChildren<Particles>();
    }

    /// <summary>Light over everything, also over the windows.</summary>
    async Task Highlight()
    {
        UiToolkitUtils.AddChildWithWorldPosition(Game.Current.Stage, _compUnlockHighlightEffect);
        _compUnlockHighlightEffect.Visible = true;
        _highlight.Play();
        SEManager.Instance.Play(SoundEffect.UniversalReceiveReward);
        await Wait(0.1f);
        // The bar returns 0.1 seconds after the light has begun, so it appears under the flash.
        _scoreProgress.Visible = true;
        SEManager.Instance.Play(SoundEffect.FireWork);
        await Wait(0.7f);
    }

    void PutHighlightBack()
    {
        // On the stage the highlight isn't disposed along with the view. If the view has gone
        // meanwhile, there is no place to return to and it must be disposed here.
        if (IsDisposed) { _compUnlockHighlightEffect.Dispose(); return; }
        _compUnlockHighlightEffect.Visible = false;
        UiToolkitUtils.AddChildWithWorldPosition(this, _compUnlockHighlightEffect);
    }

    Task Wait(float seconds) => Clock.Game.Delay(seconds, this).AsTask();
}
