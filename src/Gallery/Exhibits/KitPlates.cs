/*
 * Shows the kit's pictures by the beginnings of their names, so that new pictures with such a name
 * appear without a change here. The exhibits only choose beginnings and widths; Stretched finds
 * the pictures and sets them in rows like words on a page, taking a numbered picture whenever the
 * page is full.
 */
namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>The kit's stretched pictures at the sizes that screens use, small to large.</summary>
public static class KitPlates
{
    const string Folder = "Interface/Common/Kit/";

    [Exhibit("Kit/Buttons")]
    public static void Buttons(Showcase show) =>
        Stretched(show, ["button-green", "button-disabled", "button-yellow", "round-", "sign-"], [1, 2.4f, 4]);

    [Exhibit("Kit/Plates")]
    public static void Plates(Showcase show) =>
        Stretched(show, ["panel", "plate", "tile", "tab", "bubble", "input", "row", "card-", "slot", "portrait", "cover"], [1, 2.2f]);

    [Exhibit("Kit/Bars")]
    public static void Bars(Showcase show) =>
        Stretched(
            show,
            [
                "pill", "toast", "name-blue", "badge", "count-blue", "track", "fill-green", "switch", "tick", "ribbon-blue", "ribbon-red",
                "bar-"
            ],
            [1, 1.7f, 4]);

    /// <summary>Pictures with a frame are shown in several widths, the widest also higher; the others once.</summary>
    static void Stretched(Showcase show, string[] beginnings, float[] widths)
    {
        Kit.Background(show);
        float x = 20, y = 20, row = 0;
        var page = 1;
        // A picture that fits several beginnings still comes only once.
        var names = show.Game.Content.Entries.Select(entry => entry.Address)
            .Where(address => beginnings.Any(beginning => address.StartsWith(Folder + beginning, StringComparison.Ordinal)));
        foreach (var address in names.Order(StringComparer.Ordinal))
        {
            // Addresses that yield no picture are skipped.
            if (show.Game.Content.Picture(address) is not { } picture) continue;
            foreach (var width in picture.IsSliced ? widths : [1f])
            {
                // Only the width is multiplied, and it is capped to leave a margin; the height
                // remains the picture's own.
                var size = new Vector2(Math.Min(picture.Box.Width * width, View.Width - 40), picture.Box.Height);
                // Starts a new row below the highest picture of the last one, with a gap of 10.
                if (x + size.X > View.Width - 10) (x, y, row) = (20, y + row + 10, 0);
                if (y + size.Y > show.Game.View.Height)
                {
                    // The page must be photographed before it is cleared, and the background is
                    // removed with everything else, so it is drawn anew.
                    show.Shot($"{page++}");
                    show.Game.Stage.RemoveAll(dispose: true);
                    Kit.Background(show);
                    y = 20;
                }
                show.Game.Stage.Add(new Image { Src = address, Position = new(x, y), Size = size });
                (x, row) = (x + size.X + 14, Math.Max(row, size.Y));
            }
        }
        // The last page is never photographed in the loop.
        show.Shot($"{page}");
    }
}
