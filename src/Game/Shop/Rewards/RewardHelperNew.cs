using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Restaurant.Cards;

namespace Torvik.Quenbar.Shop.Rewards;

/// <summary>
/// The one way by which the game gives rewards. Everything is booked and on the disk before anything is shown, so a game
/// that is closed half way loses nothing.
/// </summary>
public static class RewardHelperNew
{
    const float BetweenRewards = 0.2f;
    const float AfterWindow = 0.1f;
    const float AfterFlight = 0.6f;
    const float BeforeUnlocks = 0.5f;

    /// <inheritdoc cref="OnRewarded(ReceivedRewardData, string)"/>
    public static Task OnRewarded(RewardItem rewardItem, UIObject? sourceObj, string reason) =>
        OnRewarded(Single(rewardItem, sourceObj, new()), reason);

    public static Task OnRewarded(RewardItem rewardItem, UIObject? sourceObj, Vector2 flyTargetPos, string reason) =>
        OnRewarded(Single(rewardItem, sourceObj, new() { DefaultFlyTargetPos = flyTargetPos }), reason);

    public static Task OnRewarded(RewardItem rewardItem, UIObject? sourceObj, CommonHudListContent? flyTargetHud, string reason) =>
        OnRewarded(Single(rewardItem, sourceObj, new() { FlyTargetHud = flyTargetHud }), reason);

    static ReceivedRewardData Single(RewardItem reward, UIObject? sourceObj, ReceivedRewardData data)
    {
        data.Rewards.Add(reward);
        if (sourceObj != null) data.SourceObj[reward] = sourceObj;
        return data;
    }

    /// <summary>Grants and saves within the call. The task is only the show: the flights, then the windows of what was unlocked.</summary>
    /// <param name="reason">The window or feature that gives them.</param>
    public static async Task OnRewarded(ReceivedRewardData receivedRewardData, string reason)
    {
        if (receivedRewardData.Rewards.Count == 0) return;
        var items = GetReceivedRewardItemDataList(receivedRewardData);
        OnRewardNotDisplay(items.ConvertAll(item => item.RewardItem), reason);
        await DisplayReward(items);
        await DisplayUnlockedEntries(receivedRewardData);
    }

    /// <summary>The contents of a bundle start where the bundle is seen.</summary>
    public static List<ReceivedRewardItemData> GetReceivedRewardItemDataList(ReceivedRewardData data) =>
    [
        .. data.Rewards.SelectMany(given => ConvertRewards([given]), (given, reward) => new ReceivedRewardItemData(reward)
        {
            SourceObj = data.GetSourceObj(given),
            TargetObj = data.GetTargetObj(given) ?? RewardFlights.CounterIcon(reward, data),
            FlyTargetPos = GetFlyTargetPos(reward, data),
        }),
    ];

    public static Vector2 GetFlyTargetPos(RewardItem reward, ReceivedRewardData? data = null) =>
        RewardFlights.GetFlyTargetPos(reward, data);

    /// <summary>Shows a reward that was granted before. Waits for a window that it opens, but not for its flight.</summary>
    public static Task DisplayReward(RewardItem reward, UIObject? sourceObj) =>
        DisplayReward(reward, sourceObj, GetFlyTargetPos(reward), null);

    public static Task DisplayReward(ReceivedRewardItemData item) =>
        DisplayReward(item.RewardItem, item.SourceObj, item.FlyTargetPos, item.TargetObj);

    public static Task DisplayReward(RewardItem reward, UIObject? sourceObj, Vector2 flyTargetPos, UIObject? flyTarget)
    {
        if (IsNeedOpenOtherWindow(reward)) return RewardOpenings.Open(reward, sourceObj, flyTargetPos);
        Work.Start(() => RewardFlights.Play(reward, sourceObj, flyTargetPos, flyTarget), nameof(RewardFlights));
        return Task.CompletedTask;
    }

    public static async Task DisplayReward(IReadOnlyList<ReceivedRewardItemData> items)
    {
        if (items.Count == 0) return;
        await DisplayInTurn(items);
        await Pause(IsNeedOpenOtherWindow(items[^1].RewardItem) ? AfterWindow : AfterFlight);
    }

    static async Task DisplayInTurn(IReadOnlyList<ReceivedRewardItemData> items)
    {
        for (var i = 0; i < items.Count; i++)
        {
            if (i > 0) await Pause(BetweenRewards);
            await DisplayReward(items[i]);
        }
    }

    /// <summary>Shows every unlock that is queued, also those that others have queued.</summary>
    public static async Task DisplayUnlockedEntries(ReceivedRewardData receivedRewardData)
    {
        var sourcePos = new Dictionary<int, Vector2>();
        foreach (var (reward, source) in receivedRewardData.SourceObj)
            if (!source.IsDisposed) sourcePos.TryAdd(reward.Id, UiToolkitUtils.GetRootPosition(source));
        await Pause(BeforeUnlocks);
        await EntryUnlockHelper.CheckWaitingToDisplayUnlockedEntries(receivedRewardData.IsCanShowUnlockGoButton, sourcePos);
    }

    /// <summary>Opens the random cards and lucky boxes that an earlier run of the game has left unopened.</summary>
    public static Task CheckDisplayWaitingToReceiveRewards() =>
        DisplayInTurn(GameSave.Current.Get<RewardReserveProfile>().WaitingToReceiveRewards
            .Select(id => new RewardItem(id, 1))
            .Select(reward => new ReceivedRewardItemData(reward) { FlyTargetPos = GetFlyTargetPos(reward) })
            .ToList());

    /// <summary>A pause of the show, in which the player can begin nothing else. A scene switch ends the show.</summary>
    internal static async Task Pause(float seconds)
    {
        var resets = UITouchController.Resets;
        using (UITouchController.Block()) await Clock.Game.Delay(seconds);
        if (resets != UITouchController.Resets) throw new OperationCanceledException("The scene of the rewards has ended");
    }

    /// <summary>Gives rewards that nothing will fly for: the counters follow at once.</summary>
    /// <inheritdoc cref="OnRewardNotDisplay"/>
    public static void GrantUnseen(IReadOnlyList<RewardItem> rewards, string reason)
    {
        OnRewardNotDisplay(rewards, reason);
        foreach (var reward in ConvertRewards(rewards).Where(IsCurrencyReward))
            GeneralEventDefine.CurrencyFirstFlightEnd.SendEventMessage(reward.Id);
    }

    /// <summary>Gives rewards, and leaves it to the caller to show them.</summary>
    /// <param name="reason">The window or feature that gives them.</param>
    public static void OnRewardNotDisplay(IReadOnlyList<RewardItem>? rewards, string reason)
    {
        if (rewards is not { Count: > 0 }) return;
        var granted = ConvertRewards(rewards);
        SetWaitingToDisplayUnlockedEntries(granted);
        SetRewardsWaitingToBeClaimed(granted);
        SaveReward(granted, reason);
    }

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
