using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.Player.Unlock;

namespace Torvik.Quenbar.Shop.Rewards;

/// <summary>What was given to the player but not shown or opened yet, and everything that was ever unlocked.</summary>
public sealed class RewardReserveProfile : SavedProfile
{
    /// <summary>Only grows. A new player has the first restaurant, card and booster, and one chef with his avatar.</summary>
    public List<int> UnlockEntries =
        [FirstItems.Restaurant, FirstItems.FoodTrucksCard, FirstItems.ChocolateBooster, FirstItems.Role, FirstItems.Avatar];

    /// <summary>Random cards and lucky boxes that were not opened yet, one element for each.</summary>
    public List<int> WaitingToReceiveRewards = [];

    /// <summary>What still has to be shown as unlocked, the oldest first.</summary>
    public List<int> WaitingToDisplayUnlockedEntries = [];

    public override void BeginSeasoned() =>
        UnlockEntries.AddRange([FirstItems.GoldCoinBoxCard, FirstItems.HarpCard, FirstItems.OrderBombBooster]);

    public bool IsUnlock(int id) => UnlockEntries.Contains(id);

    public void AddUnlockId(int id)
    {
        if (IsUnlock(id)) return;
        UnlockEntries.Add(id);
        SaveToCache();
        GeneralEventDefine.UnlockEntry.SendEventMessage(id);
    }

    public bool IsWaitingToReceiveRewards(int id) => WaitingToReceiveRewards.Contains(id);

    public void AddWaitingToReceiveRewards(int id) => AddWaitingToReceiveRewards([id]);

    public void AddWaitingToReceiveRewards(IEnumerable<int> ids)
    {
        WaitingToReceiveRewards.AddRange(ids);
        SaveToCache();
    }

    /// <summary>One was opened.</summary>
    public void RemoveWaitingToReceiveRewards(int id)
    {
        if (WaitingToReceiveRewards.Remove(id)) SaveToCache();
        else Log.Error($"删除等待领取的奖励失败 没有找到奖励 reward = {id}");
    }

    public bool IsWaitingToDisplayUnlockedEntry(int id) => WaitingToDisplayUnlockedEntries.Contains(id);

    public void AddWaitingToDisplayUnlockedEntries(int id) => AddWaitingToDisplayUnlockedEntries([id]);

    /// <summary>Queues each id once; what never was locked is not shown.</summary>
    public void AddWaitingToDisplayUnlockedEntries(IEnumerable<int> ids)
    {
        var before = WaitingToDisplayUnlockedEntries.Count;
        foreach (var id in ids)
            if (!IsWaitingToDisplayUnlockedEntry(id) && EntryUnlockHelper.IsNeedUnlockType(id)) WaitingToDisplayUnlockedEntries.Add(id);
        if (WaitingToDisplayUnlockedEntries.Count > before) SaveToCache();
    }

    public void RemoveWaitingToDisplayUnlockedEntries(int id)
    {
        if (WaitingToDisplayUnlockedEntries.RemoveAll(waiting => waiting == id) > 0) SaveToCache();
        else Log.Error($"删除等待显示解锁的条目 没有找到条目 Id = {id}");
    }

    /// <summary>Older versions did not record that teams are open.</summary>
    public override void FixErrorData(Version lastFixErrorDataVersion)
    {
        const int Teams = SharedConsts.TeamSystemId;
        if (lastFixErrorDataVersion >= SharedConsts.Version_0_3_0 || IsUnlock(Teams)) return;
        if (GameSave.Current.Get<PlayerGrowthProfile>().Exp >= EntryUnlockHelper.UnlockExp(Teams)) AddUnlockId(Teams);
    }
}
