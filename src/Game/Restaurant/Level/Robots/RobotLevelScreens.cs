namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>The windows of a level against a boss.</summary>
public sealed class RobotLevelScreens : LevelScreens;
