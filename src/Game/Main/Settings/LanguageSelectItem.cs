/*
 * A list button that shows one language's name and reports a click with that language to the
 * handler given in Initialize.
 */
using Torvik.Quenbar.GameSetting.Model;

namespace Torvik.Quenbar.GameSetting.UI;

/// <summary>One language to choose.</summary>
public sealed class LanguageSelectItem : Button
{
    [Child("Status")] readonly Controller _statusController = null!;
    [Child] readonly Text _textLanguage = null!;

    Action<LanguageType>? _onClick;
    bool _isSelected;

    public LanguageType LanguageType { get; private set; }

    protected override void OnConstruct()
    {
        base.OnConstruct();
        // Added once, and it reads the handler at the time of the click, so Initialize may run
        // again without a click being reported twice.
        Click.Add(_ => _onClick?.Invoke(LanguageType));
    }

    public void Initialize(LanguageType languageKey, Action<LanguageType> clickHandler)
    {
        (LanguageType, _onClick) = (languageKey, clickHandler);
        _textLanguage.Value = StringUtils.GetLocalizedString(KeyOf(languageKey)) ?? "";
    }

    public void RefreshSelectedStatus(LanguageType currentSelectedLanguage)
    {
        var isSelected = LanguageType == currentSelectedLanguage;
        // The flag starts as false, so the first call for an unselected item leaves the page
        // alone; the component must therefore begin on its unselected look.
        if (isSelected == _isSelected) return;
        _isSelected = isSelected;
        _statusController.Page = isSelected ? "Selected" : "Unselected";
    }

    /// <summary>
    /// Some keys go by country: Spanish gives MULTILANGUAGE_SPAIN, while English falls through to
    /// MULTILANGUAGE_ENGLISH.
    /// </summary>
    static string KeyOf(LanguageType language) => "MULTILANGUAGE_" + language switch
    {
        LanguageType.Spanish => "SPAIN",
        LanguageType.Japanese => "JAPAN",
        LanguageType.Korean => "KOREA",
        LanguageType.Portuguese => "PORTUGAL",
        LanguageType.Italian => "ITALY",
        LanguageType.TraditionalChinese => "TRADITIONAL",
        _ => language.ToString().ToUpperInvariant(),
    };
}
