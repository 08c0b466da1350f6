/*
 * Reads and updates leaderboards by handing the request and the caller's two callbacks to Post.
 */
using Torvik.Quenbar.Protocol;

namespace Torvik.Quenbar.Server;

public static partial class ServerHttpApi
{
    public static void GetLeaderboard(
        GetLeaderboardRequest request, Action<GetLeaderboardResult>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.GetLeaderboard, request, onResult, onError);

    /// <summary>
    /// Answers with ResultEmpty, so a caller that wants the new standings has to ask
    /// GetLeaderboard.
    /// </summary>
    public static void UpdateLeaderBoardStats(
        UpdateLeaderboardStats request, Action<ResultEmpty>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.UpdateLeaderboardStats, request, onResult, onError);
}
