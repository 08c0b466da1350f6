using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Shop;

/// <summary>A button with a currency's icon and a price, which is red for as long as the player cannot pay it. It books nothing.</summary>
public sealed class PriceButton : KitButton
{
    public int CurrencyId { get; private set; }

    public int Price { get; private set; }

    public bool IsAffordable => GameSave.Current.Get<ConsumablesProfile>().IsEnough(CurrencyId, Price);

    public void SetPrice(int currencyId, int price)
    {
        (CurrencyId, Price) = (currencyId, price);
        Icon = $"ui://CommonResIconPackage/icon_{currencyId}";
        ShowPrice();
    }

    protected override void OnConstruct()
    {
        base.OnConstruct();
        Listen<UserEventDefine.ConsumablesCountChanged>(_ => ShowPrice());
    }

    protected override void OnEnabledChanged() => ShowPrice();

    void ShowPrice()
    {
        if (CurrencyId == 0) return;
        var title = Child<RichText>("title")!;
        if (Enabled) TextFieldUitls.SetEnoughStyleText(title, CurrencyId, Price);
        else title.Value = $"{Price}";
    }
}
