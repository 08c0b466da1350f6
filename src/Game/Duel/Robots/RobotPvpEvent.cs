/*
 * Runs the robot's side of a duel as a session of its own, next to the player's. StartMatchmaking
 * sends the request built here and then waits in stages for level data and level start.
 * OnDataReceived sets the flags that those waits poll, and writes scores, time and results into
 * the session's runtime data, which Robot reads.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Server;

namespace Torvik.Quenbar.Duel.Robots;

/// <summary>The robot's session: it searches, connects and plays through the server like a player on another computer.</summary>
public sealed class RobotPvpEvent : PvpEvent
{
    const int HighestTier = 5, LowestClass = 10;
    const float LoadingTime = 2;

    /// <summary>
    /// Neither flag is ever reset, so an instance serves for one match; each Robot creates its own.
    /// </summary>
    bool _isReceivedLevelData;
    bool _isLevelStart;

    /// <summary>True once its match has begun, or has broken off after it was connected.</summary>
    public override async Task<bool> StartMatchmaking()
    {
        if (!await Matchmaking(new(isRobot: true)))
        {
            DisconnectFromServer();
            return false;
        }
        // A lost connection ends this wait as well, or the robot would wait forever for data that
        // no longer comes.
        await Clock.Game.Until(() => _isReceivedLevelData || !IsConnectedToServer);
        // The robot has no scene to load, so it lets a fixed time pass before it reports that it
        // is ready.
        await Clock.Game.Delay(LoadingTime);
        SendSceneReady();
        await Clock.Game.Until(() => _isLevelStart || !IsConnectedToServer);
        return true;
    }

    protected override void OnMatchmakingSuccess() => RestaurantPvpDefine.RobotMatchmakingSuccess.SendEventMessage();

    /// <summary>
    /// Asks for a standing near the player's. The upper bound of the draw is exclusive: class 7
    /// gives 7, 8 or 9, class 10 stays 10, and stars are 1 or 2.
    /// </summary>
    protected override StartMatchmakingRequest GetStartMatchmakingRequestData()
    {
        var (form, random) = (PlayerForm.Current, Game.Current.Random);
        var request = new StartMatchmakingRequest
        {
            UserId = DuelRules.RobotUserId,
            ConfigurationName = GetConfigurationName(),
            Levels = OwnLevelId,
            RestaurantId = OwnRegion,
            MatchingKey = LoginUtils.GetBackendId(),
            UserAttributes = new()
            {
                Rank = Math.Min(form.Tier, HighestTier),
                Division = form.TierClass < LowestClass ? random.Next(form.TierClass, LowestClass) : LowestClass,
                Stars = random.Next(1, 3),
            },
        };
        Log.Info("【机器人】 开始匹配请求数据 " + JsonUtils.SerializeObject(request));
        return request;
    }

    protected override void OnDataReceived(DuelFrame frame, string text, RestaurantPvpRuntimeData data)
    {
        switch (frame.OpCode)
        {
            case DuelOpCodes.SessionEnded:
                DisconnectFromServer();
                data.SetSessionEnd(text);
                break;
            case DuelOpCodes.PlayerDisconnected: data.SetOpponentDisconnectStatus(true); break;
            case DuelOpCodes.LevelData: _isReceivedLevelData = true; break;
            case DuelOpCodes.LevelStart:
                // The ids are stored before the flag goes up, because the flag lets
                // StartMatchmaking return and the game begin.
                data.SetPlayerLogicalIds(text);
                _isLevelStart = true;
                break;
            case DuelOpCodes.LevelEnd:
                data.SetLevelEnd(text);
                // Needs the end data from the line above, as the result is worked out from the
                // scores.
                data.SetPKResultStatus(data.ResultByScores);
                break;
            case DuelOpCodes.TimerTick: data.SetLevelRemainingTime(text); break;
            case DuelOpCodes.LevelScore: data.SetLevelScore(text); break;
            case DuelOpCodes.PlayerAccepted: data.SetPlayerAccepted(text); break;
            case DuelOpCodes.ItemUsed when WireJson.Read<MessageUseItem>(frame.Data) is { } item:
                // The robot's own items are skipped; just those of the other side are announced.
                if (item.LogicalId != data.GetSelfLogicalId()) RestaurantPvpDefine.RobotReceivedSkill.SendEventMessage(item);
                break;
        }
    }
}
