using Torvik.Quenbar.Common.IconFly;
using Torvik.Quenbar.EventDefine;

namespace Torvik.Quenbar.Shop;

public interface IProduct
{
    void InitUI(ShopEntry shopEntry);

    /// <summary>Decides anew what a purchase or the clock may have changed.</summary>
    void RefreshUI();

    ShopEntry GetShopEntry();
}

/// <summary>One product as the player sees it. Price, record and goods are booked within one call, and written together.</summary>
public abstract class ProductItem : UIComponent, IProduct
{
    protected const string Reason = nameof(ShopView);

    const float JumpDelay = 0.1f;
    const float JumpScale = 1.1f;
    const float JumpUp = 0.15f;
    const float JumpDown = 0.1f;

    [Child("BtnItem")] public readonly Button ItemBase = null!;
    [Child("BtnItem/CompPrice")] protected readonly PriceTag PriceTag = null!;

    public ShopEntry ShopEntry { get; private set; } = null!;

    public abstract ShopItemType ItemType { get; }

    protected override void OnConstruct()
    {
        ItemBase.Click.Add(OnClick);
        RegisterEvents();
    }

    public virtual void InitUI(ShopEntry shopEntry)
    {
        ShopEntry = shopEntry;
        PriceTag.Show(shopEntry);
    }

    public virtual void RefreshUI() { }

    public ShopEntry GetShopEntry() => ShopEntry;

    protected virtual void RegisterEvents() { }

    protected abstract void OnClick();

    protected void PurchaseAtStore() => GoldStore.Purchase(ShopEntry, OnPurchaseCallBack);

    protected virtual void OnPurchaseCallBack(bool isSuccess)
    {
        if (isSuccess) OnPurchaseSuccess();
        else PriceTag.Refuse();
    }

    protected void OnPurchaseSuccess()
    {
        ShopProfile.Current.PurchaseProduct(ShopEntry.Id, ItemType);
        Start(ReceiveReward);
        RefreshUI();
    }

    /// <summary>An override grants its reward before its first wait, and calls this when the reward has been shown.</summary>
    protected virtual Task ReceiveReward()
    {
        UserEventDefine.ShopPurchaseSuccess.SendEventMessage();
        return Task.CompletedTask;
    }

    public void PlayJumpAnimation() => Start(async () =>
    {
        using var block = UITouchController.Block(this);
        await Clock.Game.Delay(JumpDelay, this);
        var rest = ItemBase.Scale;
        await ItemBase.ScaleTo(rest * JumpScale, JumpUp);
        await ItemBase.ScaleTo(rest, JumpDown);
    });
}
