using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.Player.Identity;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Player.Unlock;

/// <summary>
/// The one gate that every feature asks whether something is unlocked. What is unlocked stays so; what the player has
/// not been shown yet waits in a saved queue.
/// </summary>
public static class EntryUnlockHelper
{
    static RewardReserveProfile Reserve => GameSave.Current.Get<RewardReserveProfile>();

    /// <summary>Whether things of this kind begin locked. What has no row does not.</summary>
    public static bool IsNeedUnlockType(int entryId) => GameConfig.Current.QueryById(entryId) switch
    {
        CardEntry or ShortcutPropEntry or RestaurantDataEntry or RoleEntry or SystemEntry => true,
        ConsumablesEntry item => item.Type == ConsumableType.BoosterShield,
        _ => false,
    };

    public static bool IsEntryUnlock(int entryId) => !IsNeedUnlockType(entryId) || Reserve.IsUnlock(entryId);

    public static bool IsNeedPlayUnlockAnimation(int entryId) => !IsEntryUnlock(entryId);

    /// <summary>Whether a reward may be offered: its feature must be open, a random card needs a card that can come out.</summary>
    public static bool RewardIsUnlock(int rewardId) => GameConfig.Current.QueryById(rewardId) switch
    {
        ConsumablesEntry { Type: ConsumableType.LuckyBox } => IsEntryUnlock(SharedConsts.LuckyBoxSystemId),
        ConsumablesEntry { Type: ConsumableType.LuckySpin, Effect: PropEffectType.LuckySpin } =>
            IsEntryUnlock(SharedConsts.LuckySpinSystemId),
        ConsumablesEntry { Type: ConsumableType.LuckySpin } => IsEntryUnlock(SharedConsts.SuperLuckySpinSystemId),
        ConsumablesEntry { Type: ConsumableType.RandomCard } card =>
            GameConfig.Current.Get<CardConfig>().QueryValidCardEntries((CardQuality)card.EffectParam).Exists(entry => entry.IsUnlock()),
        _ => IsEntryUnlock(rewardId),
    };

    public static bool IsUnlockShopGiftPack() =>
        GameSave.Current.Get<RestaurantProfile>().MaxPassLevelId >= SharedConsts.ShopGiftPackUnlockLevel;

    public static bool IsUnlockShopDailyDeals() =>
        IsUnlockShopGiftPack() || IsEntryUnlock(SharedConsts.LuckyBoxSystemId) || IsEntryUnlock(SharedConsts.LuckySpinSystemId);

    /// <summary>The trophies at which the road unlocks the item; 0 when it is not on the road.</summary>
    public static int UnlockExp(int entryId) => GameConfig.Current.Get<PlayerGrowthConfig>().QueryEntryUnlockExp(entryId);

    public static bool IsWaitingToDisplayUnlockedEntry(int entryId) => Reserve.IsWaitingToDisplayUnlockedEntry(entryId);

    public static void AddUnlockEntryId(int entryId) => Reserve.AddUnlockId(entryId);

    /// <summary>Unlocks something that the player must still be shown.</summary>
    public static void AddWaitingToDisplayUnlockedEntries(int entryId)
    {
        Reserve.AddWaitingToDisplayUnlockedEntries(entryId);   // first: whoever hears of the unlock finds it in the queue
        AddUnlockEntryId(entryId);
    }

    public static void AddWaitingToDisplayUnlockedEntries(IReadOnlyList<int>? entryIds)
    {
        if (entryIds is not { Count: > 0 }) return;
        Reserve.AddWaitingToDisplayUnlockedEntries(entryIds);
        foreach (var id in entryIds) AddUnlockEntryId(id);
    }

    /// <summary>Shows what is queued now, one window after the other. Only the last one may offer its Go button.</summary>
    /// <param name="sourcePos">Where items fly in from, by their ids.</param>
    public static async Task CheckWaitingToDisplayUnlockedEntries(
        bool isCanShowUnlockGoButton, IReadOnlyDictionary<int, Vector2>? sourcePos = null)
    {
        var queued = Reserve.WaitingToDisplayUnlockedEntries.ToArray();
        foreach (var id in queued)
        {
            if (id != queued[0]) await Clock.Real.Until(() => UITouchController.IsEnabled);   // the street celebrates a new restaurant
            if (!IsWaitingToDisplayUnlockedEntry(id)) continue;   // somebody else has shown it meanwhile
            var from = sourcePos != null && sourcePos.TryGetValue(id, out var place) ? place : SharedConsts.DefaultVector2;
            await OpenUnlockWindow(id, from, isCanShowUnlockGoButton && id == queued[^1]);
        }
    }

    public static Task OpenUnlockWindow(int entryId, bool isCanShowUnlockGoButton, Action? goCallBack = null) =>
        OpenUnlockWindow(new UnlockDisplayData(entryId), isCanShowUnlockGoButton, goCallBack);

    public static Task OpenUnlockWindow(int entryId, UIObject sourceObj, bool isCanShowUnlockGoButton, Action? goCallBack = null) =>
        OpenUnlockWindow(new UnlockDisplayData(entryId, sourceObj), isCanShowUnlockGoButton, goCallBack);

    public static Task OpenUnlockWindow(int entryId, Vector2 sourcePos, bool isCanShowUnlockGoButton, Action? goCallBack = null) =>
        OpenUnlockWindow(new UnlockDisplayData(entryId, sourcePos), isCanShowUnlockGoButton, goCallBack);

    /// <summary>Ends when the window has gone; an id without a row has none.</summary>
    public static Task OpenUnlockWindow(UnlockDisplayData unlockDisplayData, bool isCanShowUnlockGoButton, Action? goCallBack = null)
    {
        if (GameConfig.Current.QueryById(unlockDisplayData.EntryId) is not { } entry) return Task.CompletedTask;
        var window = entry switch
        {
            CardEntry or AvatarEntry => nameof(UnlockCardWindow),
            ShortcutPropEntry => nameof(UnlockShortcutPropWindow),
            _ => nameof(UnlockFunctionWindow),
        };
        return WindowVisit.Run(window, closed => new UnlockWindowData
        {
            UnlockEntryId = entry.Id,
            SourcePos = unlockDisplayData.SourcePos,
            IsCanShowUnlockGoButton = isCanShowUnlockGoButton,
            GoCallBack = goCallBack,
            CloseCallBack = closed,
        });
    }
}
