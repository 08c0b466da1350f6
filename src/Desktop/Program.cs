using System.CommandLine;

namespace Torvik.Quenbar.Desktop;

static class Program
{
    static readonly Option<DirectoryInfo?> DataFolder = new("--data")
    {
        Description = "Keeps saves, settings and logs in this folder",
        Recursive = true
    };

    static readonly Option<Painting> Painter = new("--painter")
    {
        Description = "Who paints the window, should the graphics card's driver be faulty"
    };

    static int Main(string[] arguments)
    {
        var root = new RootCommand("Quenbar, a cooking game") { DataFolder, Painter };
        root.SetAction(parsed => Play(FolderOf(parsed), parsed.GetValue(Painter)));
        root.Add(BenchCommand.Create());
        root.Add(PlanCommand.Create());
        root.Add(PlayCommand.Create());
        return root.Parse(arguments).Invoke();
    }

    internal static string FolderOf(ParseResult parsed) =>
        parsed.GetValue(DataFolder)?.FullName
        ?? Path.Combine(
            Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "Quenbar");

    static int Play(string folder, Painting painting)
    {
        using var log = new LogFile(folder);
        using var game = new Game(new()
        {
            Log = log,
            DataFolder = folder,
            Deterministic = false,
            Seed = Environment.TickCount,
            WallClock = () => DateTimeOffset.UtcNow
        });
        if ((game.Content.Problem ?? LostFile(game) ?? game.Data.Claim()) is { } problem) return Refuse("Quenbar cannot start: " + problem);
        try
        {
            using var window = new GameWindow(game, "Quenbar", painting);
            using var sound = SoundCard.Open(game);
            PlayLoop.Run(game, window);
            return 0;
        }
        catch (CannotPlayException error) { return Refuse(error.Message); }
    }

    /// <summary>The game goes on without most files, but not without these.</summary>
    static string? LostFile(Game game)
    {
        foreach (var address in (ReadOnlySpan<string>)[SceneManagerUtility.TemplateOf(SharedConsts.SceneNameGameStart), UIData.Address])
            if (game.Content.Node(address) == null) return $"its file '{address}' is missing or damaged";
        return null;
    }

    /// <summary>Says in one line why there is nothing to do.</summary>
    internal static int Refuse(string why)
    {
        Console.Error.WriteLine(why.ReplaceLineEndings(" "));
        return 1;
    }
}
