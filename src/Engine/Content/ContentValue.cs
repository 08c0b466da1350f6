/*
 * Turns the text of authored files into typed values. Read compares the wanted type with those it
 * knows and hands the text to the matching parser; for a list it splits the text and calls itself
 * for each part, and MakeList then builds the array or list. Numbers are parsed with the invariant
 * culture, so a file reads alike on every computer. Text that does not fit ends in a
 * FormatException.
 */
using System.Collections;
using System.Globalization;

namespace Torvik.Quenbar.Engine.Content;

/// <summary>Reads the values of authored files: numbers, colours, places, names of an enum, lists with commas.</summary>
public static class ContentValue
{
    /// <summary>The class of a list's elements, or null for no list.</summary>
    public static Type? ElementOf(Type type) =>
        type.IsArray ? type.GetElementType()
        : type.IsGenericType && type.GetGenericTypeDefinition() is { } open && (open == typeof(List<>) || open == typeof(IReadOnlyList<>))
            ? type.GetGenericArguments()[0]
        : null;

    /// <exception cref="FormatException">The text is no such value; the message says what would be.</exception>
    public static object Read(Type type, string text)
    {
        // An int? is read as an int; no text is turned into null here.
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(string)) return text;
        if (type == typeof(bool)) return Flag(text);
        // Only a leading sign is allowed: "-5" passes, while " 5", "5.0" and "1,000" are refused.
        if (type == typeof(int))
            return int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var whole)
                ? whole
                : throw Wrong(text, "a whole number");
        if (type == typeof(long))
            return long.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var large)
                ? large
                : throw Wrong(text, "a whole number");
        if (type == typeof(float)) return Number(text);
        if (type == typeof(double)) return (double)Number(text);
        if (type == typeof(Color)) return Color.TryParse(text, out var colour) ? colour : throw Wrong(text, "a colour like #ff9933");
        if (type == typeof(Vector2)) return Pair(text);
        if (type == typeof(Vector3))
            return Numbers(text) switch
            {
                [var x, var y] => new Vector3(x, y, 0),
                [var x, var y, var z] => new Vector3(x, y, z),
                _ => throw Wrong(text, "two or three numbers")
            };
        if (type == typeof(Box))
            return Numbers(text) is [var left, var top, var right, var bottom]
                ? new Box(left, top, right, bottom)
                : throw Wrong(text, "four numbers");
        // Hyphens are dropped and case is ignored, so "top-left" finds a member TopLeft.
        if (type.IsEnum)
            return Enum.TryParse(type, text.Replace("-", ""), ignoreCase: true, out var member)
                ? member
                : throw Wrong(text, "one of " + string.Join(", ", Enum.GetNames(type)));
        if (ElementOf(type) is { } element) return ReadList(type, element, text);
        throw new FormatException($"a {type.Name} cannot be written as text");
    }

    static IList ReadList(Type type, Type element, string text)
    {
        // Places hold commas themselves, so their lists part them with spaces.
        var separator = element == typeof(Vector2) || element == typeof(Vector3) || element == typeof(Box) ? ' ' : ',';
        // Empty parts vanish, so an empty text gives an empty list. Among places "1,2 3,4" is two
        // pairs, but "1, 2" breaks into "1," and "2" and fails.
        var parts = text.Split(separator, StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        return MakeList(type, element, [.. parts.Select(part => Read(element, part))]);
    }

    public static IList MakeList(Type type, Type element, IReadOnlyList<object?> values)
    {
        // A List also serves where an IReadOnlyList is wanted.
        var list = type.IsArray
            ? Array.CreateInstance(element, values.Count)
            : (IList)Activator.CreateInstance(typeof(List<>).MakeGenericType(element))!;
        for (var i = 0; i < values.Count; i++)
        {
            // An array has its full length from the start and refuses Add; a new list is empty and
            // has no index to set.
            if (type.IsArray) list[i] = values[i];
            else list.Add(values[i]);
        }
        return list;
    }

    public static bool Flag(string text) => bool.TryParse(text, out var yes) ? yes : throw Wrong(text, "true or false");

    /// <summary>
    /// Exponents and outer spaces are accepted, but no thousands separators: the comma is left to
    /// part numbers.
    /// </summary>
    public static float Number(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : throw Wrong(text, "a number");

    /// <summary>Two numbers, or one for both.</summary>
    public static Vector2 Pair(string text) =>
        Numbers(text) switch { [var both] => new(both), [var x, var y] => new(x, y), _ => throw Wrong(text, "two numbers") };

    /// <summary>
    /// Empty parts are kept, so "1,,2" fails instead of passing as two numbers.
    /// </summary>
    static float[] Numbers(string text) => [.. text.Split(',').Select(Number)];

    /// <summary>
    /// Returns the exception instead of throwing it, so that callers can throw inside an
    /// expression.
    /// </summary>
    static FormatException Wrong(string text, string wanted) => new($"'{text}' is not {wanted}");
}
