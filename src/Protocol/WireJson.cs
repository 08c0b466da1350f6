using System.Text.Json;
using System.Text.Json.Nodes;

namespace Torvik.Quenbar.Protocol;

/// <summary>
/// JSON between game and server: keys begin with a small letter and are read in any case, enumerations are numbers,
/// and the text is ASCII. A null where a record allows none makes the text unreadable.
/// </summary>
public static class WireJson
{
    public const string ContentType = "application/json";

    static readonly JsonSerializerOptions AsDeclared = new() { IncludeFields = true };

    static readonly JsonSerializerOptions Options = new()
    {
        IncludeFields = true,
        PropertyNamingPolicy = JsonNamingPolicy.CamelCase,
        DictionaryKeyPolicy = JsonNamingPolicy.CamelCase,
        PropertyNameCaseInsensitive = true,
        RespectNullableAnnotations = true,
    };

    public static byte[] Write(object record) => JsonSerializer.SerializeToUtf8Bytes(record, record.GetType(), Options);

    /// <exception cref="JsonException">It is no such record.</exception>
    public static T? Read<T>(ReadOnlySpan<byte> json) => JsonSerializer.Deserialize<T>(json, Options);

    public static JsonObject ToNode(object record) => JsonSerializer.SerializeToNode(record, record.GetType(), Options)!.AsObject();

    public static JsonObject ToNodeAsDeclared(object record) =>
        JsonSerializer.SerializeToNode(record, record.GetType(), AsDeclared)!.AsObject();

    /// <summary>A fresh record from a part whose shape was not known when it arrived; null when there is none.</summary>
    public static T? Convert<T>(JsonNode? node) where T : class => node?.Deserialize<T>(Options);

    /// <summary>The result in an envelope that was read; null when there is none.</summary>
    public static T? ResultOf<T>(HttpResponse envelope) where T : class =>
        envelope.Data is JsonElement data ? data.Deserialize<T>(Options) : null;
}
