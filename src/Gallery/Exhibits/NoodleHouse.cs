/*
 * Shows the second restaurant in its three looks, cooking, with its boss, and in the window where
 * its kitchen is upgraded. The looks and the dishes go through one shared KitchenOnShow built from
 * the region and the level with the full kitchen. Soup and Tea tap through an empty kitchen, where
 * the lengths of strips and runs set the cooking times. UpgradeList never enters a level: it
 * changes the save and opens the window over the street.
 */
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Restaurant.Screens;

namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>The second restaurant: one pot, many bowls.</summary>
public static class NoodleHouse
{
    const int Region = 2;
    const int FullKitchen = 21002011;

    static readonly KitchenOnShow Restaurant = new(Region, FullKitchen);
    static readonly Box Table = new(0, 1480, 1080, 2100);
    static readonly Box Left = new(0, 1480, 660, 1920);
    static readonly Box Right = new(620, 1480, 1080, 1920);

    public static Showcase InEmptyNoodleHouse(this Showcase show, int look) => Restaurant.Empty(show, look);

    [Exhibit("Noodle House/Look 1")]
    public static void Steel(Showcase show) => Restaurant.InTheRush(show, look: 1);

    [Exhibit("Noodle House/Look 2")]
    public static void Mint(Showcase show) => Restaurant.InTheRush(show, look: 2);

    [Exhibit("Noodle House/Look 3")]
    public static void Violet(Showcase show) => Restaurant.InTheRush(show, look: 3);

    [Exhibit("Noodle House/Soup")]
    public static void Soup(Showcase show)
    {
        // Noodles go in three times, but only two boiler places are tapped after the 7.6 seconds
        // of cooking. Another 0.4 + 0.45 + 0.5 + 6 = 7.35 seconds then pass before the shot named
        // burnt.
        show.InEmptyNoodleHouse(look: 2).Tap("Ingredients/Broth").Tap("Ingredients/Noodles").Tap("Ingredients/Noodles");
        show.Tap("Ingredients/Noodles").Strip("cook", 7.6, Left).Tap("Boiler/Pos_1").Tap("Boiler/Pos_2").Run(0.4);
        show.Tap("Pot/Pos_1").Strip("ladle", 0.45, Left).Tap("Pot/Pos_1").Run(0.5).Tap("Ingredients/Egg").Tap("Ingredients/Greens");
        show.Run(6).Shot("burnt");
    }

    /// <summary>
    /// Dumplings and kettle are started with no time between them, so both run together: the first
    /// strip covers 4.4 seconds and the second the next 3.6.
    /// </summary>
    [Exhibit("Noodle House/Tea and dumplings")]
    public static void Tea(Showcase show) =>
        show.InEmptyNoodleHouse(look: 1).Tap("Ingredients/Dumplings").Tap("Kettle").Strip("pour", 4.4, Right).Strip("steam", 3.6, Right);

    /// <summary>
    /// The three groups hold the dishes 24002001 to 24002007 once each.
    /// </summary>
    [Exhibit("Noodle House/Every dish")]
    public static void EveryDish(Showcase show) =>
        Restaurant.WithOrders(show, [24002001, 24002002], [24002003, 24002004, 24002005], [24002006, 24002007]);

    /// <summary>The pot is new, and all that was there before has been upgraded since the last level.</summary>
    [Exhibit("Noodle House/New things")]
    public static void NewThings(Showcase show) =>
        KitchenOnShow.AfterUpgrades(show, 21002002, 22000201, 22000203, 22000205, 22000206, 23000201)
            .Strip("appear", 3.6, Table);

    [Exhibit("Noodle House/Upgrade list")]
    public static void UpgradeList(Showcase show)
    {
        show.OpenStreet();
        // Progress and upgrades are written to the save before the window opens, so that it has
        // them from its first frame.
        GameSave.Current.Get<RestaurantProfile>().DebugChangePassedLevel(FullKitchen, passPreviousRes: true);
        // Spreads the items over the levels 1 to 3 by the remainder of their id, so the list shows
        // a mixture: 22000203 leaves 0 and gets 1, 22000201 gets 2, 22000205 gets 3.
        LevelTrial.Upgrade(Region, item => 1 + item.Id % 3);
        WorkTableUpgradeWindow.Open(Region);
        show.Run(1.5).Shot();
    }

    [Exhibit("Noodle House/Madam Miso")]
    public static void Boss(Showcase show)
    {
        // Begins the level directly and passes no look, unlike the three exhibits that go through
        // InTheRush.
        LevelTrial.Begin(show.Game, 21002015);
        KitchenOnShow.Play(show, seconds: 14).Shot();
    }
}
