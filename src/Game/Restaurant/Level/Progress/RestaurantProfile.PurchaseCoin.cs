namespace Torvik.Quenbar.Restaurant.Level;

public sealed partial class RestaurantProfile
{
    /// <summary>How often gold can still be bought for diamonds today on the upgrade screen.</summary>
    public sealed class UpgradableWindowPurchaseCoinData
    {
        public const int EveryDayGemBuyCoinMaxBuyCount = 1;

        public const int EveryDayGemBuyCoinMaxFreeCount = 1;

        public int GemBuyCoinLeftBuyCount;

        public int GemBuyCoinLeftFreeCount;

        /// <summary>Empty before the first day.</summary>
        public string GemBuyCoinLastRefreshTime = "";
    }

    /// <summary>Gives back the day's purchases when the server's day has changed.</summary>
    public void CheckRefreshGemBuyCoinTime()
    {
        var last = DateTimeUtils.Convert2DateTime(PurchaseCoinData.GemBuyCoinLastRefreshTime);
        if (!TimeKit.IsSameDay(last, TimeKit.GetServerTimeUtc())) ResetGemBuyCoin();
    }

    public void ResetGemBuyCoin()
    {
        PurchaseCoinData.GemBuyCoinLastRefreshTime = DateTimeUtils.ToUnifiedString(TimeKit.GetServerTimeUtc());
        PurchaseCoinData.GemBuyCoinLeftBuyCount = UpgradableWindowPurchaseCoinData.EveryDayGemBuyCoinMaxBuyCount;
        PurchaseCoinData.GemBuyCoinLeftFreeCount = UpgradableWindowPurchaseCoinData.EveryDayGemBuyCoinMaxFreeCount;
        SaveToCache();
    }

    public int GetGemBuyCoinLeftCount(bool isFree) =>
        isFree ? PurchaseCoinData.GemBuyCoinLeftFreeCount : PurchaseCoinData.GemBuyCoinLeftBuyCount;

    /// <summary>Counts one purchase; asked only while one is left.</summary>
    public void GemBuyCoin(bool isFree)
    {
        if (isFree) PurchaseCoinData.GemBuyCoinLeftFreeCount--;
        else PurchaseCoinData.GemBuyCoinLeftBuyCount--;
        SaveToCache();
    }

    /// <summary>Midnight of the server's next day.</summary>
    public static DateTime GetGemBuyCoinNextRefreshTime() => TimeKit.GetStartTimeOfNextDay();
}
