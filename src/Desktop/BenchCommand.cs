using System.CommandLine;
using System.Diagnostics;
using System.Globalization;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Desktop;

/// <summary>Prints what a frame costs, one name and value a line.</summary>
static class BenchCommand
{
    const int Frames = 600;
    public const int WarmUp = 1800;   // by then everything has been seen and heard once
    public const int BusyLevel = 21001009;

    /// <summary>Of each later restaurant the rush, with all its dishes, tips and the thief.</summary>
    static readonly int[] RushLevels = [21002014, 21003014, 21004014];

    public static Command Create()
    {
        var command = new Command("bench", "Measures the game on this computer");
        command.SetAction(_ => Run());
        return command;
    }

    static int Run()
    {
        var (start, main, level, slowestLevel, slowest) = StartBench.Measure();   // first: it counts from the start of the process
        Print("first_frame_ms", start);
        Print("main_screen_ms", main);
        Print("level_load_ms", level);
        Print("level_load_ms_slowest", slowestLevel);
        Print("slowest_frame_ms", slowest);
        var (usual, large) = (Measure(720, 1560, BusyLevel), Measure(1080, 2340, BusyLevel));
        Print("frame_ms_720x1560", usual.Time);
        Print("frame_ms_1080x2340", large.Time);
        Print("alloc_bytes_per_frame", usual.Allocated);
        Print("alloc_bytes_per_frame_mean", usual.MeanAllocated);
        var kitchens = Array.ConvertAll(RushLevels, id => (Id: id, Frame: Measure(720, 1560, id, BuyEverything)));
        var busiest = kitchens.MaxBy(kitchen => kitchen.Frame.Time);
        Print("busiest_kitchen_level", busiest.Id);
        Print("busiest_kitchen_frame_ms_720x1560", busiest.Frame.Time);
        Print("busiest_kitchen_alloc_bytes_per_frame", kitchens.Max(kitchen => kitchen.Frame.Allocated));
        var (card, slowestCard) = CardBench.Measure(720, 1560);
        Print("boss_card_frame_ms_720x1560", card.Time);
        Print("boss_card_frame_ms_slowest_card", slowestCard);
        Print("boss_card_alloc_bytes_per_frame", card.Allocated);
        var road = RoadBench.Measure(720, 1560);
        Print("road_scroll_frame_ms_720x1560", road.Usual);
        Print("road_scroll_slowest_frame_ms", road.Slowest);
        Print("road_scroll_alloc_bytes_per_frame", road.Allocated);
        Print("memory_mb", Process.GetCurrentProcess().WorkingSet64 / 1048576.0);
        return 0;
    }

    static void BuyEverything(LevelEntry level) => LevelTrial.Upgrade(level.Region, item => item.MaxLevel);

    /// <summary>A level in full swing; what the player's hands cost does not count.</summary>
    /// <returns>
    /// Milliseconds and allocated bytes of the middle frame, and the bytes of the mean one, in which guests come and dishes are made.
    /// </returns>
    static (double Time, double Allocated, double MeanAllocated) Measure(
        int width, int height, int levelId, Action<LevelEntry>? change = null)
    {
        using var game = new Game(new() { Screen = (width, height) }).WithSeasonedPlayer();
        using var screen = new Screen(width, height);
        Action<Painter> scene = game.Draw;
        var player = new ScriptedPlayer(0.9f);
        for (var opened = LevelTrial.Open(levelId, change: change); !opened.IsCompleted;) game.Step();
        var (times, allocated) = (new double[Frames], new double[Frames]);
        for (var i = -WarmUp; i < Frames; i++)
        {
            player.Tick();
            var (before, began) = (GC.GetTotalAllocatedBytes(precise: i >= 0), Stopwatch.GetTimestamp());
            game.Step();
            screen.Draw(scene, game.View.Scale, game.Frame);
            if (i < 0) continue;
            times[i] = Stopwatch.GetElapsedTime(began).TotalMilliseconds;
            allocated[i] = GC.GetTotalAllocatedBytes(precise: true) - before;
        }
        Array.Sort(times);
        Array.Sort(allocated);
        return (times[Frames / 2], allocated[Frames / 2], allocated.Average());
    }

    static void Print(string name, double value) => Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{name} {value:0.##}"));
}
