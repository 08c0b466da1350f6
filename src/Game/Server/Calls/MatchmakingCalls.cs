/*
 * Starts, stops and checks matchmaking, each with one request through Post. The Task forms pass
 * the matching callback method to Ask and give back a result that may be null. No matchmaking
 * state is held here, so the caller has to remember what its next request needs.
 */
using Torvik.Quenbar.Protocol;

namespace Torvik.Quenbar.Server;

public static partial class ServerHttpApi
{
    public static void StartMatchmaking(
        StartMatchmakingRequest request, Action<StartMatchmakingResult>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.StartMatchmaking, request, onResult, onError);

    public static void StopMatchmaking(StopMatchmakingRequest request, Action<ResultEmpty>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.StopMatchmaking, request, onResult, onError);

    /// <summary>
    /// One call sends one request and does not poll; a caller waiting for a match has to ask again
    /// itself.
    /// </summary>
    public static void GetMatchmakingStatus(
        GetMatchmakingStatusRequest request, Action<GetMatchmakingStatusResult>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.GetMatchmakingStatus, request, onResult, onError);
}

public static partial class ServerHttpApiAsync
{
    public static Task<StartMatchmakingResult?> StartMatchmakingAsync(StartMatchmakingRequest request) =>
        Ask<StartMatchmakingRequest, StartMatchmakingResult>(ServerHttpApi.StartMatchmaking, request);

    public static Task<ResultEmpty?> StopMatchmakingAsync(StopMatchmakingRequest request) =>
        Ask<StopMatchmakingRequest, ResultEmpty>(ServerHttpApi.StopMatchmaking, request);

    /// <summary>
    /// The argument is passed by name because the optional text before it is left out; without an
    /// errorCallback, Ask gets null for it.
    /// </summary>
    public static Task<GetMatchmakingStatusResult?> GetMatchmakingStatusAsync(
        GetMatchmakingStatusRequest request, Action? errorCallback = null) =>
        Ask<GetMatchmakingStatusRequest, GetMatchmakingStatusResult>(ServerHttpApi.GetMatchmakingStatus, request, failed: errorCallback);
}
