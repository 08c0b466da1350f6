using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Torvik.Quenbar.Desktop;

/// <summary>The language that the player has set the computer to.</summary>
static class SystemLocale
{
    /// <summary>The environment goes first where it names one; empty when nobody tells.</summary>
    public static string Ask() =>
        new[] { "LC_ALL", "LC_MESSAGES", "LANG" }.Select(Environment.GetEnvironmentVariable)
            .FirstOrDefault(value => !string.IsNullOrEmpty(value))
            ?? Preferred();

    static unsafe string Preferred()
    {
        var count = 0;
        var locales = SDL_GetPreferredLocales(&count);
        try { return count > 0 ? Marshal.PtrToStringUTF8((nint)locales[0]->language) ?? "" : ""; }
        finally { SDL_free(locales); }
    }
}
