using System.Globalization;
using System.Text;

namespace Torvik.Quenbar.Player.Identity;

/// <summary>The rules for a player's name, wherever one is typed or made up.</summary>
public static class ModifyNameController
{
    /// <summary>In bytes of UTF-8, so that one ideograph is a name.</summary>
    public const int MinCharacterNameLength = 3;

    public const int MaxCharacterNameLength = 25;

    /// <summary>Of the written name, in units of the stage.</summary>
    public const int MaxNameWidth = 750;

    public static string? TooShortTips => StringUtils.GetLocalizedString("TIPS_NOT_LESS_CHARACTERS", MinCharacterNameLength);

    /// <summary>Keeps letters and digits of any script, and single blanks behind them.</summary>
    public static string InputValidate(string text) => StringUtils.CorrectInputValue(text, onlyLetterAndDigit: true, canWrap: false);

    /// <summary>Shortens the field's text until it is narrow enough, and returns it.</summary>
    public static string TextWidthLimit(TextInput input)
    {
        while (input.Value.Length > 0 && input.TextWidth > MaxNameWidth)
            input.Value = input.Value[..StringInfo.ParseCombiningCharacters(input.Value)[^1]];
        return input.Value;
    }

    public static bool IsLongEnough(string name) => Encoding.UTF8.GetByteCount(name) >= MinCharacterNameLength;

    public static string GetRandomName() => GameConfig.Current.Get<RandomNameConfig>().QueryRandomName();
}
