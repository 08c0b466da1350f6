namespace Torvik.Quenbar.Engine.Loop;

/// <summary>Whoever a wait, a tween or a listener belongs to: it ends with its owner.</summary>
public interface IOwner
{
    bool IsAlive { get; }
}
