namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>The pictures and letters that every screen is composed of.</summary>
public static class Kit
{
    [Exhibit("Kit/Icons")]
    public static void Icons(Showcase show)
    {
        Background(show);
        var icons = show.Game.Content.Entries.Where(entry => entry.Address.StartsWith("FGUI/Common/Kit/icon-", StringComparison.Ordinal)).Order(Comparer<ContentEntry>.Create((a, b) => string.CompareOrdinal(a.Address, b.Address)));
        var index = 0;
        foreach (var icon in icons)
        {
            show.Game.Stage.Add(new Image { Src = icon.Address, Position = new(60 + index % 6 * 165, 80 + index / 6 * 220) });
            show.Game.Stage.Add(new Text { Value = icon.Address[(icon.Address.LastIndexOf('-') + 1)..], FontSize = 26, Outline = 0.25f, Position = new(40 + index % 6 * 165, 225 + index / 6 * 220), Size = new(180, 40) });
            index++;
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
            show.Game.Stage.Add(new Text { Value = $"Ready, cook! {size}", FontSize = size, Outline = 0.25f, Position = new(60, y), Size = new(960, size * 1.3f) });
            y += size * 1.5f;
        }
        show.Game.Stage.Add(new RichText
        {
            Value = "Serve [color=#ff4d2b]10 waffles[/color] before the time is up, and [color=#fef134,#febd11]three stars[/color] are yours. A long line breaks where the box ends.",
            FontSize = 44, Outline = 0.25f, Breaks = true, Position = new(60, y), Size = new(960, 300),
        });
        show.Shot();
    }

    internal static void Background(Showcase show)
    {
        var graph = new Graph { Name = "Background" };
        graph.DrawRectangle(View.Width, show.Game.View.Height, 0, default, Color.Parse("#f8e3be"));
        show.Game.Stage.Add(graph);
    }
}
