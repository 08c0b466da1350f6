/*
 * Moves chat lines and the pinned notice between the server and the state in TeamManager, where
 * team.Chat holds the lines and TeamNotice the notice. Reading goes through FetchPage, which
 * TeamCatchUp uses as well. Sending has two steps: Write puts a provisional line into the list
 * before the request, and Confirm hands the server's message to the controller once the answer is
 * there. Pushed changes come in through the OnReceived methods.
 */
using System.Globalization;
using Torvik.Quenbar.Common.BasicInformation;
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Protocol;
using static Torvik.Quenbar.Server.ServerHttpApiAsync;

namespace Torvik.Quenbar.Team;

/// <summary>Fetching and writing the team's chat and its notice.</summary>
public static class TeamChat
{
    /// <summary>
    /// TeamCatchUp takes a page with fewer lines than this for the end of the history, so it has to
    /// stay the limit that FetchPage sends.
    /// </summary>
    public const int PageSize = 20;

    /// <summary>A copy of the list, the oldest first.</summary>
    public static List<Message> GetMessages(this TeamManager team) => team.Chat.GetMessages();

    public static void AdditionLocalMessage(this TeamManager team, Message? message) => team.Chat.AddLocalMessage(message);

    public static void OnReceivedMessage(this TeamManager team, Message message) => team.Chat.ReceivedMessage(message);

    public static void RemoveMessage(this TeamManager team, int msgId) => team.Chat.RemoveMessage(msgId);

    /// <summary>
    /// Stores null as an empty notice and sends no event; OnReceivedUpdatePinnedMessage is the one
    /// that tells listeners.
    /// </summary>
    public static void SetTeamNotice(this TeamManager team, string? notice) => team.TeamNotice = notice ?? "";

    public static void OnReceivedUpdatePinnedMessage(this TeamManager team, string? notice)
    {
        // Stored before the event, so that a listener who reads TeamNotice finds the new text.
        team.SetTeamNotice(notice);
        TeamEventDefine.UpdateTeamNotice.SendEventMessage();
    }

    /// <summary>Replaces the list by the newest page. The caller redraws.</summary>
    public static async Task<bool> PullMessageData(this TeamManager team)
    {
        if (await team.FetchPage() is not { } page) return team.Failed();
        team.Chat.SetMessages(page.Messages);
        team.SetTeamNotice(page.PinnedMessage);
        return true;
    }

    /// <summary>Puts an older page in front. False at once when the list begins with the player's joining. The caller redraws.</summary>
    public static async Task<bool> PullMoreMessageData(this TeamManager team)
    {
        if (team.Chat.SelfJoinTeamTime > 0) return false;
        // MinMessageId is the oldest line held, so the page ends just before it and can go in
        // front without overlap.
        if (await team.FetchPage(team.Chat.MinMessageId) is not { } page) return team.Failed();
        team.Chat.InsertMessage(page.Messages);
        team.SetTeamNotice(page.PinnedMessage);
        return true;
    }

    /// <summary>The line is shown at once, and stays after a failure.</summary>
    public static async Task<bool> SendTextMessage(this TeamManager team, string text)
    {
        // Written before the await, which is why the line shows at once; the reference is kept for
        // Confirm.
        var line = team.Write(MsgTypes.TEXT, new MsgText { Text = text });
        var result = await SendTextMessageAsync(new() { UserId = team.SelfUserId, TeamId = team.SelfTeamId, Text = text });
        return team.Confirm(line, result) || team.Failed();
    }

    public static async Task<bool> SendEmojiMessage(this TeamManager team, int emojiId)
    {
        // The same string goes into the local line and the request, and the invariant culture
        // keeps it independent of the device's language.
        var emoji = emojiId.ToString(CultureInfo.InvariantCulture);
        var line = team.Write(MsgTypes.EMOJI, new MsgEmoji { Emoji = emoji });
        var result = await SendEmojiMessageAsync(new() { UserId = team.SelfUserId, TeamId = team.SelfTeamId, Emoji = emoji });
        return team.Confirm(line, result) || team.Failed();
    }

    public static async Task<bool> UpdatePinnedMessage(this TeamManager team, string pinnedMessage)
    {
        var result = await UpdatePinnedMessageAsync(
            new() { UserId = team.SelfUserId, TeamId = team.SelfTeamId, PinnedMessage = pinnedMessage });
        // The notice changes after the server has agreed, so a failure leaves the old one
        // standing.
        if (result == null) return team.Failed();
        team.SetTeamNotice(pinnedMessage);
        return true;
    }

    /// <summary>The newest messages, or those below an id. Null after a failure, and when the player has left the team meanwhile.</summary>
    internal static async Task<GetMessagesResult?> FetchPage(this TeamManager team, int? below = null)
    {
        // The id is remembered across the await. If the player is in team 7 when asking and in
        // none when the answer comes, 7 is compared with -1 and the page is dropped, so it cannot
        // land in another team's list.
        var teamId = team.SelfTeamId;
        // With below = 120 this asks for 20 messages with MsgId 120 and Past true; without it,
        // MsgId is 0 and Past false, which means the newest page.
        var page = await GetMessagesAsync(
            new() { UserId = team.SelfUserId, TeamId = teamId, MsgId = below ?? 0, Past = below != null, Limit = PageSize });
        return teamId == team.SelfTeamId ? page : null;
    }

    static Message Write(this TeamManager team, MsgTypes type, object content)
    {
        // The line carries LocalMsgId until the server has given it a real id, and the server's
        // clock, not the device's, for its time.
        var line = new Message
        {
            MsgId = ChatMessageController.LocalMsgId,
            MsgType = type,
            SenderId = team.SelfUserId,
            SenderName = GameSave.Current.Get<PlayerProfile>().PlayerName,
            SendTime = (int)TimeKit.GetServerUnixTime(),
            Content = Message.ToContent(content),
        };
        team.AdditionLocalMessage(line);
        return line;
    }

    static bool Confirm(this TeamManager team, Message line, SendMessageResult? result)
    {
        // Without an answer the line is left untouched. The false lets the senders go on to
        // Failed.
        if (result != null) team.Chat.ConfirmLocalMessage(line, result.Message);
        return result != null;
    }
}
