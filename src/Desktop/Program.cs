using System.CommandLine;

namespace Torvik.Quenbar.Desktop;

static class Program
{
    static readonly Option<DirectoryInfo?> DataFolder = new("--data") { Description = "Keeps saves, settings and logs in this folder", Recursive = true };

    static int Main(string[] arguments)
    {
        var root = new RootCommand("Quenbar, a cooking game") { DataFolder };
        root.SetAction(parsed => Play(FolderOf(parsed)));
        root.Add(BenchCommand.Create());
        root.Add(PlanCommand.Create());
        root.Add(PlayCommand.Create());
        return root.Parse(arguments).Invoke();
    }

    internal static string FolderOf(ParseResult parsed) =>
        parsed.GetValue(DataFolder)?.FullName
        ?? Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "Quenbar");

    static int Play(string folder)
    {
        using var log = new LogFile(folder);
        using var game = new Game(new() { Log = log, DataFolder = folder, Deterministic = false, Seed = Environment.TickCount, WallClock = () => DateTimeOffset.UtcNow });
        if ((game.Content.Problem ?? ProblemOf(game.Data)) is { } problem) return Refuse(problem);
        try
        {
            using var window = new GameWindow(game, "Quenbar");
            using var sound = SoundCard.Open(game);
            PlayLoop.Run(game, window);
            return 0;
        }
        catch (InvalidOperationException error) when (error.Message.StartsWith("Quenbar", StringComparison.Ordinal)) { return Refuse(error.Message); }
    }

    static string? ProblemOf(DataFolder data)
    {
        try { return data.TryClaim() ? null : "Quenbar is open already"; }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { return "Quenbar cannot save there: " + error.Message; }
    }

    static int Refuse(string why)
    {
        Console.Error.WriteLine(why.ReplaceLineEndings(" "));
        return 1;
    }
}
