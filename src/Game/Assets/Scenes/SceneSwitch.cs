using Torvik.Quenbar.Assets.Loading;

namespace Torvik.Quenbar.Assets;

/// <summary>
/// Runs one scene switch at a time. Whatever goes wrong, the player can touch again and is offered the main screen.
/// </summary>
public sealed class SceneSwitch
{
    Task _running = Task.CompletedTask;

    /// <summary>Where the running switch leads, or null.</summary>
    public string? Target { get; private set; }

    public bool IsRunning => Target != null;

    /// <summary>A second call for the same scene joins the first; one for another scene waits until the first has ended.</summary>
    public async Task Start(string sceneToUnload, string sceneToLoad, SceneArgs args)
    {
        while (IsRunning)
        {
            if (Target == sceneToLoad) { await _running; return; }
            await _running;
            sceneToUnload = SceneManagerUtility.ActiveSceneName;
        }
        var ended = new TaskCompletionSource();
        (Target, _running) = (sceneToLoad, ended.Task);   // known before it begins: closing windows may already ask for the next one
        await Run(sceneToUnload, sceneToLoad, args);
        ended.SetResult();
    }

    async Task Run(string sceneToUnload, string sceneToLoad, SceneArgs args)
    {
        try
        {
            UITouchController.DisableTouch();   // until the old scene is gone, which resets all blocks
            SceneManagerUtility.SetArgs(sceneToLoad, args);
            Game.Current.Tweens.KillAll();
            await UISystem.Current.Open<LoadingWindow>();
            await Clock.Real.Delay(LoadingWindow.ComingTime);   // the old scene stays until it is covered
            var loading = new LoadingSceneArgs { SceneToLoad = sceneToLoad, SceneToUnload = sceneToUnload };
            SceneManagerUtility.LoadSceneWithArgs(SharedConsts.SceneNameLoading, loading);
            await loading.Completed;
            Target = null;
        }
        catch (Exception error)
        {
            Log.Error($"[Scenes] The switch to '{sceneToLoad}' has failed: {error}");
            SceneManagerUtility.DropArgs(sceneToLoad);
            SceneTransition.CloseLoadingScene();
            UITouchController.Reset();
            Target = null;
            Work.Start(LeadToMainScene, "Scenes");
        }
    }

    static async Task LeadToMainScene()
    {
        await UIWindowHelper.AskAfterFailure("SCENE_FAILED_TIPS", "SCENE_FAILED_MAIN");
        await SceneManagerUtility.LoadSceneWithLoadingScene(SceneManagerUtility.ActiveSceneName, SharedConsts.SceneNameMain);
    }
}
