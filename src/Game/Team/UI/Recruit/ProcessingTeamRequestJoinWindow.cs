/*
 * Shows the requests to join the team and lets them be accepted or refused, singly or together.
 * InitializeList loads a page of requests, and ShowRequests brings the list, the empty text and
 * the buttons in line with _teamRequests. Single and bulk buttons both go through ApproveRequest
 * or RejectRequest, which drop a settled request from that list; when the last is dropped, the
 * list is loaded again. Approvals are checked against the team's free places, counting those let
 * in here.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Server;

namespace Torvik.Quenbar.Team.UI;

/// <summary>The players who ask to join, whom the leader accepts or refuses one by one or all at once.</summary>
public sealed class ProcessingTeamRequestJoinWindow : UIWindowView, IClosableWindow
{
    const float BetweenApprovals = 0.3f;
    const float BetweenRefusals = 0.1f;
    const int JoinedElsewhere = (int)ServerErrorCodes.UserAlreadyInAnotherTeam;
    const int TeamFull = (int)ServerErrorCodes.TeamFull;

    [Child("CompPanel/BtnClose")] readonly Button _btnClose = null!;
    [Child("CompPanel/ListItem")] readonly VirtualList _listItem = null!;
    [Child("CompPanel/CompLoading")] readonly TeamCompLoading _compLoading = null!;
    [Child("CompPanel/TextNothing")] readonly ListState _textNothing = null!;
    [Child("CompPanel/BtnAgreeAll")] readonly Button _btnAgreeAll = null!;
    [Child("CompPanel/BtnDisagreeAll")] readonly Button _btnDisagreeAll = null!;

    /// <summary>Whom this window has let in.</summary>
    readonly HashSet<string> _approved = [];

    /// <summary>
    /// The requests still open. The rows are drawn from it by index, so a change must be followed
    /// by ShowRequests.
    /// </summary>
    List<TeamRequest> _teamRequests = [];
    /// <summary>
    /// Set when an approval is tried, whatever its outcome, and passed on with the closing event.
    /// </summary>
    bool _isAgreeRequest;

    static TeamManager Team => TeamManager.Instance;

    public override Task Initialize<T>(T data)
    {
        _btnClose.Click.Add(CloseWindow);
        _btnAgreeAll.Click.Add(() => Start(OnAgreeAllButtonClick));
        _btnDisagreeAll.Click.Add(() => Start(OnDisagreeAllButtonClick));
        // The callbacks take the request from the row and not the index, because indices shift
        // when a request is dropped.
        _listItem.ItemRenderer = (index, item) => ((RequestJoinTeamItem)item).SetData(
            _teamRequests[index],
            request => Start(() => OnAgreeButtonClick(request)),
            request => Start(() => OnDisagreeButtonClick(request)));
        Start(InitializeList);
        return Task.CompletedTask;
    }

    public void CloseWindow()
    {
        Close();
        TeamEventDefine.CloseProcessingTeamRequestJoinWindow.SendEventMessage(_isAgreeRequest);
    }

    async Task InitializeList()
    {
        RefreshButtonStatus();
        _compLoading.Show();
        _textNothing.Hush();
        var result = await Team.GetSelfTeamRequests();
        if (IsDisposed) return;
        _compLoading.Hide(true);
        // A failed load keeps the old rows.
        _teamRequests = result?.TeamRequests ?? _teamRequests;
        ShowRequests(hasFailed: result == null);
        if (result == null) Team.ShowNetworkAnomalyTips();
    }

    void ShowRequests(bool hasFailed = false)
    {
        _listItem.ItemCount = _teamRequests.Count;
        _textNothing.ShowRows(_teamRequests.Count, "TEAM_REQUESTS_EMPTY", hasFailed);
        RefreshButtonStatus();
    }

    void RefreshButtonStatus()
    {
        _btnAgreeAll.Enabled = _teamRequests.Count > 0;
        _btnDisagreeAll.Enabled = _teamRequests.Count > 0;
    }

    /// <summary>The team that the game knows lags behind, so those count too who are not yet among its members.</summary>
    bool CheckTeamIsFull() => Team.TeamProfile is not { } team
        || team.Size + _approved.Count(player => Team.GetMemberByUserId(player) == null) >= team.MaxSize;

    static void ShowFullTips() => TeamManager.ShowTips("GUILD_INTERFACE_TIPS_25");

    /// <summary>False, and the player is told why, when nobody can be accepted now.</summary>
    bool CanApprove()
    {
        // Full is tested first. With 28 members known, 30 places and two approved players not yet
        // among the members, 28 + 2 reaches 30 and nobody more is let in. A missing team profile
        // also counts as full.
        if (!CheckTeamIsFull()) return !NetworkHelper.CheckNetError(true);
        ShowFullTips();
        return false;
    }

    async Task<int> ApproveRequest(TeamRequest request)
    {
        _isAgreeRequest = true;
        var code = await Team.ApproveRequest(request.UserId);
        if (code == TeamApplications.Approved) _approved.Add(request.UserId);
        // A player who joined another team cannot be accepted any more, so that request goes too;
        // other codes leave it in the list.
        if (code is TeamApplications.Approved or JoinedElsewhere) Drop(request);
        return code;
    }

    async Task<bool> RejectRequest(TeamRequest request)
    {
        var isRejected = await Team.RejectRequest(request.UserId);
        if (isRejected) Drop(request);
        return isRejected;
    }

    /// <summary>The list holds one page of those who wait, so behind its last one there may be others.</summary>
    void Drop(TeamRequest request)
    {
        // Done before the IsDisposed check, so the list stays right for a bulk answer that
        // outlives the window.
        _teamRequests.Remove(request);
        if (IsDisposed) return;
        ShowRequests();
        if (_teamRequests.Count == 0) Start(InitializeList);
    }

    async Task OnAgreeButtonClick(TeamRequest request)
    {
        if (!CanApprove()) return;
        var code = await Team.Covered(() => ApproveRequest(request));
        if (code == JoinedElsewhere) TeamManager.ShowTips("GUILD_PLAY_HAS_JOINED_ANOTHER_GUILD");
        else if (code != TeamApplications.Approved) await OnStillWaiting(code);
    }

    async Task OnDisagreeButtonClick(TeamRequest request)
    {
        if (!NetworkHelper.CheckNetError(true) && !await Team.Covered(() => RejectRequest(request))) Team.ShowNetworkAnomalyTips();
    }

    async Task OnAgreeAllButtonClick()
    {
        if (!CanApprove()) return;
        var codes = await Team.Covered(() => AnswerAll(ApproveRequest, BetweenApprovals, CheckTeamIsFull));
        if (_teamRequests.Count > 0) await OnStillWaiting(codes);
    }

    /// <summary>There is no place left, or the list is old: who has withdrawn is gone from a new one.</summary>
    async Task OnStillWaiting(params int[] codes)
    {
        // The known team data or a server code can say that the team is full; otherwise a reload
        // shows who still waits.
        if (CheckTeamIsFull() || codes.Contains(TeamFull)) ShowFullTips();
        else if (!IsDisposed) await InitializeList();
    }

    async Task OnDisagreeAllButtonClick()
    {
        if (NetworkHelper.CheckNetError(true)) return;
        var areRejected = await Team.Covered(() => AnswerAll(RejectRequest, BetweenRefusals, () => false));
        if (areRejected.Contains(false)) Team.ShowNetworkAnomalyTips();
    }

    async Task<T[]> AnswerAll<T>(Func<TeamRequest, Task<T>> answer, float pause, Func<bool> mustStop)
    {
        // The answers are started one after another but not awaited in turn, so a slow one does
        // not hold up the rest.
        List<Task<T>> answers = [];
        // The copy is needed because Drop removes from _teamRequests during the loop. TakeWhile is
        // lazy, so mustStop is asked anew before each request, after the pause has given earlier
        // answers time to count.
        foreach (var request in _teamRequests.ToList().TakeWhile(_ => !mustStop()))
        {
            answers.Add(answer(request));
            await Clock.Game.Delay(pause, this);
        }
        return await Task.WhenAll(answers);
    }
}

public sealed class RequestJoinTeamItem : PlayerRowItem
{
    [Child] readonly Text _textJoin = null!;
    [Child] readonly Button _btnAgree = null!;
    [Child] readonly Button _btnDisagree = null!;

    Action<TeamRequest>? _onAgree;
    Action<TeamRequest>? _onDisagree;

    public void SetData(TeamRequest request, Action<TeamRequest> onAgree, Action<TeamRequest> onDisagree)
    {
        if (Player?.UserId != request.UserId) _btnAgree.Spends = _btnDisagree.Spends = true;   // who moves up is somebody else
        ShowPlayer(request);
        // Replaced, not added: the clicks are wired once in OnConstruct and look the callbacks up
        // at the tap.
        _onAgree = onAgree;
        _onDisagree = onDisagree;
        _textJoin.Value = StringUtils.GetLocalizedString("GUILD_INTERFACE_TIPS_43", request.DisplayName)!;
    }

    protected override void OnConstruct()
    {
        base.OnConstruct();
        // The cast holds because SetData hands ShowPlayer a TeamRequest.
        _btnAgree.Click.Add(() => _onAgree?.Invoke((TeamRequest)Player));
        _btnDisagree.Click.Add(() => _onDisagree?.Invoke((TeamRequest)Player));
    }
}
