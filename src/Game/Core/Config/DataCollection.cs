using System.Globalization;

namespace Torvik.Quenbar.Common.DataConfiguration;

public interface IDataCollection
{
    string IdPrefix { get; }

    DataEntry? Query(int id);
}

/// <summary>A table of any row class.</summary>
public abstract class AbstractDataCollection : IDataCollection
{
    /// <summary>The first two digits of the first row's id, or <see cref="NoPrefix"/>.</summary>
    public abstract string IdPrefix { get; }

    /// <summary>The class of the rows.</summary>
    public abstract Type EntryType { get; }

    public abstract DataEntry? Query(int id);

    public abstract void Clear();

    public abstract void Add(DataEntry entry);

    /// <summary>Begins no number, so a table without rows is never chosen by an id.</summary>
    protected const string NoPrefix = "NA";
}

/// <summary>
/// A table. Its rows lie in the text Tables/ + the class name without "Config"; fields of its own that hold for the
/// whole table stand there in an element without an id.
/// </summary>
public abstract class DataCollection<T> : AbstractDataCollection where T : DataEntry
{
    public readonly List<T> Entries = [];

    public override Type EntryType => typeof(T);

    /// <summary>One object, because the content build asks from several cores: an id must never meet an older text.</summary>
    sealed record KnownPrefix(int FirstId, string Text);

    KnownPrefix _prefix = new(0, NoPrefix);

    public override string IdPrefix
    {
        get
        {
            if (Entries.Count == 0) return NoPrefix;
            var known = _prefix;   // asked for in every frame
            if (known.FirstId != Entries[0].Id) _prefix = known = new(Entries[0].Id, PrefixOf(Entries[0].Id));
            return known.Text;
        }
    }

    static string PrefixOf(int id) => id.ToString(CultureInfo.InvariantCulture) is { Length: > 1 } text ? text[..2] : NoPrefix;

    public T? QueryById(int id)
    {
        foreach (var entry in Entries) if (entry.Id == id) return entry;
        return null;
    }

    public override DataEntry? Query(int id) => QueryById(id);

    public override void Clear() => Entries.Clear();

    public override void Add(DataEntry entry) => Entries.Add((T)entry);
}
