using System.Collections.Concurrent;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Player.Growth;

/// <summary>What a node of the trophy road stands for.</summary>
public enum DisplayType { NormalReward, FunctionUnlock, Stage }

/// <summary>One node of the trophy road.</summary>
public sealed class PlayerGrowthEntry : DataEntry
{
    /// <summary>The trophies that reach the node.</summary>
    public int RequiresExp;

    public DisplayType DisplayType;

    /// <summary>The id of what the node unlocks; 0 for nothing, at a stage node the stage's row.</summary>
    public int UnlockItem;

    public List<RewardItem> BundledRewards = [];
}

/// <summary>The trophy road, from its beginning to its end. A count equal to a node's has reached it.</summary>
public sealed class PlayerGrowthConfig : DataCollection<PlayerGrowthEntry>
{
    readonly ConcurrentDictionary<int, int> _unlockExp = [];   // the content build asks from several cores

    /// <summary>The next node to reach, or the last one.</summary>
    public PlayerGrowthEntry? QueryEntryByExp(int exp) => Entries.Find(entry => exp < entry.RequiresExp) ?? Entries.LastOrDefault();

    public PlayerGrowthEntry? QueryEntryByExpAndType(int exp, DisplayType type) =>
        Entries.Find(entry => entry.DisplayType == type && exp < entry.RequiresExp) ?? Entries.FindLast(entry => entry.DisplayType == type);

    public PlayerGrowthEntry? QueryStageNodeEntryByExp(int exp) => QueryEntryByExpAndType(exp, DisplayType.Stage);

    /// <summary>The node that opens the stage season.</summary>
    public PlayerGrowthEntry? QueryFirstStageEntry() => Entries.Find(entry => entry.DisplayType == DisplayType.Stage);

    public PlayerGrowthEntry? QueryEntryByUnLockItemID(int unLockItem) => Entries.Find(entry => entry.UnlockItem == unLockItem);

    public int QueryMaxExp() => Entries.Select(entry => entry.RequiresExp).DefaultIfEmpty(int.MaxValue).Max();

    public PlayerGrowthEntry? QueryLastEntryByEntry(PlayerGrowthEntry? entry) =>
        entry == null ? null : Entries.FindLast(other => other.Id < entry.Id);

    public PlayerGrowthEntry? QueryLastEntryByEntryAndType(PlayerGrowthEntry? entry, DisplayType type) =>
        entry == null ? null : Entries.FindLast(other => other.Id < entry.Id && other.DisplayType == type);

    public PlayerGrowthEntry? QueryNextEntryByEntry(PlayerGrowthEntry? entry) =>
        entry == null ? null : Entries.Find(other => other.Id > entry.Id);

    public PlayerGrowthEntry? QueryNextEntryByEntryAndType(PlayerGrowthEntry? entry, DisplayType type) =>
        entry == null ? null : Entries.Find(other => other.Id > entry.Id && other.DisplayType == type);

    /// <summary>The trophies at which the road unlocks or gives an item; 0 when it does neither.</summary>
    public int QueryEntryUnlockExp(int entryId)
    {
        if (_unlockExp.TryGetValue(entryId, out var known)) return known;
        var node = Entries.Find(entry => entry.UnlockItem == entryId
            || (entry.RequiresExp > 0 && entry.BundledRewards.Exists(reward => reward.Id == entryId)));
        return _unlockExp[entryId] = node?.RequiresExp ?? 0;
    }
}
