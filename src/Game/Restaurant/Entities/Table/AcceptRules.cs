/*
 * Decides whether a place takes the food that a source offers. CanAccept goes through the place's
 * settings and refuses at the first rule that is broken: the state of the targets behind it, then
 * its own state and the ingredients, then food still under way and the mutex target. For the
 * ingredients it uses the fixed sequences of the device if there are any, otherwise the steps from
 * the ingredient table.
 */
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>Whether a place takes what a source offers.</summary>
sealed class AcceptRules(ProductContainer place)
{
    public bool CanAccept(IServeSource source)
    {
        var (targets, reservation) = (place.Targets, place.Reservation);
        // Exists is false for an empty list, so with either of these two settings a place without
        // targets refuses.
        if (place.ServiceTargetSingleAssociation && !targets.Exists(HasRoom)) return false;
        if (place.ServiceTargetEmptyAssociation && !targets.Exists(HoldsSomething)) return false;
        // An empty place would pass on the source's food, a filled one its own, so the target is
        // sought for whichever applies.
        if (place.CanServeAssociation && reservation.TryReserveTarget(place.IsEmpty ? source : place, place.ServeAll) == null) return false;
        if (!place.IsAccepting || reservation.IsBeReserved || !CanAcceptIngredients(source)) return false;
        if (AwaitsWhatItCooks) return false;
        // While the mutex target holds something, food is taken from that target alone.
        if (place.MutexTarget is { IsEmpty: false } mutex && source != mutex) return false;
        if (!place.ServeTargetAssociation || targets.Count == 0) return true;
        return place.NoStorage
            ? reservation.TryReserveTarget(source, place.ServeAll) != null
            : targets.TrueForAll(target => target is AbstractContainer { IsEmpty: true });
    }

    /// <summary>A topping must not overtake the food that is still on its way to be cooked.</summary>
    bool AwaitsWhatItCooks => !place.UseSprite && place.Reservation.IsReceiving && place.ProductHolder?.ProductCooking == null;

    static bool HasRoom(IServeTarget target) => target is ContainerGroup { IsFull: false } or ProductContainer { IsEmpty: true };

    /// <summary>
    /// A product container is judged by its ingredient count, and a missing holder counts as
    /// nothing because null &gt; 0 is false.
    /// </summary>
    static bool HoldsSomething(IServeTarget target) =>
        target is ProductContainer other
            ? other.ProductHolder?.GetProductIngredientCnt() > 0
            : target is AbstractContainer { IsEmpty: false };

    bool CanAcceptIngredients(IServeSource source)
    {
        // A count of 0 asks for nothing; any other must match exactly, so a source with 2 is
        // refused by a place holding 1 ingredient.
        if (source.LinkedTargetsCount != 0 && source.LinkedTargetsCount != place.Ingredients.Count) return false;
        var incoming = source.Ingredients;
        return CheckLinkedIngredients(source.LinkedTargets) && (!place.NeedCheckMakeAnyDish || CanMakeUpAnyDish(incoming))
            && (place.ContainerGroup.AcceptIngredients.Count == 0
                ? CanAcceptIngredientsWithIngredientStep(incoming)
                : CanAcceptIngredientsWithOrderedIngredients(incoming));
    }

    /// <summary>Whether it holds what a neighbour asks for: all of it or some, as the device says.</summary>
    public bool CheckLinkedIngredients(List<int> ingredients)
    {
        if (ingredients.Count == 0) return true;
        if (place.ProductHolder == null || place.ProductHolder.GetProductIngredientCnt() == 0) return false;
        return place.ContainerGroup.LinkedSourceFullMatch
            ? ingredients.TrueForAll(place.Ingredients.Contains)
            : ingredients.Exists(place.Ingredients.Contains);
    }

    /// <summary>
    /// One dish has to contain both the held and the offered ingredients: held 1 and offered 2 fit
    /// a dish of 1, 2 and 3. The first offered ingredient picks the dish group, and amounts are not
    /// compared.
    /// </summary>
    bool CanMakeUpAnyDish(List<int> ingredients)
    {
        if (ingredients.Count == 0) return false;
        var group = GameConfig.Current.Get<IngredientConfig>().GetDishGroupById(ingredients[0]);
        return GameConfig.Current.Get<DishConfig>().GetDishInfosByDishGroup(group)
            .Exists(dish => ingredients.TrueForAll(dish.Ingredients.Contains) && place.Ingredients.TrueForAll(dish.Ingredients.Contains));
    }

    /// <summary>
    /// Held and offered food together must be the beginning of an allowed sequence: 1, 2 and then 3
    /// fits 1, 2, 3, 4 but not 1, 3, 2.
    /// </summary>
    bool CanAcceptIngredientsWithOrderedIngredients(List<int> ingredients)
    {
        var sequence = place.Ingredients.Concat(ingredients).ToArray();
        return place.ContainerGroup.AcceptIngredients.Exists(allowed =>
            allowed.Count >= sequence.Length && allowed.Take(sequence.Length).SequenceEqual(sequence));
    }

    /// <summary>Each step needs one ingredient of the step before, and nothing comes twice.</summary>
    bool CanAcceptIngredientsWithIngredientStep(List<int> ingredients)
    {
        // A copy, so that accepted ingredients can count for the next ones without changing the
        // place.
        var (table, held) = (GameConfig.Current.Get<IngredientConfig>(), place.Ingredients.ToList());
        foreach (var ingredient in ingredients)
        {
            // Step 1 needs nothing before it. Onto a held step 1, offering steps 2 and 3 works,
            // but 3 before 2 is refused.
            var step = table.GetStep(ingredient);
            if (held.Contains(ingredient) || step != 1 && !held.Exists(other => table.GetStep(other) == step - 1)) return false;
            held.Add(ingredient);
        }
        return true;
    }
}
