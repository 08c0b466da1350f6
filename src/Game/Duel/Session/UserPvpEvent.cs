/*
 * Runs the player's side of a duel on top of PvpEvent: it builds the search request from the saved
 * profile and turns connection events and server messages into game events. Where a message
 * changes the duel data, the change is stored before the event is sent, so that listeners read the
 * new state. OnDataReceived chooses the action by op code, and the base class catches what it
 * throws. Duel data can also be created without a search, to show a made-up result.
 */
using System.Text.Json;
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Server;

namespace Torvik.Quenbar.Duel;

/// <summary>The player's session: it stores what arrives, and then tells the windows and the level.</summary>
public sealed class UserPvpEvent : PvpEvent
{
    public override Task<bool> StartMatchmaking() => Matchmaking(new(isRobot: false));

    public void CreateRuntimeData() => RuntimeData = new(isRobot: false);

    /// <summary>
    /// Without the data IsConnectedToServer is false, even while the client is logged in.
    /// </summary>
    public void ClearRuntimeData() => RuntimeData = null;

    public void InitRestaurantTournamentResultTestData(int selfScore, int opponentScore)
    {
        CreateRuntimeData();
        RuntimeData!.InitRestaurantTournamentResultTestData(selfScore, opponentScore);
    }

    public static int GetMatchmakingScore() => RestaurantPvpProfile.Current.UserEloRatingScore;

    public static int GetMatchmakingRanking() => RestaurantPvpProfile.Current.GetSelfTierData().Tier;

    protected override StartMatchmakingRequest GetStartMatchmakingRequestData()
    {
        // Profile and request use the word rank differently: the profile's Tier goes out as Rank,
        // and its Rank as LegendRank. The two scores differ as well: the request's own is the Elo
        // score, the one among the attributes the tier score.
        var tier = RestaurantPvpProfile.Current.GetSelfTierData();
        var request = new StartMatchmakingRequest
        {
            UserId = LoginUtils.GetBackendId(),
            ConfigurationName = GetConfigurationName(),
            Score = GetMatchmakingScore(),
            UserAttributes = new()
            {
                Rank = tier.Tier,
                Division = tier.TierClass,
                Stars = tier.TierStar,
                LegendRank = tier.Rank,
                Score = tier.Score,
            },
            Levels = OwnLevelId,
            Ranking = GetMatchmakingRanking(),
            RestaurantId = OwnRegion,
            MatchingKey = RestaurantPvpManager.Instance.IsMatchmakingWithRobot ? LoginUtils.GetBackendId() : null,
        };
        Log.Info("[ResPKEvent] 开始匹配请求数据 " + JsonUtils.SerializeObject(request));
        return request;
    }

    /// <summary>
    /// The connection is not open yet at this point, so anything a listener tries to send is
    /// dropped.
    /// </summary>
    protected override void OnMatchmakingSuccess() => RestaurantPvpDefine.MatchmakingSuccess.SendEventMessage();

    protected override void OnOpenEvent()
    {
        base.OnOpenEvent();
        RestaurantPvpDefine.OnOpenEvent.SendEventMessage();
    }

    protected override void OnCloseEvent()
    {
        // The base class disconnects first, so listeners already find IsConnectedToServer false.
        base.OnCloseEvent();
        RestaurantPvpDefine.OnCloseEvent.SendEventMessage();
    }

    /// <summary>
    /// Also called by ReceiveLevel when the level cannot be played, so listeners cannot take it for
    /// a network failure alone.
    /// </summary>
    protected override void OnConnectionErrorEvent()
    {
        base.OnConnectionErrorEvent();
        RestaurantPvpDefine.OnConnectionErrorEvent.SendEventMessage();
    }

    protected override void OnLoginEvent()
    {
        // The base class sends the player's statistics before listeners hear of the login.
        base.OnLoginEvent();
        RestaurantPvpDefine.OnLoginEvent.SendEventMessage();
    }

    protected override void OnLoginFailedEvent()
    {
        base.OnLoginFailedEvent();
        RestaurantPvpDefine.OnLoginFailedEvent.SendEventMessage();
    }

    protected override void OnDataReceived(DuelFrame frame, string text, RestaurantPvpRuntimeData data)
    {
        // Op codes without a line are dropped here, so a new case in the switch needs an entry in
        // LineOf too. Ping has a line but no case, and is therefore only logged.
        if (LineOf(frame.OpCode) is not { } line) return;
        Log.Verbose($"[ResPKEvent] 收到服务器{line}{RTSClient.WithoutSecrets(text)}, 发送者{frame.Sender} OpCode:{frame.OpCode}");
        switch (frame.OpCode)
        {
            case DuelOpCodes.SessionEnded:
                // Disconnecting first makes the session ignore whatever this client still reports;
                // the data came as a parameter and can still be written.
                DisconnectFromServer();
                data.SetSessionEnd(text);
                RestaurantPvpDefine.ReceivedSessionEnd.SendEventMessage();
                break;
            case DuelOpCodes.PlayerDisconnected:
                data.SetOpponentDisconnectStatus(true);
                RestaurantPvpDefine.ReceivedDisconnect.SendEventMessage();
                break;
            // Only the first playable level is taken; a further one matches no case, so the level
            // cannot change during play.
            case DuelOpCodes.LevelData when data.LevelEntry == null:
                ReceiveLevel(text, data);
                break;
            case DuelOpCodes.LevelStart:
                // The ids come before the event, because a listener that sends an emote needs the
                // own id.
                data.SetPlayerLogicalIds(text);
                RestaurantPvpDefine.ReceivedLevelStart.SendEventMessage();
                break;
            case DuelOpCodes.LevelEnd:
                data.SetLevelEnd(text);
                RestaurantPvpDefine.ReceivedLevelEnd.SendEventMessage();
                break;
            // A late tick would overwrite the 0 that SetLevelEnd stored.
            case DuelOpCodes.TimerTick when !data.IsLevelEnd:
                data.SetLevelRemainingTime(text);
                RestaurantPvpDefine.ReceivedLevelTick.SendEventMessage();
                break;
            // A late score would likewise replace the final scores that came with the level's end.
            case DuelOpCodes.LevelScore when !data.IsLevelEnd:
                data.SetLevelScore(text);
                RestaurantPvpDefine.ReceivedPlayerScore.SendEventMessage();
                break;
            case DuelOpCodes.Emoji:
                // The event goes out even when the emote was refused; listeners find the emote to
                // show in WaitDisplayOpponentEmoji.
                data.SetPlayerEmoji(text);
                RestaurantPvpDefine.ReceivedPlayerEmoji.SendEventMessage();
                break;
            case DuelOpCodes.PlayerAccepted:
                // Only stores the pair; no event tells of it.
                data.SetPlayerAccepted(text);
                break;
            // Read from the raw bytes; a message that yields null matches no case and is ignored.
            case DuelOpCodes.ItemUsed when WireJson.Read<MessageUseItem>(frame.Data) is { } item:
                // A skill under the own id is this side's own use coming back, so only the others'
                // skills are passed on.
                if (item.LogicalId != data.GetSelfLogicalId()) RestaurantPvpDefine.ReceivedSkill.SendEventMessage(item);
                break;
        }
    }

    /// <summary>No second level will come, so one that cannot be played ends the duel like a broken line.</summary>
    void ReceiveLevel(string text, RestaurantPvpRuntimeData data)
    {
        // The level is assigned only after it has been read, so a failure leaves LevelEntry null.
        try { data.SetLevelData(text); }
        catch (JsonException)
        {
            // Disconnects and tells the listeners; throwing again then lets the base class log the
            // cause and skips the level event below.
            OnConnectionErrorEvent();
            throw;
        }
        RestaurantPvpDefine.ReceivedLevelData.SendEventMessage();
    }

    /// <summary>
    /// Null marks an op code that this session does not handle.
    /// </summary>
    static string? LineOf(int opCode) => opCode switch
    {
        DuelOpCodes.SessionEnded => "结束会话消息: ",
        DuelOpCodes.PlayerDisconnected => "其他玩家断开链接消息: ",
        DuelOpCodes.LevelData => "关卡数据消息: ",
        DuelOpCodes.LevelStart => "玩家开始关卡消息:",
        DuelOpCodes.LevelEnd => "关卡结束消息:",
        DuelOpCodes.TimerTick => "玩家计时消息:",
        DuelOpCodes.LevelScore => "玩家分数消息: ",
        DuelOpCodes.Emoji => "玩家表情消息: ",
        DuelOpCodes.PlayerAccepted => "玩家接受消息: ",
        DuelOpCodes.ItemUsed => "玩家技能消息: ",
        DuelOpCodes.Ping => "PING消息: ",
        _ => null,
    };
}
