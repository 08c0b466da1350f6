using Torvik.Quenbar.Player.Unlock;

namespace Torvik.Quenbar.Player.Identity;

/// <summary>The avatars that the player owns, in the order in which they came.</summary>
public sealed class AvatarProfile : SavedProfile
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
