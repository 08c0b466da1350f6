/*
 * Plays kitchens by finger or by scripted player and checks serving, burning, throwing away,
 * money, thieves, sounds, pauses and the ways a level ends. Alone starts a level without windows
 * that its own guests do not enter; Seat then adds a guest and Put places a finished dish, each
 * letting a moment pass so that the next tap meets the new state. The seconds between taps matter,
 * because they decide whether food is raw, done or burnt. Outcomes are read from GameRig.Level,
 * from the scene or, without windows, from SilentLevelScreens.
 */
using Torvik.Quenbar.Restaurant.Entities;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Tests.Restaurant;

public class KitchenTests
{
    const int Waffle = 24001001;
    const int Juice = 24001007;
    /// <summary>
    /// Prefix to which a place number is added: Iron + 1 is Devices/Device_1/Pos_1, and Plate + 1
    /// below is Containers/Container1.
    /// </summary>
    const string Iron = "Devices/Device_1/Pos_";
    const string Plate = "Containers/Container";

    [Fact]
    public void A_careless_player_loses_and_nothing_is_saved()
    {
        using var rig = GameRig.InLevel(21001006, withWindows: false);
        LevelTrial.Play(rig.Game, new(4) { IsCareless = true });
        Assert.Equal((LevelStatus.Finish, LevelResult.CustomerOverFail), (GameRig.Level.Status, rig.Game.Get<SilentLevelScreens>().Lost));
        Assert.Equal(0, GameRig.Level.Profile.GetLevelScore(21001006));
        Assert.Empty(rig.Errors);
    }

    /// <summary>Whoever has never played needs a while to find out what to do, and then plays slowly.</summary>
    [Fact]
    public void A_newcomer_loses_nobody_in_the_first_level()
    {
        using var rig = GameRig.InLevel(21001001, withWindows: false);
        // Nothing is touched for 20 seconds, so the player begins with whatever has built up by
        // then.
        rig.Run(20);
        LevelTrial.Play(rig.Game, new(2.2f));
        Assert.Equal((0, 3), (GameRig.Level.LevelRuntimeData.CurLostCustomerCount, GameRig.Level.LevelScore));
    }

    /// <summary>Wherever a finger comes down, one thing at most is meant.</summary>
    [Fact]
    public void Things_to_tap_are_large_and_lie_side_by_side()
    {
        using var rig = Alone(21001011);
        var areas = rig.Game.World.FindComponents<TapBox>().Where(area => area.IsActing).ToArray();
        Assert.All(areas, area => Assert.True(area.Size is { X: > 1, Y: > 1.5f }, area.Name));
        // Probes a grid of roughly 109 by 57 points, 0.1 apart. A point outside every area is
        // fine, but two areas under one point would make a tap ambiguous.
        for (var x = -5.4f; x <= 5.4f; x += 0.1f)
            for (var y = -9f; y <= -3.4f; y += 0.1f)
                Assert.InRange(areas.Count(area => area.Contains(new(x, y, 0))), 0, 1);
    }

    /// <summary>
    /// Stage coordinates, three different points that must all count as the same machine.
    /// </summary>
    [Theory]
    [InlineData(720, 1520)]
    [InlineData(1030, 1600)]
    [InlineData(872, 1745)]
    public void A_tap_anywhere_on_the_juice_machine_serves_its_juice(float x, float y)
    {
        using var rig = Alone();
        Seat(rig, 0, 1, Juice);
        // Nothing else is tapped, so the machine has to fill by itself during the 5 seconds.
        rig.Run(5).TapAt(new(x, y)).Run(1);
        Assert.Equal(1, GameRig.Level.LevelRuntimeData.CurDishCount);
    }

    /// <summary>However fast one taps, each waffle feeds one guest, and the most impatient one first.</summary>
    [Fact]
    public void A_dish_goes_to_the_most_impatient_guest_and_never_to_two()
    {
        using var rig = Alone();
        // Seat 1 has the lower mood, so the only waffle belongs there although seat 0 was filled
        // first. The expected [false, true] is in seat order.
        Seat(rig, 0, 0.9f, Waffle);
        Seat(rig, 1, 0.6f, Waffle);
        Put(rig, Plate + 1, Waffle);
        // Three taps with no Run between them, while the first waffle may still be on its way; the
        // dish count must stay at 1.
        rig.Tap(Plate + 1).Tap(Plate + 1).Tap(Plate + 1).Run(2);
        Assert.Equal([false, true], Guests(rig).OrderBy(guest => guest.SeatIndex).Select(guest => guest.Menu.IsDone));
        Assert.Equal(1, GameRig.Level.LevelRuntimeData.CurDishCount);
    }

    [Fact]
    public void Batter_becomes_a_waffle_that_is_plated_topped_and_served()
    {
        using var rig = Alone(21001008);
        Seat(rig, 0, 1, 24001004);
        // After 5.3 seconds the waffle is done and still well short of burning. Each 0.3 lets
        // things land: the waffle before its toppings, the toppings before the tap that serves the
        // plate.
        rig.Tap("Ingredients/Batter")
            .Run(5.3)
            .Tap(Iron + 1)
            .Run(0.3)
            .Tap("Ingredients/Syrup")
            .Tap("Ingredients/Berries")
            .Run(0.3)
            .Tap(Plate + 1)
            .Run(2);
        Assert.Equal((1, 1), (GameRig.Level.LevelRuntimeData.CurDishCount, GameRig.Level.LevelRuntimeData.CurServerCustomerCount));
        Assert.Equal(12, GameRig.Level.LevelRuntimeData.CurDishGolds);
    }

    [Fact]
    public void A_plate_waits_for_the_last_topping_that_is_in_the_air()
    {
        using var rig = Alone(21001008);
        Seat(rig, 0, 1, 24001004);
        Put(rig, Plate + 1, Waffle);
        var plate = Place(rig, Plate + 1);
        // Called directly rather than through Tap, so the Runs alone set the timing and, for the
        // plate, the returned answer can be checked.
        Box(rig, "Syrup").OnSingleTapped();
        rig.Run(0.1);
        Box(rig, "Berries").OnSingleTapped();
        rig.Run(0.09);
        // The syrup has had 0.19 seconds by now but the berries only 0.09, so the plate refuses.
        // After 0.1 more the berries have had 0.19 as well and the same tap serves.
        Assert.False(plate.OnSingleTapped());
        rig.Run(0.1);
        Assert.True(plate.OnSingleTapped());
        rig.Run(2);
        Assert.Equal(1, GameRig.Level.LevelRuntimeData.CurServerCustomerCount);
        Assert.Empty(rig.Errors);

        static IngredientContainer Box(GameRig rig, string name) =>
            rig.Game.World.FindObject("Ingredients/" + name)!.Get<IngredientContainer>()!;
    }

    [Fact]
    public void Burnt_food_blocks_its_place_until_two_quick_taps_throw_it_away()
    {
        using var rig = Alone();
        var place = Place(rig, Iron + 1);
        // Long enough for the batter to pass from done to burnt.
        rig.Tap("Ingredients/Batter").Run(15.5);
        Assert.True(place.IsBurnt);
        var hint = rig.Game.Get<ThrowHint>().Bubble;
        // Taps a second apart do not make a pair: the food stays, and the hint appears instead.
        rig.Tap(Iron + 1).Run(1).Tap(Iron + 1).Run(1);
        Assert.Equal((false, true), (place.IsEmpty, hint.IsActive));
        // With no Run between them the two taps count as a pair, which clears the place and takes
        // the hint away.
        rig.Tap(Iron + 1).Tap(Iron + 1);
        Assert.Equal((true, false), (place.IsEmpty, hint.IsActive));
        Assert.Equal((1, 1), (GameRig.Level.LevelRuntimeData.BurntCount, GameRig.Level.LevelRuntimeData.ThrowCount));
    }

    /// <summary>Some systems give each touch another number, whatever the finger. The mouse always has the same.</summary>
    [Theory]
    [InlineData("burnt burnt", true, true)]
    [InlineData("empty burnt burnt", true, true)]
    [InlineData("empty burnt burnt", false, true)]
    [InlineData("burnt empty burnt", false, false)]
    public void Burnt_food_is_thrown_away_by_two_taps_in_a_row_whatever_was_tapped_before(string taps, bool isTouch, bool isThrown)
    {
        using var rig = Alone();
        rig.Tap("Ingredients/Batter").Run(15.5);
        var touch = 0;
        foreach (var tapped in taps.Split(' '))
        {
            // Anything but "burnt" means the empty second iron. The pointers work in pixels, so
            // the place is converted here.
            var pixels = Vector2.Transform(rig.PlaceOf(Iron + (tapped == "burnt" ? 1 : 2)), rig.Game.View.ToPixels);
            // Touches are numbered 1, 2, 3 and so on, while the mouse keeps 0 throughout. A pair
            // must therefore be recognised without relying on equal numbers.
            if (isTouch) touch++;
            rig.Game.Pointers.PressAt(touch, pixels);
            // Pressing and releasing take 0.05 seconds each, so neighbouring taps follow quickly
            // enough to form a pair.
            rig.Run(0.05);
            rig.Game.Pointers.ReleaseAt(touch, pixels);
            rig.Run(0.05);
        }
        // In "burnt empty burnt" the tap on the other iron separates the two, so the food stays.
        // In "empty burnt burnt" the last two still form a pair.
        Assert.Equal(isThrown, Place(rig, Iron + 1).IsEmpty);
    }

    [Fact]
    public void Nobody_is_taught_to_throw_food_away_where_that_loses_the_level()
    {
        using var rig = Alone(change: row => row.Limits.NoTrash = true);
        // The same tap on burnt food brings up the hint in other levels; here following it would
        // lose the level.
        rig.Tap("Ingredients/Batter").Run(15.5).Tap(Iron + 1).Run(0.5);
        Assert.True(Place(rig, Iron + 1).IsBurnt);
        Assert.False(rig.Game.Get<ThrowHint>().Bubble.IsActive);
    }

    /// <summary>The next waffle begins while the last one's sizzling still fades.</summary>
    [Fact]
    public void An_iron_that_is_filled_again_at_once_falls_silent_when_it_is_done()
    {
        using var rig = Alone();
        // The iron is emptied and refilled without a Run between. A second later the new sizzling
        // must be heard, so the fading of the first may not silence it.
        rig.Tap("Ingredients/Batter").Run(5.1).Tap(Iron + 1).Tap("Ingredients/Batter").Run(1);
        Assert.Contains("Pancake", SEManager.Instance.GetCurrentAudioNames());
        // Brings the second waffle to about 6 seconds, past the point where it is done.
        rig.Run(5);
        Assert.DoesNotContain("Pancake", SEManager.Instance.GetCurrentAudioNames());
    }

    /// <summary>Its ring stands from then on, so it would sizzle for as long as the result is shown.</summary>
    [Fact]
    public void An_iron_that_still_cooks_falls_silent_when_the_level_is_over()
    {
        // The plated waffle reaches the goal of 1, and the batter tapped afterwards cannot be done
        // before the 3 seconds are over.
        using var rig = Alone(change: level =>
        {
            level.Limits.Timer = 3;
            level.Score = [1];
        });
        Seat(rig, 0, 1, Waffle);
        Put(rig, Plate + 1, Waffle);
        rig.Tap(Plate + 1).Tap("Ingredients/Batter").Run(1);
        Assert.True(Sizzles());
        // The second argument is the limit in seconds for the wait, not a time that has to pass.
        rig.Until(() => GameRig.Level.IsFinish, 300);
        rig.Run(2);
        // Without this, silence could simply mean that the waffle had finished.
        Assert.True(Place(rig, Iron + 1).ProductHolder!.IsCooking);
        Assert.False(Sizzles());

        static bool Sizzles() => SEManager.Instance.AudioPlayerList
            .Any(player => player is { CurrentAudioName: "Pancake", CurrentState: AudioPlayer.State.Playing });
    }

    [Fact]
    public void A_pause_changes_nothing_at_all()
    {
        using var rig = GameRig.InLevel(21001014, change: level => level.ThiefProbability = 100);
        var player = new ScriptedPlayer(0.6f) { IsGenerous = true };
        // A thousand frames of play fill the kitchen with guests and cooking food, so the
        // snapshots have something to compare.
        for (var frame = 0; frame < 1000; frame++) { player.Tick(); rig.Game.Step(); }
        Assert.True(GameRig.Level.OpenPauseWindow());
        // Lets the pause window settle before the first snapshot is taken.
        rig.Run(1);
        var before = State(rig);
        rig.Run(10);
        Assert.Equal(before, State(rig));
        rig.Tap("BtnContinue").Run(0.5);
        // Shows that State does notice a running level; otherwise the equality above would prove
        // nothing.
        Assert.NotEqual(before, State(rig));
    }

    [Theory]
    [InlineData(nameof(Limits.NoBurn), LevelResult.Burned)]
    [InlineData(nameof(Limits.NoTrash), LevelResult.ThrowAway)]
    [InlineData(nameof(Limits.NoAwayVistors), LevelResult.LostCustomer)]
    public void The_first_breach_of_a_limit_ends_the_level(string limit, LevelResult result)
    {
        using var rig = Alone(change: level =>
        {
            // The row names the limit by its field, which is set through reflection, so one test
            // serves all three.
            typeof(Limits).GetField(limit)!.SetValue(level.Limits, true);
            // Lets guests come after all, as the last row needs one who loses patience.
            level.Orders.StartWait = 1;
        });
        Put(rig, Plate + 1, Waffle);
        rig.Run(0.5);
        // Each limit has its own breach: two quick taps discard the plated waffle, 16 seconds burn
        // the batter, and 70 idle seconds drive a guest away.
        if (result == LevelResult.ThrowAway) rig.Tap(Plate + 1).Tap(Plate + 1).Run(0.1);
        else if (result == LevelResult.Burned) rig.Tap("Ingredients/Batter").Run(16);
        else rig.Run(70);
        Assert.Equal(result, rig.Game.Get<SilentLevelScreens>().Lost);
    }

    [Fact]
    public void Money_blocks_a_seat_until_a_finger_sweeps_over_it()
    {
        using var rig = Alone(21001013);
        Seat(rig, 0, 1, Waffle);
        Put(rig, Plate + 1, Waffle);
        rig.Tap(Plate + 1).Run(2);
        var (pile, seat) = (rig.Game.World.FindComponent<Expense>()!, GameRig.Level.CustomerManager.GetSeatByIndex(0)!);
        // The guest has been served, but the money left behind still holds the seat.
        Assert.False(seat.IsEmpty);
        // Noted before the sweep, so the difference afterwards is exactly what the pile was worth.
        var (golds, at) = (GameRig.Level.LevelRuntimeData.CurGolds, Camera.ToStage(pile.Object.WorldPosition));
        // Passes from 300 left of the pile to 300 right of it without stopping on it, so crossing
        // it must be enough.
        rig.Drag(at - new Vector2(300, 0), at + new Vector2(300, 0), 0.05);
        Assert.True(seat.IsEmpty);
        Assert.Equal(pile.Tips, GameRig.Level.LevelRuntimeData.CurGolds - golds);
    }

    [Fact]
    public void A_thief_is_heard_before_he_takes_what_nobody_fetched()
    {
        using var rig = Alone(21001014, level => level.ThiefProbability = 100);
        Seat(rig, 0, 1, Waffle);
        Put(rig, Plate + 1, Waffle);
        rig.Tap(Plate + 1).Run(2);
        var (pile, golds) = (rig.Game.World.FindComponent<Expense>()!, GameRig.Level.LevelRuntimeData.CurGolds);
        rig.Until(() => rig.Game.World.FindComponent<Thief>() != null);
        rig.Run(0.3);
        // The sound already plays while the pile is still there, which leaves the player time to
        // react.
        Assert.Contains("Throw", SEManager.Instance.GetCurrentAudioNames());
        Assert.True(pile.IsAlive);
        rig.Run(GameRig.Level.ThiefSteals + 3);
        // The pile is gone but the gold is unchanged: stolen money is credited to nobody.
        Assert.Equal((false, golds), (pile.IsAlive, GameRig.Level.LevelRuntimeData.CurGolds));
    }

    /// <summary>The dish was on its way when the time ran out; what its guest leaves decides the level.</summary>
    [Fact]
    public void The_last_tip_still_counts()
    {
        using var rig = Alone(21001013, level =>
        {
            level.Limits.Timer = 3;
            level.Score = [6];
        });
        Seat(rig, 0, 1, Waffle);
        Put(rig, Plate + 1, Waffle);
        // The dish is tapped within the last 0.2 seconds, so it lands and is paid for only after
        // time has run out.
        rig.Until(() => GameRig.Level.RemainingTime <= 0.2, 300);
        rig.Tap(Plate + 1).Run(4);
        // The goal of 6 is met exactly, and by this one guest's money alone, so losing it would
        // lose the level.
        Assert.Equal((6, LevelResult.TimeOverWin), (GameRig.Level.GetGameCurGoalValue(), GameRig.Level.Result));
    }

    /// <summary>
    /// Up to three dishes keep a slot each, even equal ones. Beyond that, equal dishes are paired
    /// only until three slots are enough: four A become A2 A1 A1, not A2 A2. The letters serve as
    /// dish ids through their character codes.
    /// </summary>
    [Theory]
    [InlineData("A", "A1")]
    [InlineData("A A B", "A1 A1 B1")]
    [InlineData("A A A B", "A2 B1 A1")]
    [InlineData("A A A A", "A2 A1 A1")]
    [InlineData("A B B C C", "A1 B2 C2")]
    public void Large_orders_share_three_slots(string dishes, string slots) =>
        Assert.Equal(
            slots,
            string.Join(
                ' ',
                OrderCountData.FromDishes([.. dishes.Split(' ').Select(dish => (int)dish[0])])
                    .Select(slot => $"{(char)slot.Id}{slot.Count}")));

    /// <summary>A kitchen that no guest enters by himself.</summary>
    static GameRig Alone(int level = 21001001, Action<LevelEntry>? change = null) =>
        GameRig.InLevel(level, withWindows: false, change: row =>
    {
        // Set before change runs, so a test can still overrule it.
        row.Orders.StartWait = 1000;
        change?.Invoke(row);
    });

    static void Seat(GameRig rig, int seat, float mood, params int[] dishes)
    {
        GameRig.Level.CustomerManager.ForceCreateCustomer([.. dishes], mood, seat, 0);
        rig.Run(0.1);
    }

    static void Put(GameRig rig, string place, int dish)
    {
        // Puts the finished dish in place without any cooking, so no iron or timer is involved.
        Place(rig, place).ForceReceivedDish(dish);
        rig.Run(0.05);
    }

    static ProductContainer Place(GameRig rig, string path) => rig.Game.World.FindObject(path)!.Get<ProductContainer>()!;

    /// <summary>
    /// Guests who are not acting are left out, from State as well.
    /// </summary>
    static CustomerEntity[] Guests(GameRig rig) => [.. rig.Game.World.FindComponents<CustomerEntity>().Where(guest => guest.IsActing)];

    /// <summary>The clock, patience and place of every guest, every ring, what lies where, and thieves.</summary>
    static string State(GameRig rig) => string.Join('\n',
        Guests(rig).Select(guest => $"{guest.Id} {guest.Mood} {guest.Object.Position} {guest.Menu.Root.Scale}")
            .Concat(rig.Game.World.FindComponents<CookerTimer>().Select(ring => $"{ring.Progress}"))
            .Concat(rig.Game.World.FindComponents<ProductContainer>().Select(place => $"{place.DishId} {place.IsReadyToServe}"))
            .Concat(rig.Game.World.FindComponents<Thief>().Select(thief => $"{thief.SeatIndex}"))
            .Append(
                $"{GameRig.Level.IntervalTime} {GameRig.Level.LevelRuntimeData.CurGolds} {GameRig.Level.LevelRuntimeData.CurDishCount}"));
}
