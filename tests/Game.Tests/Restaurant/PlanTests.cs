/*
 * Checks the plans behind the levels, meaning orders, prices, pace and star goals, without opening
 * a scene or a window. A bare Game with its services and a registered LevelInfo is enough, and
 * NewLevelController builds a plan from a level entry, a control point and the eased flag. Plans
 * vary with chance, so the tests look at many attempts or compare averages with some room.
 */
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Tests.Restaurant;

/// <summary>What the levels of the waffle stand hold for a new player, whatever the dice say.</summary>
public sealed class PlanTests : IDisposable
{
    const int FirstWithTips = 13;

    /// <summary>
    /// Created before the constructor body runs, so the game already exists when the services
    /// start.
    /// </summary>
    readonly Game _game = new(new() { Log = new MemoryLog() });

    public PlanTests()
    {
        CoreServices.Start();
        // The test of handed-out orders reads LevelInfo.Current, which needs an instance to be
        // registered.
        PersistentObjectLocator.Register(new LevelInfo());
    }

    public void Dispose() => _game.Dispose();

    /// <summary>As for most players, and eased for those who have failed often.</summary>
    static IEnumerable<List<List<int>>> Plans(LevelEntry level) =>
        Enumerable.Range(0, 20)
            .Select(i => new NewLevelController(level, controlPoint: 0, isSimple: i % 2 == 1).OrderGenerator.OriginOrders);

    [Fact]
    public void Every_level_has_orders_that_its_kitchen_can_make_and_stars_that_its_guests_can_pay()
    {
        var levels = GameConfig.Current.Get<LevelConfig>().GetLevelsByRegion(1);
        // Without this count an empty list of levels would pass the loops below unchecked.
        Assert.Equal(20, levels.Count);
        var dishes = GameConfig.Current.Get<DishConfig>();
        foreach (var level in levels)
            foreach (var plan in Plans(level))
            {
                Assert.NotEmpty(plan);
                Assert.All(plan, order => Assert.InRange(order.Count, 1, 3));
                // Ids rise with the levels, so comparing them as numbers tells whether the dish is
                // already known in this one.
                Assert.All(plan.SelectMany(order => order), dish =>
                    Assert.True(dishes.QueryById(dish)!.MinLevel <= level.Id, $"{level.Id} wants {dish}"));
                // The star check fits only untimed levels with a gold goal; for others the plan
                // has been checked enough.
                if (level.HasTime() || level.LevelGoal != LevelGoal.Gold) continue;
                // From the thirteenth level on, tips raise the expected gold by a fifth. A plan
                // worth 500 with 40 dishes may then ask for at most 500 × 1.2 + 40 = 640, and
                // before that level for 540.
                var gold = plan.Sum(order =>
                    OrderGeneratorUtility.ExpectedOrderPrice(level.Id, order)) * (level.RegionLvl >= FirstWithTips ? 1.2f : 1);
                Assert.InRange(level.Score[^1], 0, gold + plan.Sum(order => order.Count));   // combos add one for most dishes
            }
    }

    [Theory]
    [InlineData(21001004)]
    [InlineData(21001014)]
    public void An_eased_attempt_at_a_timed_gold_level_offers_no_less_gold_each_second(int levelId)
    {
        var level = GameConfig.Current.Get<LevelConfig>().QueryById(levelId)!;
        // Eased guests may order less if they come faster, so gold is compared per second. The
        // lower limit is just under 1 because both sides are averages of random plans.
        Assert.InRange(Offered(isSimple: true) / Offered(isSimple: false), 0.97, 2);

        // Averages 200 attempts, each the mean price of an order divided by the seconds between
        // guests: orders of 30 gold every 6 seconds give 5.
        double Offered(bool isSimple) => Enumerable.Range(0, 200)
            .Select(_ => new NewLevelController(level, controlPoint: 0, isSimple))
            .Average(attempt => attempt.OrderGenerator.OriginOrders.Average(Price) / attempt.Spawn);

        double Price(List<int> order) => OrderGeneratorUtility.ExpectedOrderPrice(levelId, order);
    }

    [Fact]
    public void A_harder_player_meets_more_hurried_guests()
    {
        var level = GameConfig.Current.Get<LevelConfig>().QueryById(21001009)!;
        var (easy, hard) = (new NewLevelController(level, 0, isSimple: false), new NewLevelController(level, 1, isSimple: false));
        // Density may be equal, whereas the time between guests and their patience must really
        // shrink.
        Assert.True(easy.Spawn > hard.Spawn && easy.WaitTime > hard.WaitTime && easy.TargetDensity <= hard.TargetDensity);
        // Easing overrides the control point: 1 goes in and 0 comes out.
        Assert.Equal(0, new NewLevelController(level, 1, isSimple: true).ControlPoint);
    }

    [Fact]
    public void Orders_that_were_handed_out_belong_to_their_guest()
    {
        LevelInfo.Current.LevelId = 21001001;
        var plan = LevelInfo.Current.LevelController.OrderGenerator.OriginOrders;
        var dishes = plan.Sum(order => order.Count);
        // The order is fetched once; clearing it empties the list and so ends the loop. If the
        // guest held the plan's own list, the sum below would drop.
        for (var order = LevelInfo.Current.GenerateOrder(PlayerType.Player)!; order.Count > 0;) order.Clear();
        Assert.Equal(dishes, plan.Sum(order => order.Count));
    }
}
