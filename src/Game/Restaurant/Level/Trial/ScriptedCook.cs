/*
 * Picks one tap at a time by trying kinds of moves in a fixed order; the first that yields a tap
 * wins. ServeRoutes tells what the kitchen's layout allows, the live containers what lies where
 * now. ScriptedPlayer calls Choose once its queued finger moves are done, and makes a new instance
 * when the level changes. Within one Choose, NextStep claims places while Supply and PassOn note
 * crowded devices, and MakeRoom reads both afterwards. A null from a plan means no tap for now,
 * and the search goes on.
 */
using Torvik.Quenbar.Restaurant.Entities;

namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>A point of the world to tap.</summary>
readonly record struct PlannedTap(Vector3 Place, bool IsDouble = false);

/// <summary>Decides the scripted player's next tap on the work table, from the orders and the serve graph alone.</summary>
sealed class ScriptedCook
{
    /// <summary>How far the burning ring has run.</summary>
    const float NearlyBurnt = 0.5f;

    readonly ServeRoutes _routes;
    readonly List<MoveingProductGenerator> _belts;
    readonly Dictionary<int, List<int>> _recipes = [];
    /// <summary>
    /// Places whose food is already counted towards an order in this Choose, so that two orders
    /// don't rely on one product.
    /// </summary>
    readonly HashSet<ProductContainer> _claimed = [];

    /// <summary>Devices whose lack of room holds an order up.</summary>
    readonly List<ContainerGroup> _crowded = [];

    public ScriptedCook(LevelManager level)
    {
        Level = level;
        _belts = level.WorkTable.GetAll<MoveingProductGenerator>();
        // Needs _belts filled first: a belt enters the routes by its fixed Ingredient, whereas
        // taps go to what is riding on it.
        _routes = new(
            level.WorkTable.GetAll<ContainerGroup>(), [.. level.IngredientContainers, .. _belts.Select(belt => belt.Ingredient)],
            GameConfig.Current.Get<IngredientConfig>());
    }

    public LevelManager Level { get; }

    IEnumerable<IngredientContainer> Dispensers => Level.IngredientContainers.Concat(_belts.SelectMany(belt => belt.Riding));

    /// <param name="throwsAway">Else whatever is in the way stays.</param>
    public PlannedTap? Choose(bool throwsAway)
    {
        _claimed.Clear();
        _crowded.Clear();
        var wanted = Wanted();
        var places = Level.ProductContainers;
        // MakeRoom must follow NextStep: only when NextStep found no tap has it gone through all
        // wanted dishes, so that the claims and crowded devices are complete.
        return (throwsAway ? First(places.Where(WouldLoseTheLevel), Rescue) : null)
            ?? First(wanted, Serve)
            ?? First(places.Where(IsBite), PassOn)
            ?? (throwsAway ? First(places.Where(place => place.IsBurnt), Throw) : null)
            ?? First(wanted, NextStep)
            ?? (throwsAway ? First(_crowded.ToArray(), MakeRoom) : null)
            ?? First(places.Where(place => place is ReusableContainer { IsEmpty: true }), Refill);
    }

    /// <summary>
    /// One entry per serving: an order for dish 7 with CanServeCount 2 and one for dish 9 with 1
    /// give [7, 7, 9], and the second 7 gets a carrier of its own.
    /// </summary>
    int[] Wanted() =>
    [
        .. Level.CustomerManager.GetAllCanCompleteOrder(PlayerType.Player)
            .SelectMany(order => Enumerable.Repeat(order.Id, order.CanServeCount))
    ];

    static PlannedTap? First<T>(IEnumerable<T> things, Func<T, PlannedTap?> plan)
    {
        foreach (var thing in things) if (plan(thing) is { } tap) return tap;
        return null;
    }

    /// <summary>
    /// Food on a place goes before a dispenser that hands guests the whole dish; the latter's
    /// ingredients must match the recipe in step order.
    /// </summary>
    PlannedTap? Serve(int dish) =>
        First(Level.ProductContainers.Where(place => place.DishId == dish && place.IsReadyToServe && ServesGuests(place)), Tap)
            ?? First(Dispensers.Where(box => box.Target is CustomerManager && box.Ingredients.SequenceEqual(Recipe(dish))), Tap);

    /// <summary>What brings a dish nearer to its guest. Each place works for one order at a time.</summary>
    PlannedTap? NextStep(int dish)
    {
        var recipe = Recipe(dish);
        // Passing the device as its own receiver tells Supply that a new product is begun and any
        // of its places will do.
        if (FindCarrier(recipe) is not { } carrier) return First(_routes.Starts(recipe), device => Supply(device, device, recipe[0]));
        _claimed.Add(carrier);
        var missing = Missing(carrier, recipe);
        // Nothing is left to add or pass on; Serve takes the food as soon as it is ready.
        if (missing.Count == 0 && ServesGuests(carrier)) return null;
        // With steps A1, B2, C3 and A on the place, a device supplied with B alone gives [B]; one
        // supplied with C alone gives nothing, since B must come before C, so the food is passed
        // on.
        var here = missing.Except(_routes.Lacking(carrier.ContainerGroup, missing)).ToList();
        return here.Count > 0 ? Supply(carrier.ContainerGroup, carrier, here[0]) : PassOn(carrier);
    }

    /// <summary>
    /// Food must hold the first ingredient and nothing foreign to the recipe, and still be able to
    /// reach a guest complete. The fullest wins, then the one with the fewest devices ahead of it.
    /// </summary>
    ProductContainer? FindCarrier(List<int> recipe) => Level.ProductContainers
        .Where(place => !place.IsEmpty && !place.IsBurnt && !_claimed.Contains(place))
        .Where(place => place.Ingredients.Contains(recipe[0]) && place.Ingredients.TrueForAll(recipe.Contains))
        .Where(place => _routes.CanFinish(place.ContainerGroup, Missing(place, recipe)))
        .OrderByDescending(place => place.Ingredients.Count)
        .ThenBy(place => _routes.StepsToGuests(place.ContainerGroup))
        .ThenByDescending(place => place.UseSprite)
        .ThenByDescending(place => place.IsReadyToServe)
        .FirstOrDefault();

    /// <summary>Nothing while the supplier cooks, fills itself, or finds no room.</summary>
    /// <param name="receiver">The device, or the one of its places that is meant.</param>
    PlannedTap? Supply(ContainerGroup device, IServeTarget receiver, int ingredient)
    {
        // Only a new product needs a free place; an ingredient added to food already lying there
        // does not.
        if (receiver == device && device.IsFull) _crowded.Add(device);
        var boxes = Dispensers.Where(box => ServeRoutes.Feeds(box, device) && box.Ingredients.Contains(ingredient));
        return First(boxes.Where(box => Accepts(receiver, box)), Tap)
            ?? (receiver == device ? First(device.ProductContainers.Where(place => Pulls(place, ingredient)), Tap) : null)
            ?? First(_routes.Pots(device, ingredient), pot => Ladle(pot, receiver, ingredient));
    }

    PlannedTap? Ladle(ContainerGroup pot, IServeTarget receiver, int ingredient)
    {
        var holding = Array.FindAll(pot.ProductContainers, place => !place.IsBurnt && place.Ingredients.Contains(ingredient));
        // A pot without usable food is supplied first; one whose food is not ready yet gives null,
        // so no second portion is started meanwhile.
        return holding.Length == 0
            ? Supply(pot, pot, ingredient)
            : First(holding.Where(place => place.IsReadyToServe && Accepts(receiver, place)), Tap);
    }

    PlannedTap? PassOn(ProductContainer place)
    {
        if (!place.IsReadyToServe) return null;
        if (place.Targets.Exists(target => target is not CustomerManager && Accepts(target, place))) return Tap(place);
        // Ready but accepted nowhere: the devices ahead are remembered so that MakeRoom can clear
        // one.
        _crowded.AddRange(place.Targets.OfType<ContainerGroup>());
        return null;
    }

    /// <summary>Takes food off the heat, at the cost of another dish if there is no room for it.</summary>
    PlannedTap? Rescue(ProductContainer place) => PassOn(place)
        ?? (Wanted().Contains(place.DishId) ? Serve(place.DishId) : null)
        ?? Throw(place)
        ?? First(place.Targets.OfType<ContainerGroup>().SelectMany(next => next.ProductContainers), Throw);

    /// <summary>
    /// Matters only under the NoBurn limit, and only past half of the ring; before that the food is
    /// left to the ordinary moves.
    /// </summary>
    bool WouldLoseTheLevel(ProductContainer place) => Level.LevelInfo.LevelEntry.Limits.NoBurn
        && place.ProductHolder?.ProductCooking is ProductCooking { CurrentState: ProductState.Burning } food
        && food.CookingTimer.Progress > NearlyBurnt;

    /// <summary>
    /// A device with a claimed place is left alone, as throwing there could cost food that an order
    /// counts on.
    /// </summary>
    PlannedTap? MakeRoom(ContainerGroup device) =>
        device.IsFull && !device.ProductContainers.Any(_claimed.Contains) ? First(device.ProductContainers, Throw) : null;

    PlannedTap? Refill(ProductContainer pot) =>
        First(Dispensers.Where(box => ServeRoutes.Feeds(box, pot.ContainerGroup) && Accepts(pot, box)), Tap);

    /// <summary>
    /// Sorted once per dish and kept for the life of this instance.
    /// </summary>
    List<int> Recipe(int dish) => _recipes.TryGetValue(dish, out var recipe)
        ? recipe
        : _recipes[dish] = _routes.InSteps(GameConfig.Current.Get<DishConfig>().GetIngredients(dish)!);

    /// <summary>
    /// Keeps the recipe's step order, on which CanFinish and the choice of the first ingredient
    /// depend.
    /// </summary>
    static List<int> Missing(ProductContainer place, List<int> recipe) => recipe.FindAll(one => !place.Ingredients.Contains(one));

    static bool Accepts(IServeTarget target, IServeSource source) => target.FindTargetToReserve(source, serveAll: false) != null;

    static bool ServesGuests(ProductContainer place) => place.Targets.Exists(target => target is CustomerManager);

    /// <summary>It gets away when it is not passed on in time.</summary>
    static bool IsBite(ProductContainer place) =>
        place.ProductHolder?.ProductCooking is ProductCooking { IgnoreBurntFail: true, CurrentState: ProductState.Burning };

    /// <summary>A tap on it fetches the ingredient.</summary>
    static bool Pulls(ProductContainer place, int ingredient) =>
        place is { IsActing: true, IsEmpty: true, TapToFill: true } && place.Source?.Ingredients.Contains(ingredient) == true;

    /// <summary>
    /// Throwing is a double tap, which ScriptedPlayer plays as two presses on the same point.
    /// </summary>
    static PlannedTap? Throw(ProductContainer place) =>
        place.CheckCanThrow() && Tap(place) is { } tap ? tap with { IsDouble = true } : null;

    /// <summary>The middle of its own area, else of its device's, if a finger can reach that now.</summary>
    static PlannedTap? Tap(AbstractContainer thing)
    {
        var area = thing.Object.Get<TapArea>() ?? (thing as ProductContainer)?.ContainerGroup.Object.Get<TapArea>();
        if (area is not { IsActing: true }) return null;
        var middle = area.Object.ToWorld(new(area.Centre, 0));
        // TapDetector hands a finger to the topmost area only, so a covered or off-screen middle
        // gives null and the caller tries the next thing.
        return Camera.ToStage(middle).X is > 0 and < View.Width && TapArea.At(middle) == area ? new(middle) : null;
    }
}
