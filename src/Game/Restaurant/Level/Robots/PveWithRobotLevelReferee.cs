namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>Judges a level against a boss; so far as if the player cooked alone.</summary>
public sealed class PveWithRobotLevelReferee(LevelInfo levelInfo, LevelRuntimeData levelRuntimeData)
    : DefaultLevelReferee(levelInfo, levelRuntimeData);
