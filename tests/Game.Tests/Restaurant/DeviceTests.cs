/*
 * Drives the Pot, Belt and Rod workshop kitchens through a GameRig and checks dishes, timing and
 * leftovers on the running level. Each test starts its own rig, sets up a kitchen in it and
 * alternates taps with Run, whose seconds decide what has cooked or moved by the next tap. Results
 * are read from the static GameRig.Level and Game.Current, so a rig must be running before Place
 * or Buff is called. Place finds a container by its scene path, and Buff changes the pace by
 * sending the level an event.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Entities;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Tests.Restaurant;

/// <summary>Pots, belts, rods and the other mechanisms, in the gallery's workshop.</summary>
public class DeviceTests
{
    [Theory]
    [InlineData("Pot", false)]
    [InlineData("Belt", false)]
    [InlineData("Rod", false)]
    [InlineData("Pot", true)]
    [InlineData("Belt", true)]
    [InlineData("Rod", true)]
    public void The_scripted_player_serves_every_dish_also_where_all_cooks_at_once(string kitchen, bool isFlashWork)
    {
        using var rig = GameRig.Start();
        rig.InWorkshop(kitchen);
        // Sent before the player starts, so the whole trial runs at the changed pace.
        if (isFlashWork) Buff(BuffType.WorktableSpeedUp, 100, BuffEntity.NoEnd);
        LevelTrial.Play(rig.Game, new(0.7f));
        Assert.Equal((12, 0), (GameRig.Level.LevelRuntimeData.CurDishCount, GameRig.Level.LevelRuntimeData.CurLostCustomerCount));
        Assert.Empty(rig.Errors);
    }

    /// <summary>
    /// firstDish also seeds the dice, so a row repeats its taps on every run. Belt with 5 then
    /// orders Dish + 5 to Dish + 8.
    /// </summary>
    [Theory]
    [InlineData("Pot", 1)]
    [InlineData("Belt", 5)]
    [InlineData("Rod", 9)]
    public void After_wild_taps_every_dish_can_still_be_served(string kitchen, int firstDish)
    {
        using var rig = GameRig.Start();
        rig.InWorkshop(kitchen, withGuests: false);
        var dice = new Random(firstDish);
        for (var i = 0; i < 900; i++)
        {
            // Fetched anew for each tap, so the dice choose among the areas that exist at that
            // moment.
            var areas = GameRig.Level.WorkTable.GetAll<TapArea>();
            rig.TapAt(Camera.ToStage(areas[dice.Next(areas.Count)].Object.WorldPosition), held: 0.02);
        }
        var player = new ScriptedPlayer(0.5f);
        for (var served = 0; served < 4; served++)
        {
            // One guest per round, on the seat numbered served. With served = 2 the wait below
            // lasts until the third dish is out.
            GameRig.Level.CustomerManager.ForceCreateCustomer([WorkshopKitchen.Dish + firstDish + served], 1, served, 0);
            rig.Until(() => GameRig.Level.LevelRuntimeData.CurDishCount > served, seconds: 30, player.Tick);
        }
        Assert.Empty(rig.Errors);
    }

    [Theory]
    [InlineData("Belt", "CrustBox", true)]
    [InlineData("Rod", "Rods/Pos_1", true)]
    [InlineData("Belt", "CrustBox", false)]
    [InlineData("Rod", "Perch/Pos_1", false)]
    public void Frost_and_pause_hold_belts_and_clips_exactly(string kitchen, string tapped, bool isFrost)
    {
        using var rig = GameRig.Start();
        rig.InWorkshop(kitchen, withGuests: false).Run(0.5).Tap(tapped).Run(0.4);
        // The figures are collected after the tap and handed over, so one that appears during the
        // hold cannot fail the comparison.
        rig.AssertTableIsHeld(isFrost, figures: GameRig.Level.WorkTable.GetAll<Figure>());
    }

    [Fact]
    public void Two_quick_ladles_fill_two_bowls_and_a_tap_without_a_bowl_costs_no_serving()
    {
        using var rig = GameRig.Start();
        rig.InWorkshop("Pot", withGuests: false).Tap("BrothBox").Tap("NoodleBox").Tap("NoodleBox").Run(4.5);
        // The first pot tap comes before any noodles leave the boiler, so there is no bowl to
        // fill. The last two have no Run between them and must still reach different bowls.
        rig.Tap("Pot/Pos_1").Tap("Boiler/Pos_1").Tap("Boiler/Pos_2").Run(0.3).Tap("Pot/Pos_1").Tap("Pot/Pos_1").Run(1);
        Assert.All([Place("Plate_1"), Place("Plate_2")], bowl => Assert.True(bowl is { IsReadyToServe: true, Ingredients.Count: 2 }));
        Assert.False(Place("Pot/Pos_1").IsEmpty);
    }

    [Fact]
    public void A_fish_that_gets_away_is_neither_burnt_nor_thrown_and_glaze_cannot_overtake_the_next()
    {
        using var rig = GameRig.Start();
        // Without a second tap within these 7.5 seconds the catch is lost.
        rig.InWorkshop("Rod", withGuests: false).Tap("Rods/Pos_1").Run(7.5);
        Assert.True(Place("Rods/Pos_1").IsEmpty);
        Assert.Equal((0, 0), (GameRig.Level.LevelRuntimeData.BurntCount, GameRig.Level.LevelRuntimeData.ThrowCount));
        // The second cast is answered after 3 seconds. The glaze is tapped right behind it, and
        // the single ingredient on the grill shows that it was not added.
        rig.Tap("Rods/Pos_1").Run(3).Tap("Rods/Pos_1").Tap("GlazePot").Run(1);
        Assert.Single(Place("Grill/Pos_1").Ingredients);
    }

    [Fact]
    public void The_basket_fills_all_its_places_again_when_a_thief_has_emptied_it()
    {
        using var rig = GameRig.Start();
        rig.InWorkshop("Rod", withGuests: false).Run(7.5);
        // Kept as a reference, so that NotSame can tell a refilled place from one that was never
        // emptied.
        var stolen = Place("Spring/Pos_2").ProductHolder;
        CustomerEventDefine.MagicThief.SendEventMessage(null!);
        rig.Run(0.5);
        Assert.NotSame(stolen, Place("Spring/Pos_2").ProductHolder);
        Assert.True(Place("Spring/Pos_2").ContainerGroup.IsFull);
    }

    /// <summary>The kitchen becomes twice as fast while it cooks, and slow again.</summary>
    [Theory]
    [InlineData(2, "Ingredients/Noodles", "Boiler/Pos_1", "Food")]
    [InlineData(3, "Ingredients/Crust", "Device_2/Pos_1", "Crust")]
    public void Food_browns_at_the_pace_of_its_ring(int region, string tapped, string place, string figure)
    {
        using var rig = GameRig.Start();
        // Region 2 gives level 21002011, region 3 gives 21003011.
        new KitchenOnShow(region, 21000011 + 1000 * region).Empty(rig, look: 2).Tap(tapped).Run(0.7);
        // Covers only half of the following second, so the food has cooked at two paces when it is
        // compared.
        Buff(BuffType.WorktableSpeedUp, 50, 0.5f);
        rig.Run(1);
        var cooking = (ProductCooking)Place(place).ProductHolder!.ProductCooking!;
        var food = cooking.Object.GetAll<Figure>().Find(one => one.Object.Name == figure)!;
        // Animation time divided by the length of its work clip is a share from 0 to 1, on the
        // same scale as the timer's progress.
        Assert.Equal(cooking.CookingTimer.Progress, food.Time() / food.Length("work"), 0.02f);
    }

    static void Buff(BuffType type, float value, float seconds) =>
        LevelEventDefine.AddBuff.SendEventMessage(PlayerType.Player, -1, type, value, seconds);

    /// <summary>
    /// If the path finds nothing, this throws; an object without a container yields null and fails
    /// at the caller.
    /// </summary>
    static ProductContainer Place(string path) => Game.Current.World.FindObject(path)!.Get<ProductContainer>()!;
}
