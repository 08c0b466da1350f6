/*
 * Runs the short announcements that lead from the end of a level to its result window. Initialize
 * stores the data, lets the subclass prepare in InitializeUI and then reports the window; OnShown
 * starts a timer of AnimationTime seconds that ends in OpenNextWindow. Subclasses supply the time,
 * the effects and, through GoOn, the result window to open, which receives the same WindowData.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;
using Torvik.Quenbar.Tutorial;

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
        // Missing data becomes a default object, so that the next window still gets one.
        WindowData = DataAs<GameResultWindowData>(data) ?? new();
        await InitializeUI();
        // Sent once InitializeUI is done, so the win effects have been created when listeners hear
        // of it.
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
        // The class name of T is the name the window is opened by, so renaming a result window
        // changes what is asked for here.
        await LevelEnd.OpenAsync(typeof(T).Name, WindowData);
        Close();
    });

    /// <summary>
    /// Does nothing, so a request to close cannot cut the announcement short; the timer leads on.
    /// </summary>
    public void CloseWindow() { }
}

/// <summary>A banner with fireworks.</summary>
public abstract class GameWinHintWindowBase : GameResultHintWindowBase
{
    const string Stars = "Assets/Game/Effect/Prefab/Unlock/Effect_biaotiXX.prefab";

    [Child] readonly Graph _graphUpEffect = null!;
    [Child("CompBackground/GraphBackgroundEffect")] readonly Graph _graphBackgroundEffect = null!;
    [Child] readonly Graph _graphText = null!;
    [Child] readonly Transition _show = null!;

    protected override bool IsWinWindow => true;

    protected override float AnimationTime => 2.3f;

    /// <summary>The fireworks.</summary>
    protected abstract string WinEffectPath { get; }

    /// <summary>The banner.</summary>
    protected abstract string TextEffectPath { get; }

    protected override async Task InitializeUI()
    {
        SEManager.Instance.Play(SoundEffect.FireWork);
        // The three effects load side by side, and the wait ends with the slowest.
        await Task.WhenAll(
            UiToolkitUtils.CreateObjectToGraph(WinEffectPath, _graphUpEffect),
            UiToolkitUtils.CreateObjectToGraph(Stars, _graphBackgroundEffect, scale: 1),
            UiToolkitUtils.CreateObjectToGraph(TextEffectPath, _graphText));
        _show.SetHook("DoShake", static () => SceneUtils.CameraDoShake(0.15f, 12, 0.5f));
    }
}

/// <summary>
/// Adds no effects or sound of its own: it keeps the empty InitializeUI and stays 1.5 s, where a
/// win stays 2.3 s.
/// </summary>
public abstract class GameFailHintWindowBase : GameResultHintWindowBase
{
    protected override bool IsWinWindow => false;

    protected override float AnimationTime => 1.5f;
}

/// <summary>"Level complete!"</summary>
public sealed class LevelCompleteHintWindow : GameWinHintWindowBase
{
    protected override string WinEffectPath => "Assets/Game/Effect/Prefab/GameWin/Effect_shengli.prefab";

    protected override string TextEffectPath => "Assets/Game/Restaurants/UI/Prefabs/LevelComplete.prefab";

    /// <summary>The first two novice levels have no stars or rewards to show.</summary>
    protected override void OpenNextWindow()
    {
        // GoOn carries WindowData on to the result; the jump to the main scene passes none of it
        // and does not close this window.
        if (GameSave.Current.Get<GuideProfile>().IsPassedLastNoviceLevel) GoOn<GameWinWithSinglePlayerWindow>();
        else SceneEventDefine.JumpScene.SendEventMessage(SharedConsts.SceneNameMain);
    }
}

/// <summary>"You win!", against a boss.</summary>
public sealed class YouWinHintWindow : GameWinHintWindowBase
{
    protected override string WinEffectPath => "Assets/Game/Effect/Prefab/GameWin/Effect_WINyanhua.prefab";

    protected override string TextEffectPath => "Assets/Game/Restaurants/UI/Prefabs/YouWin.prefab";

    protected override void OpenNextWindow() => GoOn<GameWinWithDoublePlayerWindow>();
}

/// <summary>Says that a level is lost.</summary>
public sealed class LevelIncompleteHintWindow : GameFailHintWindowBase
{
    protected override void OpenNextWindow() => GoOn<GameFailWithSinglePlayerWindow>();
}

/// <summary>Says that the boss has won.</summary>
public sealed class YouFailHintWindow : GameFailHintWindowBase
{
    protected override void OpenNextWindow() => GoOn<GameFailWithDoublePlayerWindow>();
}
