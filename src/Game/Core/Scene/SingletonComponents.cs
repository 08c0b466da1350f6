namespace Torvik.Quenbar.Common.Utilities;

/// <summary>A component that prepares itself when it is first needed.</summary>
public abstract class ComponentWithInit : SceneComponent
{
    bool _isInitialized;

    public void InitIfNeeded()
    {
        if (_isInitialized) return;
        Init();
        _isInitialized = true;
    }

    protected virtual void Init()
    {
    }
}

/// <summary>A component that a scene brings along, found by its class.</summary>
public abstract class SceneSingleton<T> : ComponentWithInit where T : SceneSingleton<T>
{
    sealed class Found
    {
        public T? Component;
    }

    /// <summary>Null, and an error in the log, while no scene has one.</summary>
    public static T? Instance
    {
        get
        {
            var found = Game.Current.Get<Found>();
            if (found.Component is not { IsAlive: true }) found.Component = Game.Current.World.FindComponent<T>();
            if (found.Component == null) Log.Error(typeof(T).FullName + " is nothing");
            found.Component?.InitIfNeeded();
            return found.Component;
        }
    }
}

/// <summary>A component that exists once, made when it is first asked for; it outlives every scene.</summary>
public abstract class ComponentSingleton<T> : SceneComponent where T : ComponentSingleton<T>, new()
{
    const string HolderName = "Singletons";

    sealed class Found
    {
        public T? Component;
    }

    public static T Instance
    {
        get
        {
            var found = Game.Current.Get<Found>();
            if (found.Component is { IsAlive: true } known) return known;
            return found.Component = Game.Current.World.FindComponent<T>() ?? Make();
        }
    }

    public void DestroySelf()
    {
        Dispose();
        Object.Destroy();
    }

    protected virtual void Init()
    {
    }

    protected virtual void Dispose()
    {
    }

    protected sealed override void OnCreate()
    {
        if (Object.Parent?.Name != HolderName) Object.Keep();
        Init();
    }

    static T Make()
    {
        var kept = Game.Current.World.KeptScene.RootObjects;
        var holder = kept.FirstOrDefault(root => root.IsAlive && root.Name == HolderName) ?? new SceneObject(HolderName);
        holder.Keep();
        return new SceneObject(typeof(T).Name, holder).Add<T>();
    }
}
