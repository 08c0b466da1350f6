using Torvik.Quenbar.Restaurant.Hud;
using Torvik.Quenbar.UI;

namespace Torvik.Quenbar.Restaurant.Level;

public sealed class RestaurantPrepareCookingWindowData
{
    public BattleType BattleType;
}

public sealed class GameFailReasonHintWindowData
{
    public LevelResult LevelResult;
}

/// <summary>The windows that a player sees. One that the game lacks is passed over, and a level without a result window leads home.</summary>
public sealed class LevelScreens : ILevelScreens
{
    readonly SilentLevelScreens _silent = new();

    public async Task<ILevelWindow> OpenLevelWindow() => await UISystem.Current.Open<LevelMainWindow>();

    public Task ShowFirstEnter() => ShowAndWait<object?>("FirstEnterShowWindow", null);

    public Task ShowPrepareCooking(BattleType battleType) => ShowAndWait("RestaurantPrepareCookingWindow", new RestaurantPrepareCookingWindowData { BattleType = battleType });

    public void OpenPause() => Show<object?>("RestaurantPauseWindow", null);

    public void ShowFailReason(LevelResult result)
    {
        if (!Show("GameFailReasonHintWindow", new GameFailReasonHintWindowData { LevelResult = result })) _silent.ShowFailReason(result);
    }

    public void ShowWin(GameResultWindowData data) => ShowOrLeave("LevelCompleteHintWindow", data);

    public void ShowFail(GameResultWindowData data) => ShowOrLeave("LevelIncompleteHintWindow", data);

    static bool Exists(string window) => UISystem.Current.UIData.QueryByName(window) != null && Game.Current.Get<ContentTypes>().Find<IUIView>(window) != null;

    static bool Show<T>(string window, T data)
    {
        if (!Exists(window)) return false;
        Work.Start(() => UISystem.Current.Open(window, data), nameof(LevelScreens));
        return true;
    }

    static async Task ShowAndWait<T>(string window, T data)
    {
        if (Exists(window) && await UISystem.Current.Open(window, data) is UIWindowView view) await view.WaitUntilClosed();
    }

    static void ShowOrLeave(string window, GameResultWindowData data)
    {
        if (!Show(window, data)) SceneEventDefine.JumpScene.SendEventMessage(SharedConsts.SceneNameMain);
    }
}
