/*
 * Looks up products in the table and draws them at random for the day's deals. RandomProductByType
 * leads to RandomProductByTypeAndGroup, which calls RandomProduct until it has enough rows.
 * RandomProduct narrows the rows to those allowed, picks a group, and leaves the choice within it
 * to PickByWeight. The list of excluded ids passes through all these draws and ties them together.
 */
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Shop;

/// <summary>All products. Every answer keeps the order of the table.</summary>
public sealed class ShopConfig : DataCollection<ShopEntry>
{
    public const int AnyGroup = -1;

    const int AlwaysDrawn = -1;

    public static ShopConfig Current => GameConfig.Current.Get<ShopConfig>();

    public List<ShopEntry> QueryEntriesByType(ShopItemType type) => Entries.FindAll(row => row.Flag != -1 && row.Type == type);

    public List<ShopEntry> QueryEntriesByTypeAndGroup(ShopItemType type, int group) =>
        QueryEntriesByType(type).FindAll(row => row.Group == group);

    public ShopEntry? QueryLuckySpin() => Entries.Find(row => RewardHelperNew.IsLuckySpinReward(row.Reward));

    public ShopEntry? QueryLuckyBox() => Entries.Find(row => RewardHelperNew.IsLuckyBoxReward(row.Reward));

    public List<ShopEntry> RandomProductByType(ShopItemType type, int count, List<int>? excludedProducts) =>
        RandomProductByTypeAndGroup(type, AnyGroup, count, excludedProducts);

    /// <param name="excludedProducts">The ids that are drawn are added to it.</param>
    public List<ShopEntry> RandomProductByTypeAndGroup(ShopItemType type, int group, int count, List<int>? excludedProducts)
    {
        excludedProducts ??= [];
        var drawn = new List<ShopEntry>();
        // Stops early when nothing is left to draw, so fewer rows than asked for may come back.
        while (drawn.Count < count && RandomProduct(type, group, excludedProducts) is { } row)
        {
            drawn.Add(row);
            // Besides barring a repeat, this steers the next draw towards another group.
            excludedProducts.Add(row.Id);
        }
        return drawn;
    }

    /// <summary>Prefers the groups to which no excluded product belongs.</summary>
    public ShopEntry? RandomProduct(ShopItemType type, int group, List<int>? excludedProducts)
    {
        var excluded = excludedProducts ?? [];
        var rows = group == AnyGroup ? QueryEntriesByType(type) : QueryEntriesByTypeAndGroup(type, group);
        var candidates = rows.FindAll(row => !excluded.Contains(row.Id) && row.IsUnlock());
        if (candidates.Count == 0) return null;
        if (candidates.Find(row => row.RandomWeight == AlwaysDrawn) is { } always) return always;

        var allGroups = candidates.Select(row => row.Group).Distinct().ToList();
        // With candidates in groups 1 and 2 and an excluded product of group 1, only group 2 is
        // fresh. The groups that remain have equal chances, however many rows they hold.
        var freshGroups = allGroups.FindAll(one => !excluded.Exists(id => QueryById(id)?.Group == one));
        var groups = freshGroups.Count > 0 ? freshGroups : allGroups;
        var chosen = groups[Game.Current.Random.Next(groups.Count)];
        return PickByWeight(candidates.FindAll(row => row.Group == chosen));
    }

    /// <summary>Null when the weights add up to 0 or less.</summary>
    public static ShopEntry? PickByWeight(List<ShopEntry> rows)
    {
        var total = rows.Sum(row => row.RandomWeight);
        if (total <= 0) return null;
        var roll = Game.Current.Random.Next(total);
        var sum = 0;
        // Weights 10, 0 and 30 give rolls from 0 to 39: up to 9 takes the first row, from 10 on
        // the third. A weight of 0 never wins.
        return rows.Find(row => (sum += row.RandomWeight) > roll);
    }
}
