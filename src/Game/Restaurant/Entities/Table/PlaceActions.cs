using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>What cards, boosters, special guests and the tutorial do with a place.</summary>
public static class PlaceActions
{
    const float SmokeTime = 0.2f;

    /// <summary>The product could go to a guest now.</summary>
    public static bool IsReadyToServerCustomer(this ProductContainer place) =>
        place.IsServingCustomers && place.ProductHolder?.IsReadyToServe == true;

    /// <summary>The order that a helper would serve from here; the place is busy until he has.</summary>
    /// <param name="fromAnyPlace">Also from a place that could pass its product on, such as a machine that fills glasses.</param>
    public static BaseOrderEntity? GetAutoServeTarget(this ProductContainer place, bool fromAnyPlace = false)
    {
        if (!(fromAnyPlace || place.IsServingCustomers) || !place.IsReadyToServe) return null;
        var guestTarget = place.Targets.Find(target => target is CustomerManager);
        if (guestTarget is not CustomerManager { HaveWaitingCustomer: true } guests) return null;
        if (guests.FindTargetToReserve(place, out var order) == null) return null;
        place.Reservation.IsBeReserved = true;
        return order;
    }

    /// <summary>The helper has taken the product.</summary>
    public static void OnAutoServe(this ProductContainer place) => place.TakeAway();

    /// <summary>A booster carries the burnt product away.</summary>
    /// <param name="source">Where the ray of light begins, in units of the interface's root.</param>
    public static void CleanWorkTableByUseShortcutProp(this ProductContainer place, Vector2 source) => Work.Start(async () =>
    {
        place.Reservation.IsBeReserved = true;
        try
        {
            var arrived = new TaskCompletionSource();
            LevelEventDefine.ShowRayLightEffect.SendEventMessage(
                source, Camera.ToStage(place.Object.WorldPosition), RayLight.Blue, arrived.SetResult);
            await arrived.Task;
            if (place.IsEmpty || !place.IsAlive) return;
            place.TakeAway();
            Effects.Show(Effects.Folder + "PackingBag.prefab", place.Object, seconds: 1);
        }
        finally { place.Reservation.IsBeReserved = false; }
    }, nameof(ProductContainer));

    /// <summary>Puts a finished dish here, as the tutorial does.</summary>
    public static void ForceReceivedDish(this ProductContainer place, int dishId) =>
        place.ForceReceivedIngredients(GameConfig.Current.Get<DishConfig>().GetIngredients(dishId) ?? []);

    public static void ForceReceivedIngredients(this ProductContainer place, List<int> ingredients)
    {
        var sorted = ingredients.OrderBy(GameConfig.Current.Get<IngredientConfig>().GetStep).ToList();
        place.GetOrCreateProductHolder().AddIngredientsData(sorted);
        place.OnReceived(sorted, force: true);
    }

    /// <summary>Lays the picture of an ingredient onto the product.</summary>
    public static void AddIngredientItem(this ProductContainer place, ProductTemplate<ProductIngredient> template)
    {
        var product = place.GetOrCreateProductHolder();
        template.Create(product.Object)?.Initialize(isOrder: false, product);
        place.ShowAdded();
    }

    public static void AddProductItem(this ProductContainer place, ProductTemplate<AbstractProductCooking> template)
    {
        template.Create(place.GetOrCreateProductHolder().Object)?.Initialize(place);
        place.ShowAdded();
    }

    internal static async Task MagicThiefShowEffect(this ProductContainer place)
    {
        if (!place.IsServingCustomers || !place.IsReadyToServe) return;
        place.Reservation.IsBeReserved = true;
        Effects.Show(Effects.Folder + "Smoke.prefab", place.Object, seconds: 1);
        await GameTweenManager.Instance.DelayAsync(SmokeTime, place);
        place.RemoveReservedTarget();
        place.TakeAway();
    }

    static void TakeAway(this ProductContainer place)
    {
        place.Reservation.IsBeReserved = false;   // first, because the removal may fill the place again
        place.RemoveProduct(isThrow: false);
    }

    static void ShowAdded(this ProductContainer place)
    {
        place.Looks.ChangeIdleObj(WorkState.work);
        place.Looks.PlayElasticAnimation();
    }
}
