using Torvik.Quenbar.Main.UI;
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
        show.Drag(new(800, 900), new(260, 900)).Run(0.8).Shot("coming soon");
        show.Drag(new(200, 1900), new(700, 1900)).Run(0.8).Shot("locked page");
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
        Open<PreparationWindow>(show);
        show.Shot();
    }

    [Exhibit("Screens/Settings")]
    public static void Settings(Showcase show)
    {
        Open<MainWindow>(show).OnDisplay();
        show.Tap("BtnCollection").Run(1).Shot();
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
        show.Tap("BtnQuit").Run(0.3).Strip("gave up", 4);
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

    /// <summary>Nothing may burn in this level.</summary>
    [Exhibit("Screens/Burnt")]
    public static void Burnt(Showcase show)
    {
        Begin(show, 21001012);
        var player = new ScriptedPlayer(2) { IsCareless = true };
        for (var frame = 0; frame < 60 * 120 && UISystem.Current.GetTopWindow() is not GameFailReasonHintWindow; frame++)
        {
            player.Tick();
            show.Game.Step();
        }
        show.Strip("reason", 7).Run(3).Shot();
    }

    static void Begin(Showcase show, int level)
    {
        var opened = LevelTrial.Open(level);
        while (!opened.IsCompleted) show.Game.Step();
        opened.GetAwaiter().GetResult();
    }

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
        var progress = GameSave.Current.Get<RestaurantProfile>();
        foreach (var (level, stars) in (ReadOnlySpan<(int, int)>)[(21001001, 3), (21001002, 2), (21001003, 3), (21001004, 1)]) progress.UpdatePassedLevel(level, stars, 50, 4);
        LevelInfo.Current.LevelId = Level;
    }
}
