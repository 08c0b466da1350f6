/*
 * Tests the bakery's devices: fryer, lever, trays, crusts and fillings. Most tests start an empty
 * bakery, tap the ingredients themselves and read the container groups by name through Device;
 * where a whole service matters, a ScriptedPlayer acts on each tick until a condition holds. The
 * run times are part of the tests, since food must be done before the lever or a filling can work.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Gallery.Exhibits;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Entities;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Tests.Restaurant;

public class BakeryTests() : RestaurantCampaign(region: 3)
{
    [Fact]
    public void The_lever_fills_the_free_trays_and_leaves_the_rest_in_the_fryer()
    {
        using var rig = GameRig.Start();
        rig.InEmptyBakery(look: 2).Fry(3).Run(4).Tap("Lever").Run(0.4);
        // Five pieces are fried in all: the first pull fills the three trays, so the second finds
        // no room and two stay in the fryer.
        rig.Fry(2).Run(4).Tap("Lever").Run(0.4);
        Assert.Equal((3, 2), (Device("Containers").ProductContainerHolderCount, Device("Device_1").ProductContainerHolderCount));
    }

    [Fact]
    public void A_crust_waits_without_burning_and_takes_one_filling()
    {
        using var rig = GameRig.Start();
        // The apple comes before the crust is done and must be ignored, so the crust is still
        // waiting for a filling after 30 seconds.
        rig.InEmptyBakery(look: 1).Tap("Ingredients/Crust").Tap("Ingredients/Apple").Run(30);
        var place = Device("Device_2").ProductContainers[0];
        Assert.Equal(ProductState.WaitNext, place.ProductHolder!.ProductCooking!.CurrentState);

        // Now the crust takes the first filling, and the apple tapped straight after it must not
        // change the dish.
        rig.Tap("Ingredients/Cherry").Tap("Ingredients/Apple").Run(3.5);
        Assert.Equal((24003005, true), (place.DishId, place.IsReadyToServe));
    }

    [Fact]
    public void Where_nothing_may_burn_a_slow_player_saves_food_that_nobody_wants()
    {
        // The long wait before the first order keeps guests away, so none of the food is wanted.
        using var rig = GameRig.InLevel(21003012, withWindows: false, change: row => row.Orders.StartWait = 1000);
        var player = new ScriptedPlayer(1.1f);
        rig.Fry(2).Run(4.5).Tap("Lever").Fry(2);
        // The player must clear the fryer by throwing food away: two thrown, none burnt.
        rig.Until(() => Device("Device_1").IsEmpty, seconds: 20, player.Tick);
        Assert.Equal((0, 2), (GameRig.Level.LevelRuntimeData.BurntCount, GameRig.Level.LevelRuntimeData.ThrowCount));
    }

    [Fact]
    public void Where_all_is_done_at_once_every_device_still_serves()
    {
        using var rig = GameRig.Start();
        rig.InEmptyBakery(look: 1);
        // The buff has no end, so cooking is sped up for the whole test, and one guest orders
        // three different dishes.
        LevelEventDefine.AddBuff.SendEventMessage(PlayerType.Player, -1, BuffType.WorktableSpeedUp, 100, BuffEntity.NoEnd);
        GameRig.Level.CustomerManager.ForceCreateCustomer([24003003, 24003004, 24003006], 1, 0, 0);
        var player = new ScriptedPlayer(0.5f);
        rig.Until(() => GameRig.Level.LevelRuntimeData.CurDishCount >= 3, seconds: 12, player.Tick);
        Assert.Empty(rig.Errors);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Frost_and_pause_hold_the_whole_table(bool isFrost)
    {
        using var rig = GameRig.Start();
        rig.InEmptyBakery(look: 3).Tap("Ingredients/Crust").Fry(1);
        rig.AssertTableIsHeld(isFrost);
    }

    /// <summary>
    /// Looks in the current level at each call. Single throws if the name is missing or occurs
    /// twice.
    /// </summary>
    static ContainerGroup Device(string name) => GameRig.Level.WorkTable.GetAll<ContainerGroup>().Single(device => device.Name == name);
}
