using Torvik.Quenbar.Restaurant.Hud;
using Torvik.Quenbar.Restaurant.Screens;

namespace Torvik.Quenbar.Restaurant.Level;

public sealed class RestaurantPrepareCookingWindowData
{
    public BattleType BattleType;
}

public sealed class GameFailReasonHintWindowData
{
    public LevelResult LevelResult;
}

/// <summary>The windows that a player sees.</summary>
public sealed class LevelScreens : ILevelScreens
{
    const string FirstEnterWindow = "FirstEnterShowWindow";

    static UISystem Windows => UISystem.Current;

    public async Task<ILevelWindow> OpenLevelWindow() => await Windows.Open<LevelMainWindow>();

    /// <summary>Without its window the level begins at once.</summary>
    public async Task ShowFirstEnter()
    {
        if (Windows.UIData.QueryByName(FirstEnterWindow) == null) return;
        if (await Windows.Open<object?>(FirstEnterWindow, null) is UIWindowView window) await window.WaitUntilClosed();
    }

    public async Task ShowPrepareCooking(BattleType battleType)
    {
        var window =
            await Windows.Open<RestaurantPrepareCookingWindow, RestaurantPrepareCookingWindowData>(new() { BattleType = battleType });
        await window.WaitUntilClosed();
    }

    public void OpenPause() => UIWindowHelper.Open(nameof(RestaurantPauseWindow));

    public void ShowFailReason(LevelResult result) =>
        UIWindowHelper.Open(nameof(GameFailReasonHintWindow), new GameFailReasonHintWindowData { LevelResult = result });

    public void ShowWin(GameResultWindowData data) => UIWindowHelper.Open(nameof(LevelCompleteHintWindow), data);

    public void ShowFail(GameResultWindowData data) => UIWindowHelper.Open(nameof(LevelIncompleteHintWindow), data);
}
