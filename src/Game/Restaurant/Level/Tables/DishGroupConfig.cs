namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>Dishes that are made on the same devices.</summary>
public sealed class DishGroupEntry : DataEntry
{
    public int CityId;

    public int Region;

    /// <summary>The group's number within its restaurant.</summary>
    public int Num;

    /// <summary>How often orders draw from this group, against the others; 0 lets the devices' levels decide.</summary>
    public int Weight;

    /// <summary>The kind of order, for guests that want only one kind.</summary>
    public int Type;

    public List<int> Machines = [];

    /// <summary>The order decides which dish wins when a container could still become several.</summary>
    public List<int> Dishes = [];
}

public sealed class DishGroupConfig : DataCollection<DishGroupEntry>
{
    public Dictionary<int, List<DishGroupEntry>> DictionaryByRegion =>
        Entries.GroupBy(group => group.Region).ToDictionary(groups => groups.Key, groups => groups.ToList());

    public List<int> QueryDishesById(int id) => QueryById(id)!.Dishes;

    public int GetType(int id) => QueryById(id)?.Type ?? -1;

    public int GetWeight(int id) => QueryById(id)?.Weight ?? -1;

    public List<int> GetMachines(int id) => [.. QueryById(id)?.Machines ?? []];

    /// <summary>0 for a number that the restaurant does not have.</summary>
    public int GetGroupId(int region, int num) => Entries.Find(group => group.Region == region && group.Num == num)?.Id ?? 0;

    public List<DishGroupEntry> DishGroupsForRegion(int region) => Entries.FindAll(group => group.Region == region);
}
