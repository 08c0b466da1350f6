using System.Text.Json;
using Torvik.Quenbar.Protocol;

namespace Torvik.Quenbar.Server;

/// <param name="Code">One of <see cref="ServerErrorCodes"/>; 0 when the server gave none.</param>
/// <param name="ErrorMessage">Never empty.</param>
public sealed record BackendError(int Code, string ErrorMessage);

/// <summary>Talks to the server's accounts and files. Every call is answered exactly once, in a later frame; nothing is logged.</summary>
public sealed class BackendClient : Singleton<BackendClient>
{
    public const string TitleId = DeviceUtility.ProductName;

    bool _isRenewing;

    /// <summary>The answer of the last login that succeeded; null before the first.</summary>
    public LoginResult? Context { get; private set; }

    /// <summary>The logged-in player, as the owner of files.</summary>
    public EntityKey Entity => Context?.Entity ?? new();

    public void Post<TResult>(string path, ClientRequest request, Action<TResult>? resultCallback, Action<BackendError>? errorCallback)
        where TResult : class => Work.Start(async () =>
    {
        var ticket = request is LoginRequest ? null : Context?.SessionTicket;
        var answer = request is LoginRequest || ticket != null
            ? await ServerExchange.Run(new("POST", path, ticket, ServerHttpApiRequest.SerializeObject(request), WireJson.ContentType))
            : await Unsent();
        var (result, error) = Read<TResult>(answer);
        if (result is LoginResult login) Context = login;
        if (result != null) resultCallback?.Invoke(result);
        else errorCallback?.Invoke(error!);
    }, nameof(BackendClient));

    /// <summary>Plain bytes up or down.</summary>
    public void Transfer(string method, string url, byte[]? payload, Action<byte[]> resultCallback, Action<string> errorCallback) =>
        Work.Start(async () =>
        {
            var answer = Context == null
                ? await Unsent()
                : await ServerExchange.Run(new(method, url, Context.SessionTicket, payload, payload == null ? null : WireAnswer.Bytes));
            if (answer.Status == 200) resultCallback(answer.Body);
            else errorCallback(answer.Error ?? $"HTTP {answer.Status}");
        }, nameof(BackendClient));

    /// <summary>
    /// The server has refused a ticket, as it does after a month without a request. The refused call stays failed;
    /// later ones go out under a new session of the same player.
    /// </summary>
    internal void RenewSession(string? refusedTicket)
    {
        if (_isRenewing || Context is not { } old || old.SessionTicket != refusedTicket) return;
        _isRenewing = true;
        Work.Start(async () =>
        {
            try
            {
                var body = ServerHttpApiRequest.SerializeObject(LoginWithDevice.NewRequest(createAccount: false));
                var answer = await ServerExchange.Run(new("POST", ApiCalls.LoginWithDevice, null, body, WireJson.ContentType));
                if (Read<LoginResult>(answer).Result is { } login && login.PlayerId == old.PlayerId && Context == old) Context = login;
            }
            finally { _isRenewing = false; }
        }, nameof(BackendClient));
    }

    static async Task<ServerExchange> Unsent()
    {
        await Clock.Real.NextFrame();
        return new(0, [], ServerHttpApiRequest.NotLoggedIn);
    }

    /// <summary>Only a whole envelope with a result is a success.</summary>
    static (TResult? Result, BackendError? Error) Read<TResult>(ServerExchange answer) where TResult : class
    {
        const string Unreadable = "The server's answer cannot be read";
        if (answer.Error != null) return (null, new(0, answer.Error));
        try
        {
            var envelope = WireJson.Read<HttpResponse>(answer.Body) ?? new();
            if (envelope.Code != HttpResponse.Success)
                return (null, new(envelope.ErrorCode, envelope.ErrorMessage.IsNullOrEmpty() ? Unreadable : envelope.ErrorMessage));
            var result = WireJson.ResultOf<TResult>(envelope);
            return result is null or LoginResult { PlayerId: "" } or LoginResult { SessionTicket: "" }
                ? (null, new(0, Unreadable))
                : (result, null);
        }
        catch (JsonException) { return (null, new(0, Unreadable)); }
    }
}
