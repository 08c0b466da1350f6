/*
 * Checks the noodle kitchen of the second region: kettle and cups, steamer, soup bowls, and what
 * frost or a pause does to them. Most tests start from an empty kitchen and tap the devices
 * themselves; the one about toppings needs a level with a boss and places its own guests. What a
 * place holds is read from its ProductContainer, where the dish id can be set before there is a
 * product cooking.
 */
using Torvik.Quenbar.Gallery.Exhibits;
using Torvik.Quenbar.Restaurant.Entities;

namespace Torvik.Quenbar.Tests.Restaurant;

public class NoodleHouseTests() : RestaurantCampaign(region: 2)
{
    [Theory]
    [InlineData(1, 0)]
    [InlineData(2, 3)]
    [InlineData(3, 4)]
    public void An_upgraded_kettle_fills_the_cups_by_itself_and_all_come_back_to_the_tray(int look, int filled)
    {
        using var rig = GameRig.Start();
        // Nobody taps during these 5 seconds, so the cups that are full were filled by the kettle
        // alone: none at look 1, three at look 2, four at look 3.
        rig.InEmptyNoodleHouse(look).Run(5);
        var cups = Game.Current.World.FindObject("Tray")!.GetAll<ProductContainer>();
        Assert.Equal(filled, cups.Count(cup => cup.IsReadyToServe));
        rig.Tap("Kettle").Run(5);
        Assert.All(cups, cup => Assert.True(cup.IsReadyToServe));
        // One shared height, rounded to two decimals, means that no cup is left hanging under the
        // kettle.
        Assert.Single(cups.DistinctBy(cup => MathF.Round(cup.Object.Position.Y, 2)));
    }

    [Fact]
    public void A_helper_takes_no_dumplings_that_still_fly_into_the_steamer()
    {
        using var rig = GameRig.Start();
        rig.InEmptyNoodleHouse(look: 1);
        // A guest who wants dumplings has to wait, or there would be no target at any time and the
        // test could not tell flying from cooked.
        GameRig.Level.CustomerManager.ForceCreateCustomer([24002007], 1, 0, 0);
        var steamer = Game.Current.World.FindObject("Steamer/Pos_1")!.Get<ProductContainer>()!;
        rig.Tap("Ingredients/Dumplings");
        // The place is taken as soon as the dumplings set off, but nothing is cooking in it yet.
        Assert.Equal((24002007, null), (steamer.DishId, steamer.ProductHolder!.ProductCooking));
        rig.Until(() => steamer.GetAutoServeTarget(fromAnyPlace: true) != null, 8);
        // Checked at the first moment a target is found, so an offer made too early would show a
        // product that is not cooked.
        Assert.Equal(ProductState.Cooked, steamer.ProductHolder!.ProductCooking?.CurrentState);
    }

    /// <summary>Madam Miso's guest wants egg and greens in the soup, the player's guest one soup with each.</summary>
    [Fact]
    public void A_topping_never_goes_onto_the_bowl_that_suits_the_boss_s_guest()
    {
        // The long StartWait keeps the level's own guests away, so only the two placed below
        // count.
        using var rig = GameRig.InLevel(21002015, withWindows: false, change: row => row.Orders.StartWait = 1000);
        var guests = GameRig.Level.CustomerManager;
        var bowls = Game.Current.World.FindObject("Containers")!.GetAll<ProductContainer>();
        bowls[0].ForceReceivedDish(24002004);
        bowls[1].ForceReceivedDish(24002002);
        guests.ForceCreateCustomer([24002005], 0.5f, 3, 0);
        guests.ForceCreateCustomer([24002003, 24002004], 1, 0, 0);
        rig.Tap("Ingredients/Egg").Run(0.5);
        // Egg on the first bowl would make 24002005, the dish of the boss's guest. It has to go
        // onto the plain soup, which turns from 24002002 into 24002003.
        Assert.Equal((24002004, 24002003), (bowls[0].DishId, bowls[1].DishId));
        Assert.Equal(1, guests.GetWaitingCustomer()!.SeatIndex);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Frost_and_pause_hold_ladle_cups_and_baskets(bool isFrost)
    {
        using var rig = GameRig.Start();
        // The waits are chosen so that broth, noodles, dumplings and cups are all under way when
        // the hold begins.
        rig.InEmptyNoodleHouse(look: 1).Tap("Ingredients/Broth").Tap("Ingredients/Noodles").Run(8.5).Tap("Boiler/Pos_1");
        rig.Tap("Ingredients/Dumplings").Run(0.4).Tap("Kettle").Tap("Pot/Pos_1");
        rig.AssertTableIsHeld(isFrost, bounce: 0.5);
        // The soup still reaches its container, so the hold delayed the work and did not drop it.
        Assert.Equal(24002002, Game.Current.World.FindObject("Containers/Container1")!.Get<ProductContainer>()!.DishId);
    }
}
