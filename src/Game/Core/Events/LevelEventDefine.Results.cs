/*
 * Carries the start and the possible ends of a level as separate message types, sent through
 * Events.Send by each record's own SendEventMessage. The ending messages share LevelInfo and
 * LevelRuntimeData, and the two about losing add a LevelResult. The senders take the runtime data
 * before the level info, while the records store the info first.
 */
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.EventDefine;

// How a level begins and ends.
public static partial class LevelEventDefine
{
    public sealed record LevelStart(LevelEntry LevelEntry) : IEventMessage
    {
        public static void SendEventMessage(LevelEntry levelEntry) => Events.Send(new LevelStart(levelEntry));
    }

    /// <summary>The level was won.</summary>
    public sealed record LevelComplete(LevelInfo LevelInfo, LevelRuntimeData LevelRuntimeData) : IEventMessage
    {
        public static void SendEventMessage(LevelRuntimeData levelRuntimeData, LevelInfo levelInfo) =>
            Events.Send(new LevelComplete(levelInfo, levelRuntimeData));
    }

    /// <summary>The level was lost; the player may still go on.</summary>
    public sealed record GameFailTriggered(LevelInfo LevelInfo, LevelRuntimeData LevelRuntimeData, LevelResult LevelResult) : IEventMessage
    {
        public static void SendEventMessage(LevelRuntimeData levelRuntimeData, LevelInfo levelInfo, LevelResult levelResult) =>
            Events.Send(new GameFailTriggered(levelInfo, levelRuntimeData, levelResult));
    }

    /// <summary>The level is lost for good.</summary>
    public sealed record ShowGameFailed(LevelInfo LevelInfo, LevelRuntimeData LevelRuntimeData, LevelResult LevelResult) : IEventMessage
    {
        /// <summary>
        /// Here the result comes first, whereas GameFailTriggered takes it last. The three types
        /// differ, so a call copied from there has to be reordered.
        /// </summary>
        public static void SendEventMessage(LevelResult levelResult, LevelRuntimeData levelRuntimeData, LevelInfo levelInfo) =>
            Events.Send(new ShowGameFailed(levelInfo, levelRuntimeData, levelResult));
    }

    /// <summary>The player gave the level up.</summary>
    public sealed record GameAbandoned(LevelInfo LevelInfo, LevelRuntimeData LevelRuntimeData) : IEventMessage
    {
        public static void SendEventMessage(LevelRuntimeData levelRuntimeData, LevelInfo levelInfo) =>
            Events.Send(new GameAbandoned(levelInfo, levelRuntimeData));
    }

    /// <summary>
    /// Holds the same two values as GameAbandoned and LevelComplete. Record equality also compares
    /// the type, so these messages are not equal even with identical contents.
    /// </summary>
    public sealed record LevelQuited(LevelInfo LevelInfo, LevelRuntimeData LevelRuntimeData) : IEventMessage
    {
        public static void SendEventMessage(LevelRuntimeData levelRuntimeData, LevelInfo levelInfo) =>
            Events.Send(new LevelQuited(levelInfo, levelRuntimeData));
    }
}
