/*
 * Checks what is painted by reading pixels back. Some tests step a Game and pass its Draw to a
 * Screen, whose snapshot they read; others hand the Screen a scene of their own, or paint a
 * Picture straight onto a canvas. Framed makes the picture that most of them use, and its two
 * colours show which part landed where. Random numbers start from fixed seeds, so a failing frame
 * comes back at the next run.
 */
using SkiaSharp;

namespace Torvik.Quenbar.Engine.Tests;

public class DrawingTests
{
    /// <summary>A red square of 100 units with a blue frame of 10 that keeps its width when stretched.</summary>
    static Picture Framed()
    {
        using var recorder = new SKPictureRecorder();
        var canvas = recorder.BeginRecording(new(0, 0, 100, 100));
        using var paint = new SKPaint { Color = SKColors.Blue };
        canvas.DrawRect(0, 0, 100, 100, paint);
        paint.Color = SKColors.Red;
        canvas.DrawRect(10, 10, 80, 80, paint);
        return new(recorder.EndRecording(), new(0, 0, 100, 100), new(10, 10, 10, 10));
    }

    /// <summary>
    /// Steps and draws three times, so that the stage has come to rest, and returns a reader of the
    /// last picture. The bitmap is not disposed here because the returned function still reads from
    /// it.
    /// </summary>
    static Func<int, int, SKColor> Paint(Game game, Screen screen)
    {
        for (var i = 0; i < 3; i++)
        {
            game.Step();
            screen.Draw(game.Draw, game.View.Scale, game.Frame);
        }
        using var image = screen.Snapshot();
        var pixels = SKBitmap.FromImage(image);
        return pixels.GetPixel;
    }

    [Fact]
    public void What_stands_still_has_sharp_edges_at_every_window_size_and_a_frame_keeps_its_width()
    {
        foreach (var width in (ReadOnlySpan<int>)[1080, 731, 540])
        {
            // The height follows the width by whole division: 731 gives 1583, and 540 gives 1170.
            using var game = new Game(new() { Screen = (width, width * 2340 / 1080), Background = new(0, 0, 0) });
            using var screen = new Screen(game.View.PixelWidth, game.View.PixelHeight);
            game.Stage.Add(new Image { Art = Framed(), Position = new(101, 203), Size = new(400, 300) });
            var pixel = Paint(game, screen);
            // At a scale of 0.5 the corner (101, 203) falls on (50.5, 101.5), between pixels. It
            // has to be moved to the whole pixel (50, 102), as MathF.Round takes halves to the
            // even number, or the edge would be a mixed colour.
            var (left, top) = ((int)MathF.Round(101 * game.View.Scale), (int)MathF.Round(203 * game.View.Scale));
            var middle = top + (int)(150 * game.View.Scale);
            Assert.Equal(SKColors.Black, pixel(left - 1, middle));
            Assert.Equal(SKColors.Blue, pixel(left, middle));
            // The frame is 10 units wide, so 11 units in must be red. Had it been stretched with
            // the picture, from 100 to 400, it would be 40 wide and this pixel blue.
            Assert.Equal(SKColors.Red, pixel(left + (int)MathF.Ceiling(11 * game.View.Scale), middle));
            Assert.Equal(SKColors.Red, pixel(left + (int)(200 * game.View.Scale), middle));
        }
    }

    /// <summary>
    /// The edges of 24 on either side use up the whole picture of 48, so no middle is left to
    /// stretch. The parts must still meet when the target is larger than the picture.
    /// </summary>
    [Theory]
    [InlineData(48, 184)]
    [InlineData(120, 48)]
    public void A_frame_that_is_nothing_but_edges_has_no_gap_at_any_size(int width, int height)
    {
        using var recorder = new SKPictureRecorder();
        using var red = new SKPaint { Color = SKColors.Red, IsAntialias = true };
        recorder.BeginRecording(new(0, 0, 48, 48)).DrawRect(0, 0, 48, 48, red);
        var pill = new Picture(recorder.EndRecording(), new(0, 0, 48, 48), new(24, 24, 24, 24));
        // Tries each width from a quarter of the full one up to just below it: 12 to 47 for the
        // first case, 30 to 119 for the second.
        for (var across = width / 4; across < width; across++)
        {
            using var pixels = new SKBitmap(across, height * across / width);
            using var canvas = new SKCanvas(pixels);
            // The vertical scale comes from the bitmap's real height, which was rounded down: 13
            // across gives 49 and not 49.83. With one scale for both directions the picture would
            // not end at the bitmap's edge.
            canvas.Scale(across / (float)width, pixels.Height / (float)height);
            pill.Paint(canvas, new(width, height));
            // A seam between two parts would show as a pixel that is not fully red.
            Assert.All(pixels.Pixels, pixel => Assert.Equal(SKColors.Red, pixel));
        }
    }

    [Fact]
    public void Tint_grey_alpha_and_masks_reach_the_pixels()
    {
        using var game = new Game(new() { Screen = (1080, 2340), Background = new(0, 0, 0) });
        using var screen = new Screen(1080, 2340);
        // Places squares of 100 side by side at the top, so that each effect is read at the middle
        // of its own square: 50, 150, 250 and 350.
        Image Put(float x) => game.Stage.Add(new Image { Art = Framed(), Position = new(x, 0), Size = new(100, 100) });
        Put(0).Color = new(128, 255, 255);
        Put(100).Grey = true;
        Put(200).Alpha = 0.5f;
        var masked = game.Stage.Add(new UIComponent { Size = new(100, 100), Position = new(300, 0) });
        masked.Add(new Image { Art = Framed(), Size = new(100, 100) });
        // The hole covers 40 to 60 of the masked square. As the mask is inverted, the picture
        // shows outside it: the point at 30 stays red, the one at 50 shows the black background.
        var hole = masked.Add(new Graph { Position = new(40, 40) });
        hole.DrawRectangle(20, 20, 0, default, Color.White);
        (masked.Mask, masked.MaskIsInverted) = (hole, true);
        var pixel = Paint(game, screen);
        // A tint of 128 leaves 255 * 128 / 255 = 128 of the red; half alpha over black gives about
        // the same. The range allows for rounding.
        Assert.InRange(pixel(50, 50).Red, (byte)126, (byte)130);
        Assert.Equal(pixel(150, 50).Red, pixel(150, 50).Green);
        Assert.InRange(pixel(250, 50).Red, (byte)126, (byte)130);
        Assert.Equal(SKColors.Red, pixel(330, 50));
        Assert.Equal(SKColors.Black, pixel(350, 50));
    }

    /// <summary>The cores turn images by their own code, a graphics card through the library's canvas.</summary>
    [Fact]
    public void What_is_turned_squeezed_mirrored_or_cut_looks_the_same_on_the_cores_as_on_a_canvas()
    {
        using var screen = new Screen(200, 300);
        // Bytes are compared one by one below, so the layout here has to be the same as that of
        // the snapshot.
        using var expected = new SKBitmap(200, 300, SKColorType.Bgra8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(expected);
        var (art, random) = (Framed(), new Random(7));
        float Between(float low, float high) => low + random.NextSingle() * (high - low);
        for (var frame = 1; frame <= 40; frame++)
        {
            // Every fourth frame is turned by a multiple of 90 degrees (frame 4 by 90, frame 8 by
            // 180), where edges run along the pixels; the others take any angle.
            var degrees = frame % 4 == 0 ? 90 * frame / 4 : Between(-180, 180);
            // A negative width in every third frame mirrors the picture.
            var matrix = Matrix3x2.CreateScale(Between(0.3f, 2) * (frame % 3 == 0 ? -1 : 1), Between(0.3f, 2))
                * Matrix3x2.CreateRotation(float.DegreesToRadians(degrees))
                * Matrix3x2.CreateTranslation(Between(-20, 220), Between(-20, 320));
            // Draws between 1 and 2 all become 1, so that more than half of the range gives an
            // opaque picture and the rest a transparent one.
            var (alpha, clip) = (Math.Min(1, Between(0.3f, 2)), new Box(Between(-50, 60), Between(-50, 60), 170.4f, 400));
            void Scene(Painter painter)
            {
                // Covers the whole area first, as the canvas still holds the previous frame.
                painter.Rectangle(new(0, 0, 200, 300), new(20, 200, 90));
                painter.BeginClip(clip);
                (painter.Matrix, painter.Alpha) = (matrix, alpha);
                painter.DrawMoving(art, new(-50, -50), 1, 0, Color.White);
                painter.EndClip();
            }
            // The same scene goes once to the given canvas and once, without one, to the screen's
            // own picture.
            screen.Draw(Scene, 1, frame, canvas);
            screen.Draw(Scene, 1, frame);
            using var image = screen.Snapshot();
            using var painted = SKBitmap.FromImage(image);
            var difference = expected.Bytes.Zip(painted.Bytes, (one, other) => Math.Abs(one - other)).Max();
            Assert.True(difference <= 24, $"In frame {frame} a colour differs by {difference}");   // the library mixes in 16 steps
        }
    }

    /// <summary>
    /// The window lies in a larger block of memory with a border of one pixel all round. Each pixel
    /// starts with a marker value; afterwards those inside must have lost it and those in the
    /// border must still have it.
    /// </summary>
    [Theory]
    [InlineData(1, 1)]
    [InlineData(7, 10)]
    [InlineData(60, 101)]
    public unsafe void Every_row_of_a_window_is_painted_and_nothing_beside_it_whatever_the_matrix(int width, int height)
    {
        const uint Untouched = 0x12345678;
        var across = width + 2;
        // For 7 by 10 this is 9 * 12 = 108 pixels. It is pinned because the screen gets a bare
        // address, which must stay valid while it paints.
        var memory = GC.AllocateArray<uint>(across * (height + 2), pinned: true);
        Array.Fill(memory, Untouched);
        using var screen = new Screen(width, height);
        var (art, random) = (Framed(), new Random(3));
        // Mixes ordinary factors with zero, tiny and huge ones, infinity and NaN, so that matrices
        // without an inverse or a finite result occur too.
        float[] numbers = [0, 1, -1, 0.3f, -0.7f, 1e-4f, 1e-20f, 5, 40, 1e9f, float.PositiveInfinity, float.NaN];
        for (var frame = 1; frame <= 20; frame++)
        {
            // Picked before the scene is drawn, so that Scene paints the same 100 matrices however
            // often it is called.
            var picks = Enumerable.Range(0, 100).Select(_ => random.GetItems(numbers, 6)).ToArray();
            void Scene(Painter painter)
            {
                painter.Rectangle(new(0, 0, width, height), Color.Black);
                foreach (var pick in picks)
                {
                    painter.Matrix = new(pick[0], pick[1], pick[2], pick[3], pick[4], pick[5]);
                    painter.DrawMoving(art, new(-50, -50), 1, 0, Color.White);
                }
            }
            // Starts at the second row and second pixel, and gives the length of a row in bytes
            // with the border included, so that a step down skips the border.
            fixed (uint* first = &memory[across + 1]) screen.Draw(Scene, 1, frame, (nint)first, across * 4);
        }
        // For 7 by 10, index 10 is column 1 of row 1 and so inside; index 17 is column 8, the
        // right border.
        bool IsInside(int at) => at % across > 0 && at % across <= width && at / across > 0 && at / across <= height;
        Assert.All(memory, (pixel, at) => Assert.Equal(IsInside(at), pixel != Untouched));
    }

    /// <summary>Only what has changed is painted: whatever happens, it must look as if all had been painted anew.</summary>
    [Fact]
    public void A_kept_picture_never_differs_from_a_new_one()
    {
        using var game = new Game(new() { Screen = (540, 1170) });
        using var kept = new Screen(540, 1170);
        var dice = new Random(5);
        float Any(float most) => dice.NextSingle() * most;
        var parts = new List<UIObject>();
        for (var i = 0; i < 12; i++)
        {
            // The remainders mix the cases: holder 9, for one, is clipped, has round corners of 40
            // and an inverted mask, while holder 5 has a plain mask and no clip.
            var holder = game.Stage.Add(new UIComponent
            {
                Position = new(Any(900), Any(2000)),
                Size = new(300, 300),
                IsClipped = i % 3 == 0,
                ClipRadius = i % 2 * 40
            });
            parts.Add(
                holder.Add<UIObject>(
                    i % 2 == 0
                        ? new Image { Art = Framed(), Size = new(50 + Any(300)) }
                        : new Text { Value = $"Number {i}", Size = new(300, 60) }));
            var shape = holder.Add(new Graph { Position = new(Any(100)) });
            shape.DrawRectangle(100, 100, 6, Color.Black, Color.White);
            parts.Add(shape);
            if (i % 4 == 1) (holder.Mask, holder.MaskIsInverted) = (shape, i % 8 == 1);
        }
        for (var frame = 0; frame < 150; frame++)
        {
            // Only contents and shapes are in the list; holders are changed through Parent. A
            // shape may be its holder's mask, so changes to masks are tried as well.
            var part = parts[dice.Next(parts.Count)];
            switch (dice.Next(9))
            {
                case 0: part.Position += new Vector2(Any(60) - 30, Any(60) - 30); break;
                case 1: part.Rotation = Any(40); break;
                case 2: part.Alpha = Any(1); break;
                case 3: part.Grey = !part.Grey; break;
                case 4: part.Visible = !part.Visible; break;
                case 5: part.Parent!.Alpha = 0.4f + Any(0.6f); break;
                case 6: part.Parent!.Scale = new(0.7f + Any(0.6f)); break;
                case 7: game.Stage.BringToFront(part.Parent!); break;   // else nothing happens
            }
            game.Step();
            kept.Draw(game.Draw, game.View.Scale, game.Frame);
            // Compares at frames 4, 9, 14 and so on, so that five rounds of changes build up on
            // the kept picture between two full paintings.
            if (frame % 5 != 4) continue;
            using var still = kept.Snapshot();
            // There is no Step between the two drawings, so the game is in the same state and only
            // the way of painting differs.
            kept.Forget();
            kept.Draw(game.Draw, game.View.Scale, game.Frame);
            using var fresh = kept.Snapshot();
            Assert.True(still.PeekPixels().GetPixelSpan().SequenceEqual(fresh.PeekPixels().GetPixelSpan()), $"frame {frame}");
        }
    }

    [Fact]
    public void Long_lines_break_at_words_and_a_word_that_is_too_long_breaks_itself()
    {
        var style = new TextStyle { Size = 40 };
        var one = new WrittenText("one two three", style);
        // With 70 per cent of the full width the text no longer fits on one line and has to break
        // at a space.
        var broken = new WrittenText("one two three", style, one.Width * 0.7f);
        Assert.Equal((1, 2), (one.Lines, broken.Lines));
        Assert.True(broken.Width <= one.Width * 0.7f);
        Assert.True(new WrittenText("Pneumonoultramicroscopic", style, 200).Lines > 2);
        // The empty line between two line breaks counts as a line.
        Assert.Equal(3, new WrittenText("a\n\nb", style, 200).Lines);
    }
}
