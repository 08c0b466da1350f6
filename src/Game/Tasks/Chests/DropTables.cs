using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Tasks;

/// <summary>The chests that drop from a number of trophies on.</summary>
public sealed class TreasureChestDropEntry : DataEntry
{
    public int RequiresExp;
    public int TreasureChestLevel;

    /// <summary>A weight for each of <see cref="ChestDropIds"/>.</summary>
    public List<int> ChestDropRate = [];

    public List<int> ChestDropIds = [];
}

public sealed class TreasureChestDropConfig : DataCollection<TreasureChestDropEntry>
{
    /// <summary>Null below the first row.</summary>
    public (List<int> ChestDropRate, List<int> ChestDropIds)? GetChestDropInfoByPlayerExp(int exp) =>
        Entries.FindLast(row => row.RequiresExp <= exp) is { } reached ? (reached.ChestDropRate, reached.ChestDropIds) : null;
}

/// <summary>Independence: each entry by its own chance. MutuallyExclusive: one entry, by weight.</summary>
public enum DropType { None = 0, Independence = 1, MutuallyExclusive = 2 }

/// <summary>An item that may drop; in the list of a chest its id may also name a group.</summary>
public sealed class DropEntry : DataEntry
{
    public const int Certain = 100;

    /// <summary>Percent in an independent group, a weight in an exclusive one.</summary>
    public int Rate;

    /// <summary>The smallest and the largest count.</summary>
    public List<int> Amount = [1, 1];

    public DropGroupEntry? Group => GameConfig.Current.QueryById(Id) as DropGroupEntry;

    public List<RewardItem> DoDrop() => Group?.DoDrop() ?? [new(Id, DrawAmount())];

    public int DrawAmount() => Game.Current.Random.Next(Amount[0], Amount[1] + 1);
}

public sealed class DropGroupEntry : DataEntry
{
    public List<DropEntry> DropRewards = [];
    public DropType DropType;

    public List<RewardItem> DoDrop()
    {
        Log.Verbose($"Drop group {Id} draws as {DropType}");
        return DropType switch
        {
            DropType.Independence => PreNormalDrop(DropRewards),
            DropType.MutuallyExclusive => PreMutuallyExclusiveDrop(DropRewards),
            _ => [],
        };
    }

    /// <summary>The range of the count, whichever entry is drawn.</summary>
    public (int Least, int Most) GetAmountsOfOneEntry() =>
        (DropRewards.Min(entry => entry.Amount[0]), DropRewards.Max(entry => entry.Amount[1]));

    public static List<RewardItem> PreNormalDrop(IEnumerable<DropEntry> entries) =>
        DrawAmounts(entries.Where(entry => Game.Current.Random.NextDouble() * DropEntry.Certain <= entry.Rate));

    public static List<RewardItem> PreMutuallyExclusiveDrop(List<DropEntry> entries)
    {
        if (entries.Count == 0) return [];
        return DrawAmounts([entries[RandomUtils.GetRandomIndexWithWeight(entries.Count, entries.ConvertAll(entry => entry.Rate))]]);
    }

    /// <summary>One reward for each item; a count of 0 gives none.</summary>
    static List<RewardItem> DrawAmounts(IEnumerable<DropEntry> dropped) =>
    [
        .. dropped.Select(entry => (entry.Id, Amount: entry.DrawAmount()))
            .Where(drop => drop.Amount > 0)
            .GroupBy(drop => drop.Id, (id, drops) => new RewardItem(id, drops.Sum(drop => drop.Amount))),
    ];
}

public sealed class DropGroupConfig : DataCollection<DropGroupEntry>;
