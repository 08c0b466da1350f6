/*
 * Decides whether a place takes what a source offers, and carries out the arrival. OnServed checks
 * CanAccept, books the ingredients in the holder at once and starts the source's TransferTo, which
 * later calls OnReceived to begin cooking or show the food. Between the two, _isReceiving stays
 * set and keeps taps from serving or throwing. FindTargetToReserve applies the same acceptance
 * rules for callers that look for a destination first.
 */
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Entities;

// A place as a target: what it takes, and what happens when it arrives.
public partial class ProductContainer
{
    public virtual bool OnServed(IServeSource source, bool serveAll)
    {
        if (!IsActing || !CanAccept(source)) return false;
        if (NoStorage && ReservedTarget == null)
        {
            // A place without storage takes nothing it cannot pass on. This comes before any state
            // changes, so a refusal leaves no half-filled holder behind.
            if (TryReserveTarget(source, serveAll) is not { } next) return false;
            ReserveTarget(next);
        }
        _isReceiving = true;
        // The ingredients are read now because a serving place removes its product as soon as this
        // method returns true.
        GetOrCreateProductHolder().AddIngredientsData(source.Ingredients);
        Start(() => source.TransferTo(this));
        OnReplenishResponse.Invoke();
        return true;
    }

    public IServeTarget? FindTargetToReserve(IServeSource source, bool serveAll) =>
        IsActing && !IsReserved && CanAccept(source) ? this : null;

    public void OnReceived(List<int> ingredients, bool force)
    {
        // Cleared before the null check, so that even a failed arrival does not leave the place
        // blocked.
        _isReceiving = false;
        if (ProductHolder == null)
        {
            Log.Error($"[ProductContainer.OnReceived()] 容器 {LinkedId} 的 ProductHolder 为空，请检查。");
            return;
        }
        // An empty list gives 0.
        LastReceivedId = ingredients.FirstOrDefault();
        if (UseSprite) ProductHolder.AddIngredients(ingredients, isOrder: false, LinkedId);
        else if (ProductHolder.ProductCooking is { } cooking)
        {
            // A product that already cooks decides for itself what new ingredients do, so the look
            // and the bounce below are skipped.
            cooking.FireTrigger(new ProductIngredientTrigger(ingredients, force));
            return;
        }
        else ProductHolder.AddCooking(this, LinkedId, force);
        // If the product is already Cooked or Burning, the look set by OnCooked must stay, and
        // AutoServe may even have sent it on and cleared the holder. Sprite places without cooking
        // pass this test and get the work look.
        if (ProductHolder != null && ProductHolder.ProductCooking?.CurrentState is not (ProductState.Cooked or ProductState.Burning))
            ChangeIdleObj(WorkState.work);
        PlayElasticAnimation();
    }

    IServeTarget? TryReserveTarget(IServeSource source, bool serveAll)
    {
        // The first willing target in list order wins. Nothing is bound to this place until the
        // caller passes the result to ReserveTarget.
        foreach (var target in Targets) if (target.FindTargetToReserve(source, serveAll) is { } found) return found;
        return null;
    }

    bool CanAccept(IServeSource source)
    {
        // Only devices with room and empty places count as free here; a list of nothing but other
        // targets refuses.
        if (ServiceTargetSingleAssociation
            && !Targets.Exists(target => target is ContainerGroup { IsFull: false } or ProductContainer { IsEmpty: true }))
            return false;
        if (ServiceTargetEmptyAssociation && !Targets.Exists(HoldsSomething)) return false;
        // An empty place asks on behalf of the incoming source; one that holds something asks on
        // behalf of its own product.
        if (CanServeAssociation && TryReserveTarget(IsEmpty ? source : this, ServeAll) == null) return false;
        if (!IsAccepting || _isBeReserved || !CanAcceptIngredients(source)) return false;
        // While MutexTarget holds a product, no other source gets through.
        if (MutexTarget is { IsEmpty: false } && source != (IServeSource)MutexTarget) return false;
        return !ServeTargetAssociation || Targets.TrueForAll(target =>
            NoStorage ? TryReserveTarget(source, ServeAll) != null : target is AbstractContainer { IsEmpty: true });
    }

    static bool HoldsSomething(IServeTarget target) =>
        target is ProductContainer place
            ? place.ProductHolder?.GetProductIngredientCnt() > 0
            : target is AbstractContainer { IsEmpty: false };

    bool CanAcceptIngredients(IServeSource source)
    {
        // Zero makes no demand; 2 means this place must hold exactly two ingredients already.
        if (source.LinkedTargetsCount != 0 && source.LinkedTargetsCount != Ingredients.Count) return false;
        var incoming = source.Ingredients;
        return CheckLinkedIngredients(source.LinkedTargets) && (!NeedCheckMakeAnyDish || CanMakeUpAnyDish(incoming))
            && (ContainerGroup.AcceptIngredients.Count == 0
                ? CanAcceptIngredientsWithIngredientStep(incoming)
                : CanAcceptIngredientsWithOrderedIngredients(incoming));
    }

    /// <summary>Whether it holds what a neighbour asks for: all of it or some, as the device says.</summary>
    bool CheckLinkedIngredients(List<int> ingredients)
    {
        // No demand is met even by an empty place. For a demand of 3 and 5 with only 3 held, the
        // full match fails and the loose one passes.
        if (ingredients.Count == 0) return true;
        if (ProductHolder == null || ProductHolder.GetProductIngredientCnt() == 0) return false;
        return ContainerGroup.LinkedSourceFullMatch
            ? ingredients.TrueForAll(Ingredients.Contains)
            : ingredients.Exists(Ingredients.Contains);
    }

    bool CanMakeUpAnyDish(List<int> ingredients)
    {
        if (ingredients.Count == 0) return false;
        // The first incoming ingredient picks the dish group. With 1 held and 2 arriving, a dish
        // of 1, 2 and 4 is enough; order and repeats are not looked at.
        var group = GameConfig.Current.Get<IngredientConfig>().GetDishGroupById(ingredients[0]);
        return GameConfig.Current.Get<DishConfig>().GetDishInfosByDishGroup(group)
            .Exists(dish => ingredients.TrueForAll(dish.Ingredients.Contains) && Ingredients.TrueForAll(dish.Ingredients.Contains));
    }

    bool CanAcceptIngredientsWithOrderedIngredients(List<int> ingredients)
    {
        // Held and incoming together must begin an allowed list: 1 held and 2 arriving fit 1, 2, 3
        // but not 2, 1, 3.
        var sequence = Ingredients.Concat(ingredients).ToArray();
        return ContainerGroup.AcceptIngredients.Exists(allowed =>
            allowed.Count >= sequence.Length && allowed.Take(sequence.Length).SequenceEqual(sequence));
    }

    /// <summary>Each step needs one ingredient of the step before, and nothing comes twice.</summary>
    bool CanAcceptIngredientsWithIngredientStep(List<int> ingredients)
    {
        // Works on a copy, since the loop adds to it and the product's own list must not change.
        var (table, held) = (GameConfig.Current.Get<IngredientConfig>(), Ingredients.ToList());
        foreach (var ingredient in ingredients)
        {
            var step = table.GetStep(ingredient);
            if (held.Contains(ingredient) || step != 1 && !held.Exists(other => table.GetStep(other) == step - 1)) return false;
            // Later ingredients may build on earlier ones of the same delivery: on an empty place
            // steps 1, 2 pass, while 2, 1 fail at the first.
            held.Add(ingredient);
        }
        return true;
    }
}
