namespace Torvik.Quenbar.Tasks;

public sealed class TreasureChestEntry : DataEntry;

/// <summary>The player's chests. There are no slots for them yet, so none drops.</summary>
public sealed class TreasureChestProfile : PersistentScriptableObject
{
    public TreasureChestEntry? TryDropTreasureChest() => null;
}
