/*
 * Reads the gallery's command line and runs the chosen command on the exhibits whose names contain
 * a filter. Main ties the arguments and options to the commands list, shoot, open and bench, and
 * returns the exit code. Find picks the exhibits for list, shoot and open, and an empty result
 * makes these three return 1. Shoot works through Each, while Open hands the whole list to a Tour.
 */
using System.CommandLine;
using Torvik.Quenbar.Desktop;

namespace Torvik.Quenbar.Gallery;

static class Program
{
    static int Main(string[] arguments)
    {
        var filter = new Argument<string>("filter")
        {
            DefaultValueFactory = _ => "",
            Description = "Only exhibits whose name contains this"
        };
        var folder = new Argument<DirectoryInfo>("folder");
        var small = new Option<bool>("--small") { Description = "At 45 percent, as most players see it" };
        var width = new Option<int?>("--width") { Description = "Width of the pictures in pixels; 458 is the window on a laptop" };

        var height = new Option<int>("--height")
        {
            Description = "Height of the stage, from 2200 to 2500",
            DefaultValueFactory = _ => (int)View.DesignHeight
        };

        var list = new Command("list", "Names every exhibit") { filter };
        list.SetAction(parsed => Each(parsed.GetValue(filter)!, exhibit => Console.WriteLine(exhibit.Name)));

        var shoot = new Command("shoot", "Saves pictures of exhibits") { folder, filter, small, width, height };
        // An explicit width wins over --small: with --width 458 --small the pictures are 458 wide.
        // Without a width, --small takes 45 percent of the stage's width, cut down to whole
        // pixels.
        shoot.SetAction(
            parsed =>
                Shoot(
                    parsed.GetValue(folder)!.FullName, parsed.GetValue(filter)!,
                    parsed.GetValue(width) ?? (int)(View.Width * (parsed.GetValue(small) ? 0.45f : 1)), parsed.GetValue(height)));

        var data = new Option<DirectoryInfo?>("--data") { Description = "Uses and changes the save in this folder" };

        var open = new Command("open", "Shows exhibits in a window, one after the other; the same without any command") { filter, data };
        open.SetAction(parsed => Open(parsed.GetValue(filter)!, parsed.GetValue(data)?.FullName));

        var bench = new Command("bench", "Measures the busiest frames and the opening of every window") { filter };
        bench.SetAction(parsed => Bench.GalleryBench.Run(parsed.GetValue(filter)!));

        var root = new RootCommand("Everything that the game shows, one thing at a time") { open, list, shoot, bench };
        // Without a command the program does the same as "open", but with no save folder passed
        // on.
        root.SetAction(_ => Open("", null));
        return root.Parse(arguments).Invoke();
    }

    static int Shoot(string folder, string filter, int width, int height)
    {
        var failed = 0;
        // The catch stands inside the loop body, so an exhibit that throws is counted and the next
        // one is still shown.
        var code = Each(filter, exhibit =>
        {
            try
            {
                // The height is scaled by the same factor as the width and rounded up, so a stage
                // 2400 high at half the width gives 1200. The cast keeps the division from
                // dropping the fraction before the rounding.
                foreach (var fault in exhibit.Show(folder, width, (int)Math.Ceiling(height * width / (double)View.Width)))
                {
                    failed++;
                    Console.Error.WriteLine($"{exhibit.Name}: {fault}");
                }
            }
            catch (Exception error)
            {
                failed++;
                Console.Error.WriteLine($"{exhibit.Name}: {error}");
            }
        });
        // Two faults in one exhibit and an exception in another make three failures, but the exit
        // code is still 1. With no failure, the code of Each stands, which is 1 when nothing was
        // found.
        return failed == 0 ? code : 1;
    }

    static int Open(string filter, string? data)
    {
        var found = Find(filter);
        if (found.Count == 0) return 1;
        Console.WriteLine(Tour.Keys);
        try
        {
            // The tour is created inside the try, so a CannotPlayException from its constructor
            // also ends as a plain message and exit code 1.
            using var tour = new Tour(found, data);
            tour.Run();
            return 0;
        }
        catch (CannotPlayException error)
        {
            Console.Error.WriteLine(error.Message);
            return 1;
        }
    }

    /// <returns>The program's exit code: 1 when there is none.</returns>
    static int Each(string filter, Action<Exhibit> act)
    {
        var found = Find(filter);
        found.ForEach(act);
        return found.Count == 0 ? 1 : 0;
    }

    /// <summary>
    /// Ignores case. The message about an empty result is written here, so callers need only turn
    /// it into an exit code.
    /// </summary>
    static List<Exhibit> Find(string filter)
    {
        var found = Exhibit.All.Where(exhibit => exhibit.Name.Contains(filter, StringComparison.OrdinalIgnoreCase)).ToList();
        if (found.Count == 0) Console.Error.WriteLine($"No exhibit is called '{filter}'");
        return found;
    }
}
