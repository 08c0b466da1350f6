/*
 * Fills this section of the page from ShopProfile and stacks its parts from top to bottom. InitUI
 * rebuilds everything, measures it and starts the clock. RefreshUI does the same on a reset;
 * otherwise it rebuilds the pack and lets the items already in _items update themselves. OnDispose
 * ends the clock.
 */
namespace Torvik.Quenbar.Shop;

/// <summary>The pack, and below it the day's deals with the time until the next ones.</summary>
public sealed class DailyProductContent : UIComponent, IProductContent
{
    const float BottomMargin = 35;

    [Child] readonly List _listItem = null!;
    [Child] readonly UIComponent _compTitle = null!;
    [Child("CompTitle/TextTime")] readonly Text _textTime = null!;
    [Child] readonly GiftPackProductContent _compGiftPackContent = null!;

    readonly List<DailyProductItem> _items = [];
    Timer? _timer;

    public ProductContentGroup ProductContentGroup => ProductContentGroup.DailyProduct;

    public void InitUI()
    {
        // Sets the pack's height, on which CorrectHeight builds.
        _compGiftPackContent.InitUI();
        _items.Clear();
        _listItem.ReturnAll();
        AddDeals(ShopItemType.BigProp, "ui://ShopWindowPackage/CompBigPropItem");
        AddDeals(ShopItemType.SmallProp, "ui://ShopWindowPackage/CompSmallPropItem");
        CorrectHeight();
        ShowNextRefreshTime();
        // Created once, as InitUI runs again on each reset and would otherwise add a second timer.
        _timer ??= Timer.Register(1, ShowNextRefreshTime, isLooped: true);
    }

    public void RefreshUI(bool isReset)
    {
        if (isReset)
        {
            InitUI();
            return;
        }
        _compGiftPackContent.InitUI();
        _items.ForEach(item => item.RefreshUI());
    }

    void AddDeals(ShopItemType type, string url)
    {
        // A deal whose product has left the table gets no item.
        foreach (var deal in ShopProfile.Current.QueryDailyProductEntryByType(type).Where(deal => deal.ShopEntry != null))
        {
            var item = (DailyProductItem)_listItem.AddItem(url)!;
            item.InitUI(deal);
            _items.Add(item);
        }
    }

    void CorrectHeight()
    {
        _compTitle.Y = _compGiftPackContent.Y + _compGiftPackContent.Height;
        _listItem.Y = _compTitle.Y + _compTitle.Height;
        // The list has to fit its items before its height is read for the whole.
        _listItem.FitHeight();
        Height = _listItem.Y + _listItem.Height + BottomMargin;
    }

    /// <summary>It stays at 0: the deals change only when the page is shown again.</summary>
    void ShowNextRefreshTime() =>
        _textTime.ShowTimeUntil("SHOP_DAILY_DEALS_TIME", ShopProfile.Current.GetLastRefreshDailyProductDate().Date.AddDays(1));

    protected override void OnDispose()
    {
        // Otherwise the looped timer would go on writing to a disposed text.
        Timer.Cancel(_timer);
        base.OnDispose();
    }
}
