/*
 * Checks the devices of the fourth region's kitchen: rods, crab basket and parrot. InEmptyLagoon
 * sets the table up at a chosen look, taps and buffs set it in motion, and Run moves the time on
 * so that places and figures can be compared at known moments. The waits follow the cooking times
 * of the devices, so a change to those times has to be carried over here.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Gallery.Exhibits;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Entities;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Tests.Restaurant;

public class MoonLagoonTests() : RestaurantCampaign(region: 4)
{
    const int PlainFish = 24004005;

    static readonly Vector2 Rod = MoonLagoon.Rods[0];

    [Fact]
    public void A_fish_that_gets_away_is_neither_burnt_nor_thrown_away_and_the_rod_casts_again()
    {
        using var rig = GameRig.Start();
        rig.InEmptyLagoon(look: 1);
        var mishaps = 0;
        using var events = new EventGroup();
        // Both events feed one counter, so zero at the end rules out burning and throwing alike.
        // The group is disposed with the test and takes its listeners along.
        events.Listen<LevelEventDefine.ProductBurnt>(_ => mishaps++);
        events.Listen<LevelEventDefine.ThrowProduct>(_ => mishaps++);
        rig.TapAt(Rod).Run(3);
        Assert.True(Place("Device_2/Pos_1").IsReadyToServe);
        // The fish is ready 3 seconds after the cast and has left by itself at 7.5.
        rig.Run(4.5);
        Assert.True(Place("Device_2/Pos_1").IsEmpty);
        Assert.Equal(0, mishaps);
        // The first tap casts, and the second, 3 seconds later, lifts the fish over to the first
        // device.
        rig.TapAt(Rod).Run(3).TapAt(Rod).Run(1);
        Assert.Equal(PlainFish, Place("Device_1/Pos_1").DishId);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Frost_and_pause_hold_rods_basket_parrot_and_a_fish_in_the_air(bool isFrost)
    {
        using var rig = GameRig.Start();
        // The taps follow each other closely, so the hold finds the second rod and the fourth
        // device just begun and the fish of the first rod still in the air.
        rig.InEmptyLagoon(look: 2).TapAt(Rod).Run(2.5).TapAt(MoonLagoon.Rods[1]).Tap("Device_4/Pos_1").TapAt(Rod);
        if (isFrost) LevelEventDefine.AddBuff.SendEventMessage(PlayerType.Player, -1, BuffType.WorktableFreeze, 1, 3);
        else LevelEventDefine.ChangeGameStatus.SendEventMessage(LevelStatus.Paused);
        var fish = Game.Current.World.FindObject("Catch(Clone)")!;
        var figures = GameRig.Level.WorkTable.GetAll<Figure>().FindAll(figure => figure.Object.Name is "Look" or "Bird");
        rig.Run(0.1);
        // Noted 0.1 seconds after the hold began. The 2 seconds that follow still lie within the
        // frost, which lasts 3.
        var (place, times) = (fish.WorldPosition, Times());
        rig.Run(2);
        Assert.Equal(place, fish.WorldPosition);
        Assert.Equal(times, Times());
        // Frost ends by itself, but a pause lasts until the resume message.
        if (!isFrost) LevelEventDefine.GameResume.SendEventMessage();
        rig.Run(5);
        Assert.True(Place("Device_1/Pos_1").IsReadyToServe);
        Assert.True(Place("Device_4/Pos_1").IsReadyToServe);

        List<float> Times() => figures.ConvertAll(figure => figure.Time());
    }

    [Theory]
    [InlineData(1, 30, 3.5)]
    [InlineData(3, 0, 5)]
    [InlineData(3, 30, 2.5)]
    [InlineData(3, 0.5, 4.5)]
    public void The_basket_takes_taps_as_soon_as_its_crabs_are_done(int look, float secondsOfSpeed, double done)
    {
        using var rig = GameRig.Start();
        // Long enough to fill the basket at the slowest look, which needs 7 seconds without speed.
        rig.InEmptyLagoon(look).Run(8);
        var basket = Game.Current.World.FindObject("Device_3")!;
        var (area, places) = (basket.Get<TapArea>()!, basket.GetAll<ProductContainer>().FindAll(place => place.IsReadyToServe));
        // The speed of 50 halves the time. At look 3 the crabs need 5 seconds, or 2.5 with lasting
        // speed; half a second of speed does one second's work, so 4 remain and the end comes at
        // 4.5.
        if (secondsOfSpeed > 0)
            LevelEventDefine.AddBuff.SendEventMessage(PlayerType.Player, 5, BuffType.WorktableSpeedUp, 50, secondsOfSpeed);
        // Emptying the places starts the new round, so the buff has to be sent before.
        places.ForEach(place => place.RemoveProduct(isThrow: false));
        // Looks 0.1 seconds before and after the expected end. The tap area must change together
        // with the places, neither sooner nor later.
        rig.Run(done - 0.1);
        Assert.Equal((false, false), (area.IsEnabled, places.Exists(place => place.IsReadyToServe)));
        rig.Run(0.2);
        Assert.Equal((true, true), (area.IsEnabled, places.TrueForAll(place => place.IsReadyToServe)));
    }

    [Fact]
    public void The_parrot_is_seen_to_come_back_also_when_the_kitchen_is_twice_as_fast()
    {
        using var rig = GameRig.Start();
        rig.InEmptyLagoon(look: 1);
        LevelEventDefine.AddBuff.SendEventMessage(PlayerType.Player, 5, BuffType.WorktableSpeedUp, 50, BuffEntity.NoEnd);
        var begun = new Dictionary<string, double>();
        // Keeps the game time at which a clip last began, so two clips can be set against each
        // other afterwards.
        Game.Current.World.FindObject("Bird")!.Get<Figure>()!.Started += clip => begun[clip] = Clock.Game.Now;
        rig.Tap("Device_4/Pos_1").Until(() => Place("Device_4/Pos_1").IsReadyToServe);
        // The time between the two clips is that of the flight back, which must stay long enough
        // to be seen at double speed.
        Assert.InRange(begun["done"] - begun["work2"], 0.3, 0.4);
    }

    static ProductContainer Place(string path) => Game.Current.World.FindObject(path)!.Get<ProductContainer>()!;
}
