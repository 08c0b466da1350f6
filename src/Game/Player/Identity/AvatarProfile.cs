namespace Torvik.Quenbar.Player.Identity;

/// <summary>The avatars that the player owns, in the order in which they came.</summary>
public sealed class AvatarProfile : OwnedLooksProfile
{
    public List<int> OwnedAvatars = [FirstItems.Avatar];

    protected override List<int> Owned => OwnedAvatars;

    public void AddAvatar(int id) => Add(id, marksAsNew: true);

    public override void FixErrorData(Version lastFixErrorDataVersion) => RestoreFirst(FirstItems.Avatar, lastFixErrorDataVersion);
}
