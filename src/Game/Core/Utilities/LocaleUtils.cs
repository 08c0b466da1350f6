namespace Torvik.Quenbar.Common.Utilities;

/// <summary>The computer's language as the game server knows it.</summary>
public static class LocaleUtils
{
    const string English = "EN";

    static readonly HashSet<string> Known =
    [
        "AF", "AR", "EU", "BG", "CA", "ZH", "CS", "DA", "NL", English, "ET", "FO", "FI", "FR", "DE", "EL", "HU", "IS", "IT", "JA", "KO",
        "LV", "LT", "PL", "PT", "RO", "RU", "SK", "SL", "ES", "SV", "TH", "TR", "UK", "VI",
    ];

    /// <summary>Codes that the server has had from the beginning, though the standard names these languages differently.</summary>
    static readonly Dictionary<string, string> Renamed = new()
    {
        ["HE"] = "IW",
        ["IW"] = "IW",
        ["ID"] = "IN",
        ["IN"] = "IN",
        ["BE"] = "BY",
        ["SR"] = "SH",
        ["HR"] = "SH",
        ["BS"] = "SH",
        ["SH"] = "SH",
        ["NB"] = "NO",
        ["NN"] = "NO",
        ["NO"] = "NO",
    };

    public static string Get2LetterIsoCodeFromSystemLanguage() => GetCode(DeviceUtility.SystemLocale);

    /// <param name="locale">For example "de_DE.UTF-8" or "pt-BR".</param>
    public static string GetCode(string locale)
    {
        var language = locale.Split('_', '-', '.', '@')[0].ToUpperInvariant();
        return Renamed.GetValueOrDefault(language) ?? (Known.Contains(language) ? language : English);
    }
}
