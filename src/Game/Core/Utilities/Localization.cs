using System.Text.Json;

namespace Torvik.Quenbar.Common.Utilities;

/// <summary>The visible texts of the current language: the texts below Texts/, one flat table of keys for each language.</summary>
public sealed class Localization : Singleton<Localization>
{
    const string Folder = "Texts/";
    const string DefaultLanguage = "en";

    Dictionary<string, string>? _texts;
    string _language = DefaultLanguage;

    /// <summary>Code of the current language, for example "en". Only a language that the game has can be chosen.</summary>
    public string Language
    {
        get => _language;
        set
        {
            if (!Has(value)) throw new ArgumentException($"There are no texts for the language '{value}'");
            (_language, _texts) = (value, null);
        }
    }

    public void ReadAgain() => _texts = null;

    public static bool Has(string language) => Game.Current.Content.Exists(Folder + language);

    public static bool HasDefaultTexts() => Read(DefaultLanguage).Count > 0;

    /// <summary>The text of a key, or null when the language has none.</summary>
    public string? Translate(string key) => (_texts ??= Read(_language)).GetValueOrDefault(key);

    static Dictionary<string, string> Read(string language)
    {
        if (Game.Current.Content.ReadText(Folder + language) is not { } text) return [];
        try
        {
            return JsonSerializer.Deserialize<Dictionary<string, string>>(text) ?? [];
        }
        catch (JsonException error)
        {
            Log.Error($"[Localization] The texts of '{language}' are damaged: {error.Message}");
            return [];
        }
    }
}
