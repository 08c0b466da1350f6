/*
 * Fills one row of the member list with avatar, name, three figures and the leader's mark. The
 * list calls SetData whenever it gives the row a member, and the row keeps that member, so both
 * buttons open the info window for whoever is shown at the time of the click. NameOf and
 * TrophiesOf compare user ids to choose between the save and the member's profile, and can be
 * called without a row.
 */
using Torvik.Quenbar.Common.BasicInformation;
using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.Player.Identity;
using Torvik.Quenbar.Protocol;
using static Torvik.Quenbar.Team.UI.TeamScreens;

namespace Torvik.Quenbar.Team.UI;

/// <summary>One member in the lobby. The player's own row takes name and trophies from the save, which is newer.</summary>
public sealed class LobbyMemberItem : UIComponent
{
    [Child] readonly Controller _userType = null!;
    [Child] readonly CommonAvatarItem _compAvatar = null!;
    [Child] readonly Text _textName = null!;
    [Child] readonly LobbyMemberItemInformation _compInformation1 = null!;
    [Child] readonly LobbyMemberItemInformation _compInformation2 = null!;
    [Child] readonly LobbyMemberItemInformation _compInformation3 = null!;
    [Child] readonly UIComponent _compLeader = null!;
    [Child] readonly Button _btnMoreInfo = null!;
    [Child] readonly Button _btnTouchPad = null!;

    /// <summary>
    /// Null until the first SetData. Rows are reused, so each SetData must replace it, or the
    /// buttons would open the former member.
    /// </summary>
    TeamMemberProfile? _member;

    protected override void OnConstruct()
    {
        _compAvatar.SetAvatarDirection(isFlipX: true);
        _btnMoreInfo.Click.Add(OpenInfo);
        _btnTouchPad.Click.Add(OpenInfo);
        PressShrink.Add(this, _btnTouchPad);
    }

    public void SetData(TeamMemberProfile member)
    {
        _member = member;
        var isSelf = member.UserId == Manager.SelfUserId;
        _userType.Page = isSelf ? "Self" : "Other";
        _compAvatar.SetAvatar(member.UserId, member.AvatarUrl);
        _textName.Value = NameOf(member);
        // The empty title leaves this figure with its icon and number only.
        _compInformation1.SetData("", Icons.Trophy, TrophiesOf(member), isSelf);
        _compInformation2.SetData(Say("GUILD_WEEKLY_ACTIVITY"), Icons.Activity, member.Activity, isSelf);
        _compInformation3.SetData(Say("GUILD_INFO_WEEKLY_STARS"), Icons.Star, member.Stars, isSelf);
        // Compared once per fill, so a change of owner shows only when SetData runs again.
        _compLeader.Visible = member.UserId == Manager.TeamProfile?.OwnerId;
    }

    public static string NameOf(UserProfile member) =>
        member.UserId == Manager.SelfUserId ? GameSave.Current.Get<PlayerProfile>().PlayerName : member.DisplayName;

    /// <summary>
    /// For the player this is Exp from the save: with 520 there and 500 in the profile, the row
    /// shows 520.
    /// </summary>
    public static int TrophiesOf(UserProfile member) =>
        member.UserId == Manager.SelfUserId ? GameSave.Current.Get<PlayerGrowthProfile>().Exp : member.Trophy;

    void OpenInfo() => UIWindowHelper.Open(nameof(TeamMemberInfoWindow), _member);
}

/// <summary>One figure of a member's row.</summary>
public sealed class LobbyMemberItemInformation : UIComponent
{
    [Child] readonly Text _textTitle = null!;
    [Child] readonly Loader _loaderIcon = null!;
    [Child] readonly Text _textCount = null!;
    [Child] readonly Controller _userType = null!;

    public void SetData(string title, string iconUrl, int count, bool isSelf)
    {
        _textTitle.Value = title;
        _loaderIcon.Url = iconUrl;
        _textCount.Value = $"{count}";
        _userType.Page = isSelf ? "Self" : "Other";
    }
}
