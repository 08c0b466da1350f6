using System.Text.Encodings.Web;
using System.Text.Json;

namespace Torvik.Quenbar.Common.Utilities;

/// <summary>JSON as the duel's server and the other player's game read it.</summary>
public static class JsonUtils
{
    static readonly JsonSerializerOptions Sent = new()
    {
        IncludeFields = true,
        PropertyNamingPolicy = JsonNamingPolicy.CamelCase,
        DictionaryKeyPolicy = JsonNamingPolicy.CamelCase,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,   // the text is never part of a web page
    };

    public static string SerializeObject(object value) => JsonSerializer.Serialize(value, value.GetType(), Sent);
}
