/*
 * Shows one daily deal and sells it. InitUI sets the deal first, then the picture, red point and
 * status that follow from it; after that, events, a looped timer and clicks all pass through
 * RefreshItemStatus, which asks DailyDeals for the status afresh. A click pays by the entry's
 * PayWay, and success by any way ends in OnPurchaseSuccess of ProductItem, which records the
 * purchase, starts ReceiveReward and calls RefreshUI. The timer lives only while the status is
 * Countdown.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Services.Ads;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.Tasks;
using Torvik.Quenbar.UI.RedPoints;

namespace Torvik.Quenbar.Shop;

/// <summary>The tile of a daily deal, big or small.</summary>
public sealed class DailyProductItem : ProductItem
{
    /// <summary>On the tile's corner; any further out, the next tile would cover it.</summary>
    const float RedPointX = -98, RedPointY = -46;

    [Child("BtnItem/LoaderProduct")] readonly Loader _loaderProduct = null!;
    [Child("BtnItem/LoaderCurrencyProduct")] readonly Loader _loaderCurrencyProduct = null!;
    [Child("BtnItem/LoaderSpecialProduct")] readonly Loader _loaderSpecialProduct = null!;
    [Child("BtnItem/CompCount")] readonly UIComponent _compCount = null!;
    [Child("BtnItem/CompCount/TextCount")] readonly Text _textCount = null!;
    [Child("BtnItem/TextName")] readonly Text _textName = null!;
    [Child("BtnItem/TextCountdown")] readonly Text _textCountdown = null!;
    [Child("BtnItem/PayWay")] readonly Controller _payWay = null!;
    [Child("BtnItem/ItemStatus")] readonly Controller _itemStatus = null!;
    [Child("BtnItem/RewardType")] readonly Controller _rewardType = null!;

    ShopProductEntry? _deal;
    /// <summary>
    /// The loader that ShowIcon filled last, so that ReceiveReward flies the reward from the
    /// picture that was chosen.
    /// </summary>
    Loader _loaderInUse = null!;
    /// <summary>
    /// Null unless the deal is the daily spin or the lucky box; RefreshUI then leaves the shop's
    /// red point alone too.
    /// </summary>
    RedPointNodeBase? _redPoint;
    Timer? _timer;

    public override ShopItemType ItemType => _deal?.Type ?? ShopItemType.None;

    public ProductItemStatus Status { get; private set; }

    public void InitUI(ShopProductEntry deal)
    {
        _deal = deal;
        CancelTimer();
        InitUI(deal.ShopEntry!);
        RefreshBaseUI();
        _redPoint?.Dispose();   // out of the pool, it may have been another product's
        _redPoint = CreateRedPoint();
        RefreshUI();
    }

    public override void RefreshUI()
    {
        RefreshItemStatus();
        if (_redPoint == null) return;
        _redPoint.Notify();
        RedPointEventSystem.Instance.NotifySubject(SubjectType.ShopView);
    }

    protected override void RegisterEvents()
    {
        Listen<LuckySpinEventDefine.LuckySpinUpdatePlayCnt>(_ => RefreshUI());
        Listen<AdsEventDefine.AdLoadedCompleted>(_ => RefreshItemStatus());
    }

    void RefreshBaseUI()
    {
        var reward = ShopEntry.Reward;
        // A random card does not count as special even when it needs another window; it gets the
        // currency or the normal picture, depending on whether the entry has an IconName.
        var isSpecial = RewardHelperNew.IsNeedOpenOtherWindow(reward) && !RewardHelperNew.IsRandomCardReward(reward);
        if (isSpecial) ShowIcon(_loaderSpecialProduct, ShopEntry.IsDailySpin ? "DailySpin" : "SpecialProduct");
        else if (ShopEntry.IconName.Length > 0) ShowIcon(_loaderCurrencyProduct, "Currency");
        else ShowIcon(_loaderProduct, "Normal");
        _textName.Value = reward.GetItemName();
        // An amount of 1 shows no count; 500 of a currency reads "500", and 3 of anything else
        // "x3".
        _compCount.Visible = reward.Amount > 1;
        _textCount.Value = RewardHelperNew.IsCurrencyReward(reward) ? $"{reward.Amount}" : $"x{reward.Amount}";
        // The page is chosen by the enum member's name, so the controller needs a page of the same
        // name for each way to pay.
        _payWay.Page = $"{ShopEntry.PayWay}";
    }

    void ShowIcon(Loader loader, string rewardType)
    {
        _loaderInUse = loader;
        loader.Url = ShopEntry.IconUrl;
        _rewardType.Page = rewardType;
    }

    RedPointNodeBase? CreateRedPoint()
    {
        if (!ShopEntry.IsDailySpin && !ShopEntry.IsDailyLuckyBox) return null;
        var type = ShopEntry.IsDailySpin ? RedPointEventType.Shop_LuckySpin : RedPointEventType.Shop_LuckyBox;
        return RedPointEventSystem.Instance.Init(type, ItemBase, offestX: RedPointX, offestY: RedPointY);
    }

    void RefreshItemStatus()
    {
        // Events are registered on construction, so one may come before InitUI has set a deal.
        if (_deal == null) return;
        Status = DailyDeals.StatusOf(_deal);
        _itemStatus.Page = $"{Status}";
        if (Status != ProductItemStatus.Countdown)
        {
            CancelTimer();
            return;
        }
        _textCountdown.ShowTimeUntil("LUCKY_SPIN_FREE_TIPS_2", DailyDeals.NextClaimTime(_deal));
        // Each refresh during the countdown passes here again; ??= keeps the running timer instead
        // of adding another.
        _timer ??= Timer.Register(1, OnSecond, isLooped: true);
    }

    void OnSecond()
    {
        RefreshItemStatus();
        // RefreshItemStatus has cancelled the timer by now, so this runs once at the end of a
        // countdown, to bring the red points up to date as well.
        if (Status != ProductItemStatus.Countdown) RefreshUI();
    }

    void CancelTimer()
    {
        Timer.Cancel(_timer);
        _timer = null;
    }

    protected override void OnClick()
    {
        RefreshItemStatus();   // the save decides, not what was drawn a moment ago
        if (Status != ProductItemStatus.Normal) return;
        switch (ShopEntry.PayWay)
        {
            case ProductPayWay.Cash: PurchaseAtStore(); break;
            case ProductPayWay.Currency: PurchaseWithCurrency(); break;
            case ProductPayWay.Free: OnPurchaseSuccess(); break;
            case ProductPayWay.Ads:
                AdsProvider.Instance.ShowRewardedAd(DailyDeals.PlacementOf(ShopEntry), OnPurchaseSuccess, RefreshItemStatus);
                break;
        }
    }

    void PurchaseWithCurrency()
    {
        // Held in a local so that payment and report name the same product, even if a handler of
        // the purchase gives the tile another one.
        var product = ShopEntry;
        var isPaid = GoldStore.TryPay(product.CurrencyId, product.IntPrice);
        OnPurchaseCallBack(isPaid);
        if (isPaid) GoldStore.ReportSpent(product.CurrencyId, product.IntPrice, product);
        else if (product.CurrencyId == SharedConsts.GemId) UserEventDefine.ShopPurchaseFailLackOfDiamond.SendEventMessage();
    }

    protected override async Task ReceiveReward()
    {
        // The free spin and the lucky box's next time are booked before the first wait, because
        // OnPurchaseSuccess calls RefreshUI right after starting this, and the status must already
        // come from the changed save.
        if (ShopEntry.IsDailySpin) GameSave.Current.Get<LuckySpinProfile>().ResetFree();
        if (ShopEntry.IsDailyLuckyBox) ShopProfile.Current.UpdateLuckyBoxNextRefreshTime();
        await RewardHelperNew.OnRewarded(ShopEntry.Reward, _loaderInUse, Reason);
        await base.ReceiveReward();
    }

    protected override void OnDispose()
    {
        CancelTimer();
        base.OnDispose();
    }
}
