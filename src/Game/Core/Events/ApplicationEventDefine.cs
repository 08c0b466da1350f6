namespace Torvik.Quenbar.EventDefine;

/// <summary>The window on the desk and the program as a whole.</summary>
public static partial class ApplicationEventDefine
{
    /// <summary>Sent in both directions.</summary>
    public sealed record ApplicationFocus(bool Focus) : IEventMessage
    {
        public static void SendEventMessage(bool focus) => Events.Send(new ApplicationFocus(focus));
    }

    /// <summary>Sent in both directions.</summary>
    public sealed record ApplicationPause(bool PauseStatus) : IEventMessage
    {
        public static void SendEventMessage(bool pauseStatus) => Events.Send(new ApplicationPause(pauseStatus));
    }

    public sealed record ApplicationQuit : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new ApplicationQuit());
    }
}
