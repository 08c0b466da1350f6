/*
 * Photographs the screens round a level: the street, the scores, the preparation, the settings,
 * the pause and the ways a level ends. Exhibits outside a level go through Prepare, mostly by way
 * of Open, which writes progress into the current save and chooses a level before a window is
 * made. Those inside a level go through Begin, which waits until LevelTrial has opened it, and
 * then let a scripted player or plain taps bring up the window. The save and LevelInfo are shared
 * by all of them, so state has to be set before the window that shows it opens.
 */
using Torvik.Quenbar.Main.UI;
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Restaurant.Screens;

namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>The screens round a level, with a player who has come some way.</summary>
public static class Screens
{
    const int Level = 21001005;

    [Exhibit("Screens/Street")]
    public static void Street(Showcase show)
    {
        var main = Open<MainWindow>(show);
        main.OnDisplay();
        show.Run(1).Shot();
        show.Drag(new(800, 900), new(260, 900)).Run(0.8).Shot("next door");
        // Runs for 3, 4 and 5, so with the swipe above the street is dragged four times to the
        // left in all.
        for (var house = 3; house <= 5; house++) show.Drag(new(800, 900), new(260, 900)).Run(0.8);
        show.Shot("end of the street");
        show.Drag(new(200, 1900), new(700, 1900)).Run(0.8).Shot("locked page");
    }

    /// <summary>A second restaurant opens; the first one has been played through.</summary>
    [Exhibit("Screens/New restaurant")]
    public static void NewRestaurant(Showcase show)
    {
        // The whole region is marked as passed before the window opens. Open then calls Prepare,
        // which reports its own four levels once more with their own stars.
        foreach (var level in GameConfig.Current.Get<LevelConfig>().GetLevelsByRegion(1))
            GameSave.Current.Get<RestaurantProfile>().UpdatePassedLevel(level.Id, 2, 50, 4);
        Open<MainWindow>(show).OnDisplay();
        show.Run(0.6).Shot("all passed");
        // The entry is unlocked before the message about the same id goes out, so that whoever
        // handles the message already finds it unlocked.
        EntryUnlockHelper.AddUnlockEntryId(26000002);
        UISystemEventDefine.CloseUnlockWindow.SendEventMessage(26000002);
        show.Strip("opens", 5).Run(2).Shot();
    }

    [Exhibit("Screens/Levels")]
    public static void Levels(Showcase show)
    {
        Open<LevelScoreWindow>(show, new LevelScoreWindowData(26000001));
        show.Shot();
    }

    [Exhibit("Screens/Preparation")]
    public static void Preparation(Showcase show)
    {
        Prepare();
        PreparationWindow.Open();
        show.Run(0.05).Strip("opens", 0.8).Run(1);
        show.Shot();
        show.TapAt(new(620, 1700)).Run(0.5).Shot("useless card").Shown<CommonBubbleTipsComponent>("CompCardLockTips");
        show.TapAt(new(820, 1700)).Strip("choice", 0.6);
        // PreparationWindow.Open takes no level, so each round clears the windows and sets
        // LevelInfo first. Prepare is not repeated, as the progress in the save stays.
        foreach (var level in (ReadOnlySpan<int>)[21001012, 21001014, 21001015])
        {
            UISystem.Current.DestroyAllWindows();
            LevelInfo.Current.LevelId = level;
            PreparationWindow.Open();
            show.Run(1.2).Shot($"{level}");
        }
    }

    [Exhibit("Screens/Settings")]
    public static void Settings(Showcase show)
    {
        // LogIn stands in the argument, so it is done before Open prepares the save and makes the
        // window.
        Open<MainWindow>(show.LogIn()).OnDisplay();
        show.Tap("BtnCollection").Run(0.5).Shot("menu").Tap("BtnSettings").Run(1).Shot();
        show.Tap("BtnDeleteAccount").Run(1).Shot("delete");
    }

    /// <summary>A level from its goal to the pause.</summary>
    [Exhibit("Screens/Pause")]
    public static void Pause(Showcase show)
    {
        Begin(show, 21001001);
        show.Run(0.2).Strip("opening", 3);
        show.Run(2);
        LevelManager.Instance!.OpenPauseWindow();
        show.Run(1).Shot();
        show.Tap("BtnQuit").Run(1).Shot("quit");
        show.Tap("BtnYes").Run(0.3).Strip("gave up", 4);
    }

    [Exhibit("Screens/Leave")]
    public static void Leave(Showcase show)
    {
        Begin(show, 21001001);
        UIWindowHelper.Open(nameof(GameLeaveWindow));
        show.Run(1.2).Shot();
    }

    [Exhibit("Screens/Win")]
    public static void Win(Showcase show)
    {
        Begin(show, 21001001);
        LevelTrial.Play(show.Game, new(0.7f));
        show.Run(0.7).Strip("banner", 2.4);
        show.Run(0.4).Strip("stars", 2.4).Run(1.5).Strip("flights", 1.2).Run(0.4);
        show.Run(2).Shot();
    }

    [Exhibit("Screens/Fail")]
    public static void Fail(Showcase show)
    {
        Begin(show, 21001006);
        LevelTrial.Play(show.Game, new(3) { IsCareless = true });
        show.Strip("reason", 5);
        show.Run(3).Shot();
    }

    [Exhibit("Screens/Win dishes")]
    public static void WinDishes(Showcase show)
    {
        Begin(show, 21001003);
        LevelTrial.Play(show.Game, new(0.7f));
        show.Run(11).Shot();
    }

    /// <summary>Nothing may burn in this level. A shield keeps the card.</summary>
    [Exhibit("Screens/Burnt")]
    public static void Burnt(Showcase show)
    {
        Begin(show, 21001012);
        // The shield is switched on after the level has begun and before the careless player's
        // first tick, so it is in force before anything can burn.
        GameSave.Current.Get<PersistenceProfile>().IsUsedBoosterShield = true;
        var player = new ScriptedPlayer(4) { IsCareless = true };
        // The player ticks during this wait only; once the hint is the top window he stops, and
        // the strip films the hint undisturbed.
        show.Until(() => UISystem.Current.GetTopWindow() is GameFailReasonHintWindow, 200, player.Tick);
        show.Strip("reason", 4);
        // DeclineOffer takes the player's place as the action of each frame, and leads from the
        // hint to the window of the failed level.
        show.Until(() => UISystem.Current.GetTopWindow() is GameFailWithSinglePlayerWindow, eachFrame: LevelTrial.DeclineOffer);
        show.Strip("shield", 3, new(60, 1400, 1020, 2040)).Shot();
    }

    static void Begin(Showcase show, int level) => show.Await(LevelTrial.Open(level));

    /// <summary>
    /// Prepares the save, starts the opening and lets 1.5 pass before it reads the result. The time
    /// does two jobs: the window gets loaded, and its entrance is over when the caller takes a
    /// first shot.
    /// </summary>
    static T Open<T>(Showcase show, object? data = null) where T : UIWindowView
    {
        Prepare();
        var opening = UISystem.Current.Open<T, object?>(data);
        show.Run(1.5);
        return opening.Result;
    }

    /// <summary>A player with some levels won, and the next one chosen.</summary>
    static void Prepare()
    {
        // Levels 21001001 to 21001004 are reported as passed, and the constant Level, 21001005, is
        // the one that follows them.
        var progress = GameSave.Current.Get<RestaurantProfile>();
        foreach (var (level, stars) in (ReadOnlySpan<(int, int)>)[(21001001, 3), (21001002, 2), (21001003, 3), (21001004, 1)])
            progress.UpdatePassedLevel(level, stars, 50, 4);
        LevelInfo.Current.LevelId = Level;
    }
}
