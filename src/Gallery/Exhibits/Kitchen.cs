using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>A level as it is played.</summary>
public static class Kitchen
{
    [Exhibit("Kitchen/Level")]
    public static void Level(Showcase show)
    {
        Open(show, 21001009);
        var player = new ScriptedPlayer(0.9f);
        for (var moment = 1; moment <= 6; moment++)
        {
            for (var frame = 0; frame < 300; frame++)
            {
                player.Tick();
                show.Game.Step();
            }
            show.Shot($"{moment}");
        }
    }

    static void Open(Showcase show, int level, bool withWindows = true)
    {
        var opened = LevelTrial.Open(level, withWindows);
        while (!opened.IsCompleted) show.Game.Step();
        opened.GetAwaiter().GetResult();
    }
}
