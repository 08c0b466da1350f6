/*
 * Plays how teams are founded, joined, asked and invited to, with one game under test and other
 * players on its server. The others act by direct server calls through OtherPlayer, while the game
 * goes through TeamManager or through taps in its windows. A test builds the state on the server
 * first, then acts, and checks the screen, the team data or both. Setting IsDown on the link makes
 * calls fail, to see what a failure leaves behind.
 */
using Torvik.Quenbar.Gallery.Exhibits;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.Team;
using Torvik.Quenbar.Team.UI;

namespace Torvik.Quenbar.Tests;

public sealed class TeamJoiningTests : IDisposable
{
    readonly GameRig _rig = GameRig.Start().WithSave();

    public TeamJoiningTests() => _rig.ReadyForTeams(cooks: false);

    static TeamManager Team => TeamManager.Instance;

    static int Gold => GameSave.Current.Get<ConsumablesProfile>().GetCount(SharedConsts.CoinId);

    /// <summary>
    /// Evaluated anew at each use, so it holds the tips that are on the stage at that moment.
    /// </summary>
    IEnumerable<string> Told => _rig.Game.Stage.Children.OfType<CommonTipsComponent>()
        .Select(tip => ((RichText)Showcase.FindUi(tip, "TextTips")!).Value);

    public void Dispose() => _rig.Dispose();

    /// <summary>
    /// A name that is not found gives null in spite of the exclamation mark, so a wrong name fails
    /// at the first use of the result.
    /// </summary>
    T Find<T>(string name) where T : UIObject => (T)Showcase.FindUi(_rig.Game.Stage, name)!;

    OtherPlayer Other(string name) => new(_rig.Link().Server, name);

    void Open<TWindow>() where TWindow : UIWindowView => _rig.Await((Task)UISystem.Current.Open<TWindow>()).Run(0.5);

    [Fact]
    public void A_team_is_founded_with_a_clean_name_and_paid_once_when_the_server_has_made_it()
    {
        RewardHelperNew.OnRewardNotDisplay([new(SharedConsts.CoinId, 1200)], "test");
        var before = Gold;
        Open<EditTeamWindow>();
        _rig.Fill("InputTeamName", "a");
        Assert.False(Find<Button>("BtnCreate").Touchable);
        _rig.Fill("InputTeamName", new string('W', 30));
        Assert.InRange(Find<TextInput>("InputTeamName").TextWidth, 350, 420);
        // Trimming, dropping the comma and the brackets and joining the spaces turn this into "Hot
        // bPans"; the b stays as a plain letter. It is the description that stops this attempt,
        // since the same name passes below.
        _rig.Fill("InputTeamName", "  Hot,   [b]Pans ").Fill("InputDescription", "Join!!!!!!").Tap("BtnCreate").Run(0.2);
        Assert.False(Team.IsJoinedTeam);

        _rig.Fill("InputDescription", "Join us!").Tap("BtnPrivateSwitch");
        for (var taps = 0; taps < 12; taps++) _rig.Tap("BtnIncreaseTrophiesRequirement");
        _rig.Tap("BtnReduceTrophiesRequirement");
        _rig.Link().IsDown = true;
        // This attempt meets a dead link and must cost nothing. The next one goes through and
        // takes 500, once.
        _rig.Tap("BtnCreate").Run(0.5);
        Assert.Equal(before, Gold);
        _rig.Link().IsDown = false;
        _rig.Tap("BtnCreate").Run(0.6);
        Assert.Equal(before - 500, Gold);
        Assert.True(Team.TeamProfile is { Name: "Hot bPans", Type: TeamTypes.Close, Requirement: 1200, AutoRemoveMember: true });
    }

    [Fact]
    public void A_request_counts_as_withdrawn_only_when_the_server_knows()
    {
        _rig.Await(Team.RequestTeam(Other("Mia").Found("Closed", TeamTypes.Close).TeamId));
        _rig.OpenJoinView();
        _rig.Link().IsDown = true;
        _rig.Tap("BtnJoin").Run(0.2);
        Assert.Equal("Requested", Find<Text>("TextJoin").Value);
        _rig.Link().IsDown = false;
        _rig.Tap("BtnJoin").Run(0.2);
        Assert.Equal("Ask to join", Find<Text>("TextJoin").Value);
        // The label could change without the server, so the list is fetched anew.
        _rig.Await(Team.GetJoinableTeams());
        Assert.False(Team.JoinableTeams[0].HasRequested);
    }

    [Fact]
    public void Accepting_all_drops_who_has_gone_elsewhere_and_stops_when_the_team_is_full()
    {
        _rig.Founding();
        // With the founder and these 28 the team has 29 of 30 members, so one place is left for
        // four applicants.
        for (var size = 1; size < 29; size++) Other($"Member {size}").Join(Team.SelfTeamId);
        var applicants = Enumerable.Range(0, 4)
            .Select(number => Other($"Guest {number}").Do(ApiCalls.RequestTeams, new RequestTeamsRequest { Teams = [Team.SelfTeamId] }))
            .ToList();
        _rig.Await(Team.GetTeamLobby());
        Open<ProcessingTeamRequestJoinWindow>();
        // The open window still lists Guest 3. Accepting all drops him, gives the last place to
        // Guest 2 and stops, which leaves Guest 0 and Guest 1: 4 - 1 - 1 = 2.
        applicants[3].Found("Elsewhere");
        _rig.Tap("BtnAgreeAll").Run(1.2);
        Assert.Equal(2, Find<VirtualList>("ListItem").ItemCount);
        _rig.Tap("BtnDisagreeAll").Run(0.6);
        Assert.Empty(_rig.Await(Team.GetSelfTeamRequests())!.TeamRequests);
        _rig.Await(Team.GetTeamLobby());
        Assert.Equal((30, applicants[2].Id), (Team.TeamProfile!.Size, Team.GetTeamMembers()[^1].UserId));
    }

    [Fact]
    public void Who_is_kept_out_is_told_the_one_reason()
    {
        var mia = Other("Mia").Found("Full House");
        mia.Do(ApiCalls.InviteUsers, new InviteUsersRequest { TeamId = mia.TeamId, Users = [Team.SelfUserId] });
        // Mia and 29 others fill the team to 30 after the invitation has gone out, so both ways in
        // lead to a full team.
        for (var size = 1; size < 30; size++) Other($"Member {size}").Join(mia.TeamId);
        foreach (var enter in (Func<int, Task<bool>>[])[Team.JoinTeam, Team.AcceptInvitation])
        {
            Assert.False(_rig.Await(enter(mia.TeamId)));
            Assert.Equal(["This team is full."], Told);
            _rig.Run(3);
        }
        _rig.Link().IsDown = true;
        Assert.False(_rig.Await(Team.AcceptInvitation(mia.TeamId)));
        Assert.Equal(["Something went wrong. Please check your connection."], Told);
    }

    [Fact]
    public void Who_comes_too_late_is_told_what_has_become_of_the_team()
    {
        const string Gone = "No team found.", Private = "Players have to ask to join";
        const string NoLine = "Something went wrong. Please check your connection.";
        var (mia, yuki) = (Other("Mia").Found("Gone", TeamTypes.Close), Other("Yuki").Found("Open"));
        // Mia was alone in her team, so it is gone when she leaves. Yuki's team stays but turns
        // from open to closed, which rules out joining without asking.
        mia.Do(ApiCalls.LeaveTeam, new LeaveTeamRequest { TeamId = mia.TeamId });
        yuki.Do(ApiCalls.UpdateTeamProfile, new UpdateTeamProfileRequest
        {
            TeamId = yuki.TeamId,
            Name = "No longer",
            Type = TeamTypes.Close,
            Emblem = new() { Logo = TeamSetUp.Badge },
        });
        Try(Team.RequestTeam, mia, Gone);
        Try(Team.JoinTeam, mia, Gone);
        Try(Team.AcceptInvitation, mia, Gone);
        Try(Team.JoinTeam, yuki, Private);
        _rig.Link().IsDown = true;
        Try(Team.RequestTeam, yuki, NoLine);
        Try(Team.CancelRequest, yuki, NoLine);

        // The call has to fail with exactly one tip. The 3 seconds let that tip vanish, or it
        // would be counted with the next one.
        void Try(Func<int, Task<bool>> call, OtherPlayer leader, string reason)
        {
            Assert.False(_rig.Await(call(leader.TeamId)));
            Assert.Equal([reason], Told);
            _rig.Run(3);
        }
    }

    /// <summary>The live channel brings the new members while the window is open.</summary>
    [Fact]
    public void Only_a_full_team_turns_applicants_away_and_who_has_withdrawn_leaves_the_list()
    {
        _rig.Founding();
        for (var size = 1; size < 20; size++) Other($"Member {size}").Join(Team.SelfTeamId);
        var applicants = Enumerable.Range(0, 9)
            .Select(number => Other($"Guest {number}").Do(ApiCalls.RequestTeams, new RequestTeamsRequest { Teams = [Team.SelfTeamId] }))
            .ToList();
        _rig.Await(Team.GetTeamLobby());
        TeamWebSocket.Instance.Initialize();
        Open<ProcessingTeamRequestJoinWindow>();
        // They withdraw after the window has loaded its nine rows, so it still shows them. Twenty
        // members and the seven remaining applicants make the 27 at the end.
        foreach (var applicant in applicants[..2])
            applicant.Do(ApiCalls.CancelRequest, new CancelRequestRequest { TeamId = Team.SelfTeamId });
        // Each round accepts the top row: the first leaves 8 rows and 21 members, the sixth 3 rows
        // and 26. Of those three only one still wants to join, and accepting all has to clear the
        // list.
        for (var left = 8; left > 2; left--)
        {
            _rig.Run(1).TapAt(Find<VirtualList>("ListItem").ItemAt(0)!.Child("BtnAgree")!.CentreInRoot).Run(1);
            Assert.Equal((left, 29 - left), (Find<VirtualList>("ListItem").ItemCount, Team.TeamProfile!.Size));
        }
        _rig.Tap("BtnAgreeAll").Run(2);
        Assert.Equal((0, 27), (Find<VirtualList>("ListItem").ItemCount, Team.TeamProfile!.Size));
        Assert.DoesNotContain("Your team is full.", Told);
    }

    [Theory]
    [InlineData("BtnAgreeAll")]
    [InlineData("BtnDisagreeAll")]
    public void Behind_the_first_page_of_applicants_come_the_others(string answer)
    {
        _rig.Founding();
        for (var number = 0; number < 23; number++)
            Other($"Guest {number}").Do(ApiCalls.RequestTeams, new RequestTeamsRequest { Teams = [Team.SelfTeamId] });
        _rig.Await(Team.GetTeamLobby());
        Open<ProcessingTeamRequestJoinWindow>();
        // The window loads 20 of the 23. Answering these has to bring the other 3 and leave the
        // button enabled; it is disabled only when nobody is left.
        Assert.Equal(20, Find<VirtualList>("ListItem").ItemCount);
        _rig.Tap(answer).Run(8);
        Assert.Equal((3, true), (Find<VirtualList>("ListItem").ItemCount, Find<Button>(answer).Enabled));
        _rig.Tap(answer).Run(3);
        Assert.Equal((0, false), (Find<VirtualList>("ListItem").ItemCount, Find<Button>(answer).Enabled));
    }

    [Theory]
    [InlineData("BtnAgree", 0.1, 2)]
    [InlineData("BtnDisagree", 0.3, 2)]
    [InlineData("BtnDisagree", 1, 1)]
    public void A_double_click_answers_one_applicant_and_not_the_next_who_moves_up(string answer, double gap, int left)
    {
        _rig.Founding();
        for (var number = 0; number < 3; number++)
            Other($"Guest {number}").Do(ApiCalls.RequestTeams, new RequestTeamsRequest { Teams = [Team.SelfTeamId] });
        _rig.Await(Team.GetTeamLobby());
        Open<ProcessingTeamRequestJoinWindow>();
        // Both taps go to this point. Once the second applicant is answered the third moves up
        // under it, so a tap after 0.1 or 0.3 seconds must not count, while one after 1 second
        // answers the third: 3 - 2 = 1.
        var second = Find<VirtualList>("ListItem").ItemAt(1)!.Child(answer)!.CentreInRoot;
        _rig.Run(0.5).TapAt(second).Run(gap).TapAt(second).Run(1);
        Assert.Equal(left, Find<VirtualList>("ListItem").ItemCount);
    }

    [Fact]
    public void An_applicant_whose_answer_failed_can_be_answered_again()
    {
        _rig.Founding();
        Other("Mia").Do(ApiCalls.RequestTeams, new RequestTeamsRequest { Teams = [Team.SelfTeamId] });
        _rig.Await(Team.GetTeamLobby());
        Open<ProcessingTeamRequestJoinWindow>();
        _rig.Run(0.5).Link().IsDown = true;
        _rig.Tap("BtnAgree").Run(1);
        Assert.Equal(["Something went wrong. Please check your connection."], Told);
        _rig.Link().IsDown = false;
        // The failed answer must leave the row and its button in use. That the second one worked
        // is then asked of the server.
        _rig.Tap("BtnAgree").Run(1);
        Assert.Empty(_rig.Await(Team.GetSelfTeamRequests())!.TeamRequests);
    }

    [Fact]
    public void An_invitation_that_failed_can_be_sent_again()
    {
        _rig.Founding();
        var mia = Other("Mia");
        Open<InviteMembersWindow>();
        _rig.Link().IsDown = true;
        _rig.Tap("BtnInvite").Run(0.2);
        _rig.Link().IsDown = false;
        _rig.Tap("BtnInvite").Run(0.2);
        Assert.False(Find<Button>("BtnInvite").Enabled);
        // A disabled button alone would not prove that the invitation has arrived, so Mia accepts
        // it on the server.
        mia.Do(ApiCalls.AcceptInvitation, new AcceptInvitationRequest { TeamId = Team.SelfTeamId });
    }
}
