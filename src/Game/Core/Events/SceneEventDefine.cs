/// <summary>Scene switches and their progress, from 0 to 1.</summary>
public static partial class SceneEventDefine
{
    /// <summary>Asks for a switch to the scene of this name.</summary>
    public sealed record JumpScene(string Name) : IEventMessage
    {
        /// <summary>
        /// Builds the request and hands it to Events.Send without looking at the name, so an empty
        /// or unknown scene name goes out like a valid one.
        /// </summary>
        public static void SendEventMessage(string name) => Events.Send(new JumpScene(name));
    }

    /// <summary>
    /// Progress is passed on as given. Nothing here clamps it, so the sender has to keep it between
    /// 0 and 1; a value of 1.2 would go out as 1.2.
    /// </summary>
    public sealed record BuildSceneProgressUpdate(float Progress, bool Force) : IEventMessage
    {
        public static void SendEventMessage(float progress, bool force) => Events.Send(new BuildSceneProgressUpdate(progress, force));
    }

    /// <summary>
    /// Holds the same two values as BuildSceneProgressUpdate, so the type is all that tells the two
    /// kinds of progress apart.
    /// </summary>
    public sealed record GameStartProgressUpdate(float Progress, bool Force) : IEventMessage
    {
        public static void SendEventMessage(float progress, bool force) => Events.Send(new GameStartProgressUpdate(progress, force));
    }

    public sealed record LoadingBarProgressUpdate(float Progress, bool Force) : IEventMessage
    {
        public static void SendEventMessage(float progress, bool force) => Events.Send(new LoadingBarProgressUpdate(progress, force));
    }

    /// <summary>
    /// Has no success flag, only the name. A receiver that waits for one scene must compare Name,
    /// because every scene shares this type.
    /// </summary>
    public sealed record SceneLoadCompleted(string Name) : IEventMessage
    {
        public static void SendEventMessage(string name) => Events.Send(new SceneLoadCompleted(name));
    }

    public sealed record SceneUnloadCompleted(string Name) : IEventMessage
    {
        public static void SendEventMessage(string name) => Events.Send(new SceneUnloadCompleted(name));
    }

    public sealed record SceneBuildCompleted(string Name) : IEventMessage
    {
        public static void SendEventMessage(string name) => Events.Send(new SceneBuildCompleted(name));
    }

    public sealed record SceneSceneEntered(string Name) : IEventMessage
    {
        public static void SendEventMessage(string name) => Events.Send(new SceneSceneEntered(name));
    }
}
