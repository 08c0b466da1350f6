namespace Torvik.Quenbar.Hosting;

/// <summary>There are no teams yet, so nobody is in one.</summary>
sealed class TeamLobbies : Feature
{
    public override void Map(Routes routes) => routes.Map<GetTeamLobbyRequest, GetTeamLobbyResult>(ApiCalls.GetTeamLobby, (_, _) => new());
}
