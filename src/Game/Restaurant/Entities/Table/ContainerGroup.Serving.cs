/*
 * Chooses which place of a device handles an offer, a request or a tap; the serving itself is left
 * to the places. OnServed tries the preferences of the source one after another and ends with
 * OfferInTurn, which goes through the places in their fixed order. Requests and taps go to filled
 * places first. The preferences for ordered dishes need the guests of the current level and are
 * passed over when there are none.
 */
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Entities;

// Which place of the device is meant.
public partial class ContainerGroup
{
    /// <summary>
    /// False sorts before true, so filled places lead, and both halves keep their fixed order. It
    /// is worked out anew on each read.
    /// </summary>
    IEnumerable<ProductContainer> NonEmptyFirst => ProductContainers.OrderBy(place => place.IsEmpty);

    ProductContainer[] NonEmpty => Array.FindAll(ProductContainers, place => !place.IsEmpty);

    ProductContainer[] Empty => Array.FindAll(ProductContainers, place => place.IsEmpty);

    static CustomerManager? Guests => LevelManager.Instance?.CustomerManager;

    public virtual bool OnServed(IServeSource source, bool serveAll)
    {
        Log.Notice("------------OnServed-------------");
        var box = source as IngredientContainer;
        var device = (source as ProductContainer)?.ContainerGroup;
        // When no place suits an order, or the best one refuses, the search goes on below.
        if (box?.CustomerOrderFirst == true && BestForOrders(box)?.OnServed(source, false) == true) return true;
        // This setting is final: if no empty place accepts, filled ones are not tried.
        if (device?.OnlyEmptyContainer == true) return Offer(Empty, source);
        // Here a refusal by all filled places falls through to the next preference.
        if ((box?.NonEmptyContainerFirst == true || device?.NonEmptyContainerFirst == true) && Offer(NonEmpty, source)) return true;
        if (box?.EmptyContainerFirst == true && Offer(Empty, source)) return true;
        if (box != null && _isPriorityServerCustomNeedDish && ServeWhatIsWaitedFor(box, serveAll)) return true;
        return OfferInTurn(source, box, serveAll);
    }

    /// <summary>
    /// One place that finds a target is enough. With serveAll the device itself is the answer, so
    /// that the whole of it is meant and not that place.
    /// </summary>
    public IServeTarget? FindTargetToReserve(IServeSource source, bool serveAll)
    {
        foreach (var place in ProductContainers)
            if (place.FindTargetToReserve(source, false) is { } found) return serveAll ? this : found;
        return null;
    }

    public void OnReceived(List<int> ingredients, bool force)
    {
    }

    public IServeSource? OnRequestToServe(IServeTarget target)
    {
        foreach (var place in NonEmptyFirst) if (place.OnRequestToServe(target) is { } source) return source;
        // The refill does not answer this request: the target gets null and has to ask again.
        TryAutoFill();
        return null;
    }

    public bool CheckReserved(IServeTarget target) => Array.Exists(ProductContainers, place => place.CheckReserved(target));

    public bool Serve() => throw new NotSupportedException("The places of a device serve, not the device");

    public Task TransferTo(IServeTarget target) => throw new NotSupportedException("The places of a device serve, not the device");

    public virtual bool OnSingleTapped()
    {
        Log.Notice("On Single Tapped");
        PlayElasticAnimation();
        var served = false;
        foreach (var place in NonEmptyFirst.ToArray())
        {
            // The wrong-dish check is held back for each place and made once below, if none has
            // served.
            served |= place.FireClick(checkServeWrong: false);
            // After a success the loop goes on only with TapOnEach; before one it goes on unless
            // _onlyFristPosServe limits it to the first place.
            if (served ? !TapOnEach : _onlyFristPosServe) break;
        }
        if (!served) CheckServeWrongDish();
        return served;
    }

    public bool OnDoubleTapped()
    {
        var thrown = false;
        foreach (var place in NonEmptyFirst.ToArray())
        {
            thrown |= place.OnDoubleTapped();
            // Without TapOnEach one double tap clears at most one place.
            if (thrown && !TapOnEach) break;
        }
        return thrown;
    }

    public bool CheckServeWrongDish() => Array.Exists(ProductContainers, place => place.CheckServeWrongDish());

    public void PlayElasticAnimation()
    {
        if (TapAnimation) CommonTween.DoElastic(Object, _initScale);
    }

    static bool Offer(ProductContainer[] places, IServeSource source) => Array.Exists(places, place => place.OnServed(source, false));

    bool OfferInTurn(IServeSource source, IngredientContainer? box, bool serveAll)
    {
        var served = false;
        foreach (var place in ProductContainers)
        {
            // Ends the whole search, so a box with this setting does not go on to later places
            // once it meets one that already has its ingredients.
            if (box?.OnlyFristPos == true && place.Ingredients.IsTrueContainsAll(box.Ingredients)) break;
            if (source.CheckReserved(place)) served |= place.OnServed(source, serveAll);
            // With serveAll the remaining places get their share too, and a single success makes
            // the result true.
            if (served && !serveAll) break;
        }
        return served;
    }

    /// <summary>The place that is farthest on the way to a dish that somebody has ordered.</summary>
    ProductContainer? BestForOrders(IngredientContainer box)
    {
        if (Guests is not { } guests) return null;
        var dishes = GameConfig.Current.Get<DishConfig>();
        // Reads the first ingredient without a check, so the box must have at least one.
        var group = GameConfig.Current.Get<IngredientConfig>().GetDishGroupById(box.Ingredients[0]);
        var ordered = guests.GetAllCustomerOrdersWithDishGroup(group).ConvertAll(dish => dishes.GetIngredients(dish) ?? []);
        // With 1, 2, 3 ordered and 3 in the box, a place holding 1 and 2 wins over one holding
        // only 1. On a tie the earlier place wins, and without a match the result is null.
        return NonEmpty.Where(place => ordered.Exists(dish => dish.IsTrueContainsAll(place.Ingredients.Concat(box.Ingredients))))
            .MaxBy(place => place.Ingredients.Count);
    }

    /// <summary>A topping goes onto the dish that a guest waits for.</summary>
    bool ServeWhatIsWaitedFor(IngredientContainer box, bool serveAll)
    {
        if (Guests is not { } guests) return false;
        var (dishes, groups) = (GameConfig.Current.Get<DishConfig>(), GameConfig.Current.Get<DishGroupConfig>());
        // Several guests may want the same dish; Distinct has it tried once for each place.
        var ordered = guests.GetAllCustomerAllOrderEntities().Select(order => order.Id).Distinct().ToArray();
        foreach (var place in NonEmpty)
        {
            var wanted = place.Ingredients.Concat(box.Ingredients).ToArray();
            // Only dishes of the group already begun on this place come into question; an unknown
            // group gives none. The place must have a holder, which is taken for granted as it is
            // not empty.
            var possible = groups.QueryById(place.ProductHolder!.DishGroupId)?.Dishes ?? [];
            foreach (var dish in ordered.Where(possible.Contains))
                if (dishes.GetIngredients(dish)?.IsContainsAll(wanted) == true && box.CheckReserved(place) && place.OnServed(box, serveAll))
                    return true;
        }
        return false;
    }
}
