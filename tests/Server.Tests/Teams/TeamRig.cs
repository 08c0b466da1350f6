using static Torvik.Quenbar.Protocol.ApiCalls;

namespace Torvik.Quenbar.Hosting.Tests;

/// <summary>Short ways to people and teams on a <see cref="ServerRig"/>.</summary>
static class TeamRig
{
    public const int Card = 41001001;

    public static Reward Wish => new() { Id = 11010011, Amount = 200 };

    public static LoginResult Person(this ServerRig rig, int trophies = 400)
    {
        var person = rig.LogIn();
        rig.Do(person, UpdateUserData, new UpdateUserDataRequest { Data = { ["displayName"] = "Somebody", ["trophy"] = trophies } });
        return person;
    }

    public static T Form<T>(string type = TeamTypes.Open, int requirement = 0, string name = "Hot Pans")
        where T : CreateTeamRequest, new() =>
        new() { Name = name, Type = type, Requirement = requirement, Emblem = new() { Logo = 5700001 } };

    public static int Found(this ServerRig rig, LoginResult owner, CreateTeamRequest? form = null) =>
        rig.Ask<CreateTeamResult>(owner, CreateTeam, form ?? Form<CreateTeamRequest>()).TeamLobby.TeamProfile.TeamId;

    public static LoginResult NewMember(this ServerRig rig, int team)
    {
        var member = rig.Person();
        rig.Do(member, JoinTeam, new JoinTeamRequest { TeamId = team });
        return member;
    }

    public static void Do(this ServerRig rig, LoginResult player, string path, ClientRequest request) =>
        rig.Ask<ResultEmpty>(player, path, request);

    /// <returns>The id of the message.</returns>
    public static int Post(this ServerRig rig, LoginResult player, string path, ClientRequest request) =>
        rig.Ask<SendMessageResult>(player, path, request).Message.MsgId;

    public static int AskForHelp(this ServerRig rig, LoginResult player, int team) =>
        rig.Post(player, SendHelpRequestMessage, new SendHelpRequestMessageRequest { TeamId = team, Reward = Wish });

    public static int Give(this ServerRig rig, LoginResult player, int team, string receiver = "") => rig.Post(
        player, SendDonateMessage,
        new SendDonateMessageRequest { TeamId = team, BoosterId = Card, BoosterType = 1, ReceiverId = receiver });

    public static TeamLobby? Lobby(this ServerRig rig, LoginResult player) =>
        rig.Ask<GetTeamLobbyResult>(player, GetTeamLobby, new GetTeamLobbyRequest()).TeamLobby;

    /// <summary>The newest first.</summary>
    public static List<Message> Chat(this ServerRig rig, LoginResult player, int team) =>
        rig.Ask<GetMessagesResult>(player, GetMessages, new GetMessagesRequest { TeamId = team }).Messages;

    public static void Wait(this ServerRig rig, int seconds)
    {
        for (var i = 0; i < seconds; i++) rig.Advance(TimeSpan.FromSeconds(1));
    }

    /// <summary>It is refused with that code, and nothing has changed.</summary>
    public static void Refused(
        this ServerRig rig, LoginResult player, string path, ClientRequest request, ServerErrorCodes code = ServerErrorCodes.Unknown)
    {
        rig.Lobby(player);   // notes that the player was seen
        var before = rig.Dump();
        Assert.Equal((path, (int)code), (path, rig.Try(player, path, request)));
        Assert.Equal(before, rig.Dump());
    }
}
