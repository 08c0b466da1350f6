/// <summary>Steps of the tutorial.</summary>
public static partial class GuideEventDefine
{
    /// <summary>
    /// A skipped step arrives as this same message, so a receiver that treats skipped and played
    /// steps differently has to look at IsSkip.
    /// </summary>
    public sealed record GuideComplete(int Id, bool IsSkip) : IEventMessage
    {
        public static void SendEventMessage(int id, bool isSkip) => Events.Send(new GuideComplete(id, isSkip));
    }

    /// <summary>
    /// Obj is untyped and may be null. Sender and receiver have to agree on its class, and the
    /// compiler can't check that they do.
    /// </summary>
    public sealed record TriggerComplete(int Id, object? Obj) : IEventMessage
    {
        public static void SendEventMessage(int id, object? obj) => Events.Send(new TriggerComplete(id, obj));
    }

    /// <summary>
    /// Has the same fields as TriggerComplete, so a receiver can match begin and end by Id.
    /// </summary>
    public sealed record TriggerBegin(int Id, object? Obj) : IEventMessage
    {
        public static void SendEventMessage(int id, object? obj) => Events.Send(new TriggerBegin(id, obj));
    }

    public sealed record GuideClose : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new GuideClose());
    }

    /// <summary>The main scene answers with the callback.</summary>
    public sealed record FTUEGuideEnd(Action? OpenedCallBack) : IEventMessage
    {
        /// <summary>
        /// Null is allowed for the callback, so the answering side has to test it before the call.
        /// </summary>
        public static void SendEventMessage(Action? openedCallBack) => Events.Send(new FTUEGuideEnd(openedCallBack));
    }

    /// <summary>
    /// Carries no callback, unlike FTUEGuideEnd, so the sender gets no answer through it.
    /// </summary>
    public sealed record FTUEGuideSkipped : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new FTUEGuideSkipped());
    }

    public sealed record ExecuteLuckBoxUnlockGuide : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new ExecuteLuckBoxUnlockGuide());
    }

    public sealed record ExecuteRankUnlockGuide : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new ExecuteRankUnlockGuide());
    }
}
