/*
 * Turns JSON and plain text files into text items. Find sorts the JSON files by FolderToJoin:
 * those that stand alone pass through byte for byte, the others are split by JsonParts and put
 * together by Table or Texts. Both report what does not fit and go on, so that one run can name
 * many faults.
 */
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Torvik.Quenbar.ContentBuild.Data;

/// <summary>
/// Joins the files of each folder of Tables/ and Texts/ to one text, so that every feature has a file of its own.
/// All other JSON and text files stay as they are.
/// </summary>
sealed class TextBuilder : IBuilder
{
    static readonly JsonWriterOptions Plain = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public IEnumerable<BuildItem> Find(Sources sources, Report report)
    {
        // A lookup, unlike a dictionary, takes null as a key, so the files that stand alone are
        // found under joined[null].
        var joined = sources.Ending(".json").Where(file => !Links.IsLinks(file)).ToLookup(FolderToJoin);
        foreach (var file in joined[null].Concat(sources.Ending(".txt")))
            yield return Text(file[..file.LastIndexOf('.')], file, sources.Bytes(file));
        foreach (var files in joined.Where(files => files.Key != null))
        {
            var parts = files.SelectMany(file => JsonParts.Read(sources, file, report)).ToList();
            var isTable = files.Key!.StartsWith("Tables/", StringComparison.Ordinal);
            yield return Text(files.Key, files.First(), isTable ? Table(parts, report) : Texts(parts, report));
        }
    }

    /// <summary>
    /// The key is made from the finished text, so an edit that leaves the joined text the same does
    /// not change its hash.
    /// </summary>
    static BuildItem Text(string address, string source, byte[] text) =>
        new(address, ContentKind.Text, source, CodeVersion.KeyOf(Sources.HashOf(text)), writer => writer.Write(text));

    /// <summary>"Tables/Level" for a file below it, null for a file that stands alone.</summary>
    static string? FolderToJoin(string file)
    {
        // "Tables/Level/a.json" gives "Tables/Level", and so does a file in a deeper folder;
        // "Tables/Level.json" has only two parts and gives null.
        var parts = file.Split('/');
        return parts.Length > 2 && parts[0] is "Tables" or "Texts" ? $"{parts[0]}/{parts[1]}" : null;
    }

    /// <summary>{"Entries": rows by their ids, and the table's own values}</summary>
    static byte[] Table(List<JsonPart> parts, Report report)
    {
        var rows = new SortedDictionary<int, JsonPart>();
        foreach (var row in parts.Where(part => part.IsRow))
        {
            // The order of these tests matters: TryGetProperty throws on anything but an object,
            // and TryGetInt32 on anything but a number. 1.5 or a number too large for an int is
            // reported too.
            if (row.Value.ValueKind != JsonValueKind.Object || !row.Value.TryGetProperty("Id", out var value)
                || value.ValueKind != JsonValueKind.Number || !value.TryGetInt32(out var id))
                report.Error(row.File, row.Line, "a row needs a whole number as its \"Id\"");
            else if (!rows.TryAdd(id, row))
                report.Error(row.File, row.Line, $"the id {id} is also used in {rows[id].File}({rows[id].Line})");
        }
        return Write(writer =>
        {
            writer.WriteStartArray(JsonParts.Rows);
            foreach (var row in rows.Values) row.Value.WriteTo(writer);
            writer.WriteEndArray();
            WriteNamed(writer, parts.Where(part => !part.IsRow), report);
        });
    }

    static byte[] Texts(List<JsonPart> parts, Report report)
    {
        // Rows are reported and then left out; a named value that is no string is reported but
        // still written.
        foreach (var part in parts.Where(part => part.IsRow || part.Value.ValueKind != JsonValueKind.String))
            report.Error(part.File, part.Line, "a text is written \"KEY\": \"text\"");
        return Write(writer => WriteNamed(writer, parts.Where(part => !part.IsRow), report));
    }

    static void WriteNamed(Utf8JsonWriter writer, IEnumerable<JsonPart> parts, Report report)
    {
        var written = new Dictionary<string, JsonPart>(StringComparer.Ordinal);
        // Sorted by name, so that moving an entry to another file of the folder leaves the text
        // the same. The sort keeps equal names in their order: the first is written, each later
        // one reported.
        foreach (var part in parts.OrderBy(part => part.Name, StringComparer.Ordinal))
        {
            if (!written.TryAdd(part.Name!, part))
            {
                report.Error(part.File, part.Line, $"\"{part.Name}\" is also in {written[part.Name!].File}({written[part.Name!].Line})");
                continue;
            }
            writer.WritePropertyName(part.Name!);
            part.Value.WriteTo(writer);
        }
    }

    static byte[] Write(Action<Utf8JsonWriter> content)
    {
        using var memory = new MemoryStream();
        // The writer buffers, so it must be disposed before ToArray, or the end of the text would
        // be missing.
        using (var writer = new Utf8JsonWriter(memory, Plain))
        {
            writer.WriteStartObject();
            content(writer);
            writer.WriteEndObject();
        }
        return memory.ToArray();
    }
}
