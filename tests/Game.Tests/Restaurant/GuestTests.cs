/*
 * Follows guests from walking in to leaving: mood, orders, patience, their copies and how they are
 * counted when time is up. Empty starts a level whose own guests stay away, and Seat forces in one
 * who wants a waffle; tests then change that guest directly and let time pass. The tests on
 * TimedLevel shorten the clock instead and let it end the level. Seat works on the static
 * GameRig.Level, so the rig has to exist first.
 */
using Torvik.Quenbar.Common.BaseInfo;
using Torvik.Quenbar.Restaurant.Entities;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Restaurant.Screens;

namespace Torvik.Quenbar.Tests.Restaurant;

public class GuestTests
{
    const int Waffle = 24001001;
    const int Juice = 24001007;
    const int TimedLevel = 21001004;
    const int Mia = 27000004;

    [Fact]
    public void Guests_who_are_sent_home_count_as_neither_served_nor_lost()
    {
        // With 15 seconds and a goal of 1, the one guest paid for below is enough to win when time
        // runs out.
        using var rig = GameRig.InLevel(TimedLevel, withWindows: false, change: level =>
        {
            level.Limits.Timer = 15;
            level.Score = [1];
        });
        var guests = GameRig.Level.CustomerManager;
        rig.Until(() => guests.GetCanCompleteCustomers(PlayerType.Player).Count > 1);
        var served = guests.GetWaitingCustomer()!;
        // Loops over a copy, so it does not depend on Orders staying unchanged while they are
        // paid.
        foreach (var order in served.Menu.Orders.ToArray()) served.Bill.PayForAssignedOrder(order, default, default, 1, PlayerType.Player);
        rig.Until(() => GameRig.Level.IsFinish);
        var career = GameSave.Current.Get<PlayerBehaviorProfile>().CareerData;
        Assert.Equal(LevelResult.TimeOverWin, GameRig.Level.Result);
        // Several guests left at the end, yet the career shows one served and none lost, so the
        // others fell into neither count.
        Assert.True(GameRig.Level.LeftCustomerCount > 1);
        Assert.Equal((1, 0), (career.ServerCustomerCnt, career.LostCustomerCnt));
    }

    [Fact]
    public void Who_still_walks_in_when_time_is_over_stands_while_the_last_effects_are_shown()
    {
        const int StepsTrack = 1;
        using var rig = GameRig.InLevel(TimedLevel, change: level => level.Limits.Timer = 2);
        rig.Until(() => GameRig.Level.RemainingTime < 0.5f);
        // Comes in with less than half a second left, so time runs out while the guest is still
        // walking.
        var guest = GameRig.Level.CustomerManager.ForceCreateCustomerById(Mia, seatIndex: 3);
        // The open effect keeps the level in WaitFinish. Meanwhile the guest is still Entering,
        // but the steps track stays at 0.
        using (new ShownEffect("Test"))
        {
            rig.Until(() => GameRig.Level.Status == LevelStatus.WaitFinish).Run(0.5);
            Assert.Equal((CustomerEntity.MoveStatus.Entering, 0), (guest.CurMoveStatus, guest.BodyAni.Time(StepsTrack)));
        }
        rig.Until<GameFailReasonWindow>();
        rig.Run(1.5).Tap("BtnUse").Run(0.5);
        Assert.True(guest.BodyAni.Time(StepsTrack) > 0);
    }

    /// <summary>
    /// The rate is a level to reach, not an amount to add: 0.25 with rate 0.5 ends at 0.5, while
    /// 0.95 is above it and stays.
    /// </summary>
    [Theory]
    [InlineData(0.95f, 0.5f, 0.95f)]
    [InlineData(0.25f, 0.5f, 0.5f)]
    [InlineData(0.25f, 1, 1)]
    public void A_restore_never_lowers_the_mood(float before, float rate, float after)
    {
        using var rig = Empty();
        var guest = Seat(before);
        guest.RecoverMood(rate, default, RayLight.Orange_New, propId: -1);
        rig.Until(() => !guest.IsRecoveringMood);
        // The margin lies only below the target, because patience goes on draining after the
        // restore; above it nothing is allowed.
        Assert.InRange(guest.MoodRate, after - 0.02f, after);
        Assert.True(guest.IsUpdateMood);
    }

    [Fact]
    public void A_changed_order_hides_the_bubble_until_it_is_shown_again()
    {
        using var rig = Empty();
        var guest = Seat(1);
        guest.ChangeMenu([Juice]);
        Assert.False(guest.Menu.IsOpening || guest.Menu.Root.IsActive);
        guest.Menu.ShowMenu(null, isForceShow: false);
        rig.Run(1);
        // Single also fails if the new order is missing or listed twice.
        Assert.True(guest.Menu.Orders.Single(order => order.Id == Juice).Go!.IsActiveInTree);
    }

    /// <summary>The guest is sent away under a hold and comes again before that hold ends.</summary>
    [Fact]
    public void A_hold_of_the_patience_ends_with_its_visit_and_frees_no_other()
    {
        using var rig = Empty();
        var guest = Seat(1);
        var earlier = guest.Patience.Hold();
        rig.Run(1);
        Assert.InRange(guest.MoodRate, 0.999f, 1);
        // Ends the first visit while its hold is still open. Refresh then begins a second visit of
        // the same object, whose patience must run at once.
        guest.Rest();
        guest.Refresh(guest.SeatEntryInfo, default, default, isForceInit: true, [Waffle], 0);
        Assert.True(guest.IsUpdateMood);
        using (guest.Patience.Hold())
        {
            // If holds were merely counted per guest, this outdated one would release the hold of
            // the present visit and the mood would fall again.
            earlier.Dispose();
            Assert.False(guest.IsUpdateMood);
        }
        Assert.True(guest.IsUpdateMood);
    }

    [Fact]
    public void A_copy_of_a_guest_looks_the_same_and_is_nobody()
    {
        using var rig = Empty();
        var guest = Seat(0.4f);
        rig.Run(0.5);
        var copy = guest.Object.CopyLooks(guest.Object.Parent);
        Assert.Equal(Looks(guest.Object), Looks(copy));
        // The copy may carry nothing but renderers. Inactive parts are included, so no guest logic
        // can remain in a switched-off child.
        Assert.All(copy.GetAll<SceneComponent>(evenInactive: true), part => Assert.IsAssignableFrom<SceneRenderer>(part));
        rig.Run(0.5);
        // Compared after another half second, as a copy running at a different pace could still
        // match at the start.
        Assert.Equal(guest.BodyAni.Time(), copy.GetInChildren<Figure>()!.Time());

        // Amount and Src are null for renderers of another kind, so one tuple fits them all.
        static IEnumerable<object> Looks(SceneObject thing) => thing.GetAll<SceneRenderer>().Select(part =>
            (object)(part.Object.WorldMatrix, part.Bounds, part.Order, part.Color, (part as Sprite)?.Amount, (part as Figure)?.Src));
    }

    static GameRig Empty() => GameRig.InLevel(21001001, change: level => level.Orders.StartWait = 1000);

    /// <summary>
    /// GetWaitingCustomer returns the guest just created only while no other is waiting, hence the
    /// empty level.
    /// </summary>
    static CustomerEntity Seat(float mood)
    {
        GameRig.Level.CustomerManager.ForceCreateCustomer([Waffle], mood, 0, 0);
        return GameRig.Level.CustomerManager.GetWaitingCustomer()!;
    }
}
