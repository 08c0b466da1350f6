using Dapper;
using static Torvik.Quenbar.Protocol.ApiCalls;
using static Torvik.Quenbar.Protocol.ServerErrorCodes;

namespace Torvik.Quenbar.Hosting.Tests;

public sealed class TeamRuleTests : IDisposable
{
    readonly ServerRig _rig = new();
    readonly LoginResult _owner;
    readonly LoginResult _member;
    readonly int _team;

    public TeamRuleTests()
    {
        _owner = _rig.Person();
        _team = _rig.Found(_owner);
        _member = _rig.NewMember(_team);
    }

    public void Dispose() => _rig.Dispose();

    [Fact]
    public void What_only_a_leader_may_do_is_refused_to_members_strangers_and_other_leaders()
    {
        var (stranger, rival, applicant, unwanted) = (_rig.Person(), _rig.Person(), _rig.Person(), _rig.Person());
        _rig.Found(rival);
        _rig.Do(applicant, RequestTeams, new RequestTeamsRequest { Teams = [_team] });
        _rig.Do(unwanted, RequestTeams, new RequestTeamsRequest { Teams = [_team] });
        var form = TeamRig.Form<UpdateTeamProfileRequest>(TeamTypes.Close);
        form.TeamId = _team;
        (string, ClientRequest)[] cases =
        [
            (UpdateTeamProfile, form),
            (GetTeamRequests, new GetTeamRequestsRequest { TeamId = _team }),
            (ApproveRequest, new ApproveRequestRequest { TeamId = _team, ApprovedUserId = applicant.PlayerId }),
            (RejectRequest, new RejectRequestRequest { TeamId = _team, UserId = unwanted.PlayerId }),
            (GetInvitableUsers, new GetInvitableUsersRequest { TeamId = _team }),
            (InviteUsers, new InviteUsersRequest { TeamId = _team, Users = [unwanted.PlayerId] }),
            (UpdatePinnedMessage, new UpdatePinnedMessageRequest { TeamId = _team, PinnedMessage = "Hello" }),
            (RemoveMember, new RemoveMemberRequest { TeamId = _team, MemberId = applicant.PlayerId }),
            (AssignTeamOwner, new AssignTeamOwnerRequest { TeamId = _team, NewOwnerId = _member.PlayerId }),
        ];
        foreach (var (path, request) in cases)
        {
            _rig.Refused(stranger, path, request, UserNotInTeam);
            _rig.Refused(rival, path, request, UserNotInTeam);
            _rig.Refused(_member, path, request);
            _rig.Do(_owner, path, request);
        }
        var inOwnersName = new RemoveMemberRequest { UserId = _member.PlayerId, TeamId = _team, MemberId = _owner.PlayerId };
        Assert.Equal(401, _rig.Try(stranger, RemoveMember, inOwnersName));
    }

    [Fact]
    public void What_only_a_member_may_do_is_refused_to_strangers_and_to_other_teams()
    {
        var (stranger, rival) = (_rig.Person(), _rig.Person());
        _rig.Found(rival);
        (string, ClientRequest)[] cases =
        [
            (GetTeamCheckin, new GetTeamCheckinRequest { TeamId = _team }),
            (ApiCalls.TeamCheckin, new TeamCheckinRequest { TeamId = _team }),
            (GetTeamWeeklyClaim, new GetTeamWeeklyClaimRequest { TeamId = _team }),
            (ClaimTeamWeeklyRewards, new ClaimTeamWeeklyRewardsRequest { TeamId = _team }),
            (GetTeamDonate, new GetTeamDonateRequest { TeamId = _team }),
            (ApiCalls.TeamDonate, new TeamDonateRequest { TeamId = _team }),
            (CompleteTeamTask, new TeamTaskRequest { TeamId = _team, AddXp = 20, AddActivity = 10 }),
            (GetMessages, new GetMessagesRequest { TeamId = _team }),
            (SendTextMessage, new SendTextMessageRequest { TeamId = _team, Text = "Hello" }),
            (SendEmojiMessage, new SendEmojiMessageRequest { TeamId = _team, Emoji = "13000001" }),
            (SendHelpRequestMessage, new SendHelpRequestMessageRequest { TeamId = _team, Reward = TeamRig.Wish }),
            (SendDonateMessage, new SendDonateMessageRequest { TeamId = _team, BoosterId = TeamRig.Card, BoosterType = 1 }),
            (HelpMessage, new HelpMessageRequest { TeamId = _team, MsgId = _rig.AskForHelp(_owner, _team) }),
            (ClaimGifts, new ClaimGiftsRequest { TeamId = _team, MsgId = _rig.Give(_owner, _team) }),
            (LeaveTeam, new LeaveTeamRequest { TeamId = _team }),
        ];
        foreach (var (path, request) in cases)
        {
            _rig.Refused(stranger, path, request, UserNotInTeam);
            _rig.Refused(rival, path, request, UserNotInTeam);
            _rig.Do(_member, path, request);
        }
    }

    [Fact]
    public void What_no_game_would_send_is_refused()
    {
        var rival = _rig.Person();
        var foreignGift = _rig.Give(rival, _rig.Found(rival));
        (string, ClientRequest)[] cases =
        [
            (SendTextMessage, new SendTextMessageRequest { TeamId = _team, Text = new('a', TeamTextLimits.Line + 1) }),
            (SendTextMessage, new SendTextMessageRequest { TeamId = _team, Text = "two\nlines" }),
            (SendEmojiMessage, new SendEmojiMessageRequest { TeamId = _team, Emoji = "../x" }),
            (SendHelpRequestMessage, new SendHelpRequestMessageRequest { TeamId = _team, Reward = new() { Id = 11010021, Amount = 999 } }),
            (SendDonateMessage, new SendDonateMessageRequest { TeamId = _team, BoosterId = 11010021, BoosterType = 1 }),
            (SendDonateMessage, new SendDonateMessageRequest { TeamId = _team, BoosterId = TeamRig.Card, BoosterType = 5 }),
            (CompleteTeamTask, new TeamTaskRequest { TeamId = _team, AddXp = 21 }),
            (CompleteTeamTask, new TeamTaskRequest { TeamId = _team, AddActivity = -1 }),
            (ClaimGifts, new ClaimGiftsRequest { TeamId = _team, MsgId = foreignGift }),
            (GetMessages, new GetMessagesRequest { TeamId = _team, Limit = 1000 }),
            (RemoveMember, new RemoveMemberRequest { TeamId = _team, MemberId = _owner.PlayerId }),
            (RemoveMember, new RemoveMemberRequest { TeamId = _team, MemberId = rival.PlayerId }),
            (AssignTeamOwner, new AssignTeamOwnerRequest { TeamId = _team, NewOwnerId = rival.PlayerId }),
            (ApproveRequest, new ApproveRequestRequest { TeamId = _team, ApprovedUserId = _rig.Person().PlayerId }),
        ];
        foreach (var (path, request) in cases) _rig.Refused(_owner, path, request);
    }

    [Fact]
    public void A_full_team_takes_nobody_by_any_door()
    {
        var (applicant, invited) = (_rig.Person(), _rig.Person());
        _rig.Do(applicant, RequestTeams, new RequestTeamsRequest { Teams = [_team] });
        _rig.Do(_owner, InviteUsers, new InviteUsersRequest { TeamId = _team, Users = [invited.PlayerId] });
        for (var size = 2; size < 30; size++) _rig.NewMember(_team);
        _rig.Refused(invited, JoinTeam, new JoinTeamRequest { TeamId = _team }, TeamFull);
        _rig.Refused(invited, RequestTeams, new RequestTeamsRequest { Teams = [_team] }, TeamFull);
        _rig.Refused(invited, AcceptInvitation, new AcceptInvitationRequest { TeamId = _team }, TeamFull);
        _rig.Refused(_owner, ApproveRequest, new ApproveRequestRequest { TeamId = _team, ApprovedUserId = applicant.PlayerId }, TeamFull);
        Assert.Empty(_rig.Ask<GetTeamLobbyResult>(invited, GetTeamLobby, new GetTeamLobbyRequest()).JoinableTeams);
    }

    [Fact]
    public void A_private_or_demanding_team_opens_only_by_request_or_invitation()
    {
        var (leader, novice, applicant) = (_rig.Person(), _rig.Person(100), _rig.Person());
        var team = _rig.Found(leader, TeamRig.Form<CreateTeamRequest>(TeamTypes.Close, 300, "100% Über"));
        _rig.Refused(applicant, JoinTeam, new JoinTeamRequest { TeamId = team, IsInvited = true }, TeamNotOpen);
        _rig.Refused(novice, RequestTeams, new RequestTeamsRequest { Teams = [team] }, RequirementNotMet);
        _rig.Refused(novice, AcceptInvitation, new AcceptInvitationRequest { TeamId = team });
        _rig.Do(leader, InviteUsers, new InviteUsersRequest { TeamId = team, Users = [novice.PlayerId] });
        _rig.Do(novice, AcceptInvitation, new AcceptInvitationRequest { TeamId = team });

        _rig.Do(applicant, RequestTeams, new RequestTeamsRequest { Teams = [team] });
        foreach (var text in (string[])["%", "üBER"])
        {
            var found = _rig.Ask<SearchTeamResult>(applicant, SearchTeam, new SearchTeamRequest { SearchText = text, Limit = 20 });
            Assert.True(Assert.Single(found.Teams).HasRequested);
        }
        _rig.Do(applicant, JoinTeam, new JoinTeamRequest { TeamId = _team });
        var approval = new ApproveRequestRequest { TeamId = team, ApprovedUserId = applicant.PlayerId };
        _rig.Refused(leader, ApproveRequest, approval, UserAlreadyInAnotherTeam);
    }

    [Fact]
    public void Help_is_given_once_by_each_and_claimed_once_by_the_one_who_asked()
    {
        var (third, fourth) = (_rig.NewMember(_team), _rig.NewMember(_team));
        var id = _rig.AskForHelp(_owner, _team);
        var help = new HelpMessageRequest { TeamId = _team, MsgId = id };
        var claim = new ClaimHelpRequest { TeamId = _team, MsgId = id };
        _rig.Refused(_owner, HelpMessage, help);
        _rig.Do(_member, HelpMessage, help);
        _rig.Refused(_member, HelpMessage, help);
        _rig.Refused(_owner, ClaimHelp, claim);
        _rig.Do(third, HelpMessage, help);
        _rig.Do(fourth, HelpMessage, help);
        _rig.Refused(_rig.NewMember(_team), HelpMessage, help);
        _rig.Refused(_member, ClaimHelp, claim);
        _rig.Refused(_member, ClaimGifts, new ClaimGiftsRequest { TeamId = _team, MsgId = id });
        _rig.Do(_owner, ClaimHelp, claim);
        _rig.Refused(_owner, ClaimHelp, claim);
        Assert.Equal(30, _rig.Lobby(_owner)!.TeamProfile.WeeklyActivity);
    }

    [Fact]
    public void A_small_team_can_give_all_the_help_that_is_asked_for_also_when_somebody_leaves()
    {
        var third = _rig.NewMember(_team);
        var id = _rig.AskForHelp(_owner, _team);
        var help = new HelpMessageRequest { TeamId = _team, MsgId = id };
        int Wanted() => _rig.Chat(_owner, _team).Single(message => message.MsgId == id).ConvertContent<MsgHelpRequest>()!.MaxHelp;
        Assert.Equal(2, Wanted());
        _rig.Do(_member, HelpMessage, help);
        _rig.Do(_member, LeaveTeam, new LeaveTeamRequest { TeamId = _team });
        Assert.Equal(2, Wanted());
        _rig.Do(_owner, RemoveMember, new RemoveMemberRequest { TeamId = _team, MemberId = third.PlayerId });
        Assert.Equal(1, Wanted());
        _rig.Do(_owner, ClaimHelp, new ClaimHelpRequest { TeamId = _team, MsgId = id });
    }

    /// <summary>A game shows nothing that was sent before its player joined.</summary>
    [Fact]
    public void Who_asks_alone_is_helped_by_the_first_to_join()
    {
        var founder = _rig.Person();
        var team = _rig.Found(founder);
        var id = _rig.AskForHelp(founder, team);
        _rig.Advance(TimeSpan.FromHours(1));
        var friend = _rig.NewMember(team);
        var chat = _rig.Chat(friend, team);
        Assert.Equal(chat[0].SendTime, chat.Single(message => message.MsgId == id).SendTime);
        _rig.Do(friend, HelpMessage, new HelpMessageRequest { TeamId = team, MsgId = id });
        _rig.Do(founder, ClaimHelp, new ClaimHelpRequest { TeamId = team, MsgId = id });
    }

    [Fact]
    public void A_card_goes_to_the_first_for_whom_it_is_meant_and_a_level_s_gift_to_each_member_once()
    {
        var third = _rig.NewMember(_team);
        ClaimGiftsRequest Claim(int id) => new() { TeamId = _team, MsgId = id };
        var (open, named) = (Claim(_rig.Give(_owner, _team)), Claim(_rig.Give(_owner, _team, _member.PlayerId)));
        _rig.Refused(_owner, ClaimGifts, open);
        _rig.Refused(third, ClaimGifts, named);
        _rig.Do(third, ClaimGifts, open);
        _rig.Refused(_member, ClaimGifts, open);
        _rig.Do(_member, ClaimGifts, named);
        _rig.Refused(_member, ClaimGifts, named);

        foreach (var giver in (LoginResult[])[_owner, _member])
            _rig.Do(giver, ApiCalls.TeamDonate, new TeamDonateRequest { TeamId = _team, Type = DonateType.Gem });
        var level = Claim(_rig.Chat(_owner, _team)[0].MsgId);
        _rig.Do(_owner, ClaimGifts, level);
        _rig.Refused(_owner, ClaimGifts, level);
        Assert.Equal((true, false), (_rig.Chat(_owner, _team)[0].GiftsClaimed, _rig.Chat(_member, _team)[0].GiftsClaimed));
        _rig.Do(_member, ClaimGifts, level);
        _rig.Refused(_rig.NewMember(_team), ClaimGifts, level);
        Assert.Equal([400, 40], _rig.Lobby(_owner)!.TeamWeeklyClaim.Rewards.Select(reward => reward.Amount));
    }

    [Theory]
    [InlineData(ApiCalls.TeamCheckin, 1, 15, AlreadyCheckedIn)]
    [InlineData(ApiCalls.TeamDonate, 3, 15, Unknown)]
    [InlineData(CompleteTeamTask, 10, 15, Unknown)]
    [InlineData(ClaimTeamWeeklyRewards, 1, 6 * 24 + 15, Unknown)]
    [InlineData(SendHelpRequestMessage, 1, 24, ReachHelpRequestLimit)]
    public void What_is_used_up_comes_back_with_time_and_not_with_another_team(string path, int times, int hours, ServerErrorCodes code)
    {
        var request = new SendHelpRequestMessageRequest { TeamId = _team, Reward = TeamRig.Wish };   // has all that these routes read
        for (var i = 0; i < times; i++) _rig.Do(_member, path, request);
        _rig.Refused(_member, path, request, code);
        _rig.Do(_member, LeaveTeam, request);
        request.TeamId = _rig.Found(_member);
        _rig.Advance(TimeSpan.FromHours(hours) - TimeSpan.FromMinutes(2));
        _rig.Refused(_member, path, request, code);
        _rig.Advance(TimeSpan.FromMinutes(2));
        _rig.Do(_member, path, request);
    }

    [Theory]
    [InlineData(15)]
    [InlineData(9 * 365)]
    public void A_wrong_date_of_the_server_costs_nobody_more_than_the_usual_wait(int days)
    {
        var wrong = TimeSpan.FromDays(days);
        _rig.Advance(wrong);
        var player = _rig.NewMember(_team);
        var request = new SendHelpRequestMessageRequest { TeamId = _team, Reward = TeamRig.Wish };   // has all that these routes read
        void DoAll()
        {
            foreach (var path in (string[])[ApiCalls.TeamCheckin, ApiCalls.TeamDonate, ClaimTeamWeeklyRewards, SendHelpRequestMessage])
                _rig.Do(player, path, request);
        }
        DoAll();
        _rig.Advance(TimeSpan.FromDays(8) - wrong);   // the next week
        Assert.Equal(0, _rig.Lobby(_owner)!.TeamProfile.WeeklyActivity);
        DoAll();
    }

    [Fact]
    public void A_new_week_empties_the_figures_and_two_weeks_away_cost_a_member_the_place()
    {
        var form = TeamRig.Form<UpdateTeamProfileRequest>();
        (form.TeamId, form.AutoRemoveMember) = (_team, true);
        _rig.Do(_owner, UpdateTeamProfile, form);
        _rig.Do(_member, UpdateUserStats, new UpdateUserStatsRequest { Data = { ["star"] = 7 } });
        _rig.Do(_member, ApiCalls.TeamDonate, new TeamDonateRequest { TeamId = _team });
        (int, int, int, int, int) Figures(MyTeamProfile team) =>
            (team.Size, team.Xp, team.WeeklyStars, team.WeeklyActivity, team.WeeklyDonations);
        Assert.Equal((2, 30, 7, 15, 1), Figures(_rig.Lobby(_owner)!.TeamProfile));
        _rig.RunFor(hours: 13 * 24);
        Assert.Equal((2, 30, 0, 0, 0), Figures(_rig.Lobby(_owner)!.TeamProfile));
        _rig.RunFor(hours: 15 * 24);
        Assert.Equal(_owner.PlayerId, Assert.Single(_rig.Lobby(_owner)!.TeamMembers).UserId);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_longest_serving_member_follows_a_leader_who_leaves_or_never_comes_back(bool leaves)
    {
        var (newest, applicant) = (_rig.NewMember(_team), _rig.Person());
        var form = TeamRig.Form<UpdateTeamProfileRequest>(TeamTypes.Close);
        (form.TeamId, form.AutoRemoveMember) = (_team, true);
        _rig.Do(_owner, UpdateTeamProfile, form);
        _rig.Do(applicant, RequestTeams, new RequestTeamsRequest { Teams = [_team] });
        if (leaves) _rig.Do(_owner, LeaveTeam, new LeaveTeamRequest { TeamId = _team });
        for (var day = 0; day < 14; day++)
        {
            foreach (var player in (LoginResult[])[newest, _member]) _rig.Lobby(player);
            _rig.RunFor(hours: 24);
        }
        _rig.RunFor(hours: 1);
        Assert.Equal((2, _member.PlayerId), (_rig.Lobby(newest)!.TeamProfile.Size, _rig.Lobby(newest)!.TeamProfile.OwnerId));
        _rig.Do(_member, ApproveRequest, new ApproveRequestRequest { TeamId = _team, ApprovedUserId = applicant.PlayerId });
        Assert.Null(_rig.Lobby(_owner));
        _rig.Do(_owner, RequestTeams, new RequestTeamsRequest { Teams = [_team] });
    }

    [Fact]
    public void A_game_that_is_left_open_for_weeks_is_no_absence()
    {
        var form = TeamRig.Form<UpdateTeamProfileRequest>();
        (form.TeamId, form.AutoRemoveMember) = (_team, true);
        _rig.Do(_owner, UpdateTeamProfile, form);
        var line = _rig.Rules.Open(TeamChannel, _member.SessionTicket, null, new QuietGame());
        for (var day = 0; day < 20; day++)
        {
            _rig.Lobby(_owner);
            _rig.RunFor(hours: 24);
        }
        line.Close();
        _rig.RunFor(hours: 24);
        Assert.Equal(2, _rig.Lobby(_owner)!.TeamProfile.Size);
    }

    [Fact]
    public void Only_while_the_server_runs_is_a_member_absent_and_everybody_may_come_late_to_an_evening()
    {
        const int Evening = 12;
        var folder = Directory.CreateTempSubdirectory("quenbar-team-");
        var options = new ServerOptions { DataFolder = folder.FullName };
        void Expect(int members, ServerRig rig) => Assert.Equal(
            members, rig.Rules.Transact(call => call.Db.ExecuteScalar<int>("SELECT COUNT(*) FROM team_members")));
        try
        {
            using (var first = new ServerRig(options))
            {
                var form = TeamRig.Form<CreateTeamRequest>();
                form.AutoRemoveMember = true;
                first.NewMember(first.Found(first.Person(), form));
                first.RunFor(hours: 14 * 24 - Evening);
            }
            for (var month = 1; month <= 2; month++)
            {
                using var evening = new ServerRig(options, offFor: 30 * month);
                evening.RunFor(Evening);
                Expect(2, evening);
            }
            using var last = new ServerRig(options, offFor: 90);
            last.Advance(TimeSpan.FromDays(30));   // the computer has slept, or its clock was set
            last.RunFor(Evening - 1);
            Expect(2, last);
            last.RunFor(1);
            Expect(1, last);
        }
        finally { folder.Delete(recursive: true); }
    }

    sealed class QuietGame : IPeer
    {
        public void Send(byte[] message) { }

        public void Close() { }

        public void BreakOff() { }
    }
}
