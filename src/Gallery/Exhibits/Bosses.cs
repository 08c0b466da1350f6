/*
 * Plays restaurant levels against a robot opponent and takes pictures at chosen moments. The
 * exhibits that need a running level go through Open, which starts FirstBoss with an optional
 * change to its LevelEntry; they then wait for a window, the clock or the robot's card before each
 * picture. OwnGuests and TwoKitchens differ just in the entry they hand to Play, which also cooks
 * the level to its end. Preparation and LevelList start no level: they fill the current level or
 * the save first and then open a window on it.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Hud;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Restaurant.Screens;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>Levels against a boss, from "VS" to the result.</summary>
public static class Bosses
{
    /// <summary>
    /// Open and Preparation use this level, and LevelList counts its range from it, so a new value
    /// moves them all.
    /// </summary>
    const int FirstBoss = 21001016;
    const int Miso = 1202005, Baron = 1202006, Coral = 1202007;

    static readonly Box Upper = new(0, 0, 1080, 1560);

    /// <summary>Both serve the same guests; a quick player wins.</summary>
    [Exhibit("Boss/SharedGuests")]
    public static void SharedGuests(Showcase show)
    {
        Open(show);
        // The running times below count from the moment this window is on top, so the wait has to
        // come first.
        show.Until(() => UISystem.Current.GetTopWindow() is RestaurantPrepareCookingWindow);
        show.Run(0.3).Strip("versus", 1).Shot("versus-stands").Run(0.6).Strip("cards", 1.36, new(0, 0, 1080, 1800));
        var player = new ScriptedPlayer(0.6f);
        // A latch: the listener sets it when an order is completed by the opponent, and the
        // player's own orders leave it as it is.
        var serves = false;
        using var events = new EventGroup();
        events.Listen<LevelEventDefine.CompleteOrder>(message => serves |= message.PlayerType == PlayerType.Opponent);
        show.Until(() => serves, 60, player.Tick).Strip("serves", 1.6, Upper);
        show.Until(() => LevelManager.Instance!.RemainingTime < 30, 60, player.Tick).Shot();
        show.Until(() => UISystem.Current.GetTopWindow() is YouWinHintWindow, 60, player.Tick).Run(1).Shot("hint");
        show.Until<GameWinWithDoublePlayerWindow>();
        show.Run(6).Shot("won");
    }

    /// <summary>Nobody hinders him: he takes the money, plays his card and wins.</summary>
    [Exhibit("Boss/Wins")]
    public static void Wins(Showcase show)
    {
        // Minimum and maximum get the same value, which leaves no spread in the robot's interval.
        Open(show, level => level.RobotLevelConfig!.MinCheckMenuInterval = level.RobotLevelConfig.MaxCheckMenuInterval = 0.5f);
        var card = LevelManagerWithRobot.Instance!.Robot!.CardAreaSimulator;
        show.Until(() => card.CurrentStatus == RestaurantCardItemStatus.Activate, 80).Run(0.3).Shot("card-full");
        show.Until(() => card.CurrentStatus == RestaurantCardItemStatus.Releasing).Strip("card", 3.2, Upper);
        // Ends the level at once as a loss, so the pictures need not wait for the clock.
        LevelManager.Instance!.GiveUp = true;
        show.Until<YouFailHintWindow>();
        show.Shot("hint").Until<GameFailWithDoublePlayerWindow>();
        show.Run(1).Shot();
    }

    /// <summary>Two seats for each side, and the same number of guests.</summary>
    [Exhibit("Boss/OwnGuests")]
    public static void OwnGuests(Showcase show) => Play(show, level =>
    {
        level.ServeCustomerState = ServeCustomerState.SameScreenAndCustomerStandalone;
        level.RobotLevelConfig!.CharacterId = Miso;
        level.Goal.Type = LevelGoal.Dish;
        level.Score = [0, 2, 4];
        // Replaces the whole Limits object, so limits the level had before are dropped;
        // TwoKitchens changes Timer in place and keeps the rest.
        level.Limits = new() { Visitors = 8, Dishes = 14 };
    });

    /// <summary>The boss cooks elsewhere; the strips show the guests of both.</summary>
    [Exhibit("Boss/TwoKitchens")]
    public static void TwoKitchens(Showcase show) => Play(show, level =>
    {
        level.ServeCustomerState = ServeCustomerState.SceneStandaloneAndCustomerStandalone;
        level.RobotLevelConfig!.CharacterId = Coral;
        level.Orders.MinSpawn = level.Orders.MaxSpawn = 3;
        level.Limits.Timer = 45;
        level.RobotLevelConfig.MinCheckMenuInterval = level.RobotLevelConfig.MaxCheckMenuInterval = 1;
        level.RobotLevelConfig.MinProductTapInterval = level.RobotLevelConfig.MaxProductTapInterval = 1;
    });

    /// <summary>The last of a new player's first levels begins with a show.</summary>
    [Exhibit("Boss/Introduction")]
    public static void Introduction(Showcase show)
    {
        // Uses the hook for its moment alone: the entry is ignored, and the save is changed while
        // the level is being opened.
        Open(show, _ => GameSave.Current.Get<GuideProfile>().NoviceLevel = 2);
        show.Until(() => UISystem.Current.GetTopWindow() is FirstEnterShowWindow).Strip("curtain", 2.8);
        show.Run(1.5).Shot("player").Run(2.6).Shot("boss").Until(() => LevelManager.Instance!.IsRunning).Shot("begins");
    }

    /// <summary>What a player sees of a boss before the level.</summary>
    [Exhibit("Boss/Preparation")]
    public static void Preparation(Showcase show)
    {
        // The level is chosen first because the next line changes the robot settings that belong
        // to it, and both must be set before the window opens.
        LevelInfo.Current.LevelId = FirstBoss;
        LevelInfo.Current.RobotLevelConfig!.CharacterId = Baron;
        show.Await(UISystem.Current.Initialize());
        show.Await(UISystem.Current.Open<PreparationWindow>());
        show.Run(1).Shot();
    }

    /// <summary>His face marks his levels in the list.</summary>
    [Exhibit("Boss/LevelList")]
    public static void LevelList(Showcase show)
    {
        // Passes 21001001 to 21001019, that is, the levels before FirstBoss, FirstBoss itself and
        // the three after it. The save is filled before the window reads it.
        for (var level = 21001001; level < FirstBoss + 4; level++)
            GameSave.Current.Get<RestaurantProfile>().UpdatePassedLevel(level, 2, 0, 0);
        show.Await(UISystem.Current.Initialize());
        show.Await(UISystem.Current.Open<LevelScoreWindow, LevelScoreWindowData>(new(FirstItems.Restaurant)));
        show.Run(1).Drag(new(540, 1700), new(540, 700)).Run(1).Shot();
    }

    /// <summary>
    /// Takes its pictures in the middle of the level, once IntervalTime is above 22, then hands the
    /// same player to LevelTrial to finish it.
    /// </summary>
    static void Play(Showcase show, Action<LevelEntry> change)
    {
        Open(show, change);
        var player = new ScriptedPlayer(0.7f);
        show.Until(() => LevelManager.Instance!.IntervalTime > 22, 60, player.Tick).Shot().Strip("display", 4, new(0, 0, 1080, 720));
        LevelTrial.Play(show.Game, player);
        show.Run(9).Shot("result");
    }

    /// <summary>
    /// Returns when the opening task has finished, which is why callers can use
    /// LevelManager.Instance right after it.
    /// </summary>
    static void Open(Showcase show, Action<LevelEntry>? change = null) => show.Await(LevelTrial.Open(FirstBoss, change: change));
}
