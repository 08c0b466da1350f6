using System.Diagnostics;

namespace Torvik.Quenbar.Common.Utilities;

/// <summary>Links that lead into the game and out of it.</summary>
public static class LinkUtils
{
    /// <summary>The host of a link, with its port when that is unusual; empty for anything else.</summary>
    public static string ExtractDeepLinkPath(string? deepLink) =>
        Uri.TryCreate(deepLink, UriKind.Absolute, out var link) ? link.Authority : "";

    /// <summary>What follows the link's question mark; empty for anything else.</summary>
    public static string ExtractDeepLinkQuery(string? deepLink) =>
        Uri.TryCreate(deepLink, UriKind.Absolute, out var link) ? link.Query.TrimStart('?') : "";

    /// <summary>
    /// A value of the link's query, several joined by commas; null when the query lacks it, empty for anything but a link.
    /// </summary>
    public static string? ExtractDeepLinkQueryParameter(string? deepLink, string? queryParamName)
    {
        if (queryParamName.IsNullOrEmpty() || !Uri.TryCreate(deepLink, UriKind.Absolute, out var link)) return "";
        var values = link.Query.TrimStart('?').Split('&')
            .Select(part => part.Split('=', 2).Select(text => Uri.UnescapeDataString(text.Replace('+', ' '))).ToArray())
            .Where(part => part.Length == 2 && part[0].EqualsFastIgnoreCase(queryParamName))
            .Select(part => part[1]).ToList();
        return values.Count == 0 ? null : string.Join(',', values);
    }

    /// <summary>
    /// Opens a page or a mail outside the game. The system could start programs this way, so nothing else is let through.
    /// </summary>
    public static bool Open(string link)
    {
        if (!Uri.TryCreate(link, UriKind.Absolute, out var uri) || (uri.Scheme != Uri.UriSchemeHttps && uri.Scheme != Uri.UriSchemeMailto))
        {
            Log.Warning("[LinkUtils] This is no page and no mail address, so it is not opened");
            return false;
        }
        Game.Current.Get<Opener>().Open(uri);
        return true;
    }

    /// <summary>Hands links to the system. A stepped game only remembers them.</summary>
    public sealed class Opener
    {
        public Uri? LastOpened { get; private set; }

        public void Open(Uri link)
        {
            LastOpened = link;
            if (Game.Current.Options.Deterministic) return;
            try { Process.Start(new ProcessStartInfo(link.AbsoluteUri) { UseShellExecute = true })?.Dispose(); }
            catch (Exception error) { Log.Warning($"[LinkUtils] The system opens no links: {error.Message}"); }
        }
    }
}
