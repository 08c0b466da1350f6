namespace Torvik.Quenbar.Assets;

/// <summary>What a scene is entered with.</summary>
public class SceneArgs
{
    /// <summary>Nobody handed anything over.</summary>
    public bool IsNull { get; set; }
}

/// <summary>Names the scene that a controller builds.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class SceneControllerAttribute(string sceneName) : Attribute
{
    public string SceneName { get; } = sceneName;
}

public interface ISceneBuilder
{
    Task BuildScene();
}
