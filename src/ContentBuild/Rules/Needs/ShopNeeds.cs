/*
 * Names the reward, currency, icon and text that each shop product needs, depending on its type
 * and way of payment.
 */
using Torvik.Quenbar.Common.DataConfiguration;
using Torvik.Quenbar.Shop;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.ContentBuild.Rules.Needs;

/// <summary>The products of the shop.</summary>
sealed class ShopNeeds : RowNeeds
{
    /// <summary>
    /// The order decides: a gift pack is matched first, so its reward must be a bundle however it
    /// is paid for. For other products bought with currency, the currency must be a
    /// ConsumablesEntry.
    /// </summary>
    public override IEnumerable<Reference> References(DataEntry row) => row switch
    {
        ShopEntry { Type: ShopItemType.GiftPack } pack => [Of<RewardBundleEntry>(pack.Reward.Id)],
        ShopEntry { PayWay: ProductPayWay.Currency } deal => [Of<ItemEntry>(deal.Reward.Id), Of<ConsumablesEntry>(deal.CurrencyId)],
        ShopEntry product => [Of<ItemEntry>(product.Reward.Id)],
        _ => [],
    };

    /// <summary>
    /// A null or empty IconName means that no picture is asked for.
    /// </summary>
    public override IEnumerable<string> Pictures(DataEntry row) =>
        row is ShopEntry { IconName.Length: > 0 } product ? [product.IconUrl] : [];

    public override IEnumerable<string?> Texts(DataEntry row) => row is ShopEntry { Type: ShopItemType.GiftPack } pack ? [pack.TextId] : [];
}
