/*
 * Offers a fixed set of languages as list items and marks the one that the settings profile holds.
 * A click on an item stores its language, moves the mark and then asks for a jump to the scene
 * that is already active, which builds the texts anew.
 */
using Torvik.Quenbar.GameSetting.Model;

namespace Torvik.Quenbar.GameSetting.UI;

/// <summary>Offers the languages of the game; the scene is built again in the chosen one.</summary>
public sealed class GameLanguageWindow : UIWindowView, IClosableWindow
{
    static readonly LanguageType[] UnlockLanguage = [LanguageType.English, LanguageType.Chinese];

    [Child("CompPanel/BtnClose")] readonly Button _btnClose = null!;
    [Child("CompPanel/ListLanguage")] readonly List _listLanguage = null!;

    readonly List<LanguageSelectItem> _languageSelectItems = [];
    GameSettingProfile _gameSettingProfile = null!;

    public override Task Initialize<T>(T data)
    {
        _gameSettingProfile = GameSave.Current.Get<GameSettingProfile>();
        UiToolkitUtils.SetCloseBtnSoundEffect(_btnClose);
        _btnClose.Click.Set(CloseWindow);
        // The shown list and the field are emptied together, so a second call neither doubles the
        // rows nor refreshes old ones.
        _listLanguage.ReturnAll();
        _languageSelectItems.Clear();
        foreach (var language in UnlockLanguage)
        {
            if (_listLanguage.AddItem() is not LanguageSelectItem item) continue;
            item.Initialize(language, SelectLanguage);
            _languageSelectItems.Add(item);
        }
        RefreshItemSelectedStatus();
        return Task.CompletedTask;
    }

    public void SelectLanguage(LanguageType language)
    {
        // The profile keeps the enum member's name, such as "Chinese", so renaming a member
        // changes what is stored.
        _gameSettingProfile.CurLanguage = language.ToString();
        RefreshItemSelectedStatus();
        SceneEventDefine.JumpScene.SendEventMessage(SceneManagerUtility.ActiveSceneName);
    }

    public void RefreshItemSelectedStatus()
    {
        var language = _gameSettingProfile.GetLanguageType();
        foreach (var item in _languageSelectItems) item.RefreshSelectedStatus(language);
    }

    public void CloseWindow() => Close();
}
