/*
 * Builds the shop's page and keeps it current. InitializeUI checks the products, sets up the
 * listeners and has InitUI fill the list; sections are held as IProductContent, so refreshing and
 * scrolling need not know their kinds. A purchase refreshes the sections, a lack of diamonds or a
 * click on the diamond counter scrolls to the diamonds, and certain unlocks rebuild the page. Show
 * checks the products again and passes on whether they were reset.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Restaurant.Cards;

namespace Torvik.Quenbar.Shop;

public enum ProductContentGroup { None = 0, DailyProduct = 1, DiamondProduct = 2 }

/// <summary>A section of the shop's page.</summary>
public interface IProductContent
{
    ProductContentGroup ProductContentGroup { get; }

    void InitUI();

    /// <param name="isReset">Other products are on offer now.</param>
    void RefreshUI(bool isReset);
}

/// <summary>The main window's page of the shop: the pack, the daily deals and the diamonds in one list.</summary>
public sealed class ShopView : SwitchView
{
    [Child] readonly List _listItem = null!;

    readonly List<IProductContent> _contents = [];

    public override Task InitializeUI()
    {
        InitData();
        InitUI();
        return Task.CompletedTask;
    }

    void InitData()
    {
        ShopProfile.Current.CheckRefreshShopProduct();
        Listen<UserEventDefine.ShopPurchaseSuccess>(_ => RefreshUI(false));
        Listen<UserEventDefine.ShopPurchaseFailLackOfDiamond>(_ => ShowProductContent(ProductContentGroup.DiamondProduct));
        Listen<GeneralEventDefine.ClickMainWindowDiamondHud>(_ => ShowProductContent(ProductContentGroup.DiamondProduct));
        Listen<GeneralEventDefine.UnlockEntry>(message => UnlockEntry(message.Id));
    }

    void InitUI()
    {
        // Runs again after an unlock, so list and _contents are emptied together; otherwise
        // refreshes would still reach sections that had been returned.
        _listItem.ReturnAll();
        _contents.Clear();
        if (EntryUnlockHelper.IsUnlockShopDailyDeals()) AddContent("ui://ShopWindowPackage/CompDailyDealsContent");
        AddContent("ui://ShopWindowPackage/CompDiamondContent");
        _contents.ForEach(content => content.InitUI());
        _listItem.LayOut();
    }

    /// <summary>
    /// The component behind the url must implement IProductContent, or the cast throws.
    /// </summary>
    void AddContent(string url) => _contents.Add((IProductContent)_listItem.AddItem(url)!);

    public override void Show() => RefreshUI(ShopProfile.Current.CheckRefreshShopProduct());

    public override void ShowEnd()
    {
        GeneralEventDefine.ShopViewShowEnd.SendEventMessage();
        ShopProfile.Current.IsNeedDisplayUnlockShopGiftEffect = false;
    }

    public void RefreshUI(bool isReset) => _contents.ForEach(content => content.RefreshUI(isReset));

    public void ShowProductContent(ProductContentGroup productGroup)
    {
        if (_contents.Find(content => content.ProductContentGroup == productGroup) is not UIObject section) return;
        // Brings section.Y up to date before it is read.
        _listItem.LayOut();
        // The range caps the target: with a padding of 20 and a range of 600, a section at 500
        // scrolls to 480 and one at 900 to 600.
        _listItem.ScrollPane!.ScrollTo(new(0, Math.Min(section.Y - _listItem.StartPadding.Y, _listItem.ScrollPane.Range.Y)));
    }

    /// <summary>What has just been unlocked is offered at once.</summary>
    public void UnlockEntry(int unlockId)
    {
        var booster = GameConfig.Current.QueryById(unlockId) as ShortcutPropEntry;
        if (unlockId == SharedConsts.LuckySpinSystemId) ShopProfile.Current.OnUnlockLuckySpin();
        else if (unlockId == SharedConsts.LuckyBoxSystemId) ShopProfile.Current.OnUnlockLuckyBox();
        else if (booster?.EffectType == ShortcutPropEffectType.MiniOrderBoom) ShopProfile.Current.OnUnlockMiniOrderBoom();
        else return;
        // Comes after the profile was told, so the new sections are built from the changed offer.
        // Other ids have returned above and leave the page as it is.
        InitUI();
    }
}
