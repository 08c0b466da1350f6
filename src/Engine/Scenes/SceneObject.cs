using System.Diagnostics.CodeAnalysis;

namespace Torvik.Quenbar.Engine.Scenes;

/// <summary>
/// A thing in the world and its own transform: one world unit is 100 interface units, y grows upwards, a larger z lies
/// farther back. Once destroyed it counts as absent: ask <see cref="IsAlive"/>.
/// </summary>
public sealed class SceneObject : IOwner, IClocked
{
    readonly List<SceneObject> _children = [];
    readonly List<SceneComponent> _components = [];
    bool _isActive = true;
    Clock? _clock;

    public IReadOnlyList<SceneObject> Children => _children;

    public IReadOnlyList<SceneComponent> Components => _components;

    Scene _scene = null!;

    public SceneObject(string name = "Object", SceneObject? parent = null)
    {
        Name = name;
        if (parent != null) SetParent(parent, keepPlace: false);
        else MoveTo(Game.Current.World.ActiveScene);
    }

    public string Name { get; set; }

    public bool IsAlive { get; private set; } = true;

    public SceneObject? Parent { get; private set; }

    /// <summary>The scene whose end is this object's end.</summary>
    public Scene Scene => Parent != null ? Parent.Scene : _scene;

    /// <summary>Relative to the parent.</summary>
    public Vector3 Position { get; set; }

    /// <summary>Degrees, counter-clockwise.</summary>
    public float Rotation { get; set; }

    public Vector3 Scale { get; set; } = Vector3.One;

    /// <summary>Fades the object with all below it.</summary>
    public float Alpha { get; set; } = 1;

    /// <summary>Its own switch; <see cref="IsActiveInTree"/> asks its ancestors too.</summary>
    public bool IsActive
    {
        get => _isActive;
        set
        {
            if (_isActive == value) return;
            _isActive = value;
            RefreshActivity();
        }
    }

    public bool IsActiveInTree => IsAlive && _isActive && (Parent == null || Parent.IsActiveInTree);

    /// <summary>Drawn by an interface object instead of the camera.</summary>
    public bool IsHosted => Host != null;

    internal IClocked? Host { get; set; }

    /// <summary>Where an inactive object was authored, so that it can be copied.</summary>
    internal (ContentNode Node, string File, SceneObject Root)? Origin { get; set; }

    /// <summary>Inherited from the parent, or from the interface object that shows it; null goes back to inheriting.</summary>
    [AllowNull]
    public Clock Clock { get => _clock ?? (Parent ?? Host)?.Clock ?? Clock.Game; set => _clock = value; }

    public string Path => Parent == null ? Name : $"{Parent.Path}/{Name}";

    public int Index
    {
        get => Siblings.IndexOf(this);
        set
        {
            var siblings = Siblings;
            if (!siblings.Remove(this)) return;
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
        }
    }

    List<SceneObject> Siblings => Parent?._children ?? _scene.Roots;

    public Matrix3x2 LocalMatrix
    {
        get
        {
            var matrix = Matrix3x2.CreateScale(Scale.X, Scale.Y);
            if (Rotation != 0) matrix *= Matrix3x2.CreateRotation(Rotation * MathF.PI / 180);
            matrix.M31 = Position.X;
            matrix.M32 = Position.Y;
            return matrix;
        }
    }

    public Matrix3x2 WorldMatrix => Parent == null ? LocalMatrix : LocalMatrix * Parent.WorldMatrix;

    public Vector3 WorldPosition
    {
        get => Parent == null ? Position : Parent.ToWorld(Position);
        set => Position = Parent == null ? value : Parent.ToLocal(value);
    }

    public Vector2 WorldScale
    {
        get
        {
            var scale = new Vector2(Scale.X, Scale.Y);
            for (var above = Parent; above != null; above = above.Parent) scale *= new Vector2(above.Scale.X, above.Scale.Y);
            return scale;
        }
    }

    float WorldDepth => Parent == null ? Position.Z : Parent.WorldDepth + Position.Z;

    public Vector3 ToWorld(Vector3 local) => new(Vector2.Transform(new(local.X, local.Y), WorldMatrix), WorldDepth + local.Z);

    public Vector3 ToLocal(Vector3 world) =>
        Matrix3x2.Invert(WorldMatrix, out var back) ? new(Vector2.Transform(new(world.X, world.Y), back), world.Z - WorldDepth) : default;

    /// <param name="keepPlace">It stays where it is in the world, with its size and direction.</param>
    public void SetParent(SceneObject? parent, bool keepPlace = true)
    {
        if (parent == Parent && (parent != null || _scene != null)) return;
        for (var above = parent; above != null; above = above.Parent)
            if (above == this) throw new InvalidOperationException($"'{Name}' cannot lie below itself");
        var (place, scale, turn) = keepPlace ? (WorldPosition, WorldScale, WorldRotation) : default;
        var home = parent?.Scene ?? Parent?.Scene ?? _scene ?? Game.Current.World.ActiveScene;
        if (Parent != null || _scene != null) Siblings.Remove(this);
        Parent = parent;
        _scene = home;
        Siblings.Add(this);
        if (keepPlace)
        {
            WorldPosition = place;
            var above = parent?.WorldScale ?? Vector2.One;
            Scale = new(above.X == 0 ? 0 : scale.X / above.X, above.Y == 0 ? 0 : scale.Y / above.Y, Scale.Z);
            Rotation = turn - (parent?.WorldRotation ?? 0);
        }
        RefreshActivity();
    }

    public float WorldRotation => Parent == null ? Rotation : Parent.WorldRotation + Rotation;

    /// <summary>Makes it a root of a scene.</summary>
    public void MoveTo(Scene scene)
    {
        if (Parent != null || _scene != null) Siblings.Remove(this);
        Parent = null;
        _scene = scene;
        scene.Roots.Add(this);
        RefreshActivity();
    }

    /// <summary>It outlives every switch of scenes.</summary>
    public void Keep() => MoveTo(Game.Current.World.KeptScene);

    /// <summary>Ends it at the end of this frame; from now on it counts as absent.</summary>
    /// <param name="delay">Seconds on its <see cref="Clock"/>.</param>
    public void Destroy(float delay = 0)
    {
        if (!IsAlive) return;
        if (delay > 0) { Work.Start(async () => { await Clock.Delay(delay, this); Destroy(); }, "Scenes"); return; }
        Die();
        Game.Current.World.Bury(this);
    }

    /// <summary>Ends it at once.</summary>
    public void DestroyNow()
    {
        Die();
        Leave();
    }

    internal void Leave() => Siblings.Remove(this);

    void Die()
    {
        if (!IsAlive) return;
        foreach (var child in _children.ToArray()) child.Die();
        foreach (var component in _components.ToArray()) component.Destroy();
        IsAlive = false;
        Game.Current.Tweens.Kill(this);
    }

    void RefreshActivity()
    {
        for (var i = 0; i < _components.Count; i++) _components[i].Refresh();
        for (var i = 0; i < _children.Count; i++) _children[i].RefreshActivity();
    }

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
