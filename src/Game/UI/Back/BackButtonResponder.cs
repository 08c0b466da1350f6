namespace Torvik.Quenbar.UI;

/// <summary>
/// Escape closes the top window, pauses a running level, and on the start and main screens asks whether to leave.
/// </summary>
public sealed class BackButtonResponder : SceneComponent
{
    const string Key = "Escape";

    sealed class Wish
    {
        public bool IsLeaving;
    }

    /// <summary>The player wants to leave: the program ends with the frame, after everything is saved.</summary>
    public static bool IsLeaving => Game.Current.Get<Wish>().IsLeaving;

    /// <summary>While it says yes, the key does nothing.</summary>
    public Func<bool> IsSuspended { get; set; } = static () => false;

    /// <summary>The key was pressed in the kitchen, and no window has taken it.</summary>
    public event Action? PressedInLevel;

    protected override void OnCreate() => Game.Current.Pointers.KeyPressed += OnKey;

    protected override void OnDestroy() => Game.Current.Pointers.KeyPressed -= OnKey;

    void OnKey(string key)
    {
        if (key == Key && UITouchController.IsEnabled) OnBackButton();
    }

    public void OnBackButton()
    {
        if (UISystem.Find() is not { Initialized: true } system || IsSuspended()) return;
        if (Game.Current.World.Scenes.Any(scene => scene.Name.Contains(SharedConsts.SceneNameLoading, StringComparison.Ordinal))) return;
        if (system.GetTopWindow() is IClosableWindow window and not IMainWindow) window.CloseWindow();
        else if (SceneManagerUtility.ActiveSceneName == SharedConsts.SceneNameGameScene) PressedInLevel?.Invoke();
        else if (system.GetTopWindow() is not IMainWindow main || !main.TryGoBack()) ShowApplicationQuitConfirmationWindow();
    }

    /// <summary>Asks whether the player really wants to leave.</summary>
    public static void ShowApplicationQuitConfirmationWindow() =>
        Work.Start(() => UIWindowHelper.AskOrQuit("QUIT_GAME_TITLE", "QUIT_GAME_HINT", "SAVE_CANCEL"), nameof(BackButtonResponder));

    public static void Quit() => Game.Current.Get<Wish>().IsLeaving = true;
}

/// <summary>The main screen's own window: the back key asks to leave instead of closing it.</summary>
public interface IMainWindow
{
    /// <summary>Closes a menu or panel that lies open on it; false when there is none.</summary>
    bool TryGoBack();
}
