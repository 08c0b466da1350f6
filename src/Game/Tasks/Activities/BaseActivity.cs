/*
 * Holds the saved state that activities share and gives default answers to what the side menu asks
 * of them. Subclasses supply GetStatus, on which both the button's visibility and the reaction to
 * a tap depend. The activity's name is the key to its configuration and its windows. ClearData
 * resets the state in two overridable halves but does not write the save, so a caller that wants
 * the reset kept must save afterwards.
 */
using Torvik.Quenbar.Entity.Abstract;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Server;
using Torvik.Quenbar.UI.RedPoints;

namespace Torvik.Quenbar.Tasks;

/// <summary>An activity whose state is saved. Its times are UTC, in the save's format, and empty while there are none.</summary>
public abstract class BaseActivity(string activityName) : SavedProfile, IActivity, ISideMenuBubble, IEventReceiver
{
    /// <summary>The server's event that the state belongs to.</summary>
    public int EventId = -1;

    public string EventName = "";
    public string StartTime = "";
    public string EndTime = "";

    /// <summary>The id of the level that must have been passed.</summary>
    public int RequirementToJoin;

    public int Score;
    public bool IsGetJoinInReward;

    /// <summary>The score before the last gain.</summary>
    public int LastScore;

    /// <summary>
    /// ClearTempData turns this on again, so a choice made with ChangeAutoOpenWindow lasts until
    /// the state is cleared.
    /// </summary>
    [Saved] bool _autoOpenWindow = true;

    public string ActivityName => activityName;

    public int MaxPassLvl => GameSave.Current.Get<RestaurantProfile>().MaxPassLevelId;

    /// <summary>
    /// Goes below zero once the requirement is passed: with 20 required, level 17 leaves 3 and
    /// level 22 gives -2.
    /// </summary>
    public int LeftLevel => RequirementToJoin - MaxPassLvl;

    public string UserId => LoginUtils.GetBackendId();

    public virtual int ScoreId => ActivityConfig.Current.GetCurrencyTypeByActivityName(ActivityName);

    public virtual DateTime StartDateTime => DateTimeUtils.Convert2DateTime(StartTime);

    public virtual DateTime EndDateTime => DateTimeUtils.Convert2DateTime(EndTime);

    public virtual bool BubbleEnabled => false;

    public virtual bool DelayBubbleUpdate => false;

    public virtual bool BubbleNumberGrowEnabled => false;

    public virtual string ShowBubbleText => "";

    public virtual string ShowBubbleIconUrl => $"ui://CommonResIconPackage/icon_{SharedConsts.GemId}";

    public int BubbleNumber => LastScore;

    public virtual string GetBubbleStyle(string bubbleText) => bubbleText;

    public abstract ActivityStatus GetStatus();

    public string GetActivityName() => ActivityName;

    public int GetLevelRequired() => RequirementToJoin;

    public int GetMenuPriority() => ActivityConfig.Current.GetSortPriority(ActivityName);

    public MenuType GetMenuType() => ActivityConfig.Current.GetMenuTypeByActivityName(ActivityName);

    public virtual RedPointEventType GetRedPointEventType() => RedPointEventType.None;

    /// <summary>
    /// Callers get a date text even while there is no event: the earliest date takes the place of
    /// the empty string.
    /// </summary>
    public string GetStartTime() => StartTime.Length > 0 ? StartTime : DateTime.MinValue.ToUnifiedString();

    /// <summary>
    /// The saved times are UTC, so the span must not be measured against local time.
    /// </summary>
    public TimeSpan GetStartRemainTime() => TimeKit.GetTimeSpanByDate(StartDateTime, useLocalTime: false);

    public TimeSpan GetEndRemainTime() => TimeKit.GetTimeSpanByDate(EndDateTime, useLocalTime: false);

    /// <summary>
    /// NoQualifyJoin and IsWaitJoin keep the button, so that a tap can still open the preview.
    /// </summary>
    public virtual bool CanDisplayMenu() => GetStatus() is not (ActivityStatus.Unavailable or ActivityStatus.IsMissedThisEvent);

    public virtual bool CanAutoOpenWindow() => _autoOpenWindow;

    public virtual void ChangeAutoOpenWindow(bool state)
    {
        _autoOpenWindow = state;
        // Written at once, so the choice is kept even if nothing else saves the profile.
        SaveToCache();
    }

    public virtual void ClearData()
    {
        ClearTempData();
        ClearProfileData();
    }

    /// <summary>
    /// An override should call the base method, as ServerActivity does; otherwise the last score
    /// and the claimed join reward of the old event carry over.
    /// </summary>
    protected virtual void ClearTempData()
    {
        LastScore = 0;
        _autoOpenWindow = true;
        IsGetJoinInReward = false;
    }

    protected virtual void ClearProfileData()
    {
        // The same value as in a fresh profile, for no event. ServerActivity compares it with the
        // id in an answer to recognise a new event.
        EventId = -1;
        StartTime = "";
        EndTime = "";
        Score = 0;
        RequirementToJoin = 0;
    }

    public virtual void OnClick(SideMenuButton button)
    {
        // While content is missing, the tap goes into the download check and opens no window of
        // the activity.
        if (CheckAssetIsLackAndDownload()) return;
        // WaitingActive and SettledButNoReward have no case, so a tap does nothing in those
        // states.
        switch (GetStatus())
        {
            case ActivityStatus.Unavailable or ActivityStatus.IsActive or ActivityStatus.IsJustShow: OpenActivityWindow(); break;
            case ActivityStatus.NoQualifyJoin or ActivityStatus.IsWaitJoin: OpenPreviewWindow(); break;
            case ActivityStatus.InSettle: ShowSettleTips(); break;
            case ActivityStatus.SettledAndWaitReceiveRewards: TryOpenRankTopWindow(); break;
            // The button is passed along as the close callback, so it is refreshed when the player
            // closes the window.
            case ActivityStatus.IsMissedThisEvent: OpenMissEventWindow(button.RefreshUI); break;
        }
    }

    public void OpenActivityWindow() => UIWindowHelper.OpenActivityWindow(ActivityName);

    public void OpenPreviewWindow() => UIWindowHelper.OpenActivityPreviewWindow(ActivityName);

    public virtual void ShowSettleTips() { }

    public void TryOpenRankTopWindow() { }

    public void OpenMissEventWindow(Action? closeCallback) => UIWindowHelper.Open(nameof(CommonTipsWindow), new CommonTipsWindowData
    {
        Title = StringUtils.GetLocalizedString("MISS_EVENT_WINDOW_TITLE"),
        Tips = StringUtils.GetLocalizedString("MISS_EVENT_WINDOW_TIPS"),
        ConfirmButtonTitle = StringUtils.GetLocalizedString("BUTTON_OK"),
        CloseCallback = closeCallback,
        ShowConfirmButton = true,
    });

    /// <summary>
    /// An override changes both what counts as lacking and what is downloaded, since both checks
    /// below pass this list.
    /// </summary>
    public virtual List<string> GetAssetLabels() => [HotUpdaterConfigHelper.ExtendLabel];

    public bool IsAssetLack() => AssetUpdateHelper.Instance.IsAssetLack(GetAssetLabels());

    public bool IsAssetExists() => !IsAssetLack();

    public bool CheckAssetIsLackAndDownload() => AssetUpdateHelper.Instance.CheckAssetIsLackAndDownload(GetAssetLabels());

    /// <summary>
    /// Null means that there is no such output; ActivityManager.GetAllOutPut leaves it out.
    /// </summary>
    public virtual Output? GetAvatarOutPut() => null;

    public virtual Output? GetFrameOutPut() => null;

    public virtual void Initialize() { }

    public virtual void GetNewEvent(Action? callBack = null) { }

    public virtual void RegisterEvents() { }

    public virtual void RemoveEvents() { }

    public virtual void OnHandleEventMessage(IEventMessage message) { }
}
