/*
 * Gives a settings panel its close button and its switches, each tied to the settings profile.
 * Initialize fetches the profile and then calls InitializeUI, which derived windows extend. A
 * click on a switch hands the new value to a callback that stores it and, for music and sound,
 * passes it to the audio manager.
 */
using Torvik.Quenbar.GameSetting.Model;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.GameSetting.UI;

/// <summary>A panel with the switches for music and sounds. They work and are saved at once.</summary>
public abstract class GameSettingWindowBase : UIWindowView, IClosableWindow
{
    const string On = "Selected", Off = "Unselected";

    [Child("CompPanel")] protected readonly UIComponent CompPanel = null!;
    [Child("CompPanel/BtnClose")] protected readonly Button BtnClose = null!;
    [Child("CompPanel/VibrateSwitchStatus")] readonly Controller _vibrateSwitchStatus = null!;

    protected GameSettingProfile SettingProfile { get; private set; } = null!;

    public override Task Initialize<T>(T data)
    {
        SettingProfile = GameSave.Current.Get<GameSettingProfile>();
        // The profile must be set before this call, because the switches read their first state
        // from it.
        InitializeUI();
        return Task.CompletedTask;
    }

    protected virtual void InitializeUI()
    {
        UiToolkitUtils.SetCloseBtnSoundEffect(BtnClose);
        BtnClose.Click.Add(CloseWindow);
        AddSwitch("Music", SettingProfile.MusicEnabled, value =>
        {
            SettingProfile.SetMusicEnabledStatus(value);
            BGMManager.Instance.ChangeState(value);
        });
        AddSwitch("Sound", SettingProfile.SoundEnabled, value =>
        {
            SettingProfile.SetSoundEnabledStatus(value);
            SEManager.Instance.ChangeState(value);
        });
        AddSwitch("Vibrate", SettingProfile.VibrateEnabled, SettingProfile.SetVibrateEnabledStatus);
        _vibrateSwitchStatus.Page = "Hide";   // nothing vibrates on a desk
    }

    /// <summary>
    /// Finds the button by its type, so "Music" needs a child named BtnMusicSwitch with the
    /// controllers Status and Type.
    /// </summary>
    void AddSwitch(string type, bool isOn, Action<bool> change)
    {
        var button = CompPanel.Child<Button>($"Btn{type}Switch")!;
        var status = button.Controller("Status")!;
        button.Controller("Type")!.Page = type;
        status.Page = isOn ? On : Off;
        button.Click.Add(() =>
        {
            // The page on show is the switch's state: the new value is its opposite. The page
            // turns only after the callback has returned, so a callback that throws leaves the
            // switch as it was.
            var value = status.Page != On;
            change(value);
            status.Page = value ? On : Off;
            Log.Info($"On{type}SwitchButtonClick {type}EnabledStatus = {value}");
        });
    }

    public virtual void CloseWindow() => Close();
}
