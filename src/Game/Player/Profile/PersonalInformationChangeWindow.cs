/*
 * Lets the player edit name, chef, avatar and frame as a draft and writes it to the profile on
 * closing. Initialize copies the saved values into the ChosenId of each page and into
 * _currentName; taps and typing then change only these. CloseWindow checks a name that is still
 * being typed, has CheckSave store what differs, and closes. The preview portrait reads the
 * profile, not the draft, so a tap on a page does not alter it.
 */
using Torvik.Quenbar.Common.BasicInformation;
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Player.Identity;

namespace Torvik.Quenbar.Player.Profile;

/// <summary>Name, chef, avatar and frame. What is chosen is saved when the window closes, by whichever button.</summary>
public sealed class PersonalInformationChangeWindow : UIWindowView, IClosableWindow
{
    [Child("CompPanel/CompRoleChangePage")] readonly CompRoleChangePage _rolePage = null!;
    [Child("CompPanel/CompAvatarChangePage")] readonly CompAvatarChangePage _avatarPage = null!;
    [Child("CompPanel/CompFrameChangePage")] readonly CompFrameChangePage _framePage = null!;
    [Child("CompPanel/ListPageButton")] readonly KitTabs _listPageButton = null!;
    [Child("CompPanel/CompModifyName/InputName")] readonly TextInput _inputName = null!;
    [Child("CompPanel/CompModifyName/BtnRandomName")] readonly Button _btnRandomName = null!;
    [Child("CompPanel/CompAvatar")] readonly CommonAvatarItem _compAvatar = null!;
    [Child("CompPanel/BtnSave")] readonly Button _btnSave = null!;
    [Child("CompPanel/BtnUnLock")] readonly Button _btnUnLock = null!;
    [Child("CompPanel/BtnClose")] readonly Button _btnClose = null!;

    static PlayerProfile Own => GameSave.Current.Get<PlayerProfile>();

    string _currentName = "";

    /// <summary>In the order of their tabs.</summary>
    ChangePage[] Pages => [_rolePage, _avatarPage, _framePage];

    public override Task Initialize<T>(T data)
    {
        Listen<UserEventDefine.PlayerRoleChanged>(_ => ShowPreview());
        Listen<UserEventDefine.PlayerAvatarChanged>(_ => ShowPreview());
        Listen<UserEventDefine.PlayerFrameChanged>(_ => ShowPreview());
        Listen<UserEventDefine.PlayerNameChanged>(_ => SetName(Own.PlayerName));
        // The choices must be set before SetInfoPageShow, since Fill marks the row of ChosenId.
        _rolePage.ChosenId = Own.RoleId;
        _avatarPage.ChosenId = Own.AvatarId;
        _framePage.ChosenId = Own.GetFrameId();
        _inputName.MaxLength = ModifyNameController.MaxCharacterNameLength;
        TextFieldUitls.SelectOnFocus(_inputName);
        _inputName.FocusLost += OnNameInputFocusOut;
        _btnRandomName.Click.Add(() => SetName(ModifyNameController.GetRandomName()));
        _btnSave.Click.Add(CloseWindow);
        _btnClose.Click.Add(CloseWindow);
        _btnUnLock.Visible = Game.Current.Settings.Debug;
        _btnUnLock.Click.Add(UnLockOnClick);
        _listPageButton.Changed += index => SetInfoPageShow(Pages[index]);
        SetName(Own.PlayerName);
        SetInfoPageShow(_rolePage);
        ShowPreview();
        return Task.CompletedTask;
    }

    void SetInfoPageShow(ChangePage shown)
    {
        foreach (var page in Pages) page.Visible = page == shown;
        // Filled on each switch, so ownership is read anew; the choice survives because the page
        // keeps ChosenId.
        shown.Fill();
    }

    void ShowPreview() => _compAvatar.SetAvatarDirection(isFlipX: true).SetSelfAvatar().SetSelfAvatarFrame(hideDefaultFrame: true);

    void SetName(string name) => _inputName.Value = _currentName = name;

    /// <summary>The field keeps what was typed; what will be saved is the cleaned name.</summary>
    void OnNameInputFocusOut()
    {
        if (IsClose) return;
        var name = ModifyNameController.InputValidate(_inputName.Value);
        if (name.Length == 0)
        {
            UIWindowHelper.ShowTips(StringUtils.GetLocalizedString("TIPS_NAME_NO_BLANK"));
            _inputName.Value = _currentName;
        }
        else if (name == Own.PlayerName || ModifyNameController.IsLongEnough(name)) _currentName = name;
        else UIWindowHelper.ShowTips(ModifyNameController.TooShortTips);
    }

    void UnLockOnClick()
    {
        foreach (var entry in Pages.SelectMany(page => page.Entries)) entry.OnRewarded(1, nameof(PersonalInformationChangeWindow), null);
    }

    public void CloseWindow()
    {
        // A field that still has focus has not had its text checked, so this must come before
        // CheckSave reads _currentName. A refused name does not hold the window open; the last
        // accepted one counts.
        if (_inputName.HasFocus) OnNameInputFocusOut();
        CheckSave();
        Close();
    }

    /// <summary>
    /// Each setter runs only for a value that differs from the profile, while SaveToFile runs every
    /// time.
    /// </summary>
    void CheckSave()
    {
        if (_currentName.Length > 0 && _currentName != Own.PlayerName) Own.SetPlayerName(_currentName);
        if (_rolePage.ChosenId != Own.RoleId) Own.SetRoleId(_rolePage.ChosenId);
        if (_avatarPage.ChosenId != Own.AvatarId) Own.SetAvatarId(_avatarPage.ChosenId);
        if (_framePage.ChosenId != Own.GetFrameId()) Own.SetFrameId(_framePage.ChosenId);
        Own.SaveToFile();
    }
}
