/*
 * Draws small SVG files through the build and checks the boxes, slices and colours of the
 * pictures, and the messages for faulty files. A sheet yields a picture for each named part, while
 * a plain file yields a single one. Colours are read by drawing a picture onto one pixel with
 * ColorAt.
 */
using SkiaSharp;

namespace Torvik.Quenbar.ContentBuild.Tests;

public sealed class PictureTests : IDisposable
{
    readonly ContentFolder _content = new();

    public void Dispose() => _content.Dispose();

    [Fact]
    public void Each_part_of_a_sheet_is_a_picture_round_its_own_origin()
    {
        // The part with data-each is made once for red and once for blue, with the word put in
        // place of each {}. Its shift by 500 must not show in the box, as a part is measured round
        // its own origin.
        _content.With("Art/look.library.svg", """
            <svg xmlns="http://www.w3.org/2000/svg">
              <style>.edge{stroke:#000;stroke-width:6} .red{--paint:#f00} .blue{--paint:#00f}</style>
              <defs><rect id="tile" x="-20" y="-10" width="40" height="20" fill="var(--paint)"/></defs>
            </svg>
            """).With("Art/things.sheet.svg", """
            <svg xmlns="http://www.w3.org/2000/svg" data-library="./look.library.svg">
              <g id="{}-tile" data-each="red,blue" class="{}" transform="translate(500 500)" data-slice="8,7,6,5">
                <use href="#tile" class="edge"/></g>
              <g id="pair" data-box="-40,-20,80,40"><use href="#red-tile" class="blue" x="-20"/></g>
            </svg>
            """);
        var store = _content.Build();
        var red = store.Picture("Art/red-tile")!;
        // The tile reaches from -20 to 20 and from -10 to 10, and half of the stroke of 6 lies
        // outside, which adds 3 on each side.
        Assert.Equal(new Box(-23, -13, 23, 13), red.Box);
        Assert.Equal(new Box(8, 7, 6, 5), red.Slice);
        // The stroke covers -23 to -17 on the left, so -21 hits the edge and 0 the fill.
        Assert.Equal(
            (SKColors.Red, SKColors.Black, SKColors.Blue),
            (ColorAt(red, 0, 0), ColorAt(red, -21, 0), ColorAt(store.Picture("Art/blue-tile")!, 0, 0)));
        Assert.Equal(Box.Of(-40, -20, 80, 40), store.Picture("Art/pair")!.Box);
    }

    [Fact]
    public void A_whole_file_is_one_picture_as_large_as_its_view()
    {
        _content.With(
            "bell.svg",
            """
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 50 40">
              <g transform="translate(20 10)"><circle r="5" fill="#0f0"/></g></svg>
            """);
        var bell = _content.Build().Picture("bell")!;
        // The box is the view and not the circle, which reaches only from 15 to 25 across. The
        // point 20, 10 is its centre after the shift.
        Assert.Equal((new Box(0, 0, 50, 40), new SKColor(0, 255, 0)), (bell.Box, ColorAt(bell, 20, 10)));
    }

    [Fact]
    public void Every_fault_is_told_at_once_with_its_line()
    {
        _content.With("bad.sheet.svg", """
            <svg xmlns="http://www.w3.org/2000/svg">
              <g id="label"><text>Play</text></g>
              <g id="lost"><use href="#nothing"/></g>
              <g id="plain" class="nowhere"><rect width="9" height="9"/></g>
              <g id="pale"><rect width="9" height="9" fill="var(--skin)"/></g>
              <g><rect width="9" height="9"/></g>
            </svg>
            """).With("broken.svg", "<svg>\n<g>\n</svg>").With("tree.xml", "<object>\n  <object>\n</object>");
        var errors = _content.Errors();
        // One line may give several messages, so repeated places are dropped before comparing.
        Assert.Equal(
            [
                "bad.sheet.svg(2)", "bad.sheet.svg(3)", "bad.sheet.svg(4)", "bad.sheet.svg(5)", "bad.sheet.svg(6)", "broken.svg(3)",
                "tree.xml(3)"
            ],
            errors.Select(error => error[..error.IndexOf(':')]).Distinct());
        Assert.Contains("there is no part 'nothing'", errors[1]);
    }

    static SKColor ColorAt(Picture picture, float x, float y)
    {
        using var bitmap = new SKBitmap(1, 1);
        using var canvas = new SKCanvas(bitmap);
        // Moves the wanted point to the middle of the only pixel. For x = -21 the shift is 21.5,
        // which puts it at 0.5.
        canvas.Translate(0.5f - x, 0.5f - y);
        canvas.DrawPicture(picture.Drawing);
        return bitmap.GetPixel(0, 0);
    }
}
