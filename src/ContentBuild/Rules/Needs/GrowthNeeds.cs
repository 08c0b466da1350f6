/*
 * Lists the ids and texts that trophy road nodes, stages and chefs depend on, in the form that
 * rules such as ReferencesExist read.
 */
using Torvik.Quenbar.Common.DataConfiguration;
using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.Player.Identity;

namespace Torvik.Quenbar.ContentBuild.Rules.Needs;

/// <summary>The trophy road, its stages, and the chefs.</summary>
sealed class GrowthNeeds : RowNeeds
{
    /// <summary>
    /// A stage node must unlock a PlayerStageEntry, so its case stands before the general one,
    /// where a row of any kind will do as UnlockItem. An UnlockItem of 0 is passed over by
    /// ReferencesExist.
    /// </summary>
    public override IEnumerable<Reference> References(DataEntry row) => row switch
    {
        RoleEntry role => [Of<AvatarEntry>(role.AvatarId)],
        PlayerGrowthEntry { DisplayType: DisplayType.Stage } node =>
            [Of<PlayerStageEntry>(node.UnlockItem), .. Rewards(node.BundledRewards)],
        PlayerGrowthEntry node => [Of<DataEntry>(node.UnlockItem), .. Rewards(node.BundledRewards)],
        PlayerStageEntry stage => Rewards(stage.BundledRewards),
        _ => [],
    };

    public override IEnumerable<string?> Texts(DataEntry row) => row switch
    {
        PlayerStageEntry stage => [stage.TextId],
        _ => [],
    };
}
