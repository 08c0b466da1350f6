using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Cards;

/// <summary>The booster that serves: a ray from its slot picks a dish up, which then flies to whoever ordered it.</summary>
static class Waiter
{
    const float FlightTime = 0.3f;

    /// <summary>Sets out for every dish that is ready and wanted.</summary>
    /// <param name="layer">Where the dishes fly.</param>
    public static void ServeAll(UIComponent layer, UIObject slot)
    {
        if (LevelManager.Instance is not { IsRunning: true, WorktableIsRunning: true } level) return;
        foreach (var (portion, place, pickUp) in ReadyDish.PromiseAll(level, fromAnyPlace: true))
            Work.Start(() => Serve(portion, layer, slot, Camera.ToStage(place), pickUp), nameof(Waiter));
    }

    /// <param name="source">Where the dish lies, in units of the interface's root.</param>
    /// <param name="pickUp">Called once, whatever happens.</param>
    static async Task Serve(CardPortion portion, UIComponent layer, UIObject slot, Vector2 source, Action pickUp)
    {
        using var shown = new ShownEffect(nameof(Waiter));
        using var pickedUp = new Arrival(pickUp);
        if (!portion.Take()) return;
        using var dish = new ServedDish(portion, layer, 0, CompleteOrderType.Normal);
        var hasArrived = false;
        var icon = (slot as OperatingSpaceShortcutItem)?.Id ?? -1;
        LevelEventDefine.ShowRayLightEffect.SendEventMessage(
            slot.CentreInRoot, source, RayLight.Orange_New, () => hasArrived = true, iconId: icon);
        await Clock.Game.Until(() => hasArrived, layer);
        dish.Show(layer.FromRoot(source));
        pickedUp.Tell();
        await dish.FlyToOrder(FlightTime, Ease.SineIn);
        dish.Flight.Body.Dispose();
    }
}
