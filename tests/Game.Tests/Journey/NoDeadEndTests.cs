using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Tests.Journey;

/// <summary>A slow player who buys no upgrade, uses no booster and never plays his card still gets through every restaurant.</summary>
public sealed class NoDeadEndTests
{
    const float SecondsPerTap = 1.1f;

    /// <summary>A boss is meant to win every second game.</summary>
    const int TriesAtABoss = 12;

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void The_first_star_needs_nothing_but_patience(int region) => Assert.All(LevelsOf(region), level =>
    {
        var tries = level.BattleType == BattleType.PveWithRobot ? TriesAtABoss : 1;
        Assert.True(Enumerable.Range(1, tries).Any(seed => IsWon(level.Id, seed)), $"Level {level.Id} was lost {tries} times");
    });

    static List<LevelEntry> LevelsOf(int region)
    {
        using var rig = GameRig.Start();
        CoreServices.Start();
        return [.. GameConfig.Current.Get<LevelConfig>().GetLevelsByRegion(region)];
    }

    static bool IsWon(int levelId, int seed)
    {
        using var rig = GameRig.InLevel(levelId, withWindows: false, seed, LevelTrial.WinAllBefore);
        LevelTrial.Play(rig.Game, new(SecondsPerTap));
        Assert.Empty(rig.Errors);
        return GameRig.Level is { IsFinish: true, LevelScore: > 0 };
    }
}
