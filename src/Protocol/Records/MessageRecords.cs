/*
 * Carries a team's chat: the message, the content of its different kinds, and the calls that read,
 * send, answer and like messages. One Message type serves all kinds. Its MsgType tells which
 * content record to expect, ToContent turns such a record into JSON, and ConvertContent turns the
 * JSON back. Calls about an existing message name it by message id and team id together.
 */
using System.Text.Json.Nodes;

namespace Torvik.Quenbar.Protocol;

/// <summary>One line or card of a team's chat.</summary>
public sealed class Message
{
    public int MsgId;
    public MsgTypes MsgType;
    public string SenderId = "";
    public string SenderName = "";

    /// <summary>Whom a donation is meant for. Empty otherwise.</summary>
    public string ReceiverId = "";

    /// <summary>
    /// Its shape depends on MsgType: TEXT goes with MsgText, DONATE with MsgDonation, HELP_REQUEST
    /// with MsgHelpRequest. Null when there is no content.
    /// </summary>
    public JsonObject? Content;

    /// <summary>Unix seconds.</summary>
    public int SendTime;

    public bool GiftsClaimed;
    public int Likes;
    public bool Liked;
    public List<RewardData> Gifts = [];

    /// <summary>The content of a message that the game builds itself.</summary>
    public static JsonObject ToContent(object record) => WireJson.ToNodeAsDeclared(record);

    /// <summary>
    /// Nothing here compares T with MsgType, so look at MsgType first and then ask for the matching
    /// record. The result can be null.
    /// </summary>
    public T? ConvertContent<T>() where T : class => WireJson.Convert<T>(Content);
}

public enum MsgTypes
{
    /// <summary>
    /// Each value is written out, so a kind can be added or moved without renumbering the others.
    /// TEXT is 0, so a message whose type was never set counts as text.
    /// </summary>
    TEXT = 0,
    EMOJI = 1,
    MEMBER_CHANGE = 2,
    HELP_REQUEST = 3,
    NEW_LEVEL_RECORD = 4,
    ALL_STAR_RESTAURANT = 5,
    TEAM_LEVEL_UP = 6,
    TEAM_LEAGUE_CHANGE = 7,
    PURCHASE = 8,
    INGAME_EVENT = 9,
    DONATE = 10,
    WELCOME = 999,
}

public enum MemberChangeEvent
{
    /// <summary>
    /// JOIN is 0, so a MsgMemberChange whose Event was never set reads as a join.
    /// </summary>
    JOIN = 0,
    LEAVE = 1,
    NEW_OWNER = 2,
    REMOVE_MEMBER = 3,
}

public sealed class MsgText
{
    public string Text = "";
}

public sealed class MsgEmoji
{
    /// <summary>Its id as decimal text.</summary>
    public string Emoji = "";
}

public sealed class MsgMemberChange
{
    public string UserName = "";
    public MemberChangeEvent Event;
}

public sealed class MsgHelpRequest
{
    /// <summary>
    /// Read it against MaxHelp: if each helper is listed once, 2 helpers with a MaxHelp of 5 leave
    /// room for 3 more.
    /// </summary>
    public List<string> Helpers = [];
    public int MaxHelp;
}

public sealed class MsgAllStarRestaurant
{
    public int RestaurantId;
}

public sealed class MsgTeamLevelUp
{
    public int Level;
}

public sealed class MsgTeamLeagueChange
{
    public int PreLeague;
    public int League;
}

public sealed class MsgPurchase
{
    public string Product = "";
}

public sealed class MsgInGameEvent
{
    public string EventName = "";
}

public sealed class MsgDonation
{
    public int BoosterId;
    public List<string> ClaimedBy = [];
}

public sealed class MsgWelcome
{
    public string Text = "";
}

/// <summary>
/// The short form of RewardData: id and amount alone, without reason or parameter.
/// </summary>
public sealed class Reward
{
    public int Id;
    public int Amount;
}

/// <summary>The newest messages, or with Past those older than MsgId.</summary>
public sealed class GetMessagesRequest : ClientRequest
{
    public int TeamId;
    /// <summary>
    /// Matters when Past is true. To page back, pass the id of the oldest message already held:
    /// with 120 and the default limit, the call asks for up to 20 messages older than 120.
    /// </summary>
    public int MsgId;
    public int Limit = 20;
    public bool Past;
}

public sealed class GetMessagesResult
{
    public List<Message> Messages = [];
    public int MessageCountWithHearts;
    public string PinnedMessage = "";
}

public sealed class SendTextMessageRequest : ClientRequest
{
    public int TeamId;
    public string Text = "";
}

public sealed class SendEmojiMessageRequest : ClientRequest
{
    public int TeamId;
    public string Emoji = "";
}

public sealed class SendHelpRequestMessageRequest : ClientRequest
{
    public int TeamId;
    public Reward Reward = new();
}

public sealed class SendDonateMessageRequest : ClientRequest
{
    public int TeamId;

    /// <summary>Empty gives it to whoever takes it first.</summary>
    public string? ReceiverId;

    public int BoosterId;
    public int BoosterType;
}

public sealed class SendMessageResult
{
    public Message Message = new();
}

/// <summary>No route takes it: open requests come with the other messages.</summary>
public sealed class GetHelpRequestsRequest : ClientRequest
{
    public int TeamId;
}

public sealed class HelpMessageRequest : ClientRequest
{
    public int MsgId;
    public int TeamId;
}

public sealed class HelpMessageResult
{
    /// <summary>What the helper gets.</summary>
    public Reward Reward = new();

    public int WeeklyActivity;
}

public sealed class ClaimHelpRequest : ClientRequest
{
    public int MsgId;
    public int TeamId;
}

public sealed class ClaimGiftsRequest : ClientRequest
{
    public int MsgId;
    public int TeamId;
}

public sealed class LikeMessageRequest : ClientRequest
{
    public int MsgId;
    public int TeamId;
}

/// <summary>
/// Unlike the text, emote and help calls this one has no team id, so the team has to be found
/// through the caller. The same holds for SendInGameEventMessageRequest.
/// </summary>
public sealed class SendAllStarRestaurantMessage : ClientRequest
{
    public int RestaurantId;
}

public sealed class SendInGameEventMessageRequest : ClientRequest
{
    public string EventName = "";
}

public sealed class UpdatePinnedMessageRequest : ClientRequest
{
    /// <summary>
    /// TeamTextLimits.Notice caps it at 500 characters. WebSocketUpdatePinnedMessage brings the new
    /// text to the team.
    /// </summary>
    public string PinnedMessage = "";
    public int TeamId;
}
