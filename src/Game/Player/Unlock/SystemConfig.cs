namespace Torvik.Quenbar.Player.Unlock;

/// <summary>A feature of the game that is given like an item, for example the daily tasks.</summary>
public sealed class SystemEntry : ItemEntry
{
    public override void OnRewarded(int amount, string reason, object? param) => EntryUnlockHelper.AddUnlockEntryId(Id);

    public override string GetTypeText() => "";
}

public sealed class SystemConfig : DataCollection<SystemEntry>;
