using Torvik.Quenbar.Restaurant.Entities;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Cards;

/// <summary>A dish in the player's kitchen that a drone or the waiter takes to a guest.</summary>
/// <param name="Place">In the world.</param>
/// <param name="PickUp">Takes it off its place.</param>
readonly record struct ReadyDish(CardPortion Portion, Vector3 Place, Action PickUp)
{
    /// <summary>Promises every dish that is ready and wanted to its order.</summary>
    /// <param name="fromAnyPlace">Also from a place whose dish could still go on to another one.</param>
    public static IEnumerable<ReadyDish> PromiseAll(LevelManager level, bool fromAnyPlace)
    {
        foreach (var place in level.GetAllProductContainer())
            if (place.GetAutoServeTarget(fromAnyPlace) is { } order) yield return Of(order, place.ProductHolder!.Object, place.OnAutoServe);
        foreach (var box in level.GetAllIngredientContainer())
            if (box.GetAutoServeTarget() is { } order) yield return Of(order, box.Object, box.OnAutoServe);
    }

    static ReadyDish Of(BaseOrderEntity order, SceneObject dish, Action pickUp) =>
        new(new(order, PlayerType.Player), dish.WorldPosition, pickUp);
}
