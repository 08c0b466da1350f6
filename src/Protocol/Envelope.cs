using System.Text.Json.Serialization;

namespace Torvik.Quenbar.Protocol;

public class Request;

/// <summary>What every request carries. The game's request layer fills version, platform and language.</summary>
public class ClientRequest : Request
{
    /// <summary>The caller, or empty: the server knows the caller by the session. A few calls name another player here.</summary>
    public string? UserId;

    public string? ClientVersion;
    public string? Platform;
    public string? Lang;
    public string? CountryCode;

    /// <summary>A name of the game's choice, under which it can ask later whether this request was carried out.</summary>
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    public string? Receipt;
}

public sealed class SettleReceiptRequest : ClientRequest
{
    public string Asked = "";
}

public sealed class SettleReceiptResult
{
    /// <summary>False: the request was not carried out and never will be. Null in an answer without a body.</summary>
    public bool? IsDone;
}

/// <summary>The envelope of every answer.</summary>
public sealed class HttpResponse
{
    public const int Success = 200;
    public const int Refused = 400;

    public int Code;
    public string? Status;

    /// <summary>The result. A success always has one: callers take null for a failure.</summary>
    public object? Data;

    public string? ErrorMessage;
    public int ErrorCode;
}

/// <summary>The answer to a request that only reports something.</summary>
public sealed class ResultEmpty;

/// <param name="HttpCode">The envelope's code where one was read, else the HTTP status; 0 when no answer arrived.</param>
/// <param name="ErrorCode">One of <see cref="ServerErrorCodes"/>; 0 when the server gave none.</param>
public sealed record ResultError(int HttpCode, string ErrorMessage, int ErrorCode);

public enum ServerErrorCodes
{
    Unknown = 100,
    TeamNotExist = 101,
    TeamFull = 102,
    RequirementNotMet = 103,
    UserAlreadyInAnotherTeam = 104,
    TeamNotOpen = 105,
    EventNotExistOrInactive = 106,
    UserNotInTeam = 107,
    AlreadyCheckedIn = 108,
    ReachHelpRequestLimit = 109,
    UserNotTeamCheckInYet = 110,
    UserNotJoinEvent = 111,
    TeamEventDataNotFound = 112,
    AccountNotFound = 1001,
    FileOperationPending = 1350,
}

/// <summary>A number of one item, as it travels. The game makes a reward of it with its tables.</summary>
public sealed class RewardData
{
    public int Id;
    public int Amount;
    public string? Reason;
    public object? Param;
}

/// <summary>Sizes in bytes that both sides keep to.</summary>
public static class WireLimits
{
    public const int Body = 64 << 10;
    public const int Save = 5 << 20;
    public const int MessageToServer = 4 << 10;
    public const int MessageToGame = 256 << 10;
}
