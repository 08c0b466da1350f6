/*
 * Reads the JSON files below Tables/ into the game's own table classes, so that rules can query
 * them. Of gives the same object for the same sources; the constructor fills Config table by table
 * through Read and collects what does not fit in Faults. RowsFitTheirClass puts these faults into
 * the report, and PlaceOf leads from a row back to its file and line.
 */
using System.Runtime.CompilerServices;
using System.Text.Json;
using Torvik.Quenbar.Common.DataConfiguration;
using Torvik.Quenbar.Common.Persistence;
using Torvik.Quenbar.ContentBuild.Data;

namespace Torvik.Quenbar.ContentBuild.Rules;

/// <summary>The authored tables as the game will know them. Each row remembers where it was written.</summary>
sealed class AuthoredTables
{
    static readonly ConditionalWeakTable<Sources, AuthoredTables> Known = [];

    /// <summary>
    /// Compared by reference, so that two rows with equal content keep their own places.
    /// </summary>
    readonly Dictionary<DataEntry, (string File, int Line)> _places = new(ReferenceEqualityComparer.Instance);

    AuthoredTables(Sources sources)
    {
        var files = sources.Files.Where(file =>
            file.StartsWith("Tables/", StringComparison.Ordinal) && file.EndsWith(".json", StringComparison.Ordinal))
            .ToLookup(file => file.Split('/')[1]);
        foreach (var type in TableReader.TableClasses)
        {
            var table = (AbstractDataCollection)Activator.CreateInstance(type)!;
            Config.DataCollection.Add(table);
            // The new report is thrown away: TextBuilder reads the tables' files with the real
            // one, and their reading faults would be told twice.
            var parts = files[TableReader.NameOf(type)].SelectMany(file => JsonParts.Read(sources, file, new()));
            // OrderBy takes in its whole input first, so all parts of the table are read, named
            // values included, before the first row is added.
            foreach (var row in parts.Select(part => Read(part, table)).OfType<DataEntry>().OrderBy(row => row.Id)) table.Add(row);
        }
        var names = TableReader.TableClasses.Select(TableReader.NameOf).ToHashSet();
        foreach (var folder in files.Where(folder => !names.Contains(folder.Key)))
            Faults.Add((folder.First(), 1, $"no class {folder.Key}Config reads this table"));
    }

    public GameConfig Config { get; } = new();

    /// <summary>What does not fit the classes.</summary>
    public List<(string File, int Line, string Text)> Faults { get; } = [];

    /// <summary>Read once for all rules.</summary>
    public static AuthoredTables Of(Sources sources)
    {
        // Rules run in parallel, and GetValue alone could let two of them read the tables at the
        // same time.
        lock (Known) return Known.GetValue(sources, key => new(key));
    }

    public (string File, int Line) PlaceOf(DataEntry row) => _places[row];

    DataEntry? Read(JsonPart part, AbstractDataCollection table)
    {
        try
        {
            if (part.Name != null)
            {
                // A value named "Limit" that is 5 is wrapped as {"Limit": 5}, so that FillGiven
                // gets an object with just this field.
                DataJson.FillGiven(
                    table, JsonSerializer.SerializeToElement(new Dictionary<string, JsonElement> { [part.Name] = part.Value }),
                    DataJson.Tables);
                return null;
            }
            var row = (DataEntry)part.Value.Deserialize(table.EntryType, DataJson.Tables)!;
            _places[row] = (part.File, part.Line);
            return row;
        }
        catch (JsonException error)
        {
            Faults.Add((part.File, part.Line, error.Message));
            return null;
        }
    }
}

/// <summary>A row is read by the class of its table: every field must be one of it.</summary>
sealed class RowsFitTheirClass : IContentRule
{
    public void Check(Sources sources, Report report)
    {
        foreach (var (file, line, text) in AuthoredTables.Of(sources).Faults) report.Error(file, line, text);
    }
}
