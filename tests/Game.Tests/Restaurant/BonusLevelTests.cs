/*
 * Plays levels on a GameRig to check the special rules: how a bomb spreads its portions over the
 * guests, how a bonus level ends, and what it keeps when it is opened again. A using declaration
 * disposes the rig when its test ends, while the asserts read the running level and the save
 * through their current instances.
 */
using Torvik.Quenbar.Gallery.Exhibits;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Restaurant.Screens;

namespace Torvik.Quenbar.Tests.Restaurant;

public class BonusLevelTests
{
    const int Opener = 21001017;
    const int Waffle = 24001001;

    [Fact]
    public void A_served_bomb_fills_five_portions_and_reaches_every_guest()
    {
        // The long start wait keeps guests from coming by themselves, so the four made below are
        // the whole room.
        using var rig = GameRig.InLevel(Opener, change: row => row.Orders.StartWait = 1000);
        var manager = GameRig.Level.CustomerManager;
        for (var seat = 0; seat < 4; seat++) manager.ForceCreateCustomer([Waffle, Waffle, Waffle], 1, seat, 0);
        var guests = manager.ActivatedCustomers.ToArray();
        SpecialLevels.ServeBomb(guests[0]);
        rig.Run(3);
        // The guest who was served the bomb is left out. The other three want 3 waffles each, 9
        // portions, and 5 filled leave 4; nobody may still have 3 open, so each of them got at
        // least one.
        var open = guests[1..].Select(guest => guest.Menu.Orders.Sum(order => order.CanServeCount)).ToArray();
        Assert.Equal(9 - 5, open.Sum());
        Assert.DoesNotContain(3, open);
        Assert.All(guests[1..], guest => Assert.True(guest.IsUpdateMood && !guest.IsLockMoodNotZero));
    }

    [Fact]
    public void A_bonus_level_is_won_with_nothing_earned_closes_and_gives_no_stars()
    {
        using var rig = GameRig.InLevel(SpecialLevels.Bonus, withWindows: false, change: row => row.Limits.Timer = 2);
        var bonus = GameSave.Current.Get<SpecialRulesLevelProfile>();
        bonus.CheckActiveSpecialRulesLevel(Opener);
        Assert.Equal([SpecialLevels.Bonus], bonus.ActiveSpecialRulesLevelIds);
        rig.Until(() => LevelInfo.Current.GameResult == GameResult.Win);
        // The win itself takes the bonus level off the active list, though nobody was served in
        // its two seconds.
        Assert.False(bonus.IsHaveSpecialRulesLevel());
        Assert.True(GameSave.Current.Get<RestaurantProfile>().GetLevelScore(Opener) <= 0);
    }

    [Fact]
    public void Offered_again_it_has_a_new_plan_and_still_its_bombs()
    {
        using var rig = GameRig.InLevel(SpecialLevels.Bonus);
        var used = LevelInfo.Current.LevelController;
        PreparationWindow.OpenAgain();
        Assert.NotSame(used, LevelInfo.Current.LevelController);
        Assert.Equal((SpecialRulesType.Bomb, 60), (LevelInfo.Current.SpecialRulesType, LevelInfo.Current.LimitTimer));
    }
}
