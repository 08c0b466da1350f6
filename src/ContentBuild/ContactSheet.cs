/*
 * Lays out the chosen pictures in rows on one PNG sheet to be looked at. Draw opens the built
 * content, picks and sorts the pictures, lets Lay find their places and the height of the sheet,
 * and then paints each picture at the place with the same index. It returns 0 after writing the
 * file and 1 if nothing matched, in which case no file is written.
 */
using SkiaSharp;

namespace Torvik.Quenbar.ContentBuild;

/// <summary>
/// Draws all built pictures whose address contains one of some words (parted by commas) into a PNG, with their names and sizes.
/// </summary>
static class ContactSheet
{
    const int Width = 2000;
    const int Gap = 24;
    const int LetterSize = 15;

    public static int Draw(string content, string filter, string file)
    {
        var store = new ContentStore(content);
        // Words are compared with case and are not trimmed: "bell,door" takes addresses that
        // contain either.
        var words = filter.Split(',');
        var pictures = store.Entries.Where(entry => entry.Kind == ContentKind.Picture && words.Any(entry.Address.Contains))
            .OrderBy(entry => entry.Address, StringComparer.Ordinal)
            .Select(entry => (entry.Address, Picture: store.Picture(entry.Address)!))
            .ToList();
        if (pictures.Count == 0)
        {
            Console.Error.WriteLine($"There is no picture with '{filter}' in its address.");
            return 1;
        }
        var places = Lay(pictures, out var height);
        using var surface = SKSurface.Create(new SKImageInfo(Width, height));
        surface.Canvas.Clear(new SKColor(0xFFC9DCD8));
        using var font = new SKFont(SKTypeface.FromStream(typeof(Picture).Assembly.GetManifestResourceStream("font.ttf")), LetterSize);
        for (var i = 0; i < pictures.Count; i++) Draw(surface.Canvas, font, pictures[i].Address, pictures[i].Picture, places[i]);
        using var image = surface.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Png, 90);
        File.WriteAllBytes(file, data.ToArray());
        return 0;
    }

    /// <summary>In rows, each as high as its highest picture.</summary>
    static List<SKPoint> Lay(List<(string Address, Picture Picture)> pictures, out int height)
    {
        var places = new List<SKPoint>();
        float x = Gap, y = Gap, row = 0;
        foreach (var (address, picture) in pictures)
        {
            // The label's width is estimated at 8.7 units a letter, so "bell 24x24" keeps 87 units
            // free even though the picture is narrower.
            var width = Math.Max(picture.Box.Width, Label(address, picture).Length * LetterSize * 0.58f);
            // The first picture of a row is never moved down, so one wider than the sheet does not
            // leave an empty row. After a row 100 high that starts at 24, the next starts at 163.
            if (x > Gap && x + width > Width) (x, y, row) = (Gap, y + row + LetterSize + Gap, 0);
            places.Add(new(x, y));
            (x, row) = (x + width + Gap, Math.Max(row, picture.Box.Height));
        }
        height = (int)(y + row) + LetterSize + Gap;
        return places;
    }

    static void Draw(SKCanvas canvas, SKFont font, string address, Picture picture, SKPoint place)
    {
        var box = picture.Box;
        using var edge = new SKPaint { Style = SKPaintStyle.Stroke, Color = SKColors.Black.WithAlpha(50) };
        using var ink = new SKPaint { IsAntialias = true, Color = SKColors.Black };
        canvas.Save();
        // From here on the picture's own coordinates apply, with its box's upper left corner at
        // the place.
        canvas.Translate(place.X - box.Left, place.Y - box.Top);
        canvas.DrawRect(box.Left, box.Top, box.Width, box.Height, edge);
        // The inner Save limits the clip to the picture; the label below the box would otherwise
        // be cut off.
        canvas.Save();
        canvas.ClipRect(new SKRect(box.Left, box.Top, box.Right, box.Bottom));
        canvas.DrawPicture(picture.Drawing);
        canvas.Restore();
        canvas.DrawText(Label(address, picture), box.Left, box.Bottom + LetterSize, SKTextAlign.Left, font, ink);
        canvas.Restore();
    }

    static string Label(string address, Picture picture) => $"{ContentPath.NameOf(address)} {picture.Box.Width:0}x{picture.Box.Height:0}";
}
