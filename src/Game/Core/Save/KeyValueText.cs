using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Torvik.Quenbar.Common.Persistence;

/// <summary>
/// Named values as one JSON text. The same values always give the same bytes: the digest of the text tells
/// whether two copies of a save are one and the same.
/// </summary>
sealed class KeyValueText
{
    const string DigestKey = "#Digest";

    /// <summary>Compact JSON by key, in the order of the keys.</summary>
    readonly SortedDictionary<string, string> _values = new(StringComparer.Ordinal);

    public static KeyValueText Parse(string text)
    {
        using var document = JsonDocument.Parse(text);
        var parsed = new KeyValueText();
        foreach (var value in document.RootElement.EnumerateObject()) parsed._values[value.Name] = value.Value.GetRawText();
        return parsed;
    }

    /// <summary>Reads what <see cref="ToStoredText"/> wrote. Files of earlier versions have no digest and are taken as they are.</summary>
    /// <exception cref="InvalidDataException">The text has changed since it was written.</exception>
    public static KeyValueText ParseStored(string text)
    {
        var parsed = Parse(text);
        if (parsed._values.Remove(DigestKey, out var digest) && digest != parsed.Digest)
            throw new InvalidDataException("The file does not fit its digest");
        return parsed;
    }

    /// <summary>With a digest as one more entry: a flipped bit mostly leaves valid JSON.</summary>
    public string ToStoredText() => Format(_values.Prepend(new(DigestKey, Digest)));

    public bool Has(string key) => _values.ContainsKey(key);

    public void Remove(string key) => _values.Remove(key);

    public void Set(string key, object? value, Type type) => _values[key] = JsonSerializer.Serialize(value, type, DataJson.Profiles);

    public object? Get(string key, Type type) => JsonSerializer.Deserialize(_values[key], type, DataJson.Profiles);

    public override string ToString() => Format(_values);

    string Digest => $"\"{Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(ToString())))}\"";

    static string Format(IEnumerable<KeyValuePair<string, string>> values)
    {
        var text = new StringBuilder("{");
        foreach (var (key, value) in values)
            text.Append(text.Length == 1 ? "\n" : ",\n")
                .Append(JsonSerializer.Serialize(key, DataJson.Profiles))
                .Append(": ")
                .Append(value);
        return text.Append("\n}\n").ToString();
    }
}
