using static Torvik.Quenbar.Protocol.ApiCalls;

namespace Torvik.Quenbar.Hosting.Tests;

public sealed class CookTests : IDisposable
{
    const int OpenTeam = 1;
    const int PrivateTeam = 3;

    readonly ServerRig _rig = new(new() { HasCooks = true });

    public void Dispose() => _rig.Dispose();

    [Fact]
    public void Within_half_a_minute_teammates_greet_ask_give_help_and_take()
    {
        var ann = _rig.NewMember(OpenTeam);
        var request = _rig.AskForHelp(ann, OpenTeam);
        var gift = _rig.Give(ann, OpenTeam);
        _rig.Wait(30);
        _rig.Do(ann, ClaimHelp, new ClaimHelpRequest { TeamId = OpenTeam, MsgId = request });
        Assert.True(_rig.Chat(ann, OpenTeam).Single(message => message.MsgId == gift).GiftsClaimed);

        _rig.Wait(60);
        var theirs = _rig.Chat(ann, OpenTeam).Where(message => message.MsgId > gift).ToLookup(message => message.MsgType);
        Assert.NotEmpty(theirs[MsgTypes.EMOJI]);
        Assert.Empty(theirs[MsgTypes.TEXT]);
        _rig.Do(ann, HelpMessage, new HelpMessageRequest { TeamId = OpenTeam, MsgId = theirs[MsgTypes.HELP_REQUEST].Last().MsgId });
        _rig.Do(ann, ClaimGifts, new ClaimGiftsRequest { TeamId = OpenTeam, MsgId = Assert.Single(theirs[MsgTypes.DONATE]).MsgId });
    }

    /// <summary>The team's task wants three helps within a day.</summary>
    [Fact]
    public void Who_comes_once_a_day_finds_three_requests_one_after_another_and_never_a_heap_of_them()
    {
        var ann = _rig.NewMember(OpenTeam);
        List<Message> Requests() => _rig.Chat(ann, OpenTeam).FindAll(message => message.MsgType == MsgTypes.HELP_REQUEST);
        List<Message> Open() => Requests().FindAll(request => request.ConvertContent<MsgHelpRequest>()!.Helpers.Count == 0);
        for (var day = 1; day <= 3; day++)
        {
            Requests();   // somebody is there
            _rig.Wait(60);
            Assert.Single(Open());
            for (var minute = 0; minute < 4; minute++)
            {
                Open().ForEach(request => _rig.Do(ann, HelpMessage, new HelpMessageRequest { TeamId = OpenTeam, MsgId = request.MsgId }));
                _rig.Wait(60);
            }
            Assert.Equal((3 * day, 0), (Requests().Count, Open().Count));
            _rig.Advance(TimeSpan.FromHours(22));   // a little earlier each day
        }
        for (var day = 0; day < 3; day++)
        {
            Requests();
            _rig.Wait(300);
            Assert.Equal(3, Open().Count);
            _rig.Advance(TimeSpan.FromDays(1));
        }
        _rig.NewMember(OpenTeam);   // sees nothing of what was asked before
        _rig.Wait(300);
        Assert.Equal(6, Open().Count);
    }

    [Theory]
    [InlineData(25)]
    [InlineData(-3000)]
    public void A_request_is_still_helped_when_the_server_rested_meanwhile_or_had_a_wrong_date(int hours)
    {
        var ann = _rig.NewMember(OpenTeam);
        var request = _rig.AskForHelp(ann, OpenTeam);
        _rig.Wait(4);
        _rig.Advance(TimeSpan.FromHours(hours));
        _rig.Wait(30);
        _rig.Do(ann, ClaimHelp, new ClaimHelpRequest { TeamId = OpenTeam, MsgId = request });
    }

    [Fact]
    public void A_player_without_a_team_is_invited_and_a_request_is_approved()
    {
        var ann = _rig.Person();
        _rig.Wait(10);
        var invitations = _rig.Ask<GetTeamInvitationsResult>(ann, GetTeamInvitations, new GetTeamInvitationsRequest()).TeamInvitations;
        Assert.Equal(PrivateTeam, Assert.Single(invitations).TeamId);
        _rig.Do(ann, RequestTeams, new RequestTeamsRequest { Teams = [PrivateTeam] });
        _rig.Wait(10);
        Assert.Equal(6, _rig.Lobby(ann)!.TeamMembers.Count(member => member.DisplayName.EndsWith(" (bot)") && member.Activity > 0));
    }

    [Fact]
    public void Cooks_apply_to_a_new_team_accept_its_invitation_and_give_it_up_when_the_last_person_has_left()
    {
        var ann = _rig.Person();
        var team = _rig.Found(ann, TeamRig.Form<CreateTeamRequest>(requirement: 500));
        _rig.Wait(30);
        var applicants = _rig.Ask<GetTeamRequestsResult>(ann, GetTeamRequests, new GetTeamRequestsRequest { TeamId = team }).TeamRequests;
        Assert.Equal(4, applicants.Count(applicant => applicant.Trophy >= 500));
        var free = _rig.Ask<GetInvitableUsersResult>(ann, GetInvitableUsers, new GetInvitableUsersRequest { TeamId = team }).InvitableUsers;
        Assert.Equal(16, free.Count);
        _rig.Do(ann, InviteUsers, new InviteUsersRequest { TeamId = team, Users = [free[0].UserId, free[1].UserId] });
        _rig.Wait(10);
        Assert.Equal(3, _rig.Lobby(ann)!.TeamProfile.Size);

        _rig.Do(ann, LeaveTeam, new LeaveTeamRequest { TeamId = team });
        _rig.Wait(10);
        _rig.Refused(ann, JoinTeam, new JoinTeamRequest { TeamId = team }, ServerErrorCodes.TeamNotExist);
    }

    [Fact]
    public void A_player_who_was_away_for_weeks_still_leads_the_cooks()
    {
        var ann = _rig.Person();
        var form = TeamRig.Form<CreateTeamRequest>();
        form.AutoRemoveMember = true;
        var team = _rig.Found(ann, form);
        var free = _rig.Ask<GetInvitableUsersResult>(ann, GetInvitableUsers, new GetInvitableUsersRequest { TeamId = team }).InvitableUsers;
        _rig.Do(ann, InviteUsers, new InviteUsersRequest { TeamId = team, Users = [free[0].UserId] });
        _rig.Wait(10);
        _rig.RunFor(hours: 20 * 24);
        _rig.Wait(10);
        var mine = _rig.Lobby(ann)!.TeamProfile;
        Assert.Equal((2, ann.PlayerId), (mine.Size, mine.OwnerId));
    }

    [Fact]
    public void Switched_off_they_are_removed_and_a_person_among_them_leads()
    {
        var folder = Directory.CreateTempSubdirectory("quenbar-cooks-");
        try
        {
            LoginResult ann;
            using (var with = new ServerRig(new() { HasCooks = true, DataFolder = folder.FullName })) ann = with.NewMember(OpenTeam);
            using var without = new ServerRig(new() { DataFolder = folder.FullName });
            var team = without.Lobby(ann)!.TeamProfile;
            Assert.Equal((1, ann.PlayerId), (team.Size, team.OwnerId));
            Assert.DoesNotContain(without.Dump().Split('\n'), row => row.Contains("C00C0000") && !row.StartsWith("team_messages"));
        }
        finally { folder.Delete(recursive: true); }
    }
}
