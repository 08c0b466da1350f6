using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Screens;

/// <summary>A short announcement between the end of a level and its result. It goes on by itself.</summary>
public abstract class GameResultHintWindowBase : UIWindowView, IClosableWindow
{
    protected GameResultWindowData WindowData { get; private set; } = new();

    protected abstract bool IsWinWindow { get; }

    /// <summary>Seconds that it stays.</summary>
    protected abstract float AnimationTime { get; }

    public override async Task Initialize<T>(T data)
    {
        WindowData = DataAs<GameResultWindowData>(data) ?? new();
        await InitializeUI();
        LevelEventDefine.ShowGameResultHintWindow.SendEventMessage(IsWinWindow);
    }

    protected virtual Task InitializeUI() => Task.CompletedTask;

    public override void OnShown()
    {
        base.OnShown();
        Tween.Wait(AnimationTime, OpenNextWindow).SetTarget(this);
    }

    protected abstract void OpenNextWindow();

    /// <summary>It stands until the next one covers it.</summary>
    protected void GoOn<T>() where T : UIWindowView => Start(async () =>
    {
        await LevelEnd.OpenAsync(typeof(T).Name, WindowData);
        Close();
    });

    public void CloseWindow() { }
}

/// <summary>"Level complete!" with fireworks.</summary>
public sealed class LevelCompleteHintWindow : GameResultHintWindowBase
{
    const string Fireworks = "Assets/Game/Effect/Prefab/GameWin/Effect_shengli.prefab";
    const string Stars = "Assets/Game/Effect/Prefab/Unlock/Effect_biaotiXX.prefab";
    const string Banner = "Assets/Game/Restaurants/UI/Prefabs/LevelComplete.prefab";

    [Child] readonly Graph _graphUpEffect = null!;
    [Child("CompBackground/GraphBackgroundEffect")] readonly Graph _graphBackgroundEffect = null!;
    [Child] readonly Graph _graphText = null!;
    [Child] readonly Transition _show = null!;

    protected override bool IsWinWindow => true;

    protected override float AnimationTime => 2.3f;

    protected override async Task InitializeUI()
    {
        SEManager.Instance.Play(SoundEffect.FireWork);
        await Task.WhenAll(
            UiToolkitUtils.CreateObjectToGraph(Fireworks, _graphUpEffect),
            UiToolkitUtils.CreateObjectToGraph(Stars, _graphBackgroundEffect, scale: 1), CreateBanner());
        _show.SetHook("DoShake", static () => SceneUtils.CameraDoShake(0.15f, 12, 0.5f));
    }

    async Task CreateBanner()
    {
        var banner = await UiToolkitUtils.CreateObjectToGraph(Banner, _graphText);
        if (banner?.Find("Text")?.Get<Label>() is { } text) text.Text = StringUtils.GetLocalizedString("LEVEL_COMPLETE") ?? "";
    }

    protected override void OpenNextWindow() => GoOn<GameWinWithSinglePlayerWindow>();
}

/// <summary>Says that a level is lost.</summary>
public sealed class LevelIncompleteHintWindow : GameResultHintWindowBase
{
    protected override bool IsWinWindow => false;

    protected override float AnimationTime => 1.5f;

    protected override void OpenNextWindow() => GoOn<GameFailWithSinglePlayerWindow>();
}
