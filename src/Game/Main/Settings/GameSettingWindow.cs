/*
 * Adds support, deletion, version and player id to the switches of the base window. The buttons
 * are built in InitializeUI, and the panel grows to fit those that are present. Deletion is the
 * long path: a question first, then a new local save, an upload of it, a reset of the synchronizer
 * and a jump to the active scene. Only a failed upload brings a further message after the jump.
 */
using Torvik.Quenbar.Common.BasicInformation;
using Torvik.Quenbar.Server;

namespace Torvik.Quenbar.GameSetting.UI;

/// <summary>Music and sounds, who the player is, and the way to begin anew.</summary>
public sealed class GameSettingWindow : GameSettingWindowBase
{
    const float ButtonRoom = 150;
    const float PidRoom = 110;

    [Child("CompPanel/ListButton")] readonly List _listButton = null!;
    [Child("CompPanel/CompPid")] readonly UIComponent _compPid = null!;
    [Child("CompPanel/CompPid/TextPid")] readonly Text _textPid = null!;
    [Child("CompPanel/CompPid/BtnPidCopy")] readonly Button _btnPidCopy = null!;
    [Child("CompPanel/TextVersion")] readonly Text _textVersion = null!;

    protected override void InitializeUI()
    {
        // Comes first, since it wires the close button and the switches from the profile that
        // Initialize has already fetched.
        base.InitializeUI();
        _btnPidCopy.Click.Add(OnPidCopyButtonClick);
        _listButton.ReturnAll();
        if (SharedConsts.SupportAddress.Length > 0) AddButton("BtnContactUs", OnContactUsButtonClick);
        AddButton("BtnDeleteAccount", OnDeleteAccountButtonClick);
        _textVersion.Value = DeviceUtility.ApplicationVersion;
        _textPid.Value = LoginUtils.GetBackendId();
        _compPid.Visible = _textPid.Value.Length > 0;   // there is none before the first login
        // The panel's own height already has room for one button. With two buttons and an id it
        // grows by 1 * 150 + 110 = 260, with the delete button alone and no id by 0. The height is
        // added to, not set, so a second run would make the panel grow again.
        CompPanel.Height += (_listButton.Count - 1) * ButtonRoom + (_compPid.Visible ? PidRoom : 0);
    }

    void AddButton(string name, Action click) => _listButton.AddItem("ui://GameSettingWindowPackage/" + name)!.Click.Add(click);

    static void OnPidCopyButtonClick()
    {
        Game.Current.CopyText(LoginUtils.GetBackendId());
        UIWindowHelper.ShowTips(StringUtils.GetLocalizedString("SETTING_COPIED"));
        Log.Info("OnPidCopyButtonClick");
    }

    static void OnContactUsButtonClick()
    {
        Log.Info("OnContactUsButtonClick");
        SocialUtils.SendMail(SharedConsts.SupportAddress);
    }

    // The window offers no button for these two.

    public void OnLanguageButtonClick()
    {
        Log.Info("OnLanguageButtonClick");
        Start(UISystem.Open<GameLanguageWindow>);
    }

    public static void OnRateUsButtonClick()
    {
        Log.Info("OnRateUsButtonClick");
        LinkUtils.Open(SharedConsts.StoreUrl);
    }

    void OnDeleteAccountButtonClick()
    {
        Log.Info("OnDeleteAccountButtonClick");
        var name = MarkedText.Plain(GameSave.Current.Get<PlayerProfile>().PlayerName);
        // The roles are swapped here: the confirm button carries the cancel text and has no
        // callback, while the quit button carries the delete text and starts the deletion.
        Start(() => UISystem.Open<CommonTipsWindow, CommonTipsWindowData>(new()
        {
            Title = StringUtils.GetLocalizedString("SETTING_DELETE_PROFILE"),
            Picture = CommonTipsWindow.SadHost,
            Tips = StringUtils.GetLocalizedString("SETTING_DELETE_PROFILE_DESCRIBE", $"[color=#FF0000]{name}[/color]"),
            ConfirmButtonTitle = StringUtils.GetLocalizedString("SAVE_CANCEL"),
            QuitButtonTitle = StringUtils.GetLocalizedString("BUTTON_DELETE"),
            ShowConfirmButton = true,
            ShowQuitButton = true,
            ReverseTwoButton = true,
            QuitCallback = () => Start(DeleteAccount),
        }));
    }

    /// <summary>The player begins anew, under the name that his friends know. A save that cannot be replaced stays as it is.</summary>
    static async Task DeleteAccount()
    {
        // Read before the save is replaced, because the profile fetched afterwards belongs to the
        // new save.
        var name = GameSave.Current.Get<PlayerProfile>().PlayerName;
        if (!GameSave.Current.TryCreateFile())
        {
            UIWindowHelper.ShowTips(StringUtils.GetLocalizedString("SETTING_DELETE_FAILED"));
            return;
        }
        // The profile is fetched again, and the name is put back before the upload starts.
        GameSave.Current.Get<PlayerProfile>().PlayerName = name;
        var isUploaded = await SaveFileSynchronizer.Instance.UploadToServer();
        Log.Notice(isUploaded ? "清除存档成功" : "清除存档失败");
        // Runs even when the upload failed, since the local save has been replaced by then and the
        // scene must show it.
        SaveFileSynchronizer.Instance.DataReset();
        SceneEventDefine.JumpScene.SendEventMessage(SceneManagerUtility.ActiveSceneName);
        if (isUploaded) return;
        await Clock.Real.Until(() => !Game.Current.Get<SceneSwitch>().IsRunning);   // the switch would sweep the message away
        UIWindowHelper.ShowTips(StringUtils.GetLocalizedString("SETTING_DELETE_SERVER_COPY_REMAINS"), 5);
    }
}
