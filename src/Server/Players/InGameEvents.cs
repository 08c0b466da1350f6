namespace Torvik.Quenbar.Hosting;

/// <summary>A feature that runs an activity.</summary>
public interface IInGameEventSource
{
    string ActivityName { get; }

    /// <summary>The event that runs for the caller, or null.</summary>
    InGameEvent? Find(Call call, GetInGameEventRequest request);
}

/// <summary>Tells the game the time, and the events of the activities that it asks for.</summary>
sealed class InGameEvents : Feature
{
    public override void Map(Routes routes) => routes.Map<GetInGameEventRequest, GetInGameEventsResult>(ApiCalls.GetInGameEvents, List);

    GetInGameEventsResult List(Call call, GetInGameEventRequest request)
    {
        var asked = Server.All<IInGameEventSource>().Where(source => request.QueryEvents.ContainsKey(source.ActivityName));
        var running = asked.Select(source => source.Find(call, request)).OfType<InGameEvent>();
        return new() { ServerTime = call.Now, InGameEvents = [.. running] };
    }
}
