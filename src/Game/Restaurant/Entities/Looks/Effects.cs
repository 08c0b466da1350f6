namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>Short effects in the restaurant that vanish by themselves.</summary>
static class Effects
{
    public const string Folder = "Assets/Game/Restaurants/Common/Prefabs/Effects/";

    /// <param name="at">The effect lies on this object and ends with it.</param>
    /// <returns>The effect, or null when there is none of that name.</returns>
    public static SceneObject? Show(string address, SceneObject at, float seconds, float scale = 1, int order = 0)
    {
        if (!at.IsAlive || Game.Current.Templates.Create(address, at) is not { } effect) return null;
        effect.Scale *= scale;
        if (at.Clock == Clock.Freezable) effect.Clock = Clock.Pausable;   // it is no device, so no frost holds it
        if (order > 0)
        {
            var group = effect.Add<SortingGroup>();
            (group.Layer, group.Order) = ("TkProductLayer", order);
        }
        effect.Destroy(seconds);
        return effect;
    }

    /// <summary>Something was done in no time.</summary>
    /// <param name="again">Its effect begins anew when it is still there.</param>
    public static void ShowFlashPot(SceneObject? pot, bool again = false)
    {
        if (pot == null) return;
        pot.IsActive = true;
        var effect = pot.Find("Effect");
        if (again) effect.TrySetActive(false);
        effect.TrySetActive(true);
    }
}
