/*
 * Opens the windows that lead a player into a level, through a pause and out of it.
 * LevelScreens.Of picks the set for the battle type, and the virtual methods let the robot and PvP
 * sets replace single windows. The first entry and the preparation end only when their windows are
 * closed, so a caller can await them as steps, while the windows of the end go through LevelEnd.
 */
using Torvik.Quenbar.Duel;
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

/// <summary>The windows of a player who cooks alone; other kinds of level replace some of them.</summary>
public class LevelScreens : ILevelScreens
{
    protected static UISystem Windows => UISystem.Current;

    /// <summary>
    /// A battle type without a line of its own gets the windows for playing alone.
    /// </summary>
    public static LevelScreens Of(BattleType battleType) => battleType switch
    {
        BattleType.PveWithRobot => Game.Current.Get<RobotLevelScreens>(),
        BattleType.Pvp => Game.Current.Get<PvpLevelScreens>(),
        _ => Game.Current.Get<LevelScreens>(),
    };

    public virtual async Task<ILevelWindow> OpenLevelWindow() => await Windows.Open<LevelMainWindow>();

    public virtual async Task ShowFirstEnter() => await (await Windows.Open<FirstEnterShowWindow>()).WaitUntilClosed();

    public virtual async Task ShowPrepareCooking(BattleType battleType)
    {
        if (LevelInfo.Current.LevelEntry.SpecificMissionType != SpecificMissionType.None)
        {
            var mission = await Windows.Open<SpecificMissionsLoadingWindow>();
            // The preparation window must not open over the mission window, so this waits until
            // that one is disposed. The level owns the wait and therefore has to exist by now.
            await Clock.Game.Until(() => mission.IsDisposed, LevelManager.Instance!);
        }
        var window =
            await Windows.Open<RestaurantPrepareCookingWindow, RestaurantPrepareCookingWindowData>(new() { BattleType = battleType });
        await window.WaitUntilClosed();
    }

    public virtual void OpenPause() => UIWindowHelper.Open(nameof(RestaurantPauseWindow));

    public virtual void ShowFailReason(LevelResult result) =>
        LevelEnd.Open(nameof(GameFailReasonHintWindow), new GameFailReasonHintWindowData { LevelResult = result });

    public virtual void ShowWin(GameResultWindowData data) => LevelEnd.Open(nameof(LevelCompleteHintWindow), data);

    public virtual void ShowFail(GameResultWindowData data) => LevelEnd.Open(nameof(LevelIncompleteHintWindow), data);
}
