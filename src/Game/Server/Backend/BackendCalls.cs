/*
 * Turns the callback methods of BackendClient into tasks that yield a result and an error. Calls
 * with an enveloped answer go through Send to Client.Post, while the two plain byte calls use
 * Client.Transfer. Each call creates its own AsyncRequest, so calls share no state here except the
 * client and its session. Failures come back as values, and a caller has to check for them.
 */
using Torvik.Quenbar.Protocol;

namespace Torvik.Quenbar.Server;

/// <summary>
/// Joins address and bytes, because AsyncRequest passes on a single request value.
/// </summary>
public sealed record SimplePutCallRequest(string Url, byte[] Payload);

/// <summary>The calls about accounts and files, to be awaited. Each gives its result or its error; links are always forced.</summary>
public static class BackendCalls
{
    static BackendClient Client => BackendClient.Instance;

    /// <summary>
    /// On success the client stores the login as its Context before the task completes, so calls
    /// made after the await already carry the new ticket.
    /// </summary>
    public static Task<(LoginResult? Result, BackendError? Error)> LoginWithDevice(LoginWithDeviceRequest request) =>
        Send<LoginResult>(ApiCalls.LoginWithDevice, request);

    public static Task<(LoginResult? Result, BackendError? Error)> LoginWithPlatform(LoginWithPlatformRequest request) =>
        Send<LoginResult>(ApiCalls.LoginWithPlatform, request);

    public static Task<(ResultEmpty? Result, BackendError? Error)> LinkDevice(string secret) =>
        Send<ResultEmpty>(ApiCalls.LinkDevice, new LinkDeviceRequest { Secret = secret, ForceLink = true });

    public static Task<(ResultEmpty? Result, BackendError? Error)> LinkPlatform(string identityToken) =>
        Send<ResultEmpty>(ApiCalls.LinkPlatform, new LinkPlatformRequest { IdentityToken = identityToken, ForceLink = true });

    public static Task<(ResultEmpty? Result, BackendError? Error)> UnlinkPlatform() => Send<ResultEmpty>(ApiCalls.UnlinkPlatform, new());

    public static Task<(ResultEmpty? Result, BackendError? Error)> UpdateUserTitleDisplayName(string displayName) =>
        Send<ResultEmpty>(ApiCalls.UpdateDisplayName, new UpdateDisplayNameRequest { DisplayName = displayName });

    public static Task<(ResultEmpty? Result, BackendError? Error)> UpdateAvatarUrl(string avatarUrl) =>
        Send<ResultEmpty>(ApiCalls.UpdateAvatarUrl, new UpdateAvatarUrlRequest { AvatarUrl = avatarUrl });

    /// <summary>The player's files by name; null when the call failed.</summary>
    public static async Task<Dictionary<string, FileMetadata>?> GetFiles() =>
        (await Send<GetFilesResult>(ApiCalls.GetFiles, new GetFilesRequest { Entity = Client.Entity })).Result?.Files;

    public static Task<(InitiateFileUploadsResult? Result, BackendError? Error)> InitiateFileUploads(string fileName, EntityKey entity) =>
        Send<InitiateFileUploadsResult>(ApiCalls.InitiateFileUploads, Upload(fileName, entity));

    public static Task<(ResultEmpty? Result, BackendError? Error)> FinalizeFileUpload(string fileName, EntityKey entity) =>
        Send<ResultEmpty>(ApiCalls.FinalizeFileUploads, Upload(fileName, entity));

    /// <summary>
    /// Returns a bare task, so a caller does not learn whether the abort succeeded.
    /// </summary>
    public static Task AbortFileUploads(string fileName, EntityKey entity) =>
        Send<ResultEmpty>(ApiCalls.AbortFileUploads, Upload(fileName, entity));

    /// <summary>
    /// Only status 200 yields bytes. Other answers, and a call before login, give the error as text
    /// instead of a BackendError.
    /// </summary>
    public static Task<(byte[]? Result, string? Error)> SimplePutCall(string url, byte[] payload) =>
        new AsyncRequest<SimplePutCallRequest, byte[], string>(
            (put, done, fail) => Client.Transfer("PUT", put.Url, put.Payload, done, fail)).SendRequest(new(url, payload));

    /// <summary>
    /// The null payload means that no body and no content type are sent.
    /// </summary>
    public static Task<(byte[]? Result, string? Error)> SimpleGetCall(string url) =>
        new AsyncRequest<string, byte[], string>((address, done, fail) => Client.Transfer("GET", address, null, done, fail))
            .SendRequest(url);

    /// <summary>
    /// Starting, finishing and aborting an upload share this request form, with one file name each.
    /// </summary>
    static FileUploadsRequest Upload(string fileName, EntityKey entity) => new() { Entity = entity, FileNames = [fileName] };

    /// <summary>
    /// The class constraint lets a null result stand for failure.
    /// </summary>
    internal static Task<(TResult? Result, BackendError? Error)> Send<TResult>(string path, ClientRequest request) where TResult : class =>
        new AsyncRequest<ClientRequest, TResult, BackendError>((sent, done, fail) => Client.Post(path, sent, done, fail))
            .SendRequest(request);
}
