/*
 * Applies boosters to guests picked from the CustomerManager. Each method selects its guests, then
 * hands the effect to the guest, the bill or an event. RecoverCustomer is the shared core for
 * patience: RestoreMoodByBooster reports the cost from its result, while RecoverEverybody uses it
 * without reporting any. The order boosters take their count in guests, not in orders.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>Boosters that act on several guests at once.</summary>
public static class CustomerBoosters
{
    /// <summary>
    /// Lifts the limit in RecoverCustomer and CheckShowOrderBoomEffect. AlterOrder passes its count
    /// straight to Take, where -1 picks nobody.
    /// </summary>
    const int Everybody = -1;
    const int NoProp = -1;
    const int BombBooster = 15012006;

    /// <summary>Gives the player's most impatient guests their patience back.</summary>
    /// <returns>Whether anybody was waiting.</returns>
    public static bool RecoverCustomer(this CustomerManager manager, Vector2 source, int count, float recoverRate, int propId)
    {
        // False sorts before true, so guests who are already recovering come last, whatever their
        // mood; within each group the lowest mood rate comes first.
        var waiting = manager.GetWaitingCustomers(PlayerType.Player)
            .OrderBy(guest => guest.IsRecoveringMood)
            .ThenBy(guest => guest.MoodRate)
            .ToList();
        if (count != Everybody) waiting = [.. waiting.Take(count)];
        foreach (var guest in waiting) guest.RecoverMood(recoverRate, source, RayLight.Orange_New, propId);
        return waiting.Count > 0;
    }

    public static void RecoverEverybody(this CustomerManager manager) => manager.RecoverCustomer(default, Everybody, 1, NoProp);

    /// <summary>Fills the whole orders of some guests.</summary>
    public static void CheckShowOrderBoomEffect(this CustomerManager manager, int propId, UIObject control, int count)
    {
        Log.Verbose("--------------CheckShowOrderBoomEffect----------------------");
        // The list is complete before anything is filled, because filling orders during a lazy
        // query could change what it still returns.
        var guests = manager.GetCanCompleteCustomers(PlayerType.Player);
        var orders = guests.Take(count == Everybody ? guests.Count : count)
            .SelectMany(guest => guest.GetAllCanCompleteOrders(PlayerType.Player))
            .ToList();
        Log.Verbose($"--------------orders {orders.Count}----------------------");
        // Leaves before the cost event, so a booster that finds no order is not reported as used.
        if (orders.Count == 0) return;
        var source = control.CentreInRoot;
        // For this booster the orders are only handed on with the event, with the source turned
        // into a world position; the others are filled right here through each guest's bill.
        if (propId == BombBooster) LevelEventDefine.DisplayBombOrder.SendEventMessage(orders, Camera.ToWorld(source));
        else foreach (var order in orders) order.Menu!.Customer.Bill.UniversalFood(source, order, byCard: false);
        UserEventDefine.CostShortcutProp.SendEventMessage(propId, 1, BoosterUsedLocation.ShortcutTools, default);
    }

    /// <summary>Lets some guests change their minds.</summary>
    public static void AlterOrder(this CustomerManager manager, UIObject control, int count, int id, PlayerType playerType)
    {
        foreach (var guest in RandomUtils.RandomizeList(manager.GetCanCompleteCustomers(PlayerType.Player)).Take(count))
            foreach (var order in guest.GetAllCanCompleteOrders(playerType))
                LevelEventDefine.ShowRayLightEffect.SendEventMessage(
                    control.CentreInRoot, Camera.ToStage(order.Go!.WorldPosition), RayLight.Orange,
                    () => Work.Start(order.RecoverOrder, nameof(CustomerManager)));
        GameSave.Current.Get<ConsumablesProfile>().UseConsumable(id, nameof(CustomerManager), 1, BoosterUsedLocation.ShortcutTools);
    }

    public static void RestoreMoodByBooster(this CustomerManager manager, LevelEventDefine.RestoreCustomerMoodByUseShortcutProp used)
    {
        // The cost is reported only if somebody was waiting.
        if (manager.RecoverCustomer(used.Target.CentreInRoot, used.Count, used.Rate, used.Id))
            UserEventDefine.CostShortcutProp.SendEventMessage(used.Id, 1, BoosterUsedLocation.ShortcutTools, default);
    }
}
