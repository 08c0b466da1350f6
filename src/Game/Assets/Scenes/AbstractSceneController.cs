namespace Torvik.Quenbar.Assets;

/// <summary>
/// Builds one scene. A class with a <see cref="SceneControllerAttribute"/> is all that a scene needs: it is found by the
/// scene's name and gets what the jump handed over.
/// </summary>
public abstract class AbstractSceneController<TController, TArgs> : SceneComponent, ISceneBuilder where TArgs : SceneArgs, new()
{
    /// <summary>Builds the scene by itself instead of leaving that to the switch which brings it in.</summary>
    public bool LoadSceneByAwake { get; set; }

    /// <summary>Where its last jump led.</summary>
    public string SceneToLoad { get; private set; } = "";

    public TArgs Args { get; private set; } = null!;

    protected static UISystem UISystem => UISystem.Current;

    protected static GameSave GameSave => GameSave.Current;

    protected override void OnCreate()
    {
        Args = SceneManagerUtility.GetArgs<TArgs>(GetType());
        SceneManagerUtility.RegisterSceneControllerType(GetType());
        RegisterMessages();
        Start(LoadScene);   // it may unload its own scene half way
    }

    protected override void OnDestroy() => UnregisterMessages();

    public abstract Task BuildScene();

    /// <param name="sceneName">The scene that has come, or empty when this controller built itself.</param>
    public virtual void OnLoadingCompleted(string sceneName) { }

    protected virtual void RegisterMessages()
    {
        Listen<SceneEventDefine.JumpScene>(message =>
        {
            if (!Game.Current.Get<SceneSwitch>().IsRunning) JumpScene(message.Name);   // a running switch listens itself
        });
        Listen<SceneEventDefine.SceneLoadCompleted>(message => OnLoadingCompleted(message.Name));
    }

    protected virtual void UnregisterMessages() => StopListening();

    /// <summary>Leaves for another scene, behind the loading screen.</summary>
    public void JumpScene(string sceneToLoad)
    {
        SceneToLoad = sceneToLoad;
        var sceneToUnload = SceneManagerUtility.ActiveSceneName;
        Work.Start(() => SceneManagerUtility.LoadSceneWithLoadingScene(sceneToUnload, sceneToLoad), "Scenes");
    }

    /// <param name="progress">How far the building has come, 0 to 1.</param>
    protected static void DispatchBuildProgress(float progress) =>
        SceneEventDefine.BuildSceneProgressUpdate.SendEventMessage(progress, false);

    protected static bool IsLoadingByLoadingScene() => SceneManagerUtility.ActiveSceneName == SharedConsts.SceneNameLoading;

    public async Task LoadScene()
    {
        if (!LoadSceneByAwake || IsLoadingByLoadingScene()) return;
        await TryBootStrap();
        await BuildScene();
        OnLoadingCompleted("");
    }

    protected static async Task TryBootStrap()
    {
        if (Game.Current.World.FindComponent<BootStrap>() == null) return;
        if (!BootStrap.HasBegun) await Clock.Real.Frames(2);   // the player sees the scene's picture before the heavy work begins
        await BootStrap.Boot();
    }
}
