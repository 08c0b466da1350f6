/*
 * Maps a card's effect type and the side that played it to a new CardEffect, which
 * CardEffectContent then initializes and shows. It keeps no state, so each call that finds a match
 * makes a fresh object.
 */
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Cards;

public static class CardEffectFactory
{
    /// <summary>What a card shows when a side plays it, or null when it shows nothing here.</summary>
    public static CardEffect? CreateCardEffect(CardEntry cardEntry, PlayerType playerType)
    {
        // Any side other than PlayerType.Player gets the opponent's variant.
        var isOwn = playerType == PlayerType.Player;
        // The order of the arms matters, as they are tried from top to bottom. Those above the Pve
        // guard work in every battle type, while those below it are reached only outside Pve: Harp
        // gives an effect in Pve, YellowDuck gives null there. A new type belongs above or below
        // the guard accordingly.
        return cardEntry.CardEffectType switch
        {
            CardEffectType.FoodTrucks => isOwn ? new SelfReleasedFoodTrucksEffect() : new OpponentReleasedFoodTrucksEffect(),
            CardEffectType.GoldCoinBox => isOwn ? new SelfReleasedGoldCoinBoxEffect() : new OpponentReleasedGoldCoinBoxEffect(),
            CardEffectType.Harp => isOwn ? new SelfReleasedHarpEffect() : new OpponentReleasedHarpEffect(),
            CardEffectType.SlotMachine => isOwn ? new SelfReleasedSlotMachineEffect() : new OpponentReleasedSlotMachineEffect(),
            CardEffectType.EquipmentEnhancement =>
                isOwn ? new SelfReleasedEquipmentEnhancementEffect() : new OpponentReleasedEquipmentEnhancementEffect(),
            CardEffectType.OrderPossess => isOwn ? new SelfReleasedOrderPossessEffect() : new OpponentReleasedOrderPossessEffect(),
            CardEffectType.UAV => isOwn ? new SelfReleasedUAVEffect() : new OpponentReleasedUAVEffect(),
            _ when LevelInfo.Current.BattleType == BattleType.Pve => null,   // the others need somebody to hit
            CardEffectType.YellowDuck => isOwn ? new SelfReleasedYellowDuckEffect() : new OpponentReleasedYellowDuckEffect(),
            CardEffectType.SnowMonster => isOwn ? new SelfReleasedSnowMonsterEffect() : new OpponentReleasedSnowMonsterEffect(),
            CardEffectType.BlackHole => isOwn ? new SelfReleasedBlackHoleEffect() : new OpponentReleasedBlackHoleEffect(),
            CardEffectType.Demon => isOwn ? new SelfReleasedDemonEffect() : new OpponentReleasedDemonEffect(),
            CardEffectType.Cuttlefish => isOwn ? new SelfReleasedCuttlefishEffect() : new OpponentReleasedCuttlefishEffect(),
            _ => null,
        };
    }
}
