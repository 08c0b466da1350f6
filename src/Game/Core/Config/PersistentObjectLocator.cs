namespace Torvik.Quenbar.Common.Utilities;

/// <summary>Leads to the objects that live as long as the game, by their simple class names.</summary>
public static class PersistentObjectLocator
{
    sealed class Registry
    {
        public readonly Dictionary<string, object> Managers = new(StringComparer.Ordinal);
    }

    static Dictionary<string, object> Managers => Game.Current.Get<Registry>().Managers;

    /// <summary>Takes the place of an earlier object of the same class name.</summary>
    public static void Register(object manager) => Managers[manager.GetType().Name] = manager;

    public static T Get<T>() => (T)Managers[typeof(T).Name];

    /// <summary>The same, or null before anything of that name was registered.</summary>
    public static T? Find<T>() where T : class => Managers.GetValueOrDefault(typeof(T).Name) as T;
}
