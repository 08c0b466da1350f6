namespace Torvik.Quenbar.ContentBuild;

/// <summary>Rules, builders and recipes are found by their kind, so that no list of them has to be kept.</summary>
static class Implementations
{
    /// <summary>One object of every class of this program that is a <typeparamref name="T"/>, ordered by name.</summary>
    public static List<T> Of<T>() =>
    [
        .. typeof(Implementations).Assembly.GetTypes()
            .Where(type => type.IsAssignableTo(typeof(T)) && !type.IsAbstract)
            .OrderBy(type => type.Name, StringComparer.Ordinal)
            .Select(type => (T)Activator.CreateInstance(type)!),
    ];
}
