/*
 * Shows the fourth restaurant in its three looks, with its boss, and step by step at work. The
 * looks and the boss go through one shared KitchenOnShow, which holds the region and the level
 * with the full kitchen. Fish and Crabs start from an empty kitchen and tap through it themselves,
 * so the lengths of their strips and runs decide when the next tap falls. NewThings prepares the
 * save instead and shows what a level does with it on opening.
 */
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>The fourth restaurant: cast, watch, strike in time.</summary>
public static class MoonLagoon
{
    /// <summary>On the first and on the second rod.</summary>
    public static readonly Vector2[] Rods = [new(80, 1900), new(232, 1900)];

    const int Region = 4;
    const int FullKitchen = 21004011;

    static readonly KitchenOnShow Restaurant = new(Region, FullKitchen);
    static readonly Box Table = new(0, 1480, 1080, 2100);
    static readonly Box Left = new(0, 1480, 740, 2100);
    static readonly Box Right = new(700, 1400, 1080, 1800);

    public static Showcase InEmptyLagoon(this Showcase show, int look) => Restaurant.Empty(show, look);

    [Exhibit("Moon Lagoon/Look 1")]
    public static void Steel(Showcase show) => Restaurant.InTheRush(show, look: 1);

    [Exhibit("Moon Lagoon/Look 2")]
    public static void Mint(Showcase show) => Restaurant.InTheRush(show, look: 2);

    [Exhibit("Moon Lagoon/Look 3")]
    public static void Violet(Showcase show) => Restaurant.InTheRush(show, look: 3);

    /// <summary>
    /// Names its own level, where the three looks above pass none.
    /// </summary>
    [Exhibit("Moon Lagoon/Captain Coral")]
    public static void Boss(Showcase show) => Restaurant.InTheRush(show, look: 2, level: 21004015);

    [Exhibit("Moon Lagoon/Fish")]
    public static void Fish(Showcase show)
    {
        // The same rod is tapped three times, and timing gives each tap its meaning. The second
        // falls 0.9 + 2.1 = 3 seconds after the cast, the third 0.55 after the second. Changing a
        // strip's length here moves the strike as well.
        show.InEmptyLagoon(look: 1).TapAt(Rods[0]).Strip("cast", 0.9, Left).Strip("bite", 2.1, Left);
        show.TapAt(Rods[0]).Strip("pull", 0.55, Left).TapAt(Rods[0]).Strip("grill", 3.7, Left);
        // From the glaze to the last shot 0.9 + 1.7 + 0.9 + 11 = 14.5 seconds pass with no further
        // tap, long enough for the catch to burn.
        show.Tap("Ingredients/Glaze").Strip("glaze", 0.9, Left).Run(1.7).Strip("gets away", 0.9, Left).Run(11).Shot("burnt");
    }

    [Exhibit("Moon Lagoon/Crabs and coconut")]
    public static void Crabs(Showcase show)
    {
        show.InEmptyLagoon(look: 2).Tap("Device_4/Pos_1").Strip("leave", 0.8, Right).Run(1.6).Strip("return", 1, Right);
        // The kitchen starts empty, so the guest who wants dish 24004008 has to be made by hand
        // before the second tap can serve anyone.
        LevelManager.Instance!.CustomerManager.ForceCreateCustomer([24004008], 1, 3, 0);
        show.Run(1).Strip("rise", 1.6, Right).Run(2).Tap("Device_4/Pos_1").Strip("toss", 0.7, Right);
    }

    /// <summary>
    /// Four pairs that together hold the dishes 24004001 to 24004008 once each; a new dish has to
    /// be added to a group to be seen.
    /// </summary>
    [Exhibit("Moon Lagoon/Every dish")]
    public static void EveryDish(Showcase show) =>
        Restaurant.WithOrders(show, [24004005, 24004001], [24004002, 24004003], [24004004, 24004006], [24004007, 24004008]);

    /// <summary>The parrot is new, and what was there before has been upgraded since the last level.</summary>
    [Exhibit("Moon Lagoon/New things")]
    public static void NewThings(Showcase show)
    {
        // The boot has to be finished before the upgrade, which gives each item of the region the
        // same value, 1. The ids passed on below are the things to be shown as changed.
        show.Await(BootStrap.Boot());
        LevelTrial.Upgrade(Region, _ => 1);
        KitchenOnShow.AfterUpgrades(show, 21004004, 22000401, 22000402, 22000403, 22000404, 23000401, 23000402, 23000405)
            .Strip("appear", 3.6, Table);
    }
}
