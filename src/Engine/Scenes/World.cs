namespace Torvik.Quenbar.Engine.Scenes;

/// <summary>A set of objects that come and go together.</summary>
public sealed class Scene(string name)
{
    public string Name { get; } = name;

    internal List<SceneObject> Roots { get; } = [];

    public IReadOnlyList<SceneObject> RootObjects => Roots;
}

/// <summary>All scenes of a game, several of them at once. New objects go to the active one.</summary>
public sealed class World
{
    readonly List<Scene> _scenes = [];
    readonly List<SceneComponent> _components = [];
    readonly List<SceneObject> _buried = [];

    public World()
    {
        KeptScene = new("Kept");
        ActiveScene = KeptScene;
    }

    /// <summary>Holds what outlives every scene.</summary>
    public Scene KeptScene { get; }

    public Scene ActiveScene { get; private set; }

    public IReadOnlyList<Scene> Scenes => _scenes;

    public event Action<Scene>? Unloaded;

    public IReadOnlyList<SceneComponent> Components => _components;

    public Scene? Find(string scene) => _scenes.Find(one => one.Name == scene);

    /// <summary>Opens a scene beside the others. The first one becomes active by itself.</summary>
    public Scene Load(string name)
    {
        var scene = new Scene(name);
        _scenes.Add(scene);
        if (_scenes.Count == 1) ActiveScene = scene;
        return scene;
    }

    public void SetActive(Scene scene) => ActiveScene = scene;

    /// <summary>Ends a scene with its objects. When it was the active one, the newest of the others follows.</summary>
    public void Unload(Scene scene)
    {
        if (!_scenes.Remove(scene)) return;
        if (ActiveScene == scene) ActiveScene = _scenes.Count > 0 ? _scenes[^1] : KeptScene;
        foreach (var root in scene.Roots.ToArray()) root.DestroyNow();
        Unloaded?.Invoke(scene);
    }

    /// <summary>The first component of a class in any scene.</summary>
    public T? FindComponent<T>(bool evenInactive = false) where T : class
    {
        foreach (var component in _components)
            if (component is T found && component.IsAlive && (evenInactive || component.Object.IsActiveInTree)) return found;
        return null;
    }

    public IEnumerable<T> FindComponents<T>(bool evenInactive = false) where T : class =>
        _components.Where(component => component.IsAlive && (evenInactive || component.Object.IsActiveInTree)).OfType<T>();

    /// <summary>An object by its name or the end of its path, in the active scene first.</summary>
    public SceneObject? FindObject(string path)
    {
        var slash = path.IndexOf('/');
        var first = slash < 0 ? path : path[..slash];
        foreach (var scene in _scenes.Prepend(ActiveScene).Append(KeptScene))
        {
            foreach (var root in scene.Roots)
            {
                if (!root.IsAlive) continue;
                if (root.Name == first && (slash < 0 ? root : root.Find(path[(slash + 1)..])) is { } found) return found;
                if (root.FindAnywhere(path) is { } deeper) return deeper;
            }
        }
        return null;
    }

    internal void Register(SceneComponent component) => _components.Add(component);

    internal void Bury(SceneObject dead) => _buried.Add(dead);

    internal void Update()
    {
        var count = _components.Count;   // what is created now has its first update in the next frame
        for (var i = 0; i < count; i++) _components[i].Update();
        for (var i = 0; i < _components.Count; i++) _components[i].LateUpdate();
    }

    internal void EndFrame()
    {
        foreach (var dead in _buried) dead.Leave();
        _buried.Clear();
        _components.RemoveAll(static component => !component.IsAlive);
    }
}
