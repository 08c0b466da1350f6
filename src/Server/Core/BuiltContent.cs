using System.Text.Json;
using System.Text.Json.Serialization;

namespace Torvik.Quenbar.Hosting;

/// <summary>The game's built files, as far as the server needs them.</summary>
public sealed class BuiltContent(string? folder)
{
    public const string Manifest = "manifest.txt";

    static readonly JsonSerializerOptions Tables = new() { IncludeFields = true, Converters = { new JsonStringEnumConverter() } };

    /// <summary>Null when there is none.</summary>
    public string? Folder => field ??= folder ?? Find();

    /// <exception cref="DirectoryNotFoundException">There is none.</exception>
    public string RequireFolder() =>
        Folder ?? throw new DirectoryNotFoundException("the game's built folder 'content' is neither beside it nor in the source tree");

    /// <summary>A table such as "Tables/Card", read anew into a small record of the server's own with the fields that it needs.</summary>
    public T Read<T>(string address) =>
        JsonSerializer.Deserialize<T>(File.ReadAllBytes(Path.Combine(RequireFolder(), address + ".text")), Tables)!;

    public List<TRow> Rows<TRow>(string address) => Read<Table<TRow>>(address).Entries;

    sealed record Table<TRow>(List<TRow> Entries);

    static string? Find()
    {
        var beside = Path.Combine(AppContext.BaseDirectory, "content");
        if (File.Exists(Path.Combine(beside, Manifest))) return beside;
        for (var above = new DirectoryInfo(AppContext.BaseDirectory); above != null; above = above.Parent)
        {
            var built = Path.Combine(above.FullName, "artifacts", "content");
            if (File.Exists(Path.Combine(built, Manifest))) return built;
        }
        return null;
    }
}
