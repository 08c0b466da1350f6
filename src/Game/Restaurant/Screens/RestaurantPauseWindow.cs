using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.GameSetting.UI;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Screens;

/// <summary>The kitchen stands still while it is open.</summary>
public sealed class RestaurantPauseWindow : GameSettingWindowBase
{
    [Child("CompPanel/BtnQuit")] readonly Button _btnQuit = null!;
    [Child("CompPanel/BtnContinue")] readonly Button _btnContinue = null!;

    protected override void InitializeUI()
    {
        base.InitializeUI();
        Listen<GuideEventDefine.TriggerBegin>(_ => CloseWindow());
        _btnQuit.Click.Add(OnQuitButtonClick);
        _btnContinue.Click.Add(CloseWindow);
    }

    void OnQuitButtonClick() => Start(() => UISystem.Open<CommonTipsWindow, CommonTipsWindowData>(new()
    {
        Title = StringUtils.GetLocalizedString("QUIT_LEVEL_TITLE"),
        Tips = StringUtils.GetLocalizedString("QUIT_LEVEL_TIPS"),
        Picture = CommonTipsWindow.SadHost,
        ConfirmButtonTitle = StringUtils.GetLocalizedString("BUTTON_STAY"),
        ShowConfirmButton = true,
        QuitButtonTitle = StringUtils.GetLocalizedString("BUTTON_QUIT"),
        ShowQuitButton = true,
        QuitCallback = Quit,
    }));

    /// <summary>The level ends as soon as it runs again.</summary>
    void Quit()
    {
        CloseImmediately();
        if (LevelManager.Instance is not { } level) return;
        LevelEventDefine.LevelQuited.SendEventMessage(level.LevelRuntimeData, level.LevelInfo);
        level.LevelInfo.GameResult = GameResult.Exit;
        level.GiveUp = true;
    }
}
