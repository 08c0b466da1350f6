/*
 * Fills the two lists beside the street and keeps the right one in step with the activities.
 * Initialize listens first and then adds a button for each activity that can be shown; later
 * messages add missing buttons or remove closed ones. The buttons refresh themselves, so the menu
 * only decides which exist. The leaderboard's button opens its window or the one that tells when
 * it unlocks.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Protocol;

namespace Torvik.Quenbar.Tasks;

/// <summary>The buttons beside the street: the leaderboard on the left, the running activities on the right.</summary>
public sealed class ActivityMenu : AbstractUIComponent
{
    [Child] readonly List _listLeft = null!;
    [Child] readonly List _listRight = null!;

    /// <summary>
    /// The buttons on the right by activity name, at most one for each; an entry leaves together
    /// with its button.
    /// </summary>
    readonly Dictionary<string, ActivityButton> _entries = [];

    public Task Initialize()
    {
        // Before any button is made, since making one can already announce that its activity has
        // closed.
        RegisterMessages();
        _listLeft.AddItem("ui://MainWindowPackage/RankEntry");
        return Task.WhenAll(ActivityManager.Current.GetAllCanShowEnterRightMenuActivity().Select(AddButton));
    }

    void RegisterMessages()
    {
        Listen<ActivityEventDefine.PackBought>(message => RemoveActivityEntry(message.ActivityName));
        Listen<ActivityEventDefine.ActivityEntryClosed>(message => RemoveActivityEntry(message.ActivityName));
        Listen<ActivityEventDefine.ActivityEntryUpdate>(message => CheckActivityEntryRefresh(message.ActivityName));
        Listen<GeneralEventDefine.UnlockEntry>(message => CheckUnlockEntry(message.Id));
    }

    /// <summary>The pack may have been taken or run out while the menu was away.</summary>
    public void RefreshActivityData() => ActivityEventDefine.ActivityEntryUpdate.SendEventMessage(InGameEventNames.WELCOME_PACK);

    /// <summary>
    /// Null when no button is showing a gain.
    /// </summary>
    public ActivityButton? GetNeedShowGetScoreButton() => _entries.Values.FirstOrDefault(button => button.IsPlayingAnimation);

    static void CheckUnlockEntry(int systemId)
    {
        // The welcome pack's status depends on this very unlock, so its button can appear only
        // now. The updates add those buttons that are missing and may be shown.
        if (systemId != SharedConsts.LuckyBoxSystemId) return;
        ActivityEventDefine.ActivityEntryUpdate.SendEventMessage(InGameEventNames.WELCOME_PACK);
        ActivityEventDefine.ActivityEntryUpdate.SendEventMessage(InGameEventNames.PIGGY_BANK);
        ActivityEventDefine.ActivityEntryUpdate.SendEventMessage(InGameEventNames.INVITE_FRIENDS);
    }

    /// <summary>A button that exists hears the same message and refreshes itself.</summary>
    void CheckActivityEntryRefresh(string activityName)
    {
        if (_entries.ContainsKey(activityName)) return;
        // Only activities that can be shown at present are searched, so an update for any other
        // name adds nothing.
        var activity = ActivityManager.Current.GetAllCanShowEnterRightMenuActivity().Find(shown => shown.GetActivityName() == activityName);
        if (activity != null) Start(() => AddButton(activity));
    }

    Task AddButton(IActivity activity)
    {
        // Asking for a status may announce the activity, and so add its button first.
        if (_entries.ContainsKey(activity.GetActivityName())) return Task.CompletedTask;
        var button = _listRight.Add((ActivityButton)Game.Current.Packages.Create("MainWindowPackage", "ServerActivityEntry")!);
        // Entered before Initialize, whose first refresh may close the activity:
        // RemoveActivityEntry finds a button only through this dictionary.
        _entries[activity.GetActivityName()] = button;
        return button.Initialize(activity);
    }

    void RemoveActivityEntry(string activityName)
    {
        // A closure can be announced twice, by the activity's status and by the button's refresh;
        // the second finds no entry and does nothing.
        if (_entries.Remove(activityName, out var button)) button.Dispose();
    }
}

public sealed class RankButton : UIComponent
{
    [Child] readonly Button _btnRank = null!;

    protected override void OnConstruct()
    {
        Name = "RankEntry";
        _btnRank.Click.Add(OnClick);
    }

    /// <summary>
    /// The lock is checked at each click, so an unlock during play takes effect without rebuilding
    /// the button.
    /// </summary>
    static void OnClick() => UIWindowHelper.Open(RankProfile.Current.IsUnLock ? nameof(RankWindow) : nameof(RankLockWindow));
}
