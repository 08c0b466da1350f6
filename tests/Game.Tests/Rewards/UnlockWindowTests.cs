/*
 * Checks the windows that present newly unlocked things: their order, the one button each offers,
 * and what is kept for the next start. GiveNew grants rewards as unseen, their ids wait in Queue,
 * and ButtonOf waits for a window and reads its button. The ids are chosen so that different
 * windows come: the cake a prop's, the harp a card's and Hana that of a function. Queue lives in
 * the save, so it outlasts a rig on the same folder.
 */
using Torvik.Quenbar.Gallery.Exhibits;
using Torvik.Quenbar.Main.UI;
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Restaurant.Screens;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Tests.Rewards;

public class UnlockWindowTests
{
    const int Cake = 15012005;
    const int Harp = FirstItems.HarpCard;
    const int Hana = 1201002;

    static List<int> Queue => GameSave.Current.Get<RewardReserveProfile>().WaitingToDisplayUnlockedEntries;

    /// <summary>Gives three of each, as if the player had never seen them.</summary>
    static Task GiveNew(params int[] ids)
    {
        // Only an id that is not listed as unlocked counts as new and gets a window. The returned
        // task ends with the show, so a caller may await it or let it go.
        GameSave.Current.Get<RewardReserveProfile>().UnlockEntries.RemoveAll(ids.Contains);
        return RewardHelperNew.OnRewarded(new() { Rewards = [.. ids.Select(id => new RewardItem(id, 3))] }, "Test");
    }

    /// <summary>Waits until the window can be closed.</summary>
    /// <returns>The name of its one button.</returns>
    static string ButtonOf<TWindow>(GameRig rig) where TWindow : UnlockWindowBase
    {
        var window = rig.Until<TWindow>();
        // The touch pad appears only when the window may be closed; before that a tap is ignored.
        rig.Until(() => Showcase.FindUi(window, "BtnTouchPad") != null);
        // Fails if both buttons are there as well as if neither is.
        return Assert.Single(["BtnGo", "BtnAmazing"], name => Showcase.FindUi(window, name) != null);
    }

    /// <summary>It has to come back as it was.</summary>
    static void HideForAMoment(GameRig rig, UIWindowView window)
    {
        // Another window on top hides this one without closing it, and going back must show it
        // again at full alpha.
        WorkTableUpgradeWindow.Open(1);
        rig.Until<WorkTableUpgradeWindow>();
        rig.Run(0.5);
        Assert.False(window.IsShowing);
        rig.Tap("BtnBack").Until(() => window.IsShowing).Run(0.5);
        Assert.Equal(1, window.Content!.Alpha);
    }

    [Fact]
    public void Unlocks_come_one_by_one_and_the_last_one_leads_into_the_preparation_with_its_card()
    {
        using var rig = GameRig.InMainScene();
        rig.TapThroughUnlocks();
        var shown = GiveNew(Cake, Harp);
        var first = rig.Until<UnlockShortcutPropWindow>();
        // Comes too early on purpose: the window has only just opened and must stay.
        rig.TapAt(new(540, 1970));
        Assert.False(first.IsClose);
        Assert.Equal("BtnAmazing", ButtonOf<UnlockShortcutPropWindow>(rig));
        // The cake has left the queue while its window is still open, so an id counts as seen
        // before the window is closed.
        Assert.Equal([Harp], Queue);
        HideForAMoment(rig, first);
        rig.TapAt(new(60, 60));
        // Go is offered only by the last window, since the one before still has a successor. Both
        // things are by then already chosen for the next level.
        Assert.Equal("BtnGo", ButtonOf<UnlockCardWindow>(rig));

        var taken = GameSave.Current.Get<PersistenceProfile>();
        Assert.Equal(Harp, taken.CurSelectCardIds[0]);
        Assert.Contains(Cake, taken.CurSelectPropIds);
        rig.Tap("BtnGo").Await(shown).Until<PreparationWindow>();
        Assert.Empty(rig.Errors);
    }

    [Fact]
    public void What_was_not_seen_comes_at_the_next_start_without_Go_and_only_once()
    {
        using var player = new PlayerFolder();
        // The rig ends before any window was seen, and no quit is sent, so the queue must have
        // reached the folder by itself.
        using (var rig = GameRig.InMainScene(player.Path))
            _ = GiveNew(Hana, Harp);
        using (var rig = GameRig.InMainScene(player.Path))
        {
            rig.Tap(ButtonOf<UnlockFunctionWindow>(rig));
            Assert.Equal("BtnAmazing", ButtonOf<UnlockCardWindow>(rig));
            rig.Tap("BtnAmazing").Until<MainWindow>();
            // Writes out that both were seen, which the third start relies on.
            ApplicationEventsDispatcher.OnApplicationQuit();
        }
        using (var rig = GameRig.InMainScene(player.Path))
        {
            rig.Until<MainWindow>();
            Assert.Empty(Queue);
        }
    }
}
