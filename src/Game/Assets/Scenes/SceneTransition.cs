/*
 * Takes the game from one scene to another, behind the loading screen or directly, and announces
 * the steps as messages. In TransitScene the stages raise _reached, and so do the builder's own
 * progress messages; a loop started by the constructor lets _shown follow it frame by frame and
 * sends it to the bar. The order is fixed: the controller registers itself while its scene loads,
 * and only then can BuildScene find it. Dispose ends the listening.
 */
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Assets;

/// <summary>One way from a scene to the next, with its progress.</summary>
public sealed class SceneTransition : IDisposable, IOwner
{
    /// <summary>
    /// The order counts: each value is the index of its share in ProgressWeight, so a new stage
    /// needs a weight at the same place, and the weights should still add up to 1.
    /// </summary>
    enum LoadingStage { UnloadPreviousScene, UnloadPreviousUnusedAssets, LoadNextScene, BuildNextScene, UnloadLoadingScene }

    /// <summary>What each stage takes of the bar.</summary>
    static readonly float[] ProgressWeight = [0.2f, 0.2f, 0.3f, 0.2f, 0.1f];

    /// <summary>
    /// The bar is seen to grow, however fast the scenes change: a loading screen that only flashes is unpleasant. Seconds.
    /// </summary>
    const float LeastTime = 0.5f;

    readonly EventGroup _eventGroup = new();
    /// <summary>
    /// How far the work has come, and how far the bar has; both run from 0 to 1 and do not fall.
    /// </summary>
    float _reached, _shown;

    public SceneTransition()
    {
        _eventGroup.Listen<SceneEventDefine.BuildSceneProgressUpdate>(message =>
            UpdateLoadingProgress(LoadingStage.BuildNextScene, message.Progress));
        Work.Start(ShowProgress, nameof(SceneTransition));
    }

    public bool IsAlive { get; private set; } = true;

    /// <summary>Behind the loading screen, which goes when the new scene stands.</summary>
    public async Task TransitScene(string sceneToUnload, string sceneToLoad)
    {
        SEManager.Instance.Stop();
        await ReleaseResources();
        await UnloadScene(sceneToUnload);
        // Closes the first two stages in one step: 0.2 + 0.2 puts the bar's goal at 0.4.
        UpdateLoadingProgress(LoadingStage.UnloadPreviousUnusedAssets, 1);
        UISystem.Current.DestroyAllWindows();   // again: the old scene may have opened one in its last frames
        UITouchController.Reset();
        await LoadScene(sceneToLoad);
        await BuildScene(sceneToLoad);
        SceneEventDefine.SceneBuildCompleted.SendEventMessage(sceneToLoad);
        UpdateLoadingProgress(LoadingStage.UnloadLoadingScene, 1);
        // Lets the bar fill up before the loading scene is taken away.
        await Clock.Real.Until(() => _shown >= _reached);
        await UnloadScene(SharedConsts.SceneNameLoading);
        await Clock.Real.Frames(2);
        SceneEventDefine.SceneLoadCompleted.SendEventMessage(sceneToLoad);
    }

    /// <summary>The start scene alone goes over into the next one by itself.</summary>
    public async Task TransitSceneWithoutLoadingScene(string sceneToUnload, string sceneToLoad)
    {
        SEManager.Instance.Stop();
        // Here the new scene is loaded and built while the old one still stands, as no loading
        // screen covers a gap.
        await LoadScene(sceneToLoad);
        await BuildScene(sceneToLoad);
        SceneEventDefine.SceneBuildCompleted.SendEventMessage(sceneToLoad);
        Unload(sceneToUnload);
        SceneEventDefine.SceneUnloadCompleted.SendEventMessage(sceneToUnload);
        await Clock.Real.Frames(2);
        SceneEventDefine.SceneLoadCompleted.SendEventMessage(sceneToLoad);
    }

    static async Task ReleaseResources()
    {
        UISystem.Current.DestroyAllWindows();
        await Clock.Real.NextFrame();
        await Clock.Real.NextFrame();
        AssetsManager.Instance.Release();
        await Clock.Real.NextFrame();
    }

    static async Task UnloadScene(string sceneToUnload)
    {
        Unload(sceneToUnload);
        await Clock.Real.NextFrame();
        SceneEventDefine.SceneUnloadCompleted.SendEventMessage(sceneToUnload);
    }

    async Task LoadScene(string sceneToLoad)
    {
        await Clock.Real.NextFrame();
        SceneManagerUtility.LoadScene(sceneToLoad);
        UpdateLoadingProgress(LoadingStage.LoadNextScene, 1);
    }

    async Task BuildScene(string sceneToLoad)
    {
        // Throws if no controller has registered for this scene, which ends the switch as failed.
        var type = SceneManagerUtility.GetSceneControllerType(sceneToLoad);
        var builder = Game.Current.World.FindComponents<ISceneBuilder>(evenInactive: true).First(type.IsInstanceOfType);
        // Must precede the build: from here on a jump to the same scene is queued as a new one
        // instead of joining this one.
        Game.Current.Get<SceneSwitch>().OnBuildBegins();
        await builder.BuildScene();
        UpdateLoadingProgress(LoadingStage.BuildNextScene, 1);
    }

    /// <summary>After a failed switch: the loading screen goes with its scene.</summary>
    public static void CloseLoadingScene()
    {
        Unload(SharedConsts.SceneNameLoading);
        SceneEventDefine.SceneUnloadCompleted.SendEventMessage(SharedConsts.SceneNameLoading);
    }

    static void Unload(string name)
    {
        // A scene that is not loaded is passed over, so CloseLoadingScene also works when the
        // switch failed before the loading scene came.
        if (Game.Current.World.Find(name) is { } scene) Game.Current.World.Unload(scene);
    }

    /// <summary>
    /// A stage adds its share to the full shares before it: half of BuildNextScene gives 0.5 * 0.2
    /// + 0.7 = 0.8. The maximum keeps a late report of an earlier stage from pulling the bar back.
    /// </summary>
    void UpdateLoadingProgress(LoadingStage loadingStage, float progress) =>
        _reached = Math.Max(
            _reached, Math.Clamp(progress, 0, 1) * ProgressWeight[(int)loadingStage] + ProgressWeight.Take((int)loadingStage).Sum());

    async Task ShowProgress()
    {
        // The first send puts the bar at 0. The loop has no exit of its own; it waits as this
        // owner, whose IsAlive Dispose turns false.
        for (SendProgress(); ; await Clock.Real.NextFrame(this))
        {
            if (_shown >= _reached) continue;
            // A frame of 0.1 s moves the bar by at most 0.1 / 0.5 = 0.2, so a full run takes about
            // half a second or longer.
            _shown = Math.Min(_reached, _shown + Clock.Real.Delta / LeastTime);
            SendProgress();
        }
    }

    void SendProgress() => SceneEventDefine.LoadingBarProgressUpdate.SendEventMessage(_shown, true);

    public void Dispose()
    {
        IsAlive = false;
        _eventGroup.Dispose();
    }
}
