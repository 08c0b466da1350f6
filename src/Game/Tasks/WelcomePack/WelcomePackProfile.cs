using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Server;
using Torvik.Quenbar.Shop;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Tasks;

/// <summary>The present for a new player. What it holds and how long it waits is told by the shop's ladder of packs.</summary>
public sealed class WelcomePackProfile() : BaseActivity(InGameEventNames.WELCOME_PACK), ISideMenuTime
{
    public static WelcomePackProfile Current => GameSave.Current.Get<WelcomePackProfile>();

    public List<RewardItem> Rewards => Gift.GiftEntry.Rewards;

    static GiftData Gift => ShopProfile.Current.GiftData;

    public override ActivityStatus GetStatus()
    {
        if (!EntryUnlockHelper.IsEntryUnlock(SharedConsts.LuckyBoxSystemId)) return ActivityStatus.Unavailable;
        // Later packs are the shop's affair: on a new day they stay due until it opens, and each refresh would ask for this status again.
        if (Gift.IsWelcomePark || Gift.StartTime.Length == 0) ShopProfile.Current.CheckGiftRefresh();
        if (!Gift.IsWelcomePark)
        {
            ResetTime();
            ActivityEventDefine.ActivityEntryClosed.SendEventMessage(ActivityName);
            return ActivityStatus.Unavailable;
        }
        RefreshTime();
        return GetEndRemainTime() > TimeSpan.Zero ? ActivityStatus.IsActive : ActivityStatus.Unavailable;
    }

    public override bool CanAutoOpenWindow() =>
        !NetworkHelper.CheckNetError(isShowNetOffLineWindow: false) && GetStatus() == ActivityStatus.IsActive && base.CanAutoOpenWindow();

    public void RefreshTime()
    {
        EventName = ActivityName;
        StartTime = Gift.StartTime;
        EndTime = Gift.StartTimeDate.AddMinutes(Gift.GiftEntry.ShopEntry?.CD ?? 0).ToUnifiedString();
        SaveToCache();
    }

    public void ResetTime()
    {
        StartTime = "";
        EndTime = "";
    }
}
