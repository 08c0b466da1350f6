/*
 * Drives the shop page through a simulated game and checks what taps, ads, restarts and passing
 * time do to the player's gold, diamonds and cards. Most tests begin with InShop, which fills the
 * purse and puts chosen deals on the page, then tap through the rig and read the balances back
 * from the current save. The balance helpers share that global save, so they describe whichever
 * rig was started last. Tests about restarts open several rigs one after another on the same
 * player folder, and dispose of one before the next begins.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Gallery.Exhibits;
using Torvik.Quenbar.Main;
using Torvik.Quenbar.Main.UI;
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Shop;
using Torvik.Quenbar.Shop.CardWindows;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.UI.RedPoints;

namespace Torvik.Quenbar.Tests.Shopping;

public sealed class ShopPageTests
{
    const int TrucksForDiamonds = 3804011;
    const int TrucksForCash = 3805006;
    const int ChocolateForGold = 3805011;
    const int DiamondsForAd = 3805003;
    const int RocketsForAds = 3804002;

    /// <summary>
    /// Looked up anew at each access, so after a restart within a test it reads the profile of the
    /// new game and not that of the disposed one.
    /// </summary>
    static ConsumablesProfile Purse => GameSave.Current.Get<ConsumablesProfile>();

    static int Gold => Purse.GetCount(SharedConsts.CoinId);

    static int Gems => Purse.GetCount(SharedConsts.GemId);

    /// <summary>
    /// Adds up the copies held of every card, so a second copy of a known card counts as well.
    /// </summary>
    static int Cards => GameSave.Current.Get<PersistenceProfile>().CardEntries.Sum(card => card.Count);

    static int ShopBadge => RedPointEventUtil.CheckRedPointAmount(RedPointEventType.ShopView);

    /// <summary>On the shop's page, which offers just these deals.</summary>
    static GameRig InShop(int gold, int gems, string? data = null, params int[] deals)
    {
        var rig = GameRig.InMainScene(data);
        rig.TapThroughUnlocks();
        Purse.GetOrCreateEntry(SharedConsts.CoinId).Count = gold;
        Purse.GetOrCreateEntry(SharedConsts.GemId).Count = gems;
        // The unlock has to precede the deal list below, because unlocking reshapes the day's
        // offer at once and would change a list that was already set.
        EntryUnlockHelper.AddUnlockEntryId(SharedConsts.LuckyBoxSystemId);
        // Replaces the whole daily offer. Each deal is entered as SmallProp whatever it sells, and
        // with a fresh claim count.
        ShopProfile.Current.DailyProductData = [.. deals.Select(id => new ShopProductEntry { Id = id, Type = ShopItemType.SmallProp })];
        ((ShopView)rig.Until<MainWindow>().GetView(NavigationButtonType.Shop)).RefreshUI(isReset: true);
        rig.GoToShop().Until<MainWindow>();
        return rig;
    }

    /// <summary>More clicks than any finger can make, past every touch block.</summary>
    static void Hammer(GameRig rig, int product)
    {
        // Fires the click on the button itself and runs no game time in between, so neither
        // animations nor touch blocks can swallow a click. The product is looked up again for each
        // click.
        for (var i = 0; i < 5; i++) rig.Product(product).ItemBase.FireClick(downEffect: false);
    }

    /// <summary>
    /// Five clicks on each product must count no more often than its quota permits, both in the
    /// first run and after a restart from the same folder. A new day then opens the deals again.
    /// </summary>
    [Fact]
    public void A_quota_holds_against_fast_taps_and_a_restart_and_ends_with_the_day()
    {
        using var player = new PlayerFolder();
        (int, int, int) after;
        using (var rig = InShop(gold: 3000, gems: 500, player.Path, TrucksForDiamonds, TrucksForCash, ChocolateForGold))
        {
            var cards = Cards;
            foreach (var product in (int[])[TrucksForDiamonds, TrucksForCash, ChocolateForGold, 3801001]) Hammer(rig, product);
            // Gold ends at 3000 - 790 - 300 + 300 = 2210 and diamonds at 500 - 80 + 100 = 520,
            // with nine more cards. One purchase too many among the twenty clicks would shift at
            // least one of the three.
            after = (3000 - 790 - 2 * 150 + 300, 500 - 80 + 100, cards + 9);
            Assert.Equal(after, (Gold, Gems, Cards));
        }

        using var again = GameRig.InMainScene(player.Path);
        again.TapThroughUnlocks();
        again.GoToShop();
        foreach (var product in (int[])[TrucksForDiamonds, TrucksForCash, ChocolateForGold]) Hammer(again, product);
        // Compared with the balances of the first run: the used quotas must have been saved along
        // with the purse, or the new clicks would buy again.
        Assert.Equal(after, (Gold, Gems, Cards));
        Assert.False(ShopProfile.Current.GiftData.IsWelcomePark);

        TimeKit.SetServerTimeUtc(TimeKit.GetStartTimeOfNextDay());
        // The page is left and shown again after the clock has moved, so that it presents the new
        // day's deals before their status is read.
        again.GoToPage(NavigationButtonType.PVE).GoToShop();
        Assert.All(ShopProfile.Current.DailyProductData, deal =>
            Assert.Equal(ProductItemStatus.Normal, ((DailyProductItem)again.Product(deal.Id)).Status));
    }

    [Theory]
    [InlineData(TrucksForCash, false)]
    [InlineData(ChocolateForGold, false)]
    [InlineData(TrucksForDiamonds, true)]
    public void Too_little_takes_nothing_and_says_so(int product, bool leadsToDiamonds)
    {
        // Both balances lie just below a price: 79 diamonds against 80, and 149 gold against 150.
        using var rig = InShop(gold: 149, gems: 79, null, product);
        var cards = Cards;
        // The height of a diamond product serves as a measure of scrolling. When the page moves on
        // towards the diamonds, this product ends up higher, with a smaller Y.
        var heap = rig.Product(3803001).CentreInRoot.Y;

        rig.TapProduct(product).Run(0.5);

        Assert.Equal((149, 79, cards, 0), (Gold, Gems, Cards, ShopProfile.Current.DailyProductData[0].ClaimedCount));
        Assert.Contains(rig.Game.Stage.Children, child => child is CommonTipsComponent);
        Assert.Equal(leadsToDiamonds, rig.Product(3803001).CentreInRoot.Y < heap);
    }

    [Fact]
    public void A_deal_for_an_ad_pays_only_when_the_ad_was_watched()
    {
        // With an empty purse, the 20 diamonds at the end can come from nowhere but the one ad
        // that was watched through.
        using var rig = InShop(gold: 0, gems: 0, null, DiamondsForAd);
        var deal = (DailyProductItem)rig.Product(DiamondsForAd);

        rig.TapProduct(DiamondsForAd).WatchAd(toItsEnd: false);
        Assert.Equal((0, ProductItemStatus.AdsUnavailable), (Gems, deal.Status));
        // After the broken-off ad the deal is blocked for about a second, so the second tap has to
        // wait until the status is Normal again.
        rig.Until(() => deal.Status == ProductItemStatus.Normal, seconds: 1.1).TapProduct(DiamondsForAd).WatchAd();
        Assert.Equal((20, ProductItemStatus.Collected), (Gems, deal.Status));
    }

    /// <summary>Else a tap turns it grey, now and then.</summary>
    [Fact]
    public void The_seconds_until_a_deal_comes_again_are_no_new_offer()
    {
        using var rig = InShop(gold: 0, gems: 0, null, RocketsForAds);
        var deal = (DailyProductItem)rig.Product(RocketsForAds);
        rig.TapProduct(RocketsForAds).WatchAd().Until(() => deal.Status == ProductItemStatus.Countdown).Run(3);
        // Twenty looks at intervals of 0.1 seconds span two seconds, enough to meet the
        // countdown's change from one second to the next, where a brief unread state would show.
        for (var i = 0; i < 20; i++) Assert.True(((Button)rig.Run(0.1).Product(RocketsForAds).ItemBase).IsRead);
    }

    [Fact]
    public void The_free_box_gives_three_cards_however_often_they_are_replaced_and_comes_again_in_two_hours()
    {
        using var rig = InShop(gold: 0, gems: 0, null, ShopPage.FreeBoxDeal);
        var cards = Cards;
        var used = 0;
        var events = new EventGroup();
        events.Listen<DailyTasksEventDefine.DailyTasksCheckTask>(_ => used++);
        Assert.Equal(1, ShopBadge);

        var box = rig.TapProduct(ShopPage.FreeBoxDeal).Until<CardLuckyBoxWindow>();
        // Four rounds with 3, 2, 1 and 0 replacements left. The last round has nothing to replace
        // and falls through to collecting.
        for (var left = 3; left >= 0; left--)
        {
            rig.Until(() => box.WindowStatus == WindowStatus.WaitOpenGiftBox).TapAt(new(20, 1000));
            Assert.Equal(1, box.TimeScale);
            rig.Tap("BtnTouchPad").Until(() => box.WindowStatus == WindowStatus.WaitCollect, seconds: 2.2);
            // The cards are booked before they are collected, and the total stays at three more in
            // every round. A replacement therefore has to take back the card that it exchanges.
            Assert.Equal((cards + 3, left), (Cards, box.ReplaceRemainingTimes));
            if (left > 0) rig.Tap("BtnReplace").WatchAd();
        }
        Assert.Null(Showcase.FindUi(rig.Game.Stage, "BtnReplace"));
        rig.Tap("BtnCollect").Until<MainWindow>();

        Assert.Equal((0, 1), (ShopBadge, used));   // the purchase; no card counts as used
        Assert.Empty(GameSave.Current.Get<RewardReserveProfile>().WaitingToReceiveRewards);
        var deal = (DailyProductItem)rig.Product(ShopPage.FreeBoxDeal);
        Assert.Equal(ProductItemStatus.Countdown, deal.Status);
        TimeKit.SetServerTimeUtc(TimeKit.GetServerTimeUtc().AddHours(2));
        // A little over a second of game time lets the item on the open page notice that its two
        // hours are over.
        rig.Run(1.1);
        Assert.Equal((ProductItemStatus.Normal, 1), (deal.Status, ShopBadge));
    }

    /// <summary>No break unlocks a card that the road has not brought yet.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_break_brings_another_card_that_the_player_knows_or_is_not_offered(bool knowsAnother)
    {
        const int GoldCard = 11040073, Drone = 41001010, BlackHole = 41002006;
        using var rig = GameRig.InMainScene();
        rig.TapThroughUnlocks();
        EntryUnlockHelper.AddUnlockEntryId(Drone);
        if (knowsAnother) EntryUnlockHelper.AddUnlockEntryId(BlackHole);
        // Started but not awaited, since the test itself has to operate the window that this
        // reward opens.
        Work.Start(RewardHelperNew.OnRewarded(new RewardItem(GoldCard, 1), null, "Test"));
        var window = rig.Until<RandomlyObtainedCardWindow>();
        rig.Until(() => window.WindowStatus == WindowStatus.WaitCollect);
        // Skipped when no other card is known. Otherwise it uses up all replacements, so in both
        // cases the button must be gone afterwards, though for different reasons.
        while (knowsAnother && window.ReplaceRemainingTimes > 0)
        {
            var last = window.RewardCardEntries[0];
            rig.Tap("BtnReplace").WatchAd().Until(() => window.WindowStatus == WindowStatus.WaitCollect);
            // Compares references, so each replacement has to bring a new entry and not the same
            // one again.
            Assert.NotSame(last, window.RewardCardEntries[0]);
        }
        Assert.Null(Showcase.FindUi(rig.Game.Stage, "BtnReplace"));
        var collect = Showcase.FindUi(rig.Game.Stage, "BtnCollect")!;
        // Standing alone, the collect button must sit in the middle of its parent, within one
        // unit.
        Assert.Equal(collect.Parent!.Width / 2, collect.X + collect.Width / 2, 1f);
        Assert.Equal(knowsAnother, EntryUnlockHelper.IsEntryUnlock(BlackHole));
    }

    /// <summary>
    /// Three games run in turn on one folder: the first is closed right after the purchase, the
    /// second as soon as the box window is there, and the third finds the cards in the save.
    /// </summary>
    [Fact]
    public void A_game_closed_before_the_draw_opens_the_box_later_and_one_closed_after_it_keeps_the_cards()
    {
        using var player = new PlayerFolder();
        int cards;
        using (var rig = InShop(gold: 0, gems: 0, player.Path, ShopPage.FreeBoxDeal))
        {
            cards = Cards;
            Hammer(rig, ShopPage.FreeBoxDeal);
            // No game time has passed since the clicks, so the box is paid for but not yet drawn.
            Assert.Equal(cards, Cards);
        }
        using (var rig = GameRig.InMainScene(player.Path)) rig.Until<CardLuckyBoxWindow>();

        using var last = GameRig.InMainScene(player.Path);
        // Two seconds give a box that is still pending the chance to open. Reaching the main
        // window and three more cards shows that the draw was not repeated.
        last.Run(2).Until<MainWindow>();
        Assert.Equal(cards + 3, Cards);
        Assert.False(ShopProfile.Current.CheckLuckyBoxIsCanClaim());
    }

    [Fact]
    public void Diamonds_are_bought_for_gold_in_a_level_too()
    {
        using var rig = GameRig.InLevel(21001001);
        Purse.GetOrCreateEntry(SharedConsts.CoinId).Count = 1000;
        var gems = Gems;
        UIWindowHelper.OpenPurchaseDiamondWindow();
        var window = rig.Until<PurchaseDiamondWindow>();

        rig.TapProduct(3803002).TapProduct(3803001);
        // The two purchases together cost 990 gold and bring 100 diamonds.
        Assert.Equal((10, gems + 100), (Gold, Gems));
        rig.Until(() => window.IsDisposed, seconds: 3).Run(2);
        Assert.Empty(rig.Errors);
    }
}
