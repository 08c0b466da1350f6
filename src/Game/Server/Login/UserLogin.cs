namespace Torvik.Quenbar.Server;

/// <summary>One way into the player's account.</summary>
public interface ILogin
{
    /// <summary>The identity that this way needs is at hand.</summary>
    bool IsPlatformAuthorized { get; }

    bool IsLoggedIn { get; }

    /// <summary>The whole way, with whatever the player is asked.</summary>
    Task LoginPlatform();

    /// <summary>Only the step at the server.</summary>
    Task LoginBackend();

    void LogOut();
}

/// <summary>The player's login. The game plays on without one, and the next start tries again.</summary>
public sealed class UserLogin : Singleton<UserLogin>
{
    readonly LoginWithPlatform _platformLogin = new();
    readonly LoginWithDevice _deviceLogin = new();

    /// <summary>The last login made a new account.</summary>
    public bool NewlyCreated { get; internal set; }

    /// <summary>A login has succeeded in this run; it stays so.</summary>
    public bool IsBackendLoggedIn { get; internal set; }

    public bool HasLinkedPlatformAccount { get; internal set; }

    /// <summary>Empty before the login.</summary>
    public string BackendId => BackendClient.Instance.Context?.PlayerId ?? "";

    public bool IsPlatformLoginSupported => _platformLogin.IsSupported;

    public bool IsPlatformAuthorized => _platformLogin.IsPlatformAuthorized;

    public bool IsPlatformLoggedIn => _platformLogin.IsLoggedIn;

    public bool IsPlatformAvailable => IsPlatformAuthorized && HasLinkedPlatformAccount;

    /// <summary>The login of the start. It never fails, and ends after the first synchronisation of the save.</summary>
    public async Task Login()
    {
        Log.Info("开始登录 UserLogin.Login()");
        try
        {
            if (_deviceLogin.IsPlatformAuthorized) await _deviceLogin.LoginBackend();
        }
        catch (Exception error) { Mistakes.Report($"登录失败  UserLogin.Error = {error}"); }
        Log.Info("UserLogin.Login() 结束");
    }

    public Task LoginDevice(Action? loginCallback) => Take(_deviceLogin, loginCallback);

    public void LoginPlatformAccount(Action? loginCallback) => Work.Start(() => Take(_platformLogin, loginCallback), nameof(UserLogin));

    public void LogOutPlatformAccount() => _platformLogin.LogOut();

    static async Task Take(ILogin way, Action? loginCallback)
    {
        await way.LoginPlatform();
        if (way.IsLoggedIn) loginCallback?.Invoke();
    }
}
