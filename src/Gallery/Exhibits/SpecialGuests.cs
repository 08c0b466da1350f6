/*
 * Brings special guests to the counter and films their lines, their orders and their tricks. Greet
 * and Seat both begin the same level without windows, with ForInvitedGuests as the change to its
 * row, and then invite guests by id, the place in the list being the seat. Greet films the arrival
 * itself, while Seat waits until all menus are open and hands the guests back, so that the caller
 * can lower their mood and film what follows. The last exhibit needs no level: it draws a figure
 * into a texture and shows that on a sprite.
 */
using Torvik.Quenbar.Restaurant.Entities;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>The guests who have a trick.</summary>
public static class SpecialGuests
{
    public const int TeaMaster = 27000101, Jogger = 27000102, Wolf = 27000103, Rider = 27000104;
    public const int SweetTooth = 27000105, Violinist = 27000106, Conjurer = 27000107;

    public const int FullKitchen = 21002011;

    static readonly Box Counter = new(0, 480, 1080, 1500);

    /// <summary>Every special guest may come to the level, but nobody does by himself.</summary>
    public static void ForInvitedGuests(LevelEntry row)
    {
        row.Orders.StartWait = 1000;
        row.SpecialCusProbability = 1;
        // Range starts at 27000101 and gives seven ids, up to 27000107, which are the guests named
        // above. All weigh 10, so none is preferred.
        row.SpecialCusWeight = [.. Enumerable.Range(TeaMaster, 7).Select(id => new CustomerWeight { CustomerId = id, Weight = 10 })];
    }

    /// <summary>Sends for a guest of that level.</summary>
    public static CustomerEntity Invite(int id, int seat) => LevelManager.Instance!.CustomerManager.ForceCreateCustomerById(id, seat);

    [Exhibit("Special guests/Four say their lines")]
    public static void Four(Showcase show) => Greet(show, TeaMaster, Jogger, Rider, SweetTooth);

    [Exhibit("Special guests/Three say their lines")]
    public static void Three(Showcase show) => Greet(show, Violinist, Wolf, 27000004, Conjurer);

    [Exhibit("Special guests/Werewolf")]
    public static void Howls(Showcase show)
    {
        var guests = Seat(show, Violinist, Wolf, SweetTooth);
        // The werewolf is put at 0.502 of his full mood, a hair above half, while his neighbours
        // are already below it at 0.45.
        foreach (var guest in guests) guest.ModifyMoodWithMaxMood(guest is Werewolf ? 0.502f : 0.45f);
        show.Strip("howls", 2, Counter).Run(0.5).Shot();
    }

    [Exhibit("Special guests/Conjurer")]
    public static void Conjures(Showcase show)
    {
        // Seat keeps the order of the ids, so index 1 is the conjurer, who also sits on seat 1.
        var conjurer = Seat(show, Jogger, Conjurer)[1];
        // The noodles are cooked before the mood is changed, so the food is ready when the filming
        // starts.
        show.Tap("Ingredients/Noodles").Tap("Kettle").Run(4.5).Tap("Boiler/Pos_1").Run(0.5);
        conjurer.ModifyMoodWithMaxMood(0.402f);
        show.Strip("conjures", 1.4, Counter with { Bottom = 1920 });
    }

    [Exhibit("Special guests/In a texture")]
    public static void InATexture(Showcase show)
    {
        var figure = show.Place(SpecificMissionType.RushHour.FigureAddress());
        figure.Get<Figure>()!.Play("Standby");
        var canvas = figure.Add<RenderCanvas>();
        canvas.Size = new(4, 4);
        canvas.Offset = new(0, 2.6f);
        var portrait = new SceneObject("Portrait") { Position = new(0, 4, 0) }.Add<Sprite>();
        portrait.Size = new(6, 6);
        figure.Add<PuppetRenderTextureDrawer>().Consumer = portrait;
        var board = show.Place("SpecificMissions/Prefab/CompleteBoard.prefab").Get<Restaurant.Hud.CompleteBoard>()!;
        // Show is started here and awaited only after the shot, which therefore catches the board
        // 0.3 into its showing.
        var shown = board.Show(5, 3);
        show.Run(0.3).Shot().Await(shown);
    }

    static void Greet(Showcase show, params int[] ids)
    {
        LevelTrial.Begin(show.Game, FullKitchen, withWindows: false, ForInvitedGuests);
        // Select passes each id with its index, which becomes the seat. ToArray matters: a lazy
        // sequence would invite the guests anew at every check of the waits below.
        var guests = ids.Select(Invite).ToArray();
        show.Until(() => guests.All(guest => guest.IsWaiting)).Run(0.25).Shot("lines");
        show.Until(() => guests.All(guest => guest.Menu.IsOpening)).Run(0.5).Shot("orders").Run(6).Strip("waiting", 14, Counter);
    }

    static CustomerEntity[] Seat(Showcase show, params int[] ids)
    {
        LevelTrial.Begin(show.Game, FullKitchen, withWindows: false, ForInvitedGuests);
        var guests = ids.Select(Invite).ToArray();
        show.Until(() => guests.All(guest => guest.Menu.IsOpening)).Run(0.5);
        return guests;
    }
}
