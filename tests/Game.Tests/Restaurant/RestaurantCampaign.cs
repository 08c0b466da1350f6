using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Tests.Restaurant;

/// <summary>What every later restaurant must stand. Each has a subclass of its own, so that they run side by side.</summary>
public abstract class RestaurantCampaign(int region)
{
    /// <summary>It has all dishes, and neither a clock nor a rule.</summary>
    int FullKitchen => 21000011 + 1000 * region;

    /// <summary>There everything is done at once, which no other level asks of the kitchen. Bombs need the level's window.</summary>
    [Fact]
    public void In_the_bonus_level_bombs_go_off_and_all_three_groups_of_dishes_are_served()
    {
        using var rig = GameRig.InLevel(28000001 + 100 * region);
        var (served, bombs) = (new HashSet<int>(), 0);
        using var events = ListenToServed(served);
        events.Listen<LevelEventDefine.RulesOrderCompleted>(_ => bombs++);
        LevelTrial.Play(rig.Game, new(0.7f));
        Assert.True(GameRig.Level.IsFinish);
        Assert.True(bombs > 0);
        var dishes = GameConfig.Current.Get<DishConfig>();
        Assert.Equal(3, served.Select(dish => dishes.QueryById(dish)!.DishGroup).Distinct().Count());
        Assert.Empty(rig.Errors);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void After_wild_taps_every_dish_can_still_be_served(int upgradeLevel)
    {
        using var rig = GameRig.Start();
        new KitchenOnShow(region, FullKitchen).Empty(rig, upgradeLevel);
        var dice = new Random(upgradeLevel);
        for (var i = 0; i < 600; i++)
        {
            var areas = GameRig.Level.WorkTable.GetAll<TapArea>();
            rig.TapAt(Camera.ToStage(areas[dice.Next(areas.Count)].Object.WorldPosition), held: 0.02);
        }
        var served = new HashSet<int>();
        using var events = ListenToServed(served);
        var player = new ScriptedPlayer(0.5f);
        foreach (var (turn, dish) in Dishes().Index())
        {
            GameRig.Level.CustomerManager.ForceCreateCustomer([dish], 1, turn % 4, 0);
            rig.Until(() => served.Contains(dish), seconds: 30, player.Tick);
        }
        Assert.Empty(rig.Errors);
    }

    IEnumerable<int> Dishes() => GameConfig.Current.Get<DishConfig>().Entries.Where(dish => dish.Region == region).Select(dish => dish.Id);

    static EventGroup ListenToServed(HashSet<int> served)
    {
        var events = new EventGroup();
        events.Listen<LevelEventDefine.FlyOrder>(message =>
        {
            if (message.FlyOrderData.OrderSource == OrderSource.Worktable) served.Add(message.FlyOrderData.DishId);
        });
        return events;
    }
}
