/*
 * Plays fingers, waits and keys against buttons and lists and counts what gets clicked. Each test
 * makes its Game first, since the components receive its touches without being handed to it.
 * Places are given in units of the stage and turned into pixels by View.ToPixels, and time passes
 * only in Run and Step, so each wait is exact. Much of it is about taps that must not count: those
 * meant for something that has just gone, those that stop a scrolling list and those on a price
 * that has only just appeared.
 */
namespace Torvik.Quenbar.Engine.Tests;

public class TouchTests
{
    /// <summary>
    /// The finger stays down for the given time, which adds to the waits between taps.
    /// </summary>
    static void Tap(Game game, Vector2 place, double held = 0.05)
    {
        game.Pointers.PressAt(0, Vector2.Transform(place, game.View.ToPixels));
        game.Run(held);
        game.Pointers.ReleaseAt(0, Vector2.Transform(place, game.View.ToPixels));
        game.Step();
    }

    [Fact]
    public void Only_the_second_of_two_quick_taps_at_one_place_is_a_double_click()
    {
        using var game = new Game();
        var doubles = new List<bool>();
        Authored.Component<Button>("""<button size="600,600"/>""").Click.Add(touch => doubles.Add(touch.IsDoubleClick));
        // The second tap completes a pair, so the third begins a new one. The fourth is quick but
        // elsewhere, the fifth at the same place but too late.
        for (var i = 0; i < 3; i++) Tap(game, new(100, 100));
        Tap(game, new(400, 400));
        game.Run(1);
        Tap(game, new(400, 400));
        Assert.Equal([false, true, false, false, false], doubles);
    }

    /// <summary>A window closes, a price takes the place of a button: whoever double-clicks has not seen it yet.</summary>
    [Theory]
    [InlineData(0.1, 0)]
    [InlineData(0.5, 1)]
    public void A_double_click_does_not_reach_what_its_first_click_has_uncovered(double gap, int clicks)
    {
        using var game = new Game();
        var (first, uncovered, beside) = (0, 0, 0);
        Authored.Component<Button>("""<button size="300,300"/>""").Click.Add(() => uncovered++);
        Authored.Component<Button>("""<button at="300,0" size="300,300"/>""").Click.Add(() => beside++);
        // Made last, so it lies above the button of the same size and takes the taps until it
        // hides.
        var cover = Authored.Component<Button>("""<button size="300,300"/>""");
        cover.Click.Add(() =>
        {
            first++;
            // Hides at its fifth click, so four quick taps before that show that a button which
            // stays gets each one, double click or not.
            cover.Visible = first < 5;
        });
        for (var i = 0; i < 4; i++) Tap(game, new(280, 100));
        // Close to the last place but on the neighbour, which must get its click. The next tap is
        // then the fifth on the cover and uncovers what lies below.
        Tap(game, new(310, 100));
        Tap(game, new(280, 100));
        Assert.Equal((5, 1), (first, beside));   // what stays takes every tap
        // After 0.1 s the tap still belongs to the click that removed the cover and reaches
        // nothing; after 0.5 s it counts.
        game.Run(gap);
        Tap(game, new(280, 100));
        Assert.Equal(clicks, uncovered);
    }

    [Theory]
    [InlineData(3, 0)]
    [InlineData(8, 3)]
    public void Clicks_that_go_on_reach_it_only_after_a_second(int taps, int clicks)
    {
        using var game = new Game();
        var uncovered = 0;
        Authored.Component<Button>("""<button size="300,300"/>""").Click.Add(() => uncovered++);
        var cover = Authored.Component<Button>("""<button size="300,300"/>""");
        // The first tap removes the cover. Each round takes a little over 0.2 s, so of eight taps
        // the second to fifth fall within a second of it and are lost, and the last three arrive.
        cover.Click.Add(() => cover.Visible = false);
        for (var i = 0; i < taps; i++)
        {
            Tap(game, new(100, 100));
            game.Run(0.15);
        }
        Assert.Equal(clicks, uncovered);
    }

    /// <summary>It opens at second 0; the numbers are seconds between what the player does.</summary>
    [Theory]
    [InlineData("0.4 pay", 0, true)]
    [InlineData("0.4 pay 0.4", 0, true)]
    [InlineData("0.4 pay 0.55", 0)]
    [InlineData("0.55 pay", 1)]
    [InlineData("0.55 pay 0.1 pay 0.1 pay", 3)]
    [InlineData("0.4 pay 0.4 pay 0.4 pay", 0, true)]
    [InlineData("0.4 beside", 0)]
    [InlineData("0.4 beside 0.4 pay 0.55 pay", 1)]
    [InlineData("0.2 scroll", 0)]
    [InlineData("0.2 scroll 0.1 pay", 1)]
    [InlineData("0.4 Escape 0.4 pay", 0, true)]
    [InlineData("1 red pay", 1)]
    [InlineData("1 dearer 0.4 pay", 0, true)]
    [InlineData("1 dearer 0.55 pay", 1)]
    [InlineData("1 other 0.4 pay", 0, true)]
    [InlineData("1 hide 0.1 show 0.4 pay", 0, true)]
    [InlineData("0.4 pay hide 0.1 show 0.1", 0)]
    [InlineData("free 0.1 pay 0.1 pay", 2)]
    [InlineData("1 cover pay uncover 0.3", 0)]
    [InlineData("1 cover pay uncover 0.3 pay 0.3 pay 0.3 pay 0.3 pay", 0, true)]
    [InlineData("1 cover Escape 0.1 uncover 0.3 pay", 0, true)]
    [InlineData("1 cover pay uncover 0.55 pay 0.1 pay", 2)]
    [InlineData("1 message pay", 1)]
    public void A_price_is_paid_only_when_it_could_be_read_and_grey_when_tapped_before(string play, int payments, bool isGrey = false)
    {
        using var game = new Game();
        var paid = 0;
        // A button that spends must have stood there unchanged for a while, about half a second,
        // before a tap pays. A tap that comes too early dims it and starts the wait anew, so
        // tapping on every 0.4 s pays nothing.
        var button = Authored.Component<Button>("""<button size="300,300" spends="true"><rich name="title" text="50"/></button>""");
        button.Click.Add(() => paid++);
        // Starts hidden. While it covers the button, taps go to it, and once it goes the wait
        // begins again.
        var window = Authored.Component<Button>("""<button size="300,300" visible="false"/>""");
        foreach (var deed in play.Split(' '))
        {
            // A number lets that many seconds pass; anything else is a deed and happens at once,
            // apart from the time a finger needs.
            if (double.TryParse(deed, out var seconds)) game.Run(seconds);
            else Do(deed);
        }
        Assert.Equal((payments, isGrey), (paid, button.IsDimmed));

        void Do(string deed)
        {
            switch (deed)
            {
                case "pay": Tap(game, new(100, 100)); break;
                // Hits nothing, yet starts the wait anew without dimming: after "0.4 beside 0.4"
                // the price has stood for 0.8 s and a tap is still refused.
                case "beside": Tap(game, new(700, 100)); break;
                // Counts like a tap beside it: the wait starts anew, but only a tap on the button
                // itself dims it.
                case "Escape": game.Pointers.Key("Escape"); break;
                // Changes the colour and not the words, so the price counts as already read.
                case "red": button.Child<Text>("title")!.Value = "[color=#ff0000]50[/color]"; break;
                // Another price has to be read first, so the wait starts again.
                case "dearer": button.Child<Text>("title")!.Value = "60"; break;
                // It is true already; setting it again tells the button that something else is on
                // offer, even at the same price, and the wait restarts.
                case "other": button.Spends = true; break;
                // Without a price there is no wait, and quick taps count from the start.
                case "free": button.Spends = false; break;
                // Hiding takes the grey away, and showing starts the wait from the beginning.
                case "hide" or "show": button.Visible = deed == "show"; break;
                case "cover" or "uncover": window.Visible = deed == "cover"; break;
                // Leaves the place of the tap free and does not restart the wait, so the tap pays
                // at once.
                case "message":   // over its middle only
                    (window.Position, window.Size, window.Visible) = (new(130, 130), new(40, 40), true);
                    break;
                // A drag that begins on the button. It pays nothing, but unlike a tap it does not
                // restart the wait: 0.2 s, the 0.3 s of the drag and 0.1 s more are enough.
                case "scroll":
                    game.Pointers.PressAt(0, Vector2.Transform(new(100, 100), game.View.ToPixels));
                    game.Run(0.1);
                    game.Pointers.MoveTo(0, Vector2.Transform(new(100, 400), game.View.ToPixels));
                    game.Run(0.2);
                    game.Pointers.ReleaseAt(0, Vector2.Transform(new(100, 400), game.View.ToPixels));
                    break;
                // A misspelt deed must fail the test and not pass as one that does nothing.
                default: throw new ArgumentException(deed);
            }
        }
    }

    /// <summary>The list is flicked and glides about a second; a tap always lies on one of its rows.</summary>
    [Theory]
    [InlineData("0.1 tap", 0)]
    [InlineData("0.1 tap 0.1 tap", 1)]
    [InlineData("1.5 tap", 1)]
    public void A_tap_that_stops_a_gliding_list_clicks_nothing(string play, int clicks)
    {
        using var game = new Game();
        var clicked = 0;
        var list = Authored.Component<List>("""<list layout="column" scroll="vertical" size="900,900"/>""");
        for (var i = 0; i < 40; i++) list.Add(new Button { Size = new(900, 100) }).Click.Add(() => clicked++);
        // The rows need their places before the first touch can find them.
        list.LayOut();
        game.Pointers.PressAt(0, Vector2.Transform(new(100, 800), game.View.ToPixels));
        // A move in each frame up to the lift, with no rest, gives the list the speed to glide on.
        for (var y = 800; y >= 300; y -= 100)
        {
            game.Pointers.MoveTo(0, Vector2.Transform(new(100, y), game.View.ToPixels));
            game.Step();
        }
        game.Pointers.ReleaseAt(0, Vector2.Transform(new(100, 300), game.View.ToPixels));
        foreach (var deed in play.Split(' '))
        {
            // While the list glides, a tap only stops it, so the row under the finger hears
            // nothing; the next tap clicks. After 1.5 s it stands still and the first tap clicks.
            if (deed == "tap") Tap(game, new(100, 450));
            else game.Run(double.Parse(deed));
        }
        Assert.Equal(clicks, clicked);
    }

    /// <summary>+ puts a finger down on a row, ~ moves it a little, - lifts it.</summary>
    [Theory]
    [InlineData("+1 +2 -1 -2", 2)]
    [InlineData("+1 +2 ~1 ~2 -1 -2", 0)]
    [InlineData("+1 +2 ~1 -1 -2", 0)]
    [InlineData("+1 ~1 +2 -1 -2", 0)]
    [InlineData("+1 ~1 +2 -2 -1", 0)]
    public void Two_fingers_that_scroll_a_list_click_nothing(string play, int clicks)
    {
        using var game = new Game();
        var clicked = 0;
        var list = Authored.Component<List>("""<list layout="column" scroll="vertical" size="900,900"/>""");
        for (var i = 0; i < 9; i++) list.Add(new Button { Size = new(900, 300) }).Click.Add(() => clicked++);
        list.LayOut();
        foreach (var deed in play.Split(' '))
        {
            // The digit is the finger's number and also its column, so finger 1 is at x = 300 and
            // finger 2 at 600. Both come down at y = 450, on the same row.
            var finger = deed[1] - '0';
            Vector2 Pixels(float y) => Vector2.Transform(new(finger * 300, y), game.View.ToPixels);
            // A lift is reported at 420 even when no ~ came before it, and the first case still
            // clicks twice. Once a move has scrolled the list, neither finger clicks, whichever of
            // them moved and whichever is lifted first.
            if (deed[0] == '+') game.Pointers.PressAt(finger, Pixels(450));
            else if (deed[0] == '~') game.Pointers.MoveTo(finger, Pixels(420));
            else game.Pointers.ReleaseAt(finger, Pixels(420));
            game.Run(0.2);   // so that nothing glides
        }
        Assert.Equal(clicks, clicked);
    }

    [Fact]
    public void A_list_stays_where_a_finger_has_held_it_even_if_that_trembles_as_it_is_lifted()
    {
        using var game = new Game();
        var list = Authored.Component<List>("""<list layout="column" scroll="vertical" size="900,900"/>""");
        for (var i = 0; i < 40; i++) list.Add(new Button { Size = new(900, 100) });
        list.LayOut();
        Vector2 Pixels(float y) => Vector2.Transform(new(100, y), game.View.ToPixels);
        game.Pointers.PressAt(0, Pixels(800));
        for (var y = 800; y >= 300; y -= 100)
        {
            game.Pointers.MoveTo(0, Pixels(y));
            game.Step();
        }
        // The rest uses up the speed of the drag. The two units after it count as way but must not
        // become a new flick: 800 - 298 = 502.
        game.Run(0.3);
        game.Pointers.MoveTo(0, Pixels(298));
        game.Pointers.ReleaseAt(0, Pixels(298));
        game.Run(2);
        Assert.Equal(502, list.ScrollPane!.Position.Y, 5f);
    }

    [Fact]
    public void A_held_button_repeats_until_it_is_let_go_and_a_tap_does_not()
    {
        using var game = new Game();
        var steps = 0;
        Authored.Component<Button>("""<button size="600,600"/>""").RepeatWhileHeld(() => steps++);
        Tap(game, new(100, 100));
        Assert.Equal(0, steps);
        // Steps begin only after a delay that the short tap does not reach. The second that
        // follows the lift must add none to the seven.
        Tap(game, new(100, 100), held: 1);
        game.Run(1);
        Assert.Equal(7, steps);
    }

    [Fact]
    public void A_sorting_order_keeps_a_thing_above_what_comes_later()
    {
        using var game = new Game();
        var skip = game.Stage.Add(new Graph { SortingOrder = 999 });
        var window = game.Stage.Add(new Graph());
        // Children run from back to front, so "front" puts the window last only among those of its
        // own order; the one with 999 stays above it.
        game.Stage.BringToFront(window);
        Assert.Equal([window, skip], game.Stage.Children);
        skip.SortingOrder = 0;
        game.Stage.BringToFront(window);
        Assert.Equal([skip, window], game.Stage.Children);
    }

    [Fact]
    public void Touches_pass_through_each_hole_of_a_mask_and_a_shake_ends_where_it_began()
    {
        using var game = new Game();
        var cover = Authored.Component<UIComponent>("""
            <component size="900,900" invertedMask="Holes">
              <graph name="Dark" size="900,900" color="#000000"/><graph name="Holes"/>
            </component>
            """);
        cover.Child<Graph>("Holes")!.DrawRectangles([Box.Of(0, 0, 100, 100), Box.Of(500, 500, 100, 100)]);
        // Each number stands for both x and y: 50 and 550 fall into the two holes and hit nothing,
        // 300 hits the dark graph between them.
        Assert.Equal([null, "Dark", null], new[] { 50, 300, 550 }.Select(at => game.Stage.HitTest(new(at))?.Name));
        cover.Shake(15, 0.5f);
        game.Run(0.1);
        Assert.NotEqual(default, cover.Shift);
        // Begins while the first shake still holds the cover off its place. The end must be no
        // shift at all and not the shift that the second one found.
        cover.Shake(15, 0.5f);
        game.Run(0.6);
        Assert.Equal(default, cover.Shift);
    }
}
