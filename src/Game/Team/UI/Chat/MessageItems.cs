/*
 * Draws the kinds of chat rows: spoken ones with a sender, notes in the middle, and the level-up
 * row with its gift. Each RefreshUI rebuilds the row from MsgData alone, because a row is used
 * again for other messages, and those with text of varying length also set their own height. Only
 * the level-up row acts: it claims the gifts and holds back redrawing of the chat meanwhile, by
 * events that the chat page listens to.
 */
using Torvik.Quenbar.Common.Emoji.Model;
using Torvik.Quenbar.Common.Reward.UI;
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Player.Identity;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Server;
using static Torvik.Quenbar.Team.UI.TeamScreens;

namespace Torvik.Quenbar.Team.UI;

/// <summary>A row with the face and name of who sent it.</summary>
public abstract class SpokenMessageItem : MessageItemBase
{
    [Child] readonly CommonAvatarItem _compAvatar = null!;
    [Child] readonly Text _textName = null!;

    protected override void OnConstruct() => _compAvatar.SetAvatarDirection(isFlipX: true);

    protected override void UpdateUserUI(UserProfile userProfile)
    {
        // The page passes each arriving profile to all rows, so a row has to pick out its own
        // sender's.
        if (userProfile.UserId == MsgData.SenderId) ShowSender();
    }

    protected void ShowSender()
    {
        _textName.Value = GetName();
        _compAvatar.SetAvatar(MsgData.SenderId, GetAvatarUrl());
    }
}

/// <summary>A written line in a bubble that fits it; the bubble grows away from the face.</summary>
public sealed class ChatMessageItem : SpokenMessageItem
{
    const float LeastHeight = 237;
    const float RoomBelow = 50;
    const float LeastTextWidth = 70;

    [Child] readonly Text _textMessage = null!;
    [Child] readonly Text _textTime = null!;
    [Child] readonly UIObject _imageBubble = null!;

    Vector2 _padding;
    float _authoredTextX;

    protected override void OnConstruct()
    {
        base.OnConstruct();
        // Measured once from the authored sizes, before RefreshUI changes any of them.
        _padding = _imageBubble.Size - _textMessage.Size;
        _authoredTextX = _textMessage.X;
    }

    protected override void RefreshUI()
    {
        ShowSender();
        _textTime.Value = GetDurationText();
        _textMessage.Value = MsgData.ConvertContent<MsgText>()?.Text ?? "";
        // The field's width is never changed, so the authored width stays the upper limit. In a
        // field 500 wide, a text of 200 keeps 200 and one of 30 gets 70.
        var text = new Vector2(Math.Clamp(_textMessage.TextWidth, LeastTextWidth, _textMessage.Width), _textMessage.TextHeight);
        // Own messages keep their right edge. With an authored X of 100, a width of 500 and a text
        // of 200, the text belongs at 400, so the first shift is 300. Because the current X is
        // subtracted, a second refresh shifts by 0, and a following text of 300 by -100.
        var shift = MsgData.SenderId == Manager.SelfUserId ? _authoredTextX + _textMessage.Width - text.X - _textMessage.X : 0;
        _textMessage.X += shift;
        _textMessage.Height = text.Y;
        _imageBubble.X += shift;
        _imageBubble.Size = text + _padding;
        // A short text still leaves room for the face: 60 + 40 + 50 = 150 becomes 237, while a
        // text 200 high gives 310.
        Height = Math.Max(LeastHeight, _textMessage.Y + text.Y + RoomBelow);
    }
}

public sealed class EmojiMessageItem : SpokenMessageItem
{
    [Child] readonly Loader _loaderEmoji = null!;

    protected override void RefreshUI()
    {
        ShowSender();
        // A missing or unreadable number becomes 0; an id that the config does not know shows the
        // default icon.
        var id = int.TryParse(MsgData.ConvertContent<MsgEmoji>()?.Emoji, out var number) ? number : 0;
        _loaderEmoji.Url = GameConfig.Current.Get<EmojiConfig>().QueryById(id)?.IconUrl ?? EmojiEntry.DefaultIconUrl;
    }
}

/// <summary>A line in the middle that nobody has written just now.</summary>
public abstract class NoteMessageItem : MessageItemBase
{
    const float LeastHeight = 119;
    const float RoomBelow = 10;

    [Child] readonly Text _textMessage = null!;
    [Child] readonly Text _textTime = null!;

    /// <summary>
    /// Read at each refresh, so it must be worked out from the current MsgData.
    /// </summary>
    protected abstract string Note { get; }

    protected override void RefreshUI()
    {
        _textTime.Value = GetDurationText();
        _textMessage.Value = Note;
        // The field takes the height of its text first, because the row's height is built on it.
        _textMessage.Height = _textMessage.TextHeight;
        Height = Math.Max(LeastHeight, _textMessage.Y + _textMessage.Height + RoomBelow);
    }
}

public sealed class MemberChangeMessageItem : NoteMessageItem
{
    /// <summary>
    /// The sender is the member whom the change concerns. An event that is not listed leaves the
    /// line empty.
    /// </summary>
    protected override string Note => MsgData.ConvertContent<MsgMemberChange>()?.Event switch
    {
        MemberChangeEvent.JOIN => Say("GUILD_SYSTEM_CHAT_JOINED_TEAM", GetName()),
        MemberChangeEvent.LEAVE or MemberChangeEvent.REMOVE_MEMBER => Say("GUILD_INTERFACE_TIPS_65", GetName()),
        MemberChangeEvent.NEW_OWNER => Say("GUILD_TRANSFER_OWNER_MESSAGE", GetName()),
        _ => "",
    };

    /// <summary>
    /// Who has left is no longer among the members, so the name comes from the message itself,
    /// whatever id is asked for.
    /// </summary>
    protected override string GetNameOfStranger(string userId) => MsgData.ConvertContent<MsgMemberChange>()?.UserName ?? "";
}

public sealed class WelcomeMessageItem : NoteMessageItem
{
    protected override string Note => MsgData.ConvertContent<MsgWelcome>()?.Text ?? "";
}

/// <summary>The team has reached a level, and each member may open a gift.</summary>
public sealed class TeamLevelUpMessageItem : MessageItemBase
{
    const float GiftBoxScale = 0.4f;

    [Child] readonly Text _textLevel = null!;
    [Child] readonly Text _textDes2 = null!;
    [Child] readonly Text _textDes3 = null!;
    [Child] readonly Loader _loaderGiftBox = null!;
    [Child] readonly Controller _status = null!;
    [Child] readonly Button _btnAccept = null!;

    /// <summary>
    /// The message is taken at the click, so Accept keeps it even when the row changes to another
    /// during the wait.
    /// </summary>
    protected override void OnConstruct() => _btnAccept.Click.Add(() => Start(() => Accept(MsgData)));

    protected override void RefreshUI()
    {
        var level = MsgData.ConvertContent<MsgTeamLevelUp>()?.Level ?? 0;
        _textLevel.Value = $"{level}";
        _textDes2.Value = Say("GUILD_LEVEL_UP_MESSAGE_CURRENT_LEVEL", level);
        _textDes3.Value = Say("GUILD_LEVEL_UP_MESSAGE_REWARDS_UPGRADED", level);
        // A message without gifts looks claimed too, as there is nothing to accept.
        _status.Page = MsgData.GiftsClaimed || MsgData.Gifts.Count == 0 ? "Claimed" : "Normal";
    }

    /// <summary>The chat stands still until the box has flown out of this row.</summary>
    async Task Accept(Message message)
    {
        if (IsOffline()) return;
        // Read before the first wait, while the row still shows this message at this place.
        var boxPlace = _loaderGiftBox.CentreInRoot;
        Action allowRefreshing = TeamEventDefine.AllowRefreshingChatList.SendEventMessage;
        // Has to come before the claim, since a change to the messages meanwhile could redraw the
        // row that the box is to leave.
        TeamEventDefine.ProhibitRefreshingChatList.SendEventMessage();
        if (!await Manager.Covered(() => Manager.ClaimGifts(message)) || message.Gifts.Count == 0)
        {
            // Nothing will be presented, so the ban must be lifted here or the chat would stop
            // refreshing.
            allowRefreshing();
            return;
        }
        // The ban is lifted by whichever callback comes first; the second call only redraws the
        // list again.
        await Manager.PresentRewards(new()
        {
            Rewards = message.Gifts.ToRewardItems(),
            Reason = nameof(TeamLevelUpMessageItem),
            GiftType = GiftType.Blue,
            GiftBoxEnterPos = boxPlace,
            GiftBoxEnterScale = GiftBoxScale,
            ShowGiftBox = allowRefreshing,
            OnClose = allowRefreshing,   // also when the show fails before its box
        });
    }
}
