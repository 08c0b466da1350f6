namespace Torvik.Quenbar.GameSetting.Model;

/// <summary>Saved by name.</summary>
public enum LanguageType
{
    Chinese,
    English,
    Spanish,
    French,
    German,
    Japanese,
    Korean,
    Portuguese,
    Russian,
    Italian,
    TraditionalChinese,

    /// <summary>How many there are.</summary>
    LanguageNum,
}
