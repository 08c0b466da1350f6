/*
 * Lists players who can be invited and sends invitations to one of them or to those not yet
 * invited. RefreshList loads the users, fills the rows and sets the buttons; it runs at opening
 * and on the refresh button. Who is already invited is asked of TeamManager and not stored here,
 * so the rows read it again after an invitation.
 */
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Server;

namespace Torvik.Quenbar.Team.UI;

/// <summary>Players without a team, whom the leader invites one by one or all at once.</summary>
public sealed class InviteMembersWindow : UIWindowView, IClosableWindow
{
    [Child("CompPanel/BtnClose")] readonly Button _btnClose = null!;
    [Child("CompPanel/ListItem")] readonly List _listItem = null!;
    [Child("CompPanel/BtnInviteAll")] readonly Button _btnInviteAll = null!;
    [Child("CompPanel/BtnRefresh")] readonly Button _btnRefresh = null!;
    [Child("CompPanel/CompLoading")] readonly TeamCompLoading _compLoading = null!;
    [Child("CompPanel/TextNothing")] readonly ListState _textNothing = null!;

    List<TeamMemberProfile> _users = [];

    static TeamManager Team => TeamManager.Instance;

    public override Task Initialize<T>(T data)
    {
        _btnClose.Click.Add(CloseWindow);
        _btnInviteAll.Click.Add(() => Start(OnInviteAllButtonClick));
        _btnRefresh.Click.Add(OnRefreshButtonClick);
        Start(RefreshList);
        return Task.CompletedTask;
    }

    public void CloseWindow() => Close();

    async Task RefreshList()
    {
        // Both buttons are off during the load, so that no second load starts over this one and no
        // stale list is invited.
        _btnInviteAll.Enabled = false;
        _btnRefresh.Enabled = false;
        _textNothing.Hush();
        _compLoading.Show();
        var users = await Team.GetInvitableUsers();
        if (IsDisposed) return;
        // Null means a failed load and is shown as an empty list, with hasFailed telling it from a
        // true lack of players.
        _users = users ?? [];
        _listItem.ReturnAll();
        foreach (var user in _users) ((InviteMembersItem)_listItem.AddItem()!).SetData(user);
        _textNothing.ShowRows(_users.Count, "TEAM_INVITE_EMPTY", hasFailed: users == null);
        _compLoading.Hide(true);
        _btnRefresh.Enabled = true;
        _btnInviteAll.Enabled = GetCanInviteUserIds().Count > 0;
    }

    List<string> GetCanInviteUserIds() => [.. _users.Select(user => user.UserId).Where(id => !Team.IsAlreadyInvitedUserId(id))];

    void OnRefreshButtonClick()
    {
        if (!NetworkHelper.CheckNetError(true)) Start(RefreshList);
    }

    async Task OnInviteAllButtonClick()
    {
        // The ids are fixed here: with five users of whom two are invited, three are sent.
        if (NetworkHelper.CheckNetError(true) || GetCanInviteUserIds() is not { Count: > 0 } ids) return;
        _btnInviteAll.Enabled = false;
        _btnRefresh.Enabled = false;
        await Team.Covered(() => Team.InviteUsers(ids));
        if (IsDisposed) return;
        _btnRefresh.Enabled = true;
        // Run whatever the answer was, since a row reads its own status from the manager. The
        // invite-all button stays off until the next load counts anew.
        foreach (var item in _listItem.Children.Cast<InviteMembersItem>()) item.RefreshInviteStatus();
    }
}

public sealed class InviteMembersItem : PlayerRowItem
{
    [Child] readonly Text _textName = null!;
    [Child] readonly Text _textTrophyCount = null!;
    [Child] readonly Button _btnInvite = null!;

    public void SetData(UserProfile user)
    {
        ShowPlayer(user);
        _textName.Value = user.DisplayName;
        _textTrophyCount.Value = $"{user.Trophy}";
        RefreshInviteStatus();
    }

    public void RefreshInviteStatus()
    {
        var isInvited = TeamManager.Instance.IsAlreadyInvitedUserId(Player.UserId);
        // Ends the Loading page that OnInviteButtonClick sets, also when the player still counts
        // as not invited and the button is enabled again.
        _btnInvite.Controller("Status")!.Page = "Normal";
        _btnInvite.Title = Game.Current.Localise(isInvited ? "TEAM_INVITED" : "TEAM_INVITE_ONE");
        _btnInvite.Enabled = !isInvited;
    }

    protected override void OnConstruct()
    {
        base.OnConstruct();
        _btnInvite.Click.Add(() => Start(OnInviteButtonClick));
    }

    async Task OnInviteButtonClick()
    {
        if (NetworkHelper.CheckNetError(true)) return;
        _btnInvite.Enabled = false;
        _btnInvite.Controller("Status")!.Page = "Loading";
        await TeamManager.Instance.InviteUsers(Player.UserId);
        if (!IsDisposed) RefreshInviteStatus();
    }
}
