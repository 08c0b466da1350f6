/*
 * Sells the gold missing for an upgrade, either for diamonds or for a rewarded ad. Initialize
 * stores the request and fills both items, which are filled anew when the purse changes or an ad
 * has loaded. Exchange and WatchAd check their own daily count and meet in Grant, which adds the
 * gold, counts the use, saves, closes the window and then calls back. The item classes below show
 * the price or ad state and count down once their use is spent.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Ads;
using Torvik.Quenbar.Shop;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Restaurant.Screens;

/// <param name="CoinCount">The gold that is missing.</param>
/// <param name="UpgradeGems">The diamonds that the upgrade itself costs.</param>
/// <param name="BuyCallBack">Called when it was bought for diamonds.</param>
/// <param name="FreeCallBack">Called when an ad has brought it.</param>
public sealed record PurchaseCoinWindowData(int RegionId, int CoinCount, int UpgradeGems, Action? BuyCallBack, Action? FreeCallBack);

/// <summary>Offers exactly the gold that an upgrade still needs: once a day for diamonds, once a day for an ad.</summary>
public sealed class PurchaseCoinWindow : UIWindowView, IClosableWindow
{
    public const AdPlacement Placement = AdPlacement.RewardedVideoWorkTableUpgrade;
    const string Reason = nameof(PurchaseCoinWindow);

    [Child("CompPanel/BtnDiamondHud")] readonly HudItemBase _hudItem = null!;
    [Child("CompPanel/BtnClose")] readonly Button _btnClose = null!;
    [Child("CompPanel/BtnCoinItem")] readonly PurchaseCoinItem _coinItem = null!;
    [Child("CompPanel/BtnCoinItemFree")] readonly PurchaseCoinItemFree _coinItemFree = null!;

    /// <summary>
    /// Set at the start of Initialize; Price, RefreshItems and both purchases read it, so none of
    /// them may run before.
    /// </summary>
    PurchaseCoinWindowData _windowData = null!;

    static RestaurantProfile Profile => GameSave.Current.Get<RestaurantProfile>();

    static ConsumablesProfile Purse => GameSave.Current.Get<ConsumablesProfile>();

    /// <summary>
    /// Worked out anew at each read from the missing gold and the rate of the region, so the price
    /// shown and the price charged come from the same sum.
    /// </summary>
    int Price => UpgradePrice.InDiamonds(
        _windowData.CoinCount, GameConfig.Current.Get<RestaurantConfig>().GetCoinExchangeRateByRegion(_windowData.RegionId));

    public override Task Initialize<T>(T data)
    {
        _windowData = DataAs<PurchaseCoinWindowData>(data)!;
        // Comes before RefreshItems, which reads how many uses are left.
        Profile.CheckRefreshGemBuyCoinTime();
        _hudItem.Initialize(HudItemType.Diamond);
        _btnClose.Click.Add(CloseWindow);
        _coinItem.Click.Add(Exchange);
        _coinItemFree.Click.Add(WatchAd);
        Listen<UserEventDefine.ConsumablesCountChanged>(_ => RefreshItems());
        Listen<AdsEventDefine.AdLoadedCompleted>(_ => RefreshItems());
        RefreshItems();
        return Task.CompletedTask;
    }

    public void CloseWindow() => Close();

    void RefreshItems()
    {
        _coinItem.Initialize(_windowData.CoinCount, Price, _windowData.UpgradeGems);
        _coinItemFree.Initialize(_windowData.CoinCount);
    }

    /// <summary>
    /// Nothing is taken unless the upgrade can follow. The diamond store would not help: it charges gold, which is what is missing.
    /// </summary>
    void Exchange()
    {
        if (Profile.GetGemBuyCoinLeftCount(isFree: false) < 1) return;
        // Both parts must be there, yet this window takes just its own price. With a price of 30
        // and an upgrade for 20, a purse of 40 is refused; a purse of 50 pays 30 here and keeps 20
        // for the upgrade.
        var needed = Price + _windowData.UpgradeGems;
        if (!Purse.IsEnough(SharedConsts.GemId, needed))
        {
            GoldStore.TellMissing(SharedConsts.GemId, needed);
            return;
        }
        Purse.UseConsumable(SharedConsts.GemId, Reason, Price);
        UserEventDefine.VirtualCurrencySpent.SendEventMessage(
            SharedConsts.GemId, Price, Reason, SharedConsts.CoinId, _windowData.CoinCount);
        Grant(isFree: false, _windowData.BuyCallBack);
    }

    void WatchAd()
    {
        if (Profile.GetGemBuyCoinLeftCount(isFree: true) < 1 || !AdsProvider.Instance.IsRewardedAdReady(Placement)) return;
        // The use is counted in Grant, which runs from the reward callback, so starting an ad does
        // not yet spend the daily use.
        AdsProvider.Instance.ShowRewardedAd(Placement, () => Grant(isFree: true, _windowData.FreeCallBack), RefreshItems);
    }

    void Grant(bool isFree, Action? callback)
    {
        Purse.AddConsumable(SharedConsts.CoinId, Reason, _windowData.CoinCount);
        // Gold and used count change before the one save, so that both are stored together.
        Profile.GemBuyCoin(isFree);
        GameSave.StoreCacheFile(saveToCache: true);
        GeneralEventDefine.CurrencyFirstFlightEnd.SendEventMessage(SharedConsts.CoinId);   // no coins fly: the counters follow now
        Close();
        // Last, after saving and closing: the callback may try the upgrade again, and it has to
        // find the gold in the purse and this window gone.
        callback?.Invoke();
    }
}

/// <summary>One way to the missing gold; once it is used it counts down to the next day.</summary>
public abstract class PurchaseCoinItemBase : Button
{
    /// <summary>
    /// For the text alone; how many uses are left is decided by the profile.
    /// </summary>
    const int EachDay = 1;

    [Child("State")] readonly Controller _ctrState = null!;
    [Child("CompCount/TextCount")] readonly Text _textCount = null!;
    [Child] readonly Text _textLimit = null!;
    [Child] readonly RemainingTime _textCountDown = null!;

    protected void Show(int count, bool isFree, bool isReady)
    {
        var left = GameSave.Current.Get<RestaurantProfile>().GetGemBuyCoinLeftCount(isFree);
        // Three states come from two facts: a use left and ready gives "Common", a use left but
        // not ready "Loading", and no use left "CountDown", ready or not. Only the first can be
        // tapped.
        Touchable = left > 0 && isReady;
        _ctrState.Page = Touchable ? "Common" : left > 0 ? "Loading" : "CountDown";
        _textCount.Value = $"x{count}";
        _textLimit.Value = Touchable
            ? StringUtils.GetLocalizedString("SHOP_LIMIT_TIPS", $"{left}/{EachDay}") ?? ""
            : $"Limit:{left}/{EachDay}";
        // The clock is started just for the state that shows it, and runs to the next refresh time
        // of the profile.
        if (left < 1) _textCountDown.CountTo(RestaurantProfile.GetGemBuyCoinNextRefreshTime());
    }
}

public sealed class PurchaseCoinItem : PurchaseCoinItemBase
{
    [Child] readonly Text _textPrice = null!;

    public void Initialize(int count, int price, int upgradeGems)
    {
        // Diamonds need no loading, so this way is ready as long as a use is left.
        Show(count, isFree: false, isReady: true);
        // Also hands over the diamonds of the upgrade, the second part of the sum that Exchange
        // demands.
        UpgradePrice.Show(_textPrice, SharedConsts.GemId, price, besides: upgradeGems);
    }
}

public sealed class PurchaseCoinItemFree : PurchaseCoinItemBase
{
    [Child] readonly Text _textFree = null!;

    public void Initialize(int count)
    {
        // Asks for the same placement that WatchAd will show, so the button is not offered for an
        // ad of another placement.
        var isReady = AdsProvider.Instance.IsRewardedAdReady(PurchaseCoinWindow.Placement);
        Show(count, isFree: true, isReady);
        _textFree.Value = StringUtils.GetLocalizedString(isReady ? "SHOP_BUTTON_FREE" : "LOADING_AD") ?? "";
    }
}
