namespace Torvik.Quenbar.Player.Identity;

public enum RoleType
{
    /// <summary>A chef that the player can own.</summary>
    Player = 1,

    /// <summary>Never offered to the player.</summary>
    Boss,
}

/// <summary>A chef.</summary>
public sealed class RoleEntry : ItemEntry
{
    /// <summary>-1 withholds the chef.</summary>
    public int Flag;

    /// <summary>The avatar that comes with the chef in the first choice.</summary>
    public int AvatarId;

    public RoleType Type;

    public override string IconUrl => $"ui://RolePackage/role_{Id}";

    public override void OnRewarded(int amount, string reason, object? param) => GameSave.Current.Get<RoleProfile>().AddRole(Id);

    public override string GetTypeText() => TypeTextId;
}

public sealed class RoleConfig : DataCollection<RoleEntry>
{
    public List<RoleEntry> QueryValidPlayerEntries() => Entries.FindAll(role => role.Flag != -1 && role.Type == RoleType.Player);

    /// <param name="avatarId">The id of the chef.</param>
    public string? GetNameText(int avatarId) => QueryById(avatarId)?.NameText;
}
