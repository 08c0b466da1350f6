using Torvik.Quenbar.Protocol;

namespace Torvik.Quenbar.Server;

public static partial class ServerHttpApi
{
    public static void GetInGameEvents(
        GetInGameEventRequest request, Action<GetInGameEventsResult>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.GetInGameEvents, request, onResult, onError);
}
