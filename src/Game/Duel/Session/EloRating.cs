namespace Torvik.Rating;

/// <summary>Elo's rating, with a small bonus for every point of the outcome, so that ratings rise with play.</summary>
public static class EloRating
{
    /// <summary>The opponent's factor.</summary>
    public const int KFactor = 32;

    public const int VFactor = 10;
    public const decimal ScoreWin = 1, ScoreLose = 0, ScoreDraw = 0.5m;

    /// <summary>Beyond it the outcome is certain anyway, and a decimal would overflow.</summary>
    const double LargestExponent = 20;

    /// <summary>The outcome that each may expect, from 0 to 1.</summary>
    public static (decimal A, decimal B) PredictResult(decimal a, decimal b) => (Expectation(b - a), Expectation(a - b));

    public static (decimal A, decimal B) CalculateElo(decimal a, decimal b, decimal scoreA, decimal scoreB, int kA, int kB)
    {
        var expected = PredictResult(a, b);
        return (a + kA * (scoreA - expected.A) + VFactor * scoreA, b + kB * (scoreB - expected.B) + VFactor * scoreB);
    }

    public static decimal WinRating(decimal a, decimal b, int k) => CalculateElo(a, b, ScoreWin, ScoreLose, k, KFactor).A;

    public static decimal LoseRating(decimal a, decimal b, int k) => CalculateElo(a, b, ScoreLose, ScoreWin, k, KFactor).A;

    public static decimal DrawRating(decimal a, decimal b, int k) => CalculateElo(a, b, ScoreDraw, ScoreDraw, k, KFactor).A;

    static decimal Expectation(decimal behind) =>
        1 / (1 + (decimal)Math.Pow(10, Math.Clamp((double)(behind / 400), -LargestExponent, LargestExponent)));
}
