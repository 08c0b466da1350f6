using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Cards;

public static class CardEffectFactory
{
    /// <summary>What a card shows when a side plays it, or null when it shows nothing here.</summary>
    public static CardEffect? CreateCardEffect(CardEntry cardEntry, PlayerType playerType)
    {
        var isOwn = playerType == PlayerType.Player;
        return cardEntry.CardEffectType switch
        {
            CardEffectType.FoodTrucks => isOwn ? new SelfReleasedFoodTrucksEffect() : new OpponentReleasedFoodTrucksEffect(),
            CardEffectType.GoldCoinBox => isOwn ? new SelfReleasedGoldCoinBoxEffect() : new OpponentReleasedGoldCoinBoxEffect(),
            CardEffectType.Harp => isOwn ? new SelfReleasedHarpEffect() : new OpponentReleasedHarpEffect(),
            _ => null,
        };
    }
}
