/*
 * Carries the search for a duel opponent. A start request describes the player and is answered
 * with a ticket; the ticket's id then goes into each status or stop request. The status answer is
 * itself a ticket, so the game reads progress, and at the end the connection data and players,
 * from the same fields.
 */
using System.Text.Json.Nodes;

namespace Torvik.Quenbar.Protocol;

public static class MatchmakingStatus
{
    /// <summary>
    /// Ticket states are compared as text. A new ticket's Status is empty, which is none of these.
    /// </summary>
    public const string QUEUED = "QUEUED";
    public const string SEARCHING = "SEARCHING";
    public const string COMPLETED = "COMPLETED";
    public const string TIMED_OUT = "TIMED_OUT";
    public const string CANCELLED = "CANCELLED";
    public const string FAILED = "FAILED";
}

public sealed class StartMatchmakingRequest : ClientRequest
{
    public string? ConfigurationName;
    public int Trophy;
    public int League;

    /// <summary>The duel rating.</summary>
    public int Score;

    /// <summary>The highest region that was passed.</summary>
    public int RestaurantId;

    public UserAttributes? UserAttributes;

    /// <summary>The player's id when the opponent is to be the player's own robot.</summary>
    public string? MatchingKey;

    /// <summary>Id of the highest level that was passed.</summary>
    public int Levels;

    /// <summary>The duel tier.</summary>
    public int Ranking;
}

public sealed class UserAttributes
{
    public int CardId;
    public int Rank;
    public int Division;
    public int Stars;
    public int LegendRank;
    public int Score;
}

public sealed class StartMatchmakingResult
{
    /// <summary>
    /// Can be null, so check it before taking the TicketId that later calls need.
    /// </summary>
    public MatchmakingTicket? MatchmakingTicket;
}

public class MatchmakingTicket
{
    public string TicketId = "";
    public string Status = "";
    public string IpAddress = "";
    public string Port = "";

    /// <summary>Opens the duel's connection: a secret.</summary>
    public string PlayerSessionId = "";

    public string MatchId = "";
    public List<MatchmakingPlayer> MatchmakingPlayers = [];

    /// <summary>Seconds.</summary>
    public int EstimatedWaitTime;
}

public sealed class StopMatchmakingRequest : ClientRequest
{
    public string TicketId = "";
}

public sealed class GetMatchmakingStatusRequest : ClientRequest
{
    public string TicketId = "";
    public int EventId;
}

public sealed class GetMatchmakingStatusResult : MatchmakingTicket;

public sealed class MatchmakingPlayer
{
    public string UserId = "";
    public string PlayerSessionId = "";
    public string DisplayName = "";
    public string CountryCode = "";
    public int Role;
    public int Rank;
    public int Score;
    /// <summary>
    /// Left as raw JSON, so the reader picks the type when calling ConvertUserAttributes.
    /// </summary>
    public JsonNode? UserAttributes;

    /// <summary>
    /// The cast yields null for a missing node and also for an array or a single value, such as a
    /// plain string, so only a JSON object gets through to the conversion. Callers must expect
    /// null.
    /// </summary>
    public T? ConvertUserAttributes<T>() where T : class => WireJson.Convert<T>(UserAttributes as JsonObject);
}
