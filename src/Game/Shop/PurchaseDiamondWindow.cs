/*
 * Sells diamonds in a window with counters for diamonds and gold. Initialize sets up the counters,
 * fills the list and then passes on the caller's fly target, if there is one. The items do the
 * selling themselves; the window only hears of it through ShopPurchaseSuccess.
 */
using Torvik.Quenbar.EventDefine;

namespace Torvik.Quenbar.Shop;

/// <summary>The shop's diamonds over any screen. It closes after a purchase.</summary>
public sealed class PurchaseDiamondWindow : UIWindowView, IClosableWindow
{
    const float CounterFontSize = 52;

    [Child("CompPanel/BtnDiamondHud")] readonly HudItemBase _btnDiamondHud = null!;
    [Child("CompPanel/BtnGoldHud")] readonly HudItemBase _btnGoldHud = null!;
    [Child("CompPanel/BtnClose")] readonly Button _btnClose = null!;
    [Child("CompPanel/ListItem")] readonly List _listItem = null!;

    public override Task Initialize<T>(T data)
    {
        InitCounter(_btnDiamondHud, HudItemType.Diamond);
        InitCounter(_btnGoldHud, HudItemType.Gold);   // the store charges gold
        _btnClose.Click.Add(CloseWindow);
        DiamondProductItem.Fill(_listItem);
        // Must follow Fill, which makes the items. With no PurchaseDiamondWindowData the items
        // keep their own target.
        if (DataAs<PurchaseDiamondWindowData>(data) is { } wish)
            foreach (var item in _listItem.Children.Cast<DiamondProductItem>()) item.SetFlyTargetPos(wish.FlyTargetPos);
        // ProductItem sends this at the end of ReceiveReward, so the window stays open until the
        // reward has been shown.
        Listen<UserEventDefine.ShopPurchaseSuccess>(_ => Close());
        return Task.CompletedTask;
    }

    public void CloseWindow() => Close();

    static void InitCounter(HudItemBase counter, HudItemType type)
    {
        counter.Initialize(type);
        counter.SetBg("ui://ShopWindowPackage/PurchaseDiamondHudBg");
        counter.SetTextFontSize(CounterFontSize);
        counter.SetCustomClickAction(static () => { });   // it must not open this window again
    }
}
