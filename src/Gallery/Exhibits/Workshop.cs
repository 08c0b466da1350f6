/*
 * Scripts small kitchen mechanisms as exhibits, by tapping named objects of a scene in a fixed
 * order. Pot, Belt and Rod each open a workshop kitchen without guests and drive it through chains
 * of taps, waits and strips, ending in a shot. Trinkets has no kitchen: it places a prefab and
 * calls its components directly. The order of the calls is the script itself.
 */
using Torvik.Quenbar.Restaurant.Entities;

namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>Every mechanism that a kitchen can be built from, in three small ones.</summary>
public static class Workshop
{
    static readonly Box Table = new(0, 1440, 1080, 2100);

    [Exhibit("Workshop/Pot, cups and baskets")]
    public static void Pot(Showcase show)
    {
        show.InWorkshop("Pot", withGuests: false).Tap("BrothBox").Tap("NoodleBox").Tap("DumplingBox").Tap("Kettle");
        // A strip also lets the game run for its seconds, so the 4.8 seconds of "cook" are the
        // wait between filling the boxes and the tap on the boiler.
        show.Strip("cook", 4.8, Table).Tap("Boiler/Pos_1").Run(0.3).Tap("Pot/Pos_1").Strip("ladle", 0.5, Table).Shot();
    }

    [Exhibit("Workshop/Belt, pie and jug")]
    public static void Belt(Showcase show)
    {
        show.InWorkshop("Belt", withGuests: false).Tap("CrustBox").Strip("cook", 3.6, Table).Tap("AppleBox");
        show.Tap("Dough(Clone)").Strip("fly", 0.5, Table).Run(4).Tap("Lever").Strip("lever", 0.4, Table).Shot();
    }

    [Exhibit("Workshop/Rod, basket and bird")]
    public static void Rod(Showcase show)
    {
        show.InWorkshop("Rod", withGuests: false).Tap("Rods/Pos_1").Tap("Perch/Pos_1").Tap("Buoy").Strip("cook", 4, Table);
        show.Tap("Rods/Pos_1").Strip("pull", 0.8, Table).Run(3.5).Tap("GlazePot").Tap("Rods/Pos_1").Run(3).Shot();
    }

    [Exhibit("Workshop/Trinkets")]
    public static void Trinkets(Showcase show)
    {
        var row = show.Place(WorkshopKitchen.Folder + "Trinkets.prefab");
        // Both strips share this area, so that the states before and after the calls can be
        // compared. ShowEffect comes ahead of "begin" and so belongs to the first state.
        var area = new Box(0, 970, 1080, 1270);
        row.GetInChildren<NoBurntPan>()!.ShowEffect(canBurn: false);
        show.Strip("begin", 1.2, area);
        row.GetInChildren<HideObjectInWorking>()!.HideGo();
        row.GetInChildren<BelongObject>()!.SetToSameParent();
        row.GetInChildren<TouchColiderVisableCtr>()!.HideSourceCollider();
        row.GetInChildren<ClipAnimation>()!.PlayAnimation("0work", isLoop: false);
        row.GetInChildren<ProductIngredientGroup>()!.TryAddIngredients([1, 2]);
        show.Strip("called", 1.2, area);
    }
}
