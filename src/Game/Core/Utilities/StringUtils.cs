using System.Globalization;

namespace Torvik.Quenbar.Common.Utilities;

public static partial class StringUtils
{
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
}
