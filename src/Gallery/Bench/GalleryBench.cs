using Torvik.Quenbar.Desktop;
using static Torvik.Quenbar.Desktop.BenchCommand;

namespace Torvik.Quenbar.Gallery.Bench;

/// <summary>Prints what frames and windows cost, one name and value a line. The game's own <c>bench</c> ends with it.</summary>
static class GalleryBench
{
    /// <summary>Once after so much compiling .NET halts everything for two frames. A player is still on the street then.</summary>
    const int AfterWarmUp = 1000;   // milliseconds

    const string Windows = "windows";

    static readonly (int, int) Usual = (720, 1560);
    static readonly (int, int) Large = (1080, 2340);

    static readonly (string Name, Func<FrameMeter, FrameCost> Play)[] Scenes =
    [
        ("waffle_house", meter => BusyScenes.Kitchen(meter, BusyLevel, isUpgraded: false)),
        ("noodle_house_rush", meter => BusyScenes.Kitchen(meter, 21002014, isUpgraded: true)),
        ("bakery_rush", meter => BusyScenes.Kitchen(meter, 21003014, isUpgraded: true)),
        ("lagoon_rush", meter => BusyScenes.Kitchen(meter, 21004014, isUpgraded: true)),
        ("boss_with_card", BusyScenes.BossWithCards),
        ("duel", BusyScenes.Duel),
        ("road_scroll", BusyScenes.Road),
        ("chat_scroll", BusyScenes.Chat),
    ];

    /// <param name="filter">Only the scenes whose name contains this; "window" stands for the windows.</param>
    /// <returns>The program's exit code.</returns>
    public static int Run(string filter)
    {
        var scenes = Array.FindAll(Scenes, scene => scene.Name.Contains(filter, StringComparison.OrdinalIgnoreCase));
        var withWindows = Windows.Contains(filter, StringComparison.OrdinalIgnoreCase);
        if (scenes.Length == 0 && !withWindows)
        {
            var names = string.Join(", ", Scenes.Select(scene => scene.Name).Append(Windows));
            Console.Error.WriteLine($"Nothing to measure is called '{filter}'. There are: {names}");
            return 1;
        }
        WarmUp.Run();   // as the game has done before anybody gets this far
        Thread.Sleep(AfterWarmUp);
        if (scenes.Length > 0) PrintFrames(scenes);
        if (withWindows) PrintWindows();
        return 0;
    }

    static void PrintFrames((string Name, Func<FrameMeter, FrameCost> Play)[] scenes)
    {
        var results = Array.ConvertAll(scenes, scene =>
        {
            var (middle, slowest) = Measure(scene.Play, Usual);
            Print($"{scene.Name}_frame_ms", middle.Time);
            Print($"{scene.Name}_slowest_frame_ms", slowest);
            Print($"{scene.Name}_alloc_bytes", middle.Allocated);
            return (Middle: middle, Slowest: slowest, IsLevel: !scene.Name.EndsWith("scroll"));
        });
        var heaviest = results.MaxBy(result => result.Middle.Time);
        Print("frame_ms_720x1560", heaviest.Middle.Time);
        Print("frame_ms_1080x2340", Measure(scenes[Array.IndexOf(results, heaviest)].Play, Large).Middle.Time);
        Print("slowest_frame_ms", results.Max(result => result.Slowest));
        Print("alloc_bytes_per_frame", results.Max(result => result.IsLevel ? result.Middle.Allocated : 0));
    }

    static (FrameCost Middle, double Slowest) Measure(Func<FrameMeter, FrameCost> play, (int, int) screen)
    {
        (FrameCost, double) result = default;
        var scene = new Exhibit("", show => result = (play((FrameMeter)show), ((FrameMeter)show).Slowest));
        Show(scene, screen, game => new FrameMeter(game));
        return result;
    }

    static void PrintWindows()
    {
        var times = new Dictionary<string, double>();
        foreach (var exhibit in Exhibit.All) Show(exhibit, Usual, game => new WindowMeter(game, times));
        var slowest = times.MaxBy(window => window.Value);
        var windows = typeof(UISystem).Assembly.GetTypes().Where(type => type.IsAssignableTo(typeof(IUIView)) && !type.IsAbstract);
        Print("windows_timed", times.Count);
        Console.WriteLine("windows_not_timed " + string.Join(' ', windows.Select(type => type.Name).Except(times.Keys).Order()));
        Print("slowest_window_ms", slowest.Value);
        Console.WriteLine($"slowest_window {slowest.Key}");
    }

    /// <summary>The garbage of the games before is not this one's to collect, and a game with a fault gives no figure.</summary>
    static void Show(Exhibit exhibit, (int, int) screen, Func<Game, Showcase> open)
    {
        GC.Collect();
        if (exhibit.Show(screen, open) is [var fault, ..]) throw new InvalidOperationException($"{exhibit.Name}: {fault}");
    }
}
