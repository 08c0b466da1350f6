/*
 * Shows the third restaurant in its looks, at work and in its upgrade window. Most scenes go
 * through Restaurant, one KitchenOnShow that they share, which fills the kitchen with a rush, with
 * chosen orders, or leaves it empty for scripted cooking. Doughnuts cannot be fetched by a tap on
 * an ingredient, so Fry waits for the belt to bring them. The remaining scenes place the building
 * or open the upgrades without a level.
 */
using Torvik.Quenbar.Restaurant.Entities;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Restaurant.Screens;

namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>The third restaurant: dough comes when it comes.</summary>
public static class Bakery
{
    const int Region = 3;
    /// <summary>
    /// Given to Restaurant and also the last level that UpgradeList passes, so a change here moves
    /// both.
    /// </summary>
    const int FullKitchen = 21003011;

    /// <summary>Dough left of this place in the world is wholly in sight.</summary>
    const float InSight = 4.6f;

    static readonly KitchenOnShow Restaurant = new(Region, FullKitchen);
    static readonly Box Table = new(0, 1480, 1080, 2100);
    /// <summary>
    /// Left and Right overlap between 540 and 560, so that nothing in the middle of the table is
    /// cut in half.
    /// </summary>
    static readonly Box Left = new(0, 1480, 560, 1920);
    static readonly Box Right = new(540, 1480, 1080, 1920);

    public static Showcase InEmptyBakery(this Showcase show, int look) => Restaurant.Empty(show, look);

    /// <summary>Taps rings of dough as they come; the last one is still in the air.</summary>
    public static Showcase Fry(this Showcase show, int rings)
    {
        var belt = LevelManager.Instance!.WorkTable.GetInChildren<MoveingProductGenerator>()!;
        for (var i = 0; i < rings; i++)
        {
            // An empty belt does not match the pattern, so this waits both for a ring to come and
            // for the first one to pass InSight.
            show.Until(() => belt.Riding is [{ Object.WorldPosition.X: < InSight }, ..]);
            // The ring moves, so its place is read at the moment of the tap and turned from world
            // into stage coordinates.
            show.TapAt(Camera.ToStage(belt.Riding[0].Object.WorldPosition));
        }
        return show;
    }

    [Exhibit("Bakery/Look 1")]
    public static void Steel(Showcase show) => Restaurant.InTheRush(show, look: 1);

    [Exhibit("Bakery/Look 2")]
    public static void Mint(Showcase show) => Restaurant.InTheRush(show, look: 2);

    [Exhibit("Bakery/Look 3")]
    public static void Violet(Showcase show) => Restaurant.InTheRush(show, look: 3);

    [Exhibit("Bakery/Against the baron")]
    public static void Baron(Showcase show) => Restaurant.InTheRush(show, look: 2, level: 21003015);

    [Exhibit("Bakery/Doughnuts")]
    public static void Doughnuts(Showcase show)
    {
        // Fry returns right after its last tap, so the strip catches that ring in flight.
        show.InEmptyBakery(look: 2).Run(4).Fry(2).Strip("fly", 0.45, Table).Run(1).Strip("turn", 0.7, Left).Run(1.6);
        show.Tap("Lever").Strip("lever", 0.45, Left).Tap("Ingredients/Icing").Strip("icing", 0.45, Left).Tap("Ingredients/Sprinkles");
        // The third ring and the apple on its crust are left alone for the last 17 seconds, long
        // enough for the burnt picture.
        show.Tap("Ingredients/Crust").Fry(1).Run(3).Tap("Ingredients/Apple").Run(17).Shot("burnt");
    }

    [Exhibit("Bakery/Pies and cocoa")]
    public static void Pies(Showcase show)
    {
        // The strip of 3.6 seconds is also the baking time that the crusts get before the fillings
        // are tapped.
        show.InEmptyBakery(look: 2).Tap("Ingredients/Crust").Tap("Ingredients/Crust").Strip("crusts", 3.6, Right);
        show.Tap("Ingredients/Apple").Tap("Ingredients/Cherry").Strip("fillings", 3.2, Right);
    }

    /// <summary>
    /// The orders together name dishes 24003001 to 24003006; 24003003 comes twice, the second time
    /// on its own.
    /// </summary>
    [Exhibit("Bakery/Every dish")]
    public static void EveryDish(Showcase show) =>
        Restaurant.WithOrders(show, [24003001, 24003002, 24003003], [24003004, 24003005, 24003006], [24003003]);

    /// <summary>The oven is new, and all that was there before has been upgraded since the last level.</summary>
    [Exhibit("Bakery/New things")]
    public static void NewThings(Showcase show) =>
        KitchenOnShow.AfterUpgrades(show, 21003007, 22000301, 22000302, 22000303, 22000305, 23000301, 23000302, 23000307)
            .Strip("appear", 2.4, Table);

    [Exhibit("Bakery/House")]
    public static void House(Showcase show)
    {
        show.Place("Assets/Game/Restaurants/Restaurant_26000003/Prefabs/Building/Restaurant_26000003.prefab", new(0, -2));
        show.Run(3).Shot().Strip("turns", 1.6, new(200, 520, 900, 1000));
    }

    [Exhibit("Bakery/Upgrades")]
    public static void UpgradeList(Showcase show)
    {
        // Passes the 11 levels from 21003001 to 21003011 before the window opens, so that it finds
        // their progress in the save.
        for (var level = 21003001; level <= FullKitchen; level++)
            GameSave.Current.Get<RestaurantProfile>().UpdatePassedLevel(level, 2, 50, 4);
        WorkTableUpgradeWindow.Open(Region);
        show.Until<WorkTableUpgradeWindow>();
        // The window opens on the first tab; index 1 is the second, with the ingredients.
        show.Run(0.5).Shot().Tap(show.Shown<List>("ListTypeButton")[1]).Run(0.3).Shot("ingredients");
    }
}
