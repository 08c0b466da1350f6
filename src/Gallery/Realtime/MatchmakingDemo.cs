/*
 * Lets a developer search for a duel by hand, connect to the server that was found and play a tiny
 * level there. The Start button runs StartMatchmaking, which requests a ticket, polls it until it
 * leaves the queue and then opens an RTSClient with this scene as its delegate. From then on the
 * client's events drive the scene: login sends the player's statistics, and incoming frames
 * create, start and update a MatchmakingLevel. MatchmakingTicket is shared state: the polling loop
 * reads it, Stop clears it, and the level uses it to tell the player from the opponent.
 */
using System.Globalization;
using System.Text;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Server;

namespace Torvik.Quenbar.Gallery.Realtime;

/// <summary>
/// A developer's scene: a whole matchmaking by hand, and then the connection to the duel that it found.
/// Our server passes the older codes over, so the scene sends and understands the duel's codes beside them.
/// </summary>
public sealed class MatchmakingDemo : IRTSEventDelegate
{
    const float PollTime = 3;

    readonly Button _buttonStartMatchmaking;
    readonly Button _buttonStopMatchmaking;
    readonly Text _textMatchmakingStatus;
    readonly Showcase _show;
    readonly EventGroup _events = new();

    public MatchmakingDemo(Showcase show)
    {
        _show = show;
        var board = new TestBoard(show, "Matchmaking", top: 260, rows: 3);
        _buttonStartMatchmaking = board.AddButton("ButtonStartMatchmaking", "Start", () => Work.Start(StartMatchmaking));
        _buttonStopMatchmaking = board.AddButton("ButtonStopMatchmaking", "Stop", () => Work.Start(StopMatchmaking), isEnabled: false);
        _textMatchmakingStatus = board.AddText("TextMatchmakingStatus");
        // The lambda looks up Client when the game quits, so it also closes a connection made long
        // after this constructor ran, and does nothing if there was none.
        _events.Listen<EventDefine.ApplicationEventDefine.ApplicationQuit>(_ => Client?.DisconnectFromServer());
    }

    /// <summary>
    /// Null before a search and after Stop. PollingMatchmakingStatus takes null as its signal to
    /// end.
    /// </summary>
    public MatchmakingTicket? MatchmakingTicket { get; private set; }

    public RTSClient? Client { get; private set; }

    public MatchmakingLevel? Level { get; private set; }

    public string Status { get => _textMatchmakingStatus.Value; private set => _textMatchmakingStatus.Value = value; }

    public void OnLoginEvent(object sender, EventArgs args, RTSClient client)
    {
        // The same JSON goes out under the older code and under the duel's own code.
        var json = WireJson.ToNodeAsDeclared(new MessagePlayerStatistics { Region = 1 }).ToJsonString();
        client.SendEvent((int)MsgOpCode.CMsgPlayerProfile, Encoding.ASCII.GetBytes(json));
        client.SendEvent(DuelOpCodes.PlayerStatistics, Encoding.ASCII.GetBytes(json));
        Log.Info($"[RTS客户端] 向服务器发送消息: {MsgOpCode.CMsgPlayerProfile}, {json}");
    }

    public void OnDataReceived(object sender, DuelFrame args, RTSClient client)
    {
        // Older and newer codes are brought to one set first, so the cases below need to test just
        // one code for each message.
        var (code, text) = (OlderCodeOf(args.OpCode), Encoding.UTF8.GetString(args.Data));
        Log.Info($"[RTS客户端] 收到服务器消息: 发送者{args.Sender} 操作码:{code} 数据:{RTSClient.WithoutSecrets(text)}");
        // Level is null until a setting message has arrived, so a timer or start message that
        // comes earlier is dropped. A start message without readable ids still begins the level,
        // with an empty list.
        if (code == MsgOpCode.SMsgMatchUpdate) Level?.ShowTimer(text);
        else if (code == MsgOpCode.SMsgMatchStart) Level?.Begin(WireJson.Read<MessageLevelStart>(args.Data)?.LogicalIds ?? []);
        else if (code == MsgOpCode.SMsgMatchSetting) LoadLevel(text);
    }

    /// <summary>
    /// A number outside the three cases is cast as it is. The cast doesn't throw for an unknown
    /// number; OnDataReceived then logs it and matches no case.
    /// </summary>
    static MsgOpCode OlderCodeOf(int opCode) => opCode switch
    {
        DuelOpCodes.LevelData => MsgOpCode.SMsgMatchSetting,
        DuelOpCodes.LevelStart => MsgOpCode.SMsgMatchStart,
        DuelOpCodes.TimerTick => MsgOpCode.SMsgMatchUpdate,
        _ => (MsgOpCode)opCode,
    };

    /// <summary>The server heeds "ready" only after it has dealt the level.</summary>
    void LoadLevel(string levelData)
    {
        Log.Info("[RTS客户端] 加载关卡数据: " + levelData);
        // A repeated level message keeps the existing board and score, but Start reports ready
        // again.
        Level ??= new(_show, this);
        Level.Start();
    }

    async Task StartMatchmaking()
    {
        Log.Info("[RTS客户端] 开始匹配");
        // Switched off before the first await, so that a second tap can't begin another search
        // while the request is under way.
        _buttonStartMatchmaking.Touchable = false;
        var request = new StartMatchmakingRequest { Trophy = 999, League = 3, Score = 10, RestaurantId = 1 };
        request.UserId = LoginUtils.GetBackendId();
        MatchmakingTicket = (await ServerHttpApiAsync.StartMatchmakingAsync(request))?.MatchmakingTicket;
        if (MatchmakingTicket == null)
        {
            Log.Warning("[RTS客户端] 发送匹配请求失败");
            Fail("发送匹配请求失败");
            return;
        }
        _buttonStopMatchmaking.Touchable = true;
        Status = $"匹配中, 预计匹配时间: {MatchmakingTicket.EstimatedWaitTime}秒";
        // The polled ticket replaces the first one, as it carries the address, port and player
        // session for the connection. After a stop it is null, which leads to Fail with the
        // fallback text and makes Start touchable again.
        MatchmakingTicket = await PollingMatchmakingStatus();
        if (MatchmakingTicket is { Status: MatchmakingStatus.COMPLETED } found) await ConnectToServer(found);
        else Fail("匹配失败， 失败原因: " + (MatchmakingTicket?.Status ?? "无法获取匹配状态"));
    }

    /// <summary>Null when the search was stopped.</summary>
    async Task<MatchmakingTicket?> PollingMatchmakingStatus()
    {
        while (true)
        {
            // Waits by the game's clock before each query. Stop is noticed after this wait, so up
            // to 3 seconds can pass before the loop ends.
            await Clock.Game.Delay(PollTime);
            if (MatchmakingTicket == null) return null;
            Status = "匹配状态查询中......";
            // A failed query isn't the end of the search: the loop waits and asks again, with no
            // limit on the tries. The answers QUEUED, null, COMPLETED take three waits, 9 seconds
            // in all, besides the queries.
            if (await ServerHttpApiAsync.GetMatchmakingStatusAsync(new() { TicketId = MatchmakingTicket.TicketId }) is not { } answer)
                continue;
            Status = "匹配状态: " + answer.Status;
            if (answer.Status != MatchmakingStatus.QUEUED) return answer;
        }
    }

    async Task ConnectToServer(MatchmakingTicket ticket)
    {
        _buttonStopMatchmaking.Touchable = false;
        Status = $"匹配成功，开始连接服务器：{ticket.IpAddress}:{ticket.Port}";
        // Client is set before the await because Level.Start sends through this property; were it
        // still null when the level arrives, the ready messages would be skipped silently.
        Client = new(this);
        // The ticket holds the port as text. Anything but a whole number throws here, before a
        // connection is tried.
        var port = int.Parse(ticket.Port, CultureInfo.InvariantCulture);
        Status = await Client.ConnectToServer(ticket.IpAddress, port, ticket.PlayerSessionId) ? "连接服务器成功" : "连接服务器失败";
    }

    async Task StopMatchmaking()
    {
        Log.Info("[RTS客户端] 停止匹配");
        _buttonStopMatchmaking.Touchable = false;
        if (MatchmakingTicket is not { } ticket) return;
        // Cleared before the request is awaited, so that the polling loop can see the stop
        // meanwhile. The local copy keeps the id that the request needs.
        MatchmakingTicket = null;
        Status = "";
        if (await ServerHttpApiAsync.StopMatchmakingAsync(new() { TicketId = ticket.TicketId }) == null)
            Log.Warning("[RTS客户端] 发送停止匹配请求失败");
    }

    /// <summary>
    /// The one place that makes Start touchable again; after a match is found, it stays off.
    /// </summary>
    void Fail(string status)
    {
        Status = status;
        _buttonStartMatchmaking.Touchable = true;
    }
}

/// <summary>The demo's level: a button that scores once the server has begun the match.</summary>
public sealed class MatchmakingLevel
{
    readonly MatchmakingDemo _demo;
    /// <summary>
    /// Session ids by logical id, filled when the match begins. They decide whose score text a
    /// logical id belongs to.
    /// </summary>
    readonly Dictionary<int, string> _sessionIds = [];
    readonly Text _textGameStart;
    readonly Text _textTimer;
    readonly Text _textPlayerScore;
    readonly Text _textOpponentScore;

    public MatchmakingLevel(Showcase show, MatchmakingDemo demo)
    {
        _demo = demo;
        var board = new TestBoard(show, "Level", top: 1060, rows: 5);
        _textGameStart = board.AddText("TextGameStart", "Go!");
        _textGameStart.Visible = false;
        _textTimer = board.AddText("TextTimer");
        _textPlayerScore = board.AddText("TextPlayerScore", "0");
        _textOpponentScore = board.AddText("TextOpponentScore", "0");
        board.AddButton("ButtonScore", "Score", OnButtonScoreClick);
    }

    public int Score { get; private set; }

    /// <summary>
    /// The visibility of "Go!" is the state itself, so hiding that text would also stop the
    /// scoring.
    /// </summary>
    public bool HasBegun => _textGameStart.Visible;

    public void Start()
    {
        Log.Info("[RTS客户端] 向服务器发送消息: PlayerReady");
        _demo.Client?.SendEvent((int)MsgOpCode.CMsgPlayerReady, null);
        _demo.Client?.SendEvent(DuelOpCodes.SceneReady, null);
    }

    public void ShowTimer(string text) => _textTimer.Value = text;

    public void Begin(List<PlayerLogicalId> logicalIds)
    {
        _textGameStart.Visible = true;
        UpdatePlayerLogicalIds(logicalIds);
    }

    /// <summary>
    /// An id that is already known gets its new session, and ids missing from the list keep theirs.
    /// </summary>
    public void UpdatePlayerLogicalIds(List<PlayerLogicalId> logicalIds)
    {
        foreach (var player in logicalIds) _sessionIds[player.LogicalId] = player.PlayerSessionId;
    }

    /// <summary>
    /// The null test matters: without it, an unknown player would count as this one whenever there
    /// is no ticket, since null equals null.
    /// </summary>
    public bool IsPlayerSessionId(string? sessionId) => sessionId != null && sessionId == _demo.MatchmakingTicket?.PlayerSessionId;

    /// <summary>
    /// If id 1 has the ticket's session, it gets the player's text; id 2 with another session, or
    /// an id never announced, gets the opponent's.
    /// </summary>
    public Text GetScoreTextByPlayerLogicalId(int logicalId) =>
        IsPlayerSessionId(_sessionIds.GetValueOrDefault(logicalId)) ? _textPlayerScore : _textOpponentScore;

    void OnButtonScoreClick()
    {
        // Taps before the start are ignored. The score is counted here and not sent to the server.
        if (HasBegun) _textPlayerScore.Value = $"{++Score}";
    }
}
