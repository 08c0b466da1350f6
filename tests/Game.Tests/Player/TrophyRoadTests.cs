using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Tests.Player;

public class TrophyRoadTests
{
    const int Noodles = 26000002;

    /// <summary>New players have 25 trophies; nodes stand at 50, 75 and so on.</summary>
    [Theory]
    [InlineData(24, 0)]
    [InlineData(25, 1)]
    [InlineData(49, 1)]
    [InlineData(50, 2)]
    [InlineData(125, 4)]
    public void Trophies_pay_each_node_once(int won, int rewards)
    {
        using var rig = GameRig.Start();
        CoreServices.Start();
        GameSave.Current.Get<PlayerGrowthProfile>().AddExp(won);
        Assert.Equal(rewards, TrophyRoad.GrantReached().Count);
        Assert.Empty(TrophyRoad.GrantReached());
        Assert.Equal(25 + won, GameSave.Current.Get<PlayerGrowthProfile>().MainWindowLastDisplayExp);
    }

    [Fact]
    public void The_road_opens_the_next_restaurant_and_ends()
    {
        using var rig = GameRig.Start();
        CoreServices.Start();
        GameSave.Current.Get<PlayerGrowthProfile>().AddExp(1_000_000);
        Assert.NotEmpty(TrophyRoad.GrantReached());
        Assert.Contains(Noodles, GameSave.Current.Get<RewardReserveProfile>().UnlockEntries);
        Assert.Contains(Noodles, GameSave.Current.Get<RewardReserveProfile>().WaitingToDisplayUnlockedEntries);
    }
}
