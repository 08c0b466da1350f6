/*
 * Carries the traffic of daily tasks: reports that may advance a task, changes of the task list,
 * and clicks on it. Each message has a static SendEventMessage that builds the record and passes
 * it to Events.Send. Messages without fields tell only that something happened, so a receiver has
 * to read the present state elsewhere.
 */
using Torvik.Quenbar.Tasks;

namespace Torvik.Quenbar.EventDefine;

/// <summary>Daily tasks.</summary>
public static partial class DailyTasksEventDefine
{
    /// <summary>Something that daily tasks may count has happened.</summary>
    public sealed record DailyTasksCheckTask(TaskCompleteType TaskCompleteType, int Value, SetValueMethod ValueMethod) : IEventMessage
    {
        /// <summary>
        /// The value has to be read together with valueMethod, which says how it is to be applied,
        /// so a sender must choose the two as a pair.
        /// </summary>
        public static void SendEventMessage(TaskCompleteType taskCompleteType, int value, SetValueMethod valueMethod) =>
            Events.Send(new DailyTasksCheckTask(taskCompleteType, value, valueMethod));
    }

    public sealed record DailyTasksTaskUpdate : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new DailyTasksTaskUpdate());
    }

    public sealed record DailyTasksClickTaskReward(UIObject Target, string TipsStr) : IEventMessage
    {
        public static void SendEventMessage(UIObject target, string tipsStr) => Events.Send(new DailyTasksClickTaskReward(target, tipsStr));
    }

    /// <summary>
    /// Names the finished task, which DailyTasksTaskUpdate does not.
    /// </summary>
    public sealed record DailyTasksComplete(int TaskId) : IEventMessage
    {
        public static void SendEventMessage(int taskId) => Events.Send(new DailyTasksComplete(taskId));
    }

    /// <summary>
    /// The click names no task; the id of a task travels in DailyTasksReplace.
    /// </summary>
    public sealed record DailyTasksClickReplace : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new DailyTasksClickReplace());
    }

    public sealed record DailyTasksClickRestore : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new DailyTasksClickRestore());
    }

    public sealed record DailyTasksReplace(int TaskId) : IEventMessage
    {
        public static void SendEventMessage(int taskId) => Events.Send(new DailyTasksReplace(taskId));
    }

    /// <summary>
    /// Only the day is sent, so the progress itself has to be looked up.
    /// </summary>
    public sealed record DailyTasksUpdateProgress(int Day) : IEventMessage
    {
        public static void SendEventMessage(int day) => Events.Send(new DailyTasksUpdateProgress(day));
    }

    public sealed record DailyTasksNothingCanReplaceTask : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new DailyTasksNothingCanReplaceTask());
    }
}
