using Torvik.Quenbar.Duel;

namespace Torvik.Quenbar.Desktop;

/// <summary>Steps and shows the game until the player leaves.</summary>
static class PlayLoop
{
    const double LongestStep = 0.1;   // after a pause of the whole computer the game goes on where it was

    /// <summary>Opens the first scene and plays on from there; in the end everything is saved.</summary>
    public static void Run(Game game, GameWindow window, Action? afterFrame = null)
    {
        game.Enter();
        window.FocusChanged += ApplicationEventsDispatcher.OnApplicationFocus;
        window.HiddenChanged += ApplicationEventsDispatcher.OnApplicationPause;
        window.CloseRequested += () =>
        {
            if (RestaurantPvpLevelManager.PvpInstance?.AsksBeforeClosing() != true) window.Close();
            else if (window.IsHidden) window.AskForAttention();   // a minimised game asks unseen
        };
        game.Get<Services.NotificationsManager>().Due += notification => DesktopNotice.Show(notification, window);
        using var events = new EventGroup();
        WarmUp.Follow(events);
        SceneManagerUtility.LoadScene(SharedConsts.SceneNameGameStart);
        try { Play(game, window, afterFrame); }
        finally { ApplicationEventsDispatcher.OnApplicationQuit(); }
    }

    static void Play(Game game, GameWindow window, Action? afterFrame)
    {
        var pace = new FramePace(window);
        while (window.IsOpen && !BackButtonResponder.IsLeaving)
        {
            var passed = pace.Next();
            window.Listen();
            game.Step((float)Math.Min(passed, LongestStep), passed);
            if (BootStrap.Problem is { } problem) throw CannotPlayException.AtStart(problem);
            if (!window.IsHidden) window.Show();
            afterFrame?.Invoke();
        }
    }
}
