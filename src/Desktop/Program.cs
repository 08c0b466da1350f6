/*
 * Starts the program: Main reads the command line and runs either a subcommand or, without one,
 * the game itself. Play opens the data folder, log, game, server choice, window and sound one
 * after the other, stays in PlayLoop until the player leaves, and lets them go in reverse order. A
 * reason not to play arrives as a CannotPlayException, a failed save as a returned text.
 * PlayOrTellWhyNot turns both into one line on the error stream, a message box and exit code 1.
 */
using System.CommandLine;
using System.CommandLine.Parsing;

namespace Torvik.Quenbar.Desktop;

static class Program
{
    /// <summary>
    /// The option objects are also the keys by which the parsed values are read later, so these
    /// same instances must be added to the root command.
    /// </summary>
    static readonly Option<DirectoryInfo?> Folder = new("--data") { Description = "Keeps saves, settings and logs in this folder" };

    static readonly Option<Painting> Painter = new("--painter")
    {
        Description = "Who paints the window, should the graphics card's driver be faulty"
    };

    static readonly Option<bool> Verbose = new("--verbose") { Description = "Logs every tap, sound and effect too" };

    static int Main(string[] arguments)
    {
        Terminal.Join();
        var root = new RootCommand("Quenbar, a cooking game") { Folder, Painter, Verbose };
        SettingOptions.AddTo(root);
        root.SetAction(PlayOrTellWhyNot);
        root.Add(BenchCommand.Create());
        root.Add(PlanCommand.Create());
        root.Add(PlayCommand.Create());
        // This comes after the last Add, since a command added later would miss the check.
        foreach (var command in root.Subcommands) command.Validators.Add(RefuseOptionsOfTheGame);
        return root.Parse(arguments).Invoke();
    }

    /// <summary>Before a command's name they would be read and ignored.</summary>
    static void RefuseOptionsOfTheGame(CommandResult command)
    {
        // Implicit options only carry their default and were not typed, so they are no error. With
        // --verbose before plan, the player reads "'plan' takes no --verbose."
        foreach (var given in ((CommandResult)command.Parent!).Children.OfType<OptionResult>().Where(option => !option.Implicit))
            command.AddError($"'{command.Command.Name}' takes no {given.Option.Name}.");
    }

    /// <summary>Says in one line why there is nothing to do.</summary>
    internal static int Refuse(string why)
    {
        Console.Error.WriteLine(why.ReplaceLineEndings(" "));
        return 1;
    }

    static int PlayOrTellWhyNot(ParseResult parsed)
    {
        string? problem;
        try { problem = Play(parsed); }
        catch (CannotPlayException error) { problem = error.Message; }
        // By now Play has been left and its window is closed, whichever way the problem came.
        if (problem == null) return 0;
        var failed = Refuse(problem);
        MessageBox.Show(problem);   // whoever started it by a double click has no terminal
        return failed;
    }

    /// <returns>What the player must still be told when the window has closed, or null.</returns>
    static string? Play(ParseResult parsed)
    {
        using var data = new DataFolder(FolderOf(parsed));
        // before the log is opened: it may be that of a game that is running
        if (data.Claim() is { } taken) throw CannotPlayException.AtStart(taken);
        using var log = new LogFile(data.Root, parsed.GetValue(Verbose));
        using var game = new Game(new()
        {
            Log = log,
            Data = data,
            Deterministic = false,
            Seed = Environment.TickCount,
            SystemLocale = SystemLocale.Ask(),
            WallClock = () => DateTimeOffset.UtcNow
        });
        game.Set(SettingOptions.Override(ReadSettings(data), parsed));
        // LostFile is asked only when the content itself reports no problem. Both come before the
        // window, so a damaged installation does not open one first.
        if ((game.Content.Problem ?? LostFile(game)) is { } problem) throw CannotPlayException.AtStart(problem);
        using var server = new ServerChoice(game);
        using var window = new GameWindow(game, "Quenbar", parsed.GetValue(Painter));
        using var sound = new SoundCard(game);
        window.FocusChanged += hasFocus => { if (hasFocus) sound.Seek(); };
        window.HiddenChanged += sound.Mute;
        window.SoundCardRemoved += sound.Doubt;
        PlayLoop.Run(game, window, server.AfterFrame);
        // Asked only after the loop, because leaving it triggers the last save, and that one can
        // fail too.
        return PersistentObjectLocator.Find<GameSave>()?.WriteError is { } error
            ? $"Quenbar could not save your progress: {error.Message}"
            : null;
    }

    static string FolderOf(ParseResult parsed)
    {
        if (parsed.GetValue(Folder) is { } given) return given.FullName;
        // DoNotVerify gives the path even when the folder does not exist yet; without it a new
        // user could get an empty text and be refused below.
        var home = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify);
        if (home.Length == 0) throw CannotPlayException.AtStart("this user has no folder for its files; name one with --data");
        return Path.Combine(home, "Quenbar");
    }

    static Settings ReadSettings(DataFolder data)
    {
        try { return Settings.Read(data); }
        catch (InvalidDataException error) { throw CannotPlayException.AtStart(error.Message); }
    }

    /// <summary>The game goes on without most files, but not without these.</summary>
    static string? LostFile(Game game)
    {
        foreach (var address in (ReadOnlySpan<string>)[SceneManagerUtility.TemplateOf(SharedConsts.SceneNameGameStart), UIData.Address])
            if (game.Content.Node(address) == null) return $"its file '{address}' is missing or damaged";
        return null;
    }
}
