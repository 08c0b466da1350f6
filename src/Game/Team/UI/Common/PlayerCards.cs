/*
 * Asks the server for a player's stats and opens the profile card with the answer. A network error
 * stops it before the request, and a ServerHttpException leads to the team manager's anomaly tips.
 */
using Torvik.Quenbar.Player.Profile;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Server;

namespace Torvik.Quenbar.Team.UI;

public static class PlayerCards
{
    /// <summary>Fetches a player's career behind the loading window and shows the card, or says that it failed.</summary>
    public static async Task Open(UserProfile player)
    {
        if (NetworkHelper.CheckNetError(true)) return;
        var team = TeamManager.Instance;
        // The block also spans the opening of the card, so a ServerHttpException from either step
        // gives the same tips; another kind of exception goes on to the caller.
        try
        {
            var result = await team.Covered(() => ServerHttpApiAsync.RequestApi<GetUserStatsRequest, GetUserStatsResult>(
                ServerHttpApi.GetUserStats, new() { UserId = player.UserId }), delay: 0);
            await UISystem.Current.Open<PersonalInformationWindow, PersonalInformationWindowData>(
                new() { IsSelf = player.UserId == team.SelfUserId, UserStats = result.UserStats, UserProfile = player });
        }
        catch (ServerHttpException) { team.ShowNetworkAnomalyTips(); }
    }
}
