/*
 * Plays single levels and records strips and shots of what lies over the kitchen. An exhibit first
 * calls Open, which waits until the level with the given id is up. From there the level goes on in
 * one of two ways: Play lets a scripted player serve until a condition holds, or the exhibit taps
 * and sends level events itself. Conditions are polled on LevelManager.Instance, so they make
 * sense only after Open. Strips and runs let game time pass, which makes their lengths part of the
 * timing of whatever comes next.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Entities;
using Torvik.Quenbar.Restaurant.Hud;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>What lies over the kitchen while a level is played.</summary>
public static class Level
{
    static readonly Box Top = new(0, 0, 1080, 420);

    /// <summary>The first level as a quick player sees it, up to its third star.</summary>
    [Exhibit("Level/Display")]
    public static void Display(Showcase show)
    {
        Open(show, 21001001);
        show.Strip("chef", 2.4, new(0, 0, 560, 420));
        var flies = false;
        // The listener lives as long as this group, which is disposed when the exhibit ends. It
        // has to be in place before Play starts, because the order may fly at any moment while
        // Play runs; the lambda only sets a flag, and Play polls it.
        using var events = new EventGroup();
        events.Listen<LevelEventDefine.FlyOrder>(_ => flies = true);
        Play(show, until: () => flies);
        show.Strip("dish", 0.64, new(200, 1100, 1080, 1800));
        Play(show, until: () => LevelManager.Instance!.LevelGoalReached > 0);
        show.Strip("coins", 1.6);
        Play(show, until: () => LevelManager.Instance!.CurComboLv >= 3);
        show.Strip("combo", 1.6).Shot();
        Play(show, until: () => LevelManager.Instance!.LevelGoalReached >= 80);
        show.Run(1).Strip("stars", 1.6, Top).Shot("won");
    }

    /// <summary>The last seconds tick and pulse; a pause stops them where they are.</summary>
    [Exhibit("Level/LastSeconds")]
    public static void LastSeconds(Showcase show)
    {
        Open(show, 21001004);
        Play(show, until: () => LevelManager.Instance!.RemainingTime < 9);
        show.Shot().Strip("runs", 1, Top);
        // Sent by hand, so gold is on its way without any order being served. The pause follows
        // 0.6 later.
        LevelEventDefine.AfterSettleSingleOrderGold.SendEventMessage(3, new(700, 600, 0), PlayerType.Player);
        show.Run(0.6);
        LevelEventDefine.ChangeGameStatus.SendEventMessage(LevelStatus.Paused);
        // Same area and length as the strip after the resume, so the two can be compared: the
        // clock must stand still here and move there.
        show.Strip("paused", 1, Top);
        LevelEventDefine.GameResume.SendEventMessage();
        show.Strip("goes-on", 1, Top);
    }

    [Exhibit("Level/SideGoalOnABar")]
    public static void SideGoalOnABar(Showcase show)
    {
        Open(show, 21001004);
        // A separate bar is put on the stage and fed by hand. It gets 8 straight from
        // RefreshValue, so the exhibit need not wait for the level to run down.
        var goal = (CompOldSideGoal)show.Put("ui://LevelWindowPackage/CompOldSideGoal", new(367, 480));
        goal.Init();
        show.Run(0.1).Shot("full");
        goal.RefreshValue(8);
        show.Run(0.4).Shot("last seconds");
    }

    /// <summary>Time is over, and the player buys some more.</summary>
    [Exhibit("Level/SecondChance")]
    public static void SecondChance(Showcase show)
    {
        const int MoreTime = 11020031;
        Open(show, 21001004);
        show.Run(20);
        // The order matters: the level is stopped first, the 20 seconds are added while it stands,
        // and the resume that names the prop comes last, so the strip starts with the level going
        // on.
        LevelEventDefine.ChangeGameStatus.SendEventMessage(LevelStatus.Paused);
        UserEventDefine.AddGameTimeByUseShortcutProp.SendEventMessage(20);
        LevelEventDefine.UsePropResume.SendEventMessage(MoreTime, false);
        show.Strip("more-time", 2.8, new(0, 0, 1080, 1500));
    }

    /// <summary>A waffle burns where nothing may: the level stops and shows where.</summary>
    [Exhibit("Level/BrokenRule")]
    public static void BrokenRule(Showcase show)
    {
        Open(show, 21001012);
        show.Run(4).Tap("Batter");
        // Nobody serves here: after the one tap the batter is left alone, and the level pausing
        // itself is the sign that the rule was broken.
        show.Until(() => LevelManager.Instance!.IsPaused, 30);
        show.Strip("stops", 3.2).Shot();
    }

    /// <summary>Energy hops off an order into the card; rays shoot from a booster to the guests' hearts.</summary>
    [Exhibit("Level/Flights")]
    public static void Flights(Showcase show)
    {
        const int Chocolate = 15011001;
        Open(show, 21001009);
        show.Run(25);
        var guests = LevelManager.Instance!.CustomerManager;
        // First throws if no open order carries energy, so the level id and the 25 seconds before
        // must leave at least one such guest waiting.
        var energy = guests.GetAllCanCompleteOrder(PlayerType.Player).OfType<OrderEntity>().First(order => order.Energy > 0);
        LevelEventDefine.DisplayGetEnergy.SendEventMessage(
            PlayerType.Player, energy.EnergyGo, Showcase.FindUi(show.Game.Stage, "LoaderEnergy")!, null);
        show.Strip("energy", 1.2, new(0, 1100, 1080, 2340)).Run(1);
        guests.RecoverCustomer(Showcase.FindUi(show.Game.Stage, "ShortcutItem1")!.CentreInRoot, -1, 1, Chocolate);
        show.Strip("rays", 0.64, new(0, 1100, 1080, 2340));
    }

    /// <summary>
    /// Blocks until the level is open, so a caller may use LevelManager.Instance in its next
    /// statement.
    /// </summary>
    static void Open(Showcase show, int level) => show.Await(LevelTrial.Open(level));

    /// <summary>
    /// The player's Tick runs on each frame until the condition holds. Each call makes a new
    /// ScriptedPlayer, so nothing one has noted carries over to the next Play.
    /// </summary>
    static void Play(Showcase show, Func<bool> until) => show.Until(until, 120, new ScriptedPlayer(0.5f).Tick);
}
