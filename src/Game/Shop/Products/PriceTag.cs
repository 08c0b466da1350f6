/*
 * Turns a product's way to pay into a currency, an amount and a look, and centres icon and text as
 * one group. Show does all of this; later changes of the player's consumables only write the
 * amount again through ShowAmount, from the stored currency and price.
 */
using Torvik.Quenbar.EventDefine;

namespace Torvik.Quenbar.Shop;

/// <summary>The price at the foot of a product: "Free", an ad sign, or an amount that is red while the player cannot pay it.</summary>
public sealed class PriceTag : UIComponent
{
    const float Gap = 8;

    [Child] readonly Controller _look = null!;
    [Child] readonly Loader _loaderCurrency = null!;
    [Child] readonly RichText _textPrice = null!;

    int _currencyId;
    int _price;

    protected override void OnConstruct() => Listen<UserEventDefine.ConsumablesCountChanged>(_ => ShowAmount());

    public void Show(ShopEntry product)
    {
        // A cash product is charged in coins, at the amount GoldStore.GoldPrice makes of its
        // price.
        _currencyId = product.PayWay == ProductPayWay.Cash ? SharedConsts.CoinId : product.CurrencyId;
        _price = product.PayWay switch
        {
            ProductPayWay.Cash => GoldStore.GoldPrice(product.Price),
            ProductPayWay.Currency => product.IntPrice,
            _ => 0,
        };
        var isAd = product.PayWay == ProductPayWay.Ads;
        _look.Page = isAd ? "Ad" : _price > 0 ? "Price" : "Free";
        _loaderCurrency.Visible = isAd || _price > 0;
        if (_price > 0) _loaderCurrency.Url = GameConfig.Current.QueryById<ItemEntry>(_currencyId)!.IconUrl;
        if (isAd) _loaderCurrency.Url = "ui://Kit/icon-ad-video-small";
        // Written for each product; ShowAmount then replaces it if there is a price. At price 0
        // ShowAmount does nothing, so a later event cannot overwrite this text.
        _textPrice.Value = StringUtils.GetLocalizedString("SHOP_PRICE_FREE") ?? "";
        ShowAmount();
        Centre();
    }

    /// <summary>Shakes its head.</summary>
    public void Refuse() => Transition(nameof(Refuse))!.Play();

    void ShowAmount()
    {
        if (_price > 0) TextFieldUitls.SetEnoughStyleText(_textPrice, _currencyId, _price);
    }

    void Centre()
    {
        // Takes a text centred in its own box. With a width of 200, an icon of 32 and a text of
        // 60, the offset is 40: the box moves to 20, so the words run from 90 to 150, and the icon
        // sits at 50 to 82, a gap of 8 before them.
        var icon = _loaderCurrency.Visible ? _loaderCurrency.Width + Gap : 0;
        _textPrice.Width = Width;
        _textPrice.X = icon / 2;
        _loaderCurrency.X = (Width - icon - _textPrice.TextWidth) / 2;
    }
}
