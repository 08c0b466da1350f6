using Torvik.Quenbar.Player.Unlock;

namespace Torvik.Quenbar.Player.Identity;

/// <summary>The avatars, frames or chefs that the player owns. Each kind saves its list under a name of its own.</summary>
public abstract class OwnedLooksProfile : SavedProfile
{
    protected abstract List<int> Owned { get; }

    public bool IsOwned(int id) => Owned.Contains(id);

    protected void Add(int id, bool marksAsNew)
    {
        if (IsOwned(id)) return;
        Owned.Add(id);
        if (marksAsNew) EntryUnlockHelper.AddUnlockEntryId(id);
        SaveToCache();
    }

    /// <summary>Early saves may lack the one that every player begins with.</summary>
    protected void RestoreFirst(int id, Version savedBy)
    {
        if (savedBy >= SharedConsts.Version_0_3_0 || IsOwned(id)) return;
        Add(id, marksAsNew: true);
        Log.Notice($"{Key} 执行存档修复 FixErrorData_0_3_0");
    }
}
