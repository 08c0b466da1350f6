namespace Torvik.Quenbar.Engine.Scenes;

/// <summary>Calls that a template or code has hung on a moment of a component.</summary>
public class SceneEvent
{
    readonly List<Action<object?>> _calls = [];

    public void AddListener(Action call) => _calls.Add(_ => call());

    public void Invoke() => Tell(null);

    internal void AddReceiver(Action<object?> call) => _calls.Add(call);

    private protected void Tell(object? value)
    {
        foreach (var call in _calls.ToArray()) call(value);
    }
}

/// <summary>Brings a value; a template's call without brackets hands it to a method that takes one.</summary>
public sealed class SceneEvent<T> : SceneEvent
{
    public void AddListener(Action<T> call) => AddReceiver(value => call((T)value!));

    public void Invoke(T value) => Tell(value);
}
