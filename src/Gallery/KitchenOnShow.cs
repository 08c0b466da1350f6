using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Gallery;

/// <summary>What the exhibits of every restaurant do with its kitchen.</summary>
/// <param name="FullKitchen">A level in which all of its devices stand.</param>
public sealed record KitchenOnShow(int Region, int FullKitchen)
{
    const float SecondsPerTap = 0.9f;

    /// <summary>Lets a scripted player cook in the running level.</summary>
    public static Showcase Play(Showcase show, double seconds)
    {
        var end = Clock.Real.Now + seconds;
        return show.Until(() => Clock.Real.Now >= end, seconds + 1, new ScriptedPlayer(SecondsPerTap).Tick);
    }

    /// <summary>Steps until the whole kitchen runs in one of its looks; nobody comes by himself.</summary>
    public Showcase Empty(Showcase show, int look)
    {
        LevelTrial.Begin(show.Game, FullKitchen, withWindows: false, row =>
        {
            LevelTrial.Upgrade(Region, _ => look);
            row.Orders.StartWait = 1000;
        });
        return show;
    }

    public void InTheRush(Showcase show, int look, int? level = null)
    {
        LevelTrial.Begin(show.Game, level ?? FullKitchen, change: _ => LevelTrial.Upgrade(Region, _ => look));
        Play(show, seconds: 22).Shot();
    }

    /// <summary>A guest for each order, seated from the left.</summary>
    public void WithOrders(Showcase show, params List<int>[] orders)
    {
        Empty(show, look: 1);
        foreach (var (seat, dishes) in orders.Index()) LevelManager.Instance!.CustomerManager.ForceCreateCustomer(dishes, 1, seat, 0);
        show.Run(4).Shot();
    }

    /// <summary>Opens a level whose kitchen has not yet shown that these items were upgraded.</summary>
    public static Showcase AfterUpgrades(Showcase show, int level, params int[] items)
    {
        show.Await(LevelTrial.Open(level, withWindows: false, _ =>
        {
            foreach (var item in items) GameSave.Current.Get<RestaurantProfile>().UpdateRestaurantEntity(item);
        }));
        return show.Run(0.3);
    }
}
