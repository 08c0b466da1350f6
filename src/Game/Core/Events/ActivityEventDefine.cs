/*
 * Lets timed activities announce their changes as immutable messages. A caller uses the static
 * SendEventMessage nested in the message it wants, which builds a new record and passes it to
 * Events.Send. Nothing is kept here between calls.
 */
namespace Torvik.Quenbar.EventDefine;

/// <summary>Timed events of the server.</summary>
public static partial class ActivityEventDefine
{
    public sealed record ActivityEntryUpdate(string ActivityName) : IEventMessage
    {
        public static void SendEventMessage(string activityName) => Events.Send(new ActivityEntryUpdate(activityName));
    }

    public sealed record PackBought(string ActivityName) : IEventMessage
    {
        public static void SendEventMessage(string activityName) => Events.Send(new PackBought(activityName));
    }

    /// <summary>
    /// Unlike its neighbours it carries no activity name, so a receiver can't tell from it which
    /// activity is concerned.
    /// </summary>
    public sealed record ActivityGetScore : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new ActivityGetScore());
    }

    public sealed record ActivityEntryClosed(string ActivityName) : IEventMessage
    {
        public static void SendEventMessage(string activityName) => Events.Send(new ActivityEntryClosed(activityName));
    }
}
