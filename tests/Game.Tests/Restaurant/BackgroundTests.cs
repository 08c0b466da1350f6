/*
 * Checks that the background picture stands on the same spot as the kitchen's Counter, whatever
 * novice level the guide profile holds.
 */
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Tests.Restaurant;

public class BackgroundTests
{
    /// <summary>
    /// The two cases lie on either side of the novice limit: 0 is below it, MaxNoviceLevel + 1 just
    /// past it.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(GuideProfile.MaxNoviceLevel + 1)]
    public void The_view_lines_up_with_the_waffle_stand_for_new_and_seasoned_players(int noviceLevel)
    {
        using var rig = GameRig.InLevel(21001001, withWindows: false,
            change: _ => GameSave.Current.Get<GuideProfile>().NoviceLevel = noviceLevel);
        var kitchen = GameRig.Level.RestaurantGO;
        var view = kitchen.GetInChildren<RestaurantBackgroundManager>()!.BgSprite.Object;
        Assert.Equal(0, Vector3.Distance(kitchen.Find("Counter")!.WorldPosition, view.WorldPosition), tolerance: 0.001);
    }
}
