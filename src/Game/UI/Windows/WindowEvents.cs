public static partial class UISystemEventDefine
{
    /// <summary>A closed window has left the stage.</summary>
    public sealed record ViewDidClose(UIWindowView WindowView) : IEventMessage
    {
        public static void SendEventMessage(UIWindowView windowView) => Events.Send(new ViewDidClose(windowView));
    }
}
