using System.Globalization;
using System.Runtime.ExceptionServices;

namespace Torvik.Quenbar.Common.DataConfiguration;

/// <summary>All tables of the game. A row is found by its id alone, a table by its class.</summary>
public sealed class GameConfig
{
    /// <summary>Where ids of two tables begin alike, the earlier table answers.</summary>
    public readonly List<AbstractDataCollection> DataCollection = [];

    public static GameConfig Current => PersistentObjectLocator.Get<GameConfig>();

    /// <summary>Reads every table that the code knows; one without a text stays empty.</summary>
    public static GameConfig Load()
    {
        var config = new GameConfig();
        var content = Game.Current.Content;
        // The first reading of each class is slow, and the player waits for it: all cores share the work.
        var tables = TableReader.TableClasses.AsParallel().AsOrdered().Select(type => TableReader.Read(type, content));
        try { config.DataCollection.AddRange(tables); }
        catch (AggregateException errors) { ExceptionDispatchInfo.Throw(errors.InnerExceptions[0]); }
        return config;
    }

    /// <summary>The table of exactly this class. Every table class of the game is listed; any other gives null.</summary>
    public T Get<T>() where T : AbstractDataCollection
    {
        foreach (var table in DataCollection) if (table.GetType() == typeof(T)) return (T)table;
        return null!;
    }

    public DataEntry? QueryById(int id) => GetCollection(id)?.Query(id);

    public T? QueryById<T>(int id) where T : DataEntry => QueryById(id) as T;

    public IDataCollection? GetCollection(int id)
    {
        Span<char> digits = stackalloc char[11];
        id.TryFormat(digits, out _, default, CultureInfo.InvariantCulture);
        foreach (var table in DataCollection)
            if (((ReadOnlySpan<char>)digits).StartsWith(table.IdPrefix, StringComparison.Ordinal)) return table;
        return null;
    }
}
