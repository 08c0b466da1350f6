/*
 * Opens unlock windows one after the other and takes a picture of each. ShowEach does this for a
 * list of names and ids, while Go follows the window's button into the preparation of a level.
 * Opening returns something that ends only with the window, so it is kept and awaited after the
 * closing tap. TapThroughUnlocks serves scenes in which such windows come unasked.
 */
using Torvik.Quenbar.Main.UI;
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Tasks;

namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>The window of everything that can be unlocked.</summary>
public static class Unlocks
{
    [Exhibit("Unlocks/Things")]
    public static void Things(Showcase show) => ShowEach(show,
    [
        ("card", FirstItems.HarpCard), ("booster", 15012005), ("chef", 1201001), ("restaurant", 26000002), ("avatar", 4400002),
        ("shield", 11070111), ("frame", 6700000),
    ]);

    /// <summary>
    /// The names from the configuration also become the names of the pictures.
    /// </summary>
    [Exhibit("Unlocks/Features")]
    public static void Features(Showcase show) =>
        ShowEach(show, GameConfig.Current.Get<SystemConfig>().Entries.Select(feature => (feature.NameText!, feature.Id)));

    [Exhibit("Unlocks/Go")]
    public static void Go(Showcase show)
    {
        show.OpenStreet();
        // Awaited only after the tap on BtnGo. Awaiting it here would wait for a tap that has not
        // come yet.
        var shown = EntryUnlockHelper.OpenUnlockWindow(FirstItems.HarpCard, isCanShowUnlockGoButton: true);
        show.Run(1.3).Shot().Tap("BtnGo").Await(shown).Run(1).Shot("preparation");
    }

    /// <summary>Taps through every unlock window that comes, until the top window has been free for a while.</summary>
    public static Showcase TapThroughUnlocks(this Showcase show, double calmSeconds = 2)
    {
        WelcomePackProfile.Current.ChangeAutoOpenWindow(false);
        // Starts at the present time, so the calm period is waited out even if no window ever
        // comes. If the last window goes at second 5, the method returns at second 7 by default.
        // It waits for 90 seconds at most.
        var lastBusy = Clock.Game.Now;
        return show.Until(() => Clock.Game.Now - lastBusy >= calmSeconds, seconds: 90, eachFrame: () =>
        {
            var isCelebrating = UISystem.Current.GetTopWindow() is UnlockWindowBase;
            // Blocked touch counts as busy too, which bridges the gap between two windows.
            if (isCelebrating || !UITouchController.IsEnabled) lastBusy = Clock.Game.Now;
            // Taps only once the touch pad is there, in the middle of the stage.
            if (isCelebrating && Showcase.FindUi(show.Game.Stage, "BtnTouchPad") != null) show.TapAt(show.Game.Stage.Size / 2);
        });
    }

    static void ShowEach(Showcase show, IEnumerable<(string Name, int Id)> entries)
    {
        show.OpenStreet();
        var isFirst = true;
        foreach (var (name, id) in entries)
        {
            var shown = EntryUnlockHelper.OpenUnlockWindow(id, new Vector2(980, 240), isCanShowUnlockGoButton: false);
            // The first window is filmed as it comes. Its 0.05, 1.1 and 1 seconds add up to 2.15,
            // close to the 2.2 of the others, so the pictures show about the same moment.
            if (isFirst) show.Run(0.05).Strip("comes", 1.1).Run(1);
            else show.Run(2.2);
            isFirst = false;
            // The main window must be back before the next one opens, or the two would overlap.
            show.Shot(name).Tap("BtnAmazing").Await(shown).Until<MainWindow>();
        }
    }
}
