using System.Collections.ObjectModel;
using Torvik.Quenbar.Restaurant.Entities;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Cards;

/// <summary>Portions that are promised together, in the order of their seats. Disposing gives back those that were not taken.</summary>
public sealed class CardPortions : ReadOnlyCollection<CardPortion>, IDisposable
{
    /// <summary>As a count: every free portion.</summary>
    public const int All = -1;

    /// <param name="orders">An order for each portion.</param>
    public CardPortions(IEnumerable<BaseOrderEntity> orders, PlayerType playerType)
        : base([.. orders.OrderBy(order => order.Menu!.Customer.SeatIndex).Select(order => CardPortion.Reserve(order, playerType))])
    {
    }

    /// <summary>
    /// As many different guests as possible first, then their other orders, then further portions of one order, and what
    /// takes any dish last.
    /// </summary>
    public static CardPortions Spread(int count, PlayerType playerType)
    {
        var all = RandomUtils.RandomizeList(LevelManager.Instance!.CustomerManager.GetAllCanCompleteOrder(playerType));
        var normal = all.Where(order => !order.IsUniversal).ToList();
        var first = normal.DistinctBy(order => order.Menu!.Customer).ToList();
        var more = RandomUtils.RandomizeList(all.SelectMany(order => Enumerable.Repeat(order, order.CanServeCount - 1)));
        return new(first.Concat(normal.Except(first)).Concat(more).Concat(all.Where(order => order.IsUniversal)).Take(count), playerType);
    }

    /// <summary>One portion of each order in turn, round after round, until the count is reached or none is free.</summary>
    public static List<BaseOrderEntity> InRounds(IEnumerable<BaseOrderEntity> orders, int count) =>
    [
        .. orders.SelectMany(order => Enumerable.Range(0, order.CanServeCount).Select(round => (Order: order, Round: round)))
            .OrderBy(portion => portion.Round)
            .Take(count == All ? int.MaxValue : count)
            .Select(portion => portion.Order),
    ];

    public void Dispose()
    {
        foreach (var portion in this) portion.Dispose();
    }
}
