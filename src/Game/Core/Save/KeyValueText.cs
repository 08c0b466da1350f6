using System.Text;
using System.Text.Json;

namespace Torvik.Quenbar.Common.Persistence;

/// <summary>
/// Named values as one JSON text. The same values always give the same bytes: the digest of the text tells
/// whether two copies of a save are one and the same.
/// </summary>
sealed class KeyValueText
{
    /// <summary>Compact JSON by key, in the order of the keys.</summary>
    readonly SortedDictionary<string, string> _values = new(StringComparer.Ordinal);

    public static KeyValueText Parse(string text)
    {
        using var document = JsonDocument.Parse(text);
        var parsed = new KeyValueText();
        foreach (var value in document.RootElement.EnumerateObject()) parsed._values[value.Name] = value.Value.GetRawText();
        return parsed;
    }

    public bool Has(string key) => _values.ContainsKey(key);

    public void Remove(string key) => _values.Remove(key);

    public void Set(string key, object? value, Type type) => _values[key] = JsonSerializer.Serialize(value, type, DataJson.Profiles);

    public object? Get(string key, Type type) => JsonSerializer.Deserialize(_values[key], type, DataJson.Profiles);

    public override string ToString()
    {
        var text = new StringBuilder("{");
        foreach (var (key, value) in _values)
            text.Append(text.Length == 1 ? "\n" : ",\n")
                .Append(JsonSerializer.Serialize(key, DataJson.Profiles))
                .Append(": ")
                .Append(value);
        return text.Append("\n}\n").ToString();
    }
}
