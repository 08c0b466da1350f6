using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Torvik.Quenbar.Desktop;

/// <summary>The language that the player has set the computer to, and his country.</summary>
static class SystemLocale
{
    /// <summary>For example "de_AT.UTF-8" or "de_AT". The environment goes first where it names one; empty when nobody tells.</summary>
    public static string Ask() =>
        new[] { "LC_ALL", "LC_MESSAGES", "LANG" }.Select(Environment.GetEnvironmentVariable)
            .FirstOrDefault(value => !string.IsNullOrEmpty(value))
            ?? Preferred();

    static unsafe string Preferred()
    {
        var count = 0;
        var locales = SDL_GetPreferredLocales(&count);
        try
        {
            if (count == 0) return "";
            var first = locales[0];
            return first->country == null ? Text(first->language) : $"{Text(first->language)}_{Text(first->country)}";
        }
        finally { SDL_free(locales); }
    }

    static unsafe string Text(byte* letters) => Marshal.PtrToStringUTF8((nint)letters) ?? "";
}
