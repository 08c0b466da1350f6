using System.Text.Json;

namespace Torvik.Quenbar.Common.DataConfiguration;

/// <summary>Turns a table's text into typed rows.</summary>
public static class TableReader
{
    const string ClassSuffix = "Config";

    /// <summary>Every table class of the game, in the order of their names.</summary>
    public static IReadOnlyList<Type> TableClasses { get; } =
        [.. typeof(TableReader).Assembly.GetTypes()
            .Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(AbstractDataCollection)))
            .OrderBy(type => type.Name, StringComparer.Ordinal)];

    /// <summary>"Level" for LevelConfig.</summary>
    public static string NameOf(Type table) =>
        table.Name.EndsWith(ClassSuffix, StringComparison.Ordinal) ? table.Name[..^ClassSuffix.Length] : table.Name;

    public static string AddressOf(Type table) => "Tables/" + NameOf(table);

    /// <summary>A table that nobody has authored is empty.</summary>
    /// <exception cref="InvalidDataException">The content lists it, but it cannot be read.</exception>
    public static AbstractDataCollection Read(Type type, ContentStore content)
    {
        var table = (AbstractDataCollection)Activator.CreateInstance(type)!;
        var address = AddressOf(type);
        if (!content.Exists(address)) return table;
        var text = content.ReadText(address) ?? throw new InvalidDataException($"the table '{address}' is missing or damaged");
        try
        {
            Fill(table, text);
        }
        catch (JsonException error)
        {
            throw new InvalidDataException($"the table '{address}' is damaged: {error.Message}");
        }
        return table;
    }

    /// <summary>Takes a list of rows, or { "Entries": [rows] } with the table's own fields beside them.</summary>
    public static void Fill(AbstractDataCollection table, string text)
    {
        using var document = JsonDocument.Parse(text, DataJson.Reading);
        if (document.RootElement.ValueKind == JsonValueKind.Array)
        {
            FillRows(table, document.RootElement);
            return;
        }
        foreach (var given in document.RootElement.EnumerateObject())
        {
            if (given.Name == "Entries") FillRows(table, given.Value);
            else
                DataJson.FillGiven(
                    table, JsonSerializer.SerializeToElement(new Dictionary<string, JsonElement> { [given.Name] = given.Value }),
                    DataJson.Tables);
        }
    }

    static void FillRows(AbstractDataCollection table, JsonElement rows)
    {
        foreach (var element in rows.EnumerateArray())
        {
            if (element.TryGetProperty(nameof(DataEntry.Id), out _))
                table.Add((DataEntry)element.Deserialize(table.EntryType, DataJson.Tables)!);
            else DataJson.FillGiven(table, element, DataJson.Tables);
        }
    }
}
