using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Server;

namespace Torvik.Quenbar.Team.UI;

/// <summary>A list of teams, with what covers it while it is fetched and what is said when it has no rows.</summary>
public abstract class JoinPageBase : UIComponent
{
    [Child] protected readonly TeamCompLoading CompLoading = null!;
    [Child] protected readonly List ListTeam = null!;
    [Child] protected readonly ListState TextNothing = null!;

    protected static TeamManager Team => TeamManager.Instance;

    public virtual void Initialize()
    {
        CompLoading.Hide(false);
        TextNothing.Hush();
    }

    public virtual void Reset()
    {
    }

    public abstract void Show();

    public abstract void ShowTeamList();

    /// <summary>Covers the list during a fetch, and shows it afterwards.</summary>
    protected async Task Load(Func<Task> fetch, string tips = "")
    {
        TextNothing.Hush();
        CompLoading.Show(tips);
        await fetch();
        if (IsDisposed) return;
        CompLoading.Hide(true);
        ShowTeamList();
    }

    protected void AddTeams(List<JoinableTeam> teams)
    {
        foreach (var team in teams) ((JoinTeamItem)ListTeam.AddItem()!).SetData(team);
    }
}

/// <summary>The teams that the server suggests, and the way to an own one.</summary>
public sealed class JoinTeamPage : JoinPageBase
{
    [Child] readonly Button _btnCreate = null!;

    bool _isPullingData;
    bool _hasFailed;

    public override void Show()
    {
        ShowTeamList();
        if (IsNeedUpdateJoinableTeamsData()) UpdateJoinableTeamsData();
    }

    public bool IsNeedUpdateJoinableTeamsData() =>
        !Team.IsGettingTeamLobbyData && !_isPullingData && (Team.JoinableTeams.Count == 0 || Team.IsNeedUpdateJoinableTeamsData());

    public void UpdateJoinableTeamsData() => Start(() => Load(Fetch));

    public override void ShowTeamList()
    {
        if (!_isPullingData) TextNothing.ShowRows(Team.JoinableTeams.Count, "TEAM_JOIN_EMPTY", _hasFailed);
        ListTeam.ReturnAll();
        ListTeam.AddItem("ui://TeamWindowPackage/CompJoinTeamTitleItem");
        AddTeams(Team.JoinableTeams);
    }

    protected override void OnConstruct()
    {
        _btnCreate.Click.Add(() => Start(UISystem.Current.Open<EditTeamWindow>));
        PullHeader.OnPull(ListTeam, OnPullDownRelease);
    }

    async Task OnPullDownRelease()
    {
        if (_isPullingData) return;
        TextNothing.Hush();
        await Fetch();
        if (IsDisposed) return;
        if (_hasFailed) Team.ShowNetworkAnomalyTips();
        ShowTeamList();
    }

    async Task Fetch()
    {
        _isPullingData = true;
        _hasFailed = !await Team.GetJoinableTeams();
        _isPullingData = false;
    }
}

/// <summary>Finds teams by their name.</summary>
public sealed class SearchTeamPage : JoinPageBase
{
    [Child] readonly TextInput _inputTeamName = null!;
    [Child] readonly Button _btnSearch = null!;

    /// <summary>Null before the first search, and after one that failed.</summary>
    List<JoinableTeam>? _searchedTeams;

    bool _hasFailed;
    int _searches;

    public override void Reset()
    {
        _inputTeamName.Value = "";
        _searchedTeams = null;
        _hasFailed = false;
        _searches++;
    }

    public override void Show() => ShowTeamList();

    public override void ShowTeamList()
    {
        TextNothing.ShowRows(_searchedTeams?.Count ?? 0, _searchedTeams == null ? "TEAM_SEARCH_EMPTY" : "TEAM_SEARCH_NONE", _hasFailed);
        ListTeam.ReturnAll();
        AddTeams(_searchedTeams ?? []);
    }

    protected override void OnConstruct()
    {
        _inputTeamName.MaxLength = TeamTextLimits.Name;
        _inputTeamName.Submitted += OnSearchButtonClick;
        _btnSearch.Click.Add(OnSearchButtonClick);
    }

    void OnSearchButtonClick()
    {
        if (NetworkHelper.CheckNetError(true) || _inputTeamName.Value.Trim() is not { Length: > 0 } text) return;
        Start(() => Load(() => Search(text), Game.Current.Localise("GUILD_INTERFACE_TIPS_48")));
    }

    /// <summary>Of searches that overlap, the last one counts.</summary>
    async Task Search(string text)
    {
        var search = ++_searches;
        var found = await Team.SearchTeam(text);
        if (IsDisposed || search != _searches) return;
        _searchedTeams = found;
        _hasFailed = found == null;
        if (found == null) Team.ShowNetworkAnomalyTips();
        else if (found.Count == 0) TeamManager.ShowTips("GUILD_INTERFACE_TIPS_49");
    }
}

/// <summary>The player's invitations, a page at a time: each fetch brings older ones, and after the oldest the newest again.</summary>
public sealed class TeamInvitationPage : JoinPageBase
{
    static readonly TimeSpan InvitationsLast = TimeSpan.FromMinutes(3);

    List<TeamInvitation> _teamInvitations = [];
    DateTime _lastUpdateInvitationsTeamsDataTime;
    int _minInvitationId;
    bool _isPullingData;
    bool _hasFailed;

    public override void Initialize()
    {
        base.Initialize();
        ListTeam.ReturnAll();
        _teamInvitations = [];
        _minInvitationId = 0;
        _lastUpdateInvitationsTeamsDataTime = DateTime.MinValue;
    }

    public bool IsNeedUpdateJoinableTeamsData() =>
        (TimeKit.GetServerTimeUtc() - _lastUpdateInvitationsTeamsDataTime).Duration() > InvitationsLast;

    public override void Show()
    {
        if (!IsNeedUpdateJoinableTeamsData())
        {
            ShowTeamList();
            return;
        }
        _lastUpdateInvitationsTeamsDataTime = TimeKit.GetServerTimeUtc();
        Start(() => Load(GetTeamInvitations));
    }

    public override void ShowTeamList()
    {
        if (!_isPullingData) TextNothing.ShowRows(_teamInvitations.Count, "TEAM_INVITATIONS_EMPTY", _hasFailed);
        ListTeam.ReturnAll();
        foreach (var invitation in _teamInvitations) ((TeamInvitationItem)ListTeam.AddItem()!).SetData(invitation);
    }

    /// <summary>A page that is not full is the oldest, so the next fetch begins with the newest.</summary>
    public async Task GetTeamInvitations()
    {
        TextNothing.Hush();
        _isPullingData = true;
        var past = _minInvitationId != 0;
        var page = await Team.GetTeamInvitations(_minInvitationId, past);
        _isPullingData = false;
        _hasFailed = page == null;
        if (page != null && (page.Count > 0 || !past)) _teamInvitations = page;
        _minInvitationId = page is { Count: TeamApplications.InvitationsPerPage } ? page.Min(invitation => invitation.InvitationId) : 0;
    }

    protected override void OnConstruct() => PullHeader.OnPull(ListTeam, OnPullDownRelease);

    async Task OnPullDownRelease()
    {
        if (_isPullingData) return;
        await GetTeamInvitations();
        if (!IsDisposed) ShowTeamList();
    }
}
