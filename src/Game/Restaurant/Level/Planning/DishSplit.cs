namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>Splits a pool of dishes into orders.</summary>
static class DishSplit
{
    /// <summary>The most dishes that a drawn order has; more come only when there are more dishes than room.</summary>
    const int LongestOrder = 3;

    /// <summary>The most different dishes in one order: an order bubble has as many places.</summary>
    const int MostKinds = 3;

    /// <summary>
    /// How many dishes each order gets: around the average, together exactly all dishes, and none empty while there
    /// are as many dishes as orders.
    /// </summary>
    public static List<int> Sizes(int dishCount, int orderCount, Random random)
    {
        var (sizes, remaining) = (new List<int>(orderCount), dishCount);
        for (var left = orderCount; left > 0; left--)
        {
            var average = (int)MathF.Ceiling(remaining / (float)left);
            var least = Math.Clamp(average - 1, 1, LongestOrder);
            var size = random.Next(least, Math.Clamp(average + 1, least, LongestOrder) + 1);
            if (remaining < 1)
            {
                if (sizes.Count > 0) sizes[sizes.IndexOf(sizes.Max())]--;
                size = 1;
            }
            else size = Math.Min(size, remaining);
            sizes.Add(size);
            remaining -= size;
        }
        for (; remaining > 0 && sizes.Count > 0; remaining--) sizes[sizes.IndexOf(sizes.Min())]++;
        return sizes;
    }

    /// <summary>Fills the orders from the front of the pool, the longest first. An order that would stay empty is left out.</summary>
    public static List<List<int>> Orders(List<int> dishPool, List<int> sizes)
    {
        var pool = new LinkedList<int>(dishPool);
        return [.. sizes.OrderDescending().Select(size => Fill(pool, size)).Where(order => order.Count > 0)];
    }

    static List<int> Fill(LinkedList<int> pool, int size)
    {
        var order = new List<int>(size);
        for (var i = 0; i < size; i++)
        {
            var pick = pool.First;
            // A long order repeats what it has instead of wanting yet another dish.
            if (size > LongestOrder && order.Distinct().Count() >= MostKinds)
                while (pick != null && !order.Contains(pick.Value)) pick = pick.Next;
            if (pick == null) continue;
            pool.Remove(pick);
            if (pick.Value > 0) order.Add(pick.Value);
        }
        return order;
    }
}
