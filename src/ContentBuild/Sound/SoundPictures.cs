/*
 * Draws two kinds of PNG with SkiaSharp. SavePianoRoll lays out a song's bars in rows, with a lane
 * per drum under the pitched notes; SaveSheet puts clips in a grid, with a waveform from DrawWave
 * and a spectrum from Spectrum.Paint. Both work out the picture's size first and pass a drawing
 * callback to Save, which owns the surface and writes the file. Later drawing covers earlier, so
 * backgrounds come before notes and labels.
 */
using SkiaSharp;
using Torvik.Quenbar.ContentBuild.Sound.Synthesis;

namespace Torvik.Quenbar.ContentBuild.Sound;

/// <summary>Sound to look at: songs as piano rolls, effects as waveform and spectrum.</summary>
static class SoundPictures
{
    static readonly SKColor Paper =
        new(0xFFFFFBF1), Ink = new(0xFF4B2A2E), Bar = new(0xFFFBEFD9), OtherBar = new(0xFFFFF7E8), Beat = new(0xFFEADCC0);

    /// <summary>
    /// Picked by seat index modulo the length, so an eleventh seat shares the first colour.
    /// </summary>
    static readonly SKColor[] Players =
        [
            new(0xFFE4572E), new(0xFF2F9BEA), new(0xFF5CC04A), new(0xFFB06AD9), new(0xFFE8A52B), new(0xFF8A6F5C), new(0xFF49B8A8),
            new(0xFFD94F7A), new(0xFF6F7FD8), new(0xFF9A9A4C)
        ];

    /// <summary>
    /// Loaded once from the font embedded in Picture's assembly and shared by the fonts that Write
    /// creates.
    /// </summary>
    static readonly SKTypeface Letters = SKTypeface.FromStream(typeof(Picture).Assembly.GetManifestResourceStream("font.ttf")!);

    /// <summary>The whole song, eight bars a row.</summary>
    public static void SavePianoRoll(Song song, string file)
    {
        const int rowBars = 8;
        const float beatWide = 46, key = 5.2f, left = 60, drumHigh = 9;
        var seats = song.Seats.Where(seat => song.Notes.Any(note => note.Seat == seat)).ToList();
        var drums = seats.Where(seat => seat.Instrument.IsDrum).ToList();
        var pitches = song.Notes.Where(note => !note.Seat.Instrument.IsDrum).Select(note => note.Pitch).ToList();
        // Pitches 60 to 72 give 59 and 73, so 14 rows: 72 lies in the top one and one stays empty
        // below 60. Min and Max throw on an empty list, so the song needs a pitched note.
        var (low, high) = (pitches.Min() - 1, pitches.Max() + 1);
        var (keys, barWide) = ((high - low) * key, song.BeatsPerBar * beatWide);
        var rowHigh = keys + drums.Count * drumHigh + 34;
        SKPoint Place(double beat)
        {
            // With four beats a bar, beat 33 is in row 1 at x = 60 + 33 * 46 - 8 * 184 = 106. The
            // 1e-6 keeps a beat that rounding left just short of a new row from landing at the end
            // of the old one.
            var row = (int)(beat / song.BeatsPerBar / rowBars + 1e-6);
            return new(left + (float)beat * beatWide - row * rowBars * barWide, 26 + row * rowHigh);
        }

        // The integer division rounds the rows up: 9 bars need (9 + 7) / 8 = 2. A song under eight
        // bars gets a narrower picture.
        Save(file, left + Math.Min(rowBars, song.Bars) * barWide + 10, (song.Bars + rowBars - 1) / rowBars * rowHigh + 30, canvas =>
        {
            canvas.Clear(Paper);
            for (var i = 0; i < seats.Count; i++) Write(canvas, seats[i].Name, left + i * 80, 16, 11, Players[i % Players.Length]);
            for (var bar = 0; bar < song.Bars; bar++)
            {
                var place = Place(bar * song.BeatsPerBar);
                Fill(canvas, place.X, place.Y + 16, barWide, rowHigh - 26, bar % 2 == 0 ? Bar : OtherBar);
                for (var beat = 1; beat < song.BeatsPerBar; beat++)
                    Fill(canvas, place.X + beat * beatWide, place.Y + 16, 1, rowHigh - 26, Beat);
            }
            foreach (var (name, bar) in song.Form) Write(canvas, name, 8, Place(bar * song.BeatsPerBar).Y + 30, 18, Ink);
            foreach (var chord in song.Chords) Write(canvas, chord.Name, Place(chord.Beat).X + 3, Place(chord.Beat).Y + 12, 11, Ink);
            foreach (var note in song.Notes)
            {
                var (place, drum) = (Place(note.Beat), drums.IndexOf(note.Seat));
                // Force shows as opacity: 0.5 gives 255 * 0.8 = 204, and from 0.7 up the note is
                // opaque.
                var colour = Players[seats.IndexOf(note.Seat) % Players.Length].WithAlpha((byte)Math.Min(255, 255 * (0.3 + note.Force)));
                // Two pixels stay free so that repeated notes look separate, and tiny notes keep a
                // width of four. One beat is 44 wide, a short one 21.
                var wide = Math.Max(4, (float)(note.Beats * (note.Short ? 0.5 : 1)) * beatWide - 2);
                // IndexOf gives -1 for a pitched seat. A drum stroke is a square of fixed size in
                // its lane, whatever its written length.
                if (drum >= 0) Fill(canvas, place.X, place.Y + keys + 20 + drum * drumHigh, 7, 7, colour);
                else Fill(canvas, place.X, place.Y + 16 + (high - note.Pitch - 1) * key, wide, key, colour);
            }
        });
    }

    /// <summary>Each sound with its waveform and, below it, its spectrum from 80 Hz to 16 kHz.</summary>
    public static void SaveSheet(IReadOnlyList<(string Name, Clip Clip)> sounds, string file)
    {
        const int columns = 5, wide = 300, high = 170;
        // Seven sounds make 5 columns and (7 + 4) / 5 = 2 rows.
        Save(file, Math.Min(columns, sounds.Count) * wide, (sounds.Count + columns - 1) / columns * high, canvas =>
        {
            canvas.Clear(new(0xFF16101C));
            for (var i = 0; i < sounds.Count; i++)
            {
                canvas.Save();
                // Moves the origin into this cell, so the drawing below uses cell coordinates;
                // Restore undoes it before the next cell.
                canvas.Translate(i % columns * wide + 6, i / columns * high + 4);
                var (name, clip) = sounds[i];
                Write(canvas, $"{name}  {clip.Seconds:0.00} s  {Master.Loudest(clip):0} LUFS", 0, 12, 12, SKColors.White);
                DrawWave(canvas, clip, 16, wide - 12, 34);
                using var spectrum = Spectrum.Paint(clip, wide - 12, 104);
                canvas.DrawBitmap(spectrum, 0, 52, new SKSamplingOptions(SKFilterMode.Nearest));
                var tick = clip.Seconds > 1.5 ? 0.5 : 0.1;
                for (var at = tick; at < clip.Seconds; at += tick)
                    Fill(canvas, (float)(at / clip.Seconds * (wide - 12)), 154, 1, 6, SKColors.White);
                canvas.Restore();
            }
        });
    }

    static void DrawWave(SKCanvas canvas, Clip clip, float top, int wide, float high)
    {
        for (var x = 0; x < wide; x++)
        {
            // A column ends at the frame where the next starts, so none is skipped or counted
            // twice. The long is needed: 10 million frames times 287 exceeds an int.
            var (from, to) = ((int)((long)clip.Frames * x / wide), (int)((long)clip.Frames * (x + 1) / wide));
            var peak = 0f;
            for (var i = from; i < to; i++) peak = Math.Max(peak, Math.Abs(clip.Left[i] + clip.Right[i]) / 2);
            // A peak of 0.25 fills half the height, and silence still leaves a line half a pixel
            // thick.
            var size = Math.Max(0.5f, high * MathF.Pow(peak, 0.5f));   // a root, so that quiet tails can be seen
            Fill(canvas, x, top + (high - size) / 2, 1, size, new(0xFFFFC45A));
        }
    }

    static void Fill(SKCanvas canvas, float x, float y, float wide, float high, SKColor colour)
    {
        using var paint = new SKPaint { Color = colour };
        canvas.DrawRect(x, y, wide, high, paint);
    }

    static void Write(SKCanvas canvas, string text, float x, float y, float size, SKColor colour)
    {
        using var font = new SKFont(Letters, size);
        using var paint = new SKPaint { Color = colour, IsAntialias = true };
        canvas.DrawText(text, x, y, SKTextAlign.Left, font, paint);
    }

    static void Save(string file, float wide, float high, Action<SKCanvas> draw)
    {
        // Fractions of a pixel are cut off. The drawing must be done before Snapshot, which
        // captures what is on the surface by then.
        using var surface = SKSurface.Create(new SKImageInfo((int)wide, (int)high));
        draw(surface.Canvas);
        using var image = surface.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        using var stream = File.Create(file);
        data.SaveTo(stream);
    }
}
