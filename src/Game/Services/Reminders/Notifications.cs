/*
 * Plans reminders when the player leaves the game and asks for his permission at a fitting moment.
 * NotificationsManager empties its list at each change of focus and calls OnWillEnterBackground
 * when focus is lost and permission is there, so both reminders are worked out anew each time.
 * Apart from that, the closing of a lucky box or wheel window leads to AskIfDue, whose yes is
 * stored through the manager.
 */
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Shop;
using Torvik.Quenbar.Tasks;

namespace Torvik.Quenbar.Services;

/// <summary>Reminds a player who looks elsewhere of the free lucky box and the free spin, if he has said yes to that.</summary>
public sealed class Notifications : SceneComponent
{
    const float BeforeQuestion = 0.2f;

    /// <summary>
    /// Held by the game and not by this component, so the static property works without an instance
    /// at hand.
    /// </summary>
    sealed class Question
    {
        public bool IsDue;
    }

    /// <summary>The next lucky box or wheel that closes is followed by the question.</summary>
    public static bool IsNeedOpenNotificationPermissionTipsWindow
    {
        get => Game.Current.Get<Question>().IsDue;
        set => Game.Current.Get<Question>().IsDue = value;
    }

    static NotificationsManager Manager => Game.Current.Get<NotificationsManager>();

    protected override void OnCreate()
    {
        Listen<UISystemEventDefine.CloseCardLuckyBoxWindow>(_ => Start(() => AskIfDue(RequestPermissionSource.LuckyBox)));
        Listen<UISystemEventDefine.CloseLuckySpinWindow>(_ => Start(() => AskIfDue(RequestPermissionSource.LuckySpin)));
        Log.Info("[Notifications] Start");
        Manager.Initialize(OnWillEnterBackground);
    }

    static void OnWillEnterBackground()
    {
        Log.Verbose("[Notifications] OnWillEnterBackground");
        var save = GameSave.Current;
        Schedule(SharedConsts.LuckyBoxSystemId, "CardLuckyBox", "MESSAGE_LUCKY_BOX", save.Get<ShopProfile>().GetLuckyBoxNextRefreshTime());
        Schedule(SharedConsts.LuckySpinSystemId, "LuckySpin", "MESSAGE_LUCKY_SPIN", save.Get<LuckySpinProfile>().GetNextRefreshTime());
    }

    static void Schedule(int feature, string name, string bodyKey, DateTime freeAtUtc)
    {
        if (!EntryUnlockHelper.IsEntryUnlock(feature)) return;
        // The manager compares with the computer's clock, so the server's time is turned into a
        // wait first. Free in 90.7 seconds by the server gives 90, added to the local time; a
        // moment already past gives 0, which the manager drops as too soon.
        var cd = Math.Max(0, (long)(freeAtUtc - TimeKit.GetServerTimeUtc()).TotalSeconds);
        var delivery = Clock.UtcNow.AddSeconds(cd);
        Manager.Schedule(new(StringUtils.GetLocalizedString("APP_NAME")!, StringUtils.GetLocalizedString(bodyKey)!, delivery));
        Log.Verbose($"[Notifications] {name} is scheduled = {delivery.ToLocalTime()}， cd = {cd}");
    }

    static async Task AskIfDue(RequestPermissionSource source)
    {
        if (!IsNeedOpenNotificationPermissionTipsWindow) return;
        // Taken back before the first await, so another window that closes meanwhile does not ask
        // again. It is used up even when permission exists already.
        IsNeedOpenNotificationPermissionTipsWindow = false;
        if (Manager.IsAllowed) return;
        // Touches are blocked for this short wait alone; the block is released before the window
        // opens, or its buttons could not be reached.
        using (UITouchController.Block()) await Clock.Game.Delay(BeforeQuestion);
        await UISystem.Current.Open<NotificationPermissionTipsWindow, NotificationPermissionTipsWindowData>(new(source, isAgreed =>
        {
            Log.Info(isAgreed ? "同意申请通知权限" : "拒绝申请通知权限");
            if (isAgreed) Manager.Allow();
        }));
    }
}
