/*
 * Plays level after level, each evening being a new game on the same player folder, until the last
 * level is passed. The gold noted at the end of one evening must be there at the beginning of the
 * next. WinNextLevel takes one level from the main window back to it and compares the gold shown
 * on screen with the saved amount. Along the way the dishes served from worktables are collected,
 * to be compared with the configured ones at the end.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Gallery.Exhibits;
using Torvik.Quenbar.Main.UI;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Restaurant.Screens;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.Tasks;

namespace Torvik.Quenbar.Tests;

/// <summary>
/// A good player's way through the first restaurant and into the second, by taps alone, with a few evenings between.
/// The later restaurants have a <see cref="Restaurant.RestaurantCampaign"/> each.
/// </summary>
public class CampaignTests
{
    const int LevelsOfAnEvening = 8;
    const int LastLevel = 21002001;

    /// <summary>
    /// Read from the current save on every use, so two reads around an action give the difference
    /// it made.
    /// </summary>
    static int Gold => GameSave.Current.Get<ConsumablesProfile>().GetCount(SharedConsts.CoinId);

    [Fact]
    public void The_first_levels_can_be_won_in_a_row_and_every_number_on_the_way_adds_up()
    {
        using var player = new PlayerFolder();
        var (gold, isOver) = (0, false);
        var served = new HashSet<int>();
        for (var evening = 1; !isOver; evening++)
        {
            using var rig = GameRig.InMainScene(player.Path, evening);
            using var events = new EventGroup();
            events.Listen<LevelEventDefine.FlyOrder>(message =>
            {
                // Orders from other sources are left out, so a dish counts only if it was really
                // served from a worktable.
                if (message.FlyOrderData.OrderSource == OrderSource.Worktable) served.Add(message.FlyOrderData.DishId);
            });
            Assert.Equal(gold, Gold);
            // Ends after eight levels or as soon as the last one is passed, so the final evening
            // may be shorter.
            for (var i = 0; i < LevelsOfAnEvening && !isOver; i++)
            {
                WinNextLevel(rig);
                isOver = GameSave.Current.Get<RestaurantProfile>().MaxPassLevelId == LastLevel;
            }
            Assert.Empty(rig.Errors);
            var dishes = GameConfig.Current.Get<DishConfig>().Entries.Where(dish => dish.MinLevel <= LastLevel);
            // Every dish available up to the last level must have been served at least once, which
            // can be judged only when the campaign is over.
            if (isOver) Assert.Empty(dishes.Select(dish => dish.Id).Except(served));
            gold = Gold;
            // Runs while the rig still exists; it is disposed of at the end of this round, before
            // the next evening opens the folder.
            ApplicationEventsDispatcher.OnApplicationQuit();
        }
    }

    static void WinNextLevel(GameRig rig)
    {
        rig.Run(2).Tap("CompRestaurantPanel/BtnPlay").Run(1.5);
        rig.Tap("PreparationWindow/BtnPlay");
        // Taken before the level is played, so the later difference is what it earned: 120 before
        // and 150 after must appear as +30.
        var gold = Gold;
        LevelTrial.Play(rig.Game, new(0.8f));
        rig.Run(13);
        var result = Assert.IsAssignableFrom<GameWinWindowBase>(UISystem.Current.GetTopWindow());
        Assert.Contains($"+{Gold - gold}", Texts(result));
        rig.Tap("BtnNext").Run(4).TapThroughUnlocks();
        // One pass handles a piggy bank followed by a rating window. The second is for the other
        // order, when the piggy bank appears only after the rating is closed.
        for (var offers = 0; offers < 2; offers++)   // both may be due after the bonus level
        {
            if (UISystem.Current.GetTopWindow() is PiggyBankWindow) rig.Tap("BtnBuy").Run(5);
            if (UISystem.Current.GetTopWindow() is not RateUs.RateUsWindow rating) continue;
            rating.CloseWindow();
            rig.Run(4).TapThroughUnlocks();
        }
        // The way on may end in the preparation of the next level; going back gives every round
        // the same starting point.
        if (UISystem.Current.GetTopWindow() is PreparationWindow) rig.Tap("PreparationWindow/CompTopContent/BtnBack").Run(1);
        Assert.Contains($"{Gold}", Texts(Assert.IsType<MainWindow>(UISystem.Current.GetTopWindow())));
    }

    /// <summary>
    /// Walks down the tree of components. Text is matched first and yields its value, other
    /// components are searched in turn, and anything else adds nothing.
    /// </summary>
    static IEnumerable<string> Texts(UIComponent parent) =>
        parent.Children.SelectMany(child => child switch { Text text => [text.Value], UIComponent component => Texts(component), _ => [] });
}
