using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Cards;

/// <summary>The display above a level, as far as every card's effect needs it.</summary>
public interface ILevelDisplay
{
    /// <summary>Takes back a part that an effect has lifted above its curtain.</summary>
    void RestoreObject(UIObject? part);
}

/// <summary>The display of a duel. Chefs and scores are lifted as one, with all of it.</summary>
public interface IDuelDisplay : ILevelDisplay
{
    UIObject Card(PlayerType side);

    Text Score(PlayerType side);

    /// <summary>The spot that a chef stands on.</summary>
    UIObject Chef(PlayerType side);
}
