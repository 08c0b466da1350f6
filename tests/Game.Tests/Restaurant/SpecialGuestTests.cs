/*
 * Checks guests with habits of their own: one who cheers up the others, one who leaves early with
 * a ready dish, and two who order a single kind. Seated starts a full kitchen and returns when the
 * invited guests have their menus open. The tests then set moods directly to values just around
 * the point where a trick begins, instead of waiting for patience to run down.
 */
using Torvik.Quenbar.Restaurant.Entities;
using Torvik.Quenbar.Restaurant.Level;
using static Torvik.Quenbar.Gallery.Exhibits.SpecialGuests;

namespace Torvik.Quenbar.Tests.Restaurant;

public class SpecialGuestTests
{
    const int Regular = 27000001;

    [Fact]
    public void The_werewolf_howls_once_a_visit_and_gives_the_others_half_as_much_patience_again()
    {
        using var rig = Seated(out var guests, Wolf, Regular, Regular);
        var (wolf, low, high) = (guests[0], guests[1], guests[2]);
        // Their patience is held so that the moods change through the howl alone and can be
        // compared to a thousandth.
        using var lowHeld = low.Patience.Hold();
        using var highHeld = high.Patience.Hold();
        low.ModifyMoodWithMaxMood(0.4f);
        high.ModifyMoodWithMaxMood(0.8f);
        // Just below one half the howl begins, and he cannot be served until it is over.
        wolf.ModifyMoodWithMaxMood(0.49f);
        rig.Run(1);
        Assert.False(wolf.IsCanComplete(PlayerType.Player));
        rig.Until(() => wolf.IsCanComplete(PlayerType.Player), 2);
        Assert.Equal(0.49, wolf.MoodRate, 0.01);
        rig.Run(3);
        // The moods grow by half: 0.4 becomes 0.6, and 0.8 would become 1.2 but stops at 1.
        Assert.Equal(0.6, low.MoodRate, 0.001);
        Assert.Equal(1, high.MoodRate);
        Assert.Equal(EmotionType.Unhappy, wolf.EmotionStatus);

        wolf.TryForceLeave();
        rig.Until(() => !wolf.Object.IsActive);
        // The same entity comes back for the next visit, so its mark of having howled must be
        // reset. The second howl lifts 0.6 to 0.9.
        Assert.Same(wolf, Invite(Wolf, 0));
        rig.Until(() => wolf.Menu.IsOpening);
        wolf.ModifyMoodWithMaxMood(0.49f);
        rig.Run(2);
        Assert.Equal(0.9, low.MoodRate, 0.001);
    }

    [Fact]
    public void The_werewolf_does_not_close_his_bubble_before_a_promised_dish()
    {
        using var rig = Seated(out var guests, Wolf);
        var order = guests[0].Menu.Orders[0];
        // A reserved order has a dish on its way, so the trick waits until the reservation is
        // cancelled.
        order.SetReserved();
        guests[0].ModifyMoodWithMaxMood(0.49f);
        rig.Run(0.5);
        Assert.True(guests[0].IsWaiting);
        order.CancelReserved();
        rig.Run(0.1);
        Assert.False(guests[0].IsWaiting);
    }

    [Fact]
    public void The_conjurer_leaves_at_two_hearts_and_takes_what_is_ready()
    {
        using var rig = Seated(out var guests, Conjurer);
        rig.Tap("Ingredients/Noodles").Run(4.5).Tap("Boiler/Pos_1").Run(0.6);
        var bowl = GameRig.Level.ProductContainers.Single(place => place.IsReadyToServerCustomer());
        guests[0].ModifyMoodWithMaxMood(0.45f);
        rig.Run(0.5);
        // At 0.45 he still waits. He goes when his mood has sunk to 0.4, two of five hearts.
        Assert.True(guests[0].IsWaiting);
        rig.Until(() => guests[0].IsFailToLeave, 4);
        Assert.Equal(0.4, guests[0].MoodRate, 0.01);
        Assert.False(bowl.IsReadyToServerCustomer());
        Assert.Equal(1, GameRig.Level.LevelRuntimeData.CurLostCustomerCount);
    }

    [Theory]
    [InlineData(Wolf, 0.49f)]
    [InlineData(Conjurer, 0.39f)]
    public void Who_is_sent_home_in_the_middle_of_his_trick_goes_and_is_not_lost(int id, float mood)
    {
        using var rig = Seated(out var guests, id);
        guests[0].ModifyMoodWithMaxMood(mood);
        rig.Run(0.2);
        GameRig.Level.CustomerManager.WalkOffAllCustomer();
        rig.Until(() => GameRig.Level.CustomerManager.NoActivityCustomer, 3);
        Assert.Equal(0, GameRig.Level.LevelRuntimeData.CurLostCustomerCount);
    }

    [Theory]
    [InlineData(TeaMaster, 24002006)]
    [InlineData(SweetTooth, 24002007)]
    public void Some_order_only_their_kind_of_dish(int id, int dish)
    {
        using var rig = Seated(out var guests, id, id, id, id);
        Assert.All(guests, guest => Assert.Equal([dish], guest.Menu.Orders.Select(order => order.Id).Distinct()));
    }

    static GameRig Seated(out CustomerEntity[] seated, params int[] ids)
    {
        var rig = GameRig.InLevel(FullKitchen, withWindows: false, change: ForInvitedGuests);
        // Each guest is invited with his index as the second argument. The local array is needed
        // because a lambda cannot capture an out parameter.
        var guests = ids.Select(Invite).ToArray();
        rig.Until(() => guests.All(guest => guest.Menu.IsOpening));
        seated = guests;
        return rig;
    }
}
