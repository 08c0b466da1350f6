using System.Diagnostics;
using Torvik.Quenbar.Player.Growth;

namespace Torvik.Quenbar.Desktop;

/// <summary>The trophy road, scrolled briskly from its foot to the league; every picture on the way is seen for the first time.</summary>
static class RoadBench
{
    const float UnitsPerFrame = 45;

    /// <returns>Milliseconds of the middle and of the slowest frame, and the bytes of the middle one.</returns>
    public static (double Usual, double Slowest, double Allocated) Measure(int width, int height)
    {
        using var game = new Game(new() { Screen = (width, height) }).WithSeasonedPlayer();
        using var screen = new Screen(width, height);
        Action<Painter> scene = game.Draw;
        PersistentObjectsLoader.Initialize().GetAwaiter().GetResult();
        var opening = UISystem.Current.Open<PlayerGrowthWindow>();
        for (var i = 0; i < 60 || !opening.IsCompleted; i++) DrawFrame();
        var pane = opening.GetAwaiter().GetResult().Content!.Child<VirtualList>("CompPanel/ListItem")!.Pane;
        var (times, allocated) = (new List<double>(), new List<double>());
        while (pane.Position.Y > 0)
        {
            var (before, began) = (GC.GetTotalAllocatedBytes(precise: true), Stopwatch.GetTimestamp());
            pane.Position -= new Vector2(0, UnitsPerFrame);
            DrawFrame();
            times.Add(Stopwatch.GetElapsedTime(began).TotalMilliseconds);
            allocated.Add(GC.GetTotalAllocatedBytes(precise: true) - before);
        }
        times.Sort();
        allocated.Sort();
        return (times[times.Count / 2], times[^1], allocated[allocated.Count / 2]);

        void DrawFrame()
        {
            game.Step();
            screen.Draw(scene, game.View.Scale, game.Frame);
        }
    }
}
