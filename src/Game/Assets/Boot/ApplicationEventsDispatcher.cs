using Torvik.Quenbar.EventDefine;

namespace Torvik.Quenbar.Assets;

/// <summary>Tells the game what happens to its window: the save is written then, and a level pauses.</summary>
public sealed class ApplicationEventsDispatcher : SceneComponent
{
    public static void OnApplicationFocus(bool hasFocus)
    {
        Log.Info($"OnApplicationFocus FocusStatus = {hasFocus}");
        ApplicationEventDefine.ApplicationFocus.SendEventMessage(hasFocus);
    }

    public static void OnApplicationPause(bool pauseStatus)
    {
        Log.Info($"OnApplicationPause PauseStatus = {pauseStatus}");
        ApplicationEventDefine.ApplicationPause.SendEventMessage(pauseStatus);
    }

    public static void OnApplicationQuit()
    {
        Log.Info("OnApplicationQuit Quit");
        ApplicationEventDefine.ApplicationQuit.SendEventMessage();
    }
}
