/*
 * Shows how the game fetches content, by means of a PatchServer that offers renewed folders to the
 * game. Each exhibit sets up that server before it loads the start scene, because the game looks
 * for patches from there on.
 */
using Torvik.Quenbar.Restaurant.Screens;
using Torvik.Quenbar.Server;

namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>Content that has to be fetched first.</summary>
public static class Downloads
{
    public const string Kitchen = "Assets/Game/Restaurants/Restaurant_26000001/Prefabs/Kitchen/";

    [Exhibit("Downloads/At the start")]
    public static void AtTheStart(Showcase show)
    {
        new PatchServer().Renew("Assets/Game/Audio/Sounds/G").Renew("Tables/").Serve(show.Game);
        SceneManagerUtility.LoadScene(SharedConsts.SceneNameGameStart);
        // Waits for more than 12 downloads so that the picture shows progress, and for the loading
        // view to be on top.
        show.Until(() => PatchManager.Instance.DownLoader?.CurrentDownloadCount > 12 && UISystem.Current.GetTopWindow() is ILoadingView);
        show.Shot();
        show.Until<IMainWindow>();
    }

    [Exhibit("Downloads/A restaurant")]
    public static void ARestaurant(Showcase show)
    {
        new PatchServer().Renew("Assets/Game/Restaurants/Restaurant_26000001/").Serve(show.Game);
        SceneManagerUtility.LoadScene(SharedConsts.SceneNameGameStart);
        show.Until<IMainWindow>();
        show.Await(UISystem.Current.Open<DownloadWindow>());
        show.Run(0.6).Shot("offer");
        // Leaves the offer without accepting it, so the restaurant is still missing when play is
        // tapped below.
        show.Game.Pointers.Key("Escape");
        show.Until<IMainWindow>();
        // With mobile data simulated, play leads to a question before the download.
        NetworkHelper.Simulated = NetworkReachability.CarrierData;
        show.Tap("BtnPlay").Until<PreparationWindow>();
        show.Tap("BtnPlay").Until<NoWifiDownloadWindow>();
        show.Shot("question").Tap("BtnYes").Until<DownloadWindow>();
        show.Run(0.4).Shot("running").Until<PreparationWindow>();
        show.Await(UISystem.Current.Open<DownloadWindow>());
        show.Run(0.6).Shot("nothing");
    }
}
