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
        Prepare(show);
        Open<PreparationWindow>(show);
        show.Shot();
    }

    static T Open<T>(Showcase show, object? data = null) where T : UIWindowView
    {
        Prepare(show);
        var opening = UISystem.Current.Open<T, object?>(data);
        show.Run(1.5);
        return opening.Result;
    }

    /// <summary>A player with some levels won, and the next one chosen.</summary>
    static void Prepare(Showcase show)
    {
        if (UISystem.Find() != null) return;
        Work.Start(BootStrap.Boot, nameof(Screens));
        show.Run(0.2);
        var progress = GameSave.Current.Get<RestaurantProfile>();
        foreach (var (level, stars) in (ReadOnlySpan<(int, int)>)[(21001001, 3), (21001002, 2), (21001003, 3), (21001004, 1)]) progress.UpdatePassedLevel(level, stars, 50, 4);
        LevelInfo.Current.LevelId = Level;
    }
}
