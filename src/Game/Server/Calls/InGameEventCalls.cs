/*
 * Fetches the in-game events and corrects the game's clock from the same answer. The Task form
 * runs through the callback form, so it sets the clock too, and ClockWatch relies on that after
 * the computer has slept.
 */
using Torvik.Quenbar.Protocol;

namespace Torvik.Quenbar.Server;

public static partial class ServerHttpApi
{
    /// <summary>Each answer also sets the game's clock: the events' dates are the server's.</summary>
    public static void GetInGameEvents(
        GetInGameEventRequest request, Action<GetInGameEventsResult>? onResult, Action<ResultError>? onError) =>
        Post<GetInGameEventsResult>(
            ApiCalls.GetInGameEvents, request,
            answer =>
            {
                if (answer.ServerTime > 0) TimeKit.SetServerTimeUtc(TimeKit.GetDateTime(answer.ServerTime));   // an empty answer says 1970
                // Comes after the clock is set, so the handler already works with server time; a
                // null handler does not stop the clock from being set.
                onResult?.Invoke(answer);
            },
            onError);
}

public static partial class ServerHttpApiAsync
{
    public static Task<GetInGameEventsResult?> GetInGameEventsAsync(GetInGameEventRequest request) =>
        Ask<GetInGameEventRequest, GetInGameEventsResult>(ServerHttpApi.GetInGameEvents, request, "GetInGameEvents");
}
