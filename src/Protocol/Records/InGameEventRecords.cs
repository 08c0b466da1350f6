using System.Text.Json.Nodes;

namespace Torvik.Quenbar.Protocol;

public static class InGameEventNames
{
    public const string WELCOME_PACK = "welcome_pack";
    public const string PIGGY_BANK = "piggy_bank";
    public const string INVITE_FRIENDS = "invite_friends";
    public const string RESTAURANT_TOURNAMENT = "cooking_pvp_season";
}

public enum EventStatus
{
    INACTIVE = 0,
    ACTIVE = 1,
    PENDING = 2,
    RESULT_READY = 3,
}

public sealed class GetInGameEventRequest : ClientRequest
{
    public int LevelPlayed;

    /// <summary>For each activity the id of the event that the game holds, or -1.</summary>
    public Dictionary<string, int> QueryEvents = [];
}

public sealed class GetInGameEventsResult
{
    /// <summary>Unix seconds, as every time here. It sets the game's clock.</summary>
    public int ServerTime;

    public List<InGameEvent> InGameEvents = [];
}

public sealed class InGameEvent
{
    public string ActivityName = "";
    public string EventName = "";
    public int EventId;
    public int StartTime;
    public int EndTime;
    public JsonNode? Config;

    /// <summary>The player's own part of it.</summary>
    public JsonNode? Data;

    public T? ConvertConfig<T>() where T : class => WireJson.Convert<T>(Config);

    public T? ConvertData<T>() where T : class => WireJson.Convert<T>(Data);
}

public sealed class GeneralEventData
{
    public EventStatus Status;
}
