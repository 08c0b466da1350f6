using System.Reflection;

namespace Torvik.Quenbar.Engine.Content;

/// <summary>Finds the game's classes by their simple names, which authored files use.</summary>
public sealed class ContentTypes
{
    readonly Dictionary<string, List<Type>> _types = [];
    readonly HashSet<Assembly> _known = [];

    public ContentTypes()
    {
        LoadNeighbours();
        Learn();
    }

    /// <summary>A program that only names the game's classes in its content has not loaded them yet.</summary>
    static void LoadNeighbours()
    {
        var layer = typeof(ContentTypes).Assembly.GetName().Name!;
        foreach (var file in Directory.EnumerateFiles(AppContext.BaseDirectory, layer[..(layer.IndexOf('.') + 1)] + "*.dll"))
        {
            try { Assembly.Load(new AssemblyName(Path.GetFileNameWithoutExtension(file))); }
            catch (Exception error) when (error is IOException or BadImageFormatException)
            {
                Log.Once(LogLevel.Warning, $"[Content] {Path.GetFileName(file)} cannot be loaded: {error.Message}");
            }
        }
    }

    /// <summary>A class of that name that can be made and is a <typeparamref name="T"/>.</summary>
    public Type? Find<T>(string name) => Find(typeof(T), name);

    public Type? Find(Type kind, string name) => Known(kind, name) ?? (Learn() ? Known(kind, name) : null);

    public IEnumerable<Type> All<T>()
    {
        Learn();
        return _types.Values.SelectMany(types => types).Where(type => typeof(T).IsAssignableFrom(type) && !type.IsAbstract);
    }

    Type? Known(Type kind, string name) =>
        _types.TryGetValue(name, out var types) ? types.Find(type => kind.IsAssignableFrom(type) && !type.IsAbstract) : null;

    /// <summary>An assembly is loaded when its first class is used, so new ones are looked for now and then.</summary>
    bool Learn()
    {
        var before = _known.Count;
        var layer = typeof(ContentTypes).Assembly;
        foreach (var assembly in AppDomain.CurrentDomain.GetAssemblies())
        {
            if (assembly != layer && !assembly.GetReferencedAssemblies().Any(name => name.Name == layer.GetName().Name)) continue;
            if (!_known.Add(assembly)) continue;
            foreach (var type in assembly.GetTypes().Where(type => type.IsClass && !type.IsGenericTypeDefinition))
            {
                if (_types.TryGetValue(type.Name, out var same)) same.Add(type);
                else _types[type.Name] = [type];
            }
        }
        return _known.Count > before;
    }
}
