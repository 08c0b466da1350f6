using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.GameSetting.UI;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Tutorial;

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

    /// <summary>Only the very first level is left without a question.</summary>
    void OnQuitButtonClick()
    {
        CloseImmediately();
        if (GameSave.Current.Get<GuideProfile>().NoviceLevel == 0) Quit();
        else UIWindowHelper.Open(nameof(GameFailReasonWindow), new GameFailReasonWindowData(LevelResult.GiveUp, Quit));
    }

    /// <summary>The level ends as soon as it runs again.</summary>
    static void Quit()
    {
        if (LevelManager.Instance is not { } level) return;
        LevelEventDefine.LevelQuited.SendEventMessage(level.LevelRuntimeData, level.LevelInfo);
        level.LevelInfo.GameResult = GameResult.Exit;
        level.GiveUp = true;
    }
}
