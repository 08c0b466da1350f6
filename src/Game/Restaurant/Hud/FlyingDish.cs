using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Hud;

/// <summary>A dish that flies over the level in a body of the interface, between a table or truck and its order.</summary>
static class FlyingDish
{
    const string Holder = "GraphOrder";

    /// <returns>The dish, or null without a kitchen that could paint it.</returns>
    public static SceneObject? Load(UIComponent body, int dishId)
    {
        if (LevelManager.Instance?.ProductManager?.CreateOrder(dishId, 0, null) is not { } dish) return null;
        UiToolkitUtils.SortIntoUiLayer(dish);
        UiToolkitUtils.SetObjectToGraph(dish, body.Child<Graph>(Holder)!);
        return dish;
    }

    /// <summary>Takes the dish out for whoever it has flown to; null when it is gone with its body.</summary>
    public static SceneObject? Take(UIComponent? body)
    {
        if (body is not { IsDisposed: false } || body.Child<Graph>(Holder)?.Shown is not { Target: { IsAlive: true } dish } wrapper)
            return null;
        wrapper.Target = null;
        return dish;
    }
}
