using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Entities;

// What cards, boosters, special guests and the tutorial do with a place.
public partial class ProductContainer
{
    const string EffectFolder = "Assets/Game/Restaurants/Common/Prefabs/Effects/";
    const float WrongDishDelay = 0.2f;
    const float SmokeTime = 0.2f;

    Tween? _wrongDishTweener;

    bool IsServingCustomers => Targets is [CustomerManager];

    /// <summary>The product could go to a guest now.</summary>
    public bool IsReadyToServerCustomer() => IsServingCustomers && ProductHolder?.IsReadyToServe == true;

    /// <summary>Somebody was offered a dish that nobody waits for. A moment later it counts, if it still lies there.</summary>
    public bool CheckServeWrongDish()
    {
        if (ProductHolder == null || Targets is not [CustomerManager { HaveWaitingCustomer: true }]) return false;
        if (_wrongDishTweener is { IsActive: true }) return true;
        _wrongDishTweener = CommonTween.DelayCall(WrongDishDelay, PunishWrongDish).SetTarget(this);
        return true;
    }

    void PunishWrongDish()
    {
        if (ProductHolder == null) return;
        if (LevelManager.Instance?.ServeWrongDish == true)
        {
            (ProductHolder.HaveDeductedPoint, ProductHolder.HaveShowDeductedPoint) = (true, true);
            Effects.Show(EffectFolder + "NoWrongDish.prefab", Object, seconds: 1);
        }
        else LevelEventDefine.ServeWrongDish.SendEventMessage(ProductHolder, Object);
    }

    /// <summary>The order that a helper would serve from here; the place is busy until he has.</summary>
    public BaseOrderEntity? GetAutoServeTarget()
    {
        if (!IsReadyToServerCustomer() || Targets[0] is not CustomerManager { HaveWaitingCustomer: true } guests) return null;
        if (guests.FindTargetToReserve(this, out var order) == null) return null;
        _isBeReserved = true;
        return order;
    }

    /// <summary>The helper has taken the product.</summary>
    public void OnAutoServe() => TakeAway();

    /// <summary>A booster carries the burnt product away.</summary>
    /// <param name="source">Where the ray of light begins, in units of the interface's root.</param>
    public void CleanWorkTableByUseShortcutProp(Vector2 source) => Start(async () =>
    {
        _isBeReserved = true;
        try
        {
            var arrived = new TaskCompletionSource();
            LevelEventDefine.ShowRayLightEffect.SendEventMessage(
                source, Camera.ToStage(Object.WorldPosition), RayLight.Blue, arrived.SetResult);
            await arrived.Task;
            if (ProductHolder == null || !IsAlive) return;
            RemoveProduct(isThrow: false);
            Effects.Show(EffectFolder + "PackingBag.prefab", Object, seconds: 1);
        }
        finally { _isBeReserved = false; }
    });

    async Task MagicThiefShowEffect()
    {
        if (!IsReadyToServerCustomer()) return;
        _isBeReserved = true;
        Effects.Show(EffectFolder + "Smoke.prefab", Object, seconds: 1);
        await Clock.Game.Delay(SmokeTime, this);
        RemoveReservedTarget();
        TakeAway();
    }

    /// <summary>Puts a finished dish here, as the tutorial does.</summary>
    public void ForceReceivedDish(int dishId) =>
        ForceReceivedIngredients(GameConfig.Current.Get<DishConfig>().GetIngredients(dishId) ?? []);

    public void ForceReceivedIngredients(List<int> ingredients)
    {
        var sorted = ingredients.OrderBy(GameConfig.Current.Get<IngredientConfig>().GetStep).ToList();
        GetOrCreateProductHolder().AddIngredientsData(sorted);
        OnReceived(sorted, force: true);
    }

    void TakeAway()
    {
        RemoveProduct(isThrow: false);
        _isBeReserved = false;
        ContainerGroup.TryAutoFill();
    }
}
