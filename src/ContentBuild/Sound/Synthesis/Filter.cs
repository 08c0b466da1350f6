/*
 * Shapes sound one sample at a time with a recursive filter. The factories get cosine and
 * bandwidth from Angle, and Make divides by a0 so that Step can leave it out. Step keeps its
 * memory in _z1 and _z2, so each signal needs its own Filter, copied before the first Step, since
 * a copy takes that memory along.
 */
namespace Torvik.Quenbar.ContentBuild.Sound.Synthesis;

/// <summary>A second-order filter. It is a value: a copy starts fresh.</summary>
struct Filter
{
    double _b0, _b1, _b2, _a1, _a2, _z1, _z2;

    public static Filter Low(double hz, double q = 0.7)
    {
        var (cos, alpha) = Angle(hz, q);
        return Make((1 - cos) / 2, 1 - cos, (1 - cos) / 2, 1 + alpha, -2 * cos, 1 - alpha);
    }

    public static Filter High(double hz, double q = 0.7)
    {
        var (cos, alpha) = Angle(hz, q);
        return Make((1 + cos) / 2, -1 - cos, (1 + cos) / 2, 1 + alpha, -2 * cos, 1 - alpha);
    }

    public static Filter Band(double hz, double q = 1)
    {
        var (cos, alpha) = Angle(hz, q);
        return Make(alpha, 0, -alpha, 1 + alpha, -2 * cos, 1 - alpha);
    }

    /// <summary>Raises or lowers everything above <paramref name="hz"/>.</summary>
    public static Filter HighShelf(double hz, double decibels, double q = 0.7)
    {
        var (cos, alpha) = Angle(hz, q);
        // g is the square root of the shelf's gain: 4 dB gives 1.259, and g * g = 1.585 is reached
        // far above hz.
        double g = Math.Pow(10, decibels / 40), s = 2 * Math.Sqrt(g) * alpha, up = g + 1, down = g - 1;
        return Make(
            g * (up + down * cos + s), -2 * g * (down + up * cos), g * (up + down * cos - s), up - down * cos + s, 2 * (down - up * cos),
            up - down * cos - s);
    }

    public double Step(double x)
    {
        double y = _b0 * x + _z1;
        // Needs the old _z2, so it must come before the next line.
        _z1 = _b1 * x - _a1 * y + _z2;
        _z2 = _b2 * x - _a2 * y;
        return y;
    }

    public void Run(Span<float> sound) { for (int i = 0; i < sound.Length; i++) sound[i] = (float)Step(sound[i]); }

    static Filter Make(double b0, double b1, double b2, double a0, double a1, double a2) =>
        new() { _b0 = b0 / a0, _b1 = b1 / a0, _b2 = b2 / a0, _a1 = a1 / a0, _a2 = a2 / a0 };

    static (double Cos, double Alpha) Angle(double hz, double q)
    {
        // The cap keeps w below pi, where the sine, and so alpha, stays positive.
        double w = 2 * Math.PI * Math.Min(hz, Signal.Rate * 0.45) / Signal.Rate;
        return (Math.Cos(w), Math.Sin(w) / (2 * q));
    }
}
