namespace Torvik.Quenbar.Assets.Loading;

/// <summary>Covers a scene switch with one of several hints and a jumping title.</summary>
public sealed class LoadingWindow : LoadingCover
{
    public const string JumpingTitle = "Assets/Game/Loading/Prefabs/JumpText.prefab";

    /// <summary>Seconds until it covers everything.</summary>
    public const float ComingTime = 0.15f;

    const int Hints = 5;

    [Child] readonly Graph _graphLoadingText = null!;

    public override async Task Initialize<T>(T data)
    {
        AlwaysOnTop = true;
        Listen<SceneEventDefine.LoadingBarProgressUpdate>(message => Bar.SetProgress(message.Progress, message.Force));
        await Cover(SharedConsts.SceneNameLoading, $"LOADING_TIPS_{Game.Current.LookRandom.Next(Hints) + 1}");
        await UiToolkitUtils.CreateObjectToGraph(JumpingTitle, _graphLoadingText);
    }
}
