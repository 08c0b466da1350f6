/*
 * Follows an upgrade from the list of prices to the kitchen that shows it. The helpers write
 * passed levels and owned items into the save and only then open the window, which builds its rows
 * from them. InRow finds a button by the id of the item, so an exhibit does not depend on the
 * order of the rows. Reveal leaves the window out and lets a level play the first appearance.
 */
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Restaurant.Screens;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>From the price of an upgrade to its first appearance in the kitchen.</summary>
public static class Upgrades
{
    public const int Iron = 22000104, NoodlePot = 22000203;

    /// <summary>Sets how much the player holds of a currency or an item.</summary>
    public static void Hold(int id, int count)
    {
        var purse = GameSave.Current.Get<ConsumablesProfile>();
        purse.GetOrCreateEntry(id).Count = count;
    }

    /// <summary>The list of the first restaurant, for a player who has passed four levels.</summary>
    public static WorkTableUpgradeWindow OpenUpgrades(this Showcase show)
    {
        // Marks levels 21001001 to 21001004 as passed, before the window opens and reads them.
        for (var level = 21001001; level <= 21001004; level++) GameSave.Current.Get<RestaurantProfile>().UpdatePassedLevel(level, 2, 50, 4);
        WorkTableUpgradeWindow.Open(1);
        var window = show.Until<WorkTableUpgradeWindow>();
        show.Run(0.4);
        return window;
    }

    /// <summary>Taps a button in the row of an item.</summary>
    public static Showcase TapInRow(this Showcase show, int itemId, string button) => show.Tap(show.InRow(itemId, button));

    /// <summary>
    /// Compares the id of the item behind each row in the list now shown. First throws if no row
    /// has it, for example while the other kind of item is selected.
    /// </summary>
    public static UIObject InRow(this Showcase show, int itemId, string button)
    {
        var rows = (UIComponent)Showcase.FindUi(show.Game.Stage, "ListEntity")!;
        var row = rows.Children.Cast<WorkTableUpgradeEntityItem>().First(row => row.ItemData.Id == itemId);
        return row.Child(button)!;
    }

    [Exhibit("Upgrades/List")]
    public static void List(Showcase show)
    {
        // An exact sum instead of an addition, so that the gold lasts for the two upgrades of the
        // iron and runs short at the ingredient in the last picture.
        Hold(SharedConsts.CoinId, 660);
        show.OpenUpgrades();
        show.Shot().TapInRow(Iron, "BtnUpgrade").Strip("at once", 0.8).Run(0.2);
        // The second upgrade takes time, unlike the first, so the timer is shown before the button
        // that completes it immediately.
        show.TapInRow(Iron, "BtnUpgrade").Run(2).Shot("timer").TapInRow(Iron, "BtnCompleteImmediately");
        show.Until<WorkTableUpgradeReceiveWindow>();
        show.Run(0.6).Shot("delivery").Tap("BtnOpen").Run(1.3).Shot("opened").Tap("BtnClaim").Run(1).Shot("full");
        // Switches the list to the ingredients. The row 23000101 can only be found after this.
        show.Tap(show.Shown<List>("ListTypeButton")[1]).Run(0.2).Shot("ingredients");
        show.TapInRow(23000101, "BtnUpgrade").Run(2).Shot("short of gold");
    }

    /// <summary>The Noodle House, whose pots have their third place already.</summary>
    public static WorkTableUpgradeWindow OpenNoodleUpgrades(this Showcase show)
    {
        var profile = GameSave.Current.Get<RestaurantProfile>();
        // Eleven levels, 21002001 to 21002011, are marked as passed.
        for (var level = 21002001; level <= 21002011; level++) profile.UpdatePassedLevel(level, 2, 50, 4);
        // Each call raises an item by one step without payment, so the window opens with these
        // upgrades already made.
        foreach (var item in (int[])[NoodlePot, 22000204]) profile.UpdateRestaurantEntity(item);
        WorkTableUpgradeWindow.Open(2);
        var window = show.Until<WorkTableUpgradeWindow>();
        show.Run(1);
        return window;
    }

    [Exhibit("Upgrades/Values that stay")]
    public static void Unchanged(Showcase show)
    {
        show.OpenNoodleUpgrades();
        // Drags upwards by 900 units to scroll the list, then taps a place on the stage to change
        // to the ingredients.
        show.Shot().Drag(new(540, 1800), new(540, 900)).Run(0.5).TapAt(new(780, 290)).Run(0.2).Shot("ingredients");
    }

    [Exhibit("Upgrades/Reveal")]
    public static void Reveal(Showcase show)
    {
        // Upgraded in the save before the level opens, so the kitchen finds animations that it
        // still has to play.
        foreach (var item in (int[])[Iron, 22000101, 23000101, 23000104])
            GameSave.Current.Get<RestaurantProfile>().UpdateRestaurantEntity(item);
        show.Await(LevelTrial.Open(21001002));
        // The mark for the iron is cleared when its turn comes, which makes it a better signal
        // than a fixed time. The strip follows 0.45 seconds later.
        show.Until(() => !GameSave.Current.Get<RestaurantProfile>().CheckNeedPlayUpgradeAnimation(Iron));
        show.Run(0.45).Strip("kitchen", 1.1, new(0, 1400, 1080, 2150));
    }
}
