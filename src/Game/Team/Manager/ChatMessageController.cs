using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Protocol;

namespace Torvik.Quenbar.Team;

/// <summary>The chat's list, the oldest first, and the rules of what is shown in it.</summary>
public sealed class ChatMessageController(TeamManager team)
{
    /// <summary>The id of a message that the game has made itself.</summary>
    public const int LocalMsgId = -1;

    List<Message> _messages = [];

    /// <summary>The oldest message that was fetched, shown or not; 0 for none.</summary>
    public int MinMessageId { get; private set; }

    /// <summary>The newest message that was fetched or pushed, shown or not.</summary>
    public int MaxMessageId { get; private set; }

    /// <summary>Unix seconds; 0 until the line of the player's joining is there.</summary>
    public int SelfJoinTeamTime { get; private set; }

    /// <summary>Its first page has been fetched.</summary>
    public bool IsLoaded { get; private set; }

    public string SelfUserId => team.SelfUserId;

    public List<Message> GetMessages() => [.. _messages];

    public Message? GetMessageByMsgId(int msgId) => _messages.Find(message => message.MsgId == msgId);

    public bool IsHaveMessage(int msgId) => GetMessageByMsgId(msgId) != null;

    public void Reset()
    {
        _messages = [];
        MinMessageId = 0;
        MaxMessageId = 0;
        SelfJoinTeamTime = 0;
        IsLoaded = false;
    }

    /// <summary>Messages that are newer than the page stay: they were pushed while it was on its way.</summary>
    public void SetMessages(List<Message>? messages)
    {
        var newest = messages?.Max(message => (int?)message.MsgId) ?? int.MaxValue;
        var newer = _messages.FindAll(message => message.MsgId > newest);
        Reset();
        IsLoaded = true;
        _messages = newer;
        InsertMessage(messages);
    }

    public void InsertMessage(List<Message>? newMessages)
    {
        if (newMessages is not { Count: > 0 }) return;
        if (SelfJoinTeamTime == 0) SelfJoinTeamTime = newMessages.Find(IsSelfJoinMessage)?.SendTime ?? 0;
        MinMessageId = newMessages.Min(message => message.MsgId);
        MaxMessageId = Math.Max(MaxMessageId, newMessages.Max(message => message.MsgId));
        var all = newMessages.Where(message => !IsHaveMessage(message.MsgId)).Concat(_messages)
            .Where(message => message.MsgType != MsgTypes.WELCOME && IsValidMessage(message))
            .OrderBy(message => message.SendTime).ThenBy(message => message.MsgId).ToList();
        _messages = [];
        foreach (var message in all)
        {
            _messages.Add(message);
            if (IsSelfJoinMessage(message) && GetWelcomeMessage(message) is { } welcome) _messages.Add(welcome);
        }
    }

    public void AddLocalMessage(Message? message)
    {
        if (message == null || (message.MsgId != LocalMsgId && IsHaveMessage(message.MsgId))) return;
        _messages.Add(message);
        TeamEventDefine.MessageListChanged.SendEventMessage(message.SenderId == SelfUserId);
    }

    /// <summary>The player's line becomes the one that the server has stored, unless a fetch has brought that already.</summary>
    public void ConfirmLocalMessage(Message line, Message stored)
    {
        var listed = GetMessageByMsgId(stored.MsgId);
        line.MsgId = stored.MsgId;
        line.SendTime = stored.SendTime;
        line.Content = stored.Content;
        if (listed == null && IsLoaded && !_messages.Contains(line)) AddLocalMessage(line);
        else if (listed != null && listed != line && _messages.Remove(line)) TeamEventDefine.MessageListChanged.SendEventMessage(false);
    }

    /// <summary>Handles a push.</summary>
    public void ReceivedMessage(Message message)
    {
        var isOwn = message.SenderId == SelfUserId;
        var isStored = message.MsgType switch
        {
            MsgTypes.MEMBER_CHANGE => OnMemberChange(message, isOwn),
            MsgTypes.TEXT or MsgTypes.EMOJI => !isOwn,
            MsgTypes.HELP_REQUEST => !isOwn || message.ConvertContent<MsgHelpRequest>() is { Helpers.Count: > 0 },
            MsgTypes.DONATE => !isOwn || message.GiftsClaimed,
            _ => true,
        };
        if (message.MsgType == MsgTypes.TEAM_LEVEL_UP)
        {
            team.SetTeamLobbyDataCanUpdateStatus();   // the weekly reward has changed too
            team.OnTeamChanged();
        }
        MaxMessageId = Math.Max(MaxMessageId, message.MsgId);
        if (isStored && Store(message, _messages.Count)) TeamEventDefine.MessageListChanged.SendEventMessage(false);
    }

    /// <summary>Puts what was written while the channel was away where it belongs, and renews what has changed.</summary>
    public void MergeMessages(List<Message> fetched)
    {
        foreach (var message in fetched.Where(message => message.MsgId >= MinMessageId).OrderBy(message => message.MsgId))
        {
            MaxMessageId = Math.Max(MaxMessageId, message.MsgId);
            var own = IsHaveMessage(message.MsgId) ? null : _messages.Find(line => IsUnconfirmed(line, message));
            if (own != null) _messages.Remove(own);
            var next = _messages.FindIndex(listed => listed.MsgId > message.MsgId);
            Store(message, next < 0 ? _messages.Count : next);
        }
        TeamEventDefine.MessageListChanged.SendEventMessage(false);
    }

    public void RemoveMessage(int msgId)
    {
        if (msgId != LocalMsgId && _messages.RemoveAll(message => message.MsgId == msgId) > 0)
            TeamEventDefine.MessageListChanged.SendEventMessage(false);
    }

    public bool IsValidMessage(Message message) => !IsObsoleteMessage(message) && message.MsgType switch
    {
        MsgTypes.TEXT or MsgTypes.EMOJI or MsgTypes.TEAM_LEVEL_UP or MsgTypes.DONATE or MsgTypes.WELCOME => true,
        MsgTypes.MEMBER_CHANGE => EventOf(message) is MemberChangeEvent.JOIN or MemberChangeEvent.NEW_OWNER,
        MsgTypes.HELP_REQUEST => !message.GiftsClaimed && (message.SenderId == SelfUserId || CanHelp(message)),
        _ => false,
    };

    public bool IsSelfJoinMessage(Message message) =>
        message.MsgType == MsgTypes.MEMBER_CHANGE && message.SenderId == SelfUserId && EventOf(message) == MemberChangeEvent.JOIN;

    public bool IsObsoleteMessage(Message message) => message.SendTime < SelfJoinTeamTime;

    public Message? GetWelcomeMessage(Message joinMessage) => team.TeamProfile?.WelcomeMessage is not { Length: > 0 } text ? null : new()
    {
        MsgId = LocalMsgId,
        MsgType = MsgTypes.WELCOME,
        SenderName = joinMessage.SenderName,
        SendTime = joinMessage.SendTime,
        Content = Message.ToContent(new MsgWelcome { Text = text }),
    };

    /// <returns>Whether its line is stored.</returns>
    bool OnMemberChange(Message message, bool isOwn)
    {
        var change = EventOf(message);
        if (change == MemberChangeEvent.NEW_OWNER) team.SetTeamLeader(message.SenderId);
        else if (!isOwn) team.OnTeamChanged();
        else if (change == MemberChangeEvent.REMOVE_MEMBER) team.OnLeaveTeam(false);
        else if (change == MemberChangeEvent.JOIN && !team.IsProactivelyJoinTeam && !team.IsJoinedTeam) team.OnJoinTeam(false);
        return change is not (MemberChangeEvent.LEAVE or MemberChangeEvent.REMOVE_MEMBER);
    }

    /// <summary>A listed message is replaced in place, even by one that would not be added. False when nothing has changed.</summary>
    bool Store(Message message, int place)
    {
        var listed = _messages.FindIndex(other => other.MsgId == message.MsgId);
        if (listed >= 0) _messages[listed] = message;
        else if (IsValidMessage(message)) _messages.Insert(place, message);
        else return false;
        return true;
    }

    bool CanHelp(Message message) =>
        message.ConvertContent<MsgHelpRequest>() is { } help && help.Helpers.Count < help.MaxHelp && !help.Helpers.Contains(SelfUserId);

    /// <summary>The player's line has reached the server, but its answer has not come back.</summary>
    static bool IsUnconfirmed(Message line, Message stored) =>
        line.MsgId == LocalMsgId && line.SenderId == stored.SenderId && line.MsgType == stored.MsgType && SaidIn(line) == SaidIn(stored);

    static string? SaidIn(Message line) =>
        line.MsgType == MsgTypes.EMOJI ? line.ConvertContent<MsgEmoji>()?.Emoji : line.ConvertContent<MsgText>()?.Text;

    static MemberChangeEvent? EventOf(Message message) => message.ConvertContent<MsgMemberChange>()?.Event;
}
