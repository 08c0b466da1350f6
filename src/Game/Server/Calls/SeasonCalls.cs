/*
 * Reads a player's data for the cooking PvP season and reports a score, both through Post with
 * callbacks only.
 */
using Torvik.Quenbar.Protocol;

namespace Torvik.Quenbar.Server;

public static partial class ServerHttpApi
{
    public static void GetCookingPvpSeasonUserData(
        GetCookingPvpSeasonUserDataRequest request, Action<GetCookingPvpSeasonUserDataResult>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.GetCookingPvpSeasonUserData, request, onResult, onError);

    /// <summary>
    /// Has a result type of its own, where UpdateLeaderBoardStats answers empty, so the caller can
    /// read the outcome from the answer.
    /// </summary>
    public static void UpdateCookingPvpSeasonUserScore(
        UpdateCookingPvpSeasonUserScoreRequest request, Action<UpdateCookingPvpSeasonUserScoreResult>? onResult,
        Action<ResultError>? onError) =>
        Post(ApiCalls.UpdateCookingPvpSeasonUserScore, request, onResult, onError);
}
