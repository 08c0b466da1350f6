/*
 * Plays a duel against the robot on a server inside the gallery and pictures its stages. Open
 * loads the start scene, waits for the main window, puts the game in season and goes to the card
 * choice; Search then follows the matchmaking, and Level the duel itself. PrepareDuel and
 * SkipDuelTo are extensions that other exhibits can chain.
 */
using Torvik.Quenbar.Duel;
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Main;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Restaurant.Screens;

namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>A duel against the robot, from the choice of the card to the end of its clock.</summary>
public static class Duels
{
    static readonly Box Head = new(0, 0, 1080, 1000);

    /// <summary>From the main window to the choice of the card.</summary>
    public static Showcase PrepareDuel(this Showcase show)
    {
        show.GoToPage(NavigationButtonType.Activity).Tap("BtnMatchmaking").Until<PreparationWindow>();
        PreparationWindow.IsCanAutoShortcutPropRefillPerkWindow = false;
        return show;
    }

    /// <summary>Moves only the server's clock; the games follow with its next tick.</summary>
    public static Showcase SkipDuelTo(this Showcase show, int secondsLeft)
    {
        // Advances by the difference: with 90 seconds remaining and 32 wanted, the clock moves 58.
        // A secondsLeft above the remaining time would give a negative span.
        show.Link().Server.Advance(TimeSpan.FromSeconds(LevelManager.Instance!.RemainingTime - secondsLeft));
        return show.Run(0.1);
    }

    [Exhibit("Duel/Search")]
    public static void Search(Showcase show)
    {
        Open(show).Shot("card").Tap("BtnPlay").Until<RestaurantPvpMatchmakingWindow>();
        show.Run(1.2).Shot("waiting").Until(() => Showcase.FindUi(show.Game.Stage, "CompOpponentInfo") != null).Strip("found", 0.6);
        show.Tap("Emote2").Until(() => RestaurantPvpManager.Instance.RuntimeData!.LevelEntry != null);
        // Set before the event below is sent, so that its listeners find the value.
        RestaurantPvpManager.Instance.RuntimeData!.WaitDisplayOpponentEmoji = 3;
        RestaurantPvpDefine.ReceivedPlayerEmoji.SendEventMessage();
        show.Run(1.6).Shot("versus").Link().CutConnections();
        show.Until<CommonTipsWindow>();
        show.Shot("failed");
    }

    [Exhibit("Duel/Level")]
    public static void Level(Showcase show)
    {
        Open(show).Tap("BtnPlay").Until<RestaurantPrepareCookingWindow>();
        // Read after the cooking window has appeared, since the level must exist by then.
        var (player, level) = (new ScriptedPlayer(0.6f), LevelManager.Instance!);
        show.Run(0.6).Shot("versus").Until(() => level.IntervalTime > 25, 40, player.Tick).Shot();
        show.Tap("BtnBack").Until<CommonTipsWindow>();
        // Jumps to 32 and waits until the time is below 31, so the strip starts close to that
        // moment without playing the whole level.
        show.Shot("leave").Tap("BtnConfirm").Run(0.3).SkipDuelTo(32).Until(() => level.RemainingTime < 31).Strip("double", 2.4, Head);
        show.Until(() => level.RemainingTime < 24, eachFrame: player.Tick);
        LevelEventDefine.UseCardInGame.SendEventMessage(FirstItems.GoldCoinBoxCard, PlayerType.Player, null);
        show.Run(1.5).Shot("card").Run(4);
        RestaurantPvpManager.Instance.CheckClearRobot();
        // Skips to the last five seconds, then lets the clock run out by itself to reach the
        // result.
        show.SkipDuelTo(5).Run(0.4).Shot("countdown").Until<RestaurantPvpResultWindow>();
    }

    static Showcase Open(Showcase show)
    {
        SceneManagerUtility.LoadScene(SharedConsts.SceneNameGameStart);
        show.Until<IMainWindow>();
        return show.InSeason().PrepareDuel();
    }
}
