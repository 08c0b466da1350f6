namespace Torvik.Quenbar.Tests.Restaurant;

public class NoodleHouseTests() : RestaurantCampaign(region: 2);
