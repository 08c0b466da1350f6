using Torvik.Quenbar.Duel;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Cards;

/// <summary>How much a black hole takes, and in which pieces.</summary>
public static class BlackHoleHelper
{
    const int MostPieces = 8;
    const int MostJitter = 3;

    /// <param name="isRobot">The robot plays the card.</param>
    public static int GetBlackHoleIncreasedScore(bool isRobot)
    {
        var opponentScore = GetOpponentScore(isRobot);
        var score = CalculateAddScore(opponentScore);
        Log.Info($"黑洞获得分数 = {score}, isRobot = {isRobot}");
        return Math.Min(score, opponentScore);
    }

    /// <summary>What the victim has reached of the level's goal.</summary>
    public static int GetOpponentScore(bool isRobot)
    {
        if (isRobot) return LevelManager.Instance!.GetGameCurGoalValue();
        return LevelInfo.Current.BattleType == BattleType.Pvp
            ? RestaurantPvpManager.Instance.RuntimeData!.OpponentRestaurantScore
            : LevelManagerWithRobot.Instance!.GetRobotLevelGoal();
    }

    /// <summary>No card reaches another player's kitchen: there the victim keeps what the releaser gets.</summary>
    public static bool IsTakenFrom(PlayerType victim) =>
        victim == PlayerType.Player
        || LevelInfo.Current.BattleType != BattleType.Pvp
        || RestaurantPvpManager.Instance.IsMatchmakingWithRobot;

    /// <summary>The card's percentage, but at least a little; halves go to the even number.</summary>
    public static int CalculateAddScore(int opponentScore)
    {
        var percent = GameConfig.Current.Get<CardConfig>().QueryByCardEffectType(CardEffectType.BlackHole)!.Params[0];
        var least = LevelInfo.Current.LevelGoal is LevelGoal.Gold or LevelGoal.Tips or LevelGoal.Combo ? 10 : 1;
        return Math.Max((int)MathF.Round(percent * opponentScore * 0.01f), least);
    }

    /// <summary>Pieces of about the same size that add up to the score.</summary>
    public static List<int> Split(int score)
    {
        var pieces = new List<int>();
        var (count, remaining) = (Math.Min(score, MostPieces), score);
        for (var i = 0; i < count; i++)
        {
            var even = score / count + (i < score % count ? 1 : 0);
            var jitter = Math.Min((int)(even * 0.3f), MostJitter);
            var piece = i == count - 1 ? remaining : Math.Min(even + Game.Current.LookRandom.Next(-jitter, jitter + 1), remaining);
            if (piece > 0) pieces.Add(piece);
            remaining -= piece;
        }
        return pieces;
    }
}
