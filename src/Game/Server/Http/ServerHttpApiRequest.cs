/*
 * Turns a request into bytes, sends it and decides which of the caller's two callbacks hears the
 * outcome. The public calls differ only in verb and body and all end in HttpRequest, which needs a
 * logged-in BackendClient and awaits ServerExchange. ProcessHttpResponse then sorts the answer,
 * first by transport error and status, then by the code inside the envelope. Both callbacks may be
 * null, so a caller can send and forget.
 */
using System.Text.Json;
using Torvik.Quenbar.Protocol;

namespace Torvik.Quenbar.Server;

/// <summary>
/// Carries each call to the game server under the player's session, reads the answer's envelope and calls back in a later frame.
/// Nothing is queued or tried again.
/// </summary>
public static class ServerHttpApiRequest
{
    /// <summary>The error of a call that was not sent. It is no fault: the game plays without a login too.</summary>
    public const string NotLoggedIn = "The player is not logged in";

    public static void MakePostCall<T>(string url, Request request, Action<T>? resultCallback, Action<ResultError>? errorCallback)
        where T : class, new() =>
        HttpRequest("POST", url, WireJson.ContentType, SerializeObject(request), resultCallback, errorCallback);

    public static void MakePutCall<T>(string url, Request request, Action<T>? resultCallback, Action<ResultError>? errorCallback)
        where T : class, new() =>
        HttpRequest("PUT", url, WireJson.ContentType, SerializeObject(request), resultCallback, errorCallback);

    public static void MakePutCall<T>(
        string url, string contentType, byte[] payload, Action<T>? resultCallback, Action<ResultError>? errorCallback)
        where T : class, new() =>
        HttpRequest("PUT", url, contentType, payload, resultCallback, errorCallback);

    public static void MakeGetCall<T>(string url, Action<T>? resultCallback, Action<ResultError>? errorCallback) where T : class, new() =>
        HttpRequest("GET", url, null, null, resultCallback, errorCallback);

    /// <summary>The body of a request, with the fields that every request carries.</summary>
    public static byte[] SerializeObject(Request request)
    {
        // The fields are written into the caller's own object, over whatever it held there. Any
        // other Request is serialised as it is.
        if (request is ClientRequest common)
        {
            common.ClientVersion = DeviceUtility.ApplicationVersion;
            common.Platform = DeviceUtility.PlatformName;
            common.Lang = LocaleUtils.Get2LetterIsoCodeFromSystemLanguage();
        }
        return WireJson.Write(request);
    }

    /// <summary>
    /// The payload is already bytes here, so a caller may change its request object once the call
    /// has returned.
    /// </summary>
    static void HttpRequest<T>(
        string method, string url, string? contentType, byte[]? payload, Action<T>? resultCallback, Action<ResultError>? errorCallback)
        where T : class, new() => Work.Start(async () =>
    {
        if (BackendClient.Instance.Context is not { } login)
        {
            // Without this wait the error could arrive while the caller is still inside its own
            // call, before it has stored what the callback needs.
            await Clock.Real.NextFrame();
            errorCallback?.Invoke(new(0, NotLoggedIn, 0));
            return;
        }
        var answer = await ServerExchange.Run(new(method, url, login.SessionTicket, payload, contentType));
        // The callbacks run inside this try as well: a result callback that throws is logged and
        // then followed by the error callback.
        try { ProcessHttpResponse(url, answer, resultCallback, errorCallback); }
        catch (Exception error)
        {
            var line = $"[HttpApi]: 请求{url}发生未知异常：";
            if (error is JsonException) Log.Error(line + error.Message);   // the server's fault
            else Mistakes.Report(line + error);
            // The real HTTP status is kept, so an unreadable body under status 200 reports 200
            // with error code 0.
            errorCallback?.Invoke(new(answer.Status, "Unhandled exception: " + error.Message, 0));
        }
    }, "HttpApi");

    static void ProcessHttpResponse<T>(string url, ServerExchange answer, Action<T>? resultCallback, Action<ResultError>? errorCallback)
        where T : class, new()
    {
        if (answer.Error == null)
        {
            // A delivered answer can still be a refusal: an empty body gives a fresh T, an
            // envelope whose code is not Success gives an error, and only the rest is read as T.
            var envelope = EnvelopeOf(answer);
            if (envelope == null) resultCallback?.Invoke(new());
            else if (envelope.Code != HttpResponse.Success) errorCallback?.Invoke(ErrorOf(envelope));
            else resultCallback?.Invoke(WireJson.ResultOf<T>(envelope)!);   // null when the envelope has no data
        }
        else if (answer.Status == 400)
        {
            // A 400 may explain itself in an envelope, whose codes then replace the HTTP ones;
            // with an empty body both codes are 400.
            var error = EnvelopeOf(answer) is { } envelope ? ErrorOf(envelope) : new(400, answer.Error, 400);
            Log.Error($"[HttpApi]: 请求{url}发生400错误：{error.ErrorMessage}");
            errorCallback?.Invoke(error);
        }
        else
        {
            // For other failures the body is not read, so the message is the exchange's own and
            // the error code is 0.
            Log.Error($"[HttpApi]: 请求{url}发生错误：{answer.Error}");
            errorCallback?.Invoke(new(answer.Status, answer.Error, 0));
        }
    }

    static HttpResponse? EnvelopeOf(ServerExchange answer) => answer.Body.Length == 0 ? null : WireJson.Read<HttpResponse>(answer.Body);

    static ResultError ErrorOf(HttpResponse envelope) => new(envelope.Code, envelope.ErrorMessage ?? "", envelope.ErrorCode);
}
