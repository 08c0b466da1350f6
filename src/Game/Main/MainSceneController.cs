namespace Torvik.Quenbar.Main;

public sealed class MainSceneControllerArgs : SceneArgs;

/// <summary>The street in front of the restaurants, where everything begins.</summary>
[SceneController(SharedConsts.SceneNameMain)]
public sealed class MainSceneController : AbstractSceneController<MainSceneController, MainSceneControllerArgs>
{
    const string MainWindow = "MainWindow";

    public override async Task BuildScene()
    {
        DispatchBuildProgress(0.3f);
        if (UIViewManager.HasClass(MainWindow)) await UISystem.Open<object?>(MainWindow, null);
        else await UISystem.Open<HostWindow>();
        DispatchBuildProgress(1);
    }
}
