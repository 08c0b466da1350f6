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

    [Child("CompPanel/BtnClose")] readonly Button _btnClose = null!;
    [Child("CompPanel/ListItem")] readonly VirtualList _listItem = null!;
    [Child("CompPanel/CompLoading")] readonly TeamCompLoading _compLoading = null!;
    [Child("CompPanel/TextNothing")] readonly ListState _textNothing = null!;
    [Child("CompPanel/BtnAgreeAll")] readonly Button _btnAgreeAll = null!;
    [Child("CompPanel/BtnDisagreeAll")] readonly Button _btnDisagreeAll = null!;

    List<TeamRequest> _teamRequests = [];
    bool _isAgreeRequest;
    int _approveRequestCount;

    static TeamManager Team => TeamManager.Instance;

    public override Task Initialize<T>(T data)
    {
        _btnClose.Click.Add(CloseWindow);
        _btnAgreeAll.Click.Add(() => Start(OnAgreeAllButtonClick));
        _btnDisagreeAll.Click.Add(() => Start(OnDisagreeAllButtonClick));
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
        var result = await Team.GetSelfTeamRequests();
        if (IsDisposed) return;
        _compLoading.Hide(true);
        _teamRequests = result?.TeamRequests ?? [];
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

    /// <summary>The known size is that of before this window, so it adds its own successes.</summary>
    bool CheckTeamIsFull() => Team.TeamProfile is not { } team || _approveRequestCount + team.Size >= team.MaxSize;

    static void ShowFullTips() => TeamManager.ShowTips("GUILD_INTERFACE_TIPS_25");

    /// <summary>False, and the player is told why, when nobody can be accepted now.</summary>
    bool CanApprove()
    {
        if (!CheckTeamIsFull()) return !NetworkHelper.CheckNetError(true);
        ShowFullTips();
        return false;
    }

    async Task<int> ApproveRequest(TeamRequest request)
    {
        _isAgreeRequest = true;
        var code = await Team.ApproveRequest(request.UserId);
        if (code == TeamApplications.Approved) _approveRequestCount++;
        if (code is TeamApplications.Approved or JoinedElsewhere) Drop(request);
        return code;
    }

    async Task<bool> RejectRequest(TeamRequest request)
    {
        var isRejected = await Team.RejectRequest(request.UserId);
        if (isRejected) Drop(request);
        return isRejected;
    }

    void Drop(TeamRequest request)
    {
        _teamRequests.Remove(request);
        if (!IsDisposed) ShowRequests();
    }

    async Task OnAgreeButtonClick(TeamRequest request)
    {
        if (CanApprove() && await Team.Covered(() => ApproveRequest(request)) == JoinedElsewhere)
            TeamManager.ShowTips("GUILD_PLAY_HAS_JOINED_ANOTHER_GUILD");
    }

    async Task OnDisagreeButtonClick(TeamRequest request)
    {
        if (!NetworkHelper.CheckNetError(true) && !await Team.Covered(() => RejectRequest(request))) Team.ShowNetworkAnomalyTips();
    }

    async Task OnAgreeAllButtonClick()
    {
        if (CanApprove() && !await Team.Covered(() => AnswerAll(ApproveRequest, BetweenApprovals, CheckTeamIsFull))) ShowFullTips();
    }

    async Task OnDisagreeAllButtonClick()
    {
        if (NetworkHelper.CheckNetError(true)) return;
        if (!await Team.Covered(() => AnswerAll(RejectRequest, BetweenRefusals, () => false))) Team.ShowNetworkAnomalyTips();
    }

    /// <returns>Whether no request is left.</returns>
    async Task<bool> AnswerAll(Func<TeamRequest, Task> answer, float pause, Func<bool> mustStop)
    {
        List<Task> answers = [];
        foreach (var request in _teamRequests.ToList().TakeWhile(_ => !mustStop()))
        {
            answers.Add(answer(request));
            await Clock.Game.Delay(pause, this);
        }
        await Task.WhenAll(answers);
        return _teamRequests.Count == 0;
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
        _onAgree = onAgree;
        _onDisagree = onDisagree;
        _textJoin.Value = StringUtils.GetLocalizedString("GUILD_INTERFACE_TIPS_43", request.DisplayName)!;
    }

    protected override void OnConstruct()
    {
        base.OnConstruct();
        _btnAgree.Click.Add(() => _onAgree?.Invoke((TeamRequest)Player));
        _btnDisagree.Click.Add(() => _onDisagree?.Invoke((TeamRequest)Player));
    }
}
