using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Server;

namespace Torvik.Quenbar.Team.UI;

/// <summary>A team in a list. Joining happens on its card, which a tap opens.</summary>
public abstract class JoinTeamItemBase : UIComponent
{
    [Child("CompBase/BtnJoin")] protected readonly KitButton BtnJoin = null!;
    [Child("CompBase/BtnJoin/TextJoin")] protected readonly Text TextJoinBtnTitle = null!;
    [Child("CompBase/BtnJoin/CompLoading")] protected readonly UIObject CompJoinButtonLoading = null!;

    [Child] readonly UIComponent _compBase = null!;
    [Child("CompBase/CompBadge")] readonly BadgeItem _badgeItem = null!;
    [Child("CompBase/TextName")] readonly Text _textName = null!;
    [Child("CompBase/TextActivityCount")] readonly Text _textActivityCount = null!;
    [Child("CompBase/BtnJoin/TextMembers")] readonly Text _textMembers = null!;
    [Child("CompBase/BtnTouchPad")] readonly Button _btnTouchPad = null!;

    protected override void OnConstruct()
    {
        BtnJoin.Click.Add(OnJoinButtonClick);
        _btnTouchPad.Click.Add(OnTouchPadButtonClick);
        PressShrink.Add(_compBase, _btnTouchPad);
    }

    protected abstract void OnJoinButtonClick();

    protected abstract void OnTouchPadButtonClick();

    protected void ShowTeam(TeamProfile team)
    {
        _badgeItem.SetData(team.Emblem.Logo);
        _textName.Value = team.Name;
        _textActivityCount.Value = $"{team.WeeklyActivity}";
        _textMembers.Value = $"({team.Size}/{team.MaxSize}){Game.Current.Localise("GUILD_BUTTON_MEMBER")}";
    }

    protected void OpenTeamInfoWindow(TeamProfile team, TeamInfoWindow.OpenSource source) =>
        Start(() => UISystem.Current.Open<TeamInfoWindow, TeamInfoWindowData>(new() { TeamProfile = team, OpenSource = source }));
}

/// <summary>A team that was suggested or found. Its button also withdraws a request.</summary>
public sealed class JoinTeamItem : JoinTeamItemBase
{
    JoinableTeam? _joinableTeam;
    TeamRequestStatus _teamRequestStatus;

    public void SetData(JoinableTeam joinableTeam)
    {
        _joinableTeam = joinableTeam;
        ShowTeam(joinableTeam);
        RefreshButtonStatus();
    }

    public void RefreshButtonStatus() => SetButtonStatus(
        _joinableTeam is { Type: not TeamTypes.Open, HasRequested: true } ? TeamRequestStatus.Requested : TeamRequestStatus.Normal);

    public void SetButtonStatus(TeamRequestStatus status)
    {
        _teamRequestStatus = status;
        var isLoading = status == TeamRequestStatus.LoadingData;
        CompJoinButtonLoading.Visible = isLoading;
        TextJoinBtnTitle.Visible = !isLoading;
        BtnJoin.Touchable = !isLoading;
        BtnJoin.Alpha = isLoading ? 0.75f : 1;
        var (key, color) = status == TeamRequestStatus.Requested ? ("GUILD_TITLE_GUILD_DETAILS_JOIN", "grey")
            : _joinableTeam?.Type == TeamTypes.Open ? ("GUILD_BUTTON_JOIN", "green")
            : ("GUILD_TITLE_REQUEST_TO_JOIN", "blue");
        TextJoinBtnTitle.Value = Game.Current.Localise(key);
        BtnJoin.Color = color;
    }

    protected override void OnConstruct()
    {
        base.OnConstruct();
        Listen<TeamEventDefine.RequestJoinTeamSuccess>(message => CheckRefreshButtonStatus(message.TeamId, hasRequested: true));
        Listen<TeamEventDefine.CancelRequestJoinTeamSuccess>(message => CheckRefreshButtonStatus(message.TeamId, hasRequested: false));
        Listen<TeamEventDefine.GetTeamRequestsSuccess>(message => CheckRefreshButtonStatus(message.TeamId));
    }

    protected override void OnJoinButtonClick()
    {
        if (_teamRequestStatus == TeamRequestStatus.Requested) Start(() => CancelRequestJoinTeam(_joinableTeam!));
        else OnTouchPadButtonClick();
    }

    protected override void OnTouchPadButtonClick()
    {
        if (_teamRequestStatus != TeamRequestStatus.LoadingData) OpenTeamInfoWindow(_joinableTeam!, TeamInfoWindow.OpenSource.SearchTeam);
    }

    void CheckRefreshButtonStatus(int teamId, bool? hasRequested = null)
    {
        if (_joinableTeam?.TeamId != teamId) return;
        _joinableTeam.HasRequested = hasRequested ?? _joinableTeam.HasRequested;
        RefreshButtonStatus();
    }

    /// <summary>The row may show another team by the time of the answer.</summary>
    async Task CancelRequestJoinTeam(JoinableTeam team)
    {
        if (NetworkHelper.CheckNetError(true)) return;
        SetButtonStatus(TeamRequestStatus.LoadingData);
        if (await TeamManager.Instance.CancelRequest(team.TeamId))
        {
            team.HasRequested = false;
            TeamEventDefine.CancelRequestJoinTeamSuccess.SendEventMessage(team.TeamId);
            return;
        }
        if (!IsDisposed) CheckRefreshButtonStatus(team.TeamId);
    }
}

/// <summary>A team that has invited the player.</summary>
public sealed class TeamInvitationItem : JoinTeamItemBase
{
    TeamInvitation _teamInvitation = null!;

    public void SetData(TeamInvitation teamInvitation)
    {
        _teamInvitation = teamInvitation;
        ShowTeam(teamInvitation);
        TextJoinBtnTitle.Value = Game.Current.Localise("GUILD_BUTTON_JOIN");
    }

    protected override void OnJoinButtonClick() => OnTouchPadButtonClick();

    protected override void OnTouchPadButtonClick() => OpenTeamInfoWindow(_teamInvitation, TeamInfoWindow.OpenSource.TeamInvitation);
}
