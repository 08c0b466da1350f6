/*
 * Shows the ladder's present pack, sells it and hands out its contents. InitUI takes the pack from
 * the profile and calls RefreshBaseUI, which sets the status and makes one tile for each reward;
 * subclasses extend that step, after the base has done its part. The tiles in RewardItems later
 * serve ReceiveReward as the list of what to grant, so both must be filled together.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Shop;

/// <summary>The banner of the ladder's present pack, with all that is in it.</summary>
public abstract class PackProductItemBase : ProductItem
{
    [Child("BtnItem/LoaderProduct")] protected readonly Loader LoaderProduct = null!;
    [Child("BtnItem/ItemStatus")] protected readonly Controller ItemStatusController = null!;
    [Child("BtnItem/ListReward")] protected readonly List ListReward = null!;
    [Child("BtnItem/TextName")] readonly Text _textName = null!;

    ShopGiftEntry _pack = new();

    public override ShopItemType ItemType => ShopItemType.GiftPack;

    /// <summary>
    /// The controller's page is the only store of the status, so its pages must bear the names of
    /// ProductItemStatus members; Enum.Parse throws on any other.
    /// </summary>
    public ProductItemStatus ItemStatus
    {
        get => Enum.Parse<ProductItemStatus>(ItemStatusController.Page);
        protected set => ItemStatusController.Page = $"{value}";
    }

    protected List<PackRewardItemBase> RewardItems { get; } = [];

    /// <summary>Always shows the present pack; without one it is collected.</summary>
    public override void InitUI(ShopEntry shopEntry)
    {
        _pack = ShopProfile.Current.GiftData.GiftEntry;
        // Without a pack the given entry stands in, so that ShopEntry and the price tag still have
        // a product to show.
        base.InitUI(_pack.ShopEntry ?? shopEntry);
        RefreshBaseUI();
    }

    protected virtual void RefreshBaseUI()
    {
        ItemStatus = _pack.ShopEntry == null ? ProductItemStatus.Collected : ProductItemStatus.Normal;
        if (_pack.ShopEntry == null) return;
        LoaderProduct.Url = ShopEntry.IconUrl;
        _textName.Value = StringUtils.GetLocalizedString(ShopEntry.TextId) ?? "";
        ListReward.ReturnAll();
        RewardItems.Clear();
        var bundle = ShopEntry.Reward.ItemEntry as RewardBundleEntry;
        // The pack's own rewards win; if it has none, those of the entry's bundle are used, and if
        // the reward is no bundle, the list stays empty.
        foreach (var reward in _pack.Rewards.Count > 0 ? _pack.Rewards : bundle?.BundledRewards ?? [])
        {
            var item = (PackRewardItemBase)ListReward.AddItem()!;
            item.SetData(reward);
            RewardItems.Add(item);
        }
    }

    protected override void OnClick()
    {
        if (ItemStatus != ProductItemStatus.Normal) return;
        // The ladder may have moved on since InitUI, and the price and rewards on the banner would
        // then belong to a former pack.
        if (_pack == ShopProfile.Current.GiftData.GiftEntry) PurchaseAtStore();
        else PackHasGone?.Invoke();
    }

    /// <summary>Called instead of a purchase when the ladder has moved on while the banner was in view.</summary>
    public Action? PackHasGone { get; set; }

    protected override async Task ReceiveReward()
    {
        var data = new ReceivedRewardData();
        // Reads the tiles and not the profile, where the purchase is already recorded, so the
        // player gets just what the banner showed. Each reward is paired with its tile's picture
        // as the place to fly from.
        foreach (var item in RewardItems)
        {
            data.Rewards.Add(item.RewardItem);
            data.SourceObj[item.RewardItem] = item.LoaderProduct;
        }
        await RewardHelperNew.OnRewarded(data, Reason);
        await base.ReceiveReward();
    }
}

public sealed class GiftPackProductItem : PackProductItemBase
{
    const int MostWithoutScrolling = 4;

    [Child("BtnItem/RewardCount")] readonly Controller _rewardCount = null!;

    protected override void RefreshBaseUI()
    {
        base.RefreshBaseUI();
        // The limits differ by one: 4 rewards take the page "FourOrMore" but do not scroll, 5 do
        // both.
        ListReward.ScrollPane!.IsEnabled = RewardItems.Count > MostWithoutScrolling;
        _rewardCount.Page = RewardItems.Count switch { > 3 => "FourOrMore", 3 => "Three", _ => "TwoOrLess" };
    }
}

/// <summary>It can be had only once, and hops when it is first seen.</summary>
public sealed class WelcomePackProductItem : PackProductItemBase
{
    protected override void RegisterEvents() => Listen<GeneralEventDefine.ShopViewShowEnd>(_ =>
    {
        if (ShopProfile.Current.IsNeedDisplayUnlockShopGiftEffect) PlayJumpAnimation();
    });

    protected override void RefreshBaseUI()
    {
        base.RefreshBaseUI();
        // Must follow the base call, which sets Normal whenever there is a pack.
        if (ShopProfile.Current.GiftData.IsPurchasedCurrentGift) ItemStatus = ProductItemStatus.Collected;
    }

    protected override Task ReceiveReward()
    {
        // Set before the rewards are shown, so that OnClick refuses a second purchase meanwhile.
        ItemStatus = ProductItemStatus.Collected;
        return base.ReceiveReward();
    }
}
