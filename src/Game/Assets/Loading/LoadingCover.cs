namespace Torvik.Quenbar.Assets.Loading;

/// <summary>A screen with a bar and a driving truck that stays until a scene is gone. Nothing else closes it.</summary>
public abstract class LoadingCover : UIWindowView, IClosableWindow, ILoadingView
{
    /// <summary>A food truck that drives on the spot.</summary>
    public const string Car = "Assets/Game/Loading/Prefabs/CarAnimation.prefab";

    [Child] readonly CompLoading _compLoading = null!;
    [Child] readonly Graph _graphCar = null!;

    protected CompLoading Bar => _compLoading;

    /// <param name="scene">Its end is the end of this screen.</param>
    protected async Task Cover(string scene, string hintKey)
    {
        Bar.Initialize();
        Bar.SetHint(StringUtils.GetLocalizedString(hintKey) ?? "");
        Listen<SceneEventDefine.SceneUnloadCompleted>(message => { if (message.Name == scene) Uncover(); });
        await UiToolkitUtils.CreateObjectToGraph(Car, _graphCar);
    }

    public void CloseWindow() { }

    void Uncover()
    {
        CloseFading();
        Start(ReleaseAssets);   // outlives the window
    }

    async Task ReleaseAssets()
    {
        await Clock.Real.Frames(2);
        UIViewManager.UnloadPackageAssets(this);
        AssetsManager.Instance.ReleaseLoadingAssets();
    }
}
