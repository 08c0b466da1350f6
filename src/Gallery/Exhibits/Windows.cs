using Torvik.Quenbar.Assets.Loading;
using Torvik.Quenbar.EventDefine;

namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>The start, the loading screen and the windows that every feature shares.</summary>
public static class Windows
{
    [Exhibit("Windows/Start")]
    public static void Start(Showcase show)
    {
        SceneManagerUtility.LoadScene(SharedConsts.SceneNameGameStart);
        show.Run(0.02).Strip("comes", 0.4);
        show.Run(0.3).Shot("splash");
        Until(show, () => UISystem.Find()?.GetTopWindow() is ILoadingView);
        show.Run(0.3).Shot("window");
        Until(show, () => UISystem.Current.GetTopWindow() is IMainWindow);
        show.Run(0.5).Shot("main");
    }

    [Exhibit("Windows/Loading")]
    public static void Loading(Showcase show)
    {
        Open<LoadingWindow>(show);
        SceneEventDefine.LoadingBarProgressUpdate.SendEventMessage(0.62f, true);
        show.Run(0.7).Shot();
        show.Strip("letters", 1, new(0, 560, 1080, 860));
    }

    /// <summary>The window service with its packages, as the boot leaves it.</summary>
    static void Prepare(Showcase show)
    {
        if (UISystem.Find() == null) PersistentObjectLocator.Register(new UISystem());
        Work.Start(UISystem.Current.Initialize, nameof(Windows));
        show.Run(0.05);
    }

    static void Open<T>(Showcase show) where T : UIWindowView => Open<T, object?>(show, null);

    static void Open<T, U>(Showcase show, U data) where T : UIWindowView
    {
        Prepare(show);
        Work.Start(() => UISystem.Current.Open<T, U>(data), typeof(T).Name);
        show.Run(0.05);
    }

    static void Until(Showcase show, Func<bool> ready, double seconds = 10)
    {
        for (var left = seconds; left > 0 && !ready(); left -= 1 / 60.0) show.Run(1 / 60.0);
        if (!ready()) Log.Error("What was to be shown did not come");
    }
}
