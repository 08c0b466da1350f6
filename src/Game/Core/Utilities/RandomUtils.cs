namespace Torvik.Quenbar.Common.Utilities;

/// <summary>The game's random choices.</summary>
public static class RandomUtils
{
    static Random Random => Game.Current.Random;

    /// <summary>One of the ids, each as often as its weight says; the first when no weight is above 0.</summary>
    public static int RandomWithWeight(IReadOnlyList<int> ids, IReadOnlyList<int> weights)
    {
        if (ids.Count == weights.Count) return ids[Pick(weights, Random.Next(weights.Sum()))];
        Log.Error("Error: RandomWithWeight is Wrong,ids.Length != weights.Length");
        return SharedConsts.InvalidValue;
    }

    /// <summary>As <see cref="RandomWithWeight"/>, but the place in the list.</summary>
    public static int GetRandomIndexWithWeight(int count, IReadOnlyList<int> weights)
    {
        if (count != weights.Count)
        {
            Log.Error("Error: RandomWithWeight is count != weights.Length");
            return SharedConsts.InvalidValue;
        }
        var total = weights.Sum();
        var value = Random.Next(total);
        Log.Verbose($"totalWeight is {total} value is {value}");
        var index = Pick(weights, value);
        Log.Verbose($"i is {index}");
        return index;
    }

    /// <summary>The same elements in a new order; the list itself stays as it is.</summary>
    public static List<T> RandomizeList<T>(IEnumerable<T> list)
    {
        T[] mixed = [.. list];
        Random.Shuffle(mixed);
        return [.. mixed];
    }

    /// <summary>Up or down with even chance; a whole number stays.</summary>
    public static int RandomRoundToInt(float value) => (int)(Random.Next(100) > 49 ? MathF.Ceiling(value) : MathF.Floor(value));

    /// <summary>Draws again until something is another than last time, in whatever order. What has no alternative stays.</summary>
    public static List<T> DrawAnother<T>(IEnumerable<T> last, Func<List<T>> draw, Func<T, int> id)
    {
        const int MostDraws = 30;
        int[] lastIds = [.. last.Select(id).Order()];
        var drawn = draw();
        for (var count = 1; count < MostDraws && drawn.Select(id).Order().SequenceEqual(lastIds); count++) drawn = draw();
        return drawn;
    }

    /// <summary>A point on the circle, never within it.</summary>
    public static Vector2 RandomPointInCircle(float radius)
    {
        var (sin, cos) = MathF.SinCos(Random.NextSingle() * MathF.Tau);
        return new Vector2(sin, cos) * radius;
    }

    /// <summary>The place of the weight in whose share a value lies; the first when all are 0.</summary>
    internal static int Pick(IReadOnlyList<int> weights, int value)
    {
        for (var i = 0; i < weights.Count; i++)
        {
            value -= weights[i];
            if (value < 0) return i;
        }
        return 0;
    }
}
