/*
 * Gives the rows of the recruiting lists their avatar and the tap that opens a player's card. A
 * subclass calls ShowPlayer to bind the row, which must happen before Player is used.
 */
using Torvik.Quenbar.Player.Identity;
using Torvik.Quenbar.Protocol;

namespace Torvik.Quenbar.Team.UI;

/// <summary>Somebody who might join the team. A tap on the row opens that player's card.</summary>
public abstract class PlayerRowItem : UIComponent
{
    [Child("CompAvatar")] readonly CommonAvatarItem _avatarItem = null!;
    [Child] readonly Button _btnTouchPad = null!;

    protected UserProfile Player { get; private set; } = null!;

    protected override void OnConstruct()
    {
        _avatarItem.SetAvatarDirection(isFlipX: true);
        // Reads Player at the tap, so a reused row opens the card of its present player.
        _btnTouchPad.Click.Add(() => Start(() => PlayerCards.Open(Player)));
        PressShrink.Add(this, _btnTouchPad);
    }

    protected void ShowPlayer(UserProfile player)
    {
        Player = player;
        _avatarItem.SetAvatarFrame(player.AvatarFrame).SetAvatar(player.UserId, player.AvatarUrl);
    }
}
