namespace Torvik.Quenbar.LogReporter;

/// <summary>Switches the game's log off from the moment that a scene brings it along. None does today.</summary>
public sealed class LogManager : SceneComponent
{
    /// <summary>Nothing reads it.</summary>
    public SceneObject? GO;

    protected override void OnCreate() => Game.Current.LogSink = new MemoryLog(keep: 0);
}
