using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Restaurant.Cards;

namespace Torvik.Quenbar.Shop.Rewards;

/// <summary>
/// The one way by which the game gives rewards. Everything is booked and on the disk before anything is shown, so a game
/// that is closed half way loses nothing.
/// </summary>
public static class RewardHelperNew
{
    /// <summary>Gives rewards without showing them.</summary>
    /// <param name="reason">The window or feature that gives them.</param>
    public static void OnRewardNotDisplay(IReadOnlyList<RewardItem>? rewards, string reason)
    {
        if (rewards is not { Count: > 0 }) return;
        var granted = ConvertRewards(rewards);
        SetWaitingToDisplayUnlockedEntries(granted);
        SetRewardsWaitingToBeClaimed(granted);
        SaveReward(granted, reason);
    }

    /// <summary>Shows what was given but not shown. No window does so yet.</summary>
    public static Task CheckDisplayWaitingToReceiveRewards() => Task.CompletedTask;

    /// <summary>The rewards with every bundle replaced by its contents.</summary>
    public static List<RewardItem> ConvertRewards(IEnumerable<RewardItem> rewards) =>
        [.. rewards.SelectMany(reward => reward.ItemEntry is RewardBundleEntry bundle ? ConvertRewardBundleEntry(bundle) : [reward])];

    /// <summary>The contents of a bundle, bundles inside it opened too.</summary>
    public static List<RewardItem> ConvertRewardBundleEntry(RewardBundleEntry rewardBundleEntry)
    {
        Log.Info($"Error Error Error  奖励出现里礼包类型，这是不允许的，请传入礼包中的具体奖励 RewardId = {rewardBundleEntry.Id}");
        return ConvertRewards(rewardBundleEntry.BundledRewards);
    }

    public static void SetWaitingToDisplayUnlockedEntries(IEnumerable<RewardItem> rewards) =>
        EntryUnlockHelper.AddWaitingToDisplayUnlockedEntries(GetWaitDisplayUnlockEntries(rewards));

    /// <summary>What these rewards unlock, each id once.</summary>
    public static List<int> GetWaitDisplayUnlockEntries(IEnumerable<RewardItem> rewards) =>
        [.. rewards.Select(reward => reward.Id).Distinct().Where(EntryUnlockHelper.IsNeedPlayUnlockAnimation)];

    /// <summary>Keeps random cards and lucky boxes until their windows have drawn the cards.</summary>
    public static void SetRewardsWaitingToBeClaimed(IEnumerable<RewardItem> rewards)
    {
        var ids = rewards.Where(reward => IsRandomCardReward(reward) || IsLuckyBoxReward(reward))
            .SelectMany(reward => Enumerable.Repeat(reward.Id, Math.Max(0, reward.Amount))).ToList();
        if (ids.Count > 0) GameSave.Current.Get<RewardReserveProfile>().AddWaitingToReceiveRewards(ids);
    }

    /// <summary>Books the rewards and writes the save.</summary>
    public static void SaveReward(IEnumerable<RewardItem> rewards, string reason)
    {
        foreach (var reward in rewards) reward.OnRewarded(reason);
        GameSave.StoreCacheFile(true);
    }

    /// <summary>The reward is shown in a window of its own.</summary>
    public static bool IsNeedOpenOtherWindow(RewardItem reward) =>
        IsRandomCardReward(reward) || IsLuckyBoxReward(reward) || IsLuckySpinReward(reward) || IsSuperLuckySpinReward(reward);

    public static bool IsPlayPlayRandomSurroundFlyAnimation(RewardItem reward) => Consumable(reward) is { ClaimAnimation: 0 };

    public static bool IsGoldReward(RewardItem reward) => reward.Id == SharedConsts.CoinId;

    public static bool IsDiamondReward(RewardItem reward) => reward.Id == SharedConsts.GemId;

    public static bool IsCurrencyReward(RewardItem reward) => Consumable(reward)?.Type == ConsumableType.Currency;

    public static bool IsTrophyReward(RewardItem reward) => Consumable(reward)?.Type == ConsumableType.Trophy;

    public static bool IsCardReward(RewardItem reward) => reward.ItemEntry is CardEntry;

    public static bool IsShortcutPropReward(RewardItem reward) => reward.ItemEntry is ShortcutPropEntry;

    public static bool IsRandomCardReward(RewardItem reward) => Consumable(reward)?.Type == ConsumableType.RandomCard;

    public static bool IsLuckyBoxReward(RewardItem reward) => Consumable(reward)?.Effect == PropEffectType.LuckyBox;

    public static bool IsLuckySpinReward(RewardItem reward) => Consumable(reward)?.Effect == PropEffectType.LuckySpin;

    public static bool IsSuperLuckySpinReward(RewardItem reward) => Consumable(reward)?.Effect == PropEffectType.SuperLuckySpin;

    static ConsumablesEntry? Consumable(RewardItem reward) => reward.ItemEntry as ConsumablesEntry;
}
