/*
 * Checks the player's progress and saved profiles to decide which windows are due. Each result
 * pairs a window's class name with its opening data, and ModalWindowTrigger puts it in its queue;
 * null adds nothing.
 */
using Torvik.Quenbar.Common.BaseInfo;
using Torvik.Quenbar.Main.UI;
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.RateUs;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Restaurant.Screens;
using Torvik.Quenbar.Tasks;

namespace Torvik.Quenbar.Main;

/// <summary>When each of the windows that open by themselves is due. Each method gives its window, or null.</summary>
static class PopupOffers
{
    /// <summary>
    /// Due only after a won special-rule level; the profile is asked last, once the level fits.
    /// </summary>
    public static ModalWindow? RateUs() =>
        LevelInfo.Current is { LevelType: LevelType.SpecialRule, GameResult: GameResult.Win }
        && GameSave.Current.Get<PlayerBehaviorProfile>().CheckCanOpenRateUs(RateType.BonusPass)
            ? new(nameof(RateUsWindow), new RateUsParam(RateType.BonusPass))
            : null;

    public static ModalWindow? WelcomePack() =>
        EntryUnlockHelper.IsEntryUnlock(SharedConsts.LuckyBoxSystemId) && GameSave.Current.Get<WelcomePackProfile>().CanAutoOpenWindow()
            ? new(nameof(WelcomePackWindow), null)
            : null;

    public static ModalWindow? PiggyBank() =>
        GameSave.Current.Get<PiggyBankProfile>().CheckIsPopPiggyBank() ? new(nameof(PiggyBankWindow), null) : null;

    /// <summary>Opens at the first recommended item that the player can upgrade, devices before ingredients.</summary>
    public static ModalWindow? WorktableUpgrade(bool isForced)
    {
        var profile = GameSave.Current.Get<RestaurantProfile>();
        var restaurant = profile.GetRestaurantEntryByRegionId(profile.GetLastRegionId());
        var kind = WorkTableUpgradeWindow.UpgradableKind(restaurant);
        // Nothing to upgrade ends the offer unless it is forced. A forced one then opens at
        // devices: None becomes Device, while any other kind stays as found.
        if (kind == SlotType.None && !isForced) return null;
        var data = new WorkTableUpgradeWindowData(restaurant.Id, kind == SlotType.None ? SlotType.Device : kind);
        return new(nameof(WorkTableUpgradeWindow), data);
    }
}
