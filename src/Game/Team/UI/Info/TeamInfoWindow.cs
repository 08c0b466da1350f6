using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.Protocol;
using static Torvik.Quenbar.Team.UI.TeamScreens;

namespace Torvik.Quenbar.Team.UI;

public sealed class TeamInfoWindowData
{
    public required TeamProfile TeamProfile;
    public TeamInfoWindow.OpenSource OpenSource;
}

public enum TeamRequestStatus { Normal = 0, Requested = 1, LoadingData = 2 }

/// <summary>A team's card: the player's own, to leave or edit, or another one, to join.</summary>
public sealed class TeamInfoWindow : UIWindowView, IClosableWindow
{
    public enum OpenSource { SelfTeam = 0, SearchTeam = 1, TeamInvitation = 2 }

    const int MediumActivity = 500, HighActivity = 1500;
    const float Dimmed = 0.6f;

    [Child("CompPanel/BtnClose")] readonly Button _btnClose = null!;
    [Child("CompPanel/BtnLeave")] readonly Button _btnLeave = null!;
    [Child("CompPanel/BtnEdit")] readonly Button _btnEdit = null!;
    [Child("CompPanel/BtnJoin")] readonly Button _btnJoin = null!;
    [Child("CompPanel/BtnJoin/CompLoading")] readonly UIObject _compJoinButtonLoading = null!;
    [Child("CompPanel/TextName")] readonly Text _textName = null!;
    [Child("CompPanel/TextDescription")] readonly Text _textDescription = null!;
    [Child("CompPanel/CompBadge")] readonly BadgeItem _compBadge = null!;
    [Child("CompPanel/EditButtonStatus")] readonly Controller _editButtonStatusController = null!;
    [Child("CompPanel/WindowType")] readonly Controller _windowTypeController = null!;
    [Child("CompPanel/ListData")] readonly List _listData = null!;

    OpenSource _openSource;
    TeamProfile _teamProfile = null!;
    int _selfTrophy;
    bool _teamIsOpen;
    TeamRequestStatus _teamRequestStatus;

    /// <summary>The text that tells why the team would refuse the player; null when it would not.</summary>
    string? Obstacle => _teamProfile.Size >= _teamProfile.MaxSize ? "GUILD_INTERFACE_TIPS_8"
        : _selfTrophy < _teamProfile.Requirement ? "GUILD_INTERFACE_TIPS_9"
        : null;

    public override Task Initialize<T>(T data)
    {
        var shown = DataAs<TeamInfoWindowData>(data) ?? throw new ArgumentNullException(nameof(data));
        _teamProfile = shown.TeamProfile;
        _openSource = shown.OpenSource;
        _selfTrophy = GameSave.Current.Get<PlayerGrowthProfile>().Exp;
        _teamIsOpen = _openSource == OpenSource.TeamInvitation || _teamProfile.Type == TeamTypes.Open;
        Listen<TeamEventDefine.UpdateTeamProfileSuccess>(_ => InitTeamUI());
        Listen<TeamEventDefine.TeamRenewed>(_ => { if (_openSource == OpenSource.SelfTeam) InitTeamUI(); });
        _listData.Bind<TeamInfoItem>();
        _btnClose.Click.Add(CloseWindow);
        _btnLeave.Click.Add(() => Start(OnLeaveButtonClick));
        _btnEdit.Click.Add(() => UIWindowHelper.Open(nameof(EditTeamWindow)));
        _btnJoin.Click.Add(() => Start(OnJoinButtonClick));
        InitTeamUI();
        return Task.CompletedTask;
    }

    public void CloseWindow() => Close();

    void InitTeamUI()
    {
        var isOwn = _openSource == OpenSource.SelfTeam;
        if (isOwn && Manager.TeamProfile is { } newest) _teamProfile = newest;
        var team = _teamProfile;
        _textName.Value = team.Name;
        _textDescription.Value = team.Description.IsNullOrEmpty() ? Say("GUILD_INTERFACE_TIPS_54") : team.Description;
        _compBadge.SetData(team.Emblem.Logo);
        _listData.ReturnAll();
        AddListItem(TeamInfoType.Members, $"{team.Size}/{team.MaxSize}");
        AddListItem(TeamInfoType.ActivityLevel, Say(team.WeeklyActivity switch
        {
            >= HighActivity => "GUILD_ACTIVITY_LEVEL_HIGH",
            >= MediumActivity => "GUILD_ACTIVITY_LEVEL_MEDIUM",
            _ => "GUILD_ACTIVITY_LEVEL_LOW",
        }));
        AddListItem(TeamInfoType.WeeklyActivity, $"{team.WeeklyActivity}");
        AddListItem(TeamInfoType.WeeklyStars, $"{team.WeeklyStars}");
        AddListItem(TeamInfoType.WeeklyDonations, $"{team.WeeklyDonations}");
        AddListItem(TeamInfoType.RequiredTrophies, $"{team.Requirement}");
        AddListItem(TeamInfoType.TeamType, Say(team.Type == TeamTypes.Open ? "GUILD_TEAM_TYPE_OPEN" : "GUILD_TEAM_TYPE_PRIVATE"));
        AddListItem(TeamInfoType.OnlineNow, $"{team.Online}");
        _editButtonStatusController.Page = isOwn && team.OwnerId == Manager.SelfUserId ? "Show" : "Hide";
        _windowTypeController.Page = isOwn ? "Normal" : "Join";
        if (!isOwn) RefreshButtonStatus();
    }

    void AddListItem(TeamInfoType type, string value) => ((TeamInfoItem)_listData.AddItem()!).SetData(type, value);

    void RefreshButtonStatus() => SetButtonStatus(
        !_teamIsOpen && _teamProfile is JoinableTeam { HasRequested: true } ? TeamRequestStatus.Requested : TeamRequestStatus.Normal);

    void SetButtonStatus(TeamRequestStatus status)
    {
        _teamRequestStatus = status;
        _compJoinButtonLoading.Visible = status == TeamRequestStatus.LoadingData;
        _btnJoin.Enabled = status != TeamRequestStatus.LoadingData;
        _btnJoin.Alpha = status == TeamRequestStatus.Normal && Obstacle != null ? Dimmed : 1;
        _btnJoin.Title = status switch
        {
            TeamRequestStatus.Normal => Say(_teamIsOpen ? "GUILD_BUTTON_JOIN" : "GUILD_TITLE_REQUEST_TO_JOIN"),
            TeamRequestStatus.Requested => Say("GUILD_TITLE_GUILD_DETAILS_JOIN"),
            _ => "",
        };
    }

    async Task OnJoinButtonClick()
    {
        if (_teamRequestStatus == TeamRequestStatus.Requested) await ChangeRequest(isWanted: false);
        else if (_openSource == OpenSource.TeamInvitation) await Join(Manager.AcceptInvitation);
        else if (Obstacle is { } reason) TeamManager.ShowTips(reason);
        else if (_teamIsOpen) await Join(Manager.JoinTeam);
        else await ChangeRequest(isWanted: true);
    }

    async Task Join(Func<int, Task<bool>> enter)
    {
        if (IsOffline()) return;
        _btnJoin.Alpha = Dimmed;
        if (await Manager.Covered(() => enter(_teamProfile.TeamId), delay: 0))
        {
            Close();
            TeamEventDefine.ActivelyJoinTeamSuccess.SendEventMessage();
            return;
        }
        _btnJoin.Alpha = 1;
    }

    /// <summary>Asks to join, or takes that back. The lists hear of it only when the server has agreed.</summary>
    async Task ChangeRequest(bool isWanted)
    {
        if (IsOffline()) return;
        SetButtonStatus(TeamRequestStatus.LoadingData);
        var teamId = _teamProfile.TeamId;
        if (await (isWanted ? Manager.RequestTeam(teamId) : Manager.CancelRequest(teamId)))
        {
            (_teamProfile as JoinableTeam)?.HasRequested = isWanted;
            if (isWanted) TeamEventDefine.RequestJoinTeamSuccess.SendEventMessage(teamId);
            else TeamEventDefine.CancelRequestJoinTeamSuccess.SendEventMessage(teamId);
        }
        if (!IsDisposed) RefreshButtonStatus();
    }

    async Task OnLeaveButtonClick()
    {
        if (IsOffline() || !await ShowLeaveTeamConfirmWindow() || IsClose) return;
        if (!await Manager.Covered(Manager.LeaveTeam, delay: 0))
        {
            Manager.ShowNetworkAnomalyTips();
            return;
        }
        Close();
        TeamEventDefine.ActivelyLeaveTeamSuccess.SendEventMessage();
    }

    static Task<bool> ShowLeaveTeamConfirmWindow()
    {
        var question = Manager.GetTeamMembers().Count < 2 ? "GUILD_INTERFACE_TIPS_2"
            : Manager.SelfIsLeader ? "GUILD_INTERFACE_TIPS_61"
            : "GUILD_INTERFACE_TIPS_3";
        return Confirm("GUILD_TITLE_LEAVE_GUILD", Say(question), isFarewell: true);
    }
}
