namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>Drives a level against a boss.</summary>
public sealed class LevelManagerWithRobot : LevelManager;
