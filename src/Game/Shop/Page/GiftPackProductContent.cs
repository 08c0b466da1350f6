/*
 * Shows the pack on offer and, when there are several, arrows and dots to turn the pages. InitUI
 * rebuilds both lists from QueryEntries and sets the height that DailyProductContent lays out by.
 * The scroll position decides the page: the buttons only scroll, and the pane's events lead to
 * RefreshListDisplay, which stores the page in _page and updates dots and arrows.
 */
using Torvik.Quenbar.Player.Unlock;

namespace Torvik.Quenbar.Shop;

/// <summary>The packs, a page each. The ladder offers one at a time; with more, they can be turned.</summary>
public sealed class GiftPackProductContent : UIComponent
{
    const float ItemWidth = 1080;
    const float SingleHeight = 470;
    const float HeightWithIndex = 510;
    const float Slowing = 0.7f;

    [Child] readonly List _listIndex = null!;
    [Child] readonly List _listItem = null!;
    [Child] readonly Button _btnLast = null!;
    [Child] readonly Button _btnNext = null!;

    /// <summary>
    /// -1 stands for no page yet, so that the first display of page 0 is not taken for unchanged.
    /// </summary>
    int _page = -1;

    ScrollPane Pane => _listItem.ScrollPane!;

    protected override void OnConstruct()
    {
        // Bound here and not in InitUI, which runs repeatedly and would bind them again.
        _btnLast.Click.Add(LastButtonOnClick);
        _btnNext.Click.Add(NextButtonOnClick);
        Pane.Deceleration = Slowing;
        Pane.Scrolled += RefreshListDisplay;
        Pane.ScrollEnded += RefreshListDisplay;
    }

    public static List<ShopEntry> QueryEntries() =>
        EntryUnlockHelper.IsUnlockShopGiftPack() && ShopProfile.Current.GiftData.GiftEntry.ShopEntry is { } pack ? [pack] : [];

    public void InitUI()
    {
        _page = -1;
        _listItem.ReturnAll();
        _listIndex.ReturnAll();
        var packs = QueryEntries();
        var look = ShopProfile.Current.GiftData.IsWelcomePark ? "CompWelcomePackItem" : "CompGiftPackItem";
        foreach (var pack in packs.OrderBy(pack => pack.Id))
        {
            var item = (PackProductItemBase)_listItem.AddItem("ui://ShopWindowPackage/" + look)!;
            item.InitUI(pack);
            // A pack that goes rebuilds the whole component, with whatever the ladder offers then.
            item.PackHasGone = InitUI;
            ((GiftPackIndexItem)_listIndex.AddItem()!).InitUI();
        }
        var hasPages = packs.Count > 1;
        Visible = packs.Count > 0;
        // Without a pack it is 0 and leaves no gap in the layout.
        Height = hasPages ? HeightWithIndex : Visible ? SingleHeight : 0;
        Pane.Position = Vector2.Zero;
        Pane.IsEnabled = hasPages;
        _listIndex.Visible = hasPages;
        _btnLast.Visible = false;
        _btnNext.Visible = hasPages;
        RefreshListDisplay();
    }

    void RefreshListDisplay()
    {
        if (_listItem.Count < 2) return;
        // With three packs, X = 1700 gives 1.57 and so page 2, counted from 0; the clamp holds
        // positions beyond either end.
        var page = Math.Clamp((int)MathF.Round(Pane.Position.X / ItemWidth), 0, _listItem.Count - 1);
        // Scrolling calls this often; the rest runs only when the page changes.
        if (page == _page) return;
        _page = page;
        _listItem.BringToFront(_listItem[page]);
        for (var i = 0; i < _listIndex.Count; i++) ((GiftPackIndexItem)_listIndex[i]).SetStatus(i == page);
        _btnLast.Visible = page > 0;
        _btnNext.Visible = page < _listItem.Count - 1;
    }

    void LastButtonOnClick() => TurnTo(_page - 1);

    void NextButtonOnClick() => TurnTo(_page + 1);

    void TurnTo(int page)
    {
        // _page is not set here, as it follows from the scrolling.
        if (page >= 0 && page < _listItem.Count) Pane.ScrollIntoView(_listItem[page]);
    }
}

/// <summary>The dot of one pack.</summary>
public sealed class GiftPackIndexItem : UIComponent
{
    [Child] readonly Controller _status = null!;

    public void InitUI() => SetStatus(false);

    public void SetStatus(bool isCurrent) => _status.Page = isCurrent ? "Light" : "Gray";
}
