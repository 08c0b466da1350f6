/*
 * Signs the player in with the system's account and finds the game account that belongs to it.
 * LoginPlatform prompts, stores the token and calls LoginBackend, which can also run alone on a
 * token stored earlier. If the server knows no account for the identity, it is linked to the
 * account in session, after a device login if there is none. IsLoggedIn and _isFirstTime carry the
 * outcome back to LoginPlatform, which picks the closing window by them.
 */
using Torvik.Quenbar.Protocol;

namespace Torvik.Quenbar.Server;

/// <summary>The login with a system's own account: into the account that has this identity, else it is linked to this device's.</summary>
public sealed class LoginWithPlatform : ILogin
{
    public const string IdentityTokenKey = "PlatformIdentityToken";
    public const string UserIdKey = "PlatformUserId";

    readonly PlatformSignInAuthorizer _authorizer = PlatformSignInAuthorizer.Instance;
    readonly LoginDelegate _loginDelegate = new();

    /// <summary>The identity was just linked to an account that had none.</summary>
    bool _isFirstTime;

    public bool IsSupported => _authorizer.IsSupported;

    /// <summary>
    /// Both are needed: LogOut empties only the token, and that alone makes this false.
    /// </summary>
    public bool IsPlatformAuthorized => _authorizer.IsAuthorized && StoredToken.Length > 0;

    /// <summary>The last try succeeded.</summary>
    public bool IsLoggedIn { get; private set; }

    string StoredToken => _authorizer.Service?.Load(IdentityTokenKey) ?? "";

    public async Task LoginPlatform()
    {
        // Cleared first, or a cancelled prompt after an earlier success would still count as
        // logged in.
        _isFirstTime = false;
        IsLoggedIn = false;
        try
        {
            await _loginDelegate.WillBeginLoginWithPlatform();
            await PromptAndLogIn();
        }
        finally { _loginDelegate.CloseLoadingPanel(); }
        // Comes after the finally, so the busy panel is gone before either window opens. An
        // exception skips both windows.
        if (IsLoggedIn) await _loginDelegate.OnLoginPlatformCompleted(_isFirstTime);
        else _loginDelegate.OnLoginPlatformFailed();
    }

    public async Task LoginBackend()
    {
        Log.Info("[平台登陆] 开始登陆");
        if (!IsPlatformAuthorized)
        {
            Log.Info("[平台登陆] 未授权停止登陆");
            return;
        }
        // No account may be created here: an unknown identity has to come back as AccountNotFound,
        // so that it can be linked below.
        var (result, error) = await BackendCalls.LoginWithPlatform(RequestFor(StoredToken, createAccount: false));
        if (result != null)
        {
            Log.Info("[平台登陆] 登陆成功");
            IsLoggedIn = true;
            await _loginDelegate.OnLoginCompleted(result);
            return;
        }
        Log.Info("[平台登陆] 登陆失败：" + error!.ErrorMessage);
        // Only a missing account leads on to linking; after any other error it is not known
        // whether the identity has one.
        if (error.Code != (int)ServerErrorCodes.AccountNotFound) return;
        if (BackendClient.Instance.Context == null)
        {
            Log.Info("[平台登陆] 尝试使用设备ID登陆");
            await UserLogin.Instance.LoginDevice(null);
        }
        // Checked again, because the device login may have failed as well, and linking needs a
        // session.
        if (BackendClient.Instance.Context != null) await LinkToPresentAccount();
    }

    public void LogOut() => _authorizer.Service?.Store(IdentityTokenKey, "");

    /// <summary>
    /// Ends without linking or naming anything when the login gives no result.
    /// </summary>
    public async Task CreateAccountWithPlatform(string identityToken)
    {
        if ((await BackendCalls.LoginWithPlatform(RequestFor(identityToken, createAccount: true))).Result == null) return;
        await _loginDelegate.LinkDevice();
        await BackendCalls.UpdateUserTitleDisplayName(_authorizer.FullName);
    }

    async Task PromptAndLogIn()
    {
        Log.Info("[平台登陆] 即将弹出Native弹窗");
        await _authorizer.SignIn();
        Log.Info("[平台登陆] Native弹窗结束");
        // After a cancelled or failed prompt IsLoggedIn stays false, which LoginPlatform reports
        // as a failure.
        if (_authorizer is not { Error: "", Service: { } service }) return;
        // Must precede LoginBackend, which reads the token back from the store.
        service.Store(IdentityTokenKey, _authorizer.IdentityToken);
        service.Store(UserIdKey, _authorizer.UserId);
        await LoginBackend();
    }

    async Task LinkToPresentAccount()
    {
        // Remembered before the flag is reset below. An account that had another identity gets the
        // new one but does not count as a first link, so it earns no reward.
        var hadAnother = UserLogin.Instance.HasLinkedPlatformAccount;
        if (hadAnother)
        {
            await _loginDelegate.UnlinkPlatform();
            UserLogin.Instance.HasLinkedPlatformAccount = false;
        }
        if ((await BackendCalls.LinkPlatform(_authorizer.IdentityToken)).Error != null)
        {
            Log.Info("[平台登陆] 绑定平台账号失败");
            return;
        }
        Log.Info("[平台登陆] 绑定平台账号成功");
        _isFirstTime = !hadAnother;
        IsLoggedIn = true;
        _loginDelegate.OnLinkPlatformCompleted(_authorizer.FullName);
    }

    static LoginWithPlatformRequest RequestFor(string identityToken, bool createAccount) => new()
    {
        TitleId = BackendClient.TitleId,
        DeviceId = DeviceUtility.DeviceIdentifier,
        IdentityToken = identityToken,
        CreateAccount = createAccount,
        ProfileParts = new() { ShowAvatarUrl = true, ShowDisplayName = true, ShowLinkedAccounts = true },
    };
}
