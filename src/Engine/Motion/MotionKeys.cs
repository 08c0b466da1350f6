namespace Torvik.Quenbar.Engine.Motion;

/// <summary>
/// A movement through given values at given seconds, written "0:0 .2:-10 .5:8,-3". It slows down where it turns back and
/// flows through the values between.
/// </summary>
sealed class MotionKeys
{
    readonly float[] _times;
    readonly Vector2[] _values, _slopes;

    MotionKeys(float[] times, Vector2[] values)
    {
        _times = times;
        _values = values;
        _slopes = new Vector2[values.Length];
        for (var i = 1; i < values.Length - 1; i++)
        {
            var (before, after) = (Slope(i - 1), Slope(i));
            _slopes[i] = new(Between(before.X, after.X), Between(before.Y, after.Y));
        }
    }

    public float End => _times[^1];

    /// <exception cref="FormatException">A key is no "seconds:value", or comes before the one in front of it.</exception>
    public static MotionKeys Read(string text)
    {
        var keys = text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(key => key.Split(':')).ToArray();
        if (keys.Length == 0 || keys.Any(key => key.Length != 2)) throw new FormatException($"'{text}' are no keys like \"0:0 .5:10\"");
        float[] times = [.. keys.Select(key => ContentValue.Number(key[0]))];
        for (var i = 1; i < times.Length; i++)
            if (times[i] <= times[i - 1]) throw new FormatException($"'{text}': {times[i]} does not come after {times[i - 1]}");
        return new(times, [.. keys.Select(key => ContentValue.Pair(key[1]))]);
    }

    public Vector2 At(float time)
    {
        if (time <= _times[0]) return _values[0];
        if (time >= End) return _values[^1];
        var i = 0;
        while (time >= _times[i + 1]) i++;
        var span = _times[i + 1] - _times[i];
        var way = (time - _times[i]) / span;
        var (square, cube) = (way * way, way * way * way);
        return (2 * cube - 3 * square + 1) * _values[i] + (cube - 2 * square + way) * span * _slopes[i]
            + (3 * square - 2 * cube) * _values[i + 1] + (cube - square) * span * _slopes[i + 1];
    }

    Vector2 Slope(int i) => (_values[i + 1] - _values[i]) / (_times[i + 1] - _times[i]);

    /// <summary>The harmonic mean never overshoots; at a turning point it is nothing.</summary>
    static float Between(float before, float after) => before * after <= 0 ? 0 : 2 * before * after / (before + after);
}
