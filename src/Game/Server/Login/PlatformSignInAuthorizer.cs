namespace Torvik.Quenbar.Server;

public enum CredentialState { Revoked, Authorized, NotFound, Transferred }

public sealed record PlatformCredential(string User, string IdentityToken, string? GivenName = null, string? FamilyName = null);

/// <summary>A system's own sign-in and its secure key store. No desktop has one; elsewhere, whoever starts the game sets it.</summary>
public interface IPlatformSignIn
{
    /// <summary>Asks the player, and calls one of the two on the game's thread.</summary>
    void Prompt(Action<PlatformCredential> signedIn, Action<string> failed);

    void GetCredentialState(string userId, Action<CredentialState> answered, Action<string> failed);

    /// <summary>Empty when nothing is stored.</summary>
    string Load(string key);

    void Store(string key, string value);
}

/// <summary>The bridge to the system's sign-in, where there is one.</summary>
public sealed class PlatformSignInAuthorizer : Singleton<PlatformSignInAuthorizer>
{
    public const string Canceled = "Canceled";
    public const string NotSupported = "NotSupported";

    CredentialState _credentialState;

    public PlatformSignInAuthorizer()
    {
        if (IsSupported) Work.Start(CheckAuthorizeStatus, nameof(PlatformSignInAuthorizer));
    }

    public string IdentityToken { get; private set; } = "";

    public string UserId { get; private set; } = "";

    public string FullName { get; private set; } = "";

    /// <summary>Empty after a prompt that succeeded.</summary>
    public string Error { get; private set; } = "";

    public IPlatformSignIn? Service => Game.Current.Find<IPlatformSignIn>();

    public bool IsSupported => Service != null;

    public bool IsAuthorized => _credentialState == CredentialState.Authorized;

    public async Task CheckAuthorizeStatus()
    {
        if (Service is not { } service) return;
        var question = new AsyncRequest<string, CredentialState, string>(service.GetCredentialState);
        _credentialState = (await question.SendRequest(service.Load(LoginWithPlatform.UserIdKey))).Result;
        Log.Info("[平台登陆] 查询授权状态：" + _credentialState);
    }

    /// <summary>Ends when the player has answered the prompt, however long that takes.</summary>
    public async Task SignIn()
    {
        Error = NotSupported;
        if (Service is not { } service) return;
        var prompt = new AsyncRequest<object?, PlatformCredential, string>((_, signedIn, failed) => service.Prompt(signedIn, failed));
        var (credential, error) = await prompt.SendRequest(null);
        if (credential == null)
        {
            Error = error.IsNullOrEmpty() ? "Unknown" : error;
            Log.Notice("[平台登陆] 登陆授权错误：" + Error);
            return;
        }
        UserId = credential.User;
        IdentityToken = credential.IdentityToken;
        if (credential.GivenName != null) FullName = $"{credential.GivenName} {credential.FamilyName}";
        _credentialState = CredentialState.Authorized;
        Error = "";
    }
}
