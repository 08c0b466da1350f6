using System.Text;

namespace Torvik.Quenbar.Engine.Drawing;

/// <summary>
/// Which way the characters of a line run. The first letter gives the line's direction; numbers always run to the right; blanks and
/// signs go with their neighbours. Control characters that force a direction are not obeyed: no name can turn its surroundings round.
/// </summary>
static class TextDirection
{
    enum Kind { Neutral, ToRight, ToLeft, Number }

    public static bool RunsLeft(int character) => character
        is (>= 0x590 and <= 0x8ff) or (>= 0xfb1d and <= 0xfdff) or (>= 0xfe70 and <= 0xfefc)
        or (>= 0x10800 and <= 0x10fff) or (>= 0x1e800 and <= 0x1efff);

    /// <summary>For each character how deep it is nested in changes of direction; odd levels run to the left.</summary>
    public static int[] Levels(Rune[] characters)
    {
        var kinds = Array.ConvertAll(characters, KindOf);
        var line = kinds.FirstOrDefault(kind => kind is Kind.ToRight or Kind.ToLeft, Kind.ToRight);
        var letter = line;
        for (var i = 0; i < kinds.Length; i++)
        {
            var followsDigit = i > 0 && kinds[i - 1] == Kind.Number;
            var leadsDigit = i + 1 < kinds.Length && kinds[i + 1] == Kind.Number;
            if (kinds[i] is Kind.ToRight or Kind.ToLeft) letter = kinds[i];
            else if (kinds[i] == Kind.Number && letter == Kind.ToRight) kinds[i] = Kind.ToRight;
            else if (followsDigit && leadsDigit && characters[i].Value is '.' or ',' or ':' or '/' or '-') kinds[i] = Kind.Number;
        }
        for (var start = 0; start < kinds.Length; start++)
        {
            var end = start;
            while (end < kinds.Length && kinds[end] == Kind.Neutral) end++;
            if (end == start) continue;
            var before = start > 0 ? Side(kinds[start - 1]) : line;
            var after = end < kinds.Length ? Side(kinds[end]) : line;
            kinds.AsSpan(start..end).Fill(before == after ? before : line);
        }
        return Array.ConvertAll(kinds, kind => kind == Kind.ToLeft ? 1 : kind == Kind.ToRight && line == Kind.ToRight ? 0 : 2);
    }

    /// <summary>Turns parts that are in the order of reading into the order from left to right.</summary>
    public static void Reorder<T>(List<T> parts, Func<T, int> levelOf)
    {
        for (var level = 2; level > 0; level--)
        {
            for (var start = 0; start < parts.Count; start++)
            {
                var end = start;
                while (end < parts.Count && levelOf(parts[end]) >= level) end++;
                parts.Reverse(start, end - start);
                start = end;
            }
        }
    }

    static Kind Side(Kind kind) => kind == Kind.Number ? Kind.ToLeft : kind;

    static Kind KindOf(Rune character) =>
        Rune.IsDigit(character) ? Kind.Number
        : RunsLeft(character.Value) ? Kind.ToLeft
        : Rune.IsLetter(character) ? Kind.ToRight
        : Kind.Neutral;
}
