using Torvik.Quenbar.EventDefine;

namespace Torvik.Quenbar.Assets;

/// <summary>Tells the game what happens to its window: the save is written then, and a level pauses.</summary>
public sealed class ApplicationEventsDispatcher : SceneComponent
{
    sealed class Absence
    {
        public bool HasLostFocus, IsPaused;
    }

    /// <summary>The window is out of sight or has lost the focus.</summary>
    public static bool IsPlayerAway => Game.Current.Get<Absence>() is { HasLostFocus: true } or { IsPaused: true };

    public static void OnApplicationFocus(bool hasFocus)
    {
        Log.Info($"OnApplicationFocus FocusStatus = {hasFocus}");
        Game.Current.Get<Absence>().HasLostFocus = !hasFocus;
        ApplicationEventDefine.ApplicationFocus.SendEventMessage(hasFocus);
    }

    public static void OnApplicationPause(bool pauseStatus)
    {
        Log.Info($"OnApplicationPause PauseStatus = {pauseStatus}");
        Game.Current.Get<Absence>().IsPaused = pauseStatus;
        ApplicationEventDefine.ApplicationPause.SendEventMessage(pauseStatus);
    }

    public static void OnApplicationQuit()
    {
        Log.Info("OnApplicationQuit Quit");
        ApplicationEventDefine.ApplicationQuit.SendEventMessage();
    }
}
