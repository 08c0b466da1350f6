/*
 * Takes one side of a duel from the search for an opponent to the connection with its match.
 * Matchmaking drops whatever ran before, installs fresh duel data, lets a TicketSearch obtain a
 * ticket, and then opens an RTSClient to the address in that ticket. The client calls back through
 * the explicit IRTSEventDelegate methods, which compare it with the _client field and pass only
 * the current client's events to the overridable handlers. Replacing or clearing that field is
 * therefore what silences an old connection. Subclasses supply the request, the reaction to a
 * found match and the handling of data.
 */
using System.Globalization;
using System.Text;
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Server;

namespace Torvik.Quenbar.Duel;

/// <summary>One side's way through a duel: the search, and then the connection to its match.</summary>
public interface IPvpEvent
{
    RestaurantPvpRuntimeData? RuntimeData { get; }

    /// <summary>False from the level's end on, although emotes still travel.</summary>
    bool IsConnectedToServer { get; }

    Task<bool> StartMatchmaking();

    void StopMatchmaking();

    void DisconnectFromServer();

    void SendScore(MessageNewScore scoreData);

    void SendSceneReady();

    void SendPlayerStats();

    void SendEmoji(int emojiId);

    void SendSkill(int skillId, float value);

    void OnDispose();
}

/// <summary>What the player's and the robot's session share. Whatever a connection of an earlier search still tells is ignored.</summary>
public abstract class PvpEvent : IPvpEvent, IRTSEventDelegate
{
    /// <summary>
    /// The lowest level id that OwnLevelId reports, whatever the saved progress holds.
    /// </summary>
    const int FirstLevelId = 21001001;

    readonly EventGroup _eventGroup = new();
    RTSClient? _client;
    TicketSearch? _search;

    /// <summary>
    /// Quitting the application drops the connection; the group keeps this subscription until
    /// OnDispose disposes it.
    /// </summary>
    protected PvpEvent() => _eventGroup.Listen<ApplicationEventDefine.ApplicationQuit>(_ => DisconnectFromServer());

    /// <summary>The highest restaurant that the player has finished, at least the first.</summary>
    public static int OwnRegion => Math.Max(Progress.GetMaxPassedRegion(), 1);

    public RestaurantPvpRuntimeData? RuntimeData { get; protected set; }

    /// <summary>
    /// Stricter than IsLoggedIn: either end flag, or missing duel data, makes it false while the
    /// client may still be logged in.
    /// </summary>
    public bool IsConnectedToServer => IsLoggedIn && RuntimeData is { IsLevelEnd: false, IsSessionEnd: false };

    protected static int OwnLevelId => Math.Max(Progress.MaxPassLevelId, FirstLevelId);

    static RestaurantProfile Progress => GameSave.Current.Get<RestaurantProfile>();

    bool IsLoggedIn => _client is { IsConnectedToServer: true };

    public abstract Task<bool> StartMatchmaking();

    /// <summary>
    /// Gives the ticket back through the search, and also disconnects, because the search may
    /// already have led to a connection.
    /// </summary>
    public void StopMatchmaking()
    {
        Log.Notice("[ResPKEvent] 停止匹配");
        _search?.Stop();
        DisconnectFromServer();
    }

    /// <summary>
    /// Does nothing without a client. Once the field is null, later callbacks of the old client
    /// fail the comparison in From and OnDataReceived.
    /// </summary>
    public void DisconnectFromServer()
    {
        _client?.DisconnectFromServer();
        _client = null;
    }

    /// <summary>
    /// Unlike StopMatchmaking, it sends no stop request for a ticket that is already held; it only
    /// makes the search end at its next check.
    /// </summary>
    public void OnDispose()
    {
        _search?.Abandon();
        DisconnectFromServer();
        _eventGroup.Dispose();
    }

    public void SendPlayerStats() => Send(
        DuelOpCodes.PlayerStatistics, new MessagePlayerStatistics { Region = Progress.GetMaxPassedRegion() },
        "向服务器发送玩家状态: PlayerStatistics -> ");

    /// <summary>
    /// Sent without a payload and only before the level's end. The check also guarantees the client
    /// that is used below.
    /// </summary>
    public void SendSceneReady()
    {
        if (!IsConnectedToServer) return;
        Log.Info("[ResPKEvent] 向服务器发送玩家餐厅已准备好: SceneReady");
        _client!.SendEvent(DuelOpCodes.SceneReady, null);
    }

    /// <summary>
    /// Skips negative scores and the score that the server last reported: with 120 reported, 120 is
    /// not sent again, but 135 is. Without duel data, any score from 0 up passes.
    /// </summary>
    public void SendScore(MessageNewScore scoreData)
    {
        if (scoreData.Score >= 0 && scoreData.Score != RuntimeData?.SelfRestaurantScore)
            Send(DuelOpCodes.NewScore, scoreData, "向服务器发送玩家分数: PlayerScore -> ");
    }

    public void SendEmoji(int emojiId)
    {
        if (!IsLoggedIn) return;
        // The own id is known only after a level start or player accepted message has stored its
        // pair; until then the emote is logged and dropped.
        var own = RuntimeData!.GetSelfLogicalId();
        if (own == RestaurantPvpRuntimeData.UnknownId) Log.Info("[ResPKEvent] 向服务器发送玩家表情失败，还没有收到服务器发来的 LogicalId");
        else Send(DuelOpCodes.SendEmoji, new MessageEmoji { LogicalId = own, EmojiId = emojiId }, "向服务器发送玩家表情 Msg = ");
    }

    public void SendSkill(int skillId, float value)
    {
        if (!IsLoggedIn) return;
        var message = new MessageUseItem
        {
            LogicalId = RuntimeData!.GetSelfLogicalId(),
            TargetLogicalId = RuntimeData.GetOpponentLogicalId(),
            ItemId = skillId,
            Value = value,
        };
        Send(DuelOpCodes.UseItem, message, "向服务器发送玩家技能 Msg = ");
    }

    protected static string GetConfigurationName() =>
        RestaurantPvpManager.Instance.IsMatchmakingWithRobot ? DuelRules.PairConfiguration : DuelRules.Configuration;

    /// <summary>
    /// Called inside the try of Matchmaking, so an exception from it counts as a failed search.
    /// </summary>
    protected abstract StartMatchmakingRequest GetStartMatchmakingRequestData();

    /// <summary>
    /// Runs when the ticket is complete but before the connection is opened.
    /// </summary>
    protected abstract void OnMatchmakingSuccess();

    /// <summary>Searches with fresh data and connects to the match; false after a failure or a cancel.</summary>
    protected async Task<bool> Matchmaking(RestaurantPvpRuntimeData data)
    {
        // The old search and connection must go before RuntimeData is replaced, because
        // OnDataReceived hands over whatever data is current, and a late message would land in the
        // new duel.
        _search?.Abandon();
        DisconnectFromServer();
        RuntimeData = data;
        // The local keeps this call on its own search, since another call can replace the field
        // during the awaits below.
        var search = _search = new(data);
        try
        {
            if (!await search.SendStartMatchingRequest(GetStartMatchmakingRequestData())) return false;
            if (!await search.WaitForMatchmaking() || data.MatchmakingTicket is not { } ticket) return false;
            OnMatchmakingSuccess();
            Log.Info("[ResPKEvent] 开始链接服务器 " + search.GetMatchmakingTicketString());
            // The port arrives as text; one that is no number throws, and the search ends as
            // failed in the catch below.
            return await ConnectToServer(ticket.IpAddress, int.Parse(ticket.Port, CultureInfo.InvariantCulture), ticket.PlayerSessionId);
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            // Failures of the request, the parsing and the connecting all end here, whereas an
            // OperationCanceledException passes on to the caller.
            Mistakes.Report($"[ResPKEvent] 匹配失败, 失败原因: {error}");
            return false;
        }
    }

    protected virtual void OnOpenEvent() => Log.Notice("[ResPKEvent] OnOpenEvent 事件");

    protected virtual void OnCloseEvent() => Disconnect(nameof(OnCloseEvent));

    protected virtual void OnConnectionErrorEvent() => Disconnect(nameof(OnConnectionErrorEvent));

    protected virtual void OnLoginFailedEvent() => Disconnect(nameof(OnLoginFailedEvent));

    protected virtual void OnLoginEvent()
    {
        Log.Notice("[ResPKEvent] OnLoginEvent 事件");
        SendPlayerStats();
    }

    /// <summary>An error in it is logged, and the message is dropped.</summary>
    protected abstract void OnDataReceived(DuelFrame frame, string text, RestaurantPvpRuntimeData data);

    void IRTSEventDelegate.OnOpenEvent(object sender, EventArgs args, RTSClient client) => From(client, OnOpenEvent);

    void IRTSEventDelegate.OnCloseEvent(object sender, EventArgs args, RTSClient client) => From(client, OnCloseEvent);

    void IRTSEventDelegate.OnConnectionErrorEvent(object sender, Exception args, RTSClient client) => From(client, OnConnectionErrorEvent);

    void IRTSEventDelegate.OnLoginEvent(object sender, EventArgs args, RTSClient client) => From(client, OnLoginEvent);

    void IRTSEventDelegate.OnLoginFailedEvent(object sender, EventArgs args, RTSClient client) => From(client, OnLoginFailedEvent);

    /// <summary>
    /// The sender is compared before anything is decoded, so a frame from a dropped connection
    /// cannot touch the current duel data. The handler gets both the frame and its UTF-8 text.
    /// </summary>
    void IRTSEventDelegate.OnDataReceived(object sender, DuelFrame args, RTSClient client)
    {
        if (client != _client) return;
        try { OnDataReceived(args, Encoding.UTF8.GetString(args.Data), RuntimeData!); }
        catch (Exception error) { Mistakes.Report($"[ResPKEvent] OnDataReceived Error: {error}"); }
    }

    /// <summary>
    /// The gate for events that carry no data: it runs the handler only when the event comes from
    /// the client in use.
    /// </summary>
    void From(RTSClient client, Action handle)
    {
        if (client == _client) handle();
    }

    void Disconnect(string cause)
    {
        Log.Notice($"[ResPKEvent] {cause} 事件");
        DisconnectFromServer();
    }

    async Task<bool> ConnectToServer(string ipAddress, int port, string playerSessionId)
    {
        // The field is set before the await, so that events raised while connecting already pass
        // the comparison in From.
        _client = new(this);
        if (await _client.ConnectToServer(ipAddress, port, playerSessionId)) return true;
        Log.Notice("[ResPKEvent] 链接服务器失败");
        return false;
    }

    /// <summary>
    /// Tests only that a client exists; callers that need a login or a running level check it
    /// first. The ASCII decoding serves the log alone, where other bytes show as question marks,
    /// and the payload is sent unchanged.
    /// </summary>
    void Send(int opCode, object message, string line)
    {
        if (_client == null) return;
        var payload = WireJson.Write(message);
        Log.Verbose("[ResPKEvent] " + line + Encoding.ASCII.GetString(payload));
        _client.SendEvent(opCode, payload);
    }
}
