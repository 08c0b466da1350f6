/*
 * Plays the timed show for a newly opened restaurant on the parts of the street view. The caller
 * first calls HidePanel, then awaits Open, which brings back the stars and the Play button one
 * after the other, and at last FadeAway, which clears the effects that Open has collected in
 * _effects. All waits are tied to the street component.
 */
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Screens;

/// <summary>A new restaurant opens in the middle of the street: a burst, fireworks and light, then its stars and its Play button.</summary>
sealed class RestaurantUnlockShow(UIComponent street, UIObject stars, UIObject playButton)
{
    const string Burst = "Assets/Game/Effect/Prefab/Effect_jiesuocanting.prefab";
    const string Fireworks = "Assets/Game/Effect/Prefab/Effect_Fireworks.prefab";
    const float BurstScale = 130;
    const float FireworksScale = 180;

    readonly UIComponent _panel = street.Child<UIComponent>("CompRestaurantPanel")!;
    /// <summary>
    /// Filled by ShowEffect and read by FadeAway. Particles is null when no effect object could be
    /// made; its holder is still hidden at the end.
    /// </summary>
    readonly List<(Graph Holder, Particles? Particles)> _effects = [];

    /// <summary>Clear, not invisible: the panel shows its parts anew for each house that glides by.</summary>
    public void HidePanel() => stars.Alpha = playButton.Alpha = 0;

    /// <summary>
    /// The waits add up to 0.7 + 0.5 + 0.8 + 1 = 3 seconds, the 0.8 being spent in Highlight;
    /// creating the effects comes on top.
    /// </summary>
    public async Task Open(RestaurantSelectItem house)
    {
        await ShowEffect(Burst, "GraphUnlockTopEffect", BurstScale);
        await Wait(0.7f);
        house.PlayUnlockAnimation();
        await ShowEffect(Fireworks, "GraphUnlockBottomEffect", FireworksScale);
        await Wait(0.5f);
        await Highlight();
        playButton.Alpha = 1;
        _panel.Transition("ShowPlayButton")!.Play();
        await Wait(1);
    }

    /// <summary>The player may go on meanwhile.</summary>
    public async Task FadeAway()
    {
        await Wait(1);
        foreach (var effect in _effects) effect.Particles?.Stop();
        // Stopped particles get a second to run out before their holders vanish.
        await Wait(1);
        foreach (var effect in _effects) effect.Holder.Visible = false;
    }

    async Task ShowEffect(string path, string holderName, float scale)
    {
        var holder = _panel.Child<Graph>(holderName)!;
        var effect = await UiToolkitUtils.CreateObjectToGraph(path, holder, scale);
        holder.Visible = true;
        _effects.Add((holder, effect?.GetInChildren<Particles>()));
    }

    /// <summary>Light over everything, also over the windows.</summary>
    async Task Highlight()
    {
        var light = street.Child<UIComponent>("CompUnlockHighlightEffect")!;
        // The light leaves the street for the stage, so it has to be brought back afterwards.
        UiToolkitUtils.AddChildWithWorldPosition(Game.Current.Stage, light);
        try
        {
            light.Visible = true;
            light.Transition("Highlight")!.Play();
            SEManager.Instance.Play(SoundEffect.UniversalReceiveReward);
            await Wait(0.1f);
            stars.Alpha = 1;
            SEManager.Instance.Play(SoundEffect.FireWork);
            await Wait(0.7f);
        }
        finally
        {
            // Runs also when a wait ends with an exception; otherwise the light would stay on the
            // stage. If the street is gone there is no parent to return to, so the light is
            // disposed of.
            light.Visible = false;
            if (street.IsDisposed) light.Dispose();
            else UiToolkitUtils.AddChildWithWorldPosition(street, light);
        }
    }

    Task Wait(float seconds) => Clock.Game.Delay(seconds, street).AsTask();
}
