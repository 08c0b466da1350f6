/*
 * Photographs bonus levels and special guests of later restaurants. The exhibits only pick a level
 * and what to tap or whom to invite; Bonus and Guests hold the two courses of events.
 */
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>Bonus levels and special guests in the restaurants after the waffle stand.</summary>
public static class LaterKitchens
{
    [Exhibit("Later kitchens/Bonus in the Noodle House")]
    public static void NoodleBonus(Showcase show) => Bonus(show, 28000201, "Ingredients/Dumplings");

    [Exhibit("Later kitchens/Bonus in the bakery")]
    public static void BakeryBonus(Showcase show) => Bonus(show, 28000301, "Ingredients/Crust");

    [Exhibit("Later kitchens/Bonus in the lagoon")]
    public static void LagoonBonus(Showcase show) => Bonus(show, 28000401, "Device_4/Pos_1");

    [Exhibit("Later kitchens/Guests in the bakery")]
    public static void BakeryGuests(Showcase show) =>
        Guests(show, 21003011, SpecialGuests.Rider, SpecialGuests.SweetTooth, SpecialGuests.Conjurer, SpecialGuests.Jogger);

    [Exhibit("Later kitchens/Guests in the lagoon")]
    public static void LagoonGuests(Showcase show) =>
        Guests(show, 21004011, SpecialGuests.TeaMaster, SpecialGuests.Wolf, SpecialGuests.Violinist, SpecialGuests.SweetTooth);

    /// <summary>What is started there is done in a flash.</summary>
    static void Bonus(Showcase show, int level, string start)
    {
        LevelTrial.Begin(show.Game, level);
        // The 9 seconds let the level get going before the tap. The flash is brief, so its picture
        // follows after 0.15 seconds.
        show.Run(9).Tap(start).Run(0.15).Shot("flash");
        KitchenOnShow.Play(show, seconds: 8).Shot("rush");
    }

    static void Guests(Showcase show, int level, params int[] ids)
    {
        LevelTrial.Begin(show.Game, level, withWindows: false, SpecialGuests.ForInvitedGuests);
        // Guests are invited once the level has begun. ToArray matters: Select is lazy, so without
        // it the condition below would invite them again at each check.
        var guests = ids.Select(SpecialGuests.Invite).ToArray();
        // Waits until all menus are open at the same time, then half a second more before the
        // picture.
        show.Until(() => guests.All(guest => guest.Menu.IsOpening)).Run(0.5).Shot();
    }
}
