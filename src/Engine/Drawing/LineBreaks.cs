using System.Globalization;

namespace Torvik.Quenbar.Engine.Drawing;

/// <summary>Where a line may end: after blanks, and between the characters of scripts that are written without them.</summary>
static class LineBreaks
{
    const string NeverFirst = "、。，．！？：；）」』】〉》ー…,.!?:;)", NeverLast = "（「『【〈《(";

    /// <summary>Where the word after the one at an index begins; the text's length when there is none.</summary>
    public static int NextWord(string text, int from)
    {
        for (var i = from; i < text.Length;)
        {
            var last = text[i];
            i = NextCharacter(text, i);
            if (i == text.Length || text[i] == ' ') continue;
            if (last == ' ') return i;
            if ((NeedsNoBlank(last) || NeedsNoBlank(text[i])) && !NeverFirst.Contains(text[i]) && !NeverLast.Contains(last)) return i;
        }
        return text.Length;
    }

    /// <summary>Where the whole character at an index ends, with its marks and all parts of an emoji.</summary>
    public static int NextCharacter(string text, int from) => from + StringInfo.GetNextTextElementLength(text.AsSpan(from));

    static bool NeedsNoBlank(char letter) => letter is (>= '\u2e80' and <= '\u9fff') or (>= '\uff00' and <= '\uff9f');
}
