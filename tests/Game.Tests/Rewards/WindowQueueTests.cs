/*
 * Checks the queue of windows that open by themselves on the street. ModalWindowTrigger takes
 * windows in, holds them back while another is open, and then shows them one after the other as
 * each is closed. The second test lets it fill its own queue from the result of the last level.
 */
using Torvik.Quenbar.Gallery.Exhibits;
using Torvik.Quenbar.GameSetting.UI;
using Torvik.Quenbar.Main;
using Torvik.Quenbar.Main.UI;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Restaurant.Screens;

namespace Torvik.Quenbar.Tests.Rewards;

public sealed class WindowQueueTests : IDisposable
{
    /// <summary>
    /// Initialisers run in this order, so the scene stands before the trigger is made. The
    /// constructor then clears the unlock windows, which would block the queue.
    /// </summary>
    readonly GameRig _rig = GameRig.InMainScene();
    readonly ModalWindowTrigger _trigger = new();

    public WindowQueueTests() => _rig.TapThroughUnlocks();

    public void Dispose() => _rig.Dispose();

    [Fact]
    public void Windows_wait_for_a_free_street_and_come_one_at_a_time()
    {
        LevelInfo.Current.LevelId = 21001001;
        var inTheWay = _rig.Await(UISystem.Current.Open<GameLanguageWindow>());
        _trigger.EnqueueWindow<GameSettingWindow, object?>(null);
        _trigger.EnqueueWindow<GameSettingWindow, object?>(null);
        _trigger.EnqueueWindow<GameLanguageWindow, object?>(null);
        _trigger.EnqueueWindow<PreparationWindow, object?>(null);
        _trigger.Trigger();
        _rig.Run(1);
        // Four were enqueued and two remain: the second settings window is a duplicate, and the
        // language window is open already. None has come up yet, as the street is not free.
        Assert.Equal(2, _trigger.PopupWindowsCount);

        inTheWay.Close();
        var first = _rig.Until<GameSettingWindow>();
        _rig.Run(1);
        Assert.Equal(1, _trigger.PopupWindowsCount);
        first.Close();
        _rig.Until<PreparationWindow>().Close();
        _rig.Until<MainWindow>();
    }

    [Theory]
    [InlineData(21001003, 21001003, GameResult.Win, true)]
    [InlineData(21001003, 21001005, GameResult.Win, false)]
    [InlineData(21001003, 21001003, GameResult.Failed, false)]
    [InlineData(21001002, 21001002, GameResult.Win, false)]
    public void The_next_level_is_offered_after_the_third_one(int played, int passed, GameResult result, bool isOffered)
    {
        // Passes the levels one by one up to the given one, so passed can lie beyond the level
        // just played.
        for (var level = 21001001; level <= passed; level++) GameSave.Current.Get<RestaurantProfile>().UpdatePassedLevel(level, 3, 50, 4);
        LevelInfo.Current.LevelId = played;
        LevelInfo.Current.GameResult = result;
        _trigger.InitializeWindowQueue();
        // Only a win at the latest passed level, from the third on, makes the offer, and LevelInfo
        // then moves on from 21001003 to 21001004. Otherwise it keeps the level played.
        Assert.Equal(isOffered ? (1, played + 1) : (0, played), (_trigger.PopupWindowsCount, LevelInfo.Current.LevelId));
        SceneEventDefine.JumpScene.SendEventMessage(SharedConsts.SceneNameGameScene);
        // Leaving the street empties the queue, so an offer does not turn up in the kitchen.
        Assert.Equal(0, _trigger.PopupWindowsCount);
    }
}
