using Torvik.Quenbar.EventDefine;

namespace Torvik.Quenbar.Server.Start;

public sealed class GameStartSceneArgs : SceneArgs;

/// <summary>The first scene: splash picture, start window with its bar, login, and on to the main scene.</summary>
[SceneController(SharedConsts.SceneNameGameStart)]
public sealed class GameStartSceneController : AbstractSceneController<GameStartSceneController, GameStartSceneArgs>
{
    const float SplashTime = 1;
    const float SlideTime = 0.3f;
    const float SlideWay = 1;            // world units
    const float LoginTick = 0.5f;
    const float LongestLogin = 30;
    const float LoginCap = 0.9f;

    /// <summary>The splash is on the screen while the game boots, so that time counts towards its second.</summary>
    readonly double _splashEnd = Clock.Real.Now + SplashTime;

    float _currentProgress;

    public GameStartSceneController() => LoadSceneByAwake = true;

    /// <summary>Its child "Image" slides in.</summary>
    public SceneObject? SplashImage { get; set; }

    public override async Task BuildScene()
    {
        await ShowSplashImage();
        await RepeatUntilDone(async () =>
        {
            await UISystem.Open<GameStartWindow>();
            if (SplashImage != null) SplashImage.IsActive = false;
            await CheckPatch();
            UpdateProgressBar(0, true);
            await Login();
            await FinishPatch();
        });
    }

    async Task ShowSplashImage()
    {
        if (SplashImage?.Find("Image") is { } image)
        {
            var place = image.Position;
            _ = Tween.Value(place.Y - SlideWay, place.Y, SlideTime, y => image.Position = place with { Y = y }).SetTarget(image);
            _ = Tween.Value(0f, 1f, SlideTime, alpha => image.Alpha = alpha).SetTarget(image);
        }
        await Clock.Game.Delay(SlideTime, this);
        await Clock.Real.Until(() => Clock.Real.Now >= _splashEnd, this);
    }

    /// <summary>The start goes on whether the player accepts the download or not.</summary>
    static async Task CheckPatch()
    {
        await AssetUpdateHelper.Instance.TryUpdateCatalog();
        if (ContentPackage.Current is { } package) await package.FindWhole();
        if (PatchManager.Instance.CheckGameStartUpdateAssetLack()) await PatchManager.Instance.CheckGameStartUpdateAsset();
        await PersistentObjectsLoader.CheckRefreshPersistentObjects();
    }

    /// <summary>The download runs beside the login, but the street is built from the files that it brings.</summary>
    static async Task FinishPatch()
    {
        await Clock.Game.Until(() => !PatchManager.Instance.IsRunning);
        await PersistentObjectsLoader.CheckRefreshPersistentObjects();
    }

    void UpdateProgressBar(float value, bool isForce)
    {
        SceneEventDefine.GameStartProgressUpdate.SendEventMessage(value, isForce);
        _currentProgress = value;
    }

    /// <summary>The bar creeps on while the login takes its time; a login that never answers is given up.</summary>
    async Task Login()
    {
        var login = UserLogin.Instance.IsBackendLoggedIn ? Task.CompletedTask : UserLogin.Instance.Login();
        for (var waited = 0f; !login.IsCompleted && waited < LongestLogin; waited += LoginTick)
        {
            var tick = Clock.Game.Now + LoginTick;
            await Clock.Game.Until(() => login.IsCompleted || Clock.Game.Now >= tick - 1e-6, this);
            var step = waited <= 2 ? 0.1f : waited <= 6 ? 0.05f : 0.02f;
            UpdateProgressBar(Math.Min(LoginCap, _currentProgress + step), false);
        }
        if (login.IsFaulted) Log.Error($"[GameStart] {login.Exception}");
        GeneralEventDefine.BackendLoginCompleted.SendEventMessage();
    }

    public override void OnLoadingCompleted(string sceneName)
    {
        if (sceneName.Length == 0) Work.Start(LoadMainScene, nameof(GameStartSceneController));   // outlives this scene
    }

    static async Task ShowProgressSelectionIfNeeded()
    {
        if (!SaveFileSynchronizer.Instance.NeedToShowProgressWindow) return;
        var chosen = new TaskCompletionSource();
        await SaveFileSynchronizer.Instance.OpenProgressReplaceWindow(() => chosen.TrySetResult(), isCanImmediateUseServerData: true);
        await chosen.Task;
    }

    async Task LoadMainScene()
    {
        await RepeatUntilDone(ShowProgressSelectionIfNeeded);
        UpdateProgressBar(1, false);
        await Game.Current.Get<SceneSwitch>().Start(SharedConsts.SceneNameMain, () => RepeatUntilDone(BuildMainScene));
    }

    static async Task BuildMainScene()
    {
        var world = Game.Current.World;
        if (world.Find(SharedConsts.SceneNameMain) is { } failed)
        {
            UISystem.DestroyAllWindows();
            world.Unload(failed);
        }
        using var transition = new SceneTransition();
        await transition.TransitSceneWithoutLoadingScene(SharedConsts.SceneNameGameStart, SharedConsts.SceneNameMain);
    }

    /// <summary>After each failure the player chooses between another try and leaving the game.</summary>
    static async Task RepeatUntilDone(Func<Task> steps)
    {
        while (true)
        {
            try
            {
                await steps();
                return;
            }
            catch (Exception error) when (error is not OperationCanceledException)
            {
                Mistakes.Report($"[GameStart] {error}");
                await UIWindowHelper.AskAfterFailure("START_FAILED_TIPS", "START_FAILED_RETRY");
            }
        }
    }
}
