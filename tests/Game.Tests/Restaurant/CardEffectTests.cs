/*
 * Checks the effect of each card on its own side and on the other, mostly by playing it on a
 * CardTable, where nobody serves unless a card does. Any score or finished order therefore comes
 * from the card under test. Play returns as the effect begins, and the times that follow are
 * counted from that moment, so they include the animation before the effect takes hold. Tests that
 * take both sides let the player tap the card and the robot play it, and expect mirrored results.
 * The rest check the helpers that share out portions and gold, and which cards may be used in
 * which battle.
 */
using Torvik.Quenbar.Duel;
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Entities;
using Torvik.Quenbar.Restaurant.Hud;
using Torvik.Quenbar.Restaurant.Level;
using static Torvik.Quenbar.Tests.Restaurant.CardTable;

namespace Torvik.Quenbar.Tests.Restaurant;

/// <summary>What each card does to whom.</summary>
public sealed class CardEffectTests
{
    public static TheoryData<PlayerType> Sides => [PlayerType.Player, PlayerType.Opponent];

    [Theory]
    [MemberData(nameof(Sides))]
    public void The_snowman_freezes_the_other_side_for_five_seconds(PlayerType side)
    {
        using var table = new CardTable(CardEffectType.SnowMonster);
        // The freeze is on at 1.3 seconds, still on at 5.8 and gone at 6.4. Five seconds fit only
        // if it takes hold between 0.8 and 1.3 seconds after the start, so a longer animation
        // would break these numbers.
        table.Play(side).Run(1.3);
        Assert.Equal((false, true), (Buffs(side).IsWorktableFreeze, Buffs(Other(side)).IsWorktableFreeze));
        table.Rig.Run(4.5);
        Assert.True(Buffs(Other(side)).IsWorktableFreeze);
        table.Rig.Run(0.6);
        Assert.False(Buffs(Other(side)).IsWorktableFreeze);
    }

    [Theory]
    [MemberData(nameof(Sides))]
    public void The_kitchen_robot_doubles_its_own_sides_speed_while_its_card_cools(PlayerType side)
    {
        using var table = new CardTable(CardEffectType.EquipmentEnhancement);
        table.Play(side).Run(3);
        // The rate is 2 for the side that played and stays 1 for the other. Twelve seconds after
        // the start the rate is 1 again and the card has left its cooling.
        Assert.Equal((2, 1), (Buffs(side).CookerTimerFlowRate, Buffs(Other(side)).CookerTimerFlowRate));
        Assert.Equal(RestaurantCardItemStatus.Cooling, table.Status(side));
        table.Rig.Run(9);
        Assert.Equal((1, RestaurantCardItemStatus.Normal), (Buffs(side).CookerTimerFlowRate, table.Status(side)));
    }

    [Fact]
    public void A_charged_robot_has_its_batch_ready_in_half_the_time()
    {
        using var table = new CardTable(CardEffectType.EquipmentEnhancement);
        var kitchen = Boss.WorkTableSimulator;
        table.Play(PlayerType.Opponent).Run(1.5);
        // Older dishes are cleared away first, as they would satisfy the check at once without
        // anything being cooked at the doubled speed.
        kitchen.CleanDish();
        Boss.Start(kitchen.TryProductDish);
        // Half the usual time plus a twentieth as a margin; at normal speed the batch could not be
        // ready by then.
        table.Rig.Until(() => kitchen.CheckDish(1), kitchen.GetProductCompletedTime(1) * 0.55);
    }

    [Theory]
    [MemberData(nameof(Sides))]
    public void Drones_serve_what_their_side_has_ready(PlayerType side)
    {
        using var table = new CardTable(CardEffectType.UAV);
        // The waffle lies on the player's counter. When the player's drones fly it must be gone,
        // and when the boss's fly it must stay, because they serve from his own kitchen.
        CookOneWaffle();
        table.Play(side).Run(3);
        Assert.Equal((true, 0), (Score(side) > 0, Score(Other(side))));
        Assert.Equal(side == PlayerType.Opponent, Level.ProductContainers.Exists(IsWaffleReady));
        Assert.Equal(RestaurantCardItemStatus.Cooling, table.Status(side));

        static bool IsWaffleReady(ProductContainer place) => place.IsReadyToServerCustomer() && place.Object.WorldPosition.X < 0;
    }

    [Fact]
    public void Drones_wait_while_the_kitchen_is_frozen()
    {
        using var table = new CardTable(CardEffectType.UAV);
        CookOneWaffle();
        // The freeze is laid on before the card is played, so the drones begin in a frozen
        // kitchen. They may not give up: once it thaws they have two seconds to serve.
        LevelEventDefine.AddBuff.SendEventMessage(PlayerType.Player, 1, BuffType.WorktableFreeze, 0, 4);
        table.Play(PlayerType.Player).Run(3.5);
        Assert.Equal(0, Score(PlayerType.Player));
        table.Rig.Until(() => Score(PlayerType.Player) > 0, 2);
    }

    [Theory]
    [MemberData(nameof(Sides))]
    public void The_slot_machine_serves_one_dish_to_all_who_want_it(PlayerType side)
    {
        using var table = new CardTable(CardEffectType.SlotMachine);
        var orders = OpenOrders;
        table.Play(side).Run(5);
        // Single demands that all orders with a finished portion name the same dish. The next
        // check works both ways: every order of that dish is complete and no other one is.
        var dish = Assert.Single(orders.Where(order => order.DoneCount > 0).Select(order => order.Id).Distinct());
        Assert.All(orders, order => Assert.Equal(order.Id == dish, order.AllOrderDone));
        Assert.Equal((true, 0), (Score(side) > 0, Score(Other(side))));
    }

    /// <summary>
    /// Two orders want two portions each. Three portions go 1, 2 and then 1 again; nine stop at the
    /// four that are wanted. A count of -1 means all of them, while 0 and -2 give none.
    /// </summary>
    [Theory]
    [InlineData(3, new[] { 1, 2, 1 })]
    [InlineData(9, new[] { 1, 2, 1, 2 })]
    [InlineData(-1, new[] { 1, 2, 1, 2 })]
    [InlineData(0, new int[0])]
    [InlineData(-2, new int[0])]
    public void Portions_go_round_the_orders(int count, int[] served)
    {
        BaseOrderEntity[] orders = [new(null, 1, 2, null, false), new(null, 2, 2, null, false)];
        Assert.Equal(served, CardPortions.InRounds(orders, count).Select(order => order.Id));
    }

    [Theory]
    [MemberData(nameof(Sides))]
    public void The_fox_keeps_three_orders_from_the_other_side_for_eight_seconds(PlayerType side)
    {
        using var table = new CardTable(CardEffectType.OrderPossess);
        // At 8.9 seconds three orders are still closed to the other side, and at 9.6 none is
        // taken. With a hold of eight seconds, the painting falls between 0.9 and 1.6 seconds
        // after the start.
        table.Play(side).Run(8.9);
        Assert.Equal(3, OpenOrders.Count(order => order.IsCanComplete(side) && !order.IsCanComplete(Other(side))));
        table.Rig.Run(0.7);
        Assert.All(OpenOrders, order => Assert.Null(order.PossessData));
    }

    [Theory]
    [InlineData(CardEffectType.FoodTrucks)]
    [InlineData(CardEffectType.SlotMachine)]
    public void The_bosss_cards_leave_what_the_fox_has_painted(CardEffectType type)
    {
        using var table = new CardTable(type);
        var orders = OpenOrders;
        // The orders are taken for the player directly, as both sides of the table hold the card
        // under test and not the fox. The boss's card then finds nothing it may serve, while the
        // player's, played next, still does.
        orders.ForEach(order => order.PossessOrder(PlayerType.Player, 20));
        table.Play(PlayerType.Opponent).Run(5);
        Assert.All(orders, order => Assert.Equal(0, order.DoneCount));
        table.Play(PlayerType.Player).Run(5);
        Assert.True(Score(PlayerType.Player) > 0);
    }

    [Theory]
    [InlineData(ServeCustomerState.SceneStandaloneAndCustomerStandalone, PlayerType.Player)]
    [InlineData(ServeCustomerState.SceneStandaloneAndCustomerStandalone, PlayerType.Opponent)]
    [InlineData(ServeCustomerState.SameScreenAndCustomerStandalone, PlayerType.Player)]
    [InlineData(ServeCustomerState.SameScreenAndCustomerStandalone, PlayerType.Opponent)]
    public void The_imp_takes_two_of_five_hearts_from_the_other_sides_guests(ServeCustomerState guests, PlayerType side)
    {
        using var table = new CardTable(CardEffectType.Demon, guests);
        table.Play(side).Run(1);
        // The moods are read just before the imp strikes and again 0.3 seconds later. Two of five
        // hearts are 0.4 of a full mood, and the tolerance of 0.02 leaves room for what waiting
        // costs meanwhile.
        var (own, other) = (Mood(side), Mood(Other(side)));
        table.Rig.Run(0.3);
        Assert.Equal(own, Mood(side), 0.02);
        Assert.Equal(other - 0.4, Mood(Other(side)), 0.02);

        // The boss's guests are read from his own customer area where the level has one, and
        // otherwise from the shared manager. The lowest mood stands for the side.
        static double Mood(PlayerType of) => of == PlayerType.Opponent && Boss.CustomerAreaSimulator is { } area
            ? area.GetAllWaitingServicedCustomer()!.Min(guest => guest.MoodPercent)
            : Level.CustomerManager.GetWaitingCustomers(of).Min(guest => guest.MoodRate);
    }

    [Theory]
    [InlineData(PlayerType.Player, 250, 25)]
    [InlineData(PlayerType.Player, 64, 10)]     // at least ten
    [InlineData(PlayerType.Player, 7, 7)]       // but no more than there is
    [InlineData(PlayerType.Player, 0, 0)]
    [InlineData(PlayerType.Opponent, 250, 25)]
    public void The_black_hole_moves_a_tenth_of_the_other_sides_gold(PlayerType side, int has, int moved)
    {
        using var table = new CardTable(CardEffectType.BlackHole);
        // Nobody serves at the table, so the victim's gold has to be given by an event. A tenth of
        // 250 is 25; a tenth of 64 would be 6, which the minimum lifts to 10; and 7 is all that a
        // side with 7 can lose.
        LevelEventDefine.AddGoalScoreByCard.SendEventMessage(Other(side), has, LevelGoal.Gold);
        table.Play(side).Run(3);
        Assert.Equal((moved, has - moved), (Score(side), Score(Other(side))));
    }

    [Theory]
    [InlineData(int.MaxValue, 30)]
    [InlineData(-5, 0)]
    [InlineData("12", 0)]
    [InlineData(null, 0)]
    public void What_the_other_side_claims_for_its_black_hole_is_not_trusted(object? claim, int moved)
    {
        using var table = new CardTable(CardEffectType.BlackHole);
        LevelEventDefine.AddGoalScoreByCard.SendEventMessage(PlayerType.Player, 30, LevelGoal.Gold);
        // The event is sent as if the opponent had played, with his claim as the amount. The
        // largest int is cut to the 30 that the player has; a negative number, a text and null
        // move nothing and raise no error.
        LevelEventDefine.UseCardInGame.SendEventMessage(table.Card.Id, PlayerType.Opponent, claim);
        table.Rig.Run(3);
        Assert.Equal((30 - moved, moved), (Score(PlayerType.Player), Score(PlayerType.Opponent)));
        Assert.Empty(table.Rig.Errors);
    }

    [Fact]
    public void Pieces_of_a_score_add_up_to_it()
    {
        using var rig = GameRig.Start();
        // Eight pieces of 2 make 16, and the remaining 4 go one each to the first four. The next
        // check covers every score from 0 to 299, where small ones could lose or gain gold.
        Assert.Equal([3, 3, 3, 3, 2, 2, 2, 2], BlackHoleHelper.Split(20));
        Assert.All(Enumerable.Range(0, 300), score => Assert.Equal(score, BlackHoleHelper.Split(score).Sum()));
    }

    [Fact]
    public void Alone_only_cards_that_need_no_victim_are_shown_and_every_card_has_its_captions()
    {
        using var rig = GameRig.InLevel(21001001, withWindows: false);
        foreach (var card in GameConfig.Current.Get<CardConfig>().Entries)
        {
            // The fox is listed as a debuff but works without an opponent, so it is the one debuff
            // for which an effect is made here. For the others the factory returns null.
            var needsVictim = card.CardType == CardType.DeBuff && card.CardEffectType != CardEffectType.OrderPossess;
            Assert.Equal(needsVictim, CardEffectFactory.CreateCardEffect(card, PlayerType.Player) == null);
            foreach (var side in new[] { PlayerType.Player, PlayerType.Opponent })
                Assert.NotNull(Localization.Instance.Translate(CardSpotlight.CaptionKey(card.CardEffectType, side)));
        }
    }

    [Fact]
    public void Attacks_can_be_staked_against_a_boss_and_only_the_black_hole_in_a_duel()
    {
        using var rig = GameRig.InLevel(21001001, withWindows: false);
        var level = GameConfig.Current.Get<DuelLevelConfig>().Expected;
        var cards = GameConfig.Current.Get<CardConfig>().Entries;
        CardEffectType[] Usable(BattleType battle) =>
            [.. cards.Where(card => card.IsUsableIn(level, battle)).Select(card => card.CardEffectType)];

        // The comparison includes the order of the config: the cards usable in Pve, then the black
        // hole as the last one.
        Assert.Equal([.. Usable(BattleType.Pve), CardEffectType.BlackHole], Usable(BattleType.Pvp));
        Assert.Equal(
            "YellowDuck SnowMonster Demon Cuttlefish",
            string.Join(' ', Usable(BattleType.PveWithRobot).Except(Usable(BattleType.Pvp)).Order()));
    }
}
