/*
 * Names what restaurants, dishes, dish groups, devices, ingredients and guests refer to, and the
 * addresses where their pictures and prefabs must lie.
 */
using Torvik.Quenbar.Common.DataConfiguration;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.ContentBuild.Rules.Needs;

/// <summary>Restaurants with their dishes, devices and guests.</summary>
sealed class KitchenNeeds : RowNeeds
{
    /// <summary>
    /// Dishes and groups point at each other, and both directions are listed, so a missing row
    /// shows from either side. The device's GraphBindingId may name any UpgradableEntry, a device
    /// or an ingredient.
    /// </summary>
    public override IEnumerable<Reference> References(DataEntry row) => row switch
    {
        DishEntry dish =>
            [Of<DishGroupEntry>(dish.DishGroup), Of<LevelEntry>(dish.MinLevel), .. dish.Ingredients.Select(Of<IngredientEntry>)],
        DishGroupEntry group => [.. group.Machines.Select(Of<DeviceEntry>), .. group.Dishes.Select(Of<DishEntry>)],
        DeviceEntry device =>
            [Of<DishGroupEntry>(device.DishGroup), Of<LevelEntry>(device.MinLevel), Of<UpgradableEntry>(device.GraphBindingId)],
        IngredientEntry ingredient => [Of<DishGroupEntry>(ingredient.DishGroup), Of<LevelEntry>(ingredient.MinLevel)],
        RestaurantDataEntry restaurant =>
            [.. restaurant.Customer.Select(Of<CustomerEntry>), .. restaurant.StageRewards.SelectMany(stage => Rewards(stage.RewardsList))],
        _ => [],
    };

    /// <summary>
    /// An upgradable item needs one picture per entry in GraphLevels, counted from 1: item 205 of
    /// region 2 with three entries needs 205_1 to 205_3 in RestaurantWorkTable_2Package. With Flag
    /// 0 it needs none. A guest's folder depends on its Type, with values above 0 in
    /// SpecialCustomer.
    /// </summary>
    public override IEnumerable<string> Pictures(DataEntry row) => row switch
    {
        RestaurantDataEntry restaurant =>
            [restaurant.IconUrl, $"{Restaurants}Restaurant_{restaurant.Id}/Prefabs/Building/Restaurant_{restaurant.Id}.prefab"],
        UpgradableEntry { Flag: not 0 } item =>
            Enumerable.Range(1, item.GraphLevels.Count).Select(look => $"ui://RestaurantWorkTable_{item.Region}Package/{item.Id}_{look}"),
        CustomerEntry guest => [$"{Restaurants}Common/Prefabs/{(guest.Type > 0 ? "SpecialCustomer" : "Customer")}/{guest.Id}.prefab"],
        _ => [],
    };

    public override IEnumerable<string?> Texts(DataEntry row) => row switch
    {
        UpgradableEntry item => [item.TextId],
        RestaurantDataEntry restaurant => [restaurant.TextId],
        CustomerEntry guest => [guest.TalkTextId],
        _ => [],
    };
}
