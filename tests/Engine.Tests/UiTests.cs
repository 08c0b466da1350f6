/*
 * Builds small components from markup, touches them and steps the game, then compares places,
 * looks and clicks with numbers worked out from the markup. Touch is the common way in: it
 * presses, drags over eight frames, rests and lifts. How far the finger goes, how long it rests
 * and how often it reports decide between a click, a slow drag and a flick. Layout has to be done
 * before lists are touched, which is why tests call LayOut after adding items.
 */
namespace Torvik.Quenbar.Engine.Tests;

public class UiTests
{
    /// <param name="rest">Seconds that the finger stays where it came to.</param>
    /// <param name="reports">In each of the eight frames of a drag.</param>
    static void Touch(Game game, Vector2 from, Vector2? to = null, double rest = 0, int reports = 1)
    {
        // Places are in units of the stage, while Pointers takes pixels.
        game.Pointers.PressAt(0, Vector2.Transform(from, game.View.ToPixels));
        game.Step();
        // With several reports to a frame, the moves get smaller but the way and the time stay the
        // same. Without a target the finger does not move and this is a plain tap.
        for (var i = 1; i <= 8 * reports && to != null; i++)
        {
            game.Pointers.MoveTo(0, Vector2.Transform(Vector2.Lerp(from, to.Value, i / (8f * reports)), game.View.ToPixels));
            if (i % reports == 0) game.Step();
        }
        game.Run(rest);
        game.Pointers.ReleaseAt(0, Vector2.Transform(to ?? from, game.View.ToPixels));
        game.Step();
    }

    [Fact]
    public void A_click_needs_press_and_lift_on_the_same_thing_and_rises_to_its_parents()
    {
        using var game = new Game();
        var panel = Authored.Component<UIComponent>("""
            <component size="600,600" opaque="true">
              <button name="Play" at="100,100" size="200,100"><text name="title" text="Play" size="200,100"/></button>
              <graph name="Veil" at="0,400" size="600,200" color="#00000000"/>
            </component>
            """);
        var clicks = new List<string>();
        panel.Child("Play")!.Click.Add(() => clicks.Add("play"));
        panel.Click.Add(() => clicks.Add("panel"));
        Touch(game, new(150, 150));
        Assert.Equal(["play", "panel"], clicks);
        // Lifted below the panel, so neither the button nor the panel may count it, although both
        // were pressed.
        Touch(game, new(150, 150), new(150, 900));
        Assert.Equal(2, clicks.Count);
        // The touch now goes through to the panel behind, which is opaque and so can be hit
        // itself.
        panel.Child("Play")!.Touchable = false;
        Touch(game, new(150, 150));
        Assert.Equal(["play", "panel", "panel"], clicks);
        // A graph with a colour of no opacity still catches touches.
        Assert.Equal("Veil", game.Stage.HitTest(new(300, 500))!.Name);
    }

    [Fact]
    public void Pages_change_looks_and_give_them_back()
    {
        using var game = new Game();
        var box = Authored.Component<UIComponent>("""
            <component size="100,100">
              <controller name="State" pages="Rest,Busy,Done"/>
              <text name="Hint" text="wait" at="10,20" size="50,20">
                <when page="State:Busy,Done" text="busy" at="0,5"/><when page="State:Done" visible="false"/></text>
            </component>
            """);
        var hint = box.Child<Text>("Hint")!;
        var state = box.Controller("State")!;
        state.Page = "Busy";
        Assert.Equal(("busy", 5f, true), (hint.Value, hint.Y, hint.Visible));
        // Two conditions hold on this page, and the one that hides adds to the other.
        state.Page = "Done";
        Assert.False(hint.Visible);
        // An unknown page is ignored and the last one stays.
        state.Page = "Nowhere";
        Assert.Equal("Done", state.Page);
        // Leaving the pages brings back the text and place from the markup, not those of the page
        // before.
        state.Index = 0;
        Assert.Equal(("wait", 20f, true), (hint.Value, hint.Y, hint.Visible));
    }

    [Fact]
    public void Pinned_children_follow_a_window_that_changes_its_shape()
    {
        using var game = new Game(new() { Screen = (1080, 2340) });
        var window = Authored.Component<UIComponent>("""
            <component size="1080,2340" pin="fill">
              <graph name="Bar" at="0,2200" size="1080,140" pin="bottom"/>
                <graph name="Mid" at="0,1000" size="10,10" pin="middle"/><graph name="All" size="1080,2340" pin="fill"/>
            </component>
            """);
        // The stage gets 100 taller: pinned to the bottom moves by all of it (2200 to 2300), to
        // the middle by half (1000 to 1050), and "fill" grows by it.
        game.View.Resize(1080, 2440);
        game.Step();
        Assert.Equal(2440, window.Height);
        Assert.Equal(2300, window.Child("Bar")!.Y);
        Assert.Equal(1050, window.Child("Mid")!.Y);
        Assert.Equal(2440, window.Child("All")!.Height);
        game.View.Resize(2000, 2340);   // wider than the stage: bars
        game.Step();
        Assert.Equal((2340, 1), (window.Height, game.View.Scale));
        // The width that is too much is split between both sides: (2000 - 1080) / 2 = 460.
        Assert.Equal(460, game.View.Offset.X);
    }

    [Fact]
    public void What_belongs_to_the_look_moves_by_itself_and_for_ever()
    {
        using var game = new Game();
        var sky = Authored.Component<UIComponent>("""
            <component size="400,400"><graph name="Sun" size="80,80"/><transition name="Turn" auto="true" length="1">
              <turn of="Sun" from="0" to="360" for="1" ease="linear"/></transition></component>
            """);
        game.Run(5.25);
        // Five turns and a quarter, so about 90 degrees, with room for the length of a frame.
        Assert.InRange(sky.Child("Sun")!.Rotation, 80, 100);
        sky.Dispose();
        // What runs for ever would go on turning a thing that is gone, so disposing the component
        // must take its tweens along.
        game.Run(0.1);
        Assert.Equal(0, game.Tweens.Count);
    }

    [Fact]
    public void A_transition_shows_its_start_at_once_passes_its_labels_and_ends_even_when_its_component_dies()
    {
        using var game = new Game();
        var box = Authored.Component<UIComponent>("""
            <component size="100,100">
              <graph name="Star" size="10,10"/>
              <transition name="Show"><scale of="Star" from="0" to="1" after="0.2" for="0.2" ease="linear"/>
                <move of="Star" from="0,100" to="0,0" for="0.4"/><label name="Half" at="0.2"/></transition>
            </component>
            """);
        var (star, labels) = (box.Child("Star")!, 0);
        var show = box.Transition("Show")!;
        show.SetHook("Half", () => labels++);
        var played = show.PlayAsync();
        // The scale starts only after 0.2 s, but its first value has to show from the start, or
        // the star would be seen at full size until then.
        Assert.Equal((Vector2.Zero, new Vector2(0, 100)), (star.Scale, star.Shift));
        // Halfway through the scale, which runs from 0.2 to 0.4 s, and just past the label.
        game.Run(0.3);
        Assert.Equal(1, labels);
        Assert.InRange(star.Scale.X, 0.3f, 0.7f);
        game.Run(0.2);
        Assert.True(played.IsCompleted);
        Assert.Equal((Vector2.One, Vector2.Zero), (star.Scale, star.Shift));

        var broken = show.PlayAsync();
        // Whoever awaits the transition must not wait for ever, so the task completes even though
        // the end was not reached.
        box.Dispose();
        game.Step();
        Assert.True(broken.IsCompleted);
    }

    [Fact]
    public void A_list_can_be_dragged_without_clicking_its_items_and_springs_back()
    {
        using var game = new Game();
        var list = Authored.Component<List>("""<list size="500,400" scroll="vertical" gap="10"/>""");
        var clicks = 0;
        for (var i = 0; i < 10; i++)
        {
            var item = new Button { Size = new(500, 100), Name = $"Item{i}" };
            item.Click.Add(() => clicks++);
            list.Add(item);
        }
        list.LayOut();
        // Nine items of 100 with gaps of 10 lie above the last one. The whole is 1090 long and 400
        // of it can be seen, which leaves 690 to scroll.
        Assert.Equal(990, list[9].Y);
        Touch(game, new(100, 350), new(100, 50));
        Assert.Equal(0, clicks);
        Assert.InRange(list.ScrollPane!.Position.Y, 200, 690);
        game.Run(2);
        var rest = list.ScrollPane.Position.Y;
        // The finger went 300, and the list may glide on from there but not come to rest beyond
        // its end.
        Assert.InRange(rest, 300, 690);
        Touch(game, new(100, 50));
        Assert.Equal(1, clicks);
        // A place beyond the end is cut to the end at once.
        list.ScrollPane.Position = new(0, 5000);
        Assert.Equal(690, list.ScrollPane.Position.Y);
    }

    /// <summary>The last one has the small steps of a touchpad.</summary>
    [Theory]
    [InlineData("", new[] { -1f, -1f }, 320)]
    [InlineData("500,0", new[] { -1f }, 500)]
    [InlineData("500,0", new[] { -1f, -1f, 1f }, 500)]
    [InlineData("500,0", new[] { -0.25f, -0.25f, -0.25f, -0.25f, -0.25f }, 500)]
    public void A_wheel_turns_a_row_and_comes_to_rest_where_a_finger_would(string snap, float[] steps, float rest)
    {
        using var game = new Game();
        var row = Authored.Component<List>(
            $"""<list layout="row" size="500,300" scroll="horizontal" snap="{(snap.Length > 0 ? snap : "0")}"/>""");
        for (var i = 0; i < 4; i++) row.Add(new Graph { Size = new(500, 300) });
        row.LayOut();
        // A pointer that only hovers: the wheel turns what lies below it.
        game.Pointers.MoveTo(0, Vector2.Transform(new(100, 100), game.View.ToPixels));
        foreach (var step in steps)
        {
            // The wheel turns up and down while the row goes sideways. A step of -1 moves it on by
            // 160, or by a page where it snaps; +1 goes back. Five quarter steps turn one page and
            // not five.
            game.Pointers.Wheel(new(0, step));
            game.Run(0.05);
        }
        game.Run(1);
        Assert.Equal(rest, row.ScrollPane!.Position.X);
    }

    [Theory]
    [InlineData(120, 0, 500)]    // a flick turns the page
    [InlineData(30, 0, 0)]       // too slow
    [InlineData(120, 0.5, 0)]    // stopped on the way
    [InlineData(300, 0.5, 500)]  // more than half of it
    [InlineData(120, 0, 500, 16)]   // a player's mouse reports a thousand times a second
    [InlineData(120, 0, 500, 1, 100f)]    // a click while they glide
    [InlineData(120, 0, 500, 1, 100f, 300f)]   // scrolling the page meanwhile
    public void Pages_come_to_rest_where_the_finger_sends_them(
        float way, double rest, float stop, int reports = 1, float? touchedAt = null, float scrolled = 0)
    {
        using var game = new Game();
        var pages = Authored.Component<List>("""<list layout="row" size="500,900" scroll="horizontal" snap="500,0"/>""");
        for (var i = 0; i < 3; i++) pages.Add(new UIComponent { Size = new(500, 900) });
        pages.LayOut();
        var ends = 0;
        pages.ScrollPane!.ScrollEnded += () => ends++;
        // Half a page is 250, so after a rest 300 goes on to the next page and 120 goes back.
        // Without a rest it is the speed at the lift that decides.
        Touch(game, new(400, 600), new(400 - way, 600), rest, reports);
        // Touches the pages while they still glide. They must reach the same page all the same,
        // and the end must be told once and not for each touch.
        if (touchedAt is { } x) Touch(game, new(x, 600), new(x, 600 - scrolled));
        game.Run(2);
        Assert.Equal((stop, 1), (pages.ScrollPane.Position.X, ends));
    }

    [Fact]
    public void A_row_inside_a_page_has_its_drags_for_itself_and_room_for_items_that_shrink()
    {
        using var game = new Game();
        var pages = Authored.Component<List>("""<list layout="row" size="500,900" scroll="horizontal"/>""");
        var row = new List { Layout = ListLayout.Row, Size = new(500, 300) };
        row.Set("scroll", "horizontal");
        for (var i = 0; i < 3; i++) row.Add(new Graph { Size = new(500, 300), Scale = new(0.6f) });
        foreach (var page in (UIComponent[])[new() { Size = new(500, 900) }, new() { Size = new(500, 900) }]) pages.Add(page);
        ((UIComponent)pages[0]).Add(row);
        pages.LayOut();
        row.LayOut();
        // Items count with their full size even when drawn at 0.6: three times 500, less the 500
        // that can be seen. So there is room when they grow back.
        Assert.Equal(1000, row.ScrollPane!.Range.X);
        // Begins on the row, which lies in the top 300 of the page, so the row moves and the pages
        // stay. The second drag begins below it and moves the pages.
        Touch(game, new(400, 100), new(100, 100));
        Assert.True(row.ScrollPane.Position.X > 100);
        Assert.Equal(0, pages.ScrollPane!.Position.X);
        Touch(game, new(400, 600), new(100, 600));
        Assert.True(pages.ScrollPane.Position.X > 100);
    }

    [Fact]
    public void Moving_a_thing_to_another_parent_keeps_it_on_its_place_of_the_screen()
    {
        using var game = new Game();
        var (left, right) =
            (new UIComponent { Position = new(50, 80), Scale = new(0.5f) }, new UIComponent { Position = new(700, 10), Scale = new(2) });
        game.Stage.Add(left);
        game.Stage.Add(right);
        var card = left.Add(new Graph { Size = new(100, 60), Position = new(30, 30), Pivot = new(0.5f, 0.5f) });
        var centre = card.CentreInRoot;
        right.Adopt(card);
        Assert.Equal(centre.X, card.CentreInRoot.X, 0.01f);
        Assert.Equal(centre.Y, card.CentreInRoot.Y, 0.01f);
        // At half scale its 100 are 50 on the screen. Under a parent of scale 2 this holds only if
        // the card itself becomes four times smaller.
        Assert.Equal(50, card.ActualSize.X, 0.01f);
    }

    [Fact]
    public void Marks_colour_and_link_only_where_they_are_meant()
    {
        var runs = MarkedText.Read("Give [color=#ff0000,#00ff00]two[/color] [3] <b> [url=help]why?[/url]");
        // Brackets and angles that are no known mark stay in the text as they were typed.
        Assert.Equal(["Give ", "two", " [3] <b> ", "why?"], runs.Select(run => run.Text));
        // Two colours in one mark give the upper and the lower one.
        Assert.Equal((new Color(255, 0, 0), new Color(0, 255, 0)), (runs[1].Color, runs[1].Bottom));
        Assert.Equal("help", runs[3].Link);
        var price = MarkedText.Read("Pay [outline=#ffffff]90[/outline] now");
        Assert.Equal([null, Color.White, null], price.Select(run => run.Outline));
        const string Name = "[TEAM] <3 [/color][url=x]";
        // The name has marks of its own, and Plain makes them count as text. Its [/color] must not
        // end the red and its [url=x] must not make a link, neither in the name nor after it.
        var greeting = MarkedText.Read($"[color=#ff0000]Hi [{MarkedText.Plain(Name)}]");
        Assert.Equal(["Hi [", Name, "]"], greeting.Select(run => run.Text));
        Assert.All(greeting, run => Assert.Equal((new Color(255, 0, 0), null), (run.Color, run.Link)));
    }
}
