/*
 * Shows the shop and the windows its offers lead to, and lends other exhibits the helpers for
 * getting there. An exhibit first sets up the save, for instance with UnlockAllOffers or added
 * coins, then opens the street, moves to a page by an event message and taps products by their row
 * id. TapProduct finds the item through Product, which searches the stage as it stands at that
 * moment, so the page must already be on show. Waits for a window or its status separate the steps
 * of the longer exhibits.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Main;
using Torvik.Quenbar.Main.UI;
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Shop;
using Torvik.Quenbar.Shop.CardWindows;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>The shop, its diamond window, the lucky box and the random card.</summary>
public static class ShopPage
{
    public const int FreeBoxDeal = 3804001;
    public const int BronzeCard = 11040071;

    /// <summary>From the street.</summary>
    public static Showcase GoToShop(this Showcase show) => show.GoToPage(NavigationButtonType.Shop);

    /// <summary>
    /// Asks for the page by message instead of a tap, then runs for 1 so that the change of page is
    /// over when the caller goes on. The street has to be open, since the message only reaches
    /// views that are there.
    /// </summary>
    public static Showcase GoToPage(this Showcase show, NavigationButtonType page)
    {
        GeneralEventDefine.DisplayAppointMainView.SendEventMessage(page);
        return show.Run(1);
    }

    /// <summary>The product of that row which is in front.</summary>
    public static ProductItem Product(this Showcase show, int id) =>
        Products(show.Game.Stage).LastOrDefault(item => item.ShopEntry.Id == id) ?? throw new InvalidOperationException($"No offer {id}");

    /// <summary>
    /// An id without an item on the stage makes Product throw, so a wrong or hidden offer stops the
    /// exhibit here instead of at a later shot.
    /// </summary>
    public static Showcase TapProduct(this Showcase show, int id) => show.Tap(show.Product(id).ItemBase);

    /// <summary>
    /// Walks the tree depth first and stops at a ProductItem, whose own children are not searched.
    /// Items come in the order of the children, so the last match that Product takes is the one
    /// drawn over the others, for example in a window above the page.
    /// </summary>
    static IEnumerable<ProductItem> Products(UIComponent parent) =>
        parent is ProductItem item ? [item] : parent.Children.OfType<UIComponent>().SelectMany(Products);

    /// <summary>Opens every card, the lucky box and the wheel, without their windows.</summary>
    public static void UnlockAllOffers()
    {
        foreach (var card in GameConfig.Current.Get<CardConfig>().QueryValidCardEntries()) EntryUnlockHelper.AddUnlockEntryId(card.Id);
        EntryUnlockHelper.AddUnlockEntryId(SharedConsts.LuckyBoxSystemId);
        EntryUnlockHelper.AddUnlockEntryId(SharedConsts.LuckySpinSystemId);
    }

    [Exhibit("Shop/First visit")]
    public static void FirstVisit(Showcase show)
    {
        show.OpenStreet();
        // The message is sent directly, as GoToShop would let 1 pass and the hop, filmed from 0.3
        // on, would be over.
        GeneralEventDefine.DisplayAppointMainView.SendEventMessage(NavigationButtonType.Shop);
        show.Run(0.3).Strip("hops", 0.6, new(0, 250, 1080, 780)).Run(0.3).Shot();
        show.TapProduct(ShopProfile.Current.GiftData.GiftEntry.Id).Run(0.5).Shot("flying").Run(3);
        show.TapProduct(3805003).WatchAd().Run(0.5).Shot("collected").Run(2);
    }

    [Exhibit("Shop/Page")]
    public static void Page(Showcase show)
    {
        UnlockAllOffers();
        GameSave.Current.Get<ConsumablesProfile>().AddConsumable(SharedConsts.CoinId, nameof(Gallery), 2500);
        var ladder = ShopProfile.Current.GiftData;
        // The gift stage is set before the street opens, so the badge in the first shot already
        // reflects it.
        ladder.ResetGiftEntries(3802002, GiftStage.T2);
        var main = show.OpenStreet();
        show.Shot("badge").GoToShop().Shot();
        show.Tap(main.GetHudItem(HudItemType.Diamond)!).Run(0.6).Shot("diamonds");
    }

    [Exhibit("Shop/Packs")]
    public static void Packs(Showcase show)
    {
        Kit.Background(show);
        // Index supplies the position, which becomes the height on the page: pack 0 stands at 200,
        // pack 1 at 680 and pack 2 at 1160.
        foreach (var (index, row) in ShopConfig.Current.QueryEntriesByTypeAndGroup(ShopItemType.GiftPack, 2).Index())
        {
            // The gift data is pointed at this row before InitUI fills the item for the same row;
            // the next round moves it on.
            ShopProfile.Current.GiftData.UpdateGiftEntries(row.Id);
            ((ProductItem)show.Put("ui://ShopWindowPackage/CompGiftPackItem", new(0, 200 + 480 * index))).InitUI(row);
        }
        show.Shot();
    }

    [Exhibit("Shop/Diamond window")]
    public static void DiamondWindow(Showcase show)
    {
        GameSave.Current.Get<ConsumablesProfile>().AddConsumable(SharedConsts.CoinId, nameof(Gallery), 2500);
        UIWindowHelper.OpenPurchaseDiamondWindow(show.OpenStreet().GetHudItem(HudItemType.Diamond));
        show.Until<PurchaseDiamondWindow>();
        // With the 2500 coins given above, the first product is refused and the second bought,
        // after which the wait expects the window to give way to the street.
        show.TapProduct(3803004).Run(0.6).Shot("too dear").Run(2);
        show.TapProduct(3803002).Run(0.7).Shot("bought").Until<MainWindow>();
    }

    [Exhibit("Shop/Lucky box")]
    public static void LuckyBox(Showcase show)
    {
        UnlockAllOffers();
        show.OpenStreet();
        // Keeps the window itself, because the later wait asks for its status and not merely for
        // its presence.
        var box = show.GoToShop().TapProduct(FreeBoxDeal).Until<CardLuckyBoxWindow>();
        show.Run(0.2).Strip("drops", 0.8).Run(2.6).Shot("waits");
        show.Tap("BtnTouchPad").Run(0.2).Strip("opens", 0.8).Strip("card", 1).Until(() => box.WindowStatus == WindowStatus.WaitCollect);
        show.Run(0.5).Shot().Tap("BtnCollect").Strip("collected", 1.3).Until<MainWindow>();
        show.Run(1).Shot("next one");
    }

    [Exhibit("Shop/Random card")]
    public static void RandomCard(Showcase show)
    {
        UnlockAllOffers();
        show.OpenStreet();
        // The reward is started but not awaited, so that the exhibit can go on and press the
        // buttons of the window it brings up.
        Work.Start(RewardHelperNew.OnRewarded(new RewardItem(BronzeCard, 1), null, nameof(Gallery)));
        var window = show.Until<RandomlyObtainedCardWindow>();
        show.Run(0.2).Strip("turns", 1).Until(() => window.WindowStatus == WindowStatus.WaitCollect).Shot();
        show.Tap("BtnReplace").WatchAd().Until(() => window.WindowStatus == WindowStatus.WaitCollect).Shot("replaced");
        show.Tap("BtnCollect").Until<MainWindow>();
    }
}
