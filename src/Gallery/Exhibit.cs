using System.Reflection;
using Torvik.Quenbar.Desktop;
using Torvik.Quenbar.Services.Ads;

namespace Torvik.Quenbar.Gallery;

/// <summary>Marks a method that builds something to look at. Its name is a path such as "Kit/Buttons".</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ExhibitAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}

/// <summary>Whoever looked on has seen enough, wherever the exhibit is.</summary>
sealed class VisitorLeftException : OperationCanceledException;

public sealed record Exhibit(string Name, Action<Showcase> Build)
{
    public static IReadOnlyList<Exhibit> All { get; } =
        [.. from type in typeof(Exhibit).Assembly.GetTypes()
            from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public)
            let mark = method.GetCustomAttribute<ExhibitAttribute>()
            where mark != null
            orderby mark.Name
            select new Exhibit(mark.Name, method.CreateDelegate<Action<Showcase>>())];

    /// <summary>Builds it in a game of its own and returns the faults that were logged.</summary>
    /// <param name="opened">Is told the name of every window that opens.</param>
    public IReadOnlyList<string> Show(string? folder, int width = 1080, int height = 2340, Action<string>? opened = null) =>
        Show((width, height), game =>
        {
            UISystem.Current.Opening += opened;
            return new(game, Name, folder);
        });

    /// <param name="open">Makes the showcase that it is built in.</param>
    /// <param name="data">Folder of a player's save; else a new player's.</param>
    internal IReadOnlyList<string> Show((int Width, int Height) screen, Func<Game, Showcase> open, string? data = null)
    {
        var log = new MemoryLog();
        using var game = new Game(new() { Screen = screen, Log = log, DataFolder = data }).WithSeasonedPlayer();
        if (data != null && game.Data.Claim() is { } problem)
            throw new CannotPlayException("The gallery cannot open that save: " + problem);
        SteppedServer.Connect(game);
        PersistentObjectsLoader.Initialize().GetAwaiter().GetResult();   // tables, save and windows, as in the game
        AdsProvider.Instance.Initialize("");
        using var showcase = open(game);
        try
        {
            Build(showcase);
            showcase.Stay();
        }
        catch (VisitorLeftException) { ApplicationEventsDispatcher.OnApplicationQuit(); }
        return log.Errors;
    }
}
