/*
 * Keeps each team's messages and notice in the database and pushes changes to the members' open
 * channels. A message is built by From, gets its id and time in Store, and is then handed to the
 * channel by Post; Change rewrites the content of a stored one and pushes it again. Reading goes
 * through Newest, for a page as well as for a single message. The request handlers check
 * membership or ownership before they touch a team, while From, Store, Post and Change leave that
 * check to their callers.
 */
using System.Text;
using System.Text.Json.Nodes;

namespace Torvik.Quenbar.Hosting;

/// <summary>A team's messages and its notice.</summary>
sealed class TeamChat : TeamFeature
{
    /// <summary>
    /// Counted in digits, since SendEmoji accepts nothing else.
    /// </summary>
    const int LongestEmoji = 9;

    /// <summary>The gift of a new level is each reader's own; any other is gone when somebody has it.</summary>
    const string Select =
        """
        SELECT m.id, m.type, m.sender, m.sender_name AS Name, m.receiver, m.content, m.gifts, m.sent,
            (SELECT COUNT(*) FROM team_claims c WHERE c.message = m.id AND (m.type <> @levelUp OR c.player = @Player)) AS Claims
        FROM team_messages m WHERE m.team = @team AND m.id < @below ORDER BY m.id DESC LIMIT @limit
        """;

    public override void Map(Routes routes)
    {
        routes.Map<GetMessagesRequest, GetMessagesResult>(ApiCalls.GetMessages, GetMessages);
        routes.Map<SendTextMessageRequest, SendMessageResult>(ApiCalls.SendTextMessage, SendText);
        routes.Map<SendEmojiMessageRequest, SendMessageResult>(ApiCalls.SendEmojiMessage, SendEmoji);
        routes.Map<UpdatePinnedMessageRequest, ResultEmpty>(ApiCalls.UpdatePinnedMessage, Pin);
    }

    /// <summary>A message of the call's player that is not stored yet.</summary>
    public static Message From(Call call, MsgTypes type, object? content = null) => new()
    {
        MsgType = type,
        SenderId = call.Player,
        SenderName = call.Db.ExecuteScalar<string>("SELECT display_name FROM players WHERE id = @Player", new { call.Player })!,
        Content = content == null ? null : WireJson.ToNode(content),
    };

    /// <summary>Gives the message its id and time.</summary>
    public static void Store(Call call, int team, Message message)
    {
        // Id and time are set on the object that was passed in, so the caller can push or return
        // that same object afterwards. Content must be set by then: From leaves it null when it
        // gets none, and the serialising below would throw.
        message.MsgId = call.NextId("team_messages");
        message.SendTime = call.Now;
        call.Db.Execute(
            """
            INSERT INTO team_messages (id, team, type, sender, sender_name, receiver, content, gifts, sent)
            VALUES (@MsgId, @team, @MsgType, @SenderId, @SenderName, @ReceiverId, @content, @gifts, @SendTime)
            """,
            new
            {
                message.MsgId,
                team,
                message.MsgType,
                message.SenderId,
                message.SenderName,
                message.ReceiverId,
                content = message.Content!.ToJsonString(),
                gifts = Encoding.UTF8.GetString(WireJson.Write(message.Gifts)),
                message.SendTime,
            });
    }

    /// <summary>A message of the caller's team.</summary>
    public static Message Get(Call call, int team, int id)
    {
        // Checked before the search, so an outsider gets the same answer whether or not the
        // message exists.
        call.RequireMember(team);
        // Asks for the newest message below id + 1, which is the wanted one if the team has it. If
        // 12 is missing the query may return 11, which Find then rejects. Adding 1L makes the sum
        // a long, so even int.MaxValue does not overflow.
        return Newest(call, team, id + 1L, 1).Find(message => message.MsgId == id) ?? throw new Refusal("No such message");
    }

    public SendMessageResult Post(Call call, int team, Message message)
    {
        // Has to precede Push, which serialises the message at once and would otherwise send it
        // without id and time.
        Store(call, team, message);
        Channel.Push(call, team, new WebSocketMessage { Payload = message });
        return new() { Message = message };
    }

    /// <summary>Stores another content and pushes the message again.</summary>
    public void Change(Call call, int team, Message message, object content)
    {
        // The object is changed first, so that the stored text and the pushed message come from
        // the same content.
        message.Content = WireJson.ToNode(content);
        // Only the content is rewritten; id, time, sender and gifts keep their stored values.
        call.Db.Execute(
            "UPDATE team_messages SET content = @content WHERE id = @MsgId",
            new { message.MsgId, content = message.Content.ToJsonString() });
        Channel.Push(call, team, new WebSocketMessage { Payload = message });
    }

    public SendMessageResult SendEmoji(Call call, SendEmojiMessageRequest request)
    {
        call.RequireMember(request.TeamId);
        var emoji = Require.Text(request.Emoji, 1, LongestEmoji, "the emoji");
        // Only the digits 0 to 9 pass: char.IsDigit would also let through digits of other
        // scripts.
        if (!emoji.All(char.IsAsciiDigit)) throw new Refusal("An emoji is a number");
        return Post(call, request.TeamId, From(call, MsgTypes.EMOJI, new MsgEmoji { Emoji = emoji }));
    }

    SendMessageResult SendText(Call call, SendTextMessageRequest request)
    {
        call.RequireMember(request.TeamId);
        var text = Require.Line(request.Text, 1, TeamTextLimits.Line, "the text");
        return Post(call, request.TeamId, From(call, MsgTypes.TEXT, new MsgText { Text = text }));
    }

    ResultEmpty Pin(Call call, UpdatePinnedMessageRequest request)
    {
        call.RequireOwner(request.TeamId);
        // The minimum of 0 allows an empty notice, which is how an owner removes it.
        var notice = Require.Line(request.PinnedMessage, 0, TeamTextLimits.Notice, "the notice");
        call.Db.Execute("UPDATE teams SET notice = @notice WHERE id = @TeamId", new { notice, request.TeamId });
        // The notice is not a message: it lives in the teams table and is pushed as a record of
        // its own type, so it never shows up in Newest.
        Channel.Push(call, request.TeamId, new WebSocketUpdatePinnedMessage { Payload = notice });
        return new();
    }

    /// <summary>The newest come first: of a player who has joined twice, the game takes the first line that it meets.</summary>
    static GetMessagesResult GetMessages(Call call, GetMessagesRequest request)
    {
        call.RequireMember(request.TeamId);
        return new()
        {
            Messages = Newest(call, request.TeamId, Below(request.MsgId, request.Past), Page(request.Limit)),
            PinnedMessage = call.Db.ExecuteScalar<string>("SELECT notice FROM teams WHERE id = @TeamId", new { request.TeamId })!,
        };
    }

    /// <summary>
    /// Returns messages with ids strictly less than below, highest first. The levelUp value decides
    /// whose claims count: a claim by another member leaves a TEAM_LEVEL_UP gift open for this
    /// reader, but marks any other gift as claimed.
    /// </summary>
    static List<Message> Newest(Call call, int team, long below, int limit) =>
    [
        .. call.Db.Query<Row>(Select, new { team, below, limit, call.Player, levelUp = MsgTypes.TEAM_LEVEL_UP })
            .Select(row => new Message
            {
                MsgId = row.Id,
                MsgType = (MsgTypes)row.Type,
                SenderId = row.Sender,
                SenderName = row.Name,
                ReceiverId = row.Receiver,
                Content = JsonNode.Parse(row.Content)!.AsObject(),
                Gifts = WireJson.Read<List<RewardData>>(Encoding.UTF8.GetBytes(row.Gifts))!,
                SendTime = row.Sent,
                GiftsClaimed = row.Claims > 0,
            }),
    ];

    /// <summary>
    /// Holds one row of Select as the database gives it: the type as a number, content and gifts as
    /// JSON text. Newest turns these into the enum and objects. A new column needs a property whose
    /// name matches its name or alias.
    /// </summary>
    sealed class Row
    {
        public int Id { get; init; }
        public int Type { get; init; }
        public string Sender { get; init; } = "";
        public string Name { get; init; } = "";
        public string Receiver { get; init; } = "";
        public string Content { get; init; } = "";
        public string Gifts { get; init; } = "";
        public int Sent { get; init; }
        public int Claims { get; init; }
    }
}
