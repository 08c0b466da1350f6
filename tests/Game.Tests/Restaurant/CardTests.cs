/*
 * Plays the truck, the chest and the harp in an ordinary level, and checks how energy gets into a
 * card and how boosters are spent. The constructor starts the level and runs it until the guests
 * are seated, and Dispose ends it, so each test has a kitchen of its own. Play loads a card into
 * the single slot, fills it and taps it without letting time pass; the test then runs the game for
 * as long as the effect needs. Curtain, card status and the list of effects show whether the card
 * came to its end.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Hud;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Tests.Restaurant;

public sealed class CardTests : IDisposable
{
    const int Truck = 41001001;
    const int Chest = 41001002;
    const int Harp = 41001003;

    /// <summary>Orders of one to three dishes, a goal of gold, and guests who wait long.</summary>
    const int GoldLevel = 21001009;

    readonly GameRig _rig = GameRig.InLevel(GoldLevel);
    readonly CompOperatingSpace _bar;
    readonly CardEffectContent _layer;

    public CardTests()
    {
        _bar = (CompOperatingSpace)GameRig.FindUi(_rig.Game.Stage, nameof(CompOperatingSpace))!;
        _layer = (CardEffectContent)GameRig.FindUi(_rig.Game.Stage, "CompCardEffectContent")!;
        _rig.Run(25);   // until every seat is taken
    }

    static LevelManager Level => GameRig.Level;

    OperatingSpaceCardItem Card => _bar.CardTool.CardItem;

    public void Dispose() => _rig.Dispose();

    /// <summary>Fills the card and taps it.</summary>
    void Play(int card)
    {
        Card.Initialize(GameConfig.Current.Get<CardConfig>().QueryById(card), PlayerType.Player);
        Card.ChangeEnergy(Card.RequiredEnergy, playAnim: false);
        _rig.TapAt(Card.CentreInRoot);
    }

    [Fact]
    public void Energy_of_a_served_order_flies_into_the_card_until_it_is_full()
    {
        var taken = 0;
        using var events = new EventGroup();
        events.Listen<LevelEventDefine.DisplayGetEnergy>(_ => taken++);
        // Two more orders than the card has room for. Energy on its way must be counted against
        // the free room, or the last two would be taken as well.
        for (var i = 0; i < Card.RequiredEnergy + 2; i++)
            CustomerEventDefine.FinishSingleOrder.SendEventMessage(
                1, new SceneObject("Energy"), PlayerType.Player, CompleteOrderType.Normal);
        // the rest is not needed, and what flies does not count yet
        Assert.Equal((Card.RequiredEnergy, 0), (taken, Card.CurrentEnergyValue));
        _rig.Run(1.5);
        Assert.Equal((Card.RequiredEnergy, RestaurantCardItemStatus.Activate), (Card.CurrentEnergyValue, Card.CurrentStatus));
    }

    [Fact]
    public void The_chest_brings_its_gold_once_and_the_card_begins_anew()
    {
        // Remembers the faults already recorded in the long start, so that only those of the chest
        // count.
        var (gold, faults) = (Level.LevelGoalReached, _rig.Errors.Count());
        Play(Chest);
        Assert.Equal((0, RestaurantCardItemStatus.Releasing), (Card.CurrentEnergyValue, Card.CurrentStatus));
        // This tap falls on a card that is being released and must do nothing: the gold rises by
        // 15 and not by 30.
        _rig.TapAt(Card.CentreInRoot).Run(4);
        Assert.Equal((gold + 15, RestaurantCardItemStatus.Normal), (Level.LevelGoalReached, Card.CurrentStatus));
        Assert.Empty(_layer.CardEffects);
        Assert.Equal(faults, _rig.Errors.Count());
    }

    [Fact]
    public void The_truck_serves_two_different_guests()
    {
        // A set of seats, so two dishes for the same guest would count once and fail the check,
        // although the number of dishes would be right.
        var seats = new HashSet<int>();
        using var events = new EventGroup();
        events.Listen<LevelEventDefine.ShowCompleteOrderFinished>(message => seats.Add(message.Order.Menu!.Customer.SeatIndex));
        var dishes = Level.LevelRuntimeData.CurDishCount;
        Play(Truck);
        _rig.Run(4);
        Assert.Equal(dishes + 2, Level.LevelRuntimeData.CurDishCount);
        Assert.Equal(2, seats.Count);
        Assert.True(Level.LevelGoalReached > 0);
        Assert.Equal(0, Card.CurrentEnergyValue);   // dishes that a card serves bring no energy
    }

    [Fact]
    public void The_harp_gives_every_waiting_guest_up_to_three_hearts()
    {
        var guests = Level.CustomerManager.GetWaitingCustomers(PlayerType.Player);
        // Calculated before the harp plays. A guest with 5 places and 2.3 hearts has 2 whole ones
        // and gets 3, which makes 5; the cap keeps the sum within the bar.
        var expected = guests.Select(
            guest =>
                Math.Min(
                    guest.HeartSumNum,
                    (int)guest.CurrentHeartCount + HarpEffect.GetFlyHeartCount(guest.HeartSumNum, guest.CurrentHeartCount, 3)))
            .ToArray();
        Play(Harp);
        _rig.Run(3);
        Assert.NotEmpty(guests);
        // they went on waiting for three seconds
        foreach (var (guest, hearts) in guests.Zip(expected)) Assert.InRange(guest.CurrentHeartCount, hearts - 1.4f, hearts);
    }

    /// <summary>
    /// A heart that is partly gone counts as an empty place: with 2.3 of 5 filled three can fly,
    /// with 4.5 only one, and with a full bar none, whatever is offered.
    /// </summary>
    [Theory]
    [InlineData(5, 2.3, 3, 3)]
    [InlineData(5, 4.5, 3, 1)]
    [InlineData(5, 2, 8, 6)]    // the bar grows
    [InlineData(5, 5, 3, 0)]
    [InlineData(5, 2, 0, 0)]
    public void Hearts_fly_only_to_empty_places(float places, float filled, float hearts, int flying) =>
        Assert.Equal(flying, HarpEffect.GetFlyHeartCount(places, filled, hearts));

    [Theory]
    [InlineData(Truck)]
    [InlineData(Chest)]
    [InlineData(Harp)]
    public void A_card_whose_effect_fails_is_free_again_and_leaves_no_curtain(int card)
    {
        var shown = 0;
        using var events = new EventGroup();
        events.Listen<LevelEventDefine.ShowRestaurantEffectStart>(_ => shown++);
        events.Listen<LevelEventDefine.ShowRestaurantEffectEnd>(_ => shown--);
        // An effect without its parameters fails. The entry is emptied before Play, which reads it
        // when it sets up the card.
        GameConfig.Current.Get<CardConfig>().QueryById(card)!.Params = [];
        Play(card);
        _rig.Run(4);
        // The curtain's starts and ends must cancel out although the effect broke off, and the
        // card must be ready to be filled again.
        Assert.Equal((RestaurantCardItemStatus.Normal, 0, 0), (Card.CurrentStatus, _layer.CardEffects.Count, shown));
        Assert.Equal(0, _layer.Child("BlackCurtain")!.Alpha, 0.01);
        // The error is expected here, so it is taken off the list of mistakes.
        _rig.Game.TakeMistakes("Show Error");
    }

    [Fact]
    public void Everything_of_a_card_waits_while_the_level_is_paused()
    {
        Play(Chest);
        // The pause comes one second into the chest, before its gold. Five seconds of pause bring
        // nothing, and three more of play make up the four that the chest gets when undisturbed.
        _rig.Run(1);
        LevelEventDefine.ChangeGameStatus.SendEventMessage(LevelStatus.Paused);
        _rig.Run(5);
        Assert.Equal((0, RestaurantCardItemStatus.Releasing), (Level.LevelGoalReached, Card.CurrentStatus));
        LevelEventDefine.GameResume.SendEventMessage();
        _rig.Run(3);
        Assert.Equal((15, RestaurantCardItemStatus.Normal), (Level.LevelGoalReached, Card.CurrentStatus));
    }

    [Fact]
    public void A_booster_is_spent_once_and_only_when_it_helps()
    {
        var (chocolate, rocket) = (_bar.ShortcutItems[0], _bar.ShortcutItems[1]);
        _rig.TapAt(chocolate.CentreInRoot).TapAt(chocolate.CentreInRoot).Run(2);   // the second tap comes too soon
        Assert.Equal(2, chocolate.Count);
        // Read after the chocolate and just before the rocket, so that the rocket alone has to
        // explain the rise.
        var dishes = Level.LevelRuntimeData.CurDishCount;
        _rig.TapAt(rocket.CentreInRoot).Run(2);
        Assert.Equal(2, rocket.Count);
        Assert.True(Level.LevelRuntimeData.CurDishCount > dishes);
        // Empties the bag directly instead of using up the rest. The slot has to notice this by
        // itself, and its next tap offers a purchase instead of an effect.
        GameSave.Current.Get<PersistenceProfile>().GetProp(rocket.Id, 0, force: true);
        Assert.Equal(OperatingSpaceShortcutItem.StateType.UseUp, rocket.State);
        _rig.TapAt(rocket.CentreInRoot).Run(1);
        Assert.IsType<Quenbar.Restaurant.Screens.PurchaseShortcutPropWindow>(UISystem.Current.GetTopWindow());
    }
}
