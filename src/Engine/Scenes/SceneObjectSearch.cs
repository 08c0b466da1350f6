namespace Torvik.Quenbar.Engine.Scenes;

/// <summary>Components and children, and how to find them.</summary>
public sealed partial class SceneObject
{
    public T Add<T>() where T : SceneComponent, new() => (T)Add(new T());

    /// <summary>Adds a component that is created at once.</summary>
    public SceneComponent Add(SceneComponent component)
    {
        Attach(component);
        component.Create();
        return component;
    }

    /// <summary>A template creates its components only after all of them have their fields.</summary>
    internal void Attach(SceneComponent component)
    {
        component.Object = this;
        _components.Add(component);
        Game.Current.World.Register(component);
    }

    public void Remove(SceneComponent component)
    {
        component.Destroy();
        _components.Remove(component);
    }

    /// <summary>The first component of a class or interface on this object, or null.</summary>
    public T? Get<T>() where T : class
    {
        for (var i = 0; i < _components.Count; i++) if (_components[i] is T found && _components[i].IsAlive) return found;
        return null;
    }

    public object? Get(Type type)
    {
        foreach (var component in _components) if (type.IsInstanceOfType(component)) return component;
        return null;
    }

    /// <summary>The first one on this object or below it.</summary>
    public T? GetInChildren<T>(bool evenInactive = false) where T : class
    {
        if (!evenInactive && !_isActive) return null;
        if (Get<T>() is { } own) return own;
        for (var i = 0; i < _children.Count; i++)
            if (_children[i].IsAlive && _children[i].GetInChildren<T>(evenInactive) is { } found) return found;
        return null;
    }

    public T? GetInParents<T>() where T : class => Get<T>() ?? Parent?.GetInParents<T>();

    public List<T> GetAll<T>(bool evenInactive = false) where T : class
    {
        var found = new List<T>();
        Collect(found, evenInactive);
        return found;
    }

    void Collect<T>(List<T> found, bool evenInactive) where T : class
    {
        if (!IsAlive || (!evenInactive && !_isActive)) return;
        foreach (var component in _components) if (component is T one) found.Add(one);
        foreach (var child in _children) child.Collect(found, evenInactive);
    }

    /// <summary>A child by its name, or a deeper one by names with slashes; inactive ones are found too.</summary>
    public SceneObject? Find(string path)
    {
        var slash = path.IndexOf('/');
        var name = slash < 0 ? path.AsSpan() : path.AsSpan(0, slash);
        foreach (var child in _children)
        {
            if (!child.IsAlive || !name.SequenceEqual(child.Name)) continue;
            if (slash < 0) return child;
            if (child.Find(path[(slash + 1)..]) is { } found) return found;
        }
        return null;
    }

    /// <summary>The first object below whose path ends so.</summary>
    public SceneObject? FindAnywhere(string path)
    {
        if (Find(path) is { } found) return found;
        foreach (var child in _children) if (child.IsAlive && child.FindAnywhere(path) is { } deeper) return deeper;
        return null;
    }
}
