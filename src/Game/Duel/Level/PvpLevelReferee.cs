using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Duel;

/// <summary>Judges a duel; so far as if the player cooked alone.</summary>
public sealed class PvpLevelReferee(LevelInfo levelInfo, LevelRuntimeData levelRuntimeData)
    : DefaultLevelReferee(levelInfo, levelRuntimeData);
