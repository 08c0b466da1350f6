/*
 * Plays the player's dealings with the server from login to duel and takes pictures on the way.
 * Exhibit.All finds the marked methods and each runs in a game of its own, so a scene first sets
 * up its save or login, then taps, waits and shoots in a fixed order. TwoSaves calls Progress once
 * for each of its two rival saves. The realtime scenes bring in StandIn players under the same
 * server rules, because a match needs a second side.
 */
using System.Text;
using Torvik.Quenbar.Gallery.Realtime;
using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Server;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>The player's account, the save's copy on the server, and the developers' scenes for the duel's connection.</summary>
public static class Account
{
    [Exhibit("Account/TwoSaves")]
    public static void TwoSaves(Showcase show)
    {
        var save = GameSave.Current;
        // Taken before the first Progress, or the "second computer" would start with the progress
        // of the first.
        var unplayed = Encoding.UTF8.GetString(GameSave.LoadRawBytesFromCache());
        Progress(21001009, trophies: 250, gold: 1840);
        show.LogIn();
        DataSaver.SaveRawWithCache(unplayed);   // as on a second computer
        save.LoadIntoFromCache();
        Progress(21001004, trophies: 125, gold: 405);
        UserLogin.Instance.LoginDevice(null);
        // The start scene is loaded only once the synchronizer has seen the conflict, since
        // ProgressReplaceWindow is expected there.
        show.Until(() => SaveFileSynchronizer.Instance.NeedToShowProgressWindow);
        SceneManagerUtility.LoadScene(SharedConsts.SceneNameGameStart);
        show.Until<ProgressReplaceWindow>();
        show.Shot().Tap("BtnLoadServer").Strip("asks", 0.3).Shot("confirm");
        // Types the window's own constant, so the scene still passes when that word changes.
        show.Game.Pointers.Type(ProgressReplaceWindow.VerificationString);
        // Set after the "typed" picture, so only the later ones have a keyboard. It is a function,
        // so the keyboard goes when the focus does.
        show.Run(0.1).Shot("typed").Game.HasScreenKeyboard = () => show.Game.Stage.Focus != null;
        show.Strip("keyboard", 0.3).Shot("above the keyboard").Tap("CompVerification/BtnOK").Run(0.5).Shot("done").Tap("CompSuccess/BtnOK");
        show.Until(() => SceneManagerUtility.ActiveSceneName == SharedConsts.SceneNameMain);
    }

    [Exhibit("Account/Connected")]
    public static void Connected(Showcase show)
    {
        SceneManagerUtility.LoadScene(SharedConsts.SceneNameGameStart);
        show.Until<IMainWindow>();
        foreach (var isFirstTime in (bool[])[false, true])
        {
            UIWindowHelper.Open(nameof(ConnectToThirdPlatformWindow), new ConnectToThirdPlatformWindowData { IsHaveReward = isFirstTime });
            show.Until<ConnectToThirdPlatformWindow>();
            show.Shot(isFirstTime ? "first" : "again").Tap("BtnContinue").Strip(isFirstTime ? "pays" : "goes", 0.7);
        }
    }

    [Exhibit("Account/NoPlatformSignIn")]
    public static void NoPlatformSignIn(Showcase show)
    {
        SceneManagerUtility.LoadScene(SharedConsts.SceneNameGameStart);
        show.Until<IMainWindow>();
        UserLogin.Instance.LoginPlatformAccount(null);
        show.Until<CommonTipsWindow>();
        show.Run(0.5).Shot();
    }

    [Exhibit("Realtime/Matchmaking")]
    public static void Matchmaking(Showcase show)
    {
        var demo = new MatchmakingDemo(show.LogIn());
        show.Tap("ButtonStartMatchmaking").Run(3.5).Shot("queued");
        // Searches only after the "queued" picture; an earlier rival could end the queue before it
        // is shot.
        var other = new StandIn(show.Link().Server.Rules).Search();
        show.Until(() => demo.Client is { IsConnectedToServer: true });
        // From here each message waits for the demo's side: connect once its client is connected,
        // send statistics so that a level appears, and report the scene ready so that it begins.
        other.Connect();
        other.Tell(DuelOpCodes.PlayerStatistics, """{"region":1}""");
        show.Until(() => demo.Level != null);
        other.Tell(DuelOpCodes.SceneReady);
        show.Until(() => demo.Level!.HasBegun).Tap("ButtonScore").Run(0.2).Shot();
    }

    [Exhibit("Realtime/ServerTest")]
    public static void Connection(Showcase show)
    {
        var server = show.Link().Server.Rules;
        var (own, other) = (new StandIn(server).Search(), new StandIn(server).Search());
        show.Until(() => own.Ticket.Status == MatchmakingStatus.COMPLETED);
        _ = new ServerTest(show) { PlayerSessionId = own.Ticket.PlayerSessionId };
        other.Connect();
        show.Tap("ButtonConnect").Run(0.2).Tap("ButtonPing").Shot();
        show.Tap("ButtonSendPlayerStats").Tap("ButtonSendPlayerScore").Tap("ButtonDisconnect");
        show.Until(() => other.Heard[^1].OpCode == DuelOpCodes.SessionEnded).Run(0.2).Shot("ended");
    }

    /// <summary>
    /// Overwrites the trophies, which are kept as Exp, but adds the gold to what is already held.
    /// Storing comes last so that the cache file has all three changes.
    /// </summary>
    static void Progress(int levelId, int trophies, int gold)
    {
        GameSave.Current.Get<RestaurantProfile>().DebugChangePassedLevel(levelId, passPreviousRes: true);
        GameSave.Current.Get<PlayerGrowthProfile>().Exp = trophies;
        GameSave.Current.Get<ConsumablesProfile>().AddConsumable(SharedConsts.CoinId, nameof(Account), gold);
        GameSave.StoreCacheFile(true);
    }
}
