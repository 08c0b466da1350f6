/*
 * Takes a portion from the choice of an order to its tick in the bubble. FindOrder picks the
 * order, FlyToOrder counts the portion and sends the dish off, and the arrival leads through
 * CompleteOrder to Complete. Complete shows the tick, sends the events and takes the order away
 * after its last portion. CompleteUniversalOrder joins the same path without a flying dish.
 * Counting runs ahead of showing, so Orders can still hold an order whose portions are all done.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Entities;

// From the dish that is served to the portion that is shown as done.
public sealed partial class MenuEntity
{
    const string UniversalEffect = "Assets/Game/Restaurants/Common/Prefabs/Effects/UniversalOrder.prefab";

    public bool IsCanComplete(PlayerType playerType) => IsOpening && Orders.Exists(order => order.IsCanComplete(playerType));

    /// <summary>
    /// Does not ask whether the bubble is open, unlike IsCanComplete.
    /// </summary>
    public List<BaseOrderEntity> GetAllCanCompleteOrders(PlayerType playerType) => Orders.FindAll(order => order.IsCanComplete(playerType));

    public BaseOrderEntity? CheckOrder(ProductHolder productHolder, PlayerType playerType) => FindOrder(productHolder.DishId, playerType);

    /// <summary>The first order that a side can complete with a dish.</summary>
    public BaseOrderEntity? FindOrder(int dishId, PlayerType playerType) =>
        Orders.Find(order => order.Accepts(dishId) && order.IsCanComplete(playerType));

    /// <summary>The portion counts as done at once, so no second dish can go to it.</summary>
    public void FlyToOrder(
        int dishId, Vector3 position, BaseOrderEntity order, OrderSource orderSource, PlayerType playerType, Action callback)
    {
        // DoneOrder releases the promise made here, so the two calls together only move one
        // portion to done: with 3 portions free, 2 remain and ReservedCount is as before.
        order.SetReserved();
        order.DoneOrder();
        LevelEventDefine.FlyOrder.SendEventMessage(new()
        {
            DishId = dishId,
            SourcePosition = position,
            TargetPosition = order.Go?.WorldPosition ?? Root.WorldPosition,
            PlayerType = playerType,
            OrderSource = orderSource,
            CompleteCB = flown => CompleteOrder(order, playerType, CompleteOrderType.Normal, flown, callback),
        });
    }

    /// <summary>Shows one portion as done. Who completes it without a dish counts it done before.</summary>
    public void CompleteOrder(
        BaseOrderEntity order, PlayerType playerType, CompleteOrderType completeOrderType, SceneObject? flyOrderGo, Action? completeCB) =>
        Start(() => Complete((OrderEntity)order, playerType, completeOrderType, flyOrderGo, completeCB));

    /// <summary>A ray of light brings food for every taste.</summary>
    public void ShowUniversalFood(Vector2 source, BaseOrderEntity order, Action callback) =>
        LevelEventDefine.ShowRayLightEffect.SendEventMessage(
        source, Camera.ToStage(order.Go!.WorldPosition), RayLight.Orange, () => Start(() => CompleteUniversalOrder(order, callback)));

    async Task Complete(OrderEntity order, PlayerType playerType, CompleteOrderType type, SceneObject? flown, Action? completeCB)
    {
        using var effect = new ShownEffect(nameof(MenuEntity));   // the level waits for it
        // Kept from before the waits: the picture may be gone later, and a changed Visit shows
        // that the guest is no longer the same visit.
        var (place, visit) = (order.Go?.WorldPosition ?? Root.WorldPosition, Customer.Visit);
        // At most 1, however much the order holds, and 0 when a card completes it.
        var energy = order.Energy >= 1 && type != CompleteOrderType.Card ? 1 : 0;
        if (order.SpecialRulesType != SpecialRulesType.None && order.SpecialRulesGo is { } mark)
        {
            LevelEventDefine.RulesOrderCompleted.SendEventMessage(mark, order.SpecialRulesType, playerType);
            // Clearing the mark keeps a later portion of this order from sending the event again.
            order.SpecialRulesGo = null;
        }
        order.CompleteOrder();
        // Settled before the first wait, so that another portion completed meanwhile cannot change
        // the answer for this one.
        var isLast = order.LastOrderCount == 0;
        var ticked = new TaskCompletionSource();
        var shown = order.PlayCompleteOrderAnimation(flown, playerType, ticked.SetResult);
        Start(() => shown);
        // Goes on at the tick and leaves the rest of the animation running; if the animation ends
        // without a tick, its end is enough.
        await Task.WhenAny(ticked.Task, shown);   // also a tick that could not be shown counts
        if (isLast) order.Go.TrySetActive(false);
        CustomerEventDefine.FinishSingleOrder.SendEventMessage(energy, order.EnergyGo, playerType, type);
        CustomerEventDefine.SettleOrder.SendEventMessage(1, new(Camera.ToStage(place), 0), playerType);
        LevelEventDefine.ShowCompleteOrderFinished.SendEventMessage(order, playerType);
        if (LevelManager.Instance is { CheckCombo: true } level && playerType == PlayerType.Player)
            PlayCombo(level.CurComboLv, place, playerType);
        await GameTweenManager.Instance.DelayAsync(0.2f, this);
        // Removed before the callbacks, so they find the list without this order. If the bubble
        // was reset meanwhile, there is nothing to remove.
        if (isLast) Orders.Remove(order);
        completeCB?.Invoke();
        if (!isLast) return;
        // Skipped when the guest's visit changed during the waits, as the callback belongs to the
        // visit that began here.
        if (visit == Customer.Visit) _completeCallBack();
        order.DestroySelf();
    }

    static void PlayCombo(int combo, Vector3 position, PlayerType playerType) =>
        LevelEventDefine.ShowOrderCombo.SendEventMessage(new(position.X, position.Y + 0.2f, 0), combo, playerType);

    /// <summary>
    /// Hides the dish, shows the effect for 0.3 s and then completes the portion with no flown
    /// dish. The same dish is shown again afterwards if the order still has portions to do.
    /// </summary>
    async Task CompleteUniversalOrder(BaseOrderEntity order, Action completeCB)
    {
        var dish = order.Go?.Children.FirstOrDefault();
        dish.TrySetActive(false);
        if (order.Go is { IsAlive: true } picture) Effects.Show(UniversalEffect, picture.Parent ?? Root, seconds: 0.8f);
        await GameTweenManager.Instance.DelayAsync(0.3f, this);
        CompleteOrder(order, PlayerType.Player, CompleteOrderType.Normal, null, () =>
        {
            if (!order.AllOrderDone) dish.TrySetActive(true);
            completeCB();
        });
    }
}
