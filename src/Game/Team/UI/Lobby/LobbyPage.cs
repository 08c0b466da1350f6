/*
 * Shows the team's figures, how full it is and its members, all from what the manager holds. Show
 * refreshes the three parts in turn and runs again on TeamRenewed while the page is in view.
 * RefreshMemberList replaces _teamMembers, which the list's callbacks read by index, so the new
 * list must be in place before ItemCount is set.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Protocol;
using static Torvik.Quenbar.Team.UI.TeamScreens;

namespace Torvik.Quenbar.Team.UI;

/// <summary>The team's week in figures, and its members, the most active first.</summary>
public sealed class LobbyPage : MainPageBase
{
    [Child] readonly LobbyPageTeamInfo _compTeamInfo = null!;
    [Child] readonly LobbyMemberCountItem _compLobbyMemberCountItem = null!;
    [Child] readonly VirtualList _listMember = null!;

    /// <summary>Null stands for the leader's invitation row.</summary>
    List<TeamMemberProfile?> _teamMembers = [];

    protected override void OnConstruct()
    {
        _listMember.ItemProvider = GetMemberItemUrl;
        _listMember.ItemRenderer = RenderMemberItem;
        // Ties a row to a member instead of a position, which changes with activity; the
        // invitation row has a null key.
        _listMember.ItemKey = index => _teamMembers[index]?.UserId;
        Listen<TeamEventDefine.TeamRenewed>(_ => { if (UiToolkitUtils.ActiveInHierarchy(this)) Show(); });
    }

    public override void Show()
    {
        _compTeamInfo.RefreshUI();
        _compLobbyMemberCountItem.RefreshUI();
        RefreshMemberList();
    }

    void RefreshMemberList()
    {
        // Must be read before the list is replaced. Later refreshes do not scroll to the player's
        // own row again.
        var isFirstFill = _teamMembers.Count == 0;
        _teamMembers = [.. Manager.GetTeamMembers().OrderByDescending(member => member.Activity)];
        // Added after sorting, so it stays last: activities 5, 30 and 12 give 30, 12, 5 and then
        // the invitation.
        if (Manager.SelfIsLeader && LobbyInviteFriendsItem.HasRoom) _teamMembers.Add(null);
        _listMember.ItemCount = _teamMembers.Count;
        var own = _teamMembers.FindIndex(member => member?.UserId == Manager.SelfUserId);
        // FindIndex gives -1 when the player is not among the members, and nothing scrolls then.
        if (isFirstFill && own >= 0) _listMember.ScrollToIndex(own);
    }

    /// <summary>
    /// Has to agree with the casts in RenderMemberItem: a null entry needs the invitation item, any
    /// other the member item.
    /// </summary>
    string GetMemberItemUrl(int index) => Package + (_teamMembers[index] == null ? "CompInviteFriendsItem" : "CompLobbyMemberItem");

    void RenderMemberItem(int index, UIComponent item)
    {
        if (_teamMembers[index] is { } member) ((LobbyMemberItem)item).SetData(member);
        else ((LobbyInviteFriendsItem)item).RefreshUI();
    }
}

public sealed class LobbyPageTeamInfo : MainPageTeamInfoBase
{
    [Child] readonly Text _textDescribe = null!;
    [Child] readonly Text _textWeeklyStarsValue = null!;
    [Child] readonly Text _textWeeklyActivityValue = null!;
    [Child] readonly Text _textWeeklyDonationsValue = null!;

    public override void RefreshUI()
    {
        base.RefreshUI();
        // Without a team profile the former texts stay.
        if (Manager.TeamProfile is not { } team) return;
        _textDescribe.Value = team.Description.IsNullOrEmpty() ? Say("GUILD_INTERFACE_TIPS_54") : team.Description;
        _textWeeklyStarsValue.Value = $"{team.WeeklyStars}";
        _textWeeklyActivityValue.Value = $"{team.WeeklyActivity}";
        _textWeeklyDonationsValue.Value = $"{team.WeeklyDonations}";
    }
}

/// <summary>How full the team is, and the leader's way to those who ask to join.</summary>
public sealed class LobbyMemberCountItem : UIComponent
{
    [Child] readonly Text _textMemberCount = null!;
    [Child] readonly Button _btnRequest = null!;

    protected override void OnConstruct() => _btnRequest.Click.Add(() => UIWindowHelper.Open(nameof(ProcessingTeamRequestJoinWindow)));

    public void RefreshUI()
    {
        // Without a team profile both numbers are empty and only the slash is left.
        _textMemberCount.Value = $"{Manager.TeamProfile?.Size}/{Manager.TeamProfile?.MaxSize}";
        _btnRequest.Visible = Manager.SelfIsLeader;
    }
}

public sealed class LobbyInviteFriendsItem : UIComponent
{
    [Child] readonly Button _btnInvite = null!;

    /// <summary>
    /// Decides both whether the row is added and whether its button works: 29 of 30 has room, 30 of
    /// 30 has none.
    /// </summary>
    public static bool HasRoom => Manager.TeamProfile is { } team && team.Size < team.MaxSize;

    protected override void OnConstruct() => _btnInvite.Click.Add(() => UIWindowHelper.Open(nameof(InviteMembersWindow)));

    public void RefreshUI() => _btnInvite.Enabled = HasRoom;
}
