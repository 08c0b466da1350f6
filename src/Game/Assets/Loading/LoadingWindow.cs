using Torvik.Quenbar.UI;

namespace Torvik.Quenbar.Assets.Loading;

/// <summary>Covers a scene switch; only the end of the switch closes it.</summary>
public sealed class LoadingWindow : UIWindowView, IClosableWindow, ILoadingView
{
    public const string JumpingTitle = "Assets/Game/Loading/Prefabs/JumpText.prefab";

    /// <summary>A food truck that drives on the spot.</summary>
    public const string Car = "Assets/Game/Loading/Prefabs/CarAnimation.prefab";

    /// <summary>Seconds until it covers everything.</summary>
    public const float ComingTime = 0.15f;

    const int Hints = 5;

    [Child] readonly CompLoading _compLoading = null!;
    [Child] readonly Graph _graphLoadingText = null!;
    [Child] readonly Graph _graphCar = null!;

    public override async Task Initialize<T>(T data)
    {
        _compLoading.Initialize();
        _compLoading.SetHint(StringUtils.GetLocalizedString($"LOADING_TIPS_{Game.Current.LookRandom.Next(Hints) + 1}") ?? "");
        Listen<SceneEventDefine.LoadingBarProgressUpdate>(message => _compLoading.SetProgress(message.Progress, message.Force));
        Listen<SceneEventDefine.SceneUnloadCompleted>(message => OnSceneUnloadCompleted(message.Name));
        AlwaysOnTop = true;
        await UiToolkitUtils.CreateObjectToGraph(JumpingTitle, _graphLoadingText);
        await UiToolkitUtils.CreateObjectToGraph(Car, _graphCar);
    }

    public void CloseWindow() { }

    void OnSceneUnloadCompleted(string unloadSceneName)
    {
        if (unloadSceneName != SharedConsts.SceneNameLoading) return;
        CloseFading();
        Work.Start(ReleaseAssets, nameof(LoadingWindow));   // outlives the window
    }

    async Task ReleaseAssets()
    {
        await Clock.Real.Frames(2);
        UIViewManager.UnloadPackageAssets(this);
        AssetsManager.Instance.ReleaseLoadingAssets();
    }
}
