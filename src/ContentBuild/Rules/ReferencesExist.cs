using Torvik.Quenbar.Common.DataConfiguration;
using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.Player.Identity;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.ContentBuild.Rules;

/// <summary>Whatever a row names by its id must be there.</summary>
sealed class ReferencesExist : TableRule
{
    protected override IEnumerable<(DataEntry Row, string Fault)> Find(GameConfig tables) =>
        from table in tables.DataCollection
        from row in table.Rows()
        from named in Named(row)
        where named.Id != 0 && !named.Kind.IsInstanceOfType(tables.QueryById(named.Id))
        select (row, $"there is no {named.Kind.Name} {named.Id}");

    static IEnumerable<(int Id, Type Kind)> Named(DataEntry row) => row switch
    {
        LevelEntry level => InLevel(level),
        SpecialRulesLevelEntry special =>
            [.. InLevel(special.LevelEntry), Of<LevelEntry>(special.ActiveLevelId), Of<LevelEntry>(special.LevelEntry.Id)],
        ActivityLevelEntry activity => InLevel(activity.LevelEntry),
        DishEntry dish =>
            [Of<DishGroupEntry>(dish.DishGroup), Of<LevelEntry>(dish.MinLevel), .. dish.Ingredients.Select(Of<IngredientEntry>)],
        DishGroupEntry group => [.. group.Machines.Select(Of<DeviceEntry>), .. group.Dishes.Select(Of<DishEntry>)],
        DeviceEntry device =>
            [Of<DishGroupEntry>(device.DishGroup), Of<LevelEntry>(device.MinLevel), Of<UpgradableEntry>(device.GraphBindingId)],
        IngredientEntry ingredient => [Of<DishGroupEntry>(ingredient.DishGroup), Of<LevelEntry>(ingredient.MinLevel)],
        RestaurantDataEntry restaurant =>
            [.. restaurant.Customer.Select(Of<CustomerEntry>), .. restaurant.StageRewards.SelectMany(stage => Rewards(stage.RewardsList))],
        RoleEntry role => [Of<AvatarEntry>(role.AvatarId)],
        PlayerGrowthEntry { DisplayType: DisplayType.Stage } node =>
            [Of<PlayerStageEntry>(node.UnlockItem), .. Rewards(node.BundledRewards)],
        PlayerGrowthEntry node => [Of<DataEntry>(node.UnlockItem), .. Rewards(node.BundledRewards)],
        PlayerStageEntry stage => Rewards(stage.BundledRewards),
        RewardBundleEntry bundle => Rewards(bundle.BundledRewards),
        GuideEntry guide => [Of<GuideEntry>(Math.Max(0, guide.NextId))],
        _ => [],
    };

    static IEnumerable<(int Id, Type Kind)> InLevel(LevelEntry level) =>
    [
        .. level.Orders.FixedOrders.SelectMany(order => order.Dishes).Select(Of<DishEntry>),
        .. level.SpecialCusWeight.Select(guest => Of<CustomerEntry>(guest.CustomerId)),
        Of<RoleEntry>(level.RobotLevelConfig?.CharacterId ?? 0),
    ];

    static IEnumerable<(int Id, Type Kind)> Rewards(IEnumerable<RewardItem> rewards) => rewards.Select(reward => Of<ItemEntry>(reward.Id));

    static (int Id, Type Kind) Of<T>(int id) => (id, typeof(T));
}
