using Torvik.Quenbar.Player.Unlock;

namespace Torvik.Quenbar.Player.Identity;

/// <summary>The chefs that the player owns, in the order in which they came.</summary>
public sealed class RoleProfile : PersistentScriptableObject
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

/// <summary>The avatars that the player owns, in the order in which they came.</summary>
public sealed class AvatarProfile : PersistentScriptableObject
{
    public List<int> OwnedAvatars = [FirstItems.Avatar];

    public bool IsOwned(int id) => OwnedAvatars.Contains(id);

    public void AddAvatar(int id)
    {
        if (IsOwned(id)) return;
        OwnedAvatars.Add(id);
        EntryUnlockHelper.AddUnlockEntryId(id);
        SaveToCache();
    }

    public override void FixErrorData(Version lastFixErrorDataVersion)
    {
        if (lastFixErrorDataVersion >= SharedConsts.Version_0_3_0 || IsOwned(FirstItems.Avatar)) return;
        AddAvatar(FirstItems.Avatar);
        Log.Notice("AvatarProfile 执行存档修复 FixErrorData_0_3_0");
    }
}

/// <summary>The avatar frames that the player owns, in the order in which they came.</summary>
public sealed class FrameProfile : PersistentScriptableObject
{
    /// <summary>Players' saves know the list under this name.</summary>
    public List<int> OwnerdFrames = [FirstItems.Frame];

    public bool IsOwned(int id) => OwnerdFrames.Contains(id);

    public void AddFrame(int id)
    {
        if (IsOwned(id)) return;
        OwnerdFrames.Add(id);
        SaveToCache();
    }
}
