/*
 * Covers the levels that differ from the usual: a bonus level with a bomb, one that opens with a
 * mission, and the window with a level's details. The bonus exhibit begins its level through
 * LevelTrial and reaches the guests through the running LevelManager, so Guests and ServeBomb work
 * only while a level exists. The details need no running level, merely a level id in LevelInfo
 * before the window opens.
 */
using Torvik.Quenbar.Restaurant.Entities;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Restaurant.Screens;

namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>The bonus level, missions, and the details of a level.</summary>
public static class SpecialLevels
{
    public const int Bonus = 28000101;

    static CustomerManager Guests => LevelManager.Instance!.CustomerManager;

    /// <summary>Puts a bomb on a new order of a waiting guest and serves that.</summary>
    public static void ServeBomb(CustomerEntity guest)
    {
        // The steps depend on each other: Init sets the menu up with the bomb rule, InitMenu gives
        // it a single random dish, and only then is there an Orders[0] to pay for.
        guest.Menu.Init(0, guest, SpecialRulesType.Bomb, guest.HeartSumNum);
        guest.InitMenu([guest.LevelInfo.GenerateRandomDish(-1)]);
        guest.Menu.ShowMenu(null, isForceShow: true);
        guest.Bill.PayForAssignedOrder(guest.Menu.Orders[0], new(0, -6, 0), OrderSource.Worktable, 1, PlayerType.Player);
    }

    [Exhibit("Special levels/Bonus")]
    public static void Bomb(Showcase show)
    {
        // The level's timer is set to 18 before it begins, which keeps the wait for the result
        // within the limit of 30 given below.
        LevelTrial.Begin(show.Game, Bonus, change: row => row.Limits.Timer = 18);
        show.Until(() => Guests.GetCanCompleteCustomers(PlayerType.Player).Count == 4).Run(0.5).Shot();
        ServeBomb(Guests.GetWaitingCustomer()!);
        show.Run(0.25).Strip("bomb", 1.1, new(0, 640, 1080, 1540));
        show.Until<GameWinWindowBase>(30);
        show.Run(3).Shot("result");
        PreparationWindow.OpenAgain();
        show.Run(1).Shot("preparation");
    }

    [Exhibit("Special levels/Mission")]
    public static void Mission(Showcase show)
    {
        show.Await(LevelTrial.Open(21002004));
        show.Until<SpecificMissionsLoadingWindow>();
        show.Strip("comes", 0.9).Run(0.4).Shot().TapAt(new(540, 2000)).Strip("goes", 0.5);
        show.Until(() => LevelManager.Instance!.IsRunning, 5);
    }

    [Exhibit("Special levels/Details")]
    public static void Details(Showcase show)
    {
        foreach (var level in (int[])[21001001, 21001016, 21001004])
        {
            LevelInfo.Current.LevelId = level;
            // Comes after LevelId is set, because AddEveryRule changes the entry of the current
            // level. Only the last of the three gets the rules, so the others are shown with their
            // own.
            if (level == 21001004) AddEveryRule();
            var window = show.Await(UISystem.Current.Open<LevelDetailsWindow>());
            // The next round opens the same kind of window, so this one must be disposed of first.
            show.Run(0.5).Shot($"{level}").Tap("BtnClose").Until(() => window.IsDisposed);
        }
    }

    static void AddEveryRule()
    {
        var row = LevelInfo.Current.LevelEntry;
        row.Limits.NoAwayVistors = true;
        row.Limits.NoTrash = true;
        row.Limits.NoBurn = true;
        LevelInfo.Current.LevelEntry = row;
    }
}
