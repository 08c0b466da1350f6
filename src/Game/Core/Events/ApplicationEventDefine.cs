namespace Torvik.Quenbar.EventDefine;

/// <summary>The window and the program as a whole.</summary>
public static class ApplicationEventDefine
{
    public sealed class ApplicationFocus : IEventMessage
    {
        public bool Focus;

        public static void SendEventMessage(bool focus) => Events.Send(new ApplicationFocus { Focus = focus });
    }

    public sealed class ApplicationPause : IEventMessage
    {
        public bool PauseStatus;

        public static void SendEventMessage(bool pauseStatus) => Events.Send(new ApplicationPause { PauseStatus = pauseStatus });
    }

    public sealed class ApplicationQuit : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new ApplicationQuit());
    }
}
