/*
 * Decides when the profile's season and standing are due, asks the server for them and writes the
 * answers into the profile. A season passes through Fetch, OnServerDataFetched and
 * UpdateLocalData; a standing passes through GetServerUserData, Accept and CheckUpdateUserData,
 * which may answer by uploading the local one. The season has to be applied first, because
 * requests for the standing carry profile.EventId and Accept drops an answer for another number. A
 * change of season runs through profile.ClearData, which calls back into ClearTempData here.
 */
using System.Globalization;
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Server;
using Torvik.Quenbar.UI.RedPoints;

namespace Torvik.Quenbar.Duel;

/// <summary>Keeps the duel profile in step with the server: which season runs, and where the player stands in it.</summary>
public sealed class DuelSeason(RestaurantPvpProfile profile)
{
    const int MaxPassLvl = 100;
    const int NoEvent = -1;
    static readonly TimeSpan FreshFor = TimeSpan.FromMinutes(600);

    /// <summary>
    /// Set when a season is applied; ClearTempData leaves it alone and forces a new question
    /// through IsSuccessfullyFetchedData instead.
    /// </summary>
    DateTime _lastUpdateTime;
    /// <summary>
    /// Renewed by Accept, so an accepted upload postpones the next question about the standing just
    /// as a download does.
    /// </summary>
    DateTime _lastGetUserDataTime;

    /// <summary>The server has told the season since the game started.</summary>
    public bool IsSuccessfullyFetchedData { get; private set; }

    /// <summary>
    /// Written by both the season's answer and the standing's; profile.GetStatus reads it only once
    /// the season has ended.
    /// </summary>
    public EventStatus ServerEventStatus { get; private set; }

    public CookingPvpConfig? Config { get; private set; }

    /// <summary>A season that was fetched ahead of its time.</summary>
    public InGameEvent? TempInGameEvent { get; private set; }

    /// <summary>
    /// Duration drops the sign, so a stamp more than ten hours in the future, left by a clock that
    /// was set back, is stale too. Exactly 600 minutes still counts as fresh.
    /// </summary>
    static bool IsStale(DateTime time) => (TimeKit.GetServerTimeUtc() - time).Duration() > FreshFor;

    /// <summary>A season that has run out is asked for at once: the next one may have begun.</summary>
    public bool NeedUpdateData() => !IsSuccessfullyFetchedData || IsStale(_lastUpdateTime) || profile.GetEndRemainTime() <= TimeSpan.Zero;

    /// <summary>Fetches what is due: first the season, then the standing, which needs the season's number.</summary>
    /// <param name="changed">Called after each answer that was applied.</param>
    public void Refresh(Action changed) => GetServerActivityData(() =>
    {
        // Runs before the standing is asked for, and again once that is accepted or still fresh,
        // so the callback must bear being called twice in one refresh.
        changed();
        CheckGetServerUserData(changed);
    });

    /// <param name="known">Called when the season is up to date; not after a failure.</param>
    public void GetServerActivityData(Action? known = null)
    {
        if (!NeedUpdateData())
        {
            known?.Invoke();
            return;
        }

        // GetEventId gives the held number only while a joined season has its reward outstanding,
        // otherwise -1, the same value as NoEvent.
        Fetch(profile.GetEventId(), season =>
        {
            OnServerDataFetched(season);
            if (season != null) known?.Invoke();
        });
    }

    /// <summary>
    /// Only parks the answer in TempInGameEvent; the profile stays as it is until
    /// TryUseNewInGameEvent. The callback also runs after a failure, with TempInGameEvent null.
    /// </summary>
    public void GetNewEvent(Action? callBack)
    {
        TempInGameEvent = null;
        Fetch(NoEvent, season =>
        {
            TempInGameEvent = season;
            callBack?.Invoke();
        });
    }

    public bool TryUseNewInGameEvent()
    {
        if (TempInGameEvent is not { } next || next.EventId == profile.EventId) return false;
        // The number differs here, so applying it clears TempInGameEvent by way of ClearData, and
        // a second call returns false.
        OnServerDataFetched(next);
        return true;
    }

    /// <summary>
    /// Hands over null both for a failed request and for an answer without this activity, so
    /// callers cannot tell the two apart.
    /// </summary>
    void Fetch(int heldEventId, Action<InGameEvent?> answered)
    {
        var (name, player) = (profile.ActivityName, LoginUtils.GetBackendId());
        Log.Info($"[RestaurantPvp] Asking for the season: {name}, EventId = {heldEventId}, player {player}, level {MaxPassLvl}");
        ServerHttpApi.GetInGameEvents(
            new() { UserId = player, LevelPlayed = MaxPassLvl, QueryEvents = { [name] = heldEventId } },
            result =>
            {
                var season = result.InGameEvents.Find(one => one.ActivityName == name);
                if (season == null) Log.Error($"[RestaurantPvp] No season among the server's {result.InGameEvents.Count} events");
                answered(season);
            },
            error =>
            {
                LogFailure(error, "[RestaurantPvp] 获取餐厅Pvp服务器数据失败 Error = " + error.ErrorMessage);
                answered(null);
            });
    }

    public void OnServerDataFetched(InGameEvent? season)
    {
        // A null season leaves the stamp and the flag untouched, so what was due stays due.
        if (season == null) return;
        _lastUpdateTime = TimeKit.GetServerTimeUtc();
        UpdateLocalData(season);
        // Must follow UpdateLocalData, where a change of season resets the flag through ClearData.
        IsSuccessfullyFetchedData = true;
    }

    /// <summary>Another season than the held one starts the player anew.</summary>
    public void UpdateLocalData(InGameEvent season)
    {
        Log.Info($"[RestaurantPvp] Season {season.EventId} (held: {profile.EventId}), {season.StartTime} to {season.EndTime}");
        Log.Verbose($"[RestaurantPvp] Config = {season.Config?.ToJsonString()}, Data = {season.Data?.ToJsonString()}");
        ServerEventStatus = season.ConvertData<GeneralEventData>()?.Status ?? EventStatus.INACTIVE;
        Config = season.ConvertConfig<CookingPvpConfig>();
        // Stored as invariant text because the profile parses it back with the same culture.
        profile.StartTime = TimeKit.GetDateTime(season.StartTime).ToString(CultureInfo.InvariantCulture);
        profile.EndTime = TimeKit.GetDateTime(season.EndTime).ToString(CultureInfo.InvariantCulture);
        // For the held season only status, config and times are renewed; standing, streaks and
        // cards survive.
        if (season.EventId == profile.EventId) return;

        // Has to come before ClearData and the new EventId, since it reads IsJoined, the standing
        // and the old number. With 12 held, an answer of 13 gets here, while 11 clears the profile
        // without setting rewards aside.
        if (season.EventId > profile.EventId) profile.KeepSeasonRewards();
        profile.ClearData();
        profile.EventId = season.EventId;
        IsSuccessfullyFetchedData = true;
        profile.SaveToCache();
    }

    public void ClearTempData()
    {
        IsSuccessfullyFetchedData = false;
        TempInGameEvent = null;
        // A day back is beyond the ten hours of FreshFor, so the next CheckGetServerUserData asks
        // the server.
        _lastGetUserDataTime = TimeKit.GetServerTimeUtc().AddDays(-1);
    }

    public void CheckGetServerUserData(Action? successAction = null, Action? failureAction = null)
    {
        if (IsStale(_lastGetUserDataTime)) GetServerUserData(successAction, failureAction);
        else successAction?.Invoke();
    }

    public void GetServerUserData(Action? successAction = null, Action? failureAction = null)
    {
        Log.Info($"[RestaurantPvp] Asking for the standing, EventId = {profile.EventId}");
        ServerHttpApi.GetCookingPvpSeasonUserData(
            new() { UserId = LoginUtils.GetBackendId(), EventId = profile.EventId },
            result =>
            {
                // The season may have changed while the request was under way; such an answer must
                // not touch the new season's standing.
                if (!Accept(result, result.EventId, result.LegendRank, failureAction)) return;
                ServerEventStatus = result.Status;
                profile.LastSeasonUserTierData.Tier = result.LastRanking;
                profile.LastSeasonUserTierData.TierClass = result.LastDivision;
                // May start an upload of its own; successAction below does not wait for it.
                CheckUpdateUserData(result);
                profile.SaveToCache();
                successAction?.Invoke();
                RedPointEventSystem.Instance.NotifySubject(SubjectType.RestaurantPvp);
            },
            error =>
            {
                LogFailure(error, $"[RestaurantPvp] 获取玩家数据失败。。。错误信息{error.ErrorCode}, {error.ErrorMessage}");
                failureAction?.Invoke();
            });
    }

    /// <summary>Where the two differ, a player without any star takes the server's standing; everybody else keeps their own.</summary>
    public void CheckUpdateUserData(GetCookingPvpSeasonUserDataResult serverResult)
    {
        var own = profile.UserTierData;
        var stored = new RestaurantPvpUserTierData
        {
            Tier = serverResult.Ranking,
            TierClass = serverResult.Division,
            TierStar = Math.Max(0, serverResult.Stars),
            Score = Math.Max(0, serverResult.Score),
            Rank = own.Rank,
        };
        if (stored.IsValid && stored.GetCurrentTotalStar() == own.GetCurrentTotalStar() && stored.Score == own.Score) return;
        // With 5 stars here and 8 on the server, the 5 are uploaded; with 0 here, the 8 are taken.
        // A server standing that is not valid is overwritten even when the player has no star.
        if (!stored.IsValid || own.GetCurrentTotalStar() != 0)
        {
            UpdateServerUserData();
            return;
        }

        profile.UserTierData = stored;
        profile.IsJoined = true;   // nobody has a standing without a duel
        profile.UserEloRatingScore = Math.Max(0, serverResult.EloScore);
        profile.SaveToCache();
        RestaurantPvpDefine.UpdateLocalUserTierData.SendEventMessage();
    }

    public void UpdateServerUserData(Action? successAction = null, Action? failureAction = null)
    {
        var own = profile.UserTierData;
        var request = new UpdateCookingPvpSeasonUserScoreRequest
        {
            UserId = LoginUtils.GetBackendId(),
            EventId = profile.EventId,
            Score = own.Score,
            Ranking = own.Tier,
            Division = own.TierClass,
            Stars = own.TierStar,
            EloScore = profile.UserEloRatingScore,
        };
        Log.Info($"[RestaurantPvp] Telling the standing, EventId = {request.EventId}, player {request.UserId}");
        ServerHttpApi.UpdateCookingPvpSeasonUserScore(
            request,
            result =>
            {
                if (!Accept(result, result.EventId, result.LegendRank, failureAction)) return;
                // Keeps the rank that Accept has just taken from the answer.
                profile.SaveToCache();
                successAction?.Invoke();
            },
            error =>
            {
                LogFailure(error, $"[RestaurantPvp] 更新玩家数据失败。。。错误信息{error.ErrorCode}, {error.ErrorMessage}");
                _lastGetUserDataTime = DateTime.MinValue;   // the page's next visit compares and tells it again
                failureAction?.Invoke();
            });
    }

    /// <summary>A call before the login is no fault.</summary>
    static void LogFailure(ResultError error, string line)
    {
        if (error.ErrorMessage == ServerHttpApiRequest.NotLoggedIn) Log.Notice(line);
        else Log.Error(line);
    }

    /// <summary>Takes the legend rank of an answer, unless it speaks of another season.</summary>
    bool Accept(object answer, int eventId, int legendRank, Action? failureAction)
    {
        Log.Info("[RestaurantPvp] " + JsonUtils.SerializeObject(answer));
        // On a mismatch rank and stamp stay unchanged, so the standing remains as due as it was.
        if (eventId != profile.EventId)
        {
            Log.Error($"[RestaurantPvp] 数据EventId不一致 ServerEventId = {eventId}, LocalEventId = {profile.EventId}");
            failureAction?.Invoke();
            return false;
        }

        profile.UserTierData.Rank = legendRank;
        _lastGetUserDataTime = TimeKit.GetServerTimeUtc();
        return true;
    }
}
