/*
 * Lays out the basic pieces of the interface on a plain ground: icons, text sizes, buttons, bars
 * and switches. The exhibits add elements to the stage at fixed coordinates, then take one
 * picture, or two for a press. Background has to come first, because later elements are drawn over
 * it. Background also serves other exhibit classes, while Button places a kit component and hands
 * it back for further changes.
 */
namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>The pictures and letters that every screen is composed of.</summary>
public static class Kit
{
    /// <summary>Each icon at its own size, and its small one at two sizes that rows and buttons use.</summary>
    [Exhibit("Kit/Icons")]
    public static void Icons(Showcase show)
    {
        const string Folder = "Interface/Common/Kit/";
        Background(show);
        // Small icons are left out here because they are drawn beside their large ones below.
        // Ordinal sorting keeps the places independent of the order of the content and of the
        // culture.
        var icons = show.Game.Content.Entries.Select(entry => entry.Address)
            .Where(address =>
                address.StartsWith(Folder + "icon-", StringComparison.Ordinal) && !address.EndsWith("-small", StringComparison.Ordinal))
            .Order(StringComparer.Ordinal);
        foreach (var (index, icon) in icons.Index())
        {
            // Four columns, 262 apart, in rows 205 apart: index 5 is column 1 of row 1, at (292,
            // 235).
            var place = new Vector2(30 + index % 4 * 262, 30 + index / 4 * 205);
            show.Game.Stage.Add(new Image { Src = icon, Position = place });
            show.Game.Stage.Add(new Image { Src = icon + "-small", Position = place + new Vector2(146, 6), Size = new(80, 80) });
            show.Game.Stage.Add(new Image { Src = icon + "-small", Position = place + new Vector2(160, 90), Size = new(50, 50) });
            // Cuts the folder and the five characters of "icon-" from the address, so that
            // ".../Kit/icon-gold" is labelled "gold".
            show.Game.Stage.Add(new Text
            {
                Value = icon[(Folder.Length + 5)..],
                FontSize = 26,
                Color = Color.Parse("#7a4430"),
                Position = place + new Vector2(-20, 142),
                Size = new(250, 40)
            });
        }
        show.Shot();
    }

    [Exhibit("Kit/Texts")]
    public static void Texts(Showcase show)
    {
        Background(show);
        var y = 40f;
        foreach (var size in (ReadOnlySpan<float>)[32, 36, 44, 54, 64, 88])
        {
            show.Game.Stage.Add(new Text
            {
                Value = $"Ready, cook! {size}",
                FontSize = size,
                Outline = 0.25f,
                Position = new(60, y),
                Size = new(960, size * 1.3f)
            });
            // A line's box is 1.3 times its font size and the step 1.5 times, which leaves a gap
            // that grows with the letters. The six sizes add up to 318, so the rich text starts at
            // 40 + 477 = 517.
            y += size * 1.5f;
        }
        show.Game.Stage.Add(new RichText
        {
            Value = "Serve [color=#ff4d2b]10 waffles[/color] before the time is up, and [color=#fef134,#febd11]three "
                + "stars[/color] are yours. A long line breaks where the box ends.",
            FontSize = 44,
            Outline = 0.25f,
            Breaks = true,
            Position = new(60, y),
            Size = new(960, 300),
        });
        show.Shot();
    }

    [Exhibit("Kit/Parts")]
    public static void Parts(Showcase show)
    {
        Background(show);
        string[] colours = ["Green", "Yellow", "Blue", "Red", "Grey", "Purple", "Magenta"];
        string[] words = ["Play", "Claim", "Upgrade", "Quit", "Later", "A rather long text", "Go"];
        // Colours and words are read with the same index, so a new colour needs a word too. The
        // seventh large button stands alone in its row at (40, 340), which leaves room for the two
        // special buttons that follow.
        for (var i = 0; i < colours.Length; i++)
        {
            Button(show, $"Button{colours[i]}", new(40 + i % 3 * 340, 40 + i / 3 * 150), words[i]);
            Button(show, $"Small{colours[i]}", new(30 + i % 5 * 208, 500 + i / 5 * 116), words[i]);
        }
        var price = Button(show, "ButtonGreen", new(380, 340), "240");
        price.Icon = "ui://Kit/icon-gold";
        Button(show, "ButtonGreen", new(720, 340), "Play").Enabled = false;
        string[] rounds = ["Close", "Pause", "Back", "Plus", "Settings", "Menu", "Help"];
        for (var i = 0; i < rounds.Length; i++) Button(show, $"Round{rounds[i]}", new(40 + i * 145, 740));
        show.Put("ui://Kit/Switch", new(500, 622));
        show.Put("ui://Kit/Switch", new(740, 622)).Controller("Status")!.Page = "Unselected";
        // Describe is assigned before Value, so the wording is in place when the value arrives.
        var bar = (ProgressBar)show.Put("ui://Kit/Bar", new(40, 890));
        (bar.Describe, bar.Value) = ((value, max) => $"{value}/{max}", 70);
        var panel = show.Put("ui://Kit/Panel", new(80, 1080));
        panel.Child<Text>("title")!.Value = "Paused";
        panel.Add(new Text { Value = "Your guests wait patiently.", Size = panel.Size });
        show.Put("ui://Kit/Badge", new(960, 890)).Child<Text>("title")!.Value = "3";
        show.Shot();
    }

    [Exhibit("Kit/Pressing")]
    public static void Pressing(Showcase show)
    {
        Background(show);
        Button(show, "ButtonGreen", new(40, 40), "Play");
        // Pointers take pixels while the layout uses stage units, hence the transformation. The
        // point lies inside the button placed at (40, 40), and the release uses the same point so
        // that it ends there.
        show.Game.Pointers.PressAt(0, Vector2.Transform(new(195, 103), show.Game.View.ToPixels));
        show.Run(0.1).Shot("held");
        show.Game.Pointers.ReleaseAt(0, Vector2.Transform(new(195, 103), show.Game.View.ToPixels));
        show.Run(0.1).Shot("left");
    }

    /// <summary>
    /// The component must be a Button, or the cast throws. An empty title leaves the component's
    /// own title untouched, as for the round buttons.
    /// </summary>
    internal static Button Button(Showcase show, string component, Vector2 at, string title = "")
    {
        var button = (Button)show.Put($"ui://Kit/{component}", at);
        if (title.Length > 0) button.Title = title;
        return button;
    }

    /// <summary>
    /// The height is asked of the running game's view, while the width is the same for the whole
    /// View type.
    /// </summary>
    internal static void Background(Showcase show)
    {
        var graph = new Graph { Name = "Background" };
        graph.DrawRectangle(View.Width, show.Game.View.Height, 0, default, Color.Parse("#f8e3be"));
        show.Game.Stage.Add(graph);
    }
}
