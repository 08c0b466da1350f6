using Torvik.Quenbar.Player.Unlock;

namespace Torvik.Quenbar.Player.Identity;

/// <summary>The chefs that the player owns, in the order in which they came.</summary>
public sealed class RoleProfile : SavedProfile
{
    public List<int> OwnedRoles = [FirstItems.Role];

    public bool IsOwned(int id) => OwnedRoles.Contains(id);

    public void AddRole(int id)
    {
        if (IsOwned(id)) return;
        OwnedRoles.Add(id);
        EntryUnlockHelper.AddUnlockEntryId(id);
        SaveToCache();
    }

    public override void FixErrorData(Version lastFixErrorDataVersion)
    {
        if (lastFixErrorDataVersion >= SharedConsts.Version_0_3_0 || IsOwned(FirstItems.Role)) return;
        AddRole(FirstItems.Role);
        Log.Notice("RoleProfile 执行存档修复 FixErrorData_0_3_0");
    }
}
