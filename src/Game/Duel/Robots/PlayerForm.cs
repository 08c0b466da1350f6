namespace Torvik.Quenbar.Duel.Robots;

public enum RobotResultTargetType { Normal = 0, Win = 1, Fail = 2 }

/// <summary>How the player stands, as far as a robot cares.</summary>
/// <param name="Wins">In a row.</param>
/// <param name="Fails">In a row; ties count.</param>
public sealed record PlayerForm(int Tier, int TierClass, int Stars, int Wins, int Fails)
{
    const int Streak = 3;

    public static PlayerForm Current
    {
        get
        {
            var profile = RestaurantPvpProfile.Current;
            var tier = profile.GetSelfTierData();
            return new(tier.Tier, tier.TierClass, tier.TierStar, profile.NumberOfConsecutiveWins, profile.NumberOfConsecutiveFails);
        }
    }

    public bool IsBeginner => Tier == 1 && TierClass == 10;

    public bool IsWinning => Wins >= Streak;

    public bool IsLosing => Fails >= Streak;

    /// <summary>What the robot plays for.</summary>
    public RobotResultTargetType GetResultTarget() =>
        IsBeginner || IsLosing ? RobotResultTargetType.Fail : IsWinning ? RobotResultTargetType.Win : RobotResultTargetType.Normal;
}

static class RobotDice
{
    public static float Between(float least, float most) => MathUtils.RandomRange([least, most]);

    public static T OneOf<T>(IReadOnlyList<T> things) => things[Game.Current.Random.Next(things.Count)];
}
