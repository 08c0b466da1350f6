using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Tests.Restaurant;

public class KitchenTests
{
    [Fact]
    public void A_scripted_player_wins_the_first_level()
    {
        using var rig = GameRig.InLevel(21001001, withWindows: false);
        LevelTrial.Play(rig.Game, new(0.7f));
        var level = GameRig.Level;
        rig.Run(1).Shot("end");
        Assert.Equal((LevelStatus.Finish, 3), (level.Status, level.LevelScore));
        Assert.Empty(rig.Errors);
    }
}
