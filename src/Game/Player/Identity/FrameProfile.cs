namespace Torvik.Quenbar.Player.Identity;

/// <summary>The avatar frames that the player owns, in the order in which they came.</summary>
public sealed class FrameProfile : OwnedLooksProfile
{
    /// <summary>Players' saves know the list under this name.</summary>
    public List<int> OwnerdFrames = [FirstItems.Frame];

    protected override List<int> Owned => OwnerdFrames;

    public void AddFrame(int id) => Add(id, marksAsNew: false);
}
