namespace Torvik.Quenbar.Restaurant.Cards;

/// <summary>The display of two sides shows a card beside each chef.</summary>
public interface IDoublePlayerCards
{
    UIObject? CompSelfCard { get; }

    UIObject? CompOpponentCard { get; }
}
