using System.Text.Json.Serialization;

namespace Torvik.Quenbar.GameSetting.Model;

/// <summary>What the player has switched on, and the language of all texts.</summary>
public sealed class GameSettingProfile : SavedProfile
{
    public bool SoundEnabled = true;
    public bool MusicEnabled = true;
    public bool VibrateEnabled = true;

    /// <summary>Name of a <see cref="LanguageType"/>; empty until one has been applied.</summary>
    public string Language = "";

    /// <summary>Device languages in which a new player may begin, as <see cref="LocaleUtils"/> names them.</summary>
    static readonly string[] UnlockSystemLanguage = ["EN"];

    /// <summary>Under which code the texts of a language lie.</summary>
    static readonly Dictionary<LanguageType, string> Codes = new()
    {
        [LanguageType.Chinese] = "zh",
        [LanguageType.English] = "en",
        [LanguageType.Spanish] = "es",
        [LanguageType.French] = "fr",
        [LanguageType.German] = "de",
        [LanguageType.Japanese] = "ja",
        [LanguageType.Korean] = "ko",
        [LanguageType.Portuguese] = "pt",
        [LanguageType.Russian] = "ru",
        [LanguageType.Italian] = "it",
        [LanguageType.TraditionalChinese] = "zh-hant",
    };

    /// <summary>The player's settings; before the save is loaded those of a new player.</summary>
    public static GameSettingProfile Current => PersistentObjectLocator.Find<GameSave>()?.Get<GameSettingProfile>() ?? new();

    /// <summary>A language without texts is refused.</summary>
    [JsonIgnore]
    public string CurLanguage
    {
        get => Language.Length > 0 ? Language : GetDefaultLanguage().ToString();
        set
        {
            if (!Enum.TryParse<LanguageType>(value, out var type) || !Codes.TryGetValue(type, out var code) || !Localization.Has(code))
            {
                Log.Error($"没有 {value} 多语言类型");
                return;
            }
            Localization.Instance.Language = code;
            Language = value;
            SaveToCache();
        }
    }

    public LanguageType GetLanguageType() => Enum.TryParse<LanguageType>(CurLanguage, out var type) ? type : LanguageType.Chinese;

    public static LanguageType GetDefaultLanguage()
    {
        var device = LocaleUtils.Get2LetterIsoCodeFromSystemLanguage();
        if (!UnlockSystemLanguage.Contains(device)) return LanguageType.English;
        foreach (var (type, code) in Codes) if (code.Equals(device, StringComparison.OrdinalIgnoreCase)) return type;
        return LanguageType.English;
    }

    /// <summary>Shows all texts in the player's language again, after the save was loaded or exchanged.</summary>
    public void ResetCurLanguage() => CurLanguage = CurLanguage;

    public void SetSoundEnabledStatus(bool value)
    {
        SoundEnabled = value;
        SaveToCache();
    }

    public void SetMusicEnabledStatus(bool value)
    {
        MusicEnabled = value;
        SaveToCache();
    }

    public void SetVibrateEnabledStatus(bool value)
    {
        VibrateEnabled = value;
        SaveToCache();
    }
}
