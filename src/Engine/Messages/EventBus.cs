namespace Torvik.Quenbar.Engine.Messages;

/// <summary>Marks a message: a small class of public fields, sent once and never changed.</summary>
public interface IEventMessage;

/// <summary>
/// Hands a message to every handler of its exact class, before the send returns, the newest handler first.
/// </summary>
public static class Events
{
    public static void Send(IEventMessage message) => Game.Current.Events.Send(message);
}

sealed class EventBus
{
    readonly Dictionary<Type, Entry[]> _handlers = [];

    readonly record struct Entry(Delegate Handler, Action<IEventMessage> Call);

    public void Send(IEventMessage message)
    {
        var type = message.GetType();
        if (!_handlers.TryGetValue(type, out var handlers)) return;
        for (var i = handlers.Length - 1; i >= 0; i--)
        {
            // One that ran before may have removed this one: a closed window receives nothing more.
            var now = _handlers[type];
            if (now != handlers && !Contains(now, handlers[i].Handler)) continue;
            try { handlers[i].Call(message); }
            catch (Exception error) { Mistakes.Report($"[Events] {type.Name}: {error}"); }
        }
    }

    public bool Add(Type type, Delegate handler, Action<IEventMessage> call)
    {
        var handlers = _handlers.GetValueOrDefault(type, []);
        if (Contains(handlers, handler)) return false;
        _handlers[type] = [.. handlers, new(handler, call)];
        return true;
    }

    public void Remove(Type type, Delegate handler) =>
        _handlers[type] = [.. _handlers.GetValueOrDefault(type, []).Where(entry => !entry.Handler.Equals(handler))];

    static bool Contains(Entry[] handlers, Delegate handler)
    {
        foreach (var entry in handlers) if (entry.Handler.Equals(handler)) return true;
        return false;
    }
}

/// <summary>The registrations of one receiver, removed all at once.</summary>
public sealed class EventGroup : IDisposable
{
    readonly List<(Type Type, Delegate Handler)> _added = [];
    readonly EventBus _bus = Game.Current.Events;

    /// <summary>One handler for one message class.</summary>
    public void Listen<T>(Action<T> handler) where T : IEventMessage => Add(typeof(T), handler, message => handler((T)message));

    /// <summary>The same handler may be added for several message classes.</summary>
    public void AddListener<T>(Action<IEventMessage> handler) where T : IEventMessage => Add(typeof(T), handler, handler);

    void Add(Type type, Delegate handler, Action<IEventMessage> call)
    {
        if (_added.Contains((type, handler)) || !_bus.Add(type, handler, call))
        {
            Log.Warning($"[Events] {handler.Method.DeclaringType?.Name}.{handler.Method.Name} listens to {type.Name} already");
            return;
        }
        _added.Add((type, handler));
    }

    public void RemoveAllListener()
    {
        foreach (var (type, handler) in _added) _bus.Remove(type, handler);
        _added.Clear();
    }

    public void Dispose() => RemoveAllListener();
}
