using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Restaurant.Screens;

namespace Torvik.Quenbar.Duel;

/// <summary>One side in one step of the bars.</summary>
/// <param name="RowScore">What this step adds.</param>
/// <param name="TargetScore">The sum so far.</param>
/// <param name="TargetValue">The part of the whole width that the side's bar then fills.</param>
public readonly record struct ResultScoreStep(int RowScore, int TargetScore, float TargetValue);

/// <summary>One of the four steps in which the bars grow; only in the last do they meet.</summary>
public sealed record ResultScoreProgressBarStage(ResultScoreDetailType Type, ResultScoreStep Self, ResultScoreStep Opponent)
{
    const float LeastShare = 0.15f;

    /// <summary>No bar passes this before the last step.</summary>
    const float EarlyShare = 0.25f;

    public bool IsLast => Type == ResultScoreDetailType.Earnings;

    /// <summary>The player's part of the width in the end.</summary>
    public static float GetProgressBarValue(int selfScore, int opponentScore)
    {
        if (selfScore == opponentScore) return 0.5f;
        if (selfScore < 1) return LeastShare;
        if (opponentScore < 1) return 1 - LeastShare;
        return Math.Clamp(selfScore / ((float)selfScore + opponentScore), LeastShare, 1 - LeastShare);
    }

    public static List<ResultScoreProgressBarStage> Of(PlayerScore self, PlayerScore opponent)
    {
        var total = (float)self.Score + opponent.Score;
        var early = Math.Max(SumUpTo(self, ResultScoreDetailType.Combo), SumUpTo(opponent, ResultScoreDetailType.Combo));
        var widthOfPoint = total <= 0 ? 0 : early / total > EarlyShare ? EarlyShare / early : 1 / total;
        var split = GetProgressBarValue(self.Score, opponent.Score);
        return [.. Enum.GetValues<ResultScoreDetailType>().Select(type => new ResultScoreProgressBarStage(
            type, Step(self, type, split), Step(opponent, type, 1 - split)))];

        ResultScoreStep Step(PlayerScore side, ResultScoreDetailType type, float finalShare)
        {
            var sum = SumUpTo(side, type);
            var share = type == ResultScoreDetailType.Earnings ? finalShare : Math.Max(0, sum) * widthOfPoint;
            return new(sum - SumUpTo(side, type - 1), sum, share);
        }
    }

    /// <summary>The earnings are whatever is left of the score.</summary>
    static int SumUpTo(PlayerScore side, ResultScoreDetailType type) => type switch
    {
        ResultScoreDetailType.Skill => side.Skill,
        ResultScoreDetailType.Tips => side.Skill + side.Tips,
        ResultScoreDetailType.Combo => side.Skill + side.Tips + side.Combo,
        ResultScoreDetailType.Earnings => side.Score,
        _ => 0,
    };
}
