namespace Torvik.Quenbar.Engine.Scenes;

/// <summary>Calls that a template or code has hung on a moment of a component.</summary>
public sealed class SceneEvent
{
    readonly List<Action> _calls = [];

    public void AddListener(Action call) => _calls.Add(call);

    public void Invoke()
    {
        foreach (var call in _calls.ToArray()) call();
    }
}
