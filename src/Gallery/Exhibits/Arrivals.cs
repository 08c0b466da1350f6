/*
 * Shows guests and thieves at the counter by opening a level without windows and letting time run
 * between strips. Arrival only waits, as nobody cooks for the guests. Thief sets its own stage
 * instead, laying out money and sending a thief to each pile.
 */
using Torvik.Quenbar.Restaurant.Entities;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>Guests on their way to the counter and back.</summary>
public static class Arrivals
{
    static readonly Box Counter = new(0, 560, 1080, 1180);

    [Exhibit("Kitchen/Arrival")]
    public static void Arrival(Showcase show)
    {
        Open(show, 21001009);
        show.Run(1.4).Strip("in", 1.2, new(0, 600, 560, 1180)).Run(20).Strip("wait", 1, Counter).Run(12).Strip("leave", 2, Counter);
    }

    /// <summary>A pile of money that nobody collects, and one that is fetched before the thief's eyes.</summary>
    [Exhibit("Kitchen/Thief")]
    public static void Thief(Showcase show)
    {
        Open(show, 21001014);
        var manager = show.Game.World.FindComponent<ExpenseManager>()!;
        var seats = show.Game.World.FindComponent<SeatManager>()!.Seats;
        foreach (var (seat, tips) in ((int, float)[])[(0, 12), (2, 30)])
            manager.ShowLeaveExpense(new() { Seat = seats[seat], Tips = tips });
        show.Strip("money", 1, Counter);
        // Made into a list at once, so that the piles keep their order while thieves are added and
        // money is taken.
        var piles = show.Game.World.FindComponents<Expense>().ToList();
        // One thief for each pile in the same order, so thieves[0] is after piles[0]. Nothing
        // needs to follow a theft here, hence the empty callback.
        var thieves = piles.ConvertAll(pile =>
        {
            var thief = show.Place("Assets/Game/Restaurants/Common/Prefabs/Money/Thief.prefab").Get<Thief>()!;
            thief.Initialize(pile, static _ => { });
            return thief;
        });
        show.Run(0.5).Strip("comes", 2, Counter).Shot();
        // The player fetches the first pile and its thief is sent off by hand; the second pair is
        // left alone, so its theft can be shot last.
        piles[0].GetExpense(PlayerType.Player);
        thieves[0].Leave(showLevel: true);
        show.Strip("fetched", 1, Counter).Run(0.6).Strip("steals", 1.2, Counter);
    }

    static void Open(Showcase show, int level) => show.Await(LevelTrial.Open(level, withWindows: false));
}
