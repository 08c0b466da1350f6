/*
 * Builds requests for logins, identity links, push registration and player data, and hands them to
 * BackendCalls.Send, which gives back a result and an error side by side. Calls that expect an
 * empty answer go through the private Send, which adds the route prefix; the two logins and
 * GetUserData name their own result type and write the route in full. Nothing is kept between
 * calls.
 */
using Torvik.Quenbar.Protocol;

namespace Torvik.Quenbar.Server;

/// <summary>Further identities, push messages and free player data. The game calls none of them, so the server has no routes.</summary>
public static class FurtherBackendCalls
{
    public sealed class PushRegistrationRequest : ClientRequest
    {
        public string DeviceToken = "";
    }

    public sealed class GetUserDataResult
    {
        public Dictionary<string, string> Data = [];
    }

    public static Task<(LoginResult? Result, BackendError? Error)> LoginWithPhone(LoginWithDeviceRequest request) =>
        BackendCalls.Send<LoginResult>("/backend/LoginWithPhone", request);

    public static Task<(LoginResult? Result, BackendError? Error)> LoginWithSocialAccount(LoginWithPlatformRequest request) =>
        BackendCalls.Send<LoginResult>("/backend/LoginWithSocialAccount", request);

    /// <summary>
    /// Typed as a plain Task, so an awaiting caller sees neither the result nor the BackendError
    /// that Send yields.
    /// </summary>
    public static Task LinkPhone(string deviceId) => Send("LinkPhone", new LinkDeviceRequest { Secret = deviceId, ForceLink = true });

    /// <summary>
    /// Fills the same request as LinkPhone, with the id in Secret; only the route tells the two
    /// apart.
    /// </summary>
    public static Task LinkCustomId(string id) => Send("LinkCustomId", new LinkDeviceRequest { Secret = id, ForceLink = true });

    public static Task<(ResultEmpty? Result, BackendError? Error)> LinkSocialAccount(string accessToken) =>
        Send("LinkSocialAccount", new LinkPlatformRequest { IdentityToken = accessToken, ForceLink = true });

    public static Task<(ResultEmpty? Result, BackendError? Error)> UnlinkSocialAccount() => Send("UnlinkSocialAccount", new());

    public static Task RegisterForPushNotifications(string deviceToken) =>
        Send("RegisterForPushNotifications", new PushRegistrationRequest { DeviceToken = deviceToken });

    /// <summary>
    /// Goes past the private Send, whose result type is fixed to ResultEmpty and has no place for
    /// Data.
    /// </summary>
    public static Task<(GetUserDataResult? Result, BackendError? Error)> GetUserData(string playerId) =>
        BackendCalls.Send<GetUserDataResult>("/backend/GetUserData", new() { UserId = playerId });

    /// <summary>
    /// Appends the name as it stands: "LinkPhone" becomes "/backend/LinkPhone", so a name must be
    /// given without a leading slash.
    /// </summary>
    static Task<(ResultEmpty? Result, BackendError? Error)> Send(string call, ClientRequest request) =>
        BackendCalls.Send<ResultEmpty>("/backend/" + call, request);
}
