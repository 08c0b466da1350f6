namespace Torvik.Quenbar.Main;

public sealed class MainSceneControllerArgs : SceneArgs;

/// <summary>The street in front of the restaurants, where everything begins.</summary>
[SceneController(SharedConsts.SceneNameMain)]
public sealed class MainSceneController : AbstractSceneController<MainSceneController, MainSceneControllerArgs>
{
    public const string MainWindow = "MainWindow";

    public override async Task BuildScene()
    {
        DispatchBuildProgress(0.3f);
        await UISystem.Open<object?>(MainWindow, null);
        DispatchBuildProgress(1);
    }
}
