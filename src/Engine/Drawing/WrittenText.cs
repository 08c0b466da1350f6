/*
 * Breaks runs of letters and pictures into lines and paints them on a Skia canvas. The constructor
 * does the whole layout: Set fills the lists of pieces, line widths and line starts, Balance may
 * repeat it for centred text, and only then are the pieces shifted to their alignment and Box
 * measured. Until that shift a piece's X counts from the left end of its own line. Paint, LinkAt
 * and Map read the same lists afterwards, so the lines must not be set again.
 */
using SkiaSharp;

namespace Torvik.Quenbar.Engine.Drawing;

/// <summary>A piece of a text that looks alike: letters, or a picture that stands in the line.</summary>
public readonly record struct TextRun(
    string Text, Color? Color = null, Color? Bottom = null, Picture? Picture = null, Vector2 PictureSize = default, string? Link = null,
    Color? Outline = null);

/// <summary>A text set in lines, ready to be painted. It never changes; another text is another object.</summary>
public sealed class WrittenText : Art
{
    const float Reach = 0.3f;   // how far letters of other scripts may leave their line, as a part of the size

    readonly List<Piece> _pieces = [];
    readonly List<float> _lineWidths = [];
    readonly List<int> _lineStarts = [];
    readonly TextStyle _style;
    readonly float _edge, _emptyLineLeft;

    /// <param name="Start">Where it begins in its run's text.</param>
    readonly record struct Piece(TextRun Run, string Text, int Start, float X, int Line, float Width);

    /// <param name="width">Where lines break; 0 for one line.</param>
    public WrittenText(IReadOnlyList<TextRun> runs, TextStyle style, float width = 0, TextAlign align = TextAlign.Left)
    {
        _style = style;
        // A stroke spreads half its width to either side, so half the outline must fit around the
        // text. With size 40 and outline 0.2 the edge is 5, unless Roundness is above 0.1.
        _edge = style.Size * Math.Max(style.Outline / 2, Font.Roundness) + 1;
        if (runs.Any(run => !Font.IsSimple(run.Text.Replace('\n', ' ')))) _edge += style.Size * Reach;
        Set(runs, width);
        if (align == TextAlign.Centre && Lines > 1 && width > 0) Balance(runs, width);
        Width = _lineWidths.Max();
        var space = width > 0 ? width : Width;
        _emptyLineLeft = align == TextAlign.Right ? space : align == TextAlign.Centre ? space / 2 : 0;
        for (var i = 0; i < _pieces.Count; i++)
        {
            var piece = _pieces[i];
            // Without a width the longest line is the space. If that is 200 units, a line of 120
            // has 80 free and moves by 80 when right-aligned, by 40 when centred.
            var free = space - _lineWidths[piece.Line];
            _pieces[i] = piece with { X = piece.X + (align == TextAlign.Right ? free : align == TextAlign.Centre ? free / 2 : 0) };
        }
        var left = align == TextAlign.Right ? space - Width : align == TextAlign.Centre ? (space - Width) / 2 : 0;
        // of pictures that are higher than their line
        var overhang = Math.Max(_edge, (runs.Max(run => run.PictureSize.Y) - LineHeight) / 2);
        // A picture is centred on its line, so half its extra height shows on either side: one of
        // 80 units in a line of 54 needs 13 above and below. The lowered outline needs room below
        // as well.
        Box = new(left - _edge, -overhang, left + Width + _edge, Height + Math.Max(overhang, _edge + style.Size * style.Drop));
    }

    public WrittenText(
        string text, TextStyle style, float width = 0, TextAlign align = TextAlign.Left) : this(
            [new TextRun(text)], style, width, align)
    { }

    /// <summary>The upper left corner of the first line's space is (0, 0).</summary>
    public override Box Box { get; }

    /// <summary>The longest line, without the outline.</summary>
    public float Width { get; }

    public float Height => _lineWidths.Count * LineHeight;

    public int Lines => _lineWidths.Count;

    float LineHeight => _style.Size * _style.Leading;

    /// <summary>Where the characters lie, for a text of one run.</summary>
    internal TextMap Map => field ??= new([.. _pieces.SelectMany(Cells)], _lineStarts, _emptyLineLeft, LineHeight);

    IEnumerable<TextCell> Cells(Piece piece) => Font.Cells(piece.Text).Select(cell => cell with
    {
        Start = piece.Start + cell.Start,
        End = piece.Start + cell.End,
        Left = piece.X + cell.Left * _style.Size,
        Right = piece.X + cell.Right * _style.Size,
        Line = piece.Line,
    });

    /// <summary>The link under a point of the text, or null.</summary>
    public string? LinkAt(Vector2 point)
    {
        foreach (var piece in _pieces)
            if (piece.Run.Link != null && (int)MathF.Floor(point.Y / LineHeight) == piece.Line
                && point.X >= piece.X && point.X <= piece.X + piece.Width)
                return piece.Run.Link;
        return null;
    }

    /// <summary>Centred lines are about as long as each other, so that no word stands alone in the last one.</summary>
    void Balance(IReadOnlyList<TextRun> runs, float width)
    {
        var lines = Lines;
        // Halves the span between the widest word or picture and the full width, looking for the
        // least width that needs no more lines, until a quarter of the size is left. From 300 and
        // 700 at size 40, six tries bring the gap from 400 to 6.25.
        var (tooNarrow, wide) = (runs.Max(run => Math.Max(run.PictureSize.X, run.Text.Split(' ', '\n').Max(word => Measure(word)))), width);
        while (wide - tooNarrow > _style.Size / 4)
        {
            var middle = (tooNarrow + wide) / 2;
            Set(runs, middle);
            if (Lines > lines) tooNarrow = middle;
            else wide = middle;
        }
        // The last try may have been too narrow and have left its lines behind, so the text is set
        // once more at the width that passed.
        Set(runs, wide);
    }

    void Set(IReadOnlyList<TextRun> runs, float width)
    {
        // Balance calls this repeatedly, so each call starts from empty lists. The first NextLine
        // gives even an empty text one line, without which the longest line could not be found.
        _pieces.Clear();
        _lineWidths.Clear();
        _lineStarts.Clear();
        var x = NextLine(0);
        foreach (var run in runs)
        {
            if (run.Picture != null)
            {
                // Only a line that holds something is left, so a picture wider than the whole
                // width causes no empty line above it.
                if (width > 0 && x > 0 && x + run.PictureSize.X > width) x = NextLine(0);
                Add(run, "", 0, run.PictureSize.X, ref x);
                continue;
            }
            var offset = 0;
            foreach (var line in run.Text.Split('\n'))
            {
                // A run's first line goes on where the run before it ended; only a line break
                // begins a new one. The offset counts the break too: after "ab" the next line
                // starts at 3.
                if (offset > 0) x = NextLine(offset);
                SetWords(run, line, offset, width, ref x);
                offset += line.Length + 1;
            }
        }
    }

    void SetWords(TextRun run, string text, int offset, float width, ref float x)
    {
        var start = 0;
        while (start < text.Length)
        {
            // As many words as fit become one piece.
            var end = text.Length;
            if (width > 0 && x + Measure(text.AsSpan(start)) > width + 0.01f)
            {
                end = start;
                for (var next = LineBreaks.NextWord(text, start); ; next = LineBreaks.NextWord(text, next))
                {
                    if (x + Measure(text.AsSpan(start, next - start).TrimEnd(' ')) > width + 0.01f) break;
                    end = next;
                    if (next == text.Length) break;
                }
                // Not even the first word fits. Behind other pieces it moves to a new line and is
                // tried again; at the start of a line that would repeat for ever, so there it is
                // cut between letters.
                if (end == start)
                {
                    if (x > 0)
                    {
                        while (start < text.Length && text[start] == ' ') start++;
                        x = NextLine(offset + start);
                        continue;
                    }
                    end = EndOfFittingLetters(text, start, width);
                }
            }
            // Spaces at a break are dropped, or they would widen the line and push aligned text
            // aside. At the run's end they stay, since another run may follow.
            var piece = end < text.Length ? text[start..end].TrimEnd(' ') : text[start..end];
            Add(run, piece, offset + start, Measure(piece), ref x);
            start = end;
            if (start < text.Length) x = NextLine(offset + start);
        }
    }

    /// <summary>Of a word that is longer than a line; at least one whole character.</summary>
    int EndOfFittingLetters(string text, int start, float width)
    {
        // Taken without measuring: if the width is smaller than one character, SetWords would
        // otherwise get no further.
        var end = LineBreaks.NextCharacter(text, start);
        while (end < text.Length && Measure(text.AsSpan(start..LineBreaks.NextCharacter(text, end))) <= width)
            end = LineBreaks.NextCharacter(text, end);
        return end;
    }

    float Measure(ReadOnlySpan<char> text) => Font.Width(text, _style.Size);

    float NextLine(int start)
    {
        _lineStarts.Add(start);
        _lineWidths.Add(0);
        return 0;
    }

    void Add(TextRun run, string text, int start, float width, ref float x)
    {
        _pieces.Add(new(run, text, start, x, _lineWidths.Count - 1, width));
        x += width;
        _lineWidths[^1] = x;
    }

    internal override void Paint(SKCanvas canvas, Vector2 size)
    {
        canvas.Scale(size.X / Box.Width, size.Y / Box.Height);
        canvas.Translate(-Box.Left, -Box.Top);
        using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.StrokeAndFill, StrokeJoin = SKStrokeJoin.Round };
        // All outlines come before any face, or the outline of one piece could cover the letters
        // of its neighbour.
        if (_style.Outline > 0) foreach (var piece in _pieces) PaintLetters(canvas, paint, piece, outline: true);
        foreach (var piece in _pieces)
        {
            if (piece.Run.Picture is { } picture) PaintPicture(canvas, picture, piece);
            else PaintLetters(canvas, paint, piece, outline: false);
        }
    }

    /// <summary>The baseline lies so that capital letters are in the middle of their line.</summary>
    float Baseline(int line) => line * LineHeight + LineHeight / 2 + _style.Size * 0.36f;

    void PaintLetters(SKCanvas canvas, SKPaint paint, Piece piece, bool outline)
    {
        if (piece.Text.Length == 0) return;
        var baseline = Baseline(piece.Line);
        if (outline)
        {
            paint.Color = Of(piece.Run.Outline ?? _style.OutlineColor);
            paint.StrokeWidth = _style.Size * _style.Outline;
            Write(canvas, piece.Text, new(piece.X, baseline + _style.Size * _style.Drop), paint, outline);
            return;
        }
        var top = piece.Run.Color ?? _style.Color;
        // A run with its own colour ignores the style's lower colour, and a run's Bottom counts
        // only together with its Color.
        var bottom = piece.Run.Color != null ? piece.Run.Bottom : _style.Bottom;
        paint.Color = Of(top);
        paint.StrokeWidth = _style.Size * Font.Roundness;
        // The change spans 0.72 of the size above the baseline, 36 units at size 50: twice the
        // 0.36 by which Baseline lies below the line's middle. Clamp keeps the low colour further
        // down.
        using var shader = bottom is { } low
            ? SKShader.CreateLinearGradient(
                new(0, baseline - _style.Size * 0.72f), new(0, baseline), [Of(top), Of(low)], SKShaderTileMode.Clamp)
            : null;
        paint.Shader = shader;
        Write(canvas, piece.Text, new(piece.X, baseline), paint, outline);
        paint.Shader = null;
    }

    void Write(SKCanvas canvas, string text, SKPoint origin, SKPaint paint, bool outline)
    {
        if (Font.Shaped(text) is { } shaped)
        {
            shaped.Paint(canvas, origin, _style.Size, paint, outline);
            return;
        }
        var font = Font.Of(_style.Size);
        var widths = font.GetGlyphWidths(text);
        var places = new float[widths.Length];
        // The face's stroke adds half of this thickness on either side of a letter, so each gets
        // that much room. With widths 20 and 10 and a thickness of 2, the letters start at 1 and
        // 23.
        var x = _style.Size * Font.Roundness / 2;
        for (var i = 0; i < widths.Length; i++) { places[i] = x; x += widths[i] + _style.Size * Font.Roundness; }
        using var letters = SKTextBlob.CreateHorizontal(text, font, places, 0);
        if (letters != null) canvas.DrawText(letters, origin.X, origin.Y, paint);
    }

    void PaintPicture(SKCanvas canvas, Picture picture, Piece piece)
    {
        canvas.Save();
        canvas.Translate(piece.X, piece.Line * LineHeight + (LineHeight - piece.Run.PictureSize.Y) / 2);
        picture.Paint(canvas, piece.Run.PictureSize);
        canvas.Restore();
    }

    static SKColor Of(Color colour) => new(colour.R, colour.G, colour.B, colour.A);
}
