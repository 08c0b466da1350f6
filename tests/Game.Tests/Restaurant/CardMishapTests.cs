/*
 * Interrupts cards at their busiest moment and checks that everything they borrowed is given back.
 * The main test crosses each card with both sides and each mishap: it plays the card on a
 * CardTable, runs to the time in Busiest, lets Cause do the harm, and waits until the effect layer
 * is empty. Only then does it look at the curtain, the HUD, orders, guests, plates and score. Two
 * more tests cover the sound during a pause and leaving the kitchen while all cards are shown.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Entities;
using Torvik.Quenbar.Restaurant.Hud;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;
using static Torvik.Quenbar.Tests.Restaurant.CardTable;

namespace Torvik.Quenbar.Tests.Restaurant;

/// <summary>Whatever happens while a card is shown, it leaves nothing behind.</summary>
public sealed class CardMishapTests
{
    public enum Mishap { Pause, TimeOver, GivingUp, GuestsLeave, SecondCard }

    /// <summary>Seconds after its start at which each card is in the middle of its work.</summary>
    static readonly Dictionary<CardEffectType, double> Busiest = new()
    {
        [CardEffectType.FoodTrucks] = 0.76,
        [CardEffectType.GoldCoinBox] = 1.7,
        [CardEffectType.Harp] = 1.2,
        [CardEffectType.YellowDuck] = 0.9,
        [CardEffectType.SlotMachine] = 2.95,
        [CardEffectType.EquipmentEnhancement] = 1.1,
        [CardEffectType.SnowMonster] = 0.95,
        [CardEffectType.OrderPossess] = 1.5,
        [CardEffectType.UAV] = 0.85,
        [CardEffectType.BlackHole] = 0.5,
        [CardEffectType.Demon] = 1.3,
        [CardEffectType.Cuttlefish] = 2.7,
    };

    /// <summary>
    /// Twelve cards, two sides and five mishaps make 120 cases. A new card joins them through an
    /// entry in Busiest, and a new mishap needs a branch in Cause.
    /// </summary>
    public static IEnumerable<object[]> Cases =>
        from type in Busiest.Keys
        from side in new[] { PlayerType.Player, PlayerType.Opponent }
        from mishap in Enum.GetValues<Mishap>()
        select new object[] { type, side, mishap };

    [Theory]
    [MemberData(nameof(Cases))]
    public void The_curtain_lifts_the_card_is_free_and_nothing_stays_taken(CardEffectType type, PlayerType side, Mishap mishap)
    {
        // For TimeOver the level is short, and the card is played when little more than its
        // busiest time is left. The truck, for example, starts with less than 0.86 seconds and is
        // at 0.76 when the clock is about to run out.
        using var table = new CardTable(type, seconds: mishap == Mishap.TimeOver ? 16 : 75);
        if (mishap == Mishap.TimeOver) table.Rig.Until(() => Level.RemainingTime < Busiest[type] + 0.1);
        using var events = new EventGroup();
        // The first counter goes up and down with the level's effect messages and must come back
        // to zero. The second counts only the end of this side's card, so that the other card in
        // SecondCard does not disturb it.
        var (shown, ended) = (0, 0);
        events.Listen<LevelEventDefine.ShowRestaurantEffectStart>(_ => shown++);
        events.Listen<LevelEventDefine.ShowRestaurantEffectEnd>(_ => shown--);
        events.Listen<LevelEventDefine.EndDisplayCardEffect>(message => ended += message.ReleasePlayer == side ? 1 : 0);
        // Both sides need gold, or the black hole would have nothing to move. Nobody else scores,
        // so the sum of 600 can be checked afterwards.
        LevelEventDefine.AddGoalScoreByCard.SendEventMessage(PlayerType.Player, 400, LevelGoal.Gold);
        LevelEventDefine.AddGoalScoreByCard.SendEventMessage(PlayerType.Opponent, 200, LevelGoal.Gold);
        CookOneWaffle();
        var (orders, guests, hud) = (OpenOrders, Guests, (UIComponent)GameRig.FindUi(table.Rig.Game.Stage, "CompGameTargetHud")!);
        // A copy taken before the card is played, to show that the HUD has the same parts in the
        // same order afterwards.
        var hudParts = hud.Children.ToArray();

        table.Play(side);
        var promises = type is CardEffectType.FoodTrucks or CardEffectType.SlotMachine;   // one portion is taken, the next still promised
        // These two cards are caught by their first finished portion and not by the clock. With
        // TimeOver the clock has to decide, since the card was started to fit the time that is
        // left.
        if (promises && mishap != Mishap.TimeOver) table.Rig.Until(() => orders.Exists(order => order.DoneCount > 0), 4);
        else table.Rig.Run(Busiest[type]);
        Cause(table, mishap, side);
        table.Rig.Until(() => table.Layer.CardEffects.Count == 0);

        Assert.Equal(0, table.Layer.Child("BlackCurtain")!.Alpha, 0.01);
        Assert.Equal(hudParts, hud.Children);
        Assert.Equal(1, ended);
        Assert.NotEqual(RestaurantCardItemStatus.Releasing, table.Status(side));
        Assert.All(orders, order => Assert.Equal(0, order.ReservedCount));
        Assert.All(guests, guest => Assert.False(guest.Patience.IsLockMoodNotZero));
        // A plate with a dish that is ready but may not be served is still held for a card that
        // has ended.
        Assert.DoesNotContain(Level.ProductContainers, place => place.IsReadyToServerCustomer() && !place.IsReadyToServe);
        if (type == CardEffectType.BlackHole) AssertSumKept(mishap);
        table.Rig.Until(() => shown == 0, 3);
        if (mishap is Mishap.TimeOver or Mishap.GivingUp) table.Rig.Until(() => Level.IsFinish, 3);
        Assert.Empty(table.Rig.Errors);
    }

    /// <summary>The imp and the squid go on with their work in a pause.</summary>
    [Theory]
    [InlineData(CardEffectType.Demon, 0.5)]
    [InlineData(CardEffectType.Cuttlefish, 1)]
    public void A_card_that_goes_on_in_a_pause_is_heard_only_after_it(CardEffectType type, double seconds)
    {
        using var table = new CardTable(type, ServeCustomerState.SameScreenAndCustomerStandalone);
        table.Play(PlayerType.Opponent).Run(seconds);
        Level.OpenPauseWindow();
        // The sounds get half a second to fade. Then three seconds of silence are checked in steps
        // of 0.1, because a sound started by the running effect could be over before a single look
        // at the end.
        table.Rig.Run(0.5).Until(() => !IsHeard(), 0.1);
        for (var i = 0; i < 30; i++)
        {
            table.Rig.Run(0.1);
            Assert.False(IsHeard());
        }
        table.Rig.Tap("BtnContinue").Until(IsHeard, 1);

        static bool IsHeard() => SEManager.Instance.AudioPlayerList
            .Where(player => player.CurrentState == AudioPlayer.State.Playing)
            .Any(player => player.CurrentAudioName.StartsWith("Skill", StringComparison.Ordinal));
    }

    [Fact]
    public void Cards_that_are_shown_when_the_kitchen_is_left_end_quietly()
    {
        using var table = new CardTable(CardEffectType.UAV);
        CookOneWaffle();
        foreach (var (type, seconds) in Busiest)
            foreach (var side in new[] { PlayerType.Player, PlayerType.Opponent })
                Tween.Wait(3 - (float)seconds, () => LevelEventDefine.UseCardInGame.SendEventMessage(CardOf(type).Id, side, 10));
        table.Rig.Run(3);
        var effects = table.Layer.CardEffects.ToArray();
        SceneEventDefine.JumpScene.SendEventMessage(SharedConsts.SceneNameMain);
        // The long run after the level is gone gives late tweens and callbacks the time to fail,
        // which the check for errors would then show.
        table.Rig.Until(() => LevelManager.Instance == null, 2).Run(15);
        Assert.Equal(2 * Busiest.Count, effects.Count(effect => effect.IsDispose));
        Assert.Empty(table.Rig.Errors);
    }

    /// <summary>
    /// Gold may change sides but not get lost on the way. The player must not be left at 400, as
    /// that would mean that nothing was moved; after a second card the two moves work against each
    /// other, so only the sum is checked.
    /// </summary>
    static void AssertSumKept(Mishap mishap)
    {
        Assert.Equal(600, Score(PlayerType.Player) + Score(PlayerType.Opponent));
        if (mishap != Mishap.SecondCard) Assert.NotEqual(400, Score(PlayerType.Player));
    }

    static void Cause(CardTable table, Mishap mishap, PlayerType side)
    {
        // Returns when the mishap has happened, except that giving up is only flagged and takes
        // effect as the level runs on. The pause is also ended here, after eight seconds, so the
        // card can finish.
        switch (mishap)
        {
            case Mishap.Pause:
                LevelEventDefine.ChangeGameStatus.SendEventMessage(LevelStatus.Paused);
                table.Rig.Run(8);
                LevelEventDefine.ChangeGameStatus.SendEventMessage(LevelStatus.Running);
                break;
            case Mishap.TimeOver: table.Rig.Until(() => !Level.IsRunning, 0.5); break;
            case Mishap.GivingUp: Level.GiveUp = true; break;
            case Mishap.GuestsLeave: Guests.ForEach(guest => guest.FailToLeave()); break;
            case Mishap.SecondCard: table.Play(Other(side)); break;
        }
    }
}
