using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace Torvik.Quenbar.Common.Utilities;

/// <summary>The texts that players see and type.</summary>
public static partial class StringUtils
{
    static readonly string[] SizeUnits = ["B", "KB", "MB", "GB", "TB", "PB", "EB", "ZB", "YB"];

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
        if (string.IsNullOrWhiteSpace(text)) text = str;
        return args.Length > 0 ? string.Format(CultureInfo.InvariantCulture, text, args) : text;
    }

    /// <summary>1536 is "1.5 KB".</summary>
    /// <param name="unit">0 when the size is in bytes, 1 in kilobytes and so on.</param>
    public static string FormatFileSize(double size, int unit = 0)
    {
        for (; size >= 1024; unit++) size /= 1024;
        return string.Format(CultureInfo.InvariantCulture, "{0:G4} {1}", size, SizeUnits[unit]);
    }

    public static string IntToRoman(int number)
    {
        if (number is < 1 or > 3999) throw new ArgumentOutOfRangeException(null, "Number must be between 1 and 3999.");
        var text = new StringBuilder();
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
        for (var i = 0; i < inputValue.Length; i++)
        {
            var letter = inputValue[i];
            var keep = char.IsWhiteSpace(letter)
                ? text.Length > 0 && !char.IsWhiteSpace(inputValue[i - 1])
                : !onlyLetterAndDigit || char.IsLetterOrDigit(letter);
            if (keep) text.Append(letter);
        }
        return canWrap ? text.ToString() : text.Replace("\n", "").ToString();
    }

    [GeneratedRegex(@"^(-|-?[0-9]*\.?[0-9]+)\z")]
    private static partial Regex Number();
}
