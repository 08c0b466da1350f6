/*
 * Lets the debug page order a jump to a level by its id, which is passed on as given.
 */
namespace Torvik.Quenbar.EventDefine;

/// <summary>Orders of the debug page.</summary>
public static partial class GameDebugEventDefine
{
    public sealed record DebugJumpLevel(int TargetLevelId) : IEventMessage
    {
        public static void SendEventMessage(int targetLevelId) => Events.Send(new DebugJumpLevel(targetLevelId));
    }
}
