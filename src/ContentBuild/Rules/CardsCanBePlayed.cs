/*
 * Compares each valid card with the names that ParamsOf gives for its effect; their number is the
 * least number of Params the card must have.
 */
using Torvik.Quenbar.Common.DataConfiguration;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.ContentBuild.Rules;

/// <summary>A card without its effect, or without the numbers that the effect reads, would be staked for nothing.</summary>
sealed class CardsCanBePlayed : TableRule
{
    protected override IEnumerable<(DataEntry Row, string Fault)> Find(GameConfig tables)
    {
        foreach (var card in tables.Get<CardConfig>().QueryValidCardEntries())
        {
            // The tests build on each other: the first value is looked at only when enough Params
            // are there. An empty list of names means a known effect without numbers, null an
            // unknown one.
            if (ParamsOf(card.CardEffectType) is not { } names) yield return (card, $"there is no effect {card.CardEffectType}");
            else if (card.Params.Count < names.Length) yield return (card, $"its Params must be [{string.Join(", ", names)}]");
            else if (card is { CardEffectType: CardEffectType.Cuttlefish, Params: [<= 0, ..] }) yield return (card, "its ink must last");
            // Stands apart from the chain above, so a card can have a fault from each.
            if (card is { CardEffectType: CardEffectType.BlackHole, LevelGoalType: not [LevelGoal.Gold] })
                yield return (card, "a black hole moves gold, so its LevelGoalType must be [Gold]");
        }
    }

    /// <summary>
    /// EquipmentEnhancement has two names, so a card with one value is reported with both names in
    /// the message. A new effect needs a line here, or its cards are reported as having none.
    /// </summary>
    static string[]? ParamsOf(CardEffectType type) => type switch
    {
        CardEffectType.YellowDuck => [],
        CardEffectType.FoodTrucks or CardEffectType.SlotMachine => ["portions"],
        CardEffectType.GoldCoinBox => ["gold"],
        CardEffectType.Harp or CardEffectType.Demon => ["hearts"],
        CardEffectType.SnowMonster or CardEffectType.UAV or CardEffectType.Cuttlefish => ["seconds"],
        CardEffectType.EquipmentEnhancement => ["seconds", "percent"],
        CardEffectType.OrderPossess => ["orders", "seconds"],
        CardEffectType.BlackHole => ["percent"],
        _ => null,
    };
}
