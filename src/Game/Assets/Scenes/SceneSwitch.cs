using Torvik.Quenbar.Assets.Loading;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Assets;

/// <summary>
/// Runs one scene switch at a time, and takes the jumps that are sent meanwhile. Whatever goes wrong, the player can touch
/// again and is offered the main screen.
/// </summary>
public sealed class SceneSwitch
{
    sealed class Jump(string target, Func<Task> run)
    {
        public string Target { get; } = target;

        public Func<Task> Run { get; } = run;

        public TaskCompletionSource Ended { get; } = new(TaskCreationOptions.RunContinuationsAsynchronously);

        /// <summary>Its scene has begun to read the save: who jumps there now wants it built anew.</summary>
        public bool IsBuilding { get; set; }
    }

    const float MusicFalls = 0.3f;

    readonly Queue<Jump> _jumps = new();   // the first is under way

    /// <summary>Where the running switch leads, or null.</summary>
    public string? Target => _jumps.TryPeek(out var jump) ? jump.Target : null;

    public bool IsRunning => _jumps.Count > 0;

    /// <summary>Behind the loading screen. A switch that has to wait leaves whatever scene stands by then.</summary>
    public Task Start(string sceneToUnload, string sceneToLoad, SceneArgs args)
    {
        var waits = IsRunning;
        return Start(sceneToLoad, () => Run(waits ? SceneManagerUtility.ActiveSceneName : sceneToUnload, sceneToLoad, args));
    }

    /// <summary>Joins a switch to the same scene whose build has not begun; else runs after all the earlier ones.</summary>
    public Task Start(string sceneToLoad, Func<Task> run)
    {
        if (_jumps.FirstOrDefault(jump => jump.Target == sceneToLoad && !jump.IsBuilding) is { } same) return same.Ended.Task;
        var added = new Jump(sceneToLoad, run);
        _jumps.Enqueue(added);
        if (_jumps.Count == 1) Work.Start(RunAll, "Scenes");
        return added.Ended.Task;
    }

    /// <summary>The scene under way is about to be built.</summary>
    public void OnBuildBegins()
    {
        if (_jumps.TryPeek(out var jump)) jump.IsBuilding = true;
    }

    async Task RunAll()
    {
        using var events = new EventGroup();
        events.Listen<SceneEventDefine.JumpScene>(message =>
            Work.Start(SceneManagerUtility.LoadSceneWithLoadingScene(SceneManagerUtility.ActiveSceneName, message.Name), "Scenes"));
        while (_jumps.TryPeek(out var jump))
        {
            try
            {
                await jump.Run();
                jump.Ended.SetResult();
            }
            catch (Exception error) { jump.Ended.SetException(error); }
            _jumps.Dequeue();
        }
    }

    static async Task Run(string sceneToUnload, string sceneToLoad, SceneArgs args)
    {
        try
        {
            BGMManager.Instance.DieAway(MusicFalls);
            UITouchController.DisableTouch();   // until the old scene is gone, which resets all blocks
            SceneManagerUtility.SetArgs(sceneToLoad, args);
            Game.Current.Tweens.KillAll();
            await UISystem.Current.Open<LoadingWindow>();
            await Clock.Real.Delay(LoadingWindow.ComingTime);   // the old scene stays until it is covered
            var loading = new LoadingSceneArgs { SceneToLoad = sceneToLoad, SceneToUnload = sceneToUnload };
            SceneManagerUtility.LoadSceneWithArgs(SharedConsts.SceneNameLoading, loading);
            await loading.Completed;
        }
        catch (Exception error)
        {
            Mistakes.Report($"[Scenes] The switch to '{sceneToLoad}' has failed: {error}");
            SceneManagerUtility.DropArgs(sceneToLoad);
            SceneTransition.CloseLoadingScene();
            UITouchController.Reset();
            Work.Start(LeadToMainScene, "Scenes");
        }
    }

    static async Task LeadToMainScene()
    {
        await UIWindowHelper.AskAfterFailure("SCENE_FAILED_TIPS", "SCENE_FAILED_MAIN");
        await SceneManagerUtility.LoadSceneWithLoadingScene(SceneManagerUtility.ActiveSceneName, SharedConsts.SceneNameMain);
    }
}
