/*
 * Shows a diamond product and sells it through the store. Fill rebuilds a whole list from the
 * shop's configuration; a caller that wants the diamonds to fly to a certain place calls
 * SetFlyTargetPos on the items afterwards, as PurchaseDiamondWindow does.
 */
using Torvik.Quenbar.Common.IconFly;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Shop;

/// <summary>A heap of diamonds, on the shop's page or in the diamond window.</summary>
public sealed class DiamondProductItem : ProductItem
{
    [Child("BtnItem/LoaderProduct")] readonly Loader _loaderProduct = null!;
    [Child("BtnItem/TextProductCount")] readonly Text _textProductCount = null!;
    [Child("BtnItem/CompMostPopular")] readonly UIComponent _compMostPopular = null!;
    [Child("BtnItem/CompBestValue")] readonly UIComponent _compBestValue = null!;

    /// <summary>
    /// The default stands for "no target"; ReceiveReward tests it with IsUnset and then leaves the
    /// target to RewardHelperNew.
    /// </summary>
    Vector2 _flyTargetPos = SharedConsts.DefaultVector2;

    public override ShopItemType ItemType => ShopItemType.Diamond;

    /// <summary>Gives a list one item for each diamond product.</summary>
    public static void Fill(List list)
    {
        list.ReturnAll();
        // The cast needs a list whose items are made as DiamondProductItem.
        foreach (var row in ShopConfig.Current.QueryEntriesByType(ShopItemType.Diamond)) ((DiamondProductItem)list.AddItem()!).InitUI(row);
    }

    public override void InitUI(ShopEntry shopEntry)
    {
        base.InitUI(shopEntry);
        _loaderProduct.Url = shopEntry.IconUrl;
        _textProductCount.Value = $"{shopEntry.Reward.Amount}";
        _compMostPopular.Visible = shopEntry.MostPopular;
        _compBestValue.Visible = shopEntry.BestValue;
    }

    /// <param name="position">On the stage.</param>
    public void SetFlyTargetPos(Vector2 position) => _flyTargetPos = position;

    protected override void OnClick() => PurchaseAtStore();

    protected override async Task ReceiveReward()
    {
        if (_flyTargetPos.IsUnset()) await RewardHelperNew.OnRewarded(ShopEntry.Reward, _loaderProduct, Reason);
        else await RewardHelperNew.OnRewarded(ShopEntry.Reward, _loaderProduct, _flyTargetPos, Reason);
        // Comes last because it sends ShopPurchaseSuccess, on which the diamond window closes;
        // sent earlier, it would close before the reward has been shown.
        await base.ReceiveReward();
    }
}
