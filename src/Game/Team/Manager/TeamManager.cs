using Torvik.Quenbar.Common.Reward.UI;
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Server;
using Torvik.Quenbar.UI.RedPoints;
using EngineLog = Torvik.Quenbar.Engine.Loop.Log;

namespace Torvik.Quenbar.Team;

/// <summary>
/// The one owner of what the game knows about teams; nothing of it is saved. What it asks of the server stands in
/// <see cref="TeamMembership"/>, <see cref="TeamApplications"/>, <see cref="TeamEarnings"/>, <see cref="TeamGifts"/>
/// and <see cref="TeamChat"/>. None of those operations throws.
/// </summary>
public sealed class TeamManager : Singleton<TeamManager>
{
    public const bool IsShowLog = true;
    public const int NoTeam = -1;

    static readonly TimeSpan LobbyLasts = TimeSpan.FromMinutes(10);
    static readonly TimeSpan JoinableTeamsLast = TimeSpan.FromMinutes(3);

    public bool IsInitializedTeamData;

    /// <summary>Null without a team, and before the first fetch.</summary>
    public TeamLobby? TeamLobby;

    public List<JoinableTeam> JoinableTeams = [];
    public string? TeamNotice;
    public bool IsGettingTeamLobbyData;
    public bool IsNeedShowKickedOutOfTheTeamTips;
    public bool IsNeedShowBecomingNewOwnerTips;

    /// <summary>The player's own join is on its way.</summary>
    public bool IsProactivelyJoinTeam;

    readonly HashSet<string> _alreadyInvitedUserId = [];
    readonly TempUserProfileController _tempUserProfileController = new();
    readonly TeamLoadingCover _loadingCover = new();
    DateTime _lastUpdateTeamLobbyDataTime;
    DateTime _lastUpdateJoinableTeamsDataTime;
    int _changesOfTeam;
    bool _isRenewing;

    public TeamManager()
    {
        Chat = new(this);
        RedPointController = new(this);
    }

    /// <summary>The saved counts of given cards and help requests.</summary>
    public static Model.TeamProfile Counters => GameSave.Current.Get<Model.TeamProfile>();

    public ChatMessageController Chat { get; }

    public TeamRedPointController RedPointController { get; }

    /// <summary>Not kept: a login with another account changes it.</summary>
    public string SelfUserId => LoginUtils.GetBackendId();

    public MyTeamProfile? TeamProfile => TeamLobby?.TeamProfile;

    public bool IsUnlock => EntryUnlockHelper.IsEntryUnlock(SharedConsts.TeamSystemId);

    public int SelfTeamId => TeamProfile?.TeamId ?? NoTeam;

    public bool IsJoinedTeam => SelfTeamId != NoTeam;

    public bool SelfIsLeader => TeamProfile?.OwnerId == SelfUserId;

    public TeamMemberProfile? SelfMember => GetMemberByUserId(SelfUserId);

    public bool CanDonate => GetTeamDonate()?.TeamDonates.Exists(kind => kind.DonateCount < kind.Limit) == true;

    static DateTime Now => TimeKit.GetServerTimeUtc();

    public List<TeamMemberProfile> GetTeamMembers() => TeamLobby?.TeamMembers ?? [];

    public TeamMemberProfile? GetMemberByUserId(string userId) => TeamLobby?.TeamMembers.Find(member => member.UserId == userId);

    public TeamWeeklyClaim? GetTeamWeeklyClaim() => TeamLobby?.TeamWeeklyClaim;

    public TeamCheckin? GetTeamCheckIn() => TeamLobby?.TeamCheckin;

    public TeamDonate? GetTeamDonate() => TeamLobby?.TeamDonate;

    /// <summary>Null until it has come; GetUserProfileSuccess is sent then.</summary>
    public UserProfile? GetTempUserProfile(string userId) => _tempUserProfileController.Get(userId);

    /// <summary>False at once while another fetch is on its way.</summary>
    public async Task<bool> GetTeamLobby()
    {
        if (IsGettingTeamLobbyData) return false;
        _lastUpdateTeamLobbyDataTime = Now;
        IsGettingTeamLobbyData = true;
        var result = await FetchLobby();
        IsGettingTeamLobbyData = false;
        if (result == null)
        {
            Failed();
            SetTeamLobbyDataCanUpdateStatus();
        }
        else
        {
            NoticeChanges(result.TeamLobby?.TeamProfile);
            SetTeamLobbyData(result.TeamLobby);
            SetJoinableTeamsData(result.JoinableTeams);
            IsInitializedTeamData = true;
        }
        TeamEventDefine.GetTeamLobbyDataFinished.SendEventMessage(result != null);
        return result != null;
    }

    public void SetTeamLobbyData(TeamLobby? teamLobby)
    {
        TeamLobby = teamLobby;
        if (teamLobby != null)
        {
            if (teamLobby.ServerTime > 0) TimeKit.SetServerTimeUtc(TimeKit.GetDateTime(teamLobby.ServerTime));
            _lastUpdateTeamLobbyDataTime = Now;
        }
        NotifyRedPoints();
    }

    public bool IsNeedUpdateTeamLobbyData() => (Now - _lastUpdateTeamLobbyDataTime).Duration() > LobbyLasts;

    /// <summary>Makes the lobby stale, so that the team's page fetches it at its next chance.</summary>
    public void SetTeamLobbyDataCanUpdateStatus() => _lastUpdateTeamLobbyDataTime = Now.AddHours(-1);

    public void SetJoinableTeamsData(List<JoinableTeam> joinableTeams)
    {
        JoinableTeams = joinableTeams;
        _lastUpdateJoinableTeamsDataTime = Now;
    }

    public bool IsNeedUpdateJoinableTeamsData() => (Now - _lastUpdateJoinableTeamsDataTime).Duration() > JoinableTeamsLast;

    public void SetTeamLeader(string userId)
    {
        if (TeamProfile == null) return;
        TeamProfile.OwnerId = userId;
        IsNeedShowBecomingNewOwnerTips = userId == SelfUserId;
        TeamEventDefine.BecomingNewOwner.SendEventMessage();
    }

    /// <summary>Others have come, gone or raised the team. Its pages follow at once, and the player can go on meanwhile.</summary>
    public void OnTeamChanged()
    {
        _changesOfTeam++;   // a fetch that is under way asks again
        if (IsInitializedTeamData && !_isRenewing && !IsGettingTeamLobbyData) Work.Start(FetchTeam, nameof(TeamCatchUp));
    }

    /// <summary>Leaves out what the player himself can claim or give: he may be doing it right now.</summary>
    internal void Renew(TeamLobby fetched)
    {
        if (TeamLobby == null) return;
        TeamLobby.TeamProfile = fetched.TeamProfile;
        TeamLobby.TeamMembers = fetched.TeamMembers;
        TeamEventDefine.TeamRenewed.SendEventMessage();
    }

    /// <param name="isProactivelyJoin">False: a leader has approved the player's request.</param>
    public void OnJoinTeam(bool isProactivelyJoin)
    {
        ResetTeamTemporaryData();
        if (isProactivelyJoin) return;
        SetTeamLobbyDataCanUpdateStatus();
        TeamEventDefine.AgreedToJoinTheTeam.SendEventMessage();
    }

    /// <param name="isProactivelyLeave">False: the player was removed.</param>
    public void OnLeaveTeam(bool isProactivelyLeave)
    {
        TeamLobby = null;
        ResetTeamTemporaryData();
        _lastUpdateTeamLobbyDataTime = Now;
        if (isProactivelyLeave) return;
        IsNeedShowKickedOutOfTheTeamTips = true;
        _lastUpdateJoinableTeamsDataTime = Now;
        SetTeamLobbyDataCanUpdateStatus();
        TeamEventDefine.KickedOutOfTheTeam.SendEventMessage();
    }

    public void ResetTeamTemporaryData()
    {
        _changesOfTeam++;
        TeamNotice = null;
        Chat.Reset();
        IsNeedShowKickedOutOfTheTeamTips = false;
        IsNeedShowBecomingNewOwnerTips = false;
        IsProactivelyJoinTeam = false;
        NotifyRedPoints();
    }

    public void AddAlreadyInvitedUserId(IEnumerable<string>? userIds) => _alreadyInvitedUserId.UnionWith(userIds ?? []);

    public bool IsAlreadyInvitedUserId(string userId) => _alreadyInvitedUserId.Contains(userId);

    /// <param name="delay">Seconds until its sign shows.</param>
    public void OpenTeamLoadingWindow(float delay, string tips) => _loadingCover.Open(delay, tips);

    public void CloseTeamLoadingWindow() => _loadingCover.Close();

    /// <summary>Keeps the loading window open until the work is done.</summary>
    public async Task<T> Covered<T>(Func<Task<T>> work, float delay = 1)
    {
        OpenTeamLoadingWindow(delay, "");
        try { return await work(); }
        finally { CloseTeamLoadingWindow(); }
    }

    /// <summary>Opens the reward window for what the server has given. Call it as soon as the answer is there.</summary>
    public Task PresentRewards(RewardWindowData data) => GameSave.Current.Get<Model.OwedRewardsProfile>().Present(data);

    public void ShowNetworkAnomalyTips() => ShowTips("GUILD_INTERFACE_GUILD_PACK_25");

    public static void ShowTips(string key) => UIWindowHelper.ShowTips(StringUtils.GetLocalizedString(key));

    public void Log(string message) => EngineLog.Info("公会日志：" + message);

    /// <summary>A server that refuses or is away is no fault of the game, so this only warns.</summary>
    public void LogError(string message) => EngineLog.Warning("公会错误日志：" + message);

    /// <summary>Logs that an operation has failed, and is false.</summary>
    internal bool Failed([System.Runtime.CompilerServices.CallerMemberName] string operation = "")
    {
        LogError(operation + " 异常");
        return false;
    }

    async Task FetchTeam()
    {
        _isRenewing = true;
        try
        {
            if (!await TeamCatchUp.Membership(this)) SetTeamLobbyDataCanUpdateStatus();
        }
        finally { _isRenewing = false; }
    }

    /// <summary>Asks again when somebody has come or gone meanwhile: the answer may be from before that.</summary>
    internal async Task<GetTeamLobbyResult?> FetchLobby()
    {
        var changes = _changesOfTeam;
        var result = await ServerHttpApiAsync.GetTeamLobbyAsync(new() { UserId = SelfUserId });
        return changes == _changesOfTeam ? result : await FetchLobby();
    }

    /// <summary>The channel is closed while the player cooks, so a fetch may be the first to bring a removal or a new leader.</summary>
    void NoticeChanges(MyTeamProfile? fetched)
    {
        if (TeamProfile is not { TeamId: not NoTeam } known) return;
        if (fetched?.TeamId != known.TeamId) OnLeaveTeam(isProactivelyLeave: false);
        else if (fetched.OwnerId != known.OwnerId) SetTeamLeader(fetched.OwnerId);
    }

    static void NotifyRedPoints()
    {
        RedPointEventSystem.Instance.NotifySubject(SubjectType.TeamCheckIn);
        RedPointEventSystem.Instance.NotifySubject(SubjectType.TeamWeeklyReward);
        RedPointEventSystem.Instance.NotifySubject(SubjectType.TeamTask);
    }
}
