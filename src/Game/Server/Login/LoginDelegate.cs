/*
 * Brings the game's state in line with the account after a login. Both kinds of login call
 * OnLoginCompleted, which marks the session, starts the profile's update on the side and awaits
 * the synchronisation of the save. A login that the player asked for with a system's account is
 * also framed by windows: a busy panel, then either a failure message or OnLoginPlatformCompleted.
 * The results are kept in UserLogin, PlayerProfile and SaveFileSynchronizer, not in this object,
 * so each login can own an instance.
 */
using System.Globalization;
using Torvik.Quenbar.Common.BasicInformation;
using Torvik.Quenbar.Player.Identity;
using Torvik.Quenbar.Protocol;

namespace Torvik.Quenbar.Server;

/// <summary>What follows every login, and the windows around one with a system's own account.</summary>
public sealed class LoginDelegate
{
    public const string LoginPlatformFailedTitleKey = "LOG_IN_TIPS_PLATFORM";
    public const string LoginPlatformFailedTipsKey = "LOG_IN_TIPS_PLATFORM_LOGIN_ERROR";

    /// <summary>
    /// Looked up at each use, so that it follows GameSave.Current instead of holding on to one
    /// profile.
    /// </summary>
    static PlayerProfile PlayerProfile => GameSave.Current.Get<PlayerProfile>();

    /// <summary>Ends with the first synchronisation of the save; the profile's steps may still run then.</summary>
    public async Task OnLoginCompleted(LoginResult loginResult)
    {
        UserLogin.Instance.NewlyCreated = loginResult.NewlyCreated;
        UserLogin.Instance.IsBackendLoggedIn = true;
        // Has to come before SavePlayerId, which gives the profile an id and so ends this case.
        // The emptied name lets UpdateDisplayName take the server's name or a random one.
        if (PlayerProfile is { BackendId: "", PlayerName: PlayerProfile.Nameless }) PlayerProfile.PlayerName = "";   // gets one below
        SavePlayerId(loginResult);
        // Not awaited, so slow calls for name, avatar and device do not hold up the save.
        Work.Start(() => UpdateUserProfile(loginResult), nameof(LoginDelegate));
        await SynchronizeSave();
        if (!SaveFileSynchronizer.Instance.NeedToShowProgressWindow) PlayerReport.SendAll();   // else the player chooses a save first
        // Runs after the synchronisation, so HasLinkedPlatformAccount keeps its earlier value
        // until then.
        GetLinkedAccounts(loginResult);
    }

    /// <summary>Nothing in a save that knew another account is cleared for that.</summary>
    public void SavePlayerId(LoginResult loginResult)
    {
        Log.Info($"[登陆] 保存玩家ID {loginResult.PlayerId}");
        PlayerProfile.SetBackendId(loginResult.PlayerId);
    }

    /// <summary>
    /// The steps run one after another; a missing profile counts as an empty name and avatar.
    /// </summary>
    public async Task UpdateUserProfile(LoginResult loginResult)
    {
        await UpdateDisplayName(loginResult.Profile?.DisplayName ?? "");
        await UpdateAvatarUrl(loginResult.Profile?.AvatarUrl ?? "");
        await LinkDevice();
    }

    public Task SynchronizeSave() => SaveFileSynchronizer.Instance.Synchronize();

    public void GetLinkedAccounts(LoginResult loginResult)
    {
        // The comparison with true turns a missing profile into "not linked".
        var isLinked = loginResult.Profile?.LinkedAccounts.Exists(linked => linked.Platform == IdentityProviders.Platform) == true;
        UserLogin.Instance.HasLinkedPlatformAccount = isLinked;
        if (isLinked) Log.Info("已绑定平台账号");
    }

    /// <summary>
    /// The save's name wins. With none, the server's is taken, or a random one if that is empty
    /// too. A local "Al" against a server's "Bo" is sent as "Al ", padded to the three letters an
    /// account needs.
    /// </summary>
    public async Task UpdateDisplayName(string serverName)
    {
        var local = PlayerProfile.PlayerName;
        if (local.Length == 0) PlayerProfile.SetPlayerName(serverName.Length > 0 ? serverName : ModifyNameController.GetRandomName());
        else if (local != serverName) await BackendCalls.UpdateUserTitleDisplayName(LoginUtils.FitForAccount(local));
    }

    /// <summary>The server's avatar "url" holds the avatar's id.</summary>
    public async Task UpdateAvatarUrl(string serverAvatarUrl)
    {
        // Ids are compared as text, hence the invariant culture: 7 against "7" sends nothing, 7
        // against "" sends "7".
        var local = PlayerProfile.AvatarId.ToString(CultureInfo.InvariantCulture);
        if (local != serverAvatarUrl) await BackendCalls.UpdateAvatarUrl(local);
    }

    public static void UpdateAvatarUrl(
        UpdateAvatarUrlRequest request, Action<ResultEmpty>? resultCallback, Action<BackendError>? errorCallback) =>
        BackendClient.Instance.Post(ApiCalls.UpdateAvatarUrl, request, resultCallback, errorCallback);

    /// <summary>
    /// Sends the same secret that LoginWithDevice logs in with, so that a later device login can
    /// reach this account.
    /// </summary>
    public Task LinkDevice() => BackendCalls.LinkDevice(LoginWithDevice.Secret);

    public Task WillBeginLoginWithPlatform() => UIWindowHelper.DisplayBusynessWindow(true);

    /// <summary>
    /// Counterpart of WillBeginLoginWithPlatform; the caller has to reach it on failure too, or the
    /// panel stays.
    /// </summary>
    public void CloseLoadingPanel() => UISystemEventDefine.CloseBusynessWindow.SendEventMessage();

    /// <summary>The same words for a prompt that was cancelled, one that failed, and a server that refused.</summary>
    public void OnLoginPlatformFailed() => OpenFailMessagePanel(
        LoginPlatformFailedTitleKey,
        PlatformSignInAuthorizer.Instance.IsSupported ? LoginPlatformFailedTipsKey : "LOG_IN_TIPS_NOT_SUPPORTED");

    public void OpenFailMessagePanel(string titleTextId, string bodyTextId)
    {
        Log.Info($"打开失败提示界面 titleTextId = {titleTextId}， bodyTextId = {bodyTextId}");
        UIWindowHelper.Open(nameof(CommonTipsWindow), new CommonTipsWindowData
        {
            Title = StringUtils.GetLocalizedString(titleTextId),
            Tips = StringUtils.GetLocalizedString(bodyTextId),
            Picture = CommonTipsWindow.SadHost,
            ShowConfirmButton = true,
        });
    }

    /// <summary>
    /// HasLinkedPlatformAccount is left alone here; the caller resets it.
    /// </summary>
    public async Task UnlinkPlatform()
    {
        await BackendCalls.UnlinkPlatform();
        Log.Info("[平台登陆] 解除当前平台绑定");
    }

    /// <summary>A player without a name takes the one of the system's account.</summary>
    public void OnLinkPlatformCompleted(string platformUserName)
    {
        UserLogin.Instance.HasLinkedPlatformAccount = true;
        if (platformUserName.Length > 0 && PlayerProfile.PlayerName.Length == 0) PlayerProfile.SetPlayerName(platformUserName);
    }

    /// <summary>
    /// In any other scene OnLoginPlatformCompleted ends without offering the choice between saves.
    /// </summary>
    public bool CanShowProgressReplacePanel() =>
        SceneManagerUtility.ActiveSceneName is SharedConsts.SceneNameGameStart or SharedConsts.SceneNameMain;

    /// <summary>First the window that tells of the link, then the choice between two saves if there is one.</summary>
    public async Task OnLoginPlatformCompleted(bool isFirstTime)
    {
        Log.Info($"[平台登陆] 登陆结束, 首次{isFirstTime}");
        // Completed by CloseCallBack once the window has gone, so that the second window does not
        // open over the first. TrySetResult tolerates a repeated callback, where SetResult would
        // throw.
        var closed = new TaskCompletionSource();
        await UISystem.Current.Open<ConnectToThirdPlatformWindow, ConnectToThirdPlatformWindowData>(new()
        {
            IsHaveReward = isFirstTime,
            CloseCallBack = () => closed.TrySetResult(),
        });
        await closed.Task;
        Log.Info("[平台登陆] 登陆成功弹窗关闭");
        Log.Info($"[平台登陆] 是否需要弹出存档弹窗：{SaveFileSynchronizer.Instance.NeedToShowProgressWindow}");
        // Asked only now, when a reward for the first link has already been granted and stored.
        if (!SaveFileSynchronizer.Instance.NeedToShowProgressWindow) return;
        Log.Info($"[平台登陆] 是否可以弹出存档弹窗：{CanShowProgressReplacePanel()}");
        if (!CanShowProgressReplacePanel()) return;
        Log.Info("[平台登陆] 打开存档弹窗");
        var chosen = new TaskCompletionSource();
        await SaveFileSynchronizer.Instance.OpenProgressReplaceWindow(() => chosen.TrySetResult());
        await chosen.Task;
        Log.Info("[平台登陆] 存档弹窗关闭");
    }
}
