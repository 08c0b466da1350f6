/*
 * Runs two games, Ann as founder and Bob as member of her team, against one server and compares
 * their chats and team states. Say and Begin only start an operation; it reaches the server and
 * the other game while _server.Run moves time on. TeamManager.Instance and TeamWebSocket.Instance
 * belong to the current game, so a test has to enter the right one before it uses them, which
 * reading Member.Team does.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Team;

namespace Torvik.Quenbar.Tests;

/// <summary>Two games in one team, on a server that keeps its database over a restart.</summary>
public sealed class TeamChannelTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("quenbar-teams-").FullName;
    readonly SteppedServer _server;
    readonly Member _ann;
    readonly Member _bob;

    public TeamChannelTests()
    {
        _server = new(new() { DataFolder = _folder });
        _ann = new(_server, 1, rig => rig.Founding());
        // Ann has to come first, because Bob joins by the id of the team she has founded.
        _bob = new(_server, 2, rig => rig.Joining(_ann.Team.SelfTeamId));
        _server.Run(0.2);
    }

    public void Dispose()
    {
        _ann.Rig.Dispose();
        _bob.Rig.Dispose();
        _server.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void A_line_is_there_at_once_for_its_writer_and_once_for_everybody_whatever_it_says()
    {
        _ann.Say("UpdatePinnedMessage");
        // The server has not run yet, so the line still carries the local id. Further down both
        // games hold the same id, and the line stands there once and not beside its local copy.
        Assert.Equal(ChatMessageController.LocalMsgId, _ann.Team.GetMessages()[^1].MsgId);
        _ann.Begin(team => team.UpdatePinnedMessage("Be kind"));
        _server.Run(0.1);
        Assert.Equal(["UpdatePinnedMessage"], _ann.Lines);
        Assert.Equal(["UpdatePinnedMessage"], _bob.Lines);
        Assert.Equal(_ann.Team.GetMessages()[^1].MsgId, _bob.Team.GetMessages()[^1].MsgId);
        Assert.Equal("Be kind", _bob.Team.TeamNotice);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_removed_member_is_told_once_also_when_the_channel_was_away(bool isAway)
    {
        var told = 0;
        _bob.Rig.Game.Enter();
        using var events = new EventGroup();
        events.Listen<TeamEventDefine.KickedOutOfTheTeam>(_ => told++);
        // Read before Begin: reading _bob.Team within the operation would make Bob's game the
        // current one in the middle of Ann's work.
        var bob = _bob.Team.SelfUserId;
        if (isAway) _bob.Rig.Link().CutConnections();
        _ann.Begin(team => team.RemoveMember(bob));
        // A cut channel has to reconnect before Bob can hear of his removal, so this case gets
        // more than the 0.1 seconds of an open one.
        _server.Run(isAway ? 3.5 : 0.1);
        Assert.Equal(1, told);
        Assert.True(_bob.Team is { IsJoinedTeam: false, IsNeedShowKickedOutOfTheTeamTips: true });
        Assert.Empty(_bob.Team.GetMessages());
        Assert.Equal([_ann.Team.SelfUserId], _ann.Team.GetTeamMembers().Select(member => member.UserId));
    }

    [Fact]
    public void A_slow_lobby_from_before_the_removal_does_not_bring_the_team_back()
    {
        var bob = _bob.Team.SelfUserId;
        _bob.Rig.Link().Delay = 1;
        _bob.Begin(team => team.GetTeamLobby());
        // The request leaves with a delay of 1 second. Taking the delay off after 0.1 lets the
        // removal overtake the lobby answer, which comes in during the 1.2 seconds below.
        _server.Run(0.1);
        _bob.Rig.Link().Delay = 0;
        _ann.Begin(team => team.RemoveMember(bob));
        _server.Run(1.2);
        Assert.True(_bob.Team is { IsJoinedTeam: false, IsGettingTeamLobbyData: false });
    }

    [Fact]
    public void After_a_restart_of_the_server_nothing_is_missing_or_doubled()
    {
        _bob.Say("before");
        _server.Run(0.1);
        _server.Restart();
        _bob.Rig.Link().IsDown = true;
        // A pull brings 20 lines, as the pulling test shows, so one page can't make up for 45
        // missed ones.
        var missed = Enumerable.Range(1, 45).Select(number => $"line {number}").ToList();
        missed.ForEach(_ann.Say);
        _ann.Begin(team => team.UpdatePinnedMessage("We are back"));
        _server.Run(4);
        Assert.Equal(["before"], _bob.Lines);

        _bob.Rig.Link().IsDown = false;
        // The request is handled first and its answer thrown away, so the server has the line
        // while Bob's game sees a failure. The line must still stand there only once.
        _bob.Rig.Link().Interfere = (request, handle) => handle(request) is var answer && request.Url == ApiCalls.SendTextMessage
            ? throw new IOException("The answer is lost")
            : answer;
        _bob.Say("unanswered");
        _server.Run(3);
        _ann.Say("after");
        _server.Run(0.1);
        string[] all = ["before", .. missed, "unanswered", "after"];
        Assert.Equal(all, _ann.Lines);
        Assert.Equal(all, _bob.Lines);
        Assert.Equal("We are back", _bob.Team.TeamNotice);
    }

    [Fact]
    public void Pulling_brings_older_pages_as_far_as_the_own_joining_and_the_welcome()
    {
        _ann.Say("too early");
        _bob.Begin(team => team.LeaveTeam());
        _server.Run(1.1);
        _bob.Rig.Joining(_ann.Team.SelfTeamId);
        var lines = Enumerable.Range(1, 30).Select(number => $"line {number}").ToList();
        lines.ForEach(_ann.Say);
        _server.Run(0.1);
        Assert.True(_bob.Rig.Await(_bob.Team.PullMessageData()));
        Assert.Equal(lines[10..], _bob.Lines);
        Assert.True(_bob.Rig.Await(_bob.Team.PullMoreMessageData()));
        Assert.Equal(lines, _bob.Lines);
        Assert.Equal([MsgTypes.MEMBER_CHANGE, MsgTypes.WELCOME], _bob.Team.GetMessages()[..2].Select(message => message.MsgType));
        Assert.False(_bob.Rig.Await(_bob.Team.PullMoreMessageData()));
    }

    [Fact]
    public void A_channel_that_is_closed_while_it_waits_to_reconnect_stays_closed()
    {
        _bob.Rig.Link().CutConnections();
        _server.Run(1);
        _bob.Rig.Game.Enter();
        // Closed 1 second into the waiting. The 4 seconds below are longer than the 3.5 in which
        // the removal test expects a cut channel to be back.
        TeamWebSocket.Instance.CloseSocket();
        _ann.Say("unheard");
        _server.Run(4);
        Assert.Empty(_bob.Lines);
    }

    /// <summary>A game whose chat is loaded and whose channel is open.</summary>
    sealed class Member
    {
        public Member(SteppedServer server, int seed, Action<Showcase> enter)
        {
            Rig = GameRig.Start(seed: seed, server: server).WithSave();
            enter(Rig.ReadyForTeams(cooks: false));
            Rig.Await(Team.PullMessageData());
            TeamWebSocket.Instance.Initialize();
        }

        public GameRig Rig { get; }

        /// <summary>Also makes this game the current one.</summary>
        public TeamManager Team
        {
            get
            {
                Rig.Game.Enter();
                return TeamManager.Instance;
            }
        }

        public List<string> Lines =>
            [.. Team.GetMessages().Where(line => line.MsgType == MsgTypes.TEXT).Select(line => line.ConvertContent<MsgText>()!.Text)];

        public void Begin(Func<TeamManager, Task> operation)
        {
            // Team is read before the work starts, so this game is the current one when the
            // operation begins.
            var team = Team;
            Work.Start(() => operation(team));
        }

        public void Say(string text) => Begin(team => team.SendTextMessage(text));
    }
}
