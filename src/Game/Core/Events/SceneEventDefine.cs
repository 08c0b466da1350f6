using Torvik.Quenbar.Engine.Messages;

/// <summary>Scene switches and their progress.</summary>
public static class SceneEventDefine
{
    /// <summary>Asks for a switch to the scene of this name.</summary>
    public sealed class JumpScene : IEventMessage
    {
        public string Name = "";

        public static void SendEventMessage(string name) => Events.Send(new JumpScene { Name = name });
    }
}
