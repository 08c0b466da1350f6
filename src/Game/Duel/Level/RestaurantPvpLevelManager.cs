using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Duel;

/// <summary>Drives a duel.</summary>
public sealed class RestaurantPvpLevelManager : LevelManager;
