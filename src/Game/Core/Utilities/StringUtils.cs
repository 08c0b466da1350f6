/*
 * Prepares text for display, checks and cleans typed input, cuts strings at markers, changes the
 * case of names and packs text into bytes. Everything is static and keeps no changing state; the
 * two tables at the top are only read. CorrectInputValue leans on IsMark, IsNumber on the
 * generated Number pattern, and the asynchronous zip methods on their synchronous twins. Numbers
 * are formatted with the invariant culture, so they look alike on every machine. The substring
 * helpers return null when a marker is absent, which differs from an empty result.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.IO.Compression;
using System.Text;
using System.Text.RegularExpressions;

namespace Torvik.Quenbar.Common.Utilities;

/// <summary>The texts that players see and type.</summary>
public static partial class StringUtils
{
    /// <summary>
    /// The index is the power of 1024, so FormatFileSize depends on this order.
    /// </summary>
    static readonly string[] SizeUnits = ["B", "KB", "MB", "GB", "TB", "PB", "EB", "ZB", "YB"];

    /// <summary>
    /// Must run from large to small, with pairs such as IV ahead of I: IntToRoman takes the first
    /// value that fits, and would otherwise write 4 as IIII.
    /// </summary>
    static readonly (int Value, string Symbol)[] RomanNumerals =
    [
        (1000, "M"), (900, "CM"), (500, "D"), (400, "CD"), (100, "C"), (90, "XC"),
        (50, "L"), (40, "XL"), (10, "X"), (9, "IX"), (5, "V"), (4, "IV"), (1, "I"),
    ];

    /// <summary>The text of a key in the current language; a key without a text shows as itself.</summary>
    public static string? GetLocalizedString(string? str, params object?[] args)
    {
        if (string.IsNullOrEmpty(str))
        {
            Log.Warning("文字索引不可以为空");
            return null;
        }
        var text = Localization.Instance.Translate(str);
        // Falls back to the key, which is then also used as the format when there are arguments.
        if (string.IsNullOrWhiteSpace(text)) text = str;
        // Without arguments the text skips string.Format, so braces in it show as written.
        return args.Length > 0 ? string.Format(CultureInfo.InvariantCulture, text, args) : text;
    }

    /// <summary>1536 is "1.5 KB".</summary>
    /// <param name="unit">0 when the size is in bytes, 1 in kilobytes and so on.</param>
    public static string FormatFileSize(double size, int unit = 0)
    {
        // Each division moves one unit up: 3072 with unit 1 becomes 3 with unit 2, "3 MB". G4 then
        // keeps four significant digits.
        for (; size >= 1024; unit++) size /= 1024;
        return string.Format(CultureInfo.InvariantCulture, "{0:G4} {1}", size, SizeUnits[unit]);
    }

    public static string IntToRoman(int number)
    {
        if (number is < 1 or > 3999) throw new ArgumentOutOfRangeException(null, "Number must be between 1 and 3999.");
        var text = new StringBuilder();
        // Takes each value as often as it fits: 1994 gives M, leaving 994, then CM, XC and IV,
        // together MCMXCIV.
        foreach (var (value, symbol) in RomanNumerals)
            for (; number >= value; number -= value) text.Append(symbol);
        return text.ToString();
    }

    /// <summary>Also a lone minus sign: the beginning of a number being typed.</summary>
    public static bool IsNumber(string strNumber) => Number().IsMatch(strNumber);

    /// <summary>Cleans what a player types: no blanks in front, never two in a row.</summary>
    /// <param name="canWrap">Whether the text may have several lines.</param>
    public static string CorrectInputValue(string inputValue, bool onlyLetterAndDigit, bool canWrap)
    {
        var text = new StringBuilder();
        var isLetter = false;
        for (var i = 0; i < inputValue.Length; i++)
        {
            var sign = inputValue[i];
            // A mark counts only behind a letter, a digit or another accepted mark, so the flag
            // carries over from the sign before.
            isLetter = char.IsLetterOrDigit(sign) || (isLetter && IsMark(sign));
            // A non-empty text implies i > 0, which keeps the look back within the input. Blanks
            // at the end survive, one of them: "  a  b " becomes "a b ".
            var keep = char.IsWhiteSpace(sign)
                ? text.Length > 0 && !char.IsWhiteSpace(inputValue[i - 1])
                : !onlyLetterAndDigit || isLetter;
            if (keep) text.Append(sign);
        }
        // Line feeds vanish without a blank in their place, so lines "a" and "b" become "ab".
        return canWrap ? text.ToString() : text.Replace("\n", "").ToString();
    }

    /// <summary>An accent, or a vowel that a script writes around its letter; but none that is never seen.</summary>
    static bool IsMark(char sign) =>
        char.GetUnicodeCategory(sign) is UnicodeCategory.NonSpacingMark or UnicodeCategory.SpacingCombiningMark
        && sign is not ('\u034f' or '\u17b4' or '\u17b5' or (>= '\u180b' and <= '\u180f') or (>= '\ufe00' and <= '\ufe0f'));

    /// <summary>
    /// Accepts "-", "-.5" and "1.5", but neither an empty text nor "5.". With \z instead of $, a
    /// closing line feed is refused too.
    /// </summary>
    [GeneratedRegex(@"^(-|-?[0-9]*\.?[0-9]+)\z")]
    private static partial Regex Number();

    public static bool IsNullOrEmpty([NotNullWhen(false)] this string? str) => string.IsNullOrEmpty(str);

    /// <summary>
    /// Compares character codes, regardless of culture. Null equals only null.
    /// </summary>
    public static bool EqualsFast(this string content, string comparedString) =>
        string.Equals(content, comparedString, StringComparison.Ordinal);

    public static bool EqualsFastIgnoreCase(this string content, string comparedString) =>
        string.Equals(content, comparedString, StringComparison.OrdinalIgnoreCase);

    public static bool StartsWithFast(this string content, string match) => content.StartsWith(match, StringComparison.Ordinal);

    public static bool EndsWithFast(this string content, string match) => content.EndsWith(match, StringComparison.Ordinal);

    /// <summary>
    /// Both ends may overlap: a text that is just the match counts as wrapped.
    /// </summary>
    public static bool WrappedIn(this string content, string match, StringComparison comp = StringComparison.Ordinal) =>
        content.StartsWith(match, comp) && content.EndsWith(match, comp);

    /// <param name="endIndex">The last letter that belongs to the part.</param>
    public static string? TrySubset(this string? source, int startIndex, int endIndex) =>
        string.IsNullOrWhiteSpace(source) || startIndex < 0 || endIndex < startIndex || endIndex >= source.Length
            ? null : source[startIndex..(endIndex + 1)];

    public static string? GetBetween(
        this string content, string startMatch, string endMatch, StringComparison comp = StringComparison.Ordinal)
    {
        if (!content.Contains(startMatch, StringComparison.Ordinal) || !content.Contains(endMatch, StringComparison.Ordinal)) return null;
        // The end is sought only behind the start marker, so both may be the same: "|a|b|" gives
        // "a".
        var start = content.IndexOf(startMatch, comp) + startMatch.Length;
        return content[start..content.IndexOf(endMatch, start, comp)];
    }

    /// <summary>
    /// A match at the very beginning gives an empty string, not null.
    /// </summary>
    public static string? GetBefore(this string content, string matchString, StringComparison comp = StringComparison.Ordinal) =>
        content.Contains(matchString, StringComparison.Ordinal) ? content[..content.IndexOf(matchString, comp)] : null;

    /// <summary>
    /// Cuts at the last match: "a.b.c" with "." gives "a.b", where GetBefore gives "a".
    /// </summary>
    public static string? GetBeforeLast(this string content, string matchString, StringComparison comp = StringComparison.Ordinal) =>
        content.Contains(matchString, StringComparison.Ordinal) ? content[..content.LastIndexOf(matchString, comp)] : null;

    /// <summary>What follows the last match.</summary>
    public static string? GetAfter(this string content, string matchString, StringComparison comp = StringComparison.Ordinal) =>
        content.Contains(matchString, StringComparison.Ordinal)
            ? content[(content.LastIndexOf(matchString, comp) + matchString.Length)..]
            : null;

    /// <summary>
    /// "a.b.c" with "." gives "b.c", where GetAfter gives "c".
    /// </summary>
    public static string? GetAfterFirst(this string content, string matchString, StringComparison comp = StringComparison.Ordinal) =>
        content.Contains(matchString, StringComparison.Ordinal)
            ? content[(content.IndexOf(matchString, comp) + matchString.Length)..]
            : null;

    /// <summary>
    /// Removes the whole value, and only once: "abb" without "b" is "ab".
    /// </summary>
    public static string TrimEnd(this string source, string value) => source.EndsWithFast(value) ? source[..^value.Length] : source;

    /// <summary>Where a text occurs for the nth time, counted from 0; occurrences may overlap. -1 when there are fewer.</summary>
    public static int IndexOfNth(this string str, string value, int nth)
    {
        if (nth < 0) throw new ArgumentException("Can not find a negative index of substring in string. Must start with 0");
        var index = str.IndexOf(value, StringComparison.CurrentCulture);
        // Moving on by one character lets hits overlap: "aa" in "aaa" is found at 0 and 1. A miss
        // ends the loop and is returned as -1.
        for (; nth > 0 && index >= 0; nth--) index = str.IndexOf(value, index + 1, StringComparison.CurrentCulture);
        return index;
    }

    [return: NotNullIfNotNull(nameof(source))]
    public static string? FirstToLower(this string? source) =>
        source.IsNullOrEmpty() ? source : char.ToLowerInvariant(source[0]) + source[1..];

    [return: NotNullIfNotNull(nameof(source))]
    public static string? FirstToUpper(this string? source) =>
        source.IsNullOrEmpty() ? source : char.ToUpperInvariant(source[0]) + source[1..];

    /// <summary>PlayerLevelUp becomes player_level_up.</summary>
    [return: NotNullIfNotNull(nameof(str))]
    public static string? CamelToSnake(this string? str)
    {
        if (str.IsNullOrEmpty()) return str;
        var text = new StringBuilder();
        for (var i = 0; i < str.Length; i++)
        {
            // Only a capital behind a non-capital starts a word, so runs stay together:
            // getHTTPCode becomes get_httpcode.
            if (i > 0 && char.IsUpper(str[i]) && !char.IsUpper(str[i - 1])) text.Append('_');
            text.Append(char.ToLowerInvariant(str[i]));
        }
        return text.ToString();
    }

    /// <summary>UTF-8 with its byte-order mark as a raw deflate stream.</summary>
    public static byte[] ZipString(string content)
    {
        using var zipped = new MemoryStream();
        // The writer must be disposed before ToArray, because only that flushes its buffer and
        // ends the deflate stream. It closes the memory stream as well, whose bytes can still be
        // read.
        using (var writer = new StreamWriter(new DeflateStream(zipped, CompressionLevel.Optimal), Encoding.UTF8))
            writer.Write(content);
        return zipped.ToArray();
    }

    public static string UnzipString(byte[] content)
    {
        // Reverses ZipString; the reader recognises the byte-order mark and leaves it out of the
        // text.
        using var reader = new StreamReader(new DeflateStream(new MemoryStream(content), CompressionMode.Decompress), Encoding.UTF8);
        return reader.ReadToEnd();
    }

    public static Task<byte[]> ZipStringAsync(string content) => Work.Run(() => ZipString(content));

    public static Task<string> UnzipStringAsync(byte[] content) => Work.Run(() => UnzipString(content));
}
