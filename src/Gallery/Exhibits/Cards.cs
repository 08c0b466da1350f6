using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Hud;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>The bar below a level: its card and its boosters.</summary>
public static class Cards
{
    const int Truck = 41001001;

    [Exhibit("Cards/Bar")]
    public static void Bar(Showcase show)
    {
        var bar = Open(show, Truck, seconds: 0);
        show.Strip("enter", 1.8, new(0, 1500, 1080, 2340)).Run(2).Shot("empty");
        bar.CardTool.CardItem.ChangeEnergy(4, playAnim: true);
        show.Run(0.5).Shot("filling");
        bar.CardTool.CardItem.ChangeEnergy(2, playAnim: true);
        show.Run(0.3).Strip("full", 1.5, new(200, 1900, 880, 2340)).Shot("full");
    }

    /// <summary>Served orders fill the card until it can be played.</summary>
    [Exhibit("Cards/Energy")]
    public static void Energy(Showcase show)
    {
        var item = Open(show, Truck, seconds: 0).CardTool.CardItem;
        Cook(show, () => Showcase.FindUi(show.Game.Stage, "CompIconFlyItem") != null);
        show.Strip("flight", 0.9, new(0, 1000, 1080, 2340));
        Cook(show, () => item.CurrentStatus == RestaurantCardItemStatus.Activate);
        show.Run(0.3).Shot("ready");
    }

    static void Cook(Showcase show, Func<bool> until) => show.Until(until, 120, new ScriptedPlayer(0.7f).Tick);

    /// <summary>Chocolate for the sad, a rocket for an order, and what a slot tells when nothing is left.</summary>
    [Exhibit("Cards/Boosters")]
    public static void Boosters(Showcase show)
    {
        var slots = Open(show, Truck, seconds: 22).ShortcutItems;
        show.Tap(slots[0]).Strip("chocolate", 1.6).Tap(slots[1]).Strip("rocket", 1.6);
        GameSave.Current.Get<PersistenceProfile>().GetProp(slots[0].Id, 0, force: true);
        show.Tap(slots[0]).Run(0.5).Shot("none");
    }

    /// <summary>In the second level of a new player the card's place opens.</summary>
    [Exhibit("Cards/Lock")]
    public static void Lock(Showcase show)
    {
        Work.Start(() => Start(Truck, noviceLevel: 1), "Gallery");
        show.Run(0.4).Strip("unlock", 2.8, new(150, 1800, 930, 2340)).Run(1.8).Shot();
    }

    /// <summary>A level in which nobody cooks, with some guests who wait.</summary>
    static CompOperatingSpace Open(Showcase show, int card, double seconds)
    {
        show.Await(Start(card));
        show.Run(seconds);
        return (CompOperatingSpace)Showcase.FindUi(show.Game.Stage, "CompOperatingSpace")!;
    }

    static async Task Start(int card, int noviceLevel = GuideProfile.MaxNoviceLevel + 1)
    {
        await BootStrap.Boot();
        GameSave.Current.Get<GuideProfile>().NoviceLevel = noviceLevel;
        GameSave.Current.Get<PersistenceProfile>().ChangeSelectCardId(0, card);
        await LevelTrial.Open(21001009);
    }
}
