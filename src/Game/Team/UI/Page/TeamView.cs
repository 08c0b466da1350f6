/*
 * Decides what the main window's team page shows and keeps it in step with the server. ChoosePage
 * turns the manager's state into one of the controller's pages; UpdateTeamLobbyData starts a
 * fetch, whose end comes back as an event to OnFetched. Events about joining, leaving, removal and
 * ownership reset the view that is out of date, then refresh or fetch. What arrives while the page
 * is out of sight waits for ShowEnd, which catches up on the page, then the pending tips, then the
 * guide.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Main.UI;
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Server;
using Torvik.Quenbar.Team.Model;
using Torvik.Quenbar.Tutorial;
using static Torvik.Quenbar.Team.UI.TeamScreens;

namespace Torvik.Quenbar.Team.UI;

/// <summary>The main window's page of the team: locked, the search for a team, or the player's own.</summary>
public sealed class TeamView : SwitchView
{
    const float MostOffset = 10;
    const float GuideDelay = 0.3f;

    static readonly int[] MainViewGuides = [32000374, 32000376, 32000381];

    /// <summary>
    /// Closed when the player is removed from the team, as they are about a team that is no longer
    /// the player's.
    /// </summary>
    static readonly string[] MembersWindows =
    [
        nameof(TeamDonateBoosterWindow), nameof(TeamDonationWindow), nameof(TeamRequestHelpWindow), nameof(TeamInfoWindow),
        nameof(TeamMemberInfoWindow),
    ];

    [Child] readonly Controller _page = null!;
    [Child] readonly JoinTeamView _compJoinTeamView = null!;
    [Child] readonly TeamMainView _compMainView = null!;
    [Child("CompMainView/CompChatPage/CompEmojiSelectPanel")] readonly EmojiSelectPanel _emojiPanel = null!;
    [Child] readonly TeamLockView _compLockView = null!;
    [Child] readonly UIComponent _compLoadingView = null!;
    [Child("CompLoadingView/Show")] readonly Transition _showLoading = null!;
    [Child] readonly UIComponent _compFailed = null!;
    [Child("CompFailed/BtnRetry")] readonly Button _btnRetry = null!;
    [Child("CompFailed/Cause")] readonly Controller _failureCause = null!;

    bool _isInitialized;
    /// <summary>
    /// Set when this view starts the socket, so that OnDispose closes it only in that case.
    /// </summary>
    bool _hasChannel;

    /// <summary>The lobby came while the page was out of sight or still sliding in.</summary>
    bool _isBehind;

    public bool IsUnlock => Manager.IsUnlock;

    public override Task InitializeUI()
    {
        InitData();
        _btnRetry.Click.Add(() => UpdateTeamLobbyData(isForce: true));
        _page.Page = "None";
        // A locked page gets its panel and no fetch, data already present needs none here, and
        // otherwise the first fetch is forced.
        if (!IsUnlock) _compLockView.Initialize();
        else if (Manager.IsInitializedTeamData) Manager.SetTeamLobbyDataCanUpdateStatus();
        else UpdateTeamLobbyData(isForce: true);
        return Task.CompletedTask;
    }

    void InitData()
    {
        Listen<UISystemEventDefine.CloseUnlockWindow>(message => OnUnlocked(message.UnlockId));
        Listen<TeamEventDefine.GetTeamLobbyDataFinished>(message => OnFetched(message.IsSuccess));
        Listen<TeamEventDefine.ActivelyJoinTeamSuccess>(_ => OnEntered());
        Listen<TeamEventDefine.CreateTeamSuccess>(_ => OnEntered());
        Listen<TeamEventDefine.ActivelyLeaveTeamSuccess>(_ => OnLeft());
        Listen<TeamEventDefine.CloseProcessingTeamRequestJoinWindow>(OnRequestsClosed);
        Listen<TeamEventDefine.CloseTeamMemberInfoWindow>(OnMemberInfoClosed);
        Listen<TeamEventDefine.BecomingNewOwner>(_ => OnNewOwner());
        Listen<TeamEventDefine.ClickLobbyTab>(_ => UpdateTeamLobbyData(isForce: false));
        Listen<TeamEventDefine.ClickQuestsTab>(_ => UpdateTeamLobbyData(isForce: false));
        Listen<TeamEventDefine.KickedOutOfTheTeam>(_ => OnKickedOut());
        Listen<TeamEventDefine.AgreedToJoinTheTeam>(_ => OnApproved());
        // While the team is locked this is skipped; OnUnlocked does it then.
        if (IsUnlock) GameSave.Current.Get<TeamTaskProfile>().CheckResetTask();
    }

    public override void Activate()
    {
        // Only the first activation does this work; later visits are refreshed by Show.
        if (_isInitialized) return;
        _isInitialized = true;
        RefreshUI();
        if (IsUnlock) OpenChannel();
    }

    public override void Show() => RefreshUI();

    public override void ShowEnd() => Start(async () =>
    {
        // "None" means there was no data when the page was last chosen, _isBehind that a fetch
        // ended out of sight. The awaits below keep the two tips and the guide in order.
        if (_page.Page == "None" || _isBehind) RefreshUI();
        await CheckShowKickedOutOfTheTeamTips();
        await CheckShowBecomingNewOwnerTips();
        await CheckGuide();
    });

    public override bool TryGoBack()
    {
        // Going back first hides an open emoji panel; false leaves the step to the caller.
        if (!_emojiPanel.IsShownInTree) return false;
        _emojiPanel.Hide();
        return true;
    }

    protected override void OnDispose()
    {
        if (_hasChannel) TeamWebSocket.Instance.CloseSocket();
        base.OnDispose();
    }

    /// <summary>
    /// Shows what is already known at once, then asks for newer data if some is due.
    /// </summary>
    public void RefreshUI()
    {
        ChoosePage();
        if (IsUnlock) UpdateTeamLobbyData(isForce: false);
    }

    void ChoosePage()
    {
        // The page is chosen from the manager's present state, so nothing is left to catch up on.
        _isBehind = false;
        if (!IsUnlock) _page.Page = "Lock";
        else if (!Manager.IsInitializedTeamData) _page.Page = "None";
        else if (Manager.IsJoinedTeam)
        {
            _page.Page = "Main";
            _compMainView.Show();
        }
        else
        {
            _page.Page = "Join";
            _compMainView.Reset();   // a fetch may be the first to tell of the next team
            _compJoinTeamView.Show();
        }
    }

    public void UpdateTeamLobbyData(bool isForce)
    {
        // An unforced request gives way to a running main view guide and to the manager's word
        // that no update is due; a forced one skips both checks.
        if (!isForce && (IsInMainViewGuide() || !Manager.IsNeedUpdateTeamLobbyData())) return;
        _compFailed.Visible = false;
        // Plays only when the loading view first appears, so a request during loading does not
        // restart it. OnFetched hides the view again.
        if (!_compLoadingView.Visible) _showLoading.Play();
        _compLoadingView.Visible = true;
        Start(Manager.GetTeamLobby);
    }

    public bool IsInMainViewGuide() => MainViewGuides.Any(GuideManager.Instance.IsPlayingGuideById);

    /// <summary>
    /// Being in the tree is not enough, since the page may still be sliding: an X of -4 counts as
    /// displayed, an X of 200 does not.
    /// </summary>
    public bool IsDisplayingTeamView() => IsShownInTree && Math.Abs(ToRoot(default).X) <= MostOffset;

    void OpenChannel()
    {
        _hasChannel = true;
        TeamWebSocket.Instance.Initialize();
    }

    void OnUnlocked(int unlockId)
    {
        // The event comes for every unlock window, and only the team's matters here.
        if (unlockId != SharedConsts.TeamSystemId) return;
        GameSave.Current.Get<TeamTaskProfile>().CheckResetTask();   // the first lines in the chat count
        OpenChannel();
        UpdateTeamLobbyData(isForce: true);
    }

    void OnFetched(bool isSuccess)
    {
        _compLoadingView.Visible = false;
        // A failure covers the page only when there is nothing to show; with earlier data that
        // page stays.
        _compFailed.Visible = !isSuccess && !Manager.IsInitializedTeamData;
        _failureCause.Page = UserLogin.Instance.IsBackendLoggedIn ? "NoAnswer" : "NoLogin";
        // RefreshUI makes an unforced request of its own, so this ends only because the manager no
        // longer finds an update due after a success. Out of sight, the result is merely noted for
        // ShowEnd.
        if (isSuccess && IsDisplayingTeamView()) RefreshUI();
        else if (isSuccess) _isBehind = true;
        else if (_page.Page == "Main" && !Manager.IsJoinedTeam) ChoosePage();   // the team's pages cannot stay without a team
    }

    /// <summary>
    /// The reset has to come before RefreshUI, so that the main view initializes its pages for the
    /// new team and opens on the lobby.
    /// </summary>
    void OnEntered()
    {
        _compMainView.Reset();
        RefreshUI();
        Start(CheckGuide);
    }

    /// <summary>
    /// Makes the search begin at its first tab; the main view is reset by ChoosePage when it turns
    /// to "Join".
    /// </summary>
    void OnLeft()
    {
        _compJoinTeamView.Reset();
        RefreshUI();
    }

    void OnRequestsClosed(TeamEventDefine.CloseProcessingTeamRequestJoinWindow message)
    {
        if (message.IsAgreeRequest) UpdateTeamLobbyData(isForce: true);
    }

    void OnMemberInfoClosed(TeamEventDefine.CloseTeamMemberInfoWindow message)
    {
        // A removed member calls for a new fetch, while a handed over leadership is drawn from
        // what the manager already holds.
        if (message.IsRemoveMember) UpdateTeamLobbyData(isForce: true);
        else if (message.IsAssignTeamOwner) RefreshUI();
    }

    void OnNewOwner()
    {
        if (!Manager.IsJoinedTeam || !IsDisplayingTeamView()) return;
        // The new leader's page is redrawn without a request, and the tip follows. When the page
        // is not displayed, the pending tip is left for ShowEnd.
        if (Manager.SelfIsLeader)
        {
            ChoosePage();
            Start(CheckShowBecomingNewOwnerTips);
        }
        else RefreshUI();
    }

    void OnKickedOut()
    {
        foreach (var window in MembersWindows) UISystem.Current.FindUIView(window)?.Close();
        _compJoinTeamView.Reset();
        // The windows and the join view are dealt with even out of sight. The fetch and the tip
        // are not: the manager's flag stays set, and ShowEnd shows the tip later.
        if (!IsDisplayingTeamView() || IsInMainViewGuide()) return;
        UpdateTeamLobbyData(isForce: true);
        Start(CheckShowKickedOutOfTheTeamTips);
    }

    void OnApproved()
    {
        UISystem.Current.FindUIView(nameof(TeamInfoWindow))?.Close();
        // Done even out of sight, so the next Show starts the main view anew for the team just
        // joined.
        _compMainView.Reset();
        if (IsDisplayingTeamView()) UpdateTeamLobbyData(isForce: true);
    }

    public async Task CheckShowKickedOutOfTheTeamTips()
    {
        if (!Manager.IsNeedShowKickedOutOfTheTeamTips) return;
        // Cleared before the window opens, so a second call meanwhile shows nothing. A player who
        // has joined another team by now loses the tip for good.
        Manager.IsNeedShowKickedOutOfTheTeamTips = false;
        if (!Manager.IsJoinedTeam) await Tell("GUILD_INFORMATION", "GUILD_INTERFACE_TIPS_39");
    }

    public async Task CheckShowBecomingNewOwnerTips()
    {
        if (!Manager.IsNeedShowBecomingNewOwnerTips) return;
        Manager.IsNeedShowBecomingNewOwnerTips = false;
        if (Manager.SelfIsLeader) await Tell("GUILD_TRANSFER_OWNER_BECOME_OWNER", "GUILD_TRANSFER_OWNER_BECOME_OWNER_TIPS");
    }

    static Task Tell(string titleKey, string tipsKey) => WindowVisit.Run(
        nameof(CommonTipsWindow),
        closed => new CommonTipsWindowData
        {
            Title = Say(titleKey),
            Tips = Say(tipsKey),
            ShowConfirmButton = true,
            CloseCallback = closed,
        });

    /// <summary>
    /// "Lock" has no guide, and "None" has one to wait for only while loading.
    /// </summary>
    public async Task CheckGuide()
    {
        if (_page.Page == "Join") _compJoinTeamView.CheckGuide();
        else if (_page.Page == "Main") _compMainView.CheckGuide();
        else if (_page.Page == "None" && _compLoadingView.Visible) await CheckGuideAfterLoading();
    }

    async Task CheckGuideAfterLoading()
    {
        // Waits for the fetch, then for all fingers to lift, and gives up if the main window is
        // scrolling. Touches are blocked for the 0.3 seconds of delay, after which the page is
        // checked again, as it may have changed. After a failed fetch the page is still "None" but
        // no longer loading, so the second CheckGuide ends the matter.
        await Clock.Game.Until(() => !_compLoadingView.Visible, this);
        await Clock.Game.Until(() => Game.Current.Pointers.Fingers.Count == 0, this);
        if (UISystem.Current.FindUIView(nameof(MainWindow)) is not MainWindow { IsScroll: false }) return;
        using (UITouchController.Block(this)) await Clock.Game.Delay(GuideDelay, this);
        if (IsDisplayingTeamView()) await CheckGuide();
    }
}

/// <summary>Tells from how many trophies on there are teams.</summary>
public sealed class TeamLockView : UIComponent
{
    UIComponent? _panel;

    public void Initialize()
    {
        // The panel is built once; a further call keeps it and its text.
        if (_panel != null) return;
        _panel = Add(Game.Current.Packages.Create("TeamLockPackage", "CompLockPanel")!);
        _panel.Size = Size;
        _panel.Pin = Pin.Fill;
        _panel.Child<RichText>("TextUnlockTips")!.Value = Say("DAILY_TASKS_UNLOCK_AT")
            + "<img src='ui://CommonUIPackage/UnlockTipsExp' width='166' height='160'/>"
            + EntryUnlockHelper.UnlockExp(SharedConsts.TeamSystemId);
    }
}
