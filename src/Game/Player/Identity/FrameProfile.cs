namespace Torvik.Quenbar.Player.Identity;

/// <summary>The avatar frames that the player owns, in the order in which they came.</summary>
public sealed class FrameProfile : SavedProfile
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
