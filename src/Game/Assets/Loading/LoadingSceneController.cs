namespace Torvik.Quenbar.Assets.Loading;

public sealed class LoadingSceneArgs : SceneArgs
{
    readonly TaskCompletionSource _completed = new();

    public string SceneToLoad { get; init; } = "";

    public string SceneToUnload { get; init; } = "";

    /// <summary>The switch has ended, or has failed with the error that this brings.</summary>
    public Task Completed => _completed.Task;

    public void Complete(Exception? error = null)
    {
        if (error == null) _completed.TrySetResult();
        else _completed.TrySetException(error);
    }
}

/// <summary>Stands between two scenes and exchanges them; the new one's arrival is its own end.</summary>
[SceneController(SharedConsts.SceneNameLoading)]
public sealed class LoadingSceneController : AbstractSceneController<LoadingSceneController, LoadingSceneArgs>
{
    public LoadingSceneController() => LoadSceneByAwake = true;

    protected override void RegisterMessages() { }

    public override async Task BuildScene()
    {
        try
        {
            using (var transition = new SceneTransition()) await transition.TransitScene(Args.SceneToUnload, Args.SceneToLoad);
            Log.Info("正在加载的场景 " + Args.SceneToLoad);
            Args.Complete();
        }
        catch (Exception error) { Args.Complete(error); }
    }
}
