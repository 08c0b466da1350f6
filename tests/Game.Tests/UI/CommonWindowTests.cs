/*
 * Tests the common windows and the gold counter from the main scene, through the back key, real
 * taps and direct calls. Each test has its own rig, opens windows through Work.Start or a helper
 * of the game, lets game time run and then looks at Top. The runs between the steps matter,
 * because windows open and close over several frames. The two tests of hidden windows share
 * AssertIsSeenAfterQuestion, which lays a question over a window and takes it away again.
 */
using Torvik.Quenbar.Duel;
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Restaurant.Screens;
using Torvik.Quenbar.Server;

namespace Torvik.Quenbar.Tests.UI;

/// <summary>
/// xUnit makes a new instance for each test case, so no window, purse or simulated event passes
/// through the rig from one case to the next.
/// </summary>
public sealed class CommonWindowTests : IDisposable
{
    readonly GameRig _rig = GameRig.InMainScene();

    public void Dispose() => _rig.Dispose();

    static UIWindowView? Top => UISystem.Current.GetTopWindow();

    /// <summary>
    /// The second that runs afterwards gives the window time to open or close, so that Top can be
    /// checked at once.
    /// </summary>
    void Escape()
    {
        _rig.Game.Pointers.Key("Escape");
        _rig.Run(1);
    }

    [Fact]
    public void Escape_asks_before_it_quits_and_a_second_one_takes_the_question_back()
    {
        Escape();
        Assert.IsType<CommonTipsWindow>(Top);
        Escape();
        Assert.IsAssignableFrom<IMainWindow>(Top);
        // The third press must ask anew, which shows that the second one only withdrew the
        // question and left no trace of it.
        Escape();
        _rig.Tap("BtnQuit");
        Assert.True(BackButtonResponder.IsLeaving);
    }

    [Fact]
    public void Escape_closes_the_small_menu_before_it_asks()
    {
        _rig.Tap("BtnCollection").Run(0.5);
        Assert.NotNull(GameRig.FindUi(_rig.Game.Stage, "BtnSettings"));
        // One press does one thing: it closes the menu and leaves the main window on top, and only
        // the next press brings the question.
        Escape();
        Assert.Null(GameRig.FindUi(_rig.Game.Stage, "BtnSettings"));
        Assert.IsAssignableFrom<IMainWindow>(Top);
        Escape();
        Assert.IsType<CommonTipsWindow>(Top);
    }

    [Fact]
    public void An_answer_closes_the_question_first()
    {
        var heard = "";
        Work.Start(() => UISystem.Current.Open<CommonTipsWindow, CommonTipsWindowData>(new()
        {
            Tips = "Leave?",
            ShowQuitButton = true,
            ConfirmCallback = () => heard += "confirm ",
            QuitCallback = () => heard += "quit ",
            CloseCallback = () => heard += "closed ",
        }));
        // The second tap goes to the place of the same button straight after the first, with no
        // extra run between. It must not add a second "confirm ", and the close callback must come
        // after the answer.
        _rig.Run(1).Tap("BtnConfirm").TapAt(_rig.PlaceOf("BtnConfirm")).Run(1);
        Assert.Equal("confirm closed ", heard);
        Assert.IsAssignableFrom<IMainWindow>(Top);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(0.5)]
    public void One_answer_ends_the_waiting_however_many_asked_for_it(double after)
    {
        // Two requests share one window and are not counted against each other, so a single false
        // ends both. With 0 the key is pressed without a pause after the requests, with 0.5 half a
        // second later; in both cases it must not close the window.
        Work.Start(() => UIWindowHelper.DisplayBusynessWindow(true));
        Work.Start(() => UIWindowHelper.DisplayBusynessWindow(true));
        _rig.Run(after);
        Escape();
        Assert.Equal(1, UISystem.Current.UIManager.Views.Count(view => view is BusynessWindow));
        Work.Start(() => UIWindowHelper.DisplayBusynessWindow(false));
        _rig.Run(1);
        Assert.IsAssignableFrom<IMainWindow>(Top);
    }

    [Fact]
    public void Without_a_network_the_player_is_told_once()
    {
        NetworkHelper.Simulated = NetworkReachability.CarrierData;
        // Both halves must be false: mobile data is no network error, but it is no Wi-Fi either.
        Assert.False(NetworkHelper.CheckNetError(isShowNetOffLineWindow: true) || NetworkHelper.IsWifi());
        NetworkHelper.Simulated = NetworkReachability.NotReachable;
        // Both calls report the error, yet a single Escape must lead back to the main window, so
        // the second call may not stack another one.
        for (var i = 0; i < 2; i++) Assert.True(NetworkHelper.CheckNetError(isShowNetOffLineWindow: true));
        _rig.Run(1);
        Assert.IsType<NetOffLineWindow>(Top);
        Escape();
        Assert.IsAssignableFrom<IMainWindow>(Top);
    }

    [Fact]
    public void Gold_won_shows_when_its_coins_land_and_gold_spent_at_once()
    {
        var bar = (CommonHudListContent)GameRig.FindUi(_rig.Game.Stage, "ListHud")!.Parent!;
        var gold = bar.GetHudItem(HudItemType.Gold)!;
        var owned = GameSave.Current.Get<Shop.Rewards.ConsumablesProfile>();
        var before = gold.CurrentDisplayValue;
        owned.AddConsumable(SharedConsts.CoinId, "Test", 300);
        _rig.Run(1);
        // The profile already holds the 300, but the counter waits for the event that tells of the
        // landed coins.
        Assert.Equal(before, gold.CurrentDisplayValue);
        GeneralEventDefine.CurrencyFirstFlightEnd.SendEventMessage(SharedConsts.CoinId);
        _rig.Run(1);
        Assert.Equal(before + 300, gold.CurrentDisplayValue);
        owned.UseConsumable(SharedConsts.CoinId, "Test", 100);
        _rig.Run(1);
        // No event is sent for the 100 that were spent: before + 300 - 100 shows by itself.
        Assert.Equal(before + 200, gold.CurrentDisplayValue);

        // This empties the purse. Then 500 are won, land and are spent with no frame between them,
        // and the counter must end at 0 and not at a figure from halfway.
        owned.UseConsumable(SharedConsts.CoinId, "Test", before + 200);
        _rig.Run(1);
        owned.AddConsumable(SharedConsts.CoinId, "Test", 500);
        GeneralEventDefine.CurrencyFirstFlightEnd.SendEventMessage(SharedConsts.CoinId);
        owned.UseConsumable(SharedConsts.CoinId, "Test", 500);
        _rig.Run(1);
        Assert.Equal(0, gold.CurrentDisplayValue);
    }

    [Fact]
    public void A_window_whose_entrance_is_stopped_gives_the_touch_back()
    {
        var street = Top!;
        street.DoShowAnimation();
        Assert.False(UITouchController.IsEnabled);
        // The entrance is stopped with call: false, and the touches must be free again a moment
        // later all the same.
        street.Content!.Transition("Show")!.Stop(complete: true, call: false);
        _rig.Run(0.1);
        Assert.True(UITouchController.IsEnabled);
    }

    [Fact]
    public void The_help_for_duels_is_seen_again_after_a_question_has_hidden_it()
    {
        Work.Start(UISystem.Current.Open<RestaurantPvpHelpWindow>);
        AssertIsSeenAfterQuestion(_rig.Until<RestaurantPvpHelpWindow>());
    }

    [Fact]
    public void The_mission_of_a_level_is_seen_again_after_a_question_has_hidden_it()
    {
        const int FastDelivery = 21002004;
        _rig.Await(LevelTrial.Open(FastDelivery));
        AssertIsSeenAfterQuestion(_rig.Until<SpecificMissionsLoadingWindow>());
    }

    /// <summary>
    /// Expects a window that is already open. It must be hidden while the question is up and be the
    /// very same instance when it returns.
    /// </summary>
    void AssertIsSeenAfterQuestion(UIWindowView window)
    {
        _rig.Run(1);
        Work.Start(() => UISystem.Current.Open<CommonTipsWindow, CommonTipsWindowData>(new() { Tips = "Leave?" }));
        var question = _rig.Until<CommonTipsWindow>();
        Assert.False(window.IsShowing);
        question.Close();
        _rig.Run(1);
        Assert.Same(window, Top);
        Assert.Equal(1, window.Content!.Alpha);
        // A window can be on top and still be invisible if an entrance left its parts transparent
        // or at scale 0, so each direct part is checked, and its path names the culprit.
        Assert.All(window.Content.Children, part => Assert.True(part is { Alpha: 1, Scale.X: > 0 }, part.PathText));
    }
}
