/*
 * Holds the card table and draws random cards from it in two stages. RandomQuality first picks a
 * quality by the player's trophies, then a card of that quality is picked by its GiftRandomWeight.
 * Both stages share Draw, which returns an index into the weights it was given. When the filters
 * leave no candidates, the draws fall back to wider lists.
 */
using Torvik.Quenbar.Player.Growth;

namespace Torvik.Quenbar.Restaurant.Cards;

public sealed class CardConfig : DataCollection<CardEntry>
{
    /// <summary>The more trophies, the better the cards: trophies up to which a row holds, weights of Bronze, Silver and Gold.</summary>
    static readonly (int MostTrophies, int[] Weights)[] QualityWeights =
    [
        (149, [90, 10, 0]),
        (1224, [70, 30, 0]),
        (3549, [20, 70, 10]),
        (int.MaxValue, [10, 70, 20]),
    ];

    public List<CardEntry> QueryValidCardEntries() => Entries.FindAll(card => card.Flag != -1);

    public List<CardEntry> QueryValidCardEntries(CardQuality quality) =>
        Entries.FindAll(card => card.Flag != -1 && card.Quality == quality);

    /// <summary>Finds cards that are switched off too.</summary>
    public CardEntry? QueryByCardEffectType(CardEffectType cardEffectType) => Entries.Find(card => card.CardEffectType == cardEffectType);

    public CardQuality RandomQuality()
    {
        var trophies = GameSave.Current.Get<PlayerGrowthProfile>().Exp;
        // Rows ascend, so the first match is the right one: 149 trophies still give 90/10/0, 150
        // give 70/30/0. The int.MaxValue row guarantees a match.
        var weights = QualityWeights.First(row => trophies <= row.MostTrophies).Weights;
        // Index 0 is Bronze, so the weights must follow the enum's order; with three of them
        // Diamond is not drawn.
        return CardQuality.Bronze + Draw(weights, "随机卡牌品质");
    }

    /// <summary>A card of a random quality, or of the next lower one that has any.</summary>
    public CardEntry? RandomSkillEntry(bool isUnlock, IReadOnlyCollection<int>? excludedProducts)
    {
        var quality = RandomQuality();
        var candidates = Candidates(quality, isUnlock).FindAll(card => excludedProducts?.Contains(card.Id) != true);
        while (candidates.Count == 0 && quality > CardQuality.Bronze) candidates = Candidates(--quality, isUnlock);
        // The last resort ignores both unlocking and exclusions; the result is null only if no
        // Bronze card is switched on.
        return RandomSkillEntry(candidates.Count > 0 ? candidates : QueryValidCardEntries(CardQuality.Bronze));
    }

    /// <summary>
    /// Stays within the quality: if nothing passes the filters, it draws from all its switched-on
    /// cards, even locked or excluded ones.
    /// </summary>
    public CardEntry? RandomSkillEntryByQuality(CardQuality quality, bool isUnlock, IReadOnlyCollection<int>? excludedProducts)
    {
        var candidates = Candidates(quality, isUnlock).FindAll(card => excludedProducts?.Contains(card.Id) != true);
        return RandomSkillEntry(candidates.Count > 0 ? candidates : QueryValidCardEntries(quality));
    }

    /// <summary>One card, each as often as its weight says.</summary>
    public static CardEntry? RandomSkillEntry(IReadOnlyList<CardEntry>? sourceEntries) => sourceEntries is not { Count: > 0 }
        ? null
        : sourceEntries[Draw([.. sourceEntries.Select(card => card.GiftRandomWeight)], "随机卡牌")];

    /// <summary>
    /// False for isUnlock means locked and unlocked cards alike, not just locked ones.
    /// </summary>
    List<CardEntry> Candidates(CardQuality quality, bool isUnlock) =>
        QueryValidCardEntries(quality).FindAll(card => !isUnlock || card.IsUnlock());

    static int Draw(int[] weights, string what)
    {
        var total = weights.Sum();
        var value = Game.Current.Random.Next(total);
        Log.Verbose($"{what} totalWeight = {total}， randomValue = {value}");
        return RandomUtils.Pick(weights, value);
    }
}
