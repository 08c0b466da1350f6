/*
 * Plays the whole game from a first start until the player has passed LastLevel, and then compares
 * the guide steps that began with a fixed list. Two event listeners do the watching: one gathers
 * the steps, the other checks each window that opens while a guide is running. The callback of
 * rig.Until does the playing, where a ScriptedPlayer gets its tick first and GoOn then moves the
 * window on top one step further. The listeners are attached only once the main scene is active,
 * so a step that began earlier would be missing from the list.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Main;
using Torvik.Quenbar.Main.UI;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Restaurant.Screens;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Tests.Tutorial;

/// <summary>One new player meets the guides together with all that opens by itself on the street.</summary>
public sealed class WholeWayTests
{
    /// <summary>
    /// The wait ends when this id equals the highest passed level.
    /// </summary>
    const int LastLevel = 21001014;

    /// <summary>Comes whenever a guest first gets angry.</summary>
    const int Chocolate = 32000321;

    /// <summary>
    /// The order counts: GoOn taps the first of these names that it finds in a window, so an
    /// earlier name wins where two are present.
    /// </summary>
    static readonly string[] WaysOn = ["BtnPlay", "BtnCollect", "BtnNext", "BtnChoose", "BtnOK", "BtnTouchPad"];

    [Fact]
    public void Every_guide_comes_once_and_in_order_and_none_over_a_window_that_opened_by_itself()
    {
        using var rig = GameRig.Start(isNewPlayer: true);
        SceneManagerUtility.LoadScene(SharedConsts.SceneNameGameStart);
        rig.Until(() => SceneManagerUtility.ActiveSceneName == SharedConsts.SceneNameMain);
        var begun = new List<int>();
        using var events = new EventGroup();
        events.Listen<GuideEventDefine.TriggerBegin>(step =>
        {
            // Steps other than the current trigger are passed over, and Chocolate too, as its time
            // depends on the guests. The remainder keeps the last three digits: 32000011 is noted
            // as 11.
            if (step.Id == GuideManager.Instance.CurGuideTriggerId && step.Id != Chocolate) begun.Add(step.Id % 1000);
        });
        events.Listen<UISystemEventDefine.OpenWindow>(window =>
        {
            if (GuideManager.Instance.IsInGuide) Assert.DoesNotMatch("WelcomePack|PiggyBank|Notification|RateUs", window.ViewName);
        });

        var cook = new ScriptedPlayer(0.7f);
        // The window on top, and the game time at which it came up or was last acted upon.
        var (shown, since) = ((UIWindowView?)null, 0.0);
        rig.Until(() => GameSave.Current.Get<RestaurantProfile>().MaxPassLevelId == LastLevel, 3000, () =>
        {
            cook.Tick();
            var top = UISystem.Current.GetTopWindow();
            if (top != shown) (shown, since) = (top, Clock.Game.Now);
            if (top == null || !UITouchController.IsEnabled || Clock.Game.Now - since < SecondsToLookAt(top)) return;
            // The wait starts anew, so a window that stays on top is acted upon again only after
            // its full time, 8 seconds for the street.
            since = Clock.Game.Now;
            GoOn(rig, top);
        }, "the last level with a guide of its own");

        int[] expected =
        [
            11, 341, 32, 21, 351, 41, 61, 71, 81, 91, 121, 101, 151, 271, 171, 191, 291, 181, 231, 361, 401, 402, 281, 301, 311, 411, 421,
            241, 431, 371, 372, 12, 441, 451,
        ];
        // The sequences are compared element by element, so a guide that comes twice, too early or
        // not at all fails here.
        Assert.Equal(expected, begun);
        Assert.Empty(rig.Errors);
    }

    static double SecondsToLookAt(UIWindowView window) => window switch { GuideWindow => 0.3, MainWindow => 8, _ => 2.5 };

    static void GoOn(GameRig rig, UIWindowView top)
    {
        if (top is GuideWindow guide)
        {
            if (!guide.IsWaitingForTap) return;
            var step = GuideManager.Instance.CurrentEntry!;
            // A step without a hand is accepted only if a click on the mask is enough; the tap
            // then goes to the middle of the stage.
            Assert.True(step.ActionType == GuideActionType.ClickMask || guide.HandPlace != null, $"{step.Id} points at nothing");
            rig.TapAt(guide.HandPlace ?? rig.Game.Stage.Size / 2);
        }
        else if (top is MainWindow street && street.GetCurrentOpenView() is not RestaurantSelectView)
            GeneralEventDefine.DisplayAppointMainView.SendEventMessage(NavigationButtonType.PVE);
        else if (WaysOn.Select(name => Showcase.FindUi(top, name)).FirstOrDefault(found => found != null) is { } button)
            rig.TapAt(button.CentreInRoot);
        else if (SceneManagerUtility.ActiveSceneName == SharedConsts.SceneNameMain) (top as IClosableWindow)?.CloseWindow();
    }
}
