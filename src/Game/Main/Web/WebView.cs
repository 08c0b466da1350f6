namespace Torvik.Quenbar.Main;

public enum EWebType
{
    EWT_TermsOfService = 4,
    EWT_PrivacyPolicy = 5,
    EWT_Questionnaire = 6,
    EWT_SocialFollow = 7,
}

/// <summary>Shows a page in the system's browser: one with an https address, or one of the game's own by its file name.</summary>
public static class WebView
{
    const string PageEnding = ".html";

    /// <summary>Below the built content.</summary>
    const string PagesFolder = "Pages";

    /// <param name="closeCallback">Called at once: the game does not hear when the browser closes.</param>
    public static void OpenWebView(string webUrl, Action? closeCallback)
    {
        try
        {
            if (webUrl.EndsWith(PageEnding, StringComparison.Ordinal) && webUrl == Path.GetFileName(webUrl)) OpenOwnPage(webUrl);
            else LinkUtils.Open(webUrl);
        }
        catch (Exception error) when (DataFolder.IsDiskError(error)) { Log.Warning($"[WebView] {error.Message}"); }
        closeCallback?.Invoke();
    }

    /// <summary>The browser opens a copy in the data folder, with the page's picture and script.</summary>
    static void OpenOwnPage(string page)
    {
        var (installed, data) = (new DataFolder(Path.Combine(Game.Current.Content.Folder, PagesFolder)), Game.Current.Data);
        if (!installed.Exists(page)) throw new FileNotFoundException($"The game has no page '{page}'");
        foreach (var ending in (string[])[".jpg", ".js", PageEnding])
            if (installed.Read(Path.ChangeExtension(page, ending)) is { } bytes) data.Write(Path.ChangeExtension(page, ending), bytes);
        Game.Current.Get<LinkUtils.Opener>().Open(new(Path.Combine(data.Root, page)));
    }
}

public static class WebViewManager
{
    /// <summary>No kind of page has an address, so nothing opens and nobody is called.</summary>
    public static void OpenWebInGame(EWebType webType, Action? closeCallback) { }
}
