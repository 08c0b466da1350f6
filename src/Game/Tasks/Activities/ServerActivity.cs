/*
 * Ties an activity's state to the event that the server runs under its name. Answers come through
 * ActivityManager's shared request or through GetNewEvent, and both lead to OnServerDataFetched,
 * which notes the time, updates the dates and saves. NeedUpdateData decides from that time whether
 * to ask again. An event id that differs from the saved one resets the state.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Server;

namespace Torvik.Quenbar.Tasks;

/// <summary>An activity whose times come from the server. It asks anew at every start of the game.</summary>
public abstract class ServerActivity(string activityName) : BaseActivity(activityName), IActivityServer, ISideMenuTime
{
    public bool IsJoined;

    /// <summary>The id of the level that must have been passed before it is shown.</summary>
    public int RequirementToShow = -1;

    bool _isDataFetched;
    DateTime _lastUpdateTime;

    protected bool IsSuccessfullyFetchedData { get; private set; }

    /// <summary>
    /// The length is tested first, so that an empty end time is not parsed.
    /// </summary>
    public override ActivityStatus GetStatus() =>
        EndTime.Length > 0 && CanJoinIn() && GetEndRemainTime() > TimeSpan.Zero ? ActivityStatus.IsActive : ActivityStatus.Unavailable;

    public virtual bool CanShow() => MaxPassLvl >= RequirementToShow;

    public virtual bool CanJoinIn() => MaxPassLvl >= RequirementToJoin;

    public virtual int GetQueryId() => -1;

    public virtual bool NeedUpdateData()
    {
        if (!_isDataFetched) return true;
        var minutes = ActivityConfig.Current.GetDeadTimeByActivityName(ActivityName);
        // With -1, one answer is enough. With 30, an answer 31 minutes old is renewed and one of
        // exactly 30 is not. Duration drops the sign, so a clock that went back by more than that
        // also counts.
        return minutes != -1 && (TimeKit.GetServerTimeUtc() - _lastUpdateTime).Duration().TotalMinutes > minutes;
    }

    public void TryGetNewEvent()
    {
        if (NeedUpdateData()) GetNewEvent();
    }

    public override void GetNewEvent(Action? callBack = null) => ServerHttpApi.GetInGameEvents(
        ActivityManager.RequestFor([this]),
        answer =>
        {
            // Without a matching event nothing is passed on, and the need for data stays as it
            // was. The callback runs either way, and after a failure too.
            foreach (var running in answer.InGameEvents.Where(running => running.ActivityName == ActivityName))
                OnServerDataFetched(running);
            callBack?.Invoke();
        },
        _ => callBack?.Invoke());

    public virtual void OnServerDataFetched(InGameEvent? inGameEvent)
    {
        _lastUpdateTime = TimeKit.GetServerTimeUtc();
        // Set before the null test, because "no event" is an answer too and need not be asked for
        // again at once.
        SetDataFetched();
        if (inGameEvent == null) return;
        SetSuccessfullyFetchedData();
        UpdateLocalData(inGameEvent);
        SaveToCache();
    }

    public void SetDataFetched() => _isDataFetched = true;

    public void SetSuccessfullyFetchedData() => IsSuccessfullyFetchedData = true;

    /// <summary>A new event clears all, also its own dates: they come with the next answer.</summary>
    protected virtual void UpdateLocalData(InGameEvent inGameEvent)
    {
        // Runs before the ids are compared, so that a known event whose dates were moved gets the
        // new ones.
        UpgradeDateTime(inGameEvent);
        if (EventId == inGameEvent.EventId) return;
        // This also resets _isDataFetched, so NeedUpdateData is true again. Going from saved event
        // 5 to 7, the dates become empty and the status Unavailable; the next answer with 7 fills
        // them and returns at the comparison.
        ClearData();
        EventId = inGameEvent.EventId;
        ActivityEventDefine.ActivityEntryUpdate.SendEventMessage(ActivityName);
    }

    protected virtual void UpgradeDateTime(InGameEvent inGameEvent)
    {
        EndTime = TimeKit.GetDateTime(inGameEvent.EndTime).ToUnifiedString();
        StartTime = TimeKit.GetDateTime(inGameEvent.StartTime).ToUnifiedString();
    }

    protected override void ClearTempData()
    {
        base.ClearTempData();
        _isDataFetched = false;
        IsSuccessfullyFetchedData = false;
    }

    protected override void ClearProfileData()
    {
        base.ClearProfileData();
        IsJoined = false;
        RequirementToShow = -1;
    }
}
