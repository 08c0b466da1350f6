/*
 * Puts a random name in the field and lets the player replace it. Typing and the random button
 * both end in OnInputValueChange, which cleans the text and sets the OK button and the tip to
 * match. OK, submitting the field and, in the tutorial, the close button lead to SaveName, which
 * stores the name and then closes. Otherwise the close button goes straight to CloseWindow and
 * stores nothing.
 */
using Torvik.Quenbar.Common.BasicInformation;
using Torvik.Quenbar.Player.Identity;
using static Torvik.Quenbar.Player.Identity.ModifyNameController;

namespace Torvik.Quenbar.Player.Profile;

public sealed class QuickModifyNameWindowData
{
    public Action? CloseCallBack;

    /// <summary>The tutorial asks: its close button saves too.</summary>
    public bool IsGuide;
}

/// <summary>Asks a new player for a name, and offers one.</summary>
public sealed class QuickModifyNameWindow : UIWindowView, IClosableWindow
{
    const string Glow = "Assets/Game/Effect/CommonRewardWindow/Prefab/Effect_UI_tongyongguangxiao.prefab";
    const float GlowScale = 300;

    [Child("CompPanel/GraphEffect")] readonly Graph _graphEffect = null!;
    [Child("CompPanel/LoaderRole")] readonly Loader _loaderRole = null!;
    [Child("CompPanel/TextTips")] readonly Text _textTips = null!;
    [Child("CompPanel/InputName")] readonly TextInput _inputName = null!;
    [Child("CompPanel/BtnClose")] readonly Button _btnClose = null!;
    [Child("CompPanel/BtnOK")] readonly Button _btnOK = null!;
    [Child("CompPanel/BtnRandomName")] readonly Button _btnRandomName = null!;

    static PlayerProfile Own => GameSave.Current.Get<PlayerProfile>();

    QuickModifyNameWindowData _data = null!;

    public override Task Initialize<T>(T data)
    {
        _data = DataAs<QuickModifyNameWindowData>(data) ?? new();
        _loaderRole.Url = GameConfig.Current.Get<RoleConfig>().QueryById(Own.RoleId)?.IconUrl ?? "";
        _btnClose.Click.Add(_data.IsGuide ? SaveName : CloseWindow);
        _btnOK.Click.Add(SaveName);
        _btnRandomName.Click.Add(OnRandomNameClick);
        _inputName.MaxLength = MaxCharacterNameLength;
        TextFieldUitls.SelectOnFocus(_inputName);
        _inputName.Changed += OnInputValueChange;
        _inputName.Submitted += SaveName;
        // The first name takes the same path as a tap on the random button, so OK and the tip are
        // right from the start.
        OnRandomNameClick();
        return UiToolkitUtils.CreateObjectToGraph(Glow, _graphEffect, GlowScale);
    }

    void OnRandomNameClick()
    {
        _inputName.Value = GetRandomName();
        // Called directly, so that the check does not depend on the field reporting a value set by
        // code.
        OnInputValueChange();
    }

    /// <summary>Marks count as typed, though they vanish from the field at once.</summary>
    void OnInputValueChange()
    {
        // Measured before cleaning: if two typed marks are both removed, this is still 2, and the
        // tip says too short instead of asking for a name.
        var typed = _inputName.Value.Length;
        _inputName.Value = InputValidate(_inputName.Value);
        _btnOK.Enabled = IsLongEnough(TextWidthLimit(_inputName));
        // With a length from 1 to the maximum, the tip depends on the OK button, which must
        // therefore be set first. A good name gives null, which clears the tip.
        _textTips.Value = typed switch
        {
            0 => StringUtils.GetLocalizedString("TIPS_ENTER_YOUR_NAME"),
            > MaxCharacterNameLength => StringUtils.GetLocalizedString("TIPS_NAME_LENGTH", MaxCharacterNameLength),
            _ => _btnOK.Enabled ? null : TooShortTips,
        } ?? "";
    }

    /// <summary>A name that is too short keeps the window open, whichever button asks.</summary>
    void SaveName()
    {
        // The length is checked again because submitting the field does not pass through the OK
        // button and its Enabled state.
        if (IsClose || !IsLongEnough(_inputName.Value)) return;
        _inputName.Touchable = false;
        Own.SetPlayerName(_inputName.Value);
        CloseWindow();
    }

    public void CloseWindow()
    {
        if (IsClose) return;
        Close();
        _data.CloseCallBack?.Invoke();
    }
}
