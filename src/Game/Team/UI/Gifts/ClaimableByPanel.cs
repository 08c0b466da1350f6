/*
 * Offers the possible receivers of a card and reports the tapped one to the callback given to
 * Initialize. Initialize also sets the renderer, so it has to run before the list gets its rows
 * from Fill. Null travels the whole way as the sign for anyone: from the list through the row to
 * the callback. ClaimableByButton draws both cases and is the base of the rows.
 */
using Torvik.Quenbar.Player.Identity;
using Torvik.Quenbar.Protocol;
using static Torvik.Quenbar.Team.UI.TeamScreens;

namespace Torvik.Quenbar.Team.UI;

/// <summary>Chooses who may take a card: anyone, or one of the other members.</summary>
public sealed class ClaimableByPanel : SlidingPanel
{
    [Child("CompClaimableByContent/ListItem")] readonly VirtualList _listItem = null!;
    [Child("CompClaimableByContent/BtnClose")] readonly Button _btnClose = null!;

    /// <summary>Null stands for anyone.</summary>
    List<UserProfile?> _teamMembers = [];

    public void Initialize(Action<UserProfile?> pick)
    {
        _btnClose.Click.Add(Hide);
        _listItem.ItemRenderer = (index, item) => ((ClaimableByTeammateItem)item).SetData(_teamMembers[index], receiver =>
        {
            pick(receiver);
            Hide();
        });
    }

    protected override void Fill()
    {
        var others = Manager.GetTeamMembers().Where(member => member.UserId != Manager.SelfUserId);
        // Anyone comes first, then the members by falling trophies: members with 300 and 900 give
        // null, 900, 300.
        _teamMembers = [null, .. others.OrderByDescending(member => member.Trophy)];
        // Set after the list is replaced, because the renderer looks its rows up there by index.
        _listItem.ItemCount = _teamMembers.Count;
    }
}

/// <summary>Shows a receiver.</summary>
public class ClaimableByButton : Button
{
    [Child] readonly Controller _type = null!;
    [Child] readonly CommonAvatarItem _compAvatar = null!;
    [Child] readonly Text _textName = null!;

    public void SetData(UserProfile? receiver)
    {
        _type.Page = receiver == null ? "Anyone" : "Teammate";
        _textName.Value = receiver?.DisplayName ?? Say("GUILD_BUTTON_ANYONE");
        // For anyone the avatar keeps what it had; the type page tells the two cases apart.
        if (receiver != null) _compAvatar.SetAvatarDirection(isFlipX: true).SetAvatar(receiver.UserId, receiver.AvatarUrl);
    }
}

public sealed class ClaimableByTeammateItem : ClaimableByButton
{
    [Child] readonly Text _textTrophyCount = null!;

    public void SetData(UserProfile? receiver, Action<UserProfile?> click)
    {
        SetData(receiver);
        _textTrophyCount.Value = $"{receiver?.Trophy}";
        // Set and not Add, because a virtual list reuses its rows and an earlier receiver must not
        // be reported too.
        Click.Set(() => click(receiver));
    }
}
