namespace Torvik.Quenbar.Engine.Ui;

/// <summary>What a touch handler gets.</summary>
public sealed class UITouch(Finger? finger, UIObject target)
{
    public Finger? Finger { get; } = finger;

    public UIObject Target { get; } = target;

    public Vector2 Place => Finger?.Place ?? Target.ToRoot(new(Target.Width / 2, Target.Height / 2));

    /// <summary>The second of two quick taps at one place.</summary>
    public bool IsDoubleClick => Finger?.IsSecondTap == true;

    /// <summary>All that the finger does until it is lifted is told to this object too, wherever the finger goes.</summary>
    public void Capture(UIObject captor)
    {
        if (Finger != null && !Finger.Captors.Contains(captor)) Finger.Captors.Add(captor);
    }
}

/// <summary>The handlers of one event of an interface object.</summary>
public sealed class UIEvent
{
    readonly List<Action<UITouch>> _handlers = [];
    readonly Dictionary<Action, Action<UITouch>> _plain = [];

    public bool IsEmpty => _handlers.Count == 0;

    public void Add(Action<UITouch> handler)
    {
        if (!_handlers.Contains(handler)) _handlers.Add(handler);
    }

    public void Add(Action handler)
    {
        if (_plain.ContainsKey(handler)) return;
        Add(_plain[handler] = _ => handler());
    }

    public void Remove(Action<UITouch> handler) => _handlers.Remove(handler);

    public void Remove(Action handler)
    {
        if (_plain.Remove(handler, out var wrapped)) _handlers.Remove(wrapped);
    }

    public void RemoveAll()
    {
        _handlers.Clear();
        _plain.Clear();
    }

    public void Set(Action handler)
    {
        RemoveAll();
        Add(handler);
    }

    internal void Send(UITouch touch)
    {
        if (_handlers.Count == 0) return;
        foreach (var handler in _handlers.ToArray())
        {
            try { handler(touch); }
            catch (Exception error) { Mistakes.Report($"[Ui] {touch.Target.PathText}: {error}"); }
        }
    }
}
