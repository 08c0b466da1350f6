using System.Text.Json;

namespace Torvik.Quenbar.ContentBuild.Data;

/// <summary>One row of a table, or one named value beside the rows.</summary>
sealed record JsonPart(string File, int Line, string? Name, JsonElement Value)
{
    public bool IsRow => Name == null;
}

/// <summary>Takes authored JSON apart and remembers on which line each part stands. Comments and trailing commas are allowed.</summary>
static class JsonParts
{
    /// <summary>The rows of a table without values of its own are a plain list; else they are called like this.</summary>
    public const string Rows = "Entries";

    public static List<JsonPart> Read(Sources sources, string file, Report report)
    {
        var parts = new List<JsonPart>();
        try { Read(file, sources.Bytes(file), parts); }
        catch (JsonException error) { report.Error(file, (int)(error.LineNumber ?? 0) + 1, error.Message); }
        return parts;
    }

    static void Read(string file, ReadOnlySpan<byte> text, List<JsonPart> parts)
    {
        if (text.StartsWith((ReadOnlySpan<byte>)[0xEF, 0xBB, 0xBF])) text = text[3..];
        var reader = new Utf8JsonReader(
            text, new JsonReaderOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true });
        reader.Read();
        var isList = reader.TokenType == JsonTokenType.StartArray;
        string? name = null;
        while (reader.Read())
        {
            if (reader.TokenType is JsonTokenType.EndArray or JsonTokenType.EndObject)
            {
                if (isList && name != null) (isList, name) = (false, null);
                continue;
            }
            if (reader.TokenType == JsonTokenType.PropertyName)
            {
                name = reader.GetString();
                continue;
            }
            if (name == Rows && !isList && reader.TokenType == JsonTokenType.StartArray)
            {
                isList = true;
                continue;
            }
            var line = text[..(int)reader.TokenStartIndex].Count((byte)'\n') + 1;
            parts.Add(new(file, line, isList ? null : name, JsonElement.ParseValue(ref reader)));
        }
    }
}
