namespace Torvik.Quenbar.Server;

/// <summary>The way to the game server. Without a server every request fails in the next frame.</summary>
public static class ServerHttpApi
{
    public static void UpdateUserData(UpdateUserDataRequest request, Action<ResultEmpty>? onResult, Action<ResultError>? onError) =>
        Fail(onError);

    public static void UpdateUserStats(UpdateUserStatsRequest request, Action<ResultEmpty>? onResult, Action<ResultError>? onError) =>
        Fail(onError);

    public static void UpdateLeaderBoardStats(
        UpdateLeaderboardStats request, Action<ResultEmpty>? onResult, Action<ResultError>? onError) =>
        Fail(onError);

    static void Fail(Action<ResultError>? onError) => Work.Start(async () =>
    {
        await Clock.Real.NextFrame();
        onError?.Invoke(new(0, "There is no game server", 0));
    }, nameof(ServerHttpApi));
}
