namespace Torvik.Quenbar.Player.Identity;

/// <summary>The chefs that the player owns, in the order in which they came.</summary>
public sealed class RoleProfile : OwnedLooksProfile
{
    public List<int> OwnedRoles = [FirstItems.Role];

    protected override List<int> Owned => OwnedRoles;

    public void AddRole(int id) => Add(id, marksAsNew: true);

    public override void FixErrorData(Version lastFixErrorDataVersion) => RestoreFirst(FirstItems.Role, lastFixErrorDataVersion);
}
