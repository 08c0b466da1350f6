/*
 * Names the rewards, pictures and texts that ownable items need, with bundles treated apart from
 * other items.
 */
using Torvik.Quenbar.Common.DataConfiguration;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.ContentBuild.Rules.Needs;

/// <summary>Whatever a player can own.</summary>
sealed class ItemNeeds : RowNeeds
{
    public override IEnumerable<Reference> References(DataEntry row) => row switch
    {
        RewardBundleEntry bundle => Rewards(bundle.BundledRewards),
        _ => [],
    };

    /// <summary>
    /// The first matching case wins, so cards and boosters with Flag -1 and all bundles are excused
    /// before the general cases can ask for an icon. A booster needs three pictures, the last at an
    /// address made from its id.
    /// </summary>
    public override IEnumerable<string> Pictures(DataEntry row) => row switch
    {
        CardEntry { Flag: -1 } or ShortcutPropEntry { Flag: -1 } or RewardBundleEntry => [],
        CardEntry card => [card.IconUrl, card.UnknownBackIconUrl],
        ShortcutPropEntry booster =>
            [booster.IconUrl, booster.FramePath, $"{Restaurants}Common/Textures/PropIcon/icon_{booster.Id}_light.png"],
        ItemEntry item => [item.IconUrl],
        _ => [],
    };

    /// <summary>
    /// Bundles are taken out first, so they are not asked for the texts of an item.
    /// </summary>
    public override IEnumerable<string?> Texts(DataEntry row) => row switch
    {
        RewardBundleEntry => [],
        ItemEntry item => [item.TextId, item.DescriptionId, item.TypeTextId],
        _ => [],
    };
}
