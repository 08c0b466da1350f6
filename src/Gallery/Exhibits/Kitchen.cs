/*
 * Photographs levels in play, from cooking and waiting guests to upgrades and thieves. LevelTrial
 * starts a level, then either a ScriptedPlayer serves through Play or the exhibit taps things
 * itself at set times. Those times depend on how long guests and dishes take in the chosen level,
 * so a change in its pace calls for new ones here.
 */
using Torvik.Quenbar.Restaurant.Entities;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>A level as it is played.</summary>
public static class Kitchen
{
    const string Devices = "WorkTable_1/Devices/";

    static readonly Box Guests = new(0, 560, 1080, 1500);
    static readonly Box Table = new(0, 1480, 1080, 2100);

    [Exhibit("Kitchen/Level")]
    public static void Level(Showcase show)
    {
        LevelTrial.Begin(show.Game, 21001009);
        var player = new ScriptedPlayer(0.9f);
        // The same player goes on through all six pictures, which fall 5 seconds apart, up to 30
        // seconds.
        for (var moment = 1; moment <= 6; moment++)
        {
            Play(show, player, 5);
            show.Shot($"{moment}");
        }
    }

    /// <summary>All that can be bought was bought.</summary>
    [Exhibit("Kitchen/Upgraded")]
    public static void Upgraded(Showcase show)
    {
        LevelTrial.Begin(show.Game, 21001011, change: _ =>
        {
            var profile = GameSave.Current.Get<RestaurantProfile>();
            foreach (var item in (ReadOnlySpan<int>)
            [
                22000101, 22000102, 22000103, 22000104, 23000101, 23000102, 23000103, 23000104, 23000105
            ])
            {
                // The entity is updated first, and its entry is then fetched by the same id to be
                // raised.
                profile.UpdateRestaurantEntity(item);
                profile.GetUpgradableEntryById(item).DebugUpdateEntity(1);
            }
        });
        Play(show, new(0.6f), 14);
        show.Shot();
    }

    /// <summary>Glasses and ice are new: they pop into the kitchen before the first guest comes.</summary>
    [Exhibit("Kitchen/New things")]
    public static void NewThings(Showcase show)
    {
        show.Await(LevelTrial.Open(21001005, withWindows: false));
        show.Run(0.4).Strip("appear", 1.6, Table);
    }

    [Exhibit("Kitchen/Guest")]
    public static void Guest(Showcase show)
    {
        LevelTrial.Begin(show.Game, 21001006);
        show.Run(1.3).Strip("comes", 1.6, Guests).Strip("orders", 0.5, Guests);
        // Nobody serves the guest, as no player is ticked here. The waits lead to the moments when
        // patience runs low and then ends.
        show.Run(16).Shot("waits").Run(7).Strip("is angry", 4, Guests).Strip("leaves", 1.6, Guests);
    }

    /// <summary>From batter to charcoal, and into the bin.</summary>
    [Exhibit("Kitchen/Cooking")]
    public static void Cooking(Showcase show)
    {
        LevelTrial.Begin(show.Game, 21001008);
        show.Run(6).TapAt(new(1000, 1590)).Strip("juice", 0.3, Table);
        // Two taps pour two portions: the one at Pos_1 is served in time, the one at Pos_2 stays
        // on the heat and burns.
        show.Tap("Ingredients/Batter").Strip("pour", 0.4, Table).Tap("Ingredients/Batter").Strip("cook", 5, Table);
        show.Tap(Devices + "Device_1/Pos_1").Strip("lay on a plate", 0.4, Table).Tap("Ingredients/Berries").Strip("top", 0.4, Table);
        show.Strip("burn", 12, Table)
            .Tap(Devices + "Device_1/Pos_2")
            .Run(0.6)
            .Shot("burnt")
            .Run(3)
            .Tap("Trash")
            .Run(0.6)
            .Shot("bin")
            .Run(2);
        // Two taps without a run between them act as a double tap on the burnt portion, in
        // contrast to the single tap before.
        show.Tap(Devices + "Device_1/Pos_2").Tap(Devices + "Device_1/Pos_2").Strip("throw away", 0.7, Table);
    }

    [Exhibit("Kitchen/Money")]
    public static void Money(Showcase show)
    {
        LevelTrial.Begin(show.Game, 21001014);
        var player = new ScriptedPlayer(0.5f) { IsGenerous = true };
        show.Until(() => show.Game.World.FindComponent<Expense>() != null, eachFrame: player.Tick);
        show.Strip("appears", 0.6, Guests).Run(1).Shot();
        var pile = show.Game.World.FindComponent<Expense>()!;
        while (show.Game.World.FindComponent<Thief>() == null) LevelManager.Instance!.ExpenseManager.CheckCreateThief(pile);
        show.Strip("is watched", 4, Guests).Strip("is stolen", 1.2, Guests);
        Play(show, player, 12);
        // By now there may be no money lying about, and then nothing is tapped. World positions
        // must be turned into stage positions for the tap.
        if (show.Game.World.FindComponent<Expense>() is { } next) show.TapAt(Camera.ToStage(next.Object.WorldPosition));
        show.Strip("is taken", 1.4, Guests);
    }

    static void Play(Showcase show, ScriptedPlayer player, double seconds)
    {
        // Counts 60 frames to a second, so 5 seconds are 300. The player acts before each step, so
        // that the frame already sees the action.
        for (var frames = (int)(seconds * 60); frames > 0; frames--)
        {
            player.Tick();
            show.Game.Step();
        }
    }
}
