using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Shop;

/// <summary>Stands where a store for real money would: it charges a cash price in gold.</summary>
public static class GoldStore
{
    const int GoldPerCent = 10;
    const string Reason = "ShopWindow";

    /// <summary>0.99 costs 990.</summary>
    public static int GoldPrice(float cash) => (int)Math.Round(cash * 100.0) * GoldPerCent;

    /// <summary>Takes the gold, or tells the player how much is missing. Whoever hears of a success gives the goods at once.</summary>
    /// <param name="callBack">Told within the call whether the purchase has completed.</param>
    public static void Purchase(ShopEntry product, Action<bool> callBack)
    {
        var price = GoldPrice(product.Price);
        var isPaid = price == 0 || TryPay(SharedConsts.CoinId, price);
        callBack(isPaid);
        if (isPaid && price > 0) ReportSpent(SharedConsts.CoinId, price, product);
    }

    /// <summary>Takes a price in the shop; with too little it says so and takes nothing.</summary>
    public static bool TryPay(int currencyId, int price)
    {
        var purse = GameSave.Current.Get<ConsumablesProfile>();
        if (purse.UseConsumable(currencyId, Reason, price, BoosterUsedLocation.Shop)) return true;
        TellMissing(currencyId, price);
        return false;
    }

    /// <summary>Says how much of a price the player does not have.</summary>
    public static void TellMissing(int currencyId, int price)
    {
        var key = currencyId == SharedConsts.GemId ? "SHOP_TOO_FEW_DIAMONDS" : "SHOP_TOO_FEW_COINS";
        var missing = price - GameSave.Current.Get<ConsumablesProfile>().GetCount(currencyId);
        UIWindowHelper.ShowTips(StringUtils.GetLocalizedString(key, missing));
    }

    /// <summary>Whether a pile of diamonds makes up what is missing of them and leaves the gold that is needed beside them.</summary>
    public static bool CanBringDiamonds(int gems, int gold)
    {
        var purse = GameSave.Current.Get<ConsumablesProfile>();
        return ShopConfig.Current.QueryEntriesByType(ShopItemType.Diamond).Exists(pile =>
            purse.GetCount(SharedConsts.GemId) + pile.Reward.Amount >= gems
            && purse.IsEnough(SharedConsts.CoinId, GoldPrice(pile.Price) + gold));
    }

    public static void ReportSpent(int currencyId, int price, ShopEntry product) =>
        UserEventDefine.VirtualCurrencySpent.SendEventMessage(currencyId, price, Reason, product.Reward.Id, product.Reward.Amount);
}
