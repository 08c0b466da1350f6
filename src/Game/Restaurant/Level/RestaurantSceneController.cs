using Torvik.Quenbar.Main;

namespace Torvik.Quenbar.Restaurant.Level;

public sealed class RestaurantSceneArgs : SceneArgs;

/// <summary>The kitchen in which levels are played. It is still empty: a button leads back.</summary>
[SceneController(SharedConsts.SceneNameGameScene)]
public sealed class RestaurantSceneController : AbstractSceneController<RestaurantSceneController, RestaurantSceneArgs>
{
    public override async Task BuildScene()
    {
        DispatchBuildProgress(0.1f);
        await UISystem.Open<HostWindow>();
        DispatchBuildProgress(1);
    }
}
