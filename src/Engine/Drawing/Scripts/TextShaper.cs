/*
 * Turns a line of text into a ShapedText at size 1. Shape looks among the lines set before and
 * otherwise calls Set, which cuts the string into whole characters, gives them a direction level
 * and a font, and gathers equal neighbours into stretches. The stretches are put in order from
 * left to right, and Add appends them one after another, with shaped.Width as the pen position
 * between them. Shape holds one lock throughout, which also covers the dictionaries that
 * InstalledFonts fills on the way.
 */
using System.Globalization;
using System.Text;
using SkiaSharp;
using HarfBuzz = HarfBuzzSharp;

namespace Torvik.Quenbar.Engine.Drawing;

/// <summary>
/// Sets lines that the game's font cannot set letter by letter: chooses a font for each character, joins and stacks what belongs
/// together, and puts it in the order in which it is read. Any thread may ask.
/// </summary>
sealed class TextShaper(InstalledFonts installed)
{
    const int MostKept = 4000;   // lines
    /// <summary>
    /// From here on a character is looked for as a picture even without the selector below.
    /// </summary>
    const int FirstEmoji = 0x1f000;
    /// <summary>
    /// The variation selector that asks for the emoji form of what stands before it, as in U+2764
    /// U+FE0F.
    /// </summary>
    const char AsPicture = '\ufe0f';

    readonly FontFace _own = FontFace.Of(Font.Face) ?? throw new InvalidOperationException("The game's font cannot be read");
    readonly Dictionary<string, ShapedText> _kept = [];
    readonly Lock _gate = new();

    /// <summary>Characters of one font and one direction, by their numbers in the line. Without a face they are boxes.</summary>
    readonly record struct Stretch(int First, int End, FontFace? Face, int Level);

    /// <summary>
    /// The same text gets the same kept object, so callers must not change what they receive.
    /// </summary>
    public ShapedText Shape(ReadOnlySpan<char> text)
    {
        lock (_gate)
        {
            if (_kept.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(text, out var known)) return known;
            // Emptied as a whole, which needs no record of use; lines handed out earlier stay
            // valid.
            if (_kept.Count >= MostKept) _kept.Clear();
            var line = text.ToString();
            return _kept[line] = Set(line);
        }
    }

    ShapedText Set(string text)
    {
        // The length at the end makes starts[i]..starts[i + 1] hold for the last character too. An
        // empty text leaves just [0], and so no stretches.
        int[] starts = [.. StringInfo.ParseCombiningCharacters(text), text.Length];
        var levels = TextDirection.Levels([.. starts.SkipLast(1).Select(start => FirstOf(text.AsSpan(start)))]);
        var stretches = new List<Stretch>();
        for (var i = 0; i < levels.Length; i++)
        {
            var before = i > 0 ? stretches[^1].Face : null;
            var face = FaceFor(text.AsSpan(starts[i]..starts[i + 1]), before);
            // Neighbours without a font match as well, null with null, and share one stretch of
            // boxes.
            if (i > 0 && face == before && levels[i] == levels[i - 1]) stretches[^1] = stretches[^1] with { End = i + 1 };
            else stretches.Add(new(i, i + 1, face, levels[i]));
        }
        // Whole stretches move here. The characters inside one that runs left are turned round
        // later, by the shaper and in Add.
        TextDirection.Reorder(stretches, stretch => stretch.Level);
        var shaped = new ShapedText();
        foreach (var stretch in stretches) Add(shaped, text, starts, stretch);
        return shaped;
    }

    static Rune FirstOf(ReadOnlySpan<char> text)
    {
        Rune.DecodeFromUtf16(text, out var first, out _);   // half a pair becomes the replacement character
        return first;
    }

    FontFace? FaceFor(ReadOnlySpan<char> character, FontFace? before)
    {
        var first = FirstOf(character);
        // Nothing visible needs a glyph, so no font is searched for and the stretch before can go
        // on.
        if (IsUnseen(first)) return before ?? _own;
        var asPicture = first.Value >= FirstEmoji || character.Contains(AsPicture);
        if (!asPicture && Covers(_own, character)) return _own;
        if (!asPicture && before is { IsColored: false } && Covers(before, character)) return before;
        // One font has to hold the visible parts together, since a letter and its mark are shaped
        // in one run.
        foreach (var part in character.EnumerateRunes())
            if (!IsUnseen(part) && installed.For(part.Value, asPicture) is { } face && Covers(face, character)) return face;
        // No font holds the whole: the first part decides, and AddGlyphs drops what the font
        // lacks. Null leads to a box.
        return _own.Has(first.Value) ? _own : installed.For(first.Value, asPicture);
    }

    static bool Covers(FontFace face, ReadOnlySpan<char> character)
    {
        foreach (var part in character.EnumerateRunes()) if (!IsUnseen(part) && !face.Has(part.Value)) return false;
        return true;
    }

    /// <summary>
    /// Parts that no font is asked for, such as the joiner U+200D between two emoji.
    /// </summary>
    static bool IsUnseen(Rune part) =>
        part.Value is (>= 0xfe00 and <= 0xfe0f) or MarkedText.PlainStart or MarkedText.PlainEnd
        || Rune.GetUnicodeCategory(part) is UnicodeCategory.Format or UnicodeCategory.Control;

    void Add(ShapedText shaped, string text, int[] starts, Stretch stretch)
    {
        var runsLeft = stretch.Level % 2 == 1;
        var widths = new float[stretch.End - stretch.First];
        if (stretch.Face == null) Array.Fill(widths, ShapedText.BoxWidth);
        else AddGlyphs(shaped, text, starts, stretch, widths);
        for (var step = 0; step < widths.Length; step++)
        {
            // Cells are added from left to right: a stretch 2..5 that runs left gives characters
            // 4, 3, 2.
            var i = runsLeft ? stretch.End - 1 - step : stretch.First + step;
            var left = shaped.Width;
            shaped.Width += widths[i - stretch.First];
            shaped.Cells.Add(new(starts[i], starts[i + 1], left, shaped.Width, runsLeft));
            if (stretch.Face == null) shaped.Boxes.Add(left);
        }
    }

    /// <param name="widths">Gets the width of each character of the stretch.</param>
    void AddGlyphs(ShapedText shaped, string text, int[] starts, Stretch stretch, float[] widths)
    {
        var face = stretch.Face!;
        using var buffer = new HarfBuzz.Buffer();
        // The whole line is passed with a range, so clusters count from the start of the line and
        // can be compared with starts.
        buffer.AddUtf16(text, starts[stretch.First], starts[stretch.End] - starts[stretch.First]);
        buffer.Direction = stretch.Level % 2 == 1 ? HarfBuzz.Direction.RightToLeft : HarfBuzz.Direction.LeftToRight;
        buffer.GuessSegmentProperties();
        face.Shaping.Shape(buffer);
        var (infos, positions) = (buffer.GlyphInfos, buffer.GlyphPositions);
        var spacing = face == _own ? Font.Roundness : 0;   // in other fonts letters may be joined
        var glyphs = new List<ushort>();
        var places = new List<SKPoint>();
        // A running copy: shaped.Width itself is moved on in Add, from the widths.
        var x = shaped.Width;
        for (var i = 0; i < infos.Length; i++)
        {
            if (infos[i].Codepoint == 0) continue;   // a control character, or a mark that the font lacks
            glyphs.Add((ushort)infos[i].Codepoint);
            // Half the spacing goes on either side of the letter. Font units become size 1, and y
            // is negated because the canvas counts downwards.
            places.Add(new(x + spacing / 2 + positions[i].XOffset / face.UnitsPerEm, -positions[i].YOffset / face.UnitsPerEm));
            // A mark without an advance gets no spacing either, or it would push the next letter
            // away.
            var advance = positions[i].XAdvance == 0 ? 0 : positions[i].XAdvance / face.UnitsPerEm + spacing;
            // A cluster inside a character belongs to the last start before it: with starts 0, 2,
            // 5 cluster 3 gives ~2, and so character 1.
            var found = Array.BinarySearch(starts, (int)infos[i].Cluster);
            widths[(found >= 0 ? found : ~found - 1) - stretch.First] += advance;
            x += advance;
        }
        if (glyphs.Count > 0) shaped.Runs.Add((face, [.. glyphs], [.. places]));
    }
}
