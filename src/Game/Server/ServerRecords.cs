namespace Torvik.Quenbar.Server;

/// <summary>What every request to the game server carries.</summary>
public class ClientRequest
{
    public string UserId = "";
    public string ClientVersion = DeviceUtility.ApplicationVersion;
    public string Platform = DeviceUtility.PlatformName;
    public string Lang = LocaleUtils.Get2LetterIsoCodeFromSystemLanguage();
    public string? CountryCode;
}

public sealed class UpdateUserDataRequest : ClientRequest
{
    public Dictionary<string, object> Data = [];
}

public sealed class UpdateUserStatsRequest : ClientRequest
{
    public Dictionary<string, int> Data = [];
}

public sealed class UpdateLeaderboardStats : ClientRequest
{
    public List<StatisticUpdate> Statistics = [];
}

public sealed class StatisticUpdate
{
    public string StatisticName = "";
    public int Value;
}

/// <summary>The answer to a request that only reports something.</summary>
public sealed class ResultEmpty;

/// <param name="HttpCode">0 when no answer arrived.</param>
public sealed record ResultError(int HttpCode, string ErrorMessage, int ErrorCode);
