using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>Guests on their way to the counter and back.</summary>
public static class Arrivals
{
    static readonly Box Counter = new(0, 560, 1080, 1180);

    [Exhibit("Kitchen/Arrival")]
    public static void Arrival(Showcase show)
    {
        var opened = LevelTrial.Open(21001009, withWindows: false);
        while (!opened.IsCompleted) show.Game.Step();
        opened.GetAwaiter().GetResult();
        show.Run(1.4).Strip("in", 1.2, new(0, 600, 560, 1180)).Run(20).Strip("wait", 1, Counter).Run(12).Strip("leave", 2, Counter);
    }
}
