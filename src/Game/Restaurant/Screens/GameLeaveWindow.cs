/*
 * Asks before something is given up and runs the action handed in as data only if the player
 * quits. Both other buttons merely close the window.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Screens;

/// <summary>Asks with a breaking heart before something is given up; whoever opens it says what that is.</summary>
public sealed class GameLeaveWindow : UIWindowView, IClosableWindow
{
    const string LostHeart = "Assets/Game/Restaurants/Common/Prefabs/LostHeart.prefab";
    const float HeartScale = 130;

    [Child("Panel/BtnClose")] readonly Button _btnClose = null!;
    [Child("Panel/BtnContinue")] readonly Button _btnContinue = null!;
    [Child("Panel/BtnQuit")] readonly Button _btnQuit = null!;
    [Child("Panel/GraphEnergyPos")] readonly Graph _graphEnergyPos = null!;

    Action? _quit;

    public override Task Initialize<T>(T data)
    {
        // May be null; quitting then still closes the window and reports the level.
        _quit = DataAs<Action>(data);
        UiToolkitUtils.SetCloseBtnSoundEffect(_btnQuit);
        UiToolkitUtils.SetCloseBtnSoundEffect(_btnClose);
        _btnQuit.Click.Add(GiveUp);
        _btnClose.Click.Add(CloseWindow);
        _btnContinue.Click.Add(CloseWindow);
        // Started without being awaited, so the window opens even while the heart is still
        // loading.
        Start(() => UiToolkitUtils.CreateObjectToGraph(LostHeart, _graphEnergyPos, HeartScale));
        return Task.CompletedTask;
    }

    void GiveUp()
    {
        Close();
        _quit?.Invoke();
        // Read after the quit action has returned. With no level running nothing is sent.
        if (LevelManager.Instance is { } level) LevelEventDefine.GameAbandoned.SendEventMessage(level.LevelRuntimeData, level.LevelInfo);
    }

    public void CloseWindow() => Close();
}
