using System.Security.Cryptography;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Server;
using Torvik.Quenbar.Team;

namespace Torvik.Quenbar.Gallery;

/// <summary>Players on their way into a team, and in one.</summary>
public static class TeamSetUp
{
    /// <summary>The open team of cooks that asks for no trophies.</summary>
    public const int GoldenSpoons = 1;

    /// <summary>The private team of cooks.</summary>
    public const int SecretSauce = 3;

    public const int Badge = 5700002;

    /// <summary>Teams are unlocked, the player is logged in, and the server knows the trophies.</summary>
    /// <param name="cooks">A game that has logged in already needs a server that was made with them.</param>
    public static Showcase ReadyForTeams(this Showcase show, int trophies = 400, bool cooks = true)
    {
        show.Game.Enter();
        if (cooks) show.Link().Server.BringCooks();
        show.WithTrophies(trophies);
        if (BackendClient.Instance.Context == null) show.LogIn();
        var request = new UpdateUserDataRequest { Data = { ["trophy"] = trophies } };
        return show.Await((Task)ServerHttpApiAsync.RequestApi<UpdateUserDataRequest, ResultEmpty>(ServerHttpApi.UpdateUserData, request));
    }

    /// <summary>Within a quarter of a minute the cooks send an emoji, ask for help and give a card.</summary>
    public static Showcase InTeamOfCooks(this Showcase show) => show.ReadyForTeams().Joining(GoldenSpoons);

    /// <summary>After <see cref="ReadyForTeams"/>. With cooks, four of them ask to join within twenty seconds.</summary>
    public static Showcase Founding(this Showcase show, string name = "The Hot Pans", string type = TeamTypes.Open) =>
        show.Entering(team => team.CreateTeam(new()
        {
            Name = name,
            Type = type,
            Emblem = new() { Logo = Badge },
            Description = "We cook every day and help each other.",
            WelcomeMessage = "Welcome to our kitchen!",
        }));

    /// <summary>After <see cref="ReadyForTeams"/>.</summary>
    public static Showcase Joining(this Showcase show, int teamId) => show.Entering(team => team.JoinTeam(teamId));

    static Showcase Entering(this Showcase show, Func<TeamManager, Task<bool>> enter)
    {
        show.Game.Enter();
        show.Await(TeamManager.Instance.GetTeamLobby());
        return show.Await(enter(TeamManager.Instance)) ? show : throw new InvalidOperationException("The server has refused");
    }
}

/// <summary>Another person on a stepped server, without a game: every call is answered at once.</summary>
public sealed class OtherPlayer
{
    readonly SteppedServer _server;
    readonly LoginResult? _login;

    public OtherPlayer(SteppedServer server, string name, int trophies = 500, int avatar = 4400002)
    {
        _server = server;
        _login = Ask<LoginResult>(
            ApiCalls.LoginWithDevice,
            new LoginWithDeviceRequest { Secret = RandomNumberGenerator.GetHexString(64), DeviceId = name, CreateAccount = true });
        Dictionary<string, object> looks = new() { ["displayName"] = name, ["trophy"] = trophies, ["avatarUrl"] = avatar };
        Do(ApiCalls.UpdateUserData, new UpdateUserDataRequest { Data = looks });
    }

    public string Id => _login!.PlayerId;

    public int TeamId { get; private set; }

    public OtherPlayer Join(int teamId)
    {
        TeamId = teamId;
        return Do(ApiCalls.JoinTeam, new JoinTeamRequest { TeamId = teamId });
    }

    public OtherPlayer Found(string name, string type = TeamTypes.Open, int badge = TeamSetUp.Badge)
    {
        var request = new CreateTeamRequest { Name = name, Type = type, Emblem = new() { Logo = badge } };
        TeamId = Ask<CreateTeamResult>(ApiCalls.CreateTeam, request).TeamLobby.TeamProfile.TeamId;
        return this;
    }

    public OtherPlayer Say(string text) => Do(ApiCalls.SendTextMessage, new SendTextMessageRequest { TeamId = TeamId, Text = text });

    /// <summary>Throws when the server refuses.</summary>
    public OtherPlayer Do(string path, ClientRequest request)
    {
        Ask<ResultEmpty>(path, request);
        return this;
    }

    public T Ask<T>(string path, ClientRequest request) where T : class
    {
        var answer = _server.Rules.Handle(WireRequest.Post(path, _login?.SessionTicket, request));
        var envelope = answer.Status == 200 ? WireJson.Read<HttpResponse>(answer.Body)! : new() { ErrorMessage = $"{answer.Status}" };
        return WireJson.ResultOf<T>(envelope) ?? throw new InvalidOperationException($"{path}: {envelope.ErrorMessage}");
    }
}
