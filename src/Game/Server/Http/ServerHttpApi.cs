using Torvik.Quenbar.Protocol;

namespace Torvik.Quenbar.Server;

/// <summary>
/// The game server's calls, with one callback for the result and one for the error; one of them runs in a later frame.
/// Each family of routes has a file of its own in the folder Calls.
/// </summary>
public static partial class ServerHttpApi
{
    public static string BaseUrl => ServerExchange.Link?.BaseUrl ?? "";

    public static string BuildUrl(string endPoint) => ServerHttpApiUrlBuilder.GetFullUrl(BaseUrl, endPoint);

    static void Post<T>(string path, ClientRequest request, Action<T>? onResult, Action<ResultError>? onError) where T : class, new() =>
        ServerHttpApiRequest.MakePostCall(BuildUrl(path), request, onResult, onError);
}

public static class ServerHttpApiUrlBuilder
{
    public static string GetFullUrl(string baseUrl, string endPoint) => baseUrl + endPoint;

    /// <summary>Parameters are escaped, so that none can change the path or the query.</summary>
    public static string GetFullUrlWithParams(
        string baseUrl, string endPoint, IReadOnlyDictionary<string, string>? queryParams = null, IEnumerable<string>? pathParams = null)
    {
        var path = (pathParams ?? []).Select(part => part is "." or ".."
            ? throw new ArgumentException($"'{part}' would change the path")
            : "/" + Uri.EscapeDataString(part));
        var query = queryParams?.Select((pair, index) =>
            $"{(index == 0 ? '?' : '&')}{Uri.EscapeDataString(pair.Key)}={Uri.EscapeDataString(pair.Value)}");
        return baseUrl + endPoint + string.Concat(path) + string.Concat(query ?? []);
    }
}
