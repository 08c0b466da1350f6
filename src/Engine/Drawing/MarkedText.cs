/*
 * Cuts a marked text into runs in one pass from left to right. Read keeps the colours on a stack,
 * but link and outline as single values, so only colours nest. A bracket counts as a mark only
 * once IsMark or TryPicture accepts it; until then it stays part of the pending text. Plain wraps
 * foreign text in the two sentinels, which Read takes out again without looking for marks between
 * them.
 */
namespace Torvik.Quenbar.Engine.Drawing;

/// <summary>
/// Reads texts with marks: `[color=#ff4d2b]…[/color]`, two colours from top to bottom, `[outline=#ffffff]…[/outline]`,
/// `[url=id]…[/url]`, and pictures such as `&lt;img src='ui://Kit/coin' width='60' height='60'/&gt;`.
/// What is no mark stays as it is written.
/// </summary>
public static class MarkedText
{
    /// <summary>Enclose what is never read for marks. They are no characters, so no real text has them.</summary>
    internal const char PlainStart = '\ufdd0', PlainEnd = '\ufdd1';

    public static IReadOnlyList<TextRun> Read(string text)
    {
        if (!text.AsSpan().ContainsAny('[', '<', PlainStart)) return [new(text)];
        var runs = new List<TextRun>();
        var colours = new Stack<(Color Top, Color? Bottom)>();
        string? link = null;
        Color? outline = null;
        var start = 0;
        // Gives the pending text the colours, link and outline in force now, so it must run before
        // a mark changes them. Empty stretches add no run.
        void Flush(int end)
        {
            if (end > start)
                runs.Add(
                    new(
                        text[start..end], colours.Count > 0 ? colours.Peek().Top : null, colours.Count > 0 ? colours.Peek().Bottom : null,
                        Link: link, Outline: outline));
        }
        for (var i = 0; i < text.Length; i++)
        {
            if (text[i] == PlainStart)
            {
                Flush(i);
                start = i + 1;
                // Without an end sentinel all the rest is plain; start then lies beyond the text
                // and the last Flush adds nothing.
                i = text.IndexOf(PlainEnd, start) is var plainEnd and >= 0 ? plainEnd : text.Length;
                Flush(i);
                start = i + 1;
                continue;
            }
            if (text[i] is not ('[' or '<')) continue;
            var end = text.IndexOf(text[i] == '[' ? ']' : '>', i);
            // A mark may not reach into plain text, or a bracket in there could close it.
            if (end < 0 || text.AsSpan(i..end).Contains(PlainStart)) continue;
            var mark = text.AsSpan(i + 1, end - i - 1);
            var picture = default(TextRun);
            var isMark = text[i] == '<' ? TryPicture(mark, out picture) : IsMark(mark);
            if (!isMark) continue;
            Flush(i);
            if (text[i] == '<') runs.Add(picture);
            else if (mark is "/color") colours.TryPop(out _);
            else if (mark is "/url") link = null;
            else if (mark is "/outline") outline = null;
            else if (mark.StartsWith("outline=")) outline = Colours(mark["outline=".Length..]).Top;
            else if (mark.StartsWith("url=")) link = mark[4..].ToString();
            else colours.Push(Colours(mark["color=".Length..]));
            // In "a[color=#ff4d2b]b" the mark spans 1 to 15: "a" is flushed without a colour and
            // the next run starts at 16.
            start = end + 1;
            i = end;
        }
        Flush(text.Length);
        return runs.Count > 0 ? runs : [new("")];
    }

    /// <summary>A text from outside, to be put into a marked one: it becomes a run of its own and is shown as it is.</summary>
    public static string Plain(string text) => PlainStart + text.Replace($"{PlainEnd}", "") + PlainEnd;

    static bool IsMark(ReadOnlySpan<char> mark) =>
        mark is "/color" or "/outline" or "/url" || mark.StartsWith("url=") || HasColour(mark, "color=") || HasColour(mark, "outline=");

    /// <summary>
    /// Only the first colour decides; if the second can't be read, Colours leaves the bottom null
    /// and the mark still counts.
    /// </summary>
    static bool HasColour(ReadOnlySpan<char> mark, string name) =>
        mark.StartsWith(name) && Color.TryParse(First(mark[name.Length..]), out _);

    static ReadOnlySpan<char> First(ReadOnlySpan<char> colours) => colours.IndexOf(',') is var comma and >= 0 ? colours[..comma] : colours;

    static (Color Top, Color? Bottom) Colours(ReadOnlySpan<char> text)
    {
        Color.TryParse(First(text), out var top);
        var comma = text.IndexOf(',');
        return (top, comma >= 0 && Color.TryParse(text[(comma + 1)..].Trim(), out var bottom) ? bottom : null);
    }

    static bool TryPicture(ReadOnlySpan<char> mark, out TextRun run)
    {
        run = default;
        // An unknown picture makes this no mark, so Read leaves its tag visible as text.
        if (!mark.StartsWith("img ") || Setting(mark, "src") is not { } source || Game.Current.Packages.Picture(source) is not { } picture)
            return false;
        var (width, height) = (Setting(mark, "width"), Setting(mark, "height"));
        run = new(
            "", Picture: picture,
            PictureSize: new(
                width == null ? picture.Box.Width : ContentValue.Number(width),
                height == null ? picture.Box.Height : ContentValue.Number(height)));
        return true;
    }

    static string? Setting(ReadOnlySpan<char> mark, string name)
    {
        var at = mark.IndexOf(name + "='");
        if (at < 0) return null;
        var value = mark[(at + name.Length + 2)..];
        // Null means the setting is absent, and TryPicture then takes the picture's own size; a
        // value without its closing quote becomes empty instead.
        return value[..Math.Max(0, value.IndexOf('\''))].ToString();
    }
}
