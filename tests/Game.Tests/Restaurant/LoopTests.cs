using Torvik.Quenbar.Main.UI;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Restaurant.Screens;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Tests.Restaurant;

/// <summary>From the street into a level and back, by taps alone.</summary>
public class LoopTests
{
    const int FoodTruck = 41001001;

    static PersistenceProfile Cards => GameSave.Current.Get<PersistenceProfile>();

    static GameRig OnTheStreet(string? data = null)
    {
        var rig = GameRig.Start(data);
        SceneManagerUtility.LoadScene(SharedConsts.SceneNameGameStart);
        Until<MainWindow>(rig);
        return rig;
    }

    static void Until<T>(GameRig rig, double seconds = 20) where T : UIWindowView
    {
        for (var left = seconds; left > 0; left -= 0.1)
        {
            if (UISystem.Find()?.GetTopWindow() is T && UITouchController.IsEnabled && !Game.Current.Get<SceneSwitch>().IsRunning) { rig.Run(1); return; }
            rig.Run(0.1);
        }
        Assert.Fail($"{typeof(T).Name} does not come; on top is {UISystem.Find()?.GetTopWindow()?.GetType().Name}\n{string.Join('\n', rig.Errors)}");
    }

    static void StartLevel(GameRig rig)
    {
        rig.Tap("CompRestaurantPanel/BtnPlay");
        Until<PreparationWindow>(rig);
        rig.Tap("PreparationWindow/BtnPlay");
        for (var i = 0; i < 300 && LevelManager.Instance is not { IsRunning: true }; i++) rig.Run(0.1);
    }

    [Fact]
    public void A_won_level_pays_once_gives_its_card_back_and_leads_to_the_next()
    {
        using var rig = OnTheStreet();
        rig.Shot("street");
        StartLevel(rig);
        Assert.Equal(2, Cards.GetCardCount(FoodTruck));
        LevelTrial.Play(rig.Game, new(0.7f));
        Until<GameWinWithSinglePlayerWindow>(rig);
        rig.Run(6).Shot("win");
        var gold = GameSave.Current.Get<ConsumablesProfile>().GetCount(SharedConsts.CoinId);
        Assert.True(gold > 0);
        rig.Tap("BtnNext");
        Until<MainWindow>(rig);
        rig.Shot("next");
        Assert.Equal((3, gold), (Cards.GetCardCount(FoodTruck), GameSave.Current.Get<ConsumablesProfile>().GetCount(SharedConsts.CoinId)));
        rig.Tap("CompRestaurantPanel/BtnPlay").Run(2);
        Assert.Equal(2, LevelInfo.Current.RegionLvl);
        Assert.Empty(rig.Errors);
    }
}
