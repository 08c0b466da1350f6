/*
 * Opens RestaurantPvpLevelWindow as the level window, the type to which RestaurantPvpLevelManager
 * casts its LevelWindow.
 */
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Duel;

/// <summary>The windows of a duel.</summary>
public sealed class PvpLevelScreens : LevelScreens
{
    public override async Task<ILevelWindow> OpenLevelWindow() => await Windows.Open<RestaurantPvpLevelWindow>();
}
