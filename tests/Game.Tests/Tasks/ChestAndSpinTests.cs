/*
 * Tests treasure chests, from dropping through unlocking to their rewards, and the lucky wheel.
 * Games are started with Begin from DailyTaskTests, and chests or tasks are placed directly in the
 * profiles before the street is opened. Waiting times are passed by setting the server clock to a
 * slot's end. Several tests close the game in the middle of a show and load it again, to prove
 * that the profiles were settled before the animation.
 */
using Torvik.Quenbar.Gallery.Exhibits;
using Torvik.Quenbar.Main.UI;
using Torvik.Quenbar.Shop.CardWindows;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.Tasks;
using static Torvik.Quenbar.Gallery.Exhibits.TasksAndChests;
using static Torvik.Quenbar.Tests.Tasks.DailyTaskTests;

namespace Torvik.Quenbar.Tests.Tasks;

public sealed class ChestAndSpinTests
{
    const int SpinTicket = 11050081;

    static TreasureChestProfile Chests => TreasureChestProfile.Current;

    static ConsumablesProfile Purse => GameSave.Current.Get<ConsumablesProfile>();

    static int Gold => Purse.GetCount(SharedConsts.CoinId);

    static int Gems => Purse.GetCount(SharedConsts.GemId);

    /// <summary>
    /// One trophy below the limit, sixty tries drop nothing. At the limit they fill four slots, and
    /// further tries return null; so many are made because a single try may fail by chance.
    /// </summary>
    [Theory]
    [InlineData(AllOpen - 1, 0)]
    [InlineData(AllOpen, 4)]
    public void Wins_fill_the_free_slots_once_chests_are_unlocked(int trophies, int chests)
    {
        using var rig = Begin(trophies);
        Assert.Equal(chests, Enumerable.Range(0, 60).Count(_ => Chests.TryDropTreasureChest() != null));
    }

    [Fact]
    public void Every_chest_gives_what_its_window_promises()
    {
        using var rig = Begin();
        foreach (var chest in TreasureChestConfig.Current.Entries)
        {
            var (guaranteed, maximum) = chest.GetItemCount();
            // The first two rewards are left out, as they do not belong to the item count. Twenty
            // openings must stay within both promised numbers and also meet each of them.
            var items = Enumerable.Range(0, 20).Select(_ => chest.GetRewards().Skip(2).Sum(reward => reward.Amount)).ToList();
            Assert.Equal((guaranteed, maximum), (items.Min(), items.Max()));
        }
    }

    [Fact]
    public void A_chest_unlocks_while_the_game_is_closed_and_pays_once_though_its_show_is_cut_short()
    {
        using var data = new PlayerFolder();
        int gold;
        using (var rig = Begin(data: data.Path))
        {
            GiveChest(1, BronzeChest, isNew: true);
            // The show of the new chest has to end before the slot can be tapped.
            rig.ArriveOnStreet().Until(() => !Chests.TreasureChestSlots[1].IsNewDrop).Until<MainWindow>();
            rig.Tap("Slot1").Until<TreasureChestWindow>();
            rig.Tap("BtnUnlock");
            // One chest is being unlocked already, so starting another must be refused.
            Assert.False(Chests.TryUnlockChest(GiveChest(0, GemChest)));
        }
        using (var later = Begin(data: data.Path))
        {
            // Passes the end of the unlocking before the street is opened, as though the time had
            // run out while the game was closed.
            TimeKit.SetServerTimeUtc(Chests.TreasureChestSlots[1].EndTimeDate.AddSeconds(1));
            later.OpenStreet();
            gold = Gold;
            later.Tap("Slot1").Run(0.3);
            // The gold is there 0.3 seconds after the tap, though the reward show has hardly begun
            // when this game is closed.
            Assert.InRange(Gold - gold, 30, 50);
            gold = Gold;
        }
        using var again = Begin(data: data.Path);
        Assert.Equal((gold, ChestSlotState.Empty), (Gold, Chests.TreasureChestSlots[1].State));
        // The gold is settled and the slot empty, but one reward is still kept in reserve to be
        // shown.
        Assert.Single(GameSave.Current.Get<RewardReserveProfile>().WaitingToReceiveRewards);
    }

    [Fact]
    public void Diamonds_skip_the_wait_only_when_there_are_enough_and_the_card_inside_is_turned_over_afterwards()
    {
        using var rig = Begin();
        // Keeps the unlocking place occupied, so the chest in slot 1 has to wait and diamonds are
        // its way to open.
        GiveChest(0, GemChest).StartUnlocking();
        var slot = GiveChest(1, BronzeChest);
        // One less than the price of 15; the single diamond added below makes it enough and leaves
        // 0.
        Purse.GetOrCreateEntry(SharedConsts.GemId).Count = 14;
        rig.OpenStreet();
        rig.Tap("Slot1").Until<TreasureChestWindow>();
        rig.Tap("BtnOpenImmediately").Run(0.5);
        Assert.Equal((14, ChestSlotState.WaitingForUnlock), (Gems, slot.State));

        Purse.AddConsumable(SharedConsts.GemId, "Test", 1);
        rig.Tap("BtnOpenImmediately").Run(0.5).Until<MainWindow>();
        // Paying ends the wait but does not empty the slot; the chest is still claimed by a tap.
        Assert.Equal((0, ChestSlotState.WaitingForClaim), (Gems, slot.State));

        rig.Tap("Slot1").Until<TreasureChestRewardWindow>();
        rig.Tap("BtnTouchPad").Run(2.5).Tap("BtnTouchPad").Until<RandomlyObtainedCardWindow>();
    }

    [Fact]
    public void A_chest_opens_for_diamonds_also_when_its_price_has_just_fallen()
    {
        using var rig = Begin();
        var slot = GiveChest(1, BronzeChest);
        slot.StartUnlocking();
        rig.OpenStreet();
        rig.Tap("Slot1").Until<TreasureChestWindow>();
        var price = (Text)Showcase.FindUi(rig.Game.Stage, "BtnOpenImmediately/TextPrice")!;
        // The price falls as time runs. The tap follows directly on the change to 14, the moment
        // at which the shown price and the charged one could differ.
        rig.Run(1).Until(() => price.Value == "14", 30).TapAt(price.Parent!.CentreInRoot);
        Assert.Equal(ChestSlotState.WaitingForClaim, slot.State);
    }

    [Fact]
    public void An_open_chest_window_follows_the_end_of_the_unlocking()
    {
        using var rig = Begin();
        var first = GiveChest(0, GemChest);
        var second = GiveChest(1, BronzeCrate);
        first.StartUnlocking();
        rig.OpenStreet();
        rig.Tap("Slot1").Until<TreasureChestWindow>();
        // The first chest finishes while the second one's window is open, which has to start
        // offering the unlock without being reopened.
        TimeKit.SetServerTimeUtc(first.EndTimeDate);
        rig.Run(0.2).Tap("BtnUnlock").Run(0.5).Tap("Slot1").Until<TreasureChestWindow>();
        TimeKit.SetServerTimeUtc(second.EndTimeDate);
        // Once its own chest is done, the window must close by itself, as nothing is tapped here.
        rig.Until<MainWindow>();
        Assert.Equal((ChestSlotState.WaitingForClaim, ChestSlotState.WaitingForClaim), (first.State, second.State));
    }

    [Fact]
    public void The_wheel_stops_under_the_prize_that_it_pays_and_its_closing_is_told()
    {
        using var rig = Begin();
        // Each slot pays as much gold as its position and all are equally likely, so the gold
        // gained tells which slot was drawn.
        foreach (var row in GameConfig.Current.Get<LuckySpinConfig>().Entries)
            row.Reward = new() { Id = SharedConsts.CoinId, Amount = row.Pos, Probability = 10 };
        var day = GiveTasks(SpinOnce);
        var closings = 0;
        new EventGroup().Listen<UISystemEventDefine.CloseLuckySpinWindow>(_ => closings++);
        rig.OpenStreet();
        // Kept to be awaited at the end: the reward is finished once the wheel's window has been
        // closed.
        var gift = RewardHelperNew.OnRewarded(new RewardItem(SpinTicket, 4), null, "Test");
        var wheel = rig.Until<LuckySpinWindow>().Content!.Child<LuckySpinWheel>("CompGeneral/CompWheelContent")!;
        for (var left = 3; left >= 0; left--)
        {
            var gold = Gold;
            rig.Tap("BtnSpin");
            // The play is used up at the tap, before the wheel has come to rest.
            Assert.Equal(left, LuckySpinProfile.Current.GeneralLeftPlayCnt);
            rig.Run(4.6);
            // The slot highest on the screen, with the smallest Y, is the one under the pointer. A
            // gain equal to its position means that the picture and the payment agree.
            Assert.Equal(wheel.Slots.MinBy(slot => slot.LoaderIcon.CentreInRoot.Y)!.Pos, Gold - gold);
            Assert.Equal(0, wheel.GetCurRewardContentRotation() % 45);
        }
        Assert.Equal(TaskState.Receivable, day.Tasks[0].State);
        Purse.GetOrCreateEntry(SharedConsts.CoinId).Count = 2000;
        var spin = rig.PlaceOf("BtnSpin");
        // Taps 0.3 seconds apart on a fixed spot, with more than enough gold, must not run on into
        // buying spins.
        for (var tap = 0; tap < 10; tap++) rig.TapAt(spin).Run(0.3);
        Assert.Equal((2000, 0), (Gold, LuckySpinProfile.Current.GeneralLeftPlayCnt));   // whoever taps on has not seen the price
        // Spins cost 490 gold: 489 buys nothing, while 500 leaves 10 and, after the spin that
        // starts at once, three plays. The longer pause before the tap is what tells it from the
        // hasty taps above.
        foreach (var (owned, left, spins) in ((int, int, int)[])[(489, 489, 0), (500, 10, 3)])
        {
            Purse.GetOrCreateEntry(SharedConsts.CoinId).Count = owned;
            rig.Run(0.6).Tap("BtnSpin");
            Assert.Equal((left, spins), (Gold, LuckySpinProfile.Current.GeneralLeftPlayCnt));
        }
        rig.Tap("CompTop/BtnBack").Await(gift);
        Assert.Equal(1, closings);
    }

    [Fact]
    public void Slots_of_the_same_weight_come_equally_often()
    {
        using var rig = Begin();
        var slots = Enumerable.Range(1, 4).Select(pos => new LuckySpinEntry { Pos = pos, Reward = new() { Probability = 1 } }).ToList();
        var counts = Enumerable.Range(0, 4000).CountBy(_ => LuckySpinProfile.GetRandomRewardEntry(slots, 0, out var _)!.Pos).ToList();
        // Slots that were never drawn are missing from the counts, so their number is checked
        // before their sizes.
        Assert.Equal(4, counts.Count);
        // A fair draw gives about 1000 for each of four slots, with a standard deviation near 27,
        // so a margin of 150 practically never fails by chance.
        Assert.All(counts, slot => Assert.InRange(slot.Value, 850, 1150));
    }

    [Fact]
    public void A_spin_that_is_cut_short_has_cost_its_play_and_paid_its_prize()
    {
        using var data = new PlayerFolder();
        int gold;
        using (var rig = Begin(data: data.Path))
        {
            // Every slot pays the same 7 gold, so the expected sum does not depend on the draw.
            foreach (var row in GameConfig.Current.Get<LuckySpinConfig>().Entries)
                row.Reward = new() { Id = SharedConsts.CoinId, Amount = 7 };
            LuckySpinProfile.Current.AddPlayCnt(LuckySpinType.Super, 2);
            rig.OpenStreet();
            gold = Gold;
            Work.Start(UISystem.Current.Open(nameof(LuckySpinWindow), new LuckySpinWindowData { Type = LuckySpinType.Super }));
            rig.Until<LuckySpinWindow>();
            // The wheel turns for some 4.6 seconds, so closing after 1.5 cuts the spin short.
            rig.Tap("BtnSpin").Run(1.5);
        }
        using var again = Begin(data: data.Path);
        Assert.Equal((gold + 7, 1), (Gold, LuckySpinProfile.Current.SuperLeftPlayCnt));
    }
}
