/*
 * Shows how a player finds, founds or is invited into a team, and how a leader takes in others,
 * against a linked server with other players on it. ReadyForTeams comes first in each exhibit; the
 * teams or requests are then created on the server before the view that lists them opens. The
 * delay of the link is raised to hold a screen in its waiting state for a shot, and set back to 0
 * afterwards so that later steps are answered at once.
 */
using Torvik.Quenbar.Player.Profile;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.Team;
using Torvik.Quenbar.Team.UI;

namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>The ways into a team: from the side of a player, and from that of a leader.</summary>
public static class TeamJoining
{
    /// <summary>The view alone, without the page around it.</summary>
    public static JoinTeamView OpenJoinView(this Showcase show)
    {
        // The lobby is fetched before the view is made, so Show finds the teams already there.
        show.Await(TeamManager.Instance.GetTeamLobby());
        var view = (JoinTeamView)show.Put("ui://TeamWindowPackage/CompJoinTeamView", Vector2.Zero);
        view.Show();
        show.Run(0.3);
        return view;
    }

    /// <summary>Replaces what stands in a field.</summary>
    public static Showcase Fill(this Showcase show, string input, string text)
    {
        // The tap gives the field the focus that typing needs. Selecting all makes the typed text
        // replace the old one instead of being added to it.
        show.Tap(input).Run(0.1);
        ((TextInput)Showcase.FindUi(show.Game.Stage, input)!).SelectAll();
        show.Game.Pointers.Type(text);
        return show.Run(0.1);
    }

    [Exhibit("Team/Join")]
    public static void Join(Showcase show)
    {
        show.ReadyForTeams();
        new OtherPlayer(show.Link().Server, "Mia").Found("The Great Grand Pancake Flippers", TeamTypes.Close, 5700005);
        new OtherPlayer(show.Link().Server, "Yuki").Found("ラーメン部", badge: 5700009);
        show.Await(TeamManager.Instance.RequestTeam(5));
        show.OpenJoinView();
        show.Shot();
        show.Tap("BtnSearchTab").Run(0.1).Shot("search");
        // With a delay of 1, the shot 0.5 after the search still shows it under way; another 1
        // later the answer has come.
        show.Link().Delay = 1;
        show.Fill("InputTeamName", "fl").Tap("BtnSearch").Run(0.5).Shot("searching");
        show.Run(1).Shot("found");
        show.Link().Delay = 0;
        show.Run(2).Tap("BtnInvitation").Run(0.5).Shot("invitations");
    }

    [Exhibit("Team/Join nothing")]
    public static void Nothing(Showcase show)
    {
        // Here no other player founds a team and none is requested, so both tabs are seen empty.
        show.ReadyForTeams(cooks: false).OpenJoinView();
        show.Shot();
        show.Tap("BtnInvitation").Run(0.5).Shot("invitations");
    }

    [Exhibit("Team/Found")]
    public static void Found(Showcase show)
    {
        show.ReadyForTeams(cooks: false).OpenStreet();
        show.Await(UISystem.Current.Open<EditTeamWindow>());
        show.Run(0.6).Shot("empty");
        show.Tap("BtnEditBadge").Run(0.6).Shot("badges");
        show.Tap(((List)Showcase.FindUi(show.Game.Stage, "ListBadge")!)[4]).Run(0.5);
        show.Tap("BtnRandomName").Tap("BtnPrivateSwitch").Tap(show.Shown<Button>("BtnIncreaseTrophiesRequirement"), held: 1.5);
        show.Fill("InputWelcomeMessage", "Welcome, grab a whisk!");
        // Five times 43 characters make 215, which is meant to overrun the field for the shot
        // below.
        show.Fill("InputDescription", string.Concat(Enumerable.Repeat("We bake every day and share all our cards. ", 5)));
        show.Run(0.3).Shot("too long");
        // The coins arrive just before the team is created, and by the call without a display, so
        // no reward window gets between the form and its button.
        RewardHelperNew.OnRewardNotDisplay([new(SharedConsts.CoinId, 500)], nameof(Found));
        show.Tap("BtnCreate").Until(() => TeamManager.Instance.IsJoinedTeam).Run(0.6);
        show.Await(UISystem.Current.Open<EditTeamWindow>());
        show.Run(0.6).Shot("edit");
    }

    [Exhibit("Team/Recruit")]
    public static void Recruit(Showcase show)
    {
        show.ReadyForTeams().Founding().OpenStreet();
        // Moves the server on by 4 seconds four times, 16 in all, in steps and not in one leap,
        // before the window with the requests is opened.
        for (var round = 0; round < 4; round++) show.Link().Server.Advance(TimeSpan.FromSeconds(4));
        show.Await(UISystem.Current.Open<ProcessingTeamRequestJoinWindow>());
        show.Run(0.6).Shot("requests");
        // The answer takes 1.6, so the shot at 1.4 catches the request still pending. The next 1.4
        // carries it past that point, and the list is empty.
        show.Link().Delay = 1.6;
        show.Tap("BtnAgreeAll").Run(1.4).Shot("accepting");
        show.Link().Delay = 0;
        show.Run(1.4).Shot("no requests");
        show.Tap("BtnClose").Run(0.4);
        show.Await(UISystem.Current.Open<InviteMembersWindow>());
        show.Run(0.6);
        // The second row is kept, since it is used twice: its button sends the invitation, and a
        // tap on the row itself opens that player's card.
        var second = (UIComponent)((List)Showcase.FindUi(show.Game.Stage, "CompPanel/ListItem")!)[1];
        show.Tap(second.Child<Button>("BtnInvite")!).Run(0.2).Shot("invite");
        show.Tap(second).Until<PersonalInformationWindow>();
        show.Run(0.6).Shot("card");
    }
}
