/*
 * Walks from the street into the windows behind its buttons and shoots each on the way. A scene
 * first gives the player trophies or a team-ready account, then enters by OpenStreet, or by
 * ArriveOnStreet when something must happen on arrival. The same buttons answer differently to
 * different preparations, so the setup has to come before the street is opened.
 */
using Torvik.Quenbar.Main;
using Torvik.Quenbar.Main.UI;
using Torvik.Quenbar.Player.Profile;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Server;
using Torvik.Quenbar.Tasks;

namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>The side menu and what lies behind its buttons.</summary>
public static class Activities
{
    static readonly Box Upper = new(0, 0, 1080, 1100);
    static readonly Box Middle = new(0, 400, 1080, 1100);

    /// <summary>Through the start scene, so that the server is asked and windows open by themselves.</summary>
    public static Showcase ArriveOnStreet(this Showcase show)
    {
        SceneManagerUtility.LoadScene(SharedConsts.SceneNameGameStart);
        return show.Until(() => SceneManagerUtility.ActiveSceneName == SharedConsts.SceneNameMain).Run(2);
    }

    [Exhibit("Activities/Welcome pack")]
    public static void WelcomePack(Showcase show)
    {
        show.WithTrophies(125);
        // Must be set before arriving, because no tap opens this window: the scene just waits for
        // it.
        WelcomePackProfile.Current.ChangeAutoOpenWindow(true);
        show.ArriveOnStreet().Until<WelcomePackWindow>();
        show.Run(0.4).Shot().Tap("BtnBuy").Strip("taken", 1.6).Until<MainWindow>();
        // With 125 trophies the button leads to RankLockWindow; Leaderboard taps the same one with
        // 900 and gets RankWindow.
        show.Run(0.5).Shot("gone").Tap("BtnRank").Until<RankLockWindow>();
        show.Run(0.4).Shot("no leaderboard yet");
    }

    [Exhibit("Activities/Piggy bank")]
    public static void PiggyBank(Showcase show)
    {
        show.WithTrophies(125).OpenStreet();
        show.Run(0.5).Shot("street");
        foreach (var diamonds in (int[])[0, 90, 200, 450, 600])
        {
            // Changed while the window is closed, so that each opening shows the new amount.
            PiggyBankProfile.Current.SetCurrentDiamond(diamonds);
            show.Tap("piggy_bank").Until<PiggyBankWindow>();
            show.Run(1.3).Shot($"{diamonds}");
            // After 0, 90, 200 and 450 the window is closed for the next round; at 600 it stays
            // open, so that BtnBuy is there to be tapped.
            if (diamonds < 600) show.Tap("BtnClose").Until<MainWindow>();
        }
        show.Tap("BtnBuy").Run(0.9).Strip("breaks", 1.7, Middle).Until<MainWindow>();
    }

    [Exhibit("Activities/The pig is fed")]
    public static void Fed(Showcase show)
    {
        show.WithTrophies(125).Await(LevelTrial.Open(21001001));
        LevelTrial.Play(show.Game, new(0.7f));
        // Being found is not enough: the pig may still have scale 0, and the strip should start as
        // it grows.
        show.Until(() => Showcase.FindUi(show.Game.Stage, "CompPiggyBank") is { Scale.X: > 0 }, 20).Strip("win", 1.8, Upper);
        show.Run(0.8).Shot().Tap("BtnNext").Until(() => Showcase.FindUi(show.Game.Stage, "piggy_bank") != null);
        show.Run(0.6).Strip("street", 2, Upper);
    }

    [Exhibit("Activities/Leaderboard")]
    public static void Leaderboard(Showcase show)
    {
        show.ReadyForTeams(trophies: 900).OpenStreet();
        show.Tap("BtnRank").Until<RankWindow>();
        show.Run(0.6).Shot();
        ((VirtualList)Showcase.FindUi(show.Game.Stage, "ListRank")!).ScrollToIndex(0);
        // This tap goes to a place, not a name, so it relies on the list having been scrolled to
        // its top first.
        show.Run(0.2).Shot("top").TapAt(new(540, 410)).Until<PersonalInformationWindow>();
        show.Run(0.6).Shot("card");
    }

    [Exhibit("Activities/Invitations")]
    public static void Invitations(Showcase show)
    {
        show.ReadyForTeams(cooks: false);
        // Both join on the server before the street is reached, so that the invitations window has
        // friends to show. The id is read after ReadyForTeams has prepared the account.
        foreach (var name in (string[])["Juniper", "Old Tom"])
            new OtherPlayer(show.Link().Server, name)
                .Do(ApiCalls.InstallReferral, new InstallReferralRequest { ReferrerId = LoginUtils.GetBackendId() });
        show.ArriveOnStreet().Shot("street").Tap("invite_friends").Until<InviteFriendsWindow>();
        show.Run(0.4).Tap("CompInviteFriendItem1/CompReward").Run(3).Tap("BtnInvite").Run(0.5).Shot();
    }
}
